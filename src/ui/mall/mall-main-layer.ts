/*
 * The mall's frame: three tab buttons, each tied to a page that is built by its id. Whoever opens
 * the mall picks the first tab through mallArgs, which is read on entry. The tab in sight also
 * decides whether the hero exchange button shows, and the gift bag tab carries a red dot that is
 * set on entry and again when the followed record calls back.
 */
import { GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { ui_shangcheng_zx_zhaoxian1_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { redDots } from "#model/red-dots";
import { FullScreen } from "#ui/framework/full-screen";
import { buildPage } from "#ui/framework/pages";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { FLAG, toRecycleBin } from "#ui/recycle/args";
import { type Tab, TabFrame } from "#ui/widgets/tab-frame";
import { followRecord } from "#utils/follow-record";
import { type MallPage, mallArgs, SHOP_PAGE } from "./args";

/** The tab bar's mall: recruitment, goods and VIP gift bags, one page in sight at a time. */
export class MallMainLayer extends FullScreen {
	readonly guideSceneName = GUIDE_SCENE_NAME.MALL_ZHAOXIAN;

	/**
	 * Field initialisers run after super() has returned, so the layout is there when the buttons
	 * are looked up.
	 */
	private readonly tabs = new TabFrame(
		[
			this.tab(SHOP_PAGE.ZHAOXIAN, "btn_sczx1_zhaoxian"),
			this.tab(SHOP_PAGE.PROPS, "btn_sczx1_daoju"),
			this.tab(SHOP_PAGE.GIFTBAG, "btn_sczx1_libao"),
		],
		(page, isFirst) => {
			// A page is opened at its first showing only; coming back to its tab does not open it
			// again.
			if (isFirst) page.open();
		},
	);

	constructor() {
		super(ui_shangcheng_zx_zhaoxian1_json);
		this.tabs.fill(find(this.ui, "panel_pages", Panel));
		const host = SceneManager.getTopLayer();
		this.onButton("btn_sczx1_chongzhi", () => host.showVipRechargeLayer());
		this.onButton("btn_sczx1_tuijian", () => host.showRecommendFormation());
		const heroChange = this.onButton("btn_sczx1_zhihuan", () => toRecycleBin(FLAG.TANKCHANGE));
		// Set in the constructor, before onEnter begins the first tab.
		this.tabs.onChange = (id) => {
			heroChange.visible = id === SHOP_PAGE.ZHAOXIAN;
		};
		followRecord(this, () => this.showRedDot());
	}

	private tab(id: number, button: string): Tab<MallPage> {
		// The page is given as a function, so listing the tabs builds none of them.
		return { id, button: this.button(button), page: () => buildPage("mall", id) };
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.VIP);
		this.tabs.begin(mallArgs.CUR_MENU);
		this.showRedDot();
	}

	/** The recruitment page marks its own windows. */
	private showRedDot(): void {
		this.tabs.mark(SHOP_PAGE.GIFTBAG, redDots.giftBags());
	}
}
