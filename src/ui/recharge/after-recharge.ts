/** What changes on the screens when a recharge has arrived. */

import { GAME_CHANNEL } from "#cfg/channels";
import { HOST_CLASS } from "#host/host";
import { listen } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { RECHARGE_ARRIVED, VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import { RECHARGED, RECORD_CAUGHT_UP, ROLE_INFO_LOADED } from "#model/record/role-news";
import { MSG_elevenActivity_info } from "#msg/festival";
import { Msg_get_pay_switch } from "#msg/login";
import { MSG_get_buy_info } from "#msg/recharge";
import { NET } from "#net/net";
import type { TopLayer } from "#ui/framework/top-layer";
import { VipRechargeLayer } from "./vip-recharge-layer";

/** The idle screen's button glows while the event has something for the player. */
function updateDoubleEleven(): void {
	if (!DataManager.roleBaseInfo.iselevenopen) return;
	NET.quietly(() => MSG_elevenActivity_info.send(MSG_elevenActivity_info.recv));
}

/** The overseas publisher tells nobody when a purchase has arrived: the next refresh of the player may have it. */
function lookForPurchase(): void {
	if (!VipRechargeLayer.IS_BUYING || DataManager.channel !== GAME_CHANNEL.VESHKA) return;
	VipRechargeLayer.IS_BUYING = false;
	VipChongZhiManager.updateAfterRecharge();
}

/** The iOS host's analytics hear of payments on the web. `gained`: VIP experience, ten for each unit of money. */
function reportToIos(infoStr: string, gained: number): void {
	if (ports.system !== "ios" || Msg_get_pay_switch.serverInfo.SG_PAYMENT_SWITCH !== 1 || !infoStr) return;
	const { productId } = JSON.parse(infoStr) as { productId: string };
	ports.callHost(HOST_CLASS.TOOLS, "talkingDataPayment", "", String(gained / 10), productId, "1", "");
}

export function watchRecharges(host: TopLayer): void {
	listen(host, RECHARGE_ARRIVED, () => {
		// While it is open it asks for itself.
		if (!host.vipRechrge.running) NET.quietly(() => MSG_get_buy_info.send(host.vipRechrge.OnMsg));
		updateDoubleEleven();
	});
	listen(host, ROLE_INFO_LOADED, lookForPurchase);
	listen(host, RECORD_CAUGHT_UP, () => host.vipRechrge.settle());
	listen(host, RECHARGED, (gained) => {
		// Whichever refresh has brought it: a payment may take longer than anybody has looked for it.
		VipChongZhiManager.updateAfterRecharge();
		reportToIos(host.vipRechrge.infoStr, gained as number);
	});
}
