/** Activities. */
import type { response3001 } from "#cfg/messages.gen";
import { activityData, readActivities } from "#model/activity/activity-data";
import { DataManager } from "#model/data-manager";
import { request } from "./player-request";

export const MSG_ID_ACTIVITY = "3001";

/** How all activities of the hub stand. */
export const MSG_Activity_Award = {
	send: request(MSG_ID_ACTIVITY),

	/** The reply becomes `activitydata` of `ActivityManage`; the server's calendar goes into the player record. */
	recv(reply: response3001 = {}): void {
		const { week = 0, day = 0, openday = 0 } = reply;
		Object.assign(DataManager.roleBaseInfo, { week, dayOfWeek: day, openday });
		readActivities(reply, activityData());
	},
};
