/** Selling what the player owns. The lists are written by the screens where the player chooses. */

import type { ITEM_TYPE } from "#cfg/item-type";
import type { Replies } from "#cfg/messages.gen";
import { NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

export const MSG_ID_SELL_RUNE = "2089";
export const MSG_ID_SELL_TANK = "2091";
export const MSG_ID_SELL_EQUIP = "2092";
export const MSG_ID_SELL_TREASURE = "2093";
export const MSG_ID_SELL_TANK_CHIP = "2094";
export const MSG_ID_SELL_EQUIP_CHIP = "2095";

export const MSG_RESULT_SELL = { ERROR: 0, OK: 1 } as const;

type Sale =
	| typeof MSG_ID_SELL_TANK
	| typeof MSG_ID_SELL_EQUIP
	| typeof MSG_ID_SELL_TREASURE
	| typeof MSG_ID_SELL_TANK_CHIP
	| typeof MSG_ID_SELL_EQUIP_CHIP;

/** `SeqId`: sequence ids, each followed by ";"; of fragments "id,count;" for each kind. */
const sell =
	<Id extends Sale>(msgId: Id) =>
	(SeqId: string, callback?: ReplyCallback<Id>): void => {
		NET.send<Sale>({ ...sender(), SeqId }, msgId, callback as ReplyCallback<Sale> | undefined);
	};

/** What the sale brought is kept as `getMoney`. */
function sale<Id extends Sale>(msgId: Id) {
	const serverInfo = { getMoney: 0 };
	return {
		serverInfo,
		send: sell(msgId),
		recv({ reward = 0 }: Replies[Id]): void {
			serverInfo.getMoney = reward;
		},
	};
}

/** Heroes, for coins. */
export const MSG_sell_tank = sale(MSG_ID_SELL_TANK);
/** For hero souls. */
export const MSG_sell_tankChip = sale(MSG_ID_SELL_TANK_CHIP);
/** For coins. */
export const MSG_sell_treasure = sale(MSG_ID_SELL_TREASURE);
/** For fame. */
export const MSG_sell_equip_chip = sale(MSG_ID_SELL_EQUIP_CHIP);

/** For coins. The reply is kept as it came. */
export const MSG_sell_equip = {
	serverInfo: {} as Replies["2092"],
	send: sell(MSG_ID_SELL_EQUIP),
	recv(reply: Replies["2092"]): void {
		MSG_sell_equip.serverInfo = reply;
	},
};

/** Runes or their fragments, for god pills: the kind is set in `clientInfo` before `send`. */
export const MSG_sell_rune = {
	clientInfo: { type: 0 as typeof ITEM_TYPE.RUNE | typeof ITEM_TYPE.RUNE_PIECE | 0 },

	/** `seqids`: each followed by ",". */
	send(seqids: string, callback?: ReplyCallback<"2089">): void {
		NET.send({ ...sender(), type: MSG_sell_rune.clientInfo.type, seqids }, MSG_ID_SELL_RUNE, callback);
	},
};
