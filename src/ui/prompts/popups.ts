/*
 * Puts the prompt boxes on the top layer. `prompts` pairs each layer class with a show and a
 * remove method and goes to `definePairs`, while the full-bag hint goes in through `extendHost`,
 * because it has no layer of its own and borrows the box of `systemHintLayer`. The declaration at
 * the end gives `TopLayer` the types of both.
 */
import { declaredPairs, definePairs, extendHost, type PairsOf, pair, type TopLayer } from "#ui/framework/top-layer";
import { BAG_TYPE, EXPAND_TYPE, GO_RECHARGE_TYPE } from "./args";
import { ConfirmationTopLayer, TopArmyGroupBuyVip, TopGoRecharge } from "./recharge-prompts";
import { SystemHintLayer } from "./system-hint-layer";

const nothing = (): void => {};

const prompts = {
	systemHintLayer: pair("showSystemHintLayer", "removeSystemHintLayer", SystemHintLayer, {
		sample: () => [nothing, null, "Do you really want to leave the guild?"],
		samples: { cost: () => [nothing, null, "Begin the expedition anew?", 50] },
	}),
	confirmationTopLayer: pair("showConfirmationTopLayer", "removeConfirmationTopLayer", ConfirmationTopLayer, {
		sample: () => [EXPAND_TYPE.TANK],
	}),
	armyGroupBuyVipTopLayer: pair("showArmyGroupBuyVipTopLayer", "removeArmyGroupBuyVipTopLayer", TopArmyGroupBuyVip, {
		sample: () => [],
	}),
	topGoRecharge: pair("showTopGoRecharge", "removeTopGoRecharge", TopGoRecharge, {
		sample: () => [GO_RECHARGE_TYPE.SHENJIANG],
	}),
};
definePairs(prompts);

/** The same box as the hint's: either remove closes whatever it shows. */
const fullBag = {
	/** `bagType`: a value of `BAG_TYPE`. */
	showBagIsFullLayer(this: TopLayer, bagType: number): void {
		// The box has to be open before `bagIsFull` can fill it. That call begins by resetting the
		// layout, so nothing of this opening question stays.
		this.showSystemHintLayer(nothing, null, "");
		this.systemHintLayer?.bagIsFull(bagType);
	},
	removeBagIsFullLayer(this: TopLayer): void {
		this.removeSystemHintLayer();
	},
};
extendHost(fullBag);
// Written by hand, as this pair is not in the table given to `definePairs`.
declaredPairs.push({
	show: "showBagIsFullLayer",
	remove: "removeBagIsFullLayer",
	sample: () => [BAG_TYPE.BAG_TANK],
	samples: { equipment: () => [BAG_TYPE.BAG_EQUIP] },
});
type FullBag = typeof fullBag;

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof prompts>, FullBag {}
}
