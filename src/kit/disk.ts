/** The project's own files, straight from the disk: for tests, scripts and the local server. */
import { existsSync, readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { files } from "./files.ts";

export const PROJECT = join(import.meta.dirname, "../..");

/** Folders whose text files the client reads. */
export const PACKED = ["src/cfg/", "res/", "proto/"];
const TEXTS = /\.(tsv|json|proto)$/;

export function useDisk(): void {
	files.use({
		read(path) {
			const icon = /^icons\/(.+)\.svg$/.exec(path);
			if (icon) return iconPaths(icon[1] as string);
			const file = join(PROJECT, path);
			return existsSync(file) ? readFileSync(file, "utf8") : null;
		},
		list: (folder) =>
			existsSync(join(PROJECT, folder))
				? readdirSync(join(PROJECT, folder), { recursive: true, withFileTypes: true })
						.filter((entry) => entry.isFile() && TEXTS.test(entry.name))
						.map((entry) => join(entry.parentPath, entry.name).slice(PROJECT.length + 1))
				: [],
	});
}

let icons: Record<string, { body: string }> | null = null;

/** The outlines of an icon of the set, one path a line. */
export function iconPaths(name: string): string | null {
	icons ??= JSON.parse(readFileSync(join(PROJECT, "node_modules/@iconify-json/game-icons/icons.json"), "utf8")).icons;
	const body = icons?.[name]?.body;
	return body ? [...body.matchAll(/ d="([^"]+)"/g)].map((match) => match[1]).join("\n") : null;
}

/** Every text file of the client in one record, with the icons that the drawings name. */
export function pack(): Record<string, string> {
	useDisk();
	const all: Record<string, string> = {};
	for (const folder of PACKED) for (const path of files.list(folder)) all[path] = files.read(path) as string;
	for (const line of (all["res/art.tsv"] ?? "").split("\n").slice(1)) {
		const icon = line.split("\t")[1];
		const paths = icon && iconPaths(icon);
		if (paths) all[`icons/${icon}.svg`] = paths;
	}
	return all;
}
