/** He challenges the boss when he comes and when he goes, if the boss stands then. */
import type { Habit } from "../wayfarer";

export const habit: Habit = {
	arrive: (player) => void player.ask("1502", {}),
	leave: (player) => void player.ask("1502", {}),
};
