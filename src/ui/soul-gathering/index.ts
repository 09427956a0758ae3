/*
 * Registers the soul gathering's screen and its three pop-ups with the UI framework. The
 * registration happens as a side effect of importing the module, and the types of the pop-ups'
 * methods are derived from the same table.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { getItemListByStr } from "#model/items";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { JuHunActivityMainLayer } from "./ju-hun-activity-main-layer";
import { TopJuHunGetRewardsLayer, TopJuHunRewardsPreviewLayer } from "./prize-pop-ups";
import { TopUseJuHunLingLayer } from "./top-use-ju-hun-ling-layer";

defineScreen(LAYER_ID.JUHUNACTIVITY, JuHunActivityMainLayer, { retained: true });

const soulGathering = {
	topJuHunGetRewardsLayer: pair(
		"showTopJuHunGetRewardsLayer",
		"removeTopJuHunGetRewardsLayer",
		TopJuHunGetRewardsLayer,
		{
			// The outer array is the argument list of the show method, so this one argument is
			// itself a list of items.
			sample: () => [getItemListByStr("16,280018,4;33,0,40;4,70018,35;16,280021,4;4,70009,4;")],
		},
	),
	topJuHunRewardsPreviewLayer: pair(
		"showTopJuHunRewardsPreviewLayer",
		"removeTopJuHunRewardsPreviewLayer",
		TopJuHunRewardsPreviewLayer,
		{ sample: () => ["13"] },
	),
	topUseJuHunLingLayer: pair("showTopUseJuHunLingLayer", "removeTopUseJuHunLingLayer", TopUseJuHunLingLayer, {
		sample: () => [],
	}),
};
definePairs(soulGathering);

/**
 * Adds the show and remove methods to `TopLayer` for the type checker. A new entry in
 * `soulGathering` is picked up here without another declaration.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof soulGathering> {}
}
