/** The floors of the tower: who guards them, what they ask and what they pay. Three floors are a group. */
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { getThingsByStr, type Thing } from "#model/items";
import { getImageInfoById } from "#model/tables/hero-image";

export const GROUP = 3;
export const DIFFICULTY_TYPE = { EASY: 0, GENERAL: 1, HARD: 2 } as const;
export const PASSCONDITION_TYPE = { KILLALL: 0, ROUNDSNUM: 1, LEFTBLOOD: 2, DEADNUM: 3 } as const;
/** The stars of a group that fill its three chests. */
export const CHEST_STARS = [3, 6, 9] as const;

export interface Condition {
	passType: number;
	passValue: number;
}

export interface Floor {
	chapterId: number;
	chapterName: string;
	chapterImage: ReturnType<typeof getImageInfoById>;
	conditionInfo?: Condition;
	passCondition: string;
	defeatCondition: string;
	/** The recommended power, by difficulty. */
	battleArr: number[];
	desc: string;
}

const { KILLALL, ROUNDSNUM, LEFTBLOOD, DEADNUM } = PASSCONDITION_TYPE;
const CONDITIONS: Partial<Record<number, (value: number) => { pass: string; defeat: string }>> = {
	[KILLALL]: () => ({ pass: STRID.DFQBZW, defeat: STRID.WXMDFQ }),
	[ROUNDSNUM]: (rounds) => ({ pass: makeStr(STRID.ZHHNHS, rounds), defeat: STRID.HHNWQM }),
	[LEFTBLOOD]: (percent) => ({ pass: makeStr(STRID.WFZXLG, percent), defeat: makeStr(STRID.WFSYXL, percent) }),
	[DEADNUM]: (most) => ({
		pass: most === 0 ? STRID.WFQTCH : makeStr(STRID.WFSWBC, most),
		defeat: makeStr(STRID.WFSWRS, most),
	}),
};
const TIERS: Partial<Record<number, string>> = { 2: STRID.KBJ, 3: STRID.KXYBJ, 4: STRID.KDBJ };

/** Of the group that is climbed when this floor is the last one passed. */
export const firstOfGroup = (passed: number): number => passed - (passed % GROUP) + 1;
export const lastOfGroup = (passed: number): number => firstOfGroup(passed) + GROUP - 1;

export const Floors = {
	getChapterInfo(chapterId: number): Floor {
		const row = DataManager.getBaseTowerEnemyInfoById(chapterId);
		const none = { chapterName: "", chapterImage: null, passCondition: "", defeatCondition: "", desc: "" };
		if (!row) return { chapterId, battleArr: [], ...none };
		const [passType, passValue] = [int(row.STANDARD), int(row.VALUE)];
		return {
			chapterId,
			chapterName: DataManager.getBaseTankInfoById(row.XID)?.Tankname ?? "",
			chapterImage: getImageInfoById(row.XID),
			conditionInfo: { passType, passValue },
			passCondition: Floors.getPassCondition(passType, passValue),
			defeatCondition: Floors.getDefeatCondition(passType, passValue),
			battleArr: [row.LOWBATTLE, row.MIDDLEBATTLE, row.HIGHBATTLE].map(int),
			desc: row.DISCRIPTION,
		};
	},

	getPassCondition: (passType: number, passValue: number): string => CONDITIONS[passType]?.(passValue).pass ?? "",
	getDefeatCondition: (passType: number, passValue: number): string => CONDITIONS[passType]?.(passValue).defeat ?? "",

	/** What a win gives without luck. */
	getDifficultyInfo(difficulty: number): { star: number; coin: number; walmart: number } | null {
		const row = DataManager.getBaseTowerRewardInfoById(difficulty + 1);
		const [, coin, walmart] = row?.REWARD.split(";").map(int) ?? [];
		return row && { star: difficulty + 1, coin: coin || 0, walmart: walmart || 0 };
	},

	/** The chest that so many stars earn in the group above the floor `passed`. */
	getChapterChestsInfo(passed: number, stars: number): Thing[] {
		const grade = CHEST_STARS.findLast((least) => stars >= least);
		return getThingsByStr(grade && DataManager.getBaseTowerStarRewardInfoById(lastOfGroup(passed))?.[`STAR${grade}`]);
	},

	getCriticalTypeText: (tier: number): string => TIERS[tier] ?? "",
};
