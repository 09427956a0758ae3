/** Recharging: on the game's own channel, the receipt of a purchase in the App Store, the month cards. */

import type { response3009, response3101, response3102, response3104 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { ActivityManage } from "#model/activity/activity-manage";
import { DataManager } from "#model/data-manager";
import { NET, type ReplyCallback } from "#net/net";
import { withOwnRequest } from "./own-request";
import { request, send } from "./player-request";

export const MSG_CHONGZHI = "3101";
export const MSG_IOS_RECHARGE = "3102";
export const MSG_AWARD_YUEKA = "3009";
export const MSG_ID_GET_BUY_INFO = "3104";

/** Result codes of a recharge. */
export const MSG_RESULT_CHONGZHI = {
	ERROR: 0,
	OK: 1,
	NOTOPEN: 40,
	/** Nothing costs this much. */
	WRONGMONEY: 41,
	/** The receipt could not be checked yet: the store has to hand it over again. */
	UNCHECKED: 109,
} as const;

/** For whatever follows a payment. When nobody answers, another try could be a second payment: the player is told so. */
export const afterPaying = { unheard: (): string => STRID.CZWHD };

export const MSG_ChongZhi = {
	/** `type`: 1 ingots, 2 a month card. */
	clientInfo: { money: 0 as RowId, type: 0 },
	serverInfo: { viplevel: 0, vipexp: 0 },

	send(callback?: ReplyCallback<"3101">): void {
		const { money, type } = MSG_ChongZhi.clientInfo;
		send(MSG_CHONGZHI, { money: int(money), type }, withOwnRequest(MSG_ChongZhi, "clientInfo", callback));
	},
	recv({ viplevel = 0, vipexp = 0 }: response3101): void {
		MSG_ChongZhi.serverInfo = { viplevel, vipexp };
		Object.assign(DataManager.roleBaseInfo, { vipLevel: viplevel, vipexp });
	},
};

/** Without an answer the store keeps the purchase open, and hands it over again later. */
export const MSG_IOS_Recharge = {
	/** `transactionId`: the store's order; `data`: its receipt; `mark`: a note of the host's. */
	clientInfo: { transactionId: "", data: "", mark: "" },
	serverInfo: { viplevel: 0, vipexp: 0 },
	/** Receipts that came before the login, by their order: each sends itself. */
	waiting: new Map<string, () => void>(),

	sendWaiting(): void {
		const { waiting } = MSG_IOS_Recharge;
		for (const send of waiting.values()) send();
		waiting.clear();
	},
	send(callback?: ReplyCallback<"3102">): void {
		const { transactionId: orderid, data, mark } = MSG_IOS_Recharge.clientInfo;
		const receipt = { orderid, data, mark };
		const heard = withOwnRequest(MSG_IOS_Recharge, "clientInfo", callback);
		NET.inManner({ isReceipt: true, ...afterPaying }, () => send(MSG_IOS_RECHARGE, receipt, heard));
	},
	recv({ viplevel = 0, vipexp = 0 }: response3102): void {
		MSG_IOS_Recharge.serverInfo = { viplevel, vipexp };
	},
};

/** Claims today's ingots of a month card. */
export const MSG_Award_YueKa = {
	/** 1 the small card, 2 the big one. */
	clientInfo: { type: 0 },
	serverInfo: { smallcard: "", bigcard: "" },

	send(callback?: ReplyCallback<"3009">): void {
		const { type } = MSG_Award_YueKa.clientInfo;
		send(MSG_AWARD_YUEKA, { type }, withOwnRequest(MSG_Award_YueKa, "clientInfo", callback));
	},
	recv({ smallcard = "", bigcard = "" }: response3009): void {
		MSG_Award_YueKa.serverInfo = { smallcard, bigcard };
		Object.assign(ActivityManage.activitydata, { smallcard, bigcard });
	},
};

export const MSG_get_buy_info = {
	/** Today's purchases for 6 and for 30. */
	serverInfo: { sixyuanCount: 0, thirtyyuanCount: 0 },

	send: request(MSG_ID_GET_BUY_INFO),
	recv({ sixyuanCount = 0, thirtyyuanCount = 0 }: response3104): void {
		MSG_get_buy_info.serverInfo = { sixyuanCount, thirtyyuanCount };
	},
};
