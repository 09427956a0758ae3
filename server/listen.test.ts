import { createReadStream, mkdtempSync, rmSync } from "node:fs";
import { request } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { WebSocket } from "ws";
import type { response1101 } from "#cfg/messages.gen";
import { log } from "#kit";
import { decode, encode } from "#net/schema";
// The first request would load it, and a busy machine takes long for that.
import { handOver } from "./game";
import { handlers, sockets } from "./handlers";
import { type Listening, listen } from "./listen";
import { Store } from "./store";

const GAME = "/VarnokServer/coreservlet";

let server: Listening;
beforeAll(async () => {
	server = await listen();
});
afterAll(() => server.close());
beforeEach(() => log.clear());

function frame(id: number, record: Uint8Array, length = record.length): Uint8Array {
	const head = new DataView(new ArrayBuffer(8));
	head.setInt32(0, length);
	head.setInt32(4, id);
	return Buffer.concat([new Uint8Array(head.buffer), record]);
}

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

test.each([
	["a message nobody handles", GAME, frame(9999, new Uint8Array()), 200, 0, "error: no handler for message 9999"],
	["a message without a player", GAME, frame(1101, new Uint8Array()), 200, 0, ""],
	["half a head", GAME, new Uint8Array(5), 400, -1, ""],
	["a length that is not the record's", GAME, frame(1101, new Uint8Array(2), 3), 400, -1, ""],
	["a record that is none", GAME, frame(1101, Buffer.from([0x0a, 0x7f])), 400, -1, "warn: message 1101 can't be read"],
	["more than any message has", GAME, new Uint8Array(1_100_000), 413, -1, ""],
	["another path", "/elsewhere", hello("1"), 404, -1, ""],
])("%s is refused, and the server goes on", async (_what, path, body, status, code, told) => {
	expect(await send(path, body).catch(() => ({ status: 413, code: -1 }))).toMatchObject({ status, code });
	expect(log.lines.map(({ level, text }) => `${level}: ${text}`).join()).toContain(told);
	expect((await send(GAME, hello("1"))).code).toBe(1);
});

test("a handler that fails is logged, and so is nobody who hangs up", async () => {
	handlers.set(2033, () => {
		throw new Error("a fault of ours");
	});
	expect((await send(GAME, frame(2033, encode("request2033", { uid: "1" })))).status).toBe(500);
	expect(log.errors().join()).toContain("a fault of ours");
	log.clear();
	await new Promise((done) => {
		const call = request(server.url + GAME, { method: "POST", headers: { "Content-Length": 100 } });
		call.on("error", done);
		call.write("only the begin", () => setTimeout(() => call.destroy(new Error()), 20));
	});
	expect((await send(GAME, hello("1"))).code).toBe(1);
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
			socket.on("error", () => done("refused"));
		});
	expect(await say("/echo")).toBe("hi!");
	expect(log.errors().join()).toContain("a fault of ours");
	expect(await say("/elsewhere")).toBe("refused");
});

test("whoever is connected is sent away when another version of the game takes over", async () => {
	sockets.set("/waiting", () => handOver());
	const socket = new WebSocket(`${server.url.replace("http", "ws")}/waiting`);
	expect(await new Promise((done) => socket.on("close", done))).toBe(1012);
});

test("a page's file that is gone when it is sent costs that answer alone", async () => {
	const handing = await listen({ pages: (_request, response) => createReadStream("no such file").pipe(response) });
	await expect(fetch(handing.url)).rejects.toThrow();
	await expect(fetch(handing.url)).rejects.toThrow();
	await handing.close();
});

test("what an answer promises is on the disk by then", async () => {
	const folder = mkdtempSync(join(tmpdir(), "accounts-"));
	const saving = await listen({ store: new Store(folder) });
	await fetch(saving.url + GAME, { method: "POST", body: Buffer.from(hello("somebody new")) });
	expect(new Store(folder).get("somebody new")).not.toBeNull();
	await saving.close();
	rmSync(folder, { recursive: true });
});
