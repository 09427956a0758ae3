/** Finds a Chromium for tests and pictures: the one in the setting CHROMIUM, else the first on the PATH. */
import { type Browser, chromium } from "playwright-core";
import { findProgram, install, isRoot, mayInstall } from "./debian";
import { Needed } from "./needed";

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];

const findChromium = (): string | null => process.env["CHROMIUM"] || findProgram(...NAMES);

export function needChromium(): void {
	if (findChromium()) return;
	if (!mayInstall()) throw new Needed("There is no Chromium or Chrome on the PATH: set CHROMIUM to its full path.");
	install("Chromium", "chromium");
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
