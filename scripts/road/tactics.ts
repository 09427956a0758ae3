/** He lights the chronicle as far as his scrolls go, and raises the lowest site of his tactic. */
import { RoleTactical } from "#model/record/role-tactical";
import type { Habit, Wayfarer } from "../wayfarer";

function raiseLowestSite(player: Wayfarer): boolean {
	const tactic = new RoleTactical();
	tactic.read(player.role.roletactical.find(({ isUser }) => isUser) ?? {});
	const [lowest] = tactic.siteStrengthenList.toSorted((one, other) => one.strengthenLevel - other.strengthenLevel);
	return player.ask("2301", { tacticalFormationId: tactic.id, attackStationId: lowest?.site ?? 0 }) !== null;
}

export const habit: Habit = {
	grow(player) {
		player.insist("2041");
		while (raiseLowestSite(player));
	},
};
