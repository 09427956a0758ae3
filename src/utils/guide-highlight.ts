/** A light hint outside the tutorial: the window darkens round one button, a hand points at it. */
import { icon_hei_1_png, icon_hei_2_png } from "#cfg/res.gen";
import {
	BLACK,
	ClipNode,
	director,
	Fill,
	inRect,
	type Node,
	Picture,
	type Point,
	pt,
	type Rect,
	type Touch,
	Widget,
} from "#kit";
import { GuideManager } from "#model/guide/guide-manager";
import { Figures } from "./figures";

const DEPTH = 10_000;
const DARKNESS = 255 * 0.7;
/** The hand's movements: it comes from the left, or from the right. */
export const ARROW_DIREC = { TOP: 0, BOTTOM: 1 };

/** The middle of a long side: its ends are easily hit by accident. */
function narrow(start: number, length: number, window: number): [number, number] {
	return length < window && length * 0.7 > 60 ? [start + length * 0.15, length * 0.7] : [start, length];
}

/** The part of a button in which a guided tap counts. */
export function heartOf(box: Rect): Rect {
	const [x, width] = narrow(box.x, box.width, director.width);
	const [y, height] = narrow(box.y, box.height, director.height);
	return { x, y, width, height };
}

/** Whether the button can be hit at all; a compulsory hint would lock the player in otherwise. */
const isWithinReach = ({ x, y, width, height }: Rect): boolean =>
	width > 0 && height > 0 && x < director.width && y < director.height && x + width > 0 && y + height > 0;

export const GuideHighlight = {
	/** Compulsory: only a tap on the button ends it, and the button gets that tap. Else any tap ends it. */
	showGuide(target: Node | null | undefined, compulsory = false): void {
		if (!target || GuideManager.isGuiding()) return;
		const box = target.worldRect;
		if (compulsory && !isWithinReach(box)) return;
		const center = pt(box.x + box.width / 2, box.y + box.height / 2);
		const layer = new Widget();
		layer.size = { width: director.width, height: director.height };

		const mask = new ClipNode();
		mask.size = layer.size;
		mask.stencil = place(new Picture(icon_hei_2_png), center);
		mask.inverted = true;
		mask.alphaThreshold = 0.5;
		const dark = new Fill();
		dark.size = layer.size;
		dark.color = BLACK;
		dark.opacity = DARKNESS;
		mask.addChild(dark);
		layer.addChild(mask, -1);

		const rim = place(new Picture(icon_hei_1_png), center);
		rim.opacity = DARKNESS;
		layer.addChild(rim, -1);

		const hand = place(Figures.createNewUIAnimation("zhiyin"), center);
		layer.addChild(hand, 1);
		const { x: standsAt } = target.toWorld(pt(target.anchorX * target.width, target.anchorY * target.height));
		hand.play(standsAt < director.width / 2 ? ARROW_DIREC.BOTTOM : ARROW_DIREC.TOP);

		layer.touch = {
			swallows: true,
			began(touch: Touch) {
				const hit = inRect(heartOf(box), touch.point);
				if (!compulsory || hit) layer.remove();
				return !(compulsory && hit);
			},
		};
		director.scene?.addChild(layer, DEPTH);
	},
};

function place<T extends Node>(node: T, { x, y }: Point): T {
	node.position = pt(x, y);
	return node;
}
