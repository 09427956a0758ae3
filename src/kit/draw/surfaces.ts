/**
 * The textures that nodes show: pictures by path, texts by what they say and how, digits by their size. Equal ones are
 * one. They stay until `dropUnmarked`.
 */
import type { Texture } from "pixi.js";
import { type Font, fonts, LINE, TITLE_FACE } from "../fonts";
import type { Insets } from "../paint";
import { drawText, type Letters, SHARPNESS, sheet, TEXT_MARGIN } from "./canvas";
import { Surface } from "./quads";
import type { Sizes } from "./shapes";
import { pictureOf, toTexture } from "./textures";

/** A surface, and how large it is in design units. */
export interface Kept extends Sizes {
	surface: Surface;
	insets: Insets | null;
}

const pictures = new Map<string, Kept>();
const texts = new Map<string, Kept>();
const digits = new Map<string, Kept>();
const shelves = [pictures, texts, digits];

/** Pixels per design unit of what is written. */
let sharpness = SHARPNESS;

function once(shelf: Map<string, Kept>, key: string, make: () => Kept): Kept {
	let kept = shelf.get(key);
	if (!kept) {
		kept = make();
		shelf.set(key, kept);
	}
	return kept;
}

const keep = (texture: Texture, margin: number, inset = 0): Kept => ({
	surface: new Surface(texture),
	width: texture.width,
	height: texture.height,
	margin,
	insets: inset > 0 ? { left: inset, right: inset, top: inset, bottom: inset } : null,
});

/** One white point, for plain colours. */
function white(): Kept {
	const { canvas, pen } = sheet(1, 1);
	pen.fillStyle = "#fff";
	pen.fillRect(0, 0, canvas.width, canvas.height);
	return keep(toTexture(canvas), 0);
}

/** Only as large as the letters, whatever the box. */
function write(text: Letters): Kept {
	const width = Math.max(...text.lines.map((line) => fonts.width(line, text.font)));
	const height = text.lines.length * text.font.size * LINE;
	const { canvas, pen } = sheet(width + TEXT_MARGIN * 2, height + TEXT_MARGIN * 2, sharpness);
	pen.translate(TEXT_MARGIN, TEXT_MARGIN);
	drawText(pen, text, width, height);
	return keep(toTexture(canvas, sharpness), TEXT_MARGIN);
}

/** The signs that number pictures have, in the order they stand on their sheet. */
export const SIGNS = "0123456789+-×x/%:.,";
/** Height of a digit as a part of its font's size. */
const DIGIT = 0.72;
const GOLD = 0xffcf4a;
const DARK_RED = 0x7a1a0c;

/** Side by side with `margin` between them, each in the middle of a cell of its own. */
function writeSigns(width: number, height: number): Kept {
	const widest = fonts.width("0", { face: TITLE_FACE, size: 1, bold: true });
	const size = Math.min(height / DIGIT, width / widest);
	const font: Font = { face: TITLE_FACE, size, bold: true };
	const outline = { color: DARK_RED, width: size * 0.06 };
	const margin = Math.ceil(outline.width + 5);
	const { canvas, pen } = sheet((width + margin * 2) * SIGNS.length, height + margin * 2, sharpness);
	const style = { kind: "text", font, color: GOLD, outline, shadow: true, align: "center", valign: "middle" } as const;
	for (const sign of SIGNS) {
		pen.save();
		pen.translate(margin, margin);
		drawText(pen, { ...style, lines: [sign] }, width, height);
		pen.restore();
		pen.translate(width + margin * 2, 0);
	}
	return keep(toTexture(canvas, sharpness), margin);
}

export const surfaces = {
	/** Called when a picture's file has come that was already shown while it was loading. */
	onArrival: (): void => {},

	white: (): Kept => once(pictures, "", white),

	picture: (path: string): Kept =>
		once(pictures, path, () => {
			const { texture, margin, insets } = pictureOf(path);
			texture.source.on("update", () => surfaces.onArrival());
			return keep(texture, margin, insets);
		}),

	text(text: Letters): Kept {
		const { lines, font, color, outline, shadow } = text;
		const align = lines.length > 1 ? text.align : "left";
		const style = [font.face, font.size, font.bold, color, outline?.color, outline?.width, shadow, align];
		return once(texts, `${style.join()}\n${lines.join("\n")}`, () => write({ ...text, align, valign: "top" }));
	},

	/** All of `SIGNS` in cells of this size. */
	signs: (width: number, height: number): Kept => once(digits, `${width}x${height}`, () => writeSigns(width, height)),

	/** How many textures of texts there are; every new text makes one. */
	get texts(): number {
		return texts.size;
	},

	/** Destroys every texture whose surface is not marked as shown, and takes the marks off. */
	dropUnmarked(): void {
		for (const shelf of shelves)
			for (const [key, { surface }] of shelf) {
				if (!surface.shown) {
					surface.texture.destroy(true);
					shelf.delete(key);
				}
				surface.shown = false;
			}
	},

	/** Sets the pixels per design unit; what was written for another window is dropped. */
	sharpen(value: number): void {
		if (value === sharpness) return;
		sharpness = value;
		for (const { surface } of pictures.values()) surface.shown = true;
		surfaces.dropUnmarked();
	},
};
