/*
 * Shows the discount goods in pages of nine and lets the player buy them. Entering the screen asks
 * the server; the reply is stored first, and the pages are then rebuilt from the stored goods. A
 * purchase runs the same rebuild without asking again. Arrows and page number are worked out apart
 * from the pages, since they change both on a rebuild and on a turn.
 */
import { ui_tongquetai_shangdian2_json, ui_tongquetai_shangdian3_json, ui_tongquetai_shangdian4_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Node, PageView, Panel, type Widget } from "#kit";
import { type DiscountGood, discountGoodsOf } from "#model/terrace/discount-goods";
import { MSG_bronzePeacockTerrace_shopInfo } from "#msg/terrace";
import { ItemCell } from "#ui/framework/item-cell";
import { PlaceScreen } from "#ui/framework/place-screen";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { keepAsking } from "#utils/keep-asking";
import { onReply } from "#utils/replies";
import { buy, showTerms } from "./bargains";

const SLOTS = 9;
const LABELS = {
	name: "lb_tqtsd4_mingcheng",
	cost: "lb_tqtsd4_huafei_0",
	fullPrice: "lb_tqtsd4_yuanjia2",
	discount: "lb_tqtsd4_zhekou",
};

/**
 * An undefined good makes an empty slot: the second panel is shown in place of the first, and
 * nothing else is filled in.
 */
function slotOf(good: DiscountGood | undefined, bought: () => void): Widget {
	const slot = UI_Tools.getUI(ui_tongquetai_shangdian4_json);
	find(slot, "pl_tqtsd4_daoju1", Panel).visible = good !== undefined;
	find(slot, "pl_tqtsd4_daoju2", Panel).visible = good === undefined;
	if (!good) return slot;
	const cell = ItemCell.inBox(find(slot, "img_tqtsd4_icon", Panel));
	const button = find(slot, "byn_tqtsd4_goumai", Button);
	// The cell's own name is blanked because showTerms writes it into the slot's label; the detail
	// view still gets the whole item.
	cell.showItem({ ...good.info, name: "" }).openDetailOnTap(good.info);
	// A good already bought keeps its slot, with the mark below in place of the button.
	UI_Tools.onClick(button, () => buy(good, button, bought)).visible = !good.isBuy;
	// A drag that begins on them turns the page.
	cell.swallows = button.swallows = false;
	find(slot, "img_tqtsd4_yigoumai", Panel).visible = good.isBuy;
	showTerms(slot, LABELS, good);
	return slot;
}

function pageOf(goods: readonly DiscountGood[], bought: () => void): Widget {
	const page = UI_Tools.getUI(ui_tongquetai_shangdian3_json);
	// The layout numbers its slots from 1. Indexes past the end of goods give undefined, so a
	// short page is filled up with empty slots.
	for (let i = 0; i < SLOTS; i++) find(page, `pl_tqtsd3_goumai${i + 1}`, Panel).addChild(slotOf(goods[i], bought));
	return page;
}

/** The discounts that the terrace's boxes have turned up, nine to a page. */
export class BPTMysteriousShopLayer extends PlaceScreen {
	private readonly ask = keepAsking(this, () =>
		MSG_bronzePeacockTerrace_shopInfo.send(
			onReply((reply) => {
				// The rebuild reads the stored info and not the reply, so this has to come first.
				MSG_bronzePeacockTerrace_shopInfo.recv(reply);
				this.reloadPageView();
			}),
		),
	);
	private readonly pages = find(this.ui, "slv_tqtsd2_xuanxiang", PageView).onTurn(() => this.showPlace());

	constructor() {
		super({ layout: ui_tongquetai_shangdian2_json, title: STRID.ZKSD, topInfo: UI_TopInfoPanel.TYPE.VIP });
		this.write("lb_tqtsd2_tishi", STRID.HWFXZK);
		this.hideChatButton();
	}

	protected override onEnter(): void {
		super.onEnter();
		// What it still shows may be another player's.
		if (MSG_bronzePeacockTerrace_shopInfo.serverInfo.mysterygoods === undefined) this.pages.removeChildren();
		// Goods already known stay on view until the answer replaces them.
		this.ask();
	}

	/** The page stays the one that was open. */
	private reloadPageView(): void {
		const goods = discountGoodsOf(MSG_bronzePeacockTerrace_shopInfo.serverInfo.mysterygoods);
		// Read before the pages are taken out, so that the view can be turned back to it.
		const { current } = this.pages;
		this.pages.removeChildren();
		// With 11 goods there are two pages, from 0 and from 9, the second with seven empty slots.
		// The 1 gives an empty shop one page, so that the number reads 1 of 1 and not 1 of 0.
		for (let from = 0; from < Math.max(1, goods.length); from += SLOTS)
			this.pages.addChild(pageOf(goods.slice(from, from + SLOTS), () => this.reloadPageView()));
		this.pages.turnTo(current, 0);
		find(this.ui, "panel_none", Panel).visible = goods.length === 0;
		// The count of pages may have changed even where the open page has not.
		this.showPlace();
	}

	private showPlace(): void {
		const { current, items } = this.pages;
		// Pages count from 0: the first has no arrow back, the last none onward.
		find(this.ui, "img_tqtsd2_jiantou1", Node).visible = current > 0;
		find(this.ui, "img_tqtsd2_jiantou2", Node).visible = current < items.length - 1;
		this.write("lb_tqtsd4_shuliang", makeStr(STRID.NNY, current + 1, items.length));
	}
}
