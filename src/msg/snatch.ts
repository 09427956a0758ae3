/** The pieces of treasures are robbed from rivals, and put together. */
import type { response1601, response1602, SnatchCard, SnatchRival } from "#cfg/messages.gen";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";
import { send } from "./player-request";

export const MSG_ID_SNATCH_RIVAL_LIST = "1601";
export const MSG_ID_SNATCH_TREASURE = "1602";
export const MSG_ID_TREASURE_COMBINE = "1603";

export const MSG_RESULT_SNATCH = {
	NO_USER: -1,
	ERROR: 0,
	WRONG_CHIP: 18,
	CHIPS_SHORT: 19,
	NO_VIGOR: 36,
	TRUCE: 61,
	BAG_FULL: 67,
} as const;

export const MSG_snatch_rival_list = {
	/** It stays: this is the piece that the player is after. */
	clientInfo: { treasureChipId: 0 },
	serverInfo: { rivalList: [] as SnatchRival[] },

	// `clientInfo` is read when the inner function runs, not when this method is called, so the
	// piece must be set beforehand and left alone until then.
	send(callback?: ReplyCallback<"1601">): void {
		NET.asQuestion(() => send(MSG_ID_SNATCH_RIVAL_LIST, MSG_snatch_rival_list.clientInfo, callback));
	},
	// Puts `listA` before `listB` in a new array. A missing list counts as empty, so a reply with
	// neither clears the rivals of the last search.
	recv({ listA = [], listB = [] }: Partial<response1601>): void {
		MSG_snatch_rival_list.serverInfo.rivalList = [...listA, ...listB];
	},
};

export const MSG_snatch_treasure = {
	/** It stays, so that the same rob can be sent again. */
	clientInfo: { type: 0, id: "", level: 0, treasureChipId: 0, robServerid: "" },
	serverInfo: {
		result: 0,
		exp: 0,
		money: 0,
		isUpgrade: 0,
		treasureChipId: 0,
		rewardItemNum: 0,
		rewardList: [] as SnatchCard[],
	},

	send(callback?: ReplyCallback<"1602">, errCallback?: ErrorCallback): void {
		send(MSG_ID_SNATCH_TREASURE, MSG_snatch_treasure.clientInfo, callback, errCallback);
	},
	// Handles one finished rob: the reply's fields get their local names and defaults, a level
	// gained is applied, and the fight is handed on with the result.
	recv(reply: Partial<response1602>): void {
		const { Result: result = 0, Exp: exp = 0, Money: money = 0, isUpgrade = 0 } = reply;
		const { treasureChipId = 0, itemList: rewardList = [] } = reply;
		UmengTools.sendMessageTimes("F_function", "type", "3_宝物掠夺次数");
		// Names every field of `serverInfo`, so nothing of an earlier rob survives the assignment
		// below. The count is derived: three cards in `itemList` give 3, a missing list gives 0
		// and an empty array.
		const info = { result, exp, money, isUpgrade, treasureChipId, rewardItemNum: rewardList.length, rewardList };
		if (isUpgrade === 1) DataManager.roleLevelUp();
		// `Object.assign` returns `serverInfo` itself, so the fight's `info` is that same object
		// and no copy. The next rob's reply writes into it in place.
		keepFight({
			type: BATTLE_TYPE.ROB,
			report: reply.BattleOrder,
			info: Object.assign(MSG_snatch_treasure.serverInfo, info),
		});
	},
};

export const MSG_treasure_combine = {
	clientInfo: { treasureId: 0 },

	// The treasure must be set in `clientInfo` first; otherwise the id goes out as 0, or as
	// whatever the last call left there.
	send(callback?: ReplyCallback<"1603">): void {
		send(MSG_ID_TREASURE_COMBINE, MSG_treasure_combine.clientInfo, callback);
	},
};
