/**
 * Where things can be had. A list such as "22;2,50010;" names rows of the jump table, some with a parameter; "0" and ""
 * are none.
 */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { entries, int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { RuneChipManager } from "#model/equipment/rune-chip-manager";
import { RuneManager } from "#model/equipment/rune-manager";
import { Formats } from "#model/formats";
import { FunctionOpenManager } from "#model/function-open-manager";
import { getItemByIdAndType, type ItemRecord } from "#model/items";
import { cities } from "#model/tables/cities";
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
const ROAD = 1;
/** What the road brings by itself, and kinds of jumps that were given up. */
const NOWHERE = [ROAD, 27, 30, 35, 36, 54];
const leads = (kind: number): boolean => kind >= 1 && kind <= HIGHEST_KIND && !NOWHERE.includes(kind);

const player = () => DataManager.roleBaseInfo;

/** "" without a city, or once he is there. */
function wordsOnRoad(cityId: RowId): string {
	const name = DataManager.getBaseCityInfoById(cityId)?.cityname;
	const bosses = int(cityId) - player().guajicity;
	return name && bosses > 0 ? makeStr(STRID.ZFJZDHY, name, bosses) : "";
}

export const WhereToGet = {
	/** Null for a jump that no table knows. On the road the parameter is the city that has it. */
	go([jumpId, parameter]: Way): GetPathInfo | null {
		const jump = DataManager.getBaseJumpById(jumpId);
		if (!jump) return null;
		const { name, img, desc, leixing, lv } = jump;
		const guard = int(lv) > 0 ? FunctionOpenManager.getFunctionOpenInfo(lv) : { isOpen: true, openLevel: 0 };
		const words = (int(leixing) === ROAD && wordsOnRoad(parameter)) || desc;
		return { name, img, desc: words, isShow: leads(int(leixing)), open: guard.isOpen, openLevel: guard.openLevel };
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
const SWEEP = 51;
const EXPERIENCE_HERO = 5;
const RECRUITMENT = 22;
const BLUE = 3;
/** From a piece of equipment to its fragment. */
const FRAGMENT = 1000;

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
	return isPlain ? listOfJump(id) : DataManager.getBaseEquipChipById(int(id) + FRAGMENT)?.tiaozhuan;
}

function waysToItem(id: RowId): string | undefined {
	const jumpId = DataManager.getBaseItemInfoById(id)?.tiaozhuan;
	return jumpId && jumpId !== "0" ? listOfJump(jumpId) : undefined;
}

/** As an entry of a city's finds, which has heroes and equipment in fragments. */
function findOf(type: ItemType, id: RowId): string {
	if (type === ITEM_TYPE.TANK) return `${ITEM_TYPE.TANK_PIECE},${DataManager.getBaseTankInfoById(id)?.chip},`;
	return type === ITEM_TYPE.EQUIP ? `${ITEM_TYPE.EQUIP_PIECE},${int(id) + FRAGMENT},` : `${type},${id},`;
}

/** The first city to come with this thing; 0 where any will do, or his own. Null when none is left: nobody goes back. */
function cityWith(type: ItemType, id: RowId): RowId | null {
	const find = findOf(type, id);
	const here = player().guajicity;
	const found = cities
		.getCityList()
		.filter(({ probabilitygoods }) => entries(probabilitygoods).some((entry) => entry.startsWith(find)))
		.map(({ cityid }) => cityid);
	if (found.length === 0 || found.includes(String(here))) return 0;
	return found.find((city) => int(city) > here) ?? null;
}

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
	const city = cityWith(type, id);
	// A sweep brings what his own city has.
	const closed = city === null ? [ROAD, SWEEP] : city ? [SWEEP] : [];
	const open = waysOf(ways).filter((way) => !closed.includes(int(way?.[0])));
	const named = (way: Way | null): Way | null => (way && int(way[0]) === ROAD ? [way[0], city ?? 0] : way);
	return { item: getItemByIdAndType(type, id), owned, ways: open.map(named) };
}
