/*
 * Hands the battle result screen and its pop-ups to the top layer, with sample arguments for each,
 * and merges their types into `TopLayer` from the same table. Cells that no fight shows get an
 * exhibit of their own, which lays them on a plain sheet.
 */
import { director } from "#kit";
import { BATTLE_RESULT, BATTLE_TYPE } from "#model/battle/kinds";
import { getItemListByStr, getThingsByStr } from "#model/items";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { TopBaseLayer } from "#ui/framework/top-base-layer";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopBattleGetCardLayer, TopBattleResultRewardLayer } from "./drop-pop-ups";
import { BRC_ExpBar, BRC_Star } from "./extra-cells";
import { ALL_ENDINGS, ended } from "./samples";
import { TopBattleResult } from "./top-battle-result";
import { TurnOverPoker } from "./turn-over-poker";

const battleResult = {
	battleResult: pair("showBattleResultLayer", "", TopBattleResult, {
		sample: ended(BATTLE_TYPE.NORMAL, BATTLE_RESULT.WON),
		samples: ALL_ENDINGS,
	}),
	battleRewardLayer: pair("showBattleRewardLayer", "removeBattleRewardLayer", TopBattleResultRewardLayer, {
		sample: () => [getItemListByStr("1,80011,1;6,0,24000;4,70018,5;2,110031,1;")],
	}),
	turnOverPoker: pair("showTurnOverPoker", "removeTurnOverPoker", TurnOverPoker, {
		sample: () => [getThingsByStr("4,70018,5;6,0,24000;7,0,20;"), BATTLE_TYPE.ARENA],
	}),
	battleGetCardLayer: pair("showBattleGetCardLayer", "", TopBattleGetCardLayer, { sample: () => [] }),
};
// Runs as the module loads, so importing it is enough to register the table.
definePairs(battleResult);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof battleResult> {}
}

defineExhibit({
	name: "BattleResultCells",
	open() {
		const sheet = SceneManager.getTopLayer().addChild(new TopBaseLayer());
		// No result screen reveals these cells, so each is placed and started by hand: the stars
		// at half the window's height, the bar 80 below.
		[new BRC_Star(2, BATTLE_TYPE.NORMAL), new BRC_ExpBar(true)].forEach((cell, i) => {
			sheet.addChild(cell).y = director.height / 2 - i * 80;
			cell.startAnim();
		});
	},
	close: () => SceneManager.getTopLayer().removeAllLayers(),
});
