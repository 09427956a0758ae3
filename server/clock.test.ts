/** The machine's clock goes back, while the game is played. */
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterEach, beforeEach, expect, test } from "vitest";
import { type Account, accountOf } from "./accounts";
import { clock, DAY, HOUR, MINUTE, WEEK } from "./clock";
import { did } from "./deeds";
import { useStore } from "./game";
import { Store } from "./store";

let folder: string;
let store: Store;
beforeEach(() => {
	folder = mkdtempSync(join(tmpdir(), "clock-"));
	store = new Store(folder);
	// Half past midnight: even an hour back lies in the day before.
	clock.set(clock.midnight() + HOUR / 2);
});
afterEach(() => {
	store.save();
	rmSync(folder, { recursive: true });
});

/** As a request finds it. */
function play(): Account {
	useStore(store);
	const me = accountOf("me");
	did(me, "dig");
	return me;
}

test.each([
	["an hour", HOUR],
	["a day", DAY],
	["a year", 365 * DAY],
])("%s back, and soon set right: no day begins twice, and nothing is sent again", (_how, back) => {
	const letters = play().rewards.length;
	// Back, a minute on, then forward again: in the end the machine is one minute ahead of where
	// it began.
	for (const move of [-back, MINUTE, back]) {
		clock.advance(move);
		// A server that starts anew knows it, too.
		store.save();
		store = new Store(folder);
		expect(play().rewards).toHaveLength(letters);
	}
	// One dig before the loop, three in it and this one, all counted on the same day.
	expect(play().deeds.today.dig).toBe(5);
});

test.each([
	["a day", DAY],
	["52 weeks and some hours", 52 * WEEK + 5 * HOUR],
])("%s back for good: the game goes on, and soon by the machine's hours and weekdays", (_how, back) => {
	play();
	clock.advance(-back);
	// Nobody has played since the jump, so this is still the machine's own time.
	const machine = clock.now();
	const hours = 3 * 24;
	const digs = Array.from({ length: hours }, () => {
		clock.advance(HOUR);
		return play().deeds.today.dig ?? 0;
	});
	// Once a day has passed, `goOn` drops what exceeds whole weeks, here 23 or 4 hours. The game
	// repeats those, so a day may count more than 24 digs.
	expect(Math.max(...digs)).toBeLessThanOrEqual(2 * 24);
	// Only whole weeks may stay between game and machine, none or 52 here; the minute allows for
	// the test's own running time.
	expect((clock.now() - machine - hours * HOUR) % WEEK).toBeLessThan(MINUTE);
});
