/** War banners. */

import { DataManager } from "#model/data-manager";
import { bannerRules } from "#model/record/banner-rules";
import type { RoleWeapon } from "#model/record/role-weapon";

export const WeaponManager = {
	...bannerRules,
	/** The lowest kind first, and of a kind the highest level. */
	getSortunequipedWeaponList: (): RoleWeapon[] =>
		DataManager.roleBaseInfo.weaponList
			.filter((banner) => !banner.tankSeqId)
			.sort((a, b) => a.weaponProductionId - b.weaponProductionId || b.weaponProductionLevel - a.weaponProductionLevel),
};
