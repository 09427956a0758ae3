/*
 * Offers three ways to patrol and passes the chosen one to a callback. Each way needs a VIP level:
 * too low a level brings a tip and leaves the popup open, otherwise the callback runs and the
 * popup closes.
 */
import { ui_tiaozhan_ldxl_xunluofangshi_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { type PatrolWay, vipLevelFor, XUNLUO_TYPE } from "#model/manor-patrol/manor-patrol-manager";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";

const { GENERAL, MIDDLE, HIGH } = XUNLUO_TYPE;
/**
 * Read at each call, so a tap goes by the present level, while the hints keep the state they had
 * when the popup was built.
 */
const isOpen = (way: PatrolWay): boolean => DataManager.roleBaseInfo.vipLevel >= vipLevelFor(way);

/** The three ways to patrol. */
export class XunluoTypeLayer extends PopUpWindow {
	constructor(private readonly chosen: (way: PatrolWay) => void) {
		super(ui_tiaozhan_ldxl_xunluofangshi_json, ["btn_tzldxlxlfs_guanbi", "btn_tzldxlxlfs_guanbi2"]);
		this.onButton("img_tzldxlxlfs_putong", () => this.selecteType(GENERAL));
		this.onButton("img_tzldxlxlfs_zhongji", () => this.selecteType(MIDDLE));
		this.onButton("img_tzldxlxlfs_gaoji", () => this.selecteType(HIGH));
		// Index 0 and 1 lead to labels 1 and 2. GENERAL has no hint, though a tap on it is checked
		// like the others.
		[MIDDLE, HIGH].forEach((way, i) => {
			this.write(`lb_tzldxlxlfs_viptishi${i + 1}`, makeStr(STRID.HYKGM, vipLevelFor(way))).visible = !isOpen(way);
		});
	}

	private selecteType(way: PatrolWay): void {
		if (!isOpen(way)) return UI_Tools.showTips(makeStr(STRID.HYKQ, vipLevelFor(way)));
		this.chosen(way);
		this.remove();
	}
}
