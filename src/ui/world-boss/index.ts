/*
 * Registers the world boss screen under its layer id and its two pop-ups, the ranking and the buff
 * details, with the top layer. It also exhibits the screen in both phases with made-up states.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { response1501 } from "#cfg/messages.gen";
import { exhibitScreen } from "#ui/framework/exhibit-screen";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { BossBattleMainLayer } from "./boss-battle-main-layer";
import { TopBuffDetailInfoLayer } from "./buffs";
import { BossBattleRankListLayer } from "./rank-list-layer";

defineScreen(LAYER_ID.BOSSBATTLE, BossBattleMainLayer);

/** What the screen shows depends on the hour, so each phase has a sample with a state of its own. */
function exhibitPhase(name: string, state: response1501): void {
	class Phase extends BossBattleMainLayer {
		/**
		 * Whatever reply comes in is dropped for the sample. `state` is spread last, so a phase
		 * can override the common numbers.
		 */
		protected override take(): void {
			super.take({ totaldamage: 1_284_000, maxdamage: 462_000, rank: 7, ...state });
		}
	}
	exhibitScreen(`BossBattle:${name}`, Phase);
}
/**
 * 754_000 milliseconds start the countdown at 12 minutes 34 seconds. Without a `battlecd` the
 * challenge opens on the first tick, while `refreshbuff` keeps the buy button closed.
 */
const bossinfo = {
	buffstr: "2;4;5",
	refreshbuff: 1,
	nowhp: 246_000_000,
	totalhp: 399_000_000,
	battlecount: 7,
	lefetime: 754_000,
};
exhibitPhase("standing", { bosslevel: 99, bossinfo });
exhibitPhase("fallen", { bosslevel: 42, killername: "Zhao Yun", nextbosstime: 1_934_000 });

const worldBoss = {
	bossBattleRankListLayer: pair(
		"showBossBattleRankListLayer",
		"removeBossBattleRankListLayer",
		BossBattleRankListLayer,
		{ sample: () => [] },
	),
	buffDetailInfoLayer: pair("showBuffDetailInfoLayer", "removeBuffDetailInfoLayer", TopBuffDetailInfoLayer, {
		sample: () => [1],
	}),
};
definePairs(worldBoss);

/**
 * Gives the type of the top layer the members that definePairs adds at run time; a new pair in
 * `worldBoss` is typed without further work.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof worldBoss> {}
}
