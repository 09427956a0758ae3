/** How far the player has mastered each tactic. */
import { pending } from "#model/pending";

export const MSG_tactical_info = {
	send: (_callback: (reply: object | undefined, stateCode: number, msgId: number) => void): void =>
		pending("MSG_tactical_info.send", undefined),
	recv: (_reply: object): void => pending("MSG_tactical_info.recv", undefined),
};
