import { ui_yindao_tishi_json } from "#cfg/res.gen";
import { clamp, curves, director, ease, fadeIn, find, moveTo, Node, Panel, type Rect, Text } from "#kit";
import { isSet } from "#model/guide/lessons";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Above a target the hand needs room. */
const GAP = { above: 140, below: 30 };
const RISE = 24;

/** The master says what to do, beside the thing he speaks of. It takes no touches. */
export class InstructionBox extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_yindao_tishi_json));
	private readonly words = find(this.ui, "lb_words", Text);

	constructor() {
		super();
		this.visible = false;
		find(this.ui, "panel_master", Panel).addChild(UI_Tools.createNewUIAnimation("yindao_xiansheng")).play(0);
	}

	/** Without words it stays away. */
	say(instruction: string): void {
		this.visible = isSet(instruction);
		this.words.text = instruction;
		this.ui.stopActions();
		this.ui.opacity = 0;
		this.ui.y = -RISE;
		this.ui.run(fadeIn(0.25));
		this.ui.run(ease(curves.backOut, moveTo(0.4, 0, 0)));
	}

	/** On the side of the box that has more room, and never outside the window. */
	standBy(box: Rect): void {
		const above = box.y + box.height + GAP.above;
		const below = box.y - GAP.below - this.ui.height;
		const highest = director.height - this.ui.height;
		this.y = clamp(highest - above > below ? above : below, 0, highest);
	}
}
