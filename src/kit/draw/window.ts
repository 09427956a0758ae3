/** Puts the kit on a canvas that fills the window: frames, fingers, letters. */
import { autoDetectRenderer } from "pixi.js";
import { director } from "../director";
import { type Font, fonts } from "../fonts";
import { touches } from "../touch";
import { cssFont } from "./canvas";
import { Painter } from "./painter";

/** A frame after a pause does not try to make up for all of it. */
const LONGEST_FRAME = 0.1;

export async function openWindow(home: HTMLElement): Promise<Painter> {
	director.fit(window.innerWidth, window.innerHeight);
	const pen = document.createElement("canvas").getContext("2d") as CanvasRenderingContext2D;
	fonts.width = (text: string, font: Font) => {
		pen.font = cssFont(font);
		return pen.measureText(text).width;
	};

	const renderer = await autoDetectRenderer({
		preference: "webgl",
		width: director.width,
		height: director.height,
		backgroundColor: 0x150d09,
		antialias: true,
		resolution: 1,
	});
	const canvas = renderer.canvas as HTMLCanvasElement;
	home.append(canvas);

	let scale = 1;
	const fit = (): void => {
		scale = Math.min(window.innerWidth / director.width, window.innerHeight / director.height);
		renderer.resize(director.width, director.height, scale * window.devicePixelRatio);
		canvas.style.width = `${director.width * scale}px`;
		canvas.style.height = `${director.height * scale}px`;
	};
	fit();
	window.addEventListener("resize", fit);

	const at = (event: PointerEvent): [number, number] => {
		const box = canvas.getBoundingClientRect();
		return [(event.clientX - box.left) / scale, director.height - (event.clientY - box.top) / scale];
	};
	canvas.addEventListener("pointerdown", (event) => {
		canvas.setPointerCapture(event.pointerId);
		touches.began(event.pointerId, ...at(event));
	});
	canvas.addEventListener("pointermove", (event) => touches.moved(event.pointerId, ...at(event)));
	canvas.addEventListener("pointerup", (event) => touches.ended(event.pointerId, ...at(event)));
	canvas.addEventListener("pointercancel", (event) => touches.cancelled(event.pointerId));

	const painter = new Painter(renderer);
	let last = performance.now();
	const frame = (now: number): void => {
		director.step(Math.min((now - last) / 1000, LONGEST_FRAME));
		last = now;
		painter.frame();
		requestAnimationFrame(frame);
	};
	requestAnimationFrame(frame);
	return painter;
}
