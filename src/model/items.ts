/**
 * What a reward, a price or the contents of a box are made of. In tables and replies they travel as reward strings:
 * "6,1,3000;4,70018,100;" is 3,000 coins and 100 of item 70018.
 */
import { ROLE_SEX } from "#cfg/hero-kinds";
import { ITEM_NAME, ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { DIR_ICON, getIconPath, touxiang_touxiang_1004_png, touxiang_touxiang_1009_png } from "#cfg/res";
import { entries, int, type RowId } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { log } from "#kit";
import { attributePairs, sumAttributes } from "#model/tables/attribute-maps";
import { getImageInfoById } from "#model/tables/hero-image";
import { tableAccessors } from "#model/tables/table-accessors";
import type { AttributeMap } from "#model/tables/table-lookups";
import { session } from "./session";

/** One thing as cells, lists and pop-ups show it. Each is made anew: whoever asked may change it. */
export interface ItemRecord {
	type: ItemType;
	id: number;
	name: string;
	/** As the table says, 1 white to 7 gold. Heroes and their fragments are drawn one better. */
	quality: number;
	desc: string;
	/** Path of the icon. */
	img: string;
	/** A fragment. */
	isChip: boolean;
	/** Absent when nobody said how many. */
	num?: number;
}

/** So many of one thing, as an entry of a reward string names them. */
export interface Thing {
	type: ItemType;
	id: number;
	num: number;
}

/**
 * An item kind out of a table or a message. Some operations take the kind first, others the id: as a kind is no mere
 * number, an id in its place does not compile.
 */
export const itemType = (value: RowId): ItemType => Number(value) as ItemType;

// ---- what the tables know of a thing

type Look = [name: string, quality: string, desc: string, img: string];
type Source = (id: RowId) => Look | null;

const from =
	<Row>(ask: (id: RowId) => Row | null, look: (row: Row) => Look | null): Source =>
	(id) => {
		const row = ask(id);
		return row && look(row);
	};

const inPlainColumns = (row: Record<"name" | "quality" | "desc" | "img", string>): Look => [
	row.name,
	row.quality,
	row.desc,
	row.img,
];

const item = from(tableAccessors.getBaseItemInfoById, (row) => [row.itemName, row.itemquality, row.desc, row.itemimg]);
/** Points that look like an item, whatever their own id. */
const asItem =
	(id: number): Source =>
	() =>
		item(id);

/** A currency has no id: its kind says it all. */
const currency = (type: ItemType): Source =>
	from(
		() => tableAccessors.getBaseIconInfoById(type),
		(row) => [textOf(ITEM_NAME[type]), row.pinzhi, row.desc, row.img],
	);

// biome-ignore format: a table
const SOURCES: { [Type in ItemType]?: Source } = {
	[ITEM_TYPE.TANK]: from(tableAccessors.getBaseTankInfoById, (row) => [row.Tankname, row.TankQuality, row.desc, row.TankHeadportrait]),
	[ITEM_TYPE.EQUIP]: from(tableAccessors.getBaseEquipInfoById, (row) => [row.EquipName, row.EquipQuality, row.des, row.Icon]),
	[ITEM_TYPE.TREASURE]: from(tableAccessors.getBaseTreasureInfoById, (row) => [row.TreasureName, row.TreasureQ, row.Desc, row.Icon]),
	[ITEM_TYPE.ITEM]: item,
	[ITEM_TYPE.AWAKE_ITEM]: from(tableAccessors.getBaseAwakeEquipById, inPlainColumns),
	[ITEM_TYPE.COIN]: currency(ITEM_TYPE.COIN),
	[ITEM_TYPE.YUANBAO]: currency(ITEM_TYPE.YUANBAO),
	[ITEM_TYPE.TILI]: currency(ITEM_TYPE.TILI),
	[ITEM_TYPE.JINGLI]: currency(ITEM_TYPE.JINGLI),
	[ITEM_TYPE.LEGION_PRESTIGE]: currency(ITEM_TYPE.LEGION_PRESTIGE),
	[ITEM_TYPE.SHENHUN]: currency(ITEM_TYPE.SHENHUN),
	[ITEM_TYPE.PRESTIGE]: currency(ITEM_TYPE.PRESTIGE),
	[ITEM_TYPE.EXPLOIT]: currency(ITEM_TYPE.EXPLOIT),
	[ITEM_TYPE.JIANGHUN]: currency(ITEM_TYPE.JIANGHUN),
	[ITEM_TYPE.FAME]: currency(ITEM_TYPE.FAME),
	[ITEM_TYPE.TANK_PIECE]: from(tableAccessors.getBaseTankChipById, (row) => [row.tankchipname, row.quality, row.Desc, row.img]),
	[ITEM_TYPE.EQUIP_PIECE]: from(tableAccessors.getBaseEquipChipById, (row) => {
		const whole = tableAccessors.getBaseEquipInfoById(row.equipid);
		return whole && [row.name, row.quality, row.Desc, whole.Icon];
	}),
	[ITEM_TYPE.TREASURE_PIECE]: from(tableAccessors.getBaseTreasureChipInfoById, (row) => [row.name, row.quality, row.Desc, row.Figure]),
	[ITEM_TYPE.MEDAL]: currency(ITEM_TYPE.MEDAL),
	[ITEM_TYPE.FASHION]: from(tableAccessors.getBaseUniformInfoById, (row) => [
		row.name, row.type, row.Desc, session.roleBaseInfo.sex === ROLE_SEX.MALE ? row.tubiao : row.tubiaonv,
	]),
	[ITEM_TYPE.VIPEXP]: currency(ITEM_TYPE.VIPEXP),
	[ITEM_TYPE.EXP]: currency(ITEM_TYPE.EXP),
	[ITEM_TYPE.UPGRADE_EXP]: currency(ITEM_TYPE.UPGRADE_EXP),
	[ITEM_TYPE.RUNE]: from(tableAccessors.getBaseRuneInfoById, inPlainColumns),
	[ITEM_TYPE.RUNE_PIECE]: from(tableAccessors.getBaseRuneChipInfoById, inPlainColumns),
	[ITEM_TYPE.JUHUNPOINT]: asItem(70245),
	[ITEM_TYPE.JUHUNCOIN]: asItem(70236),
	[ITEM_TYPE.HORSERACEPOINT]: asItem(70300),
	[ITEM_TYPE.ARMYSOUL]: asItem(70299),
	[ITEM_TYPE.WEAPON]: from(tableAccessors.getBaseWeaponInfoById, inPlainColumns),
	/** Whoever gives a tactic tells its name in a way of its own. */
	[ITEM_TYPE.TACTICAL]: (id) => ["", "0", "", tableAccessors.getBaseFormationTacticalInfoById(id)?.icon ?? ""],
	[ITEM_TYPE.SERVERBATTLEPOINT]: asItem(70369),
	[ITEM_TYPE.VIPCOUPON]: asItem(70374),
	[ITEM_TYPE.FALSEPAY]: asItem(79001),
	[ITEM_TYPE.FALSEMONTH]: asItem(79002),
	[ITEM_TYPE.CAMP_MONEY]: asItem(79003),
};

const FRAGMENTS: readonly ItemType[] = [
	ITEM_TYPE.TANK_PIECE,
	ITEM_TYPE.EQUIP_PIECE,
	ITEM_TYPE.TREASURE_PIECE,
	ITEM_TYPE.RUNE_PIECE,
];
const WHITE = 1;

// ---- reward strings

/** An entry whose kind has nothing to show is left out. */
export const getItemListByStr = (rewards: RowId | null | undefined): ItemRecord[] =>
	getInfoListByStr(String(rewards ?? "")).flatMap(
		([type = "", id = "", num]) => getItemByIdAndType(itemType(type), id, num) ?? [],
	);
export const getItemByStr = (rewards: RowId | null | undefined): ItemRecord | null =>
	getItemListByStr(rewards)[0] ?? null;

/** Entries that lack a field are left out. */
export const getThingsByStr = (rewards: string | undefined): Thing[] =>
	getInfoListByStr(rewards).flatMap(([type, id, num]) =>
		type && id && num ? { type: itemType(type), id: int(id), num: int(num) } : [],
	);
export const getItemsOf = (...things: readonly Thing[]): ItemRecord[] =>
	things.flatMap(({ type, id, num }) => getItemByIdAndType(type, id, num) ?? []);

export function getItemByIdAndType(type: ItemType, id: RowId, count?: RowId): ItemRecord | null {
	const source = SOURCES[type];
	if (!source) return null;
	const look = source(id);
	if (!look) {
		log.warn(`no table has the item ${id} of kind ${type}`);
		return null;
	}
	const [name, quality, desc, img] = look;
	const record: ItemRecord = {
		type,
		id: int(id),
		name,
		quality: int(quality),
		desc,
		img: img && getIconPath(img),
		isChip: FRAGMENTS.includes(type),
	};
	const num = int(count);
	if (Number.isNaN(num)) return record;
	// White heroes come in heaps: the name tells how many, and the cell shows one.
	if (type === ITEM_TYPE.TANK && record.quality === WHITE)
		return { ...record, name: makeStr(STRID.NJN, num, name), num: 1 };
	return { ...record, num };
}

/** The kinds alone, for the refresh of the player record that follows a reward. */
export const getTypeListByStr = (rewards: string): ItemType[] =>
	getInfoListByStr(rewards).map(([type = ""]) => itemType(type));
export const getTypeListByItemList = (list: readonly ItemRecord[]): ItemType[] => list.map(({ type }) => type);

/** What kinds of things there are to win, without saying which. */
export const getTypeItemListByStr = (rewards: string): Pick<ItemRecord, "name" | "img" | "quality">[] =>
	getTypeListByStr(rewards).flatMap((type) => {
		const kind = tableAccessors.getBaseResourceTypeById(type);
		return kind ? { name: kind.itemname, img: getIconPath(kind.picturename), quality: int(kind.quality) } : [];
	});

// ---- other lists of the tables and messages

/** The fields of each entry of a list such as "1,120;2,900;". */
export const getInfoListByStr = (list: string | undefined): string[][] =>
	entries(list).map((entry) => entry.split(","));
export { entries as getArrayByString };
/** Adds up what an attribute list gives. */
export const getAttributeByStr = (list: string | undefined): AttributeMap => sumAttributes(attributePairs(list));

// ---- pictures

export { getIconPath, getImageInfoById };
/** A guild's emblem. */
export const getArmyIconByType = (emblem: RowId): string => `${DIR_ICON}icon_juntuan_juntuanicon${emblem}.png`;
export const getMainTankIconBySexAndUniformId = (sex: number, _uniformId?: RowId): string =>
	sex === ROLE_SEX.MALE ? touxiang_touxiang_1004_png : touxiang_touxiang_1009_png;
