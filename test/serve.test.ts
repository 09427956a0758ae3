/** What stands in a server's way is told in one sentence: whoever starts it sees nothing else of a `Needed`. */
import { mkdirSync, mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, beforeAll, expect, test, vi } from "vitest";
import { serve } from "../scripts/serve";
import { type Claim, claim } from "../server/claim";
import { type Listening, listen } from "../server/listen";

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
	vi.unstubAllEnvs();
	game.end();
	await server.close();
	rmSync(folder, { recursive: true });
});

function start(data: string, port: string): Promise<void> {
	vi.stubEnv("GAME_DATA", data);
	vi.stubEnv("GAME_PORT", port);
	return serve(async () => ({}));
}

test("a second server on the same accounts says where the game runs", async () => {
	const data = join(folder, "used");
	const message = `The game runs already at ${ADDRESS}, with the accounts in ${data}.`;
	await expect(start(data, "0")).rejects.toMatchObject({ name: "Needed", message });
});

test("a port that is taken is no programming error", async () => {
	const { port } = new URL(server.url);
	const message = `Port ${port} is taken: name another one, or none at all.`;
	await expect(start(join(folder, "free"), port)).rejects.toMatchObject({ name: "Needed", message });
});
