/** Drawing on canvases: skins, icons and letters. Everything is drawn at twice its size in design units. */

import { type Font, LINE } from "../fonts";
import type { Paint } from "../paint";
import { cssColor, type Skin } from "../theme";

export const SHARPNESS = 2;

export interface Sheet {
	canvas: HTMLCanvasElement;
	pen: CanvasRenderingContext2D;
}

/** A canvas whose pen counts in design units. */
export function sheet(width: number, height: number): Sheet {
	const canvas = document.createElement("canvas");
	canvas.width = Math.max(1, Math.ceil(width * SHARPNESS));
	canvas.height = Math.max(1, Math.ceil(height * SHARPNESS));
	const pen = canvas.getContext("2d") as CanvasRenderingContext2D;
	pen.scale(SHARPNESS, SHARPNESS);
	return { canvas, pen };
}

/** Room around a skin for its shadow. */
export const SKIN_MARGIN = 6;

export function drawSkin(pen: CanvasRenderingContext2D, skin: Skin, width: number, height: number): void {
	const edge = skin.edge ? (skin.edgeWidth ?? 3) : 0;
	const half = edge / 2;
	const box = (inset: number, corner: number): void => {
		pen.beginPath();
		pen.roundRect(inset, inset, width - inset * 2, height - inset * 2, Math.max(corner, 0));
	};
	const fill = pen.createLinearGradient(0, 0, 0, height);
	fill.addColorStop(0, skin.fill[0]);
	fill.addColorStop(1, skin.fill[1]);
	pen.save();
	if (skin.shadow) {
		pen.shadowColor = "rgba(0,0,0,0.45)";
		pen.shadowBlur = SKIN_MARGIN * SHARPNESS;
		pen.shadowOffsetY = 2 * SHARPNESS;
	}
	box(half, skin.corner);
	pen.fillStyle = fill;
	pen.fill();
	pen.restore();
	if (skin.foot) {
		pen.save();
		box(half, skin.corner);
		pen.clip();
		pen.fillStyle = skin.foot;
		pen.fillRect(0, height - edge - 5, width, 5 + edge);
		pen.restore();
	}
	if (skin.rim) {
		box(edge + 1, skin.corner - edge);
		pen.strokeStyle = skin.rim;
		pen.lineWidth = 2;
		pen.stroke();
	}
	if (edge) {
		box(half, skin.corner);
		pen.strokeStyle = skin.edge as string;
		pen.lineWidth = edge;
		pen.stroke();
	}
}

export const cssFont = (font: Font): string => `${font.bold ? 800 : 500} ${font.size}px "${font.face}", sans-serif`;

/** Room around a text for its outline and for letters that lean out of their line. */
export const TEXT_MARGIN = 4;

export type Letters = Extract<Paint, { kind: "text" }>;

export function drawText(pen: CanvasRenderingContext2D, text: Letters, width: number, height: number): void {
	const { font, lines, outline } = text;
	const line = font.size * LINE;
	const block = lines.length * line;
	const free = height - block;
	let y = text.valign === "top" ? 0 : text.valign === "bottom" ? free : free / 2;
	const x = text.align === "left" ? 0 : text.align === "right" ? width : width / 2;
	pen.font = cssFont(font);
	pen.textAlign = text.align;
	pen.textBaseline = "alphabetic";
	pen.fillStyle = cssColor(text.color);
	for (const words of lines) {
		const base = y + line * 0.5 + font.size * 0.33;
		if (outline) {
			pen.strokeStyle = cssColor(outline.color);
			pen.lineWidth = outline.width * 2;
			pen.lineJoin = "round";
			pen.strokeText(words, x, base);
		}
		pen.fillText(words, x, base);
		y += line;
	}
}
