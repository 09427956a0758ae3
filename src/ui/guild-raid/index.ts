/*
 * Ties the raid's screens to their layer ids and its pop-ups to the top layer, as soon as the
 * module is loaded. The `raid` object is the single source for the pop-ups: definePairs() takes it
 * at run time, and the module declaration at the end derives the types from it.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { ArmyGroupRaidLayer } from "./army-group-raid-layer";
import { ArmyGroupRaidMapLayer } from "./army-group-raid-map-layer";
import { ArmyGroupRaidTreasureLayer } from "./army-group-raid-treasure-layer";
import { askForRaid } from "./questions";
import { TopArmyGroupDamageRank } from "./top-army-group-damage-rank";
import { TopArmyGroupFight } from "./top-army-group-fight";
import { TopArmyGroupPassReward } from "./top-army-group-pass-reward";
import { TopArmyGroupTreasurePreview } from "./top-army-group-treasure-preview";

defineScreen(LAYER_ID.ARMYGROUP_RAID, ArmyGroupRaidLayer);
defineScreen(LAYER_ID.ARMYGROUP_RAIDMAP, ArmyGroupRaidMapLayer);
defineScreen(LAYER_ID.ARMYGROUP_RAIDTREASURE, ArmyGroupRaidTreasureLayer);

/** In play, the screen beneath has read the raid. */
function overRaid(): [] {
	// The reply comes later. The pop-up opens with no arguments and may be drawn before the record
	// is filled.
	askForRaid();
	return [];
}

const raid = {
	armyGroupFightInfo: pair("showArmyGroupFightInfo", "removeArmyGroupFightInfo", TopArmyGroupFight, {
		// Camp 3 while it still stands, with 812,400 of 1,500,000 hit points, or about 54%.
		sample: () => [{ duplicateType: 3, tempCurHp: 812_400, tempAllHp: 1_500_000 }],
	}),
	armyGroupPassReward: pair("showArmyGroupPassReward", "removeArmyGroupPassReward", TopArmyGroupPassReward, {
		sample: overRaid,
	}),
	armyGroupDamageRankInfo: pair(
		"showArmyGroupDamageRankInfo",
		"removeArmyGroupDamageRankInfo",
		TopArmyGroupDamageRank,
		{
			entersFirst: true,
			// No raid question is needed here, as this pop-up asks for its own ranking in open().
			sample: () => [],
		},
	),
	armyGroupTreasurePreview: pair(
		"showArmyGroupTreasurePreview",
		"removeArmyGroupTreasurePreview",
		TopArmyGroupTreasurePreview,
		{
			entersFirst: true,
			sample: overRaid,
		},
	),
};
definePairs(raid);

declare module "#ui/framework/top-layer" {
	// Merges the show and remove methods into TopLayer, so that calls such as
	// showArmyGroupFightInfo() pass the type check. A pair added to `raid` is covered without a
	// change here.
	interface TopLayer extends PairsOf<typeof raid> {}
}
