/** The client and the game server's code straight from the sources, for a server of ours to hand out. */
import type { Server } from "node:http";
import { createServer } from "vite";
import type { ListenOptions } from "../server/listen";
import { PROJECT } from "../src/kit/project";

/** With `edits` they are seen at once; without, nobody disturbs what is open. */
export async function openVite(server: Server, edits: boolean): Promise<ListenOptions> {
	const vite = await createServer({
		root: PROJECT,
		logLevel: "warn",
		server: { middlewareMode: true, hmr: { server }, ...(edits ? {} : { watch: null }) },
	});
	return {
		server,
		pages: vite.middlewares,
		game: () => vite.ssrLoadModule("/server/game.ts") as Promise<typeof import("../server/game")>,
	};
}
