/*
 * Gives the detail pop-ups their common frame: it finds the shared widgets, ties the four buttons
 * to methods that a subclass supplies, and redraws when the record changes. A subclass answers
 * `draw` by reading the record and passing the results to `showPlate` and `showBoxes`. Whether the
 * boxes keep their scroll is handed through from `draw` to the section list.
 */
import { ui_xiangqing1_shang_json } from "#cfg/res.gen";
import { type Color, find, Panel, Picture, ScrollView, Text } from "#kit";
import type { Section } from "#model/lineup/sections";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { fitSections } from "#ui/widgets/section-list";
import { followRecord } from "#utils/follow-record";

/** What the pop-ups of a hero and of a piece share: a stage with a plate, boxes below it, and two buttons. */
export abstract class DetailWindow extends PopUpWindow {
	protected readonly stage = find(this.ui, "panel_stage", Panel);
	protected readonly picture = find(this.ui, "img_xq1_renwu", Picture);
	protected readonly bar = find(this.ui, "panel_bar", Panel);
	protected readonly previous = this.onButton("btn_xq1_shangyi", () => this.step(-1));
	protected readonly next = this.onButton("btn_xq1_xiayi", () => this.step(1));
	protected readonly unloadButton = this.onButton("btn_xq2_xiexia", () => this.unload());
	protected readonly changeButton = this.onButton("btn_xq2_genghuan", () => this.replace());

	constructor() {
		super(ui_xiangqing1_shang_json, ["btn_xq1_guanbi"]);
		// A change of the record redraws with the scroll kept, so that a reply does not throw the
		// player back to the top of the boxes.
		followRecord(this, () => this.draw(true));
	}

	/** As the record has it now. `keepsPlace`: the boxes' scroll. */
	protected abstract draw(keepsPlace?: boolean): void;

	protected abstract step(by: number): void;
	protected abstract unload(): void;
	protected abstract replace(): void;

	/**
	 * One colour serves the name, the quality and the glow behind the picture; the type keeps the
	 * colour of the layout.
	 */
	protected showPlate(name: string, quality: string, type: string, color: Color): void {
		this.write("lb_xq1_mingcheng", name).color = color;
		this.write("lb_xq1_pingzhi", quality).color = color;
		find(this.ui, "lb_xq1_leixing", Text).text = type;
		find(this.ui, "img_glow", Picture).color = color;
	}

	/**
	 * `Action` ties the two arguments together: `act` has to accept whatever actions the sections
	 * carry, which each subclass chooses for itself.
	 */
	protected showBoxes<Action>(
		sections: readonly Section<Action>[],
		act: (action: Action) => void,
		keepsPlace: boolean,
	): void {
		fitSections(this.ui, find(this.ui, "slv_xq1_gundongqu", ScrollView), sections, act, keepsPlace);
	}
}
