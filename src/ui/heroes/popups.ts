/*
 * Ties the hero pop-ups to the method names by which the top layer shows and removes them, so that
 * other code can call them on `SceneManager.getTopLayer()` without importing the classes.
 * `definePairs` does the registering when the module loads, and the declaration at the end tells
 * the compiler of the same names. The samples are arguments in the order in which each pop-up
 * takes them.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { DataManager } from "#model/data-manager";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { SELL_TYPE } from "#ui/widgets/choice-list";
import { PRECIOUSTANK_GETWAY } from "./args";
import { GetPreciousTankLayer } from "./get-precious-tank-layer";
import { TopHeroRosterAttributeLayer, TopHeroRosterChooseHeroListLayer } from "./roster-popups";
import { SellChooseByQualityLayer } from "./sell-choose-by-quality-layer";
import { TankAtlasLayer } from "./tank-atlas-layer";
import { TankSellLayer } from "./tank-sell-layer";
import { UserFormationLayer } from "./user-formation-layer";

/**
 * The keys are part of the contract too: the choice by quality reaches the open sale as
 * `host.tankSellLayer`, so a renamed key must be changed there as well.
 */
const heroes = {
	tankSellLayer: pair("showTankSellLayer", "removeTankSellLayer", TankSellLayer, {
		sample: () => [SELL_TYPE.TANK],
		samples: { fragments: () => [SELL_TYPE.TANKCHIP] },
	}),
	tankAtlasLayer: pair("showTankAtlasLayer", "removeTankAtlasLayer", TankAtlasLayer, { sample: () => [] }),
	userFormationLayer: pair("showUserFormationLayer", "removeUserFormationLayer", UserFormationLayer, {
		entry: "constructor",
		// Goes with the entry "constructor": this pop-up takes the uid when it is created and not
		// through `open`.
		sample: () => [DataManager.uid],
	}),
	topHeroRosterAttributeLayer: pair(
		"showTopHeroRosterAttributeLayer",
		"removeTopHeroRosterAttributeLayer",
		TopHeroRosterAttributeLayer,
		{ sample: () => [] },
	),
	topHeroRosterChooseHeroListLayer: pair(
		"showTopHeroRosterChooseHeroListLayer",
		"removeTopHeroRosterChooseHeroListLayer",
		TopHeroRosterChooseHeroListLayer,
		{ sample: () => [80034] },
	),
	getPreciousTankLayer: pair("showGetPreciousTankLayer", "removeGetPreciousTankLayer", GetPreciousTankLayer, {
		depth: 1,
		sample: () => [PRECIOUSTANK_GETWAY.HECHENG, 80020],
		samples: {
			// The inner list is item kind, id and count; `updateInfo` of the pop-up reads the kind
			// and the 12 and skips the id between them.
			fragments: () => [PRECIOUSTANK_GETWAY.DANCHOU, 80042, [ITEM_TYPE.TANK_PIECE, 280042, 12]],
			withoutCamp: () => [PRECIOUSTANK_GETWAY.HECHENG, 85003],
		},
	}),
	sellChooseByQualityLayer: pair(
		"showSellChooseByQualityLayer",
		"removeSellChooseByQualityLayer",
		SellChooseByQualityLayer,
		{ sample: () => [SELL_TYPE.TANK, [2]], samples: { treasures: () => [SELL_TYPE.TREASURE] } },
	),
};
definePairs(heroes);

/**
 * Merges the types of all pairs into `TopLayer`. Without it calls such as `showTankAtlasLayer`
 * would not compile, although they are registered at run time.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof heroes> {}
}
