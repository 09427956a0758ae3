/** War banners: their lists, and what is asked about one of them. */
import { entries, int, num, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { bannerRules, countIn } from "#model/record/banner-rules";
import type { RoleWeapon } from "#model/record/role-weapon";

/** By the quality of the banner. */
const REBIRTH = { 3: "bluecost", 4: "purpcost", 5: "orangcost", 6: "redcost", 7: "goldcost" } as const;
const ROLLS = { 3: "blue", 4: "purp", 5: "org", 6: "red", 7: "gold" } as const;
/** How far up its range a roll may lie to be blue, purple, orange and red. */
const BANDS = [0.4, 0.7, 0.9, 1];
const BLUE = 3;

const owned = (): RoleWeapon[] => DataManager.roleBaseInfo.weaponList;
const unworn = (): RoleWeapon[] => owned().filter((banner) => !banner.tankSeqId);
const byKind = (banners: RoleWeapon[], direction: 1 | -1): RoleWeapon[] =>
	WeaponManager.sortByLevel(banners.sort((a, b) => direction * (a.weaponProductionId - b.weaponProductionId)));

export const WeaponManager = {
	...bannerRules,

	getWeaponInfoById: (id: RowId): RoleWeapon | null => owned().find((banner) => banner.id === String(id)) ?? null,
	/** A banner for this place of a hero lies in the bag. */
	isHaveEquip: (type: number): boolean => unworn().some((banner) => int(banner.getBaseInfo()?.type) === type),

	// ---- lists; within a kind the highest level comes first

	/** Those that are worn, then the others; the highest kind first. */
	getSortWeaponList: (): RoleWeapon[] => [
		...byKind(
			owned().filter((banner) => banner.tankSeqId),
			-1,
		),
		...byKind(unworn(), -1),
	],
	/** For sale: the lowest kind first. */
	getSortunequipedWeaponList: (): RoleWeapon[] => byKind(unworn(), 1),
	/** For rebirth: the highest kind first. */
	getSortunequipedWeaponList2: (): RoleWeapon[] => byKind(unworn(), -1),
	/** The kinds keep the order in which they first occur. */
	sortByLevel(banners: readonly RoleWeapon[]): RoleWeapon[] {
		const kinds = banners.map((banner) => banner.weaponProductionId);
		const place = (banner: RoleWeapon): number => kinds.indexOf(banner.weaponProductionId);
		return [...banners].sort((a, b) => place(a) - place(b) || b.weaponProductionLevel - a.weaponProductionLevel);
	},

	// ---- one banner

	/** A banner at level 0 has nothing to be reborn from, and no price. */
	getRebornStoneNum(banner: RoleWeapon): number {
		const column = REBIRTH[banner.getQuality() as keyof typeof REBIRTH];
		return countIn(DataManager.getWeaponIntensifyCostById(banner.weaponProductionLevel)?.[column], 0);
	},
	/** How well the first rolls fell, by slot. A roll outside its range has no quality. */
	getBasePropertyQuality: (banner: RoleWeapon): { type: number; value: string; quality?: number }[] =>
		bannerRules.getPropertyInfo({ attributes: banner.baseattributes }).map(({ type, value }) => {
			const [min, max] = WeaponManager.getRollRange(type, banner.getQuality());
			const share = Number(((num(value) - min) / (max - min)).toFixed(9));
			const band = share < 0 ? -1 : BANDS.findIndex((bound) => share <= bound);
			return band < 0 ? { type, value } : { type, value, quality: BLUE + band };
		}),
	/** The least and the most that an attribute of a new banner can be. */
	getRollRange(type: number, quality: number): [min: number, max: number] {
		const column = ROLLS[quality as keyof typeof ROLLS];
		const [min = 0, max = 0] = entries(DataManager.getBaseWeaponAttrbuteById(type)?.[column]).map(num);
		return [min, max];
	},
};
