/** The festivals. A state reply takes the place of its record; the reply of a claim is written into it. */
import type {
	response3024,
	response3025,
	response3026,
	response3043,
	response3044,
	response3045,
	response3051,
	response3052,
} from "#cfg/messages.gen";
import { announce } from "#kit";
import { ELEVEN_CHANGED, festivals, type SpringData } from "#model/festival/records";
import type { ReplyCallback } from "#net/net";
import { whole } from "#net/schema";
import { request, send } from "./player-request";

// ---- double eleven

export const MSG_ID_ELEVENACTIVITY_INFO = "3043";
export const MSG_ID_ELEVENACTIVITY_REDBAG = "3044";
export const MSG_ID_ELEVENACTIVITY_SINGLEPAY = "3045";

export const MSG_RESULT_ELEVENACTIVITY = {
	ERROR: 0,
	OK: 1,
	NOVIPNUM: 28,
	NOREWARDS: 54,
	NOTOPEN: 62,
	NOREDBAGS: 84,
} as const;

export const MSG_elevenActivity_info = {
	get serverInfo(): response3043 {
		return festivals().eleven;
	},
	send: request(MSG_ID_ELEVENACTIVITY_INFO),
	/** A refusal has no body, and leaves nothing to claim. */
	recv(reply: response3043 | null | undefined): void {
		// The record becomes an empty object, not null, so readers and the two claims below can
		// still use it.
		festivals().eleven = reply ? whole(MSG_ID_ELEVENACTIVITY_INFO, reply) : {};
		// Comes after the record is replaced, so that whoever listens reads the new state.
		announce(ELEVEN_CHANGED);
	},
};

export const MSG_elevenActivity_redBag = {
	send: request(MSG_ID_ELEVENACTIVITY_REDBAG),
	recv({ receivenum = 0 }: response3044): void {
		// Only this count changes; a reply without it sets it to 0. The rest of the record stays
		// until the next info reply.
		festivals().eleven.receivenum = receivenum;
		announce(ELEVEN_CHANGED);
	},
};

export const MSG_elevenActivity_singlePay = {
	send: request(MSG_ID_ELEVENACTIVITY_SINGLEPAY, "money"),
	recv({ elevenstr = "" }: response3045): void {
		// Like the red bag's reply, this one touches a single field, which becomes empty if the
		// reply lacks it.
		festivals().eleven.elevenstr = elevenstr;
		announce(ELEVEN_CHANGED);
	},
};

// ---- double twelve

export const MSG_ID_TWELVEACTIVITY_INFO = "3051";
export const MSG_ID_TWELVEACTIVITY_REWARD = "3052";

export const MSG_RESULT_TWELVEACTIVITY = {
	ERROR: 0,
	OK: 1,
	LACKITEM: 4,
	NOTIMES: 14,
	HAVEREWARD: 54,
	NOTOPEN: 62,
} as const;

/** What is claimed: a tier by its amount, the others by their rows. */
export const TWELVE_CLAIM = { RECHARGE: 1, EXPEND: 2, EXCHANGE: 3, LOGIN: 4 } as const;

export const MSG_twelveActivity_info = {
	get serverInfo(): response3051 {
		return festivals().twelve;
	},
	send: request(MSG_ID_TWELVEACTIVITY_INFO),
	recv(reply: response3051): void {
		// Replaces the whole record, so nothing written by earlier claims outlives it. Unlike
		// double eleven, nothing is announced.
		festivals().twelve = whole(MSG_ID_TWELVEACTIVITY_INFO, reply);
	},
};

export const MSG_twelveActivity_reward = {
	/** `type`: a value of `TWELVE_CLAIM`. */
	send: request(MSG_ID_TWELVEACTIVITY_REWARD, "activitytype", "rewardid"),
	recv(reply: response3052): void {
		// The fields of the claim's reply overwrite those of the same name in the record, and the
		// others stay.
		Object.assign(festivals().twelve, whole(MSG_ID_TWELVEACTIVITY_REWARD, reply));
	},
};

// ---- spring

export const MSG_ID_SPRINGACTIVITY_INFO = "3024";
export const MSG_ID_SPRINGACTIVITY_REWARD = "3025";
export const MSG_ID_SPRINGACTIVITY_EXCHANGE = "3026";

export const MSG_RESULT_SPRINGACTIVITY = {
	ERROR: 0,
	OK: 1,
	COSTNOTENOUGH: 4,
	TIMESNOTENOUGH: 14,
	HAVEGET: 54,
	NOACTIVITY: 62,
} as const;

export const MSG_SpringActivity_info = {
	get serverInfo(): SpringData {
		return festivals().spring;
	},
	send: request(MSG_ID_SPRINGACTIVITY_INFO),
	/** What belongs to a part that the reply lacks stays as it was. */
	recv(reply: response3024): void {
		// The reply comes in three parts, and the last two may be missing. Their short names set
		// them apart from the flags of the record, one of which is also called
		// `isholidayexchange`.
		const {
			holidayactivity,
			isholidayexchange: exchange,
			holidaydrop: drop,
		} = whole(MSG_ID_SPRINGACTIVITY_INFO, reply);
		// `Object.assign` returns its target, so `data` is the kept record itself and the lines
		// below change it in place. A missing `holidayactivity` adds nothing.
		const data = Object.assign(festivals().spring, holidayactivity);
		// Both flags are set on every reply, so a part that is no longer sent switches its flag
		// off, although its old times and strings remain. Readers should look at the flag before
		// they use those.
		data.isholidayexchange = exchange !== undefined;
		data.isholidaydrop = drop !== undefined;
		if (exchange) {
			data.exchangeopenday = exchange.openday;
			data.exchangestr = exchange.exchangestr;
			// Both parts call their times `starttime` and `endtime`. In the one flat record they
			// need names of their own, or the second part would overwrite the first.
			data.exchangestarttime = exchange.starttime;
			data.exchangeendtime = exchange.endtime;
		}
		if (drop) {
			data.giftstarttime = drop.starttime;
			data.giftendtime = drop.endtime;
		}
	},
};

export const MSG_SpringActivity_reward = {
	/** `index` counts the row's rewards from 1; 0 takes them all. */
	send: request(MSG_ID_SPRINGACTIVITY_REWARD, "holidaytype", "functiontype", "taskgoal", "index"),
	recv(reply: response3025): void {
		// Written over the record field by field, so the exchange and gift times from the info
		// reply are kept.
		Object.assign(festivals().spring, whole(MSG_ID_SPRINGACTIVITY_REWARD, reply));
	},
};

export const MSG_SpringActivity_exchange = {
	send(exchangeid: number, exchangecount: number, callback?: ReplyCallback<"3026">): void {
		// The caller chooses the row and how often; `index` is 0 for every exchange.
		send(MSG_ID_SPRINGACTIVITY_EXCHANGE, { exchangeid, exchangecount, index: 0 }, callback);
	},
	recv({ exchangestr = "" }: response3026): void {
		// The string replaces the one that came with the info reply, and a reply without it leaves
		// an empty one.
		festivals().spring.exchangestr = exchangestr;
	},
};
