/** The player's treasures and their pieces. Every answer is read from the record as it is now. */
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleTreasure, RoleTreasureChip } from "#model/record/role-treasure";
import type { GearMasterInfo } from "#model/tank/gear";

/** The ways in which a treasure grows. */
export const FLAG = { INTENSIFY: 1, REFINE: 2, MERGE: 3 } as const;

/** Their pieces can be snatched by a player who holds none of them. */
export const COMMON_TREASURES: readonly number[] = [40001, 40002, 40003, 40004];

/** Kinds from this one on are not worn: they are food for the others. */
const EXPERIENCE = 3;
export const isExperience = (treasure: RoleTreasure): boolean => int(treasure.getBaseInfo()?.TreasureT) >= EXPERIENCE;

export const treasureOf = (chipId: number): number => Math.trunc(chipId / 10);
/** A treasure is made of as many pieces as its quality counts. */
export const chipsOf = (treasureId: number): number[] =>
	Array.from(
		{ length: int(DataManager.getBaseTreasureInfoById(treasureId)?.TreasureQ ?? 0) },
		(_, at) => treasureId * 10 + at + 1,
	);

const owned = (): RoleTreasure[] => DataManager.roleBaseInfo.treasureList;

/** In place, by exchange: that is the order in which players know the treasures of one kind. */
function sortByKind(list: RoleTreasure[], direction: 1 | -1): RoleTreasure[] {
	for (let i = 0; i < list.length; i++)
		for (let j = i + 1; j < list.length; j++) {
			const [first, later] = [list[i], list[j]];
			if (first && later && direction * (later.treasureId - first.treasureId) < 0) [list[i], list[j]] = [later, first];
		}
	return list;
}

export const TreasureManager = {
	/** Worn or not. */
	getHaveTreasureNum: (treasureId: RowId): number => owned().filter((one) => one.treasureId === int(treasureId)).length,
	/** By sequence id. */
	getTreasureInfoById: (id: RowId): RoleTreasure | null => owned().find((one) => one.id === String(id)) ?? null,
	/** `kind`: `INTENSIFY` or `REFINE` of `FLAG`. */
	getMasterLevelByType(master: GearMasterInfo | null | undefined, kind: number): number {
		const steps = { [FLAG.INTENSIFY]: master?.curUpgradeMaster, [FLAG.REFINE]: master?.curRefineMaster };
		return int(steps[kind as keyof typeof steps]?.slevel ?? 0);
	},

	// ---- lists

	/** In place, the lowest kind first. */
	sortByTreasureId: (list: RoleTreasure[]): RoleTreasure[] => sortByKind(list, 1),
	/** In place, the highest kind first. */
	sortByTreasureId2: (list: RoleTreasure[]): RoleTreasure[] => sortByKind(list, -1),

	getUnequipedTreasureList: (): RoleTreasure[] =>
		TreasureManager.sortByTreasureId(owned().filter((one) => !one.tankSeqId)),
	/** Those that are worn, the others, then the food. */
	getSortTreasureList(): RoleTreasure[] {
		const groupOf = (one: RoleTreasure): number => (isExperience(one) ? 2 : Number(!one.tankSeqId));
		return [0, 1, 2].flatMap((group) =>
			TreasureManager.sortByTreasureId2(owned().filter((one) => groupOf(one) === group)),
		);
	},
	/** What a treasure can be fed with: others that have not grown, those made for it last. */
	getFodderList: (grown: RoleTreasure): RoleTreasure[] =>
		owned()
			.filter((one) => one.id !== grown.id && one.treasureStrengthLevel === 1 && one.treasureRefiningLevel === 0)
			.filter((one) => !one.tankSeqId || isExperience(one))
			.sort((a, b) => Number(isExperience(a)) - Number(isExperience(b)) || a.treasureId - b.treasureId),

	// ---- pieces

	seekChipNum: (chipId: RowId): number => DataManager.roleBaseInfo.getTreasureChipById(chipId)?.treasureChipNum ?? 0,
	/** The record's own list, which keeps this order. */
	getSortTreasureChipList: (): RoleTreasureChip[] =>
		DataManager.roleBaseInfo.treasureChipList.sort((a, b) => b.treasureChipId - a.treasureChipId),
	/** The treasures whose pieces can be snatched, the highest kind first. */
	updateChipsData(): number[] {
		const held = DataManager.roleBaseInfo.treasureChipList.filter((chip) => chip.treasureChipNum > 0);
		const begun = held.map((chip) => treasureOf(chip.treasureChipId));
		return [...new Set([...COMMON_TREASURES, ...begun])].sort((a, b) => b - a);
	},
	/** The player holds every piece of it. */
	isComplete(treasureId: number): boolean {
		const chips = chipsOf(treasureId);
		return chips.length > 0 && chips.every((chip) => TreasureManager.seekChipNum(chip) > 0);
	},
	haveTreasureToCompound: (): boolean => TreasureManager.updateChipsData().some(TreasureManager.isComplete),
};
