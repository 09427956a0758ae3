/** What the client's size comes from, and what comes along twice or for nothing. */
import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import { basename, join, relative } from "node:path";
import { build, type Rolldown } from "vite";
import { filesIn, media, PROJECT } from "../src/kit/project";

/** Smaller files are not worth a word. */
const LARGE = 8000;

const bytesOf = (path: string): Buffer => readFileSync(join(PROJECT, path));

/** A package's name, a feature's across its folders, or else the folder in src. */
function ownerOf(module: string): string {
	const path = relative(PROJECT, module);
	const owners = [/node_modules\/((?:@[^/]+\/)?[^/]+)/, /^src\/(?:ui|model)\/([^/]+)\//, /^src\/([^/]+)\//];
	return owners.map((owner) => owner.exec(path)?.[1]).find(Boolean) ?? "others";
}

function largestFirst(parts: [owner: string, bytes: number][]): [string, number][] {
	const sums = new Map<string, number>();
	for (const [owner, bytes] of parts) sums.set(owner, (sums.get(owner) ?? 0) + bytes);
	return [...sums].sort((one, other) => other[1] - one[1]);
}

/** As built; a module's share is taken before the file is made small. */
export async function scriptsByFeature(): Promise<[string, number][]> {
	const { output } = (await build({
		root: PROJECT,
		logLevel: "warn",
		build: { write: false },
	})) as Rolldown.RolldownOutput;
	const parts = output.flatMap((file) => {
		if (file.type !== "chunk") return [];
		const modules = Object.entries(file.modules);
		const shrunk = file.code.length / modules.reduce((sum, [, { renderedLength }]) => sum + renderedLength, 1);
		return modules.map(([module, { renderedLength }]): [string, number] => [ownerOf(module), renderedLength * shrunk]);
	});
	return largestFirst(parts);
}

/** Those in a folder of their own kind by that folder, the others by the first word of their names. */
function kindOf(path: string): string {
	const [, top = "", below = ""] = path.split("/");
	if (top === "bigImage") return below.split(/[_.\d]/)[0] as string;
	return top === "img" ? below : top;
}

export const mediaByFeature = (): [string, number][] =>
	largestFirst(media().map((path) => [kindOf(path), bytesOf(path).length]));

/** Large files that equal another one, or whose name, without a number at its end, stands nowhere. */
export function spareFiles(): string[] {
	const texts = [...filesIn("src"), ...filesIn("res")].filter(
		(path) => /\.(ts|tsv|json)$/.test(path) && !path.endsWith(".gen.ts"),
	);
	const everything = texts.map((path) => bytesOf(path).toString()).join("\n");
	const seen = new Set<string>();
	return media().filter((path) => {
		const bytes = bytesOf(path);
		const hash = createHash("sha256").update(bytes).digest("hex");
		const name = basename(path).replace(/_?\d*(@\dx)?\.\w+$/, "");
		// A name may be put together from its first or last word.
		const built = name.includes("_") ? [name.replace(/^[^_]*/, "}"), name.replace(/[^_]*$/, "$$")] : [];
		const isNamed = [name, ...built].some((part) => everything.includes(part));
		const isSpare = seen.has(hash) || !isNamed;
		seen.add(hash);
		return isSpare && bytes.length > LARGE;
	});
}
