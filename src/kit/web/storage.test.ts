/*
 * Runs the browser's storage on an in-memory IndexedDB: encrypted records, writes that succeed or
 * fail as a whole, and pages that share a shelf. A restart or a second page is played by opening
 * another Kept over a shelf of the same name. The databases are not emptied between the tests, so
 * records and keys of earlier ones are still there.
 */
import "fake-indexeddb/auto";
import { beforeEach, expect, test, vi } from "vitest";
import { log } from "../log";
import { Kept } from "../storage";
import { type Sealed, sealed, shared, shelf } from "./storage";

// Node has no document; shared() needs one that takes listeners and says whether it is hidden.
Object.assign(globalThis, { document: Object.assign(new EventTarget(), { hidden: false }) });
beforeEach(() => log.clear());

/** As after a start of the page. */
const openVault = async (): Promise<Kept<string>> => {
	const vault = new Kept<string>("the stored account");
	await vault.open(sealed(shelf<Sealed>("vault")));
	return vault;
};

test("credentials come back after a restart, and lie nowhere in the clear", async () => {
	const first = await openVault();
	first.set("username", "赵云");
	first.set("password", "hunter2 hunter2");
	first.set("id", "7");
	await first.settled();
	first.remove("id");
	await first.settled();

	const second = await openVault();
	expect(["username", "password", "id"].map((name) => second.get(name))).toEqual(["赵云", "hunter2 hunter2", null]);
	const stored = await shelf<Sealed>("vault").read();
	const bytes = [...stored.values()].map(({ iv, data }) => Buffer.from(iv).toString() + Buffer.from(data).toString());
	expect(bytes.join()).not.toContain("hunter2");
	// The key lies in the database as a CryptoKey whose raw bytes can't be exported.
	const keys = await shelf<CryptoKey>("key").read();
	expect([...keys.values()].map((key) => key.extractable)).toEqual([false]);
});

test("a record that was damaged or put in another's place counts as absent", async () => {
	const first = await openVault();
	for (const name of ["id", "username", "password"]) first.set(name, `my ${name}`);
	await first.settled();
	const inner = shelf<Sealed>("vault");
	const stored = await inner.read();
	const { iv, data } = stored.get("id") as Sealed;
	// "id" loses the first byte of its data, so the authentication tag no longer fits. "username"
	// gets the intact record of "password", but the name sealed into that one differs, so it fails
	// to open as well.
	await inner.write(
		new Map([
			["id", { iv, data: data.slice(1) }],
			["username", stored.get("password") as Sealed],
		]),
	);

	const second = await openVault();
	// Each record is opened by itself: two bad ones don't take the third with them.
	expect(["id", "username", "password"].map((name) => second.get(name))).toEqual([null, null, "my password"]);
	expect(log.lines.map((line) => line.text)).toEqual([
		`"id" of the stored account can't be opened and counts as absent`,
		`"username" of the stored account can't be opened and counts as absent`,
	]);
});

test("several changes reach the browser's database together or not at all", async () => {
	const place = shelf<unknown>("place");
	await place.write(new Map([["a", 1]]));
	// IndexedDB can't clone a function, so the put of "b" throws when "a" has already been put.
	// The aborted transaction takes that back, and "a" is still 1.
	const broken = new Map<string, unknown>([
		["a", 2],
		["b", () => "no value that a database takes"],
	]);
	await expect(place.write(broken)).rejects.toThrow();
	expect([...(await place.read())]).toEqual([["a", 1]]);
});

test("a page that came over plain http keeps the account too, and not in the clear", async () => {
	// Without subtle, sealed() chooses the cipher from the library. getRandomValues must stay
	// bound, since it refuses to run on any object but crypto.
	vi.stubGlobal("crypto", { getRandomValues: crypto.getRandomValues.bind(crypto) });
	const first = await openVault();
	first.set("account", "hunter2 hunter2");
	await first.settled();
	const second = await openVault();
	// Only now may the stub go: sealed() looks for crypto.subtle each time a vault is opened.
	vi.unstubAllGlobals();
	expect(second.get("account")).toBe("hunter2 hunter2");
	const { data } = (await shelf<Sealed>("vault").read()).get("account") as Sealed;
	expect(Buffer.from(data).toString()).not.toContain("hunter2");
});

async function openPage(): Promise<Kept<string>> {
	const page = new Kept<string>("the notes");
	await page.open(shared("notes", sealed(shelf<Sealed>("notes"))));
	return page;
}

test("what one page writes, the others read, beside what they write themselves", async () => {
	// A BroadcastChannel doesn't hear its own messages, but others of that name do, even in one
	// process; so two shelves behave like two pages.
	const pages = [await openPage(), await openPage()] as const;
	const [one, two] = pages;
	two.changedElsewhere = vi.fn();
	one.set("a", "1");
	two.set("b", "2");
	await vi.waitFor(() =>
		expect(pages.map((page) => [page.get("a"), page.get("b")])).toEqual([
			["1", "2"],
			["1", "2"],
		]),
	);
	expect(two.changedElsewhere).toHaveBeenCalled();
	one.remove("a");
	await vi.waitFor(() => expect(two.get("a")).toBeNull());
});

test("what a page has written that tells nobody is read when the player comes back to this one", async () => {
	// Calling undefined as a constructor throws, which channelOf turns into null: writes are then
	// announced to nobody.
	vi.stubGlobal("BroadcastChannel", undefined);
	const [one, two] = [await openPage(), await openPage()];
	one.set("c", "3");
	await one.settled();
	expect(two.get("c")).toBeNull();
	// document.hidden is false here, so the event counts as coming back and makes the page read
	// again.
	document.dispatchEvent(new Event("visibilitychange"));
	await vi.waitFor(() => expect(two.get("c")).toBe("3"));
	vi.unstubAllGlobals();
});
