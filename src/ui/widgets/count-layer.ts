/** "How many?" Buying, exchanging, using and decomposing all ask it here; what differs is a `Counting`. */

import { ui_shangcheng_daoju_goumai_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { find, Panel, Picture, rgb, Text } from "#kit";
import { heldOf } from "#model/cost-test";
import { getItemsOf, type ItemRecord, type Thing } from "#model/items";
import { MAXNUMONCE } from "#model/mall/props-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { Parts } from "#utils/parts";
import { showOnPaper } from "./goods-page";

export const CHANGENUM_TYPE = { ADD_ONE: 1, ADD_TEN: 2, MINUS_ONE: 3, MINUS_TEN: 4, ADD_MAX: 5 } as const;

const STEPS = [
	["btn_plus1", CHANGENUM_TYPE.ADD_ONE, 1],
	["btn_plus10", CHANGENUM_TYPE.ADD_TEN, 10],
	["btn_minus1", CHANGENUM_TYPE.MINUS_ONE, -1],
	["btn_minus10", CHANGENUM_TYPE.MINUS_TEN, -10],
] as const;

const ENOUGH = rgb(255, 207, 90);
const TOO_DEAR = rgb(255, 110, 90);

export interface Counting {
	title: string;
	/** What the confirming button says, where it is not "Confirm". */
	verb?: string;
	/** What is counted, with what the player has of it and what is left to be had. */
	good?: { item: ItemRecord | null; owned: string; left?: string };
	/** What so many cost, in one currency or two. */
	costs?(count: number): Thing[];
	/** What they yield, in place of that. */
	gains?(count: number): Thing[];
	/** How many of so many can be had. */
	bound(wanted: number): number;
	/** Items are used: the last button takes all of them, and the player is told what is too much at once. */
	isUse?: boolean;
	/** False keeps the pop-up open. */
	confirm(count: number): boolean;
}

export abstract class CountLayer extends PopUpWindow {
	protected readonly sure = this.onButton("btn_ok", () => this.onSure());
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private read: (() => Counting) | null = null;
	private count = 1;
	private readonly redraw = followRecord(this, () => this.draw());

	constructor() {
		super(ui_shangcheng_daoju_goumai_json, ["btn_close", "btn_cancel"]);
		for (const [name, tag, by] of STEPS) this.onButton(name, () => this.onChangeNum(by)).tag = tag;
		this.closeWhenCaughtUp();
	}

	/** `read`: with prices and amounts as they are now; it is asked again whenever the player record has changed. */
	protected ask(read: () => Counting): void {
		this.read = read;
		this.count = 1;
		this.redraw();
	}

	private draw(): void {
		if (!this.read) return;
		const { title, verb = STRID.QD, good, costs, gains, isUse } = this.read();
		this.write("lb_title", title);
		this.write("lb_total", gains ? STRID.HSHH : STRID.ZJIA);
		Parts.caption(this.ui, "btn_ok", verb);
		Parts.caption(this.ui, "btn_plus10", isUse ? STRID.ZD : "+10");
		find(this.ui, "panel_good", Panel).visible = good !== undefined;
		if (good?.item) showOnPaper(this.icon, find(this.ui, "lb_name", Text), good.item);
		this.write("lb_owned", good?.owned ?? "");
		find(this.ui, "panel_owned", Panel).visible = Boolean(good?.owned);
		this.write("lb_left", good?.left ?? "").visible = Boolean(good?.left);
		this.write("lb_count", this.count);
		const totals = getItemsOf(...((costs ?? gains)?.(this.count) ?? []));
		find(this.ui, "panel_total", Panel).visible = totals.length > 0;
		["price", "price2"].forEach((name, i) => {
			const total = totals[i];
			const [picture, amount] = [find(this.ui, `img_${name}`, Picture), this.write(`lb_${name}`, total?.num ?? 0)];
			picture.visible = amount.visible = total !== undefined;
			if (!total) return;
			picture.file = total.img;
			amount.color = costs && heldOf(total.type, total.id) < (total.num ?? 0) ? TOO_DEAR : ENOUGH;
		});
	}

	// ---- taps

	private onChangeNum(by: number): void {
		const counting = this.read?.();
		if (!counting) return;
		if (by < 0) this.count = Math.max(1, this.count + by);
		else this.count = counting.bound(counting.isUse && by > 1 ? Number.POSITIVE_INFINITY : this.count + by);
		if (counting.isUse && this.count > MAXNUMONCE) {
			this.count = MAXNUMONCE;
			UI_Tools.showTips(makeStr(STRID.ZDSYDJ, MAXNUMONCE));
		}
		this.redraw();
	}

	protected onSure(): void {
		if (this.read?.().confirm(this.count)) this.remove();
	}
}
