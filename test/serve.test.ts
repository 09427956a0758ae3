/** What stands in a server's way is told in one sentence. */
import { execFile } from "node:child_process";
import { mkdirSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test } from "vitest";
import { type Claim, claim } from "../server/claim";
import { type Listening, listen } from "../server/listen";
import { PROJECT } from "../src/kit/project";

const ADDRESS = "http://127.0.0.1:1";

let folder: string;
let game: Claim;
let server: Listening;
beforeAll(async () => {
	folder = mkdtempSync(join(tmpdir(), "serve-"));
	const accounts = join(folder, "used", "accounts");
	mkdirSync(accounts, { recursive: true });
	game = (await claim(accounts)) as Claim;
	game.tell(ADDRESS);
	server = await listen();
});
afterAll(async () => {
	game.end();
	await server.close();
	rmSync(folder, { recursive: true });
});

const start = (data: string, port: string): Promise<{ code: unknown; words: string }> =>
	new Promise((done) => {
		const options = ["scripts/run.mjs", "dev", "--data", data, "--port", port];
		execFile(process.execPath, options, { cwd: PROJECT }, (cause, _told, words) => done({ code: cause?.code, words }));
	});

test("a second server on the same accounts says where the game runs", async () => {
	const data = join(folder, "used");
	const words = `The game runs already at ${ADDRESS}, with the accounts in ${data}.\n`;
	expect(await start(data, "0")).toEqual({ code: 1, words });
});

test("a port that is taken is no programming error", async () => {
	const { port } = new URL(server.url);
	expect(await start(join(folder, "free"), port)).toEqual({
		code: 1,
		words: `Port ${port} is taken: name another one, or none at all.\n`,
	});
});
