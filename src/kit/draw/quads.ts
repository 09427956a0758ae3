/**
 * Sends rectangles cut from textures to the graphics card. A frame's rectangles are gathered in order and go out
 * together; neighbours share a draw call as long as the card has room for their textures, whatever their colour and
 * effect. PixiJS keeps the textures, the buffers and the program, also over a lost graphics context.
 */
import {
	Buffer,
	BufferUsage,
	Geometry,
	GlProgram,
	getBatchSamplersUniformGroup,
	Shader,
	State,
	type Texture,
	UniformGroup,
	type WebGLRenderer,
} from "pixi.js";
import { type Color, type Matrix, WHITE } from "../geometry";
import { QUAD } from "./shapes";

/** A texture as the painter sees it. */
export class Surface {
	/** The last set of textures that it belongs to, and the place it has there. */
	set = 0;
	slot = 0;
	constructor(readonly texture: Texture) {}
}

/** What happens to the colours of a texture, as the program counts it. */
export const PLAIN = 0;
export const GRAY = 1;
export const DARK = 2;
export const SEPIA = 3;
export const WAVE = 4;
export const WOBBLE = 5;
/** Draws a mask: only where the texture is more opaque than the colour's alpha. */
const MASK = 6;

const AMOUNT = 4096;
/** An effect may carry an amount, from 0 to 16, in the two bytes above its own. */
export const withAmount = (effect: number, amount: number): number => effect | (Math.round(amount * AMOUNT) << 8);

/** The part of the window that is drawn on, in pixels, and the mask that holds there. */
export interface Region {
	left: number;
	bottom: number;
	right: number;
	top: number;
	/** Masks are counted in a layer of their own; drawn is only where the count is this. */
	depth: number;
	/** "add" and "remove" draw nothing but count one up or down, so that the place belongs to the next depth or not. */
	mode: "draw" | "add" | "remove";
	/** What counts there: only textures more opaque than this; 0 is all, as strongly as they are opaque. */
	threshold: number;
}

/** Textures that a draw call has room for. Hardly a frame needs more, and the first picture waits for a program with more. */
const ROOM = 8;

type Masking = Pick<Region, "depth" | "mode">;
const UNMASKED: Masking = { depth: 0, mode: "draw" };

/** The colour of the window where nothing is drawn. */
const NOTHING = [0x15 / 255, 0x0d / 255, 0x09 / 255, 1] as const;

/** Rectangles that go out with one call. */
interface Run {
	region: Region;
	/** The textures that are bound meanwhile; the runs that follow share the list until it is full. */
	surfaces: Surface[];
	first: number;
	end: number;
}

const CORNER = 5;
const CORNERS = 4;
const NUMBERS = CORNERS * CORNER;
/** Where a corner tells the place of its texture, in the lowest byte, and its effect. */
const KIND = 4;
const INDICES = [0, 1, 2, 0, 2, 3];

const VERTEX = `#version 300 es
in vec2 aPosition;
in vec2 aUV;
in vec4 aColor;
in vec4 aKind;
uniform vec2 uWindow;
out vec2 vUV;
out vec4 vColor;
flat out vec3 vKind;
void main() {
	gl_Position = vec4(aPosition / uWindow * 2.0 - 1.0, 0.0, 1.0);
	vUV = aUV;
	vColor = aColor;
	vKind = vec3(aKind.xy, (aKind.z + aKind.w * 256.0) / ${AMOUNT}.0);
}`;

/**
 * Textures hold colours multiplied by their opacity, which all effects leave in proportion. Where a mask's edge runs
 * through a pixel, the pixel's opacity becomes the share of its samples that the mask covers.
 */
const fragment = (textures: number): string => `#version 300 es
in vec2 vUV;
in vec4 vColor;
flat in vec3 vKind;
uniform sampler2D uTextures[${textures}];
uniform float uSamples;
out vec4 finalColor;
void main() {
	int effect = int(vKind.y);
	float amount = vKind.z;
	// Some drivers keep half the digits of what a branch has set: too few for a place on a large texture.
	vec2 shift = vec2(0.0);
	if (effect == ${WAVE}) shift.y = 0.05 * sin(amount + 15.0 * vUV.x);
	else if (effect == ${WOBBLE}) shift = 0.01 * vec2(sin(amount + 10.0 * vUV.x), cos(amount + 10.0 * vUV.y));
	vec2 uv = vUV + shift;
	vec4 c;
	${Array.from({ length: textures }, (_, i) => `if (vKind.x < ${i}.5) c = texture(uTextures[${i}], uv);`).join("\n\telse ")}
	if (effect == ${MASK}) {
		float edge = (c.a - vColor.a) / max(fwidth(c.a), 0.001) + 0.5;
		float cover = vColor.a > 0.0 ? clamp(edge, 0.0, 1.0) : c.a;
		if (cover < 0.5 / uSamples) discard;
		finalColor = vec4(cover);
		return;
	}
	if (effect == ${GRAY}) c.rgb = vec3(0.8 * dot(c.rgb, vec3(0.299, 0.587, 0.114)));
	else if (effect == ${DARK}) c.rgb *= 0.5;
	else if (effect == ${SEPIA}) {
		vec3 tone = c.rgb * mat3(0.493, 0.569, 0.589, 0.449, 0.586, 0.568, 0.472, 0.534, 0.531);
		c.rgb = clamp(c.rgb + 0.3 * amount * (tone - c.rgb), 0.0, c.a);
	}
	finalColor = c * vColor;
}`;

/** A colour and its opacity in one number, as textures hold them. */
export function premultiplied(color: Color, opacity: number): number {
	const alpha = Math.round(opacity * 255);
	if (color === WHITE) return (alpha * 0x01010101) | 0;
	const red = ((color >> 16) & 255) * opacity;
	const green = ((color >> 8) & 255) * opacity;
	const blue = (color & 255) * opacity;
	return (alpha << 24) | (blue << 16) | (green << 8) | red;
}

/** Whether nothing of these rectangles can be seen. The first one is the lower left, the last one the upper right. */
function isOutside(quads: Float32Array, { a, b, c, d, tx, ty }: Matrix, region: Region): boolean {
	const { length } = quads;
	if (length === 0) return true;
	const left = quads[0] as number;
	const bottom = quads[1] as number;
	const width = (quads[length - QUAD + 2] as number) - left;
	const height = (quads[length - QUAD + 3] as number) - bottom;
	const x = a * left + c * bottom + tx;
	const y = b * left + d * bottom + ty;
	return (
		x + Math.max(a * width, 0) + Math.max(c * height, 0) <= region.left ||
		x + Math.min(a * width, 0) + Math.min(c * height, 0) >= region.right ||
		y + Math.max(b * width, 0) + Math.max(d * height, 0) <= region.bottom ||
		y + Math.min(b * width, 0) + Math.min(d * height, 0) >= region.top
	);
}

export class Quads {
	private floats = new Float32Array(0);
	/** The same memory, for colours and kinds. */
	private whole = new Int32Array(0);
	/** The surface of each rectangle. */
	private sources: Surface[] = [];
	/** The same of the frame before. */
	private former = { whole: new Int32Array(0), sources: [] as Surface[] };
	/** How many rectangles the frame has so far. */
	count = 0;
	private runs: Run[] = [];
	private run: Run | null = null;
	private surfaces: Surface[] = [];
	/** Counts on over all frames, so that no surface takes an old place for a new one. */
	private set = 0;

	private readonly corners = new Buffer({
		data: this.floats,
		usage: BufferUsage.VERTEX | BufferUsage.COPY_DST,
		shrinkToFit: false,
	});
	private readonly indices = new Buffer({
		data: new Uint32Array(0),
		usage: BufferUsage.INDEX | BufferUsage.COPY_DST,
		shrinkToFit: false,
	});
	private readonly geometry: Geometry;
	private readonly window = new UniformGroup({
		uWindow: { value: new Float32Array(2), type: "vec2<f32>" },
		uSamples: { value: 1, type: "f32" },
	});
	private readonly shader: Shader;
	private readonly state = State.for2d();
	private readonly room: number;
	private ready = false;

	constructor(private readonly renderer: WebGLRenderer) {
		const { gl } = renderer;
		this.room = Math.min(renderer.limits.maxBatchableTextures, ROOM);
		// Asked once: an answer from the graphics card takes longer than a whole frame's script.
		this.window.uniforms.uSamples = Math.max(gl.getParameter(gl.SAMPLES), 1);
		const stride = CORNER * 4;
		const buffer = this.corners;
		this.geometry = new Geometry({
			attributes: {
				aPosition: { buffer, format: "float32x2", stride, offset: 0 },
				aUV: { buffer, format: "unorm16x2", stride, offset: 8 },
				aColor: { buffer, format: "unorm8x4", stride, offset: 12 },
				aKind: { buffer, format: "uint8x4", stride, offset: 16 },
			},
			indexBuffer: this.indices,
		});
		this.shader = new Shader({
			glProgram: GlProgram.from({
				name: "quads",
				vertex: VERTEX,
				fragment: fragment(this.room),
				preferredFragmentPrecision: "highp",
			}),
			resources: { window: this.window, textures: getBatchSamplersUniformGroup(this.room) },
		});
		this.grow(1024);
		// Now, while the start waits for other things: it takes as long as a whole scene.
		renderer.shader.bind(this.shader, true);
	}

	private grow(quads: number): void {
		const larger = (numbers: Int32Array): Int32Array<ArrayBuffer> => {
			const made = new Int32Array(quads * NUMBERS);
			made.set(numbers);
			return made;
		};
		this.former.whole = larger(this.former.whole);
		this.whole = larger(this.whole);
		this.floats = new Float32Array(this.whole.buffer);
		const indices = new Uint32Array(quads * INDICES.length);
		for (let i = 0; i < indices.length; i++)
			indices[i] = Math.floor(i / INDICES.length) * CORNERS + (INDICES[i % INDICES.length] as number);
		this.corners.setDataWithSize(this.floats, this.floats.length, true);
		this.indices.setDataWithSize(indices, indices.length, true);
		this.ready = false;
	}

	begin(): void {
		const { whole, sources, former } = this;
		former.whole.set(whole.subarray(0, this.count * NUMBERS));
		this.sources = former.sources;
		former.sources = sources;
		this.count = 0;
		this.runs = [];
		this.nextSet();
	}

	private nextSet(): void {
		this.set++;
		this.surfaces = [];
		this.run = null;
	}

	/** `color` as `premultiplied` packs it. */
	add(surface: Surface, quads: Float32Array, at: Matrix, color: number, effect: number, region: Region): void {
		if (region.mode !== "draw") {
			effect = MASK;
			color = (region.threshold * 255) << 24;
		}
		if (isOutside(quads, at, region)) return;
		const run = this.runFor(surface, region);
		const kind = surface.slot | (effect << 8);
		const { a, b, c, d, tx, ty } = at;
		const length = quads.length;
		this.makeRoom(length / QUAD);
		let to = this.count * NUMBERS;
		const { floats, whole } = this;
		for (let i = 0; i < length; i += QUAD) {
			const left = quads[i] as number;
			const bottom = quads[i + 1] as number;
			const right = quads[i + 2] as number;
			const top = quads[i + 3] as number;
			const u0 = (quads[i + 4] as number) * 0xffff;
			const v0 = ((quads[i + 5] as number) * 0xffff) << 16;
			const u1 = (quads[i + 6] as number) * 0xffff;
			const v1 = ((quads[i + 7] as number) * 0xffff) << 16;
			floats[to] = a * left + c * bottom + tx;
			floats[to + 1] = b * left + d * bottom + ty;
			whole[to + 2] = u0 | v0;
			whole[to + 3] = color;
			whole[to + 4] = kind;
			floats[to + 5] = a * right + c * bottom + tx;
			floats[to + 6] = b * right + d * bottom + ty;
			whole[to + 7] = u1 | v0;
			whole[to + 8] = color;
			whole[to + 9] = kind;
			floats[to + 10] = a * right + c * top + tx;
			floats[to + 11] = b * right + d * top + ty;
			whole[to + 12] = u1 | v1;
			whole[to + 13] = color;
			whole[to + 14] = kind;
			floats[to + 15] = a * left + c * top + tx;
			floats[to + 16] = b * left + d * top + ty;
			whole[to + 17] = u0 | v1;
			whole[to + 18] = color;
			whole[to + 19] = kind;
			to += NUMBERS;
			this.sources[this.count++] = surface;
		}
		run.end = this.count;
	}

	/** Adds rectangles of the frame before as they were. */
	repeat(first: number, count: number, region: Region): void {
		this.makeRoom(count);
		const { whole, sources, former } = this;
		// Mostly they still stand where they are wanted.
		if (first !== this.count)
			whole.set(former.whole.subarray(first * NUMBERS, (first + count) * NUMBERS), this.count * NUMBERS);
		for (let quad = first; quad < first + count; quad++) {
			const surface = former.sources[quad] as Surface;
			const run = this.runFor(surface, region);
			const to = this.count * NUMBERS;
			const was = whole[to + KIND] as number;
			const kind = (was & ~255) | surface.slot;
			if (kind !== was) for (let i = KIND; i < NUMBERS; i += CORNER) whole[to + i] = kind;
			sources[this.count++] = surface;
			run.end = this.count;
		}
	}

	private makeRoom(quads: number): void {
		if ((this.count + quads) * NUMBERS > this.whole.length) this.grow((this.count + quads) * 2);
	}

	/** The run in which the next rectangle goes out; its surface has a place there. */
	private runFor(surface: Surface, region: Region): Run {
		if (surface.set !== this.set) {
			if (this.surfaces.length === this.room) this.nextSet();
			surface.set = this.set;
			surface.slot = this.surfaces.push(surface) - 1;
		}
		if (this.run?.region === region) return this.run;
		this.run = { region, surfaces: this.surfaces, first: this.count, end: this.count };
		this.runs.push(this.run);
		return this.run;
	}

	/** The window has this size now, in pixels; the graphics card may have forgotten everything. */
	resize(width: number, height: number): void {
		this.window.uniforms.uWindow.set([width, height]);
		this.ready = false;
	}

	/** Sets what is the same for all frames: nobody else draws on this canvas. */
	private prepare(): void {
		const { renderer, shader } = this;
		const [width = 0, height = 0] = this.window.uniforms.uWindow;
		renderer.gl.viewport(0, 0, width, height);
		renderer.gl.clearColor(...NOTHING);
		renderer.shader.bind(shader);
		renderer.geometry.bind(this.geometry, shader.glProgram);
		renderer.state.set(this.state);
		this.ready = true;
	}

	/** Clears the window and draws what was gathered. */
	draw(): void {
		const { renderer } = this;
		const { gl } = renderer;
		if (!this.ready) this.prepare();
		gl.clear(gl.COLOR_BUFFER_BIT | gl.STENCIL_BUFFER_BIT);
		renderer.buffer.bind(this.corners);
		gl.bufferSubData(gl.ARRAY_BUFFER, 0, this.whole.subarray(0, this.count * NUMBERS));
		gl.enable(gl.SCISSOR_TEST);
		let before: Run | undefined;
		for (const run of this.runs) {
			const { region, surfaces, first, end } = run;
			if (region !== before?.region) this.enter(region, before?.region ?? UNMASKED);
			if (surfaces !== before?.surfaces) surfaces.forEach(({ texture }, slot) => renderer.texture.bind(texture, slot));
			gl.drawElements(gl.TRIANGLES, (end - first) * INDICES.length, gl.UNSIGNED_INT, first * INDICES.length * 4);
			before = run;
		}
		gl.disable(gl.SCISSOR_TEST);
		if (before) this.mask(UNMASKED, before.region);
	}

	private enter(region: Region, before: Masking): void {
		const { left, bottom, right, top } = region;
		this.renderer.gl.scissor(left, bottom, Math.max(right - left, 0), Math.max(top - bottom, 0));
		this.mask(region, before);
	}

	private mask({ depth, mode }: Masking, before: Masking): void {
		if (depth === before.depth && mode === before.mode) return;
		const { gl } = this.renderer;
		const draws = mode === "draw";
		gl[draws ? "disable" : "enable"](gl.SAMPLE_ALPHA_TO_COVERAGE);
		gl[draws && depth === 0 ? "disable" : "enable"](gl.STENCIL_TEST);
		gl.colorMask(draws, draws, draws, draws);
		gl.stencilFunc(gl.EQUAL, depth, 255);
		gl.stencilOp(gl.KEEP, gl.KEEP, { draw: gl.KEEP, add: gl.INCR, remove: gl.DECR }[mode]);
	}
}
