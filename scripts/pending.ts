/** `npm run pending`: what is called but not built yet, with the places that call it. */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { filesIn, PROJECT } from "../src/kit/project";

const CALL = /\bpending(?:<[^(]*>)?\(\s*(["'`])(.+?)\1/g;

const places = new Map<string, string[]>();
for (const path of [...filesIn("src"), ...filesIn("server")]) {
	if (!path.endsWith(".ts") || path.endsWith(".test.ts")) continue;
	const text = readFileSync(join(PROJECT, path), "utf8");
	for (const { 2: name = "", index } of text.matchAll(CALL)) {
		const line = text.slice(0, index).split("\n").length;
		places.set(name, [...(places.get(name) ?? []), `${path}:${line}`]);
	}
}
for (const name of [...places.keys()].sort()) console.log(`${name}\n    ${places.get(name)?.join("\n    ")}`);
console.log(places.size ? `\n${places.size} not built yet` : "Everything that is called is built.");
