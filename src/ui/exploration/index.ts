/*
 * Registers the exploration screen under its layer id and adds three pop-ups to the top layer,
 * pairing a show and a remove method for them. The registrations run when the module is loaded.
 * The samples build arguments in the order in which the pop-ups' `open` methods take them.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { DataManager } from "#model/data-manager";
import { MSG_foreignExplore_reward } from "#msg/exploration";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { ForeignExploreMainLayer } from "./foreign-explore-main-layer";
import { TopExploreChooseHeroLayer } from "./top-explore-choose-hero-layer";
import { TopExploreDispatchHeroLayer } from "./top-explore-dispatch-hero-layer";
import { TopExploreGetRewardsLayer } from "./top-explore-get-rewards-layer";

defineScreen(LAYER_ID.FOREIGNEXPLORE, ForeignExploreMainLayer);

const nobody = (): void => {};

const exploration = {
	topExploreDispatchHeroLayer: pair(
		"showTopExploreDispatchHeroLayer",
		"removeTopExploreDispatchHeroLayer",
		TopExploreDispatchHeroLayer,
		{
			sample: () => [{ pos: 1, cityId: "9", isHold: 0 }, nobody],
			samples: {
				held() {
					// The held sample prefers a team that is really out; with no exploring hero it
					// falls back to "1".
					const seqId = DataManager.roleBaseInfo.tankList.find((hero) => hero.isExploring())?.tankExplorestr ?? "1";
					return [{ seqId, cityId: "11", canReward: 0, haveReward: false }, nobody, true];
				},
			},
		},
	),
	topExploreChooseHeroLayer: pair(
		"showTopExploreChooseHeroLayer",
		"removeTopExploreChooseHeroLayer",
		TopExploreChooseHeroLayer,
		{ sample: () => [2, 1, nobody] },
	),
	topExploreGetRewardsLayer: pair(
		"showTopExploreGetRewardsLayer",
		"removeTopExploreGetRewardsLayer",
		TopExploreGetRewardsLayer,
		{
			sample() {
				// The pop-up reads its figures from this message, not from its arguments, so a
				// reply has to be stored before the city id is returned.
				MSG_foreignExplore_reward.recv({ teamvalue: 2140, rewardstr: "4,70009,21;5,120106,1;4,70376,2;16,280004,6;" });
				return ["6"];
			},
		},
	),
};
definePairs(exploration);

/**
 * Gives the paired methods to the type of the top layer, so that calls such as
 * `getTopLayer().showTopExploreChooseHeroLayer(...)` type-check.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof exploration> {}
}
