/** The ways in which gear grows, and what keeps a player from taking one. */
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { factsOf, type GearFacts, type GearKind, type Piece } from "./gear";

/** A treasure's gold growth is called merging. */
export type GearGrowth = "strengthen" | "refine" | "star" | "gold";

/**
 * Compared with a treasure's part. A treasure of this part is refused both strengthening and
 * refining, whatever its level.
 */
const EXPERIENCE_TREASURE = 3;

/** A tip, or false. */
type Check = string | false;

/**
 * False once the player's level has reached openLevel, which lets the next term of the caller's ||
 * chain have its turn.
 */
function locked(feature: number): Check {
	const { openLevel, desc } = FunctionOpenManager.getFunctionOpenInfo(feature);
	return DataManager.roleBaseInfo.level < int(openLevel) && desc;
}

/**
 * A check gives the first tip that applies, so the order of its terms decides what the player
 * reads. A growth without an entry, such as any of a banner's, meets no refusal.
 */
const CHECKS: Record<GearKind, Partial<Record<GearGrowth, (facts: GearFacts) => Check>>> = {
	equipment: {
		// The lower of two limits counts: at player level 30 a piece stops at 60, or at the
		// general maximum if that is less.
		strengthen: ({ level }) =>
			locked(LEVELLIMIT_TYPE.EQUI_QIANGHUA) ||
			(level >= Math.min(2 * DataManager.roleBaseInfo.level, DataManager.getMaxEquipUpgradeLevel()) && STRID.ZBQHDJ),
		refine: ({ refine }) =>
			locked(LEVELLIMIT_TYPE.EQUI_JINGLIAN) || (refine >= DataManager.getMaxEquipRefineLevel() && STRID.ZBJLDJ),
		star: () => locked(LEVELLIMIT_TYPE.TANKAWAKEN),
		// Gold growth waits for full refinement here, but for full strengthening with treasures.
		// The tip is given the level that has to be reached.
		gold: ({ refine, gold }) =>
			(refine < DataManager.getMaxEquipRefineLevel() &&
				makeStr(STRID.ZBQHNJKQ, DataManager.getMaxEquipRefineLevel())) ||
			(gold >= DataManager.getMaxEquipGoldLevel() && STRID.LJYM),
	},
	treasure: {
		strengthen: ({ part, level }) =>
			(part === EXPERIENCE_TREASURE && STRID.JYBWNQ) ||
			locked(LEVELLIMIT_TYPE.TREASURE_QIANGHUA) ||
			(level >= DataManager.getMaxTreasureUpgradeLevel() && STRID.BWQHDJ),
		refine: ({ part, refine }) =>
			(part === EXPERIENCE_TREASURE && STRID.JYBWNJ) ||
			locked(LEVELLIMIT_TYPE.TREASURE_JINLIAN) ||
			(refine >= DataManager.getMaxTreasureRefineLevel() && STRID.BWJLYM),
		gold: ({ level, gold }) =>
			(level < DataManager.getMaxTreasureUpgradeLevel() &&
				makeStr(STRID.BWQHNJKQ, DataManager.getMaxTreasureUpgradeLevel())) ||
			(gold >= DataManager.getMaxTreasureGoldLevel() && STRID.RJYM),
	},
	banner: {},
};

/** What the player reads in place of the growth screen; null when nothing stands in the way. */
export function growthRefusal(piece: Piece, growth: GearGrowth): string | null {
	const facts = factsOf(piece);
	// Both false and a missing check come out as null.
	return CHECKS[facts.kind][growth]?.(facts) || null;
}
