import { ui_tongquetai_shangdian_json } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { announce, delay, fadeOut, find, moveTo, type Node, Panel, removeSelf, scaleTo, sequence } from "#kit";
import type { ItemRecord } from "#model/items";
import type { DiscountGood } from "#model/terrace/discount-goods";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { Parts } from "#utils/parts";
import { buy, showTerms } from "./bargains";
import { DISCOUNT_GOOD_CLOSED } from "./news";

const LABELS = {
	name: "lb_tqtsd_mingcheng",
	cost: "lb_tqtsd_jiage",
	fullPrice: "lb_tqtsd_jiage2",
	discount: "lb_tqtsd_zhekou",
};
const [FLIGHT, LANDING] = [0.7, 0.2];

export interface ClosedOffer {
	cell: ItemCell;
	info: ItemRecord;
}

/** The good leaves its pop-up for the shop's button, which swells as it takes it in. */
export function flyToShop(screen: Node, { cell, info }: ClosedOffer, shop: Node): void {
	const flyer = screen.addChild(new ItemCell().showItem({ ...info, name: "" }));
	const { x, y } = Parts.middleOf(shop, screen);
	flyer.name = "discountGoodItem";
	flyer.position = Parts.middleOf(cell, screen);
	flyer.scale = cell.scale;
	flyer.run(sequence(moveTo(FLIGHT, x, y), fadeOut(LANDING), removeSelf()));
	shop.run(sequence(delay(FLIGHT), scaleTo(LANDING, 1.1), scaleTo(LANDING, 1)));
}

/** A discount that a box has turned up. Its buy button stays hidden: goods are bought in the shop. */
export class TopBPTShowDiscountGoodLayer extends PopUpWindow {
	private readonly cell = ItemCell.inBox(find(this.ui, "img_tqtsd_icon", Panel));
	private good: DiscountGood | null = null;
	readonly buyButton = this.onButton("btn_tqtsd_goumai", () => this.onBuy());

	constructor() {
		super(ui_tongquetai_shangdian_json, []);
		this.write("lb_tqtsd_biaoti", STRID.ZKSD);
		this.onButton("btn_tqtsd_guanbi", () => this.onClose());
		this.closeWhenCaughtUp();
	}

	/** `discount`: the share of the full price that is paid, in percent. */
	open(info: ItemRecord, goodId: string, cost: RowId, discount: RowId): void {
		this.good = { uniqueId: goodId, info, cost: int(cost), percent: int(discount), isBuy: false };
		this.cell.showItem({ ...info, name: "" });
		showTerms(this.ui, LABELS, this.good);
	}

	private onBuy(): void {
		if (this.good) buy(this.good, this.buyButton, () => this.remove());
	}

	private onClose(): void {
		if (this.good) announce(DISCOUNT_GOOD_CLOSED, { cell: this.cell, info: this.good.info } satisfies ClosedOffer);
		this.remove();
	}
}
