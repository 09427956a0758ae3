/*
 * Registers the map screen under its layer id and the five territory pop-ups as show and remove
 * pairs of the top layer. The registration happens when the module is loaded, so it has to be
 * imported before any of those methods is called.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopEarthFightQiangDuo, TopEarthFightZhanLing } from "./challenge-windows";
import { EarthFightLayer } from "./earth-fight-layer";
import { TopEarthFightMail } from "./top-earth-fight-mail";
import { TopEarthFightReward } from "./top-earth-fight-reward";
import { TopEarthFightRobReport } from "./top-earth-fight-rob-report";

defineScreen(LAYER_ID.EARTHFIGHT, EarthFightLayer);

/**
 * A minimal record without ownuid, enough for the samples that only need to find a territory.
 */
const at = (place: number) => ({ territoryid: place, cityindex: place });

const territory = {
	earthFightZhanLing: pair("showEarthFightZhanLing", "removeEarthFightZhanLing", TopEarthFightZhanLing, {
		// A sample lists the arguments of the window's entry method, here the record and the place
		// that open() takes.
		sample: () => [at(1), 1],
	}),
	earthFightQiangDuo: pair("showEarthFightQiangDuo", "removeEarthFightQiangDuo", TopEarthFightQiangDuo, {
		sample: () => [at(5), 5],
	}),
	earthFightReward: pair("showEarthFightRewardLayer", "removeEarthFightRewardLayer", TopEarthFightReward, {
		entry: "show",
		// This window is entered through show, whose second argument is the callback for a
		// successful claim; the sample's does nothing.
		sample: () => [at(2), () => {}],
	}),
	earthFightMail: pair("showEarthFightMailLayer", "removeEarthFightMailLayer", TopEarthFightMail, {
		// No harvest says what it is: both rows stay as their layout has them.
		sample: () => [[{}, {}]],
	}),
	earthFightRobReport: pair("showEarthFightRobReport", "removeEarthFightRobReport", TopEarthFightRobReport, {
		sample: () => [
			{
				territoryid: 3,
				robname: "Old Ferryman",
				owntime: "47520000",
				getcoin: 74_000,
				getreward: "4,70018,18;4,70014,9",
			},
		],
	}),
};
definePairs(territory);

declare module "#ui/framework/top-layer" {
	// The methods are typed from the object above, so a pair added there needs no declaration of
	// its own here.
	interface TopLayer extends PairsOf<typeof territory> {}
}
