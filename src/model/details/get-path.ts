/**
 * Where things can be had. A list such as "22;2,50010;" names rows of the jump table, some with a parameter; "0" and ""
 * are none.
 */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { RuneChipManager } from "#model/equipment/rune-chip-manager";
import { RuneManager } from "#model/equipment/rune-manager";
import { Formats } from "#model/formats";
import { FunctionOpenManager } from "#model/function-open-manager";
import { getItemByIdAndType, type ItemRecord } from "#model/items";
import { TankManager } from "#model/tank/tank-manager";
import { TreasureManager } from "#model/treasure/treasure-manager";

/** A jump and its parameter. */
export type Way = readonly [jumpId: RowId, parameter: RowId];

/** The ways of a list. An empty entry between two others is a gap. */
export function waysOf(list: string | undefined): (Way | null)[] {
	if (!list || list === "0") return [];
	const entries = list.split(";");
	if (entries.at(-1) === "") entries.pop();
	return entries.map((entry) => {
		const [jumpId = "", parameter = 0] = entry.split(",");
		return jumpId ? [jumpId, parameter] : null;
	});
}

/** How a way is shown. */
export interface GetPathInfo {
	name: string;
	/** An icon's name. */
	img: string;
	desc: string;
	/** Whether it leads anywhere. */
	isShow: boolean;
	/** Whether the player may go there, and the level from which on. */
	open: boolean;
	openLevel: RowId;
}

const HIGHEST_KIND = 56;
/** What the road brings by itself, and kinds of jumps that were given up. */
const NOWHERE = [1, 27, 30, 35, 36, 54];
const leads = (kind: number): boolean => kind >= 1 && kind <= HIGHEST_KIND && !NOWHERE.includes(kind);

export const WhereToGet = {
	/** Null for a jump that no table knows. */
	go([jumpId]: Way): GetPathInfo | null {
		const jump = DataManager.getBaseJumpById(jumpId);
		if (!jump) return null;
		const { name, img, desc, leixing, lv } = jump;
		const guard = int(lv) > 0 ? FunctionOpenManager.getFunctionOpenInfo(lv) : { isOpen: true, openLevel: 0 };
		return { name, img, desc, isShow: leads(int(leixing)), open: guard.isOpen, openLevel: guard.openLevel };
	},
};

// ---- things and their ways

/** How many the player has, and the list of ways. */
type Source = (id: RowId) => readonly [owned: RowId, ways: string | undefined];

const HERO_SOUL = 70049;
/** War banners come out of such boxes. */
const BANNER_BOX = 70296;
/** The one experience hero that can be had somewhere. */
const GOLDEN_CUB = 85003;
const COIN_JUMP = 70043;
const EXPERIENCE_HERO = 5;
const RECRUITMENT = 22;
const BLUE = 3;

/** What has no list of its own has a row in the jump table. */
const listOfJump = (id: RowId): string | undefined => DataManager.getBaseJumpById(id)?.img;

/** The ways of the hero's fragments. The plainest heroes come whole with common draws, too. */
function waysToHero(id: RowId): string | undefined {
	const hero = DataManager.getBaseTankInfoById(id);
	if (!hero || int(hero.Tanktype) === EXPERIENCE_HERO) return int(id) === GOLDEN_CUB ? listOfJump(id) : undefined;
	const ways = DataManager.getBaseTankChipById(hero.chip)?.tiaozhuan;
	return ways && int(hero.TankQuality) < BLUE ? `${RECRUITMENT};${ways}` : ways;
}

function waysToEquip(id: RowId): string | undefined {
	const isPlain = int(DataManager.getBaseEquipInfoById(id)?.EquipQuality) < BLUE;
	return isPlain ? listOfJump(id) : DataManager.getBaseEquipChipById(int(id) + 1000)?.tiaozhuan;
}

function waysToItem(id: RowId): string | undefined {
	const jumpId = DataManager.getBaseItemInfoById(id)?.tiaozhuan;
	return jumpId && jumpId !== "0" ? listOfJump(jumpId) : undefined;
}

const player = () => DataManager.roleBaseInfo;

// biome-ignore format: a table
const SOURCES: { [Type in ItemType]?: Source } = {
	[ITEM_TYPE.TANK]: (id) => [TankManager.getHaveTankNum(id), waysToHero(id)],
	[ITEM_TYPE.EQUIP]: (id) => [EquipManager.getSameEquipNumByEquipId(id), waysToEquip(id)],
	[ITEM_TYPE.TREASURE]: (id) => [TreasureManager.getHaveTreasureNum(id), DataManager.getBaseTreasureChipInfoById(int(id) * 10 + 1)?.tiaozhuan],
	[ITEM_TYPE.ITEM]: (id) => [int(id) === HERO_SOUL ? player().soul : player().getItemNumByItemId(id), waysToItem(id)],
	[ITEM_TYPE.AWAKE_ITEM]: (id) => [player().awakeItemList.findLast((item) => item.awakeId === int(id))?.awakeNum ?? 0, DataManager.getBaseAwakeEquipById(id)?.tiaozhua],
	[ITEM_TYPE.COIN]: () => [Formats.getNumString(player().coin), listOfJump(COIN_JUMP)],
	[ITEM_TYPE.TANK_PIECE]: (id) => [player().getTankChipInfoById(id)?.tankChipNum ?? 0, DataManager.getBaseTankChipById(id)?.tiaozhuan],
	[ITEM_TYPE.EQUIP_PIECE]: (id) => [player().getEquipChipById(id)?.equipChipNum ?? 0, DataManager.getBaseEquipChipById(id)?.tiaozhuan],
	[ITEM_TYPE.TREASURE_PIECE]: (id) => [player().getTreasureChipById(id)?.treasureChipNum ?? 0, DataManager.getBaseTreasureChipInfoById(id)?.tiaozhuan],
	[ITEM_TYPE.FASHION]: (id) => [player().uniformList.filter((uniform) => uniform.uniformId === int(id)).length, DataManager.getBaseUniformInfoById(id)?.TG],
	[ITEM_TYPE.RUNE]: (id) => [RuneManager.getHaveRuneNum(id), DataManager.getBaseRuneInfoById(id)?.tiaozhuan],
	[ITEM_TYPE.WEAPON]: (id) => [player().weaponList.filter((one) => one.weaponProductionId === int(id)).length, waysToItem(BANNER_BOX)],
	[ITEM_TYPE.RUNE_PIECE]: (id) => [RuneChipManager.getHaveRuneChipNum(id), DataManager.getBaseRuneChipInfoById(id)?.tiaozhuan],
};

interface Obtainable {
	item: ItemRecord | null;
	owned: RowId;
	ways: (Way | null)[];
}

export function whereToGet(type: ItemType, id: RowId): Obtainable {
	const [owned, ways] = SOURCES[type]?.(id) ?? [0, undefined];
	return { item: getItemByIdAndType(type, id), owned, ways: waysOf(ways) };
}
