/** The arena: its ladder, one fight, the best ranks, and many fights at once. */
import { ITEM_TYPE, type ItemType } from "#cfg/item-type";
import type {
	ArenaPrize,
	ArenaRankEntry,
	response1401,
	response1402,
	response1403,
	response1404,
} from "#cfg/messages.gen";
import { opponentsOf } from "#model/arena/ladder";
import { splitReward } from "#model/arena/rank-rewards";
import { gainsOf } from "#model/arena/series";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import { type ErrorCallback, NET, type ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_ID_ARENA_LIST = "1401";
export const MSG_ID_ARENA_FIGHT = "1402";
export const MSG_ID_ARENA_RANKLIST = "1403";
export const MSG_ID_ARENA_AUTO_FIGHT = "1404";

export const MSG_RESULT_ARENA = {
	NO_VIGOR: 13,
	LEVEL_TOO_LOW: 22,
	AT_LIMIT: 36,
	OUT_OF_REACH: 44,
	PAYING_OUT: 73,
} as const;

function listOf(reply: Partial<response1401>) {
	const { rank = 0, isHaveReward = 0 } = reply;
	// The reward string counts only while `isHaveReward` is set. Otherwise an empty one is split,
	// so the result has the same fields either way. Ingots (`YUANBAO`) are the money kind here,
	// whereas `ranksOf` takes coins unless told otherwise.
	const { prestige, ...others } = splitReward(isHaveReward ? reply.Reward : "", ITEM_TYPE.YUANBAO);
	return { roleList: opponentsOf(reply), rank, isHaveReward, Prestige: prestige, ...others };
}
/**
 * The type is derived from the function, so a field added to `listOf` appears here by itself.
 */
export type ArenaList = ReturnType<typeof listOf>;

/**
 * Turns the wire names into those the rest of the code reads, such as `money` into `coin` and
 * `isRaids` into `noBattleData`. Missing numbers become 0.
 */
function resultOf(reply: Partial<response1402>) {
	const { result = 0, exp = 0, prestige = 0, isDouble = 0, isUpgrade = 0, ingot = 0, rank = 0 } = reply;
	// Without prizes `rewardItemNum` is 0, but `rewardList` and `updateType` are undefined, so a
	// reader must not expect an empty list. With two prizes the number is 2 and `updateType` is
	// the kind of the first alone.
	const prizes: ArenaPrize[] = reply.rewardItemList ?? [];
	return {
		...{ result, exp, prestige, isDouble, isUpgrade, ingot, rank },
		noBattleData: reply.isRaids ?? 0,
		coin: reply.money ?? 0,
		olderRank: reply.oldrank ?? 0,
		Team: reply.team ?? 0,
		rewardItemNum: prizes.length,
		rewardList: prizes.length > 0 ? prizes : undefined,
		/** The kind of what the player has won. */
		updateType: prizes[0]?.type,
	};
}
export type ArenaResult = ReturnType<typeof resultOf>;

/** What a ladder's rewards count as money, and as prestige. */
type Kinds = readonly [money: ItemType, prestige?: ItemType];

/**
 * `kinds` is spread into `splitReward`: the money kind comes first, and the prestige kind is
 * passed only if the caller gave one. The row spells its last field `cultruenum`, unlike the
 * `cultrueNum` it comes from.
 */
function rankRowOf(entry: ArenaRankEntry, kinds: Kinds) {
	const { uid = "", tankid = 0, sex = 0, quality = 0, fashionEquipId = 0, rank = 0, level = 0, serverid = "" } = entry;
	const { prestige, money, cultrueNum } = splitReward(entry.reward, ...kinds);
	const head = { tankId: tankid, sex, quality, fashionEquipId };
	return {
		uid,
		...head,
		rank,
		level,
		rolename: entry.roleName ?? "",
		serverid,
		prestige,
		money,
		cultruenum: cultrueNum,
	};
}
export type ArenaRankRow = ReturnType<typeof rankRowOf>;

/**
 * Two rewards are split here: `rankReward` is spread in under its plain names, while
 * `armRankReward` gets names ending in `Arm`, so that neither overwrites the other.
 */
export function ranksOf(reply: Partial<response1403>, kinds: Kinds = [ITEM_TYPE.COIN]) {
	const { tankMessage = [], roleRank = 0, isHaveRankReward = 0, isHaveArmRank = 0, armRank = 0 } = reply;
	const aim = splitReward(reply.armRankReward, ...kinds);
	// The rows are sorted from the highest rank number down, so ranks 1, 2, 3 come out as 3, 2, 1
	// and the best place is last. `map` has made a new array, so the reply's own order is
	// untouched.
	return {
		roleList: tankMessage.map((entry) => rankRowOf(entry, kinds)).sort((one, other) => other.rank - one.rank),
		roleRank,
		isHaveRankReward,
		...splitReward(reply.rankReward, ...kinds),
		isHaveArmRank,
		rankArm: armRank,
		prestigeArm: aim.prestige,
		moneyArm: aim.money,
		cultrueNumArm: aim.cultrueNum,
	};
}
export type ArenaRanks = ReturnType<typeof ranksOf>;

/**
 * The starting values come from the same functions that read real replies, given empty input, so
 * screens find every field before the first reply. Only `fight` starts as null.
 */
const heard = perAccount(() => ({
	list: listOf({}),
	fight: null as ArenaResult | null,
	ranks: ranksOf({}),
	series: { count: 0, ...gainsOf("") },
}));

export const MSG_arena_list = {
	// A getter, so that every access asks `heard()` anew. A copy taken at load time would miss
	// later replies, since `recv` replaces the list.
	get serverInfo(): ArenaList {
		return heard().list;
	},

	send: request(MSG_ID_ARENA_LIST),
	// The list is replaced first because the rank is then read from it. A reply without a rank
	// records 0.
	recv(reply: Partial<response1401>): void {
		heard().list = listOf(reply);
		// Others move the player, too: the shop and its dots go by the newest rank.
		DataManager.roleBaseInfo.arenaRank = heard().list.rank;
	},
};

/** The opponent's index is set in `clientInfo` before `send`. */
export const MSG_arena_fight = {
	clientInfo: { index: "", isRaids: false },
	/** Null until this account's first fight. */
	get serverInfo(): ArenaResult | null {
		return heard().fight;
	},

	/** A raid is a fight without a replay. */
	send(isRaids: boolean, callback: ReplyCallback<"1402">, errCallback?: ErrorCallback): void {
		// `index` is read here and not cleared afterwards, so a caller who does not set it fights
		// the previous opponent again.
		const { clientInfo } = MSG_arena_fight;
		clientInfo.isRaids = isRaids;
		send(MSG_ID_ARENA_FIGHT, { index: clientInfo.index, isRaids: Number(isRaids) }, callback, errCallback);
	},
	// The reply's own `isRaids` decides, not the one in `clientInfo`. A raid only sets the result
	// and the battle type on `DataManager`; any other fight also hands its report to `keepFight`.
	// The result is stored for the account before either.
	recv(reply: Partial<response1402>): ArenaResult {
		const info = resultOf(reply);
		heard().fight = info;
		if (info.noBattleData) Object.assign(DataManager, { battleInfo: info, battleType: BATTLE_TYPE.ARENA });
		else keepFight({ type: BATTLE_TYPE.ARENA, report: reply.battleOrderTower, info });
		return info;
	},
};

export const MSG_arena_ranklist = {
	get serverInfo(): ArenaRanks {
		return heard().ranks;
	},

	send(callback: ReplyCallback<"1403">, errCallback?: ErrorCallback): void {
		NET.asQuestion(() => send(MSG_ID_ARENA_RANKLIST, {}, callback, errCallback));
	},
	recv(reply: Partial<response1403>): void {
		heard().ranks = ranksOf(reply);
	},
};

export const MSG_arena_auto_fight = {
	/** Of the last series; empty before the first. */
	get serverInfo() {
		return heard().series;
	},

	send: request(MSG_ID_ARENA_AUTO_FIGHT, "index", "count"),
	// Prestige arrives as a number apart from the reward string. It is written as one more entry
	// in front, so that `gainsOf` handles everything alike: 50 becomes the prestige kind followed
	// by `,0,50;`. The closing semicolon parts it from `rewardStr`, and with 0 no entry is added.
	recv({ count = 0, prestige = 0, rewardStr = "" }: Partial<response1404>): void {
		const first = prestige > 0 ? `${ITEM_TYPE.PRESTIGE},0,${prestige};` : "";
		heard().series = { count, ...gainsOf(first + rewardStr) };
	},
};
