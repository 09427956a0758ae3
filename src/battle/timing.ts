import { type Armature, call, delay, type Node, sequence } from "#kit";

/** Does it after so many seconds, or at once after none. The node's `stopActions` calls it off. */
export function after(node: Node, seconds: number, act: () => void): void {
	if (seconds > 0) node.run(sequence(delay(seconds), call(act)));
	else act();
}

/** Seconds until the movement that a figure has just begun reaches this frame. */
export const timeOfFrame = (figure: Armature, frame: number): number => (frame || 0) / (60 * figure.pace);

/** Plays a figure's first movement, and tells when that has been through once. */
export function playOnce(figure: Armature, done: () => void = () => figure.remove()): void {
	figure.onMovement = (event) => {
		if (event === "start") return;
		figure.stop();
		done();
	};
	figure.play(0);
}
