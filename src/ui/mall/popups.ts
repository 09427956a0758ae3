/*
 * Ties the mall's pop-ups to the names under which the top layer shows and removes them, each with
 * sample arguments. One table serves twice: definePairs registers it at run time, and the
 * declaration at the end gives TopLayer the matching types.
 */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { getThingsByStr } from "#model/items";
import { VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import { exhibitNode } from "#ui/framework/exhibit-node";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { BATCHBUY_TYPE, SHOPCOST_TYPE } from "./args";
import { BuyOneItem, UseBaseItemLayer, UseItemLayer } from "./buy-or-use-layers";
import { BatchBuyPropsLayer, BuyPropsLayer } from "./buy-props-layer";
import { GiftBagDetailLayer } from "./gift-bag-detail-layer";
import { RecommendFormation } from "./recommend-formation";

const nobody = (): void => {};
const pill = { type: ITEM_TYPE.ITEM, id: VIPLIMIT_TYPE.JINGLIDAN, num: 1 };
const fragments = { type: ITEM_TYPE.EQUIP_PIECE, id: 111051, num: 5 };

const mall = {
	buyPropsLayer: pair("showBuyPropsLayer", "removeBuyPropsLayer", BuyPropsLayer, {
		// The samples follow the order of the arguments of `open`; the callback does nothing, so a
		// reply changes nothing.
		sample: () => [SHOPCOST_TYPE.MALLPROP, pill, nobody],
		samples: {
			tower: () => [
				SHOPCOST_TYPE.TOWERSHOP,
				{ ...fragments, shopType: 5, position: 5, costArr: getThingsByStr("15,0,2400;4,70037,10"), buyTimes: -1 },
				nobody,
			],
		},
	}),
	batchBuyPropsLayer: pair("showBatchBuyPropsLayer", "removeBatchBuyPropsLayer", BatchBuyPropsLayer, {
		// There is a single cost here, as BatchBuyPropsLayer counts an exchange with several costs
		// as unpayable.
		sample: () => [
			BATCHBUY_TYPE.SPRINGEXCHANGE,
			{ ...pill, rewardId: 1, costArr: getThingsByStr("4,70167,3"), buyTimes: 20 },
			nobody,
		],
	}),
	giftBagDetailLayer: pair("showGiftBagDetailLayer", "removeGiftBagDetailLayer", GiftBagDetailLayer, {
		sample: () => [79107],
	}),
	recommendFormation: pair("showRecommendFormation", "removeRecommendFormation", RecommendFormation, {
		sample: () => [],
	}),
	buyOneItemLayer: pair("showBuyOneItemLayer", "removeBuyOneItemLayer", BuyOneItem, {
		sample: () => [pill.id, nobody, nobody],
	}),
	useBaseItemLayer: pair("showUseBaseItemLayer", "", UseBaseItemLayer, {
		entry: "constructor",
		// With the constructor as its entry, this layer takes the arguments when it is created and
		// not through `open`.
		sample: () => [ITEM_IDS.CRUSADE],
	}),
};
definePairs(mall);
exhibitNode("UseItemLayer", () => new UseItemLayer(ITEM_IDS.CRUSADE));

/**
 * This exists for the type checker alone and follows the table: a name changed there breaks the
 * callers at compile time.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof mall> {}
}
