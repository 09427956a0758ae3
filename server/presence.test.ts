/*
 * Follows sixty made-up people through 48 hours on a set clock, holding what timeAway tells
 * against the hour in which each was last online.
 */
import { expect, test } from "vitest";
import { clock, DAY, HOUR } from "./clock";
import { timeAway } from "./presence";

test("made-up people come and go, and nobody has been away for longer than since he was last seen", () => {
	const start = Date.UTC(2026, 0, 5, 10);
	const people = Array.from({ length: 60 }, (_, i) => `9000${i}`);
	let online = 0;
	for (const uid of people) {
		// Until he is first seen, only the three days bound his absence.
		let seen = -Infinity;
		for (let hour = 0; hour < 48; hour++) {
			clock.set(start + hour * HOUR);
			const away = timeAway(uid);
			if (away === 0) seen = clock.now();
			else expect(away).toBeLessThanOrEqual(Math.min(clock.now() - seen, 3 * DAY));
			online += Number(away === 0);
		}
	}
	// 0.8 play on a day, half of them at any hour: 0.8 × 0.5 = 0.4, within 0.05.
	expect(online / (people.length * 48)).toBeCloseTo(0.4, 1);
});
