/*
 * Registers the two snatch screens and three top layers, with sample data for each. The screens
 * are given no arguments: they read shared objects, so their samples write into
 * `snatchTreasureArgs` or the rival message. The layers get their samples as a list of arguments
 * instead.
 */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { RIVAL_TYPE } from "#model/snatch/robbing";
import { MSG_snatch_rival_list } from "#msg/snatch";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { snatchTreasureArgs } from "./args";
import { ChooseRival } from "./choose-rival";
import { RobFive } from "./rob-five";
import { SnatchTreasure } from "./snatch-treasure";
import { WarFreeUseItem, Warfree } from "./truce";

/**
 * Gives back a function, so the id is written when the sample is used, not when the module loads.
 */
const opensOn = (treasureId: number) => (): void => {
	snatchTreasureArgs.treasureId = treasureId;
};

defineScreen(LAYER_ID.SNATCHTREASURE, SnatchTreasure, { sample: opensOn(40007), samples: { red: opensOn(40011) } });
defineScreen(LAYER_ID.CHOOSERIVAL, ChooseRival, {
	sample() {
		MSG_snatch_rival_list.clientInfo.treasureChipId = 400072;
		// The first two are players and the rest computers. The heroes dwindle from 6 in the first
		// row to 2 in the fifth.
		MSG_snatch_rival_list.serverInfo.rivalList = ["Shen Li", "Old Ferryman", "Gao Yun", "Iron Fan", "Bai Qi"].map(
			(Rolename, at) => ({
				Type: at < 2 ? RIVAL_TYPE.PLAYER : RIVAL_TYPE.COMPUTER,
				Rolename,
				Level: 80 - at,
				Quality: 5,
				Pro: at < 2 ? 3000 : 1500,
				tankId: [at % 2 ? 84000 : 83005, 80006, 80011, 80012, 80045, 80030].slice(0, 6 - at),
			}),
		);
	},
});

const booty = { exp: 160, money: 3200, isUpgrade: 0, treasureChipId: 0 };

const snatch = {
	warFreeLayer: pair("showWarFreeLayer", "removeWarFreeLayer", Warfree, { sample: () => [] }),
	warFreeUseItemLayer: pair("showWarFreeUseItemLayer", "removeWarFreeUseItemLayer", WarFreeUseItem, {
		sample: () => [ITEM_IDS.WARFREEBIG],
	}),
	robFive: pair("showRobFive", "removeRobFive", RobFive, {
		// Three results: one with an item, one bare, one with both a piece and a reward.
		sample: () => [
			[
				{ ...booty, reward: { type: ITEM_TYPE.ITEM, id: 70038, num: 5 } },
				booty,
				{ ...booty, treasureChipId: 400052, reward: { type: ITEM_TYPE.TREASURE_PIECE, id: 400113, num: 1 } },
			],
			() => {},
		],
	}),
};
definePairs(snatch);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof snatch> {}
}
