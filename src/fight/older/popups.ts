/*
 * Adds the battle's loading cover and two operations to the top layer. This happens as a side
 * effect of the import, so the module has to be loaded before any of them is called.
 */
import { DataManager } from "#model/data-manager";
import { definePairs, extendHost, type PairsOf, pair, type TopLayer } from "#ui/framework/top-layer";
import { BattleLoadingLayer, type LoadedBattle } from "./battle-loading-layer";

const cover = {
	// Above a story that begins behind it.
	battleLoadingLayer: pair("showBattleLoading", "removeBattleLoading", BattleLoadingLayer, {
		retained: true,
		depth: 2,
		sample: () => [],
	}),
};
definePairs(cover);

interface BattleOperations {
	/** The cover may open on this battle. */
	closeBattleLoading(battle: LoadedBattle): void;
	showBattleResultInfo(info: typeof DataManager.battleInfo, battleType: number): void;
}

const operations: BattleOperations & ThisType<TopLayer> = {
	closeBattleLoading(battle) {
		// Without a cover on display the call does nothing.
		this.battleLoadingLayer?.loadingComplete(battle);
	},
	showBattleResultInfo(battleInfo, battleType) {
		// The result layer is opened without arguments, so the data is put in place first.
		Object.assign(DataManager, { battleInfo, battleType });
		this.showBattleResultLayer();
	},
};
extendHost(operations);

/**
 * This merges types only; the calls above do the work at run time.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof cover>, BattleOperations {}
}
