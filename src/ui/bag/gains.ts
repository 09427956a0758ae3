import { ITEM_IDS, ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { getItemsOf, type Thing } from "#model/items";
import { UI_Tools } from "#ui/framework/ui-tools";

// biome-ignore format: a table
const SHOWN: readonly ItemType[] = [
	ITEM_TYPE.TANK, ITEM_TYPE.EQUIP, ITEM_TYPE.TREASURE, ITEM_TYPE.ITEM, ITEM_TYPE.AWAKE_ITEM,
	ITEM_TYPE.COIN, ITEM_TYPE.YUANBAO, ITEM_TYPE.JIANGHUN, ITEM_TYPE.ARMYSOUL, ITEM_TYPE.WEAPON,
	ITEM_TYPE.TANK_PIECE, ITEM_TYPE.EQUIP_PIECE, ITEM_TYPE.TREASURE_PIECE, ITEM_TYPE.RUNE, ITEM_TYPE.RUNE_PIECE,
];
/** Their count is how long the truce lasts, in milliseconds. */
const TRUCES = [ITEM_IDS.WARFREEBIG, ITEM_IDS.WARFREESMALL].map(int);

/** Null for a gain that is shown as a thing. */
function inWords({ type, id, num }: Thing, usedId: number): string | null {
	if (type === ITEM_TYPE.ITEM && TRUCES.includes(id)) return makeStr(STRID.MZPSYC, UI_Tools.getTimeString(num));
	if (SHOWN.includes(type)) return null;
	if (type === ITEM_TYPE.VIPEXP) return makeStr(STRID.ZJHYJY, num);
	if (type === ITEM_TYPE.VIPTOPUP) return makeStr(STRID.ZJHYCZ, num);
	if (type === ITEM_TYPE.TACTICAL)
		return makeStr(STRID.CGJHZF, DataManager.getBaseFormationTacticalInfoById(id)?.name ?? "");
	return (DataManager.getBaseItemInfoById(usedId)?.itemName ?? "") + STRID.SYCG;
}

/** Tells the player what has come of using an item. */
export function showGains(gains: readonly Thing[], usedId: number): void {
	const words = gains.map((gain) => inWords(gain, usedId));
	const things = getItemsOf(...gains.filter((_, i) => words[i] === null));
	// Several tips would lie one on the other.
	const told = new Set(words.filter((line) => line !== null));
	if (told.size > 0) UI_Tools.showTips([...told].join("\n"));
	if (things.length > 0) UI_Tools.showReward(things, true);
}
