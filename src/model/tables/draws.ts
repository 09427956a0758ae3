/** The kinds of recruitment. */
import { same } from "#cfg/table";
import { tableAccessors } from "./table-accessors";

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
