/** Flash sale, group buy and new shop. */
import type { response3041, response3042 } from "#cfg/messages.gen";
import { getInfoListByStr } from "#model/items";
import { flashSale } from "#model/sales/flash-sale";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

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
	send: request(MSG_ID_FLASH_SALES),

	recv({ starttime = 0, endtime = 0, paypoint = 0, activitycount = 0, groupbuy }: response3041): void {
		const groupBuyList = getInfoListByStr(groupbuy);
		Object.assign(flashSale(), { starttime, endtime, paypoint, activitycount, groupBuyList });
	},
};

export const MSG_flash_sales_buy = {
	send: request(MSG_ID_FLASH_SALES_BUY, "groupid"),

	recv({ groupbuy }: response3042): void {
		flashSale().groupBuyList = getInfoListByStr(groupbuy);
	},
};

export const MSG_get_newgroupon_info = {
	send: request(MSG_ID_GET_NEWGROUPON_INFO),
};

export const MSG_buy_newgroupon_item = {
	/** `shopInfo`: the ids of activity, tier and goods, joined by ",". */
	send: request(MSG_ID_BUY_NEWGROUPON_ITEM, "shopInfo"),
};

export const MSG_get_newshop_info = {
	send: request(MSG_ID_GET_NEWSHOP_INFO),
};

/** The count dialog sends it; the shop hears the reply, and reads here how many were bought. */
export const Msg_buy_newshop_item = {
	clientInfo: { shopId: 0, num: 0 },

	send(shopId: number, num: number, callback: ReplyCallback<"2479">): void {
		Msg_buy_newshop_item.clientInfo = { shopId, num };
		send(MSG_ID_BUY_NEWSHOP_ITEM, { buyShop: `${shopId},${num}` }, callback);
	},
};
