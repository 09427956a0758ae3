/**
 * Fingers on the window. A touch is offered to the topmost node first; who claims it hears of it until it ends.
 *
 * A node that swallows keeps the touch from everything below it. A list hears of the touches on its own rows all the
 * same, so that a drag that begins on a button scrolls the list; it then takes the touch over, and the button hears
 * "cancelled".
 *
 * The second of two quick taps was meant for what stood there at the first one. It is heard by nobody else: what the first
 * has opened or uncovered keeps it from everything below, and lists may scroll with it.
 */
import { director } from "./director";
import { beforeDraw, painting } from "./frame";
import { inRect, type Point, rect } from "./geometry";
import { guarded } from "./log";
import type { Node } from "./node";

export interface Touch {
	readonly id: number;
	/** In the window. */
	point: Point;
	readonly start: Point;
	/** Where it was at the last event. */
	previous: Point;
}

export interface TouchTarget {
	/** Whether the node wants this touch; only asked inside its box unless `anywhere`. */
	began(touch: Touch): boolean;
	moved?(touch: Touch): void;
	/** Left out by a shield, which does nothing with a tap but keep it. */
	ended?(touch: Touch): void;
	/** Instead of `ended`: another took the touch over, the node left, or the system broke it off. */
	cancelled?(touch: Touch): void;
	/** Keeps a claimed touch from everything below. */
	swallows: boolean;
	/** Part of the node also where it hangs out of the box: the name below a round button. */
	readonly caption?: Node | null;
	/** Also hears of touches outside the node's box. */
	anywhere?: boolean;
	/** Hears of touches that its descendants swallow, and may take them over. */
	scrolls?: boolean;
	/** Below 0 ahead of the whole tree, lowest first; such a target hears of every touch while its node is shown. */
	priority?: number;
}

interface Claim {
	node: Node;
	target: TouchTarget;
	/** A list that the tap was not meant for: it may only scroll. */
	onlyDrags?: boolean;
}

/** A touch that has not ended. */
interface Held {
	touch: Touch;
	by: Claim[];
	/** Whom the tree has offered it to. */
	asked: Set<Node>;
	/** Who has kept it from everything below: perhaps a window that went at the press. */
	owner?: Node;
	/** The number of the last picture that was seen before it. */
	after: number;
	/** Somebody may act on it: it is no drag, has not only stopped a list, and is not for a shield alone. */
	isTap: boolean;
}

const claims = new Map<number, Held>();

/** How many seconds after the one before, and how many units from it, a tap counts as its second. */
const SOON = 0.4;
const NEAR = 40;

/** The last tap on which somebody may have acted. A slow phone is busy with it: its time runs from the next frame on. */
let former: { tap: Held; at: number | null } | null = null;
beforeDraw.push(() => {
	if (former) former.at ??= director.now;
});

/** Whether a tap has opened and uncovered nothing in its place. */
function isAsBefore({ touch, owner, asked }: Held): boolean {
	const top = offered(touch.start).find(({ node }) => node === owner || !asked.has(node));
	return top?.node === owner;
}

/** Whom of those it meets this touch is meant for, if it follows another tap so soon and so near; null is everybody. */
function meantFor({ start: { x, y } }: Touch, met: Claim[]): Set<Node> | null {
	// A fight lets the game's time run faster, not the finger.
	if (!former || director.now - (former.at ?? director.now) >= SOON * director.timeScale) return null;
	const { touch, owner, asked, after } = former.tap;
	if (Math.hypot(x - touch.start.x, y - touch.start.y) > NEAR) return null;
	if (!isAsBefore(former.tap)) return asked;
	// A finger beside it means the neighbour, if that has been there all along.
	const meant = new Set(asked);
	for (const { node } of met) {
		if (node === owner) break;
		if (!isNew(node, after)) meant.add(node);
	}
	return meant;
}

export const touches = {
	began(id: number, x: number, y: number): void {
		// Its last end was never told.
		touches.cancelled(id);
		if (director.fading) return;
		const point = { x, y };
		const touch: Touch = { id, point, start: point, previous: point };
		const held: Held = { touch, by: [], asked: new Set(), after: painting.count, isTap: true };
		claims.set(id, held);

		const met = offered(point);
		const meant = meantFor(touch, met);
		let isMeant = true;
		let swallower: Node | null = null;
		for (const one of met) {
			if (!one.node.running) continue;
			// The finger was meant for what the window still shows.
			if (painting.isBehind && isNew(one.node)) break;
			if (swallower && !(one.target.scrolls && contains(one.node, swallower))) continue;
			// Once it has met something new, it is for nobody below.
			isMeant &&= !meant || meant.has(one.node);
			if (isMeant) held.asked.add(one.node);
			else if (one.target.scrolls) one.onlyDrags = true;
			else {
				swallower = one.node;
				continue;
			}
			let claimed = false;
			guarded(`a touch on ${one.node.label}`, () => {
				claimed = one.target.began(touch);
			});
			if (!claimed) continue;
			held.by.push(one);
			if (one.target.swallows) swallower ??= one.node;
		}
		held.owner = held.by.find(({ target }) => target.swallows)?.node;
		held.isTap &&= held.by.some(({ target, onlyDrags }) => target.ended && !onlyDrags);
	},

	moved(id: number, x: number, y: number): void {
		tell(id, { x, y }, "moved");
	},
	ended(id: number, x: number, y: number): void {
		const held = claims.get(id);
		tell(id, { x, y }, "ended");
		claims.delete(id);
		// Any other begins no new time: whoever goes on tapping is heard in the end.
		if (held?.isTap) former = { tap: held, at: null };
	},
	cancelled(id: number): void {
		const held = claims.get(id);
		if (held) tell(id, held.touch.point, "cancelled");
		claims.delete(id);
	},

	/** Everyone else who claimed the touch hears "cancelled"; from now on it belongs to this target alone. */
	takeOver(touch: Touch, target: TouchTarget): void {
		const held = claims.get(touch.id);
		if (!held) return;
		held.isTap = false;
		const others = held.by.filter((one) => one.target !== target);
		held.by = held.by.filter((one) => one.target === target);
		for (const one of others) guarded(`a touch on ${one.node.label}`, () => one.target.cancelled?.(touch));
	},

	/** Whether the tree would hand a touch at this point to the node. Targets ahead of the tree are not asked. */
	reaches(node: Node, point: Point): boolean {
		const inTree = offered(point).filter((one) => (one.target.priority ?? 0) >= 0);
		return inTree.find((one) => one.node === node || one.target.swallows)?.node === node;
	},

	/** Whether a finger holds the node or something in it. */
	areOn(node: Node): boolean {
		for (const { by } of claims.values()) if (by.some((one) => contains(node, one.node))) return true;
		return false;
	},

	/** A whole tap, for tests and scripts, which mean each of theirs. */
	tap(x: number, y: number): void {
		former = null;
		touches.began(0, x, y);
		touches.ended(0, x, y);
	},
};

function tell(id: number, point: Point, what: "moved" | "ended" | "cancelled"): void {
	const held = claims.get(id);
	if (!held) return;
	held.touch.previous = held.touch.point;
	held.touch.point = point;
	for (const one of [...held.by]) {
		if (!held.by.includes(one)) continue;
		const heard = one.node.running && !(one.onlyDrags && what === "ended") ? what : "cancelled";
		guarded(`a touch on ${one.node.label}`, () => one.target[heard]?.(held.touch));
		if (heard !== what) held.by = held.by.filter((other) => other !== one);
	}
}

/** Everybody who may want a touch here, in the order in which they are asked. */
function offered(point: Point): Claim[] {
	const found: Claim[] = [];
	if (director.scene) collect(director.scene, point, true, found);
	const first = found.filter((one) => (one.target.priority ?? 0) < 0);
	first.sort((one, other) => (one.target.priority ?? 0) - (other.target.priority ?? 0));
	return [...first, ...found.filter((one) => (one.target.priority ?? 0) >= 0)];
}

/** Those in the tree, topmost first. */
function collect(node: Node, point: Point, inside: boolean, found: Claim[]): void {
	if (!node.visible) return;
	const within = inside && (!node.clips || hits(node, point));
	const { children } = node;
	let i = children.length - 1;
	for (; i >= 0 && (children[i] as Node).depth >= 0; i--) collect(children[i] as Node, point, within, found);
	const target = node.touch;
	if (target && ((target.priority ?? 0) < 0 || (inside && (target.anywhere || hits(node, point)))))
		found.push({ node, target });
	for (; i >= 0; i--) collect(children[i] as Node, point, within, found);
}

/** Whether a point of the window lies in a node's box, or on its caption. */
export function hits(node: Node, point: Point): boolean {
	if (inRect(rect(0, 0, node.width, node.height), node.toLocal(point))) return true;
	const caption = node.touch?.caption;
	return Boolean(caption?.visible && hits(caption, point));
}

/** Whether a picture has not shown the node yet, as it stands now: the one in the window, if no other is named. */
function isNew(node: Node, picture = painting.count): boolean {
	for (let one: Node | null = node; one; one = one.parent) if (one.enteredAt >= picture) return true;
	return false;
}

function contains(outer: Node, inner: Node): boolean {
	for (let node: Node | null = inner; node; node = node.parent) if (node === outer) return true;
	return false;
}
