/** Using what lies in the bag. */

import type { response1504, response2089 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { NetManager } from "#net/net-manager";
import { withOwnRequest } from "./own-request";
import { send } from "./player-request";

export const MSG_USE_ITEM = "1504";
/** The sale of runes has the same id. */
export const MSG_ID_AWAKEEQUIP_RESOLVE = "2089";

/** Result codes that the screens explain. */
export const MSG_RESULT_USE = {
	ERROR: 0,
	OK: 1,
	ITEMNOTENOUGH: 4,
	LEVELNOTENOUGH: 20,
} as const;

/** Opens boxes, restores vigor, starts a truce, activates a tactic: whatever the item does. */
export const MSG_use_item = {
	clientInfo: { itemId: 0, chooseId: 0 as RowId, itemNum: 1 },
	serverInfo: {
		/** What it gave, as a reward string. */
		reward: "",
		/** What the player has of these now. */
		crusade: 0,
		energy: 0,
		vigor: 0,
	},

	/** `chooseId`: the gift that is chosen from a box; 0 or null for none. */
	send(
		itemId: RowId,
		chooseId: RowId | null | undefined,
		itemNum: number | null | undefined,
		callback?: ReplyCallback<"1504">,
		errCallback?: ErrorCallback,
	): void {
		const clientInfo = { itemId: int(itemId), chooseId: chooseId || 0, itemNum: itemNum || 1 };
		MSG_use_item.clientInfo = clientInfo;
		const { itemId: itemid, chooseId: chosen, itemNum: itemnum } = clientInfo;
		const heard = withOwnRequest(MSG_use_item, "clientInfo", callback);
		send(MSG_USE_ITEM, { itemid, valueid: String(chosen), itemnum }, heard, errCallback);
	},

	recv({ reward = "", crusade = 0, energy = 0, vigor = 0 }: response1504): void {
		MSG_use_item.serverInfo = { reward, crusade, energy, vigor };
	},
};

/** The same on the signed queue, from before the game had its own wire. Nobody sends it. */
export const MSG_buy_item = {
	send(itemId: RowId, chooseId?: RowId): void {
		const { uid, serverId } = DataManager;
		NetManager.send([int(MSG_USE_ITEM), uid, serverId, itemId, String(chooseId || 0)]);
	},
};

/** Decomposes awakening items into spirit. Which and how many is set in `clientInfo` before `send`. */
export const MSG_awakeEquip_Resolve = {
	clientInfo: { awakeId: 0, num: 0 },
	serverInfo: { spirit: 0 },

	send(callback?: ReplyCallback<"2089">): void {
		const { awakeId: awakeid, num } = MSG_awakeEquip_Resolve.clientInfo;
		send(MSG_ID_AWAKEEQUIP_RESOLVE, { awakeid, num }, callback);
	},

	recv({ spirit = 0 }: response2089): void {
		MSG_awakeEquip_Resolve.serverInfo = { spirit };
		DataManager.roleBaseInfo.spirit += spirit;
	},
};
