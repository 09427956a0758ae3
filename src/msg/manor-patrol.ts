/**
 * The manor patrol. Its messages are lists on the signed queue; in a reply, slot, battle report and role info are one
 * record each. `clientInfo` is set before `send`, and the screen that hears the reply calls `recv`.
 */
import type { HouseEntry, kxBattleOrder, response1101 } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int, type RowId } from "#cfg/table";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { RoleHouse } from "#model/record/role-house";
import { GAME_PATH, gameServer } from "#net/addresses";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { MSG_user_roleInfo } from "./role";

export const MSG_ID_MANORPATROL_CHALLENGE = "2101";
export const MSG_ID_MANORPATROL_PATROL = "2102";
export const MSG_ID_MANORPATROL_GETREWARDS = "2103";
export const MSG_ID_MANORPATROL_UPDATEREWARDS = "2104";
export const MSG_ID_MANORPATROL_UPDATEALL = "2105";

export const MSG_RESULT_MANORPATROL = {
	ERROR: 0,
	OK: 1,
	DIAMONDNOTENOUGH: 5,
	VIPNOTENOUGH: 28,
	VIGORNOTENOUGH: 36,
	HAVECHALLENGE: 39,
	UNFINISHED: 40,
	TANKHAVEPATROL: 41,
	UNPATROL: 42,
} as const;

/** Stands for these messages in the news of a lost request. */
export const MANOR_PATROL = "manor patrol";

/**
 * Puts the message id, the player and the server in front of the values. The list has no field
 * names, so the order of the arguments is the order of the wire.
 */
function send(msgId: string, ...values: RowId[]): void {
	NetManager.send([msgId, DataManager.uid, DataManager.serverId, ...values], gameServer(GAME_PATH), MANOR_PATROL);
}

/**
 * Finds the player's own slot by the entry's `houseId`, or undefined for a manor that isn't in his
 * list.
 */
const slotOf = (entry: HouseEntry): RoleHouse | undefined =>
	DataManager.roleBaseInfo.houseList.find(({ houseId }) => houseId === entry.houseId);

/**
 * Takes the next record off the reply, so whatever stands before the slot must have been read by
 * then. The slot is updated in place; an entry for a manor that isn't in the list is dropped, as
 * only a won challenge adds one.
 */
function replaceSlot(reply: Net_Client): void {
	const entry = reply.readRecord<HouseEntry>();
	if (entry) slotOf(entry)?.read(entry);
}

export const MSG_manorPatrol_challenge = {
	clientInfo: { manorId: 0 as RowId },
	serverInfo: { result: 0, rewards: "" },

	send: (): void => send(MSG_ID_MANORPATROL_CHALLENGE, int(MSG_manorPatrol_challenge.clientInfo.manorId)),

	/** Gives the report. Only a win takes the manor. */
	recv(reply: Net_Client): kxBattleOrder | undefined {
		// The reads follow the order of the reply: report, result, rewards, slot. Each takes the
		// next value, so the slot is read after a defeat too, and moving one read would shift the
		// others.
		const report = reply.readRecord<kxBattleOrder>();
		const result = reply.readInt();
		MSG_manorPatrol_challenge.serverInfo = { result, rewards: reply.readString() };
		const entry = reply.readRecord<HouseEntry>();
		// A manor that is already in the list gets no second slot, since `slotOf` would only ever
		// find the first.
		if (result === BATTLE_RESULT.WON && entry && !slotOf(entry)) {
			const slot = new RoleHouse();
			slot.read(entry);
			DataManager.roleBaseInfo.houseList.push(slot);
		}
		return report;
	},
};

export const MSG_manorPatrol_startPatrol = {
	/** `tankId`: a sequence id. `xunluoTime`: hours. */
	clientInfo: { manorId: 0 as RowId, tankId: "", xunluoType: 0, xunluoTime: 0 },
	serverInfo: { vigor: 0, ingot: 0 },

	// After the common head come manor, sequence, patrol type and hours, in just this order.
	send(): void {
		const { manorId, tankId, xunluoType, xunluoTime } = MSG_manorPatrol_startPatrol.clientInfo;
		send(MSG_ID_MANORPATROL_PATROL, manorId, tankId, xunluoType, xunluoTime);
	},

	recv(reply: Net_Client): void {
		// The properties of the literal are evaluated from top to bottom: vigor is read first,
		// then ingots. Swapping them would swap the two values.
		MSG_manorPatrol_startPatrol.serverInfo = { vigor: reply.readInt(), ingot: reply.readInt() };
		// Both are new totals that replace the role's, not amounts to add.
		Object.assign(DataManager.roleBaseInfo, MSG_manorPatrol_startPatrol.serverInfo);
		replaceSlot(reply);
	},
};

export const MSG_manorPatrol_getRewards = {
	clientInfo: { manorId: 0 as RowId },
	serverInfo: { Rewards: "" },

	send: (): void => send(MSG_ID_MANORPATROL_GETREWARDS, MSG_manorPatrol_getRewards.clientInfo.manorId),

	// The rewards' text stands before the slot. It is only kept here for the screen; nothing is
	// added to the role.
	recv(reply: Net_Client): void {
		MSG_manorPatrol_getRewards.serverInfo = { Rewards: reply.readString() };
		replaceSlot(reply);
	},
};

export const MSG_manorPatrol_updateRewards = {
	clientInfo: { manorId: 0 as RowId },

	send: (): void => send(MSG_ID_MANORPATROL_UPDATEREWARDS, MSG_manorPatrol_updateRewards.clientInfo.manorId),

	recv(reply: Net_Client): void {
		// The device's clock in milliseconds less the reply's number: 10500 against 10000 gives
		// 500. This number stands before the slot and has to be read first.
		DataManager.roleBaseInfo.timedifference = Date.now() - reply.readInt();
		replaceSlot(reply);
	},
};

export const MSG_manorPatrol_updateAll = {
	// Names a role flag where the other messages name a manor.
	send: (): void => send(MSG_ID_MANORPATROL_UPDATEALL, ROLE_FLAG.ZHUDI),
	// The reply is one role info record, so it takes the path of `MSG_user_roleInfo` instead of
	// replacing a single slot.
	recv: (reply: Net_Client): void => MSG_user_roleInfo.recv(reply.readRecord<response1101>()),
};
