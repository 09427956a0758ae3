/*
 * Checks fights by their outcome and by replaying their reports through the client's battle model.
 * Many cases run over forty fixed seeds, so chance is covered and yet each run gives the same
 * result. Teams come from table rows, made-up rivals or a filled account, and are scaled where
 * strength itself is tested. The bounds on wins therefore depend on the balance of the fight rules
 * and may shift when these change.
 */
import { expect, test } from "vitest";
import { ATTRI_TYPE } from "#cfg/attributes";
import { BattleData } from "#model/battle/battle-data";
import { lifeAtEnd } from "#model/battle/ending";
import { buffsOf } from "#model/battle/order";
import { accountOf, FILLED } from "../accounts";
import "../game";
import { fight } from "./fight";
import { matchedTo, rivalTeam, stronger, teamOf, teamOfRow, withWorth, worthOfTeam } from "./teams";

/**
 * The numbers 0 to 39, so a count of wins below is out of forty.
 */
const SEEDS = Array.from({ length: 40 }, (_, seed) => seed);
/**
 * Takes the arguments of `fight`, reads its report as the client would and gives all actions in
 * one flat list.
 */
const actionsOf = (...given: Parameters<typeof fight>) =>
	new BattleData().read(fight(...given).report).batttleOrder.flatMap(({ order }) => order ?? []);
/** Shield bearers who outlast any test. */
const wall = () => stronger(teamOfRow("wall", "80080,1,1;80080,1,2;80080,1,5"), 0.001, 1e5);

test("the seed decides the report, and strength the winner", () => {
	const team = rivalTeam("Cao Pi", 40);
	expect(fight(team, team, { seed: "a" })).toEqual(fight(team, team, { seed: "a" }));
	// Only the reports are compared, since two seeds may well lead to the same winner.
	expect(fight(team, team, { seed: "a" }).report).not.toEqual(fight(team, team, { seed: "b" }).report);
	const wins = (factor: number): number =>
		SEEDS.filter((seed) => fight(team, stronger(team, factor), { seed }).won).length;
	// The factor strengthens the opponent: at 0.75 the team wins all forty fights, at 1.33 none.
	expect([wins(0.75), wins(1.33)]).toEqual([SEEDS.length, 0]);
	// Between equals chance has to matter, so neither side may win all forty.
	expect(wins(1)).toBeGreaterThan(0);
	expect(wins(1)).toBeLessThan(SEEDS.length);
});

test("orders name only the living, the stunned do nothing, and all adds up to the outcome", () => {
	let stunnedTurns = 0;
	for (const seed of SEEDS) {
		const { report, won, red, blue } = fight(rivalTeam(`red ${seed}`, 50), rivalTeam(`blue ${seed}`, 50), { seed });
		const data = new BattleData().read(report);
		const orders = data.batttleOrder;
		const stunned = new Set<string>();
		orders.forEach(({ order }, i) => {
			if (!order) throw new Error("an order without an action");
			// Cuts the replay to the orders before this one, so `lifeAtEnd` tells who lived just
			// before the action. At the first order nobody has been hurt yet.
			data.batttleOrder = orders.slice(0, i);
			const life = lifeAtEnd(data);
			const named = [
				[order.attackTeamType, order.attackSite],
				...order.hurtRoleList.map(({ site }) => [order.hurtTeamType, site]),
			];
			for (const [side, site] of named) expect(life[side as 1 | 2].get(site as number)).toBeGreaterThan(0);
			// `delete` is true only for a fighter who was marked, and takes the mark away, so a
			// stun is expected to cost one turn. This comes before the new marks of the same order
			// are added.
			if (stunned.delete(`${order.attackTeamType} ${order.attackSite}`)) {
				stunnedTurns++;
				expect(order.hurtRoleNum).toBe(0);
			}
			for (const { site, newStateList } of order.hurtRoleList)
				if (buffsOf(newStateList).some(({ type }) => type === 5)) stunned.add(`${order.hurtTeamType} ${site}`);
		});
		// The loop leaves the list one order short, so the full one must be put back before the
		// final life is compared.
		data.batttleOrder = orders;
		expect(Object.values(lifeAtEnd(data)).map((side) => [...side.values()])).toEqual([red.hp, blue.hp]);
		// Red wins only when blue has no life left; the report says 1 for that and 2 for anything
		// else.
		expect([won, report.result]).toEqual(blue.percentLeft === 0 ? [true, 1] : [false, 2]);
	}
	// Without a single stunned turn in the forty fights, the check on them would have passed
	// without testing anything.
	expect(stunnedTurns).toBeGreaterThan(0);
});

test.each([
	["its own skill", "80011,1,5", 800112],
	["the combined skill when its partners are there", "80011,1,5;80003,1,4;80012,1,6", 800033],
	["the combined skill before its tenth break-through", "80042,1,5,9;80034,1,4", 800093],
	["the super combined skill from then on", "80042,1,5,10;80034,1,4", 800424],
])("a hero strikes until its anger is full, then uses %s", (_what, heroes, skill) => {
	// The wall strikes the front line, so nothing but its own blows makes the hero angry.
	const team = teamOfRow("red", `${heroes};80080,99,1;80080,99,2`);
	// Leaves out the partners, the shield bearers and the wall. Four rounds give the hero at site
	// 5 exactly four actions.
	const own = actionsOf(team, wall(), { seed: 1, rounds: 4 }).filter(
		(one) => one.attackTeamType === 1 && one.attackSite === 5,
	);
	// Each pair is the skill and the anger after it. Ordinary blows add one, to 3 and then 4; the
	// third action spends it all, and the fourth starts again at 1.
	expect(own.map(({ skillId, attackAngel }) => [skillId, attackAngel])).toEqual([
		[1, 3],
		[1, 4],
		[skill, 0],
		[1, 1],
	]);
});

test("the quicker act first, the front line shields the back one, and who is still standing at the end has held", () => {
	const team = teamOfRow("red", "80080,1,1;80078,1,5");
	// The hero at site 5 acts before the one at site 1, and hits the wall's site 2 although site 5
	// is manned as well.
	expect(actionsOf(team, wall(), { seed: 1 })[0]).toMatchObject({ attackSite: 5, hurtRoleList: [{ site: 2 }] });
	// Time runs out with both sides standing, which is no win for the attacker.
	expect(fight(team, wall(), { rounds: 3 })).toMatchObject({ won: false, rounds: 3, red: { fallen: 0 } });
});

test("a player fights with the formation as it is worth, and wounds can be carried over", () => {
	const account = accountOf(FILLED);
	const team = teamOf(account);
	expect(team.fighters.map(({ site }) => site)).toEqual([1, 2, 3, 4, 5, 6]);
	expect(team.fighters.map(({ name }) => name)).toContain(account.role.roleinfo.rolename);
	const rival = withWorth(rivalTeam("Cao Pi", 80), worthOfTeam(team));
	expect(worthOfTeam(rival) / worthOfTeam(team)).toBeCloseTo(1, 3);

	// The first rival comes in with 7 life and the other five with none.
	const wounded = { ...rival, fighters: rival.fighters.map((one, i) => ({ ...one, hp: i === 0 ? 7 : 0 })) };
	const { report, blue } = fight(team, wounded);
	const PartnerMaxHp = Math.round(rival.fighters[0]?.attributes[ATTRI_TYPE.HP] ?? 0);
	expect(report.teamList[1]?.tankInfo[0]).toMatchObject({ Hp: 7, PartnerMaxHp });
	// Damage counts only the life that was there, so it is 7. The five who came in without life
	// count among the six fallen.
	expect(blue).toMatchObject({ damage: 7, fallen: 6 });
});

test("against a matched opponent a grown team fights for some rounds, and the share decides", () => {
	const team = teamOf(accountOf(FILLED));
	// The share sets the rival's strength against the team's, so a higher one must bring fewer
	// wins.
	const duels = (share: number) =>
		SEEDS.map((seed) => fight(team, matchedTo(team, rivalTeam(`rival ${seed}`, 80), share), { seed }));
	const wins = (share: number): number => duels(share).filter(({ won }) => won).length / SEEDS.length;
	// The shortest of the forty duels counts: each has to last at least four rounds.
	expect(Math.min(...duels(1).map(({ rounds }) => rounds))).toBeGreaterThan(3);
	// Out of forty this asks for at least 37 wins at 0.75, 13 to 35 at equal strength and at most
	// 11 at 1.33.
	expect([wins(0.75) > 0.9, wins(1) > 0.3 && wins(1) < 0.9, wins(1.33) < 0.3]).toEqual([true, true, true]);
});
