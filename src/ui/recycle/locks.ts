/** A button that has sent a request takes no taps until that has ended, or for two seconds. */
import { BUTTON_DELAY_TIME } from "#cfg/constants";
import type { Widget } from "#kit";
import type { ErrorCallback, MsgId, ReplyCallback } from "#net/net";

/** Gives what frees it. */
export function lock(button: Widget): () => void {
	const free = (): void => {
		button.unschedule(free);
		button.touchEnabled = true;
	};
	button.touchEnabled = false;
	button.scheduleOnce(free, BUTTON_DELAY_TIME);
	return free;
}

/** The two callbacks of such a request. */
export const freeing = <Id extends MsgId>(
	free: () => void,
	hear: ReplyCallback<Id>,
): [ReplyCallback<Id>, ErrorCallback] => [
	(...answer) => {
		free();
		hear(...answer);
	},
	free,
];
