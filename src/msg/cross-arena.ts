/** The arena between the servers: its ladder, the official posts, and the formations of the camps. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { CampFormation, request5402, response5401 } from "#cfg/messages.gen";
import { opponentsOf } from "#model/arena/ladder";
import { gainsOf } from "#model/arena/series";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { BOTTOM_GRADE, bonusOf, bottomPost, gradeOf, type PostEntry, postName, postOf } from "#model/cross-arena/posts";
import { salaryOf } from "#model/cross-arena/salary";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, getTypeListByStr } from "#model/items";
import { csaFormations } from "#model/record/csa-formations";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import type { WholeReply } from "#net/schema";
import { ranksOf } from "./arena";
import { keeping } from "./keeping";
import { request, send } from "./player-request";

/**
 * Builds the requests of the cross-server arena and turns their replies into the shapes kept for
 * the screens. All messages but the formation query hand `keeping` a function that reshapes the
 * reply, and some a second one that carries values on into the player record, a kept fight or the
 * formation store. They also lean on one another: the automatic fight and the salary claim write
 * into what the two list messages hold, and the post fight reads the old post from there, so these
 * count on the lists having been loaded.
 */
export const MSG_ID_GET_CSA_FORMATION_INFO = "5401";
export const MSG_ID_CSA_SET_FORMATION = "5402";
export const MSG_ID_CSA_CHANGE_MAGIC = "5403";
export const MSG_ID_GET_CSA_LIST = "5404";
export const MSG_ID_CSA_FIGHT = "5405";
export const MSG_ID_CK_LIST = "5406";
export const MSG_ID_CK_FIGHT = "5407";
export const MSG_ID_CSA_AUTO_FIGHT = "5408";
export const MSG_ID_CK_REWARD = "5409";
export const MSG_ID_CSA_RANKLIST = "5410";
export const MSG_ID_CK_LOG = "5411";
export const MSG_ID_CK_USE_CAMPMONEY = "5412";
export const MSG_ID_CHOOSE_CK_CAMP = "5413";

export const MSG_RESULT_CSA = {
	SAME_HERO: 15,
	LEVEL_TOO_LOW: 22,
	CLAIMED: 54,
	PAYING_OUT: 73,
	OTHER_CAMP: 106,
	LEAD_HERO: 107,
	NO_CAMP: 108,
	NO_CHALLENGES: 109,
	PROTECTED: 110,
	TOO_LITTLE: 111,
	RANK_TOO_LOW: 112,
	OWN_POST: 113,
	FOUGHT_OVER: 114,
	LOWER_POST: 115,
} as const;

/** What most requests carry, whatever camp the player has chosen. */
const camp = 1;
export const ALL_GRADES = "1;2;3;4;5;6";

// ---- the ladder

export const MSG_csa_list = Object.assign(
	keeping(
		MSG_ID_GET_CSA_LIST,
		({ rank, aegis, isHaveReward, Reward, ...ladder }) => ({
			roleList: opponentsOf(ladder),
			...{ rank, aegis, isHaveReward, Reward },
		}),
		({ aegis }) => Object.assign(DataManager.roleBaseInfo, { aegis }),
	),
	{
		camp,
		send: (callback: ReplyCallback<"5404">, errCallback?: ErrorCallback) =>
			send(MSG_ID_GET_CSA_LIST, { camp }, callback, errCallback),
	},
);

/**
 * An empty list of rewards becomes `undefined`, while `rewardItemNum` still says 0, so a caller
 * must look at one of the two before it walks through `rewardList`. `oldrank` goes on under the
 * name `olderRank`.
 */
function resultOf(reply: WholeReply<"5405">) {
	const { result, money, aegisType, aegis, team, oldrank: olderRank, rank, rewardItemList } = reply;
	const rewardList = rewardItemList.length > 0 ? rewardItemList : undefined;
	const won = { money, aegisType, aegis, rewardItemNum: rewardItemList.length, rewardList };
	return { result, team, olderRank, rank, ...won };
}

/**
 * `clientInfo` and `send` share this one object. The index has to be written into it: a new object
 * put in `clientInfo` would leave `send` with the old index.
 */
const rival = { index: "" };
/** The rival's index is set in `clientInfo` before `send`. */
export const MSG_CSA_fight = Object.assign(
	keeping(MSG_ID_CSA_FIGHT, resultOf, (info, reply) =>
		keepFight({ type: BATTLE_TYPE.CROSSSERVERARENA, report: reply.battleOrderTower, info }),
	),
	{
		clientInfo: rival,
		// The spread copies the index at the moment of sending, so choosing another rival later
		// does not alter a request that is already made.
		send: (callback: ReplyCallback<"5405">) => send(MSG_ID_CSA_FIGHT, { ...rival, camp }, callback),
	},
);

/**
 * Writes the two plain gains in the same "kind,0,amount;" form and puts `rewardStr` behind them,
 * so that `gainsOf` gets a single string. With an `aegisType` of 7, an `aegis` of 30, no money and
 * a `rewardStr` of "3,5,1;" it gets "7,0,30;3,5,1;". An amount of 0 yields no entry at all.
 */
function seriesOf({ count, money, aegis, aegisType, rewardStr }: WholeReply<"5408">) {
	const entry = (kind: number, amount: number): string => (amount > 0 ? `${kind},0,${amount};` : "");
	return { count, ...gainsOf(entry(aegisType, aegis) + entry(ITEM_TYPE.COIN, money) + rewardStr) };
}

export const MSG_csa_auto_fight = Object.assign(
	keeping(MSG_ID_CSA_AUTO_FIGHT, seriesOf, (_info, { aegis }) => {
		// Here `aegis` is what the series brought, the same amount that `seriesOf` lists as a
		// gain, so it is added to the ladder's total: 100 in the list and 30 in the reply make
		// 130.
		MSG_csa_list.serverInfo.aegis += aegis;
	}),
	{
		// The rival's index comes as an argument here; the `clientInfo` of the single fight is
		// neither read nor changed.
		send: (index: string, count: number, callback: ReplyCallback<"5408">) =>
			send(MSG_ID_CSA_AUTO_FIGHT, { index, count, camp }, callback),
	},
);

/** Its `prestige` is camp coins, its `money` hero souls. */
export const MSG_csa_ranklist = Object.assign(
	keeping(MSG_ID_CSA_RANKLIST, (reply) => ranksOf(reply, [ITEM_TYPE.JIANGHUN, ITEM_TYPE.CAMP_MONEY])),
	{ send: (callback: ReplyCallback<"5410">) => send(MSG_ID_CSA_RANKLIST, { camp }, callback) },
);

// ---- the official posts

export const MSG_choose_ck_camp = Object.assign(
	keeping(MSG_ID_CHOOSE_CK_CAMP, (reply) => reply),
	{ send: request(MSG_ID_CHOOSE_CK_CAMP, "camp") },
);

/**
 * Starts from the default entries for the camp and lays the reply's holders over them, so a post
 * without a holder keeps its default. `camp` is the reply's own here and hides the constant of the
 * module.
 */
function postTableOf({ crossArenaList: holders, ownGradeId, ...others }: WholeReply<"5406">) {
	const { camp, ownFigthing } = others;
	/** By grade, then by post. */
	const crossArenaList: Record<string, PostEntry>[] = DataManager.getRobotOfficerListByType(camp);
	// A post whose grade has no table is skipped, since writing into a missing table would throw.
	const seat = (gradeId: number, entry: PostEntry): void => {
		const posts = crossArenaList[gradeOf(gradeId)];
		if (posts) posts[gradeId] = entry;
	};
	for (const holder of holders) seat(holder.gradeId, holder);
	// Runs after the holders are seated, so in the bottom post the player takes the place of
	// whoever was put there. This entry holds nothing but the uid.
	if (ownGradeId === bottomPost(camp)) seat(ownGradeId, { uid: DataManager.uid });
	// The search goes through the holders of the reply, not the finished table, so a player seated
	// only by the line above is not found.
	const own = holders.map((holder) => postOf(holder, { camp, ownFigthing })).find(({ isOwn }) => isOwn);
	// A player who is not among the holders gets 0 for both the time and the weakening. One found
	// in the bottom grade keeps the time, but the weakening is still 0.
	return {
		...others,
		crossArenaList,
		myGradeId: ownGradeId,
		myGradeTime: own?.freeDared ?? 0,
		myXueruo: own && own.grade !== BOTTOM_GRADE ? own.weakenValue : 0,
	};
}

export const MSG_ck_list = Object.assign(keeping(MSG_ID_CK_LIST, postTableOf), {
	send: (grade: string, callback: ReplyCallback<"5406">) => send(MSG_ID_CK_LIST, { camp, grade }, callback),
});

function postFightOf({ camp, gradeId, result, campDareCount }: WholeReply<"5407">) {
	// Describes a post only after a result of 1 and for an id other than 0; otherwise the object
	// is empty. A win by a player without a post thus gives an empty `beforeInfo` and a full
	// `afterInfo`.
	const describe = (id: number) =>
		result === 1 && id ? { name: postName(id), Proper: bonusOf(gradeOf(id)), salary: salaryOf(gradeOf(id)) } : {};
	// The post from before the fight comes from the list as last loaded. Were the list loaded anew
	// between the fight and this step, both descriptions could show the same post.
	const [beforeInfo, afterInfo] = [describe(MSG_ck_list.serverInfo.myGradeId), describe(gradeId)];
	return { camp, gradeId, result, campDareCount, beforeInfo, afterInfo };
}

export const MSG_ck_fight = Object.assign(
	keeping(MSG_ID_CK_FIGHT, postFightOf, (info, reply) =>
		keepFight({ type: BATTLE_TYPE.CROSSSERVERARENA_CK, report: reply.battleOrderTower, info }),
	),
	{ send: (gradeId: number, callback: ReplyCallback<"5407">) => send(MSG_ID_CK_FIGHT, { camp, gradeId }, callback) },
);

/**
 * The reward string is kept as it came and in two parsed forms. The weekly salary string goes into
 * the info of the post list instead, which is then up to date without another request.
 */
export const MSG_ck_reward = Object.assign(
	keeping(
		MSG_ID_CK_REWARD,
		({ id, reward }) => ({
			...{ id, reward },
			rewardList: getItemListByStr(reward),
			rewardTypeList: getTypeListByStr(reward),
		}),
		(_info, { officerSalaryWeekStr }) => Object.assign(MSG_ck_list.serverInfo, { officerSalaryWeekStr }),
	),
	{ send: request(MSG_ID_CK_REWARD, "id") },
);

function logOf({ defenceList }: WholeReply<"5411">) {
	const list = defenceList.map(({ date, exInfo }) => {
		// The name comes first, and may hold commas of its own.
		const fields = exInfo.split(",");
		// The last three fields are fixed, and all before them is joined again with commas:
		// "A,B,1,2,3" gives "A,B", "1", "2" and "3".
		return { date, exInfo, exInfoList: [fields.slice(0, -3).join(), ...fields.slice(-3)] };
	});
	return { list, size: list.length };
}
export type Defence = ReturnType<typeof logOf>["list"][number];

export const MSG_ck_log = Object.assign(keeping(MSG_ID_CK_LOG, logOf), {
	send: request(MSG_ID_CK_LOG),
});

/** Uses so many protection charms. */
export const MSG_ck_use_campmoney = Object.assign(
	keeping(MSG_ID_CK_USE_CAMPMONEY, (reply) => reply),
	{ send: (num: number, callback: ReplyCallback<"5412">) => send(MSG_ID_CK_USE_CAMPMONEY, { camp, num }, callback) },
);

// ---- the formations of the camps

function store(formation: CampFormation): void {
	// A formation without a camp, or with camp 0, is dropped. Any other replaces the camp's former
	// entry whole; nothing is merged.
	if (formation.camp) csaFormations()[formation.camp] = formation;
}

/**
 * `serverInfo` reads the same formations that `store` writes, so the replies of the two messages
 * below show up here too.
 */
export const MSG_get_CSA_formation_info = {
	/** By camp. */
	get serverInfo(): Record<number, CampFormation> {
		return csaFormations();
	},
	send: request(MSG_ID_GET_CSA_FORMATION_INFO),
	// A reply without a list changes nothing, and a camp that the list leaves out keeps its
	// formation.
	recv: ({ campsitelist = [] }: Partial<response5401>): void => campsitelist.forEach(store),
};

export const MSG_CSA_set_formation = Object.assign(
	keeping(
		MSG_ID_CSA_SET_FORMATION,
		({ campsitelist, fighting }): CampFormation => ({ ...campsitelist, fighting }),
		store,
	),
	{
		// An empty `site1` is left out of the request instead of being sent as an empty value; the
		// other fields go as they are given.
		send: ({ site1, ...info }: request5402, callback: ReplyCallback<"5402">, errCallback?: ErrorCallback) =>
			send(MSG_ID_CSA_SET_FORMATION, site1 ? { ...info, site1 } : info, callback, errCallback),
	},
);

export const MSG_CSA_change_magic = Object.assign(
	keeping(MSG_ID_CSA_CHANGE_MAGIC, ({ campsitelist }): CampFormation => ({ ...campsitelist }), store),
	{
		send: request(MSG_ID_CSA_CHANGE_MAGIC, "matrixSeqid", "camp"),
	},
);
