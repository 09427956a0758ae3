/** What all features of the local server share: people, calendar, ledger and buffs. */
import { beforeEach, expect, test } from "vitest";
import { ATTRI_TYPE } from "#cfg/attributes";
import type { response1101, response1106 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { accountOf, beforeRecord, everyWeek, FILLED, stored } from "./accounts";
import { beginPause, pauseOf } from "./boss-pause";
import { FORTNIGHT, running, stateOfRun } from "./calendar";
import { clock, DAY, HOUR, MINUTE } from "./clock";
import { credit } from "./features/recharge";
import { withBonus, worthOfTeam } from "./fights/teams";
import "./game";
import { spend } from "./goods";
import { handlers } from "./handlers";
import { paidSince, spentSince } from "./ledger";
import { madeUp, madeUpAnywhere, numberAtFight, numberAtLevel, personNamed, personOf, ranking } from "./people";

// With no argument the clock goes back to its starting time. Accounts are dropped too, so no test
// sees the money, scores or pauses of the one before it.
beforeEach(() => {
	clock.set();
	stored.forget();
});

test("made-up people get weaker without end, and each has a name and a uid of his own", () => {
	const people = Array.from({ length: 20_000 }, (_, at) => madeUpAnywhere(at + 1));
	// The first person has no one before him and is compared with himself. Equal neighbours pass;
	// a rise, or a value of zero or less, is listed by its person.
	expect(people.filter(({ fight }, at) => fight > (people[at - 1]?.fight ?? fight) || fight <= 0)).toEqual([]);
	expect(new Set(people.map(({ name }) => name)).size).toBe(people.length);
	expect(people.filter(({ name }) => /\d/.test(name))).toEqual([]);
	expect([madeUp(1e6).level, madeUp(numberAtLevel(30)).level]).toEqual([1, 30]);
	// The search by strength has to hit the exact number, and the search by name has to ignore
	// case.
	expect(numberAtFight(madeUp(700).fight)).toBe(700);
	expect(personNamed(madeUp(700).name.toUpperCase())?.n).toBe(700);
	expect(["npc9-1", "npc1-0", "nobody"].map(personOf)).toEqual([null, null, null]);
	// A newcomer's rivals in the arena are no family.
	const rivals = [5000, 4750, 4400, 4000, 3500, 3000].map((n) => madeUp(n).name.split(" ")[0]);
	expect(new Set(rivals).size).toBe(rivals.length);
});

test.each([1, 2, 3, 500, 9_000])("the lineup of made-up person %i is what his line in a list promises", (n) => {
	const { uid, name, fight, leadKind, team } = madeUpAnywhere(n);
	// One digit of closeness means that the team's worth may differ from the promised strength by
	// less than 5 percent.
	expect(worthOfTeam(team()) / fight).toBeCloseTo(1, 1);
	const view = handlers.get(1106)?.({ uid: "me", viewuid: uid }) as response1106;
	// The leader is given by the id of his entry in the list, so his kind has to be looked up
	// through that entry.
	expect([view.roleName, view.tankinfos?.find(({ id }) => id === view.tankeSeqId)?.tankID]).toEqual([name, leadKind]);
});

test("a ranking places players among the made-up, and leaves out who has no score", () => {
	// The player has exactly the strength of number 3 and is still expected third, so a tie goes
	// to the player.
	accountOf("me").role.roleinfo.fight = madeUp(3).fight;
	accountOf("idle").role.roleinfo.fight = 0;
	const page = ranking(({ fight }) => fight, 2, 4).map(({ rank, name }) => `${rank} ${name}`);
	expect(page).toEqual(["2 Red Hare", "3 Me", "4 Gao Yun"]);
	expect(ranking(({ fight }) => fight)).toHaveLength(101);
});

test("an event comes round by the clock, with new counters; the filled account always finds it", () => {
	const event = { every: FORTNIGHT, from: 3, days: 4 };
	const me = accountOf("me");
	const seen = Array.from({ length: 19 }, () => {
		const run = running(event, me);
		// Between two runs the filled account must still get one, and one that hasn't ended.
		expect(running(event, accountOf(FILLED))?.end).toBeGreaterThan(clock.now());
		// One visit a day makes the count equal the day of the run. The second run expects 1
		// again, so its counter can't be the first run's.
		const visits = run && ++stateOfRun(me, "visits", run, () => ({ count: 0 })).count;
		expect(visits).toBe(run?.day ?? null);
		clock.advance(DAY);
		return run?.day ?? "-";
	});
	expect(seen.join("")).toBe("---1234----------12");
	// Nineteen steps lead to day 3 of the second run, which covers offsets 17 to 20 from Monday, 5
	// January. It ends as offset 21 begins, on the 26th.
	expect(running(event)?.end).toBe(Date.parse("2026-01-26T00:00+08:00"));
});

test("a week begins on Monday where the servers stand, and the record's flags are set when it is asked for", () => {
	let weeks = 0;
	everyWeek(() => weeks++);
	beforeRecord(({ role }) => {
		role.roleinfo.starpoint = weeks;
	});
	// The step from Sunday 23:59 to Monday 00:01 counts one week. The last step passes two
	// Mondays, the 19th and the 26th, yet adds just one: missed weeks are not made up for.
	const seen = ["01-05T10:00", "01-11T23:59", "01-12T00:01", "01-13T00:01", "01-28T12:00"].map((time) => {
		clock.set(Date.parse(`2026-${time}+08:00`));
		const record = handlers.get(1101)?.({ uid: "me", flag: "1" }) as response1101;
		return record.roleinfo?.starpoint;
	});
	expect(seen).toEqual([0, 0, 1, 1, 2]);
});

test("the machine's clock goes back a day: the patrol, energy and rests go on", () => {
	const me = accountOf("me");
	const ask = (id: number): unknown => handlers.get(id)?.({ uid: "me", flag: "1" });
	const { roleinfo } = me.role;
	roleinfo.energy = 0;
	for (const id of [1101, 4002]) ask(id);
	beginPause(me, MINUTE);
	clock.advance(-DAY);
	for (const id of [1101, 4002]) ask(id);
	// An end time kept from before the jump would now be a day and a minute away.
	expect(pauseOf(me).battlecdtime).toBeLessThanOrEqual(MINUTE);
	// The clock is still 23 hours behind its first reading, so a time mark left in the future
	// would hold back energy.
	clock.advance(HOUR);
	expect(ask(4005)).toHaveProperty("battleOrderTower");
	expect(pauseOf(me).battlecdtime).toBe(0);
	ask(1101);
	expect(roleinfo.energy).toBeGreaterThan(0);
});

test("the ledger counts money and ingots from a time on, and nothing that was refused", () => {
	const me = accountOf("me");
	const product = DataManager.getBaseChongZhiInfoById(1) ?? expect.unreachable();
	const shop = (): void => {
		credit(me, product);
		// The second cost is more than he has and must leave no trace. Of the first, the 30 counts
		// as ingots and the 5 doesn't.
		for (const costs of ["7,0,30;6,0,5;", "7,0,99999999;"]) spend(me, costs);
	};
	shop();
	// This lies an hour after the first round of shopping and an hour before the second, so each
	// bound cuts off one round.
	const start = clock.now() + HOUR;
	clock.advance(2 * HOUR);
	shop();
	expect([paidSince(me, start), spentSince(me, start)]).toEqual([Number(product.RMB), 30]);
	expect([spentSince(me, 0), spentSince(me, 0, start)]).toEqual([60, 30]);
});

test("a buff's percentages raise the main values, and its rates are added", () => {
	const { ATTACK, HP, DEF1, DEF2, DEF, ATTACK_INCREACE, DEFENCE_INCREACE, HIT_RATE_INCREACE: HIT } = ATTRI_TYPE;
	const team = madeUp(1).team();
	for (const fighter of team.fighters)
		fighter.attributes = { [ATTACK]: 100, [HP]: 900, [DEF1]: 10, [DEF2]: 30, [HIT]: 5 };
	// The flat defence is added before the percentage: (10 + 10) doubled is 40 and (30 + 10)
	// doubled is 80. The other order would give 30 and 70.
	const { fighters } = withBonus(team, { [ATTACK_INCREACE]: 50, [DEF]: 10, [DEFENCE_INCREACE]: 100, [HIT]: 3 });
	expect(fighters[5]?.attributes).toEqual({ [ATTACK]: 150, [HP]: 900, [DEF1]: 40, [DEF2]: 80, [HIT]: 8 });
	// The bonus goes into new fighters; the team that was passed in keeps its values.
	expect(team.fighters[5]?.attributes[ATTACK]).toBe(100);
});
