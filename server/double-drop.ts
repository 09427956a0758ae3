/** One feature at a time has goals in the activity hub, or pays double. Goals have the weekdays, double drops the weekends. */
import { ActivityType } from "#model/activity/activity-type";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { Account } from "./accounts";
import { type Event, type Run, running } from "./calendar";
import { dayOf } from "./clock";
import type { Deed } from "./deeds";
import { DOUBLE_ELEVEN } from "./festival-days";
import { isOpenTo } from "./unlocks";

export interface Turn extends Event {
	/** A value of `ActivityType`. */
	id: number;
	/** What the player must have unlocked: a value of `LEVELLIMIT_TYPE`. */
	feature?: number;
	/** What its goals count. A double drop has none. */
	deed?: Deed;
}

const { ARENA, TOWER, TREASURE_LUEDUO, DAILY_DUP } = LEVELLIMIT_TYPE;
const every = 28;

export const TURNS: readonly Turn[] = [
	{ id: ActivityType.ACTIVITY_ZHUXIANFUBEN1, every, from: 0, days: 3, deed: "idleFight" },
	{ id: ActivityType.ACTIVITY_JINGJICHANG1, every, from: 3, days: 2, feature: ARENA, deed: "arenaWin" },
	{ id: ActivityType.ACTIVITY_FUBENSHUANGBEI1, every, from: 5, days: 2 },
	{ id: ActivityType.ACTIVITY_DUOBAO1, every, from: 7, days: 5, feature: TREASURE_LUEDUO, deed: "snatch" },
	{ id: ActivityType.ACTIVITY_JINGJISHUANGBEI, every, from: 12, days: 2, feature: ARENA },
	{ id: ActivityType.ACTIVITY_ZHUXIANFUBEN2, every, from: 14, days: 3, deed: "idleFight" },
	{ id: ActivityType.ACTIVITY_JINGJICHANG2, every, from: 17, days: 2, feature: ARENA, deed: "arenaWin" },
	{ id: ActivityType.ACTIVITY_FUBENSHUANGBEI2, every, from: 19, days: 2, feature: DAILY_DUP },
	{ id: ActivityType.ACTIVITY_DUOBAO2, every, from: 21, days: 5, feature: TREASURE_LUEDUO, deed: "snatch" },
	{ id: ActivityType.ACTIVITY_YUANZHENGSHUANGBEI, every, from: 26, days: 2, feature: TOWER },
];

/** Today's, unless its feature is still locked for the player. */
export function turnOf(account: Account): (Turn & Run) | null {
	for (const turn of TURNS) {
		const run = running(turn);
		if (run && (!turn.feature || isOpenTo(account, turn.feature))) return { ...turn, ...run };
	}
	return null;
}

/** The one whose run began then. */
export const turnSince = (start: number): Turn | undefined =>
	TURNS.find(({ every, from }) => (dayOf(start) - from) % every === 0);

/** These two are also promised by double eleven. */
const AT_DOUBLE_ELEVEN: readonly number[] = [
	ActivityType.ACTIVITY_JINGJISHUANGBEI,
	ActivityType.ACTIVITY_YUANZHENGSHUANGBEI,
];

/** `activity`: the `ActivityType` of a double drop. */
export const isDouble = (account: Account, activity: number): boolean =>
	turnOf(account)?.id === activity || (AT_DOUBLE_ELEVEN.includes(activity) && running(DOUBLE_ELEVEN) !== null);

/** The same as a multiple, for `rewardString(goods, times)`. */
export const dropFactor = (account: Account, activity: number): number => (isDouble(account, activity) ? 2 : 1);
