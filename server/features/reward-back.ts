/** Sells back what the daily features say was left undone yesterday. */
import type { response5314 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { retrievedBy } from "#model/reward-back/reward-back-manager";
import { MSG_ID_REWARDBACK_GETREWARD, MSG_ID_REWARDBACK_INFO, MSG_RESULT_REWARDBACK } from "#msg/reward-back";
import { type Account, complete, everyDay, fill } from "../accounts";
import { grant, payIngots } from "../goods";
import { handle, REFUSED } from "../handlers";
import { add, listed, type Tally } from "../tallies";
import { undoneIn } from "../undone";
import { isOpenTo } from "../unlocks";

declare module "../accounts" {
	interface Account {
		/** The features that were open when the day began, and today's retrievals of each. */
		retrieval: { wereOpen: number[]; made: Tally };
	}
}

/**
 * Can't be mistaken for a count, as openCount keeps those at 0 or more. It also goes out in
 * gameassist.
 */
const LOCKED = -1;

const features = (): number[] => DataManager.getBaseRewardBackInfoById.all().map(({ functionid }) => int(functionid));

/**
 * Replaces the whole record, so yesterday's retrievals no longer count against today's.
 */
function beginDay(account: Account): void {
	account.retrieval = { wereOpen: features().filter((feature) => isOpenTo(account, feature)), made: {} };
}

complete((account) => {
	// An account without the record gets an empty one: its open features have nothing to sell back
	// until a day begins for it.
	account.retrieval ??= { wereOpen: [], made: {} };
});
fill(beginDay);
everyDay(beginDay);

/** Nobody has missed what he could not play yet. */
function openCount(account: Account, feature: number): number {
	if (!isOpenTo(account, feature)) return LOCKED;
	// A feature that opened during the day gives 0, not LOCKED. Today's retrievals are not taken
	// off here; the handler compares them with this count.
	return account.retrieval.wereOpen.includes(feature) ? Math.max(0, undoneIn(account, feature).count) : 0;
}

function infoOf(account: Account): Required<response5314> {
	const { points = [], rewards = "" } = undoneIn(account, LEVELLIMIT_TYPE.YIZUTANXIAN);
	// gameassist lists feature, count left undone and retrievals made today, in this order.
	return {
		gameassist: listed(features().map((id) => [id, openCount(account, id), account.retrieval.made[id] ?? 0])),
		exploreids: points.join(),
		explorereward: rewards,
		chapterrecord: undoneIn(account, LEVELLIMIT_TYPE.JUNTUAN).chapter ?? 0,
	};
}

handle(MSG_ID_REWARDBACK_INFO, infoOf);

handle(MSG_ID_REWARDBACK_GETREWARD, (account, { functionid = 0 }) => {
	const row = DataManager.getBaseRewardBackInfoById.all().find((one) => int(one.functionid) === functionid);
	if (!row) return REFUSED;
	const { made } = account.retrieval;
	const open = openCount(account, functionid);
	// Has to come before the comparison below: 0 made is more than -1, and a locked feature would
	// be answered with NONE_LEFT.
	if (open === LOCKED) return MSG_RESULT_REWARDBACK.LOCKED;
	// With 3 undone and 2 made, one more can be bought; at 3 made it is refused before any ingots
	// are taken.
	if ((made[functionid] ?? 0) >= open) return MSG_RESULT_REWARDBACK.NONE_LEFT;
	if (!payIngots(account, int(row.oncecost))) return MSG_RESULT_REWARDBACK.NO_INGOTS;
	grant(account, retrievedBy(row, infoOf(account)));
	// Noted only after payment and grant, and before infoOf is asked again, so that the reply
	// shows the new tally.
	add(made, functionid);
	return { gameassist: infoOf(account).gameassist };
});
