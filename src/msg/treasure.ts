/** Treasures and war banners grow; banners are sold and locked. Whoever asked fetches the player record anew. */
import type { response2005, response2400, response2402, response2403, response2490 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

/**
 * Requests for treasures and banners, each with the last reply kept in its `serverInfo` where
 * there is something to keep. Strengthening, refining and locking take their arguments from shared
 * fields that the caller fills in before `send`; the others are given a sequence id in the call.
 * The player record is not touched here.
 */
export const MSG_ID_TREASURE_INTENSIFY = "2005";
export const MSG_ID_TREASURE_REFINE = "2006";
export const MSG_ID_TREASURE_GOLD = "2490";
export const MSG_ID_WEAPON_INTENFIGY = "2400";
export const MSG_ID_WEAPON_SELL = "2402";
export const MSG_ID_WEAPON_LOCK = "2403";

export const MSG_RESULT_TREASURE = {
	ERROR: 0,
	COINS_SHORT: 2,
	FULLY_STRENGTHENED: 3,
	MATERIAL_SHORT: 4,
	FULLY_MERGED: 7,
	STONES_SHORT: 8,
	FULLY_REFINED: 9,
	LEVEL_TOO_LOW: 22,
	QUALITY_TOO_LOW: 101,
} as const;
export const MSG_RESULT_WEAPON = {
	ERROR: 0,
	OK: 1,
	COINS_SHORT: 2,
	TOP_LEVEL: 3,
	NOWEAPON: 110,
	SOUL_SHORT: 112,
} as const;

export const MSG_treasure_intensify = {
	/** Sequence ids: the treasure that grows, then those that it is fed. */
	treasureList: [] as string[],
	/** How many of that list count. */
	clientInfo: { size: "0" },
	serverInfo: {} as response2005,

	send(callback?: ReplyCallback<"2005">): void {
		const { treasureList, clientInfo } = MSG_treasure_intensify;
		// `size` is text and includes the treasure that grows. With the list a, b, c and the size
		// "2", only a and b are sent: a grows and b is fed to it. Entries beyond the size may be
		// left over and do no harm.
		const treasure = treasureList.slice(0, int(clientInfo.size)).map((treasureSeqId) => ({ treasureSeqId }));
		send(MSG_ID_TREASURE_INTENSIFY, { treasure }, callback);
	},
	recv(reply: response2005): void {
		MSG_treasure_intensify.serverInfo = reply;
	},
};

export const MSG_treasure_refine = {
	clientInfo: { treasureSeqId: "" },

	send(callback?: ReplyCallback<"2006">): void {
		// `clientInfo` itself is the request's body, so a field added to it would be sent as well.
		send(MSG_ID_TREASURE_REFINE, MSG_treasure_refine.clientInfo, callback);
	},
	// Nothing of this reply is kept.
	recv(): void {},
};

export const MSG_treasure_gold = {
	serverInfo: { tankfight: 0 },

	send: request(MSG_ID_TREASURE_GOLD, "treasureSeqId"),
	// The object is replaced, not changed: read `serverInfo` anew after each reply. A field that
	// is absent counts as 0.
	recv({ tankfight = 0 }: response2490): void {
		MSG_treasure_gold.serverInfo = { tankfight };
	},
};

export const MSG_weapon_intensify = {
	serverInfo: { weaponProductionLevel: 0 },

	send: request(MSG_ID_WEAPON_INTENFIGY, "weaponProductionSeqId"),
	recv({ weaponProductionLevel = 0 }: response2400): void {
		MSG_weapon_intensify.serverInfo = { weaponProductionLevel };
	},
};

export const MSG_weapon_sell = {
	serverInfo: { mkzNum: 0 },

	/** Sequence ids, each followed by ";". */
	send: request(MSG_ID_WEAPON_SELL, "weaponProductionSeqId"),
	recv({ mkzNum = 0 }: response2402): void {
		MSG_weapon_sell.serverInfo = { mkzNum };
	},
};

/** Locks the banner of `clientInfo`, or unlocks it. */
export const MSG_weapon_lock = {
	clientInfo: { weaponProductionSeqId: "" },
	serverInfo: { state: 0 },

	send(callback?: ReplyCallback<"2403">): void {
		// As with refining, the whole of `clientInfo` is the body. It names the banner but not the
		// wanted state; the reply tells which one holds now.
		send(MSG_ID_WEAPON_LOCK, MSG_weapon_lock.clientInfo, callback);
	},
	recv({ state = 0 }: response2403): void {
		MSG_weapon_lock.serverInfo = { state };
	},
};
