/** Where a host names other servers: what he has written is followed by the next start, and outlives builds and updates. */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, utimesSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { makeSettings, takeSettings } from "../scripts/settings";

let project: string;
beforeEach(() => {
	project = mkdtempSync(join(tmpdir(), "settings-"));
	for (const folder of ["public", "dist"]) mkdirSync(join(project, folder));
});
afterEach(() => rmSync(project, { recursive: true }));

const textFor = (host: string): string => `{\n\t"OUTNET": "",\n\t"LOGIN_HOST": "${host}"\n}\n`;

/**
 * The file's time is set to so many hours after the epoch, so which file is newer doesn't depend
 * on how quickly the test writes them.
 */
function write(path: string, host: string, hour = 0): void {
	writeFileSync(join(project, path), textFor(host));
	utimesSync(join(project, path), hour * 3600, hour * 3600);
}

/** What the built page reads. */
function start(): string {
	makeSettings(project);
	takeSettings(project);
	return readFileSync(join(project, "dist/settings.json"), "utf8");
}

test.each([
	["nowhere", "", "", ""],
	["before the build", "first.example", "first.example", "first.example"],
	["beside the built page", "", "built.example", "built.example"],
	["before a build that was to come", "next.example", "", "next.example"],
	["in both, the blank file last", "last.example", "built.example", "last.example"],
	["before the build, which is gone", "first.example", null, "first.example"],
])("a host who has named his servers %s keeps them", (_where, before, built, expected) => {
	// null means that there is no built file at all, "" that there is one which names nobody.
	if (built !== null) write("dist/settings.json", built, 1);
	// Beside a built file that names a server (hour 1) this one is the newer (hour 2), otherwise
	// the older (hour 0). So "last.example" wins over "built.example" by its time, a newer blank
	// doesn't displace "built.example", and "next.example" holds against a newer blank.
	write("public/settings.json", before, built ? 2 : 0);
	const told = vi.spyOn(console, "log").mockReturnValue();
	expect(start()).toBe(textFor(expected));
	expect(told).toHaveBeenCalledTimes(expected ? 1 : 0);
	told.mockRestore();
});

test("the next start follows the host's own file, and a build leaves it alone", () => {
	write("public/settings.json", "");
	start();
	// Written with hour 0, the oldest time there is here, and followed all the same.
	write("settings.json", "own.example");
	expect(start()).toBe(textFor("own.example"));
	// Without the built copy, the next start has to make it again from the host's own file.
	rmSync(join(project, "dist/settings.json"));
	expect(start()).toBe(textFor("own.example"));
});

test("a file that no browser could read is named at the start, and its keys are not", () => {
	const own = join(project, "settings.json");
	// The comma before the brace makes this invalid JSON. The pattern below also demands that the
	// value doesn't follow on the same line of the message.
	writeFileSync(own, '{ "SIGN_KEY": "secret", }');
	expect(start).toThrow(/settings\.json can't be read(?!.*secret)/);
	// Some editors put this mark first, which browsers skip.
	writeFileSync(own, '\ufeff{ "SIGN_KEY": "secret" }');
	expect(start).not.toThrow();
});
