/** He makes friends with whoever is recommended, and gives and takes vigor. */
import { APPLY_BY } from "#msg/friends";
import type { Habit } from "../wayfarer";

export const habit: Habit = {
	arrive(player) {
		for (const { friendUid } of player.ask("1506")?.pushfriends ?? [])
			player.ask("2202", { type: APPLY_BY.UID, friendsStr: friendUid ?? "" });
		player.ask("2210");
		player.ask("2211");
	},
};
