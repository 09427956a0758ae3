/*
 * Fills the two tabs of TwoTabList with the player's treasures and with their pieces, and answers
 * the taps on selling and composing. The base class is given captions, empty notices and a
 * remembered place; the overrides here supply the data. Rows share one set of drawers, and the
 * treasure last opened travels through `treasureIntensifyArgs`.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { makeStr, STRID } from "#cfg/texts";
import type { RoleTreasure } from "#model/record/role-treasure";
import { TreasureManager, treasureOf } from "#model/treasure/treasure-manager";
import { itemType } from "#ui/equipment/args";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { snatchTreasureArgs } from "#ui/snatch/args";
import { AmountAndAdd } from "#ui/widgets/amount-and-add";
import { Drawers } from "#ui/widgets/drawer-row";
import type { FragmentStack } from "#ui/widgets/fragment-row";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import { type ListPlace, TwoTabList } from "#ui/widgets/two-tab-list";
import { treasureIntensifyArgs } from "./args";
import { goSnatching, UI_TreasurePanel } from "./treasure-row";

/**
 * Kept at module level, so the tab and the fragment outlive any one instance of the screen.
 */
const place: ListPlace = { tab: "things", fragment: 0 };

/** All the player's treasures, and their pieces. */
export class TreasureList extends TwoTabList<RoleTreasure> {
	private readonly drawers = new Drawers(this.things);

	constructor() {
		super({
			topInfo: UI_TopInfoPanel.TYPE.EQUIP,
			things: { caption: STRID.ZJM_BAOWU, nothing: NothingToShow.TYPE.TREASURE },
			fragments: { caption: STRID.SPIAN, nothing: NothingToShow.TYPE.TREASURECHIP },
			bag: AmountAndAdd.TYPE.TREASURE,
			place,
		});
	}

	protected override cameBack(): void {
		// The id must be read before it is cleared. Clearing it keeps a later return from opening
		// the drawer of a treasure visited earlier.
		this.drawers.returnTo(treasureIntensifyArgs.info?.id);
		treasureIntensifyArgs.info = null;
	}

	// ---- drawing

	protected readThings(): RoleTreasure[] {
		return TreasureManager.getSortTreasureList();
	}
	protected newRow(): UI_TreasurePanel {
		return new UI_TreasurePanel(this.drawers);
	}
	protected readFragments(): FragmentStack[] {
		return TreasureManager.getSortTreasureChipList().map((chip) => ({
			type: ITEM_TYPE.TREASURE_PIECE,
			id: chip.treasureChipId,
			owned: chip.treasureChipNum,
			needed: 0,
		}));
	}
	protected override canCompose(): boolean {
		return TreasureManager.haveTreasureToCompound();
	}
	protected override drawn(): void {
		// Pieces cannot be sold from here, so the button goes with the treasures' tab.
		this.button("btn_sell").visible = this.tab === "things";
	}

	// ---- taps

	protected sell(): void {
		// Worn treasures do not count: a player whose treasures are all equipped gets the tip and
		// no selection screen.
		if (TreasureManager.getUnequipedTreasureList().length === 0) UI_Tools.showTips(makeStr(STRID.DQMYKC, STRID.BW));
		else SceneManager.getTopLayer().showChooseListLayer({ type: itemType.TREASURESELL });
	}

	/** Treasures are put together on the altar, which also tells what is missing. */
	protected compose({ id }: FragmentStack): void {
		// A piece's id is turned into its treasure's id, and stored before leaving so that the
		// altar can pick it up.
		snatchTreasureArgs.treasureId = treasureOf(id);
		goSnatching();
	}
}
