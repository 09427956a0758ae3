/*
 * Draws one treasure as a list row with a drawer, and leads from there to the growth screen or to
 * snatching. Gates are worked out twice from the same `growthGate`: once to mark the drawer's
 * buttons and again on the tap, so a tap goes by the state of that moment. The chosen treasure is
 * handed on through `treasureIntensifyArgs`, which is filled before the next screen opens.
 */
import { attributeGain } from "#cfg/attribute-words";
import { TREASURE_TYPE_NAME } from "#cfg/hero-kinds";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_baowu2_xiala_json, ui_zhongliebiao_zhuangbei_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID, textOf } from "#cfg/texts";
import { find, Panel } from "#kit";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTreasure } from "#model/record/role-treasure";
import { growthGate, strengthBonuses, type TreasureGrowth } from "#model/treasure/growth";
import { isExperience } from "#model/treasure/treasure-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GEAR_DETAIL } from "#ui/lineup/args";
import { DrawerRow, type Drawers } from "#ui/widgets/drawer-row";
import { treasureIntensifyArgs } from "./args";
import { GROWTH_NAMES } from "./growth-names";

export const goSnatching = (): void =>
	FunctionOpenManager.goTo(LEVELLIMIT_TYPE.TREASURE_LUEDUO, LAYER_ID.SNATCHTREASURE);

/** A treasure with its levels and its wearer; in its drawer the ways in which it grows, and the way to more. */
export class UI_TreasurePanel extends DrawerRow<RoleTreasure> {
	constructor(drawers: Drawers<RoleTreasure>) {
		super(drawers, {
			row: ui_zhongliebiao_zhuangbei_json,
			drawer: ui_baowu2_xiala_json,
			detail: GEAR_DETAIL.ITEM_TREASURE,
		});
		find(this.ui, "panel_stars", Panel).visible = false;
		for (const [growth, name] of GROWTH_NAMES) this.onWay(name, (treasure) => grow(treasure, growth));
		this.onWay("quduobao", (treasure) => {
			// Noted although snatching is not growing: on the way back the list opens the drawer
			// of this treasure.
			treasureIntensifyArgs.info = treasure;
			goSnatching();
		});
	}

	protected drawPiece(treasure: RoleTreasure): void {
		// A treasure without base data gets an empty name, and the empty object keeps the
		// destructuring from throwing.
		const { TreasureName = "", TreasureT, exp } = treasure.getBaseInfo() ?? {};
		this.head.setGoldLevel(treasure.treasureMergeLevel);
		this.writeHeading(
			treasure,
			TreasureName,
			textOf(TREASURE_TYPE_NAME[int(TreasureT)]),
			treasure.treasureStrengthLevel,
		);
		// An experience treasure yields a single text, such as one ending in +100 for an `exp` of
		// 100, so `second` is undefined and its label is left out.
		const [first, second] = isExperience(treasure)
			? [`${STRID.JY} +${exp}`]
			: strengthBonuses(treasure).map((bonus) => attributeGain(...bonus));
		this.writeOrHide("lb_attribute1", first);
		this.writeOrHide("lb_attribute2", second);
		this.write("lb_refine", makeStr(STRID.JLJIE, treasure.treasureRefiningLevel));
		// Level 0 means not yet refined, and then the whole badge is hidden.
		find(this.ui, "panel_refine", Panel).visible = treasure.treasureRefiningLevel > 0;
	}

	protected drawDrawer(treasure: RoleTreasure): void {
		for (const [growth, name] of GROWTH_NAMES) this.showGate(name, growthGate(treasure, growth));
	}
}

function grow(info: RoleTreasure, type: TreasureGrowth): void {
	const gate = growthGate(info, type);
	if (gate) return UI_Tools.showTips(gate.tip);
	// Written into the shared object in place, since the growth screen holds the same one and
	// reads it on entering.
	Object.assign(treasureIntensifyArgs, { info, type });
	SceneManager.showLayer(LAYER_ID.TREASUREINTENSIFY);
}
