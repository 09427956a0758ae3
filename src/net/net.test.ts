/*
 * Drives `NET` against a test server and checks the bytes that go out, the callback that runs and
 * what the player is shown. A test sets `wire.answer`, asks through `ask`, and compares the
 * outcome with `wire.calls` and with `seen`, which lists overlay signs and tips in their order.
 * `NET` keeps state between requests, such as the deeds given up, so what one test leaves behind
 * can reach a later one. The test of all reply types replaces `fetch` and needs no server.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { STRID } from "#cfg/texts";
import { log } from "#kit";
import { schema } from "#kit/project";
import { DataManager } from "#model/data-manager";
import { breakOff, openWire, soon, type Wire, watchPlayer } from "../../test/support/wire";
import { type MsgId, NET } from "./net";
import { encode, typeOf } from "./schema";

let wire: Wire;
const seen = watchPlayer();
beforeAll(async () => {
	wire = await openWire();
});
afterAll(() => wire.close());
// The account, the server id and the deeds given up are not put back here, and `wire.answer` keeps
// its last value, so a test has to set the answer it relies on.
beforeEach(() => {
	DataManager.serverUrl = wire.url;
	NET.TIMEOUT = 10_000;
	wire.calls = [];
	seen.length = 0;
	log.clear();
});

const PURCHASE = { uid: "1", shopid: 70039 };
type Outcome = { reply?: object; code?: number; why?: string; id: number | string };

/** Whatever comes back, and a failed test when both callbacks run. */
const ask = (silent = false, data: object = PURCHASE, id: MsgId = "2033"): Promise<Outcome> =>
	new Promise((done) => {
		// The mock records a call before its body runs: the first call passes this check, a second
		// one throws.
		const once = vi.fn((outcome: Outcome) => {
			expect(once).toHaveBeenCalledOnce();
			// The other callback would come with the next frames.
			setTimeout(() => done(outcome), 5);
		});
		// The id differs too: a reply brings the number 2033, a failure the text "2033" just as it
		// was passed.
		NET.send(
			data,
			id,
			(reply, code, id) => once({ reply, code, id }),
			(why, id) => once({ why, id }),
			silent,
		);
	});

const hex = (text: string): Buffer => Buffer.from(text.replaceAll(" ", ""), "hex");
const replies = (bytes: Uint8Array): void => {
	wire.answer = (response) => response.end(bytes);
};

// The first frame in parts: length 7, id 0x7f1 = 2033, field 1 as a text of one byte, then field 4
// as the varint 97 a3 04, which is 23 + 35 * 128 + 4 * 16384 = 70039.
test.each([
	["a purchase", PURCHASE, "00000007 000007f1 0a0131 20 97a304"],
	["a record without fields", {}, "00000000 000007f1"],
])("%s goes out byte for byte", async (_what, record, bytes) => {
	replies(hex("000007f1 01"));
	await ask(false, record);
	const url = expect.stringMatching(/^\/VarnokServer\/coreservlet\?deed=\d+-\d+$/);
	expect(wire.calls).toEqual([{ url, method: "POST", body: hex(bytes) }]);
});

test("each deed has a number of its own, and a question none", async () => {
	replies(hex("000007f1 01"));
	await ask();
	// A silent request still carries a number, since only a question goes without one.
	await ask(true);
	await new Promise<void>((done) => NET.asQuestion(() => NET.send(PURCHASE, "2033", () => done())));
	const [one, other, question] = wire.calls.map(({ url }) => url);
	expect([one === other, question]).toEqual([false, "/VarnokServer/coreservlet"]);
});

// The fifth byte is the code, read with its sign, so ff gives -1. In the record 08 07 is field 1
// with the value 7, and 12 02 announces two bytes of text for field 2.
test.each([
	["a record", "000007f1 01 0807 1202 3b3b", { ingot: 7, itembuyinfo: ";;" }, 1],
	["a code alone", "000007f1 05", undefined, 5],
	["a code below zero", "000007f1 ff", undefined, -1],
])("%s comes back", async (_what, bytes, reply, code) => {
	replies(hex(bytes));
	expect(await ask()).toEqual({ reply, code, id: 2033 });
	expect(seen).toEqual(["busy", "free"]);
});

// Short heads throw in the DataView, the cut record announces nine bytes and has two, and 0x44d is
// message 1101. The page fails on its id, as its first four letters are read as one.
test.each([
	["nothing", () => replies(hex(""))],
	["half a head", () => replies(hex("000007f1"))],
	["a record cut short", () => replies(hex("000007f1 01 0807 1209 3b3b"))],
	["no record", () => replies(hex("000007f1 01 ffffffffffffffffffff"))],
	["the reply to another message", () => replies(hex("0000044d 01"))],
	["a page", () => replies(Buffer.from("<html>Sign in to this network</html>"))],
	[
		"a server's fault",
		() => {
			// The frame itself is a good one, so it is the status alone that makes this an error.
			wire.answer = (response) => response.writeHead(500).end(hex("000007f1 01"));
		},
	],
	[
		"an answer that breaks off",
		() => {
			wire.answer = breakOff;
		},
	],
])("%s is an error, and the player is told once", async (_what, prepare) => {
	prepare();
	expect(await ask()).toEqual({ why: "error", id: "2033" });
	expect(seen).toEqual(["busy", "free", STRID.WLCW]);
	seen.length = 0;
	await ask(true);
	expect(seen).toEqual([]);
});

test("a server that never answers", async () => {
	// The limit is read when a request goes out, so it can be changed for one test.
	NET.TIMEOUT = 30;
	wire.answer = () => {};
	expect(await ask()).toEqual({ why: "timeout", id: "2033" });
	expect(seen).toEqual(["busy", "free", STRID.QQCS]);
	seen.length = 0;
	expect(await ask(true)).toEqual({ why: "timeout", id: "2033" });
	expect(seen).toEqual([]);
});

describe("a deed that was given up", () => {
	/** What the server is told beside the next question. */
	const question = async (): Promise<string> => {
		// By the time the callback runs, the deeds that this question named are forgotten, so a
		// second question names none of them.
		replies(hex("000007f1 01"));
		await new Promise<void>((done) => NET.asQuestion(() => NET.send(PURCHASE, "2033", () => done())));
		return wire.calls.at(-1)?.url.split("?")[1] ?? "";
	};
	// No callbacks are passed, so `ended` is what tells that the request is over.
	const giveUp = async (isQuiet = false, isReceipt = false): Promise<string> => {
		wire.answer = breakOff;
		await new Promise<void>((done) =>
			NET.inManner({ isReceipt, isQuiet, ended: () => done() }, () => NET.send(PURCHASE, "2033")),
		);
		return wire.calls.at(-1)?.url.split("?deed=")[1] ?? "";
	};

	// Earlier tests leave deeds given up on this server. One answered question clears them, else
	// their numbers would turn up in the expected queries.
	beforeEach(question);

	test("is to be refused, should it still arrive: the next answer tells what holds", async () => {
		const deed = await giveUp();
		expect([await question(), await question()]).toEqual([`refuse=${deed}`, ""]);
	});

	test("is named on the server that it went to, whatever is asked elsewhere meanwhile", async () => {
		const { serverId } = DataManager;
		const deed = await giveUp();
		// The address stays the same and only the id changes: deeds are matched by server id, and
		// a question that names none clears none.
		DataManager.serverId = "another";
		const elsewhere = await question();
		DataManager.serverId = serverId;
		expect([elsewhere, await question()]).toEqual(["", `refuse=${deed}`]);
	});

	test("is named though it was a login, one of several, and the account is known only since the last", async () => {
		DataManager.uid = "";
		const logins = [await giveUp(), await giveUp()];
		DataManager.uid = "1";
		// Deeds are kept by server and not by account, in the order in which they were given up,
		// which is the order in the query.
		expect(await question()).toBe(logins.map((login) => `refuse=${login}`).join("&"));
	});

	// Both requests do carry a number, but neither counts as acting, so losing them records
	// nothing.
	test("may still arrive if it tells of a payment, or if nobody waited for it", async () => {
		await giveUp(false, true);
		await giveUp(true);
		expect(await question()).toBe("");
	});
});

test.each([
	["no server", ""],
	["a server that nobody reaches", "http://127.0.0.1:1"],
	["a server without TLS", "http://game.example"],
])("%s: the sender hears of it", async (_what, address) => {
	DataManager.serverUrl = address;
	expect(await ask()).toEqual({ why: "error", id: "2033" });
	expect(seen).toEqual(["busy", "free", STRID.WLCW]);
});

test("what was asked for by another account ends without its reply, and without a tip", async () => {
	wire.answer = (response) => {
		// The switch comes before the answer does, so a sound reply meets another account. It is
		// dropped as an abort, which has no words for the player.
		DataManager.uid = "another";
		response.end(hex("000007f1 01 0807"));
	};
	expect(await ask()).toEqual({ why: "abort", id: "2033" });
	expect(seen).toEqual(["busy", "free"]);
});

test("answers in another order than asked find their askers", async () => {
	const waiting: (() => void)[] = [];
	wire.answer = (response, { body }) => {
		// `shopnum` is the only field and fits one byte, so the frame's last byte is its value and
		// can be sent back as `ingot`.
		const ingot = encode("response2033", { ingot: body.at(-1) });
		waiting.unshift(() => response.end(Buffer.concat([hex("000007f1 01"), ingot])));
		// The latest comes first in the list: 3 is answered at once, 2 after 10 ms and 1 after 20
		// ms.
		if (waiting.length === 3) for (const go of waiting) setTimeout(go, waiting.indexOf(go) * 10);
	};
	const order: number[] = [];
	const one = async (shopnum: number): Promise<unknown> => {
		// They have to be silent, as a second deed beside the first would be held back.
		const { reply } = await ask(true, { shopnum });
		order.push(shopnum);
		return reply;
	};
	const all = [one(1)];
	await soon(() => expect(waiting).toHaveLength(1));
	all.push(one(2));
	await soon(() => expect(waiting).toHaveLength(2));
	all.push(one(3));
	expect(await Promise.all(all)).toMatchObject([{ ingot: 1 }, { ingot: 2 }, { ingot: 3 }]);
	expect(order).toEqual([3, 2, 1]);
});

/** A record with something in every field. */
const sample = (name: string): object =>
	Object.fromEntries(
		typeOf(name).fieldsArray.map(({ name, repeated, resolvedType, type }) => {
			// This goes down into nested records. The text has letters of several bytes, and 5e12
			// doesn't fit into 32 bits.
			const value = resolvedType
				? sample(resolvedType.name)
				: type === "string"
					? "Zhào 雲"
					: type === "int64"
						? 5e12
						: 7;
			return [name, repeated ? [value, value] : value];
		}),
	);

/** The frame whole, cut off in nine places, and with noise in as many. */
function damaged(frame: Uint8Array): Uint8Array<ArrayBuffer>[] {
	const nine = Array.from({ length: 9 }, (_, i) => i);
	// The head stays whole, so the noise falls on the record. With seed 3 the byte at 10 is the
	// first one hit, and 18 becomes 18 * 31 + 3 = 561, stored as 49.
	const noisy = (seed: number) => frame.map((byte, at) => (at > 4 && (at + seed) % 13 === 0 ? byte * 31 + seed : byte));
	// For a frame of 45 bytes the cuts leave 0, 5, 10 and so on up to 40 bytes.
	return [frame, ...nine.map((i) => frame.slice(0, (frame.length * i) / 9)), ...nine.map(noisy)].map((one) =>
		Uint8Array.from(one),
	);
}

test("of every reply type, whole, cut off or noisy, the sender hears once", async () => {
	const types = schema().nestedArray.flatMap(({ name }) => /^response(\d+)$/.exec(name)?.[1] ?? []) as MsgId[];
	// So many frames go without a wire.
	let next: Uint8Array<ArrayBuffer> = new Uint8Array();
	// The stub takes `next` when it is called. All requests start in one loop, so each has to
	// reach `fetch` before the next frame replaces its own.
	vi.stubGlobal("fetch", async () => new Response(next));
	const outcomes = types.flatMap((id) => {
		const head = Buffer.from([0, 0, 0, 0, 1]);
		head.writeInt32BE(Number(id));
		return damaged(Buffer.concat([head, encode(`response${id}`, sample(`response${id}`))])).map((frame) => {
			next = frame;
			return ask(true, {}, id);
		});
	});
	const heard = (await Promise.all(outcomes)).map(({ why, code }) => why ?? code);
	// A noisy or shortened record may still decode, so either outcome will do for a damaged frame,
	// but no third one.
	expect(new Set(heard)).toEqual(new Set([1, "error"]));
	vi.unstubAllGlobals();
});

test("what is written can be read: numbers beyond 32 bits, lists, other letters", () => {
	const record = sample("response1101");
	// Decoding turns 64-bit values into plain numbers, without which they would not equal the
	// sample's.
	expect(NET.readMsg(encode("response1101", record), "1101")).toEqual(record);
});
