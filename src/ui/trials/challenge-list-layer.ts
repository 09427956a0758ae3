/*
 * Shows the trial modes as tiles on a scrolling map, with a shortcut to snatching while a treasure
 * can be composed. The constructor sizes the screen between the bars, then places the animations
 * and the shortcut. Each entry slides some tiles in, refreshes them and, while a guide is running,
 * fixes the scroll at the guide's target. Record changes go through the same `redraw`.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tiaozhan_kuaijie_json, ui_tiaozhan_liebiao2_json } from "#cfg/res";
import { type Button, director, find, layOut, loadLayout, Panel, pt, ScrollView } from "#kit";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { TreasureManager } from "#model/treasure/treasure-manager";
import { FullScreen } from "#ui/framework/full-screen";
import { TAB_BAR, TOP_BAR } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { BTN_TYPE, TILES } from "./tiles";
import { TrialTile } from "./trial-tile";

/** The tiles that slide in, and from where. */
const SLIDES: Partial<Record<number, number>> = {
	[BTN_TYPE.RiChangFuBen]: -600,
	[BTN_TYPE.JunXieLueDuo]: 600,
	[BTN_TYPE.YuanZhengGuanQia]: -600,
};
/** A guide scrolls by so many parts of the way. */
const SLOTS = 11;

/** The trials tab: a land with a place for each mode. It asks the server for nothing. */
export class ChallengeListLayer extends FullScreen {
	private readonly land = find(this.ui, "slv_baoquan", ScrollView);
	/**
	 * The tag picks the panel, so each entry of TILES needs a panel of that number in the layout.
	 */
	private readonly tiles = TILES.map((tile) =>
		find(this.ui, `pl_tzlb2_tiaozhan${tile.tag}`, Panel).addChild(new TrialTile(tile)),
	);
	/** A treasure can be composed. */
	private readonly shortcut = this.addChild(loadLayout(ui_tiaozhan_kuaijie_json) as Button);

	constructor() {
		super(ui_tiaozhan_liebiao2_json);
		// With bars of 100 and 80, a height of 1000 would become 820, starting at y 100. The
		// layout has to run after both changes to use the reduced height.
		this.ui.height -= TAB_BAR + TOP_BAR;
		this.ui.y = TAB_BAR;
		layOut(this.ui);
		this.land.bounces = false;
		this.land.scrollTo({ vertical: 0 });

		const map = find(this.land, "panel_map", Panel);
		const clouds = map.addChild(UI_Tools.createNewUIAnimation("zhengzhan"), 1);
		clouds.position = pt(map.width / 2, map.height / 2 - 100);
		clouds.play("zhengzhanbeijing");

		// A child of the screen and not of the land, so it stays put while the map scrolls.
		this.shortcut.position = pt(director.width - 84, director.height - TOP_BAR - 70);
		const light = this.shortcut.addChild(UI_Tools.createNewUIAnimation("zhengzhan01"), -1);
		light.position = pt(this.shortcut.width / 2, 93);
		light.play(0);
		UI_Tools.onClick(this.shortcut, () => SceneManager.showLayer(LAYER_ID.SNATCHTREASURE));
		followRecord(this, () => this.redraw());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.Rank);
		for (const one of this.tiles) {
			// Tiles without an entry in SLIDES give undefined and simply stand in their place.
			const from = SLIDES[one.tile.tag];
			if (from) one.slideIn(from);
		}
		this.redraw();
		this.followGuide();
	}

	private redraw(): void {
		for (const tile of this.tiles) tile.redraw();
		// Both are needed: pieces enough for a treasure do not show the shortcut while snatching
		// is still closed.
		this.shortcut.visible =
			isOpen(LEVELLIMIT_TYPE.TREASURE_LUEDUO) && Boolean(TreasureManager.haveTreasureToCompound());
	}

	/** Holds the place in view at which a guide is about to point. */
	private followGuide(): void {
		const running = GuideManager.running();
		// Set on each entry, so scrolling comes back once no guide is running.
		this.land.scrollEnabled = !running;
		if (!running) return;
		// A target that belongs to no tile falls back to slot 0, the same position the constructor
		// scrolls to.
		const slot = TILES.find(({ guide }) => guide?.target === running.targetName)?.guide?.slot ?? 0;
		// Slot 5 of 11 gives about 45 percent, and slot 11 would give 100.
		this.land.scrollTo({ vertical: (slot / SLOTS) * 100 });
	}
}
