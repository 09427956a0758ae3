/*
 * Registers the guild's screens and pop-ups with the framework, as a side effect of being
 * imported. Full screens are tied to a layer id; pop-ups are given as pairs of show and remove
 * names, through which other code opens them on the top layer. The samples prepare state or
 * arguments with which a screen or pop-up can be shown.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { director, pt } from "#kit";
import { NOTICE_TAG } from "#model/guild/kinds";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { CENTRE_TAB, firstTab, SHOP_TAB } from "./args";
import { ArmyGroupCommandCenter } from "./army-group-command-center";
import { ArmyGroupExplorationLayer } from "./army-group-exploration-layer";
import { ArmyGroupListLayer } from "./army-group-list-layer";
import { ArmyGroupMainLayer } from "./army-group-main-layer";
import { ArmyGroupShopLayer } from "./army-group-shop-layer";
import { asViceLeader } from "./samples";
import { TopArmyGroupCheckApply } from "./top-army-group-check-apply";
import { TopArmyGroupCreate } from "./top-army-group-create";
import { TopArmyGroupRank } from "./top-army-group-rank";
import { TopArmyGroupRoleManager } from "./top-army-group-role-manager";
import { TopChangeNotice } from "./top-change-notice";

/**
 * Gives a function, so the tab is set when the sample runs and not while the table is being built.
 * `ArmyGroupShopLayer` takes the tab in its constructor, so the sample has to run before that.
 */
const at = (tab: number) => (): void => firstTab.set(tab);

defineScreen(LAYER_ID.ARMYGROUP, ArmyGroupMainLayer);
defineScreen(LAYER_ID.ARMYGROUPLIST, ArmyGroupListLayer);
defineScreen(LAYER_ID.ARMYGROUP_EXPLORATION, ArmyGroupExplorationLayer);
defineScreen(LAYER_ID.ARMYGROUP_SHOP, ArmyGroupShopLayer, {
	samples: { uniforms: at(SHOP_TAB.FASHION), timed: at(SHOP_TAB.TIMELIMIT), rewards: at(SHOP_TAB.REWARD) },
});
defineScreen(LAYER_ID.ARMYGROUP_COMMANDCENTER, ArmyGroupCommandCenter, {
	samples: {
		members: at(CENTRE_TAB.ROLE),
		news: at(CENTRE_TAB.NEWS),
		vice() {
			asViceLeader();
			firstTab.set(CENTRE_TAB.ROLE);
		},
	},
});

const guild = {
	armyGroupCreateInfo: pair("showArmyGroupCreateInfo", "removeArmyGroupCreateInfo", TopArmyGroupCreate, {
		sample: () => [],
	}),
	armyGroupCheckApplyInfo: pair(
		"showArmyGroupCheckApplyInfo",
		"removeArmyGroupCheckApplyInfo",
		TopArmyGroupCheckApply,
		{
			entersFirst: true,
			// Samples hold the arguments for the pop-up's `open`. Null stands for no owner here,
			// which `TopArmyGroupCheckApply` allows for.
			sample: () => [null],
		},
	),
	armyGroupRoleManagerLayer: pair(
		"showArmyGroupRoleManagerLayer",
		"removeArmyGroupRoleManagerLayer",
		TopArmyGroupRoleManager,
		{
			sample: () => ["", "", pt(610, director.height / 2)],
		},
	),
	changeNoticeLayer: pair("showChangeNoticeLayer", "removeChangeNoticeLayer", TopChangeNotice, {
		sample: () => [NOTICE_TAG.GONGGAO],
	}),
	armyGroupRankInfo: pair("showArmyGroupRankInfo", "removeArmyGroupRankInfo", TopArmyGroupRank, { sample: () => [] }),
};
definePairs(guild);

/**
 * Merges the show and remove methods into the type of the top layer. It has no effect at run time,
 * so it must stay derived from the very table given to `definePairs`.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof guild> {}
}
