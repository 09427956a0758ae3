/*
 * Sends an order text through the writers and back through BatttleOrder, feeds the reader short
 * and odd texts, then checks how `buffsOf` and BattleData treat gaps and duplicates. `read` builds
 * a new BatttleOrder per call, so no case sees what another one read.
 */
import { expect, test } from "vitest";
import { BattleData } from "./battle-data";
import { BatttleOrder, buffsOf, SECTION } from "./order";
import { actionText, buffsText } from "./order-text";

const read = (text: string): BatttleOrder => new BatttleOrder().read(text);

test("an order with all three sections is written and read value by value", () => {
	const text =
		"2,4,1,2,101,2,2,3,211,-520,5:1,5:1:6:40,2,30,6,100,0,,,1,0,-300:150,-520,4,45,-12,1,1,1,2,13:1,0,3,2,1,3,15:300,1,4,";
	// Fields left out here, such as the second hit's damage, are written as 0 or empty and come
	// back that way.
	const deed = {
		...{ roundNum: 4, attackTeamType: 1, attackSite: 2, skillId: 101, hurtTeamType: 2 },
		hits: [
			{ site: 3, state: "211", damage: -520, gained: "5:1", held: "5:1:6:40", angel: 2, hurtResume: 30 },
			{ site: 6, state: "100", angel: 1 },
		],
		...{ attackHpChange: [-300, 150], allDamage: -520, attackAngel: 4, suckBlood: 45, antiDamage: -12 },
	};
	const buffs = [
		buffsText(SECTION.BEFORE, 1, { 2: "13:1" }, {}),
		buffsText(SECTION.AFTER, 2, { 3: "15:300" }, { 4: "" }),
	];
	expect([actionText(deed), ...buffs].join()).toBe(text);
	const { order, beforeOrder, afterOrder } = read(text);
	expect(order).toEqual({
		...{ roundNum: 4, attackTeamType: 1, attackSite: 2, skillId: 101, hurtTeamType: 2, hurtRoleNum: 2 },
		hurtRoleList: [
			{
				site: 3,
				state: "211",
				damage: -520,
				newStateList: ["5", "1"],
				existStateList: ["5", "1", "6", "40"],
				angel: 2,
				hurtResume: 30,
			},
			{ site: 6, state: "100", damage: 0, newStateList: [], existStateList: [], angel: 1, hurtResume: 0 },
		],
		...{ attackHpChange: [-300, 150], allDamage: -520, attackAngel: 4, suckBlood: 45, antiDamage: -12 },
	});
	expect(beforeOrder).toMatchObject({
		teamType: 1,
		AddCount: 1,
		AddList: [{ tankSite: 2, statusStr: "13:1" }],
		oldCount: 0,
	});
	expect(afterOrder).toMatchObject({
		teamType: 2,
		AddList: [{ tankSite: 3, statusList: ["15", "300"] }],
		oldList: [{ tankSite: 4, statusList: [] }],
	});
});

// In the third case a before section follows the after section; the reader tries 2, 1 and 3 once
// each, in that order, so it stays unread. In the last, the count asks for 999999999 targets but
// one value remains: a single target with site 3 is read, the position passes the end and the loop
// stops.
test.each([
	["no targets", "2,0,1,2,1,2,0,-80,0,3,0,0", "action"],
	["buffs alone", "1,1,1,2,13:1,0", "before"],
	["nothing counts behind the last section", "2,0,1,2,1,2,0,,0,3,0,0,3,1,0,0,1,1,0,0", "action after"],
	["an unknown section ends the reading", "7,1,1,0,0", ""],
	["an empty text", "", ""],
	["a count that the text can't keep", "2,0,1,2,1,2,999999999,3", "action"],
])("%s", (_what, text, sections) => {
	const { order, beforeOrder, afterOrder } = read(text);
	expect([order && "action", beforeOrder && "before", afterOrder && "after"].filter(Boolean).join(" ")).toBe(sections);
});

test("a buff keeps its slot behind an empty one", () => {
	// The pair at index 2 gets slot 2 / 2 = 1; the skipped pair still takes up slot 0.
	expect(buffsOf(["", "", "7", "30"])).toEqual([{ type: 7, value: 30, slot: 1 }]);
});

test("a report replaces the one before; of two sides alike the later counts, of two heroes the first", () => {
	const side = (teamType: number, teamName: string, ...kinds: number[]) => ({
		...{ teamType, teamName },
		tankInfo: kinds.map((TankId) => ({ TankId, site: 1 })),
	});
	const data = new BattleData().read({ result: 1, teamList: [side(2, "old", 1)], battleOrderStr: ["1,1,0,0"] });
	data.read({ result: 2, teamList: [side(1, "first", 2), side(1, "second", 3, 4)], battleOrderStr: [] });
	expect(data).toMatchObject({ result: 2, teamNum: 2, batttleOrderNum: 0 });
	// Heroes 3 and 4 both stand at site 1, and 3 is found first. Blue went with the earlier
	// report, hence undefined.
	expect([1, 2].map((team) => data.getBattleRoleFromSite(team, 1)?.roleId)).toEqual([3, undefined]);
});
