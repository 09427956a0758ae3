/**
 * Payments through channels and stores. Nothing is credited that the store has not signed, and nothing twice. The keys are
 * the deployment's; without them this server signs nothing and believes no store.
 */

import { createHmac, verify } from "node:crypto";
import type { request1006, request1007 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { Lists } from "#model/lists";
import { MSG_ID_GOOGLE_PAY, MSG_OTHER_PAY, MSG_SEND_VERIFY } from "#msg/payment";
import { MSG_IOS_RECHARGE, MSG_RESULT_CHONGZHI } from "#msg/recharge";
import { type Answer, handle, handlers, REFUSED } from "../handlers";
import { registry } from "../registry";
import { isTooLong } from "../typed";
import { credit } from "./recharge";

export const payKeys = {
	/** The store's public key, as PEM. */
	store: process.env["GAME_STORE_KEY"] ?? "",
	/** Shared with the channels that want their orders signed. */
	channel: process.env["GAME_CHANNEL_KEY"] ?? "",
};

// ---- before the player pays

function signed(text: string): Answer<"1006"> {
	return payKeys.channel && text ? { sign: createHmac("sha256", payKeys.channel).update(text).digest("hex") } : REFUSED;
}

handlers.set(1006, ({ key = "" }: request1006) => signed(key));
handlers.set(1007, ({ orderId, totalFee, userId, extInfo }: request1007) =>
	signed(orderId ? [orderId, totalFee, userId, extInfo].join("&") : ""),
);

// There is no web payment here, and nobody else's pay page.
handlers.set(1008, () => REFUSED);
handle(MSG_OTHER_PAY, () => REFUSED);

handle(MSG_SEND_VERIFY, ({ uid }, { cpOrderId: id = "" }) => {
	const { orders } = registry();
	if (id === "" || isTooLong(id) || orders.some((order) => order.id === id)) return REFUSED;
	orders.push({ id, uid, paid: false });
	return {};
});

// ---- after it

interface Receipt {
	orderId: string;
	productId: string;
}

/** null: the store has not signed this. */
function receiptOf(data: string, signture: string): Receipt | null {
	const text = data.startsWith("{") ? data : Lists.url_decode(data);
	try {
		if (!verify("sha256", Buffer.from(text), payKeys.store, Buffer.from(signture, "base64"))) return null;
		const { orderId, productId } = JSON.parse(text) as Partial<Receipt>;
		return orderId && productId ? { orderId: String(orderId), productId: String(productId) } : null;
	} catch {
		return null;
	}
}

// The App Store can't be asked from here, and any other answer would close what was paid for.
handle(MSG_IOS_RECHARGE, () => MSG_RESULT_CHONGZHI.UNCHECKED);

handle(MSG_ID_GOOGLE_PAY, (account, { data = "", signture = "" }) => {
	const receipt = payKeys.store ? receiptOf(data, signture) : null;
	const sold = DataManager.getRechargeItemById.all().find((one) => one.productid === receipt?.productId);
	const product = sold && DataManager.getBaseChongZhiInfoById(sold.chongzhiid);
	if (!receipt || !product) return REFUSED;
	const { orders } = registry();
	const known = orders.find((order) => order.id === receipt.orderId);
	if (known && known.uid !== account.uid) return REFUSED;
	// The client asks again when the answer got lost.
	if (known?.paid) return {};
	if (known) known.paid = true;
	else orders.push({ id: receipt.orderId, uid: account.uid, paid: true });
	credit(account, product);
	return {};
});
