import { call, curves, ease, hide, type Node, scaleTo, sequence } from "#kit";

const SHOWN_FOR = 5;
const POP = 0.4;

/** Lets a bubble go by itself after a while. Gives what toggles it, which does nothing while it moves. */
export function fleetingBubble(bubble: Node): () => void {
	let isMoving = false;
	const rest = call(() => {
		isMoving = false;
	});

	function toggle(): void {
		if (isMoving) return;
		isMoving = true;
		bubble.unschedule(toggle);
		if (bubble.visible) return void bubble.run(sequence(ease(curves.backIn, scaleTo(POP, 0)), hide(), rest));
		bubble.visible = true;
		bubble.run(sequence(ease(curves.backOut, scaleTo(POP, 1)), rest));
		bubble.scheduleOnce(toggle, SHOWN_FOR);
	}

	bubble.scheduleOnce(toggle, SHOWN_FOR);
	return toggle;
}
