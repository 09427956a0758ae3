/** The player's own role, and other players' lineups. */

import type { response1101, response1109 } from "#cfg/messages.gen";
import { ROLE_FLAG } from "#cfg/role-flag";
import { int, type RowId } from "#cfg/table";
import { storage } from "#kit";
import { DataManager } from "#model/data-manager";
import { playedLists } from "#model/record/played-lists";
import { without } from "#model/record/reply-parts";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";
import type { Net_Client } from "#net/net-client";
import { NetManager } from "#net/net-manager";
import { whole } from "#net/schema";
import { request, send } from "./player-request";

export const MSG_ID_USER_ROLE_INFO = "1101";
export const MSG_ID_CREATE_ROLE = "1102";
export const MSG_ID_UPDATE_STORY = "1103";
export const MSG_ID_GET_PLAYER_INFO = "1106";
export const MSG_ID_CHECK_INFO = "1107";
export const MSG_ID_UPDATE_ACTIVITY_INFO = "1109";
export const MSG_ID_ROLE_CHANGENAME = "5305";

/** Result codes of creating a role and of giving it another name. */
export const MSG_RESULT_NAME = {
	ERROR: 0,
	OK: 1,
	TOOLONG: 2,
	FORBIDDEN: 3,
	TAKEN: 4,
	/** Anything but letters and digits. */
	SIGNS: 5,
	DIAMONDNOTENOUGH: 105,
} as const;

/** The full record tells all of the player. What a part lacks stays as it is, except of the tower. */
function told(reply: response1101): response1101 {
	const { flag, roleinfo, rolevipinfo, roletower } = reply;
	const record = { ...reply, roletower: roletower && whole("RoleTower", roletower) };
	if (Number(flag) !== ROLE_FLAG.ALL) return record;
	return {
		...record,
		roleinfo: roleinfo && whole("RoleInfo", roleinfo),
		rolevipinfo: rolevipinfo && whole("RoleVipInfo", rolevipinfo),
	};
}

/**
 * Whether a part is silent on something that the player had: it may be used up, and only the full record would say so.
 * Nobody's level is 0: a server that leaves it out, too, sends what has changed, and all else is as it was.
 */
export function leavesOpen({ roleinfo, rolevipinfo }: response1101): boolean {
	const player: Readonly<Record<string, unknown>> = { ...DataManager.roleBaseInfo };
	// What the record keeps in another form than it came, as a list of a text, can't be compared.
	const isLeft = (field: string, none: unknown): boolean =>
		typeof player[field] === typeof none && player[field] !== none;
	const lacks = (blank: object, part: object = blank): boolean =>
		Object.entries(blank).some(([field, none]) => !(field in part) && isLeft(field, none));
	if (!roleinfo?.level) return false;
	return lacks(whole("RoleInfo"), roleinfo) || lacks(whole("RoleVipInfo"), rolevipinfo);
}

/** Fetches the player record, whole or by parts. */
export const MSG_user_roleInfo = {
	/** Parts of the record. */
	FLAG: ROLE_FLAG,
	clientInfo: { flag: String(ROLE_FLAG.ALL) },

	/** `flag`: one part, or several joined by ","; without it the last ones are fetched again. */
	send(flag?: RowId, callback?: ReplyCallback<"1101">, errCallback?: ErrorCallback, notShowTip?: boolean): void {
		const { uid, serverId } = DataManager;
		const { clientInfo } = MSG_user_roleInfo;
		if (flag) clientInfo.flag = String(flag);
		// The reply names no account: one that comes after a switch must not end in the other one's record.
		const heard: ReplyCallback<"1101"> = (reply, stateCode, msgId) => {
			if (uid === DataManager.uid && serverId === DataManager.serverId) callback?.(reply, stateCode, msgId);
			else errCallback?.("abort", MSG_ID_USER_ROLE_INFO);
		};
		NET.send({ Uid: uid, serverId, ...clientInfo }, MSG_ID_USER_ROLE_INFO, heard, errCallback, notShowTip);
	},

	/** `late`: parts that the record has in a newer form. */
	recv(reply: response1101 | undefined, late: readonly number[] = []): void {
		DataManager.roleBaseInfo.LoadRoleBaseInfo(reply && without(told(reply), late));
	},
};

/** The name and the sex (`ROLE_SEX`) are set before `send`. */
export const MSG_create_role = {
	clientInfo: { roleName: "", sex: 0 },

	send(callback: ReplyCallback<"1102">, errCallback?: ErrorCallback): void {
		const { uid, serverId } = DataManager;
		const { roleName, sex } = MSG_create_role.clientInfo;
		NET.send({ Uid: uid, serverId, roleName, Sex: sex }, MSG_ID_CREATE_ROLE, callback, errCallback);
	},
};

/** Another player's lineup. Whoever asks for it reads the reply. */
export const MSG_get_player_info = {
	send(viewuid: string, viewserverid: RowId, callback: ReplyCallback<"1106">, errCallback?: ErrorCallback): void {
		const whom = { viewuid, viewserverid: String(viewserverid) };
		NET.asQuestion(() => send(MSG_ID_GET_PLAYER_INFO, whom, callback, errCallback));
	},
};

/** Remembers which notice activities the player has opened. */
export const MSG_update_activity_info = {
	/** `str`: the ids of all of them, joined by ",". */
	send(str: RowId, callback: ReplyCallback<"1109">): void {
		send(MSG_ID_UPDATE_ACTIVITY_INFO, { activitypoint: String(str) }, callback);
	},

	recv({ activitypoint = "" }: response1109): void {
		const activityIdList = activitypoint.split(",");
		Object.assign(DataManager.roleBaseInfo, { activityIdString: activitypoint, activityIdList });
	},
};

export const MSG_role_changeName = {
	send: request(MSG_ID_ROLE_CHANGENAME, "changename"),
	recv(): void {},
};

/** Tells the server which guides were played: all of them each time, so that a lost message is made up for. */
export const MSG_update_Story = {
	send(): void {
		const label = playedLists.GuideManager.map((id) => `${id},`).join("");
		storage.set("guideInfo", label);
		send(MSG_ID_UPDATE_STORY, { label }, undefined, undefined, true);
	},
};

/** An older check of the role. Nobody sends it. */
export const MSG_check_role_info = {
	VALUES: 15,

	send(seqId: RowId): void {
		const { uid, serverId } = DataManager;
		NetManager.send([int(MSG_ID_CHECK_INFO), uid, serverId, seqId]);
	},
	recv(reply: Net_Client): void {
		for (let i = 0; i < MSG_check_role_info.VALUES; i++) reply.readString();
	},
};
