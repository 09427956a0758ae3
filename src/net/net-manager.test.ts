/*
 * Drives `NetManager` over real HTTP against a test server, `wire`, and watches three outcomes:
 * the calls that arrive there, what a registered screen hears, and what the player is shown, in
 * `seen`. A test sets `wire.answer`, sends, and waits with `heard` for the screen's list. All of
 * this is shared, so it is set up afresh before each test.
 */
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { STRID } from "#cfg/texts";
import { director, log, Node, Scene, storage } from "#kit";
import { listen } from "#kit/events";
import { breakOff, openWire, soon, type Wire, watchPlayer } from "../../test/support/wire";
import { LOGIN_URL } from "./addresses";
import { Net_Client } from "./net-client";
import { NetManager, REQUEST_LOST } from "./net-manager";
import { settings } from "./settings";
import { toBase64 } from "./signed";

/** Hears replies, and of requests that got none. */
class Screen extends Node {
	/**
	 * Replies add their message id and lost requests the name given to `send`, so one list shows
	 * the order of both.
	 */
	readonly heard: unknown[] = [];
	constructor() {
		super();
		listen(this, REQUEST_LOST, (sender) => this.heard.push(sender));
	}
	onmessage(reply: Net_Client): void {
		this.heard.push(reply.getMsgID());
	}
}

let wire: Wire;
let screen: Screen;
const seen = watchPlayer();
beforeAll(async () => {
	wire = await openWire();
});
afterAll(() => wire.close());
beforeEach(() => {
	Object.assign(settings, { LOGIN_HOST: wire.url, SERVER_LIST_HOST: wire.url, SIGN_KEY: "the key" });
	// The short pause keeps repeated requests quick; the time-out is long enough not to interfere
	// unless a test lowers it.
	Object.assign(NetManager, { TIMEOUT: 5_000, PAUSE: 2 });
	NetManager.initNet();
	wire.calls = [];
	wire.answer = (response) => response.end(envelope([901, 1]));
	seen.length = 0;
	log.clear();
	const scene = new Scene();
	screen = scene.addChild(new Screen());
	// Only nodes on the running scene are told, so the screen has to be on one before anything is
	// sent.
	director.run(scene);
	NetManager.Register(screen);
});

/**
 * The server's side of the format: a list whose first two values are the message id and the state,
 * as JSON, then Base64, inside a JSON envelope.
 */
const envelope = (values: unknown): string => JSON.stringify({ content: toBase64(JSON.stringify(values)), result: 3 });
const heard = (...news: unknown[]): Promise<void> => soon(() => expect(screen.heard).toEqual(news));

test("a request goes out byte for byte", async () => {
	// This text is chosen so that its Base64 contains "/" and "=". They appear in the address as
	// %2F and %3D, while the signature is taken over the plain Base64 followed by the key.
	NetManager.send([1002, "曹>?"], LOGIN_URL.AUTOMATIC_LOG_ON);
	await heard(901);
	// printf '%s' 'WzEwMDIsIuabuT4/Il0=the key' | md5sum
	expect(wire.calls).toEqual([
		{
			method: "POST",
			url: "/login/register.jsp?content=WzEwMDIsIuabuT4%2FIl0%3D&sign=594890be088c798550b227484ad0bbbd",
			body: Buffer.alloc(0),
		},
	]);
	expect(seen).toEqual(["busy", "free"]);
	expect(log.lines).toEqual([]);
});

test("one at a time: the next is on its way before anybody hears of the last", async () => {
	// Notes three things at the moment of hearing: the state, how many calls have arrived, and
	// whether one is under way. At the first reply only one call has arrived, yet `sending` is
	// already true for the second.
	screen.onmessage = ({ _stateCode }) => void screen.heard.push(_stateCode, wire.calls.length, NetManager.sending);
	wire.answer = (response) => response.end(envelope([901, wire.calls.length]));
	NetManager.send(["one"], LOGIN_URL.LOGIN);
	NetManager.send(["two"], LOGIN_URL.LOGIN);
	await heard(1, 1, true, 2, 2, false);
});

test("a request that fails is sent again, later each time, and holds up no other", async () => {
	// A pause of 7 marks the manager's own timers: the filter below keeps multiples of 7, which
	// neither 40 nor 5000 is.
	NetManager.PAUSE = 7;
	const pauses = vi.spyOn(globalThis, "setTimeout");
	// The calls arrive as one, two, one, one, one. The first breaks off, the second is answered,
	// the third loses its connection, the fourth runs out of time and the fifth succeeds.
	wire.answer = (response) => {
		const attempt = wire.calls.length;
		if (attempt === 2) return void response.end(envelope(["two", 1]));
		// The fourth is never answered, and the only one that has little time.
		NetManager.TIMEOUT = attempt === 3 ? 40 : 5_000;
		if (attempt === 1) breakOff(response);
		if (attempt === 3) response.destroy();
		if (attempt > 4) response.end(envelope(["one", 1]));
	};
	NetManager.send(["one"], LOGIN_URL.LOGIN);
	NetManager.send(["two"], LOGIN_URL.LOGIN);
	await heard("two", "one");
	// The pause doubles with each failure of the same request.
	expect(pauses.mock.calls.map(([, time]) => time).filter((time = 0) => time % 7 === 0 && time > 0)).toEqual([
		7, 14, 28,
	]);
	pauses.mockRestore();
	const [one, two, ...again] = wire.calls.map(({ url }) => url);
	// A repeated request has the same address as the first attempt, content and signature
	// included.
	expect(again).toEqual([one, one, one]);
	expect(two).not.toBe(one);
	// Failures that a later attempt makes good are not shown to the player.
	expect(seen.filter((word) => word !== "busy" && word !== "free")).toEqual([]);
});

test("after four failures the player is told", async () => {
	wire.answer = (response) => response.destroy();
	NetManager.send(["one"], LOGIN_URL.GAIN_SERVER_NOTICE, "the notice");
	await heard("the notice");
	// The first attempt and three repeats.
	expect(wire.calls).toHaveLength(4);
	expect(seen.filter((word) => word === STRID.WLCW)).toHaveLength(1);
	expect(NetManager.sending).toBe(false);
});

// In these rows an answer does arrive but is of no use. Unlike a lost connection, that is final:
// one call, one notice. 208 is the first status that counts as failure.
test.each([
	["a status of failure", 208, envelope([901, 1])],
	["no envelope", 200, "<html>"],
	["an envelope without a content", 200, "{}"],
	["a content that is no Base64", 200, '{"content":"?"}'],
	["a content that is no list", 200, envelope({ id: 901 })],
	["an empty answer", 200, ""],
])("%s is told once and not asked for again", async (_what, status, body) => {
	wire.answer = (response) => response.writeHead(status).end(body);
	NetManager.send([1], LOGIN_URL.LOGIN, "the login");
	await heard("the login");
	expect(wire.calls).toHaveLength(1);
	expect(seen).toEqual(["busy", "free", STRID.WLCW]);
	// A request's address holds its content and signature, so neither these nor the key may turn
	// up in the log.
	expect(log.lines.map(({ text }) => text).join()).not.toMatch(/content=|sign=|the key/);
});

test("a status up to 207 brings a reply", async () => {
	// The id is text in this envelope and is heard as text: "901", not 901.
	wire.answer = (response) => response.writeHead(206).end(envelope(["901", 1]));
	NetManager.send([1], LOGIN_URL.LOGIN);
	await heard("901");
});

test("without an address of its own a request goes to the stored one, or nowhere", async () => {
	// With no address given and none stored, the request is lost without ever being "busy". It was
	// sent without a name, so the screen hears undefined.
	NetManager.send([1107]);
	await heard(undefined);
	expect(seen).toEqual([STRID.WLCW]);
	storage.set("url", `${wire.url}/game`);
	NetManager.send([1107]);
	await heard(undefined, 901);
	expect(wire.calls[0]?.url).toMatch(/^\/game\?content=/);
});

test("a screen hears once, and only while it is registered and on the running scene", async () => {
	// Each of the three fails one condition: `elsewhere` is registered but on no scene, `gone` is
	// on the scene but unregistered, and `dead` is destroyed before it registers again. `screen`
	// registers twice and still hears once.
	const others = [new Screen(), new Screen(), new Screen()] as const;
	const [elsewhere, gone, dead] = others;
	for (const one of others) NetManager.Register(one);
	NetManager.Register(screen);
	director.scene?.addChild(gone);
	NetManager.UnRegister(gone);
	NetManager.UnRegister(elsewhere);
	NetManager.Register(elsewhere);
	dead.destroy();
	NetManager.Register(dead);
	NetManager.send([1], LOGIN_URL.LOGIN);
	await heard(901);
	expect(others.flatMap((one) => one.heard)).toEqual([]);
});

test("a reply's fields are read once, each as the reader wants it", () => {
	// "12 men" reads as 12 and "2.5kg" as 2.5, since only the leading number counts; the number 12
	// read as text is "12". null gives "" and "none" gives 0. After that nothing is left, and the
	// last two reads give 0 and "".
	const reply = new Net_Client().create(["901", 1, "12 men", 12, "2.5kg", null, "none"]);
	expect([reply.getMsgID(), reply.getMsgState()]).toEqual(["901", 1]);
	expect([reply.readInt(), reply.readString(), reply.readFloat()]).toEqual([12, "12", 2.5]);
	expect([reply.readString(), reply.readInt()]).toEqual(["", 0]);
	expect([reply.readInt(), reply.readString()]).toEqual([0, ""]);
});
