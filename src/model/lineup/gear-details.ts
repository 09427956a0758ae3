/** What there is to tell about a piece that the player owns. */
import { getIconPath } from "#cfg/res";
import { entries, int } from "#cfg/table";
import { STRID, type TextId } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import type { NamedValue } from "#model/details/item-details";
import type { GearSkill } from "#model/record/gear-rules";
import { RoleEquip } from "#model/record/role-equip";
import type { RoleTreasure } from "#model/record/role-treasure";
import { RoleWeapon } from "#model/record/role-weapon";
import { effectsOf, gainsOf } from "./attribute-texts";
import { bannerValues } from "./candidates";
import { factsOf, type Piece, QUALITY_WITH } from "./gear";
import type { GearGrowth } from "./gear-growth";
import type { Section } from "./sections";

type GearSection = Section<GearGrowth>;

/**
 * Caps the ids that suitSection reads from a suit's list. The three effects of a suit ask for 2, 3
 * and 4 pieces, so the last one needs every member.
 */
const SUIT_PIECES = 4;

const reached = (label: TextId, level: number, most: number): NamedValue => [STRID[label], `${level}/${most}`];
const STRENGTHEN = { label: "QH", action: "strengthen" } as const;

/**
 * Banners part ways here, because growthSections asks for refine levels, gold levels and skills,
 * which it takes from equipment and treasures alone. The description closes the list for both.
 */
export function gearSections(piece: Piece): GearSection[] {
	const description: GearSection = { title: "MS", lines: [{ text: factsOf(piece).description }] };
	if (!(piece instanceof RoleWeapon)) return [...growthSections(piece), description];
	const level = reached("QHDJ", piece.weaponProductionLevel, DataManager.getMaxWeaponIntensifyLevel());
	return [{ title: "QHSX", values: [level, ...bannerValues(piece)], button: STRENGTHEN }, description];
}

/** What equipment and treasures call differently. */
const EQUIPMENT = { strengthen: "SXQH", gold: "LJSX", goldLevel: "LJSX", goldButton: "LJJ", skills: "LJJN" } as const;
/**
 * Must have the same keys as EQUIPMENT, because growthSections picks one of the two and then reads
 * it without looking at the kind again.
 */
const TREASURE = { strengthen: "QHSX", gold: "RJSX", goldLevel: "RJJS", goldButton: "RJ", skills: "BWRJ" } as const;

function growthSections(piece: RoleEquip | RoleTreasure): GearSection[] {
	const isEquipment = piece instanceof RoleEquip;
	const words = isEquipment ? EQUIPMENT : TREASURE;
	const { level, refine, gold } = factsOf(piece);
	const hasGold = piece.getQuality() >= QUALITY_WITH.GOLD;
	const mostGold = isEquipment ? DataManager.getMaxEquipGoldLevel() : DataManager.getMaxTreasureGoldLevel();
	const legendary = piece.getLegendarySkillInfo();
	// The order here is the order of the result. A section that doesn't apply stands as false in
	// its place until the last step drops it.
	const sections: (GearSection | false)[] = [
		{
			title: words.strengthen,
			values: [reached("QHDJ", level, piece.getMaxUpgradeLevel()), ...gainsOf(piece.getUpgradeEffect())],
			button: { ...STRENGTHEN, isGuided: true },
		},
		{
			title: "JLSX",
			values: [reached("JLJS", refine, piece.getMaxRefineLevel()), ...gainsOf(piece.getRefineEffect())],
			button: { label: "JLIAN", action: "refine" },
		},
		isEquipment &&
			piece.getQuality() >= QUALITY_WITH.STARS && {
				title: "JXSX",
				stars: piece.stars,
				values: gainsOf(piece.getStarEffect()),
				button: { label: "FM", action: "star" },
			},
		hasGold && {
			title: words.gold,
			values: [reached(words.goldLevel, gold, mostGold), ...(gold > 0 ? gainsOf(piece.getMergeEffect()) : [])],
			button: { label: words.goldButton, action: "gold" },
		},
		legendary.length > 0 && skillSection("SBJN", legendary, refine),
		hasGold && skillSection(words.skills, piece.getGoldSkillInfo(), gold),
		isEquipment && suitSection(piece),
	];
	// Drops false and nothing else, so each condition above has to give a real boolean: a bare
	// legendary.length would leave a 0 in the list.
	return sections.filter((section) => section !== false);
}

/**
 * With 10 reached, skills of level 5 and 10 are lit and one of level 15 is not. Legendary skills
 * are measured by the refine level, gold skills by the gold level.
 */
const skillSection = (title: TextId, skills: readonly GearSkill[], reachedLevel: number): Section => ({
	title,
	lines: skills.map(({ name, desc, level }) => ({ text: `[${name}] ${desc}`, lit: reachedLevel >= int(level) })),
});

/** The pieces that count are with the same wearer, or like this one with none. */
function suitSection(piece: RoleEquip): Section | false {
	const suit = piece.getSuitInfo();
	if (!suit) return false;
	const companions = DataManager.roleBaseInfo.equipList.filter(({ tankSeqId }) => tankSeqId === piece.tankSeqId);
	// An id without a table row is left out through the empty array, so there can be fewer than
	// four members. The cut to four comes first, so no later id takes the vacant place.
	const members = entries(suit.Relevant)
		.slice(0, SUIT_PIECES)
		.flatMap((id) => DataManager.getBaseEquipInfoById(id) ?? [])
		.map(({ EquipID, EquipName, EquipQuality, Icon }) => ({
			name: EquipName,
			icon: getIconPath(Icon),
			quality: int(EquipQuality),
			present: companions.some(({ equipId }) => equipId === int(EquipID)),
		}));
	// Counts kinds, not pieces: two copies of one equipId fill a single member. With 3 present,
	// the effects for 2 and 3 are lit and the one for 4 is not.
	const count = members.filter(({ present }) => present).length;
	return {
		title: "TZ",
		heading: { text: `[${suit.name}]`, quality: piece.getQuality() },
		members,
		lines: [suit.Effect1, suit.Effect2, suit.Effect3].map((effect, i) => ({
			text: `${i + 2}${STRID.JXG}: ${effectsOf(effect).join(" ")}`,
			lit: count >= i + 2,
		})),
	};
}
