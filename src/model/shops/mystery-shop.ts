/** The rotating shops: how their goods are read, and which of them the lineup can use. */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr, itemType, type Thing } from "#model/items";
import { nextStep } from "#model/tank/awakening";
import { runeOf } from "#model/tank/rank-steps";

export const MYSTERY_SHOP_TYPE = { SHEN_JIANG: 1, JUE_XING: 2 } as const;
const PRICE_TYPE = { JIANGHUN: 0, YUANBAO: 1, SHENHUN: 2 } as const;

const CURRENCIES: Readonly<Record<number, ItemType>> = {
	[PRICE_TYPE.JIANGHUN]: ITEM_TYPE.JIANGHUN,
	[PRICE_TYPE.YUANBAO]: ITEM_TYPE.YUANBAO,
	[PRICE_TYPE.SHENHUN]: ITEM_TYPE.SHENHUN,
};
export const currencyOf = (priceType: number): ItemType => CURRENCIES[priceType] ?? ITEM_TYPE.JIANGHUN;

export interface MysteryShopItem extends Thing {
	/** A value of `PRICE_TYPE`. */
	priceType: number;
	price: number;
	isBought: boolean;
}

export const readGoods = (shopgoods: string | undefined): MysteryShopItem[] =>
	getInfoListByStr(shopgoods).map(([type = "", id, priceType, price, num, isBought]) => ({
		type: itemType(type),
		id: int(id),
		priceType: int(priceType),
		price: int(price),
		num: int(num),
		isBought: (int(isBought) || 0) !== 0,
	}));

export type Mark = "inLineup" | "wanted" | "recommended";

function heroKindOf({ type, id }: Thing): number | null {
	if (type === ITEM_TYPE.TANK) return id;
	return type === ITEM_TYPE.TANK_PIECE ? int(DataManager.getBaseTankChipById(id)?.tankid) : null;
}

/** A hero of the lineup, or one with whom a hero of the lineup shares a fate. */
function heroMark(good: Thing): Mark | null {
	const kind = heroKindOf(good);
	const lineup = DataManager.roleBaseInfo.getFormationTankList();
	if (lineup.some((hero) => hero.tankID === kind)) return "inLineup";
	const partners = lineup.flatMap((hero) => hero.getBaseInfo()?.yfwj.match(/\d+/g) ?? []);
	return partners.some((partner) => int(partner) === kind) ? "recommended" : null;
}

/** What some hero of the lineup has still to wear for the next step of awakening. */
function isWanted({ id }: Thing): boolean {
	return DataManager.roleBaseInfo.getFormationTankList().some((hero) => {
		const worn = entries(hero.tankWakeInfo);
		const slots = hero.isAwakeOpened() ? (nextStep(hero)?.equipArr ?? []) : [];
		return slots.some((slot) => !worn.includes(slot) && runeOf(slot) === id);
	});
}

export function markOf(shop: number, good: Thing): Mark | null {
	if (shop === MYSTERY_SHOP_TYPE.SHEN_JIANG) return heroMark(good);
	return isWanted(good) ? "wanted" : null;
}
