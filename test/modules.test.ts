/** The order in which features are loaded must not matter. */
import { join } from "node:path";
import { expect, test, vi } from "vitest";
import { filesIn, PROJECT } from "../src/kit/project";

const NO_MODULES = /\.(test|d|page)\.ts$/;
const NEED_A_BROWSER = /^src\/(main|look|shot|bench|kit\/(draw|web))/;

test("every module can be loaded first, alone", async () => {
	const modules = filesIn("src").filter(
		(path) => path.endsWith(".ts") && !NO_MODULES.test(path) && !NEED_A_BROWSER.test(path),
	);
	const faults: string[] = [];
	for (const path of modules) {
		// Emptying the registry makes the import below start from nothing; modules kept from an
		// earlier path could hide a fault in loading order.
		vi.resetModules();
		// Failures are gathered, so one broken module doesn't hide the next.
		await import(/* @vite-ignore */ join(PROJECT, path)).catch((cause) => faults.push(`${path}: ${cause}`));
	}
	expect(faults).toEqual([]);
}, 300_000);
