/*
 * Makes the screens and pop-ups of the board known to the framework when the module is loaded.
 * Screens are registered under their layer ids; pop-ups are registered as pairs of a show and a
 * remove method, and the declaration at the end adds those methods to the type of the top layer,
 * so that the board can call them on its host. The samples supply arguments for opening a pop-up
 * and, where it reads the shared board record, fill that record first.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { eightBattle } from "#cfg/messages.gen";
import type { Place } from "#model/eight-battle/board";
import { EightBattleManager } from "#model/eight-battle/eight-battle-manager";
import { MSG_eightBattle_info } from "#msg/eight-battle";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopEightBattleCircleRewardsLayer } from "./circle-rewards-layer";
import { EightBattleMainLayer } from "./eight-battle-main-layer";
import { TopEightBattleGetBuffLayer, TopEightBattleGetRewardsLayer, TopEightBattleShowPlaceInfoLayer } from "./notices";
import { TopEightBattleRankRewardsLayer } from "./rank-rewards-layer";
import { TacticalShopLayer } from "./tactical-shop-layer";
import { TacticalSmeltLayer } from "./tactical-smelt-layer";

// ---- samples

/** The pop-ups read what the board's screen has asked for. */
function underWay(): [] {
	// This overwrites nothing but goes through the same `recv` as a real reply, so the pop-ups
	// find laps, buffs and multiple in the usual place.
	MSG_eightBattle_info.recv({ multiple: 2, battlebuff: "1,2,2", circleid: 4, circlereward: "1;", isreceiveeight: 1 });
	return [];
}

function arrival(): [eightBattle] {
	// The event alone is not enough: the buff notice also lists the buffs held, and the rewards
	// notice takes its multiple from the record.
	underWay();
	return [{ grid: 3, buffid: 2 }];
}

/**
 * Returns a function, so the table is read only when the sample is wanted. `place(2)` gives the
 * second entry of the list, at index 1; a number past its end would give undefined in spite of the
 * cast.
 */
const place = (grid: number) => (): [Place] => [EightBattleManager.getPlaceListInfoById(1)[grid - 1] as Place];

// ---- screens and pop-ups

defineScreen(LAYER_ID.EIGHTBATTLEMAINLAYER, EightBattleMainLayer);
defineScreen(LAYER_ID.TACTICALSHOP, TacticalShopLayer);
defineScreen(LAYER_ID.TACTICALSMELT, TacticalSmeltLayer);

// biome-ignore format: one line each
const eightBattlePairs = {
	topEightBattleGetBuffLayer: pair("showTopEightBattleGetBuffLayer", "removeTopEightBattleGetBuffLayer", TopEightBattleGetBuffLayer, { sample: arrival }),
	topEightBattleGetRewardsLayer: pair("showTopEightBattleGetRewardsLayer", "removeTopEightBattleGetRewardsLayer", TopEightBattleGetRewardsLayer, { sample: arrival }),
	topEightBattleShowPlaceInfoLayer: pair("showTopEightBattleShowPlaceInfoLayer", "removeTopEightBattleShowPlaceInfoLayer", TopEightBattleShowPlaceInfoLayer, { sample: place(2), samples: { plain: place(3) } }),
	topEightBattleCircleRewardsLayer: pair("showTopEightBattleCircleRewardsLayer", "removeTopEightBattleCircleRewardsLayer", TopEightBattleCircleRewardsLayer, { sample: underWay }),
	topEightBattleRankRewardsLayer: pair("showTopEightBattleRankRewardsLayer", "removeTopEightBattleRankRewardsLayer", TopEightBattleRankRewardsLayer, { sample: underWay }),
};
// Does the work at run time; the declaration below only tells the compiler about it.
definePairs(eightBattlePairs);

/**
 * The names come from `eightBattlePairs` itself, so a new pair there is typed here without further
 * changes.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof eightBattlePairs> {}
}
