/** The phone host's analytics. It answers nothing, and nobody waits for it. */
import { HOST_CLASS } from "#host/host";
import { Lists } from "#model/lists";
import { ports } from "#model/ports";

export const UmengTools = {
	/** Counts one event. */
	sendMessageTimes(event: string, label: string, value: string): void {
		if (ports.system === "android") ports.callHost(HOST_CLASS.ANALYTICS, "sendMassageTimes", event, label, value);
		if (ports.system === "ios") ports.callHost(HOST_CLASS.ADAPTER, "UmengWithEventSend", event, label, value);
	},
	sendMessageNums(event: string, label: string, count: number): void {
		if (ports.system === "android")
			ports.callHost(HOST_CLASS.ANALYTICS, "sendMassageNums", event, label, String(count));
	},

	// The host knows by itself who plays.
	onProfileSignIn(_channel: string, _playerId: string): void {},
	onProfileSignOff(): void {},

	/** For events that count once on a device: false the first time. */
	getLocalData: Lists.getLocalData,
	getItem: Lists.getItem,
	setItem: Lists.setItem,
};
