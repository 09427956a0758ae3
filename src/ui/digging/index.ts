/*
 * Makes the digging screen and its ranking pop-up known to the framework, and gives TopLayer the
 * methods that show and remove the pop-up. The samples put a chest state into the player's record
 * for the screen to draw.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { DataManager } from "#model/data-manager";
import { BOX_ID } from "#model/digging/digs";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { MysticalTreasuresMainLayer } from "./mystical-treasures-main-layer";
import { MysticalTreasuresRankListLayer } from "./mystical-treasures-rank-list-layer";

const found =
	(boxId: number, boxReward = "") =>
	(): void => {
		// The count of digs follows the chest's number, so the samples with boxId 0 also have a
		// pitCount of 0.
		Object.assign(DataManager.roleBaseInfo, { boxId, boxReward, lastBoxId: BOX_ID.GOLD, pitCount: boxId * 3 });
	};
defineScreen(LAYER_ID.MYSTICALTREASURES, MysticalTreasuresMainLayer, {
	retained: true,
	sample: found(0),
	samples: {
		silver: found(BOX_ID.SILVER),
		gold: found(BOX_ID.GOLD),
		reward: found(0, "4,70026,1;4,70012,6;4,70021,1;4,70018,24;6,0,80000;"),
	},
});

const digging = {
	mysticalTreasuresRankListLayer: pair(
		"showMysticalTreasuresRankListLayer",
		"removeMysticalTreasuresRankListLayer",
		MysticalTreasuresRankListLayer,
		{ entersFirst: true, sample: () => [] },
	),
};
definePairs(digging);

/**
 * Adds the pair's method names to the type, so that a call of showMysticalTreasuresRankListLayer
 * on the top layer compiles.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof digging> {}
}
