/** What a start says and leaves. What stands in its way is told in one sentence: nobody sees anything else of a `Needed`. */
import { spawnSync } from "node:child_process";
import { copyFileSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { serve } from "../scripts/serve";
import type { Account } from "../server/accounts";
import { Store } from "../server/store";
import { PROJECT } from "../src/kit/project";

/**
 * Runs from beforeAll to afterAll on the accounts in "used". The tests of a second server and of a
 * taken port need it alive, and the one about the accounts' place reads what its start has said.
 */
const game = createServer();
let folder: string;
let port: number;
beforeAll(async () => {
	folder = mkdtempSync(join(tmpdir(), "serve-"));
	// The spy has to be there before the first start: it keeps the log quiet and collects the
	// calls that later tests search.
	vi.spyOn(console, "log").mockReturnValue();
	// Port 0 leaves the choice to the system, so the real number can be read from the server's
	// address only after the start is done.
	await start("used", "0", game);
	port = (game.address() as AddressInfo).port;
});
afterAll(() => {
	vi.unstubAllEnvs();
	game.close();
	rmSync(folder, { recursive: true });
});

/**
 * The settings go in through the environment, as a host would give them, and stay until the next
 * start overwrites them or afterAll takes them back. Each `data` name is a folder of its own in
 * the temporary one, so starts get in each other's way only where a test repeats a name or a port.
 */
function start(data: string, port: string, server = createServer(), host = "127.0.0.1"): Promise<void> {
	vi.stubEnv("GAME_DATA", join(folder, data));
	vi.stubEnv("GAME_PORT", port);
	vi.stubEnv("GAME_HOST", host);
	return serve(async () => ({ server }));
}

/** What `npm start` says in a folder that holds no more of the project than its door. */
function startIn(project: string): string {
	const scripts = join(project, "scripts");
	mkdirSync(scripts, { recursive: true });
	copyFileSync(join(PROJECT, "scripts/run.mjs"), join(scripts, "run.mjs"));
	// Runs to its end before the test goes on. Both streams are joined, so it doesn't matter on
	// which of them a sentence is said.
	const { stdout, stderr } = spawnSync(process.execPath, [join(scripts, "run.mjs"), "start"], { encoding: "utf8" });
	return stdout + stderr;
}

test("a folder whose path the build can't read is named before anything is installed", () => {
	// The pattern is anchored at both ends: this sentence is the whole output, so no word about
	// installing comes before or after it.
	expect(startIn(join(folder, "c#"))).toMatch(
		/^The game can't be built in .+: put it into a folder without "#" in its path\.\n$/,
	);
});

test("installing leaves the lock file as it came, or git would refuse the next update", () => {
	const project = join(folder, "clone");
	const lock = join(project, "package-lock.json");
	mkdirSync(join(project, "node_modules"), { recursive: true });
	writeFileSync(join(project, "package.json"), "{}");
	// Every npm would write it otherwise, and needs no registry for that.
	const text = '{"lockfileVersion":3,"packages":{"node_modules/gone":{"version":"1.0.0"}}}';
	writeFileSync(lock, text);
	// Shows that the installing was reached; without it, an untouched lock file would prove
	// nothing.
	expect(startIn(project)).toContain("Installing packages");
	expect(readFileSync(lock, "utf8")).toBe(text);
});

test("the start says where the accounts are, and that nobody has played there yet where that is so", async () => {
	// Saved before the start, so that the server finds one account in "played", while "used" holds
	// none.
	const accounts = new Store(join(folder, "played/accounts"));
	accounts.put({ uid: "Liu Bei" } as Account);
	accounts.save();
	const server = createServer();
	await start("played", "0", server);
	server.close();
	const said = vi.mocked(console.log).mock.calls.join("");
	expect(said).toContain(`${join(folder, "used")} (nobody has played there yet)\n`);
	// The line break right after the path matters: with the remark about nobody having played, the
	// text would not match.
	expect(said).toContain(`${join(folder, "played")}\n`);
});

test("an open server names both addresses of its own machine: a browser knows other accounts at each", async () => {
	const server = createServer();
	await start("open", "0", server, "0.0.0.0");
	const { port } = server.address() as AddressInfo;
	server.close();
	// If the pattern doesn't match, the empty list leaves both names undefined, and the comparison
	// fails instead of the destructuring.
	const [, first, second] = vi.mocked(console.log).mock.lastCall?.[0].match(/(http\S+)\n +(http\S+) \(for /) ?? [];
	expect([first, second]).toEqual([`http://127.0.0.1:${port}`, `http://localhost:${port}`]);
});

test("whoever leaves the host's setting empty opens the game to nobody else", async () => {
	const server = createServer();
	// An empty string doesn't trigger the default of start(), so the setting really arrives empty.
	await start("closed", "0", server, "");
	const { address } = server.address() as AddressInfo;
	server.close();
	expect(address).toBe("127.0.0.1");
});

test("a second server on the same accounts says where the game runs, and which process that is", async () => {
	// The first server lives in this very process, hence its own process number.
	const there = `http://127.0.0.1:${port} (process ${process.pid})`;
	const message = `The game runs already at ${there}, with the accounts in ${join(folder, "used")}.`;
	// With port 0 no port can clash, so the accounts are the only thing both starts share.
	await expect(start("used", "0")).rejects.toMatchObject({ name: "Needed", message });
});

test("a port that is taken is no programming error", async () => {
	const message = `Port ${port} is taken: name another one, or none at all.`;
	// The other way round: a folder of its own, and the port as the only thing in common.
	await expect(start("free", String(port))).rejects.toMatchObject({ name: "Needed", message });
});

test("without a port the next free one is taken, not any: browsers know their accounts by it", async () => {
	const servers = [createServer(), createServer()];
	// Both servers stay open until their ports are read, so the second has to pass over the port
	// of the first.
	for (const [i, server] of servers.entries()) await start(`turn ${i}`, "", server);
	const ports = servers.map((server) => (server.address() as AddressInfo).port);
	for (const server of servers) server.close();
	// Somebody else may have the first ones.
	expect(ports.filter((port) => port >= 7280 && port < 7300)).toEqual(ports);
});

test("what all players share and nobody can read is told at the start, as after one as another user", async () => {
	const accounts = join(folder, "other/accounts");
	// A folder stands for it: whoever may do everything reads every file.
	mkdirSync(join(accounts, "shared-ladder.json"), { recursive: true });
	// Reading a folder as if it were a file fails with EISDIR, and the sentence has to pass that
	// reason on.
	const message = expect.stringContaining(`No accounts can be kept in ${accounts}: EISDIR`);
	await expect(start("other", "0")).rejects.toMatchObject({ name: "Needed", message });
});
