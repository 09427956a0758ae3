/** The built client: made when something changed, and handed out. */
import { createHash } from "node:crypto";
import { accessSync, readFileSync, constants as rights, statSync, utimesSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { promisify } from "node:util";
import { brotliCompress, constants, gzip } from "node:zlib";
import sirv from "sirv";
import type { Pages } from "../server/listen";
import { filesIn, PROJECT } from "../src/kit/project";
import { makeSettings, TAKEN, takeSettings } from "./settings";

const BUILT_FROM = ["src", "res", "proto"];
const ALSO = ["index.html", "package.json", "package-lock.json", "vite.config.ts"];

export const DIST = join(PROJECT, "dist");
const STAMP = join(DIST, ".built-from");

/** Changes with any file that the client is built from. */
function fingerprint(): string {
	const hash = createHash("sha256");
	for (const path of [...BUILT_FROM.flatMap(filesIn), ...ALSO]) {
		const { size, mtimeMs } = statSync(join(PROJECT, path));
		hash.update(`${path} ${size} ${mtimeMs}\n`);
	}
	return hash.digest("hex");
}

function builtFrom(): string {
	try {
		return readFileSync(STAMP, "utf8");
	} catch {
		return "";
	}
}

const WORTH_IT = 1024;
const SHRINK = {
	br: (text: Buffer) => promisify(brotliCompress)(text, { params: { [constants.BROTLI_PARAM_QUALITY]: 10 } }),
	gz: (text: Buffer) => promisify(gzip)(text, { level: 9 }),
};

/** Puts a small twin beside each larger text file, for the server to send instead. */
async function compress(): Promise<void> {
	// The settings change without a build: a twin would still tell the former ones.
	const texts = filesIn("dist").filter((path) => /\.(js|json|css)$/.test(path) && path !== TAKEN);
	await Promise.all(
		texts.map(async (path) => {
			const file = join(PROJECT, path);
			const text = readFileSync(file);
			if (text.length < WORTH_IT) return;
			for (const [ending, shrink] of Object.entries(SHRINK)) writeFileSync(`${file}.${ending}`, await shrink(text));
		}),
	);
}

/**
 * What is written again as it was keeps its time. Browsers know a file by its size and time: they would fetch all of them
 * again after every update.
 */
export async function keepingTimes(folder: string, write: () => Promise<void>): Promise<void> {
	const look = (path: string): { time: Date; contents: string } => {
		const file = join(PROJECT, path);
		const contents = createHash("sha256").update(readFileSync(file)).digest("hex");
		return { time: statSync(file).mtime, contents };
	};
	const former = new Map(filesIn(folder).map((path) => [path, look(path)]));
	await write();
	for (const path of filesIn(folder)) {
		const was = former.get(path);
		if (was?.contents === look(path).contents) utimesSync(join(PROJECT, path), was.time, was.time);
	}
}

/** Vite takes from the process whether the client is one for players, and a test's process says that it is not. */
async function inProduction(work: () => Promise<void>): Promise<void> {
	const former = process.env["NODE_ENV"];
	process.env["NODE_ENV"] = "production";
	try {
		await work();
	} finally {
		if (former === undefined) delete process.env["NODE_ENV"];
		else process.env["NODE_ENV"] = former;
	}
}

/** Takes the settings alone when dist was built from the very same files. */
export async function build(): Promise<void> {
	// Before dist is emptied, where they may have stood.
	makeSettings();
	const now = fingerprint();
	if (builtFrom() === now) return takeSettings();
	// Vite would tell the same with a stack.
	accessSync(PROJECT, rights.W_OK);
	console.log("Building the client …");
	await keepingTimes("dist", async () => {
		await inProduction(async () => {
			const vite = await import("vite");
			await vite.build({ root: PROJECT, logLevel: "warn" });
		});
		takeSettings();
		await compress();
	});
	writeFileSync(STAMP, now);
}

/** A page of ours that is no part of the client, built like it: for measurements. */
export async function buildPage(page: string): Promise<Pages> {
	const folder = join(PROJECT, "out", "pages");
	await inProduction(async () => {
		const vite = await import("vite");
		const options = { outDir: folder, emptyOutDir: true, rolldownOptions: { input: join(PROJECT, page) } };
		await vite.build({ root: PROJECT, configFile: false, publicDir: false, logLevel: "warn", build: options });
	});
	return sirv(folder);
}

/** Files whose names tell their contents are kept by the browser; it asks anew for all others. */
export const builtClient = (): Pages =>
	sirv(DIST, {
		// Looks at the disk for each request: the client may be built anew while the server runs.
		dev: true,
		etag: true,
		brotli: true,
		gzip: true,
		setHeaders: (response, path) =>
			response.setHeader("Cache-Control", path.startsWith("/assets/") ? "max-age=31536000, immutable" : "no-cache"),
	});

/** The same for tests and measurements: it plays here, whatever servers the developer's own settings name. */
export function clientAtHome(): Pages {
	const client = builtClient();
	return (request, response, next) =>
		request.url === "/settings.json" ? response.end("{}") : client(request, response, next);
}
