import { expect, test } from "vitest";
import { STRID } from "#cfg/texts";
import { Host, resultFor, wavesOf } from "./round";
import { tickSignUp } from "./sign-up-clock";

// At 86400 with two days to go the day turns first: one day is left, the clock is 0, and the wait
// is 86400 + 28800 seconds, or 32 hours. Second 72000 is still open; the next gives null.
test.each([
	["three days ahead", 3, 0, STRID.XZEKSB, false],
	["as the day turns", 2, 86_400, "Sign-up opens in 32:00:00", false],
	["before the opening", 0, 28_799, "Sign-up opens in 00:00:01", false],
	["at the opening", 0, 28_800, "12:00:00 left", true],
	["in the last second", 0, 72_000, "00:00:00 left", true],
	["after it", 0, 72_001, undefined, undefined],
])("the sign-up's clock %s", (_when, signUpNeedDayCount, currentTime, line, isOpen) => {
	const now = tickSignUp({ signUpNeedDayCount, currentTime, signUpBeginTime: 28_800, signUpEndTime: 72_000 });
	expect([now?.line, now?.isOpen]).toEqual([line, isOpen]);
});

const lineOf = (...places: number[]): Host =>
	new Host(places.map((battlePositionY) => ({ playerUUid: `at ${battlePositionY}`, battlePositionY, totalHp: 1000 })));

test("hits take ever more of what is left, and the last leaves exactly the final life", () => {
	const host = lineOf(0);
	// The share is reckoned anew from what is left: 900 / 3 leaves 700, then twice 600 / 3 leaves
	// 300. The third hit sets 100 outright.
	const left = host.members.flatMap((member) => [1, 2, 3].map((nth) => host.hit(member, nth, 3, 100) && member.leftHp));
	expect(left).toEqual([700, 300, 100]);
});

test.each([3, 4, 5, 7, 11])("who falls after %i hits goes behind the others of his line", (hits) => {
	const host = lineOf(0, 1, 3);
	const front = host.members[0] ?? expect.unreachable();
	for (let nth = 1; nth <= hits; nth++) host.hit(front, nth, hits, 0);
	// The gap at place 2 closes too, so the empty places end up last.
	expect(host.lines[0]?.map((one) => one?.playerUUid)).toEqual(["at 1", "at 3", "at 0", undefined, undefined]);
});

test("duels of unknown members and empty waves are dropped", () => {
	const duel = (wave: number, round: number, memberUidB = "at 0") => ({ wave, round, memberUidA: "at 0", memberUidB });
	const battleRecordList = [duel(4, 25), duel(1, 9), duel(2, 5, "nobody"), duel(1, 5, "at 9"), duel(1, 10)];
	// Place 9 is outside a line of five, so the host leaves that member out and his duel is
	// dropped.
	const waves = wavesOf({ wave: 5, battleRecordList }, lineOf(0), lineOf(0, 9));
	expect(waves.map((duels) => duels.map(({ totalRound }) => totalRound))).toEqual([[3, 4], [5]]);
});

test("a round's result is the one of the player's guild, on whichever side it stands", () => {
	const results = (name: string): number[] =>
		[0, 1, 2, 3].map((newsPaperResult) => resultFor(name, { newsPaperResult, guildNameA: "A", guildNameB: "B" }));
	expect([results("A"), results("B")]).toEqual([
		[1, 1, 2, 3],
		[1, 1, 3, 2],
	]);
});
