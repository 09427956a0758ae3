/** One price or two, what is got for them, and how often that can still be done. */
import { ui_huodong_duihuan_hang_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, type Node, Panel, Text } from "#kit";
import type { ItemRecord } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showOnPaper } from "./goods-page";
import { StretchingRow } from "./layout-row";
import { RewardCells } from "./reward-cells";

const PRICES = 2;

/**
 * What `describe` makes of an entry. It is worked out afresh each time a row is filled, so a row
 * holds no counts of its own.
 */
export interface Exchange {
	price: readonly ItemRecord[];
	/** The first is shown. */
	gain: readonly ItemRecord[];
	made: number;
	/** Infinity: there is no limit to tell. */
	allowed: number;
	/** Otherwise its button is grey. */
	isAffordable: boolean;
	/**
	 * Taken off the object before it is called, so it must not rely on `this`.
	 */
	exchange(): void;
}

export class ExchangeRow<Entry> extends StretchingRow<Entry> {
	static readonly HEIGHT = 157;

	private readonly price = new RewardCells(this.ui, PRICES);
	private readonly gain = ItemCell.inBox(find(this.ui, "panel_gain", Panel));
	private readonly button = find(this.ui, "btn_exchange", Button);

	constructor(private readonly describe: (entry: Entry) => Exchange) {
		super(ui_huodong_duihuan_hang_json);
		this.gain.swallows = false;
		this.write("lb_stamp", STRID.YDH);
	}

	initData(entry: Entry): void {
		const { price, gain, made, allowed, isAffordable, exchange } = this.describe(entry);
		const [item] = gain;
		// Emptied first, since a row that showed another entry would otherwise keep that name when
		// there is no gain.
		const name = this.write("lb_name", "");
		(this.gain.parent as Node).visible = item !== undefined;
		if (item) showOnPaper(this.gain, name, item);
		this.price.show(price);
		find(this.ui, "lb_plus", Text).visible = price.length > 1;
		// With 3 made of 5 allowed the text gets 2 and 5; more made than allowed counts as 0 left.
		const left = makeStr(STRID.SYCSMN, Math.max(0, allowed - made), allowed);
		this.write("lb_left", Number.isFinite(allowed) ? left : "");
		// Button and stamp exclude each other: at 5 of 5 the button goes and the stamp appears.
		// Without a limit the button stays.
		this.onButton("btn_exchange", exchange).visible = made < allowed;
		UI_Tools.setBtnEnabled(this.button, isAffordable);
		find(this.ui, "img_stamp", Panel).visible = made >= allowed;
	}
}
