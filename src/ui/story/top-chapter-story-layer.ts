/*
 * Writes a chapter card letter by letter and lets a tap close it afterwards. `type` feeds the
 * letters and ends in `onWritten`, which unlocks the card, except that an end card first plays its
 * stamp. `canTouch` is the lock that `onRelease` obeys; until it is set, taps are swallowed
 * without effect.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_juqing_zhangjie_json } from "#cfg/res.gen";
import { fadeIn, fadeOut, find, forever, Panel, Picture, pt, sequence, Text } from "#kit";
import type { ChapterCard } from "#model/story/chapter-cards";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { StoryLayer } from "./story-layer";

/** Seconds a letter. */
const PACE = { title: 0.2, text: 0.08 };

/** A card over the whole window that opens or closes a chapter. It can be left once all of it is written. */
export class TopChapterStoryLayer extends StoryLayer {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juqing_zhangjie_json));
	private canTouch = false;

	constructor(
		private readonly card: ChapterCard,
		whenOver?: () => void,
	) {
		super("skin/deep-shade", whenOver);
		UI_Tools.setUICenter(this.ui);
		find(this.ui, "img_ground", Picture).file = card.background;
		find(this.ui, "img_boss", Picture).file = card.portrait;
		const isBegin = card.kind === "begin";
		find(this.ui, "panel_begin", Panel).visible = isBegin;
		find(this.ui, "panel_end", Panel).visible = !isBegin;
		find(this.ui, "lb_end_title", Text).text = card.title;
		if (isBegin) this.type("lb_begin_title", card.title, PACE.title);
		else this.type("lb_end_text", card.text, PACE.text);
	}

	private type(name: string, words: string, pace: number): void {
		const label = find(this.ui, name, Text);
		// Spreading splits by code point, so a character made of two code units is not written in
		// halves.
		const letters = [...words];
		label.text = "";
		const write = (): void => {
			label.text += letters.shift() ?? "";
			if (letters.length === 0) this.onWritten();
		};
		// Even an empty text gets one call, because `onWritten` is reached only from `write` and
		// the card could not be closed without it.
		this.schedule(write, pace, Math.max(1, letters.length));
	}

	private onWritten(): void {
		if (this.card.kind === "end") return this.stamp();
		this.canTouch = true;
		if (this.card.kind === "special") return;
		// Moves the hint out of the layout onto the card itself, so its place counts from the
		// card's right edge.
		const hint = this.addChild(find(this.ui, "lb_hint", Text));
		hint.position = pt(this.width - 50, 50);
		hint.run(forever(sequence(fadeIn(0.5), fadeOut(0.5))));
	}

	private stamp(): void {
		const stamp = find(this.ui, "panel_stamp", Panel).addChild(UI_Tools.createNewUIAnimation("yitongguan"));
		stamp.onMovement = (event) => {
			// The first event other than "start" unlocks the card, and `||=` keeps a later "start"
			// from locking it again.
			this.canTouch ||= event !== "start";
		};
		stamp.play(0);
	}

	protected onRelease(): void {
		if (!this.canTouch) return;
		this.close();
		// Runs after `close`, so the `whenOver` callback has already been called when the map is
		// asked for.
		if (this.card.kind === "end") SceneManager.showLayer(LAYER_ID.MAP);
	}
}
