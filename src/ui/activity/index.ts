/*
 * Registers the activity hub as a screen, and three dialogs as pairs of show and remove methods on
 * the top layer. This happens as the module loads, so it has to be loaded before a page calls
 * something like showSelectLayer.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { getItemByStr, type ItemRecord } from "#model/items";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { ActivityMainLayer } from "./activity-main-layer";
import { BuyLayer, SelectLayer } from "./sale-dialogs";
import { PAGE_SAMPLES, sampleGoods, signInSample } from "./samples";
import { UI_EwaiJiangLi } from "./wei-xiu-zhan-layer";

defineScreen(LAYER_ID.ACTIVITY, ActivityMainLayer, { retained: true, sample: signInSample, samples: PAGE_SAMPLES });

const activity = {
	selectLayer: pair("showSelectLayer", "removeSelectLayer", SelectLayer, { sample: () => [sampleGoods(4), () => {}] }),
	buyLayer: pair("showBuyLayer", "removeBuyLayer", BuyLayer, { sample: () => [sampleGoods(7)] }),
	ewaiJiangLi: pair("showEwaiJiangLi", "removeEwaiJiangLi", UI_EwaiJiangLi, {
		sample: () => [getItemByStr("7,0,50") as ItemRecord],
	}),
};
definePairs(activity);

/**
 * Gives TopLayer the types of the methods that definePairs registers. They derive from the same
 * object, so a new pair needs no second declaration.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof activity> {}
}
