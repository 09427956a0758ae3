/** What the small detail pop-up tells of a thing that has no pages of its own. */

import { attributeName } from "#cfg/attribute-words";
import { ITEM_IDS, ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getInfoListByStr, getItemByIdAndType, type ItemRecord } from "#model/items";

/** Goods of the mall that are shown as what they hold. */
const SHOWN_AS: Readonly<Record<number, [ItemType, RowId]>> = {
	70039: [ITEM_TYPE.COIN, 0],
	70042: [ITEM_TYPE.ITEM, ITEM_IDS.UNIFORM_EXTRACT],
};
/** Items that only stand for a currency. */
const PURSES: Readonly<Record<number, "coin" | "ingot">> = { 70043: "coin", 70044: "ingot" };

function held({ type, id }: ItemRecord): number | null {
	if (type !== ITEM_TYPE.ITEM && type !== ITEM_TYPE.AWAKE_ITEM) return null;
	const purse = PURSES[id];
	return purse ? DataManager.roleBaseInfo[purse] : heldOf(type, id);
}

/** A rune is described by its first attribute, and so is its fragment. */
function describe({ type, id, desc }: ItemRecord): string {
	if (type !== ITEM_TYPE.RUNE && type !== ITEM_TYPE.RUNE_PIECE) return desc;
	const runeId = type === ITEM_TYPE.RUNE ? id : DataManager.getBaseRuneChipInfoById(id)?.runeid;
	const [attribute = 0, value] = getInfoListByStr(DataManager.getBaseRuneInfoById(runeId ?? 0)?.value)[0] ?? [];
	return value ? makeStr(STRID.CZNMN, attributeName(attribute), value) : desc;
}

/** `held` is null for kinds that are not counted here; everything is null for a thing that no table knows. */
export function summaryOf(type: ItemType, id: RowId): { item: ItemRecord; words: string; held: number | null } | null {
	const [shownType, shownId] = (type === ITEM_TYPE.ITEM && SHOWN_AS[int(id)]) || [type, id];
	const item = getItemByIdAndType(shownType, shownId);
	return item && { item, words: describe(item), held: held(item) };
}
