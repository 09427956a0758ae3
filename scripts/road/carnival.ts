/** He claims all that the carnival gives, and buys the first three of its bags. Of the heroes he takes one of his army. */
import { entries, int } from "#cfg/table";
import { DAY7_STATE } from "#model/day7/carnival";
import { Day7Manager, HERO_CHOICE } from "#model/day7/day7-manager";
import { getInfoListByStr, getThingsByStr } from "#model/items";
import type { Habit } from "../wayfarer";

const BAGS = [1, 2, 3];

export const habit: Habit = {
	grow(player) {
		const told = player.ask("3011");
		if (!told) return;
		for (const { id, denglujiangli } of Day7Manager.getLoginRewardById.all()) {
			if (entries(told.loginreward).includes(id)) continue;
			const offered = int(id) === HERO_CHOICE ? getThingsByStr(denglujiangli) : [];
			const hero = offered.find((one) => player.army.some(({ tankID }) => tankID === one.id)) ?? offered[0];
			player.ask("3012", { id: int(id), rewardid: hero?.id ?? 0 });
		}
		for (const [id, , , , state] of getInfoListByStr(told.activitytask))
			if (int(state) === DAY7_STATE.STATE_CAN_GET) player.ask("3014", { id: int(id) });
		for (const id of BAGS) {
			const [bag] = getThingsByStr(Day7Manager.getLoginRewardById(id)?.banjiangqianggou);
			if (bag && player.ask("3015", { id })) player.ask("1504", { itemid: bag.id, itemnum: 1 });
		}
	},
};
