/** The five kinds of purchase that ask for a count: what each costs, how far it may go, and what it sends. */
import { ITEM_TYPE, REWARD_TYPE } from "#cfg/item-type";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { getItemsOf, type Thing } from "#model/items";
import { PropsManager } from "#model/mall/props-manager";
import { NO_LIMIT, ShopManager } from "#model/shops/shop-manager";
import { Msg_Props, Msg_VipGiftBag } from "#msg/mall";
import { MSG_get_achievement_rewards } from "#msg/rewards";
import { Msg_buy_newshop_item } from "#msg/sales";
import { Msg_shop_buy } from "#msg/shops";
import type { ReplyCallback } from "#net/net";
import { towerShopArgs } from "#ui/tower/args";
import { SHOPCOST_TYPE } from "./args";

// In each good, `num` is what one purchase gives. `buyTimes`: purchases left, or `NO_LIMIT`.
type NewShopGood = Thing & { shopId: number; price: number; allBuyTimes: number; haveBuyTimes: number };
type TowerGood = Thing & { shopType: number; position: number; costArr: Thing[]; buyTimes: number };
type TowerReward = Thing & { rewardId: number; costArr: Thing[]; buyTimes: number };
type GiftBag = Thing & { costNum: number; buyTimes: number };

/** The reply goes to the callback, when the pop-up is long gone. */
export type Order =
	| [costType: typeof SHOPCOST_TYPE.MALLPROP, propInfo: Thing, callback: ReplyCallback<"2033">]
	| [costType: typeof SHOPCOST_TYPE.TOWERSHOP, propInfo: TowerGood, callback: ReplyCallback<"2034">]
	| [costType: typeof SHOPCOST_TYPE.TOWERREWARD, propInfo: TowerReward, callback: ReplyCallback<"2054">]
	| [costType: typeof SHOPCOST_TYPE.MALLVIPGIFTBAG, propInfo: GiftBag, callback: ReplyCallback<"2036">]
	| [costType: typeof SHOPCOST_TYPE.NEWSHOP, propInfo: NewShopGood, callback: ReplyCallback];

/**
 * All that BuyPropsLayer needs to know of an order, whatever its kind. The functions keep hold of
 * the good and the callback, and nothing is sent until `send` is called.
 */
interface Purchase {
	good: Thing;
	/** Purchases left, and the text that tells it where the player is told. */
	left: number;
	/**
	 * Without it the pop-up tells no number, though `left` still bounds the count.
	 */
	leftText?: string;
	costs(count: number): Thing[];
	/** How many the player can pay, at least where he wants so many. */
	payable(wanted: number): number;
	send(count: number): void;
}

const ingots = (num: number): Thing[] => [{ type: ITEM_TYPE.YUANBAO, id: 0, num }];
/**
 * With 1000 ingots and a price of 300 this is 3. A price of 0 or less gives infinity in place of a
 * division by zero, which leaves the bound to the other limits.
 */
const ingotsPayFor = (price: number): number =>
	price > 0 ? Math.trunc(DataManager.roleBaseInfo.ingot / price) : Number.POSITIVE_INFINITY;

/**
 * Infinity drops out of any Math.min, so callers need no special case for goods without a limit; a
 * plain 5 stays 5.
 */
export const timesLeft = (buyTimes: number): number => (buyTimes === NO_LIMIT ? Number.POSITIVE_INFINITY : buyTimes);
/**
 * Makes copies, so the good's own costs keep their numbers: a cost of 10 for a count of 3 becomes
 * 30 in the copy.
 */
export const times = (things: readonly Thing[], count: number): Thing[] =>
	things.map((thing) => ({ ...thing, num: thing.num * count }));
/**
 * An infinite number is told as an empty text.
 */
export const toldLeft = (text: string, left: number): string => (Number.isFinite(left) ? makeStr(text, left) : "");

function mallGood({ type, id }: Thing, callback: ReplyCallback<"2033">): Purchase {
	// The price depends on the purchases already made, so the cost and the payable number must
	// both start from this same figure. It is read once, when the purchase is built.
	const bought = PropsManager.getHaveBuyPropsTimes(id);
	return {
		good: PropsManager.getPurchase(type, id),
		left: PropsManager.getLeftToday(id),
		leftText: STRID.JRKGNC,
		costs: (count) => ingots(PropsManager.getPropsCostWithNum(id, bought, count)),
		payable: (wanted) => PropsManager.getBuyPropsNumWithMoney(id, bought, wanted, DataManager.roleBaseInfo.ingot),
		send(shopnum) {
			// Must be set before the send. PropsMainLayer reads the same three fields back when
			// the reply comes, to know what to hand over.
			Msg_Props.clientInfo = { shoptype: type, shopid: id, shopnum };
			Msg_Props.send(callback);
		},
	};
}

function towerGood(good: TowerGood, callback: ReplyCallback<"2034">): Purchase {
	const [first] = good.costArr;
	return {
		good,
		left: timesLeft(good.buyTimes),
		leftText: good.costArr.some(({ type }) => type === ITEM_TYPE.YUANBAO) ? STRID.JRKGNC : undefined,
		costs: (count) => times(good.costArr, count),
		// If the first cost is in ingots, the player's ingots are divided by it; otherwise, also
		// when there is no cost, ShopManager works the number out from the whole list.
		payable: () =>
			first?.type === ITEM_TYPE.YUANBAO ? ingotsPayFor(first.num) : ShopManager.getExchangeEquipChipsNum(good.costArr),
		send(count) {
			Msg_shop_buy.send(good.shopType, good.position, count, callback);
			// Kept for the tower shop as soon as the request is out, with the good's `num`
			// multiplied by the count.
			towerShopArgs.rewardArr = getItemsOf(...times([good], count));
		},
	};
}

function towerReward(good: TowerReward, callback: ReplyCallback<"2054">): Purchase {
	return {
		good,
		left: timesLeft(good.buyTimes),
		costs: (count) => times(good.costArr, count),
		payable: () => ShopManager.getExchangeEquipChipsNum(good.costArr),
		// The request names the reward by its id and carries no count, so the good is kept once,
		// just as it is.
		send() {
			MSG_get_achievement_rewards.clientInfo = { rewardtype: REWARD_TYPE.TOWER_REWARD, rewardid: good.rewardId };
			MSG_get_achievement_rewards.send(callback);
			towerShopArgs.rewardArr = getItemsOf(good);
		},
	};
}

function giftBag(good: GiftBag, callback: ReplyCallback<"2036">): Purchase {
	return {
		good,
		left: timesLeft(good.buyTimes),
		leftText: STRID.KGMC,
		// The price is for the bag as a whole, so the count does not enter into it; the request
		// below carries only the bag's id.
		costs: () => ingots(good.costNum),
		payable: () => ingotsPayFor(good.costNum),
		send() {
			Msg_VipGiftBag.clientInfo.goodid = good.id;
			Msg_VipGiftBag.send(callback);
		},
	};
}

/**
 * What is left is a plain difference: 10 allowed and 4 made leave 6. NO_LIMIT is not looked for
 * here, unlike in the goods that carry `buyTimes`.
 */
function newShopGood(good: NewShopGood, callback: ReplyCallback): Purchase {
	return {
		good,
		left: good.allBuyTimes - good.haveBuyTimes,
		leftText: STRID.JRKGMC,
		// The price is the same for each purchase: 3 at 50 cost 150.
		costs: (count) => ingots(good.price * count),
		payable: () => ingotsPayFor(good.price),
		send: (count) => Msg_buy_newshop_item.send(good.shopId, count, callback),
	};
}

/**
 * The parts of the order are taken apart in the parameter list so that TypeScript still sees them
 * as belonging together: each case narrows the good and the callback to the right types. Under
 * strict null checks, a new kind in Order without a case here fails to compile, because the
 * function could then end without a purchase.
 */
export function purchaseOf(...[costType, good, callback]: Order): Purchase {
	switch (costType) {
		case SHOPCOST_TYPE.MALLPROP:
			return mallGood(good, callback);
		case SHOPCOST_TYPE.TOWERSHOP:
			return towerGood(good, callback);
		case SHOPCOST_TYPE.TOWERREWARD:
			return towerReward(good, callback);
		case SHOPCOST_TYPE.MALLVIPGIFTBAG:
			return giftBag(good, callback);
		case SHOPCOST_TYPE.NEWSHOP:
			return newShopGood(good, callback);
	}
}
