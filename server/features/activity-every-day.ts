/** What the hub has every day: the sign-in, the meals, the fortune bowl and the VIP packs. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response3001 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { ActivityType } from "#model/activity/activity-type";
import { bowlBoxes, bowlPrice, mealAt, readListQianDao, signInFactor } from "#model/activity/every-day";
import { getDailyVipBagsInfo, getWeeklyVipBagsInfo, VIPBAGS_PAGE } from "#model/activity/vip-packs";
import { fortuneOf } from "#model/mall/props-manager";
import { CELL_BTN_STATE } from "#model/rewards/claim-state";
import {
	MSG_ACTIVITY_QIANDAO,
	MSG_LINGQUTILU,
	MSG_RESULT_ACTIVITY,
	MSG_VIP_GIFT_BAG,
	MSG_ZHAOCAI,
	MSG_ZHAOCAI_AWARD,
} from "#msg/activity-claims";
import { type Account, complete, everyDay, everyWeek, fill } from "../accounts";
import { clock } from "../clock";
import { goodsOf, grant, payIngots, rewardString } from "../goods";
import { handle, REFUSED } from "../handlers";
import { regrow } from "../regrowth";
import { asTold, claim, refusalOf } from "./activity-claims";

declare module "../accounts" {
	interface Account {
		/** Those that were taken on `mealDay`. */
		meals: number[];
		/** The kitchen's hours are of a day that begins at midnight here, not with the server's. */
		mealDay: string;
		/**
		 * `draws` counts today's draws and goes back to 0 each day. `points` and `boxes` outlast
		 * the day: they belong to a round that ends when every box has been opened.
		 */
		bowl: { draws: number; points: number; boxes: number[] };
		/**
		 * One flag serves the daily packs of all VIP levels, so that buying one uses up the day.
		 * `weekly` lists the VIP levels whose packs were bought this week, each of them once.
		 */
		vipPacks: { hasDaily: boolean; weekly: number[] };
	}
}

const DRAWS = 10;
/** The multiples of a draw, in tenths: one of these is drawn. */
const CRITS = [10, 10, 10, 10, 10, 10, 10, 15, 20, 30];

const hereToday = (): string => new Date(clock.now()).toDateString();
/**
 * The list is emptied here, at the first look on a new date, and not by the daily reset below.
 * Read it through this function, or yesterday's meals still count as taken. What comes back is the
 * account's own array, so a push to it is kept.
 */
function mealsOf(account: Account): number[] {
	if (account.mealDay !== hereToday()) Object.assign(account, { mealDay: hereToday(), meals: [] });
	return account.meals;
}

complete((account) => {
	account.meals ??= [];
	account.mealDay ??= "";
	account.bowl ??= { draws: 0, points: 0, boxes: [] };
	account.vipPacks ??= { hasDaily: false, weekly: [] };
});
fill((account) => {
	account.role.roleinfo.signactivity = "4,1";
	account.bowl = { draws: 2, points: 12, boxes: [1] };
	account.vipPacks.weekly = [0, 1, 2];
});
everyWeek(({ vipPacks }) => {
	vipPacks.weekly = [];
});
everyDay((account) => {
	const { roleinfo } = account.role;
	// The string holds the day of the sign-in and whether it was taken: "4,1" becomes "5,0", while
	// "4,0" stays as it is and offers day 4 again.
	const [day, taken] = roleinfo.signactivity.split(",");
	// A day that was missed is not lost.
	if (taken === "1") roleinfo.signactivity = `${int(day) + 1},0`;
	// Points and opened boxes are left alone, as a round of the bowl may take several days.
	account.bowl.draws = 0;
	account.vipPacks.hasDaily = false;
});

const bowlCoins = ({ role }: Account): number => fortuneOf(role.roleinfo.level);

const packsOf = ({ vipPacks }: Account) => ({
	vipdaystr: vipPacks.hasDaily ? "1" : "",
	vipweekstr: vipPacks.weekly.join(),
});

/**
 * Besides being sent to the client, this is what the handler of the VIP packs judges a purchase
 * by. A change to its pack fields changes both what is shown and what can be bought.
 */
export const everyDayInfo = (account: Account): response3001 => ({
	activityid1: {
		activityid1: ActivityType.ACTIVITY_ZHAOCAI,
		jubaoPoint: account.bowl.points,
		jubaoCount: account.bowl.draws,
		jubaoLimit: DRAWS,
		jubaoBaseCoin: bowlCoins(account),
		jubaoReward: account.bowl.boxes.join(),
	},
	activityid2: { activityid2: ActivityType.ACTIVITY_WEIXIU, nowhour: clock.hour(), energystr: mealsOf(account).join() },
	activityid3: { activityid3: ActivityType.ACTIVITY_QIANDAO, thirtyday: account.role.roleinfo.signactivity },
	activityid4: { activityid4: ActivityType.ACTIVITY_VIPLIBAO, ...packsOf(account) },
});

// The state comes from the client's own reading of `signactivity`. Writing the same day back with
// a 1, as from "4,0" to "4,1", is what stops a second claim until the daily reset moves the day
// on.
handle(MSG_ACTIVITY_QIANDAO, (account) => {
	const { roleinfo } = account.role;
	const today = readListQianDao(roleinfo.signactivity).find(({ isToday }) => isToday);
	if (today?.state !== CELL_BTN_STATE.REACHED) return MSG_RESULT_ACTIVITY.CLAIMED;
	grant(account, rewardString(goodsOf(today.reward), signInFactor(today, roleinfo.vipLevel)));
	roleinfo.signactivity = `${int(roleinfo.signactivity)},1`;
	return { thirtyreward: roleinfo.signactivity };
});

handle(MSG_LINGQUTILU, (account, { chooseindex = 0 }) => {
	const [meal, meals] = [mealAt(clock.hour()), mealsOf(account)];
	// The client has to name the meal that is served at this hour by the server's clock; an
	// earlier or later one is turned down.
	if (!meal || int(meal.id) !== chooseindex) return MSG_RESULT_ACTIVITY.NOT_RUNNING;
	if (meals.includes(chooseindex)) return MSG_RESULT_ACTIVITY.CLAIMED;
	// The chance is written as two numbers: "1,5" wins when a random number below 5 is also below
	// 1, one time in five. A missing second number counts as 1. The result becomes 1 or 0, because
	// the reply carries it as a number.
	const [lucky = 0, of = 1] = meal.jiangligailv.split(",").map(int);
	const isreward = Number(Math.random() * of < lucky);
	// What has grown back until now comes first: above the limit nothing grows.
	regrow(account);
	grant(account, `${ITEM_TYPE.JINGLI},0,${meal.huifushuliang};`);
	if (isreward) grant(account, `${ITEM_TYPE.YUANBAO},0,${meal.jianglishuzhi};`);
	meals.push(chooseindex);
	return { isreward, energystr: meals.join() };
});

handle(MSG_ZHAOCAI, (account) => {
	const { bowl } = account;
	if (bowl.draws >= DRAWS) return MSG_RESULT_ACTIVITY.BUY_NUMREACHED;
	// The price depends on the draws already made today, so it must be asked before `draws` goes
	// up. Paying is the last check: a draw beyond the limit costs nothing.
	if (!payIngots(account, bowlPrice(bowl.draws))) return MSG_RESULT_ACTIVITY.GOLD_INSUFFICIENT;
	const jubaoBaseCoin = bowlCoins(account);
	// Each entry is equally likely, so the plain multiple comes up seven times in ten and the
	// other three once in ten each, 1.35 on average. With a base of 2000, a 15 pays 3000 coins.
	const jubaoCrit = CRITS[Math.floor(Math.random() * CRITS.length)] as number;
	const jubaoCoin = (jubaoBaseCoin * jubaoCrit) / 10;
	grant(account, `${ITEM_TYPE.COIN},0,${jubaoCoin};`);
	// Both counters go up before they are read, so the reply tells the new values. Each draw is
	// worth one point, whatever it paid.
	return { jubaoCoin, jubaoCrit, jubaoPoint: ++bowl.points, jubaoCount: ++bowl.draws, jubaoBaseCoin };
});

handle(MSG_ZHAOCAI_AWARD, (account, { rewardid = 0 }) => {
	const { bowl } = account;
	const boxes = bowlBoxes({ jubaoPoint: bowl.points, jubaoReward: bowl.boxes.join() });
	const box = boxes.find(({ id }) => id === rewardid);
	if (box?.state !== CELL_BTN_STATE.REACHED) return refusalOf(box?.state) ?? REFUSED;
	grant(account, box.reward);
	bowl.boxes.push(rewardid);
	// In whichever order they were opened, so that none is lost; spare points count for the next round.
	if (bowl.boxes.length === boxes.length) {
		// The dearest box sets the cost of a round: if it needs 30 points and the player has 34, 4
		// remain. This has to happen together with emptying `boxes`, or the same points would open
		// them all again.
		bowl.points -= Math.max(...boxes.map(({ points }) => points));
		bowl.boxes = [];
	}
	return { jubaoReward: bowl.boxes.join() };
});

handle(MSG_VIP_GIFT_BAG, (account, { type, Viplevel = 0 }) => {
	const isDaily = type === VIPBAGS_PAGE.DAILY;
	if (!isDaily && type !== VIPBAGS_PAGE.WEEKLY) return REFUSED;
	if (Viplevel > account.role.roleinfo.vipLevel) return MSG_RESULT_ACTIVITY.VIP_TOO_LOW;
	// The packs and their states are worked out from what the client would be told now, so that
	// `hasDaily` and `weekly` decide here too whether a pack is still to be had.
	const packs = asTold(account, everyDayInfo(account), isDaily ? getDailyVipBagsInfo : getWeeklyVipBagsInfo);
	const pack = packs.find(({ vipLevel }) => vipLevel === Viplevel);
	if (pack?.state !== CELL_BTN_STATE.REACHED) return refusalOf(pack?.state) ?? REFUSED;
	if (!payIngots(account, pack.discountPrice)) return MSG_RESULT_ACTIVITY.GOLD_INSUFFICIENT;
	claim(account, pack);
	if (isDaily) account.vipPacks.hasDaily = true;
	else account.vipPacks.weekly.push(Viplevel);
	return packsOf(account);
});
