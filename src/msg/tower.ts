/** The expedition tower. Most replies bring the tower's part of the player record. */
import type { RoleTower, response1701, response1703, response1704, response1705 } from "#cfg/messages.gen";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_RESULT, BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { getThingsByStr, type Thing } from "#model/items";
import { type Condition, DIFFICULTY_TYPE } from "#model/tower/floors";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { whole } from "#net/schema";
import { request, send } from "./player-request";

/**
 * Sends the tower's requests and spreads their replies over two places: the `serverInfo` of a
 * message, for the screens, and `DataManager.roleBaseInfo`, for the player record. Battles and
 * buff choices read their arguments from `clientInfo` at the moment of sending, so a screen fills
 * that in first. `readTower` is the common path for replies with a `roleTower` part. A battle also
 * goes on to `keepFight`.
 */
export const MSG_ID_TOWER_BATTLE = "1701";
export const MSG_ID_TOWER_CHOOSEBUFF = "1702";
export const MSG_ID_TOWER_RESET = "1703";
export const MSG_ID_TOWER_BUYDISCOUNTS = "1704";
export const MSG_ID_TOWER_ONEKEYCHALLENGE = "1705";
export const MSG_ID_TOWER_ONEKEYCHOOSEBUFF = "1706";

export const MSG_RESULT_TOWER = {
	ERROR: 0,
	OK: 1,
	DIAMONDNOTENOUGH: 5,
	MAXRESETTIMES: 15,
	MAXCHAPTER: 20,
	STARNOTENOUGH: 22,
	VIPLIMITE: 28,
} as const;

/**
 * A reply without `roleTower` leaves the player record untouched.
 */
function readTower({ roleTower }: { roleTower?: RoleTower }): void {
	if (roleTower) DataManager.roleBaseInfo.ReadTowerInfo(whole("RoleTower", roleTower));
}

/** The floor is not sent: the server fights the player's next one. */
export const MSG_tower_battle = {
	/** `conditionInfo` is for replays that follow it. */
	clientInfo: {
		difficulty: DIFFICULTY_TYPE.EASY as number,
		chapter: 1,
		conditionInfo: undefined as Condition | undefined,
	},
	/** A defeat changes `result` alone. The two conditions are the screen's to write. */
	serverInfo: {
		result: 0,
		walmartType: 0,
		walmartNum: 0,
		moneyType: 0,
		moneyNum: 0,
		CurStar: 0,
		reward: [] as Thing[],
		passCondition: "",
		defeatCondition: "",
	},

	send(callback?: ReplyCallback<"1701">, errCallback?: ErrorCallback): void {
		// Only the difficulty goes out, under the name `hard`; `chapter` stays on this side.
		send(MSG_ID_TOWER_BATTLE, { hard: MSG_tower_battle.clientInfo.difficulty }, callback, errCallback);
	},
	recv(reply: response1701): void {
		const { result = 0, walmartType = 0, walmart = 0, moneyType = 0, money = 0, CurStar = 0, reward } = reply;
		const info = MSG_tower_battle.serverInfo;
		info.result = result;
		// `info` is one lasting object, so after a defeat it still holds the stars and rewards of
		// the last victory. Readers have to look at `result` first.
		if (result === BATTLE_RESULT.WON) {
			Object.assign(info, { walmartType, walmartNum: walmart, moneyType, moneyNum: money, CurStar });
			info.reward = getThingsByStr(reward);
		}
		readTower(reply);
		// `info` is passed by reference, along with the two conditions that the screen wrote. The
		// next battle's reply writes to the same object.
		keepFight({ type: BATTLE_TYPE.EXPEDITION, report: reply.BattleOrder, info });
	},
};

export const MSG_tower_chooseBuff = {
	/** The offer's place, from 1. */
	clientInfo: { buffNum: 0 },

	send(callback?: ReplyCallback<"1702">): void {
		// Offers count from 1, so the initial 0 is no choice: the screen sets `buffNum` before it
		// calls this.
		send(MSG_ID_TOWER_CHOOSEBUFF, { index: MSG_tower_chooseBuff.clientInfo.buffNum }, callback);
	},
	recv: readTower,
};

export const MSG_tower_reset = {
	/** What the confirmation asks for; it is not sent. */
	clientInfo: { resetCost: 0 },
	serverInfo: { curIngot: 0, resetTimes: 0 },

	send: request(MSG_ID_TOWER_RESET),
	recv(reply: response1703): void {
		const { ingot = 0, resetCount = 0 } = reply;
		UmengTools.sendMessageTimes("F_function", "type", "2_燃烧远征重置次数");
		// A new object each time: a reference taken before the reply keeps the old numbers.
		MSG_tower_reset.serverInfo = { curIngot: ingot, resetTimes: resetCount };
		readTower(reply);
		// Written after `readTower`, so that the count from this reply stands whatever the tower
		// part has stored.
		DataManager.roleBaseInfo.towerresetcount = resetCount;
	},
};

export const MSG_tower_buyDiscounts = {
	send: request(MSG_ID_TOWER_BUYDISCOUNTS),
	recv({ towerShopId = 0, isBuy = 0 }: response1704): void {
		// The names differ on the two sides: `towerShopId` becomes `rewardId` and `isBuy` becomes
		// `isbuyreward`. A field that is absent is stored as 0.
		Object.assign(DataManager.roleBaseInfo, { rewardId: towerShopId, isbuyreward: isBuy });
	},
};

/** Its reply leaves the player record to a refresh. */
export const MSG_tower_oneKeyChallenge = {
	serverInfo: {} as response1705,

	send: request(MSG_ID_TOWER_ONEKEYCHALLENGE),
	recv(reply: response1705): void {
		MSG_tower_oneKeyChallenge.serverInfo = reply;
	},
};

export const MSG_tower_oneKeyChooseBuff = {
	send: request(MSG_ID_TOWER_ONEKEYCHOOSEBUFF, "indexstr"),
	recv: readTower,
};
