/*
 * Replays a report's orders as plain arithmetic. Both sides start from their heroes' `hp`, kept in
 * a map by site; buff sections, hits and aftermath then pass through `change` in the sequence of
 * the fight, because the cap and death make the result depend on it.
 */
import type { BattleData } from "./battle-data";
import { BuffIconType, type Side, sideOf, TeamType } from "./kinds";
import { aftermathOf, type BuffSection, buffsOf, hitOf, type StatusList } from "./order";

/** The life that each hero has left after all orders, by side and site. The dead stay dead. */
export function lifeAtEnd(report: BattleData): Record<Side, Map<number, number>> {
	const atFirst = (side: Side) => new Map(report.team[side]?.battleRole.map(({ site, hp }) => [site, hp]));
	const life = { [TeamType.RED]: atFirst(TeamType.RED), [TeamType.BLUE]: atFirst(TeamType.BLUE) };
	const change = (teamType: number, site: number, amount: number): void => {
		const side = sideOf(teamType);
		const hp = life[side].get(site) ?? 0;
		const most = report.getBattleRoleFromSite(side, site)?.maxHp ?? 0;
		// A hero at 0 takes no more changes, so a later heal can't revive it: with 100 of 500
		// life, -520 gives 0 and +30 leaves it there.
		if (hp > 0) life[side].set(site, Math.max(0, Math.min(most, hp + amount)));
	};
	const gain = (teamType: number, site: number, buffs: StatusList): void => {
		for (const { type, value } of buffsOf(buffs)) if (type === BuffIconType.STATUS_UPHP) change(teamType, site, value);
	};
	const section = (buffs: BuffSection | null): void =>
		buffs?.AddList.forEach(({ tankSite, statusList }) => gain(buffs.teamType, tankSite, statusList));

	for (const { beforeOrder, order, afterOrder } of report.batttleOrder) {
		section(beforeOrder);
		if (order) {
			const { attackTeamType, attackSite, hurtTeamType } = order;
			for (const amount of order.attackHpChange) change(attackTeamType, attackSite, amount);
			for (const { site, state, damage, newStateList, hurtResume } of order.hurtRoleList) {
				// A dodge cancels the damage, but not the buffs or the recovery below.
				if (!hitOf(state).isDodged) change(hurtTeamType, site, damage);
				gain(hurtTeamType, site, newStateList);
				change(hurtTeamType, site, Math.max(0, hurtResume));
			}
			// Drained life comes before reflected damage: at 10 of 500 life, +45 and then -12
			// leaves 43, while the reverse would kill.
			for (const [amount] of aftermathOf(order)) change(attackTeamType, attackSite, amount);
		}
		section(afterOrder);
	}
	return life;
}
