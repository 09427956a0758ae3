/**
 * Large textures that many small drawings share: a screen full of words and icons is a few draw calls. All are drawn on
 * one canvas and copied from there, since making a canvas takes longer than writing on it.
 */
import { Texture, TextureSource, type WebGLRenderer } from "pixi.js";
import type { Size } from "../geometry";
import { sheet } from "./canvas";
import { Surface } from "./quads";
import { Rows } from "./rows";
import type { Uv } from "./shapes";
import type { Pixels } from "./textures";

const WIDTH = 2048;
const HEIGHT = 1024;
/** What every graphics card takes. */
const LARGEST = 4096;

/** A large texture. */
export class Page extends Rows {
	readonly surface: Surface;
	gone = false;

	constructor(width: number, height: number, levels: number) {
		super(width, height);
		this.surface = new Surface(new Texture({ source: new TextureSource({ width, height, mipLevelCount: levels }) }));
	}

	end(): void {
		this.gone = true;
		this.surface.texture.destroy(true);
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
	/** Pages whose smaller copies lack something. */
	private readonly unfinished = new Set<Page>();
	private readonly pen = sheet(1, 1, 1).pen;
	/** Around each drawing, so that its neighbours don't shine through at its edges: one pixel of the smallest copy. */
	private readonly gap: number;

	/** `levels`: in how many sizes each page is kept, each half the one before, for drawings that are shown small. */
	constructor(
		private readonly renderer: WebGLRenderer,
		private readonly levels = 1,
	) {
		this.gap = 2 ** (levels - 1);
	}

	/** Draws something of this size, in design units, with so many pixels for each. */
	draw(width: number, height: number, sharpness: number, paint: (pen: CanvasRenderingContext2D) => void): Spot {
		const { pen, gap } = this;
		const scale = Math.min(sharpness, (LARGEST - gap * 2) / Math.max(width, height));
		const spot = this.reserve(width * scale, height * scale);
		this.wipe(spot);
		pen.setTransform(scale, 0, 0, scale, gap, gap);
		paint(pen);
		this.copy(spot);
		return spot;
	}

	/** A clear place for so many pixels. */
	reserve(width: number, height: number): Spot {
		const { gap } = this;
		const [wide, high] = [width, height].map((side) => (Math.ceil(side / gap) + 2) * gap) as [number, number];
		const { page, x, y } = this.find(wide, high);
		const left = (x + gap) / page.width;
		const top = (y + gap) / page.height;
		const uv: Uv = [left, top + height / page.height, left + width / page.width, top];
		return { page, x, y, width: wide, height: high, uv, drawing: { width, height } };
	}

	private find(width: number, height: number): { page: Page; x: number; y: number } {
		for (const page of this.pages) {
			const place = page.reserve(width, height);
			if (place) return { page, ...place };
		}
		const page = new Page(Math.max(width, WIDTH), Math.max(height, HEIGHT), this.levels);
		this.pages.push(page);
		this.grown = true;
		return { page, ...(page.reserve(width, height) as { x: number; y: number }) };
	}

	/** Puts a picture on its place. Its outermost pixels fill the gap, so that it stays whole up to its edges. */
	put(spot: Spot, pixels: Pixels): void {
		if (spot.page.gone) return;
		const { pen, gap } = this;
		const slices = (from: number, drawn: number, whole: number) =>
			[
				[0, 1, 0, gap],
				[0, from, gap, drawn],
				[from - 1, 1, gap + drawn, whole - gap - drawn],
			] as const;
		this.wipe(spot);
		pen.imageSmoothingEnabled = false;
		for (const [left, wide, x, width] of slices(pixels.width, spot.drawing.width, spot.width))
			for (const [top, high, y, height] of slices(pixels.height, spot.drawing.height, spot.height))
				pen.drawImage(pixels, left, top, wide, high, x, y, width, height);
		this.copy(spot);
	}

	private wipe({ width, height }: Size): void {
		const { pen } = this;
		const { canvas } = pen;
		if (canvas.width < width) canvas.width = width;
		if (canvas.height < height) canvas.height = height;
		pen.resetTransform();
		pen.clearRect(0, 0, width, height);
	}

	private copy({ page, x, y, width, height }: Spot): void {
		const { gl } = this.renderer;
		this.activate(page);
		gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
		const { canvas } = this.pen;
		(gl as WebGL2RenderingContext).texSubImage2D(
			...[gl.TEXTURE_2D, 0, x, y, width, height, gl.RGBA, gl.UNSIGNED_BYTE, canvas],
		);
		if (this.levels > 1) this.unfinished.add(page);
	}

	private activate({ surface }: Page): void {
		const { texture } = this.renderer;
		// Unbound first, or a texture that is bound already would not become the active one.
		texture.unbind(surface.texture);
		texture.bind(surface.texture);
	}

	/** Before a frame goes out: the smaller copies are made once for all that has come. */
	finish(): void {
		if (this.unfinished.size === 0) return;
		const { gl } = this.renderer;
		for (const page of this.unfinished) {
			if (page.gone) continue;
			this.activate(page);
			gl.generateMipmap(gl.TEXTURE_2D);
		}
		this.unfinished.clear();
	}

	/** Gives up the pages of which little is shown; they are gone with all that is on them. */
	reclaim(shown: Spot[]): void {
		this.grown = false;
		for (const page of this.pages)
			page.shown = shown.reduce((sum, spot) => sum + (spot.page === page ? spot.width * spot.height : 0), 0);
		this.drop((page) => !page.worthKeeping);
	}
	clear(): void {
		this.drop(() => true);
	}
	private drop(isGone: (page: Page) => boolean): void {
		for (const page of this.pages.filter(isGone)) page.end();
		this.pages = this.pages.filter((page) => !page.gone);
	}
}
