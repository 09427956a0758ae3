/** Buying and selling. */

import type { response2033 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { NET, type ReplyCallback } from "#net/net";

export const MSG_ID_PROPS = "2033";

/** Result codes of the purchases. */
export const MSG_RESULT_PROPS = {
	ERROR: 0,
	OK: 1,
	DIAMONDNOTENOUGH: 5,
	MAXBUYTIMES: 14,
	VIPNOTENOUGH: 28,
	HAVEBUY: 54,
};

/** Buys a good of the mall's item page. The purchase is set in `clientInfo` before `send`. */
export const Msg_Props = {
	clientInfo: { shoptype: 0, shopid: 0, shopnum: 0 },
	serverInfo: { ingot: 0, itembuyinfo: "" },

	send(callback: ReplyCallback<"2033">): void {
		const { uid, serverId } = DataManager;
		NET.send({ uid, serverid: serverId, ...Msg_Props.clientInfo }, MSG_ID_PROPS, callback);
	},

	recv(reply: response2033): void {
		const { ingot = 0, itembuyinfo = "" } = reply;
		Msg_Props.serverInfo = { ingot, itembuyinfo };
		DataManager.roleBaseInfo.ingot = ingot;
		DataManager.roleBaseInfo.ItembuyInfo = itembuyinfo;
	},
};
