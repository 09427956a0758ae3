/** The fight of a daily dungeon. */
import type { response1206 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { CityManager } from "#model/campaign/city-manager";
import { UmengTools } from "#model/host/umeng-tools";
import type { ReplyCallback } from "#net/net";
import { send } from "./player-request";

/**
 * Sends the row set in `clientInfo` to be fought, then keeps the outcome, hands on the battle
 * report and counts the fight by the dungeon's name.
 */
export const MSG_ID_DAILY_BATTLE = "1206";

export const MSG_RESULT_DAILY = {
	NO_ENERGY: 13,
	LEVEL_TOO_LOW: 22,
	NOT_OPEN: 44,
	HEROES_FULL: 66,
	TREASURES_FULL: 67,
} as const;

/** The difficulty's row is set in `clientInfo` before `send`. */
export const MSG_daily_battle = {
	clientInfo: { duplicateId: 0 as RowId },
	serverInfo: { result: 0, rewardtype: 0, rewardid: 0, rewardnum: 0 },

	send(callback?: ReplyCallback<"1206">): void {
		const duplicateId = int(MSG_daily_battle.clientInfo.duplicateId);
		send(MSG_ID_DAILY_BATTLE, { duplicateId }, callback);
	},
	recv({ battleOrderTower, result = 0, winStr0 = 0, winStr1 = 0, winStr2 = 0 }: response1206): void {
		// The three `winStr` fields are the type, id and number of the reward, in this order. The
		// new object must be in place before `keepFight`, which would otherwise get the outcome of
		// the fight before.
		MSG_daily_battle.serverInfo = { result, rewardtype: winStr0, rewardid: winStr1, rewardnum: winStr2 };
		keepFight({ type: BATTLE_TYPE.DAILY, report: battleOrderTower, info: MSG_daily_battle.serverInfo });
		// Reads the row again after the reply, so `clientInfo` must not change while the fight is
		// under way. An unknown row gives an empty name.
		const name = CityManager.getBaseDailyDuplicateById(MSG_daily_battle.clientInfo.duplicateId)?.name ?? "";
		UmengTools.sendMessageTimes("F_function", "type", `日常副本_${name}`);
	},
};
