/*
 * Checks that no account gets lost between several pages, records of earlier versions and accounts
 * that receive a name. A memory shelf plays the device, and opening the vault on it again plays a
 * freshly loaded page. Writes must have settled before that, or the new page would miss them.
 */
import { expect, test } from "vitest";
import { MemoryShelf, vault } from "#kit";
import { storedAccount } from "./stored-account";

const quick = (id: string) => ({ id, username: "", password: `password of ${id}` });
const named = (id: string) => ({ id, username: "LiuBei", password: "peach" });

const passwordsOf = (...ids: string[]): unknown[] => ids.map((id) => storedAccount.find(id)?.password);

/** A device on which there are these records, in the clear. */
function device(records: Record<string, unknown> = {}): MemoryShelf<string> {
	const shelf = new MemoryShelf<string>();
	for (const [key, record] of Object.entries(records)) shelf.values.set(key, JSON.stringify(record));
	return shelf;
}

test.each([
	["both make a quick account on a new device", {}, quick("1"), quick("2")],
	["one makes a quick account while the other enters with its own", { account: quick("1") }, quick("2"), quick("1")],
	[
		"one makes a quick account while the other enters with a named one",
		{ account: named("7") },
		quick("2"),
		named("7"),
	],
])("two pages that have not heard of each other lose no account: %s", async (_how, records, first, second) => {
	const shelf = device(records);
	const known = await shelf.read();
	for (const account of [first, second]) {
		// Both pages read the same early copy but write to the one real shelf. So the second page
		// knows nothing of what the first has stored, and may replace only the record of the
		// account played last.
		await vault.open({ read: async () => new Map(known), write: (changes) => shelf.write(changes) });
		storedAccount.set(account);
		await vault.settled();
	}
	await vault.open(shelf);
	expect(storedAccount.get()).toEqual(second);
	expect(passwordsOf(first.id, second.id)).toEqual([first.password, second.password]);
});

test("what earlier versions have stored is found, also once another account has taken its place", async () => {
	const shelf = device({ account: quick("3"), "quick accounts": { 1: quick("1"), 2: quick("2") } });
	const passwords = ["1", "2", "3"].map((id) => quick(id).password);
	await vault.open(shelf);
	expect(passwordsOf("1", "2", "3")).toEqual(passwords);
	// Number 3 counts although it lay only in the record of the account played last. The numbers
	// are sorted because the order of the keys is of no interest.
	expect(storedAccount.quickNumbers().sort()).toEqual(["1", "2", "3"]);
	storedAccount.set(named("7"));
	await vault.settled();
	await vault.open(shelf);
	expect(passwordsOf("1", "2", "3", "LiuBei")).toEqual([...passwords, "peach"]);
	// No number may lie in the clear, and keys are not sealed.
	expect(vault.keys().filter((key) => / [123]$/.test(key))).toEqual([]);
});

test("a page of an earlier version that is still open undoes nothing newer", async () => {
	const shelf = device({ "quick accounts": { 1: quick("1") } });
	const asked = { username: "LiuBei", password: "peach" };
	await vault.open(shelf);
	for (const id of ["2", "1"]) storedAccount.set(quick(id));
	storedAccount.noteAsked("1", asked);
	storedAccount.set(quick("2"));
	await vault.settled();
	// It writes what it knew at its start, and the account that it has made since.
	await shelf.write(device({ account: quick("3"), "quick accounts": { 1: quick("1") } }).values);
	await vault.open(shelf);
	// Setting an account first takes over what the old page left. Number 3 gets a record of its
	// own before 7 replaces it, while the old copy of 1 is dropped, as a record with its asked
	// name exists.
	storedAccount.set(named("7"));
	expect(passwordsOf("1", "2", "3")).toEqual(["1", "2", "3"].map((id) => quick(id).password));
	expect(storedAccount.find("1")?.asked).toEqual(asked);
});

test("an account that has got a name is no quick one any more, whichever was played last", async () => {
	await vault.open(device());
	for (const id of ["1", "2"]) storedAccount.set(quick(id));
	const asked = { username: "LiuBei", password: "peach" };
	storedAccount.noteAsked("1", asked);
	expect([storedAccount.find("1")?.asked, storedAccount.get()]).toEqual([asked, quick("2")]);
	storedAccount.set(named("1"));
	// With 2 as the present account, `find` can meet number 1 only among the quick ones, where it
	// must be gone.
	storedAccount.set(quick("2"));
	expect(passwordsOf("1", "2")).toEqual([undefined, quick("2").password]);
});
