/** The economy closes: the tables and the server's prize lists, held against each other and against "where to get it". */

import { beforeEach, expect, test } from "vitest";
import { GETREWARDS_TYPE, ITEM_TYPE, ITEMUSED_TYPE, type ItemType } from "#cfg/item-type";
import { reward } from "#cfg/references";
import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { whereToGet } from "#model/details/get-path";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { TankManager } from "#model/tank/tank-manager";
import { DAILY_TASK } from "#msg/tasks";
import { featuresAround, openingLevelOf } from "#ui/level-up/features";
import { accountOf, withPlayer } from "../server/accounts";
import { did } from "../server/deeds";
import "../server/game";
import { type Good, goodsOf } from "../server/goods";
import { handlers } from "../server/handlers";
import { usualPrice } from "../server/usual-price";
import { COSTS, EVENT_COSTS } from "./support/economy/costs";
import { DRAWS } from "./support/economy/draws";
import { column, currency, good, item, keyOf, levelOf, nameOf, rows } from "./support/economy/goods";
import { type Place, PRIZES, WAY } from "./support/economy/prizes";
import { BOXES, BUYING, MAKING, TRADES, type Trade } from "./support/economy/trades";

/** These goods, and all that the trades lead to from them. */
function reachable(goods: readonly Good[], trades: readonly Trade[]): Set<string> {
	// Only keys are held, no amounts: a trade counts as open once each thing that it asks for has
	// been met, however many it takes.
	const held = new Set(goods.map(keyOf));
	// Passes go on until one adds nothing, so the order of the trades changes only how many passes
	// it takes. With no goods at the start the loop never runs, and even a trade that asks for
	// nothing adds none.
	for (let before = 0; held.size > before; ) {
		before = held.size;
		// What is paid stays in the set, since the question is what can ever be had and not what
		// is left over.
		for (const { pays, gives } of trades)
			if (pays.every((one) => held.has(keyOf(one)))) for (const one of gives) held.add(keyOf(one));
	}
	return held;
}

/**
 * Flattens what each place gives and leaves out what a trade asks for. A caller for whom the price
 * matters hands the trades to `reachable`.
 */
const givenAt = (places: readonly { gives: Good[] }[]): Good[] => places.flatMap(({ gives }) => gives);
/**
 * Gives names rather than keys, each once, so that a failing test can be read. An empty list means
 * that all the goods are held.
 */
const lacking = (goods: readonly Good[], held: Set<string>): string[] => [
	...new Set(goods.filter((one) => !held.has(keyOf(one))).map(nameOf)),
];

/** Without money, and on any day. */
function withinReachAt(level: number): Set<string> {
	// A place without a level counts as closed here, whatever the player's level. So a thing that
	// only such places give is reported as lacking at each level.
	const isOpen = (place: Place): boolean => place.level !== undefined && place.level <= level;
	return reachable(givenAt(PRIZES.filter(isOpen)), TRADES.filter(isOpen));
}

test("prizes and wares are things that exist", () => {
	// The amount is set to 1 for the check, so this proves that kind and id exist and says nothing
	// about how many are given.
	const faults = [...PRIZES, ...TRADES].flatMap(({ name, gives }) =>
		gives.flatMap(({ kind, id }) => reward(`${kind},${id},1`, {})).map((fault) => `${name}: ${fault}`),
	);
	expect(faults).toEqual([]);
});

test.each(COSTS)(
	"what %s costs has a source: the first step from the level at which it opens",
	(_, feature, atFirst, later) => {
		// The first step must be payable at the very level at which the feature opens; a source
		// that opens one level later is too late.
		expect(lacking(atFirst, withinReachAt(levelOf(feature)))).toEqual([]);
		// Later steps may wait until the level of YIZUTANXIAN, whichever feature they belong to.
		expect(lacking(later, withinReachAt(levelOf(LEVELLIMIT_TYPE.YIZUTANXIAN)))).toEqual([]);
	},
);

test("whatever a shop or an event asks for has a source", () => {
	// Unlike the costs above, these are held against all prizes and trades without a look at
	// levels, so places without a level count as sources too.
	const prices = [...BUYING.flatMap(({ pays }) => pays), ...EVENT_COSTS];
	expect(lacking(prices, reachable(givenAt(PRIZES), TRADES))).toEqual([]);
});

// ---- "where to get it"

const { TANK, TANK_PIECE, EQUIP, EQUIP_PIECE, TREASURE, TREASURE_PIECE, AWAKE_ITEM, RUNE, RUNE_PIECE } = ITEM_TYPE;

/**
 * Takes what is given along a way without asking whether its price can be paid. A place that names
 * several ways appears under each of them.
 */
const along = (way: number): Good[] => givenAt([...PRIZES, ...TRADES].filter(({ ways }) => ways.includes(way)));
/**
 * Each way comes as a row whose first cell is its number; the rest of the row is not compared
 * here.
 */
const waysTo = ({ kind, id }: Good): number[] => whereToGet(kind as ItemType, id).ways.map((way) => int(way?.[0]));

const heroFragments = rows("tank_chip").map(({ tchipid }) => good(TANK_PIECE, tchipid));
const equipFragments = rows("equip_chip").map(({ chipid }) => good(EQUIP_PIECE, chipid));
const awakeItems = rows("awake_equip").map(({ itemid }) => good(AWAKE_ITEM, itemid));
const runeFragments = rows("rune_chip").map(({ id }) => good(RUNE_PIECE, id));

/**
 * Worked out once, when the module loads, from all prizes and trades at any level. It serves to
 * leave out treasure pieces that nobody can come by.
 */
const seen = reachable(givenAt(PRIZES), TRADES);
/**
 * These are the things that the button is asked about. A row added here is held against two tests:
 * that no way misleads, and that what comes every day has a way.
 */
const things = [
	...rows("item").map(({ itemid }) => item(itemid)),
	...rows("TankInfo").map(({ TankId }) => good(TANK, TankId)),
	// The first cities bring the plainest equipment once: its way leads to better.
	...rows("EquipInfo").flatMap(({ EquipID, EquipQuality }) => (int(EquipQuality) > 2 ? good(EQUIP, EquipID) : [])),
	...rows("TreasureInfo").map(({ TreasureID }) => good(TREASURE, TreasureID)),
	...rows("rune").map(({ id }) => good(RUNE, id)),
	...rows("fashion_equip_value").map(({ id }) => good(ITEM_TYPE.FASHION, id)),
	...[heroFragments, equipFragments, awakeItems, runeFragments].flat(),
	// Treasures that are food come whole: nobody meets their pieces.
	...rows("treasure_chip")
		.map(({ id }) => good(TREASURE_PIECE, id))
		.filter((piece) => seen.has(keyOf(piece))),
];

/**
 * The order of the rows counts: a city's index is the number of cities that lie behind the player.
 */
const road = rows("CityInformation");
/**
 * Writes to the shared DataManager, so a test that moves the player changes it for those after it.
 * That is why he is put back to the first city before each test.
 */
const standAt = (place: number): void => {
	DataManager.roleBaseInfo.guajicity = int(road[place]?.cityid);
};
beforeEach(() => standAt(0));

/** What the road gives from here on: nobody goes back. */
const ahead = (place: number): Record<number, Good[]> => ({
	[WAY.ROAD]: [...road.slice(place).flatMap((city) => goodsOf(city.probabilitygoods)), ...column("duplicate", "drop")],
	[WAY.SWEEP]: goodsOf(road[place]?.probabilityitems ?? ""),
});

test.each([0, 6, 7, 21, road.length - 1])(
	"with %i cities behind him, every way gives a player the thing, a box with it, or what it is made of",
	(place) => {
		standAt(place);
		// At place 7 the road gives the goods of the cities from index 7 on, with the drop column
		// added, while the sweep gives only those of the city at index 7. Other ways fall back to
		// `along`.
		const here = ahead(place);
		// Coins are added to each way, so that making a thing from its pieces does not fail for
		// want of them. Only the MAKING trades are followed: what can merely be bought with the
		// goods of a way does not count as found there.
		const given = new Map<number, Set<string>>(
			Object.values(WAY).map((way) => [
				way,
				reachable([...(here[way] ?? along(way)), currency(ITEM_TYPE.COIN)], MAKING),
			]),
		);
		const wrong = things.flatMap((thing) => {
			// A way that WAY does not list has no set, and so counts as misleading. A thing
			// without ways passes here; the next test looks after those that come every day.
			const misleading = waysTo(thing).filter((way) => !given.get(way)?.has(keyOf(thing)));
			return misleading.length > 0 ? `${nameOf(thing)} at ${misleading}` : [];
		});
		expect(wrong).toEqual([]);
	},
);

test("whatever comes every day has a way to it", () => {
	// The counterpart of the test before: there each named way must be true, here at least one
	// must be named. Whether that one is right is not asked again.
	const daily = withinReachAt(levelOf(LEVELLIMIT_TYPE.YIZUTANXIAN));
	expect(things.filter((thing) => daily.has(keyOf(thing)) && waysTo(thing).length === 0).map(nameOf)).toEqual([]);
});

test.each([
	["hero fragments", heroFragments],
	["equipment fragments", equipFragments],
	["awakening items", awakeItems],
	["rune fragments", runeFragments],
	["the pills of both awakenings", [item(70009), item(70199)]],
])("%s name all the everyday places that give them", (_, things) => {
	// `things` in this test is the list of its own row and hides the longer one above. Inside the
	// filter `ways` likewise means those of the place.
	const ways = [WAY.ROAD, WAY.DUNGEONS, WAY.RECRUITMENT, WAY.TASKS, WAY.HERO_SHOP, WAY.ROLL_CALL];
	const unnamed = ways.flatMap((way) => {
		// Needs a level other than 0, so places without a level are left out.
		const places = [...PRIZES, ...TRADES].filter(({ ways, level }) => level && ways.includes(way));
		// Boxes are opened, but nothing is made or bought from what they hold: the way has to give
		// the thing itself or a box with it.
		const given = reachable(givenAt(places), BOXES);
		const forgotten = things.filter((thing) => given.has(keyOf(thing)) && !waysTo(thing).includes(way));
		return forgotten.map((thing) => `${nameOf(thing)} at ${way}`);
	});
	expect(unnamed).toEqual([]);
});

test("the bag's button leads to where the item is spent", () => {
	// Maps an item's key to the features that take it. An item may be spent at several, and a
	// button to one of them is enough.
	const spentAt = new Map<string, number[]>();
	for (const [, feature, atFirst, later] of COSTS)
		for (const one of [...atFirst, ...later].map(keyOf)) spentAt.set(one, [...(spentAt.get(one) ?? []), feature]);
	const wrong = rows("item").flatMap(({ itemid, itemName, funtionType, tiaozhuan }) => {
		const features = spentAt.get(keyOf(item(itemid)));
		const jump = DataManager.getBaseJumpById(tiaozhuan);
		// Passed over are items that are used straight from the bag, those that no listed cost
		// asks for, and those whose `tiaozhuan` leads to no row.
		if (int(funtionType) === ITEMUSED_TYPE.CANUSE || !features || !jump) return [];
		// Recruitment is open from the start.
		return int(jump.lv) === 0 || features.includes(int(jump.lv)) ? [] : `${itemName}: ${jump.name}`;
	});
	expect(wrong).toEqual([]);
});

// ---- no profit

/**
 * Looks for a worth of each thing at which no trade gives more than it takes; where there is one, no chain of trades can
 * end with more than it began with. A price is worth at least what it buys, so its worth is raised until that holds. In
 * a round that yields a profit this never ends: the trades that still gain are given.
 */
function gainful(trades: readonly Trade[]): string[] {
	// Holds only worths that have been raised; everything else counts as 1. Since worths only
	// rise, a price once raised never falls back.
	const worth = new Map<string, number>();
	const worthOf = (one: Good): number => worth.get(keyOf(one)) ?? 1;
	const sum = (goods: readonly Good[]): number => goods.reduce((all, one) => all + worthOf(one) * one.count, 0);
	// Answers whether the trade still gained, and as a side effect raises the worth of its first
	// price by just enough to make up for it. Later trades in the same pass already see the new
	// worth.
	function balance({ pays, gives }: Trade): boolean {
		const [price] = pays;
		const gain = sum(gives) - sum(pays);
		// The tolerance is a share of the price, so that rounding does not keep a balanced trade
		// gaining. A trade that asks for nothing and gives something gains in each pass, and is
		// therefore reported.
		if (gain <= sum(pays) * 1e-6) return false;
		// The whole gain is laid on the first price. If 2 of one thing buy 6 of another and all
		// are worth 1, the gain is 4: the price rises by 4 / 2 to 3, and 2 × 3 equals 6.
		if (price) worth.set(keyOf(price), worthOf(price) + gain / price.count);
		return true;
	}
	let gaining = trades;
	// Each pass goes through all the trades again, not only those that gained: a raised worth can
	// make a trade that gives this thing gain anew. Sixty passes are the bound at which a round
	// counts as endless.
	for (let pass = 0; pass < 60 && gaining.length > 0; pass++) gaining = trades.filter(balance);
	return gaining.map(({ name, pays, gives }) => `${name}: ${pays.map(nameOf)} for ${gives.slice(0, 3).map(nameOf)}`);
}

test("no round of buying, drawing, selling and recycling yields a profit", () => {
	// An offer that can be taken once is no round, however generous it is, so it stays out.
	const repeatable = [...TRADES, ...DRAWS].filter(({ isOnce }) => !isOnce);
	expect(gainful(repeatable)).toEqual([]);

	// Ten of these make a piece that decomposes for fifty.
	const bargain = { name: "", ways: [], pays: [currency(ITEM_TYPE.FAME, 49)], gives: [good(EQUIP_PIECE, 111011, 10)] };
	// A planted round must be found, or the empty list above would prove nothing. It turns 49 into
	// 50, a gain of about two in a hundred each time.
	expect(gainful([...repeatable, bargain])).not.toEqual([]);
	// Only the draws turn this token into souls.
	const token = { ...bargain, pays: [currency(ITEM_TYPE.JIANGHUN)], gives: [item(SENIOR_RECRUIT_TOKEN)] };
	// This second round closes only through a draw, so it would go unnoticed if DRAWS were left
	// out of the list.
	expect(gainful([...repeatable, token])).not.toEqual([]);
});

/** The `leixing` of the sale that is named after its price. */
const HALF_PRICE_SALE = 2;
/**
 * Spread into a sale to mark it. Where the condition before it is false, the spread adds nothing
 * and the sale has no `tenths`.
 */
const HALF = { tenths: 5 };

/**
 * One form for rows of seven tables whose columns have different names, so that the two tests
 * after it need to know none of them. Prices stay as the table has them and go through `int` when
 * compared.
 */
interface Sale {
	/** Table and row. */
	sale: string;
	goods: Good[];
	/** What they are said to cost on other days. */
	usual: string;
	/**
	 * Sales whose price is not above 0 are dropped at the end of the list.
	 */
	now: string;
	/** Of the usual price, when the sale says so. */
	tenths?: number;
}
/**
 * Where the player chooses one of several gifts only the first is priced, as he takes no more than
 * one. Otherwise the end of the slice is undefined and all the gifts are kept.
 */
const giftsOf = (row: ConfigRow<"zeph_activity_discount">): Good[] =>
	goodsOf(row.shangpin).slice(0, int(row.shifouquanbulingqu) === GETREWARDS_TYPE.CHOOSEONE ? 1 : undefined);

// biome-ignore format: a table
const SALES: Sale[] = [
	...rows("activity_groupbuy").map((row) => ({ sale: `activity_groupbuy ${row.id}`, goods: goodsOf(row.rewardstr), usual: row.originalcost, now: row.currentcost })),
	...rows("zeph_activity_discount").map((row) => ({ sale: `zeph_activity_discount ${row.id}`, goods: giftsOf(row), usual: row.yuanjia, now: row.xianjia, ...(int(row.leixing) === HALF_PRICE_SALE && HALF) })),
	...rows("guidlimitgoods").map((row) => ({ sale: `guidlimitgoods ${row.id}`, goods: [good(row.type, row.goodsid, row.num)], usual: row.price, now: row.discountprice, tenths: int(row.discount) })),
	...rows("zeph_activity_vipspree").map((row) => ({ sale: `zeph_activity_vipspree ${row.id}`, goods: goodsOf(row.jiangli), usual: row.yuanjia, now: row.xianjia, ...HALF })),
	...rows("shop_gift").map((row) => ({ sale: `shop_gift ${row.id}`, goods: [item(row.itemid)], usual: row.startprice, now: row.endprice })),
	...rows("zeph_activity_login").map((row) => ({ sale: `zeph_activity_login ${row.id}`, goods: goodsOf(row.banjiangqianggou), usual: row.qianggouyuanjia, now: row.qianggouxianjia, ...HALF })),
	...rows("towerlevelshop").map((row) => ({ sale: `towerlevelshop ${row.id}`, goods: [good(row.type, row.goodsid, row.goodsnum)], usual: row.prices, now: row.disCount })),
].filter(({ now }) => int(now) > 0);

test("what a sale calls the usual price is what its goods cost on any other day", () => {
	const wrong = SALES.filter(({ goods, usual }) => usualPrice(goods) !== int(usual));
	expect(
		wrong.map(({ sale, goods, usual }) => `${sale}: ${goods.map(nameOf)} for ${usual}, not ${usualPrice(goods)}`),
	).toEqual([]);
});

test("what is sold at half price, or at so many tenths, costs just that", () => {
	// Multiplied out instead of divided, so nothing is rounded: 300 at 5 tenths must cost 150, as
	// 300 × 5 = 150 × 10. Sales without `tenths`, or with 0, are passed over.
	expect(SALES.filter(({ usual, now, tenths }) => tenths && int(usual) * tenths !== int(now) * 10)).toEqual([]);
});

test("no offer outside the mall takes as many ingots as its goods usually cost, nor more than half beside another price", () => {
	const dear = BUYING.filter(({ ways }) => !ways.includes(WAY.GOODS)).flatMap(({ name, pays, gives }) => {
		// Is 0 when the offer asks for no ingots, and such an offer always passes.
		const asked = pays.find(({ kind }) => kind === ITEM_TYPE.YUANBAO)?.count ?? 0;
		// For goods that usually cost 100, a price in ingots alone may be 99 but not 100; beside
		// another price it may be 50 but not 51. The negated comparison also lets the latter pass
		// if the usual price is undefined.
		const usual = usualPrice(gives);
		// Some uniforms are for sale nowhere else: they have no usual price.
		const isFair = asked === 0 || (pays.length > 1 ? !(asked * 2 > usual) : asked < usual);
		return isFair ? [] : `${name}: ${gives.map(nameOf)} for ${asked}, usually ${usual}`;
	});
	expect(dear).toEqual([]);
});

test("an exchange gives the one thing that it shows", () => {
	// One price other than ingots is enough to make an exchange, even if ingots are asked for
	// beside it.
	const isExchange = ({ pays }: Trade): boolean => pays.some(({ kind }) => kind !== ITEM_TYPE.YUANBAO);
	expect(BUYING.filter((one) => isExchange(one) && one.gives.length !== 1).map(({ name }) => name)).toEqual([]);
});

test("every amount that buys ingots has its gift in each festival", () => {
	const TIER = 1;
	const amounts = rows("pay").flatMap(({ leixing, RMB }) => (int(leixing) === TIER ? RMB : []));
	// The lists are compared in the order of the rows, so an amount that is missing, doubled or
	// out of place fails, and the key names the table.
	expect({
		soul_pay: rows("soul_pay").map(({ paynum }) => paynum),
		activity_elevenpay: rows("activity_elevenpay").map(({ paymoney }) => paymoney),
		holiday_pay: rows("holiday_pay").map(({ paynum }) => paynum),
	}).toEqual({ soul_pay: amounts, activity_elevenpay: amounts, holiday_pay: amounts });
});

// ---- levels

test("the player's bar is full when his next level comes", () => {
	expect(rows("UpgradeInfo").filter(({ Lead, roleexp }) => Lead !== roleexp)).toEqual([]);
});

// ---- what opens

/** Rows that lead to a place; the others list an item's ways. */
const places = rows("jump").filter(({ lv, img }) => int(lv) > 0 && img.includes("/"));
/**
 * The first row belongs to the rise to level 2, hence i + 2, and below the row is fetched by level
 * - 1.
 */
const levels = rows("levelup").map((_, i) => i + 2);

test("a rise in level tells of every place that it opens, and of no other", () => {
	// Several jumps may share one guard, which then counts once; missing rows and zeros fall out.
	// The sort is by text, so 10 stands before 9, which does no harm as both sides are sorted
	// alike.
	const guardsOf = (jumps: string[]): number[] =>
		[...new Set(jumps.map((id) => int(DataManager.getBaseJumpById(id)?.lv)))].filter(Boolean).sort();
	const wrong = levels.flatMap((level) => {
		const { kaifangA = "", kaifangB = "", kaifangC = "" } = DataManager.getBaseLevelUpById(level - 1) ?? {};
		const told = guardsOf([kaifangA, kaifangB, kaifangC]);
		// Here `lv` is the number of a feature, not a level; `levelOf` gives the level at which it
		// opens.
		const opened = guardsOf(places.filter(({ lv }) => levelOf(lv) === level).map(({ id }) => id));
		return String(told) === String(opened) ? [] : { level, told, opened };
	});
	expect(wrong).toEqual([]);
});

// Each row has the new level, the one before it, and the opening levels of the three features
// shown. From 7 to 8 these are the two that open at 8 and the next one, at 10.
test.each([
	["what this level opens, and the next to come", 8, 7, [8, 8, 10]],
	["what opened on the way before what is still closed", 11, 8, [10, 12, 12]],
	["the weightiest of many, the latest first", 17, 11, [14, 15, 16]],
	["at the end the latest that came", 90, 89, [65, 70, 80]],
])("a level-up tells %s", (_, level, former, opening) => {
	expect(featuresAround(level, former).map(openingLevelOf)).toEqual(opening);
});

test("a day's bundle holds all that the first step of awakening asks for", () => {
	const account = accountOf("awakener");
	const { role, uid } = account;
	Object.assign(role.roleinfo, { level: 50, coin: 20_000 });
	Object.assign(role.roletank[0] ?? {}, { tankLevel: 50 });
	// The order counts: the ten fights are on record before the task is claimed, and the item is
	// used only after that.
	did(account, "idleFight", 10);
	handlers.get(1902)?.({ uid, tasktype: DAILY_TASK, taskid: 4200 });
	handlers.get(1504)?.({ uid, itemid: 72420, itemnum: 1 });
	// Asked within `withPlayer`, for this account and its own tank. Only a plain false fails.
	expect(withPlayer(account, () => TankManager.isCanOneKeyAwake(role.roleinfo.tankSeqid))).not.toBe(false);
});
