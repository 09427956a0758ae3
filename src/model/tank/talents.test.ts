/*
 * Checks how talents add up, on small tables laid in place of the game's own. Heroes are set up by
 * ownHeroes, and the effects come back as maps from a talent's Type to the sum of its Values.
 */
import { expect, test } from "vitest";
import { DataManager } from "#model/data-manager";
import { layTable } from "../../../test/support/lay-table";
import { heroOf, ownHeroes } from "../../../test/support/own-heroes";

layTable("Talent", {
	1: { Range: 1, Type: 1, Value: 10 },
	2: { Range: 2, Type: 2, Value: 100 },
	4: { Range: 4, Type: 3, Value: 7 },
	5: { Range: 1, Type: 1, Value: 5 },
});
layTable("TankInfo", {
	10: { Camp: 2, Talent: "1;4;2;5;" },
	20: { Camp: 3, Talent: "2;99;5" },
	30: { Camp: 2, Talent: "0" },
});
layTable("rolefate", { 5: { talentstrs: "1" }, 6: { talentstrs: "1;5" } });

test("talents help their owner, his camp or the whole formation, as far as he has broken through", () => {
	ownHeroes(
		{
			a: { tankID: 10, tankBreakthrough: 3 },
			b: { tankID: 20, tankBreakthrough: 1 },
			away: { tankID: 30 },
		},
		{ rolematrix: { Site1: "a", Site2: "b" } },
	);
	const a = heroOf("a");
	// Break-through 3 unlocks talents 1, 4 and 2, of which talent 1 alone is for the owner: 10.
	// The fourth, talent 5, adds 5.
	expect([a.getActivatedTalentEffect(), a.getActivatedTalentEffect(4)]).toEqual([{ 1: 10 }, { 1: 15 }]);
	// Both heroes have talent 2 unlocked, hence 200. Range 4 means camp 2, which is his and not
	// b's.
	expect(a.getRangeTalentEffect(), "his own, too, and life twice").toEqual({ 2: 200, 3: 7 });
	expect(heroOf("b").getRangeTalentEffect()).toEqual({ 2: 200 });
	expect(heroOf("away").getRangeTalentEffect()).toEqual({});
	expect(heroOf("b").getTalentInfoList(), "one of them is in no table").toHaveLength(2);
});

test("the lead's talents change with the player", () => {
	ownHeroes({ lead: { tankID: 10, tankBreakthrough: 2 } }, { roleinfo: { tankSeqid: "lead", Quality: 5 } });
	const lead = heroOf("lead");
	expect(lead.getActivatedTalentEffect()).toEqual({ 1: 10 });
	DataManager.roleBaseInfo.quality = 6;
	expect(lead.getActivatedTalentEffect()).toEqual({ 1: 15 });
});
