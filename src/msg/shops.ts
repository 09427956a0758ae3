/** The rotating shops, the exchange shops and the member shop. */

import type { response5311, response5312, response5313 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { ShopManager } from "#model/shops/shop-manager";
import { type VipShopInfo, VipShopManager } from "#model/shops/vip-shop-manager";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { whole } from "#net/schema";
import { request, send } from "./player-request";

export const MSG_ID_MYSTERY_SHOP = "2031";
export const MSG_ID_MYSTERY_SHOP_BUY = "2032";
export const MSG_ID_SHOP_BUY = "2034";
export const MSG_ID_MYSTERY_SHOP_REFRESH = "2035";
export const MSG_ID_VIPSHOP_INFO = "5311";
export const MSG_ID_VIPSHOP_INFO_GETCOUPON = "5312";
export const MSG_ID_VIPSHOP_INFO_CHANGEREWARD = "5313";

/** The goods of a rotating shop: 1 heroes, 2 awakening. The screen reads the reply. */
export const Msg_mystery_shop = {
	send: request(MSG_ID_MYSTERY_SHOP, "type"),
};

export const Msg_mystery_shop_buy = {
	clientInfo: { itemIdx: 0 },

	/** `itemIdx`: where the good stands in the list, from 0; `type` and `id`: what it is. */
	send(
		kind: RowId,
		itemIdx: number,
		type: RowId,
		id: RowId,
		callback?: ReplyCallback<"2032">,
		errCallback?: ErrorCallback,
	): void {
		Msg_mystery_shop_buy.clientInfo.itemIdx = itemIdx;
		const good = { type: int(kind), position: itemIdx + 1, shoptype: int(type), shopid: int(id) };
		send(MSG_ID_MYSTERY_SHOP_BUY, good, callback, errCallback);
	},
};

export const Msg_mystery_shop_refresh = {
	/** Set by the screen: a refresh token pays, and not ingots. */
	clientInfo: { costRefresh: false },

	send: request(MSG_ID_MYSTERY_SHOP_REFRESH, "type"),
};

/** Buys in an exchange shop. */
export const Msg_shop_buy = {
	/** `num`: how much essence the purchase costs beside its main price. */
	clientInfo: { num: 0, position: 0, shopType: 0 },

	/** `shopType`: a value of `SHOP_TYPE`; `position`: the place of the good in that shop. */
	send(
		shopType: RowId,
		position: RowId,
		count: number | null | undefined,
		callback?: ReplyCallback<"2034">,
		errCallback?: ErrorCallback,
	): void {
		const good = { position: int(position), shoptype: int(shopType), goodnum: int(count || 1) };
		send(MSG_ID_SHOP_BUY, good, callback, errCallback);
		const essence = int(ShopManager.getCost2ByTypeAndPos(shopType, position) ?? 0);
		Msg_shop_buy.clientInfo = { num: essence * good.goodnum, position: good.position, shopType: good.shoptype };
	},
};

// ---- the member shop

export const MSG_RESULT_VIPSHOP = {
	ERROR: 0,
	OK: 1,
	COSTNOTENOUGH: 4,
	NOTIMES: 14,
	VIPNOTENOUGH: 28,
	HAVEGOT: 54,
	LEVELNOTENOUGH: 80,
} as const;

export const MSG_VipShop_info = {
	/** Null until this account's first answer. */
	get serverInfo(): VipShopInfo | null {
		return VipShopManager.info;
	},

	send: request(MSG_ID_VIPSHOP_INFO),
	recv: (reply: response5311): void => VipShopManager.keep(reply),
};

/** Claims last week's coupons. */
export const MSG_VipShop_getCoupon = {
	serverInfo: null as response5312 | null,

	send: request(MSG_ID_VIPSHOP_INFO_GETCOUPON),
	recv(reply: response5312): void {
		MSG_VipShop_getCoupon.serverInfo = reply;
		VipShopManager.amend(whole(MSG_ID_VIPSHOP_INFO_GETCOUPON, reply));
	},
};

/** Exchanges one good, a row of `vipshop`, once. */
export const MSG_VipShop_changeReward = {
	serverInfo: null as response5313 | null,

	send: request(MSG_ID_VIPSHOP_INFO_CHANGEREWARD, "exchangeid"),
	recv(reply: response5313): void {
		MSG_VipShop_changeReward.serverInfo = reply;
		VipShopManager.amend(whole(MSG_ID_VIPSHOP_INFO_CHANGEREWARD, reply));
	},
};
