/*
 * Turns one patrol record into a title, a paragraph of alternating words and values, and a sorted
 * table of rewards. The constructor only sets up the buttons and the chest, so show has to follow
 * before there is anything to read. It also stores the reward string and the login flag, which
 * closing later hands on to the reward list and the top layer.
 */
import { g_NormalColor } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import type { roradRecord } from "#cfg/messages.gen";
import { ui_tanchukuang_rorad_kuaisuzhandou2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, RichText, rgb, TableView, TEXT_FACE, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { IdleManager, REPORT_TYPE } from "#model/idle/idle-manager";
import type { ItemRecord } from "#model/items";
import { getItemListByStr } from "#model/items";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showInRows } from "./reward-rows";

const VALUE = rgb(200, 30, 16);

/** Heroes lead, coin and experience follow, awakening items come last. */
const KIND_WEIGHTS: Record<number, number> = {
	[ITEM_TYPE.TANK]: 10_000_000,
	[ITEM_TYPE.COIN]: 1_000_001,
	[ITEM_TYPE.UPGRADE_EXP]: 1_000_000,
	[ITEM_TYPE.AWAKE_ITEM]: 10,
};
/**
 * The weight of the kind decides first, and quality is added to it. An unlisted type 50 of quality
 * 3 weighs 1053, while an awakening item of quality 5 weighs 15. Coin is only one ahead of
 * experience, so it leads only while its quality is not the lower one.
 */
const weightOf = ({ type, quality }: ItemRecord): number => (KIND_WEIGHTS[type] ?? 1000 + type) + quality;

/** What many events have given at once: those of the time away, or those of a quick patrol. */
export class TopGameReport extends PopUpWindow {
	static readonly TYPE = REPORT_TYPE;

	/** It is the report of a login. */
	private isLoad = false;
	private listInfo = "";

	constructor() {
		super(ui_tanchukuang_rorad_kuaisuzhandou2_json, []);
		// Both buttons are wired here and not given to the parent as closing buttons, because
		// leaving must go through close, which shows the rewards.
		for (const name of ["queding", "guanbi"]) this.onButton(`btn_tckgjkszd2_${name}`, () => this.close());
		const chest = find(this.ui, "panel_chest", Widget).addChild(UI_Tools.createNewUIAnimation("baoxiangtiao"));
		// The chest jumps once and then opens. The end of "dakai" does not match the condition, so
		// the chest stays as that movement leaves it.
		chest.onMovement = (event, movement) => event === "complete" && movement === "tiao" && chest.play("dakai");
		chest.play("tiao");
	}

	show({ guajirecord: info = {} }: { guajirecord?: roradRecord }, isLoad = false): void {
		const { guajitype, rewardcoin = 0, rewardexp = 0, eventreward = "" } = info;
		this.isLoad = isLoad;
		this.listInfo = IdleManager.getRewardString(rewardcoin, rewardexp, eventreward);
		this.write("lb_tckgjkszd2_biaoti", guajitype === REPORT_TYPE.OFFLINE ? STRID.LXGJBG : STRID.KSZDBG);
		this.tell(info);
		const dataList = getItemListByStr(this.listInfo).sort((one, other) => weightOf(other) - weightOf(one));
		showInRows(find(this.ui, "slv_tckgjkszd2_neirong", TableView), dataList);
	}

	private tell({ guajitype, offtime, cityid = 0, totalevent = 0, speevent = 0 }: roradRecord): void {
		// The time away comes as text in milliseconds: "27900000" becomes 27900 seconds. A missing
		// value gives NaN, which turns into 0.
		const away = UI_Tools.getTimeStringWithoutColon2(Number(offtime) / 1000 || 0);
		const city = DataManager.getBaseCityInfoById(cityid)?.cityname ?? "";
		// Words and values in turns.
		const runs = [
			...(guajitype === REPORT_TYPE.OFFLINE ? [STRID.NLXL, away] : [STRID.NJSXL, STRID.EXS]),
			...[`\n${STRID.ZDT}`, city, STRID.WCHEN, totalevent, STRID.CSJQZ, speevent, STRID.CWTSSJ],
		];
		const hours =
			VIPLimitManager.getVIPLimitValue(DataManager.roleBaseInfo.vipLevel, VIPLIMIT_TYPE.RORAD_MAX_TIME) ?? 0;
		// The empty run keeps the turns in step. Nine runs stand before it, so it takes the odd
		// index 9 of a value, and the sentence after it lands on 10 and is drawn as plain words.
		if (guajitype === REPORT_TYPE.OFFLINE) runs.push("", `\n${makeStr(STRID.LXZDXS, hours)}`);
		find(this.ui, "lb_tckgjkszd2_neirong", RichText).elements = runs.map((run, i) => ({
			text: String(run),
			color: i % 2 ? VALUE : g_NormalColor,
			font: { face: TEXT_FACE, size: 24, bold: i % 2 === 1 },
		}));
	}

	private close(): void {
		SceneManager.ShowRewardList(this.listInfo);
		// Goes through the top layer rather than removing itself, since that also starts whatever
		// has waited behind the report. The login flag decides there whether the sign-in may be
		// offered.
		SceneManager.getTopLayer().removeGameReportLayer(this.isLoad);
	}
}
