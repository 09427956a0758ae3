/*
 * Shows the price and the remaining quick patrols, and turns a confirmation into either a purchase
 * or a way to the recharge window. Each drawing refreshes the flag that confirm later goes by, so
 * the button's label and its effect agree. After a successful purchase the reply opens the battle
 * report and closes this window, while a second request fetches the road for the screen beneath.
 */
import { g_NormalColor, MSG_STATE_LOSE_INGOT } from "#cfg/constants";
import { ui_tanchukuang_rorad_jiasuxunluo_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { type Color, find, isValid, RichText, rgb, TEXT_FACE, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { IdleManager } from "#model/idle/idle-manager";
import { getTypeListByStr } from "#model/items";
import { highestVip } from "#model/vip-limit-manager";
import { MSG_level_info, MSG_level_quick_record } from "#msg/idle";
import { MSG_resume } from "#msg/resume";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { AdventureMainLayer } from "./adventure-main-layer";

const RED = rgb(200, 30, 16);
const GREEN = rgb(0, 128, 56);

/** Offers two hours of patrol at once, for ingots; when none is left for today, a recharge. */
export class TopSpeedUpDiaLayer extends PopUpWindow {
	private haveNum = false;

	constructor() {
		super(ui_tanchukuang_rorad_jiasuxunluo_json, ["btn_tckgjjsxl_quxiao", "btn_tckgjjsxl_guanbi"]);
		this.onButton("btn_tckgjjsxl_queding", () => this.confirm());
		const runner = find(this.ui, "panel_runner", Widget).addChild(UI_Tools.createWalkingLead("zhujuecemian"));
		runner.speed = 2;
		runner.play(0);
		this.closeWhenCaughtUp();
		followRecord(this, () => this.draw());
	}

	protected override onEnter(): void {
		super.onEnter();
		this.draw();
	}

	private draw(): void {
		const { vipLevel } = DataManager.roleBaseInfo;
		const { allowance, left, price } = IdleManager.getQuickIdle();
		this.haveNum = left > 0;
		// A colour marks a run as a value: it is then drawn bold as well. Runs without one take
		// the normal colour and weight.
		const runs: [string, Color?][] = [
			[STRID.SPEND],
			[`${makeStr(STRID.NYB, price)} `, RED],
			[`${STRID.GJJSLX}\n(`],
			[`${left}/${allowance} `, this.haveNum ? GREEN : RED],
			[`${vipLevel < highestVip() ? STRID.CXJKEW : STRID.CCC2}${makeStr(STRID.DQHYJG, vipLevel)}`],
		];
		find(this.ui, "lb_tckgjjsxl_neirong", RichText).elements = runs.map(([text, color]) => ({
			text,
			color: color ?? g_NormalColor,
			font: { face: TEXT_FACE, size: 24, bold: color !== undefined },
		}));
		this.write("lb_tckgjjsxl_queding", this.haveNum ? STRID.QD : STRID.QCZ);
	}

	private confirm(): void {
		// The window stays open until the reply has come; only the way to the recharge closes it
		// at once.
		if (this.haveNum) return MSG_level_quick_record.send(this.OnMsg);
		SceneManager.getTopLayer().showVipRechargeLayer();
		this.remove();
	}

	private readonly OnMsg = onReply<"4003">(
		(reply) => {
			// Missing battle fields count as 0 and overwrite the stored ones, so no older state
			// remains in the resume message.
			const { battletype = 0, battlecdtime = 0 } = reply;
			Object.assign(MSG_resume.serverInfo, { battletype, battlecdtime });
			MSG_level_info.send(onRoad);
			// No second argument is passed, so the report does not count as that of a login and
			// closing it offers no sign-in.
			SceneManager.getTopLayer().showGameReportLayer(reply);
			afterRefresh(getTypeListByStr(reply.guajirecord?.eventreward ?? ""));
			this.remove();
		},
		{ [MSG_STATE_LOSE_INGOT]: STRID.YBAOBZ },
	);
}

/**
 * Stands outside the class because the window removes itself without waiting for this answer. The
 * cost is counted only when the server has answered well.
 */
const onRoad: ReplyCallback<"4002"> = (reply, stateCode) => {
	if (stateCode !== MSG_STATE_OK) return;
	UmengTools.sendMessageTimes("C_rmbcost", "type", "4_加速_20");
	const screen = SceneManager.getCurLayer();
	const road = reply?.roadinfo[0];
	// The player may have changed screens meanwhile, and the road list may be empty. Only a living
	// adventure screen takes the new road.
	if (road && isValid(screen) && screen instanceof AdventureMainLayer) screen.loop.OnUpdateInfo(road);
};
