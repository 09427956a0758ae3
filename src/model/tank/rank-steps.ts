/**
 * A hero's legendary rank rises in steps, and each step asks for things that the hero must wear first. A worn one is
 * written "place,rune"; the older awakening, which counts the same ranks in stars, writes the bare id of an item.
 */
import { type ConfigRow, entries, int, type RowId } from "#cfg/table";
import { session } from "#model/session";
import { TANKTYPE_ID } from "./kinds";
import { TankLookups } from "./lookups";

/** The states of a place. */
export const AWAKEEQUIPSTATUS = {
	/** Worn. */
	HAVEEQUIP: 0,
	/** In the bag. */
	CANEQUIP: 1,
	/** There are fragments enough. */
	CANCOMPOSE: 2,
	TOGET: 3,
} as const;
export type AwakeEquipStatus = (typeof AWAKEEQUIPSTATUS)[keyof typeof AWAKEEQUIPSTATUS];

const COLUMNS: Readonly<Record<number, "material1" | "material2" | "material3" | "material4">> = {
	[TANKTYPE_ID.PHYSICAL]: "material1",
	[TANKTYPE_ID.MAGIC]: "material2",
	[TANKTYPE_ID.DEFENSE]: "material3",
	[TANKTYPE_ID.ASSIST]: "material4",
};

/** The entries of a column; "0" is none. */
export const wornEntries = (list: string): string[] => entries(list).filter((entry) => entry !== "0");

/** What a hero of this type has to wear for the step. */
export function slotsOf(step: ConfigRow<"awake">, tankType: RowId): string[] {
	const column = COLUMNS[int(tankType)];
	return column ? wornEntries(step[column]) : [];
}

export const runeOf = (entry: string): number => int(entry.split(",")[1]);

export const TankRankSteps = {
	getAwakeItemNum: (runeId: RowId): number =>
		session.roleBaseInfo.runeList
			.filter((rune) => rune.runeId === int(runeId))
			.reduce((sum, rune) => sum + rune.runeNum, 0),

	isHaveAwakeItem: (runeId: RowId, count = 1): boolean => TankRankSteps.getAwakeItemNum(runeId) >= Math.max(1, count),

	/** Whether the hero wears what the entry says, where it says. */
	isHaveEquipAwakeItem: (seqId: string, entry: string): boolean =>
		entries(TankLookups.getTankInfo(seqId)?.tankWakeInfo).includes(entry),

	isAwakeEquipCanCompose(runeId: RowId): boolean {
		const rune = session.getBaseRuneInfoById(runeId);
		return rune !== null && session.roleBaseInfo.getRuneChipNum(rune.chip) >= int(rune.num);
	},

	getAwakeEquipStatus(seqId: string, entry: string): AwakeEquipStatus {
		if (TankRankSteps.isHaveEquipAwakeItem(seqId, entry)) return AWAKEEQUIPSTATUS.HAVEEQUIP;
		if (TankRankSteps.isHaveAwakeItem(runeOf(entry))) return AWAKEEQUIPSTATUS.CANEQUIP;
		if (TankRankSteps.isAwakeEquipCanCompose(runeOf(entry))) return AWAKEEQUIPSTATUS.CANCOMPOSE;
		return AWAKEEQUIPSTATUS.TOGET;
	},
};
