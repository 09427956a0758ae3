/** What draws the player's eye to a button: a dot, a glow, a blink. */
import { icon_tishihongdian_png } from "#cfg/res";
import { type Action, fadeTo, forever, isValid, type Node, Picture, type Point, pt, sequence } from "#kit";
import { Figures } from "./figures";

const DOT_TAG = 135422647;
const LIGHT_TAG = 27149;
const DEPTH = 100;

export const Attention = {
	/** A dot in the node's upper right corner that keeps its size when the node is scaled. */
	showRedDotAction(node: Node | null | undefined, show: boolean, position?: Point, scale = 1): void {
		if (!isValid(node)) return;
		const known = node.byTag(DOT_TAG);
		if (known) known.visible = show;
		else if (show) {
			const dot = new Picture(icon_tishihongdian_png);
			dot.position = position ?? pt(node.width - 20, node.height - 20);
			dot.scaleX = scale / node.scaleX;
			dot.scaleY = scale / node.scaleY;
			node.addChild(dot, DEPTH, DOT_TAG);
		}
	},
	/** A glow round a button. */
	showButtonLight(node: Node | null | undefined, show: boolean): void {
		if (!isValid(node)) return;
		const known = node.byTag(LIGHT_TAG);
		if (known) known.visible = show;
		else if (show) {
			const light = Figures.createNewUIAnimation("tongyong_tubiao");
			light.position = pt(node.width / 2, node.height / 2);
			node.addChild(light, DEPTH, LIGHT_TAG);
			light.play(0);
		}
	},
	/** A slow blink, for hints and empty places. */
	blingAction: (): Action => forever(sequence(fadeTo(1, 140), fadeTo(1, 255))),
};
