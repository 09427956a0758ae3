/** Textures by path: drawn once, shared by every node that shows them. */
import { CanvasSource, Texture } from "pixi.js";
import { files } from "../files";
import { pictures } from "../pictures";
import { drawSkin, SHARPNESS, SKIN_MARGIN, sheet } from "./canvas";

export interface Picture {
	texture: Texture;
	/** Room the texture has around the picture proper, in design units. */
	margin: number;
	/** Width of the slices that do not stretch; 0 for a picture that stretches as a whole. */
	insets: number;
}

const cache = new Map<string, Picture>();

export const toTexture = (canvas: HTMLCanvasElement): Texture =>
	new Texture({ source: new CanvasSource({ resource: canvas, resolution: SHARPNESS }) });

export function pictureOf(path: string): Picture {
	let picture = cache.get(path);
	if (!picture) {
		picture = draw(path);
		cache.set(path, picture);
	}
	return picture;
}

function draw(path: string): Picture {
	const skin = pictures.skin(path);
	if (skin) {
		const { width, height } = pictures.size(path);
		const { canvas, pen } = sheet(width + SKIN_MARGIN * 2, height + SKIN_MARGIN * 2);
		pen.translate(SKIN_MARGIN, SKIN_MARGIN);
		drawSkin(pen, skin, width, height);
		return { texture: toTexture(canvas), margin: SKIN_MARGIN, insets: skin.corner + 3 };
	}
	const art = pictures.art(path);
	const { canvas, pen } = sheet(art.width, art.height);
	const ground = art.ground ? pictures.skin(`skin/${art.ground}`) : null;
	if (ground) drawSkin(pen, ground, art.width, art.height);
	const paths = files.read(`icons/${art.icon}.svg`);
	if (paths) {
		const side = Math.min(art.width, art.height) * (ground ? 0.74 : 1);
		pen.translate((art.width - side) / 2, (art.height - side) / 2);
		pen.scale(side / 512, side / 512);
		pen.fillStyle = art.color;
		for (const one of paths.split("\n")) pen.fill(new Path2D(one));
	}
	return { texture: toTexture(canvas), margin: 0, insets: 0 };
}
