/*
 * Drives the chat client through real WebSocket connections: mostly to a bare service that a test
 * scripts, and in the last test to the project's own local server. What the client says is read
 * from `texts`, its connections from `visits`, and what reaches the screen from `panel.heard`. The
 * client posts its work to the director, so an interval plays the frames, and the tests wait with
 * `soon` for the result. `WSChat` is one object for all tests: the setup before each closes its
 * connection, but the lists stay until another account opens the chat.
 */
import type { AddressInfo } from "node:net";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { WebSocket, WebSocketServer } from "ws";
import { STRID } from "#cfg/texts";
import { director, log, Node, Scene } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { Guid } from "#model/record/guild-records";
import { settings } from "#net/settings";
import { signedQuery } from "#net/signed";
import "../../server/features/chat";
import { admit } from "../../server/features/guild-record";
import { found } from "../../server/features/guilds";
import { type Listening, listen } from "../../server/listen";
import { soon } from "../../test/support/wire";
import { chatScreens, WSChat } from "./chat";
import { ChatMsg } from "./chat-msg";

/**
 * It hears the chat only while it stands on the running scene, so the panels of former tests may
 * stay registered: each test runs a new scene with a new panel.
 */
class Panel extends Node {
	heard: string[] = [];
	OnChat(msg: ChatMsg): void {
		this.heard.push(msg.fmsg);
	}
}

/** A chat service that only does what a test tells it. */
let service: WebSocketServer;
/** The query of each connection, and the texts that came. */
let visits: string[];
let texts: string[];
/** Whoever comes now gets in after that. */
let gate: Promise<unknown>;
let clock: NodeJS.Timeout;
let panel: Panel;

beforeAll(() => {
	vi.stubGlobal("WebSocket", WebSocket);
	// What the client hears from a socket is posted to the director and waits for a step. Without
	// this clock no message would reach the lists and nothing that waits would go out.
	clock = setInterval(() => director.step(1 / 60), 1);
	// Port 0 takes any free port, which `urlOf` reads afterwards. The gate is looked up when a
	// visitor comes: one that already waits keeps the gate it found, even if a test sets another.
	service = new WebSocketServer({ port: 0, verifyClient: (_visit, admit) => gate.then(() => admit(true)) });
	service.on("connection", (socket, { url = "" }) => {
		visits.push(url);
		socket.on("message", (data) => texts.push(String(data)));
	});
});
afterAll(() => {
	WSChat.CloseChat();
	clearInterval(clock);
	service.close();
	vi.unstubAllGlobals();
});
beforeEach(() => {
	WSChat.CloseChat();
	// What a former test left open would still count in `service.clients` and get whatever
	// `arrive` sends.
	for (const socket of service.clients) socket.terminate();
	visits = [];
	texts = [];
	gate = Promise.resolve();
	settings.SIGN_KEY = "the key";
	Object.assign(DataManager, { uid: "1", serverId: "7", serverUrl: urlOf(service) });
	Object.assign(chatScreens, { isFight: () => false, takePrivate: vi.fn(), takeBack: [], letGo: [] });
	const scene = new Scene();
	panel = scene.addChild(new Panel());
	director.run(scene);
	WSChat.RegisterChat(panel);
	log.clear();
});

const urlOf = (server: WebSocketServer): string => `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

/**
 * The text stands at index 9, then the sender 42 of server 7, the type, and the receiver 1 of
 * server 7. The client takes a message for an echo only if its sender is `DataManager.uid`, so
 * tests about echoes make the player "42"; for player "1" these are another's words.
 */
const message = (fmsg: unknown, type = 0, guild: unknown[] = [1, "Peach Garden"]): string =>
	JSON.stringify(["Zhao Yun", 46, 9000, 4, 0, 1, 3, ...guild, fmsg, 42, 7, type, "1", "Guan Yu", 7]);
/**
 * While a connection is being replaced, both the former and the new one may be among the clients,
 * and then each gets the frames.
 */
const arrive = (...frames: (string | Buffer)[]): void => {
	for (const socket of service.clients) for (const frame of frames) socket.send(frame);
};
/**
 * `visit` is how many connections the service has seen by then, this one included. The client
 * itself may not know yet that it is open: what is sent right after this may still wait for a
 * frame.
 */
const open = async (visit = 1): Promise<void> => {
	WSChat.OpenChat();
	await soon(() => expect(visits).toHaveLength(visit));
};

test("the address names player and server; what is sent before it is open waits in order", async () => {
	// There is no connection yet, not even a wished one, so this is dropped and doesn't wait.
	WSChat.Send("lost", WSChat.TYPE.WORLD);
	WSChat.OpenChat();
	WSChat.Send("hello", WSChat.TYPE.WORLD);
	// The text comes last in the frame and may contain the separator itself: type 1, receiver 42,
	// server 7, then "10:30?" as it stands.
	WSChat.Send("10:30?", WSChat.TYPE.PLAYER, "42", "7");
	await soon(() => expect(texts).toEqual(["0:::hello", "1:42:7:10:30?"]));
	// "1;7" in Base64, and the MD5 of "MTs3the key"
	expect(visits).toEqual(["/VarnokServer/servlet/chat?content=MTs3&sign=928d315173092fdd668b6c755ab9cdd4"]);
});

test("each type keeps its newest thirty, in a list that stays the same", async () => {
	await open();
	// Taken before anything arrives: the list is changed in place, so this same array must show
	// the result.
	const world = WSChat.getChatListByType(WSChat.TYPE.WORLD);
	arrive(message("guild", 2), ...Array.from({ length: 31 }, (_, i) => message(`world ${i}`)), message("private", 1));
	await soon(() => expect(panel.heard).toHaveLength(33));
	// Of "world 0" to "world 30" the 31st pushes out the first. The guild's and the private
	// message count in lists of their own.
	expect([world.length, world[0]?.fmsg, world[29]?.fmsg]).toEqual([30, "world 1", "world 30"]);
	expect(WSChat.guidChatList.map(({ fmsg }) => fmsg)).toEqual(["guild"]);
	expect(WSChat.playerChatList.map(({ fmsg }) => fmsg)).toEqual(["private"]);
	expect(chatScreens.takePrivate).toHaveBeenCalledExactlyOnceWith(WSChat.playerChatList[0]);
});

test("a frame that is no message is dropped, an empty one in silence, and the next one arrives", async () => {
	await open();
	const bad = ["hi", "{}", "null", "[1,2,3]", message("x", 3), message("x").slice(0, -1), Buffer.from([0xff, 0])];
	// The sound one goes last: once it is heard, those before it have been dealt with, too.
	arrive("", ...bad, message("sound"));
	await soon(() => expect(panel.heard).toEqual(["sound"]));
	// Equal warnings share one line with a count, here 7. The empty frame would make it 8 if it
	// were not dropped before it is read.
	expect(log.lines).toMatchObject([{ level: "warn", times: bad.length }]);
});

test("another account gets a connection of its own, and hears nothing of the former one", async () => {
	await open();
	arrive(message("for the first"));
	await soon(() => expect(panel.heard).toHaveLength(1));
	const list = WSChat.getChatListByType(WSChat.TYPE.WORLD);
	// Same account, same server, so the address is the same and this opens nothing: the next
	// connection is the second, not the third.
	WSChat.OpenChat();
	DataManager.uid = "2";
	// It goes out over the first connection. Even if it gets through, that one is neither the
	// present nor the former one when its messages are taken in, so they are thrown away.
	arrive(message("too late"));
	await open(2);
	expect(list).toEqual([]);
	await soon(() => expect(service.clients.size).toBe(1));
	arrive(message("for the second"));
	await soon(() => expect(list.map(({ fmsg }) => fmsg)).toEqual(["for the second"]));
	// The same player again finds what was said.
	ports.closeChat();
	// Closing forgets the connection but not whose lists these are. Only another owner empties
	// them.
	expect(WSChat._wsi).toBeNull();
	await open(3);
	expect(list).toHaveLength(1);
});

test("after a reload the day's public talk is still there, the private one is not", async () => {
	await open();
	arrive(message("Anybody\nthere?"), message("guild", 2), message("private", 1));
	await soon(() => expect(panel.heard).toHaveLength(3));
	// Guild talk is shown and recalled only if the guild named in the message is the player's own.
	DataManager.roleBaseInfo.guid = Object.assign(new Guid(), { guidName: "Peach Garden" });
	const talk = (): string[] =>
		Object.values(WSChat.TYPE).flatMap((type) => WSChat.getChatListByType(type).map(({ fmsg }) => fmsg));
	/** The lists are read anew for whoever was not there a moment ago. */
	const come = (uid: string): string[] => {
		DataManager.uid = uid;
		WSChat.OpenChat();
		return talk();
	};
	// Opening as "2" empties the lists and finds that the stored talk belongs to another; "1" then
	// has to read it from storage, as after a reload. The line break survives because each message
	// is stored as JSON on one line.
	expect(["2", "1"].map(come)).toEqual([[], ["Anybody\nthere?", "guild"]]);
	// Nobody reads in his new guild what the former one has said.
	DataManager.roleBaseInfo.guid.guidName = "Red Cliffs";
	// The first `talk` drops the guild's words from the list in memory. They are still in storage,
	// so the last one shows that reading them back checks the guild as well.
	expect([talk(), ...["2", "1"].map(come)]).toEqual([["Anybody\nthere?"], [], ["Anybody\nthere?"]]);
	vi.spyOn(Date, "now").mockReturnValue(Date.now() + 25 * 60 * 60_000);
	expect(["2", "1"].map(come)).toEqual([[], []]);
	vi.restoreAllMocks();
});

test("a connection that is lost can be opened again from OnClose, after a pause, or at once to send", async () => {
	// The client clears `_wsi` before it calls OnClose, otherwise this `OpenChat` would find a
	// connection and do nothing.
	const closed = vi.fn(() => WSChat.OpenChat({ OnClose: closed }));
	WSChat.OpenChat({ OnClose: closed });
	await soon(() => expect(visits).toHaveLength(1));
	for (const socket of service.clients) socket.terminate();
	await soon(() => expect(closed).toHaveBeenCalledOnce());
	// The first failure makes a pause of a second, so after 50 ms the service has seen no second
	// visit. The `Send` below cuts the pause short.
	await new Promise((done) => setTimeout(done, 50));
	expect(visits).toHaveLength(1);
	WSChat.Send("still here", WSChat.TYPE.WORLD);
	await soon(() => expect(texts).toEqual(["0:::still here"]));

	chatScreens.isFight = () => true;
	for (const socket of service.clients) socket.terminate();
	// During a fight OnClose isn't called, so nobody opens the chat again and `_wsi` stays null.
	await soon(() => expect(WSChat._wsi).toBeNull());
	expect(closed).toHaveBeenCalledOnce();
});

test("a connection that comes and ends while nobody looks at the page leaves what waits for the next one", async () => {
	// No frames: both the opening and the end of the connection wait in the director, and are
	// worked off together later. By then the socket is no longer open, so "wait" must not count as
	// sent, and goes out over the connection that OnClose opens.
	const frame = vi.spyOn(director, "step").mockImplementation(() => {});
	service.once("connection", (socket) => socket.terminate());
	const reopen = (): void => WSChat.OpenChat({ OnClose: reopen });
	reopen();
	WSChat.Send("wait", WSChat.TYPE.WORLD);
	await soon(() => expect(visits).toHaveLength(1));
	await new Promise((done) => setTimeout(done, 50));
	frame.mockRestore();
	await soon(() => expect(texts).toEqual(["0:::wait"]));
});

test("a line that ends whenever nobody speaks for a minute is there again after a short pause each time", async () => {
	const timers = vi.spyOn(globalThis, "setTimeout");
	// The real clock is kept, as `Date.now` is replaced below and would otherwise call itself.
	const [now, MINUTE] = [Date.now, 60_000];
	const reopen = (): void => WSChat.OpenChat({ OnClose: reopen });
	reopen();
	for (let minute = 1; minute <= 3; minute++) {
		// It spares the test the pause.
		WSChat.Send("hello", WSChat.TYPE.WORLD);
		await soon(() => expect(texts).toHaveLength(minute));
		vi.spyOn(Date, "now").mockImplementation(() => now() + minute * MINUTE);
		const former = WSChat._wsi;
		for (const socket of service.clients) socket.terminate();
		// Neither null nor the former one: OnClose has run and has wished for the next connection,
		// whose pause is now among the timers.
		await soon(() => expect([null, former]).not.toContain(WSChat._wsi));
	}
	// The range also catches what would come if the failures added up: 1000, 2000, 4000. Each
	// connection has lasted a minute, more than the longest pause of 30 seconds, so the count
	// starts again each time.
	const pauses = timers.mock.calls.flatMap(([, pause = 0]) => (pause >= 1_000 && pause <= 4_000 ? pause : []));
	expect(pauses).toEqual([1_000, 1_000, 1_000]);
	vi.restoreAllMocks();
});

test("after a long silence a phone that has woken makes its connection anew", async () => {
	await open();
	arrive(message("before"));
	await soon(() => expect(panel.heard).toEqual(["before"]));
	WSChat.RenewChat();
	vi.spyOn(Date, "now").mockReturnValue(Date.now() + 60_000);
	// The second call finds the new connection, heard of just now, and leaves it alone: hence two
	// visits and not three.
	for (let times = 0; times < 2; times++) WSChat.RenewChat();
	vi.restoreAllMocks();
	await soon(() => expect([visits.length, service.clients.size]).toEqual([2, 1]));
	arrive(message("after"));
	await soon(() => expect(panel.heard).toEqual(["before", "after"]));
});

test("what doesn't come back is given back and renews the connection once; nothing else is lost, or stands twice", async () => {
	DataManager.uid = "42";
	const takeBack = vi.fn(() => true);
	chatScreens.takeBack = [takeBack];
	await open();
	const now = vi.spyOn(Date, "now");
	// Each call moves the clock on from where the last one left it, and it stands still in
	// between. Looking twice shows that a lost line renews the connection only once.
	const pass = (seconds: number): void => {
		now.mockReturnValue(Date.now() + seconds * 1_000);
		for (let looks = 0; looks < 2; looks++) WSChat.RenewChat();
	};
	WSChat.Send("swallowed by the server", WSChat.TYPE.GUID);
	WSChat.Send(" heard ", WSChat.TYPE.WORLD);
	await soon(() => expect(texts).toHaveLength(2));
	// Blanks at the ends don't count, so this is the echo of " heard ". It also settles the guild
	// line said before it over the same connection, which is why neither is given back after ten
	// seconds.
	arrive(message("heard"));
	await soon(() => expect(panel.heard).toEqual(["heard"]));
	pass(10);
	WSChat.Send("lost", WSChat.TYPE.PLAYER, "7", "1");
	pass(9);
	expect([takeBack.mock.calls, visits.length]).toEqual([[], 1]);

	let admit = (): void => {};
	gate = new Promise<void>((done) => (admit = done));
	pass(1);
	expect(takeBack).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ text: "lost", uid: "7" }));
	// The service has let the new one in, and tells both; its answer is still on its way.
	arrive(message("before"), message("meanwhile"));
	await soon(() => expect(panel.heard).toEqual(["heard", "before", "meanwhile"]));
	// The new connection brings "meanwhile" again, which the former one has already brought. It is
	// struck from the note once and not shown. The two "after" below were not noted, so both
	// stand.
	service.once("connection", (socket) => socket.send(message("meanwhile")));
	admit();
	await soon(() => expect([visits.length, service.clients.size]).toEqual([2, 1]));
	arrive(message("after"), message("after"));
	await soon(() => expect(panel.heard).toEqual(["heard", "before", "meanwhile", "after", "after"]));
	pass(20);
	expect([visits.length, texts]).toEqual([2, ["2:::swallowed by the server", "0::: heard ", "1:7:1:lost"]]);

	// Somebody says the same once more, and by then the line is another.
	for (const socket of service.clients) socket.terminate();
	await soon(() => expect(WSChat._wsi).toBeNull());
	WSChat.OpenChat();
	WSChat.Send("here again", WSChat.TYPE.WORLD);
	await soon(() => expect(texts).toHaveLength(4));
	arrive(message("before"));
	await soon(() => expect(panel.heard.slice(5)).toEqual(["before"]));
	now.mockRestore();
});

// The times here add up: "Wait!" is 11 seconds old when the gate opens and stays behind, while
// "Hello?", said again at 9, is only 2 seconds old and goes out.
test("what waits too long for a connection goes out no more; what he says again, or the next line brings, isn't given back; what follows an echo is", async () => {
	DataManager.uid = "42";
	const back: string[] = [];
	let isFree = false;
	// It refuses while the field is taken, and the line is offered again at each look. That is how
	// `back` ends up with both lines in the order they were said.
	chatScreens.takeBack = [({ text }) => isFree && back.push(text) > 0];
	const now = vi.spyOn(Date, "now");
	const pass = (seconds: number, looks = true): void => {
		now.mockReturnValue(Date.now() + seconds * 1_000);
		if (looks) WSChat.RenewChat();
	};
	const renewed = async (former = [...service.clients][0] as WebSocket): Promise<void> =>
		soon(() => expect([service.clients.size, service.clients.has(former)]).toEqual([1, false]));
	let admit = (): void => {};
	const close = (): void => {
		gate = new Promise<void>((done) => (admit = done));
	};
	const say = (text: string): void => WSChat.Send(text, WSChat.TYPE.PLAYER, "1", "7");
	close();
	WSChat.OpenChat();
	for (const text of ["Wait!", "Hello?"]) say(text);
	pass(9);
	say("Hello?");
	pass(2, false);
	admit();
	await soon(() => expect(texts).toEqual(["1:1:7:Hello?"]));
	arrive(message("Hello?", 1));
	await soon(() => expect(panel.heard).toEqual(["Hello?"]));
	// "Wait!" is overdue and was meant for this connection, so this look replaces it, though the
	// field is still taken.
	pass(0);
	await renewed();

	for (const text of ["Heard", "Lost"]) say(text);
	arrive(message("Heard", 1));
	await soon(() => expect(panel.heard).toHaveLength(2));
	pass(5);
	say("On its way");
	close();
	pass(5);
	admit();
	await renewed();
	// Said over the former connection, heard over the new one: it settles itself, but not "Lost",
	// which stands before it.
	arrive(message("On its way", 1));
	await soon(() => expect(panel.heard).toHaveLength(3));
	pass(10);
	isFree = true;
	pass(0);
	expect(back).toEqual(["Wait!", "Lost"]);
	// It was only slow.
	const letGo = vi.fn();
	chatScreens.letGo = [letGo];
	// The first echo takes the line out of the field; the second finds nothing given back, so
	// `letGo` is called once.
	arrive(message("Lost", 1), message("Lost", 1));
	await soon(() => expect(panel.heard).toHaveLength(5));
	expect(letGo).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ text: "Lost" }));
	now.mockRestore();
});

test("what he says on another device tells nothing of what he has said here in vain", async () => {
	DataManager.uid = "42";
	const back: string[] = [];
	chatScreens.takeBack = [({ text }) => back.push(text) > 0];
	await open();
	WSChat.Send("Shall we meet?", WSChat.TYPE.PLAYER, "1", "7");
	// From the same player, but with a text not said here. If it counted as an echo, the line
	// before it would be taken for heard and not given back.
	arrive(message("See you there!", 1));
	await soon(() => expect(panel.heard).toHaveLength(1));
	vi.spyOn(Date, "now").mockReturnValue(Date.now() + 10_000);
	for (let looks = 0; looks < 2; looks++) WSChat.RenewChat();
	expect(back).toEqual(["Shall we meet?"]);
	vi.restoreAllMocks();
});

test("a message knows its sender and the size of its text", () => {
	const read = (...fields: Parameters<typeof message>): ChatMsg => {
		const msg = new ChatMsg();
		expect(msg.read({ data: message(...fields) })).toBe(true);
		return msg;
	};
	// With 0 before the guild's name the sender has no guild, and the name that follows is
	// ignored.
	const short = read("Hi", 1, [0, "Peach Garden"]);
	expect(short).toMatchObject({ name: "Zhao Yun", guidName: STRID.WWW2, uid: "42", serverId: "7", playerUid: "1" });
	const long = "All under heaven are brothers. ".repeat(4);
	const [narrow, wide] = [read(long, 1), read(long, 0)];
	// Private messages wrap at 400, the others at 500, so the same long text becomes higher in
	// private.
	expect([narrow.cellW, wide.cellW]).toEqual([400, 500]);
	expect(short.cellW).toBeLessThan(100);
	expect(short.cellH).toBeGreaterThan(40 + 24);
	expect(narrow.cellH).toBeGreaterThan(wide.cellH);
	expect([read(12).fmsg, read("x").guidName]).toEqual(["12", "Peach Garden"]);
});

test("on the local server players talk to all, to their guild, to one", async () => {
	const server: Listening = await listen();
	const heard: Record<string, string[]> = {};
	const others: WebSocket[] = [];
	/** Somebody else's client. */
	const join = (uid: string, key = "the key"): Promise<WebSocket> =>
		new Promise((done) => {
			const query = signedQuery(`${uid};7`, key);
			const socket = new WebSocket(`${server.url.replace("http", "ws")}/VarnokServer/servlet/chat?${query}`);
			const texts: string[] = [];
			heard[uid] = texts;
			others.push(socket);
			socket.on("message", (data) => String(data) && texts.push(JSON.parse(String(data))[9]));
			socket.on("close", (code) => texts.push(`closed ${code}`));
			socket.on("open", () => done(socket));
		});
	const stranger = await join("stranger");
	admit(found("Peach Garden", 1, "filled"), "ally");
	await join("ally");
	// The wrong key still lets the socket open, or `join` would not return. The refusal comes
	// afterwards, as close code 1008.
	await join("thief", "another key");

	DataManager.uid = "filled";
	DataManager.serverUrl = server.url;
	WSChat.OpenChat();
	WSChat.Send("to all: 10:30", WSChat.TYPE.WORLD);
	WSChat.Send("to the guild", WSChat.TYPE.GUID);
	WSChat.Send("to one", WSChat.TYPE.PLAYER, "stranger", "7");
	await soon(() => expect(panel.heard).toEqual(["to all: 10:30", "to the guild", "to one"]));
	stranger.send("9:::of no type");
	stranger.send(`1:filled:${"7".repeat(101)}:kept with every later word`);
	stranger.send(`0:${"7".repeat(101)}::kept with every later word`);
	stranger.send("2:::to a former guild");
	// Only this one of the five gets through, as the fourth text the panel hears: the others have
	// an unknown type, an overlong server, or a guild the stranger isn't in.
	stranger.send("1:filled:7:and\nback");
	await soon(() => expect(panel.heard).toHaveLength(4));
	const expected = {
		stranger: ["to all: 10:30", "to one", "and\nback"],
		ally: ["to all: 10:30", "to the guild"],
		thief: ["closed 1008"],
	};
	await soon(() => expect(heard).toEqual(expected));
	const { name, guidName, playerName, getIconSrc } = WSChat.playerChatList[0] as ChatMsg;
	expect([name, guidName, playerName]).toEqual(["Zhao Yun", "Peach Garden", "Stranger"]);
	expect(getIconSrc.call(WSChat.playerChatList[0])).toContain("res/");
	WSChat.CloseChat();
	for (const socket of others) socket.close();
	await server.close();
});
