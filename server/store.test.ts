/*
 * Checks that a running Store makes good the loss of its files. Each case saves two accounts and a
 * shared list, removes the files in its own way, then saves with one more account; a second Store
 * opened on the same folder must find everything.
 */
import { mkdirSync, mkdtempSync, readdirSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { setTimeout as pause } from "node:timers/promises";
import { afterEach, beforeEach, expect, test } from "vitest";
import type { Account } from "./accounts";
import { Store } from "./store";

/** Milliseconds in which every file system's clock moves on. */
const MOMENT = 20;

let folder: string;
beforeEach(() => {
	folder = mkdtempSync(join(tmpdir(), "store-"));
});
afterEach(() => rmSync(folder, { recursive: true }));

test.each<[string, () => void]>([
	[
		"a cleaner has deleted",
		() => {
			for (const name of readdirSync(folder)) rmSync(join(folder, name));
		},
	],
	["went with their folder", () => rmSync(folder, { recursive: true })],
	[
		"went as the folder was made anew",
		() => {
			// The path exists again afterwards, so its mere presence tells nothing of the loss.
			rmSync(folder, { recursive: true });
			mkdirSync(folder);
		},
	],
])("files that %s while the server runs are written anew, whoever plays next", async (_how, vanish) => {
	const store = new Store(folder);
	for (const uid of ["Liu Bei", "Cao Cao"]) store.put({ uid } as Account);
	store.shared("ladder", () => ["Liu Bei"]);
	store.save();
	// Gives the loss a later file time than the save.
	await pause(MOMENT);
	vanish();
	store.put({ uid: "Sun Quan" } as Account);
	expect(store.save()).toBe(true);
	const next = new Store(folder);
	next.open();
	// A lost list would show as the empty fallback.
	expect(next.shared("ladder", () => [])).toEqual(["Liu Bei"]);
	expect(["Liu Bei", "Cao Cao", "Sun Quan"].filter((uid) => !next.get(uid))).toEqual([]);
	next.save();
});
