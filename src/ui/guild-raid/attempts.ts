/** Buying one more attempt, from the bar or from the camp's pop-up. */
import { ITEM_TYPE } from "#cfg/item-type";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_RAID as CODE } from "#model/guild-raid/rules";
import { PropsManager } from "#model/mall/props-manager";
import { highestVip, VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import { MSG_ArmyGroup_BuyBattleNum } from "#msg/guild-raid";
import { afterRefresh } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { onGuildReply } from "#utils/guild-replies";

/**
 * The tip for each result code with which a purchase can be refused.
 */
const REFUSALS = { [CODE.FAILED]: STRID.GMASB, [CODE.NO_PURCHASES]: STRID.GMYM, [CODE.NO_INGOTS]: STRID.YBAOBZ };

/** In ingots; null when the VIP level allows no more today. */
function nextPrice(): number | null {
	const { BuyCorpDupCount: bought, vipLevel } = DataManager.roleBaseInfo;
	const limit = PropsManager.getPropAllCanBuyNum(vipLevel, VIPLIMIT_TYPE.JUNTUANFB);
	// The price is that of the purchase to come: with 2 bought and a limit of 5 it is the price of
	// the third, and with 5 bought it is null.
	return bought < limit ? PropsManager.getPropPrice(VIPLIMIT_TYPE.JUNTUANFB, bought + 1) : null;
}

export function offerAttempt(): void {
	const [host, player, price] = [SceneManager.getTopLayer(), DataManager.roleBaseInfo, nextPrice()];
	// Nothing more can be bought. At the highest VIP level a tip says so; below it the VIP pop-up
	// opens instead.
	if (price === null)
		return player.vipLevel >= highestVip() ? UI_Tools.showTips(STRID.GMCSMT) : host.showArmyGroupBuyVipTopLayer();

	const onBought = onGuildReply<"6927">((reply) => {
		MSG_ArmyGroup_BuyBattleNum.recv(reply);
		// The count is taken from the reply, so the next call of nextPrice() starts from the
		// server's figure.
		player.BuyCorpDupCount = MSG_ArmyGroup_BuyBattleNum.serverInfo.Guiddare;
		afterRefresh([ITEM_TYPE.ITEM]);
	}, REFUSALS);
	// Runs once the player agrees. The price is worked out again, and if it differs the offer
	// starts over, so nothing is sent under a price that the player was not shown.
	const onSureToReset = (): void => {
		host.removeSystemHintLayer();
		// Another phone may have bought some while the question stood.
		if (nextPrice() !== price) return offerAttempt();
		MSG_ArmyGroup_BuyBattleNum.send(onBought);
	};
	host.showSystemHintLayer(onSureToReset, null, STRID.GMYCLM, price);
}
