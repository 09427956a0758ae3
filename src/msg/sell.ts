/** Selling what the player owns. The lists are written by the screens where the player chooses. */

import type { ITEM_TYPE } from "#cfg/item-type";
import type { Replies } from "#cfg/messages.gen";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_SELL_RUNE = "2089";
export const MSG_ID_SELL_TANK = "2091";
export const MSG_ID_SELL_EQUIP = "2092";
export const MSG_ID_SELL_TREASURE = "2093";
export const MSG_ID_SELL_TANK_CHIP = "2094";
export const MSG_ID_SELL_EQUIP_CHIP = "2095";

export const MSG_RESULT_SELL = { ERROR: 0, OK: 1 } as const;

/**
 * What the sale brought is kept as `getMoney`. `send` takes sequence ids, each followed by ";"; of fragments "id,count;"
 * for each kind.
 */
function sale<Send>(send: Send) {
	const serverInfo = { getMoney: 0 };
	return {
		serverInfo,
		send,
		recv({ reward = 0 }: { reward?: number }): void {
			serverInfo.getMoney = reward;
		},
	};
}

/** Heroes, for coins. */
export const MSG_sell_tank = sale(request(MSG_ID_SELL_TANK, "SeqId"));
/** For hero souls. */
export const MSG_sell_tankChip = sale(request(MSG_ID_SELL_TANK_CHIP, "SeqId"));
/** For coins. */
export const MSG_sell_treasure = sale(request(MSG_ID_SELL_TREASURE, "SeqId"));
/** For fame. */
export const MSG_sell_equip_chip = sale(request(MSG_ID_SELL_EQUIP_CHIP, "SeqId"));

/** For coins. The reply is kept as it came. */
export const MSG_sell_equip = {
	serverInfo: {} as Replies["2092"],
	send: request(MSG_ID_SELL_EQUIP, "SeqId"),
	recv(reply: Replies["2092"]): void {
		MSG_sell_equip.serverInfo = reply;
	},
};

/** Runes or their fragments, for god pills: the kind is set in `clientInfo` before `send`. */
export const MSG_sell_rune = {
	clientInfo: { type: 0 as typeof ITEM_TYPE.RUNE | typeof ITEM_TYPE.RUNE_PIECE | 0 },

	/** `seqids`: each followed by ",". */
	send(seqids: string, callback?: ReplyCallback<"2089">): void {
		send(MSG_ID_SELL_RUNE, { type: MSG_sell_rune.clientInfo.type, seqids }, callback);
	},
};
