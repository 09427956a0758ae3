import { readFileSync } from "node:fs";
import { defineConfig, type Plugin } from "vitest/config";
import { generate } from "./scripts/gen.ts";
import { isPacked, media, pack } from "./src/kit/project.ts";

/** The client's text files in one, as `pack.json`; pictures and sounds at their own paths. */
function packFiles(): Plugin {
	return {
		name: "pack-files",
		configureServer(server) {
			server.middlewares.use("/pack.json", (_request, response) => {
				response.setHeader("Content-Type", "application/json");
				response.end(JSON.stringify(pack()));
			});
			server.watcher.on("all", (event, file) => {
				// The game server's files register as they load: it is loaded anew as a whole, or not at all.
				if (file.endsWith(".ts")) server.environments.ssr.moduleGraph.invalidateAll();
				if (!isPacked(file) && (event === "change" || !file.endsWith(".ts"))) return;
				generate();
				for (const { moduleGraph } of Object.values(server.environments)) moduleGraph.invalidateAll();
				server.ws.send({ type: "full-reload" });
			});
		},
		generateBundle() {
			this.emitFile({ type: "asset", fileName: "pack.json", source: JSON.stringify(pack()) });
			for (const path of media()) this.emitFile({ type: "asset", fileName: path, source: readFileSync(path) });
		},
	};
}

/** Tells the page which file the features are in, so that it can fetch them before it may run them. */
function featuresAhead(): Plugin {
	return {
		name: "features-ahead",
		transformIndexHtml(_html, { bundle = {} }) {
			const files = Object.values(bundle).filter((file) => file.type === "chunk" && file.name === "features.gen");
			const links = files.map(({ fileName }) => ({
				tag: "link",
				attrs: { rel: "modulepreload", href: `/${fileName}` },
			}));
			return [{ tag: "template", attrs: { id: "ahead" }, children: links, injectTo: "body" }];
		},
	};
}

/** What changes seldom stands apart from the game, so that a new version is a small download. */
const CHUNKS = [
	// With all that WebGL needs, and without the other two ways of drawing.
	{ name: "pixi", test: /pixi\.js[\\/].*[\\/]WebGLRenderer\.mjs$/ },
	{ name: "packages", test: /node_modules(?![\\/](pixi\.js|@noble[\\/]ciphers))/ },
];

const BROWSER_TESTS = ["test/*browser.test.ts"];

// Whatever starts here, types and paths that come from data are up to date.
generate();

export default defineConfig({
	plugins: [packFiles(), featuresAhead()],
	build: {
		target: "es2022",
		// In kB. The features are one file on purpose.
		chunkSizeWarningLimit: 2000,
		rolldownOptions: { output: { codeSplitting: { groups: CHUNKS } } },
	},
	test: {
		setupFiles: "test/support/setup.ts",
		// Unchanged files are not translated again from one run to the next.
		experimental: { fsModuleCache: true },
		// A busy machine answers late.
		testTimeout: 30_000,
		hookTimeout: 60_000,
		projects: [
			{
				extends: true,
				test: {
					name: "headless",
					include: ["src/**/*.test.ts", "server/**/*.test.ts", "test/**/*.test.ts"],
					exclude: BROWSER_TESTS,
				},
			},
			// Alone, so that a busy machine doesn't slow the pictures down.
			{
				extends: true,
				test: {
					name: "browser",
					include: BROWSER_TESTS,
					sequence: { groupOrder: 1 },
					fileParallelism: false,
					testTimeout: 120_000,
				},
			},
		],
	},
});
