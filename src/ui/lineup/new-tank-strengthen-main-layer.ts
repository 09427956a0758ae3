/*
 * The screen for growing a single hero, built on the tabs and pages of `PageHost`. On entry it
 * draws his head and opens the level-up page; without a hero in `lineupArgs.tankID` it does
 * neither. `back` sets the arguments of the screen it returns to before it leaves.
 */
import { ui_zhenrong_shang2_gongneng2_json } from "#cfg/res.gen";
import { Button, find, Panel } from "#kit";
import { csaFormationArgs } from "#ui/cross-arena/args";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { hasPages } from "#ui/framework/window-shape";
import { FLAG, tankListArgs } from "#ui/heroes/args";
import { showHead } from "#ui/widgets/owned-cells";
import { lineupArgs, TANKOPENWINDOW_ID } from "./args";
import { PageHost } from "./page-host";
import { SINGLE_HERO_TABS } from "./tabs";

/** The growth of one hero, in the lineup or not: the one that the caller has put in `lineupArgs.tankID`. */
export class NewTankStrengthenMainLayer extends PageHost {
	/**
	 * No index into the lineup, since the hero need not be in it.
	 */
	readonly heroIdx = -1;
	private readonly head = ItemCell.inBox(find(this.ui, "panel_head", Panel), true);

	constructor() {
		super(ui_zhenrong_shang2_gongneng2_json, "zrs2gn2", SINGLE_HERO_TABS);
		UI_Tools.onClick(find(this.ui, "btn_zrs2gn2_fanhui", Button), () => this.back());
		hasPages(
			this,
			() => this.openId,
			(id) => this.openTabPageById(id),
		);
	}

	protected override onEnter(): void {
		super.onEnter();
		if (!this.hero) return;
		this.updateHeroListView();
		this.openTabPageById(TANKOPENWINDOW_ID.LEVELUP);
	}
	protected override onExit(): void {
		super.onExit();
		// Cleared on leaving, so that a later visit from elsewhere does not go back to the cross
		// arena.
		lineupArgs.isFromCSA = 0;
	}

	/** There is but one. */
	updateHeroListView(): void {
		if (this.hero) showHead(this.head, this.hero);
	}

	private back(): void {
		// The value serves twice: nonzero tells where the player came from, and it is itself the
		// type to go back to.
		if (lineupArgs.isFromCSA) csaFormationArgs.type = lineupArgs.isFromCSA;
		else tankListArgs.type = FLAG.TANK;
		SceneManager.showLastLayer();
	}
}
