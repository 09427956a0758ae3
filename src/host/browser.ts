import type { Host } from "./host";

/** A browser has no host: players have the game's own accounts there, and pay the game server. */
export const browser: Host = {
	system: "other",
	call: () => undefined,
	connect() {},
};
