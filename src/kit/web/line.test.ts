/*
 * Checks how a file is fetched over a bad line, and how callers take turns while nothing comes.
 * Fake timers let minutes pass at once, and a stubbed `fetch` or a plain attempt function plays
 * the network. A bare event target takes the `online` listener, so that a test can tell of a line
 * that is back.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { download, untilItComes } from "./line";

const MINUTE = 60_000;

const page = new EventTarget();
beforeEach(() => {
	vi.useFakeTimers();
	vi.stubGlobal("addEventListener", page.addEventListener.bind(page));
});
afterEach(() => {
	vi.useRealTimers();
	vi.unstubAllGlobals();
});

/** Answers in pieces, with so many milliseconds before each, and never ends where it says "…". */
function answerIn(pause: number, ...pieces: string[]): typeof fetch {
	const pull = async (body: ReadableStreamDefaultController): Promise<void> => {
		await new Promise((done) => setTimeout(done, pause));
		const piece = pieces.shift();
		if (piece === "…") await new Promise(() => {});
		if (piece) body.enqueue(new TextEncoder().encode(piece));
		else body.close();
	};
	return async (_address, { signal } = {}) => {
		// The stream breaks on abort as a real one would; otherwise the silent answer would never
		// settle.
		const body = new ReadableStream({ pull, start: (one) => signal?.addEventListener("abort", () => one.error()) });
		return new Response(body);
	};
}
const answerWith =
	(status: number): typeof fetch =>
	async () =>
		new Response(null, { status });

test.each<[string, typeof fetch, unknown]>([
	["a slow line brings it all the same", answerIn(10_000, "far", " ", "away"), "far away"],
	["one that falls silent is given up", answerIn(1000, "far", "…"), null],
	["so is one that breaks", () => Promise.reject(new TypeError()), null],
	["a server that is being started anew may have it later", answerWith(503), null],
	["one that has no such file won't", answerWith(404), "status 404"],
	["a café's login page stands in its place", answerIn(1, "\r\n<!doctype html>"), null],
])("a file: %s", async (_what, fetch, result) => {
	vi.stubGlobal("fetch", fetch);
	const got = download("file").then(
		(file) => file?.text() ?? null,
		({ message }) => message,
	);
	// The first answer takes four pauses, 40 seconds in all, but no gap reaches the 15 seconds of
	// silence.
	await vi.advanceTimersByTimeAsync(MINUTE);
	expect(await got).toBe(result);
});

test("while a line is down one after the other tries it, and as soon as it is better everything comes", async () => {
	let isUp = false;
	let attempts = 0;
	const attempt = async (): Promise<true | null> => {
		attempts++;
		return isUp || null;
	};
	const come = vi.fn();
	const ask = (many: number): void => {
		for (let i = 0; i < many; i++) untilItComes(attempt).then(come);
	};
	ask(40);
	await vi.advanceTimersByTimeAsync(MINUTE);
	// 40 first attempts, then one each after 0.5, 1.5, 3.5, 7.5 and 15.5 seconds and every 8 from
	// there: 10 more, so 50.
	expect([attempts > 45, attempts < 55]).toEqual([true, true]);
	isUp = true;
	// The longest pause: by then one has tried, and its success sends the other 39 on.
	await vi.advanceTimersByTimeAsync(8000);
	expect(come).toHaveBeenCalledTimes(40);

	isUp = false;
	ask(40);
	await vi.advanceTimersByTimeAsync(MINUTE);
	isUp = true;
	page.dispatchEvent(new Event("online"));
	await vi.advanceTimersByTimeAsync(0);
	expect(come).toHaveBeenCalledTimes(80);
});

test("a file that its server never gets right keeps no other one waiting", async () => {
	const come = vi.fn();
	let attempts = 0;
	untilItComes(async () => {
		attempts++;
		return null;
	});
	let isUp = false;
	untilItComes(async () => isUp || null).then(come);
	await vi.advanceTimersByTimeAsync(1000);
	isUp = true;
	await vi.advanceTimersByTimeAsync(MINUTE);
	expect(come).toHaveBeenCalled();
	// When the other file succeeds at 1.5 seconds, the pause starts again from 500 milliseconds;
	// this one gets to 13 attempts.
	expect(attempts).toBeLessThan(15);
});
