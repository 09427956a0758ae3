/** The hero pass. How it stands comes with the activities' record. */
import type { response3054, response3055 } from "#cfg/messages.gen";
import { activityData } from "#model/activity/activity-data";
import { request } from "./player-request";

export const MSG_ID_BUY_TANK_UPGRADE_REWARDS = "3053";
export const MSG_ID_GET_TANK_LEVEL_REWARDS = "3054";
export const MSG_ID_GET_TANK_LOGIN_REWARDS = "3055";

export const MSG_RESULT_PASS = {
	NO_INGOTS: 5,
	LEVEL_TOO_LOW: 22,
	VIP_TOO_LOW: 28,
	CLAIMED: 54,
	NOT_BOUGHT: 62,
	TOO_FEW_DAYS: 90,
} as const;

export const MSG_buy_tank_upgrade_rewards = {
	send: request(MSG_ID_BUY_TANK_UPGRADE_REWARDS),

	/** The day of the purchase is the first that counts. */
	recv(): void {
		Object.assign(activityData(), { partnerPass: 1, partnerPassLogin: 1 });
	},
};

export const MSG_get_tank_level_rewards = {
	send: request(MSG_ID_GET_TANK_LEVEL_REWARDS, "id"),

	recv({ rewardInfo = "" }: response3054): void {
		activityData().partnerLevelReward = rewardInfo;
	},
};

/** The server pays the next one in their order. */
export const MSG_get_tank_login_rewards = {
	send: request(MSG_ID_GET_TANK_LOGIN_REWARDS),

	recv({ loginRewardInfo = 0 }: response3055): void {
		activityData().partnerPassLoginReward = loginRewardInfo;
	},
};
