/*
 * Follows a vice hero from the number a level allows, through the stage it reaches and the text of
 * a fate, to who may be placed and what the tab shows. The tests share the stages and fates laid
 * below, and those that need heroes lay their own with `ownHeroes`. Stages depend on a hero's
 * growth, so the levels given to the heroes decide most of the expected results.
 */
import { expect, test } from "vitest";
import { layTable } from "../../../test/support/lay-table";
import { heroOf, ownHeroes, seqIds } from "../../../test/support/own-heroes";
import { VICEHERO_ACTIVETYPE } from "./kinds";
import { TankManager } from "./tank-manager";

// Kinds 1 to 4 ask for level, break-through, destiny and quality. Stage 3 also names kind 9, which
// stands for nothing and so must not block it.
layTable("vice_addition", {
	1: { stageid: 1, vicelimit: "1,10", addition: 33 },
	2: { stageid: 2, vicelimit: "1,10;3,5;", addition: 60 },
	3: { stageid: 3, vicelimit: "2,1;4,5;9,99", addition: 100 },
});
layTable("Relationship", {
	1: { FateType: 3, FateCondition: "80020;80021;", FateUptype: "1,300;2,2000", describe: "Attack +#1, life +#2" },
	// Guan Yu's. The third asks for nobody, the last for a weapon.
	800111: { FateId: 800111, FateType: 3, FateCondition: "80020;80021" },
	800112: { FateId: 800112, FateType: 3, FateCondition: "80020" },
	800113: { FateId: 800113, FateType: 3 },
	800115: { FateId: 800115, FateType: 1, FateCondition: "110031" },
});

const { NOTACTIVE, FORMATION, VICEHERO } = VICEHERO_ACTIVETYPE;
const [GUAN_YU, MA_CHAO, HUANG_ZHONG] = [80011, 80020, 80021];

test.each([
	[59, 0, 60],
	[60, 1, 80],
	[79, 1, 80],
	[159, 3, 160],
	[160, 4, 0],
])("a hero of level %i may have %i vice heroes, and one more from level %i on", (level, count, next) => {
	expect(TankManager.getViceHeroNumByHeroLevel(level)).toBe(count);
	expect(TankManager.getAchieveLevelForAddNextViceHero(level)).toBe(next);
});

test("the highest stage that a hero reaches counts, whatever lies below", () => {
	ownHeroes({
		none: { tankID: GUAN_YU },
		first: { tankID: GUAN_YU, tankLevel: 10 },
		second: { tankID: GUAN_YU, tankLevel: 10, tankReformLevel: 5 },
		third: { tankID: GUAN_YU, tankBreakthrough: 1 },
		purple: { tankID: MA_CHAO, tankBreakthrough: 1 },
	});
	const stages = ["none", "first", "second", "third", "purple", "nobody"].map(TankManager.getViceHeroFateStage);
	// "third" skips the level that the lower stages ask for. "purple" has the same break-through,
	// but its quality is below 5.
	expect(stages).toEqual([0, 1, 2, 3, 0, 0]);
});

test("a fate in words", () => {
	// Stage 2 gives 60 percent: 300 becomes 180 and 2000 becomes 1200.
	expect(TankManager.getViceHeroFateDescByFateIdAndStage(1, 2)).toBe("Stage 2: Attack +180, life +1200");
	expect(TankManager.getViceHeroFateDescByFateIdAndStage(1, 4)).toBe("No further stage");
	expect(TankManager.getViceHeroFateDescByFateIdAndStage(99, 1)).toBe("");
});

test("who may be placed on a fate, the furthest grown first", () => {
	ownHeroes(
		{
			lineup: { tankID: GUAN_YU, tankvicestr: "1,placed" },
			helper: { tankID: MA_CHAO },
			placed: { tankID: MA_CHAO },
			home: { tankID: GUAN_YU, tankvicestr: "1,elsewhere" },
			huang: { tankID: HUANG_ZHONG },
			ma: { tankID: MA_CHAO },
			elsewhere: { tankID: MA_CHAO, tankLevel: 2 },
			grown: { tankID: HUANG_ZHONG, tankLevel: 10 },
			broken: { tankID: HUANG_ZHONG, tankBreakthrough: 1 },
		},
		{ rolematrix: { Site1: "lineup", helpSite1: "helper" } },
	);
	// "placed" serves a hero of the lineup and is taken, while "elsewhere" serves one who stays at
	// home and is free. Stage 1 puts "grown" before "broken"; "ma" and "huang" tie up to the hero
	// id, where 80020 comes first.
	expect(seqIds(TankManager.getCanAddViceHeroList(1))).toBe("grown broken elsewhere ma huang");
	expect(TankManager.getCanAddViceHeroList(99)).toEqual([]);
});

test("what the tab of a hero's vice heroes shows", () => {
	const guan = { tankID: GUAN_YU, tankvicestr: "800111,vice;800112,gone" };
	ownHeroes({ hero: guan, vice: { tankID: MA_CHAO, tankLevel: 60, tankReformLevel: 1 } });
	const list = TankManager.getViceHeroListInfo(heroOf("hero"));
	// The weapon fate is left out. A fate without partners counts as met by the lineup, and an id
	// that no owned hero has gives stage 0.
	expect(list.map(({ baseFate, ...info }) => ({ fate: baseFate.FateId, ...info }))).toEqual([
		{ fate: "800111", viceHeroId: "vice", activeType: VICEHERO, stage: 1 },
		{ fate: "800112", viceHeroId: "gone", activeType: NOTACTIVE, stage: 0 },
		{ fate: "800113", viceHeroId: null, activeType: FORMATION, stage: 1 },
	]);
	// Growth is 60 + 10 * 1 = 70, and quality 4 makes it 70 ** (1 + 4 / 15), cut to 217. "gone"
	// adds nothing.
	expect(TankManager.getAllViceHeroScore(heroOf("hero"))).toBe(217);
	Object.assign(heroOf("vice"), { tankID: GUAN_YU, tankLevel: 100, tankBreakthrough: 5, tankReformLevel: 3 });
	// 100 + 50 + 30 = 180, raised to 1 + 5 / 15.
	expect(TankManager.getViceHeroScore(heroOf("vice"))).toBe(1016);
});
