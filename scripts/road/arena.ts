/** He spends his vigor on the best rank that he dares to fight, and his prestige on rank rewards. */
import { REWARD_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { isOutOfReach, opponentsOf } from "#model/arena/ladder";
import { ShopManager } from "#model/shops/shop-manager";
import type { Habit, Wayfarer } from "../wayfarer";

/** Of a day's vigor he leaves the rest to the roll-call stand and to snatching. */
const FIGHTS_A_DAY = 3;
/** What goes beyond this he fights away. */
const RESERVE = 60;

function fight(player: Wayfarer): boolean {
	const list = player.ask("1401");
	if (!list?.rank) return false;
	const { rank } = list;
	const rivals = opponentsOf(list).filter((one) => one.rank !== rank && !isOutOfReach(one.rank, rank));
	const foe = rivals.findLast(({ fighting }) => player.dares(fighting)) ?? rivals[0];
	return player.ask("1402", { index: foe?.index ?? "", isRaids: 1 }) !== null;
}

export const habit: Habit = {
	leave(player) {
		const { deeds } = player.account;
		while (((deeds.today.arenaFight ?? 0) < FIGHTS_A_DAY || player.info.vigor > RESERVE) && fight(player));
		for (const { ID } of ShopManager.getRewardInfoByType(REWARD_TYPE.ARENA_REWARD))
			player.ask("2054", { rewardtype: REWARD_TYPE.ARENA_REWARD, rewardid: int(ID) });
	},
};
