/*
 * Draws a point of the frontier map with its land, camp and name, and reports taps on it. showLand
 * also serves the caravan's wagons, so a place looks the same in both.
 */
import { getIconPath, ui_tiaozhan_yizutanxian2_2_json } from "#cfg/res";
import { find, Node, Picture } from "#kit";
import { DataManager } from "#model/data-manager";
import type { ExplorePoint } from "#model/exploration/state";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showCamp } from "#ui/widgets/hero-stage";
import { Filter } from "#utils/filter";
import { Parts } from "#utils/parts";

/** Grey once there is nothing more to do there. */
export function showLand(picture: Picture, img: string, isSpent: boolean): void {
	// The size is read before the picture file changes and is then forced on the new one, so
	// differently sized art keeps the layout's measure.
	const { width, height } = picture;
	picture.file = getIconPath(img);
	picture.stretch(width, height);
	if (isSpent) Filter.grayScale(picture);
	else Filter.defaultShader(picture);
}

/** A point on the frontier map. */
export class UI_exploreCityWidget extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_yizutanxian2_2_json));
	private info: ExplorePoint | undefined;

	constructor(onTouched: (point: ExplorePoint) => void) {
		super();
		// Hidden until initData brings a point whose city is known.
		this.visible = false;
		UI_Tools.onClick(this.ui, () => this.info && onTouched(this.info));
	}

	initData(info: ExplorePoint | undefined): void {
		// An undefined point and an unknown city are treated alike: the widget hides and leaves
		// its parts untouched.
		const city = info && DataManager.getBaseExploreInfoById(info.cityId);
		this.info = info;
		this.visible = Boolean(city);
		if (!city) return;
		const isHeld = info.isHold !== 0;
		// A held point takes no taps, turns grey and shows its badge.
		this.ui.touchEnabled = !isHeld;
		showLand(find(this.ui, "img_tzyztx2_2_icon", Picture), city.img, isHeld);
		showCamp(find(this.ui, "img_camp", Picture), city.camp);
		find(this.ui, "img_tzyztx2_2_yipaiqian", Node).visible = isHeld;
		Parts.write(this.ui, "lb_tzyztx2_2_mingcheng", city.name).color = UI_Tools.getColorWithQuality(city.quality);
	}
}
