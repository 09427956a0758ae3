/**
 * A hero's rank rises in steps, and each step asks for things that the hero must wear first, written "place,thing".
 * Kinds with an awakened form wear runes and count legendary ranks; all others wear awake items and count stars.
 */
import { type ConfigRow, entries, int, type RowId } from "#cfg/table";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { TANKTYPE_ID } from "./kinds";
import { TankLookups } from "./lookups";

/** The states of a place. */
export const AWAKEEQUIPSTATUS = {
	/** Worn. */
	HAVEEQUIP: 0,
	/** In the bag. */
	CANEQUIP: 1,
	/** There are fragments or materials enough. */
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

/** The rune or the awake item of an entry. */
export const runeOf = (entry: string): number => int(entry.split(",")[1]);

export const TankRankSteps = {
	/** Which of the two awakenings is the hero's. */
	risesByLegendaryRanks: (hero: RoleTank): boolean => int(hero.getBaseInfo()?.isawke) > 0,

	/** Takes a rune or an awake item: no id stands for both. */
	getAwakeItemNum(id: RowId): number {
		const { runeList, awakeItemList } = session.roleBaseInfo;
		const runes = runeList.filter(({ runeId }) => runeId === int(id)).map(({ runeNum }) => runeNum);
		const items = awakeItemList.filter(({ awakeId }) => awakeId === int(id)).map(({ awakeNum }) => awakeNum);
		return [...runes, ...items].reduce((sum, count) => sum + count, 0);
	},

	isHaveAwakeItem: (id: RowId, count = 1): boolean => TankRankSteps.getAwakeItemNum(id) >= Math.max(1, count),

	/** Whether the hero wears what the entry says, where it says. */
	isHaveEquipAwakeItem: (seqId: string, entry: string): boolean =>
		entries(TankLookups.getTankInfo(seqId)?.tankWakeInfo).includes(entry),

	/** A rune of its fragments, an awake item of its materials. */
	isAwakeEquipCanCompose(id: RowId): boolean {
		const rune = session.getBaseRuneInfoById(id);
		if (rune) return session.roleBaseInfo.getRuneChipNum(rune.chip) >= int(rune.num);
		const materials = wornEntries(session.getBaseAwakeEquipById(id)?.material ?? "").map((entry) => entry.split(","));
		return (
			materials.length > 0 && materials.every(([part = "", count]) => TankRankSteps.isHaveAwakeItem(part, int(count)))
		);
	},

	getAwakeEquipStatus(seqId: string, entry: string): AwakeEquipStatus {
		if (TankRankSteps.isHaveEquipAwakeItem(seqId, entry)) return AWAKEEQUIPSTATUS.HAVEEQUIP;
		if (TankRankSteps.isHaveAwakeItem(runeOf(entry))) return AWAKEEQUIPSTATUS.CANEQUIP;
		if (TankRankSteps.isAwakeEquipCanCompose(runeOf(entry))) return AWAKEEQUIPSTATUS.CANCOMPOSE;
		return AWAKEEQUIPSTATUS.TOGET;
	},
};
