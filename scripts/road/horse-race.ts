/** He trains his horses, runs every race on the best, bets nothing, and claims the reward for his rank. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { FIND_TYPE } from "#model/horse-race/record";
import type { Habit } from "../wayfarer";

export const habit: Habit = {
	arrive(player) {
		if (!player.ask("5101")) return;
		const horses = DataManager.getBaseRaceStableInfoById.all();
		do player.insist("5106", { horsetype: FIND_TYPE.WHIP });
		while (horses.some(({ horseid }) => player.ask("5104", { horseid: int(horseid) })));
		player.ask("5108");
		for (const { id } of DataManager.getBaseRaceUpStableInfoById.all()) player.insist("5102", { upgradetype: int(id) });
	},
};
