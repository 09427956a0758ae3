/*
 * Registers the hegemony's screens by layer id and its pop-ups by the names of the calls that open
 * and close them. The samples beside them are functions: for a screen they set the shared contest
 * record or the match screen's page, for a pop-up they return the arguments of its open. The one
 * table of pop-ups serves definePairs at run time and the merged TopLayer interface in types.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { ACTION, CONTEST_STATE, priceOf, REPORT_TYPE, STAGE_TYPE } from "#model/hegemony/kinds";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { CrossServerHegemonyApplyLayer } from "./apply-layer";
import { TopCrossServerHegemonyGetBuffLayer, TopCrossServerHegemonyHintLayer } from "./boost-layers";
import { TopCrossServerHegemonyChangeHeroLayer } from "./change-hero-layer";
import { TopCrossServerHegemonyCheckRankLayer } from "./check-rank-layer";
import { TopCrossServerHegemonyCheckRewardLayer } from "./check-reward-layer";
import { CrossServerHegemonyMainLayer } from "./main-layer";
import { CrossServerHegemonyMatchMainLayer as Match } from "./match-main-layer";
import { TopCrossServerHegemonyReportLayer } from "./report-layer";
import { contestWith, exhibitStages, reportsOf } from "./samples";

const { NOT_RUNNING, SIGN_UP, HEATS } = CONTEST_STATE;

defineScreen(LAYER_ID.CROSSSERVERHEGEMONY_MAIN, CrossServerHegemonyMainLayer);
// The base record of contestWith already has issignup 1, so signedUp changes the state alone,
// while the others must set issignup to 0.
defineScreen(LAYER_ID.CROSSSERVERHEGEMONY_APPLY, CrossServerHegemonyApplyLayer, {
	sample: contestWith({ state: SIGN_UP, issignup: 0 }),
	samples: {
		signedUp: contestWith({ state: SIGN_UP }),
		tooLate: contestWith({ state: HEATS, issignup: 0 }),
		notRunning: contestWith({ state: NOT_RUNNING, issignup: 0 }),
	},
});

/**
 * Gives a function instead of setting the page at once, because pageId is shared: at(FIGHT)
 * changes nothing until its result is called.
 */
const at = (page: number) => (): void => {
	Match.pageId = page;
};
const { FORMATION, FIGHT, RANKLIST, SHOP } = Match.PAGELAYER_ID;
defineScreen(LAYER_ID.CROSSSERVERHEGEMONY_MATCH, Match, {
	sample: at(FORMATION),
	samples: { fight: at(FIGHT), ranks: at(RANKLIST), shop: at(SHOP) },
});
exhibitStages();

/**
 * The [number] return type keeps a one-item tuple, fit to be an argument list; without it
 * TypeScript would infer an array of any length.
 */
const OF_EACH_STAGE = {
	sample: (): [number] => [STAGE_TYPE.HEATS],
	samples: { finals: (): [number] => [STAGE_TYPE.FINALS] },
};

const hegemony = {
	hegemonyHintLayer: pair(
		"showTopCrossServerHegemonyHintLayer",
		"removeTopCrossServerHegemonyHintLayer",
		TopCrossServerHegemonyHintLayer,
		{
			sample: () => [() => {}, null, makeStr(STRID.TSSYJY, 3), priceOf(ACTION.BANQUET)],
		},
	),
	hegemonyGetBuffLayer: pair(
		"showTopCrossServerHegemonyGetBuffLayer",
		"removeTopCrossServerHegemonyGetBuffLayer",
		TopCrossServerHegemonyGetBuffLayer,
		{ sample: () => [5] },
	),
	hegemonyChangeHeroLayer: pair(
		"showTopCrossServerHegemonyChangeHeroLayer",
		"removeTopCrossServerHegemonyChangeHeroLayer",
		TopCrossServerHegemonyChangeHeroLayer,
		{ sample: () => [2, () => {}] },
	),
	hegemonyReportLayer: pair(
		"showTopCrossServerHegemonyReportLayer",
		"removeTopCrossServerHegemonyReportLayer",
		TopCrossServerHegemonyReportLayer,
		{
			// reportsOf writes the records and returns an empty list, because this pop-up's open
			// takes no arguments and reads the stored report.
			sample: () => reportsOf(REPORT_TYPE.HEATS, Array(9).fill(0)),
			samples: {
				finals: () => reportsOf(REPORT_TYPE.FINALS, [4, 8, 16, 32, 64]),
				none: () => reportsOf(REPORT_TYPE.HEATS, []),
			},
		},
	),
	hegemonyCheckRankLayer: pair(
		"showTopCrossServerHegemonyCheckRankLayer",
		"removeTopCrossServerHegemonyCheckRankLayer",
		TopCrossServerHegemonyCheckRankLayer,
		OF_EACH_STAGE,
	),
	hegemonyCheckRewardLayer: pair(
		"showTopCrossServerHegemonyCheckRewardLayer",
		"removeTopCrossServerHegemonyCheckRewardLayer",
		TopCrossServerHegemonyCheckRewardLayer,
		OF_EACH_STAGE,
	),
};
definePairs(hegemony);

/**
 * This adds types only; the methods themselves depend on definePairs above. A pair added to the
 * table is covered by both.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof hegemony> {}
}
