/**
 * Paints the kit's tree. Each node has a view, a plain record of how it looks; a frame brings the views of the nodes
 * that changed up to date and then walks over all of them once, from the back to the front. A frame without a change
 * draws nothing.
 */
import { Container, RenderContainer, type WebGLRenderer } from "pixi.js";
import { director } from "../director";
import { changed, DRAWN, MOVED, painting, SHADED, SHUFFLED } from "../frame";
import { BLACK, type Color, enclose, type Matrix, rect, WHITE } from "../geometry";
import type { Effect, Node } from "../node";
import { ClipNode } from "../widgets/clip-node";
import { type Drawn, drawn } from "./drawn";
import { DARK, GRAY, PLAIN, premultiplied, Quads, type Region, SEPIA } from "./quads";
import { surfaces } from "./surfaces";

const EFFECTS: Record<Effect, number> = { "": PLAIN, gray: GRAY, dark: DARK, sepia: SEPIA };

const IDENTITY: Matrix = { a: 1, b: 0, c: 0, d: 1, tx: 0, ty: 0 };
const OPAQUE_WHITE = premultiplied(WHITE, 1);

/** Texts that nobody shows any more are looked for when there are this many, and twice as many as last time. */
const MANY_TEXTS = 100;

class View {
	/** From the node's box to its parent's, and to the window's pixels. */
	readonly place: Matrix = { ...IDENTITY };
	readonly world: Matrix = { ...IDENTITY };
	visible = true;
	opacity = 1;
	/** Whether the children fade with the node. */
	hands = false;
	color: Color = WHITE;
	effect = PLAIN;
	clips = false;
	mask: ClipNode | null = null;
	own: Drawn | null = null;
	/** `own` is to be asked for again. */
	stale = true;
	children: View[] = [];
	/** How many of the children stand behind what the node draws itself. */
	behind = 0;
	constructor(readonly node: Node) {}
}

function viewOf(node: Node): View {
	node.view ??= new View(node);
	return node.view as View;
}

export class Painter {
	private readonly quads: Quads;
	private readonly stage = new Container();
	private shownRoot: Node | null = null;
	private shade = 0;
	/** The whole window. */
	private region: Region = { left: 0, bottom: 0, right: 0, top: 0, depth: 0, mode: "draw", threshold: 0 };
	private readonly toPixels: Matrix = { ...IDENTITY };
	private dirty = true;
	private textLimit = MANY_TEXTS;

	constructor(private readonly renderer: WebGLRenderer) {
		this.quads = new Quads(renderer);
		this.stage.addChild(new RenderContainer(() => this.quads.draw(this.region.right, this.region.top)));
		painting.on = true;
		painting.purge = () => this.dropUnusedTextures();
		surfaces.onArrival = () => this.redraw();
	}

	/** After the canvas got another size: so many pixels for a design unit. */
	resize(scale: number): void {
		const { width, height } = this.renderer.canvas;
		this.region = { ...this.region, right: width, top: height };
		this.toPixels.a = scale;
		this.toPixels.d = scale;
		surfaces.sharpen(scale);
		if (director.shown) forEach(viewOf(director.shown), (view) => (view.stale = true));
		this.dirty = true;
	}

	/** Makes the next frame draw even when no node changed. */
	redraw(): void {
		this.dirty = true;
	}

	/** Draws the scene, if anything looks different than before. */
	frame(): void {
		for (const node of changed as Node[]) this.update(node);
		if (changed.length > 0) this.dirty = true;
		changed.length = 0;
		const root = director.shown;
		const { shade } = director;
		if (root !== this.shownRoot || shade !== this.shade) this.dirty = true;
		if (!this.dirty || this.renderer.context.isLost) return;
		this.dirty = false;
		this.shownRoot = root;
		this.shade = shade;
		this.quads.begin();
		if (root) this.draw(viewOf(root), this.toPixels, 1, this.region);
		if (shade > 0) this.fill(this.region, premultiplied(BLACK, shade));
		this.renderer.render(this.stage);
		if (surfaces.texts > this.textLimit) {
			this.dropUnusedTextures();
			this.textLimit = Math.max(surfaces.texts * 2, MANY_TEXTS);
		}
	}

	/** Drops the textures that no node on the scene shows, hidden nodes included. */
	dropUnusedTextures(): void {
		for (const root of [director.scene, director.leaving])
			if (root)
				forEach(viewOf(root), ({ own }) => {
					if (own) own.surface.shown = true;
				});
		surfaces.dropUnmarked();
	}

	private update(node: Node): void {
		const bits = node.changes;
		node.changes = 0;
		const view = viewOf(node);
		if (bits & MOVED) Object.assign(view.place, node.matrix);
		if (bits & SHADED) {
			view.visible = node.visible;
			view.opacity = node.opacity / 255;
			view.hands = node.cascadeOpacity;
			view.color = node.color;
		}
		if (bits & DRAWN) {
			view.stale = true;
			view.effect = EFFECTS[node.effect];
			view.clips = node.clips;
			view.mask = node instanceof ClipNode && node.stencil ? node : null;
		}
		if (bits & SHUFFLED) {
			view.children = node.children.map(viewOf);
			const front = node.children.findIndex((child) => child.depth >= 0);
			view.behind = front < 0 ? node.children.length : front;
		}
	}

	/** `handed` is the opacity that the parent hands down. */
	private draw(view: View, over: Matrix, handed: number, region: Region): void {
		if (!view.visible) return;
		const { place, world, children, behind } = view;
		world.a = over.a * place.a + over.c * place.b;
		world.b = over.b * place.a + over.d * place.b;
		world.c = over.a * place.c + over.c * place.d;
		world.d = over.b * place.c + over.d * place.d;
		world.tx = over.a * place.tx + over.c * place.ty + over.tx;
		world.ty = over.b * place.tx + over.d * place.ty + over.ty;
		if (view.stale) {
			view.stale = false;
			view.own = drawn(view.node);
		}
		const opacity = handed * view.opacity;
		if (children.length === 0) {
			if (view.own) this.drawOwn(view, view.own, opacity, region);
			return;
		}
		const passed = view.hands ? opacity : 1;
		let inner = view.clips ? this.clipped(view, region) : region;
		if (view.mask) inner = this.masked(view, view.mask, inner);
		const stencil = view.mask?.stencil?.view;
		for (let i = 0; i < behind; i++) {
			const child = children[i] as View;
			if (child !== stencil) this.draw(child, world, passed, inner);
		}
		if (view.own) this.drawOwn(view, view.own, opacity, region);
		for (let i = behind; i < children.length; i++) {
			const child = children[i] as View;
			if (child !== stencil) this.draw(child, world, passed, inner);
		}
		if (view.mask) this.fill({ ...inner, mode: "remove" });
	}

	/** What has an effect is drawn from its texture alone: it neither takes a colour nor fades. */
	private drawOwn(view: View, own: Drawn, opacity: number, region: Region): void {
		const { world, effect } = view;
		const color = effect === PLAIN ? premultiplied(own.color ?? view.color, opacity) : OPAQUE_WHITE;
		if (color === 0 && region.mode === "draw") return;
		if (own.crisp && world.b === 0 && world.c === 0) {
			const x = world.tx + world.a * (own.quads[0] as number);
			const y = world.ty + world.d * (own.quads[1] as number);
			world.tx += Math.round(x) - x;
			world.ty += Math.round(y) - y;
		}
		this.quads.add(own.surface, own.quads, world, color, effect, region);
	}

	/** The part of a region that lies in the node's box. */
	private clipped({ node, world }: View, region: Region): Region {
		const box = enclose(world, rect(0, 0, node.width, node.height));
		return {
			...region,
			left: Math.max(region.left, Math.round(box.x)),
			bottom: Math.max(region.bottom, Math.round(box.y)),
			right: Math.min(region.right, Math.round(box.x + box.width)),
			top: Math.min(region.top, Math.round(box.y + box.height)),
		};
	}

	/** Marks where the stencil is, or where it is not, and returns that part of the region. */
	private masked(view: View, { stencil, inverted, alphaThreshold }: ClipNode, region: Region): Region {
		const inner = { ...region, depth: region.depth + 1 };
		const mode = inverted ? "remove" : "add";
		if (inverted) this.fill({ ...region, mode: "add" });
		const outline: Region = { ...(inverted ? inner : region), mode, threshold: alphaThreshold };
		if (stencil) this.draw(viewOf(stencil), view.world, 1, outline);
		return inner;
	}

	private fill(region: Region, color = OPAQUE_WHITE): void {
		const { left, bottom, right, top } = region;
		const box = Float32Array.of(left, bottom, right, top, 0, 1, 1, 0);
		this.quads.add(surfaces.white().surface, box, IDENTITY, color, PLAIN, region);
	}
}

function forEach(view: View, visit: (view: View) => void): void {
	visit(view);
	for (const child of view.children) forEach(child, visit);
}
