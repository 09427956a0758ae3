/**
 * Colour effects of pictures and figures. They don't stack: the last one set is drawn. A picture with an effect shows
 * its own colours alone, so it neither takes a tint nor fades.
 */
import { type Armature, director, type MovingEffect, type Node } from "#kit";

const FULL_TURN = Math.PI * 2;

/** Goes on in every frame, until the node gets another effect. */
function animate(node: Node, first: MovingEffect, next: () => number): void {
	let shown = first;
	node.effect = shown;
	const step = (): void => {
		if (node.effect === shown) node.effect = shown = { kind: first.kind, amount: next() };
		else node.unschedule(step);
	};
	node.schedule(step);
}

export const Filter = {
	/** How far the waves are; all pictures that wave push it on. */
	_motion: 0,

	/** What is locked, used up or not to be had. */
	grayScale(node: Node): void {
		node.effect = "gray";
	},
	/** A stretched picture with what stands directly on it. */
	gray9ScaleSprite(picture: Node): void {
		for (const node of [picture, ...picture.children]) node.effect = "gray";
	},
	/** A figure's pictures; particles and figures in its bones keep their colours. */
	grayScaleArmature(figure: Armature | null | undefined): void {
		if (figure) figure.effect = "gray";
	},
	/** Leaves nothing to be seen. */
	invertColor(node: Node): void {
		node.effect = "clear";
	},
	/** Who does not speak in a dialogue. */
	dark(node: Node): void {
		node.effect = "dark";
	},
	/** The flash of a hit. */
	sepia(node: Node): void {
		node.effect = "sepia";
	},
	/** A flash that rises again and again, on a picture or a whole figure. */
	testShader(node: Node): void {
		let degree = 1;
		animate(node, { kind: "sepia", amount: 5 }, () => {
			degree = degree < 10 ? degree + 0.2 : 1;
			return degree;
		});
	},
	testShader2(node: Node): void {
		Filter.grayScale(node);
	},
	/** Like a flag in the wind. */
	WaveVShader(picture: Node): void {
		animate(picture, { kind: "wave", amount: 0 }, () => {
			Filter._motion = (Filter._motion + 0.05) % FULL_TURN;
			return Filter._motion;
		});
	},
	/** Like something seen through water. */
	UVAnimTest(picture: Node): void {
		const now = (): number => director.now % FULL_TURN;
		animate(picture, { kind: "wobble", amount: now() }, now);
	},
	/** Takes any of them off. */
	defaultShader(node: Node): void {
		node.effect = "";
	},
};
