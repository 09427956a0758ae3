/*
 * Shows one sent team as a wagon with a badge for its state and passes taps on with the team's
 * data. initData fills it and may be called again for another team; growAfter is a separate effect
 * for a newly sent one.
 */
import { ui_tiaozhan_yizutanxian3_2_json } from "#cfg/res";
import { delay, find, Node, Panel, Picture, scaleTo, sequence } from "#kit";
import { DataManager } from "#model/data-manager";
import type { HeldPoint } from "#model/exploration/state";
import { UI_Tools } from "#ui/framework/ui-tools";
import { LayoutRow } from "#ui/widgets/layout-row";
import { showLand } from "./explore-city-widget";

export const CELL_WIDTH = 134;

/** A wagon of the caravan: a team that is out, back or claimed. */
export class UI_exploreCityCell extends LayoutRow<HeldPoint> {
	private readonly wagon = find(this.ui, "panel_wagon", Panel);
	private info: HeldPoint | undefined;

	constructor(onTouched: (held: HeldPoint) => void) {
		super(ui_tiaozhan_yizutanxian3_2_json);
		// Before the first initData there is no team, and a tap does nothing.
		const touched = (): void => this.info && onTouched(this.info);
		UI_Tools.onClick(this.wagon, touched);
		this.onButton("btn_tzyztx3_2_kelingqu", touched);
	}

	initData(info: HeldPoint): void {
		const city = DataManager.getBaseExploreInfoById(info.cityId);
		const { canReward, haveReward } = info;
		this.info = info;
		// A refilled cell may still be growing, so the action is stopped and full size restored.
		this.wagon.stopActions();
		this.wagon.scale = 1;
		this.wagon.visible = city !== null;
		this.wagon.touchEnabled = !haveReward;
		if (city) showLand(find(this.ui, "img_tzyztx3_2_icon", Picture), city.img, haveReward);
		// Still on its way: neither ready to be claimed nor claimed already.
		find(this.ui, "img_tzyztx3_2_yipaiqian", Node).visible = !canReward && !haveReward;
		find(this.ui, "btn_tzyztx3_2_kelingqu", Node).visible = canReward !== 0;
		find(this.ui, "img_tzyztx3_2_yilingqu", Node).visible = haveReward;
	}

	growAfter(seconds: number): void {
		// Starts almost invisible, waits, then reaches full size in 0.2 s.
		this.wagon.scale = 0.01;
		this.wagon.run(sequence(delay(seconds), scaleTo(0.2, 1)));
	}
}
