/** What differs between equipment, treasures and war banners on their way through the lineup's pop-ups. */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import type { TextId } from "#cfg/texts";
import type { GearKind, Piece } from "#model/lineup/gear";
import type { GearGrowth } from "#model/lineup/gear-growth";
import { RoleEquip } from "#model/record/role-equip";
import { RoleTreasure } from "#model/record/role-treasure";
import { MSG_weapon_equip, MSG_wear_equipment, MSG_wear_treasure, type WearFlag } from "#msg/lineup";
import { FLAG as EQUIPMENT_TAB, equipmentIntensifyArgs } from "#ui/equipment/args";
import { SceneManager } from "#ui/framework/scene-manager";
import { FLAG as TREASURE_TAB, treasureIntensifyArgs, weaponIntensifyArgs } from "#ui/treasure/args";
import { PICKER, type PickerKind } from "./args";
import type { LineupCallback } from "./replies";

/**
 * The pickers and slots look up what they need by kind, so a new kind of gear is added by filling
 * in one more entry of this shape.
 */
interface GearWay {
	picker: PickerKind;
	/** Beside the picker's check box. */
	hideWorn: TextId;
	/** The picker's first button, as a guide's target. */
	guide: string;
	/** All by sequence id. */
	wear(flag: WearFlag, hero: string, piece: string, former: string | null, callback: LineupCallback): void;
}

export const GEAR_KINDS: Record<GearKind, GearWay> = {
	equipment: {
		picker: PICKER.ITEM_EQUIP,
		hideWorn: "YCYSZZ",
		guide: GUIDE_BTN_NAME.EQUIP_WEAR,
		wear: MSG_wear_equipment.send,
	},
	treasure: {
		picker: PICKER.ITEM_TREASURE,
		hideWorn: "YCYSZB",
		guide: GUIDE_BTN_NAME.EQUIP_TREASURE_WEAR,
		wear: MSG_wear_treasure.send,
	},
	banner: {
		picker: PICKER.ITEM_WEAPON,
		hideWorn: "YCYSZJ",
		guide: "",
		// The banner's request takes the piece before the hero and the flag as a number, and has
		// no room for the piece that comes off. This wrapper gives it the same signature as the
		// other two.
		wear: (flag, hero, piece, _former, callback) => MSG_weapon_equip.send(piece, hero, Number(flag), callback),
	},
};

/**
 * Each pair holds the equipment tab first and the treasure tab second, so `gold` opens GOLD for
 * equipment but MERGE for a treasure. Treasures get INTENSIFY for `star` as well as for
 * `strengthen`. `satisfies` makes the compiler demand an entry for each growth.
 */
const TABS = {
	strengthen: [EQUIPMENT_TAB.INTENSIFY, TREASURE_TAB.INTENSIFY],
	refine: [EQUIPMENT_TAB.REFINE, TREASURE_TAB.REFINE],
	star: [EQUIPMENT_TAB.STAR, TREASURE_TAB.INTENSIFY],
	gold: [EQUIPMENT_TAB.GOLD, TREASURE_TAB.MERGE],
} as const satisfies Record<GearGrowth, unknown>;

/** Tells a piece's growth screen what to open on; gives that screen. */
function prepareGrowth(piece: Piece, growth: GearGrowth): number {
	const [equipmentTab, treasureTab] = TABS[growth];
	if (piece instanceof RoleEquip) {
		// Written into the shared object, not put in its place, so that whoever imported it sees
		// the new values.
		Object.assign(equipmentIntensifyArgs, { info: piece, type: equipmentTab });
		return LAYER_ID.EQUIPMENTINTENSIFY;
	}
	if (piece instanceof RoleTreasure) {
		Object.assign(treasureIntensifyArgs, { info: piece, type: treasureTab });
		return LAYER_ID.TREASUREINTENSIFY;
	}
	// What is neither equipment nor treasure is taken for a banner. Its screen is given only the
	// id, so `growth` makes no difference here.
	weaponIntensifyArgs.id = piece.id;
	return LAYER_ID.WEAPONINTENSIFY;
}

/** Once the screen is there, every pop-up closes. */
export function openGrowth(piece: Piece, growth: GearGrowth): void {
	// The arguments must be in place before `showLayer`, since the screen may read them as it
	// opens.
	const screen = prepareGrowth(piece, growth);
	SceneManager.showLayer(screen);
	// If another screen is still current, the growth screen did not open, and the pop-ups stay so
	// that the player loses nothing.
	if (SceneManager.getCurLayerId() === screen) SceneManager.getTopLayer().removeAllLayers();
}
