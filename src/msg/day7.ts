/** The seven-day carnival. */
import { Carnival, carnival } from "#model/day7/carnival";
import { HERO_CHOICE } from "#model/day7/day7-manager";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_DAY7_INFO = "3011";
export const MSG_ID_DAY7_GET_DAILY = "3012";
export const MSG_ID_DAY7_CHARGE_REWARD = "3013";
export const MSG_ID_DAY7_GET_REWARD = "3014";
export const MSG_ID_DAY7_BUY_ITEM = "3015";

/** How it stands. Whoever asks finds the answer in the model; a refusal closes the carnival there. */
export const Msg_day7_get_info = {
	send(callback: ReplyCallback<"3011">): void {
		send(MSG_ID_DAY7_INFO, {}, (reply, stateCode, msgId) => {
			if (stateCode === MSG_STATE_OK) Carnival.UpdateLayer(reply ?? {});
			else carnival().isOpen = false;
			callback(reply, stateCode, msgId);
		});
	},
};

export const Msg_day7_get_daily = {
	/** `chooseId`: a hero's id; only the last gift is a choice. */
	send: (id: number, chooseId: number, callback: ReplyCallback<"3012">): void =>
		send(MSG_ID_DAY7_GET_DAILY, { id, rewardid: id === HERO_CHOICE ? chooseId : 0 }, callback),
};

export const Msg_day7_charge_reward = {
	send: request(MSG_ID_DAY7_CHARGE_REWARD, "id"),
};

export const Msg_day7_get_reward = {
	send: request(MSG_ID_DAY7_GET_REWARD, "id"),
};

export const Msg_day7_buy_item = {
	send: request(MSG_ID_DAY7_BUY_ITEM, "id"),
};
