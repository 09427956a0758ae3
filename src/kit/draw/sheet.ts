/** A texture that is filled piece by piece: a picture of its own, or many small ones. */
import { Texture, TextureSource, type WebGLRenderer } from "pixi.js";
import { penOf } from "./canvas";
import { Surface } from "./quads";
import type { Pixels } from "./textures";

/** Bytes that go to the graphics card at once. For a larger piece browsers wait until the card has taken all of it. */
const PIECE = 512 * 1024;
const PIXEL = 4;

/** In how many sizes a picture is kept that may be shown as small as a point. */
export const allLevels = (width: number, height: number): number => Math.floor(Math.log2(Math.max(width, height))) + 1;

export class Sheet {
	readonly surface: Surface;
	gone = false;
	/** The smaller copies lack something. */
	private isUneven = false;

	/** `levels`: in how many sizes it is kept, each half the one before, for what is shown small. */
	constructor(
		private readonly renderer: WebGLRenderer,
		width: number,
		height: number,
		private readonly levels = 1,
	) {
		this.surface = new Surface(new Texture({ source: new TextureSource({ width, height, mipLevelCount: levels }) }));
	}

	/** One picture takes all of it. A file stays on the graphics card alone. */
	fill(pixels: Pixels, width: number, height: number, sharpness: number): void {
		if (typeof pixels === "function") {
			const pen = penOf(width, height);
			pen.scale(sharpness, sharpness);
			pixels(pen);
			this.write(pen.canvas, 0, 0, width, height);
		} else {
			this.write(pixels, 0, 0, Math.min(width, pixels.width), Math.min(height, pixels.height));
			pixels.close();
		}
		this.finish();
	}

	/** Takes a part of a picture, from its upper left corner, to a place of its own. */
	write(pixels: TexImageSource, x: number, y: number, width: number, height: number): void {
		if (this.gone) return;
		const gl = this.renderer.gl;
		this.activate();
		gl.pixelStorei(gl.UNPACK_PREMULTIPLY_ALPHA_WEBGL, true);
		const rows = Math.max(1, Math.floor(PIECE / PIXEL / width));
		for (let done = 0; done < height; done += rows) {
			gl.pixelStorei(gl.UNPACK_SKIP_ROWS, done);
			const piece = Math.min(rows, height - done);
			gl.texSubImage2D(gl.TEXTURE_2D, 0, x, y + done, width, piece, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
		}
		gl.pixelStorei(gl.UNPACK_SKIP_ROWS, 0);
		this.isUneven = this.levels > 1;
	}

	/** Before it is drawn: the smaller copies are made once for all that has come. */
	finish(): void {
		if (!this.isUneven || this.gone) return;
		const { gl } = this.renderer;
		this.activate();
		gl.generateMipmap(gl.TEXTURE_2D);
		this.isUneven = false;
	}

	private activate(): void {
		const { texture } = this.renderer;
		// Unbound first, or a texture that is bound already would not become the active one.
		texture.unbind(this.surface.texture);
		texture.bind(this.surface.texture);
	}

	end(): void {
		this.gone = true;
		this.surface.texture.destroy(true);
	}
}
