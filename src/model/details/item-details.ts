/** What there is to tell about a hero, a piece of gear, a rune or a fragment: a head and sections, without pictures. */
import { attributeName, attributeValue } from "#cfg/attribute-words";
import { CAMP_TYPE_ICON, EQUIP_TYPE_NAME, TANK_TYPE_NAME, TREASURE_TYPE_NAME } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { getIconPath } from "#cfg/res";
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { makeStr, STRID, type TextId, textOf } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import type { GearSkill } from "#model/record/gear-rules";
import { RoleEquip } from "#model/record/role-equip";
import { RoleTreasure } from "#model/record/role-treasure";
import { attributePairs } from "#model/tables/attribute-maps";
import { imageOf } from "#model/tables/hero-image";
import { skillWords } from "./skill-words";

/** The lead has no quality of its own: whoever shows one says which. Its fates and talents follow it. */
export interface Lead {
	/**
	 * Decides where fates and talents come from. Without it `quality` is ignored and the hero's
	 * own columns are used.
	 */
	isLead?: boolean;
	quality?: RowId;
}

/**
 * There is no tag field: readers tell the shapes apart by whether `values`, `suit` or `texts` is
 * present. A new shape needs a key of its own, or such tests will take it for another.
 */
export type Section = { title: TextId } & (
	| { values: NamedValue[] }
	| { texts: string[]; centered?: boolean }
	| SuitSection
);
export interface SuitSection {
	suit: ConfigRow<"equip_suit">;
	/** Of the piece that is looked at. */
	quality: string;
}
export type NamedValue = readonly [name: string, value: string];

interface ItemDetails {
	name: string;
	/** As the table says. */
	quality: string;
	/** What kind of hero or gear it is; "" for runes. */
	type: string;
	/** Heroes have a figure and mostly a camp, other things a picture. */
	picture?: string;
	armature?: string;
	campIcon?: string;
	sections: Section[];
}

export type DetailedType =
	typeof ITEM_TYPE.TANK | typeof ITEM_TYPE.EQUIP | typeof ITEM_TYPE.TREASURE | typeof ITEM_TYPE.RUNE;

/**
 * The lowest quality whose legendary skills are shown.
 */
const RED = 6;
/**
 * Heroes of this camp are shown without a camp icon.
 */
const FREE_CAMP = 9;

/**
 * Finds the row in the table for the type and hands it to the matching teller; an id without a row
 * gives null. `lead` matters for heroes alone. A kind added to `DetailedType` needs its own case,
 * as there is no default.
 */
export function getItemDetails(type: DetailedType, id: RowId, lead: Lead = {}): ItemDetails | null {
	switch (type) {
		case ITEM_TYPE.TANK:
			return told(DataManager.getBaseTankInfoById(id), (row) => aboutHero(row, lead));
		case ITEM_TYPE.EQUIP:
			return told(DataManager.getBaseEquipInfoById(id), aboutEquip);
		case ITEM_TYPE.TREASURE:
			return told(DataManager.getBaseTreasureInfoById(id), aboutTreasure);
		case ITEM_TYPE.RUNE:
			return told(DataManager.getBaseRuneInfoById(id), aboutRune);
	}
}
const told = <Row>(row: Row | null, tell: (row: Row) => ItemDetails): ItemDetails | null => row && tell(row);

// ---- attributes and skills

/** Attributes that give nothing are left out, and a section without any with them. */
function valueSection(title: TextId, attributes: readonly (readonly [id: string, value: number])[]): Section[] {
	// The filter drops 0 and also NaN, so a column that is not a number leaves no line behind.
	const values = attributes
		.filter(([, value]) => value)
		.map(([id, value]) => [attributeName(id), attributeValue(id, value)] as const);
	// Returns a list of one section or none, so that callers can spread it in place without a
	// check. With the values 100 and 0 one line remains; with 0 alone the title goes too.
	return values.length > 0 ? [{ title, values }] : [];
}

/**
 * The row may list skills at a lower quality as well, so having some is not enough: quality "5"
 * gives no section, "6" gives one if there are skills.
 */
function skillSection(quality: string, skills: readonly GearSkill[]): Section[] {
	if (int(quality) < RED || skills.length === 0) return [];
	return [{ title: "SBJN", texts: skills.map(({ name, desc }) => `[${name}] ${desc}`) }];
}

/** What worn pieces of a set give: "Attack+100 Life+5%". */
export const bonusText = (list: string): string =>
	attributePairs(list)
		.map(([id, value]) => `${attributeName(id)}+${attributeValue(id, value)}`)
		.join(" ");

// ---- gear

/** A new piece is at level 1. */
function aboutEquip(row: ConfigRow<"EquipInfo">): ItemDetails {
	// A record made just for this call and not added to the player's gear. It lets the page use
	// the same calculations as `RoleEquip`, which need the id and level filled in first.
	const piece = Object.assign(new RoleEquip(), { equipId: int(row.EquipID), equipStrengthLevel: 1 });
	const suit = DataManager.getBaseSuitEffectById(row.SetequipeffectID);
	return {
		name: row.EquipName,
		quality: row.EquipQuality,
		type: textOf(EQUIP_TYPE_NAME[int(row.EquipType)]),
		picture: getIconPath(row.Figure),
		sections: [
			...valueSection("JBXX", Object.entries(piece.getUpgradeEffect())),
			...valueSection("MJQHZJ", [[row.EquipAttributeType, Number(row.EquipAttributeUp)]]),
			...skillSection(row.EquipQuality, piece.getLegendarySkillInfo()),
			...(suit ? [{ title: "TZ", suit, quality: row.EquipQuality } as const] : []),
			{ title: "MS", texts: [row.des] },
		],
	};
}

/**
 * `TreasureAttrT` and `TreasureUp` run in parallel, both split at ";": the step in second place
 * belongs to the attribute in second place, so the order of the two columns must agree. The level
 * 1 values, in contrast, are looked up by attribute id. A missing value or step counts as 0, which
 * `valueSection` then leaves out.
 */
function aboutTreasure(row: ConfigRow<"TreasureInfo">): ItemDetails {
	const piece = Object.assign(new RoleTreasure(), { treasureId: int(row.TreasureID), treasureStrengthLevel: 1 });
	const effect = piece.getUpgradeEffect();
	const attributes = row.TreasureAttrT.split(";");
	const steps = row.TreasureUp.split(";");
	return {
		name: row.TreasureName,
		quality: row.TreasureQ,
		type: textOf(TREASURE_TYPE_NAME[int(row.TreasureT)]),
		picture: getIconPath(row.Figure),
		sections: [
			...valueSection(
				"JBXX",
				attributes.map((id) => [id, effect[id] ?? 0]),
			),
			...valueSection(
				"MJQHZJ",
				attributes.map((id, place) => [id, Number(steps[place] ?? 0)]),
			),
			...skillSection(row.TreasureQ, piece.getLegendarySkillInfo()),
			{ title: "MS", texts: [row.Desc] },
		],
	};
}

function aboutRune(row: ConfigRow<"rune">): ItemDetails {
	// Only the first attribute is told, and its name goes through a text template. These values do
	// not pass through `valueSection`, so the JBXX title stays even when the list is empty.
	const values = attributePairs(row.value)
		.slice(0, 1)
		.map(([id, value]) => [makeStr(STRID.CZN, attributeName(id)), attributeValue(id, value)] as const);
	return {
		name: row.name,
		quality: row.quality,
		type: "",
		picture: getIconPath(row.img),
		sections: [
			{ title: "JBXX", values },
			{ title: "MS", texts: [row.desc], centered: true },
		],
	};
}

// ---- heroes

/** The rows of a list; null where an entry is empty. */
const rowsOf = <Row>(list: string | undefined, ask: (id: string) => Row | null): (Row | null)[] =>
	(list || "0").split(";").map((id) => (id && id !== "0" ? ask(id) : null));

/**
 * Keeps a null for each empty or unknown entry, so the result has as many places as the list and
 * callers must skip the gaps.
 */
export function fatesOf(
	hero: ConfigRow<"TankInfo">,
	{ isLead, quality = 0 }: Lead,
): (ConfigRow<"Relationship"> | null)[] {
	// When the quality has no row the list is undefined, which `rowsOf` reads as a single empty
	// entry. The lead then has one null here and no fate section.
	const list = isLead ? DataManager.getBaseRoleFateInfoById(quality)?.fatestrs : hero.Fate;
	// A list like "12;;0;15" gives a row, two nulls and a row, if both ids are known. The lookup
	// is handed over detached from `DataManager`, so it must work without a receiver.
	return rowsOf(list, DataManager.getBaseRelationshipById);
}
function talentsOf(hero: ConfigRow<"TankInfo">, { isLead, quality = 0 }: Lead): (ConfigRow<"Talent"> | null)[] {
	// The same row as for the fates, but its other list, so both sections change together with the
	// lead's quality.
	const list = isLead ? DataManager.getBaseRoleFateInfoById(quality)?.talentstrs : hero.Talent;
	return rowsOf(list, DataManager.getBaseTalentById);
}

function aboutHero(row: ConfigRow<"TankInfo">, lead: Lead): ItemDetails {
	// Skills appear in this order of columns. Those that are empty or "0" are skipped, so a hero
	// may show fewer than four, or a bare title with none.
	const skills = [row.TanknormalskillID, row.TankspecialskillID, row.TankCooperationskillID, row.TankskillID];
	// The lead shows no camp whatever its row says. A camp without an icon ends as "" as well.
	const isCampShown = !lead.isLead && int(row.Camp) !== FREE_CAMP;
	return {
		name: row.Tankname,
		quality: row.TankQuality,
		type: textOf(TANK_TYPE_NAME[int(row.Tanktype)]),
		armature: imageOf(row).armature,
		campIcon: (isCampShown && CAMP_TYPE_ICON[int(row.Camp)]) || "",
		sections: [
			{
				title: "JN",
				texts: skills.filter((id) => id && id !== "0").map((id) => skillWords(id)),
			},
			...listSection("YF", fatesOf(row, lead), ({ FateName, Fatedesc }) => `[${FateName}] ${Fatedesc}`),
			...listSection("TF", talentsOf(row, lead), ({ Name, Desc }) => `[${Name}] ${Desc}`),
		],
	};
}
/**
 * Gaps vanish because `flatMap` flattens the empty list returned for a null row. When no row is
 * left the title is dropped too, unlike the skills section in `aboutHero`.
 */
function listSection<Row>(title: TextId, rows: (Row | null)[], tell: (row: Row) => string): Section[] {
	const texts = rows.flatMap((row) => (row ? tell(row) : []));
	return texts.length > 0 ? [{ title, texts }] : [];
}

// ---- fragments

export type PieceType =
	| typeof ITEM_TYPE.TANK_PIECE
	| typeof ITEM_TYPE.EQUIP_PIECE
	| typeof ITEM_TYPE.TREASURE_PIECE
	| typeof ITEM_TYPE.RUNE_PIECE;

interface PieceDetails {
	/** What it belongs to; "" for runes. */
	type: string;
	/** How many make a whole; "" for treasures, which take one of each of their pieces. */
	needed: string;
}

/**
 * Equipment and hero fragments take the count from their own row but the kind from the whole
 * thing, found through the id in that row. An unknown fragment gives "" as its count.
 */
export function getPieceDetails(type: PieceType, id: RowId): PieceDetails {
	switch (type) {
		case ITEM_TYPE.TANK_PIECE: {
			const piece = DataManager.getBaseTankChipById(id);
			// An unknown fragment asks for id 0, and the optional access below allows for no hero
			// being found.
			const hero = DataManager.getBaseTankInfoById(piece?.tankid ?? 0);
			return { type: textOf(TANK_TYPE_NAME[int(hero?.Tanktype)]), needed: piece?.neednum ?? "" };
		}
		case ITEM_TYPE.EQUIP_PIECE: {
			const piece = DataManager.getBaseEquipChipById(id);
			const equip = DataManager.getBaseEquipInfoById(piece?.equipid ?? 0);
			return { type: textOf(EQUIP_TYPE_NAME[int(equip?.EquipType)]), needed: piece?.neednum ?? "" };
		}
		case ITEM_TYPE.TREASURE_PIECE: {
			const piece = DataManager.getBaseTreasureChipInfoById(id);
			// The fragment's own row names the kind, so the treasure is not looked up. The word
			// for treasure comes first, as in "Treasure · Attack".
			return { type: `${STRID.BW} · ${textOf(TREASURE_TYPE_NAME[int(piece?.type)])}`, needed: "" };
		}
		case ITEM_TYPE.RUNE_PIECE:
			return { type: "", needed: DataManager.getBaseRuneChipInfoById(id)?.needchip ?? "" };
	}
}
