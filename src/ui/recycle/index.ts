/*
 * Registers the recycle screen under its layer id and gives the top layer a show and a remove
 * method for each pop-up in `recycle`. Every registration carries sample arguments for opening it
 * in a typical state. The screen's samples pass nothing directly: they write to the shared
 * `recycleBinArgs`, which the screen reads when it is entered.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { getItemListByStr } from "#model/items";
import * as Bin from "#model/recycle/candidates";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { FLAG, recycleBinArgs } from "./args";
import { ChooseItemToBreakDown } from "./choose-item-to-break-down";
import { ChooseItemToReborn } from "./choose-item-to-reborn";
import { HeroChangeListLayer } from "./hero-change-list-layer";
import { RecycleBin } from "./recycle-bin";
import { RecycleRewardsLayer } from "./recycle-rewards-layer";
import { TopHeroChangePreviewLayer } from "./top-hero-change-preview-layer";

const onTab = (type: number) => (): void => {
	recycleBinArgs.type = type;
};
const nothing = (): void => {};

defineScreen(LAYER_ID.RECYCLEBIN, RecycleBin, {
	samples: {
		equipment: onTab(FLAG.EQUIPMENTBREAKDOWN),
		hero: onTab(FLAG.TANKREBORN),
		treasure: onTab(FLAG.TREASUREREBORN),
		change: onTab(FLAG.TANKCHANGE),
		// The tab and its banner are set together, because the page takes the banner from
		// `passInfo`. With no candidates it is null and the stand starts empty.
		banner: () =>
			Object.assign(recycleBinArgs, { type: FLAG.WEAPONREBORN, passInfo: Bin.getWeaponRebornList()[0] ?? null }),
	},
});

const SOME_RETURNS = "1,80011,1;16,280011,160;6,0,245000;4,70018,310;4,70017,45;4,70012,28;30,121011,2";

const recycle = {
	chooseItemToBreakDown: pair("showChooseItemToBreakDown", "removeChooseItemToBreakDown", ChooseItemToBreakDown, {
		// The slice hands over the second and third candidates as already chosen, or fewer when
		// the list is shorter.
		sample: () => [Bin.getTankBreakDownList, Bin.getTankBreakDownList().slice(1, 3), nothing],
		samples: { equipment: () => [Bin.getEquipBreakDownList, [], nothing] },
	}),
	chooseItemToReborn: pair("showChooseItemToReborn", "removeChooseItemToReborn", ChooseItemToReborn, {
		sample: () => [Bin.getTankRebornList, nothing],
		samples: {
			treasure: () => [Bin.getTreasureRebornList, nothing],
			banner: () => [Bin.getWeaponRebornList, nothing],
		},
	}),
	recycleRewardsLayer: pair("showRecycleRewardsLayer", "removeRecycleRewardsLayer", RecycleRewardsLayer, {
		entry: "constructor",
		sample: () => [getItemListByStr(SOME_RETURNS), { title: STRID.WJCS, cost: Bin.REBIRTH_COST, confirm: nothing }],
		samples: { souls: () => [getItemListByStr("14,0,400"), { title: STRID.WJFJ, cost: 0, confirm: nothing }] },
	}),
	heroChangeListLayer: pair("showHeroChangeListLayer", "removeHeroChangeListLayer", HeroChangeListLayer, {
		sample: () => [nothing],
	}),
	heroChangePreviewLayer: pair(
		"showHeroChangePreviewLayer",
		"removeHeroChangePreviewLayer",
		TopHeroChangePreviewLayer,
		{
			// With nobody to change, the optional chaining keeps the lookup from throwing.
			sample: () => [Bin.getHeroChangeList()[0]?.id ?? "", 80011],
		},
	),
};
// Runs on import, so this module has to be loaded before any of these methods is called.
definePairs(recycle);

declare module "#ui/framework/top-layer" {
	// Derived from the table, so a pair added there is typed without an edit here.
	interface TopLayer extends PairsOf<typeof recycle> {}
}
