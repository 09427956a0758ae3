/*
 * Checks that waiting jobs run in order until a deadline, and that one that throws is logged.
 */
import { expect, test } from "vitest";
import { log } from "./index";
import { spareTime } from "./spare-time";

test("what can wait is done in its order, as long as there is time; one failure stops nothing", () => {
	const done: string[] = [];
	const fail = (): void => {
		throw new Error("no such file");
	};
	spareTime.fill(
		() => done.push("one"),
		fail,
		() => done.push("three"),
	);
	// With the deadline already past, the loop ends before its first job and all three stay
	// queued.
	spareTime.use(performance.now() - 1);
	expect(done).toEqual([]);
	spareTime.use(performance.now() + 1000);
	expect(done).toEqual(["one", "three"]);
	expect(log.errors()[0]).toMatch("no such file");
});
