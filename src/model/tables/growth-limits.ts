/** The highest levels of what grows. `DataManager` offers them all. */
import { int, num, table } from "#cfg/table";
import { tableAccessors } from "./table-accessors";

/** What was found out from the tables; 0 stands for not yet. */
const found = {
	_maxEquipUpgradeLevel: 0,
	_maxEquipGoldLevel: 0,
	_maxTreasureUpgradeLevel: 0,
	_maxTreasureGoldLevel: 0,
	_maxEquipUpgradeMasterLevel: 0,
	_maxEquipRefineMasterLevel: 0,
	_maxTreasureUpgradeMasterLevel: 0,
	_maxTreasureRefineMasterLevel: 0,
};

/** By the `type` of a row of `strengthreward`. */
const MASTERS = [
	null,
	"_maxEquipUpgradeMasterLevel",
	"_maxEquipRefineMasterLevel",
	"_maxTreasureUpgradeMasterLevel",
	"_maxTreasureRefineMasterLevel",
] as const;

function master(which: NonNullable<(typeof MASTERS)[number]>): number {
	if (!found[which]) growthLimits.updateMasterLevel();
	return found[which];
}

export const growthLimits = {
	getMaxEquipRefineLevel: (): number => 50,
	getMaxTreasureUpgradeLevel: (): number => 80,
	getMaxTreasureRefineLevel: (): number => 20,
	getMaxWeaponIntensifyLevel: (): number => 20,
	getMaxTreasureMergeLevel: (): number => 10,

	/** The first level that the table lacks: equipment that reaches it is fully strengthened. */
	getMaxEquipUpgradeLevel(): number {
		if (!found._maxEquipUpgradeLevel) growthLimits.updateEquipLevel();
		return found._maxEquipUpgradeLevel;
	},
	updateEquipLevel(): void {
		found._maxEquipUpgradeLevel = tableAccessors.getBaseEquipRefineById.series().length + 1;
	},

	/** The same for treasures, whose screens go by the fixed level above. */
	updateTreasureLevel(): void {
		found._maxTreasureUpgradeLevel = tableAccessors.getBaseTreasureRefineById.series().length + 1;
	},

	getMaxEquipGoldLevel(): number {
		if (!found._maxEquipGoldLevel) {
			const levels = tableAccessors.getBaseEquipRefineById.series();
			const end = levels.findIndex((level) => int(level.lianjinexp) === 0);
			found._maxEquipGoldLevel = end === -1 ? levels.length : end;
		}
		return found._maxEquipGoldLevel;
	},

	getMaxTreasureGoldLevel(): number {
		found._maxTreasureGoldLevel ||= table("TreasureRongJinCost").rows.size;
		return found._maxTreasureGoldLevel;
	},

	/** Each master's last step counts, whether or not it is the highest. */
	updateMasterLevel(): void {
		for (const step of tableAccessors.getStrengthRewardInfoById.series()) {
			const which = MASTERS[num(step.type)];
			if (which) found[which] = int(step.slevel);
		}
	},
	getMaxEquipUpgradeMasterLevel: (): number => master("_maxEquipUpgradeMasterLevel"),
	getMaxEquipRefineMasterLevel: (): number => master("_maxEquipRefineMasterLevel"),
	getMaxTreasureUpgradeMasterLevel: (): number => master("_maxTreasureUpgradeMasterLevel"),
	getMaxTreasureRefineMasterLevel: (): number => master("_maxTreasureRefineMasterLevel"),
};

/** For another account, all but the gold levels are found out anew. */
export function forgetGrowthLimits(): void {
	found._maxEquipUpgradeLevel = 0;
	for (const which of MASTERS) if (which) found[which] = 0;
}
