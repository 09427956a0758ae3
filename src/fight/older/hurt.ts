/** What an order does to the roles. Every value is the report's. */
import { moveBy, moveTo, type Point, sequence } from "#kit";
import { BuffIconType as B, type HitNumKind, HitNumType } from "#model/battle/kinds";
import { aftermathOf, type BattleTarget, type BuffSection, buffsOf, hitOf, type StatusList } from "#model/battle/order";
import type { BattleRole } from "./battle-role";
import type { Field } from "./field";
import { towards } from "./rules";
import { type Turn, targetsOf } from "./turn";

const KNOCK = 87;

/**
 * Both moves are relative and cancel out: the role goes 87 one way and 87 back within 0.1 seconds,
 * and ends where it began. The sign comes from its team.
 */
export function beatBack(role: BattleRole): void {
	const way = KNOCK * towards(role._teamType);
	role.run(sequence(moveBy(0.05, 0, way), moveBy(0.05, 0, -way)));
}

/**
 * The points are absolute, 4 to either side of the role's own place and then the place itself, so
 * a role that was off its place ends on it.
 */
export function beatShake(role: BattleRole): void {
	const { x, y } = role.getOriPos();
	role.run(sequence(moveTo(0.025, x - 4, y), moveTo(0.05, x + 4, y), moveTo(0.025, x, y)));
}

/** A change of life that is no hit, with its number. */
export function changeLife(field: Field, role: BattleRole, amount: number, kind: HitNumKind): void {
	field.effectLayer.showHitNum(role, amount, kind);
	// A role that is no longer alive still gets its number, but its life is left alone.
	if (role.alive) role.takeDamage(amount);
}

export function showHurt(turn: Turn): void {
	const { field, action } = turn;
	turn.setEndTime(0.1);
	for (const [role, target] of targetsOf(turn)) hurt(turn, role, target);
	const attacker = field.getBattleRole(action.attackTeamType, action.attackSite);
	// The targets have had their outcome by now. With nobody on the attacking site only the
	// attacker's own part is left out.
	if (!attacker) return;
	field.later(0.1, () => {
		for (const [amount, kind] of aftermathOf(action)) changeLife(field, attacker, amount, kind);
	});
	field.later(0.15, () => attacker.setAnger(action.attackAngel));
	field.later(0.3, () => attacker.faceTo(0.3, 0));
}

function hurt({ field, action }: Turn, role: BattleRole, target: BattleTarget): void {
	const { site, state, damage, hurtResume } = target;
	const { hurtTeamType } = action;
	// A dodge skips only the damage. Anger, buffs and recovery below are still applied.
	if (!hitOf(state).isDodged) {
		role.takeDamage(damage);
		if (damage > 0) field.showAnimationWithPos(field.getRolePos(hurtTeamType, site), "jineng_jiaxue2", hurtTeamType);
		else field.counters.showTotal(action.allDamage);
	}
	// This comes before the buffs, because one of them may change the anger by an amount, which a
	// later set value would overwrite.
	role.setAnger(target.angel);
	gain(field, role, target.newStateList, role.position);
	keepOnly(role, target.existStateList);
	if (hurtResume > 0) field.later(0.1, () => changeLife(field, role, hurtResume, HitNumType.NAMIHUIFU));
}

/**
 * New buffs are shown for the whole section before the held lists are applied. Icons appear at the
 * place of the site, while a hit shows them where the role stands at that moment.
 */
export function executeAfterOrder(field: Field, { teamType, AddList, oldList }: BuffSection): void {
	for (const { tankSite, statusList } of AddList) {
		const role = field.getBattleRole(teamType, tankSite);
		if (role) gain(field, role, statusList, field.getRolePos(teamType, tankSite));
	}
	for (const { tankSite, statusList } of oldList) keepOnly(field.getBattleRole(teamType, tankSite), statusList);
}

const keepOnly = (role: BattleRole | undefined, held: StatusList): void =>
	role?.removeBuff(buffsOf(held).map(({ type }) => type));

function gain(field: Field, role: BattleRole, buffs: StatusList, at: Point): void {
	for (const { type, value, slot } of buffsOf(buffs)) {
		field.effectLayer.showBuffIcon(type, at, slot + 1);
		showBuffAnimation(field, role, type, value);
	}
}

/** What a buff does at once. */
function showBuffAnimation(field: Field, role: BattleRole, type: number, value: number): void {
	if (type === B.STATUS_UPHP) return changeLife(field, role, value, HitNumType.HUIFU);
	if (type !== B.STATUS_UPANGER && type !== B.STATUS_REDUCEANGER) return role.addBuffByType(type);
	const isGain = type === B.STATUS_UPANGER;
	field.effectLayer.showHitNum(role, value, isGain ? HitNumType.HUIQI : HitNumType.JIANNU);
	// The number shown has no sign, but the change does: a reduction with value 2 shows 2 and
	// changes the anger by -2.
	role.changeAnger(isGain ? value : -value);
}
