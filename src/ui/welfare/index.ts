/*
 * Registers the welfare event screen and the window of its ranking rewards with the interface
 * framework as soon as the module is loaded. The samples open them in a given state: one kind sets
 * the title to begin with, the other hands over a made-up ranking.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { TWACTIVITY_TYPE } from "#model/welfare/details";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { welfareArgs } from "./args";
import { TWActivityMainLayer } from "./tw-activity-main-layer";
import { TWRankRewardLayer } from "./tw-rank-reward-layer";

/**
 * Gives back a function, so the place is set when the sample is opened and not at loading. `at(2)`
 * makes the screen begin with the third title.
 */
const at = (title: number) => (): void => {
	welfareArgs.firstTitle = title;
};
defineScreen(LAYER_ID.TWACTIVITY, TWActivityMainLayer, {
	retained: true,
	samples: { spending: at(2), ranking: at(4) },
});

const rewardTable = [
	{ first: 1, last: 1, rewardstr: "4,70030,1;4,70018,500;6,0,1000000;", extrareward: "4,70274,1;4,70021,5;" },
	{ first: 2, last: 3, rewardstr: "4,70084,1;4,70018,300;6,0,600000;", extrareward: "4,70033,1;" },
	{ first: 11, last: 20, rewardstr: "4,70026,1;4,70018,60;", extrareward: "" },
];

const welfare = {
	topTWRewardsLayer: pair("showTopTWRewardsLayer", "removeTopTWRewardsLayer", TWRankRewardLayer, {
		sample: () => [{ activitytype: TWACTIVITY_TYPE.PAY_RANKING, extrareward: 6480, rewardTable }],
	}),
};
definePairs(welfare);

/**
 * Adds the methods named in `welfare` to the type of the top layer, so that
 * `showTopTWRewardsLayer` can be called on it with checked arguments.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof welfare> {}
}
