/** The client and the game server's code straight from the sources, for a server of ours to hand out. */
import type { Server } from "node:http";
import { createServer, createServerModuleRunner, type EnvironmentModuleNode, type ViteDevServer } from "vite";
import { EvaluatedModules, type ModuleRunner } from "vite/module-runner";
import type { ListenOptions, Pages } from "../server/listen";
import { PROJECT } from "../src/kit/project";
import { makeSettings } from "./settings";

/** Longer than that of any file. Vite ends with the whole process at one that is thousands of folders deep. */
const LONGEST_ADDRESS = 2_000;

/** With `edits` they are seen at once; without, nobody disturbs what is open. */
export async function openVite(server: Server, edits: boolean): Promise<ListenOptions> {
	// Vite hands them out as they stand there.
	makeSettings();
	const vite = await createServer({
		root: PROJECT,
		logLevel: "warn",
		// A file that is missing is told as missing: the client would wait for one that comes as a page.
		appType: "mpa",
		server: { middlewareMode: true, hmr: { server }, ...(edits ? {} : { watch: null }) },
	});
	const pages: Pages = (request, response, next) =>
		(request.url ?? "").length > LONGEST_ADDRESS ? next() : vite.middlewares(request, response, next);
	return { server, pages, game: latestGame(vite) };
}

const GAME = "/server/game.ts";
type Game = typeof import("../server/game");

interface Version {
	entry: EnvironmentModuleNode;
	edited: number;
	runner: ModuleRunner;
	code: Promise<Game>;
}

/** The game server's files register as they load: one that is saved meanwhile must not do so a second time. */
class LoadedOnce extends EvaluatedModules {
	override invalidateModule(): void {}
}

/** Gives the game server's code. After an edit all of it is loaded anew, apart from what was there before. */
export function latestGame(vite: ViteDevServer): () => Promise<Game> {
	let latest: Version | null = null;

	async function version(): Promise<Version> {
		const { ssr } = vite.environments;
		// Vite marks whatever leads to a file that has changed.
		const entry = await ssr.moduleGraph.ensureEntryFromUrl(GAME);
		const edited = entry.lastInvalidationTimestamp;
		if (latest?.entry === entry && latest.edited === edited) return latest;
		latest?.runner.close();
		latest?.code.then((former) => former.handOver()).catch(() => {});
		const runner = createServerModuleRunner(ssr, { hmr: false, evaluatedModules: new LoadedOnce() });
		latest = { entry, edited, runner, code: runner.import<Game>(GAME) };
		return latest;
	}

	return async function game(): Promise<Game> {
		const asked = await version();
		await asked.code.catch(() => {});
		return asked === (await version()) ? asked.code : game();
	};
}
