import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { BuyPropsLayer, SHOPCOST_TYPE } from "./buy-props-layer";

const mall = {
	buyPropsLayer: pair("showBuyPropsLayer", "removeBuyPropsLayer", BuyPropsLayer, {
		sample: () => [SHOPCOST_TYPE.MALLPROP, { type: 4, id: 70003, num: 1 }, () => {}],
	}),
};
definePairs(mall);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof mall> {}
}
