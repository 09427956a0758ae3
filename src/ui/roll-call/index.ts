/*
 * Registers the roll-call stand as a screen and gives the top layer a show and a remove method for
 * each of its two windows.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { getItemListByStr } from "#model/items";
import { MSG_get_dianjiang_rewards } from "#msg/roll-call";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { DianJiangReward } from "./dian-jiang-reward";
import { DianJiangTai } from "./dian-jiang-tai";
import { TopChooseDianJiangTai } from "./top-choose-dian-jiang-tai";

defineScreen(LAYER_ID.DIANJIANGTAI, DianJiangTai);

const rollCall = {
	topChooseDianJiangTai: pair("showTopChooseDianJiangTai", "removeTopChooseDianJiangTai", TopChooseDianJiangTai, {
		// An argument for open(), which counts places from 1, so this is the fifth.
		sample: () => [5],
	}),
	dianJiangReward: pair("showDianJiangReward", "removeDianJiangReward", DianJiangReward, {
		// This window's open() takes no arguments, so the sample puts the rewards where it reads
		// them.
		sample() {
			MSG_get_dianjiang_rewards.serverInfo.rewardList = getItemListByStr("16,280026,5;4,70017,6;6,0,16000");
			return [];
		},
	}),
};
definePairs(rollCall);

/**
 * Types only: the interface takes its methods from rollCall, so a new pair there needs no second
 * entry here.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof rollCall> {}
}
