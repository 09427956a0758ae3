/**
 * Three heroes worked out by hand from the game's own tables: what each source gives, and what comes out. Sources that
 * a sheet leaves out give nothing.
 */
import { expect, test } from "vitest";
import { ATTRI_TYPE } from "#cfg/attributes";
import type { RoleTank } from "#model/record/role-tank";
import type { AttributeMap } from "#model/tables/table-lookups";
import { layTable } from "../../../test/support/lay-table";
import { heroOf, ownHeroes } from "../../../test/support/own-heroes";

type Values = Partial<Record<keyof typeof ATTRI_TYPE, number>>;

/**
 * Spreading the lists widens the names to plain strings; the cast narrows them to three method
 * names that stand for the rest, so that hero[source]() compiles without arguments. A source that
 * isn't listed here doesn't show up in the sheets below.
 */
const SOURCES = [
	...["getCurrentBaseAttri", "getActivatedFateEffect", "getViceHeroActivatedFateEffect", "getActivatedTalentEffect"],
	...["getRangeTalentEffect", "getAllEquipAndTreasureEffect", "getReformEffect", "getAwakeEquipEffect"],
	...["getUniformEffect", "getTechnologyAttr", "getTacticalEffect", "getWeaponEffect", "getRosterEffect"],
] as ("getCurrentBaseAttri" | "getReformEffect" | "getTacticalEffect")[];

/**
 * The way back from an attribute's number to its name, so that a failing sheet can be read.
 */
const NAMES = Object.fromEntries(Object.entries(ATTRI_TYPE).map(([name, id]) => [id, name]));

/** By name, without what is 0, and without the last digits of fractions. */
const named = (map: AttributeMap): Values =>
	Object.fromEntries(
		Object.entries(map).flatMap(([id, value]) => (value ? [[NAMES[id], Number(value.toFixed(6))]] : [])),
	);

const sourcesOf = (hero: RoleTank): Record<string, Values> =>
	Object.fromEntries(
		SOURCES.map((source) => [source, named(hero[source]())] as const).filter(([, map]) => Object.keys(map).length > 0),
	);

const [LIU_BEI, GUAN_YU, ZHANG_FEI, ZHAO_YUN, MA_CHAO] = [80003, 80011, 80012, 80013, 80020];

// Attribute and amount per level of the hero. At level 41 the two runes give 41 * 2 = 82 attack
// and 41 * 20 = 820 life.
layTable("rune", { 121021: { value: "1,2" }, 121022: { value: "2,20" } });

test("a bare hero: Zhang Fei, level 11", () => {
	ownHeroes({ hero: { tankID: ZHANG_FEI, tankLevel: 11 } });
	const hero = heroOf("hero");
	// Level 1 has the starting value, so level 11 adds growth ten times: 180 + 10 * 18 = 360
	// attack. Speed doesn't grow.
	expect(sourcesOf(hero)).toEqual({
		getCurrentBaseAttri: {
			ATTACK: 180 + 10 * 18,
			HP: 4800 + 10 * 480,
			DEF1: 240 + 10 * 24,
			DEF2: 240 + 10 * 24,
			SPEED: 90,
		},
	});
	expect(named(hero.getAllAtrr())).toEqual({ ATTACK: 360, HP: 9600, DEF1: 480, DEF2: 480, SPEED: 90 });

	const level12 = { ATTACK: 378, HP: 10080, DEF1: 504, DEF2: 504, SPEED: 90 };
	// The arguments ask what he would have at another level, break-through or, in fourth place,
	// rank. A 0 stands for the one he has now, as in the calls below.
	expect(named(hero.getAllAtrr(12))).toEqual(level12);
	// 198 + 10 * 19.8, 5280 + 10 * 528, 264 + 10 * 26.4, and the first talent: life +5%
	const break1 = { ATTACK: 396, HP: 11088, DEF1: 528, DEF2: 528, SPEED: 90 };
	expect(named(hero.getAllAtrr(0, 1))).toEqual(break1);
	// All but the speed by 1.04.
	const rank1 = { ATTACK: 374, HP: 9984, DEF1: 499, DEF2: 499, SPEED: 90 };
	// 360 * 1.04 is 374.4 and 480 * 1.04 is 499.2; the fractions are cut off.
	expect(named(hero.getAllAtrr(0, 0, 0, 1))).toEqual(rank1);

	ownHeroes({ hero: { tankID: ZHANG_FEI, tankLevel: 12, tankwakeLevel: 1 } });
	expect(named(heroOf("hero").getAllAtrr())).not.toEqual(level12);
	// A rank that stands in his record counts without being asked for. Set back to 0, it leaves
	// exactly the figures of a plain level 12.
	expect(named(heroOf("hero").with({ tankwakeLevel: 0 }).getAllAtrr())).toEqual(level12);
});

test("a dressed hero: Guan Yu, level 21, break-through 2, beside Zhao Yun, whose eighth talent helps all of Shu", () => {
	// Level 21 for the pieces. The refinement stays outside, since it is written with each of
	// them.
	const grown = { tankSeqId: "hero", equipStrengthLevel: 21 };
	ownHeroes(
		{
			hero: { tankID: GUAN_YU, tankLevel: 21, tankBreakthrough: 2, tankReformLevel: 3 },
			other: { tankID: ZHAO_YUN, tankBreakthrough: 8 },
		},
		{
			roleinfo: { technologylevel: 6 },
			rolematrix: { Site1: "hero", Site2: "other" },
			// The Azure Dragon set.
			roleequip: [
				{ id: "blade", equipId: 110031, ...grown, equipRefiningLevel: 5 },
				{ id: "helm", equipId: 110032, ...grown, equipRefiningLevel: 5 },
				{ id: "belt", equipId: 110033, ...grown, equipRefiningLevel: 5 },
				{ id: "mail", equipId: 110034, ...grown, equipRefiningLevel: 5 },
			],
			roletreasure: [
				{ id: "horse", treasureId: 40007, tankSeqid: "hero", treasureStrengthLevel: 10, treasureRefiningLevel: 2 },
				{ id: "fan", treasureId: 40008, tankSeqid: "hero", treasureStrengthLevel: 10, treasureRefiningLevel: 2 },
			],
			roleweaponproduction: [
				{
					...{ id: "banner", weaponProductionId: 130013, tankSeqId: "hero" },
					attributes: '{"1:1":40,"2:2":400,"3:3":20,"4:29":2.346}',
				},
			],
		},
	);
	const hero = heroOf("hero");
	// Flat amounts and raises are summed apart. Attack is 1080 + 1470 + 15 + 40 = 2605, and its
	// raises are 10 + 5 + 3 + 8 + 4 = 30%. Life is 10800 + 14700 + 50 + 400 = 25950, raised by 5 +
	// 4 = 9%. The banner's speed of 2.346 must already come out of its source as 2.35, because
	// named keeps six digits.
	expect(sourcesOf(hero)).toEqual({
		getCurrentBaseAttri: {
			ATTACK: 360 + 20 * 36,
			HP: 3600 + 20 * 360,
			DEF1: 216 + 20 * 21.6,
			DEF2: 144 + 20 * 14.4,
			SPEED: 110,
		},
		// Green Dragon: he wields the Crescent Blade.
		getActivatedFateEffect: { ATTACK_INCREACE: 10 },
		getActivatedTalentEffect: { HP_INCREACE: 5, ATTACK_INCREACE: 5 },
		getRangeTalentEffect: { ATTACK_INCREACE: 3 },
		getAllEquipAndTreasureEffect: {
			// Each piece with its refinement, the masters of four pieces, the suit; the treasure, their masters.
			ATTACK: 600 + 200 + 30 + 200 + 400 + 40,
			HP: 6000 + 2000 + 300 + 2000 + 4000 + 400,
			DEF1: 240 + 80,
			DEF2: 240 + 80,
			ATTACK_INCREACE: 8,
			INJURE_INCREACE: 0.5 + 2,
			INJURE_DECREACE: 2 + 0.5 + 2,
			HIT_RATE_INCREACE: 2,
			CRITICAL_RATE_INCREACE: 2 + 2 + 0.5,
			DODGE_RATE_INCREACE: 2 + 2,
			ANTI_CRITIAL_RATE_INCREACE: 2 + 2 + 0.5,
		},
		getReformEffect: { ATTACK_INCREACE: 4, DEFENCE_INCREACE: 4, HP_INCREACE: 4 },
		// Levels 1 to 4 and 6; level 5 was a gift.
		getTechnologyAttr: { ATTACK: 5 + 10, HP: 50, DEF1: 3, DEF2: 3 },
		getWeaponEffect: { ATTACK: 40, HP: 400, DEF1: 20, SPEED: 2.35 },
	});

	// What a further level, break-through or rank leaves as it is, so the sheets below share it.
	// Speed is 110 + 2.35.
	const rates = {
		...{ INJURE_INCREACE: 2.5, INJURE_DECREACE: 4.5, HIT_RATE_INCREACE: 2, CRITICAL_RATE_INCREACE: 4.5 },
		...{ DODGE_RATE_INCREACE: 4, ANTI_CRITIAL_RATE_INCREACE: 4.5, SPEED: 112.35 },
	};
	// 2605 + 30%, 25950 + 9%, 991 + 4%, 755 + 4%
	expect(named(hero.getAllAtrr())).toEqual({ ATTACK: 3386, HP: 28285, DEF1: 1030, DEF2: 785, ...rates });
	// 36, 360, 21.6 and 14.4 more before the raises.
	expect(named(hero.getAllAtrr(22))).toEqual({ ATTACK: 3433, HP: 28677, DEF1: 1053, DEF2: 800, ...rates });
	// 90, 900, 54 and 36 more, and the third talent.
	const break3 = { ATTACK: 3503, HP: 29266, DEF1: 1086, DEF2: 822, ...rates, CRITICAL_RATE_INCREACE: 4.5 + 5 };
	// 2695 * 1.3 = 3503.5 attack, cut to 3503. In break3 the critical rate has to stand after the
	// spread, or 4.5 would overwrite the 9.5.
	expect(named(hero.getAllAtrr(0, 3))).toEqual(break3);
	// 4% more of what he has of himself: 43.2, 432, 25.92 and 17.28.
	expect(named(hero.getAllAtrr(0, 0, 0, 1))).toEqual({ ATTACK: 3442, HP: 28756, DEF1: 1057, DEF2: 803, ...rates });
});

test("a legendary hero: Zhao Yun, rank 5, level 41, break-through 3, with fates, a vice hero and a tactic", () => {
	// Tactic 7 is in use, so the higher strength in tactic 6 must not count. He stands in the
	// second place, whose strength of 3 gives 60 attack; the first place has 5 and gives 100. Of
	// the two uniforms the lesser is at level 11, ten steps above the first.
	ownHeroes(
		{
			hero: {
				...{ tankID: ZHAO_YUN, tankLevel: 41, tankBreakthrough: 3, tankReformLevel: 2, tankwakeLevel: 5 },
				...{ tankWakeInfo: "1,121021;3,121022", tankvicestr: "800132,vice" },
			},
			lord: { tankID: LIU_BEI },
			vice: { tankID: MA_CHAO, tankLevel: 60, tankBreakthrough: 2 },
		},
		{
			roleinfo: { curTacticalId: 7 },
			rolematrix: { Site2: "hero", helpSite1: "lord" },
			roletactical: [
				{ Id: "6", type: 2, siteStrength2: 9 },
				{ Id: "7", type: 1, siteStrength1: 5, siteStrength2: 3 },
			],
			rolefashionequip: [
				{ fashionEquipId: 2, EquipStrengthLevel: 11 },
				{ fashionEquipId: 3, EquipStrengthLevel: 21 },
			],
		},
	);
	const hero = heroOf("hero");
	// Rank 5 multiplies what he has of himself by 1 + 5 * 0.04 = 1.2, speed excepted. Attack is
	// then 2340 + 82 + 110 + 60 = 2592, with raises of 4.5 + 5 + 2 = 11.5%. Life is 23400 + 820 +
	// 1100 = 25320, with 10 + 5 + 2 = 17%. Runes, uniforms and tactic come after the rank's factor
	// and are not multiplied by it.
	expect(sourcesOf(hero)).toEqual({
		getCurrentBaseAttri: {
			ATTACK: (390 + 40 * 39) * 1.2,
			HP: (3900 + 40 * 390) * 1.2,
			DEF1: (234 + 40 * 23.4) * 1.2,
			DEF2: (156 + 40 * 15.6) * 1.2,
			SPEED: 110,
		},
		// Rescue at Changban: Liu Bei is a reinforcement.
		getActivatedFateEffect: { HP_INCREACE: 10 },
		// Tiger Generals, +15%: Ma Chao is at stage 2, which gives 30% of it, and Huang Zhong need not be there.
		getViceHeroActivatedFateEffect: { ATTACK_INCREACE: 4.5 },
		getActivatedTalentEffect: { ATTACK_INCREACE: 5, HP_INCREACE: 5, CRITICAL_RATE_INCREACE: 5 },
		getReformEffect: { ATTACK_INCREACE: 2, DEFENCE_INCREACE: 2, HP_INCREACE: 2 },
		getAwakeEquipEffect: { ATTACK: 41 * 2, HP: 41 * 20 },
		// Lords of the South, with ten steps of the lesser uniform.
		getUniformEffect: { ATTACK: 100 + 10 * 1, HP: 1000 + 10 * 10 },
		getTacticalEffect: { ATTACK: 60 },
	});

	const rates = { CRITICAL_RATE_INCREACE: 5, SPEED: 110 };
	// 2592 + 11.5%, 25320 + 17%, 1404 + 2%, 936 + 2%
	expect(named(hero.getAllAtrr())).toEqual({ ATTACK: 2890, HP: 29624, DEF1: 1432, DEF2: 954, ...rates });
	// 46.8, 468, 28.08 and 18.72 more; the runes 2 and 20.
	expect(named(hero.getAllAtrr(42))).toEqual({ ATTACK: 2944, HP: 30195, DEF1: 1460, DEF2: 973, ...rates });
	// 2772, 27120, 1512 and 1008 before the raises; the fourth talent is defence +5%.
	expect(named(hero.getAllAtrr(0, 4))).toEqual({ ATTACK: 3090, HP: 31730, DEF1: 1617, DEF2: 1078, ...rates });
	// By 1.24 in place of 1.2, and without the runes, which the rise uses up.
	expect(named(hero.getAllAtrr(0, 0, 0, 6))).toEqual({ ATTACK: 2885, HP: 29577, DEF1: 1479, DEF2: 986, ...rates });

	// Who stands nowhere gets what the first place gives.
	expect(named(heroOf("lord").getTacticalEffect())).toEqual({ ATTACK: 100 });
});

// What goes in and what must come out, by name. In the first row 100 * 1.15 lies just below 115 in
// floating point, so cutting gives 114 where rounding would give 115. With 12.5% on both defences,
// 350 becomes 393.75 and is cut to 393. DEF itself doesn't appear in the result: its 100 is added
// to DEF1 and to DEF2 before the raise.
test.each([
	["a raise is cut, however close to the next number", { ATTACK: 100, ATTACK_INCREACE: 15 }, { ATTACK: 114 }],
	["one raise for both defences", { DEF1: 400, DEF2: 350, DEFENCE_INCREACE: 12.5 }, { DEF1: 450, DEF2: 393 }],
	["both-defences go into each", { DEF: 100, DEF1: 300, DEF2: 250 }, { DEF1: 400, DEF2: 350 }],
	["they are raised as well", { DEF: 100, DEFENCE_INCREACE: 10 }, { DEF1: 110, DEF2: 110 }],
	[
		"these two are no raises",
		{ ATTACK: 100, ATTACK_PERCENT: 5.5, HP_PERCENT: 2 },
		{ ATTACK: 100, ATTACK_PERCENT: 5.5, HP_PERCENT: 2 },
	],
	["what is no number is left out", { ATTACK: Number.NaN, SPEED: Number.NaN }, {}],
] satisfies [string, Values, Values][])("%s", (_, given, expected) => {
	ownHeroes({ hero: { tankID: ZHANG_FEI } });
	const hero = heroOf("hero");
	const byId = (values: Values): AttributeMap =>
		Object.fromEntries(Object.entries(values).map(([name, value]) => [ATTRI_TYPE[name as keyof Values], value]));
	// Replaces two sources on this one hero, who has nothing else that gives attributes. The dodge
	// rate of 50 and -50 cancels out across them, and the sum of 0 must then be missing from the
	// result.
	hero.getCurrentBaseAttri = () => ({ ...byId(given), [ATTRI_TYPE.DODGE_RATE_INCREACE]: 50 });
	hero.getTechnologyAttr = () => ({ [ATTRI_TYPE.DODGE_RATE_INCREACE]: -50 });
	// The four main attributes are there even at 0, unlike the others. The maps are compared as
	// they are, since named would hide a 0 left behind.
	expect(hero.getAllAtrr()).toEqual(byId({ ATTACK: 0, HP: 0, DEF1: 0, DEF2: 0, ...expected }));
});

test("at the highest rank a hero who can awaken has the quality of his awakened form", () => {
	ownHeroes({ hero: { tankID: ZHAO_YUN, tankwakeLevel: 24 }, other: { tankID: ZHANG_FEI, tankwakeLevel: 25 } });
	// The second argument asks for a rank: at his own, 24, the quality is 5, and at 25 it is 6.
	// The 0 keeps his break-through.
	const qualities = [heroOf("hero").getAttributeTable(), heroOf("hero").getAttributeTable(0, 25)];
	expect(qualities.map((row) => row?.quality)).toEqual(["5", "6"]);
	expect(heroOf("other").getAttributeTable()?.quality, "he has no such form").toBe("5");
});

test("the worn uniform is for the lead alone", () => {
	ownHeroes(
		{ lead: { tankID: 83000 }, other: { tankID: ZHANG_FEI } },
		{
			roleinfo: { tankSeqid: "lead", fashionEquipId: 2 },
			rolefashionequip: [{ fashionEquipId: 2, EquipStrengthLevel: 50 }],
		},
	);
	// Level 50 is 49 steps above the first, which makes 100 + 490 = 590 attack and 1000 + 5684 =
	// 6684 life. The defences have no starting amount and come from the steps alone.
	expect(named(heroOf("lead").getUniformEffect())).toEqual({
		...{ ATTACK: 100 + 49 * 10, HP: 1000 + 49 * 116, DEF1: 49 * 9, DEF2: 49 * 7 },
		...{ ATTACK_INCREACE: 2, HP_INCREACE: 4 },
	});
	// The account owns a single uniform here. Zhao Yun, who is not the lead, got his bonus above
	// in an account that owned both 2 and 3.
	expect(heroOf("other").getUniformEffect()).toEqual({});
});
