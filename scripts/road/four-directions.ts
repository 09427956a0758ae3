/** He fights each camp until he loses, claims its tasks, and buys the essence that gold heroes cost. */
import { BATTLE_RESULT } from "#model/battle/kinds";
import { CAMPS, FourDirections } from "#model/four-directions/four-directions";
import type { Habit } from "../wayfarer";

const ESSENCE = 6;

export const habit: Habit = {
	leave(player) {
		for (const shiliId of CAMPS)
			while (player.ask("2450", { shiliId })?.battleOrderTower?.result === BATTLE_RESULT.WON);
		for (const { id } of FourDirections.tasks()) player.ask("2451", { taskID: Number(id) });
		player.ask("2452", { shopId: ESSENCE });
	},
};
