/** A player without a screen: steps the clock, taps what is in sight, waits for the server. */
import { director, find, isShown, type Node, touches, Widget } from "#kit";

const FRAME = 1 / 60;

export function frames(seconds: number): void {
	for (let time = 0; time < seconds; time += FRAME) director.step(FRAME);
}

/** Lets frames pass until something holds; real time, as the answers take some. */
export async function until(what: string, holds: () => boolean): Promise<void> {
	const end = Date.now() + 3000;
	while (!holds()) {
		if (Date.now() > end) throw new Error(`waited in vain: ${what}`);
		director.step(FRAME);
		await new Promise((done) => setTimeout(done, 1));
	}
}

/** Puts a finger on the middle of a widget, as a player would: what lies above it gets the touch. */
export function tap(root: Node, name: string): void {
	const widget = find(root, name, Widget);
	if (!isShown(widget)) throw new Error(`"${name}" is not in sight`);
	const { x, y, width, height } = widget.worldRect;
	touches.tap(x + width / 2, y + height / 2);
	frames(0.3);
}
