/** The welfare events that the server sets up. `TWActivityManager` keeps their replies. */
import { NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

export const MSG_ID_TWACTIVITY_LIST = "2475";
export const MSG_ID_TWACTIVITY_INFO = "2470";
export const MSG_ID_TWACTIVITY_GET_REWARD = "2474";

export const MSG_RESULT_WELFARE = { NOT_OPEN: 62, NOT_REACHED: 63 } as const;

export const MSG_Get_TWActivity_List = {
	send: (callback: ReplyCallback<"2475">): void => NET.send(sender(), MSG_ID_TWACTIVITY_LIST, callback),
};

export const MSG_Get_TWActivity_Info = {
	send: (activityid: number, callback: ReplyCallback<"2470">): void =>
		NET.send({ ...sender(), activityid }, MSG_ID_TWACTIVITY_INFO, callback),
};

export const MSG_Get_TWActivity_Reward = {
	/** `id`: the tier's. */
	send: (activityid: number, id: number, callback: ReplyCallback<"2474">): void =>
		NET.send({ ...sender(), activityid, id }, MSG_ID_TWACTIVITY_GET_REWARD, callback),
};
