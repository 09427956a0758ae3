/** How far the player is from the next VIP level, as both pop-ups of this folder show it. */

import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Bar, director, find, pt, type Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

/** The total of VIP experience that leads out of a level; 0 at the highest one. */
export const expOf = (level: number): number => int(DataManager.getBaseVipLimitInfoById(level)?.VIPexp) || 0;

export class VipProgress {
	private readonly bar: Bar;
	private readonly words = UI_Tools.createLabel(25);

	constructor(private readonly ui: Widget) {
		this.bar = find(ui, "bar_exp", Bar);
		UI_Tools.setEnableOutline(this.words, undefined, 2);
		this.words.position = pt(this.bar.width / 2, this.bar.height / 2);
		this.bar.addChild(this.words);
	}

	/** `prefix` stands before the number of the next level. */
	show(prefix = ""): void {
		const { vipLevel, vipexp } = DataManager.roleBaseInfo;
		const needed = expOf(vipLevel);
		Parts.write(this.ui, "lb_level", vipLevel);
		if (needed === 0) this.showMissing(0, `${prefix}${vipLevel}`);
		else this.showMissing(needed - vipexp, `${prefix}${vipLevel + 1}`);
		this.bar.percent = needed === 0 ? 100 : (vipexp * 100) / needed;
		this.words.text = needed === 0 ? STRID.HYDJYD : `${vipexp}/${needed}`;
	}

	showMissing(ingots: number, next: RowId): void {
		Parts.write(this.ui, "lb_missing", ingots);
		Parts.write(this.ui, "lb_next", next);
	}
}

/** The layouts of this folder are too high for the shortest windows. */
const ROOM = 960 / 0.85;

/** Puts a layout into the window's middle, smaller where the window is short. */
export function fitIntoWindow(ui: Widget): void {
	UI_Tools.setUICenter(ui);
	ui.scale = Math.min(1, director.height / ROOM);
}
