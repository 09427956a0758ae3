/** Makes the texture of a path: a skin, a picture file or a drawing. */
import { CanvasSource, ImageSource, Texture } from "pixi.js";
import { files } from "../files";
import { clamp, type Size } from "../geometry";
import { log } from "../log";
import { type Art, pictures } from "../pictures";
import type { Skin } from "../theme";
import { addressOf } from "../web/address";
import { drawArt, drawSkin, SHARPNESS, SKIN_MARGIN, sheet } from "./canvas";

export interface Picture {
	texture: Texture;
	/** Room the texture has around the picture proper, in design units. */
	margin: number;
	/** Width of the slices that do not stretch; 0 for a picture that stretches as a whole. */
	insets: number;
}

export const toTexture = (canvas: HTMLCanvasElement, resolution = SHARPNESS): Texture =>
	new Texture({ source: new CanvasSource({ resource: canvas, resolution }) });

/** Made anew at every call: the painter keeps what is shown. */
export function pictureOf(path: string): Picture {
	const skin = pictures.skin(path);
	if (skin) return fromSkin(skin, pictures.size(path));
	const size = pictures.file(path);
	if (size) return whole(fromFile(path, size));
	const art = pictures.art(path);
	const ground = art.ground ? pictures.skin(`skin/${art.ground}`) : null;
	// A bare ground stretches like the skin it is.
	return ground && !art.icon && !art.label ? fromSkin(ground, art) : whole(fromArt(art, ground));
}

const whole = (texture: Texture): Picture => ({ texture, margin: 0, insets: 0 });

function fromSkin(skin: Skin, { width, height }: Size): Picture {
	if (skin.glow) {
		const sharpness = sharpnessOf(Math.max(width, height));
		const { canvas, pen } = sheet(width, height, sharpness);
		drawSkin(pen, skin, width, height);
		return whole(toTexture(canvas, sharpness));
	}
	const margin = skin.shadow ? SKIN_MARGIN : 0;
	const { canvas, pen } = sheet(width + margin * 2, height + margin * 2);
	pen.translate(margin, margin);
	drawSkin(pen, skin, width, height);
	const lines = (skin.edge || skin.topLine || skin.bottomLine ? (skin.edgeWidth ?? 3) : 0) + (skin.rim ? 3 : 0);
	const insets = Math.max(skin.corner ?? 0, lines) + (skin.foot || skin.sunk ? 6 : 1);
	return { texture: toTexture(canvas), margin, insets: Math.min(insets, width / 2 - 1, height / 2 - 1) };
}

/** Small pictures are often shown larger than they are, whole grounds never. */
const sharpnessOf = (side: number): number => (side > 640 ? 1 : clamp(256 / side, SHARPNESS, 4));

function fromArt(art: Art, ground: Skin | null): Texture {
	const sharpness = sharpnessOf(Math.max(art.width, art.height));
	const { canvas, pen } = sheet(art.width, art.height, sharpness);
	drawArt(pen, art, ground, art.icon ? files.read(`icons/${art.icon}.svg`) : null);
	const source = new CanvasSource({ resource: canvas, resolution: sharpness, autoGenerateMipmaps: true });
	return new Texture({ source });
}

/** Nothing is seen until the file has come; the size is known before. */
function fromFile(path: string, { width, height }: Size): Texture {
	const file = pictures.source(path);
	// A file that stands for another is sharper than small figures and cells need.
	const autoGenerateMipmaps = file !== path;
	const source = new ImageSource({ resource: sheet(1, 1, 1).canvas as never, width, height, autoGenerateMipmaps });
	const image = new Image();
	image.src = addressOf(file);
	image.decode().then(
		() => {
			if (source.destroyed) return;
			source.resource = image;
			source.update();
		},
		(cause) => log.error(`the picture "${path}"`, cause),
	);
	return new Texture({ source });
}
