/*
 * Shows the guild's camp, whose buildings lead to the other guild screens, with badges for what
 * awaits the player there. On entry it draws from the records at hand, refreshes them and then
 * asks for the guild; that reply redraws the hall, sets the badges and, for an officer, asks for
 * the applications, after which the badges are set once more. Impeaching ends in the same refresh,
 * so its effects are taken from the server and not worked out here. The buildings' tags tie the
 * table of entrances to the table of badges.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_juntuan_juntuan2_json, ui_juntuan_juntuan3_json } from "#cfg/res";
import { ROLE_FLAG } from "#cfg/role-flag";
import { makeStr, STRID } from "#cfg/texts";
import { Button, director, find, Node, Picture, pt, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ArmyGroupManage } from "#model/guild/army-group-manage";
import { MSG_RESULT_ARMYGROUP as CODE } from "#model/guild/kinds";
import { impeachmentTerms, isOfficer } from "#model/guild/members";
import { JTZ_STATE } from "#model/guild-war/kinds";
import { getArmyIconByType } from "#model/items";
import { MSG_ArmyGroup_Enter, MSG_ArmyGroup_impeach } from "#msg/guild";
import { afterRefresh } from "#ui/framework/after-refresh";
import { TAB_BAR, TOP_BAR } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showWar } from "#ui/framework/war-ways";
import { HELP_ID } from "#ui/help/args";
import { followRecord } from "#utils/follow-record";
import { onGuildReply } from "#utils/guild-replies";
import { Parts } from "#utils/parts";
import { ArmyGroupState, type Badge, playArmyGroupStateAction } from "./badges";
import { newHeader, showHeader } from "./faces";
import { fleetingBubble } from "./notice-bubble";
import { askingForApplications, askingForGuild } from "./questions";

/**
 * These numbers serve as node tags: the constructor puts them on the buttons and `drawBadges`
 * finds the buildings by them, so each must be unique within the camp.
 */
const MAIN_MENU = { KanTanChang: 0, YanLianChang: 1, ShangDian: 2, ZhiHuiBu: 3, JunTanZhan: 4 } as const;

/**
 * Returns a handler instead of opening the screen, so that the table below can be built without
 * showing anything.
 */
const toScreen = (id: number) => (): void => SceneManager.showLayer(id);

const BUILDINGS: [tag: number, name: string, enter: () => void][] = [
	[MAIN_MENU.KanTanChang, "img_jtjt2_kantanchang", toScreen(LAYER_ID.ARMYGROUP_EXPLORATION)],
	[MAIN_MENU.YanLianChang, "img_jtjt2_yanlianying", toScreen(LAYER_ID.ARMYGROUP_RAID)],
	[MAIN_MENU.ShangDian, "img_jtjt2_shangdian", toScreen(LAYER_ID.ARMYGROUP_SHOP)],
	[MAIN_MENU.ZhiHuiBu, "img_jtjt2_zhihuibu", toScreen(LAYER_ID.ARMYGROUP_COMMANDCENTER)],
	[MAIN_MENU.JunTanZhan, "img_jtjt2_juntuanzhan", showWar],
];

const IMPEACH_REFUSALS = {
	[CODE.NO_INGOTS]: STRID.YBAOBT,
	[CODE.VIP_TOO_LOW]: `VIP ${STRID.DJIBZ}`,
	[CODE.IS_LEADER]: STRID.BNTHZJ,
	[CODE.NO_RIGHT]: STRID.WQX,
};

/** The guild's hall: a camp of five buildings round its banner. */
export class ArmyGroupMainLayer extends Node {
	static readonly MAIN_MENU = MAIN_MENU;
	static readonly JTZ_STATE = JTZ_STATE;

	private readonly camp = this.addChild(UI_Tools.getUI(ui_juntuan_juntuan2_json));
	private readonly banner = find(this.camp, "panel_banner", Widget).addChild(
		UI_Tools.createNewUIAnimation("juntuan_qizhi"),
	);
	private readonly header = this.addChild(newHeader(HELP_ID.JUNTUAN));
	private readonly foot = this.addChild(UI_Tools.getUI(ui_juntuan_juntuan3_json));

	constructor() {
		super();
		// Header and foot are placed first, as the camp's position is reckoned from the header.
		this.header.y = director.height - TOP_BAR - this.header.height;
		this.foot.y = TAB_BAR;
		// Halfway between tab bar and header, then 10 higher: with a tab bar of 100 and the header
		// at 900, the camp stands at 510.
		this.camp.position = pt(director.width / 2, (TAB_BAR + this.header.y) / 2 + 10);
		// The camp may shrink on a small screen but is never enlarged beyond its drawn size.
		this.camp.scale = Math.min(1, UI_Tools.getLerpScale(0.8));
		this.banner.play(0);
		for (const [tag, name, enter] of BUILDINGS) Parts.onButton(this.camp, name, enter).tag = tag;
		// The construction hall uses the same kind of header, and there this button leads back to
		// this hall; here it is hidden.
		find(this.header, "btn_jtjt1_fanhui", Button).visible = false;
		Parts.onButton(this.header, "btn_jtjt1_tanhe", () => this.onImpeach());
		Parts.onButton(this.foot, "btn_jtjt3_gonggao", fleetingBubble(find(this.foot, "img_jtjt3_gonggao", Widget)));
		Parts.onButton(this.foot, "btn_jtjt3_jtpaihang", () => SceneManager.getTopLayer().showArmyGroupRankInfo());
		followRecord(this, () => this.draw(), { parts: [ROLE_FLAG.ARMYGROUP] });
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIP);
		// Shows what is already known, without waiting for the refresh.
		this.draw();
		this.refresh();
	}

	/** With the role's part, as founding and impeaching cost ingots. */
	private refresh(): void {
		// The guild is asked for after the refresh, so that its reply is drawn with up-to-date
		// records.
		afterRefresh(`${ROLE_FLAG.ROLE},${ROLE_FLAG.ARMYGROUP}`, this.askGuild);
	}

	// ---- draw

	private draw(): void {
		const { guid } = DataManager.roleBaseInfo;
		// Uses `||` so that an empty notice, and not just a missing one, gives way to the standard
		// text.
		Parts.write(this.foot, "lb_jtjt3_gonggao", guid?.internalNotice || STRID.LMZWGG);
		// Without a guild the header and the emblem stay as they were; only the notice has been
		// rewritten.
		if (!guid) return;
		showHeader(this.header, guid);
		this.banner.bone("emblem").replace(new Picture(getArmyIconByType(guid.imageId)));
	}

	private drawBadges(): void {
		// The entries are taken by position and the first is skipped, so this line depends on the
		// order in which `initArmyGroupData` returns them.
		const [, altar, raid, shop, centre] = ArmyGroupManage.initArmyGroupData();
		const { ARMYGROUPSTATE_JIANGLI: REWARD } = ArmyGroupState;
		// Of a building's, the first that is due.
		const badges: [building: number, isDue: boolean, badge: Badge][] = [
			[MAIN_MENU.KanTanChang, altar.youbaoxiang, REWARD],
			[MAIN_MENU.KanTanChang, altar.weijianshe, ArmyGroupState.ARMYGROUPSTATE_JIANSHE],
			[MAIN_MENU.YanLianChang, raid.youtgjiangli || raid.youbossjiangli, REWARD],
			[MAIN_MENU.YanLianChang, raid.youcishu, ArmyGroupState.ARMYGROUPSTATE_GONGDA],
			[MAIN_MENU.ShangDian, shop.yousdjiangli, REWARD],
			[MAIN_MENU.ShangDian, shop.isShuaXin, ArmyGroupState.ARMYGROUPSTATE_YISHUAXIN],
			[MAIN_MENU.ZhiHuiBu, centre.youshenqing && this.knowsApplications, ArmyGroupState.ARMYGROUPSTATE_SHENGQING],
		];
		for (const [tag, isDue, badge] of badges) {
			// A tag that finds no building is passed over, so a missing node costs its badge and
			// not the whole drawing.
			const building = this.camp.byTag(tag);
			if (isDue && building) playArmyGroupStateAction(building, badge);
		}
		DataManager.roleBaseInfo.showRedPoint();
	}

	// ---- taps

	private onImpeach(): void {
		const terms = impeachmentTerms();
		// No terms means that there is nothing to confirm, so the player gets a tip and no
		// question.
		if (!terms) return UI_Tools.showTips(STRID.GGNZWK);
		const confirmed = (): void => {
			// Read when the player confirms, not when the question opens, since both may change in
			// between. With terms of level 5 and 500 ingots, a player of level 5 with 499 gets the
			// tip about ingots and nothing is sent.
			const { vipLevel, ingot } = DataManager.roleBaseInfo;
			if (vipLevel < terms.vipLevel) UI_Tools.showTips(STRID.HYDJBT);
			else if (ingot < terms.price) UI_Tools.showTips(STRID.YBAOBT);
			else MSG_ArmyGroup_impeach.send(this.onImpeached);
		};
		const question = makeStr(STRID.DACHANGCHUAN, terms.vipLevel, terms.price);
		SceneManager.getTopLayer().showSystemHintLayer(confirmed, null, question, 0, true, STRID.THSM);
	}

	// ---- replies

	private knowsApplications = false;

	private readonly askGuild = askingForGuild(this, () => {
		ArmyGroupManage.checkCanGetRewards();
		// Hangs on the server's reply alone: any value but 1 hides the button again, for instance
		// after a refresh.
		find(this.header, "btn_jtjt1_tanhe", Button).visible = MSG_ArmyGroup_Enter.serverInfo.showImpeach === 1;
		this.draw();
		this.drawBadges();
		// For other members the applications are never asked for, so `knowsApplications` stays
		// false and the command centre shows no badge for them.
		if (isOfficer()) this.askApplications();
	});

	private readonly askApplications = askingForApplications(this, () => {
		// Set before the badges are drawn, as they ignore waiting applications until this is true.
		this.knowsApplications = true;
		this.drawBadges();
	});

	private readonly onImpeached = onGuildReply<"6912">(() => {
		UI_Tools.showTips(STRID.THCG);
		SceneManager.getTopLayer().removeSystemHintLayer();
		// Leads back through `askGuild`, so the header and the impeachment button follow the
		// guild's new state.
		this.refresh();
	}, IMPEACH_REFUSALS);
}
