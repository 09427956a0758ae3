import { bigImage_yindao_dong_webp, bigImage_yindao_kuang_webp } from "#cfg/res.gen";
import { BLACK, curves, director, Fill, fadeTo, forever, Node, Picture, pt, type Rect, rect, sequence } from "#kit";

/** Both pictures reach so far beyond what they frame, and stretch only within these insets. */
const BEYOND = 40;
const INSETS = { left: 62, right: 62, top: 62, bottom: 62 };
/** Seconds that the light takes to close in, and how far outside it begins. */
const CLOSING = 0.4;
const WIDE = 260;

function cover(node: Node, { x, y, width, height }: Rect): void {
	node.anchor = pt(0, 0);
	node.position = pt(x, y);
	node.size = { width: Math.max(0, width), height: Math.max(0, height) };
}

/** Darkens the window but for one box, on which the light closes in and around which it glows. */
export class Spotlight extends Node {
	private readonly dark = this.addChild(new Node());
	private readonly sides = [0, 1, 2, 3].map(() => this.dark.addChild(new Fill()));
	private readonly hole = this.dark.addChild(new Picture(bigImage_yindao_dong_webp));
	private readonly frame = this.addChild(new Picture(bigImage_yindao_kuang_webp));
	private since = 0;

	/** `darkness`: 0 to 1. */
	constructor(private readonly darkness: number) {
		super();
		this.visible = false;
		this.dark.cascadeOpacity = true;
		for (const side of this.sides) side.color = BLACK;
		for (const picture of [this.hole, this.frame]) picture.insets = INSETS;
		this.frame.run(forever(sequence(fadeTo(0.7, 130), fadeTo(0.7, 255))));
	}

	/** To be called in every frame, with the box as it stands in the window; null puts the light out. */
	shineOn(box: Rect | null): void {
		if (!this.visible) this.since = director.now;
		this.visible = box !== null;
		if (!box) return;
		const closed = curves.sineOut(Math.min(1, (director.now - this.since) / CLOSING));
		const margin = BEYOND + WIDE * (1 - closed);
		// Whole units, so that no line of light is left between the parts.
		const [left, bottom] = [Math.round(box.x - margin), Math.round(box.y - margin)];
		const [right, top] = [Math.round(box.x + box.width + margin), Math.round(box.y + box.height + margin)];
		const lit = rect(left, bottom, right - left, top - bottom);
		const around = [
			rect(0, 0, director.width, bottom),
			rect(0, top, director.width, director.height - top),
			rect(0, bottom, left, lit.height),
			rect(right, bottom, director.width - right, lit.height),
		];
		around.forEach((part, i) => cover(this.sides[i] as Fill, part));
		for (const picture of [this.hole, this.frame]) cover(picture, lit);
		this.dark.opacity = 255 * this.darkness * closed;
		this.frame.visible = closed === 1;
	}
}
