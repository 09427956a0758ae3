/*
 * Checks what worn gear gives as a whole: the masters reached by level and refinement, and the
 * bonuses of suits. Each case sets the hero up anew before heroOf fetches him. Masters need every
 * place filled and go by the least grown piece, while suits count the pieces that belong together.
 */
import { expect, test } from "vitest";
import { heroOf, ownHeroes } from "../../../test/support/own-heroes";

const GUAN_YU = 80011;
/** Four pieces each; two, three and four of them give something. */
const AZURE_DRAGON = [110031, 110032, 110033, 110034];
const BLACK_TORTOISE = [110041, 110042, 110043, 110044];

function dress(equipment: { equipId: number; strength?: number; refine?: number }[]): void {
	const roleequip = equipment.map(({ equipId, strength = 1, refine = 0 }, i) => ({
		...{ id: String(i), equipId, tankSeqId: "hero" },
		...{ equipStrengthLevel: strength, equipRefiningLevel: refine },
	}));
	ownHeroes({ hero: { tankID: GUAN_YU } }, { rolematrix: { Site1: "hero" }, roleequip });
}

// The lowest of the four levels decides: with 320, 39, 300 and 300 it is 39, so master 1 is
// reached and the next one waits at 40. After the last master there is no next.
test.each([
	[[19, 320, 320, 320], 0, 20],
	[[20, 320, 320, 320], 1, 40],
	[[320, 39, 300, 300], 1, 40],
	[[319, 320, 320, 320], 15, 320],
	[[320, 320, 400, 320], 16, undefined],
])("equipment at levels %j has master %i and looks at level %i", (levels, master, next) => {
	dress(AZURE_DRAGON.map((equipId, i) => ({ equipId, strength: levels[i] ?? 1, refine: 50 })));
	const masters = heroOf("hero").getEquipMasterInfo();
	expect(Number(masters?.curUpgradeMaster?.slevel ?? 0)).toBe(master);
	expect(masters?.nextUpgradeMaster?.rewardLevel).toBe(next?.toString());
	expect([masters?.curRefineMaster?.slevel, masters?.nextRefineMaster]).toEqual(["10", null]);
});

test("treasures have masters of their own, the last ones of the table among them; an empty place has none", () => {
	// Strength 9 falls short of the first master and refinement 20 is enough for the last, so one
	// side has no current master and the other no next.
	const worn = { tankSeqid: "hero", treasureStrengthLevel: 9, treasureRefiningLevel: 20 };
	const roletreasure = [40007, 40008].map((treasureId) => ({ id: String(treasureId), treasureId, ...worn }));
	const wear = (count: number): void =>
		ownHeroes(
			{ hero: { tankID: GUAN_YU } },
			{ rolematrix: { Site1: "hero" }, roletreasure: roletreasure.slice(0, count) },
		);
	wear(2);
	const masters = heroOf("hero").getTreasureMasterInfo();
	expect([masters?.curUpgradeMaster, masters?.nextUpgradeMaster?.slevel]).toEqual([null, "1"]);
	expect([masters?.curRefineMaster?.slevel, masters?.nextRefineMaster]).toEqual(["10", null]);
	wear(1);
	expect([heroOf("hero").getTreasureMasterInfo(), heroOf("hero").getTreasureMasterEffect()]).toEqual([null, {}]);
});

// A suit gives one bonus fewer than it has pieces. Two of each suit bring each first bonus, 2000 +
// 2000 = 4000 of attribute 2, and not what four of one suit would add.
test.each([
	["one piece", AZURE_DRAGON.slice(0, 1), {}],
	["three pieces", AZURE_DRAGON.slice(0, 3), { 2: 2000, 1: 200 }],
	["four pieces", AZURE_DRAGON, { 2: 2000, 1: 200, 6: 8 }],
	["two of each", [...AZURE_DRAGON.slice(0, 2), ...BLACK_TORTOISE.slice(2)], { 2: 4000 }],
])("a suit: %s", (_, kinds, bonus) => {
	dress(kinds.map((equipId) => ({ equipId })));
	expect(heroOf("hero").getEquipSuitEffect()).toEqual(bonus);
});
