/*
 * Checks when a hero's person fates and combined skills count as active, and how many fates a
 * newcomer would complete. Each test first lays out heroes and lineup with ownHeroes, then fetches
 * heroes by key with heroOf; the order matters, because the answers depend on the session as well
 * as on the hero. Help places, vice heroes, awakened forms and uniforms each make a partner
 * present for some of these questions and not for others.
 */
import { expect, test } from "vitest";
import type { RoleTank } from "#model/record/role-tank";
import { heroOf, ownHeroes, seqIds } from "../../../test/support/own-heroes";
import { VICEHERO_ACTIVETYPE } from "./kinds";

const [LIU_BEI, GUAN_YU, ZHANG_FEI, ZHAO_YUN, DRAGON_ZHAO_YUN] = [80003, 80011, 80012, 80013, 80043];
const [ZHOU_CANG, SIMA_YI] = [80036, 80002];
/** Guan Yu's oath with Liu Bei and Zhang Fei. */
const OATH = "800111";
/** Liu Bei's fate with Zhao Yun. */
const CHANGBAN = "800033";
const PEACH_GARDEN_ROBE = 2;

const BROTHERS = { liu: { tankID: LIU_BEI }, guan: { tankID: GUAN_YU }, zhang: { tankID: ZHANG_FEI } };

// The last column names what activates the oath, "" for nothing. A help place is as good as a
// formation place here, and the lineup wins over a vice hero.
test.each([
	["both partners in the lineup", { Site1: "guan", Site3: "liu", helpSite4: "zhang" }, "", "formation"],
	["both, and one of them a vice hero, too", { Site1: "guan", Site3: "liu", helpSite4: "zhang" }, "liu", "formation"],
	["one partner at home", { Site1: "guan", Site3: "liu" }, "", ""],
	["one partner a vice hero, nobody else there", { Site1: "guan" }, "liu", "vice"],
	["somebody else as vice hero", { Site1: "guan" }, "guan", ""],
	["a vice hero who is gone", { Site1: "guan" }, "nobody", ""],
	["the hero himself at home", { Site1: "liu", Site2: "zhang" }, "", ""],
])("a person fate with %s", (_, rolematrix, vice, by) => {
	// An empty vice leaves the string empty; "liu" makes it "800111,liu;", the fate's id and the
	// vice hero's.
	const guan = { tankID: GUAN_YU, tankvicestr: vice && `${OATH},${vice};` };
	ownHeroes({ ...BROTHERS, guan }, { rolematrix });
	const hero = heroOf("guan");
	expect(hero.getActivatedFateIdList().includes(OATH)).toBe(by === "formation");
	expect(hero.getViceHeroActivatedFateIdList().includes(OATH)).toBe(by === "vice");
	expect(hero.isFateAvtivated(OATH)).toBe(by !== "");
});

test("the awakened form of a hero stands for the one he was", () => {
	ownHeroes({ ...BROTHERS, dragon: { tankID: DRAGON_ZHAO_YUN } }, { rolematrix: { Site1: "liu", Site2: "dragon" } });
	expect(heroOf("liu").getActivatedFateIdList()).toEqual([CHANGBAN]);
});

test("how many fates of the formation somebody would complete", () => {
	ownHeroes(
		{ ...BROTHERS, zhou: { tankID: ZHOU_CANG }, zhao: { tankID: ZHAO_YUN } },
		{ rolematrix: { Site1: "liu", Site2: "guan" } },
	);
	const zhang = heroOf("zhang");
	// Liu Bei's and Guan Yu's oaths each lack only Zhang Fei, which makes two. With Guan Yu
	// replaced, his own oath leaves the count and Liu Bei's lacks a partner, hence 0.
	expect(zhang.getActivatedFateCount(), "the oaths of both").toBe(2);
	expect(zhang.getActivatedFateCount(heroOf("guan")), "in Guan Yu's place").toBe(0);
	expect(zhang.getActivatedFateCount2(null, [heroOf("liu")])).toBe(0);
	expect(heroOf("zhao").getActivatedFateCount2(null, [heroOf("liu")])).toBe(1);
	expect(heroOf("zhou").getActivatedFateCount(), "green heroes don't count").toBe(0);
	// Only getActivatedFateCount turns away heroes below blue; this method has no such check, so
	// the same hero counts.
	expect(heroOf("zhou").getActivatedFateCount2(null, [heroOf("guan")])).toBe(1);
});

/**
 * Passes false (a partner is missing) and null (no combined skill) through, so that the tests can
 * tell them apart.
 */
const found = (partners: RoleTank[] | false | null) => partners && seqIds(partners);

test("partners for a combined skill have to stand in the formation", () => {
	ownHeroes({ ...BROTHERS, sima: { tankID: SIMA_YI } }, { rolematrix: { Site1: "liu", Site2: "guan" } });
	const zhang = heroOf("zhang");
	expect(found(zhang.getActivateCoopSkill())).toBe("liu guan");
	expect(found(zhang.getActivateCoopSkill(heroOf("liu")))).toBe(false);
	expect(found(zhang.getActivateCoopSkill2(null, [heroOf("guan"), zhang]))).toBe(false);
	expect(found(heroOf("sima").getActivateCoopSkill()), "he has none").toBe(null);
	// A help place, enough for a fate, is not enough for a combined skill.
	ownHeroes(BROTHERS, { rolematrix: { Site1: "liu", helpSite1: "guan" } });
	expect(found(heroOf("zhang").getActivateCoopSkill())).toBe(false);
});

test("from level 120 on a uniform stands for its hero", () => {
	const wear = (EquipStrengthLevel: number): void =>
		ownHeroes(
			{ ...BROTHERS, lead: { tankID: 83000 } },
			{
				roleinfo: { tankSeqid: "lead", fashionEquipId: PEACH_GARDEN_ROBE },
				rolefashionequip: [{ fashionEquipId: PEACH_GARDEN_ROBE, EquipStrengthLevel }],
				rolematrix: { Site1: "lead", Site2: "guan" },
			},
		);
	wear(119);
	expect(found(heroOf("zhang").getActivateCoopSkill())).toBe(false);
	wear(120);
	// The lead in the robe fills Liu Bei's part, so the lead's own id is in the list.
	expect(found(heroOf("zhang").getActivateCoopSkill())).toBe("lead guan");
	expect(found(heroOf("zhang").getActivateCoopSkill2(null, [heroOf("guan")])), "elsewhere it doesn't").toBe(false);
});

test("what makes each partner of a combined skill present", () => {
	const guan = { tankID: GUAN_YU, tankvicestr: `${OATH},zhang` };
	const { FORMATION, VICEHERO, NOTACTIVE } = VICEHERO_ACTIVETYPE;
	// Zhang Fei only helps here, so he is present for Guan Yu as a vice hero alone; Liu Bei, who
	// has none, misses him.
	ownHeroes({ ...BROTHERS, guan }, { rolematrix: { Site1: "liu", Site2: "guan", helpSite1: "zhang" } });
	expect(heroOf("guan").getCooperationSkillHeroAndAvtiveType()).toEqual([
		{ tankId: String(LIU_BEI), activeType: FORMATION },
		{ tankId: String(ZHANG_FEI), activeType: VICEHERO },
	]);
	expect(heroOf("guan").isActivatedCooperationSkill()).toBe(true);
	const ofLiu = heroOf("liu").getCooperationSkillHeroAndAvtiveType();
	expect(ofLiu.map(({ activeType }) => activeType)).toEqual([FORMATION, NOTACTIVE]);
	expect(heroOf("liu").isActivatedCooperationSkill()).toBe(false);
});
