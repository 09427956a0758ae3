/** The four-direction campaign. Its screens all read the one record of `MSG_zhengzhan_info`. */
import type { response2450, response2452, response2453 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import type { CampId, CampInfo, Counts } from "#model/four-directions/four-directions";
import { perAccount } from "#model/per-account";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

/**
 * The ids are texts whose literal types matter: `ReplyCallback<"2452">` picks its reply type by
 * one. Widening a constant to `string` would lose that link.
 */
export const MSG_ID_ZHENGZHAN_FIGHT = "2450";
export const MSG_ID_ZHENGZHAN_TASK = "2451";
export const MSG_ID_ZHENGZHAN_SHOP = "2452";
export const MSG_ID_ZHENGZHAN_INFO = "2453";

export const MSG_RESULT_ZHENGZHAN = { TOO_POOR: 4, NO_TIMES: 14, HAVE_GOT: 54, NO_STAGE: 117, CLEARED: 120 } as const;

/** A camp is absent until the server has told of it. */
type Progress = Partial<Record<`duplicateInfo${CampId}`, CampInfo>> & { taskInfo: Counts; shopInfo: Counts };

/**
 * Both tables start empty and not undefined, so that a shop reply that comes before the first info
 * reply has somewhere to write its count.
 */
const heard = perAccount(() => ({ info: { taskInfo: {}, shopInfo: {} } as Progress }));

/** A text that is absent or broken holds none. */
function numbersIn(json = ""): Counts {
	try {
		// The text `{"3":"12","4":"x"}` gives `{3: 12, 4: 0}`: what is no number counts as 0.
		// `Object()` lets a parsed `null` or a bare number pass as something without entries.
		return Object.fromEntries(
			Object.entries(Object(JSON.parse(json))).map(([key, value]) => [key, Number(value) || 0]),
		);
	} catch {
		return {};
	}
}

/**
 * Picks two fields and drops the rest. A missing one becomes 0, so a camp without a text still
 * gets a full entry and is no longer absent.
 */
function campIn(json?: string): CampInfo {
	const { duplicateId = 0, diJiGuan = 0 } = numbersIn(json);
	return { duplicateId, diJiGuan };
}

export const MSG_zhengzhan_info = {
	get serverInfo(): Progress {
		return heard().info;
	},

	send: request(MSG_ID_ZHENGZHAN_INFO),
	recv(reply: response2453): void {
		// The whole record is replaced, not patched, so a reference taken from `serverInfo`
		// earlier goes on showing the old counts.
		heard().info = {
			duplicateInfo1: campIn(reply.duplicateInfo1),
			duplicateInfo2: campIn(reply.duplicateInfo2),
			duplicateInfo3: campIn(reply.duplicateInfo3),
			duplicateInfo4: campIn(reply.duplicateInfo4),
			taskInfo: numbersIn(reply.taskInfo),
			shopInfo: numbersIn(reply.shopInfo),
		};
	},
};

export const MSG_zhengzhan_fight = {
	serverInfo: { reward: "" },

	send: request(MSG_ID_ZHENGZHAN_FIGHT, "shiliId"),
	recv({ battleOrderTower, reward = "" }: response2450): void {
		MSG_zhengzhan_fight.serverInfo = { reward };
		keepFight({ type: BATTLE_TYPE.ZHENGZHAN, report: battleOrderTower, info: { reward } });
	},
};

export const MSG_zhengzhan_task = {
	send: request(MSG_ID_ZHENGZHAN_TASK, "taskID"),
};

export const MSG_zhengzhan_shop = {
	/** Of the last request. */
	shopId: 0,

	send(shopId: RowId, callback?: ReplyCallback<"2452">): void {
		// Noted before sending, because `recv` reads no shop id from the reply and files the count
		// under this one.
		MSG_zhengzhan_shop.shopId = int(shopId);
		send(MSG_ID_ZHENGZHAN_SHOP, { shopId: int(shopId) }, callback);
	},
	recv({ surplusTime = 0 }: response2452): void {
		// After a request for shop item 3, a reply with `surplusTime` 2 sets `shopInfo[3]` to 2,
		// and one without the field sets it to 0. The other items keep their counts.
		heard().info.shopInfo[MSG_zhengzhan_shop.shopId] = surplusTime;
	},
};
