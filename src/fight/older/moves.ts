/** How an attack gets from its hero to its targets. */
import { call, delay, hide, moveTo, type Point, pt, sequence } from "#kit";
import { LINE, TeamType } from "#model/battle/kinds";
import { playAt } from "./figures";
import { MissileLayer } from "./missiles";
import type { SkillConfig } from "./playback";
import { distance, MIDDLE_SITE, rotationOf, shifted, towards } from "./rules";
import type { Attack } from "./turn";

/** How far the figure of a beam reaches when it is not stretched. */
const ANIM_BASE_LENGTH = 670;
const DASH = 0.3;
const SWEEP = { every: 0.15, beams: 11, from: 100, step: 60 };

/** The attacker dashes to the enemy's front and is gone in his strike: along a column, or across the line. */
export function runAttackNear(attack: Attack, config: SkillConfig, isLineSweep: boolean, isUnflipped = false): void {
	const { field, attacker, sites } = attack;
	const team = attack.action.hurtTeamType;
	const way = towards(team);
	const [first = 1] = sites;
	const strikeAt = field.getRolePos(team, isLineSweep ? MIDDLE_SITE : first > LINE ? first - LINE : first);
	const stop = isLineSweep
		? shifted(field.getRolePos(team, team === TeamType.BLUE ? LINE : 1), 80 * way, -60 * way)
		: shifted(strikeAt, -30 * way, -60 * way);
	const strike = call(() => {
		field.showAnimationWithPos(strikeAt, config.BulletName, isUnflipped ? TeamType.BLUE : team);
		field.later(0.2, () => {
			for (const site of sites) field.createEffect(team, site, config.StrikeEffects);
		});
	});
	// What he has dealt may have come back at him.
	const reappear = call(() => {
		attacker.visible = attacker._isBoss || !attacker._dead;
	});
	const { x, y } = attacker;
	attacker.run(sequence(moveTo(DASH, stop.x, stop.y), hide(), strike, delay(0.6), reappear, moveTo(DASH, x, y)));
}

/** A beam, stretched from one point to the other. */
export function createNormalBullet({ field, action, attacker }: Attack, from: Point, to: Point, name: string): void {
	if (!name) return;
	const beam = playAt(field.effectLayer, name, from);
	beam.rotation = rotationOf(attacker, from, to);
	beam.scaleY = (towards(action.hurtTeamType) * distance(from, to)) / ANIM_BASE_LENGTH;
}

export function missileAttack(
	{ field, action }: Attack,
	from: Point,
	to: Point,
	rotation: number,
	count: number,
): void {
	const volley = field.effectLayer.addChild(new MissileLayer(distance(from, to), count), 10);
	volley.position = from;
	volley.rotation = action.hurtTeamType === TeamType.BLUE ? rotation : rotation + 180;
}

/** Beams rake the line of the first target from right to left. */
export function SkillYaZhiGongJi(attack: Attack, name: string): void {
	const { field, attacker } = attack;
	const [first = 1] = attack.sites;
	const { x, y } = field.getRolePos(attack.action.hurtTeamType, first > LINE ? LINE * 2 : LINE);
	field.every(SWEEP.every, SWEEP.beams, (count) =>
		createNormalBullet(attack, attacker.position, pt(x + SWEEP.from - SWEEP.step * count, y), name),
	);
}
