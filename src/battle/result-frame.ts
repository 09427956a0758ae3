/** The cells that every kind of result screen has, the guild war's too. */

import {
	ui_fuben_jiesuan_shengli_json,
	ui_fuben_jiesuan_shengli_neirong3_json,
	ui_fuben_jiesuan_shengli_neirong4_json,
	ui_fuben_jiesuan_shibai_json,
} from "#cfg/res";
import {
	call,
	curves,
	DESIGN_WIDTH,
	delay,
	ease,
	fadeIn,
	fadeTo,
	find,
	forever,
	loadLayout,
	type Node,
	Particles,
	Picture,
	pt,
	rotateBy,
	scaleTo,
	sequence,
	Text,
	Widget,
} from "#kit";
import { Parts } from "#utils/parts";

/** As wide as the window; a screen stacks its cells by their heights. */
export class ResultCell extends Widget {
	/** Pictures that `startAnim` may bring. */
	readonly toCome: readonly string[] = [];

	/** A layout, or the height of a cell that code fills. */
	constructor(layout: string | number) {
		super();
		this.width = DESIGN_WIDTH;
		this.height = typeof layout === "number" ? layout : this.addChild(loadLayout(layout)).height;
	}

	protected write(name: string, words: string | number): Text {
		return Parts.write(this, name, words);
	}

	/** The screen has just revealed it. */
	startAnim(): void {
		this.opacity = 0;
		this.run(fadeIn(0.3));
	}
}

/** Behind the cells. */
export const RESULT_PLATE = "skin/result-plate";

/** What a result screen shows in its first frame, for whoever draws that ahead. */
export const firstSightOf = (isWin: boolean): Node[] => [
	loadLayout(isWin ? ui_fuben_jiesuan_shengli_json : ui_fuben_jiesuan_shibai_json),
	new BRC_Bottom(isWin),
	new Picture(RESULT_PLATE),
];

/** The emblem drops in, the ribbon unrolls. */
class Banner extends ResultCell {
	constructor(layout: string) {
		super(layout);
		const [emblem, ribbon] = [find(this, "panel_emblem", Widget), find(this, "panel_ribbon", Widget)];
		emblem.scale = 2.4;
		emblem.run(ease(curves.bounceOut, scaleTo(1, 1)));
		ribbon.scaleX = 0;
		// Its word is written in a frame of its own.
		ribbon.visible = false;
		const show = call(() => {
			ribbon.visible = true;
		});
		ribbon.run(sequence(delay(0.2), show, ease(curves.backOut, scaleTo(0.6, 1))));
	}
	override startAnim(): void {}
}

export class BRC_Win extends Banner {
	constructor(verdict?: string) {
		super(ui_fuben_jiesuan_shengli_json);
		if (verdict) this.write("lb_verdict", verdict);
		find(this, "img_rays", Widget).run(forever(rotateBy(60, 360)));
		this.addChild(new Particles("res/armature/battle/parts/glitter.plist")).position = pt(
			this.width / 2,
			this.height / 2,
		);
	}
}

export class BRC_Lose extends Banner {
	constructor() {
		super(ui_fuben_jiesuan_shibai_json);
	}
}

export class BRC_Bottom extends ResultCell {
	private readonly hint = find(this, "lb_hint", Text);

	constructor(isWin: boolean) {
		super(ui_fuben_jiesuan_shengli_neirong4_json);
		find(this, "img_fbjsslnr_shenglidi", Widget).visible = isWin;
		find(this, "img_fbjsslnr_shibaidi", Widget).visible = !isWin;
		this.hint.visible = false;
	}
	/** From now on a touch leads on. */
	showHint(): void {
		this.hint.visible = true;
		this.hint.run(forever(sequence(fadeTo(0.8, 255), delay(1.2), fadeTo(1.2, 110))));
	}
}

export class BRC_ArmyBar extends ResultCell {
	constructor() {
		super(ui_fuben_jiesuan_shengli_neirong3_json);
	}
	setName(words: string): void {
		this.write("lb_fbjssln3_dengji", words);
	}
}
