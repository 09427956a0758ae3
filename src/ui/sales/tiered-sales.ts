/** The flash sale and the group buy are one screen. This is how they differ. */
import { bigImage_qianggou_shi_webp, bigImage_tuangou_shi_webp } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { getItemListByStr } from "#model/items";
import { flashSale, flashSaleNow } from "#model/sales/flash-sale";
import { NewGrouponManager } from "#model/sales/new-groupon-manager";
import {
	MSG_buy_newgroupon_item,
	MSG_flash_sales_buy,
	MSG_get_flash_sales_info,
	MSG_get_newgroupon_info,
	MSG_RESULT_SALES,
} from "#msg/sales";
import { receive } from "#ui/framework/after-refresh";
import { FLASH_SALE_OVER } from "#ui/widgets/event-ways";
import { onReply } from "#utils/replies";
import { leaveEndedSale, onPurchase } from "./replies";
import { type SaleKind, TieredSaleLayer } from "./tiered-sale-layer";

/**
 * Purchase refusals of the flash sale, keyed by the server's result code, with the text that tells
 * the player why.
 */
const FLASH_REFUSALS = {
	[MSG_RESULT_SALES.NO_INGOTS]: STRID.YBAOBZ,
	[MSG_RESULT_SALES.OVER]: STRID.HDYJS,
	[MSG_RESULT_SALES.VIP_TOO_LOW]: STRID.HYDJBZ,
	[MSG_RESULT_SALES.BOUGHT_OUT]: STRID.GMCSYD,
	[MSG_RESULT_SALES.TIER_CLOSED]: STRID.TGHDCZ,
};

const FLASH_SALE: SaleKind = {
	title: STRID.SALE_FLASH,
	head: bigImage_qianggou_shi_webp,
	hasBack: false,
	listsClosedFirstTier: false,
	whenAllOpen: STRID.QBSPYJ,
	// Points that do not read as a number become NaN, which fails the comparison, so they give no
	// remark, just as 0 does.
	remark: (points) => (Number(points) > 0 ? makeStr(STRID.SALE_NEEDS, points) : ""),
	read: flashSaleNow,
	// A sale record with an end time above 0 counts as already asked for. The group buy below
	// answers false whatever its state.
	openerHasAsked: () => flashSale().endtime > 0,
	ask(told) {
		const heard = onReply<"3041">((reply) => {
			// The message takes in the reply before told() runs, so whoever is told reads the sale
			// after the answer has been handled.
			MSG_get_flash_sales_info.recv(reply);
			told();
		}, FLASH_SALE_OVER);
		MSG_get_flash_sales_info.send(heard);
	},
	buy({ id, item }, _tier, screen) {
		const heard = onReply<"3042">((reply) => {
			MSG_flash_sales_buy.recv(reply);
			// This purchase redraws straight from its reply, while the group buy asks the server
			// again. Only the first item of the good's list is handed to receive().
			screen.draw();
			receive(getItemListByStr(item).slice(0, 1));
		}, FLASH_REFUSALS);
		MSG_flash_sales_buy.send(id, heard);
	},
};

const GROUP_BUY: SaleKind = {
	title: STRID.SALE_GROUP,
	head: bigImage_tuangou_shi_webp,
	hasBack: true,
	listsClosedFirstTier: true,
	remark: (condition) => condition,
	read: NewGrouponManager.getSale,
	openerHasAsked: () => false,
	ask(told) {
		const heard = onReply<"2476">((reply) => {
			NewGrouponManager.reset(reply);
			// The manager must be reset from the reply before it is asked whether the sale runs.
			// For an ended sale told() is not called, and leaveEndedSale() takes over.
			if (NewGrouponManager.isRunning()) told();
			else leaveEndedSale();
		});
		MSG_get_newgroupon_info.send(heard);
	},
	buy({ id, item }, { limit }, screen) {
		const heard = onPurchase(() => {
			screen.ask();
			receive(item);
		});
		// The server gets one comma-joined text in a fixed order: activity, tier limit, good.
		// Activity 7, limit 20 and good 3 give "7,20,3".
		MSG_buy_newgroupon_item.send([NewGrouponManager.getActivityId(), limit, id].join(), heard);
	},
};

export class FlashSales extends TieredSaleLayer {
	constructor() {
		super(FLASH_SALE);
	}
}

export class NewGrouponLayer extends TieredSaleLayer {
	constructor() {
		super(GROUP_BUY);
	}
}
