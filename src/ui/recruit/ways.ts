/** The three ways to recruit, and all in which they differ. */
import { bigImage_zhaomu_gongdian_webp, bigImage_zhaomu_jiuguan_webp, bigImage_zhaomu_junying_webp } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { redDots } from "#model/red-dots";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";

/** Common, senior, camp. */
export const ZHAOXIAN_ID = { ZHANJIANG: 1, SHENJIANG: 2, JIANGXING: 3 } as const;
/**
 * The union 1 | 2 | 3, taken from the values above, so a new id widens it by itself.
 */
export type ZhaoXianId = (typeof ZHAOXIAN_ID)[keyof typeof ZHAOXIAN_ID];

/**
 * What the windows and pop-ups need to know of a way, so that they can share their code and look
 * up the differences by id.
 */
export interface Way {
	/** Its window on the mall's page. */
	widget: string;
	title: string;
	about: string;
	scene: string;
	/** Its draws: values of `MSG_YINYUAN_TYPE`. */
	one: number;
	/**
	 * `one` and `ten` are also used as keys: callers pass the name of the draw and read
	 * `way[how]`. Renaming them touches those callers.
	 */
	ten: number;
	/** A value of `LEVELLIMIT_TYPE`. */
	unlock?: number;
	/**
	 * It is a function, so the answer is worked out when asked and not when the table is built.
	 */
	hasRedDot(): boolean;
}

/**
 * The Record type demands an entry for each id; an id without a way doesn't compile. The common
 * way has no `unlock`, as no level is named for it.
 */
export const WAYS: Record<ZhaoXianId, Way> = {
	[ZHAOXIAN_ID.ZHANJIANG]: {
		widget: "img_sczx2_zhanjiang",
		title: STRID.ZJZM,
		about: STRID.ZJZMSM,
		scene: bigImage_zhaomu_jiuguan_webp,
		one: MSG_YINYUAN_TYPE.ZHANJIANG_ONE,
		ten: MSG_YINYUAN_TYPE.ZHANJIANG_TEN,
		hasRedDot: redDots.recruit,
	},
	[ZHAOXIAN_ID.SHENJIANG]: {
		widget: "img_sczx2_shenjiang",
		title: STRID.SJZM,
		about: STRID.SJZMSM,
		scene: bigImage_zhaomu_gongdian_webp,
		one: MSG_YINYUAN_TYPE.SHENJIANG_ONE,
		ten: MSG_YINYUAN_TYPE.SHENJIANG_TEN,
		unlock: LEVELLIMIT_TYPE.ZHONGJIJIUGUAN,
		hasRedDot: redDots.seniorRecruit,
	},
	[ZHAOXIAN_ID.JIANGXING]: {
		widget: "img_sczx2_qunxiong",
		title: STRID.ZYZM,
		about: STRID.ZYZMSM,
		scene: bigImage_zhaomu_junying_webp,
		one: MSG_YINYUAN_TYPE.ZHENYING_ONE,
		ten: MSG_YINYUAN_TYPE.ZHENYING_TEN,
		unlock: LEVELLIMIT_TYPE.KONGJIAZHAOMU,
		hasRedDot: redDots.campRecruit,
	},
};
