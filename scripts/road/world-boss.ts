/** He challenges the boss now and then, whenever the boss stands. */
import type { Habit } from "../wayfarer";

const fight: Habit["arrive"] = (player) => void player.ask("1502", {});

export const habit: Habit = { arrive: fight, grow: fight, leave: fight };
