/*
 * Lays the recharge tiers out as a grid of chests and reports a tap on one to its owner. Each draw
 * fetches the tiers anew, then places, sizes and fills the same seven widgets. The page sends no
 * request itself: it hands the tapped tier to the callback from the constructor. A widget shows
 * the price and the times left, and pulses while something can be claimed.
 */
import { baozang_jin_webp, baozang_tong_webp, baozang_yin_webp, ui_huodong_shuangshier2_2_json } from "#cfg/res";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { fadeTo, find, forever, layOut, Panel, Picture, pt, rgb, type Size, sequence, size, Widget } from "#kit";
import { DailyActivitiesManager } from "#model/activity/daily-activities-manager";
import type { TwelveTier } from "#model/festival/double-twelve";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { EventPage } from "#ui/widgets/event-screen";
import { Parts } from "#utils/parts";
import { amountsOf } from "./amounts";

/** The dearer a tier, the finer its chest. */
const CHESTS = [baozang_tong_webp, baozang_yin_webp, baozang_jin_webp]
	.flatMap((file) => [file, file])
	.concat(baozang_jin_webp);
/**
 * Seven chests fill the rows as three, three and one.
 */
const [COLUMNS, ROWS] = [3, 3];
const [MARGIN, GAP] = [18, 12];
const HIGHEST = 290;
const SOME_LEFT = rgb(156, 255, 49);
const NONE_LEFT = rgb(255, 40, 16);

/** The seven recharge tiers of double twelve, as chests. The dearest has the last row to itself. */
export class RechargeTierPage extends Widget implements EventPage {
	/**
	 * One widget for each chest: three pictures twice each and the last once more make seven. They
	 * are made once and reused by every draw.
	 */
	private readonly rechargeWidgetList = CHESTS.map((chest) => this.addChild(new UI_rechargeWidget(chest)));

	constructor(private readonly onTier: (tier: TwelveTier) => void) {
		super();
	}

	draw(): void {
		const tiers = DailyActivitiesManager.getTwelveRechargeInfo();
		const whole = this.width - 2 * MARGIN;
		// A page 640 wide leaves 604 between the margins; less two gaps of 12 that is 580, or
		// about 193 for each column.
		const width = (whole - (COLUMNS - 1) * GAP) / COLUMNS;
		// A page 900 high gives 300 - 12 = 288 a row; one of 1200 would give 388 and is held to
		// 290.
		const height = Math.min(this.height / ROWS - GAP, HIGHEST);
		this.rechargeWidgetList.forEach((widget, i) => {
			const tier = tiers[i];
			// Index 4 lands in column 1 of row 1, index 6 in column 0 of row 2.
			const [column, row] = [i % COLUMNS, Math.floor(i / COLUMNS)];
			// With fewer than seven tiers the widgets left over are hidden, not removed, so a
			// later draw can use them.
			widget.visible = tier !== undefined;
			// Heights count from the bottom, so the first row starts one widget's height below the
			// top.
			widget.position = pt(MARGIN + column * (width + GAP), this.height - height - row * (height + GAP));
			widget.fit(size(i === CHESTS.length - 1 ? whole : width, height));
			if (tier) widget.initData(tier, () => this.onTier(tier));
		});
	}
}

class UI_rechargeWidget extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_huodong_shuangshier2_2_json));
	private readonly glow = find(this.ui, "img_hdsse22_kelingguang", Panel);
	private readonly mark = find(this.ui, "img_hdsse22_kelingqi", Panel);

	constructor(chest: string) {
		super();
		find(this.ui, "img_gift", Picture).file = chest;
	}

	fit(box: Size): void {
		const chest = find(this.ui, "img_gift", Picture);
		const side = Math.min(box.height * 0.6, 196);
		// A closed chest leaves the upper third of its picture empty.
		chest.spec = { ...chest.spec, size: [side, side], margin: [-side / 4, 0, 0, 0] };
		this.ui.size = box;
		layOut(this.ui);
	}

	initData({ paynum, paylimit, canGetNum, haveGetNum }: TwelveTier, onTap: () => void): void {
		// The limit comes as text. With a limit of 3 and 1 taken, 2 are left; the floor of 0
		// covers a count beyond the limit.
		const left = Math.max(0, int(paylimit) - haveGetNum);
		Parts.write(this.ui, "lb_hdsse22_chongzhi", makeStr(STRID.CZY, amountsOf(paynum, "~"))).keepsToOneLine = true;
		const limit = Parts.write(this.ui, "lb_hdsse22_tiaojian", makeStr(STRID.HKWC, left, paylimit));
		limit.color = left > 0 ? SOME_LEFT : NONE_LEFT;
		Parts.onButton(this.ui, "btn_hdsse22_goumai", onTap);
		this.glow.visible = this.mark.visible = canGetNum > 0;
		// The widget outlives each draw, so the old pulse is stopped first; otherwise every redraw
		// would add another.
		this.glow.stopActions();
		if (canGetNum > 0) this.glow.run(forever(sequence(fadeTo(1, 150), fadeTo(1, 255))));
	}
}
