/*
 * Registers three festival screens as retained and binds three pop-ups to their show and remove
 * names on the top layer. All of it happens as a side effect of importing the module. Each pop-up
 * also carries sample arguments, in the order its open method takes them. The interface merge at
 * the end tells the type checker of the same pairs that definePairs gets at run time.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { DoubleTwelve, type TwelveTier } from "#model/festival/double-twelve";
import { MSG_SpringActivity_info } from "#msg/festival";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { DoubleElevenMainLayer } from "./double-eleven-main-layer";
import { DoubleTwelveMainLayer } from "./double-twelve-main-layer";
import { SpringActivityMainLayer } from "./spring-activity-main-layer";
import { SpringActivityEveryoneGift, SpringActivityExchangeLayer } from "./spring-pop-ups";
import { TopGetRechargeRewardsLayer } from "./top-get-recharge-rewards-layer";

defineScreen(LAYER_ID.DOUBLEELEVENACTIVITY, DoubleElevenMainLayer, { retained: true });
defineScreen(LAYER_ID.DOUBLETWELVEACTIVITY, DoubleTwelveMainLayer, { retained: true });
// Nothing leads to this one.
defineScreen(LAYER_ID.SPRINGACTIVITY, SpringActivityMainLayer, { retained: true });

/**
 * A sample has no reply to wait for, so its callback does nothing.
 */
const nobody = (): void => {};
/**
 * The cast drops the undefined that at(-1) gives on an empty list, so this counts on at least one
 * tier.
 */
const dearestTier = (newholidaypay: string): TwelveTier =>
	DoubleTwelve.getTwelveRechargeInfo({ newholidaypay }).at(-1) as TwelveTier;

const festival = {
	twelveGetRechargeRewardsLayer: pair(
		"showTwelveGetRechargeRewardsLayer",
		"removeTwelveGetRechargeRewardsLayer",
		TopGetRechargeRewardsLayer,
		{
			sample: () => [dearestTier("648,2,0;"), nobody],
			samples: { ahead: () => [dearestTier(""), nobody], done: () => [dearestTier("648,2,2;"), nobody] },
		},
	),
	springActivityExchangeLayer: pair(
		"showSpringActivityExchangeLayer",
		"removeSpringActivityExchangeLayer",
		SpringActivityExchangeLayer,
		{
			sample() {
				const endtime = String(Date.now());
				// The exchange pop-up reads its rows from the manager and not from an argument, so
				// the sample first feeds in an info reply and then passes only the callback.
				MSG_SpringActivity_info.recv({ isholidayexchange: { openday: 4, exchangestr: "1,3;2,10;", endtime } });
				return [nobody];
			},
		},
	),
	springActivityEveryoneGift: pair(
		"showSpringActivityEveryoneGift",
		"removeSpringActivityEveryoneGift",
		SpringActivityEveryoneGift,
		{ sample: () => [] },
	),
};
definePairs(festival);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof festival> {}
}
