/** Buying in the mall. The screens check first what a purchase costs, and fetch afterwards what has changed. */

import { ITEM_TYPE } from "#cfg/item-type";
import type { response2033, response2036 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { getItemByIdAndType, itemType } from "#model/items";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { withOwnRequest } from "./own-request";
import { send } from "./player-request";

export const MSG_ID_PROPS = "2033";
export const MSG_ID_VIPGIFTBAG = "2036";

/** Result codes of the purchases. */
export const MSG_RESULT_PROPS = {
	ERROR: 0,
	OK: 1,
	DIAMONDNOTENOUGH: 5,
	MAXBUYTIMES: 14,
	VIPNOTENOUGH: 28,
	HAVEBUY: 54,
} as const;

/** One purchase counts as so many events at most. */
const MOST_EVENTS = 50;

/** Buys a good of the mall's item page. The purchase is set in `clientInfo` before `send`. */
export const Msg_Props = {
	clientInfo: { shoptype: ITEM_TYPE.ITEM as RowId, shopid: 0 as RowId, shopnum: 0 as RowId },
	serverInfo: { ingot: 0, itembuyinfo: "" },

	send(callback?: ReplyCallback<"2033">): void {
		const { shoptype, shopid, shopnum } = Msg_Props.clientInfo;
		const purchase = { shoptype: int(shoptype), shopid: int(shopid), shopnum: int(shopnum) };
		send(MSG_ID_PROPS, purchase, withOwnRequest(Msg_Props, "clientInfo", callback));
	},

	recv({ ingot = 0, itembuyinfo = "" }: response2033): void {
		Msg_Props.serverInfo = { ingot, itembuyinfo };
		const { shoptype, shopid, shopnum } = Msg_Props.clientInfo;
		const name = getItemByIdAndType(itemType(shoptype), shopid)?.name ?? "";
		const events = Math.min(int(shopnum), MOST_EVENTS);
		for (let i = 0; i < events; i++) UmengTools.sendMessageTimes("C_rmbcost", "type", name);
		Object.assign(DataManager.roleBaseInfo, { ingot, ItembuyInfo: itembuyinfo });
	},
};

/** The bag's item id is set in `clientInfo` before `send`. */
export const Msg_VipGiftBag = {
	clientInfo: { goodid: 0 as RowId },
	serverInfo: { giftbuyInfo: "" },

	send(callback?: ReplyCallback<"2036">, errCallback?: ErrorCallback): void {
		const goodid = int(Msg_VipGiftBag.clientInfo.goodid);
		send(MSG_ID_VIPGIFTBAG, { goodid }, callback, errCallback);
	},

	recv({ giftbuyInfo = "" }: response2036): void {
		Msg_VipGiftBag.serverInfo.giftbuyInfo = giftbuyInfo;
		DataManager.roleBaseInfo.giftvipbuyinfo = giftbuyInfo;
	},
};
