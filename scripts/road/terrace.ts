/** Once a day he climbs as far as the hammers lead that he buys with what he can spare, and claims his camp's reward. */
import { BOXES, type FloorState, isClosed, MODEL_ID, Terrace } from "#model/terrace/terrace";
import type { Habit, Wayfarer } from "../wayfarer";

const SPARE_INGOTS = 500;
const SPARE_COINS = 4_000_000;

function packageFor({ info }: Wayfarer): number {
	if (info.ingot >= SPARE_INGOTS) return MODEL_ID.MIDDLE;
	return info.coin >= SPARE_COINS ? MODEL_ID.LOW : 0;
}

export const habit: Habit = {
	arrive: (player) => void player.ask("4910", {}),
	leave(player) {
		const chooseid = packageFor(player);
		if (!chooseid) return;
		player.ask("4904", {});
		let floor: FloorState | null | undefined = player.ask("4901", { chooseid });
		while (floor) {
			const boxid: number = 1 + (floor.boxtypes?.findIndex(({ boxtype }) => isClosed(boxtype)) ?? BOXES);
			if (Terrace.isHaveKey(floor)) floor = player.ask("4906", {});
			else floor = player.ask("4903", { boxid }) && player.ask("4902", {});
		}
	},
};
