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
/** A screen that nobody sees; it says its number. */
const SCREEN = "Xvfb";
const SCREEN_OPTIONS = ["-displayfd", "1", "-screen", "0", "1000x1800x24", "-nolisten", "tcp"];
const PACKAGES = ["webkit2gtk-driver", "xvfb"];
/** Milliseconds for the browser to come up. */
const PATIENCE = 60_000;

export const hasWebKit = (): boolean => findProgram(DRIVER) !== null && findProgram(SCREEN) !== null;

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
	private readonly programs: ChildProcess[] = [];
	private session = "";

	private constructor() {
		process.once("exit", this.end);
	}

	/** A browser of its own, that knows nothing yet. */
	static async open(): Promise<WebKitPage> {
		const page = new WebKitPage();
		try {
			await page.start();
			return page;
		} catch (cause) {
			page.end();
			throw cause;
		}
	}

	private async start(): Promise<void> {
		const screen = spawn(SCREEN, SCREEN_OPTIONS, { stdio: ["ignore", "pipe", "ignore"] });
		this.programs.push(screen);
		const [number] = await once(screen.stdout, "data", { signal: AbortSignal.timeout(PATIENCE) });
		const port = await freePort();
		// On a desktop it would open a window there.
		const env = { ...process.env, DISPLAY: `:${String(number).trim()}`, GDK_BACKEND: "x11" };
		this.programs.push(spawn(DRIVER, [`--port=${port}`], { stdio: "ignore", env }));
		const url = `http://127.0.0.1:${port}`;
		const end = Date.now() + PATIENCE;
		while (!(await isUp(url))) {
			if (Date.now() > end) throw new Error(`${DRIVER} does not answer`);
			await wait(100);
		}
		const { sessionId } = await ask<{ sessionId: string }>(`${url}/session`, { capabilities: {} });
		this.session = `${url}/session/${sessionId}`;
	}

	/** The browser goes with its screen. */
	private readonly end = (): void => {
		process.off("exit", this.end);
		for (const program of this.programs) program.kill();
	};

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

	async close(): Promise<void> {
		await ask(this.session, undefined, "DELETE").catch(() => {});
		this.end();
	}
}
