/*
 * Builds one speech bubble and starts its entrance, all in the constructor. The words are measured
 * first, and the growth found there sets the paper, the node's own size and the height of the
 * flight. `TopGameStoryLayer` stacks bubbles by that size and calls `setGray` when a newer one
 * arrives.
 */
import { ui_juqing_qipao_json } from "#cfg/res.gen";
import { switches } from "#cfg/switches";
import { delay, fadeIn, find, moveTo, Node, Panel, Picture, parallel, pt, rgb, scaleTo, sequence, Text } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { frames } from "#utils/motion";

const GRAY = rgb(150, 150, 150);
/** Where it comes from, and how far it swings past its place. */
const FROM = pt(720, 116);
const SWING = 36;

/** A speech bubble. It grows with its words, and flies in from its speaker's side. */
export class UI_StoryPanel extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juqing_qipao_json));
	private readonly paper = find(this.ui, "img_paper", Picture);
	private readonly pointer = find(this.ui, "img_pointer", Picture);
	private readonly plaque = find(this.ui, "panel_name", Panel);

	constructor(words: string, speaker: string, isLeft: boolean) {
		super();
		const line = find(this.ui, "lb_line", Text);
		if (switches.LOW_PHONE) this.paper.file = "skin/paper-well";
		// Has to be read before the words go in. If the layout leaves 60 and the words need 90,
		// `more` is 30; shorter words give 0, so the bubble never shrinks.
		const room = line.height;
		line.setBox(line.width);
		line.text = words;
		const more = Math.max(0, line.height - room);
		this.paper.stretch(this.paper.width, this.paper.height + more);
		this.size = { width: this.ui.width, height: this.ui.height + more };
		find(this.ui, "lb_speaker", Text).text = speaker;
		// The layout is drawn for the left. On the right the parts are mirrored: in a bubble 600
		// wide, x 100 becomes 500.
		if (!isLeft) for (const part of [this.pointer, this.plaque]) part.x = this.width - part.x;

		const side = isLeft ? -1 : 1;
		this.ui.position = pt(side * FROM.x, more + FROM.y);
		this.ui.scale = 0.7;
		// From the left it starts at -720, overshoots to 36 and settles at 0; from the right the
		// signs are reversed.
		const arrive = parallel(scaleTo(frames(8), 1), moveTo(frames(8), -side * SWING, more));
		this.ui.run(sequence(arrive, moveTo(frames(6), 0, more)));
		line.opacity = 0;
		// Waits for the 8 and 6 frames of the flight, so the words appear once the bubble rests.
		line.run(sequence(delay(frames(14)), fadeIn(0.1)));
	}

	setGray(): void {
		for (const part of [this.paper, this.pointer, this.plaque]) part.color = GRAY;
	}
}
