/**
 * Large textures that many small drawings share: a screen full of words is a few draw calls. All are drawn on one
 * canvas and copied from there, since making a canvas takes longer than writing on it.
 */
import { Texture, TextureSource, type WebGLRenderer } from "pixi.js";
import { Surface } from "./quads";
import { Rows } from "./rows";

const WIDTH = 2048;
const HEIGHT = 1024;
/** What every graphics card takes. */
const LARGEST = 4096;
/** Around each drawing, so that its neighbours don't shine through at its edges. */
const GAP = 1;

/** A large texture. */
export class Page extends Rows {
	readonly surface: Surface;
	gone = false;

	constructor(width: number, height: number) {
		super(width, height);
		this.surface = new Surface(new Texture({ source: new TextureSource({ width, height }) }));
	}

	end(): void {
		this.gone = true;
		this.surface.texture.destroy(true);
	}
}

/** A drawing on a page; `uv` is left, bottom, right and top there, from 0 to 1. */
export interface Spot {
	page: Page;
	uv: [number, number, number, number];
	/** Pixels. */
	area: number;
}

export class Atlas {
	/** Another page was begun: time to look what is still shown of the others. */
	grown = false;
	private pages: Page[] = [];
	private readonly pen = document.createElement("canvas").getContext("2d", {
		// Keeps the canvas in the main memory, where letters are drawn and copied fastest.
		willReadFrequently: true,
	}) as CanvasRenderingContext2D;

	constructor(private readonly renderer: WebGLRenderer) {}

	/** Draws something of this size, in design units, with so many pixels for each. */
	draw(width: number, height: number, sharpness: number, paint: (pen: CanvasRenderingContext2D) => void): Spot {
		const { pen } = this;
		const scale = Math.min(sharpness, (LARGEST - GAP * 2) / Math.max(width, height));
		const wide = Math.ceil(width * scale) + GAP * 2;
		const high = Math.ceil(height * scale) + GAP * 2;
		this.wipe(wide, high);
		pen.setTransform(scale, 0, 0, scale, GAP, GAP);
		paint(pen);
		const { page, x, y } = this.reserve(wide, high);
		this.copy(page, x, y, wide, high);
		const left = (x + GAP) / page.width;
		const top = (y + GAP) / page.height;
		const uv: Spot["uv"] = [left, top + (height * scale) / page.height, left + (width * scale) / page.width, top];
		return { page, uv, area: wide * high };
	}

	private wipe(width: number, height: number): void {
		const { pen } = this;
		const { canvas } = pen;
		if (canvas.width < width) canvas.width = Math.max(width, WIDTH);
		if (canvas.height < height) canvas.height = height;
		pen.resetTransform();
		pen.clearRect(0, 0, width, height);
	}

	private reserve(width: number, height: number): { page: Page; x: number; y: number } {
		const last = this.pages.at(-1);
		const place = last?.reserve(width, height);
		if (last && place) return { page: last, ...place };
		const page = new Page(Math.max(width, WIDTH), Math.max(height, HEIGHT));
		this.pages.push(page);
		this.grown = true;
		return { page, ...(page.reserve(width, height) as { x: number; y: number }) };
	}

	private copy(page: Page, x: number, y: number, width: number, height: number): void {
		const { gl, texture } = this.renderer;
		// Unbound first, or a texture that is bound already would not become the active one.
		texture.unbind(page.surface.texture);
		texture.bind(page.surface.texture);
		gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
		const { canvas } = this.pen;
		(gl as WebGL2RenderingContext).texSubImage2D(
			...[gl.TEXTURE_2D, 0, x, y, width, height, gl.RGBA, gl.UNSIGNED_BYTE, canvas],
		);
	}

	/** Gives up the pages of which little is shown; they are gone with all that is on them. */
	reclaim(): void {
		this.grown = false;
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
