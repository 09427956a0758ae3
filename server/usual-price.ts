/**
 * What things cost in ingots on any day. Whatever a sale calls the former or the usual price is reckoned from it. Coins
 * have no such price, as they buy less with every level; a purse has one.
 */
import { MYSTERY_SHOP_REFRESH_COST } from "#cfg/constants";
import { GIFTBAGOPEN_TYPE, ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { PropsManager } from "#model/mall/props-manager";
import { draws, MSG_YINYUAN_TYPE, SENIOR_RECRUIT_TOKEN } from "#model/tables/draws";
import { type Good, goodsOf } from "./goods";

const { ITEM, COIN, TANK, TANK_PIECE, EQUIP, EQUIP_PIECE } = ITEM_TYPE;

const contentsOf = (itemId: number): Good[] => goodsOf(DataManager.getBaseItemInfoById(itemId)?.reward ?? "");

/** By itself, or as what one of the goods holds. Of a box's gifts each costs as much as the box. */
function inTheMall(kind: number, id: number): number {
	for (const { type, shopid } of DataManager.getBasePropsInfoById.all()) {
		const ware = { kind: int(type), id: int(shopid), count: 1 };
		const sold = [ware, ...contentsOf(ware.id)].find((one) => one.kind === kind && one.id === id);
		if (sold) return PropsManager.getPropPrice(shopid, 1) / sold.count;
	}
	return 0;
}

// ---- what nobody sells for ingots every day

const ITEMS: Record<number, number> = {
	70004: 20, // Essence of Heroes
	70009: 10, // Awakening Pill
	70011: MYSTERY_SHOP_REFRESH_COST, // Refresh Token
	70014: 2, // Plain Whetstone
	70015: 8, // Good Whetstone
	70017: 1, // Cultivation Pill
	70018: 2, // Break Stone
	70025: 10, // Recruitment Token
	70037: 10, // Crimson Essence
	70199: 15, // God Pill
	70232: 10, // Imperial Silk
	70268: 15, // Large Purple Star Pill
	70270: 45, // Large Orange Star Pill
	70272: 110, // Large Red Star Pill
	70376: 30, // Hard Break Stone
};
/** By the quality that their tables name. */
const HEROES: Record<string, number> = { 4: 1200, 5: 4800, 6: 14_400 };
const GEAR: Record<string, number> = { 4: 40 };

function ofItem(id: number): number {
	const [first, ...others] = contentsOf(id);
	if (id === SENIOR_RECRUIT_TOKEN)
		return int(draws.getZhaoXianInfoByType(MSG_YINYUAN_TYPE.SHENJIANG_ONE).costNumArr?.[0] ?? "");
	if (ITEMS[id] || !first) return ITEMS[id] ?? Number.NaN;
	const isChoice = int(DataManager.getBaseItemInfoById(id)?.itemType ?? "") === GIFTBAGOPEN_TYPE.CHOOSE;
	return isChoice ? priceOf(first) : usualPrice([first, ...others]);
}

/** Of a single one. */
function priceOf({ kind, id }: Good): number {
	const sold = kind === COIN ? 0 : inTheMall(kind, id);
	if (sold) return sold;
	const whole = (wholeKind: number, wholeId = "") => priceOf({ kind: wholeKind, id: int(wholeId), count: 1 });
	switch (kind) {
		case ITEM:
			return ofItem(id);
		case TANK:
			return HEROES[DataManager.getBaseTankInfoById(id)?.TankQuality ?? ""] ?? Number.NaN;
		case TANK_PIECE: {
			const { tankid, neednum = "" } = DataManager.getBaseTankChipById(id) ?? {};
			return whole(TANK, tankid) / int(neednum);
		}
		case EQUIP:
			return GEAR[DataManager.getBaseEquipInfoById(id)?.EquipQuality ?? ""] ?? Number.NaN;
		case EQUIP_PIECE: {
			const { equipid, neednum = "" } = DataManager.getBaseEquipChipById(id) ?? {};
			return whole(EQUIP, equipid) / int(neednum);
		}
		default:
			return Number.NaN;
	}
}

/** Of all these together. Not a number when one of them has no price: then it has to be stated here first. */
export const usualPrice = (goods: readonly Good[]): number =>
	goods.reduce((sum, one) => sum + priceOf(one) * one.count, 0);
