/** What stands in a server's way is told in one sentence: whoever starts it sees nothing else of a `Needed`. */
import { spawnSync } from "node:child_process";
import { copyFileSync, mkdirSync, mkdtempSync, rmSync } from "node:fs";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { serve } from "../scripts/serve";
import { PROJECT } from "../src/kit/project";

const game = createServer();
let folder: string;
let port: number;
beforeAll(async () => {
	folder = mkdtempSync(join(tmpdir(), "serve-"));
	vi.spyOn(console, "log").mockReturnValue();
	await start("used", "0");
	port = (game.address() as AddressInfo).port;
});
afterAll(() => {
	vi.unstubAllEnvs();
	game.close();
	rmSync(folder, { recursive: true });
});

function start(data: string, port: string): Promise<void> {
	vi.stubEnv("GAME_DATA", join(folder, data));
	vi.stubEnv("GAME_PORT", port);
	return serve(async () => (data === "used" ? { server: game } : {}));
}

test("a folder whose path the build can't read is named before anything is installed", () => {
	const scripts = join(folder, "c#/scripts");
	mkdirSync(scripts, { recursive: true });
	copyFileSync(join(PROJECT, "scripts/run.mjs"), join(scripts, "run.mjs"));
	const { stdout, stderr } = spawnSync(process.execPath, [join(scripts, "run.mjs"), "start"], { encoding: "utf8" });
	expect(stdout + stderr).toMatch(/^The game can't be built in .+: put it into a folder without "#" in its path\.\n$/);
});

test("a second server on the same accounts says where the game runs, and which process that is", async () => {
	const there = `http://127.0.0.1:${port} (process ${process.pid})`;
	const message = `The game runs already at ${there}, with the accounts in ${join(folder, "used")}.`;
	await expect(start("used", "0")).rejects.toMatchObject({ name: "Needed", message });
});

test("a port that is taken is no programming error", async () => {
	const message = `Port ${port} is taken: name another one, or none at all.`;
	await expect(start("free", String(port))).rejects.toMatchObject({ name: "Needed", message });
});

test("what all players share and nobody can read is told at the start, as after one as another user", async () => {
	const accounts = join(folder, "other/accounts");
	// A folder stands for it: whoever may do everything reads every file.
	mkdirSync(join(accounts, "shared-ladder.json"), { recursive: true });
	const message = expect.stringContaining(`No accounts can be kept in ${accounts}: EISDIR`);
	await expect(start("other", "0")).rejects.toMatchObject({ name: "Needed", message });
});
