/** How long the screens and pop-ups of the filled account keep the player waiting when they open for the first time. */
import { painting } from "#kit";
import type { Painter } from "#kit/draw/painter";
import { obey, playFrame } from "#kit/draw/window";
import { spareTime } from "#kit/spare-time";
import type { Opened } from "./measures";

const FRAME = 1 / 60;
/** Frames in which a screen builds itself and hears from the server. */
const SETTLING = 24;
/** Of each one's samples the first. */
const FURTHER = ":";

export async function openings(painter: Painter, names: readonly string[] = []): Promise<Opened[]> {
	const game = await import("../shot/game");
	const { emptyStage, exhibits } = await import("#ui/exhibits");
	const { SceneManager } = await import("#ui/framework/scene-manager");
	/** Gives the script time of the longest frame, and the moment when the picture was whole. */
	const play = async (first = (): void => {}): Promise<{ longest: number; whole: number }> => {
		const times: number[] = [];
		let whole = 0;
		for (let i = 0; i < SETTLING || painting.isBehind; i++) {
			await new Promise(requestAnimationFrame);
			const start = performance.now();
			if (i === 0) obey(first);
			playFrame(painter, FRAME);
			if (!painting.isBehind) whole ||= performance.now();
			times.push(performance.now() - start);
		}
		return { longest: Math.max(...times), whole };
	};

	SceneManager.init();
	await game.logIn("filled", play);
	// As on a phone in its first half minute.
	while (!spareTime.isOver) await play();
	const opened: Opened[] = [];
	for (const { name, open } of exhibits().filter(({ name }) =>
		names.length > 0 ? names.includes(name) : !name.includes(FURTHER),
	)) {
		emptyStage();
		await play();
		let tap = 0;
		const { longest, whole } = await play(() => {
			tap = performance.now();
			open();
		});
		opened.push({ name, longest, seen: whole - tap });
	}
	return opened.sort((one, other) => other.longest - one.longest);
}
