import type { Node } from "#kit";
import type { BattleData, BattleRoleData } from "#model/battle/battle-data";
import { SIDES, type Side } from "#model/battle/kinds";

/** Has a field put up a report's heroes, one a frame, red first. Who has no life when the fight begins is not there. */
export function muster(
	field: Node,
	{ team }: BattleData,
	putUp: (side: Side, role: BattleRoleData) => void,
	ready: () => void,
): void {
	const waiting = SIDES.flatMap((side) => (team[side]?.battleRole ?? []).map((role) => ({ side, role })));
	const next = (): void => {
		const hero = waiting.shift();
		if (!hero) ready();
		else if (hero.role.hp > 0) putUp(hero.side, hero.role);
	};
	field.schedule(next, 0, waiting.length + 1);
}
