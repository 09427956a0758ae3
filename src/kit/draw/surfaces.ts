/** What nodes show, ready to be drawn: pictures by path, lines of text, the signs of numbers. Equal ones are one. */
import type { WebGLRenderer } from "pixi.js";
import { type Font, fonts, LINE, TITLE_FACE } from "../fonts";
import type { Ink, Insets } from "../paint";
import { pictures } from "../pictures";
import { Atlas, type Spot } from "./atlas";
import { drawText, type Letters, SHARPNESS, TEXT_MARGIN } from "./canvas";
import type { Surface } from "./quads";
import { ALL_OF_IT, type Sizes, within } from "./shapes";
import { allLevels, Sheet } from "./sheet";
import { type Picture, type Pixels, pictureOf } from "./textures";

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
	/** Either a place on a page or a sheet of its own. */
	spot: Spot | null;
	own: Sheet | null;
	/** null: it is written. */
	picture: Picture | null;
}

/** A line's look. */
type Style = Pick<Letters, "font" | "color" | "outline" | "shadow">;

/** The signs that number pictures have. */
const SIGNS = new Set("0123456789+-×x/%:.,");
/** Height of a digit as a part of its font's size. */
const DIGIT = 0.72;
const GOLDEN: Ink = { color: 0xffcf4a, outline: 0x7a1a0c };

/** Pictures up to so many pixels share pages: each texture that a frame changes to costs as much as twenty rectangles. */
const SMALL = { area: 400 * 400, side: 1024 };
/** What shrinks stays smooth down to an eighth of its pixels. */
const LEVELS = 4;
/** Around pictures that don't shrink: a pixel of a small window covers eight of the sharpest ones. */
const GAP = 4;
const PATCH = 16;

export class Surfaces {
	/** Called when a picture's file has come that was already shown while it was loading. */
	onArrival = (): void => {};

	/** How many files are on their way. */
	coming = 0;
	private readonly pictures = new Map<string, Kept>();
	private readonly written = new Map<string, Kept>();
	/** Words come and go much faster than pictures, and would take these along. */
	private readonly atlases: Record<"words" | "plain" | "shrinking", Atlas>;
	/** Pixels per design unit of what is written. */
	private sharpness = SHARPNESS;

	constructor(private readonly renderer: WebGLRenderer) {
		this.atlases = {
			words: new Atlas(renderer),
			plain: new Atlas(renderer, 1, GAP),
			shrinking: new Atlas(renderer, LEVELS),
		};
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
		const { width, height, sharpness, margin, insets: inset, pixels } = picture;
		const [wide, high] = [Math.round(width * sharpness), Math.round(height * sharpness)];
		const shares = !alone && wide * high <= SMALL.area && Math.max(wide, high) <= SMALL.side;
		const atlas = this.atlases[picture.shrinks ? "shrinking" : "plain"];
		const spot = shares ? atlas.reserve(wide, high) : null;
		const own = spot ? null : new Sheet(this.renderer, wide, high, picture.shrinks ? allLevels(wide, high) : 1);
		const insets = inset > 0 ? { left: inset, right: inset, top: inset, bottom: inset } : null;
		const take = (pixels: Pixels): void =>
			spot ? atlas.put(spot, pixels, sharpness) : own?.fill(pixels, wide, high, sharpness);
		if (pixels instanceof Promise) {
			this.coming++;
			pixels.then((bitmap) => {
				this.coming--;
				if (!bitmap) return;
				picture.pixels = bitmap;
				take(bitmap);
				this.onArrival();
			});
		} else take(pixels);
		const { surface } = spot?.page ?? (own as Sheet);
		return { width, height, margin, uv: spot?.uv ?? ALL_OF_IT, surface, insets, life: newLife(), spot, own, picture };
	}

	/** One white point, for plain colours. */
	white(): Cut {
		// The middle of a patch: its edges, which pale, are far away even in a small window.
		const patch = this.write("", PATCH, PATCH, 0, (pen) => {
			pen.fillStyle = "#fff";
			pen.fillRect(0, 0, PATCH, PATCH);
		});
		return { ...patch, uv: within(patch.uv, [0.5, 0.5, 0.5, 0.5]) };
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
		const tallest: Font = { face: TITLE_FACE, size: height / DIGIT, bold: true };
		const size = tallest.size * Math.min(1, width / fonts.width("0", tallest));
		const font = { ...tallest, size };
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
			kept = { ...box, margin, uv: spot.uv, surface, insets: null, life: newLife(), spot, own: null, picture: null };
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
			for (const [key, { spot, own, life, picture }] of list) {
				// A file that has not come is asked for anew when it is shown next.
				const stays = spot ? !(picture?.pixels instanceof Promise) : isGround(picture);
				life.gone = spot?.page.gone || (!life.shown && !stays);
				if (life.gone) own?.end();
				// What is shown moves to another page with the pixels that it has, so that no file is missed for a moment.
				if (life.gone && !life.shown) {
					list.delete(key);
					release(picture);
				}
				life.shown = false;
			}
	}

	/** Everything is written anew, with so many pixels for a design unit. */
	rewrite(sharpness: number): void {
		this.sharpness = sharpness;
		this.atlases.words.clear();
		forget(this.written);
	}

	/** After the graphics card forgot everything. */
	restore(): void {
		for (const atlas of Object.values(this.atlases)) atlas.clear();
		forget(this.written);
		forget(this.pictures);
	}
}

/** The few skins of a window's size: most screens stand on one of them, and drawing it takes longer than all else on them. */
const isGround = (picture: Picture | null): boolean => typeof picture?.pixels === "function" && !picture.shrinks;

function forget(list: Map<string, Kept>): void {
	for (const { own, life, picture } of list.values()) {
		own?.end();
		life.gone = true;
		release(picture);
	}
	list.clear();
}

/** A screen that is kept for later still holds the picture, and would keep a file's pixels in memory. */
function release(picture: Picture | null): void {
	// Those that are on their way are taken first.
	Promise.resolve(picture?.pixels).then((pixels) => pixels instanceof ImageBitmap && pixels.close());
}

const newLife = (): Life => ({ shown: false, gone: false });
