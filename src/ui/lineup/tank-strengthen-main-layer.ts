/*
 * Runs the lineup screen: a strip of heads, the tabbed pages of the chosen hero, and the
 * reinforcement page in their stead. What is shown lives in the shared `lineupArgs` (`heroIdx`,
 * `pageId`, `tankID`), so another screen can set these and have them followed. Taps, entries and
 * replies end in `select`, which stores the index and redraws; `updateBottomInfo` then finds the
 * hero and picks between his page and the reinforcements. Replies arrive as `LINEUP_CHANGED`,
 * after the record has been read anew.
 */
import { GUIDE_BTN_NAME, GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { ui_zhenrong_shang2_zhenrong_json } from "#cfg/res.gen";
import { find, listen, Panel } from "#kit";
import { formationPlace, lineupHeroes } from "#model/lineup/order";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LINEUP_CHANGED, type LineupHub, lineupArgs, PICKER, REINFORCEMENTS } from "./args";
import { floatChange } from "./change-lines";
import { Heads } from "./heads";
import { HelperTankLayer } from "./helper-tank-layer";
import { NO_PAGE, PageHost } from "./page-host";
import type { LineupChange } from "./replies";
import { HUB_TABS } from "./tabs";
import { TankEquipLayer } from "./tank-equip-layer";

/** The lineup tab. It is built before anybody has logged in and outlives accounts: every entry reads all anew. */
export class TankStrengthenMainLayer extends PageHost implements LineupHub {
	/**
	 * Two scene names in one string, parted by a comma.
	 */
	readonly guideSceneName = `${GUIDE_SCENE_NAME.TEAM_AWAKE_HERO},${GUIDE_SCENE_NAME.TEAM_EQUIP_HERO}`;
	/** Null until it has been shown. */
	private helperLayer: HelperTankLayer | null = null;
	private readonly heads = find(this.ui, "panel_heads", Panel).addChild(
		new Heads((index) => this.onHead(index), [GUIDE_BTN_NAME.TOP_FORM_ONE, GUIDE_BTN_NAME.TOP_FORM_TWO]),
	);

	constructor() {
		super(ui_zhenrong_shang2_zhenrong_json, "zrs2zr", HUB_TABS);
		listen(this, LINEUP_CHANGED, (change) => this.onChange(change as LineupChange));
	}

	/**
	 * Read from the shared args at each use. There is no copy here that could fall behind them.
	 */
	get heroIdx(): number {
		return lineupArgs.heroIdx;
	}

	protected override onEnter(): void {
		// The floating chat button would lie on the left arrow, and on what the hero wears.
		UI_Tools.setChatIconVisible(false);
		super.onEnter();
		// Comes after the base class has entered, because `updateBottomInfo` does nothing while
		// the screen is not running.
		this.followArgs();
	}
	protected override onExit(): void {
		super.onExit();
		UI_Tools.setChatIconVisible(true);
	}

	/**
	 * The page is closed first, so that the redraw finds no open page and opens the one in
	 * `lineupArgs.pageId`.
	 */
	followArgs(): void {
		this.closePage();
		this.select(this.heroIdx);
	}

	override openTabPageById(id: number): void {
		// Reinforcements have no tab pages, so the request turns to the lead. `followArgs` comes
		// back to this method with `heroIdx` 0, which skips this branch.
		if (this.heroIdx === REINFORCEMENTS) {
			Object.assign(lineupArgs, { heroIdx: 0, pageId: id });
			return this.followArgs();
		}
		super.openTabPageById(id);
		// Takes the page that is really open, not the `id` asked for, in case the two differ.
		lineupArgs.pageId = this.openId;
	}

	private select(heroIdx: number): void {
		// Stopped before the index changes, so that running animations end while their own hero is
		// still the chosen one.
		this.stopAnimations();
		lineupArgs.heroIdx = heroIdx;
		this.redraw();
	}

	/** Past the last hero it is the lead. */
	private findHero(): void {
		// With three heroes and `heroIdx` 4, the index becomes 0 and `tankID` the lead's id. An
		// empty lineup leaves `tankID` empty.
		const heroes = lineupHeroes();
		if (this.heroIdx !== REINFORCEMENTS && !heroes[this.heroIdx]) lineupArgs.heroIdx = 0;
		lineupArgs.tankID = (heroes[this.heroIdx] ?? heroes[0])?.id ?? "";
	}

	// ---- draw

	override updateBottomInfo(): void {
		// Out of sight the hero is the single-hero screen's to name.
		if (!this.running) return;
		// Has to come before `this.hero` is read, as the index may point past the end after the
		// lineup has changed.
		this.findHero();
		if (!this.hero) return;
		const isHero = this.heroIdx !== REINFORCEMENTS;
		for (const name of ["panel_tabs", "panel_fight"]) find(this.ui, name, Panel).visible = isHero;
		if (this.helperLayer) this.helperLayer.visible = !isHero;
		if (!isHero) this.showReinforcements();
		else if (this.openId === NO_PAGE) this.openTabPageById(lineupArgs.pageId);
		else super.updateBottomInfo();
	}

	/**
	 * The layer is built at the first visit and kept; its data are loaded again each time.
	 */
	private showReinforcements(): void {
		this.closePage();
		this.updateRedDot();
		this.helperLayer ??= this.middle.addChild(new HelperTankLayer());
		this.helperLayer.reloadData();
	}

	updateHeroListView(): void {
		this.heads.draw(this.heroIdx);
	}

	override updateRedDot(): void {
		super.updateRedDot();
		this.heads.markPositions();
	}

	// ---- taps

	private onHead(index: number): void {
		// An index with a hero, or the reinforcements, is simply selected. An empty place opens
		// the picker with no hero to replace, or tells why it is still closed.
		if (index === REINFORCEMENTS || lineupHeroes()[index]) return this.select(index);
		const { isOpen, desc } = formationPlace(index);
		if (isOpen) SceneManager.getTopLayer().showChooseItemLayer(null, null, PICKER.ITEM_TANK);
		else UI_Tools.showTips(desc);
	}

	override onMoveHero(step: number): void {
		// Doesn't wrap round: a step past either end finds no hero and does nothing.
		if (lineupHeroes()[this.heroIdx + step]) this.select(this.heroIdx + step);
	}

	override changeHero(): void {
		SceneManager.getTopLayer().showChooseItemLayer(this.hero, null, PICKER.ITEM_TANK);
	}

	// ---- replies

	/** A newcomer is shown; otherwise the same hero as before, wherever he stands now. */
	private onChange(change: LineupChange): void {
		const { arrival, fight } = change;
		if (!arrival && this.heroIdx === REINFORCEMENTS) {
			// Read before `select` reloads the layer, so that `afterChangeHelper` gets what was
			// lit earlier.
			const lit = this.helperLayer?.jiHuoYuanFenList ?? [];
			this.select(REINFORCEMENTS);
			return this.helperLayer?.afterChangeHelper(lit, fight);
		}
		// Must be read before `select`, whose redraw may write another `tankID`.
		const shown = arrival?.id ?? lineupArgs.tankID;
		// If the hero shown moves from index 2 to 4, index 4 is selected and the same hero stays
		// in sight.
		this.select(lineupHeroes().findIndex(({ id }) => id === shown));
		// Whoever has moved a hero shows what that changed.
		if (!this.hero || change.isMove) return;
		// Just the gear page has labels for attributes and fates. On other pages the fight value
		// is the one target.
		const page = this.page(this.openId);
		floatChange(this.hero, change, page instanceof TankEquipLayer ? page.targets : { fight: this.lb_zrs2zr_zhanli });
	}
}
