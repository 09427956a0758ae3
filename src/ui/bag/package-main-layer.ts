/*
 * Puts two item pages behind one tab frame in a full-screen layer. Entering takes the wanted page
 * from the shared `packageArgs`, or the props page if none is asked for, and hands it to the tabs,
 * which open it. The red dot on the props tab is drawn on entry and again through `followRecord`.
 */
import { ui_beibao1_json } from "#cfg/res";
import { find, Panel } from "#kit";
import { redDots } from "#model/red-dots";
import { FullScreen } from "#ui/framework/full-screen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { TabFrame } from "#ui/widgets/tab-frame";
import { followRecord } from "#utils/follow-record";
import { PACKAGE_PAGE, packageArgs } from "./args";
import { AwakePackageLayer } from "./awake-package-layer";
import { PropsPackageLayer } from "./props-package-layer";

/** The bag. The awakening items have no tab in sight: only the awakening shop leads to them. */
export class PackageMainLayer extends FullScreen {
	private readonly tabs = new TabFrame<PropsPackageLayer | AwakePackageLayer>(
		[
			{ id: PACKAGE_PAGE.PROPSPACKAGE, button: this.button("btn_beibao1_daojue"), page: () => new PropsPackageLayer() },
			{
				id: PACKAGE_PAGE.AWAKEPACKAGE,
				button: this.button("btn_beibao1_juexing"),
				page: () => new AwakePackageLayer(),
			},
		],
		(page, isFirst) => page.open(isFirst),
	);

	constructor() {
		super(ui_beibao1_json);
		this.tabs.fill(find(this.ui, "panel_pages", Panel));
		this.onButton("btn_back", () => SceneManager.showLastLayer());
		followRecord(this, () => this.showRedDot());
	}

	protected override onEnter(): void {
		SceneManager.SetTopInfoType(UI_TopInfoPanel.TYPE.DEFAUT);
		this.tabs.begin(packageArgs.page || PACKAGE_PAGE.PROPSPACKAGE);
		// A request holds for one entry. Without this reset the next plain entry would land on the
		// page that was asked for last; 0 is falsy, so the `||` above then picks the props page.
		packageArgs.page = 0;
		this.showRedDot();
	}

	private showRedDot(): void {
		this.tabs.mark(PACKAGE_PAGE.PROPSPACKAGE, redDots.warehouse());
	}
}
