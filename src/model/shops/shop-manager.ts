/** The goods of the exchange shops, and the rewards that are bought once. The lists are shared by all who ask. */
import { ITEM_TYPE } from "#cfg/item-type";
import { accessor, type ConfigRow, int, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import {
	getInfoListByStr,
	getItemByIdAndType,
	getThingsByStr,
	type ItemRecord,
	itemType,
	type Thing,
} from "#model/items";
import { TankUniforms } from "#model/tank/uniforms";

export type ShopGood = ConfigRow<"exchange_shop">;

export const RED_GEAR_ESSENCE = 70037;
export const RED_HERO_ESSENCE = 70004;
const NO_COST = "0";
/** As a limit of purchases. */
export const NO_LIMIT = -1;
/** A level from which on goods are out of the shop, whatever the player's. */
const NEVER_LISTED = 160;

const rewards = accessor("achieve_reward");
const goodsByShop = new Map<number, ShopGood[]>();
const rewardsByKind = new Map<number, ConfigRow<"achieve_reward">[]>();

function kept<Row>(lists: Map<number, Row[]>, kind: number, read: () => Row[]): Row[] {
	const list = lists.get(kind) ?? read();
	lists.set(kind, list);
	return list;
}

const firstEntry = (cost: string): string[][] => (cost === NO_COST ? [] : getInfoListByStr(cost).slice(0, 1));

/**
 * Nobody has a uniform twice, and a tactic is activated once: its item is of no use to a player who has the one or the
 * other.
 */
function isNeedless({ type, id }: Omit<Thing, "num">): boolean {
	const { roleBaseInfo: player } = DataManager;
	if (type === ITEM_TYPE.FASHION) return TankUniforms.isHaveUniform(id);
	const tactic = DataManager.getBaseFormationTacticalInfoById.all().find(({ goto }) => same(goto, id));
	if (!tactic || type !== ITEM_TYPE.ITEM) return false;
	return player.getItemNumByItemId(id) > 0 || player.tacticalList.some((owned) => same(owned.type, tactic.id));
}

export const ShopManager = {
	SHOP_TYPE: {
		REBEL_ARMY: 1,
		ARENA: 2,
		EXPED1: 3,
		EXPED2: 4,
		EXPED3: 5,
		CROSS: 6,
		GROUP: 7,
		CSA: 8,
		TACTICAL: 9,
	} as const,

	getBaseShopInfoById: (id: RowId): ShopGood | null => DataManager.getExchangeShopItemById(id),
	getBaseRewardInfoById: rewards,
	/** The guild's goods that are there for a while. */
	getBaseTimeLimitInfoById: accessor("guidlimitgoods"),
	getItemByIdAndType: (id: RowId, type: RowId): ItemRecord | null => getItemByIdAndType(itemType(type), id),

	// ---- lists

	/** In the order of their places, whatever a caller has done to the list. */
	getShopInfoByType(shopType: RowId): ShopGood[] {
		const shop = int(shopType);
		const read = (): ShopGood[] =>
			DataManager.getExchangeShopItemById.all().filter((good) => int(good.shoptype) === shop);
		return kept(goodsByShop, shop, read).sort(ShopManager.sortItem);
	},
	/** Those that a level or a number of stars has opened; the list is the caller's own. */
	getShopInfoByTypeAndLimit: (shopType: RowId, reached: RowId): ShopGood[] =>
		ShopManager.getShopInfoByType(shopType).filter((good) => int(good.limit) <= int(reached)),
	sortItem: (one: ShopGood, other: ShopGood): number => int(one.position) - int(other.position),

	getGood: (shopType: RowId, position: RowId): ShopGood | null =>
		ShopManager.getShopInfoByType(shopType).find((good) => int(good.position) === int(position)) ?? null,

	/** `rewardType`: a value of `REWARD_TYPE`, 4 for the guild's uniforms, 8 for the arena between the servers. */
	getRewardInfoByType(rewardType: RowId): ConfigRow<"achieve_reward">[] {
		const kind = int(rewardType);
		return kept(rewardsByKind, kind, () => rewards.all().filter((reward) => int(reward.type) === kind));
	},

	/** What is of no further use to the player counts as bought. */
	isNeedless: (rewards: string): boolean => getThingsByStr(rewards).some(isNeedless),

	/** How often the player may still buy a good today; without a limit, infinitely often. */
	getLeftOf(good: ShopGood): number {
		const { shoptype, position, buytime, type, shopid } = good;
		if (isNeedless({ type: itemType(type), id: int(shopid) })) return 0;
		if (int(buytime) === NO_LIMIT) return Number.POSITIVE_INFINITY;
		return Math.max(
			0,
			int(buytime) - DataManager.roleBaseInfo.getBoughtCountByShopTypeAndPos(int(shoptype), int(position)),
		);
	},
	/** Those of a shop that the player's level lists. */
	getListedGoods: (shopType: RowId): ShopGood[] =>
		ShopManager.getShopInfoByType(shopType).filter(
			({ levelimit }) => int(levelimit) < NEVER_LISTED && int(levelimit) <= DataManager.roleBaseInfo.level,
		),

	// ---- costs

	/** The first entry of each of a good's two costs, as kind, id and count. */
	getCostByTypeAndPos(shopType: RowId, position: RowId): string[][] {
		const good = ShopManager.getGood(shopType, position);
		return good ? [good.cost1, good.cost2].flatMap(firstEntry) : [];
	},

	/** How much essence a good costs beside its main price; null for none. */
	getCost2ByTypeAndPos(shopType: RowId, position: RowId): string | null {
		const [, id, count] = firstEntry(ShopManager.getGood(shopType, position)?.cost2 ?? NO_COST)[0] ?? [];
		return [RED_GEAR_ESSENCE, RED_HERO_ESSENCE].includes(int(id)) ? (count ?? null) : null;
	},

	/** How many exchanges the player can pay that cost fame, essence of red gear, or both; 0 for any other price. */
	getExchangeEquipChipsNum(costs: readonly Thing[]): number {
		const fame = costs.find(({ type }) => type === ITEM_TYPE.FAME);
		const essence = costs.find(({ type, id }) => type === ITEM_TYPE.ITEM && id === RED_GEAR_ESSENCE);
		const known = [fame, essence].filter((cost) => cost !== undefined);
		if (known.length === 0 || known.length !== costs.length) return 0;
		return Math.min(...known.map(({ type, id, num }) => Math.trunc(ShopManager.getItemNumByTypeAndId(type, id) / num)));
	},

	/** What the player has of an item or of a shop's currency. The camp's coins are not counted here. */
	getItemNumByTypeAndId(type: RowId, id: RowId): number {
		const { roleBaseInfo: player } = DataManager;
		if (int(type) === ITEM_TYPE.ITEM) return player.getItemNumByItemId(id);
		return int(type) === ITEM_TYPE.CAMP_MONEY ? 0 : player.getMoneyByType(int(type));
	},

	isEnoughForRewardsStr: (costs: string): boolean =>
		!getInfoListByStr(costs).some(
			([type = "", id = "", count]) => ShopManager.getItemNumByTypeAndId(type, id) < int(count),
		),
};
