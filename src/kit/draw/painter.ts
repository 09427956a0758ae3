/**
 * Paints the kit's tree. Each node has a view, a plain record of how it looks; a frame brings the views of the nodes
 * that changed up to date and then walks over them from the back to the front. Of a branch in which nothing
 * changed it repeats the rectangles of the frame before, and a frame without a change draws nothing.
 */
import type { WebGLRenderer } from "pixi.js";
import { director } from "../director";
import { changed, DRAWN, MOVED, painting, SHADED, SHUFFLED } from "../frame";
import { BLACK, type Color, enclose, type Matrix, rect, WHITE } from "../geometry";
import { guarded } from "../log";
import type { Effect, Node } from "../node";
import { spareTime } from "../spare-time";
import { card } from "../web/picture-files";
import { ClipNode } from "../widgets/clip-node";
import { type Drawn, drawn } from "./drawn";
import { DARK, GRAY, PLAIN, premultiplied, Quads, type Region, SEPIA, WAVE, WOBBLE, withAmount } from "./quads";
import { Sheet } from "./sheet";
import { Surfaces } from "./surfaces";

/** "clear" needs no number of its own: of such a node nothing is drawn. */
const EFFECTS = { "": PLAIN, gray: GRAY, dark: DARK, sepia: withAmount(SEPIA, 10), clear: PLAIN };
const MOVING = { sepia: SEPIA, wave: WAVE, wobble: WOBBLE };
const numberOf = (effect: Effect): number =>
	typeof effect === "string" ? EFFECTS[effect] : withAmount(MOVING[effect.kind], effect.amount);

const IDENTITY: Matrix = { a: 1, b: 0, c: 0, d: 1, tx: 0, ty: 0 };
const OPAQUE_WHITE = premultiplied(WHITE, 1);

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
	own: Drawn[] = [];
	/** `own` is to be asked for again. */
	stale = true;
	children: View[] = [];
	/** How many of the children stand behind what the node draws itself. */
	behind = 0;
	parent: View | null = null;
	/** Since it was last drawn: it has changed in a way that its children feel, or anything in its branch has changed. */
	moved = true;
	touched = true;
	/** The rectangles of its branch in the last frame: how many, and the first, counted from its parent's first. */
	count = 0;
	offset = 0;
	/** Something in its branch cuts off or masks: those rectangles cannot be repeated in one piece. */
	divided = false;
	constructor(readonly node: Node) {}
}

/** What a view hands to its children while they are drawn. */
interface Descent {
	world: Matrix;
	opacity: number;
	moved: boolean;
	/** The first rectangle of its branch, in this frame and in the one before. */
	first: number;
	former: number;
}

function chainInto(world: Matrix, over: Matrix, place: Matrix): void {
	world.a = over.a * place.a + over.c * place.b;
	world.b = over.b * place.a + over.d * place.b;
	world.c = over.a * place.c + over.c * place.d;
	world.d = over.b * place.c + over.d * place.d;
	world.tx = over.a * place.tx + over.c * place.ty + over.tx;
	world.ty = over.b * place.tx + over.d * place.ty + over.ty;
}

function viewOf(node: Node): View {
	node.view ??= new View(node);
	return node.view as View;
}

/** Whether a change of the node can be seen. It can if the node was just hidden: the window still shows it. */
function isSeen(node: Node): boolean {
	for (let one: Node | null = node; one; one = one.parent) if (!one.visible && !viewOf(one).visible) return false;
	// If it was taken off, its parent has changed as well, and stands for it.
	return node.running;
}

export class Painter {
	private readonly quads: Quads;
	private readonly surfaces: Surfaces;
	private shownRoot: Node | null = null;
	private shade = 0;
	/** The whole window. */
	private region: Region = { left: 0, bottom: 0, right: 0, top: 0, depth: 0, mode: "draw", threshold: 0 };
	private readonly toPixels: Matrix = { ...IDENTITY };
	private readonly onPixels: Matrix = { ...IDENTITY };
	private dirty = true;
	/** No rectangle of the last frame is to be repeated. */
	private afresh = true;
	/** Counts the regions that were begun. */
	private regions = 0;
	/** When this frame has to stop making what is seen for the first time, and whether it may stop before it has made anything. */
	private until = Number.POSITIVE_INFINITY;
	private mayStop = false;

	constructor(private readonly renderer: WebGLRenderer) {
		this.quads = new Quads(renderer);
		this.surfaces = new Surfaces(renderer);
		painting.on = true;
		painting.purge = () => this.dropUnusedTextures();
		painting.ahead = (node) => this.drawAhead(node as Node);
		card.takes = (pixel) => {
			// What went wrong before is not the pixel's fault.
			renderer.gl.getError();
			const sheet = new Sheet(renderer, 1, 1);
			sheet.write(pixel, 0, 0, 1, 1);
			sheet.end();
			return renderer.gl.getError() === renderer.gl.NO_ERROR;
		};
		this.surfaces.onArrival = () => {
			this.dirty = true;
		};
	}

	/** After the canvas got another size: so many pixels for a design unit. */
	resize(scale: number): void {
		const { width, height } = this.renderer.canvas;
		this.region = { ...this.region, right: width, top: height };
		if (scale !== this.toPixels.a) this.surfaces.rewrite(scale);
		this.toPixels.a = scale;
		this.toPixels.d = scale;
		this.redraw();
	}

	/** With other letters. */
	rewrite(): void {
		this.surfaces.rewrite(this.toPixels.a);
		this.redraw();
	}

	/** After the graphics card forgot everything. */
	restore(): void {
		this.surfaces.restore();
		this.redraw();
	}

	/** Makes the next frame draw even when no node changed. */
	redraw(): void {
		this.quads.resize(this.region.right, this.region.top);
		this.renew();
		this.afresh = true;
		this.dirty = true;
	}

	/**
	 * Draws the scene, if anything looks different than before. What takes longer than `until` (as `performance.now`
	 * counts) goes on in the next frames, and is shown once it is whole.
	 */
	frame(until = Number.POSITIVE_INFINITY): void {
		// After a frame that was not shown, this one makes at least one new picture, however slow the phone is.
		this.mayStop = !painting.isBehind;
		painting.isBehind = false;
		for (const node of changed as Node[]) {
			this.dirty ||= isSeen(node);
			this.update(node);
		}
		changed.length = 0;
		const root = director.shown;
		const { shade } = director;
		this.afresh ||= root !== this.shownRoot;
		if (root !== this.shownRoot || shade !== this.shade) this.dirty = true;
		if (!root || !this.dirty || this.renderer.context.isLost) return;
		this.shownRoot = root;
		this.shade = shade;
		this.until = until;
		const isLimited = until < Number.POSITIVE_INFINITY;
		this.quads.begin();
		const window = { world: this.toPixels, opacity: 1, moved: this.afresh, first: 0, former: 0 };
		this.draw(viewOf(root), window, this.region);
		painting.isBehind ||= this.surfaces.coming > 0 && isLimited && performance.now() < painting.waitsUntil;
		this.afresh = painting.isBehind;
		this.dirty = painting.isBehind;
		if (painting.isBehind) return;
		if (shade > 0) this.fill(this.region, premultiplied(BLACK, shade));
		this.surfaces.finish();
		this.quads.draw();
		painting.count++;
		if (this.surfaces.crowded) this.dropUnusedTextures();
	}

	/** What was made and is not shown after all is dropped with the next purge. */
	private drawAhead(node: Node): void {
		spareTime.fillFirst(...node.inSight.map((one) => () => void drawn(one, this.surfaces)));
	}

	/** Drops the textures that no node on the scene shows, hidden nodes included. */
	dropUnusedTextures(): void {
		this.forEachDrawn((_view, { from }) => {
			from.life.shown = true;
		});
		this.surfaces.dropUnmarked();
		this.renew();
	}

	/** Views whose textures are gone ask for them again when they are drawn next. */
	private renew(): void {
		this.forEachDrawn((view, { from }) => {
			if (!from.life.gone) return;
			view.stale = true;
			this.afresh = true;
		});
	}

	private forEachDrawn(visit: (view: View, drawn: Drawn) => void): void {
		const walk = (view: View): void => {
			for (const drawn of view.own) visit(view, drawn);
			view.children.forEach(walk);
			for (const spare of view.node.spares) walk(viewOf(spare));
		};
		for (const root of [director.scene, director.leaving]) if (root) walk(viewOf(root));
	}

	private update(node: Node): void {
		const bits = node.changes;
		node.changes = 0;
		const view = viewOf(node);
		view.moved ||= bits !== SHUFFLED;
		view.touched = true;
		for (let above = view.parent; above && !above.touched; above = above.parent) above.touched = true;
		if (bits & MOVED) node.writeMatrix(view.place);
		if (bits & SHADED) {
			view.visible = node.visible;
			view.opacity = node.opacity / 255;
			view.hands = node.cascadeOpacity;
			view.color = node.color;
		}
		if (bits & DRAWN) {
			view.stale = true;
			view.effect = numberOf(node.effect);
			view.clips = node.clips;
			view.mask = node instanceof ClipNode && node.stencil ? node : null;
		}
		if (bits & SHUFFLED) {
			view.children = node.children.map(viewOf);
			for (const child of view.children) child.parent = view;
			const front = node.children.findIndex((child) => child.depth >= 0);
			view.behind = front < 0 ? node.children.length : front;
		}
	}

	private draw(view: View, above: Descent, region: Region): void {
		if (!view.visible || painting.isBehind) return;
		const { quads, regions } = this;
		const first = quads.count;
		const former = above.former + view.offset;
		const moved = above.moved || view.moved;
		view.offset = first - above.first;
		if (!moved && !view.touched && !view.divided) return quads.repeat(former, view.count, region);
		const { world, children, behind } = view;
		if (moved) chainInto(world, above.world, view.place);
		if (view.stale) this.ask(view);
		if (painting.isBehind) return;
		const opacity = above.opacity * view.opacity;
		if (children.length === 0) this.drawOwn(view, opacity, region);
		else {
			const descent = { world, opacity: view.hands ? opacity : 1, moved, first, former };
			this.drawChildren(view, 0, behind, descent, region);
			this.drawOwn(view, opacity, region);
			this.drawChildren(view, behind, children.length, descent, region);
		}
		view.count = quads.count - first;
		view.divided = this.regions !== regions;
		view.moved = false;
		view.touched = false;
	}

	private drawChildren(view: View, from: number, to: number, descent: Descent, region: Region): void {
		if (from === to) return;
		const { children, mask, clips } = view;
		if (clips || mask) this.regions++;
		let inner = clips ? this.clipped(view, region) : region;
		if (inner.left >= inner.right || inner.bottom >= inner.top) return;
		if (mask) inner = this.masked(mask, descent, inner);
		for (let i = from; i < to; i++) {
			const child = children[i] as View;
			if (!mask || child.node !== mask.stencil) this.draw(child, descent, inner);
		}
		for (let { depth } = inner; depth > region.depth; depth--) this.fill({ ...inner, depth, mode: "remove" });
	}

	private ask(view: View): void {
		painting.isBehind = this.mayStop && performance.now() > this.until;
		if (painting.isBehind) return;
		this.mayStop = true;
		view.stale = false;
		view.own = [];
		if (view.node.effect === "clear") return;
		guarded(`the picture of ${view.node.label}`, () => {
			view.own = drawn(view.node, this.surfaces);
		});
	}

	/** What has an effect is drawn from its texture alone: it neither takes a colour nor fades. */
	private drawOwn(view: View, opacity: number, region: Region): void {
		const { own, world, effect } = view;
		const isPlain = effect === PLAIN;
		for (let i = 0; i < own.length; i++) {
			const { from, quads, color, crisp } = own[i] as Drawn;
			const tint = premultiplied(color ?? (isPlain ? view.color : WHITE), isPlain ? opacity : 1);
			if (tint === 0 && region.mode === "draw") continue;
			const at = crisp && world.b === 0 && world.c === 0 ? this.snapped(world, quads) : world;
			this.quads.add(from.surface, quads, at, tint, effect, region);
		}
	}

	/** Moves a drawing by less than a pixel, so that its own pixels fall on those of the window. */
	private snapped(world: Matrix, quads: Float32Array): Matrix {
		const { onPixels } = this;
		const x = world.a * (quads[0] as number) + world.tx;
		const y = world.d * (quads[3] as number) + world.ty;
		onPixels.a = world.a;
		onPixels.d = world.d;
		onPixels.tx = world.tx + Math.round(x) - x;
		onPixels.ty = world.ty + Math.round(y) - y;
		return onPixels;
	}

	/** The part of a region that lies in the node's box. A turned box is marked like a stencil, except within one. */
	private clipped({ node, world }: View, region: Region): Region {
		const { width, height } = node;
		const box = enclose(world, rect(0, 0, width, height));
		const inner = {
			...region,
			left: Math.max(region.left, Math.round(box.x)),
			bottom: Math.max(region.bottom, Math.round(box.y)),
			right: Math.min(region.right, Math.round(box.x + box.width)),
			top: Math.min(region.top, Math.round(box.y + box.height)),
		};
		if ((world.b === 0 && world.c === 0) || region.mode !== "draw") return inner;
		const { surface, uv } = this.surfaces.white();
		const quad = Float32Array.of(0, 0, width, height, ...uv);
		this.quads.add(surface, quad, world, OPAQUE_WHITE, PLAIN, { ...inner, mode: "add" });
		return { ...inner, depth: region.depth + 1 };
	}

	/** Marks where the stencil is, or where it is not, and returns that part of the region. */
	private masked({ stencil, inverted, alphaThreshold }: ClipNode, descent: Descent, region: Region): Region {
		const inner = { ...region, depth: region.depth + 1 };
		const mode = inverted ? "remove" : "add";
		if (inverted) this.fill({ ...region, mode: "add" });
		const outline: Region = { ...(inverted ? inner : region), mode, threshold: alphaThreshold };
		// The stencil may be drawn twice in a frame, for the children behind its owner and for those in front: it is never
		// repeated.
		if (stencil) this.draw(viewOf(stencil), { ...descent, opacity: 1, moved: true }, outline);
		return inner;
	}

	private fill(region: Region, color = OPAQUE_WHITE): void {
		const { left, bottom, right, top } = region;
		const { surface, uv } = this.surfaces.white();
		const box = Float32Array.of(left, bottom, right, top, ...uv);
		this.quads.add(surface, box, IDENTITY, color, PLAIN, region);
	}
}
