/** What the client runs on. A browser is "other", whatever machine it stands on. */
export type System = "android" | "ios" | "windows" | "other";

/**
 * The phone host: the native app around the client, with the channel's login and payment behind it. The client calls its
 * operations by class and name and never waits for it; the host calls back whenever it has something to say.
 */
export interface Host {
	readonly system: System;
	/** Runs an operation; undefined when the class has none of this name. */
	call(hostClass: string, operation: string, ...args: string[]): unknown;
	/** From now on the host's own calls go to this client. */
	connect(client: Client): void;
}

/** What the host sees of the client: objects with members, by name. */
export interface Client {
	/** Heard at the start of the next frame. */
	tell(object: string, member: string, ...args: unknown[]): void;
	/** Answered at once. */
	ask(object: string, member: string): string;
}

/** The classes that the hosts offer. */
export const HOST_CLASS = {
	/** Android. */
	NATIVE: "com/vyq/comm/GameNative",
	ANALYTICS: "com/vyq/comm/GameUmeng",
	/** iOS. */
	TOOLS: "FileTools",
	ADAPTER: "NativeAdapter",
	STORE_PAGES: "OCAdapter",
} as const;
