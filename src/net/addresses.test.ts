/*
 * Checks how server addresses are built and how settings are loaded. The tests write straight to
 * the shared `settings` object, which `addressOf` and `LOGIN_URL` read on each call, so a change
 * takes effect at once. After each test the settings are put back and the log is emptied.
 */
import { inspect } from "node:util";
import { afterEach, expect, test, vi } from "vitest";
import { log } from "#kit";
import { addressOf } from "./address-of";
import { LOGIN_URL, serverOf } from "./addresses";
import { loadSettings, settings } from "./settings";

/**
 * Copied before any test runs; a mere reference would change along with the settings.
 */
const defaults = { ...settings };
afterEach(() => {
	Object.assign(settings, defaults);
	vi.unstubAllGlobals();
	log.clear();
});

const PAGE = "https://play.example";

// Each row holds a title, the page's origin, the server and the expected address. The phone's row
// has no scheme and would be read as https, but its host is the page's own, so the page's http
// origin is used. Refused servers give "".
test.each([
	["the page's own", PAGE, "", "https://play.example/x"],
	["nothing without a page", "", "", ""],
	["over TLS when nothing is said", PAGE, "10.1.2.3:8000", "https://10.1.2.3:8000/x"],
	["as it is said", PAGE, "https://s1.example", "https://s1.example/x"],
	["this machine without TLS", "", "127.0.0.1:8000", "http://127.0.0.1:8000/x"],
	["this machine by name", "", "localhost:8000", "http://localhost:8000/x"],
	["this machine, the newer way", "", "[::1]:8000", "http://[::1]:8000/x"],
	["a phone's page in the same network", "http://10.0.0.7:7280", "10.0.0.7:7280", "http://10.0.0.7:7280/x"],
	["never without TLS elsewhere", PAGE, "http://s1.example", ""],
	["not what only looks like this machine", PAGE, "http://localhost.example", ""],
	["no path of the server's choice", PAGE, "s1.example/steal?", ""],
	["no name and password", PAGE, "https://play.example@s1.example", ""],
	["no other scheme", PAGE, "javascript:alert(1)", ""],
])("a server's address: %s", (_what, origin, server, address) => {
	settings.origin = origin;
	expect(addressOf(server, "/x")).toBe(address);
});

test("a gateway passes on what goes to other servers", () => {
	// The other server's host becomes part of the path: origin, then "/to/", then host and port,
	// then the service's path.
	Object.assign(settings, { origin: PAGE, GATEWAY: "/to/", LOGIN_HOST: "login.example:30008" });
	expect(LOGIN_URL.LOGIN).toBe("https://play.example/to/login.example:30008/login/login.jsp");
	expect(addressOf(serverOf("10.1.2.3", 8000), "/x")).toBe("https://play.example/to/10.1.2.3:8000/x");
	// Without an ip or a list host, `serverOf` falls back to the page's origin, which needs no
	// gateway. Once a list host is set below, the same call goes through it.
	expect(addressOf(serverOf("", 0), "/x")).toBe("https://play.example/x");
	settings.SERVER_LIST_HOST = "list.example:30008";
	expect(addressOf(serverOf("", 0), "/x")).toBe("https://play.example/to/list.example:30008/x");
});

test("settings come from a file beside the page, and their keys never reach the log", async () => {
	// `LOGIN_HOST` has no port and gets 30008, while `PARAMETER_HOST` keeps its 443. `OUTNET` is a
	// number instead of text, so its default stays.
	const file = '{ "LOGIN_HOST": "l.example", "PARAMETER_HOST": "p.example:443", "SIGN_KEY": "secret", "OUTNET": 5 }';
	const answer = vi.fn(async (_address: string) => file);
	await loadSettings(answer);
	expect(answer).toHaveBeenCalledWith("settings.json");
	const read = { LOGIN_HOST: "l.example:30008", PARAMETER_HOST: "p.example:443", SIGN_KEY: "secret" };
	expect(settings).toEqual({ ...defaults, ...read });
	// A file that can't be fetched is no failure: what was read before remains.
	await loadSettings(() => Promise.reject(new Error("status 404")));
	expect(settings).toEqual({ ...defaults, ...read });
	// The key lacks its quotes, so parsing fails, and a parser's message may quote the text around
	// the fault. That is why the error itself is inspected below, along with the log.
	const fault = await loadSettings(async () => '{ "SIGN_KEY": secret }').catch((cause) => cause);
	log.error("no start", fault);
	expect(log.errors()[0]).toContain("settings.json is damaged");
	expect(inspect([log.lines, fault])).not.toContain("secret");
});
