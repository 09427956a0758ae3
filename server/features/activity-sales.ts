/** The hub's sales: three that take turns, and the one at half price, which is always there. */
import type { response3001 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { ActivityType } from "#model/activity/activity-type";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { MSG_BANJIAZHEKOU, MSG_RESULT_ACTIVITY } from "#msg/activity-claims";
import type { Account } from "../accounts";
import { type Event, running, stateOfRun } from "../calendar";
import { grant, payIngots } from "../goods";
import { handle, REFUSED } from "../handlers";
import { chosenOf } from "./activity-claims";

/** `kind`: its `leixing` in the table of goods. */
type Sale = Event & { id: number; kind: number };

/**
 * A run is as long as the period, so one follows the other without a gap. The weekly change of run
 * still matters, because purchases are counted by run.
 */
const HALF_PRICE: Sale = { id: ActivityType.ACTIVITY_BANJIAXIANGOU, kind: 2, every: 7, from: 0, days: 7 };
/**
 * Three sales of 3 days fill the period of 9, starting at 0, 3 and 6, so exactly one runs on any
 * day. A change to one length or start has to be matched in the others.
 */
const IN_TURNS: readonly Sale[] = [
	{ id: ActivityType.ACTIVITY_ZHEKOU, kind: 1, every: 9, from: 0, days: 3 },
	{ id: ActivityType.ACTIVITY_TIEJIANGPU, kind: 4, every: 9, from: 3, days: 3 },
	{ id: ActivityType.ACTIVITY_ZAHUOPU, kind: 3, every: 9, from: 6, days: 3 },
];
export const SALES: readonly Sale[] = [HALF_PRICE, ...IN_TURNS];

/** Null while it does not run. */
function stallOf(account: Account, sale: Sale) {
	const run = running(sale);
	if (!run) return null;
	const goods = DataManager.getBaseDrawBanJiaZheKouInfoById.all().filter(({ leixing }) => int(leixing) === sale.kind);
	// The key contains the kind, which keeps the counts of the two sales that run side by side
	// apart. The handler writes to this same object.
	const bought = stateOfRun<Record<string, number>>(account, `sale ${sale.kind}`, run, () => ({}));
	// A function, so that it can be asked again after a purchase and include it. Two purchases of
	// goods 12 at the half-price sale read "2,12,2;".
	const told = () => ({
		showids: goods.map(({ id }) => id).join(),
		buystr: Object.entries(bought)
			.map(([id, times]) => `${sale.kind},${id},${times};`)
			.join(""),
	});
	return { ...sale, end: run.end, goods, bought, told };
}

export function salesInfo(account: Account): response3001 {
	// Sales that are not running vanish in the `flatMap`, which leaves the one whose turn it is.
	const [shop] = IN_TURNS.flatMap((sale) => stallOf(account, sale) ?? []);
	const half = stallOf(account, HALF_PRICE);
	return {
		...(shop && { activityid7: { activityid7: shop.id, ...shop.told(), endtime7: shop.end } }),
		...(half && { activityid8: { activityid8: half.id, ...half.told(), endtime8: half.end } }),
	};
}

handle(MSG_BANJIAZHEKOU, (account, { type, id, index }) => {
	const sale = SALES.find(({ kind }) => kind === type);
	// An unknown kind and a sale that is out of turn both end up without a stall and get the same
	// answer.
	const stall = sale && stallOf(account, sale);
	if (!stall) return MSG_RESULT_ACTIVITY.NOT_RUNNING;
	const goods = stall.goods.find((one) => int(one.id) === id);
	// The reward is worked out before anything is paid, so a choice that does not exist costs
	// nothing. `index` counts from 1 where one thing is to be chosen.
	const reward = goods && chosenOf(getItemListByStr(goods.shangpin), int(goods.shifouquanbulingqu), index);
	if (!goods || !reward) return REFUSED;
	const times = stall.bought[goods.id] ?? 0;
	if (times >= int(goods.goumaicishu)) return MSG_RESULT_ACTIVITY.BUY_NUMREACHED;
	if (!payIngots(account, goods.xianjia)) return MSG_RESULT_ACTIVITY.GOLD_INSUFFICIENT;
	grant(account, reward);
	stall.bought[goods.id] = times + 1;
	// `told` is called after the count went up, so the reply includes this purchase.
	return { discountorhalfstr: stall.told().buystr };
});
