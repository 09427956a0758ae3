/*
 * Turns one hero into a block of twelve soldiers with a head plate, and runs its fight frame by
 * frame. The owner sets it to MOVE; from then on `update` asks the owner for a target, marches
 * until in range, attacks, and marches again when the target is dead. Life comes from outside
 * through `SetHpPercent`, not from the blows shown here. Soldiers and head are children of the
 * owner, so the group must place and hide them itself.
 */
import { type UnitAnim, UnitAnimType } from "#battle/styles";
import { DIR_ICON, getIconPath, ui_zhandou2_3_json } from "#cfg/res";
import { int } from "#cfg/table";
import { announce, call, find, loadLayout, moveTo, Node, Picture, type Point, pt, sequence, Text } from "#kit";
import type { BattleRoleData } from "#model/battle/battle-data";
import { type Side, TeamType } from "#model/battle/kinds";
import { UI_Tools } from "#ui/framework/ui-tools";
import { arrowBetween } from "./arrow-node";
import { FightUnit } from "./fight-unit";

export const UnitType = { DAOBING: 1, QISHI: 2, GONGJIAN: 3, JUNSHI: 4 } as const;
export const FightGroupState = { IDLE: 2, MOVE: 3, ATTACK: 4, DEAD: 5, WIN: 6, LOSE: 7 } as const;

/** A group is wiped out; the news is the group. */
export const OnGroupDead = "OnGroupDead";

const GROUP_MAX_UNIT = 12;
const COLUMNS = 4;
const RANGES: Partial<Record<number, number>> = {
	[UnitType.DAOBING]: 50,
	[UnitType.QISHI]: 120,
	[UnitType.GONGJIAN]: 300,
};
/**
 * For a type that `RANGES` doesn't list, such as JUNSHI.
 */
const USUAL_RANGE = 150;
/** Points a second. */
const MOVE_SPEED = 100;
const BETWEEN_ARROWS = 0.07;

/** What a group needs of the army view, in which its soldiers and its head stand too. */
export interface GroupOwner extends Node {
	getTarget(teamType: Side, site: number): FightGroup | null;
	ShowAnimationByPos(place: Point, effect: string): void;
}

/** One hero's twelve soldiers: they march at an enemy group, fall on it, and die off with their hero's life. */
export class FightGroup extends Node {
	curState: number = FightGroupState.IDLE;
	target: FightGroup | null = null;
	/**
	 * The soldiers whose index is below this are the ones standing.
	 */
	liveNum = GROUP_MAX_UNIT;
	readonly unitList: FightUnit[];
	readonly headUI = loadLayout(ui_zhandou2_3_json);
	private readonly headOffY = 130 + UI_Tools.random(-50, 50);
	private readonly unitType: number;
	private shootTimer = 0;

	constructor(
		readonly teamType: Side,
		readonly roleData: BattleRoleData,
		private readonly owner: GroupOwner,
		place: Point,
	) {
		super();
		const kind = roleData.getBaseInfo();
		this.position = place;
		this.unitType = int(kind?.battleimage);
		this.unitList = Array.from({ length: GROUP_MAX_UNIT }, (_, i) => {
			const [row, column] = [Math.floor(i / COLUMNS), i % COLUMNS];
			// Soldier 5 of a red group is in row 1, column 1: slant 7.5, so x = -38 + 7.5 = -30.5
			// and y = 30.
			const slant = column * (7 + 0.5 * column) * (teamType === TeamType.RED ? 1 : -1.5);
			return owner.addChild(
				new FightUnit(teamType, this.unitType, pt(-row * (40 - 2 * column) + slant, 30 * column), owner),
			);
		});
		owner.addChild(this.headUI, 1000).anchor = pt(0.5, 0);
		if (kind) find(this.headUI, "img_portrait", Picture).file = getIconPath(kind.TankHeadportrait);
		find(this.headUI, "img_zhandou23_pinzhikuang", Picture).file =
			`${DIR_ICON}beijing_zhandou_touxiangkuang${roleData.roleQuality}.png`;
		this.UpdateHp(100);
		this.follow();
		this.updating = true;
	}

	get dead(): boolean {
		return this.curState === FightGroupState.DEAD;
	}

	changeState(state: number): void {
		// DEAD is final. Entering the present state again does nothing, so a running attack isn't
		// restarted.
		if (this.dead || state === this.curState) return;
		this.curState = state;
		// Ends what the old state left running. A stopped walk also drops its arrival call, which
		// would otherwise set the old state's animation later.
		this.unschedule(this.showHit);
		for (const soldier of this.unitList) soldier.stopActions();
		if (state === FightGroupState.ATTACK) this.Attack();
		if (state === FightGroupState.WIN) this.playAll(UnitAnimType.WIN);
		if (state === FightGroupState.LOSE) this.playAll(UnitAnimType.DEAD);
	}
	private playAll(movement: UnitAnim): void {
		for (const soldier of this.unitList) soldier.changeAnim(movement);
	}

	protected override update(dt: number): void {
		if (this.curState !== FightGroupState.MOVE && this.curState !== FightGroupState.ATTACK) return;
		// With no enemy left the group stays in MOVE without marching, and asks again each frame.
		if (!this.target || this.target.dead) {
			this.target = this.owner.getTarget(this.teamType, this.roleData.site);
			this.changeState(FightGroupState.MOVE);
		}
		if (!this.target) return;
		if (this.curState === FightGroupState.MOVE) this.march(this.target, dt);
		else if (this.unitType === UnitType.GONGJIAN) this.shoot(this.target, dt);
	}

	private march({ x, y }: Point, dt: number): void {
		const far = Math.hypot(x - this.x, y - this.y);
		if (far <= (RANGES[this.unitType] ?? USUAL_RANGE)) return this.changeState(FightGroupState.ATTACK);
		// At 400 points and a step of 0.05 seconds this is 5 / 400 of the way. `far` exceeds the
		// range here, so it is never 0.
		const part = Math.min(1, (MOVE_SPEED * dt) / far);
		this.position = pt(this.x + (x - this.x) * part, this.y + (y - this.y) * part);
		this.playAll(UnitAnimType.RUN);
		this.follow();
	}
	private placeOf({ originPos }: FightUnit): Point {
		return pt(this.x + originPos.x, this.y + originPos.y);
	}
	private follow(): void {
		this.headUI.position = pt(this.x, this.y + this.headOffY);
		for (const soldier of this.unitList) {
			soldier.position = this.placeOf(soldier);
			soldier.updateZOrder();
		}
	}
	private send(soldier: FightUnit, { x, y }: Point, seconds: number, then: UnitAnim): void {
		const arrive = call(() => {
			soldier.updateZOrder();
			soldier.changeAnim(then);
		});
		// An earlier walk would pull at the soldier too, and its arrival would change the
		// animation.
		soldier.stopActions();
		soldier.run(sequence(moveTo(seconds, x, y), arrive));
	}

	/** The ranks break up. */
	Attack(): void {
		for (const soldier of this.unitList) this.send(soldier, UI_Tools.randomPos(soldier, 30), 1, UnitAnimType.ATTACK);
		this.scheduleOnce(this.showHit, UI_Tools.random(5, 10) / 10);
	}
	/**
	 * Books itself again until `changeState` or `lineUp` unschedules it; a field, so that both
	 * name the same function object.
	 */
	private readonly showHit = (): void => {
		const soldier = this.unitList[UI_Tools.random(0, this.liveNum - 1)];
		if (soldier) this.owner.ShowAnimationByPos(soldier.position, "xiaobing_shouji");
		this.scheduleOnce(this.showHit, UI_Tools.random(8, 15) / 10);
	};
	private shoot(target: FightGroup, dt: number): void {
		this.shootTimer += dt;
		// At steps of 0.05 seconds an arrow is due every second frame. One dropped for being too
		// near has used up its turn.
		if (this.shootTimer <= BETWEEN_ARROWS) return;
		this.shootTimer = 0;
		const [from, to] = [this, target].map(({ unitList }) => unitList[UI_Tools.random(0, GROUP_MAX_UNIT - 1)]);
		const arrow = from && to && arrowBetween(from, to);
		if (arrow) this.owner.addChild(arrow, 2000);
	}

	/** At the end of the fight the living close their ranks and cheer. */
	lineUp(): void {
		this.updating = false;
		this.unschedule(this.showHit);
		if (this.dead || this.curState === FightGroupState.LOSE) return;
		for (const soldier of this.unitList.filter(({ dead }) => !dead)) {
			// After `TeamWin` a soldier is already in WIN and would ignore a second one; RUN in
			// between lets him cheer anew on arrival.
			soldier.changeAnim(UnitAnimType.RUN);
			this.send(soldier, this.placeOf(soldier), 0.5, UnitAnimType.WIN);
		}
	}

	SetHpPercent(percent: number): void {
		if (this.dead) return;
		// 50 percent leaves 6 soldiers; 5 percent gives 0.6, cut to 0 and raised to 1, so a living
		// hero is never without one.
		this.liveNum = percent > 0 ? Math.max(1, Math.trunc((GROUP_MAX_UNIT * percent) / 100)) : 0;
		this.unitList.forEach((soldier, i) => (i < this.liveNum ? soldier.Alive() : soldier.Dead()));
		if (percent > 0) return this.UpdateHp(percent);
		// Set before the news goes out, so that a listener already finds the group dead, and no
		// later call can announce it twice.
		this.changeState(FightGroupState.DEAD);
		for (const part of [this.headUI, ...this.unitList]) part.visible = false;
		announce(OnGroupDead, this);
	}
	private UpdateHp(percent: number): void {
		find(this.headUI, "lb_zhandou23_zhanli", Text).text = UI_Tools.getNumString((percent / 100) * this.roleData.maxHp);
	}
}
