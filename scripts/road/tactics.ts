/** He lights the chronicle as far as his scrolls go, activates each tactic that he may, and raises the lowest of their sites. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { RoleTactical } from "#model/record/role-tactical";
import type { Habit, Wayfarer } from "../wayfarer";

function activate(player: Wayfarer): void {
	for (const { goto: diagram } of DataManager.getBaseFormationTacticalInfoById.all())
		if (player.holds(diagram) > 0) player.ask("1504", { itemid: int(diagram), itemnum: 1 });
}

function raiseLowestSite(player: Wayfarer): boolean {
	const sites = player.role.roletactical.flatMap((entry) => {
		const tactic = new RoleTactical();
		tactic.read(entry);
		return tactic.siteStrengthenList.map(({ site, strengthenLevel }) => ({ id: tactic.id, site, strengthenLevel }));
	});
	return sites
		.sort((one, other) => one.strengthenLevel - other.strengthenLevel)
		.some(({ id, site }) => player.ask("2301", { tacticalFormationId: id, attackStationId: site }));
}

export const habit: Habit = {
	grow(player) {
		player.insist("2041");
		activate(player);
		while (raiseLowestSite(player));
	},
};
