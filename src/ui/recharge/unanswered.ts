/**
 * A recharge on the game's own channel that got no answer. It may have been credited all the same: the record tells, as
 * soon as it is there again, and no other one goes out before that.
 */
import type { RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import { afterPaying, MSG_ChongZhi } from "#msg/recharge";
import { NET, type ReplyCallback } from "#net/net";

export interface Order {
	money: RowId;
	/** 1 ingots, 2 a month card. */
	type: number;
}

const unanswered = perAccount(() => ({ order: null as Order | null, vipexp: 0 }));

export function recharge(order: Order, callback: ReplyCallback<"3101">): void {
	const { vipexp } = DataManager.roleBaseInfo;
	MSG_ChongZhi.clientInfo = order;
	const unheard = (): string => {
		Object.assign(unanswered(), { order, vipexp });
		return afterPaying.unheard();
	};
	NET.inManner({ unheard }, () => MSG_ChongZhi.send(callback));
}

/** The record is the server's again. Every recharge has brought VIP experience. */
export function settleRecharge(credited: (order: Order) => void, failed: () => void): void {
	const { order, vipexp } = unanswered();
	if (!order) return;
	unanswered().order = null;
	if (DataManager.roleBaseInfo.vipexp > vipexp) credited(order);
	else failed();
}
