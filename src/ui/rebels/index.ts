/*
 * Binds the two rebel screens to their layer ids and adds three popups to the top layer: one
 * rebel, the exploit rewards and the exploit ranking. The samples supply arguments with which the
 * popups can be shown.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { RebelRole } from "#model/rebels/rebel-role";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { ExploitRank } from "./exploit-rank";
import { ExploitReward } from "./exploit-reward";
import { ExploitShop } from "./exploit-shop";
import { RebelForcesLayer } from "./rebel-forces-layer";
import { RebelInfoLayer } from "./rebel-info-layer";

defineScreen(LAYER_ID.REBELFORCES, RebelForcesLayer);
defineScreen(LAYER_ID.EXPLOITSHOP, ExploitShop);

/**
 * He is at two thirds of his strength, 840,000 of 1,260,000; the argument decides how his flight
 * stands.
 */
const someRebel = (runawaytime: number): RebelRole =>
	new RebelRole({ duplicateid: 601005, level: 52, nowhp: 840_000, totalhp: 1_260_000, runawaytime });

const rebels = {
	rebelInfoLayer: pair("showRebelInfoLayer", "removeRebelInfoLayer", RebelInfoLayer, {
		entry: "constructor",
		// The layer takes its rebel in the constructor, hence the `entry` above.
		sample: () => [someRebel(3_725_000)],
		samples: { fled: () => [someRebel(0)] },
	}),
	exploitReward: pair("showExploitReward", "removeExploitReward", ExploitReward, { sample: () => [] }),
	exploitRank: pair("showExploitRank", "removeExploitRank", ExploitRank, { entry: "constructor", sample: () => [] }),
};
definePairs(rebels);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof rebels> {}
}
