/** Finds a Chromium for tests and pictures: the one in the setting CHROMIUM, else the first on the PATH. */
import { execFileSync } from "node:child_process";
import { accessSync, constants, existsSync } from "node:fs";
import { delimiter, join } from "node:path";
import { type Browser, chromium } from "playwright-core";

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];
const isRoot = process.getuid?.() === 0;

function findChromium(): string | null {
	const setting = process.env["CHROMIUM"];
	if (setting) return setting;
	const folders = (process.env["PATH"] ?? "").split(delimiter);
	return folders.flatMap((folder) => NAMES.map((name) => join(folder, name))).find(runs) ?? null;
}

function runs(file: string): boolean {
	try {
		accessSync(file, constants.X_OK);
		return true;
	} catch {
		return false;
	}
}

/** What the user has to provide; run.mjs shows the message alone. */
class Needed extends Error {
	override name = "Needed";
}

/** Where the system's packages are ours to install, a missing browser is installed. */
export function needChromium(): void {
	if (findChromium()) return;
	if (!isRoot || !existsSync("/etc/debian_version"))
		throw new Needed("No Chromium found: install Chromium or Chrome, or set CHROMIUM to its full path.");
	console.log("Installing Chromium …");
	const apt = (...args: string[]): Buffer =>
		execFileSync("apt-get", ["-qq", ...args], {
			env: { ...process.env, DEBIAN_FRONTEND: "noninteractive" },
			stdio: ["ignore", "pipe", "pipe"],
		});
	apt("update");
	apt("install", "-y", "chromium");
}

export function openChromium(...more: string[]): Promise<Browser> {
	needChromium();
	return chromium.launch({
		executablePath: findChromium() as string,
		// Chromium does not start as root with its sandbox; everybody else keeps it.
		chromiumSandbox: !isRoot,
		args: [
			"--disable-background-networking",
			"--disable-component-update",
			"--disable-sync",
			"--no-first-run",
			...more,
		],
	});
}
