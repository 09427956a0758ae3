/** Plays the moves of a throw one after the other: the die rolls, the head walks, the place has its turn. */
import type { eightBattle } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { call, delay, jumpTo, Node, type Point, sequence } from "#kit";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { EVENT_TYPE, known, MOST_POINTS, type Place, placeAfter, stepsBetween } from "#model/eight-battle/board";
import { getItemListByStr } from "#model/items";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Suspense } from "#ui/widgets/suspense";
import { EightBattle_HeadItem } from "./pieces";

/** Seconds: the die lies, the head makes a step, and rests after it. */
const [LYING, STEP, REST] = [0.5, 0.2, 0.2];
const HOP = 22;

interface Board {
	/** Where a place stands, and where the die lands. */
	spotOf(grid: number): Point;
	middle: Point;
	/** A place has had its turn. */
	played(): void;
	/** The throw is over. */
	ended(): void;
	/** The server has moved further than a die could from where the head stands. */
	strayed(): void;
}

/** Whole percent of the enemy's life. */
function lifeTaken({ totalhp, lefthp = "0" }: eightBattle): number {
	const total = int(totalhp);
	return total > 0 ? Math.trunc((100 * (total - int(lefthp))) / total) : 0;
}

/** Whatever the report says, the player has won something. */
function handOver(event: eightBattle): void {
	const info = { result: 1, reward: event.battlereward, multiple: event.beforemultiple, percent: lifeTaken(event) };
	beginFight({ fight: { type: BATTLE_TYPE.EIGHTBATTLE, report: event.battleOrderTower, info } });
}

export class EventChain extends Node {
	placeList: readonly Place[] = [];

	private readonly headItem = this.addChild(new EightBattle_HeadItem());
	private readonly diceAnimation = this.addChild(UI_Tools.createNewUIAnimation("shaizi"));
	private readonly suspense = this.addChild(new Suspense());
	private eventArr: eightBattle[] = [];
	/** Whose turn is on its way or still to come. */
	private unseen: eightBattle[] = [];
	private tell = (): void => {};
	/** The place on which the head has last stepped. */
	private gridNum = 1;

	constructor(private readonly board: Board) {
		super();
		this.diceAnimation.position = board.middle;
		this.diceAnimation.visible = false;
	}

	/** The `EVENT_TYPE` of the head's place. */
	get standsOn(): number {
		return int(this.placeList[this.gridNum - 1]?.eventype);
	}

	standAt(grid: number): void {
		this.gridNum = grid;
		this.headItem.position = this.board.spotOf(grid);
		if (!this.headItem.visible) this.headItem.popIn();
	}

	get isPlaying(): boolean {
		return this.suspense.isOn;
	}

	/** A player who leaves meanwhile is told at once what the rest has brought. */
	play(events: readonly eightBattle[]): void {
		this.eventArr = [...events];
		this.unseen = [...events];
		this.tell = this.suspense.hold(() => {
			const rest = this.unseen.flatMap(({ battlereward = "", eventreward = "" }) => [battlereward, eventreward]);
			const gain = rest.flatMap((reward) => getItemListByStr(reward));
			if (gain.length > 0) UI_Tools.showReward(gain, true);
		});
		if (this.running) this.disposeEventAfterThrow();
	}

	private finish(): void {
		this.unseen = [];
		this.tell();
		this.board.ended();
	}

	private disposeEventAfterThrow(): void {
		const event = this.eventArr.shift();
		const points = event ? stepsBetween(this.gridNum, event.grid ?? this.gridNum) : 0;
		if (event && points > 0 && points <= MOST_POINTS) return this.roll(points, () => this.movePlace(event, points));
		this.finish();
		if (points > MOST_POINTS) this.board.strayed();
	}

	private roll(points: number, then: () => void): void {
		const die = this.diceAnimation;
		die.visible = true;
		die.onMovement = (phase) => {
			if (phase === "start") return;
			die.stop();
			this.scheduleOnce(() => {
				die.visible = false;
				then();
			}, LYING);
		};
		die.play(points - 1);
	}

	private movePlace(event: eightBattle, points: number): void {
		const steps = Array.from({ length: points }, (_, made) => {
			const grid = placeAfter(this.gridNum, made + 1);
			const { x, y } = this.board.spotOf(grid);
			const landed = call(() => this.stepOn(grid, points - made - 1));
			return sequence(jumpTo(STEP, x, y, HOP), landed, delay(REST));
		});
		const arrived = call(() => this.triggerEvent(event));
		this.headItem.setDiceNum(points);
		this.headItem.run(sequence(...steps, arrived));
	}

	private stepOn(grid: number, stepsLeft: number): void {
		this.gridNum = grid;
		const laps = known().board?.circleid ?? 0;
		this.headItem.setDiceNum(stepsLeft);
		if (grid === 1 && laps > 0) UI_Tools.showTips(makeStr(STRID.GXWCDNQJLTS, laps));
	}

	private triggerEvent(event: eightBattle): void {
		const host = SceneManager.getTopLayer();
		this.unseen = this.unseen.filter((one) => one !== event);
		this.board.played();
		switch (this.standsOn) {
			case EVENT_TYPE.NORMALDICE:
				return this.disposeEventAfterThrow();
			case EVENT_TYPE.MONSTERS:
			case EVENT_TYPE.BOSS:
				if (event.battleOrderTower) return handOver(event);
				break;
			case EVENT_TYPE.BUFF:
				host.showTopEightBattleGetBuffLayer(event);
				break;
			case EVENT_TYPE.MOREREWARDS:
				host.showTopEightBattleGetRewardsLayer(event);
				break;
			case EVENT_TYPE.SPECIALDICE:
				UI_Tools.showTips(STRID.QXZBUSHU);
				break;
			case EVENT_TYPE.TREASURE1:
			case EVENT_TYPE.TREASURE2:
			case EVENT_TYPE.TREASURE3:
				UI_Tools.showReward(getItemListByStr(event.eventreward), true, event.beforemultiple);
		}
		this.finish();
	}
}
