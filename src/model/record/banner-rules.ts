/** War banners. */
import { unitOf } from "#cfg/attribute-words";
import { ATTRI_NAME, ATTRI_TYPE } from "#cfg/attributes";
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
	if (unitOf(type)) return value + unitOf(type);
	return bannerRules.isShowFloat(type) ? value : String(int(value));
}

/** The count of one entry of a cost such as "6,0,2000;35,0,10;". */
export const countIn = (cost: string | undefined, place: number): number =>
	int(entries(cost)[place]?.split(",")[2] ?? 0);

export const bannerRules = {
	/** It is written with its decimals, though it is no percentage. */
	isShowFloat: (type: number): boolean => type === ATTRI_TYPE.SPEED,

	/** By slot; the first one is at 0. */
	getPropertyInfo(banner: Pick<RoleWeapon, "attributes">): BannerAttribute[] {
		const slots: BannerAttribute[] = [];
		for (const [key, exact] of Object.entries(banner.attributes)) {
			const [slot = 0, type = 0] = key.split(":").map(int);
			const value = num(exact).toFixed(2);
			slots[slot - 1] = { type, typeStr: ATTRI_NAME[type] ?? "", value, valueStr: bannerValueText(type, value) };
		}
		return slots;
	},

	/** What it costs to reach this level. Beyond the top, the cost is that of the top. */
	getCostByLevelAndType(level: number, quality: number): [coins: number, soul: number] {
		const row = session.getWeaponIntensifyCostById(Math.min(level, session.getMaxWeaponIntensifyLevel()));
		const cost = row?.[COST[quality as keyof typeof COST]];
		return [countIn(cost, 0), countIn(cost, 1)];
	},
	/** The army soul that a banner of this level and quality has taken. */
	getTotalCostByLevelAndType(level: number, quality: number): number {
		let sum = 0;
		for (let each = 1; each <= level; each++) sum += bannerRules.getCostByLevelAndType(each, quality)[1];
		return sum;
	},
};
