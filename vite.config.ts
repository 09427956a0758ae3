import { readFileSync } from "node:fs";
import type { HtmlTagDescriptor, Plugin } from "vite";
import { defineConfig } from "vitest/config";
import { generate } from "./scripts/gen.ts";
import { FIRST_PICTURES, firstOf } from "./src/first-files.ts";
import { isPacked, media, pack } from "./src/kit/project.ts";

/** Milliseconds. */
const MOMENT = 50;
const PACKS = { "first.json": firstOf, "pack.json": (texts: Record<string, string>) => texts };

/**
 * The client's text files in one, as `pack.json`, and those of the first scene as `first.json`; pictures and sounds at
 * their own paths.
 */
function packFiles(): Plugin {
	return {
		name: "pack-files",
		configureServer(server) {
			let texts: Record<string, string> | undefined;
			for (const [name, partOf] of Object.entries(PACKS))
				server.middlewares.use(`/${name}`, (_request, response) => {
					texts ??= pack();
					response.setHeader("Content-Type", "application/json");
					response.end(JSON.stringify(partOf(texts)));
				});
			function renew(): void {
				try {
					generate();
					texts = pack();
				} catch (cause) {
					// Perhaps it is half-written. Until it is mended the page and the game server go on with what there was.
					server.config.logger.error((cause as Error).message);
					return;
				}
				// The game server has read them, too, and begins anew.
				server.environments.ssr.moduleGraph.onFileChange(`${server.config.root}/server/game.ts`);
				server.ws.send({ type: "full-reload" });
			}
			let saved: NodeJS.Timeout | undefined;
			server.watcher.on("all", (event, file) => {
				if (!isPacked(file) && (event === "change" || !file.endsWith(".ts"))) return;
				clearTimeout(saved);
				// Another branch brings many at once.
				saved = setTimeout(renew, MOMENT);
			});
		},
		generateBundle() {
			const texts = pack();
			for (const [fileName, partOf] of Object.entries(PACKS))
				this.emitFile({ type: "asset", fileName, source: JSON.stringify(partOf(texts)) });
			for (const path of media()) this.emitFile({ type: "asset", fileName: path, source: readFileSync(path) });
		},
	};
}

/** Milliseconds after which the client asks for a first picture anew. */
const PATIENCE = 30_000;

/** While the scripts still come the pictures are decoded and the browser finds its databases: later it is busy with graphics. */
const BEFORE_SCRIPTS = `firstPictures = Object.fromEntries(${JSON.stringify(FIRST_PICTURES)}.map((path) => [path,
	fetch(path, { signal: AbortSignal.timeout(${PATIENCE}) }).then((file) => file.blob()).then((bytes) => createImageBitmap(bytes, { premultiplyAlpha: "premultiply" }))
		.catch(() => null)]));
	indexedDB.databases?.().catch(() => {});`;

/** Tells the page what the first scene needs, so that all of it comes at once, and what to fetch while that scene asks. */
function filesAhead(): Plugin {
	const link = (href: string, attrs: object): HtmlTagDescriptor => ({ tag: "link", attrs: { href, ...attrs } });
	return {
		name: "files-ahead",
		transformIndexHtml(_html, { path, bundle = {}, chunk: first }) {
			// Pictures and measurements have pages of their own.
			if (path !== "/index.html") return [];
			const data = ["first.json", "settings.json"];
			const letters = Object.keys(bundle).filter((file) => file.endsWith(".woff2"));
			/** With all that it stands on. */
			const needs = (file: string): string[] => {
				const one = bundle[file];
				return one?.type === "chunk" ? [file, ...one.imports.flatMap(needs)] : [];
			};
			const there = needs(first?.fileName ?? "");
			const game = Object.values(bundle).flatMap((one) =>
				one.type === "chunk" && GAME.includes(one.name) ? needs(one.fileName) : [],
			);
			return [
				{ tag: "script", children: BEFORE_SCRIPTS, injectTo: "head-prepend" },
				...data.map((path) => link(path, { rel: "preload", as: "fetch", crossorigin: true })),
				...letters.map((file) => link(`/${file}`, { rel: "preload", as: "font", crossorigin: true })),
				{
					tag: "template",
					attrs: { id: "ahead" },
					children: [...new Set(game)]
						.filter((file) => !there.includes(file))
						.map((file) => link(`/${file}`, { rel: "modulepreload" })),
					injectTo: "body",
				},
			];
		},
	};
}

/** One sign that is no Latin one, and a browser keeps the whole file in twice the memory and reads it more slowly. */
function plainLetters(): Plugin {
	const escaped = (sign: string): string => `\\u${sign.charCodeAt(0).toString(16).padStart(4, "0")}`;
	return {
		name: "plain-letters",
		generateBundle(_options, bundle) {
			for (const file of Object.values(bundle))
				if (file.type === "chunk") file.code = file.code.replace(/[^\0-\x7f]/g, escaped);
		},
	};
}

/** What the first scene loads when it hears that nothing is new. */
const GAME = ["features.gen", "begin-game"];

/** What changes seldom stands apart from the game, so that a new version is a small download. */
const CHUNKS = [
	// With all that WebGL needs, and without the other two ways of drawing.
	{ name: "pixi", test: /pixi\.js[\\/].*[\\/]WebGLRenderer\.mjs$/ },
	// What the first scene has no use for comes after it.
	{ name: "packages", test: /node_modules[\\/](@?protobufjs|long|image-size)/ },
	{ name: "first", test: /node_modules(?![\\/](pixi\.js|@noble[\\/]ciphers|howler))/ },
	// A browser fetches few files at a time from one server.
	{ name: "start", tags: ["$initial" as const], includeDependenciesRecursively: false },
];

const BROWSER_TESTS = ["test/*browser.test.ts"];

// Whatever starts here, types and paths that come from data are up to date.
generate();

export default defineConfig({
	// It holds the blank settings alone: the build takes the host's own.
	publicDir: false,
	plugins: [packFiles(), filesAhead(), plainLetters()],
	build: {
		target: ["chrome110", "firefox115", "safari16"],
		// In kB. The features are one file on purpose.
		chunkSizeWarningLimit: 2000,
		rolldownOptions: { output: { codeSplitting: { groups: CHUNKS } } },
	},
	test: {
		setupFiles: "test/support/setup.ts",
		// Unchanged files are not translated again from one run to the next.
		experimental: { fsModuleCache: true },
		// Only for what would never end: a busy machine takes very long.
		testTimeout: 180_000,
		hookTimeout: 180_000,
		projects: [
			{
				extends: true,
				test: {
					name: "headless",
					include: ["src/**/*.test.ts", "server/**/*.test.ts", "test/**/*.test.ts"],
					exclude: BROWSER_TESTS,
				},
			},
			// After all others, and no more than two at once, so that a busy machine doesn't slow the pictures down.
			{
				extends: true,
				test: {
					name: "browser",
					include: BROWSER_TESTS,
					sequence: { groupOrder: 1 },
					maxWorkers: 2,
				},
			},
		],
	},
});
