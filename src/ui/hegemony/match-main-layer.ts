/*
 * Shows four pages behind tab buttons and remembers in a static field which one is open. On entry
 * the frame begins with that page, each change of tab writes the field back, and a shown page is
 * told to open itself. Other code picks the first page by setting pageId before the screen is
 * entered.
 */
import { ui_tianzhan_kuafuzhan1_json } from "#cfg/res";
import { Button, find } from "#kit";
import { TAB_BAR } from "#ui/framework/place-screen";
import { UI_Tools } from "#ui/framework/ui-tools";
import { TabFrame } from "#ui/widgets/tab-frame";
import { CrossServerHegemonyFightLayer } from "./fight-layer";
import { CrossServerHegemonyFormationLayer } from "./formation-layer";
import type { HegemonyPage } from "./page";
import { CrossServerHegemonyRankListLayer } from "./rank-list-layer";
import { CrossServerHegemonyShopLayer } from "./shop-layer";
import { PAGE_BUTTONS, TourneyGround } from "./tourney-ground";

/**
 * The numbers are also the endings of the buttons' names in the layout: SHOP is 4, so its button
 * is btn_tzkfz1lb_gongneng4.
 */
const PAGELAYER_ID = { FORMATION: 1, FIGHT: 2, RANKLIST: 3, SHOP: 4 } as const;
const PAGES = [
	[PAGELAYER_ID.FORMATION, CrossServerHegemonyFormationLayer],
	[PAGELAYER_ID.FIGHT, CrossServerHegemonyFightLayer],
	[PAGELAYER_ID.RANKLIST, CrossServerHegemonyRankListLayer],
	[PAGELAYER_ID.SHOP, CrossServerHegemonyShopLayer],
] as const;

/** Where those who have signed up spend the season. */
export class CrossServerHegemonyMatchMainLayer extends TourneyGround {
	static readonly PAGELAYER_ID = PAGELAYER_ID;
	/** The page that the next entry opens: after a fight, the one that began it. */
	static pageId: number = PAGELAYER_ID.FORMATION;

	/**
	 * Must stand before pages, whose initialiser looks for the tab buttons in it.
	 */
	private readonly buttons = this.addChild(UI_Tools.getUI(ui_tianzhan_kuafuzhan1_json));
	private readonly pages = this.addChild(
		new TabFrame<HegemonyPage>(
			PAGES.map(([id, Page]) => ({
				id,
				button: find(this.buttons, `btn_tzkfz1lb_gongneng${id}`, Button),
				page: () => new Page(),
			})),
			(page) => this.showPageLayer(page),
		),
	);

	constructor() {
		super();
		this.buttons.y = TAB_BAR;
		this.pages.y = TAB_BAR + PAGE_BUTTONS;
		this.pages.onChange = (id) => {
			CrossServerHegemonyMatchMainLayer.pageId = id;
		};
	}

	protected override onEnter(): void {
		super.onEnter();
		// Read here and not in the constructor, so that a subclass can still set pageId after
		// super().
		this.pages.begin(CrossServerHegemonyMatchMainLayer.pageId);
	}

	protected showPageLayer(page: HegemonyPage): void {
		page.open();
	}
}
