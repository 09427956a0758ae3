/*
 * Runs the screen with four tabbed lists and sends the requests of its rows and bars. An answer to
 * `ask` replaces `people` as a whole; `redraw` then refills the lists from it, and `drawFrame`
 * sets the counts, buttons and marks. Requests that change something take their reply handler from
 * `granted`, and on success lead to a new `ask` or, for a single gift, to a change in `people` and
 * a redraw. Tabs must be filled and the lists fitted to their bars before the screen is entered.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_haoyou1_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { find, listen, Panel, size, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import {
	FriendLists,
	ID_APPLY_LIST,
	ID_BLACKLIST,
	ID_FRIENDS_LIST,
	ID_GET_LIST,
	type ListId,
} from "#model/friends/friend-lists";
import { RoleFriendInfo } from "#model/friends/role-friend-info";
import {
	MSG_RESULT_FRIEND,
	MSG_rebel_friend,
	Msg_friends_add_friend_with_name,
	Msg_friends_add_friend_with_uid,
	Msg_friends_auto_get_vigor,
	Msg_friends_auto_send_vigor,
	Msg_friends_get_list,
	Msg_friends_get_vigor,
	Msg_friends_remove_from_black_list,
	Msg_friends_send_vigor,
	Msg_friends_verify_friend,
	VERDICT,
} from "#msg/friends";
import type { ReplyCallback } from "#net/net";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { TopLayer } from "#ui/framework/top-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RowList } from "#ui/widgets/row-list";
import { TabFrame } from "#ui/widgets/tab-frame";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { OTHERWISE } from "#utils/tips";
import { AddFriendLayer } from "./add-friend-layer";
import { friendsArgs } from "./args";
import { FRIEND_ASKED } from "./friend-info-layer";
import { FriendRow, type RowActions } from "./friend-row";
import type { RecommendOwner } from "./recommend-friends";

/** With so much vigor, gifts are collected one by one only. */
const FULL_VIGOR = 30;
/** What the list's first entry, which is its lowest row, has beyond the others. */
const LIST_END = 15;

/** `foot`: the bar below the list. `nobody`: what stands in place of an empty one. */
const TABS: readonly { id: ListId; button: string; foot?: string; nobody: string }[] = [
	{ id: ID_FRIENDS_LIST, button: "btn_haoyou1_haoyou", foot: "panel_give", nobody: "pl_haoyou1_tishi" },
	{ id: ID_GET_LIST, button: "btn_haoyou1_lingjingli", foot: "panel_collect", nobody: "lb_no_gifts" },
	{ id: ID_BLACKLIST, button: "btn_haoyou1_heimingdan", nobody: "lb_no_blocked" },
	{ id: ID_APPLY_LIST, button: "btn_haoyou1_shenqing", nobody: "lb_no_applicants" },
];

/** Friends, the vigor that they gave, blocked players and applicants. After a change it asks for all of them anew. */
export class FriendsLayer extends FullScreen implements RowActions, RecommendOwner {
	static readonly CELL_SIZE = size(720, 170);

	private people = new FriendLists();
	/** Before the first reply, an empty list says nothing. */
	private isAnswered = false;
	/**
	 * Field initialisers run after `super()` has returned, so the buttons of the layout can be
	 * looked up here, and before the constructor's body, which needs the tabs.
	 */
	private readonly tabs = new TabFrame(
		TABS.map(({ id, button }) => ({ id, button: this.button(button), page: () => this.newList(id) })),
	);
	private readonly ask = keepAsking(this, () =>
		Msg_friends_get_list.send(
			onReply((reply) => {
				this.people = new FriendLists(reply);
				this.isAnswered = true;
				this.redraw();
			}),
		),
	);

	constructor() {
		super(ui_haoyou1_json);
		// Comes before `standOn`, which works on the page of a tab and does nothing where there is
		// none.
		this.tabs.fill(find(this.ui, "slv_haoyou1_liebiao", Panel));
		for (const { id, foot } of TABS) if (foot) this.standOn(find(this.ui, foot, Panel), id);
		this.tabs.onChange = () => this.drawFrame();
		this.onButton("btn_haoyou1_fanhui", () => SceneManager.showLayer(LAYER_ID.MAIN));
		for (const name of ["btn_haoyou3_tuijianhy", "lb_haoyou1_dianji"]) this.onButton(name, () => this.recommend());
		this.onButton("btn_haoyou3_tianjiahy", () => this.addChild(new AddFriendLayer((name) => this.applyByName(name))));
		this.onButton("btn_haoyou3_yjzhengsuo", () => this.giveAll());
		this.onButton("btn_haoyou3_yjlingqu", () => this.collectAll());
		listen(this, FRIEND_ASKED, this.ask);
	}

	private newList(id: ListId): RowList<RoleFriendInfo> {
		const list = new RowList<RoleFriendInfo>(() => new FriendRow(id, this));
		list.name = "list";
		// The entries are reversed, so the last one here is the first of the list in `people`. It
		// gets 170 + 15 = 185, every other one 170.
		list.heightOf = (player) => FriendsLayer.CELL_SIZE.height + (player === list.entries.at(-1) ? LIST_END : 0);
		return list;
	}

	/**
	 * Shortens the list by the bar and lifts it by as much, so its upper edge stays: 800 high at 0
	 * with a bar of 100 becomes 700 high at 100.
	 */
	private standOn(foot: Panel, id: ListId): void {
		const list = this.tabs.page(id);
		if (!list) return;
		list.height -= foot.height;
		list.y += foot.height;
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.FRIENDS);
		// The tab is read before it is reset; the other way round, a tab asked for by another
		// screen would be lost.
		this.tabs.begin(friendsArgs.tab);
		friendsArgs.tab = ID_FRIENDS_LIST;
		this.ask();
	}

	// ---- drawing

	/** Keeps the place in each list. They fill from the bottom. */
	private redraw(): void {
		// Reverses a copy, because `reverse` works in place and would turn the list in `people`
		// round at each redraw.
		for (const { id } of TABS) this.tabs.page(id)?.redraw([...this.people._lists[id]].reverse());
		this.drawFrame();
	}

	/**
	 * Also runs on a change of tab, without a new answer, so it takes everything from the `people`
	 * at hand.
	 */
	private drawFrame(): void {
		const { _lists, friends, _maxFriendsNum, _canRecieveCount, canGive, canCollect } = this.people;
		for (const { id, foot, nobody } of TABS) {
			const isCurrent = id === this.tabs.current;
			if (foot) find(this.ui, foot, Widget).visible = isCurrent;
			find(this.ui, nobody, Widget).visible = isCurrent && this.isAnswered && _lists[id].length === 0;
		}
		this.write("lb_haoyou3_shuliang", `${friends.length}/${_maxFriendsNum}`);
		this.write("lb_haoyou3_cishu", makeStr(STRID.NCI, _canRecieveCount));
		UI_Tools.setBtnEnabled(this.button("btn_haoyou3_yjzhengsuo"), canGive);
		UI_Tools.setBtnEnabled(this.button("btn_haoyou3_yjlingqu"), canCollect);
		this.tabs.mark(ID_GET_LIST, canCollect);
		this.tabs.mark(ID_APPLY_LIST, _lists[ID_APPLY_LIST].length > 0);
	}

	// ---- who is a friend

	meet(player: RoleFriendInfo): void {
		// Compares objects, not uids: the player must be the very object that stands in `people`.
		const isIn = (id: ListId): boolean => this.people._lists[id].includes(player);
		const host = SceneManager.getTopLayer();
		// A removal or a blocking comes back through this handler; a friend request comes back
		// through `FRIEND_ASKED`. Both end in `ask`.
		host.showFriendInfoLayer(player, isIn(ID_FRIENDS_LIST), isIn(ID_BLACKLIST), this.granted(this.ask));
	}

	recommend(): void {
		MSG_rebel_friend.send(
			onReply<"1506">(({ pushfriends }) => {
				// The player may have left the screen before the reply comes; then no pop-up opens
				// elsewhere.
				if (!this.running) return;
				const host = SceneManager.getTopLayer();
				host.showRecommendFriends(RoleFriendInfo.readAll(pushfriends), this);
				// The reference reads null when no such pop-up is up, hence the check before it is
				// tagged.
				if (host.recommendFriends) host.recommendFriends.tag = TopLayer.TAG_RECOMMEND_LAYER;
			}),
		);
	}

	applyTo({ uid, serverId }: RoleFriendInfo, then: () => void): void {
		// The caller's own step runs first, then the lists are fetched; neither happens when the
		// request is refused.
		const asked = (): void => {
			then();
			this.ask();
		};
		Msg_friends_add_friend_with_uid.send(uid, serverId, this.granted(asked));
	}

	private applyByName(name: string): void {
		// A full list is answered here, and no request goes out.
		if (this.people.isFull) UI_Tools.showTips(STRID.HYSLYD);
		else Msg_friends_add_friend_with_name.send(name, this.granted(this.ask));
	}

	accept({ uid, serverId }: RoleFriendInfo): void {
		Msg_friends_verify_friend.send(uid, VERDICT.ACCEPT, serverId, this.granted(this.ask));
	}
	refuse({ uid, serverId }: RoleFriendInfo): void {
		Msg_friends_verify_friend.send(uid, VERDICT.REFUSE, serverId, this.granted(this.ask));
	}

	unblock({ uid, serverId }: RoleFriendInfo): void {
		const { roleBaseInfo } = DataManager;
		// The record is changed as the request goes out, without waiting for the reply. It gets a
		// new array, so a reference to the former one keeps the entry.
		roleBaseInfo.friendsList = roleBaseInfo.friendsList.filter(({ friendsUid }) => friendsUid !== uid);
		Msg_friends_remove_from_black_list.send(uid, serverId, this.granted(this.ask));
	}

	// ---- vigor

	give(friend: RoleFriendInfo): void {
		// Needs no new answer: the flag makes the row show its label in place of the button at the
		// redraw.
		const given = (): void => {
			friend.isSendVigor = true;
			this.redraw();
		};
		Msg_friends_send_vigor.send(friend.uid, friend.serverId, this.granted(given));
	}

	private giveAll(): void {
		const given = (): void => {
			UI_Tools.showTips(STRID.ZSCG);
			this.ask();
		};
		Msg_friends_auto_send_vigor.send(this.granted(given, STRID.DQMYKS));
	}

	collect(giver: RoleFriendInfo): void {
		if (this.people._canRecieveCount <= 0) return UI_Tools.showTips(STRID.JLLQCS);
		// Updates the lists at hand first, so that the row changes at once; `tellGain` then asks
		// for the record and, at its end, for the lists.
		const collected = (): void => {
			this.people.collected(giver);
			this.redraw();
			this.tellGain();
		};
		Msg_friends_get_vigor.send(giver.uid, giver.serverId, this.granted(collected));
	}

	private collectAll(): void {
		// With 29 the request goes out, with 30 only the tip comes.
		if (DataManager.roleBaseInfo.vigor >= FULL_VIGOR) return UI_Tools.showTips(STRID.JLYM);
		Msg_friends_auto_get_vigor.send(this.granted(() => this.tellGain(), STRID.DQMYKL));
	}

	/** What a gift is worth, only the record tells. */
	private tellGain(): void {
		// Has to be read before the update, which changes the same record. With 12 before and 17
		// after, the tip names 5; with no difference it says that nothing was to be had.
		const before = DataManager.roleBaseInfo.vigor;
		const tell = (): void => {
			const gain = DataManager.roleBaseInfo.vigor - before;
			UI_Tools.showTips(gain === 0 ? STRID.DQMYKL : makeStr(STRID.GXHDNJ, gain));
			this.ask();
		};
		SceneManager.UpdateRoleBaseInfo(String(ROLE_FLAG.ROLE), onReply(tell));
	}

	// ---- replies

	/** `refusal`: in place of the server's words. */
	private granted(then = (): void => {}, refusal = ""): ReplyCallback {
		// A friendship that has ended gets its own text even when a `refusal` is given, and the
		// lists are asked for anew, since they still show it. Other refusals change nothing on the
		// screen but the tip. `then` is called without the reply, so it cannot depend on it.
		const { NO_LONGER_FRIENDS } = MSG_RESULT_FRIEND;
		const refused = (code: number): void => void (code === NO_LONGER_FRIENDS && this.ask());
		return onReply(() => then(), { [NO_LONGER_FRIENDS]: STRID.DFHYYT, [OTHERWISE]: refusal }, refused);
	}
}
