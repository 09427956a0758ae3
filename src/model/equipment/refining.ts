/** Stones give a piece experience; each refine level adds to two attributes. Screens and server reckon alike here. */
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { heldItems } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import type { RoleEquip } from "#model/record/role-equip";
import { type Bonus, bonusesOf } from "#model/tables/attribute-maps";

/** Items, the cheapest first. */
export const REFINE_STONES = [70013, 70014, 70015, 70016] as const;

/** By quality. */
const NEED: Readonly<Record<number, keyof ConfigRow<"EquipRefine">>> = {
	2: "GreenRefine",
	3: "BuleRefine",
	4: "PurpleRefine",
	5: "OrangeRefine",
	6: "RedRefine",
};

export const isFullyRefined = (piece: RoleEquip): boolean => piece.equipRefiningLevel >= piece.getMaxRefineLevel();

/** What the piece's refining gives at a level. */
export const refineBonuses = (piece: RoleEquip, level?: number): Bonus[] =>
	bonusesOf(piece.getBaseInfo()?.EquipRefineType, piece.getRefineEffect(level));

/** From this level to the next one; the highest level repeats the one before it. */
export function refineExp(level: number, quality: RowId): number {
	const column = NEED[int(quality)];
	const row = DataManager.getBaseEquipRefineById(Math.min(level + 1, DataManager.getMaxEquipRefineLevel()));
	return column && row ? int(row[column]) : 0;
}

/** What the piece still lacks of a level. */
export function refineExpUpTo(piece: RoleEquip, target: number): number {
	let sum = -piece.equipexp;
	for (let level = piece.equipRefiningLevel; level < target; level++) sum += refineExp(level, piece.getQuality());
	return sum;
}

/** Where so much more experience takes the piece. The highest level keeps none. */
export function refinedBy(piece: RoleEquip, gained: number): { level: number; exp: number } {
	let [level, exp] = [piece.equipRefiningLevel, piece.equipexp + gained];
	for (; level < piece.getMaxRefineLevel(); level++) {
		const need = refineExp(level, piece.getQuality());
		if (exp < need) return { level, exp };
		exp -= need;
	}
	return { level, exp: 0 };
}

// ---- stones

export const stoneExp = (stone: RowId): number => int(DataManager.getBaseItemInfoById(stone)?.value ?? 0);
/** As many as give this experience, or all that the player has. */
export const stonesFor = (stone: RowId, exp: number): number =>
	Math.min(heldItems(stone), Math.ceil(Math.max(exp, 0) / stoneExp(stone)));

/** What is used of each kind for this experience: a kind is used up before the next one is touched. */
export function spendingOfStones(exp: number): { stone: number; used: number; owned: number }[] {
	let missing = exp;
	return REFINE_STONES.map((stone) => {
		const used = stonesFor(stone, missing);
		missing -= used * stoneExp(stone);
		return { stone, used, owned: heldItems(stone) };
	});
}

/** The level at which a piece ends on its way to this one: the last stone may be worth more than is needed. */
export function refineLevelReached(piece: RoleEquip, target: number): number {
	const spent = spendingOfStones(refineExpUpTo(piece, target));
	const gained = spent.reduce((sum, { stone, used }) => sum + stoneExp(stone) * used, 0);
	return Math.max(target, refinedBy(piece, gained).level);
}

/** How many levels all of the player's stones are good for. */
export function affordableRefineLevels(piece: RoleEquip): number {
	const offered = REFINE_STONES.reduce((sum, stone) => sum + stoneExp(stone) * heldItems(stone), 0);
	return refinedBy(piece, offered).level - piece.equipRefiningLevel;
}
