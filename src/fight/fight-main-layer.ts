import { EffectStock } from "#battle/effect-stock";
import { firstSightOf } from "#battle/result-frame";
import { type SequenceOwner, Sequencer } from "#battle/sequencer";
import { after } from "#battle/timing";
import type { ConfigRow } from "#cfg/table";
import { director, Node, Scene } from "#kit";
import { BATTLE_RESULT, BATTLE_TYPE, SIDES, TeamType } from "#model/battle/kinds";
import type { BattleAction } from "#model/battle/order";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { BarPanel } from "./bar-panel";
import { faceOf } from "./faces";
import { FightDownLayer } from "./fight-down-layer";
import { FightDownRecordLayer, type RecordOwner } from "./fight-down-record-layer";
import { groundOf } from "./stage";
import { TopFightVSLayer } from "./top-fight-vs-layer";

export const FightMainState = { CREATE_TEAM: 1, READY: 2, FIGHT: 3, FIGHT_END: 4, SHOW_RESULT: 5 } as const;

/** From the first order until the scene is left, the whole program runs so much faster. */
const TIME_SCALE = 2.5;
/** Seconds. */
const INTRO = 1.5;
const BEFORE_RESULT = 1.5;
/** After the order of this index the player may skip. */
const FIRST_SKIP = 2;
const PICTURES_A_FRAME = 3;
const DEPTH = { BARS: 100, CUT_IN: 1000, INTRO: 10_000 };

/** Replays the report that `DataManager` holds, and hands over to the result screen of its battle type. */
export class FightMainLayer extends Node implements SequenceOwner, RecordOwner {
	readonly battleData = DataManager.battleData;
	curState: number = FightMainState.CREATE_TEAM;
	readonly downLayer = new FightDownLayer(this.battleData);
	private downRecordLayer?: FightDownRecordLayer;
	private bars?: BarPanel;
	private readonly sequencer = new Sequencer(this.downLayer, this);
	private readonly stock = this.addChild(new EffectStock(this, PICTURES_A_FRAME));

	constructor() {
		super();
		this.addChild(groundOf(DataManager.battleType, this.battleData.team[TeamType.BLUE]?.teamName ?? ""));
		this.addChild(this.downLayer);
		this.addChild(this.sequencer);
		this.downLayer.onLife = () => this.ClearUpHp();
	}

	protected override onEnter(): void {
		// A fight that this one has replaced has just said otherwise.
		SceneManager.isFight = true;
		const steps = this.opening();
		const next = (): void => {
			if (this.stock.isReady && steps.next().done) this.unschedule(next);
		};
		this.schedule(next, 0);
	}

	/** One step a frame: all parts with all their pictures at once would make a slow phone stumble. */
	private *opening(): Generator<void> {
		yield;
		this.downRecordLayer = new FightDownRecordLayer(this);
		yield* this.bringIn(this.downRecordLayer, DEPTH.BARS);
		this.bars = new BarPanel(this.battleData);
		yield* this.bringIn(this.bars, DEPTH.BARS);
		const hasIntro = DataManager.battleType === BATTLE_TYPE.NORMAL;
		if (hasIntro) {
			const intro = new TopFightVSLayer();
			intro.open(faceOf(this.battleData.team[TeamType.BLUE])?.kind ?? null);
			yield* this.bringIn(intro, DEPTH.INTRO);
		}
		this.createTeams(hasIntro ? INTRO : 0);
	}

	/** A part is shown when its pictures have been drawn. */
	private *bringIn(part: Node, depth: number): Generator<void> {
		yield;
		this.stock.keepPicturesOf(part);
		yield;
		this.addChild(part, depth);
		yield;
	}

	private createTeams(pause: number): void {
		this.downLayer.createTeams(() => {
			this.curState = FightMainState.READY;
			this.ClearUpHp();
			after(this, pause, () => this.StartBattle());
		});
	}

	protected override onExit(): void {
		director.timeScale = 1;
		SceneManager.isFight = false;
	}

	private StartBattle(): void {
		this.curState = FightMainState.FIGHT;
		director.timeScale = TIME_SCALE;
		this.sequencer.StartBattle(this.battleData);
	}

	private ClearUpHp(): void {
		for (const side of SIDES) this.bars?.showSide(side, this.downLayer.percentLeft(side));
	}

	// ---- what the sequencer tells

	ShowTopLayer(cutIn: Node): void {
		this.addChild(cutIn, DEPTH.CUT_IN);
	}
	onRound(roundNum: number): void {
		this.bars?.showRound(roundNum);
	}
	onAction(action: BattleAction, skill: ConfigRow<"Tankskill">): void {
		this.downRecordLayer?.TakeDamageRecord(action, skill);
	}
	onOrderEnd(index: number): void {
		if (index >= FIRST_SKIP) this.downRecordLayer?.SetJumpBtnVisible(true);
	}
	onFightEnd(): void {
		this.curState = FightMainState.FIGHT_END;
		this.downRecordLayer?.SetJumpBtnVisible(false);
		this.downLayer.showEnd();
		// While the winners cheer, the result's pictures are drawn one by one.
		const ahead = this.addChild(new EffectStock(this));
		for (const part of firstSightOf(this.battleData.result === BATTLE_RESULT.WON)) ahead.keepPicturesOf(part);
		after(this, BEFORE_RESULT, () => this.showResult());
	}

	private showResult(): void {
		this.curState = FightMainState.SHOW_RESULT;
		if (this.downRecordLayer) this.downRecordLayer.visible = false;
		const host = SceneManager.getTopLayer();
		const isDuelOfGuilds = DataManager.battleType === BATTLE_TYPE.ARMYFIGHT;
		if (isDuelOfGuilds) host.showArmyGroupFightResult("duel");
		else host.showBattleResultLayer();
	}

	// ---- taps

	skip(): void {
		if (this.curState !== FightMainState.FIGHT) return;
		this.sequencer.stop();
		this.onFightEnd();
	}
}

export class FightScene extends Scene {
	readonly layer = this.addChild(new FightMainLayer());
}
