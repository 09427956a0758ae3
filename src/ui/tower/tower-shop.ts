/** The tower's shop: three pages of goods that stars open, and the rewards for stars. */
import { GUIDE_BTN_NAME, GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { ITEM_TYPE, REWARD_TYPE } from "#cfg/item-type";
import { bigImage_tanzi_yuanzheng_webp } from "#cfg/res";
import { type ConfigRow, int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { getItemByIdAndType, getThingsByStr, itemType, type Thing } from "#model/items";
import { pricesOf } from "#model/shops/buy-count";
import { NO_LIMIT, RED_GEAR_ESSENCE, type ShopGood, ShopManager } from "#model/shops/shop-manager";
import { TowerManager } from "#model/tower/tower-manager";
import { MSG_RESULT_PROPS } from "#msg/mall";
import { MSG_RESULT_ACHIEVEMENT } from "#msg/rewards";
import { receive } from "#ui/framework/after-refresh";
import { SceneManager } from "#ui/framework/scene-manager";
import { SHOPCOST_TYPE } from "#ui/mall/args";
import { ExchangeShop, type ShopTab } from "#ui/widgets/exchange-shop";
import { rewardsOf } from "#ui/widgets/shop-wares";
import type { Ware } from "#ui/widgets/ware-row";
import { onReply } from "#utils/replies";
import { towerShopArgs, YZGQSHOP_PAGE } from "./args";

/** From so many stars on the shop tells of red gear and its essence. */
const RED_GEAR_STARS = 80;
/**
 * A state code of the reply, like its neighbours in `GOODS_REFUSALS`, and not a number of stars.
 */
const TOO_FEW_STARS = 22;
const FAME = { type: ITEM_TYPE.FAME, id: 0 };
const ESSENCE = { type: ITEM_TYPE.ITEM, id: RED_GEAR_ESSENCE };

const GOODS_REFUSALS = {
	[MSG_RESULT_PROPS.ERROR]: STRID.ZBSDDH,
	[MSG_RESULT_PROPS.MAXBUYTIMES]: STRID.YDDHSX,
	[TOO_FEW_STARS]: STRID.DJIBZT,
};
const REWARD_REFUSALS = {
	[MSG_RESULT_ACHIEVEMENT.ERROR]: STRID.GMJLSB,
	[MSG_RESULT_ACHIEVEMENT.NO_INGOTS]: STRID.GMJLYB,
	[MSG_RESULT_ACHIEVEMENT.NO_FAME]: STRID.GMJLWM,
};

/**
 * The best result, not the stars of the current run: what it has opened does not close when a new
 * run begins with fewer.
 */
const stars = (): number => DataManager.roleBaseInfo.maxStar;
/**
 * The bound itself counts: 79 stars are too few, 80 are enough.
 */
const hasRedGear = (): boolean => stars() >= RED_GEAR_STARS;
const purse = (): ShopTab["purse"] => (hasRedGear() ? [FAME, ESSENCE] : [FAME]);

/**
 * The common end of both kinds of purchase, run when the server has agreed. What was won is taken
 * from `towerShopArgs.rewardArr` at that moment, so it has to be filled by then. The kinds of what
 * was paid go along, and `bought` is handed on rather than called here.
 */
function finish(costArr: readonly Thing[], bought: () => void): void {
	UmengTools.sendMessageTimes("F_function", "type", "11_装备商店购买次数");
	receive(
		towerShopArgs.rewardArr,
		bought,
		costArr.map(({ type }) => type),
	);
}

/** What is sold out can still be asked for: the server tells. */
function wareOf(good: ShopGood): Ware {
	const [type, id, costArr] = [itemType(good.type), int(good.shopid), pricesOf(good)];
	// Not finite means that there is no limit. With 3 left the note tells 3 and up to 3 may be
	// bought; without a limit there is no such note and `NO_LIMIT` goes into the order.
	const left = ShopManager.getLeftOf(good);
	// `levelimit` is compared with stars here, not with the player's level. At 30, a player with
	// 29 stars sees the ware closed and the note names the 30.
	const isOpen = stars() >= int(good.levelimit);
	const told = Number.isFinite(left) ? makeStr(STRID.JRKGNC, left) : "";
	const times = Number.isFinite(left) ? left : NO_LIMIT;
	// Equipment is bought one piece at a time, however many are left.
	const order = {
		shopType: int(good.shoptype),
		position: int(good.position),
		buyTimes: type === ITEM_TYPE.EQUIP ? 1 : times,
	};
	return {
		item: getItemByIdAndType(type, id),
		prices: costArr,
		note: isOpen ? told : makeStr(STRID.DDXKGM, good.levelimit),
		isOpen,
		// The tap opens the purchase window and buys nothing yet. `bought` is passed on after a
		// good reply to 2034; the other codes look up their text in `GOODS_REFUSALS`.
		buy: (bought) =>
			SceneManager.getTopLayer().showBuyPropsLayer(
				SHOPCOST_TYPE.TOWERSHOP,
				{ type, id, num: 1, costArr, ...order },
				onReply<"2034">(() => finish(costArr, bought), GOODS_REFUSALS),
			),
	};
}

/** A page's id is its kind of shop. */
const goods = (id: number, name: string, label: string): ShopTab => ({
	id,
	button: `btn_tzyzgqszsd1_${name}`,
	label,
	purse: purse(),
	// A function, so that stars and remaining counts are read anew whenever the page asks for its
	// wares. The purse above is settled when the tab is built.
	wares: () => ShopManager.getShopInfoByTypeAndLimit(id, stars()).map(wareOf),
});

/**
 * One thing for one price: further entries in either list are ignored. A reward whose text yields
 * no thing opens no window, and an empty price gives an empty cost list.
 */
function buyReward({ ID, rewardinfo, price }: ConfigRow<"achieve_reward">, bought: () => void): void {
	const [thing] = getThingsByStr(rewardinfo);
	const costArr = getThingsByStr(price).slice(0, 1);
	if (!thing) return;
	SceneManager.getTopLayer().showBuyPropsLayer(
		SHOPCOST_TYPE.TOWERREWARD,
		{ ...thing, rewardId: int(ID), costArr, buyTimes: 1 },
		onReply<"2054">(() => finish(costArr, bought), REWARD_REFUSALS),
	);
}

const rewards = (): ShopTab => ({
	id: YZGQSHOP_PAGE.REWARD,
	button: "btn_tzyzgqszsd1_jiangli",
	label: STRID.YZXINGJL,
	guide: GUIDE_BTN_NAME.PAGE_WUSHUANG_REWARD,
	firstRowGuide: GUIDE_BTN_NAME.WUSHUANG_REWARD_BUY,
	purse: purse(),
	hasDot: TowerManager.isHaveRewardsToGet,
	...rewardsOf({
		type: REWARD_TYPE.TOWER_REWARD,
		isReached: (limit) => limit <= stars(),
		// That a reward is claimed outweighs the rest. With a limit of 30, a player with 25 stars
		// reads that 30 are needed, one with 30 that it can be bought, and after the purchase the
		// note says that it is done.
		terms(reward, isReached, isClaimed) {
			const open = isReached ? STRID.KGMYC : makeStr(STRID.DDXKGM, reward.limit);
			return { note: isClaimed ? STRID.YDGMST : open, buy: (bought) => buyReward(reward, bought) };
		},
	}),
});

export class YZGQShopMainLayer extends ExchangeShop {
	readonly guideSceneName = GUIDE_SCENE_NAME.YUANZHENG_SHOP;

	/**
	 * The tabs are built once for each opening. First page, purses and the orange page's label
	 * therefore stay as the arguments and stars were at that moment; passing 80 stars changes them
	 * at the next opening.
	 */
	constructor() {
		super({
			title: STRID.YZSHANGD,
			stall: bigImage_tanzi_yuanzheng_webp,
			firstTab: towerShopArgs.CUR_MENU,
			tabs: [
				goods(YZGQSHOP_PAGE.GOODS, "shangpin", STRID.SHANGPIN),
				goods(YZGQSHOP_PAGE.PURPLE_EQUIP, "zizhuang", STRID.YZZIZHUANG),
				goods(YZGQSHOP_PAGE.ORANGE_EQUIP, "chengzhuang", hasRedGear() ? STRID.CHZ : STRID.CZHUAN),
				rewards(),
			],
		});
	}
}
