/** Script time per frame on every full screen of the filled account, while its lists scroll. */
import { director, ScrollView } from "#kit";
import type { Painter } from "#kit/draw/painter";
import { playFrame } from "#kit/draw/window";
import type { Busy } from "./measures";

const FRAME = 1 / 60;
/** Frames in which a screen builds itself and hears from the server. */
const SETTLING = 45;
const FRAMES = 60;
const PACE = 20;
/** The hundreds of pop-ups and further samples would take ten minutes. */
const FULL_SCREEN = /^[A-Z_]+$/;

/** Down and up again, the way a thumb goes through a list. */
function scroll(list: ScrollView, frame: number): void {
	const way = frame < FRAMES / 2 ? PACE : -PACE;
	const { x, y } = list.offset;
	list.offset = list.within(list.direction === "horizontal" ? { x: x - way, y } : { x, y: y + way });
}

export async function busyScreens(painter: Painter, names: readonly string[] = []): Promise<Busy[]> {
	const game = await import("../shot/game");
	const rest = async (): Promise<void> => {
		for (let i = 0; i < SETTLING; i++) {
			await new Promise(requestAnimationFrame);
			playFrame(painter, FRAME);
		}
	};
	const busy: Busy[] = [];
	await game.logIn("filled", rest);
	for (const name of game.names().filter((one) => (names.length > 0 ? names.includes(one) : FULL_SCREEN.test(one)))) {
		game.open(name);
		await rest();
		const moving = (director.scene?.tree ?? []).filter((node) => node instanceof ScrollView);
		const times: number[] = [];
		for (let i = 0; i < FRAMES; i++) {
			await new Promise(requestAnimationFrame);
			const start = performance.now();
			for (const list of moving) scroll(list, i);
			playFrame(painter, FRAME);
			times.push(performance.now() - start);
		}
		times.sort((a, b) => a - b);
		busy.push({ name, usual: times[FRAMES * 0.5] as number, slow: times[FRAMES * 0.9] as number });
	}
	return busy.sort((a, b) => b.slow - a.slow);
}
