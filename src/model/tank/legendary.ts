/** Legendary ranks: five phases of five levels. */
import { DIR_CHAOSHENFUWEN } from "#cfg/res";
import { int, type RowId } from "#cfg/table";
import { session } from "#model/session";
import { slotsOf } from "./rank-steps";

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
const LEVELS_OF_A_PHASE = 5;
const PHASES = 5;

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
