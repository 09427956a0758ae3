/*
 * Prepares a patrol for the chosen hero. The way and the duration are kept in two fields, and a
 * change to either redraws the cost and the preview of rewards from them. Starting sends both
 * along with the manor and hero from manorPatrolArgs. The screen moves on to the running patrol
 * when the reply grants it, or when the manor's record already shows a hero there.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_ldxl_kaishixunluo3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { CheckBox, find, type Node, Panel, Widget } from "#kit";
import {
	ManorPatrolManager,
	type PatrolCost,
	type PatrolWay,
	XUNLUO_TIME,
	XUNLUO_TYPE,
} from "#model/manor-patrol/manor-patrol-manager";
import { TankManager } from "#model/tank/tank-manager";
import {
	MSG_ID_MANORPATROL_PATROL,
	MSG_manorPatrol_startPatrol,
	MSG_RESULT_MANORPATROL as RESULT,
} from "#msg/manor-patrol";
import type { Net_Client } from "#net/net-client";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroColor } from "#ui/widgets/owned-cells";
import { manorPatrolArgs } from "./args";
import { ManorScreen } from "./manor-screen";
import { type Award, awardStrip } from "./reward-boxes";

/**
 * Each value is also part of the widget names below, so a new duration needs a panel and a check
 * box of that name in the layout.
 */
const DURATIONS = Object.values(XUNLUO_TIME);
const WAY_NAME = {
	[XUNLUO_TYPE.GENERAL]: STRID.PTXL,
	[XUNLUO_TYPE.MIDDLE]: STRID.ZJXL,
	[XUNLUO_TYPE.HIGH]: STRID.GJXL,
};

const REFUSALS = {
	[RESULT.ERROR]: STRID.ZSZDYC,
	[RESULT.DIAMONDNOTENOUGH]: STRID.YBAOBZ,
	[RESULT.VIPNOTENOUGH]: STRID.HYDJBZ,
	[RESULT.VIGORNOTENOUGH]: STRID.JLBZ,
	[RESULT.UNFINISHED]: STRID.ZSWJS,
	[RESULT.TANKHAVEPATROL]: STRID.GTKYJZ,
};

/** The chosen hero before he leaves: which way, how long, at what cost. */
export class LingDiXunLuoStartLayer extends ManorScreen {
	/**
	 * Looked up once, so manorPatrolArgs.tankId has to be set before this screen is built; it may
	 * still find no hero.
	 */
	private readonly hero = TankManager.getTankInfo(manorPatrolArgs.tankId);
	private readonly preview = awardStrip(find(this.ui, "slv_tzldxlksxl3_kehuode", Panel));
	private _xunluoType: PatrolWay = XUNLUO_TYPE.GENERAL;
	private _xunluoTime: number = XUNLUO_TIME.FOUR;

	constructor() {
		super(ui_tiaozhan_ldxl_kaishixunluo3_json);
		for (const hours of DURATIONS)
			UI_Tools.onClick(find(this.ui, `panel_${hours}h`, Widget), () => this.setXunluoTime(hours));
		// The boxes only display the choice. If they took touches, a tap could flip one without
		// changing the duration; the panel takes the tap instead.
		for (const hours of DURATIONS) this.boxOf(hours).touchEnabled = false;
		this.onButton("btn_tzldxlksxl3_putong", () =>
			SceneManager.getTopLayer().showXunluoTypeLayer((way) => this.changeXunluoType(way)),
		);
		this.onButton("btn_tzldxlksxl3_kaishi", () => this.startXunluo());
		this.write("lb_tzldxlksxl2_xushu", STRID.LZNFXQ);
		// The buttons are already set up by now, so without a hero only the portrait, name and
		// fragment text are left out.
		if (!this.hero) return;
		this.showHero(this.hero.tankID, "lb_tzldxlksxl2_mingcheng1");
		const fragments = makeStr(STRID.XP, this.hero.getBaseInfo()?.Tankname ?? "");
		this.write("lb_tzldxlksxl2_suipian", fragments).color = heroColor(this.hero);
	}

	private boxOf(hours: number): CheckBox {
		return find(this.ui, `cb_tzldxlksxl3_${hours}h`, CheckBox);
	}

	// ---- drawing

	/** The patrol may turn out to have begun, though its reply never came. */
	protected updateInfo(): void {
		// A hero's id in the manor's record means that the patrol is under way, so there is
		// nothing left to choose.
		if (ManorPatrolManager.getManorInfoFromServer(manorPatrolArgs.manorId)?.tankId)
			SceneManager.showLayer(LAYER_ID.LINGDI_XUNLUOZHONG);
		else this.updateCostAndRewardInfo();
	}

	private updateCostAndRewardInfo(): void {
		const cost = ManorPatrolManager.getPatrolCostInfo(this._xunluoType, this._xunluoTime);
		// Every box is set each time, which clears the former choice and leaves the current
		// duration ticked.
		for (const hours of DURATIONS) this.boxOf(hours).selected = hours === this._xunluoTime;
		this.write("lb_tzldxlksxl3_putongxunluo", WAY_NAME[this._xunluoType]);
		this.showCost("lb_tzldxlksxl3_jingli", cost.costVigor);
		this.showCost("lb_tzldxlksxl3_zuanshi", cost.costIngot);
		this.preview.redraw(this.getCanGainReward(cost));
	}

	private showCost(name: string, amount = 0): void {
		// The whole parent is hidden and not just the number, so a cost of 0, or one that is not
		// given, leaves nothing of its line in sight.
		(this.write(name, amount).parent as Node).visible = amount > 0;
	}

	private getCanGainReward({ minChipNum = 0, maxChipNum = 0 }: PatrolCost): Award[] {
		const id = int(TankManager.getTankChipIdByTankId(this.hero?.tankID ?? 0) ?? 0);
		// Equal ends are told as one number, different ones as a range: 5 and 5 give 5, while 3
		// and 8 give 3–8.
		const num = minChipNum === maxChipNum ? minChipNum : `${minChipNum}–${maxChipNum}`;
		const { materialReward = [], tankReward = [] } = this.manor ?? {};
		// The hero's fragments come first and are left out if no fragment id is found. Without a
		// manor its two lists are empty, so the preview still draws.
		return [...(id ? [{ type: ITEM_TYPE.TANK_PIECE, id, num }] : []), ...materialReward, ...tankReward];
	}

	// ---- taps

	private setXunluoTime(hours: number): void {
		this._xunluoTime = hours;
		this.updateCostAndRewardInfo();
	}

	private changeXunluoType(way: PatrolWay): void {
		this._xunluoType = way;
		// The choice comes from a pop-up and may arrive when this screen is not running; it is
		// kept all the same, and only the drawing is skipped.
		if (this.running) this.updateCostAndRewardInfo();
	}

	private startXunluo(): void {
		const choice = { xunluoType: this._xunluoType, xunluoTime: this._xunluoTime };
		// The spread copies the values, so a later tap on another duration does not alter the
		// request already made.
		MSG_manorPatrol_startPatrol.clientInfo = { ...manorPatrolArgs, ...choice };
		MSG_manorPatrol_startPatrol.send();
	}

	override onmessage(reply: Net_Client): void {
		if (!this.isGranted(reply, MSG_ID_MANORPATROL_PATROL, REFUSALS)) return;
		// Taken in before the change of screen, so that the next one opens after the reply has
		// been recorded.
		MSG_manorPatrol_startPatrol.recv(reply);
		SceneManager.showLayer(LAYER_ID.LINGDI_XUNLUOZHONG);
	}
}
