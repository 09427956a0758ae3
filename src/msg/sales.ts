/** Flash sale, group buy and new shop. */
import type { response3041, response3042 } from "#cfg/messages.gen";
import { getInfoListByStr } from "#model/items";
import { flashSale } from "#model/sales/flash-sale";
import { NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

export const MSG_ID_FLASH_SALES = "3041";
export const MSG_ID_FLASH_SALES_BUY = "3042";
export const MSG_ID_GET_NEWGROUPON_INFO = "2476";
export const MSG_ID_BUY_NEWGROUPON_ITEM = "2477";
export const MSG_ID_GET_NEWSHOP_INFO = "2478";
export const MSG_ID_BUY_NEWSHOP_ITEM = "2479";

export const MSG_RESULT_SALES = {
	NO_INGOTS: 5,
	VIP_TOO_LOW: 28,
	BOUGHT_OUT: 38,
	OVER: 62,
	TIER_CLOSED: 83,
	/** The new shop's two own. */
	NO_SUCH_GOODS: 126,
	SOLD_OUT_TODAY: 127,
} as const;

export const MSG_get_flash_sales_info = {
	send: (callback: ReplyCallback<"3041">): void => NET.send(sender(), MSG_ID_FLASH_SALES, callback),

	recv({ starttime = 0, endtime = 0, paypoint = 0, activitycount = 0, groupbuy }: response3041): void {
		const groupBuyList = getInfoListByStr(groupbuy);
		Object.assign(flashSale(), { starttime, endtime, paypoint, activitycount, groupBuyList });
	},
};

export const MSG_flash_sales_buy = {
	send: (groupid: number, callback: ReplyCallback<"3042">): void =>
		NET.send({ ...sender(), groupid }, MSG_ID_FLASH_SALES_BUY, callback),

	recv({ groupbuy }: response3042): void {
		flashSale().groupBuyList = getInfoListByStr(groupbuy);
	},
};

export const MSG_get_newgroupon_info = {
	send: (callback: ReplyCallback<"2476">): void => NET.send(sender(), MSG_ID_GET_NEWGROUPON_INFO, callback),
};

export const MSG_buy_newgroupon_item = {
	/** `shopInfo`: the ids of activity, tier and goods, joined by ",". */
	send: (shopInfo: string, callback: ReplyCallback<"2477">): void =>
		NET.send({ ...sender(), shopInfo }, MSG_ID_BUY_NEWGROUPON_ITEM, callback),
};

export const MSG_get_newshop_info = {
	send: (callback: ReplyCallback<"2478">): void => NET.send(sender(), MSG_ID_GET_NEWSHOP_INFO, callback),
};

/** The count dialog sends it; the shop hears the reply, and reads here how many were bought. */
export const Msg_buy_newshop_item = {
	clientInfo: { shopId: 0, num: 0 },

	send(shopId: number, num: number, callback: ReplyCallback<"2479">): void {
		Msg_buy_newshop_item.clientInfo = { shopId, num };
		NET.send({ ...sender(), buyShop: `${shopId},${num}` }, MSG_ID_BUY_NEWSHOP_ITEM, callback);
	},
};
