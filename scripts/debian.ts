/** Where the system's packages are ours to install, a missing browser is installed. */
import { execFileSync } from "node:child_process";
import { accessSync, constants, existsSync } from "node:fs";
import { delimiter, join } from "node:path";

export const isRoot = process.getuid?.() === 0;
export const mayInstall = (): boolean => isRoot && existsSync("/etc/debian_version");

const ENDING = process.platform === "win32" ? ".exe" : "";

/** The first of these programs that the PATH leads to. */
export function findProgram(...names: string[]): string | null {
	const folders = (process.env["PATH"] ?? "").split(delimiter);
	return folders.flatMap((folder) => names.map((name) => join(folder, name + ENDING))).find(runs) ?? null;
}

function runs(file: string): boolean {
	try {
		accessSync(file, constants.X_OK);
		return true;
	} catch {
		return false;
	}
}

export function install(what: string, ...packages: string[]): void {
	console.log(`Installing ${what} …`);
	const apt = (...args: string[]): Buffer =>
		execFileSync("apt-get", ["-qq", ...args], {
			env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
			stdio: ["ignore", "pipe", "pipe"],
		});
	apt("update");
	apt("install", "-y", "--no-install-recommends", ...packages);
}
