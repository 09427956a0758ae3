/*
 * Checks a hero's part in the lineup, its quality and camp, its growth and its names against one
 * small set of owned heroes. That set is laid out anew before each test, and some tests then
 * change a field directly and ask the same hero again.
 */
import { beforeEach, expect, test } from "vitest";
import { DataManager } from "#model/data-manager";
import { shieldHeroes } from "#model/tank/copies";
import { TankManager } from "#model/tank/tank-manager";
import { heroOf, ownHeroes } from "../../../test/support/own-heroes";

const [ZHANG_LIAO, GUAN_YU, MA_CHAO, YOUNG_LORD] = [80009, 80011, 80020, 83000];

// Three heroes share the kind MA_CHAO, so only sequence ids can tell their parts in the lineup
// apart. The fate text of `first` has an empty piece, a hero id that nobody here has and a fate
// without a hero.
beforeEach(() =>
	ownHeroes(
		{
			lead: { tankID: YOUNG_LORD, tankBreakthrough: 8, tankLevel: 49 },
			first: { tankID: GUAN_YU, tankBreakthrough: 7, tankLevel: 50, tankvicestr: "9001,vice;;9002,gone;9003;" },
			helper: { tankID: ZHANG_LIAO, tankReformLevel: 0, tankLevel: 50, tankvicestr: "9001,other" },
			vice: { tankID: MA_CHAO, tankLevel: 90 },
			other: { tankID: MA_CHAO, tankLevel: 1 },
			away: { tankID: MA_CHAO, tankLevel: 1 },
		},
		{
			roleinfo: { tankSeqid: "lead", rolename: "Zhao Lei", Quality: 6, fashionEquipId: 3 },
			rolematrix: { Site1: "lead", Site3: "first", helpSite2: "helper" },
			campsitelist: [{ site1: "away", site2: "", site3: "0" }],
		},
	),
);

test.each([
	["lead", { isLead: true, isSite: true, isHelper: false, isViceHero: false, isCSAHero: false, isShieldHero: true }],
	["first", { isLead: false, isSite: true, isHelper: false, isViceHero: false, isCSAHero: false, isShieldHero: true }],
	["helper", { isLead: false, isSite: false, isHelper: true, isViceHero: false, isCSAHero: false, isShieldHero: true }],
	["vice", { isLead: false, isSite: false, isHelper: false, isViceHero: true, isCSAHero: false, isShieldHero: true }],
	["away", { isLead: false, isSite: false, isHelper: false, isViceHero: false, isCSAHero: true, isShieldHero: true }],
	// A vice hero of somebody outside the formation.
	[
		"other",
		{ isLead: false, isSite: false, isHelper: false, isViceHero: false, isCSAHero: false, isShieldHero: false },
	],
] as const)("the part of %s in the lineup", (id, parts) => {
	const hero = heroOf(id);
	const found = Object.keys(parts).map((part) => [part, hero[part as keyof typeof parts]()]);
	expect(Object.fromEntries(found)).toEqual(parts);
	// `shieldHeroes` has to agree with `isShieldHero` for every hero of the table.
	expect([hero.isInTeam(), shieldHeroes().has(hero)]).toEqual([hero.isSite(), hero.isShieldHero()]);
});

test("the lead has the player's quality, and the camp of the hero whose uniform it wears", () => {
	const lead = heroOf("lead");
	expect([lead.getQuality(), lead.getCamp()]).toEqual([6, 3]);
	DataManager.roleBaseInfo.roleUniformId = 1;
	expect(lead.getCamp()).toBe(9);
	// The uniform set above must not touch anybody but the lead: this hero keeps the quality and
	// camp of its own kind.
	expect([heroOf("first").getQuality(), heroOf("first").getCamp()]).toEqual([5, 2]);
});

test("growth: destiny begins at 1, vice heroes stand by their fates", () => {
	// The helper's entry says 0, which `read` turns into 1.
	expect([heroOf("helper").tankReformLevel, heroOf("other").getHaveViceHeroList()]).toEqual([1, []]);
	const hero = heroOf("first");
	// The empty piece is dropped, "gone" stays although no such hero is owned, and fate 9003 gets
	// "".
	expect(hero.getHaveViceHeroList().map(({ tankId }) => tankId)).toEqual(["vice", "gone", ""]);
	// Fates are compared as numbers, so text and number both work; null means that the fate is not
	// listed.
	expect([hero.getViceHeroIdByFateId("9002"), hero.getViceHeroIdByFateId(7)]).toEqual(["gone", null]);
});

test.each([
	["first", true],
	["lead", false],
	["vice", false],
])("legendary growth is open from level 50 on, but for purple heroes: %s %s", (id, open) => {
	// `first` stands exactly at the limit with level 50. The lead is excused from the quality
	// check but one level short at 49, and `vice` fails on quality despite level 90.
	expect(heroOf(id).isAwakeOpened()).toBe(open);
});

test.each([
	["Mythic Guan Yu+10", 10],
	["Epic Guan Yu+9", 9],
	["Epic Guan Yu+7", 7],
	["Elite Guan Yu+4", 4],
	["Guan Yu+3", 3],
	["Guan Yu", 0],
])("a hero's name: %s", (name, breakLevel) => {
	const hero = heroOf("first");
	hero.tankBreakthrough = breakLevel;
	expect(hero.getFullName()).toBe(name);
	// Only the "+7" goes; the word for the rank stays, as in "Epic Guan Yu".
	expect(hero.getFullName(true)).toBe(name.replace(/\+\d+/, ""));
	expect(TankManager.getHeroFullName("Guan Yu", breakLevel, false)).toBe(name);
});

test("the lead goes by the player's name; whoever draws a fight hands it in", () => {
	expect(heroOf("lead").getFullName()).toBe("Zhao Lei+8");
	// For a lead, `getHeroFullName` keeps the name it is given and adds no rank word, while
	// `getFullNameByAwakenLevel` puts the player's name in its place.
	expect(TankManager.getHeroFullName("Somebody", 8, true)).toBe("Somebody+8");
	expect(TankManager.getFullNameByAwakenLevel("Guan Yu", 8, 2, true)).toBe("Zhao Lei, star 2");
	expect(TankManager.getFullNameByAwakenLevel("Guan Yu", 8, 2, false)).toBe("Epic Guan Yu, star 2");
	// No hero set up here is of kind 84004, so the answer goes by the kind and not by the player's
	// present lead.
	expect([TankManager.isLeadByTankId(84004), TankManager.isLeadByTankId(GUAN_YU)]).toEqual([true, false]);
});
