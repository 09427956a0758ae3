/** Once a day he climbs as far as ten hammers lead, while he has ingots to spare, and claims his camp's reward. */
import { BOXES, type FloorState, isClosed, MODEL_ID, Terrace } from "#model/terrace/terrace";
import type { Habit } from "../wayfarer";

const SPARE_INGOTS = 500;

export const habit: Habit = {
	arrive(player) {
		player.ask("4910", {});
		if (player.info.ingot < SPARE_INGOTS) return;
		player.ask("4904", {});
		let floor: FloorState | null | undefined = player.ask("4901", { chooseid: MODEL_ID.MIDDLE });
		while (floor) {
			const boxid: number = 1 + (floor.boxtypes?.findIndex(({ boxtype }) => isClosed(boxtype)) ?? BOXES);
			if (Terrace.isHaveKey(floor)) floor = player.ask("4906", {});
			else floor = player.ask("4903", { boxid }) && player.ask("4902", {});
		}
	},
};
