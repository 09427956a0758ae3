/** The soul gathering. The state reply takes the place of the record; draws and claims are written into it. */
import type { response5001, response5002, response5003 } from "#cfg/messages.gen";
import { soulGathering } from "#model/soul-gathering/record";
import { whole } from "#net/schema";
import { request } from "./player-request";

export const MSG_ID_JUHUNCTIVITY_INFO = "5001";
export const MSG_ID_JUHUNCTIVITY_JUHUN = "5002";
export const MSG_ID_JUHUNCTIVITY_REWARD = "5003";

export const MSG_RESULT_JUHUNACTIVITY = {
	ERROR: 0,
	OK: 1,
	LACKITEM: 4,
	DIAMONDNOTENOUGH: 5,
	NOTIMES: 14,
	HAVEREWARD: 54,
	NOTOPEN: 62,
	LEVELLIMIT: 80,
} as const;

/** What is claimed: a tier by its amount, the others by their rows. */
export const SOUL_CLAIM = { POINTS: 1, RECHARGE: 2, EXPEND: 3, EXCHANGE: 4 } as const;

export const MSG_juHunActivity_info = {
	get serverInfo(): response5001 | null {
		return soulGathering().info;
	},
	send: request(MSG_ID_JUHUNCTIVITY_INFO),
	recv(reply: response5001): void {
		soulGathering().info = whole(MSG_ID_JUHUNCTIVITY_INFO, reply);
	},
};

export const MSG_juHunActivity_juHun = {
	get serverInfo(): response5002 | null {
		return soulGathering().lastDraw;
	},
	/** `isUseItem` 1 spends a soul charm. */
	send: request(MSG_ID_JUHUNCTIVITY_JUHUN, "issoulitem"),
	recv(reply: response5002): void {
		const drawn = whole(MSG_ID_JUHUNCTIVITY_JUHUN, reply);
		const { rewardtime, rewardcost, rewardtype, rewardstr, ...standing } = drawn;
		soulGathering().lastDraw = drawn;
		Object.assign(soulGathering().info ?? {}, standing);
	},
};

export const MSG_juHunActivity_reward = {
	get serverInfo(): response5003 | null {
		return soulGathering().lastClaim;
	},
	/** `type`: a value of `SOUL_CLAIM`. */
	send: request(MSG_ID_JUHUNCTIVITY_REWARD, "activitytype", "rewardid"),
	recv(reply: response5003): void {
		const standing = whole(MSG_ID_JUHUNCTIVITY_REWARD, reply);
		soulGathering().lastClaim = standing;
		Object.assign(soulGathering().info ?? {}, standing);
	},
};
