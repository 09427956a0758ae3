/** Whether the player can pay, asked before a request goes out. */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "./data-manager";
import type { ItemRecord, Thing } from "./items";
import { ports } from "./ports";

type Player = typeof DataManager.roleBaseInfo;

/** Things of one kind are mostly one stack; gear comes piece by piece. */
const sum = <T>(list: readonly T[], isIt: (one: T) => boolean, count: (one: T) => number = () => 1): number =>
	list.reduce((total, one) => (isIt(one) ? total + count(one) : total), 0);

// biome-ignore format: a table
const HELD: { [Type in ItemType]?: (player: Player, id: number) => number } = {
	[ITEM_TYPE.TANK]: ({ tankList }, id) => sum(tankList, (one) => one.tankID === id),
	[ITEM_TYPE.EQUIP]: ({ equipList }, id) => sum(equipList, (one) => one.equipId === id),
	[ITEM_TYPE.TREASURE]: ({ treasureList }, id) => sum(treasureList, (one) => one.treasureId === id),
	[ITEM_TYPE.ITEM]: (player, id) => player.getItemNumByItemId(id),
	[ITEM_TYPE.AWAKE_ITEM]: ({ awakeItemList }, id) => sum(awakeItemList, (one) => one.awakeId === id, (one) => one.awakeNum),
	[ITEM_TYPE.TANK_PIECE]: ({ tankChipList }, id) => sum(tankChipList, (one) => one.tankChipId === id, (one) => one.tankChipNum),
	[ITEM_TYPE.EQUIP_PIECE]: ({ equipChipList }, id) => sum(equipChipList, (one) => one.equipChipId === id, (one) => one.equipChipNum),
	[ITEM_TYPE.TREASURE_PIECE]: ({ treasureChipList }, id) => sum(treasureChipList, (one) => one.treasureChipId === id, (one) => one.treasureChipNum),
	[ITEM_TYPE.RUNE]: ({ runeList }, id) => sum(runeList, (one) => one.runeId === id),
	[ITEM_TYPE.RUNE_PIECE]: ({ runeChipList }, id) => sum(runeChipList, (one) => one.runeChipId === id, (one) => one.runeChipNum),
	[ITEM_TYPE.WEAPON]: ({ weaponList }, id) => sum(weaponList, (one) => one.weaponProductionId === id),
};

/** How many of a thing, or how much of a currency, the player has; 0 of kinds that nobody holds. */
export function heldOf(type: ItemType, id: RowId): number {
	const player = DataManager.roleBaseInfo;
	return HELD[type]?.(player, int(id)) ?? player.getMoneyByType(type);
}

/** How many of an item lie in the bag. */
export const heldItems = (id: RowId): number => DataManager.roleBaseInfo.getItemNumByItemId(id);

/** Those of some prices that he can't pay. */
export const lackingOf = (prices: readonly Thing[]): Thing[] =>
	prices.filter(({ type, id, num }) => heldOf(type, id) < num);

export const CostTest = {
	/** Tells the player what is lacking, unless `quiet`. */
	checkItemNum({ type, id, name }: ItemRecord, needed: number, quiet = false): boolean {
		if (heldOf(type, id) >= needed) return true;
		if (!quiet) ports.showTips(makeStr(STRID.NBZT, name));
		return false;
	},
};
