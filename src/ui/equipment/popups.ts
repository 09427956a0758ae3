/*
 * Binds each popup of the equipment screens to a pair of names, one to show it and one to remove
 * it, and registers them all on the top layer. Each pair also has samples: functions that return
 * the arguments with which to open the popup. The registration happens on import, so a plain
 * import of this module is enough to make the pairs known.
 */
import { DataManager } from "#model/data-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { isFullyRefined, REFINE_STONES } from "#model/equipment/refining";
import { RoleTreasure } from "#model/record/role-treasure";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { itemType, SELL_CONFIRM, SKILL_LINE } from "./args";
import { ChooseListLayer } from "./choose-list-layer";
import { EquipmentStarRes } from "./equipment-star-res";
import { GodClothingSkill } from "./god-clothing-skill";
import { OnSellConfirm } from "./on-sell-confirm";
import { TopAutoRefine } from "./top-auto-refine";
import { TopRefine } from "./top-refine";

/**
 * The piece on which the star materials and both skill samples are built.
 */
const TIGER_FANG = 110061;
/**
 * Fills the callback arguments of the samples, so answering such a popup sets nothing off.
 */
const nothing = (): void => {};

const equipment = {
	chooseListLayer: pair("showChooseListLayer", "removeChooseListLayer", ChooseListLayer, {
		sample: () => [{ type: itemType.EQUIPSELL }],
		samples: {
			fragments: () => [{ type: itemType.EQUIPCHIPSELL }],
			treasures: () => [{ type: itemType.TREASURESELL }],
			banners: () => [{ type: itemType.WEAPONSELL }],
			runes: () => [{ type: itemType.RUNESELL }],
			runeFragments: () => [{ type: itemType.RUNECHIPSELL }],
			fodder() {
				// A player without treasures gets a fresh record instead, so the sample still has
				// something to feed.
				const [grown = new RoleTreasure()] = DataManager.roleBaseInfo.treasureList;
				return [{ type: itemType.INTENSIFYTREASURE, grown, chosedArr: [], showHeads: nothing }];
			},
		},
	}),
	onSellConfirmLayer: pair("showOnSellConfirmLayer", "removeOnSellConfirmLayer", OnSellConfirm, {
		sample: () => [SELL_CONFIRM.EQUIP, nothing],
		samples: {
			treasures: () => [SELL_CONFIRM.TREASURE, nothing],
			// The third argument marks the treasure as grown, which swaps the plain warning for
			// the one that offers the recycle bin.
			grownTreasures: () => [SELL_CONFIRM.TREASURE, nothing, true],
		},
	}),
	topAutoRefine: pair("showTopAutoRefine", "removeTopAutoRefine", TopAutoRefine, {
		// Takes the first piece in sorted order that can still be refined, since a fully refined
		// one leaves nothing to ask for.
		sample: () => [EquipManager.getSortEquipList().find((piece) => !isFullyRefined(piece))?.id ?? "", nothing],
	}),
	topRefine: pair("showTopRefine", "removeTopRefine", TopRefine, { sample: () => [REFINE_STONES[3], nothing] }),
	equipmentStarRes: pair("showEquipmentStarRes", "removeEquipmentStarRes", EquipmentStarRes, {
		sample: () => [EquipManager.getStarUpgradeMaterialsAll(TIGER_FANG, 0)],
	}),
	godClothingSkill: pair("showGodClothingSkill", "removeGodClothingSkill", GodClothingSkill, {
		// At level 24 the skills up to and including 24 show as reached, the later ones as locked.
		sample: () => [SKILL_LINE.EQUIP_REFINE, TIGER_FANG, 24],
		samples: { gold: () => [SKILL_LINE.EQUIP_GOLD, TIGER_FANG, 5] },
	}),
};
definePairs(equipment);

/**
 * Merges the pairs into the type of the top layer. It is derived from `equipment`, so a pair added
 * there is typed without a change here.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof equipment> {}
}
