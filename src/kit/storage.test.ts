/*
 * Checks that values are read from memory at once while writes follow behind, on shelves that
 * work, lag, refuse or fail. Tests therefore await `settled` before they look at a shelf or the
 * log. The log is shared and emptied before each test, since some compare all its lines.
 */
import { beforeEach, expect, test } from "vitest";
import { log } from "./log";
import { Kept, keptList, MemoryShelf, type Shelf, storage } from "./storage";

beforeEach(() => log.clear());

const opened = async (shelf: Shelf<string>): Promise<Kept<string>> => {
	const kept = new Kept<string>("the notes");
	await kept.open(shelf);
	return kept;
};

test("what is set can be read at once, and still after a restart", async () => {
	const shelf = new MemoryShelf<string>();
	const first = await opened(shelf);
	first.set("music", "1");
	first.set("effect", "1");
	first.set("music", "0");
	first.remove("effect");
	expect([first.get("music"), first.get("effect"), first.get("never")]).toEqual(["0", null, null]);
	await first.settled();

	const second = await opened(shelf);
	expect([second.get("music"), second.get("effect")]).toEqual(["0", null]);
});

test("writes follow each other in order, however long one takes, and one go is one write", async () => {
	const writes: [string, string | null][][] = [];
	const slowFirst = new MemoryShelf<string>();
	slowFirst.write = async (changes) => {
		// The first write takes 20 ms and the next hardly any time, so unchained writes would land
		// in the wrong order.
		await new Promise((done) => setTimeout(done, writes.length ? 0 : 20));
		writes.push([...changes]);
	};
	const kept = await opened(slowFirst);
	kept.set("id", "7");
	kept.set("password", "old");
	// Lets the microtask run that closes the first go; what is set after it opens a second.
	await Promise.resolve();
	kept.set("password", "new");
	kept.remove("id");
	await kept.settled();
	expect(writes).toEqual([
		[
			["id", "7"],
			["password", "old"],
		],
		[
			["password", "new"],
			["id", null],
		],
	]);
});

test("a full shelf is told in the log, without the values, and later writes go on", async () => {
	const shelf = new MemoryShelf<string>();
	const write = shelf.write.bind(shelf);
	shelf.write = async (changes) => {
		if (changes.has("big")) throw new Error("full");
		await write(changes);
	};
	const kept = await opened(shelf);
	expect(kept.lasts).toBe(true);
	kept.set("big", "secret");
	// Ends the go, so that the refused "big" does not take "small" down with it.
	await kept.settled();
	expect(kept.lasts).toBe(false);
	kept.set("small", "1");
	await kept.settled();
	expect(kept.get("big")).toBe("secret");
	expect([...shelf.values]).toEqual([["small", "1"]]);
	expect(log.lines.map((line) => line.text)).toEqual(["the notes can't be written (big): Error: full"]);
});

test("a forbidden shelf leaves a game that remembers until its end", async () => {
	const forbidden: Shelf<string> = {
		read: () => Promise.reject(new Error("forbidden")),
		write: () => Promise.reject(new Error("forbidden")),
	};
	// `read` fails, so no shelf is attached and `set` tries no write: hence the single line in the
	// log.
	const kept = await opened(forbidden);
	kept.set("music", "1");
	await kept.settled();
	expect([kept.get("music"), kept.lasts]).toEqual(["1", false]);
	expect(log.lines).toHaveLength(1);
});

test.each([
	[null, []],
	['["a","b"]', ["a", "b"]],
	['["a","b', []],
	['{"a":1}', []],
])("a kept list that reads %s", (text, list) => {
	if (text === null) storage.remove("a list");
	else storage.set("a list", text);
	// A cut-off text makes the parser throw, and an object is no array; both give an empty list.
	expect(keptList("a list")).toEqual(list);
});
