/*
 * Runs the real server on a free local port and speaks to it as a client would, over HTTP and
 * WebSocket. Most tests share one server and the process-wide `handlers` and `sockets` maps; what
 * a test sets there stays for those after it, so each sets what it needs first. Requests go out as
 * framed records and come back as a code with a record, while the log is emptied before each test
 * so that its lines belong to that test. Tests that need their own pages or store start a second
 * listener and close it themselves.
 */
import { createReadStream, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { request } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Readable } from "node:stream";
import sirv from "sirv";
import { afterAll, beforeAll, beforeEach, expect, test, vi } from "vitest";
import { WebSocket } from "ws";
import type { response1101 } from "#cfg/messages.gen";
import { log } from "#kit";
import { decode, encode } from "#net/schema";
import { shared, stored } from "./accounts";
// The first request would load it, and a busy machine takes long for that.
import { handOver } from "./game";
import { handlers, sockets } from "./handlers";
import { type Listening, listen, type Pages } from "./listen";
import { Store } from "./store";

const GAME = "/VarnokServer/coreservlet";

let server: Listening;
beforeAll(async () => {
	server = await listen();
});
afterAll(() => server.close());
beforeEach(() => log.clear());

/**
 * Eight bytes of head, both numbers big-endian: the record's length without the head, then the
 * message's id. `length` can be given apart from the record to make a head that lies: two bytes
 * sent as 3 have to be refused.
 */
function frame(id: number, record: Uint8Array, length = record.length): Uint8Array {
	const head = new DataView(new ArrayBuffer(8));
	head.setInt32(0, length);
	head.setInt32(4, id);
	return Buffer.concat([new Uint8Array(head.buffer), record]);
}

/**
 * The code is the fifth byte of an answer and its record starts right after. An answer without a
 * body, such as a 404, has no fifth byte and reads as -1.
 */
async function send(path: string, body: Uint8Array): Promise<{ status: number; code: number; record: Uint8Array }> {
	const answer = await fetch(server.url + path, { method: "POST", body: Buffer.from(body) });
	const bytes = Buffer.from(await answer.arrayBuffer());
	return { status: answer.status, code: bytes[4] ?? -1, record: bytes.subarray(5) };
}

const hello = (uid: string): Uint8Array => frame(1101, encode("request1101", { Uid: uid }));

test("a message is answered with its record, for the account that sent it", async () => {
	const { code, record } = await send(GAME, hello("filled"));
	expect(code).toBe(1);
	expect((decode("response1101", record) as response1101).roleinfo?.level).toBe(80);
});

// The path "//" can't be parsed as a URL, so the server takes it for the root, where no service
// is, and answers 404 instead of failing.
test.each([
	["a message nobody handles", GAME, frame(9999, new Uint8Array()), 200, 0, "error: no handler for message 9999"],
	["a message without a player", GAME, frame(1101, new Uint8Array()), 200, 0, ""],
	["half a head", GAME, new Uint8Array(5), 400, -1, ""],
	["a length that is not the record's", GAME, frame(1101, new Uint8Array(2), 3), 400, -1, ""],
	["a record that is none", GAME, frame(1101, Buffer.from([0x0a, 0x7f])), 400, -1, "warn: message 1101 can't be read"],
	["more than any message has", GAME, new Uint8Array(1_100_000), 413, -1, ""],
	["another path", "/elsewhere", hello("me"), 404, -1, ""],
	["a path that is none", "//", hello("me"), 404, -1, ""],
])("%s is refused, and the server goes on", async (_what, path, body, status, code, told) => {
	// The server answers 413 and closes the line while the body may still be coming, so `fetch`
	// can fail before it reads the status. That failure counts as the 413; in the other rows it
	// would not match.
	expect(await send(path, body).catch(() => ({ status: 413, code: -1 }))).toMatchObject({ status, code });
	expect(log.lines.map(({ level, text }) => `${level}: ${text}`).join()).toContain(told);
	expect((await send(GAME, hello("me"))).code).toBe(1);
});

test("a deed that comes again is answered as before, and done no second time, whether it was granted or refused", async () => {
	let times = 0;
	// Odd calls grant and even ones refuse with code 5, so `times` shows in each answer which call
	// made it.
	handlers.set(2033, () => (++times % 2 ? { ingot: times } : 5));
	const buy = async (deed: string): Promise<unknown> => {
		const { code, record } = await send(GAME + deed, frame(2033, encode("request2033", { uid: "me" })));
		return code === 1 ? decode("response2033", record) : code;
	};
	const deeds = ["?deed=1", "?deed=1", "?deed=2", "?deed=1", "?deed=2", "", ""];
	const answers = [];
	// One after another, as the order decides the numbers: deed 1 is call 1, deed 2 is call 2, and
	// their repeats call nothing. The two without a deed are calls 3 and 4, since nothing marks
	// them as the same.
	for (const deed of deeds) answers.push(await buy(deed));
	const [first, third] = [{ ingot: 1 }, { ingot: 3 }];
	expect(answers).toMatchObject([first, first, 5, first, 5, third, 5]);

	// The client has given two of them up, and only one had come.
	await send(`${GAME}?refuse=1&refuse=3`, hello("me"));
	// Deed 1 had its answer before it was refused and keeps it. Deed 3 was refused before it came,
	// so it gets a bare 400, read as -1, and `times` stays at 4.
	expect([await buy("?deed=1"), await buy("?deed=3"), times]).toMatchObject([first, -1, 4]);
});

test("a handler that fails is logged, and so is nobody who hangs up", async () => {
	handlers.set(2033, () => {
		throw new Error("a fault of ours");
	});
	expect((await send(GAME, frame(2033, encode("request2033", { uid: "me" })))).status).toBe(500);
	expect(log.errors().join()).toContain("a fault of ours");
	log.clear();
	await new Promise((done) => {
		// Promises 100 bytes and sends 14, so the server is still waiting for the body when the
		// line breaks.
		const call = request(server.url + GAME, { method: "POST", headers: { "Content-Length": 100 } });
		call.on("error", done);
		call.write("only the begin", () => setTimeout(() => call.destroy(new Error()), 20));
	});
	expect((await send(GAME, hello("me"))).code).toBe(1);
	expect(log.errors()).toEqual([]);
});

test("a socket opens on its path and nowhere else, and outlives a message that its feature fails at", async () => {
	sockets.set("/echo", (socket) =>
		socket.on("message", (text) => {
			if (String(text) === "fail") throw new Error("a fault of ours");
			socket.send(`${text}!`);
		}),
	);
	const say = (path: string): Promise<string> =>
		new Promise((done) => {
			const socket = new WebSocket(server.url.replace("http", "ws") + path);
			socket.on("open", () => {
				socket.send("fail");
				socket.send("hi");
			});
			socket.on("message", (text) => {
				done(String(text));
				socket.close();
			});
			// On a path nobody serves the server drops the line before the handshake, which the
			// client sees as an error and never as an open socket.
			socket.on("error", () => done("refused"));
		});
	expect(await say("/echo")).toBe("hi!");
	expect(log.errors().join()).toContain("a fault of ours");
	expect(await say("/elsewhere")).toBe("refused");
});

test("whoever is connected is sent away when another version of the game takes over", async () => {
	sockets.set("/waiting", () => handOver());
	const socket = new WebSocket(`${server.url.replace("http", "ws")}/waiting`);
	// 1012 is the WebSocket close code for a service that restarts.
	expect(await new Promise((done) => socket.on("close", done))).toBe(1012);
});

/**
 * One character too many: the last check of the next test cuts it to 100, which is still let in.
 */
const LONG = "a".repeat(101);

// The two words are names that plain objects inherit, so a record keyed by uid could find
// something under them that nobody put there.
test.each([LONG, "__proto__", "constructor"])("nobody gets an account as %s, or is remembered so", async (uid) => {
	expect((await send(GAME, hello(uid))).code).not.toBe(1);
	expect(stored.get(uid)).toBeNull();
	expect(JSON.stringify(shared("presence", () => ({})))).not.toContain(uid);
	expect((await send(GAME, hello(LONG.slice(1)))).code).toBe(1);
});

/** What a browser, or something like it, says beside its question. */
type Headers = Record<string, string>;
const ask = (
	url: string,
	headers: Headers,
	method = "GET",
	body?: Uint8Array,
): Promise<{ status: number; text: string; mayRead?: string }> =>
	new Promise((done, failed) => {
		// Without an agent each request has a connection of its own, so one that is broken off
		// can't disturb the next.
		const call = request(url, { method, headers, agent: false }, async (answer) => {
			let text = "";
			for await (const part of answer) text += part;
			const mayRead = answer.headers["access-control-allow-origin"];
			done({ status: answer.statusCode ?? 0, text, ...(mayRead && { mayRead }) });
		});
		call.on("error", failed).end(body);
	});
const opens = (url: string, headers: Headers): Promise<boolean> =>
	new Promise((done) => {
		const socket = new WebSocket(`${url.replace("http", "ws")}/open`, { headers });
		socket.on("open", () => done(true)).on("error", () => done(false));
	});

const HERE = "game.home:7280";
test.each<[who: string, headers: Headers, isInvited: boolean]>([
	["no browser", {}, true],
	["the game's own page", { Host: HERE, Origin: `http://${HERE}` }, true],
	["its page behind a proxy that passes the host on", { Host: "game.home:443", Origin: "https://game.home" }, true],
	["its page behind one that doesn't", { Origin: "https://the.game", "Sec-Fetch-Site": "same-origin" }, true],
	["a phone host's app", { Host: HERE, Origin: "app://game" }, true],
	["an Android app's", { Host: HERE, Origin: "https://appassets.androidplatform.net" }, true],
	["a page of the web", { Host: HERE, Origin: "https://else.where", "Sec-Fetch-Site": "cross-site" }, false],
	["one from an older browser", { Host: HERE, Origin: "https://else.where" }, false],
	["one from the same machine", { Host: HERE, Origin: "http://game.home:8000", "Sec-Fetch-Site": "same-site" }, false],
	["one that hides its address", { Host: HERE, Origin: "null" }, false],
])("%s is let in and may read all answers, or neither", async (_who, headers, isInvited) => {
	sockets.set("/open", () => {});
	for (const path of [GAME, "/elsewhere"]) {
		// The post has to come before the socket: it is what makes the server remember an https
		// origin that the browser vouched for, and the socket below comes without that word. A 404
		// names the origin too, a 403 doesn't.
		const { status, mayRead } = await ask(server.url + path, headers, "POST", hello("me"));
		const granted = path === GAME ? 200 : 404;
		expect([status, mayRead]).toEqual(isInvited ? [granted, headers["Origin"]] : [403, undefined]);
	}
	// A browser doesn't say with a socket which page it was.
	const { "Sec-Fetch-Site": _said, ...rest } = headers;
	expect(await opens(server.url, rest)).toBe(isInvited);
	expect(log.lines.some(({ text }) => text.includes("proxy"))).toBe(!isInvited);
});

test("pages are handed out whole, and a file is closed when somebody leaves while it comes", async () => {
	const folder = mkdtempSync(join(tmpdir(), "pages-"));
	// Nine million characters, so that the file is still on its way when the client leaves at the
	// first piece.
	const text = "all of it".repeat(1_000_000);
	writeFileSync(join(folder, "index.html"), text);
	const open: Readable[] = [];
	const files = sirv(folder, { dev: true });
	const handing = await listen({
		pages(request, response, next) {
			response.on("pipe", (file) => open.push(file));
			files(request, response, next);
		},
	});
	// The server drops the `Range` header before the pages see it, so even impossible ranges get
	// the whole file with a 200.
	for (const Range of ["bytes=5-2", "bytes=0-9007199254740993", "bytes=-1", "nonsense"])
		expect(await ask(handing.url, { Range })).toEqual({ status: 200, text });
	await new Promise((left) => {
		const call = request(handing.url, (answer) => answer.once("data", () => call.destroy()));
		call.on("close", left).end();
	});
	// Four whole answers and the one broken off make five files. The last is closed only once the
	// server notices that the client has gone, hence the waiting.
	await vi.waitFor(() => expect(open.map(({ destroyed }) => destroyed)).toEqual(Array(5).fill(true)));
	await handing.close();
	rmSync(folder, { recursive: true });
});

const fault = new Error("a fault of ours");
// Status 0 stands for no answer at all: the missing file fails before any head is sent, and the
// response is destroyed. The page that writes after its end has already delivered its 200.
test.each<[what: string, pages: Pages, status: number]>([
	[
		"a page that throws",
		() => {
			throw fault;
		},
		500,
	],
	["a page that fails later", () => Promise.reject(fault), 500],
	["a page that goes on after its end", (_request, response) => response.end("the end").end("and more"), 200],
	["a file that is gone when it is sent", (_request, response) => createReadStream("no such file").pipe(response), 0],
])("%s costs that answer alone", async (_what, pages, status) => {
	const handing = await listen({ pages });
	// The second round shows that the server outlived the first.
	for (let times = 0; times < 2; times++) {
		const answer = await ask(handing.url, {}).catch(() => ({ status: 0 }));
		expect(answer.status).toBe(status);
	}
	await handing.close();
});

test("sockets for a Vite that isn't there are closed", async () => {
	// This server was started without a `server` option, so a `vite-` protocol is not left for
	// Vite to answer. If it were, the socket would stay open and this promise never settle.
	const socket = new WebSocket(server.url.replace("http", "ws"), "vite-hmr");
	expect(await new Promise((done) => socket.on("error", () => done("closed")))).toBe("closed");
});

test("what an answer promises is on the disk by then", async () => {
	const folder = mkdtempSync(join(tmpdir(), "accounts-"));
	const saving = await listen({ store: new Store(folder) });
	await fetch(saving.url + GAME, { method: "POST", body: Buffer.from(hello("somebody new")) });
	// A second store reads the same folder while the first still runs. It has to look before
	// `close`, which saves as well and would hide an answer sent too early.
	const next = new Store(folder);
	expect(next.get("somebody new")).not.toBeNull();
	next.save();
	await saving.close();
	rmSync(folder, { recursive: true });
});
