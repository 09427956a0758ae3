/** Smelting and its prize board. Nothing of the replies is kept here: each screen reads its own. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_SMELT_DO = "4201";
export const MSG_ID_SMELT_DICE = "4202";
export const MSG_ID_SMELT_DICE_REFRESH = "4203";
export const MSG_ID_SMELT_DICE_TASKLIST = "4204";
export const MSG_ID_SMELT_DICE_STATE = "4205";
export const MSG_ID_SMELT_DICE_REVREWARD = "4206";

export const MSG_RESULT_SMELT = { NO_VALUE: 102 } as const;

export const MSG_smelt_do = {
	/** `goodsUidList`: for each filled slot, the sequence id of the stack that its fragment came from. */
	clientInfo: { smeltingType: ITEM_TYPE.TANK_PIECE as number, goodsUidList: [] as string[] },

	send(callback?: ReplyCallback<"4201">): void {
		send(MSG_ID_SMELT_DO, MSG_smelt_do.clientInfo, callback);
	},
};

export const MSG_smelt_dice = { send: request(MSG_ID_SMELT_DICE) };
export const MSG_smelt_dice_refresh = { send: request(MSG_ID_SMELT_DICE_REFRESH) };
export const MSG_smelt_dice_taskList = { send: request(MSG_ID_SMELT_DICE_TASKLIST) };
export const MSG_smelt_dice_state = { send: request(MSG_ID_SMELT_DICE_STATE) };

export const MSG_smelt_dice_revReward = {
	/** `pos`: the task's place in the list, from 0. */
	send: request(MSG_ID_SMELT_DICE_REVREWARD, "receiveRewardPosition"),
};
