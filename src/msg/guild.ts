/** The guild: membership, administration, offerings, timed goods and rankings. */
import type { GuildRankEntry } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { DECISION, POSITION } from "#model/guild/kinds";
import { applications, roster } from "#model/guild/members";
import { Guid, RoleGuid } from "#model/record/guild-records";
import type { ReplyCallback } from "#net/net";
import { whole } from "#net/schema";
import { guildMessage, question, type Reply } from "./guild-request";
import { withOwnRequest } from "./own-request";
import { request, send } from "./player-request";

export const MSG_ID_ARMYGROUP_ENTER = "6901";
export const MSG_ID_ARMYGROUP_GETGROUPLIST = "6902";
export const MSG_ID_ARMYGROUP_SEARCH = "6903";
export const MSG_ID_ARMYGROUP_CREATE = "6904";
export const MSG_ID_ARMYGROUP_APPLYJOIN = "6905";
export const MSG_ID_ARMYGROUP_GETAPPLYLIST = "6906";
export const MSG_ID_ARMYGROUP_CHECKAPPLYLIST = "6907";
export const MSG_ID_ARMYGROUP_OUT = "6908";
export const MSG_ID_ARMYGROUP_TRANSFER = "6909";
export const MSG_ID_ARMYGROUP_LEAVE = "6910";
export const MSG_ID_ARMYGROUP_DISSOLVE = "6911";
export const MSG_ID_ARMYGROUP_IMPEACH = "6912";
export const MSG_ID_ARMYGROUP_CHANGENOTICE = "6913";
export const MSG_ID_ARMYGROUP_CHANGEINNERNOTICE = "6914";
export const MSG_ID_ARMYGROUP_GETNEWS = "6915";
export const MSG_ID_ARMYGROUP_FETE = "6916";
export const MSG_ID_ARMYGROUP_RECEIVEFETE = "6917";
export const MSG_ID_ARMYGROUP_GETTIMELIMITLIST = "6918";
export const MSG_ID_ARMYGROUP_BUYTIMELIMIT = "6919";
export const MSG_ID_RANK_GROUPLEVEL = "2066";
export const MSG_ID_RANK_GROUPDUP = "2067";

// ---- entering

type EnterPurpose = "enterGroup" | "upDataRedDot" | undefined;

export const MSG_ArmyGroup_Enter = {
	/** Whoever hears of a reply finds here why its own request was sent. */
	upDataName: undefined as EnterPurpose,
	// The roster itself, which `recv` fills in place; the player's own guild data go to
	// `DataManager.roleBaseInfo` instead.
	get serverInfo() {
		return roster();
	},

	send(purpose: EnterPurpose, callback: ReplyCallback<"6901">): void {
		// Set before sending, so that the purpose is there when the reply is handled.
		// `withOwnRequest` gets the field by its name as a text, so the two must be renamed
		// together.
		MSG_ArmyGroup_Enter.upDataName = purpose;
		send(MSG_ID_ARMYGROUP_ENTER, {}, withOwnRequest(MSG_ArmyGroup_Enter, "upDataName", callback));
	},
	recv(reply: Reply<"6901">): void {
		const { roleGuid, guid, showImpeach, roleInfoList } = whole(MSG_ID_ARMYGROUP_ENTER, reply);
		const player = DataManager.roleBaseInfo;
		// The leader is found by name: whoever is called like the guild's `guidHead`. If the reply
		// has no guild, a name is compared with `undefined` and everybody comes out as a member.
		const positionOf = (name: string): number => (name === guid?.guidHead ? POSITION.LEADER : POSITION.MEMBER);
		const [own, all] = [new RoleGuid(), new Guid()];
		// The order of the spread matters. The empty box list comes first so that one in the reply
		// replaces it; `position` comes last so that the computed one wins over one in the reply.
		own.read({ heavenBoxList: [], ...roleGuid, position: positionOf(player.rolename) });
		all.read(guid ?? {});
		// Two fresh records replace the old ones, so a reference taken before this reply still
		// shows the former state. Both fields hold an object afterwards, even if the reply brought
		// neither.
		Object.assign(player, { roleGuid: own, guid: all });
		// The same rule that gave the player his `position` gives each mate a `Postion`. The two
		// spellings are separate fields, so read each from its own record.
		const groupRoleList = roleInfoList.map((mate) => ({ ...mate, Postion: positionOf(mate.roleName) }));
		Object.assign(roster(), { showImpeach, roleGuidSize: groupRoleList.length, groupRoleList });
	},
};

// ---- finding a guild

export const MSG_ArmyGroup_GetGroupList = question(
	MSG_ID_ARMYGROUP_GETGROUPLIST,
	{ size: 0 },
	({ guidList, applycd }) => ({
		Size: guidList.length,
		groupList: guidList,
		applycd,
	}),
);
/**
 * The name to look for goes into `clientInfo.groupname`, and the reply is kept unchanged as
 * `serverInfo`.
 */
export const MSG_ArmyGroup_search = question(MSG_ID_ARMYGROUP_SEARCH, { groupname: "" }, (reply) => reply);
export const MSG_ArmyGroup_Create = guildMessage(MSG_ID_ARMYGROUP_CREATE, { imagerId: 0, guidName: "" });
export const MSG_ArmyGroup_ApplyJoin = guildMessage(MSG_ID_ARMYGROUP_APPLYJOIN, { guidId: "", guidServerId: "" });

// ---- running it

export const MSG_ArmyGroup_GetApplyList = {
	get serverInfo() {
		return applications();
	},
	send: request(MSG_ID_ARMYGROUP_GETAPPLYLIST),
	recv(reply: Reply<"6906">): void {
		const { maxNum, applyList: listed } = whole(MSG_ID_ARMYGROUP_GETAPPLYLIST, reply);
		// Renames one key and copies the rest: an applicant with `Uid` "100" ends up with `uid`
		// "100" and no `Uid`.
		const applyList = listed.map(({ Uid: uid, ...applicant }) => ({ ...applicant, uid }));
		Object.assign(applications(), { maxNum, applyListSize: applyList.length, applyList });
	},
};
/**
 * The decision starts as a refusal, so a `send` without a chosen `type` accepts nobody. Later the
 * fields keep their last values, so set all three for each applicant.
 */
export const MSG_ArmyGroup_CheckApplyList = question(
	MSG_ID_ARMYGROUP_CHECKAPPLYLIST,
	{ applyUid: "", type: DECISION.REFUSE, applyServerid: "" },
	(reply) => reply,
);

/**
 * This message and the next have the same two arguments but a `clientInfo` each, so ids set for
 * one aren't sent with the other.
 */
export const MSG_ArmyGroup_Out = guildMessage(MSG_ID_ARMYGROUP_OUT, { guidUid: "", guidServerid: "" });
export const MSG_ArmyGroup_Transfer = guildMessage(MSG_ID_ARMYGROUP_TRANSFER, { guidUid: "", guidServerid: "" });
export const MSG_ArmyGroup_Leave = guildMessage(MSG_ID_ARMYGROUP_LEAVE, {});
export const MSG_ArmyGroup_dissolve = guildMessage(MSG_ID_ARMYGROUP_DISSOLVE, {});
export const MSG_ArmyGroup_impeach = guildMessage(MSG_ID_ARMYGROUP_IMPEACH, {});

/**
 * Limits `noticeChange` to the two messages that carry a `Notice`, and so lets one `recv` serve
 * both.
 */
export type NoticeId = typeof MSG_ID_ARMYGROUP_CHANGENOTICE | typeof MSG_ID_ARMYGROUP_CHANGEINNERNOTICE;

/**
 * Both requests and replies call the text `Notice`; `field` tells which of the guild's two texts
 * it replaces.
 */
function noticeChange(id: NoticeId, field: "Notice" | "internalNotice") {
	const message = guildMessage(id, { Notice: "" });
	return Object.assign(message, {
		// A reply without a text stands for the one that was asked for: with "War at 8" in
		// `clientInfo`, that becomes the notice. The default is worked out when the reply arrives,
		// so `clientInfo` should be left alone until then.
		recv({ Notice = message.clientInfo.Notice }: Reply<NoticeId>): void {
			const { guid } = DataManager.roleBaseInfo;
			// Without a guild record there is nothing to update, and the text is dropped.
			if (guid) guid[field] = Notice;
		},
	});
}
export const MSG_ArmyGroup_ChangeNotice = noticeChange(MSG_ID_ARMYGROUP_CHANGENOTICE, "Notice");
export const MSG_ArmyGroup_ChangeInnerNotice = noticeChange(MSG_ID_ARMYGROUP_CHANGEINNERNOTICE, "internalNotice");

/**
 * `Size` has two meanings: in `clientInfo` it is part of the request, in `serverInfo` the number
 * of entries that came.
 */
export const MSG_ArmyGroup_GetNews = question(MSG_ID_ARMYGROUP_GETNEWS, { Size: 0 }, ({ guidDynamicList }) => ({
	Size: guidDynamicList.length,
	newsList: guidDynamicList,
}));

// ---- offerings and timed goods

export const MSG_ArmyGroup_Fete = guildMessage(MSG_ID_ARMYGROUP_FETE, { type: 0 });
export const MSG_ArmyGroup_ReceiveFete = guildMessage(MSG_ID_ARMYGROUP_RECEIVEFETE, { heavenRewardId: 0 });

export const MSG_ArmyGroup_GetTimeLimitList = question(MSG_ID_ARMYGROUP_GETTIMELIMITLIST, {}, (reply) => reply);
/**
 * The reply is kept with this message; the list held by `MSG_ArmyGroup_GetTimeLimitList` isn't
 * changed by it.
 */
export const MSG_ArmyGroup_BuyTimeLimit = question(MSG_ID_ARMYGROUP_BUYTIMELIMIT, { Id: 0 }, (reply) => reply);

// ---- rankings

export type GuildRankId = typeof MSG_ID_RANK_GROUPLEVEL | typeof MSG_ID_RANK_GROUPDUP;
export type RankedGuild = Omit<GuildRankEntry, "imageid"> & { imageId: number };

/**
 * Builds one message for each ranking, so each has its own `serverInfo` and loading one leaves the
 * other as it was.
 */
const guildRanking = (id: GuildRankId) =>
	question(id, {}, ({ role }) => {
		const rankList = role.map(({ imageid: imageId, ...guild }): RankedGuild => ({ ...guild, imageId }));
		// The player's guild is found by name, as known when the reply arrives; of two entries
		// with that name the later counts. A player without a guild compares `undefined` with the
		// names and matches none.
		const own = rankList.findLastIndex(({ guidname }) => guidname === DataManager.roleBaseInfo.guid?.guidName);
		// Turns an index into a rank from 1. Index 0 gives 1 and index 4 gives 5; not found is -1,
		// which becomes 0 and then, through `||`, -1 again. So `myRank` is never 0.
		return { num: rankList.length, rankList, myRank: own + 1 || -1 };
	});
export const MSG_rank_groupLevel = guildRanking(MSG_ID_RANK_GROUPLEVEL);
export const MSG_rank_groupDup = guildRanking(MSG_ID_RANK_GROUPDUP);
