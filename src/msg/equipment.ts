/** Equipment grows, and things are composed. No reply goes into the player record: whoever asked fetches it anew. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { response2002, response2003, response20030, StarMaterial } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { pristinePieces } from "#model/equipment/stars";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_EQUIP_INTENSIFY = "2002";
export const MSG_ID_EQUIP_REFINE = "2003";
export const MSG_ID_EQUIP_AUTO_REFINE = "20030";
export const MSG_ID_EQUIP_UPSTAR = "2300";
export const MSG_ID_EQUIP_GOLD = "2491";
export const MSG_ID_SYNTHESIS_AWAKE_EQUIP = "2071";
export const MSG_ID_SYNTHESIS_EQUIP = "2072";
export const MSG_ID_SYNTHESIS_AWAKE_ONEKEY = "2075";

export const MSG_RESULT_EQUIP = { ERROR: 0, OK: 1, GOLDNOTENOUGH: 2, MAXLEVEL: 3 } as const;
export const MSG_RESULT_REFINE = { MAXLEVEL: 3, STONENOTENOUGH: 4 } as const;
export const MSG_RESULT_UPSTAR = {
	LEVELNOTENOUGH: 22,
	NOEQUIP: 99,
	MAXLEVEL: 100,
	QUALITYNOTENOUGH: 101,
	NOMATERIAL: 102,
	WRONGMATERIAL: 103,
} as const;
export const MSG_RESULT_GOLD = {
	MATERIALNOTENOUGH: 4,
	MAXLEVEL: 7,
	STONENOTENOUGH: 8,
	REFINENOTENOUGH: 22,
	QUALITYNOTENOUGH: 101,
	NOEQUIP: 106,
} as const;
export const MSG_RESULT_SYNTHESIS = { ERROR: 0, OK: 1, ITEMNOTENOUGH: 45 } as const;

/** The `time` of a strengthening. */
export const STRENGTHEN = { ONCE: "0", FIVE_TIMES: "1" } as const;

// ---- growing

/** The piece and how often are set in `clientInfo` before `send`. */
export const MSG_equip_intensify = {
	clientInfo: { equipSeqId: "", time: STRENGTHEN.ONCE as string },
	serverInfo: {} as response2002,

	send(callback?: ReplyCallback<"2002">, errCallback?: ErrorCallback): void {
		send(MSG_ID_EQUIP_INTENSIFY, MSG_equip_intensify.clientInfo, callback, errCallback);
	},
	recv(reply: response2002): void {
		MSG_equip_intensify.serverInfo = reply;
	},
};

/** The piece and its stones are set in `clientInfo` before `send`. */
export const MSG_equip_refine = {
	clientInfo: { equipSeqId: "", itemid: "", itemnum: 0 },
	serverInfo: {} as response2003,

	send(callback?: ReplyCallback<"2003">, errCallback?: ErrorCallback): void {
		send(MSG_ID_EQUIP_REFINE, MSG_equip_refine.clientInfo, callback, errCallback);
	},
	recv(reply: response2003): void {
		MSG_equip_refine.serverInfo = reply;
	},
};

/** The server takes the stones that it needs, the cheapest first. */
export const MSG_equip_auto_refine = {
	serverInfo: { refinelevel: 0, exp: 0 },

	send: request(MSG_ID_EQUIP_AUTO_REFINE, "equipSeqId", "uplevel"),
	recv({ refinelevel = 0, exp = 0 }: response20030): void {
		MSG_equip_auto_refine.serverInfo = { refinelevel, exp };
	},
};

/** So many of one kind; pieces too. */
interface ChosenMaterial {
	materialType: number;
	materialId: RowId;
	materialNum: number;
}

export const MSG_equip_upStar = {
	send(
		equipId: string,
		materials: readonly ChosenMaterial[],
		callback?: ReplyCallback<"2300">,
		errCallback?: ErrorCallback,
	): void {
		const equipMaterial = materials.flatMap(({ materialType, materialId, materialNum }): StarMaterial[] => {
			if (materialType !== ITEM_TYPE.EQUIP) return [{ materialType, materialId: String(materialId), materialNum }];
			const pieces = pristinePieces(equipId).filter((piece) => piece.equipId === int(materialId));
			return pieces.slice(0, materialNum).map(({ id }) => ({ materialType, materialId: id }));
		});
		send(MSG_ID_EQUIP_UPSTAR, { equipId, equipMaterial }, callback, errCallback);
	},
	recv(): void {},
};

export const MSG_equip_gold = {
	send: request(MSG_ID_EQUIP_GOLD, "equipSeqid"),
	recv(): void {},
};

// ---- composing

export const MSG_Synthesis_awake_equip = {
	/** `id`: the sequence id of a stack of rune fragments, or the kind of an awake item whose materials are there. */
	send(id: RowId, callback?: ReplyCallback<"2071">, errCallback?: ErrorCallback): void {
		send(MSG_ID_SYNTHESIS_AWAKE_EQUIP, { runechipid: String(id) }, callback, errCallback);
	},
	recv(): void {},
};

/** An awake item; those of its materials that are missing are composed on the way. */
export const MSG_Synthesis_awake_onekey = {
	send: request(MSG_ID_SYNTHESIS_AWAKE_ONEKEY, "awakeEquipid"),
	recv(): void {},
};

/** The kind of the fragments is set in `clientInfo` before `send`. */
export const MSG_Synthesis_equip = {
	clientInfo: { equipchipid: 0 },

	send(callback?: ReplyCallback<"2072">, errCallback?: ErrorCallback): void {
		send(MSG_ID_SYNTHESIS_EQUIP, MSG_Synthesis_equip.clientInfo, callback, errCallback);
	},
	recv(): void {},
};
