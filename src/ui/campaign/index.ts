/*
 * Registers the map screen and its pop-ups with the framework. Each pair ties a show and a remove
 * method name to a pop-up class, and the declaration at the end adds the same names to `TopLayer`,
 * so that other screens can call them with types. Registration happens as the module loads, so it
 * must be imported before any of those methods is called.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { director } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { STAR_RANK_TYPE } from "./args";
import { TopCityInfo } from "./top-city-info";
import { TopFunctionOpenLayer } from "./top-function-open-layer";
import { TopLevelDetail } from "./top-level-detail";
import { TopLevelFight } from "./top-level-fight";
import { TopMapLayer } from "./top-map-layer";
import { TopStarRank } from "./top-star-rank";
import { TopSweepLayer } from "./top-sweep-layer";

/** When the map has built its sheets. */
const onMap = (show: (map: TopMapLayer) => void) => (): void =>
	director.post("a sample of the map", () => {
		// The current layer is looked up when the message arrives, and a different screen is left
		// alone. The 0.2 s give the map some frames, as it builds one sheet in each.
		const map = SceneManager.getCurLayer();
		if (map instanceof TopMapLayer) map.scheduleOnce(() => show(map), 0.2);
	});

defineScreen(LAYER_ID.MAP, TopMapLayer, {
	samples: { territories: onMap((map) => map.initEarth()), south: onMap((map) => map.lookAt(50038)) },
});

const here = (): number => DataManager.roleBaseInfo.guajicity;

const campaign = {
	cityInfo: pair("showCityInfoLayer", "removeCityInfoLayer", TopCityInfo, {
		// The player's own city without the switch; the other sample is a city opened from the
		// map, with it.
		sample: () => [here(), false],
		samples: { fromTheMap: () => [50001, true] },
	}),
	levelFight: pair("showLevelFightLayer", "removeLevelFightLayer", TopLevelFight, { sample: () => [here()] }),
	sweepLayer: pair("showTopSweepLayer", "removeTopSweepLayer", TopSweepLayer, { sample: () => [] }),
	starRank: pair("showStarRankInfo", "removeStarRankInfo", TopStarRank, {
		entry: "show",
		// `show` ignores its first argument, so an empty object will do.
		sample: () => [{}, STAR_RANK_TYPE.TOWER],
	}),
	levelDetail: pair("showLevelDetailLayer", "removeLevelDetailLayer", TopLevelDetail, {
		sample: () => [600105, 50001],
	}),
	functionOpen: pair("showFunctionOpenLayer", "removeFunctionOpenLayer", TopFunctionOpenLayer, { sample: () => [] }),
};
definePairs(campaign);

/**
 * Derived from `campaign`, so a new pair needs no second entry here.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof campaign> {}
}
