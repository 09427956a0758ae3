/** `npm run dev` while files are saved: the game server's code is the latest, whole and loaded once. */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { createServer as createHttpServer } from "node:http";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { createServer, normalizePath, type ViteDevServer } from "vite";
import { afterEach, beforeEach, expect, test } from "vitest";
import { latestGame, openVite } from "../scripts/vite-pages";
import { listen } from "../server/listen";

/** A server in small: features register as they load. One is slow, and the last uses the first. */
const FILES = {
	"registry.ts": `
		export const names: string[] = [];
		export function register(name: string): void {
			if (names.includes(name)) throw new Error(name + " is there already");
			names.push(name);
		}`,
	"shop.ts": `import { register } from "./registry"; register("shop");`,
	"arena.ts": `import { register } from "./registry"; register("arena"); await new Promise((done) => setTimeout(done, 100));`,
	"guild.ts": `import "./shop"; import { register } from "./registry"; register("guild");`,
	"game.ts": `
		import "./shop"; import "./arena"; import "./guild"; export { names } from "./registry";
		export const connected = ["a player"];
		export const handOver = () => connected.pop();`,
};

let root: string;
let vite: ViteDevServer;
let game: () => Promise<{ names: string[]; connected: string[] }>;

/**
 * Touches the disk only. Vite's watcher is off in these tests, so it learns of nothing until
 * `save` tells it.
 */
const write = (file: string, text: string): void => writeFileSync(join(root, "server", file), text);
/** Vite hears of it, and marks the file twice: at once, and when it has found out which pages it concerns. */
function save(file: string, text: string): void {
	write(file, text);
	const [graph, path] = [vite.environments.ssr.moduleGraph, normalizePath(join(root, "server", file))];
	graph.onFileChange(path);
	const markAgain = (): void =>
		graph.getModulesByFile(path)?.forEach((one) => graph.invalidateModule(one, new Set(), Date.now(), true));
	// 60 ms is longer than the 40 ms between two saves in the first test, so the second mark of
	// one save falls after the next save, and may come in the middle of a load.
	setTimeout(markAgain, 60);
}
const names = async (): Promise<string[]> => (await game()).names;
const pause = (time: number): Promise<unknown> => new Promise((done) => setTimeout(done, time));

// Each test gets its own folder and its own Vite, so neither edits nor loaded modules carry over.
beforeEach(async () => {
	root = mkdtempSync(join(tmpdir(), "edits-"));
	mkdirSync(join(root, "server"));
	for (const [file, text] of Object.entries(FILES)) write(file, text);
	vite = await createServer({
		root,
		configFile: false,
		logLevel: "silent",
		server: { middlewareMode: true, watch: null, ws: false },
	});
	game = latestGame(vite) as unknown as typeof game;
});
afterEach(async () => {
	// Vite is closed first, so that it no longer works on the folder when that is removed.
	await vite.close();
	rmSync(root, { recursive: true });
});

test("whoever asks while files are saved gets the latest, and all of it", async () => {
	const LATEST = ["shop 3", "arena", "guild"];
	const asked = [names()];
	for (const name of ["shop 1", "shop 2", "shop 3"]) {
		// `arena.ts` takes 100 ms to load, so each save comes while an earlier load may still be
		// under way.
		await pause(40);
		save("shop.ts", FILES["shop.ts"].replace("shop", name));
		asked.push(names());
	}
	const heard = await Promise.all(asked);
	// An answer given in between may be of an older version but must be whole: a load cut short
	// would lack a name, and a registry used twice would throw in `register`. Only the last answer
	// must be the newest.
	expect(heard.map((each) => each.length)).toEqual([3, 3, 3, 3]);
	expect([heard.at(-1), await names()]).toEqual([LATEST, LATEST]);
});

test("a file with a fault is told of until it is mended", async () => {
	// Loads a good version first, so the fault arrives as an edit. Asking twice then shows that
	// the error isn't followed by the old version.
	await names();
	save("arena.ts", "export const half = {");
	await expect(names()).rejects.toThrow("arena.ts");
	await expect(names()).rejects.toThrow("arena.ts");
	save("arena.ts", FILES["arena.ts"]);
	expect(await names()).toEqual(["shop", "arena", "guild"]);
});

test("who is connected to a former version is handed over to the latest", async () => {
	const former = await game();
	// Without an edit the same module comes back. After one, `connected` exists once per version,
	// and the former list is empty because `handOver` took its player out.
	expect(await game()).toBe(former);
	save("shop.ts", `${FILES["shop.ts"]} // edited`);
	expect([(await game()).connected, former.connected]).toEqual([["a player"], []]);
});

test("a file that isn't there is told as missing, and an address that is thousands of folders deep doesn't end the server", async () => {
	const server = await openVite(createHttpServer(), false).then(listen);
	// The second path has 14,000 characters, which stays below Node's default limit of 16 KiB for
	// headers, so the request does reach the code that looks for files.
	for (const path of ["/res/music/none.mp3", "/a".repeat(7_000)])
		expect((await fetch(server.url + path)).status).toBe(404);
	await server.close();
});
