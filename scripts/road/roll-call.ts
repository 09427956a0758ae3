/** His heroes are out for as long as he is away. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { Habit } from "../wayfarer";

const LONGEST_DISPATCH = 12;

export const habit: Habit = {
	arrive(player) {
		for (const { cityid } of DataManager.getBaseDianJiangTaiInfoList())
			player.ask("4605", { waitForcity: int(cityid) });
	},
	leave(player) {
		for (const { cityid } of DataManager.getBaseDianJiangTaiInfoList().toReversed())
			player.ask("4602", { waitForcity: int(cityid), waitFortime: LONGEST_DISPATCH });
	},
};
