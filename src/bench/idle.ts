/** Script time per frame of the idle screen, on the filled account. */
import { painting } from "#kit";
import type { Painter } from "#kit/draw/painter";
import { playFrame } from "#kit/draw/window";
import type { Busy, Measures } from "./measures";

const FRAME = 1 / 60;
/** Seconds: until a screen has settled, until the sample's fight has begun, and of each measure. */
const SETTLING = 2;
const WARNING = 6;
const MEASURED = 8;

export async function idleScreen(painter: Painter): ReturnType<Measures["idle"]> {
	const game = await import("../shot/game");
	const { SceneManager } = await import("#ui/framework/scene-manager");
	const { NOTHING } = await import("#ui/exhibits");

	async function play(seconds: number, name = ""): Promise<Busy> {
		const times: number[] = [];
		while (times.length < seconds / FRAME) {
			await new Promise(requestAnimationFrame);
			const start = performance.now();
			playFrame(painter, FRAME);
			times.push(performance.now() - start);
		}
		times.sort((a, b) => a - b);
		const at = (part: number): number => times[Math.floor(times.length * part)] as number;
		return { name, usual: at(0.5), slow: at(0.9) };
	}

	await game.logIn("filled", () => play(SETTLING));
	// First, before the road's own first fight comes. The snow has the most in the air.
	game.open("FUBEN:snow");
	await play(SETTLING);
	const patrol = await play(MEASURED, "on patrol");
	game.open("FUBEN:fight");
	await play(WARNING);
	const fight = await play(MEASURED, "in a fight of twelve");

	SceneManager.showLayer(NOTHING);
	await play(SETTLING);
	const before = painting.count;
	const behind = await play(MEASURED, "behind a still screen");
	return { patrol, fight, behind, drawn: painting.count - before };
}
