/*
 * Draws a sale in four tiers that points open, for whichever SaleKind it is given. The kind
 * supplies the data, the request and the purchase, while the layer keeps the sale last drawn and
 * the chosen tier. draw() is the common path for entering, replies and page changes: it takes a
 * sale, stores it, and then draws points, tabs and goods from it. Tapping a tab switches the goods
 * without reading the sale again.
 */
import { ui_huodong_xianshituangou1_json, ui_huodong_xianshituangou2_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, find, Node, Panel, Picture, pt } from "#kit";
import { momentOf } from "#model/moment";
import { isTierOpen, type SaleGood, type SaleTier, shareOf, type TieredSale } from "#model/sales/tiered-sale";
import { PlaceScreen } from "#ui/framework/place-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { hasPages } from "#ui/framework/window-shape";
import { listIn } from "#ui/widgets/row-list";
import { lightTab } from "#ui/widgets/tab-frame";
import { keepAsking } from "#utils/keep-asking";
import { Parts } from "#utils/parts";
import { UI_SalePanel } from "./sale-panel";

/**
 * What differs from one sale to another. The layer asks the kind and holds no rule of a particular
 * sale itself.
 */
export interface SaleKind {
	title: string;
	head: string;
	hasBack: boolean;
	/** Otherwise a visit that finds it closed tells its condition. */
	listsClosedFirstTier: boolean;
	/** In place of the points. */
	whenAllOpen?: string;
	remark(told: string): string;
	read(): TieredSale;
	openerHasAsked(): boolean;
	/** `told` runs when `read` has the answer. */
	ask(told: () => void): void;
	buy(good: SaleGood, tier: SaleTier, screen: TieredSaleLayer): void;
}

const TABS = [0, 1, 2, 3];
/**
 * Drawn while no answer is in: without an end time the time line is empty, and without tiers there
 * are no goods or marks.
 */
const UNKNOWN: TieredSale = { points: 0, top: 0, tiers: [], endTime: 0, describe: "" };

/**
 * The clock is split at the colon, so "09:30" fills in "09" and "30".
 */
function dayAndClock(time: number): string {
	const { month, day, clock } = momentOf(time);
	const [hour = "", minute = ""] = clock.split(":");
	return makeStr(STRID.NYRSF, month, day, hour, minute);
}

function timeLine({ startTime, endTime }: TieredSale): string {
	// A sale with no end time shows nothing, one without a start only says until when, and one
	// with both shows the span.
	if (!endTime) return "";
	if (startTime === undefined) return makeStr(STRID.SALE_UNTIL, dayAndClock(endTime));
	return `${STRID.HDSJ} ${dayAndClock(startTime)} ~ ${dayAndClock(endTime)}`;
}

/** Goods at a discount in four tiers, below a bar of the points that open them. */
export class TieredSaleLayer extends PlaceScreen {
	/**
	 * draw() is called without a sale here, so it reads the kind's data afresh once the answer is
	 * in.
	 */
	readonly ask = keepAsking(this, () => this.kind.ask(() => this.draw()));

	private readonly bar = find(this.ui, "pb_hdxstg1_jindu", Bar);
	private readonly marks = find(this.ui, "panel_track", Panel).addChild(new Node());
	private readonly tabs = TABS.map((i) => this.onButton(`btn_hdxstg1_huodong${i + 1}`, () => this.changeTab(i)));
	private readonly list = listIn(
		find(this.ui, "slv_hdxstg1_liebiao", Panel),
		UI_SalePanel.HEIGHT,
		() => new UI_SalePanel(this.kind.remark, (good) => this.buy(good)),
	);
	private sale = UNKNOWN;
	private curTabId = 0;

	constructor(private readonly kind: SaleKind) {
		super({ layout: ui_huodong_xianshituangou1_json, title: kind.title, hasBack: kind.hasBack, headUpTo: 300 });
		this.hideChatButton();
		find(this.ui, "img_head", Picture).file = kind.head;
		for (const i of TABS) Parts.caption(this.ui, `btn_hdxstg1_huodong${i + 1}`, makeStr(STRID.TG, i + 1));
		this.onButton("btn_hdxstg1_chongzhi", () => SceneManager.getTopLayer().showVipRechargeLayer());
		hasPages(
			this,
			() => this.curTabId,
			(tier) => {
				this.curTabId = tier;
				this.draw();
			},
		);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.curTabId = 0;
		// If the opener hasn't asked, what read() holds may be old, so a blank sale is drawn until
		// the answer comes. Otherwise the data at hand is drawn at once.
		if (!this.kind.openerHasAsked()) {
			this.draw(UNKNOWN);
			return this.ask();
		}
		this.draw();
		this.ask.whenCaughtUp();
		// Nobody has asked for whoever comes back, and points are earned elsewhere.
		if (SceneManager.isLastLayer) this.ask.quietly();
	}

	// ---- drawing

	/** Keeps the tier and the place in it. For replies, which may come late. */
	draw(sale = this.kind.read()): void {
		// A reply can arrive after the screen has gone, and there is nothing left to draw on then.
		if (!this.alive) return;
		this.sale = sale;
		this.write("lb_describe", sale.describe);
		this.write("lb_hdxstg1_shijian2", timeLine(sale));
		this.drawPoints();
		this.drawTabs();
		const tier = sale.tiers[this.curTabId];
		// A closed tier is listed only if the kind allows it. Otherwise its condition is shown as
		// a tip and the list is emptied, as it is when the tier doesn't exist.
		const isListed = this.kind.listsClosedFirstTier || isTierOpen(sale, tier);
		if (tier && !isListed) UI_Tools.showTips(tier.condition);
		this.list.redraw(tier && isListed ? tier.goods : []);
	}

	private drawPoints(): void {
		const { sale, bar } = this;
		// The last tier stands for all of them. A kind without whenAllOpen goes on showing the
		// points.
		const allOpen = isTierOpen(sale, sale.tiers[TABS.length - 1]) ? this.kind.whenAllOpen : undefined;
		this.write("lb_hdxstg1_jindu", allOpen ?? makeStr(STRID.SALE_POINTS, sale.points));
		// shareOf gives a fraction, so 0.4 fills 40 percent.
		bar.percent = 100 * shareOf(sale, sale.points);
		this.marks.removeChildren();
		// The first tier gets no mark, so four tiers make three. With no top there is no scale to
		// place them on, and none are drawn.
		for (const { limit } of sale.top > 0 ? sale.tiers.slice(1) : []) {
			const mark = this.marks.addChild(UI_Tools.getUI(ui_huodong_xianshituangou2_json));
			// A limit at half the scale, on a bar with x 100 and width 400, is marked at 100 + 0.5
			// × 400 = 300.
			mark.position = pt(bar.x + shareOf(sale, Number(limit)) * bar.width, bar.y + bar.height);
			Parts.write(mark, "lb_hdxstg2_shuzhi", limit);
		}
	}

	private drawTabs(): void {
		this.tabs.forEach((tab, i) => {
			// An open tier's tab is bright, and it is lit only if it is the chosen one as well. A
			// closed tier's tab is never lit, even when chosen.
			tab.bright = isTierOpen(this.sale, this.sale.tiers[i]);
			lightTab(tab, tab.bright && i === this.curTabId);
		});
	}

	// ---- taps

	private changeTab(index: number): void {
		const tier = this.sale.tiers[index];
		if (!tier) return;
		if (!isTierOpen(this.sale, tier)) return UI_Tools.showTips(tier.condition);
		if (index === this.curTabId) return;
		this.curTabId = index;
		this.drawTabs();
		this.list.present(tier.goods);
	}

	private buy(good: SaleGood): void {
		// The tier is looked up at the tap, from the sale last drawn. The kind also gets this
		// screen, so it can call ask() or draw() after the purchase.
		const tier = this.sale.tiers[this.curTabId];
		if (tier) this.kind.buy(good, tier, this);
	}
}
