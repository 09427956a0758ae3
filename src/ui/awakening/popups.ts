/*
 * Ties each awakening pop-up to a show and a remove method of the top layer, with sample arguments
 * for opening it. One table serves both run time and types: `definePairs` registers it, and the
 * declaration at the end derives the method signatures from it.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { DataManager } from "#model/data-manager";
import { lineupHeroes } from "#model/lineup/order";
import { AWAKE_PILL } from "#model/tank/awakening";
import { AWAKEEQUIPSTATUS } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { AwakeEquipComposeLayer } from "./awake-equip-compose-layer";
import { AwakeItemInfoLayer } from "./awake-item-info-layer";
import { AwakeNeedMaterialListLayer } from "./awake-need-material-list-layer";
import { PropPreviewLayer } from "./prop-preview-layer";
import { TankAwakeSuccessLayer } from "./tank-awake-success-layer";
import { TopLegendaryRuneLayer } from "./top-legendary-rune-layer";

/**
 * Used only in the samples below, so changing an id here doesn't touch play.
 */
const [CORD, CHARM, COMB, BURNER, PENDANT] = [120101, 120102, 120103, 120105, 120106];
const JADE_RUNE_OF_MIGHT = 121021;

/** The hero who has come furthest in the older awakening. */
const mostAwake = (): string =>
	DataManager.roleBaseInfo.tankList
		.filter((hero) => !TankManager.risesByLegendaryRanks(hero))
		.sort((one, other) => other.tankwakeLevel - one.tankwakeLevel)[0]?.id ?? "";

/**
 * The method names are plain strings that other windows call on the top layer, such as
 * `showAwakeEquipComposeLayer`. Renaming one means changing its callers too.
 */
const awakening = {
	legendaryRuneLayer: pair("showLegendaryRuneLayer", "removeLegendaryRuneLayer", TopLegendaryRuneLayer, {
		// A function, so the lineup is read when the sample is wanted and not while the module
		// loads. An empty lineup gives "" as the hero.
		sample: () => [lineupHeroes()[0]?.id ?? "", 1, JADE_RUNE_OF_MIGHT],
	}),
	awakeItemInfoLayer: pair("showAwakeItemInfoLayer", "removeAwakeItemInfoLayer", AwakeItemInfoLayer, {
		// No slot is passed, so in the `owned` sample the wear button does no more than close the
		// window.
		sample: () => [PENDANT, AWAKEEQUIPSTATUS.CANCOMPOSE],
		samples: { owned: () => [CORD, AWAKEEQUIPSTATUS.CANEQUIP] },
	}),
	awakeEquipComposeLayer: pair("showAwakeEquipComposeLayer", "removeAwakeEquipComposeLayer", AwakeEquipComposeLayer, {
		// With the id alone, `openType` falls back to `UPDATESTATUS` and there is no opener to
		// call.
		sample: () => [BURNER],
		samples: { toGet: () => [CORD] },
	}),
	awakeNeedMaterialLayer: pair(
		"showAwakeNeedMaterialLayer",
		"removeAwakeNeedMaterialLayer",
		AwakeNeedMaterialListLayer,
		{
			// Five needs, one more than fits in a line, so the list shows a full line and a second
			// with one item.
			sample: () => [
				[
					{ type: ITEM_TYPE.ITEM, id: AWAKE_PILL, num: 15 },
					...[CORD, CHARM, COMB].map((id) => ({ type: ITEM_TYPE.AWAKE_ITEM, id, num: 2 })),
					{ type: ITEM_TYPE.COIN, id: 0, num: 25_000 },
				],
				() => {},
			],
		},
	),
	propPreviewLayer: pair("showPropPreviewLayer", "removePropPreviewLayer", PropPreviewLayer, {
		sample: () => [TankManager.getPropPreviewInfo(12, 1)],
	}),
	tankAwakeSuccessLayer: pair("showTankAwakeSuccessLayer", "removeTankAwakeSuccessLayer", TankAwakeSuccessLayer, {
		sample: () => [mostAwake()],
	}),
};
definePairs(awakening);

/**
 * Types only; the methods themselves come from the `definePairs` call above, and both must use the
 * same table.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof awakening> {}
}
