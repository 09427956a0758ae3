/*
 * Builds one clickable tile from a Tile record and shows whether its mode is open. The constructor
 * writes what stays the same: picture, name, description and the click that leads to the screen.
 * What depends on the player is set by redraw, which the owner has to call, since the constructor
 * does not. slideIn only moves the tile.
 */
import { DIR_IMG, ui_tiaozhan_difang_json } from "#cfg/res";
import { type Button, curves, ease, find, loadLayout, moveTo, Node, Picture, pt, rgb, Text, WHITE } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager } from "#model/function-open-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";
import type { Tile } from "./tiles";

const LOCKED = rgb(150, 150, 150);
const DOT = pt(328, 98);
const SLIDE = 0.4;

/** One place on the land: its picture, its name, and why it is closed. */
export class TrialTile extends Node {
	private readonly ui = this.addChild(loadLayout(ui_tiaozhan_difang_json) as Button);
	private readonly land = find(this.ui, "img_land", Picture);

	constructor(readonly tile: Tile) {
		super();
		const { tag, unlock, screen, about, guide } = tile;
		this.ui.name = `img_ditu_${tag}`;
		this.ui.tag = tag;
		this.ui.zoom = 0.1;
		this.ui.position = pt(0, 0);
		this.land.file = `${DIR_IMG}tiaozhan/${tag}.png`;
		find(this.ui, "lb_name", Text).keepsToOneLine = true;
		Parts.write(this.ui, "lb_name", DataManager.getBaseFunctionOpenById(unlock)?.name ?? "");
		Parts.write(this.ui, "lb_shuoming", about);
		UI_Tools.onGuidedClick(this.ui, guide?.target ?? "", () => FunctionOpenManager.goTo(unlock, screen));
	}

	redraw(): void {
		const { unlock, hasDot } = this.tile;
		const level = FunctionOpenManager.getFunctionOpenInfo(unlock);
		// The level rule comes first, so its reason is shown when both are unmet. A missing rule
		// counts as met.
		const unmet = [level, FunctionOpenManager.getWeekOpenInfo(unlock)].find((rule) => rule && !rule.isOpen);
		const why = find(this.ui, "lb_dasuotou_dengji", Text);
		why.text = unmet?.desc ?? "";
		why.visible = find(this.ui, "img_dasuotou", Picture).visible = Boolean(unmet);
		find(this.ui, "lb_shuoming", Text).visible = !unmet;
		this.land.color = unmet ? LOCKED : WHITE;
		// hasDot is asked only when the level rule is met. The weekly rule has no say here, so a
		// tile closed for the week can still carry a dot.
		UI_Tools.showRedDotAction(this.ui, level.isOpen && (hasDot?.() ?? false), DOT);
	}

	slideIn(from: number): void {
		// An earlier slide would go on pulling at the position.
		this.stopActions();
		this.x = from;
		this.run(ease(curves.backOut, moveTo(SLIDE, 0, 0)));
	}
}
