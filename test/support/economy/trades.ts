/** Every way to give one thing for another: shops, boxes, composing, selling and recycling. */
import { GIFTBAGOPEN_TYPE, ITEM_IDS, ITEM_TYPE, REWARD_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int, type RowId, type TableName, table } from "#cfg/table";
import { BROKEN_SPIRIT } from "#model/eight-battle/board";
import { spiritOf } from "#model/eight-battle/eight-battle-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { LEVELLIMIT_TYPE as OPENS } from "#model/function-open-manager";
import { PropsManager, SELLCONDITION_TYPE } from "#model/mall/props-manager";
import { salePrice } from "#model/record/gear-rules";
import { ShopManager } from "#model/shops/shop-manager";
import { BEST_TO_MELT, chancesOf, RESULT_QUALITIES } from "#model/smelt/crucible";
import { PRICE as BOARD, CELLS } from "#model/smelt/prize-ring";
import { TankManager } from "#model/tank/tank-manager";
import { offerFor } from "#model/tank/worth";
import { groupGoods, shopGoods } from "../../../server/features/sales";
import { stockOf } from "../../../server/features/shops-rotating";
import * as ring from "../../../server/features/smelt-dice";
import { PERCENTS, WARES } from "../../../server/features/terrace-shop";
import { type Good, goodsOf } from "../../../server/goods";
import { currency, good, ingots, item, levelOf, rows } from "./goods";
import { type Place, WAY } from "./prizes";

/**
 * One direction of an exchange: handing over all of `pays` yields all of `gives`. The place's own
 * fields lie flat beside them, so a trade also tells where it happens.
 */
export interface Trade extends Place {
	pays: Good[];
	/** Where chance decides, what it gives on average. */
	gives: Good[];
	/**
	 * Set for the rows of `achieve_reward` and `shop_gift`; other trades leave the field out
	 * rather than say false.
	 */
	isOnce?: boolean;
}

const { TANK, TANK_PIECE, EQUIP, EQUIP_PIECE, TREASURE, TREASURE_PIECE, RUNE, RUNE_PIECE, AWAKE_ITEM } = ITEM_TYPE;
/**
 * These go through `currency`, with an amount alone, while the kinds above go through `good`,
 * which also takes an id.
 */
const { COIN, JIANGHUN, SHENHUN, FAME, RONGLIANZHI } = ITEM_TYPE;
const { REBEL_ARMY, ARENA, EXPED1, EXPED2, EXPED3, GROUP, CSA, TACTICAL } = ShopManager.SHOP_TYPE;

type Goods = Good | Good[] | string;
/**
 * Wrapping and then flattening by one level lets a single good and a list end alike, as a new
 * list.
 */
const listOf = (goods: Goods): Good[] => (typeof goods === "string" ? goodsOf(goods) : [goods].flat());
const trade = (place: Place, pays: Goods, gives: Goods): Trade => ({
	...place,
	pays: listOf(pays),
	gives: listOf(gives),
});
const at = (name: string, feature: RowId, ...ways: number[]): Place => ({ name, ways, level: levelOf(feature) });
/**
 * Unlike `at`, this leaves `level` out altogether, for places that aren't tied to a feature.
 */
const during = (name: string, ...ways: number[]): Place => ({ name, ways });
/** What the rows of a table sell. Each trade names its row. */
const offers = <T extends TableName>(name: T, offer: (row: ConfigRow<T>) => Trade): Trade[] =>
	rows(name).map((row, i) => {
		// The index has to match the table's list of ids, so `offer` gets the unfiltered rows.
		// Whoever wants fewer filters the result, as the weekly packs do; filtering earlier would
		// shift the ids. Row 7 of the discounts is named "the discounts (zeph_activity_discount
		// 7)".
		const one = offer(row);
		return { ...one, name: `${one.name} (${name} ${table(name).rows.ids[i]})` };
	});
/**
 * Makes new goods and leaves the given ones alone. Counts may become fractions, since they stand
 * for averages: 3 at a factor of 0.5 is 1.5.
 */
const times = (goods: Good[], factor: number): Good[] => goods.map((one) => ({ ...one, count: one.count * factor }));

// ---- buying

const TOWER_SHOP = at("the tower shop", OPENS.TOWER, WAY.TOWER_SHOP, WAY.TRIALS);
/**
 * Used for three sources: one type of `exchange_shop`, the rows of `achieve_reward` that `REWARDS`
 * doesn't know, and all of `guidlimitgoods`.
 */
const GUILD_SHOP = at("the guild shop", OPENS.JUNTUAN, WAY.GUILD_SHOP);
const CROSS_SHOP = at("the cross-server shop", OPENS.CROSSSERVERARENA, WAY.CROSS_ARENA, WAY.TRIALS);
/**
 * By the `shoptype` of `exchange_shop`. The lookup is cast to `Place`, so the type check won't
 * notice a type without an entry: its trades would have no ways and a name that begins with
 * "undefined". Add an entry here along with a new type.
 */
const EXCHANGES: Record<number, Place> = {
	// No door leads into this one, nor into the awakening shop.
	[REBEL_ARMY]: during("the rebels' shop"),
	[ARENA]: at("the prestige shop", OPENS.ARENA, WAY.PRESTIGE_SHOP, WAY.TRIALS),
	[EXPED1]: TOWER_SHOP,
	[EXPED2]: TOWER_SHOP,
	[EXPED3]: TOWER_SHOP,
	[GROUP]: GUILD_SHOP,
	[CSA]: CROSS_SHOP,
	[TACTICAL]: at("the gem shop", OPENS.EIGHTBATTLE, WAY.EIGHT_FORMATIONS),
};
/**
 * By the `type` of `achieve_reward`. The keys come from two enumerations, so their numbers must
 * stay distinct. A type that isn't listed falls back to the guild shop.
 */
const REWARDS: Record<number, Place> = {
	[REWARD_TYPE.ARENA_REWARD]: at("the arena's rewards", OPENS.ARENA, WAY.ARENA_REWARDS, WAY.TRIALS),
	[REWARD_TYPE.TOWER_REWARD]: at("the star rewards", OPENS.TOWER, WAY.STAR_REWARDS, WAY.TRIALS),
	[CSA]: CROSS_SHOP,
};

/**
 * Built without `offers`, so these trades are all called "the mall", with no row id.
 */
const mall = rows("item_shop").map(({ type, shopid, limit, value }) => {
	// `value` is a level only under the level condition: with that, a value of 30 means level 30.
	// Under another condition it is ignored, and the level of the tower counts.
	const level = int(limit) === SELLCONDITION_TYPE.LEVEL ? int(value) : levelOf(OPENS.TOWER);
	const place = { name: "the mall", ways: [WAY.GOODS, WAY.MALL], level };
	return trade(place, ingots(PropsManager.getPropPrice(shopid, 1)), good(type, shopid));
});

// biome-ignore format: a table
export const BUYING: Trade[] = [
	...mall,
	...offers("exchange_shop", (row) => trade(EXCHANGES[int(row.shoptype)] as Place, `${row.cost1};${row.cost2}`, good(row.type, row.shopid, row.num))),
	...offers("achieve_reward", (row) => ({ ...trade(REWARDS[int(row.type)] ?? GUILD_SHOP, row.price, row.rewardinfo), isOnce: true })),
	...offers("shop_gift", (row) => ({ ...trade(during("the gift bags", WAY.MALL), ingots(row.endprice), item(row.itemid)), isOnce: true })),
	...stockOf(1).map(([ware, price]) => trade(at("the hero shop", OPENS.TANKSHOP, WAY.HERO_SHOP), currency(JIANGHUN, price), ware)),
	...stockOf(2).map(([ware, price]) => trade(during("the awakening shop"), currency(SHENHUN, price), ware)),
	...offers("guidlimitgoods", (row) => trade(GUILD_SHOP, ingots(row.discountprice), good(row.type, row.goodsid, row.num))),
	...offers("towerlevelshop", (row) => trade(at("the tower's bargains", OPENS.TOWER, WAY.TOWER, WAY.TRIALS), ingots(row.disCount), good(row.type, row.goodsid, row.goodsnum))),
	...offers("zheng_zhan_shop", (row) => trade(at("the seal shop", OPENS.ZHENGZHAN, WAY.FOUR_DIRECTIONS, WAY.TRIALS), row.item, row.award)),
	...offers("serverbattle_exchange", (row) => trade(at("the hegemony's shop", OPENS.KUAFUZHENGBA, WAY.TRIALS), row.costitem, row.gainreward)),
	...WARES.map(([id, count]) => trade(at("the terrace's shop", OPENS.TONGQUETAI, WAY.TRIALS), ingots((PropsManager.getPropPrice(id, 1) * count * Math.min(...PERCENTS)) / 100), item(id, count))),
	...offers("vipshop", (row) => trade(during("the member shop", WAY.MEMBER_SHOP), row.coststr, row.rewardstr)),
	...offers("holiday_exchange", (row) => trade(during("double twelve", WAY.FESTIVALS), row.item, row.reward)),
	...offers("zeph_activity_exchange", (row) => trade(during("the spring festival", WAY.FESTIVALS), row.xiaohao, row.duihuan)),
	...offers("soul_exchange", (row) => trade(during("the soul gathering", WAY.FESTIVALS), row.costitem, row.gainreward)),
	...offers("zeph_activity_discount", (row) => trade(during("the discounts"), ingots(row.xianjia), row.shangpin)),
	...offers("zeph_activity_vipspree", (row) => trade(during("the weekly packs"), ingots(row.xianjia), row.jiangli)).filter(({ pays: [price] }) => price?.count),
	...offers("activity_groupbuy", (row) => trade(during("the flash sale"), ingots(row.currentcost), row.rewardstr)),
	...[...groupGoods(), ...shopGoods()].map((offer) => trade(during("the sales"), ingots(offer.price), offer.item)),
];

// ---- opening and composing: that needs no place

const BAG = at("the bag", 0);

/**
 * A row may become several trades, one or none, hence `flatMap`.
 */
export const BOXES = rows("item").flatMap(({ itemid, itemType, reward }) => {
	const gifts = goodsOf(reward);
	// The player picks one gift, so each gift is a trade of its own that costs the whole box:
	// three gifts make three trades.
	if (int(itemType) === GIFTBAGOPEN_TYPE.CHOOSE) return gifts.map((gift) => trade(BAG, item(itemid), gift));
	// A random box gives one of its gifts, each equally likely. Of four gifts, one of 10 pieces
	// counts as 10 × 1/4 = 2.5. Other boxes give everything, at a share of 1.
	const share = int(itemType) === GIFTBAGOPEN_TYPE.RANDOMBOX ? 1 / gifts.length : 1;
	// Items without a reward drop out here, before the share, which may be 1 / 0 for them, is
	// used.
	return gifts.length > 0 ? trade(BAG, item(itemid), times(gifts, share)) : [];
});

/**
 * A part reads "id,count". The id is taken from the whole part, which relies on `int` stopping at
 * the comma.
 */
const partsOf = (material: string): Good[] =>
	entries(material).map((part) => good(AWAKE_ITEM, int(part), part.split(",")[1]));

// biome-ignore format: a table
export const MAKING: Trade[] = [
	...BOXES,
	...rows("tank_chip").map((row) => trade(BAG, good(TANK_PIECE, row.tchipid, row.neednum), good(TANK, row.tankid))),
	...rows("equip_chip").map((row) => trade(BAG, good(EQUIP_PIECE, row.chipid, row.neednum), good(EQUIP, row.equipid))),
	...rows("rune_chip").map((row) => trade(BAG, good(RUNE_PIECE, row.id, row.needchip), good(RUNE, row.runeid))),
	...rows("TreasureInfo").map((row) => trade(BAG, entries(row.chip).map((id) => good(TREASURE_PIECE, id)), good(TREASURE, row.TreasureID))),
	...rows("awake_equip").filter((row) => row.material).map((row) => trade(BAG, [...partsOf(row.material), currency(COIN, row.coin)], good(AWAKE_ITEM, row.itemid))),
];

// ---- selling and recycling

const SALE = at("selling", 0, WAY.RECYCLING);
/**
 * The same way as `SALE`, but with the level of another feature. Heroes and equipment therefore
 * stand in `SELLING` twice, with different returns.
 */
const BIN = at("the recycle bin", OPENS.RECYCLE, WAY.RECYCLING);
const FURNACE = at("smelting", OPENS.SMELT, WAY.SMELTING);

/** So many fragments of a quality, all kinds being equally likely. */
function anyFragments(quality: number, count: number): Good[] {
	const kinds = rows("tank_chip").filter((chip) => int(chip.quality) === quality);
	// Spreads the count over the kinds: 2 fragments among 40 kinds are 0.05 of each. A count of 0
	// gives an empty list instead of goods that count nothing, and so does a quality without
	// kinds, with no division by zero.
	return count > 0 ? kinds.map(({ tchipid }) => good(TANK_PIECE, tchipid, count / kinds.length)) : [];
}

/**
 * The average yield of one fragment. The currency's amount is the quality's own number, so quality
 * 3 gives 3. The chances are percentages in the order of `RESULT_QUALITIES`, and the position
 * links the two: 20 percent for a quality of 10 kinds makes 0.2 fragments, or 0.02 of each kind.
 */
const melted = (quality: number): Good[] => [
	currency(RONGLIANZHI, quality),
	...chancesOf([quality]).flatMap((percent, place) => anyFragments(RESULT_QUALITIES[place] ?? 0, percent / 100)),
];

/**
 * What all cells of the board hold together on average; the trade below divides it by `CELLS` for
 * one throw. Each entry of `FRAGMENTS` fills a cell, and the reward strings of `GOODS` share the
 * others equally. With 12 cells, 4 such entries and 16 strings, a string would count 8 / 16 = 0.5
 * on the board, and 0.5 / 12 per throw.
 */
const ringPrizes = [
	...times(ring.GOODS.flatMap(goodsOf), (CELLS - ring.FRAGMENTS.length) / ring.GOODS.length),
	...ring.FRAGMENTS.flatMap(([quality, count]) => anyFragments(quality, count)),
];

// biome-ignore format: a table
const SELLING: Trade[] = [
	...rows("TankInfo").flatMap(({ TankId, TankQuality, Tanktype }) => [
		trade(SALE, good(TANK, TankId), currency(COIN, TankManager.getOfferBaseMoney(TankQuality, Tanktype))),
		trade(BIN, good(TANK, TankId), currency(JIANGHUN, offerFor(TANK, TankQuality, "Soulstone"))),
	]),
	...rows("EquipInfo").flatMap(({ EquipID, EquipQuality }) => [
		trade(SALE, good(EQUIP, EquipID), currency(COIN, salePrice(EQUIP, EquipQuality))),
		trade(BIN, good(EQUIP, EquipID), currency(FAME, offerFor(EQUIP, EquipQuality, "Walmart"))),
	]),
	...rows("TreasureInfo").map((row) => trade(SALE, good(TREASURE, row.TreasureID), currency(COIN, salePrice(TREASURE, row.TreasureQ)))),
	...rows("tank_chip").map((row) => trade(at("selling", 0, WAY.FRAGMENTS), good(TANK_PIECE, row.tchipid), currency(JIANGHUN, TankManager.getSoulOfTankChipSellByQuality(row.quality)))),
	...rows("equip_chip").map((row) => trade(SALE, good(EQUIP_PIECE, row.chipid), currency(FAME, EquipManager.getEquipChipPriceById(row.quality)))),
	...rows("rune").map((row) => trade(SALE, good(RUNE, row.id), item(ITEM_IDS.GODCELL, row.splitget))),
	...rows("rune_chip").map((row) => trade(SALE, good(RUNE_PIECE, row.id), item(ITEM_IDS.GODCELL, row.splitget))),
	...rows("awake_equip").map((row) => trade(SALE, good(AWAKE_ITEM, row.itemid), currency(SHENHUN, row.splitsoul))),
	...rows("weapon_production_info").map((row) => trade(SALE, good(ITEM_TYPE.WEAPON, row.id), currency(ITEM_TYPE.ARMYSOUL, row.baseprice))),
	...rows("item").filter((row) => spiritOf(row.itemid)).map((row) => trade(SALE, item(row.itemid), item(BROKEN_SPIRIT, spiritOf(row.itemid) ?? 0))),
	...rows("tank_chip").filter((row) => int(row.quality) <= BEST_TO_MELT).map((row) => trade(FURNACE, good(TANK_PIECE, row.tchipid), melted(int(row.quality)))),
	trade(at("the prize board", OPENS.SMELT, WAY.PRIZE_BOARD), currency(RONGLIANZHI, BOARD.throw), times(ringPrizes, 1 / CELLS)),
];

/**
 * Worked out once, while the module loads. A table that a test lays in place of the game's own
 * must be there before the first import. `BOXES` is already within `MAKING`, so adding it here
 * would count boxes twice.
 */
export const TRADES: Trade[] = [...BUYING, ...MAKING, ...SELLING];
