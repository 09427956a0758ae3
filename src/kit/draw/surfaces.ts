/** What nodes show, ready to be drawn: pictures by path, lines of text, the signs of numbers. Equal ones are one. */
import type { WebGLRenderer } from "pixi.js";
import { type Font, fonts, LINE, TITLE_FACE } from "../fonts";
import type { Ink, Insets } from "../paint";
import { pictures } from "../pictures";
import { Atlas, type Spot } from "./atlas";
import { drawText, type Letters, SHARPNESS, TEXT_MARGIN } from "./canvas";
import { Surface } from "./quads";
import { ALL_OF_IT, type Sizes, within } from "./shapes";
import { type Picture, pictureOf, textureOf } from "./textures";

/** A part of a texture, and how large it is in design units. */
export interface Cut extends Sizes {
	surface: Surface;
	insets: Insets | null;
	/** The parts of one picture share it. */
	life: Life;
}

interface Life {
	/** Marks what must stay when textures are dropped. */
	shown: boolean;
	/** Its texture was dropped: whoever shows it has to ask again. */
	gone: boolean;
}

interface Kept extends Cut {
	/** null: it has a texture of its own. */
	spot: Spot | null;
	/** null: it is written. */
	picture: Picture | null;
}

/** A line's look. */
export type Style = Pick<Letters, "font" | "color" | "outline" | "shadow">;

/** The signs that number pictures have. */
const SIGNS = new Set("0123456789+-×x/%:.,");
/** Height of a digit as a part of its font's size. */
const DIGIT = 0.72;
const GOLDEN: Ink = { color: 0xffcf4a, outline: 0x7a1a0c };

/** Pictures up to so many pixels share pages: each texture that a frame changes to costs as much as twenty rectangles. */
const SMALL = { area: 400 * 400, side: 1024 };
/** What shrinks stays smooth down to an eighth of its pixels. */
const LEVELS = 4;

export class Surfaces {
	/** Called when a picture's file has come that was already shown while it was loading. */
	onArrival = (): void => {};

	private readonly pictures = new Map<string, Kept>();
	private readonly written = new Map<string, Kept>();
	/** Words come and go much faster than pictures, and would take these along. */
	private readonly atlases: Record<"words" | "plain" | "shrinking", Atlas>;
	/** Pixels per design unit of what is written. */
	private sharpness = SHARPNESS;

	constructor(renderer: WebGLRenderer) {
		this.atlases = { words: new Atlas(renderer), plain: new Atlas(renderer), shrinking: new Atlas(renderer, LEVELS) };
	}

	/** `alone`: in a texture of its own, for effects that reach beyond the point that they draw. */
	picture(path: string, alone = false): Cut {
		const part = pictures.part(path);
		if (!part) return this.whole(path, alone);
		const { x, y, width, height } = part;
		const { surface, uv, life, width: wide, height: high } = this.whole(part.of, alone);
		const inner = within(uv, [x / wide, (y + height) / high, (x + width) / wide, y / high]);
		return { width, height, margin: 0, uv: inner, surface, insets: null, life };
	}

	private whole(path: string, alone: boolean): Cut {
		const key = alone ? `alone ${path}` : path;
		let kept = this.pictures.get(key);
		if (!kept || kept.life.gone) {
			kept = this.place(kept?.picture ?? pictureOf(path), alone);
			this.pictures.set(key, kept);
		}
		return kept;
	}

	private place(picture: Picture, alone: boolean): Kept {
		const { width, height, sharpness, margin, insets: inset, pixels, arrival } = picture;
		const [wide, high] = [Math.round(width * sharpness), Math.round(height * sharpness)];
		const shares = !alone && wide * high <= SMALL.area && Math.max(wide, high) <= SMALL.side;
		const atlas = this.atlases[picture.shrinks ? "shrinking" : "plain"];
		const spot = shares ? atlas.reserve(wide, high) : null;
		const surface = spot?.page.surface ?? new Surface(textureOf(picture));
		const put = (): unknown => spot && atlas.put(spot, pixels);
		if (arrival) arrival.then(put).then(() => this.onArrival());
		else put();
		const insets = inset > 0 ? { left: inset, right: inset, top: inset, bottom: inset } : null;
		return { width, height, margin, uv: spot?.uv ?? ALL_OF_IT, surface, insets, life: newLife(), spot, picture };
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
		if (!kept || kept.life.gone) {
			const box = { width: width + margin * 2, height: height + margin * 2 };
			const spot = this.atlases.words.draw(box.width, box.height, this.sharpness, (pen) => {
				pen.translate(margin, margin);
				draw(pen);
			});
			const { surface } = spot.page;
			kept = { ...box, margin, uv: spot.uv, surface, insets: null, life: newLife(), spot, picture: null };
			this.written.set(key, kept);
		}
		return kept;
	}

	/** Before a frame goes out. */
	finish(): void {
		this.atlases.shrinking.finish();
	}

	/** Whether it is time to look for what nobody shows any more. */
	get crowded(): boolean {
		const { words, plain, shrinking } = this.atlases;
		return words.grown || plain.grown || shrinking.grown;
	}

	/** Drops the textures on which nothing, or little, is marked as shown, and takes the marks off. */
	dropUnmarked(): void {
		const all = [...this.pictures.values(), ...this.written.values()];
		const shown = all.flatMap(({ spot, life }) => (spot && life.shown ? spot : []));
		for (const atlas of Object.values(this.atlases)) atlas.reclaim(shown);
		for (const list of [this.pictures, this.written])
			for (const [key, { spot, surface, life }] of list) {
				if (!spot && !life.shown) surface.texture.destroy(true);
				life.gone = spot ? spot.page.gone : !life.shown;
				// What is shown moves to another page with the pixels that it has, so that no file is missed for a moment.
				if (life.gone && !life.shown) list.delete(key);
				life.shown = false;
			}
	}

	/** Everything is written anew, with so many pixels for a design unit. */
	rewrite(sharpness: number): void {
		this.sharpness = sharpness;
		this.empty([this.atlases.words]);
	}

	/** After the graphics card forgot everything. */
	restore(): void {
		this.empty(Object.values(this.atlases));
	}

	private empty(atlases: Atlas[]): void {
		for (const atlas of atlases) atlas.clear();
		for (const { spot, life } of [...this.pictures.values(), ...this.written.values()])
			if (spot?.page.gone) life.gone = true;
	}
}

const newLife = (): Life => ({ shown: false, gone: false });
