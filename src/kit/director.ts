/**
 * The one clock and the one running scene. A host calls `step` for every frame; tests call it by hand.
 */
import { beforeDraw, painting, ticking } from "./frame";
import { clamp } from "./geometry";
import { guarded } from "./log";
import type { Node, Scene } from "./node";

/** Layouts are drawn for this size; the width always stays, the height follows the window. */
export const DESIGN_WIDTH = 720;
export const DESIGN_HEIGHT = 1280;

const LOWEST = 960;
const TALLEST = 1600;

interface Letter {
	what: string;
	open: () => void;
}

const inbox: Letter[] = [];
let cover = { time: 0, length: 0 };

export const director = {
	width: DESIGN_WIDTH,
	height: DESIGN_HEIGHT,
	/** The height that would fill the window as it is now. Layouts are built for `height`, which follows with `refit`. */
	fullHeight: DESIGN_HEIGHT,
	scene: null as Scene | null,
	/** Speeds up or slows down everything that the clock drives. */
	timeScale: 1,
	/** Seconds since the start, as the clock counts them. */
	now: 0,

	/** The window has this shape now. An app may open the page before it gives it any room. */
	reshape(windowWidth: number, windowHeight: number): void {
		if (windowWidth === 0 || windowHeight === 0) return;
		director.fullHeight = Math.round(clamp((windowHeight / windowWidth) * DESIGN_WIDTH, LOWEST, TALLEST));
	},
	/** Whatever is built from now on fills the window. To be called between two scenes. */
	refit(): void {
		if (director.height === director.fullHeight) return;
		director.height = director.fullHeight;
		painting.fit();
	},

	/**
	 * Another scene runs from now on; the former one leaves, and ends unless someone keeps it. With a fade its picture
	 * stays for the first half of the time, under a rising black; the new one comes out of the black in the second.
	 */
	run(scene: Scene, fade = 0): void {
		const former = director.scene;
		if (former === scene) return;
		if (director.leaving === scene) director.leaving = null;
		director.dismiss();
		scene.width = director.width;
		scene.height = director.height;
		director.scene = scene;
		former?.exit();
		director.leaving = former;
		cover = { time: 0, length: fade };
		if (fade <= 0) director.dismiss();
		scene.enter();
	},

	/** The former scene, while its picture is still seen. It is no longer running. */
	leaving: null as Scene | null,

	/** What the painter shows. */
	get shown(): Scene | null {
		return director.leaving ?? director.scene;
	},

	dismiss(): void {
		const former = director.leaving;
		director.leaving = null;
		former?.remove();
	},

	/** How black the picture is because of a change of scenes, 0 to 1. */
	get shade(): number {
		return cover.time < cover.length ? 1 - Math.abs((cover.time / cover.length) * 2 - 1) : 0;
	},

	/** While scenes change, nobody takes touches. */
	get fading(): boolean {
		return cover.time < cover.length;
	},
	/** What runs is not yet what is seen. */
	get changing(): boolean {
		return director.fading || painting.isBehind;
	},

	/**
	 * The one door for everything from outside (replies, sockets, host calls): it is handled at the start of a frame,
	 * in order of arrival. `what` names it in the log should it fail.
	 */
	post(what: string, open: () => void): void {
		inbox.push({ what, open });
	},

	/**
	 * Opens no second letter after `until`, as `performance.now` counts: a screen's many answers come over several frames.
	 * The first one waits for nothing, or fingers that take all the time would keep every answer away.
	 */
	step(dt: number, until = Number.POSITIVE_INFINITY): void {
		for (let { length } = inbox; length > 0; length--) {
			const { what, open } = inbox.shift() as Letter;
			guarded(what, open);
			if (performance.now() >= until) break;
		}
		const time = dt * director.timeScale;
		director.now += time;
		cover.time += dt;
		if (cover.time * 2 >= cover.length) director.dismiss();
		for (const node of [...ticking]) if (ticking.has(node)) node.tick(time);
		for (const prepare of beforeDraw) prepare();
	},
};

/** Whether a node is on the scene that runs and nothing above it is hidden. */
export function isShown(node: Node): boolean {
	for (let one: Node | null = node; one; one = one.parent) if (!one.visible) return false;
	return node.running;
}
