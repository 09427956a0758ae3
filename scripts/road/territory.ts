/** Overnight he holds the best territory whose garrison he dares to fight. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { Habit } from "../wayfarer";

export const habit: Habit = {
	arrive: (player) => player.insist("4107"),
	leave(player) {
		for (const { cityindex = 0, territoryid = 0 } of player.ask("4101")?.territoryinfo.toReversed() ?? [])
			if (player.dares(int(DataManager.getBaseEarthInfoById(territoryid)?.npcregrouped)))
				player.ask("4103", { territoryindex: cityindex });
	},
};
