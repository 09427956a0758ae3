/**
 * `npm test`: types, lint, build, then every test, the real browser's last. The first step that fails is the last.
 * `npm test -- NAME…`: types, lint and the test files whose paths hold one of the names, without build and browser.
 */
import { spawn } from "node:child_process";
import { join } from "node:path";
import { startVitest } from "vitest/node";
import { PROJECT } from "../src/kit/project";
import { build } from "./build";
import { needChromium } from "./chromium";
import { lookForWebKit } from "./webkit";

/** Runs a package's command; gives what it said if it failed, else nothing. */
function faultsOf(command: string, ...args: string[]): Promise<string> {
	const run = spawn(process.execPath, [join(PROJECT, "node_modules", command), ...args], { cwd: PROJECT });
	const said: Buffer[] = [];
	run.stdout.on("data", (part) => said.push(part));
	run.stderr.on("data", (part) => said.push(part));
	return new Promise((done) =>
		run.on("close", (code, signal) => {
			const end = signal ? `was ended by ${signal}` : "failed";
			done(code === 0 ? "" : `${Buffer.concat(said)}\n${command} ${end}`);
		}),
	);
}

const names = process.argv.slice(2);
const isWhole = names.length === 0;

if (isWhole) {
	needChromium();
	lookForWebKit();
}
const faults = await Promise.all([
	faultsOf("typescript/bin/tsc", "-p", "tsconfig.json"),
	faultsOf("typescript/bin/tsc", "-p", "tsconfig.browser.json"),
	faultsOf("@biomejs/biome/bin/biome", "check", "--error-on-warnings"),
]);
// The two sets of types share most files and so most faults: the first list is enough.
const first = faults.find((words) => words !== "");
if (first) {
	console.log(first);
	process.exit(1);
}
console.log("Types and lint are fine. Tests follow …");
if (isWhole) await build();

const vitest = await startVitest("test", names, {
	run: true,
	root: PROJECT,
	reporters: ["minimal"],
	...(isWhole ? {} : { project: "headless" }),
});
const modules = vitest.state.getTestModules();
const tests = modules.flatMap((module) => [...module.children.allTests()]);
const count = (state: string): number => tests.filter((test) => test.result().state === state).length;
// A file that cannot even be loaded has no tests to fail.
const broken = modules.filter((module) => !module.ok() && [...module.children.allTests("failed")].length === 0).length;
const failed = count("failed") + broken;
const skipped = count("skipped");
await vitest.close();
console.log(`${count("passed")} passed, ${failed} failed${skipped ? `, ${skipped} skipped` : ""}`);
process.exit(failed || process.exitCode ? 1 : 0);
