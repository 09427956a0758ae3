/** Legendary ranks: five phases of five levels. */
import { ITEM_IDS } from "#cfg/item-type";
import { DIR_CHAOSHENFUWEN } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { runeOf, slotsOf, TankRankSteps } from "./rank-steps";

export interface LegendaryInfo {
	/** What the hero has to wear: "place,rune". */
	equipArr: string[];
	godNum: number;
	rewardAttr: string;
	levelLimit: number;
	breakLimit: number;
}

export interface LegendaryPhaseLevel {
	phase: number;
	level: number;
}

/** The highest rank. A kind that can awaken has the quality of its awakened form there. */
export const MAX_LEGENDARY_LEVEL = 25;
export const LEVELS_OF_A_PHASE = 5;
export const PHASES = 5;

/** What keeps a hero from his next rank. `LEGENDARYLEVEL`: there is none. */
export const LEGENDARY_STATE = { CAN: 0, RUNE: 1, ITEM: 2, LEVEL: 3, LEGENDARYLEVEL: 4, BREAKLEVEL: 5 } as const;
export type LegendaryState = (typeof LEGENDARY_STATE)[keyof typeof LEGENDARY_STATE];

/** What the hero's next rank takes; null after the last one, and for heroes of the older awakening. */
export function nextRank(hero: RoleTank): LegendaryInfo | null {
	if (!TankRankSteps.risesByLegendaryRanks(hero) || hero.tankwakeLevel >= MAX_LEGENDARY_LEVEL) return null;
	return TankLegendary.getLegendaryInfo(hero.tankwakeLevel, hero.getBaseInfo()?.Tanktype ?? "");
}

const hasPills = ({ godNum }: LegendaryInfo): boolean =>
	session.roleBaseInfo.getItemNumByItemId(ITEM_IDS.GODCELL) >= godNum;

/** One rune in the bag, or the fragments for one, cannot fill two slots. */
function hasRunes(hero: RoleTank, { equipArr }: LegendaryInfo): boolean {
	const missing = equipArr.filter((entry) => !TankRankSteps.isHaveEquipAwakeItem(hero.id, entry)).map(runeOf);
	return missing.every((id) => {
		const rune = session.getBaseRuneInfoById(id);
		const makeable = rune ? Math.trunc(session.roleBaseInfo.getRuneChipNum(rune.chip) / int(rune.num)) : 0;
		return TankRankSteps.getAwakeItemNum(id) + makeable >= missing.filter((other) => other === id).length;
	});
}

export const TankLegendary = {
	/** What the rise from this rank takes. */
	getLegendaryInfo(rank: RowId, tankType: RowId): LegendaryInfo | null {
		const step = session.getBaseAwakeInfoById(rank);
		return (
			step && {
				equipArr: slotsOf(step, tankType),
				godNum: int(step.awakenum),
				rewardAttr: step.reward,
				levelLimit: int(step.levelup),
				breakLimit: int(step.breaklimt),
			}
		);
	},

	getLegendaryState(hero: RoleTank): LegendaryState {
		const step = nextRank(hero);
		if (!step) return LEGENDARY_STATE.LEGENDARYLEVEL;
		if (hero.tankBreakthrough < step.breakLimit) return LEGENDARY_STATE.BREAKLEVEL;
		if (hero.tankLevel < step.levelLimit) return LEGENDARY_STATE.LEVEL;
		if (!hasRunes(hero, step)) return LEGENDARY_STATE.RUNE;
		return hasPills(step) ? LEGENDARY_STATE.CAN : LEGENDARY_STATE.ITEM;
	},

	/** Whether the rise would also compose and put on runes. */
	isOneKeyLegendary(hero: RoleTank): boolean {
		const step = nextRank(hero);
		if (!step || step.equipArr.every((entry) => TankRankSteps.isHaveEquipAwakeItem(hero.id, entry))) return false;
		return hasRunes(hero, step) && hasPills(step);
	},

	/** How far the hero's own awakening is, in words. */
	getRankText(hero: RoleTank): string {
		const { phase, level } = TankLegendary.getLegendaryPhaseAndLevel(hero.tankwakeLevel);
		if (!TankRankSteps.risesByLegendaryRanks(hero)) return makeStr(STRID.NX, hero.tankwakeLevel);
		return makeStr(STRID.NJNJI, phase, level);
	},

	getLegendaryPhaseAndLevel(rank: RowId): LegendaryPhaseLevel {
		const whole = Math.max(0, int(rank));
		return { phase: Math.trunc(whole / LEVELS_OF_A_PHASE), level: whole % LEVELS_OF_A_PHASE };
	},

	/** The picture of a phase; it grows with the level, and there is none at level 0. */
	getSlotImgByPhaseLevel(phase: number, level: number): string {
		const exists = phase >= 0 && phase < PHASES && level > 0 && level < LEVELS_OF_A_PHASE;
		return exists ? `${DIR_CHAOSHENFUWEN}jieduan${phase + 1}_${level}.png` : "";
	},
};
