/** Flash sale, group buy and new shop take turns. The tiers of the first two open with the ingots recharged in a run. */
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getGroupInfo } from "#model/sales/flash-sale";
import {
	MSG_ID_BUY_NEWGROUPON_ITEM,
	MSG_ID_BUY_NEWSHOP_ITEM,
	MSG_ID_FLASH_SALES,
	MSG_ID_FLASH_SALES_BUY,
	MSG_ID_GET_NEWGROUPON_INFO,
	MSG_ID_GET_NEWSHOP_INFO,
	MSG_RESULT_SALES,
} from "#msg/sales";
import { type Account, beforeRecord } from "../accounts";
import { type Event, FORTNIGHT, type Run, running, stateOfRun } from "../calendar";
import { clock, dayOf } from "../clock";
import { goodsOf, grant, payIngots, rewardString } from "../goods";
import { handle, REFUSED } from "../handlers";
import { ingotsPaidIn } from "../ledger";
import { add, listed, type Tally } from "../tallies";
import { usualPrice } from "../usual-price";

/**
 * Counted from the same day, the group buy takes days 1 to 4 of a fortnight, this sale 5 and 6,
 * the new shop 8 to 11, and this sale again 12 and 13. Changing a start or a length can make them
 * overlap.
 */
const FLASH_SALE: Event = { every: 7, from: 5, days: 2 };
const GROUP_BUY: Event = { every: FORTNIGHT, from: 1, days: 4 };
const NEW_SHOP: Event = { every: FORTNIGHT, from: 8, days: 4 };

const { NO_INGOTS, VIP_TOO_LOW, BOUGHT_OUT, OVER, TIER_CLOSED, NO_SUCH_GOODS, SOLD_OUT_TODAY } = MSG_RESULT_SALES;

/**
 * The price is in ingots for one purchase of the whole item text. Whether the limit holds for a
 * run or for a day depends on the tally that is handed to sell.
 */
interface Offer {
	id: number;
	item: string;
	price: number;
	limit: number;
	viplimit: number;
}

/**
 * The points aren't stored but summed from the ledger each time, so a recharge during the run
 * opens tiers without further bookkeeping.
 */
const pointsOf = (account: Account, run: Run): number => ingotsPaidIn(account, run).reduce((sum, one) => sum + one, 0);
/**
 * The name of the sale keeps the tallies of the three apart. Only the number of the run is asked
 * for, which lets the new shop pass a day instead. Callers count purchases in the returned object
 * itself.
 */
const boughtIn = (account: Account, sale: string, run: Pick<Run, "run">): Tally =>
	stateOfRun(account, sale, run, () => ({}));

/** Gives the code of a refusal, or else sells. */
function sell(account: Account, offer: Offer, bought: Tally, count = 1, overLimit: number = BOUGHT_OUT): number | null {
	if (account.role.roleinfo.vipLevel < offer.viplimit) return VIP_TOO_LOW;
	// The whole count must fit: with a limit of 5 and 4 bought, asking for 2 is refused and
	// doesn't sell the one that is left.
	if ((bought[offer.id] ?? 0) + count > offer.limit) return overLimit;
	// Payment comes after the other checks, because from here on the account changes. Tally and
	// goods follow only when it succeeded.
	if (!payIngots(account, offer.price * count)) return NO_INGOTS;
	add(bought, offer.id, count);
	grant(account, rewardString(goodsOf(offer.item), count));
	// Null stands for success so that callers can put their own answer behind ?? and pass a
	// refusal on unchanged.
	return null;
}

// ---- the flash sale: the table's sales, one after the other

function occurrenceOf({ run }: Run): number {
	// The distinct times of the table, in its order, are gone through in a circle. With three of
	// them run 7 takes index 1, the second, and run 9 starts over with the first. An empty table
	// gives 0.
	const times = [...new Set(DataManager.getBaseActivityGroupBuyDescById.all().map(({ time }) => int(time)))];
	return times[run % times.length] ?? 0;
}

beforeRecord((account) => {
	// Set anew before each record, so the flag follows the calendar and needs no step to clear it
	// when the sale ends.
	account.role.roleinfo.isgroupopen = running(FLASH_SALE, account) ? 1 : 0;
});

handle(MSG_ID_FLASH_SALES, (account) => {
	const run = running(FLASH_SALE, account);
	if (!run) return OVER;
	return {
		starttime: run.start,
		endtime: run.end - 1,
		paypoint: pointsOf(account, run),
		activitycount: occurrenceOf(run),
		groupbuy: listed(Object.entries(boughtIn(account, "flash sale", run))),
	};
});

handle(MSG_ID_FLASH_SALES_BUY, (account, { groupid: id = 0 }) => {
	const run = running(FLASH_SALE, account);
	if (!run) return OVER;
	// The id is looked for only among the tiers of the sale now running. Goods of another sale in
	// the table are refused, although their row exists.
	const tier = getGroupInfo(occurrenceOf(run)).find(({ str }) => entries(str).includes(String(id)));
	const row = DataManager.getBaseActivityGroupBuyById(id);
	if (!tier || !row) return REFUSED;
	// The tier must be open at the moment of buying, whatever the client displayed.
	if (pointsOf(account, run) < int(tier.limit)) return TIER_CLOSED;
	const bought = boughtIn(account, "flash sale", run);
	const [price, limit, viplimit] = [int(row.currentcost), int(row.numlimit), int(row.viplimit)];
	const refusal = sell(account, { id, item: row.rewardstr, price, limit, viplimit }, bought);
	// sell has added to this same tally, so the answer already contains the new purchase.
	return refusal ?? { groupbuy: listed(Object.entries(bought)) };
});

// ---- the group buy

/** `off`: of the usual price, in percent. */
function reduced(item: string, off: number) {
	// The original price is for the full count in the item text. At 250 ingots and 40 percent off
	// the price is 250 * 60 / 100 = 150; fractions are rounded, so 99 at 20 percent off costs 79.
	const original = usualPrice(goodsOf(item));
	return { item, off, original, price: Math.round((original * (100 - off)) / 100) };
}

/**
 * Each row holds the recharge that opens it, the goods, the percent off, the limit for a run and
 * the lowest VIP level. Its position becomes its id, so moving rows during a run would attach
 * purchases already counted to other goods.
 */
const GROUP_GOODS = [
	[0, "4,70003,2;", 40, 2, 0],
	[0, "4,70018,30;", 30, 2, 0],
	[0, "4,70039,5;", 30, 3, 1],
	[300, "4,70026,1;", 40, 2, 0],
	[300, "4,70017,100;", 40, 3, 0],
	[300, "4,70014,30;", 40, 3, 2],
	[1280, "4,70021,2;", 50, 3, 0],
	[1280, "4,70012,150;", 50, 2, 0],
	[1280, "4,70084,1;", 50, 1, 4],
	[3280, "4,70018,300;", 60, 2, 0],
	[3280, "4,70033,1;", 60, 1, 0],
	[3280, "4,70030,1;", 60, 1, 6],
] as const;

/**
 * Ids start with 1. The result has all the fields of an offer and the tier besides, so a found
 * entry can go to sell as it is.
 */
export const groupGoods = () =>
	GROUP_GOODS.map(([tier, item, off, limit, viplimit], i) => ({
		id: i + 1,
		tier,
		limit,
		viplimit,
		...reduced(item, off),
	}));

handle(MSG_ID_GET_NEWGROUPON_INFO, (account) => {
	const run = running(GROUP_BUY, account);
	if (!run) return { state: 0 };
	const bought = boughtIn(account, "group buy", run);
	const goods = groupGoods();
	// Rows are gathered under the recharge that opens them, so the client receives one list for
	// each tier.
	const tiers: Record<number, object[]> = {};
	for (const { id, tier, item, off, price, original, limit, viplimit } of goods) {
		const condition = `${off}% off`;
		const row = { shopid: id, buycount: limit, item, discount: price, original, condition, viplimit };
		tiers[tier] = [...(tiers[tier] ?? []), row];
	}
	// Goods not bought yet give an empty list, which flatMap leaves out; only real purchases are
	// told.
	const purchases = goods.flatMap(({ id, tier }) =>
		bought[id] ? { amount: tier, shopId: id, count: bought[id] } : [],
	);
	const groupbuy = {
		activityId: run.run,
		startime: run.start,
		endtime: run.end - 1,
		describe: "The more ingots you recharge, the better. No month cards.",
		amount: pointsOf(account, run),
		groupBuyInfo: JSON.stringify(tiers),
		roleGroupBuyInfo: JSON.stringify({ [run.run]: purchases }),
	};
	return { state: 1, groupbuy };
});

handle(MSG_ID_BUY_NEWGROUPON_ITEM, (account, { shopInfo }) => {
	// The text carries run, tier and id: "12,300,4" asks for the fourth row in run 12.
	const [activityId, tier, id] = entries(shopInfo, ",").map(int);
	const run = running(GROUP_BUY, account);
	// Comparing the run keeps a window left open since an earlier group buy from buying in the
	// present one.
	if (!run || run.run !== activityId) return OVER;
	// Id and tier must belong together. The tier from the message only helps to find the row; the
	// points are compared with the row's own.
	const offer = groupGoods().find((one) => one.id === id && one.tier === tier);
	if (!offer) return REFUSED;
	if (pointsOf(account, run) < offer.tier) return TIER_CLOSED;
	return sell(account, offer, boughtIn(account, "group buy", run)) ?? {};
});

// ---- the new shop: its limits begin anew every day

const SHOP_OFF = 20;
/**
 * Each row holds the goods, the limit for a day and the lowest VIP level; here too the position
 * gives the id.
 */
const SHOP_GOODS = [
	["4,70018,10;", 5, 0],
	["4,70017,20;", 5, 0],
	["4,70012,20;", 5, 0],
	["4,70015,5;", 4, 1],
	["4,70021,1;", 3, 3],
	["4,70084,1;", 1, 5],
] as const;

export const shopGoods = (): Offer[] =>
	SHOP_GOODS.map(([item, limit, viplimit], i) => {
		const { price } = reduced(item, SHOP_OFF);
		return { id: i + 1, item, price, limit, viplimit };
	});

/**
 * The number of the day stands in for that of a run, so a new day finds an empty tally and nothing
 * has to be reset.
 */
const boughtToday = (account: Account): Tally => boughtIn(account, "new shop", { run: dayOf(clock.now()) });

handle(MSG_ID_GET_NEWSHOP_INFO, (account) => {
	const run = running(NEW_SHOP, account);
	if (!run) return { state: 0, shopinfo: [] };
	// The rest of the offer, which is item, price and VIP level, goes out under its own names;
	// only id and limit are renamed for the client.
	const shopinfo = shopGoods().map(({ id, limit, ...told }) => {
		return { ...told, shopId: id, buycount: limit, roleBuyCount: boughtToday(account)[id] ?? 0 };
	});
	return { state: 1, startime: run.start, endtime: run.end - 1, shopinfo };
});

handle(MSG_ID_BUY_NEWSHOP_ITEM, (account, { buyShop }) => {
	// The text is "id,count". A count left out becomes 0 and is refused below.
	const [id, count = 0] = entries(buyShop, ",").map(int);
	if (!running(NEW_SHOP, account)) return OVER;
	const offer = shopGoods().find((one) => one.id === id);
	if (!offer) return NO_SUCH_GOODS;
	// Written as a negation so that a count that isn't a number is refused too: NaN < 1 would be
	// false and let it through.
	if (!(count >= 1)) return REFUSED;
	// Price and goods are both multiplied by the count. The other code for a full tally tells the
	// player that the limit is only today's.
	return sell(account, offer, boughtToday(account), count, SOLD_OUT_TODAY) ?? {};
});
