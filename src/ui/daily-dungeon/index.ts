/*
 * Registers the daily dungeon screen under its layer id, and its difficulty pop-up as a pair of
 * show and remove methods. The declaration at the end adds that pair to the type `TopLayer`, so
 * that the dungeon page can call it.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { DailyDungeons } from "#model/daily-dungeon/daily-dungeons";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { DailyFightLayer } from "./daily-fight-layer";
import { TopDailyDupChoiceDiff } from "./top-daily-dup-choice-diff";

/**
 * Tabs count from 0, and the value must be set before the screen enters, because `onEnter` reads
 * it.
 */
const at = (tab: number) => (): void => {
	DailyFightLayer.CUR_MENU = tab;
};
defineScreen(LAYER_ID.DAILYFIGHT, DailyFightLayer, {
	sample: at(0),
	samples: { second: at(1), third: at(2), fourth: at(3), fifth: at(4) },
});

const dailyDungeon = {
	dailyChoiceDiff: pair("showDailyChoiceDiffInfo", "removeDailyChoiceDiffInfo", TopDailyDupChoiceDiff, {
		sample: () => [DailyDungeons.inOrder()[0] ?? []],
	}),
};
definePairs(dailyDungeon);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof dailyDungeon> {}
}
