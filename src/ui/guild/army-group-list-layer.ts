/*
 * Lists guilds page by page, searches them by name and sends applications to join. `askFrom` notes
 * in `awaited` how many guilds precede the wanted page, `askPage` sends that number, and
 * `showPage` replaces or extends the list and clears the note. A search clears it too, so that a
 * page still under way cannot mix with the results. Once the player turns out to have a guild,
 * after an application or a lost reply, the screen gives way to the guild's hall.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { jhGuidInfo } from "#cfg/messages.gen";
import { ui_juntuan_juntuanliebiao1_json, ui_juntuan_juntuanliebiao3_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { EditBox, find, listen, Text, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { APPLY_INFO, MSG_RESULT_ARMYGROUP as CODE } from "#model/guild/kinds";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { MSG_ArmyGroup_ApplyJoin, MSG_ArmyGroup_GetGroupList, MSG_ArmyGroup_search } from "#msg/guild";
import { NET } from "#net/net";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RowList } from "#ui/widgets/row-list";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { onReply } from "#utils/replies";
import { TickingLabel } from "#utils/ticking-label";
import { UI_GroupCell } from "./group-cell";

/** A list that is no longer has no further page. */
const SHORT_LIST = 9;
/** Pulled so far past its end, the list asks for more. */
const PULL = 50;

const APPLY_REFUSALS = {
	[CODE.HAVE_GUILD]: STRID.YJYJT,
	[CODE.HAVE_APPLIED]: STRID.JTYJSQ,
	[CODE.CLOSED]: STRID.JTSQRS,
	[CODE.COOLING_DOWN]: STRID.SQLMSJ,
	[CODE.LEVEL_TOO_LOW]: STRID.DJIBZ,
	[CODE.GONE]: STRID.SSSB,
};
/** What a result code says of the guild that was applied to. */
const APPLY_STATES: Partial<Record<number, number>> = {
	[CODE.OK]: APPLY_INFO.APPLIED,
	[CODE.HAVE_APPLIED]: APPLY_INFO.APPLIED,
	[CODE.CLOSED]: APPLY_INFO.CLOSED,
};

/**
 * Sorts a copy, highest level first, and counts a missing level as 0: levels 3, none and 7 come
 * out as 7, 3, none. The guild objects themselves are shared with the source, not copied.
 */
const byLevel = (guilds: readonly jhGuidInfo[]): jhGuidInfo[] =>
	guilds.toSorted((one, other) => (other.Level ?? 0) - (one.Level ?? 0));

class PulledList extends RowList<jhGuidInfo> {
	onPulled?: () => void;

	protected override scrolled(): void {
		super.scrolled();
		// Ten entries pulled to 51 ask for more; nine entries never do, however far they are
		// pulled. This runs at each scroll step, so `onPulled` can be called several times in one
		// pull.
		if (this.offset.y > PULL && this.entries.length > SHORT_LIST) this.onPulled?.();
	}
}

/** Where a player without a guild finds one, or founds his own. */
export class ArmyGroupListLayer extends FullScreen {
	private readonly list = new PulledList(() => new UI_GroupCell((guild) => this.onApply(guild)));
	private readonly foot = find(this.ui, "panel_search", Widget).addChild(
		UI_Tools.getUI(ui_juntuan_juntuanliebiao3_json),
	);
	private readonly box = find(this.foot, "tf_jtjtlb3_shuru", EditBox);
	private readonly coolDown = new TickingLabel(find(this.foot, "lb_jtjtlb3_shijian", Text), (time) =>
		makeStr(STRID.LMSQLQ, time),
	);
	/**
	 * While true, the rows are search results: pulling asks for nothing, and the back button
	 * returns to the full list instead of leaving.
	 */
	private isSearch = false;
	/** How many guilds stand before the page that is asked for; null while none is. */
	private awaited: number | null = null;
	/**
	 * Set by an empty page, after which pulling asks for nothing more.
	 */
	private hasEnded = false;

	constructor() {
		super(ui_juntuan_juntuanliebiao1_json);
		const area = find(this.ui, "slv_jtjtlb1_gundongqu", Widget);
		area.addChild(this.list).size = area.size;
		this.list.name = "list";
		this.list.heightOf = () => UI_GroupCell.HEIGHT;
		this.list.onPulled = () => {
			// The number of rows loaded is where the next page begins: with 20 in the list, the
			// request says 20. Search results are no such count, hence the first condition.
			if (!this.isSearch && !this.hasEnded) this.askFrom(this.list.entries.length);
		};
		this.onButton("btn_jtjtlb1_chuangjian", () => SceneManager.getTopLayer().showArmyGroupCreateInfo());
		this.onButton("btn_jtjtlb1_fanhui", () => (this.isSearch ? this.showAll() : SceneManager.showLayer(LAYER_ID.MAIN)));
		Parts.onButton(this.foot, "btn_jtjtlb3_sousuo", () => this.onSearch());
		listen(this, RECORD_CAUGHT_UP, () => this.onCaughtUp());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIP);
		this.showAll();
	}

	private showAll(): void {
		// `hasEnded` can wait for the first page's reply, since the list emptied here is too short
		// to be pulled.
		this.isSearch = false;
		this.list.present([]);
		this.askFrom(0);
	}

	private askFrom(size: number): void {
		// Has to be set before `askPage`, which reads it and sends nothing while it is null.
		this.awaited = size;
		this.askPage();
	}

	private showCoolDown(milliseconds: number): void {
		const plate = find(this.foot, "panel_wait", Widget);
		plate.visible = true;
		this.coolDown.countDown(milliseconds, () => {
			plate.visible = false;
		});
	}

	// ---- taps

	private onSearch(): void {
		const groupname = this.box.text;
		// An empty name is answered here with a tip and never reaches the server.
		if (groupname === "") return UI_Tools.showTips(STRID.LMMBNW);
		MSG_ArmyGroup_search.clientInfo = { groupname };
		NET.asQuestion(() => MSG_ArmyGroup_search.send(this.onFound));
	}

	private onApply(guild: jhGuidInfo): void {
		MSG_ArmyGroup_ApplyJoin.clientInfo = { guidId: guild.id ?? "", guidServerId: guild.guidServerId ?? "" };
		MSG_ArmyGroup_ApplyJoin.send((_reply, stateCode, msgId) => {
			if (stateCode !== CODE.OK) UI_Tools.showRefusal(APPLY_REFUSALS, msgId, stateCode);
			// Changes the guild object behind the row, so the redraw below shows the new state. A
			// code without an entry, such as too low a level, leaves the state alone.
			guild.applyInfo = APPLY_STATES[stateCode] ?? guild.applyInfo;
			// The state above is kept even when the screen is no longer running; changing screens
			// and redrawing are not for it then.
			if (!this.running) return;
			// Another guild has accepted him while he stood here.
			if (stateCode === CODE.HAVE_GUILD) return SceneManager.showLayer(LAYER_ID.ARMYGROUP);
			// Only a guild that no longer exists loses its row; for other codes the filter keeps
			// the whole list and the redraw merely shows the new state.
			const isThere = stateCode !== CODE.GONE;
			this.list.redraw(this.list.entries.filter((one) => isThere || one !== guild));
		});
	}

	// ---- replies

	private readonly askPage = keepAsking(this, () => {
		// Read once and kept for the reply, which compares it with the value of that moment.
		const size = this.awaited;
		if (size === null) return;
		MSG_ArmyGroup_GetGroupList.clientInfo = { size };
		MSG_ArmyGroup_GetGroupList.send(
			onReply((reply) => {
				MSG_ArmyGroup_GetGroupList.recv(reply);
				// Drops a late answer: if a search has set `awaited` to null, or another page is
				// wanted by now, this page no longer belongs in the list.
				if (size === this.awaited) this.showPage(size);
			}),
		);
	});

	private showPage(size: number): void {
		const { groupList, applycd } = MSG_ArmyGroup_GetGroupList.serverInfo;
		this.showCoolDown(applycd);
		this.hasEnded = groupList.length === 0;
		// The first page replaces the list and later ones are added behind it. Each page is sorted
		// by itself, so a high guild on the second page stays below the first and rows already
		// seen keep their order.
		if (size === 0) this.list.present(byLevel(groupList));
		else this.list.redraw([...this.list.entries, ...byLevel(groupList)]);
		this.awaited = null;
	}

	private readonly onFound = onReply<"6903">(
		(reply) => {
			MSG_ArmyGroup_search.recv(reply);
			this.isSearch = true;
			// Keeps a page that is still on its way from being added to the results.
			this.awaited = null;
			if (this.alive) this.list.present(byLevel(MSG_ArmyGroup_search.serverInfo.groupList));
		},
		{ [CODE.ERROR]: STRID.SSSB },
	);

	/** The reply that was lost may have been that of a founding, or of an application. */
	private onCaughtUp(): void {
		// Still without a guild, the list starts over from its first page, which also ends a
		// search. Otherwise the founding pop-up is closed before the hall opens, as it could
		// outlast this screen.
		if (!DataManager.roleBaseInfo.guid) return this.showAll();
		SceneManager.getTopLayer().removeArmyGroupCreateInfo();
		SceneManager.showLayer(LAYER_ID.ARMYGROUP);
	}
}
