/** He signs up for each day's war, in which he lends two of his heroes. */
import type { Habit } from "../wayfarer";

export const habit: Habit = {
	arrive(player) {
		const [one, other] = player.army.filter(({ id }) => id !== player.info.tankSeqid);
		if (one && other) player.ask("6934", { tankSeqid1: one.id, tankSeqid2: other.id });
	},
};
