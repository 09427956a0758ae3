/** How many heroes, pieces of equipment and treasures the player may keep. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { highestVip } from "#model/vip-limit-manager";

const EQUIPMENT_PLACES = 80;

export type Bag = "heroes" | "equipment" | "treasures";

/** The columns of the level's places, and of those that a VIP level adds. */
const COLUMNS = { heroes: ["jijia", "wujiangBB"], treasures: ["baowu", "baowuBB"] } as const;
const LISTS = { heroes: "tankList", equipment: "equipList", treasures: "treasureList" } as const;

export const BagSizes = {
	/** It may be more than the bag holds. */
	countIn: (bag: Bag): number => DataManager.roleBaseInfo[LISTS[bag]].length,

	sizeOf(bag: Bag, vipLevel = DataManager.roleBaseInfo.vipLevel): number {
		if (bag === "equipment") return EQUIPMENT_PLACES;
		const [own, extra] = COLUMNS[bag];
		const level = DataManager.getBaseLevelUpById(DataManager.roleBaseInfo.level);
		const vip = DataManager.getBaseVipLimitInfoById(Math.min(vipLevel, highestVip()));
		return (int(level?.[own]) || 0) + (int(vip?.[extra]) || 0);
	},

	isFull: (bag: Bag): boolean => BagSizes.countIn(bag) >= BagSizes.sizeOf(bag),

	/** Whether recharging may still make it larger. */
	canGrow: (bag: Bag): boolean => bag !== "equipment" && DataManager.roleBaseInfo.vipLevel < highestVip(),

	/** The first VIP level at which it holds more; null when there is none. */
	nextLarger(bag: Bag): { vipLevel: number; size: number } | null {
		const now = BagSizes.sizeOf(bag);
		for (let vipLevel = DataManager.roleBaseInfo.vipLevel + 1; vipLevel <= highestVip(); vipLevel++) {
			const size = BagSizes.sizeOf(bag, vipLevel);
			if (size > now) return { vipLevel, size };
		}
		return null;
	},
};
