/** Puts the kit on a canvas that fills the window: frames, fingers, letters. */

import { Ticker, WebGLRenderer } from "pixi.js";
import { director } from "../director";
import { type Font, fonts } from "../fonts";
import { painting } from "../frame";
import { clamp } from "../geometry";
import { spareTime } from "../spare-time";
import { touches } from "../touch";
import { reloadIfReachable } from "../web/page";
import { loadFlex } from "../widgets/flex";
import { cssFont } from "./canvas";
import { Painter } from "./painter";

/** A frame after a pause does not try to make up for all of it. */
const LONGEST_FRAME = 0.1;
const LONGEST_START = 1;
/** Milliseconds that the browser gets to bring back a lost graphics context. */
const PATIENCE = 3000;
/** Milliseconds after which a frame leaves further new pictures to the next one. */
const LONG = 40;
/** The same for the first picture of all: there is none before it that could stay in the window meanwhile. */
const FIRST = 2000;
/** After so many frames in a row that were not shown, one takes all the time it needs: a busy phone gets there, too. */
const MOST_LEFT = 60;
/** A frame that took less does some of the work that can wait. */
const SHORT = 6;
/** Pixels that are seen below the field in which somebody types. */
const BELOW = 8;
/** Words whose widths are known. */
const REMEMBERED = 4000;
/** The button that touches, by its number, and by its bit among all that are pressed. */
const MAIN = 0;
const MAIN_BIT = 1;

export async function openWindow(home: HTMLElement): Promise<void> {
	runFrames(await openCanvas(home));
}

/** The window without its clock, for whoever steps the frames by hand. */
export async function openCanvas(home: HTMLElement): Promise<Painter> {
	director.reshape(window.innerWidth, window.innerHeight);
	director.refit();
	const forgetWidths = measureLetters();
	const flex = loadFlex();
	const renderer = new WebGLRenderer();
	try {
		await renderer.init({
			antialias: true,
			gcActive: false,
			// PixiJS would fetch its extensions now. None is used, and its event system would keep a record of every tap.
			skipExtensionImports: true,
			// A canvas that changes its size later is made twice.
			...{ width: director.width, height: director.height, resolution: sharpness() },
		});
		if (renderer.context.webGLVersion < 2) throw new Error("There is no WebGL 2");
	} catch (cause) {
		showNotice(home, "This browser shows no graphics (WebGL). Another browser, or an update, will.");
		throw cause;
	}
	await flex;
	// Its own clock would wake the page in every frame, for nothing.
	Ticker.system.stop();
	const { canvas } = renderer;
	home.append(canvas);
	const painter = new Painter(renderer);
	const fit = (): void => {
		// A phone's keyboard takes room from the window, not from the game.
		if (document.activeElement?.matches("input, textarea")) return;
		director.reshape(window.innerWidth, window.innerHeight);
		const { width, height } = director;
		lift(canvas, 0);
		const pixels = sharpness();
		const scale = pixels / window.devicePixelRatio;
		renderer.resize(width, height, pixels);
		canvas.style.width = `${width * scale}px`;
		canvas.style.height = `${height * scale}px`;
		painter.resize(pixels);
	};
	fit();
	painting.fit = fit;
	fonts.renew = () => {
		forgetWidths();
		painter.rewrite();
	};
	window.addEventListener("resize", fit);
	// Some phones forget the picture of a page that was in the background.
	document.addEventListener("visibilitychange", () => painter.redraw());
	watchContext(home, canvas, painter);
	watchFingers(canvas);
	return painter;
}

/** How far the canvas stands above its place. */
let lifted = 0;

function lift(canvas: HTMLCanvasElement, by: number): void {
	lifted = by;
	canvas.style.transform = by ? `translateY(${-by}px)` : "";
}

/**
 * Some phones make the page lower when their keyboard comes: then the canvas moves up until the field stands in the middle,
 * so that the next one can be reached, too. Most move the view by themselves: then only what the field lacks is added, and
 * nothing moves twice. Says how far the field has moved along.
 */
export function keepInSight(canvas: HTMLCanvasElement, top: number, bottom: number): number {
	const { clientHeight: page } = document.documentElement;
	const view = window.visualViewport ?? { offsetTop: 0, height: page, scale: 1 };
	// Whoever has magnified the page moves it himself.
	if (view.scale > 1) return 0;
	const former = lifted;
	const below = canvas.getBoundingClientRect().bottom + former - page;
	const isLower = below > BELOW;
	const lacks = isLower ? (top + bottom - page) / 2 : bottom + BELOW - view.offsetTop - view.height;
	const by = clamp(former + Math.min(lacks, top - view.offsetTop), 0, isLower ? below : Number.POSITIVE_INFINITY);
	if (by !== former) lift(canvas, by);
	return by - former;
}

/** Pixels for a design unit. */
const sharpness = (): number =>
	Math.min(window.innerWidth / director.width, window.innerHeight / director.height) * window.devicePixelRatio;

/** Gives what forgets the widths that are known. */
function measureLetters(): () => void {
	const pen = document.createElement("canvas").getContext("2d") as CanvasRenderingContext2D;
	let last = "";
	const measure = (text: string, css: string): number => {
		// Browsers read the whole description again, even when it is the same.
		if (css !== last) pen.font = css;
		last = css;
		return pen.measureText(text).width;
	};
	// A layout asks for the same words again and again while it is solved.
	const known = new Map<string, number>();
	fonts.width = (text: string, font: Font) => {
		const css = cssFont(font);
		const key = css + text;
		let width = known.get(key);
		if (width === undefined) {
			width = measure(text, css);
			if (known.size === REMEMBERED) known.clear();
			known.set(key, width);
		}
		return width;
	};
	return () => {
		known.clear();
		last = "";
	};
}

/** How many frames in a row were not shown, as something in them was still to be made or fetched. */
let left = 0;
/** Milliseconds that fingers have taken since the last frame. */
let taken = 0;

/** Does what a finger asks for, and counts it as part of the next frame: the player waits for both together. */
export function obey(act: () => void): void {
	const start = performance.now();
	act();
	taken += performance.now() - start;
}

/** One frame of the game. Until a new picture is seen its time stands still, but what the server says is heard. */
export function playFrame(painter: Painter, dt: number): void {
	// After a frame that was not shown, this one has all its time, however much fingers have taken.
	const start = performance.now() - (left === 0 ? taken : 0);
	taken = 0;
	director.step(painting.isBehind ? 0 : dt, start + LONG / 2);
	const time = painting.count === 0 ? FIRST : LONG;
	painter.frame(left < MOST_LEFT ? start + time : undefined);
	left = painting.isBehind ? left + 1 : 0;
	if (left === 0) spareTime.use(start + SHORT);
}

function runFrames(painter: Painter): void {
	let last = performance.now();
	const frame = (now: number): void => {
		requestAnimationFrame(frame);
		// The game goes on by all the time that its first picture has taken, up to a second.
		const longest = painting.count > 1 ? LONGEST_FRAME : LONGEST_START;
		// The first frame may have begun before the window was ready.
		playFrame(painter, clamp((now - last) / 1000, 0, longest));
		last = now;
	};
	requestAnimationFrame(frame);
}

function watchFingers(canvas: HTMLCanvasElement): void {
	/** Where the canvas was as each finger came down: it moves beneath one that sends a phone's keyboard away. */
	const boxes = new Map<number, DOMRect>();
	const at = ({ pointerId, clientX, clientY }: PointerEvent): [number, number] => {
		const box = boxes.get(pointerId) ?? canvas.getBoundingClientRect();
		const scale = box.width / director.width;
		return [(clientX - box.left) / scale, director.height - (clientY - box.top) / scale];
	};
	/** The one that has pressed. Browsers tell the end of every finger and pen, but not always that of a mouse's button. */
	let mouse = -1;
	canvas.addEventListener("pointerdown", (event) => {
		if (event.button !== MAIN) return;
		if (event.pointerType === "mouse") mouse = event.pointerId;
		canvas.setPointerCapture(event.pointerId);
		boxes.set(event.pointerId, canvas.getBoundingClientRect());
		obey(() => touches.began(event.pointerId, ...at(event)));
	});
	const ended = (event: PointerEvent): void => obey(() => touches.ended(event.pointerId, ...at(event)));
	const cancelled = (id: number): void => obey(() => touches.cancelled(id));
	canvas.addEventListener("pointermove", (event) => {
		if (event.pointerType !== "mouse" || event.buttons & MAIN_BIT)
			obey(() => touches.moved(event.pointerId, ...at(event)));
		// While another button stays pressed, a release is told as a move.
		else if (event.button === MAIN && event.buttons) ended(event);
		else cancelled(event.pointerId);
	});
	canvas.addEventListener("pointerup", ended);
	canvas.addEventListener("pointercancel", (event) => cancelled(event.pointerId));
	canvas.addEventListener("lostpointercapture", (event) => boxes.delete(event.pointerId));
	// What is let go elsewhere is never told. A lost end is no tap. Phones may take the focus from the window as their
	// keyboard goes, under the very finger that sends it away.
	window.addEventListener("blur", () => cancelled(mouse));
	document.addEventListener("visibilitychange", () => [...boxes.keys()].forEach(cancelled));
	canvas.addEventListener("contextmenu", (event) => event.preventDefault());
}

/** Phones take the graphics card from pages in the background. Mostly they give it back; else only a reload helps. */
function watchContext(home: HTMLElement, canvas: HTMLCanvasElement, painter: Painter): void {
	let notice: HTMLElement | null = null;
	let waiting = 0;
	canvas.addEventListener("webglcontextlost", () => {
		waiting = window.setTimeout(() => {
			notice = showNotice(home, "The graphics were interrupted. Tap to load the game again.");
			notice.addEventListener("click", () => reloadIfReachable());
		}, PATIENCE);
	});
	canvas.addEventListener("webglcontextrestored", () => {
		clearTimeout(waiting);
		notice?.remove();
		painter.restore();
	});
}

function showNotice(home: HTMLElement, words: string): HTMLElement {
	const notice = document.createElement("p");
	notice.textContent = words;
	notice.style.cssText =
		"position:fixed;inset:0;margin:0;padding:15vw;display:grid;place-items:center;text-align:center;" +
		"background:#150d09ee;color:#f3e6c8;font:24px sans-serif";
	home.append(notice);
	return notice;
}
