/*
 * Checks what the lineup screens offer and tell: which heroes and gear can be picked and in what
 * order, the boxes of a hero's and a piece's details, and the reason that keeps a piece from
 * growing. Where a test needs heroes, ownHeroes first lays them into the player's shared data
 * under short names, and the functions under test then read that data. Expected orders are
 * therefore these short names joined by blanks. Pieces that need no owner are built directly as
 * records.
 */
import { describe, expect, test } from "vitest";
import type { EquipEntry } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { RoleEquip } from "#model/record/role-equip";
import { RoleTreasure } from "#model/record/role-treasure";
import { RoleWeapon } from "#model/record/role-weapon";
import { heroOf, ownHeroes, seqIds } from "../../../test/support/own-heroes";
import { gearCandidates, heroCandidates, rowValues } from "./candidates";
import type { Piece } from "./gear";
import { gearSections } from "./gear-details";
import { type GearGrowth, growthRefusal } from "./gear-growth";
import { heroSections } from "./hero-details";

const [LIU_BEI, GUAN_YU, ZHANG_FEI, ZHAO_YUN, DRAGON_ZHAO_YUN] = [80003, 80011, 80012, 80013, 80043];
const [ZHOU_CANG, SIMA_YI, LU_BU, LIAO_HUA, GOLDEN_CUB] = [80036, 80002, 80045, 80037, 85003];
const KEEPER_OF_THE_BLADE = 800112;
/** Green, orange and red weapons; the orange one is Guan Yu's. */
const [SABRE, CRESCENT_BLADE, SKY_PIERCER] = [110001, 110031, 110051];
const [ATTACK_TREASURE, RED_TREASURE] = [40001, 40011];

/**
 * The fields in `more` are assigned last, so they win over the starting level of 1.
 */
const equip = (equipId: number, more: Partial<RoleEquip> = {}): RoleEquip =>
	Object.assign(new RoleEquip(), { equipId, equipStrengthLevel: 1 }, more);
const treasure = (treasureId: number, more: Partial<RoleTreasure> = {}): RoleTreasure =>
	Object.assign(new RoleTreasure(), { treasureId, treasureStrengthLevel: 1 }, more);

describe("the picker", () => {
	// The keys serve as the heroes' ids in the formation, in `tankSeqId` and in `tankvicestr`.
	// That is how guan's text binds the hero called vice to him. The one called copy shares guan's
	// `tankID`, while dragon is another form of zhao with a `tankID` of its own.
	const heroes = {
		guan: { tankID: GUAN_YU, tankvicestr: `${KEEPER_OF_THE_BLADE},vice;` },
		zhang: { tankID: ZHANG_FEI },
		zhao: { tankID: ZHAO_YUN },
		vice: { tankID: ZHOU_CANG },
		copy: { tankID: GUAN_YU },
		dragon: { tankID: DRAGON_ZHAO_YUN },
		liao: { tankID: LIAO_HUA, tankLevel: 90 },
		sima: { tankID: SIMA_YI },
		older: { tankID: SIMA_YI, tankLevel: 9 },
		lu: { tankID: LU_BU },
		liu: { tankID: LIU_BEI },
		cub: { tankID: GOLDEN_CUB, tankLevel: 90 },
	};
	const rolematrix = { Site1: "guan", Site2: "zhang", helpSite1: "zhao" };

	test("offers no form of a hero who is there, and no vice hero; a combined skill comes first, a dragon cub last", () => {
		ownHeroes(heroes, { rolematrix });
		const offered = heroCandidates(null, false);
		// With guan, zhang and zhao placed, copy and dragon drop out as forms of heroes already
		// there, and vice because he serves guan. Liu leads as the only one whose combined skill
		// would be complete. Of the two with the same `tankID`, older comes before sima through
		// his level 9. The cub stays last although it has level 90.
		expect(seqIds(offered.map(({ hero }) => hero))).toBe("liu lu older sima liao cub");
		expect(seqIds(offered[0]?.partners ?? [])).toBe("guan zhang");
	});

	// Liu's skill needs both guan and zhang in the formation. Taking zhang's place removes one of
	// them, and a reinforcement does not stand in the formation himself.
	test.each([
		["in the place of a partner", "zhang", false],
		["as a reinforcement", "", true],
	])("%s a hero completes no combined skill", (_, replaced, isReinforcement) => {
		ownHeroes(heroes, { rolematrix });
		const offered = heroCandidates(replaced ? heroOf(replaced) : null, isReinforcement);
		expect(offered.filter(({ partners }) => partners)).toEqual([]);
	});

	// For guan, his own weapon fate comes before the red ones, and with worn pieces allowed the
	// one that zhang wears comes even before that. Without a hero quality decides, then level:
	// high (5) before red, and worn (2) before green.
	test.each([
		[true, false, "fate high red green"],
		[true, true, "worn fate high red green"],
		[false, true, "high red fate worn green"],
	])("orders gear (for a hero: %s, with worn pieces: %s) as %s", (forHero, withWorn, order) => {
		// The helmet is there to be left out: it belongs to another slot than the 1 asked for
		// below, so none of the expected orders has it.
		const roleequip: EquipEntry[] = [
			{ id: "green", equipId: SABRE },
			{ id: "helmet", equipId: SABRE + 1 },
			{ id: "red", equipId: SKY_PIERCER },
			{ id: "worn", equipId: SABRE, tankSeqId: "zhang", equipStrengthLevel: 2 },
			{ id: "high", equipId: SKY_PIERCER, equipStrengthLevel: 5 },
			{ id: "fate", equipId: CRESCENT_BLADE },
		];
		ownHeroes(heroes, { rolematrix, roleequip });
		const offered = gearCandidates("equipment", 1, forHero ? heroOf("guan") : null, withWorn);
		expect(seqIds(offered.map(({ piece }) => piece))).toBe(order);
	});

	test("tells of two attributes, or of the slots that a banner has", () => {
		expect(rowValues(equip(SABRE))).toEqual([["Attack", "50"]]);
		// Three refinements raise the attack from 50 to 80 and bring in the second attribute.
		expect(rowValues(equip(SABRE, { equipRefiningLevel: 3 }))).toEqual([
			["Attack", "80"],
			["Critical", "0.30%"],
		]);
		// The two kinds of number are written differently: 12.7 loses its fraction and reads 12,
		// while 4.567 is rounded to two places.
		const banner = Object.assign(new RoleWeapon(), { attributes: { "1:1": 12.7, "3:29": 4.567 } });
		expect(rowValues(banner).map(([, value]) => value)).toEqual(["12", "4.57"]);
	});
});

describe("a hero's details", () => {
	// A box that is not there gives undefined, and the optional chains below pass that on instead
	// of throwing.
	const box = (seqId: string, title: string) => heroSections(heroOf(seqId)).find((one) => one.title === title);
	const lit = (seqId: string, title: string) => box(seqId, title)?.lines?.map((line) => line.lit);
	const brothers = {
		liu: { tankID: LIU_BEI },
		guan: { tankID: GUAN_YU, tankBreakthrough: 3 },
		zhang: { tankID: ZHANG_FEI },
	};

	// `missing` is the `tankID`, as text, that the button would act on. A reinforcement does not
	// count as a partner in the formation. While guan himself stands outside, nothing is missing,
	// although zhang stands outside too.
	test.each([
		["both partners in the formation", { Site1: "guan", Site2: "liu", Site3: "zhang" }, undefined],
		["one among the reinforcements", { Site1: "guan", Site2: "liu", helpSite1: "zhang" }, String(ZHANG_FEI)],
		["himself outside it", { Site1: "liu" }, undefined],
	])("with %s the combined skill misses %s", (_, rolematrix, missing) => {
		ownHeroes(brothers, { rolematrix });
		expect(box("guan", "JKN")?.button?.action).toBe(missing);
		// This also proves that the box exists: without it the action above would be undefined as
		// well, and two of the cases would pass for nothing.
		expect(lit("guan", "JKN")?.slice(0, 3)).toEqual([true, true, !missing]);
	});

	test("talents follow the break-through; the awakening's boxes come with its level, and its talents with stars", () => {
		ownHeroes({ ...brothers, old: { tankID: LIU_BEI, tankLevel: 60, tankwakeLevel: 19 } });
		// Guan's break-through of 3 lights exactly the first three talents.
		expect(lit("guan", "TKF")?.slice(0, 4)).toEqual([true, true, true, false]);
		expect(heroSections(heroOf("guan"))).toHaveLength(6);
		expect(heroSections(heroOf("old"))).toHaveLength(9);
		// At awakening level 19 the first talent is lit and the second is not yet.
		expect(lit("old", "SXTF")).toEqual([true, false]);
	});

	test("the awakening's bonus is what the ranks have added", () => {
		// Each call lays the player's heroes anew, so the last call decides which hero the later
		// lines see.
		const attackAt = (tankwakeLevel: number): number => {
			ownHeroes({ old: { tankID: ZHAO_YUN, tankLevel: 80, tankwakeLevel } });
			return heroOf("old").getAllAtrr()[1] ?? 0;
		};
		// The order matters: level 0 is measured first, so that the hero at level 10 is the one
		// left for the boxes below. Written as `attackAt(10) - attackAt(0)`, it would leave him at
		// level 0.
		const gain = -attackAt(0) + attackAt(10);
		// Without this, a bonus of nothing would agree with a box that says +0.
		expect(gain).toBeGreaterThan(100);
		// He has no awakening page, and no talents to light there.
		expect(heroSections(heroOf("old")).map(({ title }) => title)).not.toContain("SXTF");
		// Level 10 already reads as the start of the second phase, not as the end of the first.
		expect([box("old", "CQJJ")?.values, box("old", "CQSX")?.values?.[0]]).toEqual([
			[[STRID.CQJB, "Phase 2, Lv. 0"]],
			["Attack", `+${gain}`],
		]);
	});

	test("a fate that a vice hero lights says so", () => {
		const guan = { tankID: GUAN_YU, tankvicestr: `${KEEPER_OF_THE_BLADE},vice;` };
		ownHeroes({ guan, vice: { tankID: ZHOU_CANG } }, { rolematrix: { Site1: "guan" } });
		const active = box("guan", "YKF")?.lines?.filter((line) => line.lit);
		// Comparing the whole list also proves that no other fate is lit.
		expect(active).toEqual([{ text: expect.stringMatching(/Stage 1: .* \(by a vice hero\)$/), lit: true }]);
	});
});

describe("a piece's details", () => {
	// Titles are compared in order, so a box in the wrong place fails too. The higher the quality,
	// the more boxes a piece has: the orange weapon adds two to the green one's, and the red one
	// two more.
	test.each<[Piece, string]>([
		[equip(SABRE), "SXQH JLSX TZ MS"],
		[equip(CRESCENT_BLADE), "SXQH JLSX JXSX SBJN TZ MS"],
		[equip(SKY_PIERCER), "SXQH JLSX JXSX LJSX SBJN LJJN TZ MS"],
		[treasure(ATTACK_TREASURE), "QHSX JLSX MS"],
		[treasure(RED_TREASURE), "QHSX JLSX RJSX SBJN BWRJ MS"],
	])("case %#: have the boxes of its quality", (piece, titles) => {
		expect(gearSections(piece).map(({ title }) => title)).toEqual(titles.split(" "));
	});

	// Binary fractions drift when added, as 0.1 + 0.2 gives 0.30000000000000004. Such a tail must
	// not reach the text.
	test("tenths are read as they are, however a computer adds them up", () => {
		const values = gearSections(treasure(ATTACK_TREASURE, { treasureStrengthLevel: 13 }))[0]?.values;
		expect(values?.at(-1)?.[1]).toBe("+2.3%");
	});

	test("a suit counts each piece once, and only those of the same wearer", () => {
		// The second sabre is a duplicate, and the last piece is worn by guan while the others are
		// unworn. So two members count; with the duplicate it would be three, and without regard
		// to the wearer one more.
		const kinds = [SABRE, SABRE, SABRE + 1, SABRE + 2];
		const roleequip = kinds.map((equipId, i) => ({ id: `e${i}`, equipId, tankSeqId: i === 3 ? "guan" : "" }));
		ownHeroes({ guan: { tankID: GUAN_YU } }, { roleequip });
		const suit = gearSections(DataManager.roleBaseInfo.equipList[0] as Piece).find(({ title }) => title === "TZ");
		expect(suit?.members?.map(({ present }) => present)).toEqual([true, true, false, false]);
		expect(suit?.lines?.map(({ lit }) => lit)).toEqual([true, false, false]);
	});

	// Looked up while the tests are being collected, because the table of cases below needs the
	// number before any test runs.
	const experience = Number(DataManager.getBaseTreasureInfoById.all().find((row) => row.TreasureT === "3")?.TreasureID);
	// null means that nothing stands in the way. The pairs sit on both sides of a limit: at player
	// level 30 a weapon may still be strengthened at 59 but not at 60, and gold opens for the
	// treasure at 80, not at 79.
	test.each<[number, Piece, GearGrowth, string | null]>([
		[3, equip(SABRE), "strengthen", "Opens at level 4"],
		[30, equip(SABRE, { equipStrengthLevel: 59 }), "strengthen", null],
		[30, equip(SABRE, { equipStrengthLevel: 60 }), "strengthen", STRID.ZBQHDJ],
		[30, equip(SKY_PIERCER, { equipRefiningLevel: 50 }), "refine", STRID.ZBJLDJ],
		[30, equip(SKY_PIERCER, { equipRefiningLevel: 49 }), "gold", makeStr(STRID.ZBQHNJKQ, 50)],
		[30, equip(SKY_PIERCER), "star", "Opens at level 50"],
		[1, treasure(experience), "strengthen", STRID.JYBWNQ],
		[30, treasure(RED_TREASURE, { treasureStrengthLevel: 79 }), "gold", makeStr(STRID.BWQHNJKQ, 80)],
		[30, treasure(RED_TREASURE, { treasureStrengthLevel: 80 }), "gold", null],
	])("case %#: what keeps a player of level %i from its growth", (level, piece, growth, tip) => {
		// The level is read from the shared player and not passed in, so it has to be set before
		// asking.
		DataManager.roleBaseInfo.level = level;
		expect(growthRefusal(piece, growth)).toBe(tip);
	});
});
