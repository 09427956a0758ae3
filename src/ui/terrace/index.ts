/*
 * Registers the terrace's screens, pop-ups and exhibits with the framework. It exports nothing:
 * the calls run when the module is imported, and without that import the show methods used
 * elsewhere, such as the one for a discount that a box has turned up, would not be defined. The
 * choice of a package is exhibited but has no pair.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { getItemByStr, type ItemRecord } from "#model/items";
import { exhibitNode } from "#ui/framework/exhibit-node";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopBPTChangeDistinyDescLayer } from "./change-destiny-layer";
import { TopBPTChoiceModelLayer } from "./choice-model-layer";
import { TopBPTShowDiscountGoodLayer } from "./discount-good-layer";
import { BPTMysteriousShopLayer } from "./mysterious-shop-layer";
import { TopBPTGetPassRewardsLayer } from "./pass-rewards-layer";
import { TopBPTRankListLayer } from "./rank-list-layer";
import { BronzePeacockTerraceMainLayer } from "./terrace-layer";

defineScreen(LAYER_ID.TONGQUETAI, BronzePeacockTerraceMainLayer, { retained: true });
defineScreen(LAYER_ID.TONGQUETAI_SHOP, BPTMysteriousShopLayer, { retained: true });

/**
 * Arguments for the pop-up's open, in its order: item, id, cost and percent, here 84 at 70
 * percent. The cast drops the null that getItemByStr can give, so the string must name an item
 * that can be read.
 */
const someOffer = (): [ItemRecord, string, number, number] => [getItemByStr("4,70084,1;") as ItemRecord, "0", 84, 70];

exhibitNode("TopBPTChoiceModelLayer", () => new TopBPTChoiceModelLayer(() => {}));
exhibitNode("TopBPTShowDiscountGoodLayer:buy", () => {
	const offer = new TopBPTShowDiscountGoodLayer();
	offer.open(...someOffer());
	// The button is hidden in play, so the exhibit has to turn it on to show this state.
	offer.buyButton.visible = true;
	return offer;
});

// biome-ignore format: one line each
const terrace = {
	topBPTShowDiscountGoodLayer: pair("showTopBPTShowDiscountGoodLayer", "removeTopBPTShowDiscountGoodLayer", TopBPTShowDiscountGoodLayer, { sample: () => [...someOffer()] }),
	topBPTGetPassRewardsLayer: pair("showTopBPTGetPassRewardsLayer", "removeTopBPTGetPassRewardsLayer", TopBPTGetPassRewardsLayer, { sample: () => [5] }),
	topBPTChangeDistinyDescLayer: pair("showTopBPTChangeDistinyDescLayer", "removeTopBPTChangeDistinyDescLayer", TopBPTChangeDistinyDescLayer, { sample: () => [] }),
	topBPTRankListLayer: pair("showTopBPTRankListLayer", "removeTopBPTRankListLayer", TopBPTRankListLayer, { sample: () => [] }),
};
definePairs(terrace);

/**
 * Types only: the methods themselves come from definePairs. Both read the same object, so a new
 * entry in terrace serves the two at once.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof terrace> {}
}
