/**
 * Colour effects of pictures and figures. They don't stack: the last one set is drawn. A picture with an effect shows
 * its own colours alone, so it neither takes a tint nor fades.
 */
import type { Armature, Node } from "#kit";

export const Filter = {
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
	/** Who does not speak in a dialogue. */
	dark(node: Node): void {
		node.effect = "dark";
	},
	/** The flash of a hit. */
	sepia(node: Node): void {
		node.effect = "sepia";
	},
	/** Takes any of them off. */
	defaultShader(node: Node): void {
		node.effect = "";
	},
};
