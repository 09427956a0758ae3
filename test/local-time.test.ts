/** Servers' days begin eight hours east of Greenwich. What a player reads of them holds by his own clock, wherever he lives. */
import { afterAll, beforeEach, describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { response5201 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { CrossServerHegemonyManager } from "#model/hegemony/cross-server-hegemony-manager";
import { CONTEST_STATE as STATE } from "#model/hegemony/kinds";
import { inLocalTime } from "#model/server-day";
import { exhibits } from "#ui/exhibits";
import { clock, DAY, dayOf, HOUR, MINUTE, startOfDay } from "../server/clock";
import { finalists } from "../server/features/hegemony-finals";
import { seasonOf } from "../server/features/hegemony-season";
import { account, has, host, says, screen, settled, texts, visit } from "./support/newcomer";
import { peer } from "./support/peer";
import { frames } from "./support/player";

/**
 * The time zone belongs to the whole process, so it has to be put back at the end.
 */
const HOME = process.env.TZ;
afterAll(() => {
	// Assigning undefined would store the text "undefined" as the zone, so a variable that was not
	// set must be deleted.
	if (HOME === undefined) delete process.env.TZ;
	else process.env.TZ = HOME;
});

/**
 * In the order of getDay, where Sunday is 0.
 */
const WEEKDAYS = ["Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"];

/** The next moments at which the reader's clock shows what he has read. */
function momentsIn(words: string, now = clock.now()): number[] {
	// The weekday is optional: "Sunday at 17:00" gives a day, an hour and a minute, a bare "17:00"
	// only the last two.
	return [...words.matchAll(/(?:(\w+day) at )?\b(\d+):(\d\d)\b/g)].map(([, weekday, hour, minute]) => {
		const moment = new Date(now);
		moment.setHours(Number(hour), Number(minute), 0, 0);
		// Goes on day by day until the moment is later than now and, if a weekday was named, falls
		// on it. Stepping by date keeps the hour on the clock when summer time begins or ends,
		// which adding 24 hours would not.
		while (moment.getTime() <= now || (weekday && weekday !== WEEKDAYS[moment.getDay()]))
			moment.setDate(moment.getDate() + 1);
		return moment.getTime();
	});
}

describe.each([
	["Europe/Berlin", "Sunday at 17:00"],
	["America/New_York", "Sunday at 11:00"],
	["Pacific/Auckland", "Monday at 5:00"],
	["Asia/Kolkata", "Sunday at 21:30"],
])("in %s", (zone, nextWeek) => {
	let monday = 0;
	beforeEach(() => {
		process.env.TZ = zone;
		monday = startOfDay(dayOf(clock.now()));
	});

	test("on every day of a year the next one and the next Saturday's noon are told", () => {
		expect(inLocalTime("{Monday 0:00}", monday)).toBe(nextWeek);
		// A whole year of steps takes in both changes of the clock in zones that have summer time.
		for (let now = monday + HOUR; now < monday + 365 * DAY; now += DAY) {
			const [day = 0, noon = 0] = momentsIn(inLocalTime("{0:00}, {Saturday 12:00}", now), now);
			expect(day).toBe(startOfDay(dayOf(now) + 1));
			// Day numbers divisible by 7 are Mondays here, so a remainder of 5 plus 1 gives 6,
			// Saturday.
			expect([(dayOf(noon) % 7) + 1, noon - startOfDay(dayOf(noon))]).toEqual([6, 12 * HOUR]);
			expect(noon - now).toBeLessThanOrEqual(7 * DAY);
		}
	});

	test("the hegemony begins, closes its list and rewards when its rules say so", async () => {
		await has("", { level: 70 });
		clock.set(monday + 3 * DAY);
		await visit(LAYER_ID.CROSSSERVERHEGEMONY_MAIN);
		const state = () => (peer(DataManager.uid)("5201") as response5201).state;
		// The state is asked for a minute before and a minute after each moment in the rules. The
		// third one falls within the finals, so it stays the same on both sides.
		const turns = momentsIn(says(screen(), "lb_kfzbm_guize")).map((moment) => {
			clock.set(moment - MINUTE);
			const before = state();
			clock.set(moment + MINUTE);
			return [before, state()];
		});
		expect(turns).toEqual([
			[STATE.REWARDS, STATE.SIGN_UP],
			[STATE.SIGN_UP, STATE.HEATS],
			[STATE.FINALS, STATE.FINALS],
			[STATE.FINALS, STATE.REWARDS],
		]);
	});

	test("each final begins when the players have been told", () => {
		clock.set(monday + 5 * DAY + MINUTE);
		const rounds = [64, 32, 16, 8, 4, 2];
		const told = rounds.flatMap((round) => momentsIn(CrossServerHegemonyManager.getNextFinalsTime(round)));
		clock.set(monday + 6 * DAY);
		// The first finalist has a meeting in each of the six rounds, so his times can be held
		// against the whole list.
		expect(finalists(seasonOf(account()))[0]?.meetings.map(({ time }) => time)).toEqual(told);
	});

	test.each([
		"TopEightBattleCircleRewardsLayer",
		"TopEightBattleRankRewardsLayer",
		"TopChallengeKingReward",
		"MysticalTreasuresRankListLayer",
	])("%s names the next week", async (name) => {
		exhibits()
			.find((one) => one.name === name)
			?.open();
		await settled();
		frames(1);
		// Texts without a time add nothing, so the pop-up must name exactly one moment, the start
		// of the server's next Monday.
		expect(texts(host.popUps.at(-1)).flatMap((words) => momentsIn(words))).toEqual([monday + 7 * DAY]);
	});
});
