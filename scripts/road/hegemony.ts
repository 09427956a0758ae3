/** He signs up for each season, fights whom he meets in the heats, claims what his rank earns, and spends it. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { STAGE_TYPE } from "#model/hegemony/kinds";
import type { Habit } from "../wayfarer";

export const habit: Habit = {
	arrive(player) {
		player.ask("5202");
		while (player.ask("5205") && player.ask("5207"));
		for (const rewardtype of Object.values(STAGE_TYPE)) player.ask("5211", { rewardtype });
	},
	leave(player) {
		// The dearest first: fragments of great heroes.
		for (const { id } of DataManager.getBaseServerBattleExchangeInfoById.all().toReversed())
			player.insist("5212", { exchangeid: int(id) });
	},
};
