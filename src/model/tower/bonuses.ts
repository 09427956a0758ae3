/** The percentages that stars buy for the rest of a run. */
import { entries, int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { GROUP } from "./floors";

export const TOWERBUFF_TYPE = {
	SHENGMING: 8,
	JIASHANG: 9,
	MIANSHANG: 10,
	MINGZHONG: 11,
	BAOJI: 12,
	SHANBI: 13,
	KANGBAO: 14,
} as const;

/** `place` counts from 1. */
export const starsForOffer = (place: number): number => 3 * place;
/** After a one-key climb, whatever its place. */
export const ONE_KEY_STARS = 9;

/** A line of a list of bonuses: here `attrType` is the name. */
export interface HeldBonus {
	attrType: string;
	attrValue: string | number;
}
export interface OfferedBonus {
	attrType: number;
	attrText: string;
	attrHead: string;
	attrValue: string;
}
export interface OneKeyGroup {
	key: string;
	startChapter: number;
	attrArr: OfferedBonus[];
}

const NAMES: Partial<Record<number, { text: string; head: string }>> = {
	[TOWERBUFF_TYPE.SHENGMING]: { text: STRID.SM, head: STRID.XUE },
	[TOWERBUFF_TYPE.JIASHANG]: { text: STRID.SHJC, head: STRID.SHAI },
	[TOWERBUFF_TYPE.MIANSHANG]: { text: STRID.SHJM, head: STRID.MIAN },
	[TOWERBUFF_TYPE.MINGZHONG]: { text: STRID.MZL, head: STRID.MMM2 },
	[TOWERBUFF_TYPE.BAOJI]: { text: STRID.BJL, head: STRID.BBB3 },
	[TOWERBUFF_TYPE.SHANBI]: { text: STRID.SBL, head: STRID.SHAN },
	[TOWERBUFF_TYPE.KANGBAO]: { text: STRID.KBL, head: STRID.KKK },
};

/** Of a list as "12,10;9,20". */
export const bonusPairs = (list: string): [kind: number, percent: number][] =>
	entries(list).flatMap((entry) => {
		const [kind, percent] = entry.split(",");
		return kind && percent ? [[int(kind), int(percent)]] : [];
	});

const offersOf = (list: string): OfferedBonus[] =>
	bonusPairs(list).map(([attrType, percent]) => {
		const { text, head } = Bonuses.getAttrTypeText(attrType);
		return { attrType, attrText: text, attrHead: head, attrValue: percent.toFixed(1) };
	});

/** The lists of a one-key climb by the numbers of their groups, ascending; null for a text that is no such record. */
export function oneKeyLists(text: string): [key: string, list: string][] | null {
	try {
		const groups: unknown = JSON.parse(text);
		if (typeof groups !== "object" || groups === null || Array.isArray(groups)) return null;
		return Object.entries(groups).map(([key, list]) => [key, typeof list === "string" ? list : ""]);
	} catch {
		return null;
	}
}

export const Bonuses = {
	getAttrTypeText: (kind: number): { text: string; head: string } => NAMES[kind] ?? { text: "", head: "" },

	getAddAttribute: (): HeldBonus[] =>
		offersOf(DataManager.roleBaseInfo.addtion).map(({ attrText, attrValue }) => ({ attrType: attrText, attrValue })),

	getCanChooseAttr(): OfferedBonus[] | null {
		const { starAddtion } = DataManager.roleBaseInfo;
		return starAddtion ? offersOf(starAddtion) : null;
	},

	/** They are the last whole groups below the player. */
	getOneKeyTowerCanChooseAttr(): OneKeyGroup[] | null {
		const { onekeyaddtion, towerId } = DataManager.roleBaseInfo;
		const lists = oneKeyLists(onekeyaddtion);
		if (!lists) return null;
		const before = Math.floor(towerId / GROUP) - lists.length;
		return lists
			.filter(([, list]) => list !== "")
			.map(([key, list]) => ({ key, startChapter: (before + int(key) - 1) * GROUP + 1, attrArr: offersOf(list) }));
	},
};
