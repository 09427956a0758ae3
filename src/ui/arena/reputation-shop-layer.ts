/*
 * Builds a two-tab exchange window: one tab sells the goods listed for the arena, the other hands
 * out rewards tied to arena rank. The tab descriptions are functions called in the constructor, so
 * each window gets fresh ones, and `ExchangeShop` is left to draw them. Purchases on both tabs
 * pass their callback through the same wrapper, which adds a statistics event.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE, REWARD_TYPE } from "#cfg/item-type";
import { bigImage_tanzi_jingji_webp } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { hasEarned } from "#model/arena/rank-rewards";
import { CityRedDotManager } from "#model/campaign/city-red-dot-manager";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { RED_HERO_ESSENCE, ShopManager } from "#model/shops/shop-manager";
import { BREAK_STONE } from "#model/tank/break-through";
import { MSG_RESULT_ACHIEVEMENT } from "#msg/rewards";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { ExchangeShop, type ShopTab } from "#ui/widgets/exchange-shop";
import { buyByCount, claimReward, rewardsOf, wareOfGood } from "#ui/widgets/shop-wares";
import { BTN_TYPE, reputationShopArgs } from "./args";

const PRESTIGE = { type: ITEM_TYPE.PRESTIGE, id: 0 };

const CLAIM_REFUSALS = {
	[MSG_RESULT_ACHIEVEMENT.ERROR]: STRID.GMJLSB,
	[MSG_RESULT_ACHIEVEMENT.NO_INGOTS]: STRID.GMJLYB,
	[MSG_RESULT_ACHIEVEMENT.NO_CONTRIBUTION]: STRID.GMJLLM,
	[MSG_RESULT_ACHIEVEMENT.NO_FAME]: STRID.GMJLWM,
};

/**
 * Nothing is sent while wrapping. The event goes out when the purchase helper calls the returned
 * function, just before `bought` runs.
 */
const counted = (bought: () => void) => (): void => {
	UmengTools.sendMessageTimes("F_function", "type", "10_声望商店购买次数");
	bought();
};

const goods = (): ShopTab => ({
	id: BTN_TYPE.SHOP,
	button: "btn_tzjbjsswsd1_shangdian",
	label: STRID.SHANGPIN,
	purse: [PRESTIGE, ...[BREAK_STONE, RED_HERO_ESSENCE].map((id) => ({ type: ITEM_TYPE.ITEM, id }))],
	// A function rather than a list, so the goods are looked up when it is called and not fixed
	// when the tab is built.
	wares: () =>
		ShopManager.getListedGoods(ShopManager.SHOP_TYPE.ARENA).map((good) =>
			wareOfGood(good, (bought) => buyByCount(good, counted(bought))),
		),
});

/**
 * Being claimed wins over the limit. An unclaimed reward with limit 0 gets no note, and one with
 * limit 50 gets the rank text with 50 filled in.
 */
function noteOf({ limit }: ConfigRow<"achieve_reward">, isClaimed: boolean): string {
	if (isClaimed) return STRID.YDDGMS;
	return int(limit) === 0 ? "" : makeStr(STRID.JJC, limit);
}

const rewards = (): ShopTab => ({
	id: BTN_TYPE.REWARD,
	button: "btn_tzjbjsswsd1_jiangli",
	label: STRID.PAIMINGJL,
	guide: GUIDE_BTN_NAME.EXPLOIT_REWARD,
	firstRowGuide: GUIDE_BTN_NAME.EXPLOIT_BUY,
	purse: [PRESTIGE],
	hasDot: CityRedDotManager.checkArenaShop,
	...rewardsOf({
		type: REWARD_TYPE.ARENA_REWARD,
		// The rank is read on each call, so a rank that changes while the tab exists counts at the
		// next check.
		isReached: (limit) => hasEarned(DataManager.roleBaseInfo.arenaRank, limit),
		terms: (reward, _isReached, isClaimed) => ({
			note: noteOf(reward, isClaimed),
			discount: 1,
			// Refusal codes found in the table are shown with its texts.
			buy: (bought) => claimReward(reward, counted(bought), CLAIM_REFUSALS, STRID.GMJLSW),
		}),
	}),
});

/** The prestige shop: the arena's goods, and what each rank may buy once. */
export class ReputationShopLayer extends ExchangeShop {
	constructor() {
		super({
			title: STRID.SWSHANGD,
			stall: bigImage_tanzi_jingji_webp,
			topInfo: UI_TopInfoPanel.TYPE.VIP,
			tabs: [goods(), rewards()],
			firstTab: reputationShopArgs.CUR_MENU,
		});
	}
}
