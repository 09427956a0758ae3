/** What the hub has for those who recharge: the first gift, the luxury sign-in, days in a row, and the fund. */
import type { response3001 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { GIFT_STATE } from "#model/activity/activity-data";
import { ActivityType } from "#model/activity/activity-type";
import { FUND, FUND_KIND, readSurfaceKaiFuJj } from "#model/activity/fund";
import { baseRewards, firstRechargeGift } from "#model/activity/recharge-gifts";
import { claimState } from "#model/rewards/claim-state";
import {
	MSG_AWARD_LEICHONG,
	MSG_BUY_XINSHOUJIJIN,
	MSG_GET_HAOHUA_REWARDS,
	MSG_ID_ACTIVE_FIRST_RECHARGE_REV,
	MSG_ID_ACTIVE_LIANXU_BASE,
	MSG_QUANFUJIJIN,
	MSG_RESULT_ACTIVITY,
	MSG_VIP_AWARD_CHONGZHI,
	MSG_XINSHOUJIJIN,
} from "#msg/activity-claims";
import { type Account, complete, everyDay, fill } from "../accounts";
import { clock, dayOf, startOfDay } from "../clock";
import { grant, payIngots } from "../goods";
import { handle, REFUSED } from "../handlers";
import { paidSince } from "../ledger";
import { fromPlayers } from "../registry";
import { ageOf, asTold, claim, refusalOf } from "./activity-claims";
import { seriesInfo } from "./activity-series";
import { sendUnclaimed } from "./rewards";

type DailyGift = "luxury" | "series";

declare module "../accounts" {
	interface Account {
		/** The gifts for a recharge that were claimed today. */
		dailyGifts: DailyGift[];
		/**
		 * `steps` and `welfare` hold the ids of the rows already claimed, one list for each kind
		 * of fund reward. The claim handlers pick the list by these very names.
		 */
		fund: { isBought: boolean; steps: number[]; welfare: number[] };
	}
}

/** They take turns day by day. */
const LUXURIES = ["4,70026,1;4,70018,40;", "4,70021,1;4,70012,10;", "4,70015,10;6,0,100000;"];
/** Made-up buyers of the fund: on a role's first day, and more with each day. */
const BUYERS = { first: 86, daily: 97 };

complete((account) => {
	account.dailyGifts ??= [];
	account.fund ??= { isBought: false, steps: [], welfare: [] };
});
fill((account) => {
	account.fund = { isBought: true, steps: [1, 2, 3, 4, 5, 6, 7], welfare: [] };
});

const today = (): number => dayOf(clock.now());

/**
 * The rows take turns by the number of the day: with 5 rows, day 13 gets the one at index 3. An
 * empty table yields undefined, which the callers turn into an empty reward or pass on to `int`.
 */
const baseRewardOf = (day: number) => baseRewards.all()[day % baseRewards.all().length];
/**
 * These take a day instead of using today's, since the daily reset has to find the gift of a day
 * that is over.
 */
const GIFTS: Record<DailyGift, (day: number) => string> = {
	luxury: (day) => LUXURIES[day % LUXURIES.length] ?? "",
	series: (day) => baseRewardOf(day)?.foundationreward ?? "",
};

/**
 * A claim outweighs the payment. `dailyGifts` carries no date, so asking about a past day makes
 * sense only while the list still belongs to that day, before the reset empties it. A recharge
 * counts from the start of the day to the start of the next.
 */
function stateOf(account: Account, gift: DailyGift, day = today()): number {
	if (account.dailyGifts.includes(gift)) return GIFT_STATE.CLAIMED;
	const hasPaid = paidSince(account, startOfDay(day), startOfDay(day + 1)) > 0;
	return hasPaid ? GIFT_STATE.CLAIMABLE : GIFT_STATE.UNEARNED;
}

everyDay((account, days) => {
	// Steps back to the day that `dailyGifts` belongs to: if today is 100 and `days` is 3, that is
	// day 97. Both the payment and the gift are looked up for it.
	const day = today() - days;
	const left = (["luxury", "series"] as const).filter((gift) => stateOf(account, gift, day) === GIFT_STATE.CLAIMABLE);
	const gifts = left.map((gift) => GIFTS[gift](day));
	sendUnclaimed(account, "Gifts for your recharge", gifts);
	// This must come after the filter above, which reads the list. Emptied earlier, it would make
	// gifts that were already claimed look claimable, and they would be sent a second time.
	account.dailyGifts = [];
});

/**
 * Translates a gift's state into the claim state of the hub's other rewards, so that gifts are
 * refused with the same codes. Null means that the gift may be given.
 */
const refusalOfGift = (state: number): number | null =>
	refusalOf(claimState(state === GIFT_STATE.CLAIMABLE, state === GIFT_STATE.CLAIMED));

/**
 * On a role's first day this is 86 and on its third 86 + 2 * 97 = 280, plus the players who really
 * bought the fund. The account itself is among those once it has bought.
 */
function buyersOf(account: Account): number {
	const buyers = fromPlayers(({ uid, fund }) => (fund.isBought ? uid : null));
	return BUYERS.first + BUYERS.daily * (ageOf(account).openday - 1) + buyers.length;
}

/**
 * The fund's handlers judge their claims by this same message, so `passnum`, `fresh` and
 * `allfresh` are input to the rules as well as something to show.
 */
export function payingInfo(account: Account): response3001 {
	const { fund, role } = account;
	return {
		activityid10: {
			activityid10: ActivityType.ACTIVITY_HAOHUAQIANDAO,
			deluxereward: GIFTS.luxury(today()),
			deluxestate: stateOf(account, "luxury"),
		},
		activityid13: {
			activityid13: ActivityType.ACTIVITY_KAIFUJIJIN,
			passstate: Number(fund.isBought),
			passnum: buyersOf(account),
			fresh: fund.steps.join(";"),
			allfresh: fund.welfare.join(";"),
		},
		activityid14: {
			activityid14: ActivityType.ACTIVITY_YUEKA,
			smallcard: role.roleinfo.monthopenstr1,
			bigcard: role.roleinfo.monthopenstr2,
		},
		activityid16: {
			...seriesInfo(account),
			baserewardid: int(baseRewardOf(today())?.id),
			basestate: stateOf(account, "series"),
		},
	};
}

// ---- gifts

handle(MSG_ID_ACTIVE_FIRST_RECHARGE_REV, (account) => {
	const { roleinfo } = account.role;
	// This state is kept in the role and not in `dailyGifts`, so the daily reset here does not
	// bring the gift back once it is claimed.
	const refusal = refusalOfGift(roleinfo.ispayreward);
	if (refusal !== null) return refusal;
	grant(account, firstRechargeGift());
	roleinfo.ispayreward = GIFT_STATE.CLAIMED;
	return {};
});

/**
 * Null means success, which lets the handlers below put their answer behind `??`. Noting the gift
 * in `dailyGifts` is what refuses a second one today.
 */
function takeGift(account: Account, gift: DailyGift): number | null {
	const refusal = refusalOfGift(stateOf(account, gift));
	if (refusal !== null) return refusal;
	grant(account, GIFTS[gift](today()));
	account.dailyGifts.push(gift);
	return null;
}

handle(MSG_GET_HAOHUA_REWARDS, (account) => takeGift(account, "luxury") ?? { deluxepayreward: GIFT_STATE.CLAIMED });
handle(MSG_ID_ACTIVE_LIANXU_BASE, (account) => takeGift(account, "series") ?? { basestate: GIFT_STATE.CLAIMED });

// The calendar has no days for the gifts for single and summed recharges.
for (const id of [MSG_VIP_AWARD_CHONGZHI, MSG_AWARD_LEICHONG] as const)
	handle(id, () => MSG_RESULT_ACTIVITY.NOT_RUNNING);

// ---- the fund

handle(MSG_BUY_XINSHOUJIJIN, (account) => {
	if (account.fund.isBought) return REFUSED;
	if (account.role.roleinfo.vipLevel < FUND.vipLevel) return MSG_RESULT_ACTIVITY.VIP_TOO_LOW;
	// Paying comes after the other checks, so that a player who already has the fund or lacks the
	// VIP level loses no ingots.
	if (!payIngots(account, FUND.price)) return MSG_RESULT_ACTIVITY.GOLD_INSUFFICIENT;
	account.fund.isBought = true;
	return {};
});

// Both kinds of reward are claimed alike. `kind` picks the rows and `list` the ids that were
// claimed from them, so the two must stay paired as in `payingInfo`, where `steps` is told as
// `fresh` and `welfare` as `allfresh`.
for (const [message, kind, list] of [
	[MSG_XINSHOUJIJIN, FUND_KIND.KAIFU, "steps"],
	[MSG_QUANFUJIJIN, FUND_KIND.QUANFU, "welfare"],
] as const)
	handle(message, (account, { id = 0 }) => {
		if (!account.fund.isBought) return MSG_RESULT_ACTIVITY.NOT_RUNNING;
		// Built anew for each claim, so that ids noted by earlier claims are taken into account.
		// An id without a row leaves `row` undefined, which `claim` refuses.
		const rows = asTold(account, payingInfo(account), (data) => readSurfaceKaiFuJj(kind, data));
		const row = rows.find((one) => one.id === id);
		const refusal = claim(account, row);
		if (refusal !== null) return refusal;
		account.fund[list].push(id);
		return { rewardInfo: account.fund[list].join(";") };
	});
