/** He claims all that the carnival gives, and buys the first three of its bags. Where he may choose a hero, he takes a copy of one of his army. */
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { DAY7_STATE } from "#model/day7/carnival";
import { Day7Manager, HERO_CHOICE } from "#model/day7/day7-manager";
import { getInfoListByStr, getThingsByStr } from "#model/items";
import type { Habit, Wayfarer } from "../wayfarer";

const BAGS = [1, 2, 3];
const HERO_SCROLLS = [72367, 70274];

/**
 * Gives the hero's id, not a position. The order of the offer decides: of 7, 8 and 9, an army with
 * 9 and 8 gets 8. Without a match it is the first on offer, and 0 if nothing is offered.
 */
function choice({ army }: Wayfarer, heroes: string | undefined): number {
	const offered = getThingsByStr(heroes).map(({ id }) => id);
	return offered.find((id) => army.some(({ tankID }) => tankID === id)) ?? offered[0] ?? 0;
}

export const habit: Habit = {
	grow(player) {
		const told = player.ask("3011");
		if (!told) return;
		for (const { id, denglujiangli } of Day7Manager.getLoginRewardById.all()) {
			// Days already listed in the answer as claimed are passed over.
			if (entries(told.loginreward).includes(id)) continue;
			// Only the day `HERO_CHOICE` needs a hero named; the others send 0.
			player.ask("3012", { id: int(id), rewardid: int(id) === HERO_CHOICE ? choice(player, denglujiangli) : 0 });
		}
		// The fifth field of each entry is the task's state, and the first its id.
		for (const [id, , , , state] of getInfoListByStr(told.activitytask))
			if (int(state) === DAY7_STATE.STATE_CAN_GET) player.ask("3014", { id: int(id) });
		for (const itemid of HERO_SCROLLS)
			player.insist("1504", {
				itemid,
				itemnum: 1,
				valueid: String(choice(player, DataManager.getBaseItemInfoById(itemid)?.reward)),
			});
		for (const id of BAGS) {
			const [bag] = getThingsByStr(Day7Manager.getLoginRewardById(id)?.banjiangqianggou);
			// A bag is opened only once its purchase has been answered, and skipped if the table
			// names none.
			if (bag && player.ask("3015", { id })) player.ask("1504", { itemid: bag.id, itemnum: 1 });
		}
	},
};
