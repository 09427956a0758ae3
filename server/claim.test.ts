import { linkSync, mkdirSync, mkdtempSync, readdirSync, rmSync, statSync } from "node:fs";
import { createServer } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test } from "vitest";
import { type Claim, claim } from "./claim";

const ADDRESS = "http://127.0.0.1:7280";

let folder: string;
beforeEach(() => {
	folder = mkdtempSync(join(tmpdir(), "claim-"));
});
afterEach(() => rmSync(folder, { recursive: true }));

/** A killed server's socket: nobody listens, and the name is still there. */
async function leaveSocket(name: string): Promise<void> {
	const passing = join(folder, "passing");
	const server = createServer();
	await new Promise<void>((done) => server.listen(passing, done));
	linkSync(passing, join(folder, name));
	await new Promise((done) => server.close(done));
}

test.each([
	["a folder", "accounts"],
	["a folder with a long path", "a".repeat(150)],
])("%s has one server, however many start at once; the others hear where it runs", async (_what, name) => {
	const place = join(folder, name);
	mkdirSync(place);
	const hopes = Array.from({ length: 5 }, () => claim(place));
	const first = (await Promise.race(hopes)) as Claim;
	first.tell(ADDRESS);
	const answers = await Promise.all(hopes);
	expect(answers.filter((one) => one === ADDRESS)).toHaveLength(4);
	first.end();
	const next = await claim(place);
	expect(next).not.toBe(ADDRESS);
	(next as Claim).end();
	expect(readdirSync(place)).toEqual([]);
});

// On Windows there is nothing to leave: a pipe's name goes with the process.
test.skipIf(process.platform === "win32")("a killed server keeps nobody out", async () => {
	await leaveSocket("server-killed");
	const next = await claim(folder);
	expect(next).toHaveProperty("tell");
	const [socket = "", ...more] = readdirSync(folder);
	expect(more).toEqual([]);
	// Whoever may not ask takes the server behind it for a killed one, or a killed one for a server.
	expect(statSync(join(folder, socket)).mode & 0o222).toBe(0o222);
	(next as Claim).end();
});
