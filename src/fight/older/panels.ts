/*
 * Shows how a battle stands and lets the player change its speed or skip it. Rounds, life left and
 * deaths all go through one filter, which writes only the value that the current pass condition
 * counts. That condition is chosen when the middle panel is set up, so values reported earlier are
 * dropped. The speed is held as a step from 1 to 3, kept in storage, and turned into the time
 * scale of the director, which applies to everything that runs and not just to the battle.
 */
import { ui_zhandouUI_1_2_json, ui_zhandouUI_1_3_json, ui_zhandouUI_1_json } from "#cfg/res";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, director, find, Node, Panel, pt, storage, Text, Widget } from "#kit";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { ports } from "#model/ports";
import { PASSCONDITION_TYPE } from "#model/tower/floors";
import { TowerManager } from "#model/tower/tower-manager";
import { MSG_tower_battle } from "#msg/tower";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import { offersSkip } from "./rules";

/**
 * Only written beside the current round; nothing in this class stops at it.
 */
const _maxRound = 30;
const FIRST_ROUND_TO_SKIP = 5;

/** How fast the whole program runs, by step. */
export const TIME_SCALE: Readonly<Record<number, number>> = { 1: 1.7, 2: 2.1, 3: 2.8 };
const STORED_STEP = "TimeScale";
const FIRST_LEVEL_WITH_SPEED = 5;

/**
 * KILLALL has no entry in the table below, and that is what keeps the middle panel hidden for it.
 */
const { ROUNDSNUM, LEFTBLOOD, DEADNUM, KILLALL } = PASSCONDITION_TYPE;
/** What the middle panel counts, by pass condition. */
const COUNTED: Partial<Record<number, { caption: string; atFirst: string }>> = {
	[ROUNDSNUM]: { caption: STRID.DQHHS, atFirst: "1" },
	[LEFTBLOOD]: { caption: STRID.WFXL, atFirst: "100%" },
	[DEADNUM]: { caption: STRID.ZWRS, atFirst: "0" },
};

/** What only the opener knows of a stage. */
export interface StageTerms {
	/** The stars that the player holds on it. */
	STAR: number;
	/** False for an elite one. */
	IS_NORMAL: boolean;
}

/** Round and wave above, the pass condition in the middle, speed and skip below. */
export class Panels extends Node {
	private readonly uiLayer = this.addChild(UI_Tools.getUI(ui_zhandouUI_1_json));
	private readonly uiLayerMid = this.addChild(UI_Tools.getUI(ui_zhandouUI_1_2_json));
	private readonly uiLayerBottom = this.addChild(UI_Tools.getUI(ui_zhandouUI_1_3_json));
	/**
	 * Field initialisers run from top to bottom, so both buttons must stay below the layer in
	 * which they are looked up.
	 */
	private readonly btn_zdUI1_jiasu = find(this.uiLayerBottom, "btn_zdUI1_jiasu", Button);
	private readonly btn_zdUI1_tiaoguo = find(this.uiLayerBottom, "btn_zdUI1_tiaoguo", Button);
	private passType: number = KILLALL;
	/**
	 * A new wave does not reset this, so deaths add up over all waves.
	 */
	private _deadRoleNum = 0;
	private _curTimeScale = 1;
	private isOver = false;

	constructor(
		private readonly terms: StageTerms,
		skipCallback: () => void,
	) {
		super();
		Object.assign(this.uiLayer, { anchor: pt(0, 1), y: director.height });
		Object.assign(this.uiLayerMid, { anchor: pt(0, 0.5), y: director.height / 2 });
		Parts.write(this.uiLayer, "alb_zdUI1_boci2", String(_maxRound));
		this.btn_zdUI1_jiasu.onTap(() => this.changeTimeCallback());
		this.btn_zdUI1_tiaoguo.onTap(skipCallback);
		this.showWave(0);
	}

	// ---- how the battle stands

	showWave(wave: number): void {
		// The round goes back to 0, and the wave is shown only when there are several. The skip
		// button is judged anew, so one that was offered for a late round can vanish again with
		// the next wave.
		const waves = DataManager.battleNum;
		Parts.write(this.uiLayer, "alb_zdUI1_jiangli", "0");
		Parts.write(this.uiLayer, "alb_zdUI1_boci1", "0");
		Parts.write(this.uiLayer, "alb_zdUI1_huihe", `${wave}:${waves}`);
		find(this.uiLayer, "panel_wave", Panel).visible = wave > 0 && waves > 1;
		this.updateSkipBtnState();
	}

	showRound(round: number): void {
		Parts.write(this.uiLayer, "alb_zdUI1_boci1", String(round));
		// From round 5 on the button is offered even where the terms of the stage refuse it,
		// except in a scripted battle. This only ever shows the button and never hides it.
		if (round >= FIRST_ROUND_TO_SKIP && DataManager.battleType !== BATTLE_TYPE.SCRIPT) this.showSkip(true);
		this.count(ROUNDSNUM, String(round));
	}
	showLifeLeft(percent: number): void {
		// One decimal is always written: 50 becomes "50.0%".
		this.count(LEFTBLOOD, `${percent.toFixed(1)}%`);
	}
	countDeath(): void {
		this.count(DEADNUM, String(++this._deadRoleNum));
	}
	private count(passType: number, value: string): void {
		if (passType === this.passType) Parts.write(this.uiLayerMid, "lb_zdUI1_2_di3_neirong2", value);
	}

	initMidUI(): void {
		const { battleType } = DataManager;
		const isElite = battleType === BATTLE_TYPE.NORMAL && !this.terms.IS_NORMAL;
		const condition = battleType === BATTLE_TYPE.EXPEDITION ? MSG_tower_battle.clientInfo.conditionInfo : undefined;
		// An elite stage counts rounds, an expedition takes its own condition, and any other
		// battle falls back to KILLALL.
		this.passType = isElite ? ROUNDSNUM : (condition?.passType ?? KILLALL);
		const counted = COUNTED[this.passType];
		this.uiLayerMid.visible = counted !== undefined;
		if (!counted) return;
		Parts.write(this.uiLayerMid, "lb_zdUI1_2_di3_neirong1", counted.caption);
		this.count(this.passType, counted.atFirst);
		// The box with the condition in words is for expeditions alone; an elite stage shows just
		// the counter.
		find(this.uiLayerMid, "img_zdUI1_2_di1", Panel).visible = condition !== undefined;
		const terms = find(this.uiLayerMid, "lb_zdUI1_2_di1_neirong", Text);
		terms.keepsToOneLine = true;
		if (condition) terms.text = TowerManager.getPassCondition(condition.passType, condition.passValue);
	}

	// ---- skip

	private updateSkipBtnState(): void {
		const { battleType, roleBaseInfo } = DataManager;
		this.showSkip(ports.system === "windows" || offersSkip(battleType, this.terms.STAR, roleBaseInfo));
	}
	showSkip(isOffered: boolean): void {
		UI_Tools.setUIVisible(this.btn_zdUI1_tiaoguo, isOffered);
	}

	// ---- speed

	updateTimeScale(): void {
		const mayChoose = DataManager.roleBaseInfo.level >= FIRST_LEVEL_WITH_SPEED;
		const stored = int(storage.get(STORED_STEP) ?? "");
		UI_Tools.setUIVisible(this.btn_zdUI1_jiasu, mayChoose);
		// A scripted battle runs at step 2 without storing it, so the player's choice survives.
		// Otherwise the step is written back, even when it fell back to 1 because the level is too
		// low or the stored value is no known step.
		if (DataManager.battleType === BATTLE_TYPE.SCRIPT) this._curTimeScale = 2;
		else this.takeStep(mayChoose && stored in TIME_SCALE ? stored : 1);
		this.updateJiansuImg();
	}

	updateJiansuImg(): void {
		for (const step of Object.keys(TIME_SCALE))
			find(this.uiLayerBottom, `img_zdUI1_jiasu${step}`, Widget).visible = int(step) === this._curTimeScale;
		// At step 2 this gives 2.1 during the battle. Once it is over the left side is false and
		// the scale becomes 1, while the chosen step stays as it was.
		director.timeScale = (!this.isOver && TIME_SCALE[this._curTimeScale]) || 1;
	}

	/** What follows the battle goes at the normal speed. */
	slowDown(): void {
		this.isOver = true;
		this.updateJiansuImg();
	}

	private changeTimeCallback(): void {
		const { level, vipLevel } = DataManager.roleBaseInfo;
		const third = DataManager.getFunctionOpenInfoById(LEVELLIMIT_TYPE.BATTLE3SPEED);
		// Only the change from step 2 to 3 can be refused: for a player with VIP level 0 who is
		// below the opening level. The step then stays at 2. Without an entry for the function
		// there is no limit.
		if (this._curTimeScale === 2 && vipLevel === 0 && third && int(third.openLevel) > level)
			return UI_Tools.showTips(third.tips);
		// The steps go round: 1 to 2, 2 to 3, and 3 back to 1.
		this.takeStep((this._curTimeScale % 3) + 1);
		this.updateJiansuImg();
	}
	private takeStep(step: number): void {
		this._curTimeScale = step;
		storage.set(STORED_STEP, String(step));
	}
}
