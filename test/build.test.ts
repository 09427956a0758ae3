/*
 * Rebuilds a scratch folder twice through keepingTimes and compares modification times: a file
 * rewritten with its old text must get its former time back, to the millisecond, while a changed
 * or new one carries a fresh one.
 */
import { mkdtempSync, rmSync, statSync, utimesSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join, relative } from "node:path";
import { expect, test } from "vitest";
import { keepingTimes } from "../scripts/build";
import { PROJECT } from "../src/kit/project";

test("a build gives what it has written as before its former time, so that browsers know it again", async () => {
	const folder = mkdtempSync(join(tmpdir(), "dist-"));
	const write = (name: string, text: string): void => writeFileSync(join(folder, name), text);
	const timeOf = (name: string): number => statSync(join(folder, name)).mtime.getTime();
	const former = { same: 1_700_000_000_123, other: 1_700_000_000_456 };
	for (const [name, time] of Object.entries(former)) {
		write(name, "one");
		utimesSync(join(folder, name), new Date(), new Date(time));
	}
	const now = Date.now();
	for (let builds = 0; builds < 2; builds++)
		await keepingTimes(relative(PROJECT, folder), async () => {
			// Removed first, so its former text and time must have been noted before this callback
			// runs.
			rmSync(join(folder, "same"));
			write("same", "one");
			write("other", `two${builds}`);
			write("new", "one");
		});
	expect(timeOf("same")).toBe(former.same);
	// The second of slack allows for file times coarser than Date.now().
	for (const name of ["other", "new"]) expect(timeOf(name)).toBeGreaterThan(now - 1000);
	rmSync(folder, { recursive: true });
});
