/*
 * Stages a battle report as two armies and plays the effects over them. Control comes from outside
 * in a fixed order: CREATE_TEAM builds the groups, `muster` reports READY, FIGHT sets them
 * marching, `TeamWin` marks winners and losers, FIGHT_END closes the ranks. In between, the groups
 * ask `getTarget` for an enemy and fight by themselves, while `SetHp` decides who falls; a routed
 * group's news comes back as a banner. Soldiers, heads, arrows and effects share this node's
 * coordinates.
 */
import { BattleTools } from "#battle/battle-tools";
import { NUMBER_FLIGHT } from "#battle/hit-numbers";
import { playOnce } from "#battle/timing";
import { DIR_ANIMIMG, DIR_FONT } from "#cfg/res";
import { muster } from "#fight/muster";
import {
	curves,
	delay,
	director,
	ease,
	fadeIn,
	fadeOut,
	Glyphs,
	listen,
	moveBy,
	Node,
	Panel,
	Picture,
	type Point,
	parallel,
	pt,
	removeSelf,
	scaleTo,
	sequence,
	size,
} from "#kit";
import type { BattleData, BattleRoleData } from "#model/battle/battle-data";
import { BATTLE_RESULT, LINE, SITES, type Side, TeamType } from "#model/battle/kinds";
import { FightGroup, FightGroupState, type GroupOwner, OnGroupDead } from "./fight-group";

export const FightUpState = { NONE: -1, CREATE_TEAM: 1, READY: 2, FIGHT: 3, FIGHT_END: 4 } as const;

/** Of a group's soldiers the one in the middle. */
const MIDDLE = 6;

/**
 * A report as two armies, with a group of soldiers for each hero. It reads no orders: its owner changes its state and
 * tells it of each hero's life. No replay does so at present.
 */
export class FightUpLayer extends Node implements GroupOwner {
	curState: number = FightUpState.NONE;
	private readonly groups: FightGroup[] = [];
	/**
	 * Above the soldiers, whose depth is 1000 less their y, and above arrows and numbers at 2000.
	 */
	private readonly labelLayer = this.addChild(new Node(), 2500);

	constructor(private readonly owner: { readonly battleData: BattleData }) {
		super();
		listen(this, OnGroupDead, (group) => {
			if (group instanceof FightGroup && group.parent === this) this.ShowGroupDeadLabel(group.teamType);
		});
	}
	protected override onDestroy(): void {
		// Soldiers and effects name this layer as the user of their files, so one call lets go of
		// them all.
		BattleTools.removeAllArmatureFile(this);
	}

	changeState(state: number): void {
		if (state === this.curState) return;
		this.curState = state;
		if (state === FightUpState.CREATE_TEAM) this.createTeams();
		// Reaches only the groups that exist by now, so FIGHT has to wait for READY.
		if (state === FightUpState.FIGHT) for (const group of this.groups) group.changeState(FightGroupState.MOVE);
		if (state === FightUpState.FIGHT_END) for (const group of this.groups) group.lineUp();
	}

	private createTeams(): void {
		const putUp = (side: Side, role: BattleRoleData) =>
			this.groups.push(this.addChild(new FightGroup(side, role, this, placeOf(side, role))));
		muster(this, this.owner.battleData, putUp, () => this.changeState(FightUpState.READY));
	}

	// ---- groups

	/** The living group of a site. */
	getGroup(teamType: Side, site: number): FightGroup | null {
		// Dead groups are skipped, so life, damage and effects for a routed hero come to nothing.
		return (
			this.groups.find((group) => group.teamType === teamType && group.roleData.site === site && !group.dead) ?? null
		);
	}
	/** The enemy in front of a site, else the one behind that, else any. */
	getTarget(teamType: Side, site: number): FightGroup | null {
		const enemy = teamType === TeamType.RED ? TeamType.BLUE : TeamType.RED;
		const front = ((site - 1) % LINE) + 1;
		// With three sites to a line, site 5 gives front 2, then 5, then the rest in the order of
		// `SITES`; empty or routed sites drop out.
		return [front, front + LINE, ...SITES].flatMap((one) => this.getGroup(enemy, one) ?? [])[0] ?? null;
	}

	SetHp(teamType: Side, site: number, percent: number): void {
		this.getGroup(teamType, site)?.SetHpPercent(percent);
	}
	TakeDamage(teamType: Side, site: number, damage: number): void {
		const head = this.getGroup(teamType, site)?.headUI;
		// The head is anchored at its lower edge, so this is its top. Life stays as it is.
		if (head) this.ShowHitNum(pt(head.x, head.y + head.height), damage);
	}
	teamAttack(teamType: Side, site: number): void {
		this.getGroup(teamType, site)?.Attack();
	}
	TeamWin(): void {
		// The result is told from red's side; whatever isn't WON counts for blue.
		const winner = this.owner.battleData.result === BATTLE_RESULT.WON ? TeamType.RED : TeamType.BLUE;
		for (const group of this.groups)
			group.changeState(group.teamType === winner ? FightGroupState.WIN : FightGroupState.LOSE);
	}

	// ---- effects

	ShowAnimationBySite(teamType: Side, site: number, effect: string): void {
		const soldier = this.getGroup(teamType, site)?.unitList[MIDDLE];
		if (soldier) this.ShowAnimationByPos(soldier.position, effect);
	}
	ShowAnimationByPos(place: Point, name: string): void {
		const effect = this.addChild(BattleTools.createAnimation(name, this), 1000);
		effect.position = place;
		playOnce(effect);
	}
	ShowHitNum({ x, y }: Point, amount: number): void {
		// Damage of 0 still shows as -1, and the sign given doesn't matter: 35 and -35 both show
		// -35.
		const number = this.addChild(new Glyphs(`${DIR_FONT}hurtNum33X50.png`, `-${Math.max(1, Math.abs(amount))}`), 2000);
		number.position = pt(x, y + 10);
		number.run(NUMBER_FLIGHT);
	}

	/** A banner slides in from the routed side, and is struck through. */
	ShowGroupDeadLabel(teamType: Side): void {
		const isRed = teamType === TeamType.RED;
		const banner = this.labelLayer.addChild(new Panel());
		banner.ground = `${DIR_ANIMIMG}baitui_${teamType}.png`;
		banner.size = size(300, 80);
		// The new banner is counted already: the first stands 100 below the middle, a second one
		// 200.
		banner.position = pt(isRed ? -300 : director.width, director.height / 2 - 100 * this.labelLayer.children.length);
		banner.addChild(new Picture(`${DIR_ANIMIMG}baitui_03.png`)).position = pt(banner.width / 2, banner.height / 2);
		const cross = banner.addChild(new Picture(`${DIR_ANIMIMG}baitui_0${isRed ? 4 : 5}.png`));
		cross.position = pt(isRed ? banner.width : 0, banner.height / 2);
		cross.scale = 4;
		cross.opacity = 0;
		// Lands at 0.6 seconds, after the slide of 0.25 and before the banner starts to fade at
		// 1.2.
		cross.run(sequence(delay(0.45), parallel(fadeIn(0.1), scaleTo(0.15, 1))));
		banner.run(
			sequence(ease(curves.backOut, moveBy(0.25, isRed ? 350 : -350, 0)), delay(0.95), fadeOut(0.5), removeSelf()),
		);
	}
}

/** The lines slant apart towards the viewer. */
function placeOf(side: Side, { site }: BattleRoleData): Point {
	// Red's site 5 is row 1, lane 1: back is 200, so it stands 260 left of the middle at y 235.
	const [row, lane] = [Math.floor((site - 1) / LINE), (site - 1) % LINE];
	const back = 150 * row + 50 * lane;
	return pt(director.width / 2 + (side === TeamType.RED ? -60 - back : 140 + back), 380 - 145 * lane);
}
