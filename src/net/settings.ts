/**
 * What a deployment decides: where the services stand, and the keys that sign what goes there. It is read from
 * `settings.json` beside the page, so that nobody has to build anew for it. No key ever goes into the log.
 */

/** The browser's page; there is none in tests and on the server. */
const page = (globalThis as { location?: { origin: string } }).location;

export const settings = {
	/** Where the client itself came from. A service that has no host of its own is there, too. */
	origin: page?.origin.startsWith("http") ? page.origin : "",

	// Hosts: "host:port", with a scheme if it is not https. The services have usual ports: see `PORTS`.
	/** The game server until the player has chosen one. */
	OUTNET: "",
	/** Accounts, for the older login screens: players log in at their game server. */
	LOGIN_HOST: "",
	/** The server list and the login notice. */
	SERVER_LIST_HOST: "",
	/** The newest version, and the pay and activity switches. */
	PARAMETER_HOST: "",
	/** Takes the reports of devices. */
	ADVERT_HOST: "",
	/**
	 * A path of the page's own server that passes requests on to "HOST:PORT/…", such as "/to/", with the browser's `Host`; the
	 * port 443 goes without saying. "" goes there directly.
	 */
	GATEWAY: "",

	/** The game's id at all of these services. */
	GAME_ID: "1306069",
	/** Signs what goes to the login service, the server list and the chat. The local server wants "". */
	SIGN_KEY: "",
	/** Signs the reports of devices. */
	ADVERT_KEY: "",
	/** Where two channels tell the game server of a payment. */
	UC_NOTIFY_URL: "",
	JINLI_NOTIFY_URL: "",
	/** The account of the protocol's test message. */
	TEST_USERNAME: "",
	TEST_PASSWORD: "",
};

/** Where a service listens whose host is given without a port. */
const PORTS: Partial<Record<keyof typeof settings, number>> = {
	LOGIN_HOST: 30008,
	SERVER_LIST_HOST: 30008,
	PARAMETER_HOST: 8081,
	ADVERT_HOST: 8081,
};

/** `answerAt` fails where there is no such file: then everything stands where the page came from. */
export async function loadSettings(answerAt: (address: string) => Promise<string>): Promise<void> {
	const text = await answerAt("settings.json").catch(() => null);
	const wishes = text === null ? {} : wishesIn(text);
	for (const name of Object.keys(settings) as (keyof typeof settings)[]) {
		const wish = wishes[name];
		if (typeof wish !== "string" || wish === "") continue;
		const port = /:\d+$/.test(wish) ? undefined : PORTS[name];
		settings[name] = port ? `${wish}:${port}` : wish;
	}
}

function wishesIn(text: string): Record<string, unknown> {
	try {
		return Object(JSON.parse(text));
	} catch {
		// What was thrown would quote the file, keys and all.
		throw new Error("settings.json is damaged, or no settings at all");
	}
}
