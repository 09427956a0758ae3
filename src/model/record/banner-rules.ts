/** War banners. */
import { ATTRI_NAME, ATTRI_TYPE, IS_ATTRI_PERCENT } from "#cfg/attributes";
import { entries, int, num } from "#cfg/table";
import type { TextId } from "#cfg/texts";
import type { RoleWeapon } from "#model/record/role-weapon";
import { session } from "#model/session";

/** One of a banner's attributes. */
export interface BannerAttribute {
	/** The attribute's id. */
	type: number;
	typeStr: TextId | "";
	/** With two decimals. */
	value: string;
	/** As players read it. */
	valueStr: string;
}

/** What strengthening costs, by the quality of the banner. */
const COST = { 3: "blue", 4: "purp", 5: "orang", 6: "red", 7: "gold" } as const;

/** `value`: with two decimals. */
export function bannerValueText(type: number, value: string): string {
	if (IS_ATTRI_PERCENT[type]) return `${value}%`;
	return type === ATTRI_TYPE.SPEED ? value : String(int(value));
}

export const bannerRules = {
	/** By slot; the first one is at 0. */
	getPropertyInfo(banner: RoleWeapon): BannerAttribute[] {
		const slots: BannerAttribute[] = [];
		for (const [key, exact] of Object.entries(banner.attributes)) {
			const [slot = 0, type = 0] = key.split(":").map(int);
			const value = num(exact).toFixed(2);
			slots[slot - 1] = { type, typeStr: ATTRI_NAME[type] ?? "", value, valueStr: bannerValueText(type, value) };
		}
		return slots;
	},

	/** The army soul that a banner of this level and quality has taken. It is the second entry of each level's cost. */
	getTotalCostByLevelAndType(level: number, quality: number): number {
		const column = COST[quality as keyof typeof COST];
		let sum = 0;
		for (let each = 1; column && each <= level; each++) {
			const [, soul = ""] = entries(session.getWeaponIntensifyCostById(each)?.[column]);
			sum += int(soul.split(",")[2] ?? 0);
		}
		return sum;
	},
};
