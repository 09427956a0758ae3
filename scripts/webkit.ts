/**
 * WebKit, the engine of every iPhone and iPad, as Debian has it. It is driven over WebDriver, which is plain HTTP; its pages
 * offer the part of Playwright's that a phone needs.
 */
import { type ChildProcess, spawn } from "node:child_process";
import { once } from "node:events";
import { createServer } from "node:net";
import { setTimeout as wait } from "node:timers/promises";
import { findProgram, install, mayInstall } from "./debian";

const DRIVER = "WebKitWebDriver";
/** A display that nobody sees. */
const DISPLAY = "xvfb-run";
const PACKAGES = ["webkit2gtk-driver", "xvfb", "xauth"];
const SCREEN = ["-a", "-s", "-screen 0 1000x1800x24"];
/** Milliseconds for the browser to come up. */
const PATIENCE = 30_000;

export const hasWebKit = (): boolean => findProgram(DRIVER) !== null && findProgram(DISPLAY) !== null;

/** Installs it where that may be done; says why there is none. */
export function lookForWebKit(): void {
	if (hasWebKit()) return;
	try {
		if (mayInstall()) install("WebKit", ...PACKAGES);
	} catch {}
	if (!hasWebKit()) console.log(`No WebKit (${PACKAGES.join(", ")}): its test is left out.`);
}

async function freePort(): Promise<number> {
	const probe = createServer().listen(0, "127.0.0.1");
	await once(probe, "listening");
	const { port } = probe.address() as { port: number };
	probe.close();
	return port;
}

async function ask<Value>(url: string, body?: object, method = body ? "POST" : "GET"): Promise<Value> {
	const answer = await fetch(url, { method, ...(body && { body: JSON.stringify(body) }) });
	const { value } = (await answer.json()) as { value: Value & { error?: string; message?: string } };
	if (!answer.ok) throw new Error(`${value.error}: ${value.message}`);
	return value;
}

const isUp = (url: string): Promise<boolean> =>
	fetch(`${url}/status`).then(
		({ ok }) => ok,
		() => false,
	);

export class WebKitPage {
	private constructor(
		private readonly driver: ChildProcess,
		private readonly session: string,
	) {}

	/** A browser of its own, that knows nothing yet. */
	static async open(): Promise<WebKitPage> {
		const port = await freePort();
		const url = `http://127.0.0.1:${port}`;
		const driver = spawn(DISPLAY, [...SCREEN, DRIVER, `--port=${port}`], { detached: true, stdio: "ignore" });
		const end = Date.now() + PATIENCE;
		while (!(await isUp(url))) {
			if (Date.now() > end) throw new Error(`${DRIVER} does not answer`);
			await wait(100);
		}
		const { sessionId } = await ask<{ sessionId: string }>(`${url}/session`, { capabilities: {} });
		return new WebKitPage(driver, `${url}/session/${sessionId}`);
	}

	async goto(url: string): Promise<null> {
		return ask(`${this.session}/url`, { url });
	}
	async reload(): Promise<null> {
		return ask(`${this.session}/refresh`, {});
	}

	/** What it is given, and what it gives, goes as JSON. */
	async evaluate<Result, Given>(look: string | ((given: Given) => Result), given?: Given): Promise<Awaited<Result>> {
		const what = typeof look === "string" ? look : `(${look})(...given)`;
		const script = `const [...given] = arguments, done = given.pop();
			Promise.resolve().then(() => ${what}).then((result) => done([result ?? null]), (cause) => done(String(cause)));`;
		const answer = await ask<[Awaited<Result>] | string>(`${this.session}/execute/async`, {
			script,
			args: given === undefined ? [] : [given],
		});
		if (typeof answer === "string") throw new Error(answer);
		return answer[0];
	}

	/** The room that the page itself gets. */
	async setViewportSize({ width, height }: { width: number; height: number }): Promise<void> {
		const resize = (size: object): Promise<unknown> => ask(`${this.session}/window/rect`, size);
		await resize({ width, height });
		const bars = height - (await this.evaluate<number, void>("innerHeight"));
		await resize({ width, height: height + bars });
	}

	readonly touchscreen = {
		tap: async (x: number, y: number): Promise<void> => {
			const at = { type: "pointerMove", duration: 0, x: Math.round(x), y: Math.round(y) };
			const press = ["pointerDown", "pointerUp"].map((type) => ({ type, button: 0 }));
			await ask(`${this.session}/actions`, { actions: [{ type: "pointer", id: "finger", actions: [at, ...press] }] });
		},
	};

	waitForTimeout(milliseconds: number): Promise<void> {
		return wait(milliseconds);
	}

	async screenshot(): Promise<Buffer> {
		return Buffer.from(await ask<string>(`${this.session}/screenshot`), "base64");
	}

	async close(): Promise<void> {
		await ask(this.session, undefined, "DELETE").catch(() => {});
		process.kill(-(this.driver.pid as number));
	}
}
