/** Buying. The screens check first what a purchase costs, and fetch afterwards what has changed. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response2033, response2036 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { getItemByIdAndType, itemType } from "#model/items";
import { ShopManager } from "#model/shops/shop-manager";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";

export const MSG_ID_MYSTERY_SHOP = "2031";
export const MSG_ID_MYSTERY_SHOP_BUY = "2032";
export const MSG_ID_PROPS = "2033";
export const MSG_ID_SHOP_BUY = "2034";
export const MSG_ID_MYSTERY_SHOP_REFRESH = "2035";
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
		const { uid, serverId } = DataManager;
		const { shoptype, shopid, shopnum } = Msg_Props.clientInfo;
		const purchase = { shoptype: int(shoptype), shopid: int(shopid), shopnum: int(shopnum) };
		NET.send({ uid, serverid: serverId, ...purchase }, MSG_ID_PROPS, callback);
	},

	/** What the reply lacks stays as it is. */
	recv(reply: response2033): void {
		const { roleBaseInfo } = DataManager;
		const { ingot = roleBaseInfo.ingot, itembuyinfo = roleBaseInfo.ItembuyInfo } = reply;
		Msg_Props.serverInfo = { ingot, itembuyinfo };
		const { shoptype, shopid, shopnum } = Msg_Props.clientInfo;
		const name = getItemByIdAndType(itemType(shoptype), shopid)?.name ?? "";
		const events = Math.min(int(shopnum), MOST_EVENTS);
		for (let i = 0; i < events; i++) UmengTools.sendMessageTimes("C_rmbcost", "type", name);
		roleBaseInfo.ingot = ingot;
		roleBaseInfo.ItembuyInfo = itembuyinfo;
	},
};

/** The bag's item id is set in `clientInfo` before `send`. */
export const Msg_VipGiftBag = {
	clientInfo: { goodid: 0 as RowId },
	serverInfo: { giftbuyInfo: "" },

	send(callback?: ReplyCallback<"2036">): void {
		const { uid, serverId } = DataManager;
		const goodid = int(Msg_VipGiftBag.clientInfo.goodid);
		NET.send({ uid, serverid: serverId, goodid }, MSG_ID_VIPGIFTBAG, callback);
	},

	recv({ giftbuyInfo = DataManager.roleBaseInfo.giftvipbuyinfo }: response2036): void {
		Msg_VipGiftBag.serverInfo.giftbuyInfo = giftbuyInfo;
		DataManager.roleBaseInfo.giftvipbuyinfo = giftbuyInfo;
	},
};

/** The goods of a rotating shop: 1 heroes, 2 awakening. The screen reads the reply. */
export const Msg_mystery_shop = {
	send(kind: RowId, callback?: ReplyCallback<"2031">): void {
		const { uid, serverId } = DataManager;
		NET.send({ uid, serverid: serverId, type: int(kind) }, MSG_ID_MYSTERY_SHOP, callback);
	},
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
		const { uid, serverId } = DataManager;
		const good = { type: int(kind), position: itemIdx + 1, shoptype: int(type), shopid: int(id) };
		NET.send({ uid, serverid: serverId, ...good }, MSG_ID_MYSTERY_SHOP_BUY, callback, errCallback);
	},
};

export const Msg_mystery_shop_refresh = {
	/** Set by the screen: a refresh token pays, and not ingots. */
	clientInfo: { costRefresh: false },

	send(kind: RowId, callback?: ReplyCallback<"2035">): void {
		const { uid, serverId } = DataManager;
		NET.send({ uid, serverid: serverId, type: int(kind) }, MSG_ID_MYSTERY_SHOP_REFRESH, callback);
	},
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
		const { uid, serverId } = DataManager;
		const good = { position: int(position), shoptype: int(shopType), goodnum: int(count || 1) };
		NET.send({ uid, serverid: serverId, ...good }, MSG_ID_SHOP_BUY, callback, errCallback);
		const essence = int(ShopManager.getCost2ByTypeAndPos(shopType, position) ?? 0);
		Msg_shop_buy.clientInfo = { num: essence * good.goodnum, position: good.position, shopType: good.shoptype };
	},
};
