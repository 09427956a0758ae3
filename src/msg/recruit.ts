/** Draws, and the lucky hero that star luck buys. */
import type { response1301, response1302 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { FULL_PRICE, MSG_YINYUAN_TYPE } from "#model/tables/draws";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { send } from "./player-request";

export const MSG_ID_YINYUAN = "1301";
export const MSG_ID_LUCKYTANK = "1302";

/** Result codes of both messages. */
export const MSG_RESULT_YINYUAN = {
	ERROR: 0,
	OK: 1,
	/** Tokens. */
	MATERIALNOTENOUGH: 4,
	/** Ingots. */
	DIAMONDNOTENOUGH: 5,
	/** The day's draws are used up: of the camp, or senior ones. */
	ZHENYINGTIMESFULL: 16,
	STARPOINTNOTENOUGH: 17,
	LEVELNOTENOUGH: 22,
} as const;

const NO_DRAW: Required<response1301> = {
	tankstrs: "",
	freezjnum: 0,
	nextzjtime: 0,
	nextsjtime: 0,
	freezynum: 0,
	dayzynum: 0,
	starpoint: 0,
	herocallnum: 0,
};

/** `yinyuanType`, a value of `MSG_YINYUAN_TYPE`, is set before `send`. */
export const MSG_yinyuan = {
	clientInfo: { yinyuanType: 0, isDiscount: false },
	serverInfo: NO_DRAW,

	send(callback: ReplyCallback<"1301">, errCallback?: ErrorCallback): void {
		const { roleBaseInfo } = DataManager;
		const { clientInfo } = MSG_yinyuan;
		const calltype = clientInfo.yinyuanType;
		clientInfo.isDiscount = calltype === MSG_YINYUAN_TYPE.SHENJIANG_ONE && roleBaseInfo.discountsj !== FULL_PRICE;
		send(MSG_ID_YINYUAN, { calltype }, callback, errCallback);
	},
	recv(reply: response1301 | undefined): void {
		MSG_yinyuan.serverInfo = { ...NO_DRAW, ...reply };
	},
};

/** `chooseindex`, the hero's place among the camp's lucky heroes from 1, is set before `send`. */
export const MSG_luckyTank = {
	clientInfo: { chooseindex: 0 },
	serverInfo: { starpoint: 0 },

	send(callback?: ReplyCallback<"1302">): void {
		send(MSG_ID_LUCKYTANK, MSG_luckyTank.clientInfo, callback);
	},
	recv({ starpoint = 0 }: response1302 = {}): void {
		MSG_luckyTank.serverInfo = { starpoint };
		DataManager.roleBaseInfo.starpoint = starpoint;
	},
};
