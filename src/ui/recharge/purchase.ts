/** A purchase through the channel: what it is, and which of the roads to the money it takes. */

import { GAME_CHANNEL } from "#cfg/channels";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { HOST_CLASS } from "#host/host";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { Msg_get_pay_switch } from "#msg/login";
import { MSG_get_aibei_order, MSG_get_jinli_sign, MSG_get_sign, type PayInfo, payWithHost } from "#msg/payment";
import { NET } from "#net/net";

/** These iOS editions have products of their own in the store. */
const SECOND_STORE = ["com.zeph.rorad.two", "com.zeph.rorad.three"];
/** The Android build that may pay on a page of the web. */
const WEB_BUILD = "RUZADUR3";
const ON_THE_WEB = 1;

/** `kind`: 1 ingots, 2 a month card. null when nothing of the kind has this price. The host reads it in this order. */
export function payInfoOf(kind: number, price: RowId): PayInfo | null {
	const { getRechargeItem, getRechargeItemIOS, roleBaseInfo: player, channel } = DataManager;
	const isIos = ports.system === "ios";
	const product = (isIos ? getRechargeItemIOS : getRechargeItem)(kind, price);
	if (!product) return null;
	const { accesstoken, expiresIn, refreshToken, openid } = DataManager;
	return {
		productType: kind,
		productPrice: int(price),
		productName: product.name,
		productDesc: product.description,
		productId:
			isIos && SECOND_STORE.includes(ports.askHost(HOST_CLASS.TOOLS, "getIOSBundleID"))
				? product.productid2
				: product.productid,
		productIdNum: product.chongzhiid,
		productIdNumSmall: product.shopid,
		roleName: player.rolename,
		roleLevel: player.level,
		uid: DataManager.getUidWithoutChannelId(),
		vip: player.vipLevel,
		guidName: player.guid?.guidName ?? "",
		roleId: String(DataManager.id),
		roleBalance: player.ingot,
		serverId: DataManager.serverId,
		channelId: channel,
		...(channel === GAME_CHANNEL.KUPAD ? { accesstoken, expiresIn, refreshToken, openid } : {}),
	};
}

/** Nobody has paid before it is answered: without an answer the player may try again. */
const order = (send: (info: PayInfo) => void, info: PayInfo): void =>
	void NET.inManner({ unheard: () => STRID.WLCW }, () => send(info));

const payInAppStore = ({ productId }: PayInfo): void => ports.callHost(HOST_CLASS.TOOLS, "pay", productId);

/** Says whether the parameter service was asked how to pay: then `payAsSwitched` goes on with its answer. */
export function pay(info: PayInfo): boolean {
	if (ports.system === "ios") return payOnIos(info);
	if (ports.system !== "android") return false;
	if (DataManager.getUmengChannel() === WEB_BUILD) {
		Msg_get_pay_switch.send();
		return true;
	}
	if (info.channelId === GAME_CHANNEL.UC) order(MSG_get_sign.send, info);
	else if (info.channelId === GAME_CHANNEL.JINLI) order(MSG_get_jinli_sign.send, info);
	else payWithHost(info);
	return false;
}

function payOnIos(info: PayInfo): boolean {
	const version = ports.askHost(HOST_CLASS.TOOLS, "getCurVersion");
	if (version) {
		Msg_get_pay_switch.send(version);
		return true;
	}
	const payswitch = ports.askHost(HOST_CLASS.TOOLS, "getPaymentSwitchParameter");
	if (payswitch === "" || int(payswitch) === ON_THE_WEB) order(MSG_get_aibei_order.send, info);
	else if (int(payswitch) === 0) payInAppStore(info);
	return false;
}

export function payAsSwitched(info: PayInfo): void {
	if (Msg_get_pay_switch.serverInfo.SG_PAYMENT_SWITCH === ON_THE_WEB) order(MSG_get_aibei_order.send, info);
	else if (ports.system === "ios") payInAppStore(info);
	else payWithHost(info);
}
