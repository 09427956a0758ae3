/** What scripts/bench.ts measures in the browser. Frames are stepped by hand; only the script's own time counts. */
import { director } from "#kit";
import type { Painter } from "#kit/draw/painter";
import { openCanvas } from "#kit/draw/window";
import { loadLetters } from "#kit/web/letters";
import { loadPack } from "#kit/web/pack";
import { byKit, byPixi, type Frame } from "./crowd";
import { wholeFight } from "./fight";
import { lineupTotals } from "./heroes";
import { idleScreen } from "./idle";
import { longList } from "./list";
import type { Measures } from "./measures";
import { openings } from "./openings";
import { recordLoads } from "./record";
import { busyScreens } from "./screens";

const ROUNDS = 12;
const FRAMES = 30;

const nextPicture = (): Promise<number> => new Promise(requestAnimationFrame);

const median = (times: number[]): number => times.sort((a, b) => a - b)[times.length >> 1] as number;

/** Script time per frame over a stretch of frames; the browser's clock is too coarse for a single one. */
async function perFrame(draw: () => void): Promise<number> {
	let sum = 0;
	for (let i = 0; i < FRAMES; i++) {
		await nextPicture();
		const start = performance.now();
		draw();
		sum += performance.now() - start;
	}
	return sum / FRAMES;
}

/** Leaves out the filling of pixels, which would only keep a machine without a graphics card busy. */
function drawNothing(): void {
	for (const canvas of document.querySelectorAll("canvas")) {
		const gl = canvas.getContext("webgl2") as WebGL2RenderingContext;
		gl.enable(gl.RASTERIZER_DISCARD);
	}
}

/** Medians of the kit's and of PixiJS's frames, in turns. */
async function versus(painter: Painter): Promise<{ kit: number; pixi: number }> {
	const kit = byKit(painter);
	const pixi = await byPixi(window.innerWidth / director.width);
	drawNothing();
	const times = { kit: [] as number[], pixi: [] as number[] };
	let time = 0;
	const run = (frame: Frame): Promise<number> =>
		perFrame(() => {
			time += 1 / 60;
			frame(time);
		});
	// For the compiler.
	for (const frame of [kit, pixi, kit, pixi]) await run(frame);
	for (let round = 0; round < ROUNDS; round++) {
		times.kit.push(await run(kit));
		times.pixi.push(await run(pixi));
	}
	return { kit: median(times.kit), pixi: median(times.pixi) };
}

async function scrolled(painter: Painter): Promise<{ cells: number; time: number }> {
	const scroll = longList(painter);
	drawNothing();
	let cells = 0;
	const times: number[] = [];
	for (let round = 0; round < ROUNDS; round++)
		times.push(
			await perFrame(() => {
				cells = scroll();
			}),
		);
	return { cells, time: median(times) };
}

await Promise.all([loadPack("/pack.json"), loadLetters()]);
const painter = await openCanvas(document.body);
const measures: Measures = {
	versus: () => versus(painter),
	scrolled: () => scrolled(painter),
	busy(names) {
		drawNothing();
		return busyScreens(painter, names);
	},
	opened(names) {
		drawNothing();
		return openings(painter, names);
	},
	fought(report) {
		drawNothing();
		return wholeFight(painter, report);
	},
	idle() {
		drawNothing();
		return idleScreen(painter);
	},
	loaded: recordLoads,
	totals: lineupTotals,
};
Object.assign(globalThis, { measures });
