/**
 * What the growth of a thing has cost. Where luck had a hand in it, that is the least it can have cost: nobody gets
 * more out of the recycle bin than he put in.
 */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { REFINE_STONES, refineExp, stoneExp } from "#model/equipment/refining";
import { EquipStars, FED_ITS_LIKE, STAR_PILLS } from "#model/equipment/stars";
import { strengthenCost } from "#model/equipment/strengthening";
import type { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import type { RoleTreasure } from "#model/record/role-treasure";
import type { RoleWeapon } from "#model/record/role-weapon";
import { AWAKE_PILL } from "#model/tank/awakening";
import { DESTINY_STONE } from "#model/tank/destiny";
import { runeOf, wornEntries } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { accumulatedExp } from "#model/treasure/strengthening";
import { WeaponManager } from "#model/treasure/weapon-manager";
import { EXPERIENCE_TREASURES } from "#msg/recycle";
import type { Account } from "../accounts";
import { type Good, goodsOf } from "../goods";
import { cultivationCostOf, destinyStonesOf } from "../hero-costs";
import { sumOf } from "./sell";

/**
 * The item whose count a row of treasure refinement gives as TreasureRefine.
 */
const TREASURE_WHETSTONE = 70038;

/**
 * Ids from table rows pass through int here, so that countOf in recycle.ts can compare them as
 * numbers with ===.
 */
export const good = (kind: number, id: RowId, count: number): Good => ({ kind, id: int(id), count });
const coins = (count: number): Good => good(ITEM_TYPE.COIN, 0, count);
const items = (id: RowId, count: number): Good => good(ITEM_TYPE.ITEM, id, count);

/** 0 to `count` - 1. */
const steps = (count: number): number[] => Array.from({ length: count }, (_, step) => step);

/** Experience in things that hold it, the largest first. What is too little for the smallest is lost. */
function inUnits(exp: number, kind: number, ids: readonly number[], worth: (id: number) => number): Good[] {
	// What is left goes down from one thing to the next, so the order decides the result. With 130
	// to hand out and things worth 100, 25 and 10, it gives 1, 1 and 0, and 5 is lost. A thing
	// that gets none stays in the list with count 0.
	let left = exp;
	// Sorted as a copy, since sort works in place and callers pass shared constants such as
	// REFINE_STONES.
	return [...ids]
		.sort((a, b) => worth(b) - worth(a))
		.map((id) => {
			const count = Math.floor(left / worth(id));
			left -= count * worth(id);
			return good(kind, id, count);
		});
}

// ---- heroes; the copies of himself that one has used up are among the goods

function breakThroughOf(hero: RoleTank): Good[] {
	const { TankQuality = "", Camp = "" } = hero.getBaseInfo() ?? {};
	// A hero at breakthrough 3 is billed for the rows of levels 0, 1 and 2; at 0 he gives an empty
	// list.
	return steps(hero.tankBreakthrough).flatMap((level) => {
		const step = TankManager.getBreakMaterialInfoByBreakLevel(level, TankQuality, Camp, false);
		const stones = (step.breakStone ?? []).map(({ id, num = 0 }) => items(id, num));
		// A TANK good with id 0 stands for copies of the hero himself. Both users of this list in
		// recycle.ts look for that kind, and turn it into souls or into fragments.
		return [coins(step.costGold), ...stones, good(ITEM_TYPE.TANK, 0, step.tankMaterial)];
	});
}

function ranksOf(hero: RoleTank): Good[] {
	const type = hero.getBaseInfo()?.Tanktype ?? "";
	// Decides both which table bills his past ranks and whether what he wears is returned as runes
	// or as awakening items.
	const hasRunes = TankManager.risesByLegendaryRanks(hero);
	const worn = (entries: readonly string[]): Good[] =>
		entries.map((entry) => good(hasRunes ? ITEM_TYPE.RUNE : ITEM_TYPE.AWAKE_ITEM, runeOf(entry), 1));
	const legendary = (rank: number): Good[] => {
		const { equipArr = [], godNum = 0 } = TankManager.getLegendaryInfo(rank, type) ?? {};
		return [items(ITEM_IDS.GODCELL, godNum), ...worn(equipArr)];
	};
	const awakening = (rank: number): Good[] => {
		const { equipArr = [], awakeNum = 0, costCoin = 0, tankNum = 0 } = TankManager.getAwakenInfo(rank, type) ?? {};
		return [coins(costCoin), items(AWAKE_PILL, awakeNum), good(ITEM_TYPE.TANK, 0, tankNum), ...worn(equipArr)];
	};
	// Ranks he has left are billed whole from the table. For the present rank only what he has put
	// on so far counts, and tankWakeInfo tells that.
	return [
		...steps(hero.tankwakeLevel).flatMap(hasRunes ? legendary : awakening),
		...worn(wornEntries(hero.tankWakeInfo)),
	];
}

/**
 * Experience is returned as coins, one for one. A hero whose tankExp is 0 is billed by what his
 * quality and level require. Copies of himself are still TANK goods here, so the caller has to
 * convert them.
 */
export const spentOnHero = (account: Account, hero: RoleTank): Good[] => [
	coins(hero.tankExp || TankManager.getAllExpByQuaAndLevel(false, hero.getQuality(), hero.tankLevel)),
	...breakThroughOf(hero),
	...goodsOf(cultivationCostOf(account, hero)),
	items(DESTINY_STONE, destinyStonesOf(account, hero)),
	...ranksOf(hero),
];

// ---- equipment

/** One payment may have brought a VIP two or three levels. */
function strengtheningOf(piece: RoleEquip): Good {
	// Reads the VIP level of whoever DataManager holds at the moment, so this has to run within
	// withPlayer, as the rules of inTwoSteps do.
	const { qianghuaA = 0, qianghaoB = 0 } = DataManager.getBaseVipLimitInfoById(DataManager.roleBaseInfo.vipLevel) ?? {};
	// The larger stride wins when both privileges are there. A larger stride means fewer payments,
	// and so the smaller sum.
	const stride = int(qianghaoB) > 0 ? 3 : int(qianghuaA) > 0 ? 2 : 1;
	let paid = 0;
	// Walks back from the present level, one payment per stride. From level 8 with stride 3 it
	// bills the costs at 5, 2 and 1; Math.max keeps the last, shorter step from going below level
	// 1. A piece at level 1 has cost nothing.
	for (let level = piece.equipStrengthLevel; level > 1; level -= stride)
		paid += strengthenCost(piece, Math.max(1, level - stride));
	return coins(paid);
}

/** The first stars are fed with things of one quality less. */
function starsOf(piece: RoleEquip): Good[] {
	const quality = piece.getQuality();
	// The part of the star experience that belongs to the first stars, and no more than the piece
	// has. It is returned in pills of one quality less, the rest in pills of its own quality, each
	// part rounded down by itself.
	const early = Math.min(piece.equipStarExp, EquipStars.getStarUpgradeExp(quality, FED_ITS_LIKE - 1));
	const pills = (exp: number, ofQuality: number): Good[] => {
		const fitting = STAR_PILLS.filter((id) => int(DataManager.getBaseItemInfoById(id)?.itemquality) === ofQuality);
		return inUnits(exp, ITEM_TYPE.ITEM, fitting, stoneExp);
	};
	return [...pills(early, quality - 1), ...pills(piece.equipStarExp - early, quality)];
}

export function spentOnPiece(piece: RoleEquip): Good[] {
	// These rows count from 1: a piece at level 2 has paid for rows 1 and 2. A level without a row
	// adds neither experience nor items.
	const gold = steps(piece.equipLianJinLevel).map((level) => DataManager.getBaseEquipRefineById(level + 1));
	// Finished levels of both kinds of refining, and what has been fed towards the next ones, make
	// one sum before it is split into stones. Rounding each apart would lose more.
	const exp = sumOf([
		...steps(piece.equipRefiningLevel).map((level) => refineExp(level, piece.getQuality())),
		...gold.map((row) => int(row?.lianjinexp ?? 0)),
		piece.equipexp,
		piece.equipLianJinExp,
	]);
	return [
		strengtheningOf(piece),
		...inUnits(exp, ITEM_TYPE.ITEM, REFINE_STONES, stoneExp),
		...starsOf(piece),
		...gold.flatMap((row) => goodsOf(row?.lianjinitem ?? "")),
	];
}

// ---- treasures and war banners

export function spentOnTreasure(treasure: RoleTreasure): Good[] {
	const copies = (count: RowId): Good => good(ITEM_TYPE.TREASURE, treasure.treasureId, int(count));
	// Strengthening is returned twice over: the same figure comes back as coins and as experience
	// treasures. What inUnits drops is missing from the treasures only, not from the coins.
	const exp = accumulatedExp(treasure);
	const expOf = (id: number): number => int(DataManager.getBaseTreasureInfoById(id)?.exp);
	// Rows count from 1 here too, so level 2 bills rows 1 and 2. The copies used up are of the
	// treasure's own kind.
	const refining = steps(treasure.treasureRefiningLevel).flatMap((level) => {
		const row = DataManager.getBaseTreasureRefineById(level + 1);
		if (!row) return [];
		return [
			coins(int(row.ConsumeCoin)),
			items(TREASURE_WHETSTONE, int(row.TreasureRefine)),
			copies(row.ConsumeTreasure),
		];
	});
	const merging = steps(treasure.treasureMergeLevel).flatMap((level) => {
		const row = DataManager.getTreasureMergeCostByLevel(level + 1);
		return row ? [...goodsOf(row.costitem), copies(row.costtreasure)] : [];
	});
	const food = inUnits(exp, ITEM_TYPE.TREASURE, Object.values(EXPERIENCE_TREASURES), expOf);
	return [coins(exp), ...food, ...refining, ...merging];
}

export const spentOnBanner = (banner: RoleWeapon): Good[] =>
	steps(banner.weaponProductionLevel).flatMap((level) => {
		// The cost is looked up by the level reached: a banner at level 6 sums levels 1 to 6, and
		// one at 0 gives nothing.
		const [paid, soul] = WeaponManager.getCostByLevelAndType(level + 1, banner.getQuality());
		return [coins(paid), good(ITEM_TYPE.ARMYSOUL, 0, soul)];
	});
