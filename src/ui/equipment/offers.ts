/** The player's things as the list to choose from shows them. */

import { attributeName, attributeValue } from "#cfg/attribute-words";
import { WEAPON_TYPE_NAME } from "#cfg/hero-kinds";
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import { int, type RowId } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { EquipManager } from "#model/equipment/equip-manager";
import { getItemByIdAndType } from "#model/items";
import { hasGrown } from "#model/lineup/gear";
import type { RoleEquip, RoleEquipChip } from "#model/record/role-equip";
import type { RoleRune, RoleRuneChip } from "#model/record/role-rune";
import type { RoleTreasure } from "#model/record/role-treasure";
import type { RoleWeapon } from "#model/record/role-weapon";
import { attributePairs } from "#model/tables/attribute-maps";
import { TANKQUALITY_ID } from "#model/tank/kinds";
import { isExperience } from "#model/treasure/treasure-manager";
import { WeaponManager } from "#model/treasure/weapon-manager";
import type { Candidate } from "#ui/widgets/choice-row";

const { PURPLE, ORANGE } = TANKQUALITY_ID;

export interface Offer extends Candidate {
	/** Its part of the list that a sale sends. */
	entry: string;
	/** The player is asked before he parts with it. */
	isPrecious: boolean;
	/** So it would be worth more in the recycle bin. */
	hasGrown?: boolean;
}

/** What every kind has. `preciousFrom`: a quality. */
function offer(id: string, type: ItemType, kind: RowId, worth: number, preciousFrom: number): Offer {
	// A kind that the tables do not know still gets an entry, with a blank name and picture and
	// quality 0.
	const item = getItemByIdAndType(type, kind) ?? { type, name: "", img: "", quality: 0, isChip: false };
	const price = makeStr(STRID.JG, worth);
	// The entry is the record's id closed by a semicolon. Kinds that are sent in another form
	// replace it after spreading this result.
	return { id, item, worth, price, facts: [], entry: `${id};`, isPrecious: item.quality >= preciousFrom };
}

/**
 * Common to equipment and treasures. It has to be spread after `offer`, whose empty `facts` it
 * replaces.
 */
const grown = (gear: RoleEquip | RoleTreasure): Pick<Offer, "facts" | "goldLevel" | "hasGrown"> => ({
	hasGrown: hasGrown(gear),
	facts: [
		[STRID.DJM, gear.getUpgradeLevel()],
		[STRID.JLM, gear.getRefineLevel()],
	],
	goldLevel: gear.getGoldLevel(),
});

export const equipOffer = (piece: RoleEquip): Offer => ({
	...offer(piece.id, ITEM_TYPE.EQUIP, piece.equipId, piece.getPrice(piece.getQuality()), ORANGE),
	...grown(piece),
});

/** A stack is sold whole. */
export function equipChipOffer(chip: RoleEquipChip): Offer {
	const { id, equipChipId: kind, equipChipNum: owned } = chip;
	const { quality = 0, neednum } = chip.getBaseInfo() ?? {};
	// The worth covers the whole stack: at a price of 20 each, 30 fragments come to 600. The entry
	// names the kind and the count instead of the record's id, so kind 7 gives "7,30;".
	return {
		...offer(id, ITEM_TYPE.EQUIP_PIECE, kind, EquipManager.getEquipChipPriceById(quality) * owned, ORANGE),
		facts: [[STRID.SLM, `${owned}/${neednum}`]],
		entry: `${kind},${owned};`,
	};
}

export function treasureOffer(treasure: RoleTreasure): Offer {
	const price = treasure.getPrice(treasure.getQuality());
	const plain = offer(treasure.id, ITEM_TYPE.TREASURE, treasure.treasureId, price, ORANGE);
	// `isPrecious` comes last to replace the value from `plain`. An experience treasure is asked
	// about whatever its quality; others are from orange upwards.
	return { ...plain, ...grown(treasure), isPrecious: plain.isPrecious || isExperience(treasure) };
}

/** As food a treasure is worth its experience; those that are made for it are not precious. */
export function fodderOffer(treasure: RoleTreasure): Offer {
	const worth = int(treasure.getBaseInfo()?.exp ?? 0);
	// Differs from a sale in both parts: the bound is purple instead of orange, and experience
	// treasures are exempt instead of included.
	const isPrecious = treasure.getQuality() >= PURPLE && !isExperience(treasure);
	// Starts from the sale offer and replaces worth, price and preciousness; level facts, growth
	// and entry stay the same.
	return { ...treasureOffer(treasure), worth, price: makeStr(STRID.JYMJ, worth), isPrecious };
}

/**
 * Asked about from purple on. The level goes on the badge, which leaves the facts to the
 * attributes, and any lock state other than 0 counts as locked.
 */
export const bannerOffer = (banner: RoleWeapon): Offer => ({
	...offer(banner.id, ITEM_TYPE.WEAPON, banner.weaponProductionId, banner.getPrice(), PURPLE),
	note: `[${textOf(WEAPON_TYPE_NAME[int(banner.getBaseInfo()?.type)])}]`,
	facts: WeaponManager.getPropertyInfo(banner).map(({ typeStr, valueStr }) => [`${textOf(typeStr)}:`, valueStr]),
	badge: makeStr(STRID.NJ, banner.weaponProductionLevel),
	hasGrown: hasGrown(banner),
	isLocked: banner.lockState !== 0,
});

/** A rune's first attribute, as a caption and its value. */
export function runeFact(rune: RoleRune): [string, string] {
	// Takes the first pair alone. A rune without a base row or without pairs is shown with
	// attribute "0" and value 0.
	const [[attribute, value] = ["0", 0]] = attributePairs(rune.getBaseInfo()?.value);
	return [makeStr(STRID.CZNM, attributeName(attribute)), attributeValue(attribute, value)];
}

/**
 * The entry ends in a comma where the default has a semicolon, so it must follow the spread.
 */
export const runeOffer = (rune: RoleRune): Offer => ({
	...offer(rune.id, ITEM_TYPE.RUNE, rune.runeId, rune.getPrice(), PURPLE),
	facts: [runeFact(rune)],
	entry: `${rune.id},`,
});

/**
 * Price times count gives the worth, as for equipment fragments, but the entry holds the record's
 * id with no count.
 */
export const runeChipOffer = (chip: RoleRuneChip): Offer => ({
	...offer(chip.id, ITEM_TYPE.RUNE_PIECE, chip.runeChipId, chip.getPrice() * chip.runeChipNum, ORANGE),
	facts: [[STRID.SLM, `${chip.runeChipNum}/${chip.getBaseInfo()?.needchip}`]],
	entry: `${chip.id},`,
});
