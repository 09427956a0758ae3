/** The campaign in chapters: scripted fights, resets, invasions and boxes. Only the older replay sends any of these. */
import type {
	InvadeReward,
	response1201,
	response1204,
	response1205,
	response1207,
	response1208,
	response1209,
	response1210,
} from "#cfg/messages.gen";
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_RESULT, BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { ScriptBattleManager } from "#model/story/script-battle-manager";
import { cities, wavesOf } from "#model/tables/cities";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_BATTLE = "1201";
/**
 * The same id as `MSG_ID_BATTLE`: the two names stand for one message and have to change together.
 */
export const MSG_ID_SCRIPT_BATTLE = "1201";
export const MSG_ID_DUPLICATE_BATTLE = "1204";
export const MSG_ID_RESET_DUP = "1205";
export const MSG_ID_UPDATE_INVADE = "1207";
export const MSG_ID_INVADE_BATTLE = "1208";
export const MSG_ID_RECIEVE_CHAPTER_BOX = "1209";
export const MSG_ID_RECIEVE_STAR_BOX = "1210";

/** Whoever sends it sets the type of the fight. */
export const MSG_script_battle = {
	clientInfo: { duplicateId: 0 as RowId },
	/** The row that was last sent for. */
	script: null as ConfigRow<"battlescript"> | null,

	send(stageId: RowId, callback?: ReplyCallback<"1201">, errCallback?: ErrorCallback): void {
		// A stage without a script gives null here, and the request still goes out, only without
		// the two lineups.
		const script = ScriptBattleManager.getScriptBattleForId(stageId) || null;
		// Both fields are written before sending, so `script` and `clientInfo` always belong to
		// the same stage. `duplicateId` holds the stage id as it was given, not converted to a
		// number.
		Object.assign(MSG_script_battle, { clientInfo: { duplicateId: stageId }, script });
		const lineups = script ? { enemyA: script.helper, enemyB: script.enemy } : {};
		send(MSG_ID_SCRIPT_BATTLE, lineups, callback, errCallback);
	},
	// `void` drops whatever `read` returns. Only the battle data is filled; the type of the fight
	// stays what the sender has set.
	recv: (reply: response1201): void => void DataManager.battleData.read(reply.battleOrderTower),
};

/** One wave of a stage, counted from 1. `isclear` is 1 when no other one follows. */
export const MSG_duplicate_battle = {
	clientInfo: { duplicateId: 0 as RowId, wave: 1 },
	serverInfo: { result: 0, isclear: 0, typeList: [] as number[] },

	// The stage and the wave must be in `clientInfo` beforehand. `int` is needed because a row id
	// may also be text.
	send(callback?: ReplyCallback<"1204">, errCallback?: ErrorCallback): void {
		const { duplicateId, wave } = MSG_duplicate_battle.clientInfo;
		send(MSG_ID_DUPLICATE_BATTLE, { duplicateId: int(duplicateId), wave }, callback, errCallback);
	},
	recv({ battleOrderTower, result = 0, isclear = 0, typeList }: response1204): void {
		MSG_duplicate_battle.serverInfo = { result, isclear, typeList };
		// `info` is the very object in `serverInfo`, not a copy, so a change to one shows in the
		// other.
		keepFight({ type: BATTLE_TYPE.NORMAL, report: battleOrderTower, info: MSG_duplicate_battle.serverInfo });
		// This is the number of waves the stage has, not the one just fought: in a stage of three
		// waves it is 3 even after wave 1. The stage is looked up by `clientInfo`, which must not
		// move on before the reply.
		DataManager.battleNum = wavesOf(cities.getBaseDuplicateById(MSG_duplicate_battle.clientInfo.duplicateId)).length;
	},
};

export const MSG_Reset_Dup = {
	clientInfo: { duplicateId: 0 },

	// `clientInfo` itself is the body of the request, so its field names are the wire names.
	// Renaming or adding one changes what is sent.
	send(callback?: ReplyCallback<"1205">): void {
		send(MSG_ID_RESET_DUP, MSG_Reset_Dup.clientInfo, callback);
	},
	recv({ roleDuplciate }: response1205): void {
		// The stage comes from the request's id. If the player has no such stage, or the reply
		// brings no data for it, nothing is changed.
		const stage = DataManager.roleBaseInfo.getDuplicateById(MSG_Reset_Dup.clientInfo.duplicateId);
		if (roleDuplciate) stage?.read(roleDuplciate);
	},
};

export const MSG_Update_Invade = {
	serverInfo: { isUpdate: 0 },

	send: request(MSG_ID_UPDATE_INVADE),
	recv({ isUpdate = 0 }: response1207): void {
		MSG_Update_Invade.serverInfo = { isUpdate };
	},
};

/**
 * The optional fields are filled only after a win. After a loss just `result` and an empty
 * `typeList` are there, so readers must check `result` first.
 */
interface InvadeResult {
	result: number;
	/** The kinds of the rewards. */
	typeList: number[];
	// Of a win
	exp?: number;
	coin?: number;
	isUpgrade?: number;
	rewardSize?: number;
	rewardList?: InvadeReward[];
}

/** Whoever shows the result reads `serverInfo`. */
export const MSG_Invade_Battle = {
	clientInfo: { eliteCityId: 0 },
	serverInfo: { result: 0, typeList: [] } as InvadeResult,

	send(callback?: ReplyCallback<"1208">): void {
		send(MSG_ID_INVADE_BATTLE, MSG_Invade_Battle.clientInfo, callback);
	},
	recv(reply: response1208): void {
		const { Result: result = 0, Exp: exp = 0, Money: coin = 0, isUpgrade = 0, rewardList } = reply;
		// The type, the count of one battle and the report are set before the result is looked at,
		// so they hold for lost fights as well.
		DataManager.battleType = BATTLE_TYPE.INVADE;
		DataManager.battleNum = 1;
		DataManager.battleData.read(reply.battleOrderTower);
		// This short form is stored before the early return, so that a loss cannot leave the
		// rewards of an earlier win behind.
		MSG_Invade_Battle.serverInfo = { result, typeList: [] };
		if (result !== BATTLE_RESULT.WON) return;
		const typeList = rewardList.map(({ Type = 0 }) => Type);
		// `typeList` and `rewardSize` both follow from `rewardList`: rewards of types 3 and 5 give
		// `[3, 5]` and 2.
		MSG_Invade_Battle.serverInfo = { result, typeList, exp, coin, isUpgrade, rewardList, rewardSize: typeList.length };
		// Comes last, when `serverInfo` is complete, so anything the level-up sets off can already
		// read the full result.
		if (isUpgrade === 1) DataManager.roleLevelUp();
	},
};

/**
 * Gives both kinds of box the same shape with defaults for missing fields. It must stay above the
 * two objects below, which call it with an empty reply while the module loads.
 */
const boxOf = ({ Reward = "", Type = 0 }: response1209 | response1210) => ({ Reward, Type });

/** `type`: 1 a normal chapter, 2 an elite one, 3 one of the famous generals. */
export const MSG_Recieve_ChapterBox = {
	clientInfo: { cityId: 0, type: 0, duplicateId: 0 },
	serverInfo: boxOf({}),

	send(callback?: ReplyCallback<"1209">): void {
		// `dulicateId` is how the request type spells the field, and `Type` is capitalised there,
		// so both are renamed from `clientInfo` here.
		const { cityId, type: Type, duplicateId: dulicateId } = MSG_Recieve_ChapterBox.clientInfo;
		send(MSG_ID_RECIEVE_CHAPTER_BOX, { cityId, Type, dulicateId }, callback);
	},
	recv(reply: response1209): void {
		MSG_Recieve_ChapterBox.serverInfo = boxOf(reply);
	},
};

export const MSG_Recieve_StarBox = {
	clientInfo: { cityId: 0, type: 0, Star: 0 },
	serverInfo: boxOf({}),

	send(callback?: ReplyCallback<"1210">): void {
		// `Star` keeps its name on the wire, so only `type` needs renaming. All three values are
		// those set before `send`.
		const { cityId, type: Type, Star } = MSG_Recieve_StarBox.clientInfo;
		send(MSG_ID_RECIEVE_STAR_BOX, { cityId, Type, Star }, callback);
	},
	// The box replaces the previous one; rewards of several boxes are not gathered here.
	recv(reply: response1210): void {
		MSG_Recieve_StarBox.serverInfo = boxOf(reply);
	},
};
