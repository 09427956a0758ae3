/** He spends his vigor on the best rank that he dares to fight, and his prestige on rank rewards and break stones. */
import { REWARD_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { isOutOfReach, opponentsOf } from "#model/arena/ladder";
import { ShopManager } from "#model/shops/shop-manager";
import type { Habit } from "../wayfarer";

/** Of a day's vigor he leaves the rest to the roll-call stand and to snatching. */
const FIGHTS_A_DAY = 3;
const BREAK_STONES = 1;

export const habit: Habit = {
	leave(player) {
		for (let fought = player.account.deeds.today.arenaFight ?? 0; fought < FIGHTS_A_DAY; fought++) {
			const list = player.ask("1401");
			if (!list?.rank) return;
			const { rank } = list;
			const rivals = opponentsOf(list).filter((one) => one.rank !== rank && !isOutOfReach(one.rank, rank));
			const foe = rivals.findLast(({ fighting }) => player.dares(fighting)) ?? rivals[0];
			player.ask("1402", { index: foe?.index ?? "", isRaids: 1 });
		}
		for (const { ID } of ShopManager.getRewardInfoByType(REWARD_TYPE.ARENA_REWARD))
			player.ask("2054", { rewardtype: REWARD_TYPE.ARENA_REWARD, rewardid: int(ID) });
		player.ask("2034", { shoptype: ShopManager.SHOP_TYPE.ARENA, position: BREAK_STONES, goodnum: 1 });
	},
};
