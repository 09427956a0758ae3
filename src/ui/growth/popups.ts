/*
 * Gives the growth pop-ups their show and remove names on the top layer, along with sample
 * arguments, and merges the names into the TopLayer type.
 */
import { lineupHeroes } from "#model/lineup/order";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { CultivateChooseTimesLayer } from "./cultivate-choose-times-layer";
import { TankBreakSuccessLayer, TankDestinySuccessLayer } from "./success-layers";

/**
 * The third hero of the lineup, else the first, else an empty id. It is a function, so the lineup
 * is read when a sample opens.
 */
const someHero = (): [tankId: string] => [(lineupHeroes()[2] ?? lineupHeroes()[0])?.id ?? ""];

const growth = {
	culChooseTimesLayer: pair("showCulChooseTimesLayer", "removeCulChooseTimesLayer", CultivateChooseTimesLayer, {
		sample: () => [() => {}],
	}),
	tankBreakSuccessLayer: pair("showTankBreakSuccessLayer", "removeTankBreakSuccessLayer", TankBreakSuccessLayer, {
		sample: someHero,
	}),
	tankDestinySuccessLayer: pair(
		"showTankDestinySuccessLayer",
		"removeTankDestinySuccessLayer",
		TankDestinySuccessLayer,
		{
			sample: someHero,
		},
	),
};
definePairs(growth);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof growth> {}
}
