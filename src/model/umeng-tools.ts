/** The phone host's analytics. */
import { pending } from "./pending";

export const UmengTools = {
	/** Counts one event. */
	sendMessageTimes: (_event: string, _key: string, _value: string): void =>
		pending("UmengTools.sendMessageTimes", undefined),
};
