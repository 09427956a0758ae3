/** Makes the pixels of a path: a skin, a picture file or a drawing. */
import { CanvasSource, ImageSource, Texture } from "pixi.js";
import { files } from "../files";
import { clamp, type Size } from "../geometry";
import { log } from "../log";
import { type Art, pictures } from "../pictures";
import type { Skin } from "../theme";
import { addressOf } from "../web/address";
import { drawArt, drawSkin, SHARPNESS, SKIN_MARGIN, sheet } from "./canvas";

/** Sizes are design units. */
export interface Picture extends Size {
	pixels: HTMLCanvasElement | HTMLImageElement;
	/** Pixels per design unit. */
	sharpness: number;
	/** It is often shown much smaller than its pixels are. */
	shrinks: boolean;
	/** Room it has around the picture proper. */
	margin: number;
	/** Width of the slices that do not stretch; 0 for a picture that stretches as a whole. */
	insets: number;
	/** While its file loads nothing is seen of it; the size is known before. */
	arrival: Promise<void> | null;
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

const WHOLE = { shrinks: false, margin: 0, insets: 0, arrival: null };

function painted(width: number, height: number, sharpness: number, paint: (pen: CanvasRenderingContext2D) => void) {
	const { canvas, pen } = sheet(width, height, sharpness);
	paint(pen);
	return { ...WHOLE, pixels: canvas, sharpness, width: canvas.width / sharpness, height: canvas.height / sharpness };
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

function fromFile(path: string, size: Size): Picture {
	const file = pictures.source(path);
	const pixels = new Image();
	pixels.src = addressOf(file);
	// A file that stands for another is sharper than small figures and cells need.
	const shrinks = file !== path;
	const picture: Picture = { ...WHOLE, ...size, pixels, sharpness: shrinks ? SHARPNESS : 1, shrinks };
	picture.arrival = new Promise((arrive) =>
		pixels.decode().then(
			() => {
				picture.arrival = null;
				arrive();
			},
			(cause) => log.error(`the picture "${path}"`, cause),
		),
	);
	return picture;
}

/** A texture that holds this picture alone. */
export function textureOf({ pixels, width, height, sharpness, shrinks, arrival }: Picture): Texture {
	if (pixels instanceof HTMLCanvasElement)
		return new Texture({
			source: new CanvasSource({ resource: pixels, resolution: sharpness, autoGenerateMipmaps: shrinks }),
		});
	const resource = arrival ? sheet(1, 1, 1).canvas : pixels;
	const source = new ImageSource({ resource, width, height, autoGenerateMipmaps: shrinks });
	arrival?.then(() => {
		if (source.destroyed) return;
		source.resource = pixels;
		source.update();
	});
	return new Texture({ source });
}
