/** The roll-call stand. Who is out stands in the player record; each of these replies brings the whole list. */
import type { ItemType } from "#cfg/item-type";
import type { response4601, response4602, response4603, response4605 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr, getItemListByStr, getTypeListByItemList, type ItemRecord } from "#model/items";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_GET_DIANJIANGTAI_LIST = "4601";
export const MSG_ID_START_DIANJIANG = "4602";
export const MSG_ID_SPEEDUP_DIANJIANG = "4603";
export const MSG_ID_CHECK_DIANJIANG_REWAEDS = "4604";
export const MSG_ID_GET_DIANJIANG_REWARDS = "4605";
export const MSG_ID_BUY_TIME_NEED_MONEY = "4606";
export const MSG_ID_SPEEDUP_NEED_MONEY = "4607";

export const MSG_RESULT_DIANJIANG = {
	NO_VIGOR: 36,
	CLOSED: 62,
	TOO_MANY: 95,
	OUT_ALREADY: 96,
	NOT_OUT: 97,
} as const;

/**
 * Replaces the whole stored list and merges nothing, so a dispatch that the reply leaves out is
 * gone from the record. Called without a reply, it works as with an empty one.
 */
function takeList({ waitforinfo }: response4601 = {}): void {
	DataManager.roleBaseInfo.waitforinfo = getInfoListByStr(waitforinfo);
}

export const MSG_Get_dianjiangtai_list = {
	serverInfo: {
		/** City, hours and end of each dispatch. */
		get infoList(): string[][] {
			// Reads through to the player record, so the list is also current after a start, a
			// speed-up or a collection, without asking for it again.
			return DataManager.roleBaseInfo.waitforinfo;
		},
	},

	send: request(MSG_ID_GET_DIANJIANGTAI_LIST),
	recv: takeList,
};

export const MSG_Get_start_dianjiang = {
	send: request(MSG_ID_START_DIANJIANG, "waitForcity", "waitFortime"),
	recv(reply: response4602): void {
		takeList(reply);
		// A reply without `vigor` sets it to 0 and does not keep the old value; `ingot` below
		// follows the same rule.
		DataManager.roleBaseInfo.vigor = reply.vigor ?? 0;
	},
};

export const MSG_speedUp_dianjiang = {
	send: request(MSG_ID_SPEEDUP_DIANJIANG, "waitForcity"),
	recv(reply: response4603): void {
		takeList(reply);
		DataManager.roleBaseInfo.ingot = reply.ingot ?? 0;
	},
};

export const MSG_get_dianjiang_rewards = {
	/** Of the last collection. */
	serverInfo: { rewardList: [] as ItemRecord[], rewardTypeList: [] as ItemType[] },

	send: request(MSG_ID_GET_DIANJIANG_REWARDS, "waitForcity"),
	recv(reply: response4605): void {
		takeList(reply);
		const rewardList = getItemListByStr(reply.reward);
		// A new object is assigned each time, so a reference taken before the reply still shows
		// the collection before. Both lists come from the same parsed text and belong together.
		MSG_get_dianjiang_rewards.serverInfo = { rewardList, rewardTypeList: getTypeListByItemList(rewardList) };
	},
};

// ---- no screen asks these

export const MSG_check_dianjiang_rewards = {
	send: request(MSG_ID_CHECK_DIANJIANG_REWAEDS),
};

export const MSG_get_buy_time_need_money = {
	clientInfo: { idx: 0 },

	// `idx` is not sent, as the body is empty; it is only remembered here, and a second call
	// before the reply overwrites it. The bare `send` inside is the imported function, not this
	// method.
	send(idx: number, callback?: ReplyCallback<"4606">): void {
		MSG_get_buy_time_need_money.clientInfo = { idx };
		send(MSG_ID_BUY_TIME_NEED_MONEY, {}, callback);
	},
};

export const MSG_get_speedup_need_money = {
	send: request(MSG_ID_SPEEDUP_NEED_MONEY),
};
