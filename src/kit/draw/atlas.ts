/** Large textures that many small drawings share: a screen full of words and icons is a few draw calls. */
import type { WebGLRenderer } from "pixi.js";
import type { Size } from "../geometry";
import { penOf, wipe } from "./canvas";
import { Rows } from "./rows";
import type { Uv } from "./shapes";
import { Sheet } from "./sheet";
import type { Brush, Pixels } from "./textures";

const WIDTH = 2048;
const HEIGHT = 1024;
/** What every graphics card takes. */
const LARGEST = 4096;

/** A large texture. */
class Page extends Sheet {
	readonly rows: Rows;
	constructor(renderer: WebGLRenderer, width: number, height: number, levels: number) {
		super(renderer, width, height, levels);
		this.rows = new Rows(width, height);
	}
}

/** A place on a page. Its box, in pixels, includes the gap around the drawing; `uv` is the drawing alone. */
export interface Spot extends Size {
	page: Page;
	x: number;
	y: number;
	uv: Uv;
	drawing: Size;
}

export class Atlas {
	/** Another page was begun: time to look what is still shown of the others. */
	grown = false;
	private pages: Page[] = [];
	private readonly pen = penOf(1, 1);
	/** Here a picture is drawn before it is put on its place. */
	private readonly easel = penOf(1, 1);

	/**
	 * `levels`: in how many sizes each page is kept, each half the one before, for drawings that are shown small.
	 * `gap`: pixels around each drawing, so that its neighbours don't shine through at its edges: one of the smallest copy, and
	 * half as many as a pixel of the window covers.
	 */
	constructor(
		private readonly renderer: WebGLRenderer,
		private readonly levels = 1,
		private readonly gap = 2 ** (levels - 1),
	) {}

	/** Draws something of this size, in design units, with so many pixels for each. */
	draw(width: number, height: number, sharpness: number, brush: Brush): Spot {
		const { pen, gap } = this;
		const scale = Math.min(sharpness, (LARGEST - gap * 2) / Math.max(width, height));
		const spot = this.reserve(width * scale, height * scale);
		wipe(pen, spot);
		pen.setTransform(scale, 0, 0, scale, gap, gap);
		brush(pen);
		this.copy(spot);
		return spot;
	}

	/** A clear place for so many pixels. */
	reserve(width: number, height: number): Spot {
		const { gap } = this;
		const [wide, high] = [width, height].map((side) => (Math.ceil(side / gap) + 2) * gap) as [number, number];
		const { page, x, y } = this.find(wide, high);
		const { rows } = page;
		const left = (x + gap) / rows.width;
		const top = (y + gap) / rows.height;
		const uv: Uv = [left, top + height / rows.height, left + width / rows.width, top];
		return { page, x, y, width: wide, height: high, uv, drawing: { width, height } };
	}

	private find(width: number, height: number): { page: Page; x: number; y: number } {
		for (const page of this.pages) {
			const place = page.rows.reserve(width, height);
			if (place) return { page, ...place };
		}
		const page = new Page(this.renderer, Math.max(width, WIDTH), Math.max(height, HEIGHT), this.levels);
		this.pages.push(page);
		this.grown = true;
		return { page, ...(page.rows.reserve(width, height) as { x: number; y: number }) };
	}

	/** Puts a picture on its place. Its outermost pixels fill the gap, so that it stays whole up to its edges. */
	put(spot: Spot, pixels: Pixels, sharpness: number): void {
		if (spot.page.gone) return;
		const { pen, gap } = this;
		const isDrawn = typeof pixels === "function";
		const picture = isDrawn ? this.drawn(pixels, spot.drawing, sharpness) : pixels;
		const size = isDrawn ? spot.drawing : pixels;
		const slices = (from: number, drawn: number, whole: number) =>
			[
				[0, 1, 0, gap],
				[0, from, gap, drawn],
				[from - 1, 1, gap + drawn, whole - gap - drawn],
			] as const;
		wipe(pen, spot);
		pen.imageSmoothingEnabled = false;
		for (const [left, wide, x, width] of slices(size.width, spot.drawing.width, spot.width))
			for (const [top, high, y, height] of slices(size.height, spot.drawing.height, spot.height))
				pen.drawImage(picture, left, top, wide, high, x, y, width, height);
		this.copy(spot);
	}

	private drawn(brush: Brush, size: Size, sharpness: number): HTMLCanvasElement {
		const { easel } = this;
		wipe(easel, size);
		easel.save();
		easel.scale(sharpness, sharpness);
		brush(easel);
		easel.restore();
		return easel.canvas;
	}

	private copy({ page, x, y, width, height }: Spot): void {
		page.write(this.pen.canvas, x, y, width, height);
	}

	/** Before a frame goes out. */
	finish(): void {
		for (const page of this.pages) page.finish();
	}

	/** Gives up the pages of which little is shown; they are gone with all that is on them. */
	reclaim(shown: Spot[]): void {
		this.grown = false;
		for (const page of this.pages)
			page.rows.shown = shown.reduce((sum, spot) => sum + (spot.page === page ? spot.width * spot.height : 0), 0);
		this.drop((page) => !page.rows.worthKeeping);
	}
	clear(): void {
		this.drop(() => true);
	}
	private drop(isGone: (page: Page) => boolean): void {
		for (const page of this.pages.filter(isGone)) page.end();
		this.pages = this.pages.filter((page) => !page.gone);
	}
}
