import { definePair, type Pair } from "#ui/framework/top-layer";
import { BuyPropsLayer, SHOPCOST_TYPE } from "./buy-props-layer";

declare module "#ui/framework/top-layer" {
	interface TopLayer extends Pair<"BuyPropsLayer", BuyPropsLayer> {}
}

definePair({
	name: "BuyPropsLayer",
	layer: BuyPropsLayer,
	field: "buyPropsLayer",
	sample: () => [SHOPCOST_TYPE.MALLPROP, { type: 4, id: 70003, num: 1 }, () => {}],
});
