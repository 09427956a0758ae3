import { defineConfig, type Plugin } from "vitest/config";
import { pack } from "./src/kit/disk.ts";

/** The client's text files in one, as `pack.json`. */
function packFiles(): Plugin {
	return {
		name: "pack-files",
		configureServer(server) {
			server.middlewares.use("/pack.json", (_request, response) => {
				response.setHeader("Content-Type", "application/json");
				response.end(JSON.stringify(pack()));
			});
		},
		generateBundle() {
			this.emitFile({ type: "asset", fileName: "pack.json", source: JSON.stringify(pack()) });
		},
	};
}

/** The local game server behind the same address. Its code is read anew for each request, so that edits arrive. */
function gameServer(): Plugin {
	return {
		name: "game-server",
		configureServer(server) {
			server.middlewares.use(async (request, response, next) => {
				if (request.method !== "POST") return next();
				const { serveGame } = await server.ssrLoadModule("/server/game.ts");
				if (!(await serveGame(request, response))) next();
			});
		},
	};
}

export default defineConfig({
	plugins: [packFiles(), gameServer()],
	build: { target: "es2022" },
	test: { include: ["src/**/*.test.ts", "server/**/*.test.ts", "test/**/*.test.ts"], setupFiles: "test/setup.ts" },
});
