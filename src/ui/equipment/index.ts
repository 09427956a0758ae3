/*
 * Registers the equipment list, the crimson list and the growth screen under their layer ids. The
 * growth screen takes its piece and its way of growing from shared arguments, so its samples fill
 * those in first. Importing the popups registers them as well.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { DataManager } from "#model/data-manager";
import type { Growth } from "#model/equipment/equip-manager";
import { defineScreen } from "#ui/framework/screens";
import { equipmentIntensifyArgs, FLAG } from "./args";
import { CrimsonListLayer } from "./crimson-list-layer";
import { EquipmentIntensify } from "./equipment-intensify";
import { EquipmentListLayer } from "./equipment-list-layer";
import "./popups";

/** The first piece of a kind, or else whatever the player has. */
const growing = (type: Growth, kind: number) => (): void => {
	// Read when the sample is run, not when it is defined, so it sees the list as it is then; an
	// empty list leaves the piece null.
	const { equipList } = DataManager.roleBaseInfo;
	equipmentIntensifyArgs.info = equipList.find(({ equipId }) => equipId === kind) ?? equipList[0] ?? null;
	equipmentIntensifyArgs.type = type;
};

defineScreen(LAYER_ID.EQUIPMENTLIST, EquipmentListLayer);
defineScreen(LAYER_ID.CRIMSONLISTLAYER, CrimsonListLayer);
defineScreen(LAYER_ID.EQUIPMENTINTENSIFY, EquipmentIntensify, {
	sample: growing(FLAG.INTENSIFY, 110051),
	samples: {
		refine: growing(FLAG.REFINE, 110052),
		stars: growing(FLAG.STAR, 110031),
		gold: growing(FLAG.GOLD, 110061),
		unworn: growing(FLAG.INTENSIFY, 110024),
	},
});
