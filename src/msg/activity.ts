/** Activities. */
import { notBuilt, pending } from "#model/pending";
import type { ReplyCallback } from "#net/net";

/** Claims a box of the fortune bowl. */
export const MSG_ZhaoCaiEWai_Award = {
	send: (_rewardid: number, _callback: ReplyCallback): void => pending("MSG_ZhaoCaiEWai_Award.send", undefined),
};

/** How all activities of the hub stand. */
export const MSG_Activity_Award = {
	send: (_callback: ReplyCallback): void => pending("MSG_Activity_Award.send", undefined),
	/** The reply becomes `activitydata` of `ActivityManage`. */
	recv: (_reply: unknown): void => pending("MSG_Activity_Award.recv", undefined),
};

/** How the double-eleven event stands. */
export const MSG_elevenActivity_info = {
	send: (_callback: ReplyCallback): void => pending("MSG_elevenActivity_info.send", undefined),
	recv: (_reply: unknown): void => pending("MSG_elevenActivity_info.recv", undefined),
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
export const MSG_LeiChong_Award = {
	send: (_type: number, _id: number, _choice: number, _amount: number, _callback: ReplyCallback): void =>
		notBuilt("MSG_LeiChong_Award.send"),
};
export const MSG_SevenDayLogin_Award = {
	send: (_day: number, _choice: number, _callback: ReplyCallback): void => notBuilt("MSG_SevenDayLogin_Award.send"),
};
export const MSG_RedTankLogin_Award = {
	send: (_day: number, _choice: number, _callback: ReplyCallback): void => notBuilt("MSG_RedTankLogin_Award.send"),
};

/** The welfare events that the server sets up. */
export const MSG_Get_TWActivity_List = {
	send: (_callback: ReplyCallback): void => pending("MSG_Get_TWActivity_List.send", undefined),
	/** The reply becomes `welfare` of `ActivityManage`. */
	recv: (_reply: unknown): void => pending("MSG_Get_TWActivity_List.recv", undefined),
};
