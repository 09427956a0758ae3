/** He lights the chronicle as far as his scrolls go, and raises the sites of his tactic evenly. */
import { SITES } from "#model/battle/kinds";
import type { Habit } from "../wayfarer";

export const habit: Habit = {
	grow(player) {
		player.insist("2041");
		const tacticalFormationId = String(player.info.curTacticalId);
		const raise = (attackStationId: number) => player.ask("2301", { tacticalFormationId, attackStationId });
		while (SITES.map((_, at) => raise(at + 1)).every(Boolean));
	},
};
