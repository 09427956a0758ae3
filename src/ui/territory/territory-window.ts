/*
 * Draws a territory's name and picture and, beside them, its holder with power and time held.
 * Subclasses supply the layout and call showLand and showHolder with data from the server or the
 * player's record. The clock is kept apart from the rest of the holder's data, so describe can be
 * repeated without restarting it.
 */
import { getIconPath } from "#cfg/res";
import type { ConfigRow, RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, Picture, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { Territories } from "#model/territory/territories";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { TickingLabel } from "#utils/ticking-label";

/** Its row of `HelpDescription`. */
export const TERRITORY_HELP = 14;

/** A pop-up has learnt that the map is out of date. */
export const TERRITORY_CHANGED = "a territory has changed hands";

interface Holder {
	head: string;
	name: string;
	level: number;
	quality: number;
	fight: number;
	/** In percent. */
	weakenrate: number;
	/** Milliseconds, as a text. */
	held: string;
}

/** A pop-up about one territory: its picture, and beside it who holds it. */
export class TerritoryWindow extends PopUpWindow {
	/** The territory's `cityindex`. */
	protected cityIdx = 0;
	/**
	 * This and the clock are looked up while the window is built, in whichever layout the subclass
	 * has passed.
	 */
	private readonly head = ItemCell.inBox(find(this.ui, "panel_face", Panel), true);
	private readonly heldTime = new TickingLabel(find(this.ui, "lb_held", Text), (time) => makeStr(STRID.ZLSJ, time));

	constructor(layout: string) {
		super(layout);
		this.onButton("btn_help", () => SceneManager.getTopLayer().showTopHelp(TERRITORY_HELP));
	}

	protected showLand(territoryId: RowId = 0): ConfigRow<"territory"> | null {
		// An unknown id returns null and leaves title and picture untouched, so callers have to
		// allow for a missing row.
		const row = DataManager.getBaseEarthInfoById(territoryId);
		if (!row) return null;
		this.write("lb_title", row.territoryname);
		find(this.ui, "img_land", Picture).file = getIconPath(row.territorypicture);
		return row;
	}

	protected showHolder({ held, ...holder }: Holder): void {
		find(this.ui, "panel_holder", Panel).visible = true;
		// held is split off above because describe may run again later, when only the holder's own
		// figures have changed.
		this.describe(holder);
		// Counts on from the time already held: "47520000" starts at 13 hours and 12 minutes, an
		// empty text at 0.
		this.heldTime.countUp(Number(held) || 0);
	}

	protected describe({ head, name, level, quality, fight, weakenrate }: Omit<Holder, "held">): void {
		this.head.setIcon(head);
		this.head.setQuality(quality);
		this.write("lb_holder", makeStr(STRID.NJKN, level, name)).color = UI_Tools.getColorWithQuality(quality, true);
		// The power shown is the one after weakening, not the holder's full figure; the rate
		// itself is written below it.
		this.write("lb_power", UI_Tools.getNumString(Territories.weakened(fight, weakenrate)));
		this.write("lb_weakened", makeStr(STRID.XR, weakenrate));
	}
}
