import type { RoleWeapon } from "#model/record/role-weapon";

/** The tabs of the recycle bin. */
export const FLAG = {
	TANKBREAKDOWN: 0,
	EQUIPMENTBREAKDOWN: 1,
	TANKREBORN: 2,
	TREASUREREBORN: 3,
	TANKCHANGE: 4,
	WEAPONREBORN: 5,
} as const;

/** Where the recycle bin opens. */
export const recycleBinArgs = {
	/** A value of `FLAG`. */
	type: FLAG.TANKBREAKDOWN as number,
	/** A war banner that lies ready when its tab is next shown. */
	passInfo: null as RoleWeapon | null,
};
