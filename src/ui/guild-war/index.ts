/*
 * Makes the war's screens and windows known to the framework. Three full screens are registered
 * under their layer ids, and the windows are described in one table of show and remove methods for
 * the top layer. That table serves twice: `definePairs` receives it at run time, and the
 * declaration at the end derives the methods' types from it. All of this happens on import, so the
 * module has to be loaded before any of these screens or windows is asked for.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { ArmyGroupFight } from "./army-group-fight";
import { ArmyGroupFightAdjustLineup } from "./army-group-fight-adjust-lineup";
import { ArmyGroupFightBattle } from "./army-group-fight-battle";
import { ArmyGroupFightPrize } from "./army-group-fight-prize";
import { ArmyGroupFightRentOut } from "./army-group-fight-rent-out";
import { ArmyGroupFightRentTank } from "./army-group-fight-rent-tank";
import { ArmyGroupFightResult } from "./army-group-fight-result";
import { afterWonDuel, someDays, someDuels } from "./samples";
import { TopArmyGroupFightRegisterLimit } from "./top-army-group-fight-register-limit";
import { TopArmyGroupFightReport } from "./top-army-group-fight-report";
import { TopArmyGroupFightReportDetail } from "./top-army-group-fight-report-detail";

// The full screens are registered by id and have no show and remove methods in the table below.
defineScreen(LAYER_ID.ARMYGROUPFIGHT, ArmyGroupFight);
defineScreen(LAYER_ID.ARMYGROUPFIGHTADJUSTLINEUP, ArmyGroupFightAdjustLineup);
defineScreen(LAYER_ID.ARMYGROUPFIGHT_BATTLE, ArmyGroupFightBattle);

/**
 * Each entry names the method that shows a window, the one that removes it, and the window's
 * class. `sample` gives arguments for showing it: the limit window's text and callback, for
 * instance, match the parameters of its `open`. When an `open` changes, its sample has to change
 * with it.
 */
const war = {
	armyGroupFightPrizeLayer: pair(
		"showArmyGroupFightPrizeLayer",
		"removeArmyGroupFightPrizeLayer",
		ArmyGroupFightPrize,
		{ sample: () => [] },
	),
	topArmyGroupFightRegisterLimit: pair(
		"showTopArmyGroupFightRegisterLimit",
		"removeTopArmyGroupFightRegisterLimit",
		TopArmyGroupFightRegisterLimit,
		{ sample: () => ["20000", () => {}] },
	),
	armyGroupFightRentOut: pair("showArmyGroupFightRentOut", "removeArmyGroupFightRentOut", ArmyGroupFightRentOut, {
		// An empty list, as this window is shown without arguments.
		sample: () => [],
	}),
	armyGroupFightRentTankLayer: pair(
		"showArmyGroupFightRentTankLayer",
		"removeArmyGroupFightRentTankLayer",
		ArmyGroupFightRentTank,
		{ entersFirst: true, sample: () => [] },
	),
	armyGroupFightResult: pair("showArmyGroupFightResult", "removeArmyGroupFightResult", ArmyGroupFightResult, {
		entry: "constructor",
		sample: afterWonDuel,
	}),
	topArmyGroupFightReport: pair(
		"showTopArmyGroupFightReport",
		"removeTopArmyGroupFightReport",
		TopArmyGroupFightReport,
		{ sample: () => [someDays()] },
	),
	topArmyGroupFightReportDetail: pair(
		"showTopArmyGroupFightReportDetail",
		"removeTopArmyGroupFightReportDetail",
		TopArmyGroupFightReportDetail,
		{ sample: () => [someDuels()] },
	),
};
definePairs(war);

/**
 * Merges the methods into `TopLayer` by way of `typeof war`, so a pair added to the table is typed
 * without a second edit here. A method renamed in the table changes its type too, and callers of
 * the old name stop compiling.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof war> {}
}
