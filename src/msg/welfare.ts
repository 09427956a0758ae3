/** The welfare events that the server sets up. `TWActivityManager` keeps their replies. */
import { request } from "./player-request";

export const MSG_ID_TWACTIVITY_LIST = "2475";
export const MSG_ID_TWACTIVITY_INFO = "2470";
export const MSG_ID_TWACTIVITY_GET_REWARD = "2474";

export const MSG_RESULT_WELFARE = { NOT_OPEN: 62, NOT_REACHED: 63 } as const;

export const MSG_Get_TWActivity_List = {
	send: request(MSG_ID_TWACTIVITY_LIST),
};

export const MSG_Get_TWActivity_Info = {
	send: request(MSG_ID_TWACTIVITY_INFO, "activityid"),
};

export const MSG_Get_TWActivity_Reward = {
	/** `id`: the tier's. */
	send: request(MSG_ID_TWACTIVITY_GET_REWARD, "activityid", "id"),
};
