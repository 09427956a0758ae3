/** A hero's rank rises. The result codes are those of growth, `MSG_RESULT_TANK`. */
import type { response2024 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { send } from "./player-request";

export const MSG_ID_TANK_AWAKEN = "2024";
export const MSG_ID_TANK_WEARAWAKEEQUIP = "2027";

/** Rises to the next legendary rank, or takes the next step of the older awakening. */
export const MSG_tank_awaken = {
	serverInfo: { awakelevel: 0 },

	send(tankSeqId: RowId, callback?: ReplyCallback<"2024">, errCallback?: ErrorCallback): void {
		send(MSG_ID_TANK_AWAKEN, { tankSeqId: String(tankSeqId) }, callback, errCallback);
	},
	recv({ awakelevel = 0 }: response2024): void {
		MSG_tank_awaken.serverInfo = { awakelevel };
	},
};

/** Puts a rune or an awake item into one of the places that the next step asks for. */
export const MSG_tank_wearAwakeEquip = {
	/** Notes of the screens. */
	clientInfo: { tankId: "", awakeEquipID: "" },

	send(tankSeqId: RowId, position: RowId, runeId: RowId, callback?: ReplyCallback<"2027">): void {
		const rune = { position: int(position), runeid: int(runeId) };
		send(MSG_ID_TANK_WEARAWAKEEQUIP, { tankSeqId: String(tankSeqId), ...rune }, callback);
	},
	recv(): void {},
};
