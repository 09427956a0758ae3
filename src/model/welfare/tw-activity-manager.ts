/** The welfare events that the server has set up: their titles, their dots, and the details that were asked for. */
import type { response2470, response2475, WelfareTitle } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { getInfoListByStr } from "#model/items";
import { perAccount } from "#model/per-account";
import { serverNow } from "#model/session";
import { type Detail, type RankRange, readDetail } from "./details";

const DOT_TEXTS = [
	"everydaypaystr",
	"singlepaystr",
	"everyDayTotalPay",
	"totalPay",
	"totalconsumestr",
	"everyDayTotalconsume",
] as const;

const MINUTE = 60_000;

const store = perAccount(() => ({
	titles: [] as WelfareTitle[],
	/** When they were read. */
	readAt: 0,
	dots: new Set<number>(),
	/** By the place of their title. */
	details: new Map<number, Detail>(),
	areOutdated: false,
}));

export const hasEnded = (endTime = 0): boolean => endTime < serverNow();

export const TWActivityManager = {
	reset(reply: Partial<response2475>): void {
		TWActivityManager.resetInfoList();
		TWActivityManager.resetTitleInfo(reply);
	},

	/** The details stay, for whoever still shows the former titles. */
	resetTitleInfo(reply: Partial<response2475>): void {
		const ended = ({ endTime }: WelfareTitle): number => Number(hasEnded(endTime));
		store().readAt = serverNow();
		store().titles = [...(reply.activityid1 ?? [])].sort(
			(one, other) => ended(one) - ended(other) || (one.rank ?? 0) - (other.rank ?? 0),
		);
		store().dots = new Set(DOT_TEXTS.flatMap((text) => getInfoListByStr(reply[text]).map(([id]) => int(id))));
	},
	resetInfoList(): void {
		store().details.clear();
		store().areOutdated = false;
	},
	/** Something was paid or claimed since the details were read. They stay until the server has told one anew. */
	outdateInfoList(): void {
		store().areOutdated = true;
	},
	isInfoListOutdated: (): boolean => store().areOutdated,

	getTitleInfoList: (): readonly WelfareTitle[] => store().titles,
	/** Events end and begin meanwhile: after a minute, or once the first has ended, the titles may no longer be true. */
	isStale: (): boolean => serverNow() - store().readAt > MINUTE || hasEnded(store().titles[0]?.endTime),
	hasAny: (): boolean => store().titles.length > 0,
	isShowRedDot: (activityid = 0): boolean => store().dots.has(activityid),
	hasRedDot: (): boolean => store().dots.size > 0,

	/** Says whether the reply could be read; if not, the place keeps what it had. */
	setInfoByIdx({ activityinfo: [told] = [] }: Partial<response2470>, index: number): boolean {
		const detail = told && readDetail(told);
		if (detail) store().details.set(index, detail);
		return Boolean(detail);
	},
	getInfoByIdx: (index: number): Detail | undefined => store().details.get(index),

	getRankInfoByRank: (activityid: number, rank: number): RankRange | undefined =>
		[...store().details.values()]
			.find((detail) => detail.activityid === activityid)
			?.rewardTable.find(({ first, last }) => first <= rank && rank <= last),
};
