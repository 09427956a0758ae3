/**
 * What some channels need of the game server before the player can pay, and the report of a purchase in the store.
 * None of this is ever logged.
 */
import type { request3105, response1006, response1007, response1008, response1010 } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { HOST_CLASS } from "#host/host";
import { announce, keptList, links, log, storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { GameSdk } from "#model/host/game-sdk";
import { Lists } from "#model/lists";
import { ports } from "#model/ports";
import { exchange } from "#net/exchange";
import { MSG_STATE_OK, type MsgId, NET, type ReplyCallback } from "#net/net";
import { settings } from "#net/settings";
import { withOwnRequest } from "./own-request";
import { afterPaying } from "./recharge";

export const MSG_GET_SIGN = "1006";
export const MSG_GET_JINLI_SIGN = "1007";
export const MSG_GET_AIBEI_ORDER = "1008";
export const MSG_SEND_VERIFY = "1009";
export const MSG_OTHER_PAY = "1010";
export const MSG_ID_GOOGLE_PAY = "3105";

/**
 * News that the server has taken a purchase from the store. What it brings arrives a little later: the pop-up host looks
 * for it with `checkRecharge`.
 */
export const PURCHASE_TAKEN = "purchase taken";

/** One purchase, as the recharge screen describes it to the host and to these messages. */
export interface PayInfo {
	uid: string;
	serverId: string;
	channelId: string;
	/** The account's id. */
	roleId: string;
	/** 1 ingots, 2 a month card. */
	productType: number;
	/** In whole units of money. */
	productPrice: number;
	productName: string;
	/** The store's id of the product, and the one of the web payment. */
	productId: string;
	productIdNumSmall: string;
	/** Added by the channels that need them. */
	sign?: string;
	cpOrderId?: string;
	/** The host reads further ones. */
	[more: string]: unknown;
}

export function payWithHost(info: PayInfo): void {
	purchases.expect();
	ports.callHost(HOST_CLASS.NATIVE, "nativeSdkPay", JSON.stringify(info));
}
const newOrderId = (): string => ports.askHost(HOST_CLASS.NATIVE, "nativeSdkGetOrderId");

const extraOf = ({ serverId, productType, uid, channelId }: PayInfo): string[] =>
	[serverId, productType, uid, channelId].map(String);
const extraText = (info: PayInfo): string => JSON.stringify(extraOf(info));
const fee = (info: PayInfo): string => `${info.productPrice}.00`;

/** Hands a good reply on, and tells the player of any other. */
const onSuccess =
	<Id extends MsgId>(recv: (reply: Parameters<ReplyCallback<Id>>[0]) => void): ReplyCallback<Id> =>
	(reply, stateCode) => {
		if (stateCode === MSG_STATE_OK) recv(reply);
		else ports.showTips(STRID.CJDTSB);
	};

/** The UC channel pays only what the server has signed. */
export const MSG_get_sign = {
	key: "",
	info: null as PayInfo | null,

	send(info: PayInfo): void {
		const key = [
			`accountId=${info.uid}`,
			`amount=${Number(info.productPrice).toFixed(2)}`,
			`callbackInfo=${extraText(info)}`,
			`notifyUrl=${settings.UC_NOTIFY_URL}`,
			`roleId=${info.roleId}`,
		].join("");
		Object.assign(MSG_get_sign, { key, info });
		NET.send(
			{ Channel: info.channelId, key },
			MSG_GET_SIGN,
			withOwnRequest(MSG_get_sign, "info", MSG_get_sign.messageCallback),
		);
	},
	recv(reply: response1006 | undefined): void {
		if (MSG_get_sign.info) payWithHost({ ...MSG_get_sign.info, sign: reply?.sign ?? "" });
	},
	messageCallback: onSuccess<"1006">((reply) => MSG_get_sign.recv(reply)),
};

/** So does the JINLI channel, under an order id of its own. */
export const MSG_get_jinli_sign = {
	info: null as PayInfo | null,

	send(info: PayInfo): void {
		const orderId = newOrderId();
		MSG_get_jinli_sign.info = { ...info, cpOrderId: orderId };
		const request = {
			Channel: info.channelId,
			orderId,
			totalFee: fee(info),
			userId: DataManager.session2,
			subject: info.productName,
			notify_url: settings.JINLI_NOTIFY_URL,
			extInfo: extraText(info),
		};
		NET.send(
			request,
			MSG_GET_JINLI_SIGN,
			withOwnRequest(MSG_get_jinli_sign, "info", MSG_get_jinli_sign.messageCallback),
		);
	},
	recv(reply: response1007 | undefined): void {
		if (MSG_get_jinli_sign.info) payWithHost({ ...MSG_get_jinli_sign.info, sign: reply?.sign ?? "" });
	},
	messageCallback: onSuccess<"1007">((reply) => MSG_get_jinli_sign.recv(reply)),
};

/** An order that is paid on a page of the web. */
export const MSG_get_aibei_order = {
	info: null as PayInfo | null,

	send(info: PayInfo): void {
		MSG_get_aibei_order.info = info;
		const bundle = ports.system === "ios" ? ports.askHost(HOST_CLASS.TOOLS, "getIOSBundleID") : "";
		const request = {
			Channel: info.channelId,
			totalFee: fee(info),
			userId: info.uid,
			subject: info.productName,
			notify_url: "",
			extInfo: [...extraOf(info), ...(bundle ? [bundle] : [])].join("_"),
			waresid: String(info.productIdNumSmall),
		};
		NET.send(request, MSG_GET_AIBEI_ORDER, MSG_get_aibei_order.messageCallback);
	},
	recv(reply: response1008 | undefined): void {
		if (!links.open(reply?.transid ?? "")) ports.showTips(STRID.CJDTSB);
	},
	messageCallback: onSuccess<"1008">((reply) => MSG_get_aibei_order.recv(reply)),
};

/** The server notes the order, then the channel takes the money. No screen sends it. */
export const MSG_send_verify = {
	info: null as PayInfo | null,

	send(info: PayInfo): void {
		const cpOrderId = newOrderId();
		MSG_send_verify.info = { ...info, cpOrderId };
		const { uid, serverId } = DataManager;
		const request = {
			uid,
			serverid: serverId,
			cpOrderId,
			totalFee: String(info.productPrice),
			subjectName: info.productName,
			extInfo: extraText(info),
		};
		NET.send(request, MSG_SEND_VERIFY, withOwnRequest(MSG_send_verify, "info", MSG_send_verify.messageCallback));
	},
	recv(): void {
		if (MSG_send_verify.info) payWithHost(MSG_send_verify.info);
	},
	messageCallback: onSuccess<"1009">(() => MSG_send_verify.recv()),
};

/** An order with somebody else's pay page. No screen sends it. */
export const MSG_other_pay = {
	TIMEOUT: 10_000,
	info: null as PayInfo | null,
	serverInfo: { mode: "", url: "", body: "" },

	send(info: PayInfo): void {
		MSG_other_pay.info = info;
		const { uid, serverId } = DataManager;
		const request = {
			uid,
			serverid: serverId,
			totalFee: String(info.productPrice),
			shopType: String(info.productType),
			subjectName: info.productName,
			notify_url: settings.JINLI_NOTIFY_URL,
		};
		NET.send(request, MSG_OTHER_PAY, MSG_other_pay.messageCallback);
	},
	recv({ mode = "", url = "", body = "" }: Partial<response1010> = {}): void {
		MSG_other_pay.serverInfo = { mode, url, body };
		if (mode === "POST") MSG_other_pay.sendMsg();
		else links.open(body ? `${url}?${body}` : url);
	},
	/** Nobody waits for the answer. */
	sendMsg(): void {
		const { url, body } = MSG_other_pay.serverInfo;
		if (!/^https?:\/\//i.test(url)) return log.error("an order goes to no address but the web's");
		const order = {
			method: "POST",
			url,
			body: new TextEncoder().encode(body),
			timeout: MSG_other_pay.TIMEOUT,
		} as const;
		const nothing = (): void => {};
		exchange({ what: "an order at a pay page", ...order }, nothing, nothing);
	},
	messageCallback: onSuccess<"1010">((reply) => MSG_other_pay.recv(reply)),
};

// ---- purchases in the store

type Purchase = Required<request3105>;

type Buyer = Pick<Purchase, "uid" | "serverid">;
const buyerNow = (): Buyer => ({ uid: DataManager.uid, serverid: DataManager.serverId });
const isHere = ({ uid, serverid }: Buyer): boolean => uid === DataManager.uid && serverid === DataManager.serverId;

interface Order {
	orderId?: string;
	productId?: string;
}

/** The purchase data is JSON, mostly URL-encoded. */
function orderOf({ data }: Purchase): Order {
	for (const text of [data, Lists.url_decode(data)])
		try {
			return Object(JSON.parse(text));
		} catch {}
	return {};
}

function isSame(one: Purchase, other: Purchase): boolean {
	const { orderId } = orderOf(one);
	return one.data === other.data || (orderId !== undefined && orderId === orderOf(other).orderId);
}

/** Purchases that the server has not taken yet: of everybody who plays on this device, and from one run to the next. */
export const purchases = {
	KEY: "googlePay",
	/** Who has gone to the store last. */
	BUYER: "storeBuyer",

	/** The player goes to the store. Its answer may find somebody else here, and belongs to him all the same. */
	expect(): void {
		storage.set(purchases.BUYER, JSON.stringify([buyerNow()]));
	},
	/** He has bought nothing there. What comes next, such as a gift card, isn't his. */
	expectNothing(): void {
		storage.remove(purchases.BUYER);
	},

	get: (): Purchase[] => keptList(purchases.KEY),
	/** Each only once, as a purchase of whoever has gone to the store for it, if that is known. */
	add(purchase: Purchase): void {
		const list = purchases.get();
		if (list.some((known) => isSame(known, purchase))) return;
		purchases.set([...list, { ...purchase, ...keptList<Buyer>(purchases.BUYER)[0] }]);
		purchases.expectNothing();
	},
	/** Says whether it was there. */
	remove(purchase: Purchase): boolean {
		const list = purchases.get();
		const others = list.filter((known) => !isSame(known, purchase));
		purchases.set(others);
		return others.length < list.length;
	},
	set(list: Purchase[]): void {
		storage.set(purchases.KEY, JSON.stringify(list));
	},
};

/** Reports a purchase in the store. Until the server has taken it, it stays among the `purchases`. */
export const MSG_google_pay = {
	/** As the host handed them over; the same text is kept. Somebody else's waits until he comes back. */
	send(data: string, signture: string): void {
		const purchase = { ...buyerNow(), data, signture };
		purchases.add(purchase);
		if (!purchases.get().some((kept) => isSame(kept, purchase) && isHere(kept))) return;
		const heard: ReplyCallback<"3105"> = (_reply, stateCode) => {
			if (stateCode === MSG_STATE_OK) MSG_google_pay.finish(purchase);
		};
		NET.inManner({ isReceipt: true, ...afterPaying }, () => NET.send(purchase, MSG_ID_GOOGLE_PAY, heard));
	},

	/** Reports what is still open of this player's purchases. Those whose buyer nobody knows are his from now on. */
	sendKept(): void {
		const all = purchases.get();
		if (all.some(({ uid }) => !uid)) purchases.set(all.map((kept) => (kept.uid ? kept : { ...kept, ...buyerNow() })));
		for (const kept of purchases.get()) if (isHere(kept)) MSG_google_pay.send(kept.data, kept.signture);
	},

	/** It may have been sent twice meanwhile: the first answer counts. */
	finish(purchase: Purchase): void {
		const { orderId, productId } = orderOf(purchase);
		if (purchases.remove(purchase) && orderId && productId) GameSdk.SDKRoleRecharge(orderId, productId);
		announce(PURCHASE_TAKEN);
	},
};
