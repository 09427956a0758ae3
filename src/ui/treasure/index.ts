/*
 * Importing this module registers the four treasure and banner screens under their layer ids. The
 * two growth screens take what they open on from shared argument objects, and their samples fill
 * these from the player's own record.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { DataManager } from "#model/data-manager";
import type { RoleTreasure } from "#model/record/role-treasure";
import type { RoleWeapon } from "#model/record/role-weapon";
import { defineScreen } from "#ui/framework/screens";
import { FLAG, treasureIntensifyArgs, weaponIntensifyArgs } from "./args";
import { TreasureIntensify } from "./treasure-intensify";
import { TreasureList } from "./treasure-list";
import { WeaponIntensify } from "./weapon-intensify";
import { WeaponList } from "./weapon-list";

/**
 * Gives back a function, so the record is searched when a sample is used and not at import. Both
 * arguments are written together, lest one remain from an earlier sample; if no treasure fits,
 * `info` becomes null.
 */
const treasure = (type: number, fits: (one: RoleTreasure) => boolean) => (): void => {
	Object.assign(treasureIntensifyArgs, { type, info: DataManager.roleBaseInfo.treasureList.find(fits) ?? null });
};
/**
 * Leaves the id and not the banner itself, as `weaponIntensifyArgs` expects.
 */
const banner = (fits: (one: RoleWeapon) => boolean) => (): void => {
	weaponIntensifyArgs.id = DataManager.roleBaseInfo.weaponList.find(fits)?.id ?? "";
};

defineScreen(LAYER_ID.TREASURELIST, TreasureList);
defineScreen(LAYER_ID.TREASUREINTENSIFY, TreasureIntensify, {
	sample: treasure(FLAG.INTENSIFY, ({ treasureId }) => treasureId === 40007),
	samples: {
		refine: treasure(FLAG.REFINE, ({ treasureId }) => treasureId === 40012),
		merge: treasure(FLAG.MERGE, ({ treasureId }) => treasureId === 40011),
	},
});
defineScreen(LAYER_ID.WEAPONLIST, WeaponList);
defineScreen(LAYER_ID.WEAPONINTENSIFY, WeaponIntensify, {
	sample: banner(({ tankSeqId }) => tankSeqId !== ""),
	samples: { unworn: banner(({ tankSeqId }) => tankSeqId === "") },
});
