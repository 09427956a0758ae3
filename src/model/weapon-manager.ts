/** War banners. */
import { entries, int } from "#cfg/table";
import { DataManager } from "./data-manager";

/** What strengthening costs, by the quality of the banner. */
const COST = { 3: "blue", 4: "purp", 5: "orang", 6: "red", 7: "gold" } as const;

export const WeaponManager = {
	/** The army soul that a banner of this level and quality has taken. It is the second entry of each level's cost. */
	getTotalCostByLevelAndType(level: number, quality: number): number {
		const column = COST[quality as keyof typeof COST];
		let sum = 0;
		for (let each = 1; column && each <= level; each++) {
			const [, soul = ""] = entries(DataManager.getWeaponIntensifyCostById(each)?.[column]);
			sum += int(soul.split(",")[2] ?? 0);
		}
		return sum;
	},
};
