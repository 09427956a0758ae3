/*
 * Counts how often `act` really runs, which shows what `Answers` still remembers after a day's
 * wait and after its room has run out.
 */
import { expect, test, vi } from "vitest";
import { Answers } from "./answers";

test("a copy does nothing, however long its phone has slept; only the oldest answers make room for new ones", () => {
	const answers = new Answers();
	const act = vi.fn(() => new Uint8Array(1 << 20));
	const send = (...deeds: number[]): number => {
		act.mockClear();
		for (const deed of deeds) answers.once(`?deed=${deed}`, act);
		return act.mock.calls.length;
	};
	expect(send(1, 2, 3)).toBe(3);
	vi.spyOn(performance, "now").mockReturnValue(performance.now() + 24 * 60 * 60_000);
	expect(send(1, 2, 3)).toBe(0);
	// Each answer takes 1 MiB plus `ENTRY`, so only 15 fit into 16 MiB: deed 16 pushes out deed 1.
	expect(send(...Array.from({ length: 13 }, (_, at) => at + 4))).toBe(13);
	expect([send(16, 3, 2), send(1)]).toEqual([0, 1]);
});
