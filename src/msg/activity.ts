/** Activities. */
import type { response3001 } from "#cfg/messages.gen";
import { activityData, readActivities } from "#model/activity/activity-data";
import { DataManager } from "#model/data-manager";
import { notBuilt, pending } from "#model/pending";
import { NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

export const MSG_ID_ACTIVITY = "3001";

/** How all activities of the hub stand. */
export const MSG_Activity_Award = {
	send: (callback?: ReplyCallback<"3001">): void => NET.send(sender(), MSG_ID_ACTIVITY, callback),

	/** The reply becomes `activitydata` of `ActivityManage`; the server's calendar goes into the player record. */
	recv(reply: response3001 = {}): void {
		const { roleBaseInfo } = DataManager;
		const { week = roleBaseInfo.week, day = roleBaseInfo.dayOfWeek, openday = roleBaseInfo.openday } = reply;
		Object.assign(roleBaseInfo, { week, dayOfWeek: day, openday });
		readActivities(reply, activityData());
	},
};

/** How the seven-day carnival stands. */
export const Msg_day7_get_info = {
	send: (_callback: ReplyCallback): void => pending("Msg_day7_get_info.send", undefined),
};

/** What the group buy offers. */
export const MSG_get_flash_sales_info = {
	send: (_callback: ReplyCallback): void => notBuilt("MSG_get_flash_sales_info.send"),
	recv: (_reply: unknown): void => pending("MSG_get_flash_sales_info.recv", undefined),
};

/** Buys in the new shop. */
export const Msg_buy_newshop_item = {
	send: (_shopId: number, _num: number, _callback: ReplyCallback): void => notBuilt("Msg_buy_newshop_item.send"),
};

// ---- claims of rewards; a choice counts from 1, and 0 takes everything

export const Msg_day7_get_daily = {
	send: (_day: number, _itemId: number, _callback: ReplyCallback): void => notBuilt("Msg_day7_get_daily.send"),
};

/** The welfare events that the server sets up. */
export const MSG_Get_TWActivity_List = {
	send: (_callback: ReplyCallback): void => pending("MSG_Get_TWActivity_List.send", undefined),
	/** The reply becomes `welfare` of `ActivityManage`. */
	recv: (_reply: unknown): void => pending("MSG_Get_TWActivity_List.recv", undefined),
};
