import { BattleTools } from "#battle/battle-tools";
import { type SequenceOwner, Sequencer } from "#battle/sequencer";
import { gFight2TimeScale } from "#battle/styles";
import { ui_rorad_yudi_laixie_json } from "#cfg/res";
import type { ConfigRow } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import {
	type Color,
	director,
	fadeTo,
	find,
	forever,
	isShown,
	Node,
	Picture,
	pt,
	rgb,
	type Size,
	sequence,
	Text,
} from "#kit";
import { BattleData } from "#model/battle/battle-data";
import { BATTLE_RESULT, TeamType } from "#model/battle/kinds";
import type { BattleAction } from "#model/battle/order";
import { unshownRewards } from "#model/idle/unshown-rewards";
import { UI_Tools } from "#ui/framework/ui-tools";
import { AutoPatrolLayer, AutoPatrolState } from "./auto-patrol-layer";
import { FightDownLayer2 } from "./fight-down-layer2";
import { ShowRewardAnim } from "./reward-pieces";

export const FightMainState2 = {
	/** Heroes are being put on the battlefield. */
	CREATE_TEAM: 1,
	/** On patrol: the only state that takes a fight. */
	READY: 2,
	FIGHT: 3,
	/** The winners are shown. */
	SHOW_RESULT: 5,
	/** The warning. */
	READY_FIGHT: 6,
	STARTANIM: 7,
} as const;
type State = (typeof FightMainState2)[keyof typeof FightMainState2];

/** Where the replay writes what happens. */
export interface RecordPanel {
	SearchEnemy(): void;
	FoundEnemy(teamName: string, quality: number): void;
	ShowNormalString(text: string, color: Color): void;
	TakeDamageRecord(action: BattleAction, skill: ConfigRow<"Tankskill">, report: BattleData): void;
	ShowReward(reward: string): void;
}

/** Seconds. */
const WARNING = 3.3;
const START = 2;
const WINNERS = 5 / gFight2TimeScale;
const ENEMY_QUALITY = 5;

/** The idle screen's window: the patrol, and between two walks the fight of an event. */
export class FightMainLayer2 extends Node implements SequenceOwner {
	readonly patrolLayer: AutoPatrolLayer;
	/** Off the scene between two fights, where it costs nothing. */
	readonly downLayer: FightDownLayer2;
	/** Where the cut-ins play; the screen puts it above the buttons that stand in the window. */
	readonly topLayer = new Node();
	private readonly sequencer: Sequencer;
	/** Unseen: the field's picture loads during the warning. */
	private readonly nextField = this.addChild(new Picture());

	/** Its own: the full-screen replay has another. */
	readonly battleData = new BattleData();
	/** What the fight gives when it is won. */
	curReward = "";
	curState: State = FightMainState2.CREATE_TEAM;
	/** Hears of every change of `curState`. */
	onState = (): void => {};

	constructor(
		window: Size,
		private readonly downRecordLayer: RecordPanel,
	) {
		super();
		for (const layer of [this, this.topLayer]) {
			layer.size = window;
			layer.clips = true;
		}
		this.patrolLayer = this.addChild(new AutoPatrolLayer(window));
		this.downLayer = new FightDownLayer2(window);
		this.downLayer.retained = true;
		this.nextField.opacity = 0;
		this.sequencer = this.addChild(new Sequencer(this.downLayer, this));
	}

	protected override onEnter(): void {
		this.putUp(this.downLayer.CreateRedTeam(), () => this.patrol());
	}
	protected override onDestroy(): void {
		this.downLayer.destroy();
	}

	private changeState(state: State): void {
		this.curState = state;
		this.onState();
	}

	/** One step a frame. */
	private putUp(steps: (() => void)[], then: () => void): void {
		this.changeState(FightMainState2.CREATE_TEAM);
		const all = [...steps, then];
		this.schedule(() => all.shift()?.(), 0, all.length);
	}

	// ---- from the hand-over to the next walk

	/** Plays the fight that `battleData` holds. */
	CreateBattleTeam(): void {
		const enemy = this.battleData.team[TeamType.BLUE]?.teamName ?? "";
		this.downRecordLayer.FoundEnemy(enemy, ENEMY_QUALITY);
		this.putUp(this.downLayer.CreateBattleTeam(this.battleData, this.patrolLayer.land), () => this.warn(enemy));
	}

	private warn(enemy: string): void {
		this.changeState(FightMainState2.READY_FIGHT);
		this.patrolLayer.setEventState(AutoPatrolState.READY_FIGHT);
		this.nextField.file = this.patrolLayer.land.field;
		const warningLayer = this.addChild(this.makeWarning(enemy), 50);
		this.scheduleOnce(() => {
			warningLayer.remove();
			this.playStartAnim();
		}, WARNING);
	}

	private makeWarning(enemy: string): Node {
		const layer = new Node();
		for (const y of [0, this.height]) {
			const glow = layer.addChild(BattleTools.createAnimation("rorad_direnlaixi"));
			glow.y = y;
			glow.play(0);
		}
		const sign = layer.addChild(UI_Tools.getUI(ui_rorad_yudi_laixie_json));
		sign.anchor = pt(0.5, 0);
		sign.position = pt(this.width / 2, 14);
		find(sign, "lb_gjydlx_mingcheng", Text).text = makeStr(STRID.CX, enemy);
		sign.run(forever(sequence(fadeTo(0.5, 170), fadeTo(0.5, 255))));
		return layer;
	}

	private playStartAnim(): void {
		this.changeState(FightMainState2.STARTANIM);
		const startBattleAnim = this.addChild(UI_Tools.createNewUIAnimation("battlestart"), 2);
		startBattleAnim.position = pt(this.width / 2, this.height * 0.58);
		startBattleAnim.onMovement = (event, movement) => {
			if (event === "complete" && movement === "battlefront") startBattleAnim.play("battlestart");
		};
		startBattleAnim.onFrame("change", () => this.showField());
		startBattleAnim.play("battlefront");
		this.scheduleOnce(() => {
			startBattleAnim.remove();
			this.StartBattle();
		}, START);
	}

	private showField(): void {
		if (this.downLayer.parent) return;
		this.patrolLayer.setEventState(AutoPatrolState.FIGHT);
		this.patrolLayer.visible = false;
		this.addChild(this.downLayer).BlueTeamRun();
	}

	private StartBattle(): void {
		this.showField();
		this.changeState(FightMainState2.FIGHT);
		this.downRecordLayer.ShowNormalString(STRID.ZDKS, rgb(255, 110, 90));
		this.sequencer.StartBattle(this.battleData);
	}

	private patrol(): void {
		this.downLayer.remove();
		this.patrolLayer.visible = true;
		this.patrolLayer.setEventState(AutoPatrolState.MOVE);
		this.downRecordLayer.SearchEnemy();
		this.changeState(FightMainState2.READY);
	}

	private get isWon(): boolean {
		return this.battleData.result === BATTLE_RESULT.WON;
	}

	// ---- what the sequencer tells

	/** Cut-ins are made for the middle of the whole window. */
	ShowTopLayer(cutIn: Node): void {
		this.topLayer.addChild(cutIn).y = (this.height - director.height) / 2;
	}

	onAction(action: BattleAction, skill: ConfigRow<"Tankskill">): void {
		this.downRecordLayer.TakeDamageRecord(action, skill, this.battleData);
	}

	/** A reward that nobody would see waits for the player. */
	onOrderEnd(_index: number, isLast: boolean): void {
		if (isLast && this.isWon && isShown(this)) ShowRewardAnim(this, unshownRewards.take());
	}

	onFightEnd(): void {
		this.changeState(FightMainState2.SHOW_RESULT);
		this.downLayer.ShowWinAnim(this.battleData.result);
		this.scheduleOnce(() => {
			if (this.isWon) this.downRecordLayer.ShowReward(this.curReward);
			this.patrol();
		}, WINNERS);
	}
}
