/** What nodes show, ready to be drawn: pictures by path, lines of text, the signs of numbers. Equal ones are one. */
import type { Texture, WebGLRenderer } from "pixi.js";
import { type Font, fonts, LINE, TITLE_FACE } from "../fonts";
import type { Ink, Insets } from "../paint";
import { pictures } from "../pictures";
import { Atlas, type Spot } from "./atlas";
import { drawText, type Letters, SHARPNESS, TEXT_MARGIN } from "./canvas";
import { Surface } from "./quads";
import type { Sizes } from "./shapes";
import { pictureOf } from "./textures";

/** A part of a texture, and how large it is in design units. */
export interface Cut extends Sizes {
	surface: Surface;
	/** Left, bottom, right and top in the texture, from 0 to 1. */
	uv: [number, number, number, number];
	insets: Insets | null;
	/** Marks what must stay when textures are dropped. */
	shown: boolean;
	/** Its texture was dropped: whoever shows it has to ask again. */
	gone: boolean;
}

interface Written extends Cut {
	spot: Spot;
}

/** A line's look. */
export type Style = Pick<Letters, "font" | "color" | "outline" | "shadow">;

/** The signs that number pictures have. */
const SIGNS = new Set("0123456789+-×x/%:.,");
/** Height of a digit as a part of its font's size. */
const DIGIT = 0.72;
const GOLDEN: Ink = { color: 0xffcf4a, outline: 0x7a1a0c };

export class Surfaces {
	/** Called when a picture's file has come that was already shown while it was loading. */
	onArrival = (): void => {};

	private readonly pictures = new Map<string, Cut & { texture: Texture }>();
	private readonly parts = new Map<string, Cut & { whole: Cut }>();
	private readonly written = new Map<string, Written>();
	private readonly atlas: Atlas;
	/** Pixels per design unit of what is written. */
	private sharpness = SHARPNESS;

	constructor(renderer: WebGLRenderer) {
		this.atlas = new Atlas(renderer);
	}

	picture(path: string): Cut {
		const part = pictures.part(path);
		if (!part) return this.whole(path);
		let kept = this.parts.get(path);
		if (!kept) {
			const { x, y, width, height } = part;
			const whole = this.whole(part.of);
			const uv: Cut["uv"] = [x / whole.width, (y + height) / whole.height, (x + width) / whole.width, y / whole.height];
			kept = { surface: whole.surface, whole, width, height, margin: 0, insets: null, uv, shown: false, gone: false };
			this.parts.set(path, kept);
		}
		return kept;
	}

	private whole(path: string): Cut {
		let kept = this.pictures.get(path);
		if (!kept) {
			const { texture, margin, insets: inset } = pictureOf(path);
			// A file that is sharper than its size says comes as a change of size.
			for (const event of ["update", "resize"] as const) texture.source.on(event, () => this.onArrival());
			const insets = inset > 0 ? { left: inset, right: inset, top: inset, bottom: inset } : null;
			const { width, height } = texture;
			const surface = new Surface(texture);
			kept = { surface, texture, width, height, margin, insets, uv: [0, 1, 1, 0], shown: false, gone: false };
			this.pictures.set(path, kept);
		}
		return kept;
	}

	/** One white point, for plain colours. */
	white(): Cut {
		return this.write("", 1, 1, 0, (pen) => {
			pen.fillStyle = "#fff";
			pen.fillRect(-1, -1, 3, 3);
		});
	}

	line(words: string, style: Style): Cut {
		const { font, color, outline, shadow } = style;
		const look = [font.face, font.size, font.bold, color, outline?.color, outline?.width, shadow];
		const width = fonts.width(words, font);
		const height = font.size * LINE;
		return this.write(`${look.join()} ${words}`, width, height, TEXT_MARGIN, (pen) =>
			drawText(pen, { ...style, kind: "text", lines: [words], align: "left", valign: "top" }, width, height),
		);
	}

	/** A digit in the middle of a box of this size; null for what numbers don't have. */
	sign(sign: string, width: number, height: number, ink = GOLDEN): Cut | null {
		if (!SIGNS.has(sign)) return null;
		const widest = fonts.width("0", { face: TITLE_FACE, size: 1, bold: true });
		const size = Math.min(height / DIGIT, width / widest);
		const font: Font = { face: TITLE_FACE, size, bold: true };
		const outline = { color: ink.outline, width: size * 0.06 };
		const style = {
			kind: "text",
			font,
			color: ink.color,
			outline,
			shadow: true,
			align: "center",
			valign: "middle",
		} as const;
		return this.write(
			`${width} ${height} ${ink.color} ${ink.outline} ${sign}`,
			width,
			height,
			Math.ceil(outline.width + 5),
			(pen) => drawText(pen, { ...style, lines: [sign] }, width, height),
		);
	}

	/** `margin` is room around the box, which `draw` may use. */
	private write(
		key: string,
		width: number,
		height: number,
		margin: number,
		draw: (pen: CanvasRenderingContext2D) => void,
	): Cut {
		let kept = this.written.get(key);
		if (!kept) {
			const box = { width: width + margin * 2, height: height + margin * 2 };
			const spot = this.atlas.draw(box.width, box.height, this.sharpness, (pen) => {
				pen.translate(margin, margin);
				draw(pen);
			});
			const { surface } = spot.page;
			kept = { ...box, surface, spot, uv: spot.uv, margin, insets: null, shown: false, gone: false };
			this.written.set(key, kept);
		}
		return kept;
	}

	/** Whether it is time to look for what nobody shows any more. */
	get crowded(): boolean {
		return this.atlas.grown;
	}

	/** Drops the textures on which nothing, or little, is marked as shown, and takes the marks off. */
	dropUnmarked(): void {
		for (const part of this.parts.values()) part.whole.shown ||= part.shown;
		for (const [path, part] of this.parts) {
			part.shown = false;
			part.gone = !part.whole.shown;
			if (part.gone) this.parts.delete(path);
		}
		for (const [path, kept] of this.pictures) {
			if (!kept.shown) {
				kept.gone = true;
				kept.texture.destroy(true);
				this.pictures.delete(path);
			}
			kept.shown = false;
		}
		for (const { spot } of this.written.values()) spot.page.shown = 0;
		for (const kept of this.written.values()) {
			if (kept.shown) kept.spot.page.shown += kept.spot.area;
			kept.shown = false;
		}
		this.atlas.reclaim();
		this.forgetWritten();
	}

	/** Everything is written anew, with so many pixels for a design unit. */
	rewrite(sharpness = this.sharpness): void {
		this.sharpness = sharpness;
		this.atlas.clear();
		this.forgetWritten();
	}

	private forgetWritten(): void {
		for (const [key, kept] of this.written) {
			kept.gone = kept.spot.page.gone;
			if (kept.gone) this.written.delete(key);
		}
	}
}
