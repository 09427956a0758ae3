/** The cross-server hegemony. Screens draw from three records, which later replies patch: contest, heats and finals. */
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { STAGE_TYPE } from "#model/hegemony/kinds";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import type { WholeReply } from "#net/schema";
import { keeping } from "./keeping";
import { type FieldsOf, type PlayerMsg, request, send } from "./player-request";

export const MSG_ID_CROSSSERVERHEGEMONY_INFO = "5201";
export const MSG_ID_CROSSSERVERHEGEMONY_APPLY = "5202";
export const MSG_ID_CROSSSERVERHEGEMONY_DRINK = "5203";
export const MSG_ID_CROSSSERVERHEGEMONY_BATTLEINFO = "5204";
export const MSG_ID_CROSSSERVERHEGEMONY_REFRESHRIVAL = "5205";
export const MSG_ID_CROSSSERVERHEGEMONY_DETECTRIVAL = "5206";
export const MSG_ID_CROSSSERVERHEGEMONY_CHALLENGERIVAL = "5207";
export const MSG_ID_CROSSSERVERHEGEMONY_CHANGEHERO = "5208";
export const MSG_ID_CROSSSERVERHEGEMONY_HEATSRANKLIST = "5209";
export const MSG_ID_CROSSSERVERHEGEMONY_INSPIRE = "5210";
export const MSG_ID_CROSSSERVERHEGEMONY_RANKREWARD = "5211";
export const MSG_ID_CROSSSERVERHEGEMONY_EXCHANGEREWARD = "5212";
export const MSG_ID_CROSSSERVERHEGEMONY_DEFENSEREPORT = "5213";
export const MSG_ID_CROSSSERVERHEGEMONY_FINALSBATTLEINFO = "5214";
export const MSG_ID_CROSSSERVERHEGEMONY_FINALSRANKLIST = "5215";

/**
 * Because two names share 117, the code alone doesn't tell which is meant: the caller must know
 * which request failed.
 */
export const MSG_RESULT_HEGEMONY = {
	ERROR: 0,
	NO_MATERIALS: 4,
	NO_INGOTS: 5,
	LEVEL_TOO_LOW: 80,
	NO_CHALLENGES: 82,
	MORALE_FULL: 105,
	NOT_REWARD_TIME: 116,
	/** One code: the first for a banquet, the second for what concerns a rival. */
	NO_BANQUETS: 117,
	NOT_FIGHTING_TIME: 117,
	KIND_IN_LINEUP: 118,
} as const;

/** `send` takes a value for each of `fields`. The last reply is kept, and `patch` carries it into the records. */
const message = <Id extends PlayerMsg, const Fields extends FieldsOf<Id>>(
	id: Id,
	fields: Fields,
	patch?: (reply: WholeReply<Id>) => void,
) =>
	Object.assign(
		keeping(id, (reply) => reply, patch),
		{ send: request(id, ...fields) },
	);

/**
 * No `patch` here: the reply kept by this message is itself the contest record into which later
 * replies are merged. The next message plays the same part for the heats.
 */
export const MSG_crossServerHegemony_info = message(MSG_ID_CROSSSERVERHEGEMONY_INFO, []);
export const MSG_crossServerHegemony_battleInfo = message(MSG_ID_CROSSSERVERHEGEMONY_BATTLEINFO, []);
export const MSG_crossServerHegemony_finalsBattleInfo = message(MSG_ID_CROSSSERVERHEGEMONY_FINALSBATTLEINFO, []);
export const MSG_crossServerHegemony_defenseReport = message(MSG_ID_CROSSSERVERHEGEMONY_DEFENSEREPORT, []);

/**
 * Must stand below the two messages, since their values are read as soon as the module loads.
 */
const [contest, heats] = [MSG_crossServerHegemony_info, MSG_crossServerHegemony_battleInfo];
/**
 * Overwrites the fields that the news brings and leaves the others alone. `contest.serverInfo` is
 * looked up at each call, so the news goes into the record that is current then. `void` drops what
 * `Object.assign` returns.
 */
const intoContest = (news: Partial<WholeReply<"5201">>): void => void Object.assign(contest.serverInfo, news);
const intoHeats = (news: Partial<WholeReply<"5204">>): void => void Object.assign(heats.serverInfo, news);

/**
 * The patch is given the whole reply, so each of its fields must mean the same as in the contest
 * record.
 */
export const MSG_crossServerHegemony_apply = message(MSG_ID_CROSSSERVERHEGEMONY_APPLY, [], intoContest);

// ---- the lineup

export const MSG_crossServerHegemony_drink = message(
	MSG_ID_CROSSSERVERHEGEMONY_DRINK,
	[],
	({ buffid: _shown, ...news }) => intoContest(news),
);
/**
 * Merged as it is, while the banquet above first takes out `buffid`. That one stays readable in
 * the banquet's own `serverInfo` but doesn't enter the contest.
 */
export const MSG_crossServerHegemony_inspire = message(MSG_ID_CROSSSERVERHEGEMONY_INSPIRE, [], intoContest);
/**
 * `send` takes the hero first and the site second, as the list of names has them.
 */
export const MSG_crossServerHegemony_changeHero = message(
	MSG_ID_CROSSSERVERHEGEMONY_CHANGEHERO,
	["tankSeqId", "site"],
	intoContest,
);

// ---- the rival

export const MSG_crossServerHegemony_refreshRival = message(MSG_ID_CROSSSERVERHEGEMONY_REFRESHRIVAL, [], intoHeats);
/**
 * Goes into the heats like a refreshed rival, so a screen that reads the heats sees the result of
 * either without fetching them again.
 */
export const MSG_crossServerHegemony_detectRival = message(MSG_ID_CROSSSERVERHEGEMONY_DETECTRIVAL, [], intoHeats);
export const MSG_crossServerHegemony_challengeRival = message(
	MSG_ID_CROSSSERVERHEGEMONY_CHALLENGERIVAL,
	[],
	({ isrefresh, tankmorales, nowfight, battleOrderTower: report, battleresult: result, battlereward: reward }) => {
		// The reply is split by hand, since it touches two records: `isrefresh` belongs to the
		// heats, morale and the current fight to the contest. Merging it whole would put the
		// report and the reward into them as well.
		intoHeats({ isrefresh });
		intoContest({ tankmorales, nowfight });
		// A reply without a report still updates both records, but there is no fight to keep.
		if (report) keepFight({ type: BATTLE_TYPE.CROSSSERVERHEGEMONY, report, info: { result, reward } });
	},
);

// ---- ranks, rewards and the shop

export const MSG_crossServerHegemony_heatsRankList = message(MSG_ID_CROSSSERVERHEGEMONY_HEATSRANKLIST, [
	"startRank",
	"endRank",
]);
/**
 * The first and the last rank wanted, in that order. The heats have a message of their own with
 * the same fields, so the two lists don't overwrite each other.
 */
export const MSG_crossServerHegemony_finalsRankList = message(MSG_ID_CROSSSERVERHEGEMONY_FINALSRANKLIST, [
	"startRank",
	"endRank",
]);

/** The reply does not say which of the two rewards it is about. */
const claim = { rewardType: 0 };
function takeClaim({ receivestate }: WholeReply<"5211">): void {
	// If the claim was for `STAGE_TYPE.HEATS`, the state goes into `prepreceive`; any other type
	// puts it into `finalreceive`. Only that one field of the contest changes.
	contest.serverInfo[claim.rewardType === STAGE_TYPE.HEATS ? "prepreceive" : "finalreceive"] = receivestate;
}
export const MSG_crossServerHegemony_rankReward = Object.assign(
	keeping(MSG_ID_CROSSSERVERHEGEMONY_RANKREWARD, (reply) => reply, takeClaim),
	{
		clientInfo: claim,
		// `rewardtype` serves twice: it is sent, and it is noted in `claim`, the same object as
		// `clientInfo`, where `takeClaim` looks it up when the reply comes.
		send(rewardtype: number, callback: ReplyCallback<"5211">, errCallback?: ErrorCallback): void {
			send(MSG_ID_CROSSSERVERHEGEMONY_RANKREWARD, { rewardtype }, callback, errCallback);
			claim.rewardType = rewardtype;
		},
	},
);

/**
 * Has no `patch`, so the reply is kept with this message and the contest record stays as it was.
 */
export const MSG_crossServerHegemony_exchangeReward = message(MSG_ID_CROSSSERVERHEGEMONY_EXCHANGEREWARD, [
	"exchangeid",
]);
