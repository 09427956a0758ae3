/** What is called but not built yet, with the places that call it: `pending` and `notBuilt` calls, and full screens. */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { filesIn, PROJECT } from "../src/kit/project";

const CALL = /\b(?:pending|notBuilt)(?:<[^(]*>)?\(\s*(["'`])(?<name>.+?)\1/g;
const SCREEN = /\b(?<name>LAYER_ID\.\w+)/g;
const BUILT_SCREEN = /\bdefineScreen\(\s*(?<name>LAYER_ID\.\w+)/g;

interface Source {
	path: string;
	text: string;
}

/** The places where something is named, as "src/x.ts:12". */
function placesOf(sources: readonly Source[], naming: RegExp): Map<string, string[]> {
	const places = new Map<string, string[]>();
	for (const { path, text } of sources)
		for (const { groups, index } of text.matchAll(naming)) {
			const name = groups?.["name"] as string;
			const line = text.slice(0, index).split("\n").length;
			places.set(name, [...(places.get(name) ?? []), `${path}:${line}`]);
		}
	return places;
}

export function unbuilt(): Map<string, readonly string[]> {
	const sources = [...filesIn("src"), ...filesIn("server")]
		.filter((path) => path.endsWith(".ts") && !path.endsWith(".test.ts"))
		.map((path) => ({ path, text: readFileSync(join(PROJECT, path), "utf8") }));
	const screens = placesOf(sources, SCREEN);
	for (const name of placesOf(sources, BUILT_SCREEN).keys()) screens.delete(name);
	return new Map<string, readonly string[]>([...placesOf(sources, CALL), ...screens]);
}
