/** Using what lies in the bag. */
import type { response1504 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { NET, type ReplyCallback } from "#net/net";
import { NetManager } from "#net/net-manager";

export const MSG_USE_ITEM = "1504";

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
	): void {
		const clientInfo = { itemId: int(itemId), chooseId: chooseId || 0, itemNum: itemNum || 1 };
		MSG_use_item.clientInfo = clientInfo;
		const { uid, serverId } = DataManager;
		const { itemId: itemid, chooseId: chosen, itemNum: itemnum } = clientInfo;
		NET.send({ uid, serverid: serverId, itemid, valueid: String(chosen), itemnum }, MSG_USE_ITEM, callback);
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
