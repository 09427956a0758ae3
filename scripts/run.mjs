/**
 * The door to every command: `node scripts/run.mjs start`. Plain JavaScript, since on a fresh clone nothing is installed
 * yet, and such as Node.js 12 can read, to be told that it is too old. It installs what is missing, writes the generated
 * types and hands over to `scripts/<command>.ts`.
 */
import { spawnSync } from "node:child_process";
import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";

const PROJECT = fileURLToPath(new URL("..", import.meta.url));
const OLDEST_NODE = [20, 19];
const NO_RIGHT = ["EACCES", "EPERM", "EROFS"];

/** The packages of a lock file, by folder; none when it cannot be read. */
function packagesOf(file) {
	try {
		return JSON.parse(readFileSync(join(PROJECT, file), "utf8")).packages;
	} catch {
		return {};
	}
}

/** Whether every package stands there in the version that the lock file names. */
function complete() {
	const wanted = packagesOf("package-lock.json");
	const installed = packagesOf("node_modules/.package-lock.json");
	return Object.entries(wanted).every(
		([folder, { version, optional }]) =>
			folder === "" ||
			optional ||
			(folder in installed &&
				installed[folder].version === version &&
				existsSync(join(PROJECT, folder, "package.json"))),
	);
}

function install() {
	console.log("Installing packages …");
	// On a fresh clone exactly what the lock file says; else only what is missing. npm 10 would write that file anew,
	// and git then refuse the next update.
	const how = existsSync(join(PROJECT, "node_modules")) ? "install --no-save" : "ci";
	// On Windows npm is a script for the shell.
	const { status } = spawnSync(`npm ${how} --no-audit --no-fund --loglevel=error`, {
		cwd: PROJECT,
		stdio: ["ignore", "ignore", "inherit"],
		shell: true,
	});
	if (status === 0 && complete()) return;
	stop("The packages could not be installed (npm's own words are above). This needs the npm registry once.");
}

function stop(why) {
	console.error(why);
	process.exit(1);
}

const [major = 0, minor = 0] = process.versions.node.split(".").map(Number);
if (major < OLDEST_NODE[0] || (major === OLDEST_NODE[0] && minor < OLDEST_NODE[1]))
	stop(`This needs Node.js ${OLDEST_NODE.join(".")} or later; here runs ${process.versions.node}.`);
// These mean something else where a path is read as an address or as a pattern.
const [sign] = PROJECT.match(/[#?*]/) || [];
if (sign) stop(`The game can't be built in ${PROJECT}: put it into a folder without "${sign}" in its path.`);
if (!complete()) install();

async function run(command) {
	const { register } = await import("tsx/esm/api");
	register();
	const { generate } = await import("./gen.ts");
	generate();
	await import(`./${command}.ts`);
}

function explain(cause) {
	if (cause.name === "Needed") return cause.message;
	if (!NO_RIGHT.includes(cause.code)) return cause;
	return `Somebody who may write in ${PROJECT} has to start the game there first (${cause.message}).`;
}

// A command that waits for what never comes would else end as if all were well.
const breakOff = () => stop("It has ended in the middle of its work.");
process.once("beforeExit", breakOff);
run(process.argv.splice(2, 1)[0]).then(
	() => process.off("beforeExit", breakOff),
	(cause) => stop(explain(cause)),
);
