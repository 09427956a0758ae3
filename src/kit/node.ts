import type { Action, Step } from "./actions";
import { ALL_CHANGED, changed, DRAWN, MOVED, painting, SHADED, SHUFFLED, ticking } from "./frame";
import {
	apply,
	type Color,
	chain,
	enclose,
	invert,
	type Matrix,
	type Point,
	type Rect,
	rect,
	type Size,
	WHITE,
} from "./geometry";
import { guarded, log } from "./log";
import type { Paint } from "./paint";
import type { TouchTarget } from "./touch";

interface Schedule {
	run: (dt: number) => void;
	/** Seconds between two calls; 0 is every frame. */
	interval: number;
	/** Seconds until the next call. */
	wait: number;
	left: number;
	over: boolean;
}

interface Running {
	action: Action;
	tag: number;
	time: number;
	step: Step | null;
	over: boolean;
}

/** How a node is drawn besides plainly. */
export type Effect = "" | "gray" | "dark" | "sepia" | "clear" | MovingEffect;

/** Set anew in every frame. `amount` is the strength of sepia, 0 to 10, or the angle of the others, 0 to 2 pi. */
export interface MovingEffect {
	kind: "sepia" | "wave" | "wobble";
	amount: number;
}

let arrivals = 0;
const NONE: readonly Node[] = [];

const DEGREE = Math.PI / 180;

/** Seconds that add up to a whole may miss it by this much. */
const ROUNDING = 1e-9;

/**
 * One thing in the picture: a box with children. A child's position is measured from the lower left corner of its
 * parent's box; its own anchor says which of its points stands there.
 */
export class Node {
	/** Bits of frame.ts, for the painter. */
	changes = 0;
	/** What the painter keeps for this node. */
	view: unknown = null;

	readonly children: Node[] = [];
	parent: Node | null = null;
	/** On the running scene. */
	running = false;
	/** The number of the last picture that was seen before it came there, or was shown again. */
	enteredAt = 0;
	/** False once destroyed: see `isValid`. */
	alive = true;
	/** Taken off, alone or with its parent, it only pauses, and goes on when it is put back. Any other node ends. */
	retained = false;
	name = "";
	tag = -1;
	/** Free for whoever owns the node. */
	data: unknown = undefined;
	/** Takes part in touches when set. */
	touch: TouchTarget | null = null;

	private _x = 0;
	private _y = 0;
	private _anchorX = 0;
	private _anchorY = 0;
	private _width = 0;
	private _height = 0;
	private _scaleX = 1;
	private _scaleY = 1;
	private _rotation = 0;
	private _skewX = 0;
	private _skewY = 0;
	private _depth = 0;
	private _visible = true;
	private _opacity = 255;
	private _cascadeOpacity = false;
	private _color: Color = WHITE;
	private _effect: Effect = "";
	private _clips = false;
	/** Order of adding, among siblings of one depth. */
	arrival = 0;
	private schedules: Schedule[] = [];
	private actions: Running[] = [];
	private _updating = false;
	private leaving = false;

	// ---- place and shape

	get x(): number {
		return this._x;
	}
	set x(value: number) {
		if (value === this._x) return;
		this._x = value;
		this.change(MOVED);
	}
	get y(): number {
		return this._y;
	}
	set y(value: number) {
		if (value === this._y) return;
		this._y = value;
		this.change(MOVED);
	}
	get position(): Point {
		return { x: this._x, y: this._y };
	}
	set position(value: Point) {
		this.x = value.x;
		this.y = value.y;
	}
	get anchorX(): number {
		return this._anchorX;
	}
	set anchorX(value: number) {
		this._anchorX = value;
		this.change(MOVED);
	}
	get anchorY(): number {
		return this._anchorY;
	}
	set anchorY(value: number) {
		this._anchorY = value;
		this.change(MOVED);
	}
	get anchor(): Point {
		return { x: this._anchorX, y: this._anchorY };
	}
	set anchor(value: Point) {
		this.anchorX = value.x;
		this.anchorY = value.y;
	}
	get width(): number {
		return this._width;
	}
	set width(value: number) {
		if (value === this._width) return;
		this._width = value;
		this.change(MOVED | DRAWN);
		this.reshaped();
	}
	get height(): number {
		return this._height;
	}
	set height(value: number) {
		if (value === this._height) return;
		this._height = value;
		this.change(MOVED | DRAWN);
		this.reshaped();
	}
	get size(): Size {
		return { width: this._width, height: this._height };
	}
	set size({ width, height }: Size) {
		if (width === this._width && height === this._height) return;
		this._width = width;
		this._height = height;
		this.change(MOVED | DRAWN);
		this.reshaped();
	}
	get scaleX(): number {
		return this._scaleX;
	}
	set scaleX(value: number) {
		if (value === this._scaleX) return;
		this._scaleX = value;
		this.change(MOVED);
	}
	get scaleY(): number {
		return this._scaleY;
	}
	set scaleY(value: number) {
		if (value === this._scaleY) return;
		this._scaleY = value;
		this.change(MOVED);
	}
	/** Both ways at once; reads the horizontal one. */
	get scale(): number {
		return this._scaleX;
	}
	set scale(value: number) {
		this.scaleX = value;
		this.scaleY = value;
	}
	/** Degrees, clockwise. */
	get rotation(): number {
		return this._rotation;
	}
	set rotation(value: number) {
		if (value === this._rotation) return;
		this._rotation = value;
		this.change(MOVED);
	}
	get skewX(): number {
		return this._skewX;
	}
	set skewX(value: number) {
		if (value === this._skewX) return;
		this._skewX = value;
		this.change(MOVED);
	}
	get skewY(): number {
		return this._skewY;
	}
	set skewY(value: number) {
		if (value === this._skewY) return;
		this._skewY = value;
		this.change(MOVED);
	}

	// ---- look

	/** Siblings are drawn by depth, then by order of adding; below 0 behind what the parent itself draws. */
	get depth(): number {
		return this._depth;
	}
	set depth(value: number) {
		if (value === this._depth) return;
		this._depth = value;
		this.parent?.arrange();
	}
	get visible(): boolean {
		return this._visible;
	}
	set visible(value: boolean) {
		if (value === this._visible) return;
		this._visible = value;
		if (value) this.enteredAt = painting.count;
		this.change(SHADED);
		this.reshaped();
	}
	/** 0 to 255. */
	get opacity(): number {
		return this._opacity;
	}
	set opacity(value: number) {
		if (value === this._opacity) return;
		this._opacity = value;
		this.shade();
	}
	/** Whether the children fade with this node. */
	get cascadeOpacity(): boolean {
		return this._cascadeOpacity;
	}
	set cascadeOpacity(value: boolean) {
		this._cascadeOpacity = value;
		this.shade();
	}
	/** What is really seen of this node, 0 to 1, after all that its parents hand down. */
	get shownOpacity(): number {
		const own = this._opacity / 255;
		return this.parent?._cascadeOpacity ? own * this.parent.shownOpacity : own;
	}
	get color(): Color {
		return this._color;
	}
	set color(value: Color) {
		if (value === this._color) return;
		this._color = value;
		this.change(SHADED);
	}
	get effect(): Effect {
		return this._effect;
	}
	set effect(value: Effect) {
		if (value === this._effect) return;
		this._effect = value;
		this.change(DRAWN);
	}
	/** Whether children are cut off, for the eye and for touches, at this node's box. */
	get clips(): boolean {
		return this._clips;
	}
	set clips(value: boolean) {
		if (value === this._clips) return;
		this._clips = value;
		this.change(DRAWN);
	}

	/** What the node draws itself, below its children; null is nothing. */
	paint(): Paint | null {
		return null;
	}

	private shade(): void {
		this.change(SHADED);
		if (this._cascadeOpacity) for (const child of this.children) child.shade();
	}

	/** Tells the painter, once per frame and only while someone paints. */
	protected change(bits: number): void {
		if (this.changes === 0 && painting.on && this.running) changed.push(this);
		this.changes |= bits;
	}

	/** After the node began to take more or less room: another size, shown or hidden. */
	protected reshaped(): void {}

	// ---- family

	/** A node that has a parent moves here with all that it is doing. */
	addChild<T extends Node>(child: T, depth = child.depth, tag = child.tag): T {
		if (!child.alive) log.error(`${child.label} is put into ${this.label}`, new Error("it has ended: not retained"));
		child.detach();
		child.parent = this;
		child._depth = depth;
		child.tag = tag;
		child.arrival = ++arrivals;
		this.children.push(child);
		this.arrange();
		if (this.running) child.enter();
		return child;
	}

	private arrange(): void {
		const list = this.children;
		for (let i = 1; i < list.length; i++) {
			const child = list[i] as Node;
			let at = i;
			while (at > 0 && behind(child, list[at - 1] as Node)) {
				list[at] = list[at - 1] as Node;
				at--;
			}
			list[at] = child;
		}
		this.change(SHUFFLED);
	}

	private detach(): void {
		if (this.parent && this.running) this.exit();
		const parent = this.parent;
		if (!parent) return;
		parent.children.splice(parent.children.indexOf(this), 1);
		parent.change(SHUFFLED);
		this.parent = null;
	}

	/** Takes the node off. It ends, unless it is `retained`. */
	remove(): void {
		if (this.retained) this.detach();
		else this.destroy();
	}

	removeChildren(): void {
		for (const child of [...this.children]) child.remove();
	}

	/** Ends even a retained node; for its owner. */
	destroy(): void {
		this.detach();
		this.end();
	}

	/** What ends with it stays in it: a layout's template that was taken off can still be copied. */
	private end(): void {
		if (!this.alive) return;
		this.alive = false;
		for (const child of [...this.children]) {
			if (child.retained) child.detach();
			else child.end();
		}
		for (const one of this.schedules) one.over = true;
		this.schedules = [];
		this.stopActions();
		guarded(`the end of ${this.label}`, () => this.onDestroy());
	}

	/** The direct child with this tag. */
	byTag(tag: number): Node | null {
		return this.children.find((child) => child.tag === tag) ?? null;
	}

	/** The first node of this name in the whole subtree, nearest first. */
	byName(name: string): Node | null {
		let level: Node[] = this.children;
		while (level.length > 0) {
			const found = level.find((node) => node.name === name);
			if (found) return found;
			level = level.flatMap((node) => node.children);
		}
		return null;
	}

	/** This node and all below it, each before its children. */
	get tree(): Node[] {
		return [this, ...this.children.flatMap((child) => child.tree)];
	}
	/** The same without what is hidden. */
	get inSight(): Node[] {
		return this.visible ? [this, ...this.children.flatMap((child) => child.inSight)] : [];
	}

	/** Nodes that take turns with its children, as a bone's displays do: their textures are kept while it is there. */
	get spares(): readonly Node[] {
		return NONE;
	}

	/** For the log. */
	get label(): string {
		return this.name ? `${this.constructor.name} "${this.name}"` : this.constructor.name;
	}

	// ---- life on the scene

	/** Called by the parent or the director; the children enter first. */
	enter(): void {
		this.running = true;
		this.enteredAt = painting.count;
		this.changes = 0;
		this.change(ALL_CHANGED);
		this.wake();
		for (const child of [...this.children]) if (!child.running && child.parent === this) child.enter();
		guarded(`entering ${this.label}`, () => this.onEnter());
	}

	exit(): void {
		// What it does on leaving may take it off.
		if (this.leaving) return;
		this.leaving = true;
		guarded(`leaving ${this.label}`, () => this.onExit());
		this.leaving = false;
		this.running = false;
		ticking.delete(this);
		for (const child of [...this.children]) if (child.running) child.exit();
	}

	/** The node is now on the running scene. */
	protected onEnter(): void {}
	/** The node is about to leave the running scene. */
	protected onExit(): void {}
	protected onDestroy(): void {}
	/** Every frame, while `updating`. */
	protected update(_dt: number): void {}

	get updating(): boolean {
		return this._updating;
	}
	set updating(value: boolean) {
		this._updating = value;
		this.wake();
	}

	/** Calls `run` every `interval` seconds (0: every frame), `times` times, first after `delay`. */
	schedule(run: (dt: number) => void, interval = 0, times = Number.POSITIVE_INFINITY, delay = interval): void {
		this.unschedule(run);
		this.schedules.push({ run, interval, wait: delay, left: times, over: false });
		this.wake();
	}
	scheduleOnce(run: () => void, delay = 0): void {
		this.schedule(run, 0, 1, delay);
	}
	unschedule(run: (dt: number) => void): void {
		for (const one of this.schedules) one.over ||= one.run === run;
		this.schedules = this.schedules.filter((one) => !one.over);
	}

	/** Starts an action; it begins with the next frame that finds the node on the running scene. */
	run(action: Action, tag = -1): void {
		this.actions.push({ action, tag, time: 0, step: null, over: false });
		this.wake();
	}
	/** Without a tag: all of them. */
	stopActions(tag?: number): void {
		for (const one of this.actions) one.over ||= tag === undefined || one.tag === tag;
		this.actions = this.actions.filter((one) => !one.over);
	}
	/** Whether an action with this tag is still going on. */
	acts(tag: number): boolean {
		return this.actions.some((one) => one.tag === tag);
	}
	/** How many actions and schedules are still to do something. */
	get busy(): number {
		return this.actions.length + this.schedules.length;
	}

	private wake(): void {
		if (this.running && (this._updating || this.busy > 0)) ticking.add(this);
	}

	/** One frame; called by the director. What is added meanwhile begins with the next one. */
	tick(dt: number): void {
		// As `guarded`, without making its words for every node in every frame.
		try {
			if (this._updating) this.update(dt);
		} catch (cause) {
			log.error(`updating ${this.label}`, cause);
		}
		const { schedules, actions } = this;
		for (let i = 0, count = schedules.length; i < count && this.running; i++)
			this.tickSchedule(schedules[i] as Schedule, dt);
		for (let i = 0, count = actions.length; i < count && this.running; i++) this.tickAction(actions[i] as Running, dt);
		if (!this._updating && this.busy === 0) ticking.delete(this);
	}

	private tickSchedule(one: Schedule, dt: number): void {
		one.wait -= dt;
		// A tick shorter than the frame comes due several times in it.
		while (one.wait <= ROUNDING && !one.over && this.running) {
			one.left--;
			if (one.left === 0) this.unschedule(one.run);
			guarded(`a timer of ${this.label}`, () => one.run(one.interval || dt));
			if (one.interval === 0) {
				one.wait = 0;
				return;
			}
			one.wait += one.interval;
		}
	}

	private tickAction(one: Running, dt: number): void {
		if (one.over) return;
		one.time += dt;
		const { duration } = one.action;
		const over = one.time >= duration - ROUNDING;
		if (over) this.drop(one);
		try {
			one.step ??= one.action.begin(this);
			one.step(over ? duration : one.time);
		} catch (cause) {
			log.error(`an action of ${this.label}`, cause);
			this.drop(one);
		}
	}

	private drop(one: Running): void {
		one.over = true;
		this.actions = this.actions.filter((other) => other !== one);
	}

	// ---- between boxes

	/** From this node's box to its parent's. */
	get matrix(): Matrix {
		return this.writeMatrix({ a: 1, b: 0, c: 0, d: 1, tx: 0, ty: 0 });
	}
	/** The same into a record that is there already: a painter asks for thousands in every frame. */
	writeMatrix(to: Matrix): Matrix {
		const ax = this._anchorX * this._width;
		const ay = this._anchorY * this._height;
		const across = this._rotation + this._skewY;
		const up = this._rotation + this._skewX;
		to.a = this._scaleX;
		to.b = 0;
		to.c = 0;
		to.d = this._scaleY;
		// Sines are slow. Most nodes stand upright, and few of the others lean.
		if (across !== 0 || up !== 0) {
			const cosine = Math.cos(across * DEGREE);
			const sine = Math.sin(across * DEGREE);
			to.a *= cosine;
			to.b = -sine * this._scaleX;
			to.c = (up === across ? sine : Math.sin(up * DEGREE)) * this._scaleY;
			to.d *= up === across ? cosine : Math.cos(up * DEGREE);
		}
		to.tx = this._x - to.a * ax - to.c * ay;
		to.ty = this._y - to.b * ax - to.d * ay;
		return to;
	}
	/** From this node's box to the window. */
	get worldMatrix(): Matrix {
		return this.parent ? chain(this.parent.worldMatrix, this.matrix) : this.matrix;
	}
	toWorld(point: Point): Point {
		return apply(this.worldMatrix, point.x, point.y);
	}
	toLocal(point: Point): Point {
		return apply(invert(this.worldMatrix), point.x, point.y);
	}
	/** The upright rectangle in the window that encloses this node's box. */
	get worldRect(): Rect {
		return enclose(this.worldMatrix, rect(0, 0, this._width, this._height));
	}

	// ---- copies

	/** A copy of the node and all its children, off any scene, without actions, schedules and touch handlers. */
	clone(): this {
		const twin = new (this.constructor as new () => this)();
		twin.copy(this);
		for (const child of this.children) twin.addChild(child.clone());
		return twin;
	}

	/** Takes over what the other one looks like. Widgets add their own fields. */
	protected copy(other: this): void {
		this.name = other.name;
		this.tag = other.tag;
		this.data = other.data;
		this._x = other._x;
		this._y = other._y;
		this._anchorX = other._anchorX;
		this._anchorY = other._anchorY;
		this._width = other._width;
		this._height = other._height;
		this._scaleX = other._scaleX;
		this._scaleY = other._scaleY;
		this._rotation = other._rotation;
		this._skewX = other._skewX;
		this._skewY = other._skewY;
		this._depth = other._depth;
		this._visible = other._visible;
		this._opacity = other._opacity;
		this._cascadeOpacity = other._cascadeOpacity;
		this._color = other._color;
		this._effect = other._effect;
		this._clips = other._clips;
	}
}

const behind = (one: Node, other: Node): boolean =>
	one.depth < other.depth || (one.depth === other.depth && one.arrival < other.arrival);

/** Whether something still refers to a node that lives. */
export const isValid = (node: Node | null | undefined): node is Node => node?.alive === true;

/** A root that can run. Unless it is retained, it ends when another one runs. */
export class Scene extends Node {}

/** Thrown when a layout lacks what the code asks for. */
export class MissingWidget extends Error {}

/** The widget of this name and kind; a wrong name or kind is a mistake in the layout or the code, told at once. */
export function find<T extends Node>(root: Node, name: string, type: new (...args: never[]) => T): T {
	const found = root.name === name ? root : root.byName(name);
	if (found instanceof type) return found;
	const where = layoutOf(root);
	throw new MissingWidget(
		found
			? `"${name}" in ${where} is a ${found.constructor.name}, not a ${type.name}`
			: `${where} has no widget "${name}" (${type.name})`,
	);
}

const layouts = new WeakMap<Node, string>();
/** Remembers which file a tree came from, for messages. */
export const markLayout = (root: Node, file: string): void => void layouts.set(root, file);
function layoutOf(root: Node): string {
	for (let node: Node | null = root; node; node = node.parent) {
		const file = layouts.get(node);
		if (file) return file;
	}
	return root.label;
}
