/*
 * Two pop-ups that ask for a count. One takes any order that purchaseOf can turn into a purchase,
 * the other one exchange of the festival. Both hand CountLayer a function that returns the good,
 * its costs, the bound on the count and the step that sends the request, and both describe the
 * good through the helper at the end.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { makeStr, STRID } from "#cfg/texts";
import { heldOf } from "#model/cost-test";
import { getItemByIdAndType, getItemsOf, type Thing } from "#model/items";
import { MAXNUMONCE } from "#model/mall/props-manager";
import { TankManager } from "#model/tank/tank-manager";
import { VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import { MSG_SpringActivity_exchange } from "#msg/festival";
import type { ReplyCallback } from "#net/net";
import { festivalArgs } from "#ui/festival/args";
import { UI_Tools } from "#ui/framework/ui-tools";
import { type Counting, CountLayer } from "#ui/widgets/count-layer";
import type { BATCHBUY_TYPE } from "./args";
import { type Order, purchaseOf, times, timesLeft, toldLeft } from "./purchases";

/** How many of one good? It closes as soon as the request is out, and leaves refusing to the server. */
export class BuyPropsLayer extends CountLayer {
	constructor() {
		super();
		UI_Tools.onGuidedClick(this.sure, GUIDE_BTN_NAME.BTN_CHOOSENUM_SURE, () => this.onSure());
	}

	open(...order: Order): void {
		this.ask(() => {
			const { good, left, leftText, costs, payable, send } = purchaseOf(...order);
			return {
				title: STRID.GMSLI,
				verb: STRID.GM,
				good: shown(good, leftText && toldLeft(leftText, left)),
				costs,
				// The outer max keeps the count at 1 even when nothing is left or payable, so the
				// request can still go out and be refused. With 50 wanted, 20 left and 12 payable
				// the bound is 12, if MAXNUMONCE is no lower; with 0 left it is 1.
				bound: (wanted) => Math.max(1, Math.min(wanted, left, payable(wanted), MAXNUMONCE)),
				confirm(count) {
					send(count);
					return true;
				},
			};
		});
	}
}

/** `num`: what one exchange gives. */
type Exchange = Thing & { rewardId: number; costArr: Thing[]; buyTimes: number };

/** How many times one exchange of the spring festival? The festival's screen hears of the reply. */
export class BatchBuyPropsLayer extends CountLayer {
	open(_costType: typeof BATCHBUY_TYPE.SPRINGEXCHANGE, exchange: Exchange, callback: ReplyCallback<"3026">): void {
		const { rewardId, costArr, buyTimes } = exchange;
		const [cost] = costArr;
		// Ten held at a cost of 3 make 3 exchanges. No cost, or more than one, counts as 0
		// payable.
		const payable = (): number =>
			cost && costArr.length === 1 ? Math.trunc(heldOf(cost.type, cost.id) / cost.num) : 0;
		this.ask(() => ({
			title: STRID.GMSLI,
			good: shown(exchange, toldLeft(STRID.KGMC, timesLeft(buyTimes))),
			costs: (count) => times(costArr, count),
			// There is no floor of 1 here, so the bound can be 0; confirm turns such a count away
			// with a tip.
			bound: (wanted) => Math.min(wanted, timesLeft(buyTimes), payable()),
			confirm(count) {
				if (count < 1) {
					UI_Tools.showTips(STRID.QXZSL);
					return false;
				}
				MSG_SpringActivity_exchange.send(rewardId, count, callback);
				// Worked out from the count that was sent, without waiting for the reply: a `num`
				// of 2 exchanged 3 times is told as 6.
				festivalArgs.rewardArr = getItemsOf(...times([exchange], count));
				return true;
			},
		}));
	}
}

function shown({ type, id, num }: Thing, left?: string): Counting["good"] {
	const item = getItemByIdAndType(type, id, num > 0 ? num : undefined);
	// Coins are known by their type or by this id; either way the balance is read under the coin
	// type with id 0, not under the good's own id.
	if (type === ITEM_TYPE.COIN || id === VIPLIMIT_TYPE.YINLIANG)
		return { item, left, owned: `${UI_Tools.getNumString(heldOf(ITEM_TYPE.COIN, 0))} ${STRID.YB}` };
	const held = type === ITEM_TYPE.TANK ? TankManager.getHaveTankNum(id) : heldOf(type, id);
	return { item, left, owned: makeStr(STRID.GGG, UI_Tools.getNumString(held)) };
}
