/** What the lower layers ask of the upper ones. The layers above fill it at start; until then nothing happens. */
import type { LayerId } from "#cfg/layer-id";
import type { HostCall, HostQuestion, System } from "#host/host";

export const ports = {
	// ---- filled by ui/framework/wiring.ts

	/** A line that the player reads and that goes away by itself. */
	showTips: (_text: string): void => {},
	/** The overlay that takes every touch while a request is under way. */
	showConnecting: (): void => {},
	removeConnecting: (): void => {},
	/** Goes to a full screen. */
	showLayer: (_id: LayerId): void => {},
	closePopUps: (): void => {},
	/** The server knows this account no more, as after an older copy of the accounts was put back. */
	logInAnew: (): void => {},

	// ---- by ui/framework/catching-up.ts

	/** The player record may no longer be the server's. Says whether it is read anew: then the player sees what has happened. */
	doubtRecord: (): boolean => false,
	/** What the record allowed, the server has refused: perhaps the player has another phone in hand, too. */
	checkRecord: (): void => {},
	/** Whether a request that may cost something has to stay unsent, as the record is in doubt. */
	holdsBack: (): boolean => false,

	// ---- by ui/guide, ui/home and msg/chat.ts

	/** Ends the running tutorial guide where it stands. */
	stopGuiding: (): void => {},
	/** The home screen's next visit counts as the first one of a run. */
	resetHomeVisit: (): void => {},
	/** Closes the chat socket, if one is open. */
	closeChat: (): void => {},

	// ---- by model/host/phone-host.ts

	system: "other" as System,
	/** Runs an operation of the phone host, if it has one of this name. */
	callHost: (..._call: HostCall): void => {},
	/** What an operation answers, as a text; "" when the host says nothing. */
	askHost: (..._question: HostQuestion): string => "",
};
