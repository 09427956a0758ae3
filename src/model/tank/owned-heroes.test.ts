/*
 * Checks what TankManager answers about the player's heroes: lists and counts, copies to eat, sort
 * orders, fragments, limits of growth, the atlas and the arena. Each test lays the player's data
 * with ownHeroes, where a key becomes the hero's sequence id unless the entry names its own, and
 * then asks the manager. Most results are compared as a string of ids, so the order matters as
 * much as who is in it. The data is shared state behind DataManager, so heroes must be laid before
 * a list is taken.
 */
import { expect, test } from "vitest";
import type { TankEntry } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { csaFormations } from "#model/record/csa-formations";
import { heroOf, ownHeroes, seqIds } from "../../../test/support/own-heroes";
import { neededCopies } from "./copies";
import { TankManager } from "./tank-manager";

const [CAO_CAO, LU_BU, GUAN_YU, MA_CHAO, XIAHOU_DUN] = [80001, 80008, 80011, 80020, 80026];
const [ZHOU_CANG, DEMON_LU_BU, SPEARMAN, LEAD, GOLDEN_CUB, UNKNOWN] = [80036, 80045, 80078, 83000, 85003, 1];

test("a kind's heroes, with those of its awakened form", () => {
	ownHeroes({
		a: { tankID: LU_BU, tankLevel: 5 },
		b: { tankID: DEMON_LU_BU, tankLevel: 30, tankBreakthrough: 1 },
		c: { tankID: LU_BU, tankLevel: 30, tankBreakthrough: 2 },
		d: { tankID: LU_BU, tankLevel: 5, tankwakeLevel: 1 },
		e: { tankID: GUAN_YU },
	});
	// Level decides first, so the two heroes of level 30 lead, and break-through 2 puts c before
	// b. Between d and a the awakening level is what differs.
	expect(seqIds(TankManager.getTankListByTankId(LU_BU))).toBe("c b d a");
	expect(seqIds(TankManager.getTankListByTankId(String(DEMON_LU_BU), true))).toBe("b");
	// The link works from both sides: asked by the awakened form, all four count. Without the link
	// a, c and d remain.
	expect([TankManager.getHaveTankNum(DEMON_LU_BU), TankManager.getHaveTankNum(LU_BU, true)]).toEqual([4, 3]);
	// A kind without an awakened form names "0".
	expect(TankManager.getHaveTankNum(GUAN_YU)).toBe(1);
});

// From the fourth row on, each row changes a single field of an otherwise new copy, so a failure
// points at one condition. The last row changes the sequence id to the one that the eater's
// tankvicestr names.
test.each<[string, TankEntry, number]>([
	["a new one", {}, 1],
	["one of the awakened form", { tankID: DEMON_LU_BU }, 1],
	["one of another kind", { tankID: GUAN_YU }, 0],
	["one with a level", { tankLevel: 2 }, 0],
	["one with experience", { tankExp: 1 }, 0],
	["one that broke through", { tankBreakthrough: 1 }, 0],
	["one that tried its destiny", { tankReformInfo: 10 }, 0],
	["one whose cultivation waits for a word", { cultureaddInfo: "1;0;0;0" }, 0],
	["one with a rune", { tankWakeInfo: "1,121011;" }, 0],
	["a vice hero", { id: "vice" }, 0],
])("a hero may eat %s: %o", (_, food, count) => {
	ownHeroes(
		{ eater: { tankID: LU_BU, tankLevel: 60, tankvicestr: "1,vice" }, food: { tankID: LU_BU, ...food } },
		{ rolematrix: { Site1: "eater" } },
	);
	expect(TankManager.getTankMaterialNum("eater")).toBe(count);
	expect(TankManager.getTankMaterialNum("nobody")).toBe(0);
});

test.each<[string, TankEntry, number]>([
	["after his third break-through", { tankID: XIAHOU_DUN, tankBreakthrough: 3 }, 5],
	["after his last one", { tankID: XIAHOU_DUN, tankBreakthrough: 8 }, 0],
	["who has only stars left to gain", { tankID: GUAN_YU, tankBreakthrough: 16, tankwakeLevel: 10 }, 3],
	["who rises on by legendary ranks", { tankID: LU_BU, tankBreakthrough: 16 }, 0],
	["who takes no part", { id: "idler", tankID: XIAHOU_DUN }, 0],
])("a hero %s still needs copies: %o", (_, hero, count) => {
	// Nine copies are more than the highest expected count, so the result shows what the hero
	// needs and not what the player has.
	const copies = Array.from({ length: 9 }, (_, i) => [`copy${i}`, { tankID: hero.tankID ?? 0 }]);
	// The place asks for the id "hero". The idler brings an id of its own, so the place stays
	// without a hero and nothing is needed.
	ownHeroes({ hero, ...Object.fromEntries(copies) }, { rolematrix: { helpSite1: "hero" } });
	expect(neededCopies().size).toBe(count);
});

test("lists: quality, experience heroes apart, level, kind; a kind that the tables lack stays where it was", () => {
	ownHeroes({
		cub: { tankID: GOLDEN_CUB, tankLevel: 90 },
		weak: { tankID: GUAN_YU, tankLevel: 3 },
		unknown: { tankID: UNKNOWN, tankLevel: 50 },
		blue: { tankID: XIAHOU_DUN, tankLevel: 99 },
		strong: { tankID: CAO_CAO, tankLevel: 8 },
		red: { tankID: DEMON_LU_BU },
		twin: { tankID: GUAN_YU, tankLevel: 8 },
	});
	// A copy, because sorting reorders the array that it is given and hands back that same array.
	const heroes = [...DataManager.roleBaseInfo.tankList];
	expect(TankManager.sortTankListBigToSmall(heroes)).toBe(heroes);
	// Twin and strong share quality and level 8, so the higher kind id, 80011 against 80001, goes
	// first. The cub has level 90 but is food, hence behind the other orange heroes. Blue has
	// level 99, which can't outweigh its lower quality. The unknown kind holds index 2 in both
	// directions.
	expect(seqIds(heroes)).toBe("red twin unknown strong weak cub blue");
	expect(seqIds(TankManager.sortTankListSmallToBig(heroes))).toBe("blue cub unknown weak strong twin red");
});

test("sorting asks 300 heroes once each for what they are", () => {
	ownHeroes(Object.fromEntries(Array.from({ length: 300 }, (_, i) => [i, { tankID: 80001 + (i % 45) }])));
	let asked = 0;
	const heroes = [...DataManager.roleBaseInfo.tankList];
	for (const hero of heroes) {
		// Read before the method is replaced, so that only the calls made by sorting are counted.
		// Looking kinds up in each comparison would take far more than 300 calls.
		const kind = hero.getBaseInfo();
		hero.getBaseInfo = () => {
			asked++;
			return kind;
		};
	}
	TankManager.sortTankListBigToSmall(heroes);
	expect(asked).toBe(300);
});

test("fragments are found by their own kind and by the hero's, and sorted", () => {
	// The amounts follow the index: 5 of 280026, 6 of 280011 and 7 of 280001.
	const chips = [280026, 280011, 280001].map((tankChipId, i) => ({ id: `${i}`, tankChipId, tankChipNum: i + 5 }));
	ownHeroes({}, { roletankchip: chips });
	expect([280011, GUAN_YU, 280002].map(TankManager.getTankChipsNum)).toEqual([6, 6, 0]);
	expect([TankManager.getTankChipIdByTankId(GUAN_YU), TankManager.getTankChipIdByTankId(GOLDEN_CUB)]).toEqual([
		"280011",
		null,
	]);
	expect([TankManager.getTankIdByTankChipId(280011), TankManager.getTankIdByTankChipId(1)]).toEqual(["80011", null]);
	const stacks = [...DataManager.roleBaseInfo.tankChipList];
	// Quality comes before the id: 280026 has the highest id of the three and still goes first.
	// The other two are of one quality and follow by id.
	expect(seqIds(TankManager.sortTankChipList(stacks))).toBe("0 2 1");
	expect(seqIds(TankManager.sortTankChipList(stacks, true))).toBe("1 2 0");
});

test("who may be decomposed, and who may become another hero", () => {
	ownHeroes(
		{
			first: { tankID: GUAN_YU, tankvicestr: "1,vice" },
			helper: { tankID: CAO_CAO },
			vice: { tankID: MA_CHAO },
			white: { tankID: SPEARMAN },
			cub: { tankID: GOLDEN_CUB },
			free: { tankID: GUAN_YU },
			legend: { tankID: GUAN_YU, tankwakeLevel: 1 },
			purple: { tankID: MA_CHAO },
			grown: { tankID: CAO_CAO, tankLevel: 40 },
		},
		{ rolematrix: { Site1: "first", helpSite1: "helper" } },
	);
	// The vice hero stays in, as only the formation and the reinforcements are taken out. White
	// fails by its quality and the cub by its type.
	expect(seqIds(TankManager.getTankBreakDownList())).toBe("vice free legend purple grown");
	// First and helper are orange and not awakened, so isShieldHero is what keeps them out. The
	// cub passes, but comes last as food.
	expect(seqIds(TankManager.getCanChangeHeroList())).toBe("grown free cub");
});

const ALL = "levelUp break cultivate destiny awaken";
test.each([
	["the lead", { tankID: LEAD }, ALL, ""],
	["a white hero", { tankID: SPEARMAN }, "", "This hero cannot gain levels."],
	["an experience hero", { tankID: GOLDEN_CUB }, "", "This hero cannot gain levels."],
	["a green hero", { tankID: ZHOU_CANG }, "levelUp break cultivate destiny", "This hero cannot awaken."],
	["a red hero", { tankID: DEMON_LU_BU }, ALL, ""],
])("ways of growth that are open to %s", (_, hero, open, refusal) => {
	// Just the row of the lead names the hero in tankSeqid. It is empty for the others, whose ways
	// then depend on their kind.
	ownHeroes({ hero }, { roleinfo: { tankSeqid: hero.tankID === LEAD ? "hero" : "" } });
	const limits = Object.entries(TankManager.getTankStrengthenLimit("hero") ?? {});
	const names = limits.filter(([, limit]) => limit.isOpen).map(([way]) => way);
	expect(names.join(" ")).toBe(open);
	// The first closed way gives the text: levelUp for a white hero, awaken for a green one. With
	// all ways open there is none.
	expect(limits.find(([, limit]) => !limit.isOpen)?.[1].desc ?? "").toBe(refusal);
	// The levels belong to the feature and not to the hero, so all rows expect the same five
	// pairs, even for closed ways.
	expect(limits.map(([, { showUILevel, openLevel }]) => `${showUILevel}-${openLevel}`)).toEqual([
		...["1-1", "1-5", "17-22", "27-32", "45-50"],
	]);
});

test("the atlas counts the player's kinds by quality", () => {
	ownHeroes({ a: { tankID: DEMON_LU_BU }, b: { tankID: DEMON_LU_BU }, c: { tankID: GUAN_YU } });
	// Two heroes of one kind count as one, and Guan Yu, who is of camp 2, adds nothing here.
	const atlas = TankManager.getTankAtlasInfoByCamp(4);
	// The red Lu Bu does not stand for the orange one.
	expect(atlas.qualityList.map(({ quality, haveTank, allTank }) => `${quality}: ${haveTank}/${allTank}`)).toEqual([
		...["6: 1/1", "5: 0/4", "4: 0/2", "3: 0/2", "2: 0/2"],
	]);
	expect([atlas.haveTank, atlas.allTank]).toEqual([1, 11]);
	// toBe asks for the very same array, whether the camp is given as text or as a number.
	expect(TankManager.getTankListByCamp("4")).toBe(TankManager.getTankListByCamp(4));
	// Leads, white heroes and experience heroes.
	const others = TankManager.getTankAtlasInfoByCamp(9);
	expect([others.allTank, others.qualityList]).toEqual([23, []]);
});

test("the cross-server arena: a camp's heroes, those placed, and those whose kind is not", () => {
	ownHeroes(
		{
			lead: { tankID: GUAN_YU },
			a: { tankID: GUAN_YU },
			b: { tankID: GUAN_YU },
			c: { tankID: MA_CHAO },
			d: { tankID: ZHOU_CANG },
			e: { tankID: CAO_CAO },
		},
		{ roleinfo: { tankSeqid: "lead" } },
	);
	// An empty place and an id that no hero has must both be skipped. C stands before a, so the
	// result shows that places set the order.
	csaFormations()[2] = { site1: "c", site2: "", site3: "gone", site6: "a" };
	expect(seqIds(TankManager.getHeroListByCamp(2))).toBe("a b c d");
	expect(seqIds(TankManager.getCSAHeroListByCamp(2))).toBe("c a");
	// B is not placed itself, but a is of the same kind, so only d is left.
	expect(seqIds(TankManager.getUneuipHeroListByCamp(2))).toBe("d");
	expect([TankManager.getCSAHeroListByCamp(1), TankManager.getHeroListByCamp(9)]).toEqual([[], []]);
	expect(heroOf("e").getCamp()).toBe(1);
});
