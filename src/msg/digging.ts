/** Digging. Counts, chest and reward stand in the player record; only the ranking is kept here. */
import type { response4801, response4802, response4803, response4804, response4806 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { whole } from "#net/schema";
import { request, send } from "./player-request";

/**
 * Sends the digging requests and spreads their replies over two places. Counts, chest and
 * currencies go into `roleBaseInfo`, under names that differ in part from those of the replies,
 * while the player's standing and the ranking stay in `known`. Opening a chest and claiming the
 * ranking's reward patch that standing, until the next info reply replaces it.
 */
export const MSG_ID_MYSTICALTREASURES_EXCAVATE = "4801";
export const MSG_ID_MYSTICALTREASURES_OPEN = "4802";
export const MSG_ID_MYSTICALTREASURES_REWARDS = "4803";
export const MSG_ID_MYSTICALTREASURES_RANKINFO = "4804";
export const MSG_ID_MYSTICALTREASURES_RANKREWARDS = "4805";
export const MSG_ID_MYSTICALTREASURES_INFO = "4806";

export const MSG_RESULT_MYSTICALTREASURES = {
	ERROR: 0,
	OK: 1,
	DIAMONDNOTENOUGH: 5,
	NOTIMES: 14,
	VIPLIMIT: 28,
	NOPRESTIGE: 58,
	NOTREWARDS: 87,
} as const;

/**
 * Both halves start out empty, so before the first replies a reader finds no fields in them.
 */
const known = perAccount(() => ({ own: {} as response4806, ranking: {} as Partial<response4804> }));

/**
 * Cuts off the fraction and turns a missing value or 0 into 1: 2.7 gives 2, and 0.5 gives 1.
 */
const atLeastOne = (value: number | undefined): number => Math.trunc(value ?? 0) || 1;

export const MSG_mysticalTreasures_excavate = {
	send: request(MSG_ID_MYSTICALTREASURES_EXCAVATE),
	// A field that the reply lacks is written as 0, so a reply without `boxid` clears the chest in
	// the record.
	recv({ boxid = 0, ingot = 0, pitCount = 0 }: response4801): void {
		Object.assign(DataManager.roleBaseInfo, { boxId: boxid, ingot, pitCount });
	},
};

export const MSG_mysticalTreasures_open = {
	send: request(MSG_ID_MYSTICALTREASURES_OPEN),
	recv(reply: response4802): void {
		const { boxid, ingot, prestige, reward, openFreeCount, lastBoxid, rank, score } = whole(
			MSG_ID_MYSTICALTREASURES_OPEN,
			reply,
		);
		const chest = { boxId: boxid, boxReward: reward, boxCount: openFreeCount, lastBoxId: lastBoxid };
		Object.assign(DataManager.roleBaseInfo, { ingot, prestige, ...chest });
		// Lets `MSG_mysticalTreasures_info` show the new rank and score without asking again.
		Object.assign(known().own, { rank, score });
	},
};

export const MSG_mysticalTreasures_rewards = {
	clientInfo: { times: 1 },

	send(times?: number, callback?: ReplyCallback<"4803">, errCallback?: ErrorCallback): void {
		const doubleReward = atLeastOne(times);
		// Keeps the number that is really sent, after the correction, not the one that the caller
		// gave.
		MSG_mysticalTreasures_rewards.clientInfo.times = doubleReward;
		send(MSG_ID_MYSTICALTREASURES_REWARDS, { doubleReward }, callback, errCallback);
	},
	recv({ boxid = 0, reward = "" }: response4803): void {
		Object.assign(DataManager.roleBaseInfo, { boxId: boxid, boxReward: reward });
	},
};

export const MSG_mysticalTreasures_rankInfo = {
	get serverInfo(): Partial<response4804> {
		return known().ranking;
	},
	send(from?: number, to?: number, callback?: ReplyCallback<"4804">, errCallback?: ErrorCallback): void {
		const range = { startRank: atLeastOne(from), endRank: atLeastOne(to) };
		send(MSG_ID_MYSTICALTREASURES_RANKINFO, range, callback, errCallback);
	},
	recv(reply: Partial<response4804>): void {
		// The new range replaces the old one; ranges asked for one after the other are not joined.
		known().ranking = reply;
	},
};

export const MSG_mysticalTreasures_rankRewards = {
	send: request(MSG_ID_MYSTICALTREASURES_RANKREWARDS),
	// Takes nothing from the reply: it marks the reward as claimed in both places that tell of it,
	// which would otherwise stay as they were until fetched again.
	recv(): void {
		known().own.isReceive = 0;
		known().ranking.isweek = 1;
	},
};

export const MSG_mysticalTreasures_info = {
	get serverInfo(): response4806 {
		return known().own;
	},
	send: request(MSG_ID_MYSTICALTREASURES_INFO),
	recv(reply: response4806): void {
		known().own = whole(MSG_ID_MYSTICALTREASURES_INFO, reply);
	},
};
