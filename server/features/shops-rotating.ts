/** The hero shop and the awakening shop: six goods that change every two hours, or when the player pays for it. */

import { MYSTERY_SHOP_REFRESH_COST } from "#cfg/constants";
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { lineupHeroes } from "#model/lineup/order";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_RESULT_PROPS } from "#msg/mall";
import { MSG_ID_MYSTERY_SHOP, MSG_ID_MYSTERY_SHOP_BUY, MSG_ID_MYSTERY_SHOP_REFRESH } from "#msg/shops";
import { type Account, complete, everyDay, withPlayer } from "../accounts";
import { draw } from "../chance";
import { clock, HOUR } from "../clock";
import { did } from "../deeds";
import { type Good, grant, payIngots, spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";

interface Offer extends Good {
	currency: Currency;
	price: number;
	bought: boolean;
}
interface Shop {
	/** When the goods change by themselves. */
	until: number;
	offers: Offer[];
}

declare module "../accounts" {
	interface Account {
		/** By kind: 1 heroes, 2 awakening. */
		rotatingShops: Record<number, Shop>;
	}
}

type Currency = 0 | 1 | 2;
const INGOTS = 1;
const SOULS = 0;
const SPIRIT = 2;
const KIND_OF: Record<Currency, number> = {
	[SOULS]: ITEM_TYPE.JIANGHUN,
	[INGOTS]: ITEM_TYPE.YUANBAO,
	[SPIRIT]: ITEM_TYPE.SHENHUN,
};

const PLACES = 6;
const SIDELINE_PLACE = 3;
const PAUSE = 2 * HOUR;
const FRAGMENTS = 5;
/** A shop takes so many times what it pays. */
const MARKUP = 8;
/** An ingot is worth so much of the shop's own currency. */
const INGOT = 6;
/** Better heroes are not for sale. */
const BEST_QUALITY = 5;

type Stock = [good: Good, price: number][];

interface Kind {
	/** A value of `LEVELLIMIT_TYPE`. Before it is open the player may only look. */
	feature: number;
	currency: Currency;
	/** Everything that it may offer, with its price in that currency. */
	stock(): Stock;
	/** One of these is always among its goods. */
	sideline?(): Stock;
	/** The first of its goods is one of these, if there are any. */
	favourites?(account: Account): Stock;
	/** How often the player may ask for new goods in a day, and how often he did. */
	refreshes: "Tkshuaxin" | "Jxshuaxin";
	used: "soulshoprefreshcount" | "awakerefreshcount";
}

const awakeItems = (): Stock =>
	DataManager.getBaseAwakeEquipById
		.all()
		.map((item) => [{ kind: ITEM_TYPE.AWAKE_ITEM, id: int(item.itemid), count: 1 }, int(item.buysoul)]);

const runeFragments = (): Stock =>
	DataManager.getBaseRuneChipInfoById
		.all()
		.map((chip) => [
			{ kind: ITEM_TYPE.RUNE_PIECE, id: int(chip.id), count: FRAGMENTS },
			int(chip.splitget) * FRAGMENTS * MARKUP,
		]);

const heroFragments = (): Stock =>
	DataManager.getBaseTankChipById
		.all()
		.filter((chip) => int(chip.quality) <= BEST_QUALITY)
		.map((chip) => [
			{ kind: ITEM_TYPE.TANK_PIECE, id: int(chip.tchipid), count: FRAGMENTS },
			TankManager.getSoulOfTankChipSellByQuality(chip.quality) * FRAGMENTS * MARKUP,
		]);

/** Whoever fights for the player needs copies of himself to break through and to awaken. */
function fragmentsOfLineup(account: Account): Stock {
	const heroes = withPlayer(account, lineupHeroes);
	const fragments = heroes.map(({ tankID }) => int(TankManager.getTankChipIdByTankId(tankID) ?? 0));
	return heroFragments().filter(([{ id }]) => fragments.includes(id));
}

const KINDS: Record<number, Kind> = {
	1: {
		feature: LEVELLIMIT_TYPE.TANKSHOP,
		currency: SOULS,
		stock: heroFragments,
		favourites: fragmentsOfLineup,
		// What awakens heroes names this shop as a way to get it.
		sideline: () => [...awakeItems(), ...runeFragments()],
		refreshes: "Tkshuaxin",
		used: "soulshoprefreshcount",
	},
	2: {
		feature: LEVELLIMIT_TYPE.TANKAWAKEN,
		currency: SPIRIT,
		stock: awakeItems,
		refreshes: "Jxshuaxin",
		used: "awakerefreshcount",
	},
};

/** Everything that a shop may ever offer. */
export const stockOf = (type: number): Stock => [...(KINDS[type]?.stock() ?? []), ...(KINDS[type]?.sideline?.() ?? [])];

complete((account) => {
	account.rotatingShops ??= {};
});
everyDay(({ role }) => {
	role.rolevipinfo.soulshoprefreshcount = 0;
	role.rolevipinfo.awakerefreshcount = 0;
});

/** Six different goods; the last two cost ingots. */
function newOffers(account: Account, { stock, favourites, sideline, currency }: Kind): Offer[] {
	const favourite = draw(favourites?.(account) ?? [], 1, Math.random);
	const left = stock().filter(([{ id }]) => id !== favourite[0]?.[0].id);
	return Array.from({ length: Math.min(PLACES, left.length) }, (_, place) => {
		const from = favourite.length > 0 ? favourite : sideline && place === SIDELINE_PLACE ? sideline() : left;
		const [[good, price]] = from.splice(Math.floor(Math.random() * from.length), 1) as [[Good, number]];
		const own = place < PLACES - 2;
		return { ...good, currency: own ? currency : INGOTS, price: own ? price : Math.ceil(price / INGOT), bought: false };
	});
}

function shopOf(account: Account, type: number): Shop | null {
	const kind = KINDS[type];
	if (!kind) return null;
	const known = account.rotatingShops[type];
	if (known && known.until > clock.now()) return known;
	const shop = { until: (Math.floor(clock.now() / PAUSE) + 1) * PAUSE, offers: newOffers(account, kind) };
	account.rotatingShops[type] = shop;
	return shop;
}

function sellsTo(account: Account, type: number): boolean {
	const kind = KINDS[type];
	return kind !== undefined && isOpenTo(account, kind.feature);
}

function refreshesLeft({ role: { roleinfo, rolevipinfo } }: Account, { refreshes, used }: Kind): number {
	const limit = int(DataManager.getBaseVipLimitInfoById(roleinfo.vipLevel)?.[refreshes]) || 0;
	return Math.max(0, limit - rolevipinfo[used]);
}

handle(MSG_ID_MYSTERY_SHOP, (account, { type = 0 }) => {
	const kind = KINDS[type];
	const shop = shopOf(account, type);
	if (!kind || !shop) return REFUSED;
	const tokens = account.role.roleitem.find((item) => item.itemId === int(ITEM_IDS.REFRESH_TOKEN));
	return {
		shopgoods: shop.offers
			.map(({ kind, id, currency, price, count, bought }) => `${[kind, id, currency, price, count, Number(bought)]};`)
			.join(""),
		freshtime: refreshesLeft(account, kind),
		time: shop.until - clock.now(),
		itemnum: tokens?.itemNum ?? 0,
	};
});

handle(MSG_ID_MYSTERY_SHOP_BUY, (account, { type = 0, position = 0, shoptype, shopid }) => {
	if (!sellsTo(account, type)) return REFUSED;
	const offer = shopOf(account, type)?.offers[position - 1];
	// The goods may have changed since the player saw them.
	if (!offer || offer.bought || offer.kind !== shoptype || offer.id !== shopid) return REFUSED;
	if (!spend(account, `${KIND_OF[offer.currency]},0,${offer.price};`))
		return offer.currency === INGOTS ? MSG_RESULT_PROPS.DIAMONDNOTENOUGH : REFUSED;
	offer.bought = true;
	did(account, "shopBuy");
	grant(account, `${offer.kind},${offer.id},${offer.count};`);
	return {};
});

handle(MSG_ID_MYSTERY_SHOP_REFRESH, (account, { type = 0 }) => {
	const kind = KINDS[type];
	const shop = shopOf(account, type);
	if (!kind || !shop || !sellsTo(account, type) || refreshesLeft(account, kind) === 0) return REFUSED;
	const paid =
		spend(account, `${ITEM_TYPE.ITEM},${ITEM_IDS.REFRESH_TOKEN},1;`) || payIngots(account, MYSTERY_SHOP_REFRESH_COST);
	if (!paid) return MSG_RESULT_PROPS.DIAMONDNOTENOUGH;
	account.role.rolevipinfo[kind.used]++;
	shop.offers = newOffers(account, kind);
	return {};
});
