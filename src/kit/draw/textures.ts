/** Makes the pixels of a path: a skin, a picture file or a drawing. */
import { files } from "../files";
import { clamp, type Size } from "../geometry";
import { log } from "../log";
import { type Art, pictures } from "../pictures";
import type { Skin } from "../theme";
import { addressOf } from "../web/address";
import { pictureFile } from "../web/picture-files";
import { drawArt, drawSkin, SHARPNESS, SKIN_MARGIN } from "./canvas";

/** Draws a picture; its pen counts in design units. */
export type Brush = (pen: CanvasRenderingContext2D) => void;
export type Pixels = Brush | ImageBitmap;

/** Sizes are design units. */
export interface Picture extends Size {
	/** Those of a file come later, and nothing is seen until then; its size is known before. */
	pixels: Pixels | Promise<ImageBitmap | null>;
	/** Pixels per design unit. */
	sharpness: number;
	/** It is often shown much smaller than its pixels are. */
	shrinks: boolean;
	/** Room it has around the picture proper. */
	margin: number;
	/** Width of the slices that do not stretch; 0 for a picture that stretches as a whole. */
	insets: number;
}

/** Made anew at every call: the painter keeps what is shown. */
export function pictureOf(path: string): Picture {
	const skin = pictures.skin(path);
	if (skin) return fromSkin(skin, pictures.size(path));
	const size = pictures.file(path);
	if (size) return fromFile(path, size);
	const art = pictures.art(path);
	const ground = art.ground ? pictures.skin(`skin/${art.ground}`) : null;
	// A bare ground stretches like the skin it is.
	return ground && !art.icon && !art.label ? fromSkin(ground, art) : fromArt(art, ground);
}

const WHOLE = { shrinks: false, margin: 0, insets: 0 };

function painted(width: number, height: number, sharpness: number, pixels: Brush): Picture {
	const whole = (side: number): number => Math.ceil(side * sharpness) / sharpness;
	return { ...WHOLE, pixels, sharpness, width: whole(width), height: whole(height) };
}

function fromSkin(skin: Skin, { width, height }: Size): Picture {
	if (skin.glow)
		return painted(width, height, sharpnessOf(Math.max(width, height)), (pen) => drawSkin(pen, skin, width, height));
	const margin = skin.shadow ? SKIN_MARGIN : 0;
	const picture = painted(width + margin * 2, height + margin * 2, SHARPNESS, (pen) => {
		pen.translate(margin, margin);
		drawSkin(pen, skin, width, height);
	});
	const lines = (skin.edge || skin.topLine || skin.bottomLine ? (skin.edgeWidth ?? 3) : 0) + (skin.rim ? 3 : 0);
	const insets = Math.max(skin.corner ?? 0, lines) + (skin.foot || skin.sunk ? 6 : 1);
	return { ...picture, margin, insets: Math.min(insets, width / 2 - 1, height / 2 - 1) };
}

/** Small pictures are often shown larger than they are, whole grounds never. */
const sharpnessOf = (side: number): number => (side > 640 ? 1 : clamp(256 / side, SHARPNESS, 4));

function fromArt(art: Art, ground: Skin | null): Picture {
	const { width, height, icon } = art;
	const picture = painted(width, height, sharpnessOf(Math.max(width, height)), (pen) =>
		drawArt(pen, art, ground, icon ? files.read(`icons/${icon}.svg`) : null),
	);
	return { ...picture, shrinks: true };
}

/** The files that are on their way, for whoever waits for a whole picture. */
export const arriving = new Set<Promise<unknown>>();

function fromFile(path: string, size: Size): Picture {
	const file = pictures.source(path);
	// A file that stands for another is sharper than small figures and cells need.
	const shrinks = file !== path;
	return { ...WHOLE, ...size, pixels: pixelsOf(file), sharpness: pictures.sharpness(path), shrinks };
}

function pixelsOf(file: string): Picture["pixels"] {
	const read = pictureFile(addressOf(file));
	if (!(read instanceof Promise)) return read;
	const pixels = read
		.catch((cause) => {
			log.error(`the picture "${file}"`, cause);
			return null;
		})
		.finally(() => arriving.delete(pixels));
	arriving.add(pixels);
	return pixels;
}
