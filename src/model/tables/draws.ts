/** The kinds of recruitment. */
import { same } from "#cfg/table";
import { tableAccessors } from "./table-accessors";

/** Common, senior and camp draws, one or ten at a time: the `type` of a row, and the `calltype` of a request. */
export const MSG_YINYUAN_TYPE = {
	ZHANJIANG_ONE: 1,
	SHENJIANG_ONE: 2,
	ZHENYING_ONE: 3,
	ZHANJIANG_TEN: 4,
	SHENJIANG_TEN: 5,
	ZHENYING_TEN: 6,
} as const;

/** The items that pay for common and for senior draws. */
export const RECRUIT_TOKEN = 70025;
export const SENIOR_RECRUIT_TOKEN = 70026;

/** In tenths, as the player's `discountsj`. */
export const FULL_PRICE = 10;

/** What a kind of draw costs and offers. */
export interface ZhaoXianInfo {
	costTypeArr: string[];
	costNumArr: string[];
	levelLimit: string;
	/** The areas whose heroes are shown as its prizes. */
	parnterAreaArr: string[];
	/** Free draws of a day; undefined for a kind without. */
	freeTimes: string | undefined;
	/** Draws of a day. */
	MaxTimes: string;
}

export const draws = {
	/** `type`: a value of `MSG_YINYUAN_TYPE`. A kind without a row gives an empty record. */
	getZhaoXianInfoByType(type: number): Partial<ZhaoXianInfo> {
		const row = tableAccessors.getBaseHeroManorInfoById.all().find((draw) => same(draw.type, type));
		if (!row) return {};
		return {
			costTypeArr: row.costtype.split(";"),
			costNumArr: row.costvalue.split(";"),
			levelLimit: row.levellimit,
			parnterAreaArr: row.parnterarea.split(";"),
			freeTimes: row.freetime.split(";")[1],
			MaxTimes: row.limitnum,
		};
	},
};
