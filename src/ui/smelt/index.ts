/*
 * Registers the smelter's two screens under their layer ids, and its two pop-up layers under a
 * name for showing and one for removing. The type declaration at the end derives its methods from
 * the same table, so both stay in step.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { Crucible } from "#model/smelt/crucible";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { DiceLayer } from "./dice-layer";
import { TopDiceTaskListLayer } from "./dice-task-list-layer";
import { SmeltLayer } from "./smelt-layer";
import { TopSmeltSelectLayer } from "./smelt-select-layer";

defineScreen(LAYER_ID.SMELT, SmeltLayer);
defineScreen(LAYER_ID.DICE, DiceLayer);

const smelt = {
	smeltSelectLayer: pair("showSmeltSelectLayer", "removeSmeltSelectLayer", TopSmeltSelectLayer, {
		entry: "show",
		sample: () => [
			{
				// A new `Crucible` is built on each read, not when the sample is made.
				get candidates() {
					return new Crucible().itemList;
				},
				OnSelectItem() {},
			},
		],
	}),
	diceTaskListLayer: pair("showDiceTaskListLayer", "removeDiceTaskListLayer", TopDiceTaskListLayer, {
		sample: () => [],
	}),
};
definePairs(smelt);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof smelt> {}
}
