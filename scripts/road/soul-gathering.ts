/** He gathers souls with the stones that he finds, claims what that earns, and exchanges his soul coins. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { SOUL_CHARM, SOUL_STONE } from "#model/soul-gathering/soul-draws";
import { SOUL_CLAIM } from "#msg/soul-gathering";
import type { Habit, Wayfarer } from "../wayfarer";

function claim(player: Wayfarer, activitytype: number, rows: readonly { id: string }[]): void {
	for (const { id } of rows) player.ask("5003", { activitytype, rewardid: int(id) });
}

export const habit: Habit = {
	leave(player) {
		if (!player.ask("5001")) return;
		// What the claims bring can include further stones, so drawing and claiming alternate
		// until no stone is left after a claim.
		do {
			// Both holdings are read anew before each draw, so issoulitem falls back to 0 once the
			// charms have run out.
			while (player.holds(SOUL_STONE) > 0 && player.ask("5002", { issoulitem: player.holds(SOUL_CHARM) > 0 ? 1 : 0 }));
			claim(player, SOUL_CLAIM.POINTS, DataManager.getBaseSoulPointInfoById.all());
			claim(player, SOUL_CLAIM.EXPEND, DataManager.getBaseSoulCostInfoById.all());
		} while (player.holds(SOUL_STONE) > 0);
		// A pass asks for each row once, whatever the answers, so ten passes exchange the same row
		// up to ten times.
		for (let round = 0; round < 10; round++)
			claim(player, SOUL_CLAIM.EXCHANGE, DataManager.getBaseSoulExchangeInfoById.all());
	},
};
