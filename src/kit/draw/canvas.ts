/** Drawing on canvases: skins, icons and letters. The pens count in design units. */

import { type Font, LINE, TEXT_FACE, TITLE_FACE } from "../fonts";
import type { Color, Size } from "../geometry";
import type { Paint } from "../paint";
import type { Art } from "../pictures";
import { cssColor, parseColor, type Skin } from "../theme";

/** Pixels per design unit where nothing asks for more: phones show one and a half to two. */
export const SHARPNESS = 2;

type Pen = CanvasRenderingContext2D;

/** The pen of a new canvas, in pixels. */
export function penOf(width: number, height: number): Pen {
	const canvas = document.createElement("canvas");
	canvas.width = width;
	canvas.height = height;
	// Keeps the canvas in the main memory, where small things are drawn and copied fastest.
	return canvas.getContext("2d", { willReadFrequently: true }) as Pen;
}

/** Clears a part of a canvas that is used again and again: making one takes ten times as long as drawing on it. */
export function wipe(pen: Pen, { width, height }: Size): void {
	const { canvas } = pen;
	if (canvas.width < width) canvas.width = width;
	if (canvas.height < height) canvas.height = height;
	pen.resetTransform();
	pen.clearRect(0, 0, width, height);
}

/** A soft shadow under whatever is drawn next. Canvases blur in pixels, whatever the pen's scale. */
function castShadow(pen: Pen, color: string, blur: number, down: number): void {
	const scale = pen.getTransform().a;
	pen.shadowColor = color;
	pen.shadowBlur = blur * scale;
	pen.shadowOffsetY = down * scale;
}

function gradient(pen: Pen, colors: string[], top: number, bottom: number): CanvasGradient {
	const made = pen.createLinearGradient(0, top, 0, bottom);
	colors.forEach((color, i) => made.addColorStop(colors.length > 1 ? i / (colors.length - 1) : 0, color));
	return made;
}

// ---- skins

/** Room around a skin for its shadow. */
export const SKIN_MARGIN = 10;
const FOOT = 5;
/** Beyond the edges of any skin. */
const FAR = 4000;

export function drawSkin(pen: Pen, skin: Skin, width: number, height: number): void {
	const edge = skin.edge ? (skin.edgeWidth ?? 3) : 0;
	const corner = skin.corner ?? 0;
	const box: Box = (inset, down = 0) => {
		const path = new Path2D();
		path.roundRect(inset, inset + down, width - inset * 2, height - inset * 2, Math.max(corner - inset, 0));
		return path;
	};
	const body = box(edge / 2);
	if (skin.fill) {
		pen.save();
		if (skin.shadow) castShadow(pen, "rgba(0,0,0,0.5)", 6, 3);
		pen.fillStyle = gradient(pen, skin.fill, 0, height);
		pen.fill(body);
		pen.restore();
	}
	pen.save();
	pen.clip(body);
	if (skin.glow) shine(pen, skin.glow, width, height);
	if (skin.foot) fillAround(pen, box(edge, -FOOT), skin.foot);
	if (skin.sunk) {
		castShadow(pen, "rgba(0,0,0,0.6)", 5, 2);
		fillAround(pen, body, "#000");
	}
	pen.restore();
	if (skin.rim) outline(pen, box(edge + 1), skin.rim, 2);
	if (skin.edge) outline(pen, body, skin.edge, edge);
	const line = skin.edgeWidth ?? 3;
	if (skin.topLine) stripe(pen, skin.topLine, 0, width, line);
	if (skin.bottomLine) stripe(pen, skin.bottomLine, height - line, width, line);
}

/** The skin's shape, smaller by `inset` on all sides and moved down. */
type Box = (inset: number, down?: number) => Path2D;

/** Wider than high, from a point near the upper edge, so that it falls like the light of a lamp. */
function shine(pen: Pen, color: string, width: number, height: number): void {
	pen.save();
	pen.scale(width, height);
	const light = pen.createRadialGradient(0.5, 0.08, 0, 0.5, 0.08, 0.75);
	light.addColorStop(0, color);
	// Any other colour would turn it grey on the way.
	light.addColorStop(1, `${color.slice(0, 7)}00`);
	pen.fillStyle = light;
	pen.fillRect(0, 0, 1, 1);
	pen.restore();
}

/** Fills everything but the shape. */
function fillAround(pen: Pen, shape: Path2D, color: string): void {
	const path = new Path2D();
	path.rect(-FAR, -FAR, FAR * 2, FAR * 2);
	path.addPath(shape);
	pen.fillStyle = color;
	pen.fill(path, "evenodd");
}

function outline(pen: Pen, shape: Path2D, color: string, width: number): void {
	pen.strokeStyle = color;
	pen.lineWidth = width;
	pen.stroke(shape);
}

function stripe(pen: Pen, color: string, top: number, width: number, height: number): void {
	pen.fillStyle = color;
	pen.fillRect(0, top, width, height);
}

// ---- icons and words

/** How much of a picture its icon takes: alone it leaves room for its shadow, on a ground for the edge. */
const ALONE = 0.9;
const ON_GROUND = 0.76;
/** Icons are outlines in a square of this side. */
const ICON_SIDE = 512;

export function drawArt(pen: Pen, art: Art, ground: Skin | null, outlines: string | null): void {
	const { width, height, label } = art;
	if (ground) {
		// What throws a shadow keeps it within the picture.
		const room = ground.shadow ? SKIN_MARGIN / 2 : 0;
		pen.save();
		pen.translate(room, room / 2);
		drawSkin(pen, ground, width - room * 2, height - room * 2);
		pen.restore();
	}
	const words = label ? (outlines ? height * 0.34 : height) : 0;
	pen.fillStyle = art.color;
	if (outlines) {
		const side = Math.min(width, height - words) * (ground ? ON_GROUND : ALONE);
		pen.save();
		castShadow(pen, "rgba(0,0,0,0.5)", side * 0.05, side * 0.03);
		pen.translate((width - side) / 2, (height - words - side) / 2);
		pen.scale(side / ICON_SIDE, side / ICON_SIDE);
		const whole = new Path2D();
		for (const one of outlines.split("\n")) whole.addPath(new Path2D(one));
		pen.fill(whole);
		pen.restore();
	}
	if (label) drawLabel(pen, art, height - words, words, ground !== null);
}

/** Light letters get a dark edge, dark ones stand on light grounds as they are. */
const isLight = (color: string): boolean => (parseColor(color) >> 16) + ((parseColor(color) >> 8) & 255) > 255;

/** One short word, as large as it fits. */
function drawLabel(pen: Pen, { label, color, width }: Art, top: number, height: number, onGround: boolean): void {
	const room = onGround ? 0.8 : 0.94;
	let size = height * (onGround ? 0.62 : 0.8);
	pen.font = cssFont({ face: TEXT_FACE, size, bold: true });
	const wide = pen.measureText(label).width;
	if (wide > width * room) size *= (width * room) / wide;
	pen.font = cssFont({ face: TEXT_FACE, size, bold: true });
	pen.textAlign = "center";
	pen.textBaseline = "alphabetic";
	const base = top + height / 2 + size * 0.32;
	if (isLight(color)) {
		pen.lineJoin = "round";
		pen.lineWidth = size * 0.16;
		pen.strokeStyle = "rgba(24,11,5,0.85)";
		pen.strokeText(label, width / 2, base);
	}
	pen.fillText(label, width / 2, base);
}

// ---- letters

export const cssFont = (font: Font): string => `${font.bold ? 800 : 500} ${font.size}px "${font.face}", sans-serif`;

/** Room around a text for its outline, its shadow and letters that lean out of their line. */
export const TEXT_MARGIN = 6;

export type Letters = Extract<Paint, { kind: "text" }>;

/** Part of the way from one colour to another. */
function mix(from: Color, to: Color, part: number): string {
	const way = (shift: number): number => {
		const start = (from >> shift) & 255;
		return Math.round(start + (((to >> shift) & 255) - start) * part) << shift;
	};
	return cssColor(way(16) | way(8) | way(0));
}

export function drawText(pen: Pen, text: Letters, width: number, height: number): void {
	const { font, lines, outline, color } = text;
	const line = font.size * LINE;
	const free = height - lines.length * line;
	let y = text.valign === "top" ? 0 : text.valign === "bottom" ? free : free / 2;
	const x = text.align === "left" ? 0 : text.align === "right" ? width : width / 2;
	pen.font = cssFont(font);
	pen.textAlign = text.align;
	pen.textBaseline = "alphabetic";
	pen.lineJoin = "round";
	for (const words of lines) {
		const base = y + line * 0.5 + font.size * 0.33;
		pen.save();
		if (text.shadow) castShadow(pen, "rgba(0,0,0,0.75)", 3, 2);
		if (outline) {
			pen.strokeStyle = cssColor(outline.color);
			pen.lineWidth = outline.width * 2;
			pen.strokeText(words, x, base);
			pen.shadowColor = "transparent";
		}
		// Titles are gilded: lighter where the light falls.
		pen.fillStyle =
			font.face === TITLE_FACE
				? gradient(
						pen,
						[mix(color, 0xffffff, 0.45), cssColor(color), mix(color, 0x8a4b10, 0.35)],
						base - font.size * 0.72,
						base,
					)
				: cssColor(color);
		pen.fillText(words, x, base);
		pen.restore();
		y += line;
	}
}
