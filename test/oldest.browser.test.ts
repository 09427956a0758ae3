/** The built client holds nothing that the oldest browsers don't know. The compiler sees that in our own calls alone. */
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";
import { build } from "../scripts/build";
import { filesIn, PROJECT } from "../src/kit/project";

const NEWER = [
	// A pattern that looks behind itself: it would keep Safari from the whole file.
	/\(\?<[=!]/,
	/\bURL\.(canParse|parse)\(/,
	/\bAbortSignal\.any\(/,
	/\bPromise\.(try|withResolvers)\(/,
	/\b(Array\.fromAsync|(Object|Map)\.groupBy)\(/,
];

test("neither the game nor its packages do", async () => {
	await build();
	const programs = filesIn("dist/assets").filter((path) => path.endsWith(".js"));
	const code = programs.map((path) => readFileSync(join(PROJECT, path), "utf8")).join("\n");
	expect(code.length).toBeGreaterThan(1e6);
	expect(NEWER.flatMap((one) => one.exec(code)?.[0] ?? [])).toEqual([]);
});
