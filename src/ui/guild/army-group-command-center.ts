/*
 * Shows the guild's information, members and news on three tabs, and sends the requests to leave,
 * dissolve, expel and hand over. Opening a tab runs `initData`, which draws the first two from the
 * records at hand and asks the server for the news. Expelling and handing over change nothing
 * locally: their reply leads to `askGuild`, whose answer redraws both information and members.
 * Leaving and dissolving share `quit`, which also prepares for a lost reply through `wayOut`.
 * `askGuild` has to be declared above `onChanged`, which reads it while the fields are being set
 * up.
 */
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import type { guidDynamic } from "#cfg/messages.gen";
import { ui_juntuan_zhihuibu1_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { find, listen, type Node, type Point, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ArmyGroupManage } from "#model/guild/army-group-manage";
import { MSG_RESULT_ARMYGROUP as CODE } from "#model/guild/kinds";
import { byRank, type Mate, type Right, roster } from "#model/guild/members";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { MSG_ArmyGroup_dissolve, MSG_ArmyGroup_Leave, MSG_ArmyGroup_Out, MSG_ArmyGroup_Transfer } from "#msg/guild";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { askIf } from "#ui/widgets/ask-if";
import { RowList } from "#ui/widgets/row-list";
import { TabFrame } from "#ui/widgets/tab-frame";
import { onGuildReply } from "#utils/guild-replies";
import { CENTRE_TAB, firstTab } from "./args";
import { UI_ArmyGroupRoleCell } from "./army-group-role-cell";
import { addEmptyNote } from "./faces";
import { InfoPage } from "./info-page";
import { NewsRow } from "./news-lines";
import { askingForApplications, askingForGuild, askingForNews } from "./questions";

/**
 * Shared by all four requests. Dissolving adds a text of its own for the general error code.
 */
const REFUSALS = {
	[CODE.NO_RIGHT]: STRID.WQX,
	[CODE.GONE]: STRID.LMCYBZ,
	[CODE.LEADER_STAYS]: STRID.MYQX,
	[CODE.HAS_MEMBERS]: STRID.LMHYQT,
};

/** The command centre that is on the screen, for its pop-ups. */
export function commandCenterLayer(): ArmyGroupCommandCenter | null {
	// Pop-ups may be open over some other screen, so callers must be ready for null.
	const screen = SceneManager.getCurLayer();
	return screen instanceof ArmyGroupCommandCenter ? screen : null;
}

/** The guild's information, members and news, and all that its leader does. */
export class ArmyGroupCommandCenter extends PlaceScreen {
	static readonly MENU_TYPE = CENTRE_TAB;

	/**
	 * The first callback opens the applications, the second asks for confirmation before the guild
	 * is dissolved.
	 */
	private readonly info = new InfoPage(
		() => SceneManager.getTopLayer().showArmyGroupCheckApplyInfo(this),
		() => SceneManager.getTopLayer().showSystemHintLayer(() => this.onSureToReset(), null, STRID.SFJSLM),
	);
	private readonly members = new RowList<Mate>(() => new UI_ArmyGroupRoleCell((...tap) => this.onMember(...tap)));
	private readonly news = new RowList<guidDynamic>(() => new NewsRow());
	private readonly tabs = new TabFrame<Node>(
		[
			{ id: CENTRE_TAB.INFO, button: this.button("btn_jtzhb1_jtxinxi"), page: () => this.info },
			{ id: CENTRE_TAB.ROLE, button: this.button("btn_jtzhb1_jtchengyuan"), page: () => this.members },
			{ id: CENTRE_TAB.NEWS, button: this.button("btn_jtzhb1_jtdongtai"), page: () => this.news },
		],
		(_page, _isFirst, tab) => this.initData(tab),
	);
	private readonly noNews: Node;
	/** Where the player goes if his leaving or dissolving, whose reply was lost, turns out to have been granted. */
	private wayOut: LayerId | null = null;

	constructor() {
		super({
			layout: ui_juntuan_zhihuibu1_json,
			title: STRID.LMZHB,
			topInfo: UI_TopInfoPanel.TYPE.VIP,
			headUpTo: 300,
			headShare: 0.7,
		});
		const area = find(this.ui, "slv_jtzhb1_liebiao", Widget);
		this.tabs.fill(area);
		this.noNews = addEmptyNote(area, STRID.LMZWDT);
		// Goes through every page before a tab is opened, since the reply to `askGuild` draws the
		// information and the members whichever tab is in front.
		for (const tab of Object.values(CENTRE_TAB)) this.tabs.page(tab);
		this.members.name = this.news.name = "list";
		this.members.heightOf = () => UI_ArmyGroupRoleCell.HEIGHT;
		this.news.heightOf = () => NewsRow.HEIGHT;
		listen(this, RECORD_CAUGHT_UP, () => this.onCaughtUp());
	}

	protected override onEnter(): void {
		super.onEnter();
		// `take` also resets the wanted tab to the first, so it may be called just once for each
		// entry.
		this.tabs.begin(firstTab.take());
		// The hall has asked, unless its reply was lost.
		if (roster().groupRoleList.length === 0) this.askGuild();
		else this.askGuild.whenCaughtUp();
	}

	// ---- draw

	private initData(tab: number): void {
		// The note lies in the area that all tabs share, so it is hidden at each change of tab;
		// the news reply alone brings it back.
		this.noNews.visible = false;
		if (tab === CENTRE_TAB.INFO) this.updateInfoPanel();
		else if (tab === CENTRE_TAB.ROLE) this.members.present(byRank(roster().groupRoleList));
		else this.askNews();
	}

	updateInfoPanel(): void {
		this.info.draw();
		DataManager.roleBaseInfo.showRedPoint();
	}

	// ---- taps

	private onMember(right: Right, { roleGuidUid: uid, roleGuidServerId: serverId }: Mate, at: Point): void {
		// The last branch is leaving: a right added to `Right` without a branch of its own would
		// end up there.
		const host = SceneManager.getTopLayer();
		if (right === "view") host.showUserFormationLayer(uid, serverId);
		else if (right === "manage") host.showArmyGroupRoleManagerLayer(uid, serverId, at);
		else if (right === "kick") this.expel(uid, serverId);
		else askIf(true, STRID.SFTCLM, () => this.quit(MSG_ArmyGroup_Leave, LAYER_ID.MAIN, REFUSALS));
	}

	private onSureToReset(): void {
		this.quit(MSG_ArmyGroup_dissolve, LAYER_ID.ARMYGROUPLIST, { ...REFUSALS, [CODE.ERROR]: STRID.JSLMSB });
	}

	private quit(
		message: typeof MSG_ArmyGroup_Leave | typeof MSG_ArmyGroup_dissolve,
		next: LayerId,
		refusals: typeof REFUSALS & Record<number, string>,
	): void {
		// A granted request leaves for `next` by way of `loseGuild`; the last argument has the
		// guild asked for again when the server refuses.
		const heard = onGuildReply(() => ArmyGroupManage.loseGuild(next), refusals, this.askGuild);
		// The second callback does not leave yet. It notes where to go, and `onCaughtUp` decides
		// once the record shows whether the guild is really gone.
		message.send(heard, () => {
			this.wayOut = next;
		});
	}

	expel(guidUid: string, guidServerid: string): void {
		// The message object is shared and carries the request's fields, so they must be set
		// before `send`.
		MSG_ArmyGroup_Out.clientInfo = { guidUid, guidServerid };
		MSG_ArmyGroup_Out.send(this.onChanged);
	}

	handOver(guidUid: string, guidServerid: string): void {
		MSG_ArmyGroup_Transfer.clientInfo = { guidUid, guidServerid };
		MSG_ArmyGroup_Transfer.send(this.onChanged);
	}

	// ---- replies

	readonly askGuild = askingForGuild(this, () => {
		this.updateInfoPanel();
		this.members.redraw(byRank(roster().groupRoleList));
	});
	readonly askApplications = askingForApplications(this, () => this.updateInfoPanel());

	private readonly askNews = askingForNews(this, (news) => {
		this.news.present(news, true);
		// The player may have changed tabs while the question was under way; without the second
		// condition the note would appear over the members or the information.
		this.noNews.visible = news.length === 0 && this.tabs.current === CENTRE_TAB.NEWS;
	});

	/** A refusal says that the guild is another than the one shown. */
	private readonly onChanged = onGuildReply(this.askGuild, REFUSALS, this.askGuild);

	private onCaughtUp(): void {
		// The note is cleared before it is used, so a later catching up cannot act on it again. If
		// the record still has a guild, the request was not granted and the player stays.
		const { wayOut } = this;
		this.wayOut = null;
		if (wayOut !== null && !DataManager.roleBaseInfo.guid) ArmyGroupManage.loseGuild(wayOut);
	}
}
