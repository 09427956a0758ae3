/** The cross-server hegemony. Screens draw from three records, which later replies patch: contest, heats and finals. */
import type { Replies } from "#cfg/messages.gen";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { STAGE_TYPE } from "#model/hegemony/kinds";
import type { ErrorCallback, MsgId, ReplyCallback } from "#net/net";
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

type Reply<Id extends MsgId> = Partial<Replies[Id]>;

/** `send` takes a value for each of `fields`. The last reply is kept, and `patch` carries it into the records. */
const message = <Id extends PlayerMsg, const Fields extends FieldsOf<Id>>(
	id: Id,
	fields: Fields,
	patch?: (reply: Reply<Id>) => void,
) =>
	Object.assign(
		keeping((reply: Reply<Id>) => reply, patch),
		{ send: request(id, ...fields) },
	);

/** Copies fields into a record, also those that the reply has left out. */
function copy<Fields extends object>(
	into: { serverInfo: Fields },
	reply: NoInfer<Fields>,
	...fields: (keyof Fields)[]
): void {
	for (const field of fields) into.serverInfo[field] = reply[field];
}

export const MSG_crossServerHegemony_info = message(MSG_ID_CROSSSERVERHEGEMONY_INFO, []);
export const MSG_crossServerHegemony_battleInfo = message(MSG_ID_CROSSSERVERHEGEMONY_BATTLEINFO, []);
export const MSG_crossServerHegemony_finalsBattleInfo = message(MSG_ID_CROSSSERVERHEGEMONY_FINALSBATTLEINFO, []);
export const MSG_crossServerHegemony_defenseReport = message(MSG_ID_CROSSSERVERHEGEMONY_DEFENSEREPORT, []);

const [contest, heats] = [MSG_crossServerHegemony_info, MSG_crossServerHegemony_battleInfo];
const SCOUTED = ["isview", "battlesite", "enemyfight", "enemyrank", "enemylevel", "enemyquality"] as const;
const takeMorale = (reply: Reply<"5208">): void => copy(contest, reply, "tankmorales", "nowfight");

export const MSG_crossServerHegemony_apply = message(MSG_ID_CROSSSERVERHEGEMONY_APPLY, [], (reply) =>
	copy(contest, reply, "state", "issignup", "joinnum", "joinfight"),
);

// ---- the lineup

export const MSG_crossServerHegemony_drink = message(MSG_ID_CROSSSERVERHEGEMONY_DRINK, [], (reply) =>
	copy(contest, reply, "banquetcount", "tankmorales", "nowfight", "buffstr"),
);
export const MSG_crossServerHegemony_inspire = message(MSG_ID_CROSSSERVERHEGEMONY_INSPIRE, [], takeMorale);
export const MSG_crossServerHegemony_changeHero = message(
	MSG_ID_CROSSSERVERHEGEMONY_CHANGEHERO,
	["tankSeqId", "site"],
	takeMorale,
);

// ---- the rival

export const MSG_crossServerHegemony_refreshRival = message(MSG_ID_CROSSSERVERHEGEMONY_REFRESHRIVAL, [], (reply) =>
	copy(heats, reply, "isrefresh", "enemyserverid", "enemyname", ...SCOUTED),
);
export const MSG_crossServerHegemony_detectRival = message(MSG_ID_CROSSSERVERHEGEMONY_DETECTRIVAL, [], (reply) =>
	copy(heats, reply, ...SCOUTED),
);
export const MSG_crossServerHegemony_challengeRival = message(
	MSG_ID_CROSSSERVERHEGEMONY_CHALLENGERIVAL,
	[],
	(reply) => {
		const { battleOrderTower: report, battleresult: result = 0, battlereward: reward = "" } = reply;
		copy(heats, reply, "isrefresh");
		takeMorale(reply);
		if (report) keepFight({ type: BATTLE_TYPE.CROSSSERVERHEGEMONY, report, info: { result, reward } });
	},
);

// ---- ranks, rewards and the shop

export const MSG_crossServerHegemony_heatsRankList = message(MSG_ID_CROSSSERVERHEGEMONY_HEATSRANKLIST, [
	"startRank",
	"endRank",
]);
export const MSG_crossServerHegemony_finalsRankList = message(MSG_ID_CROSSSERVERHEGEMONY_FINALSRANKLIST, [
	"startRank",
	"endRank",
]);

/** The reply does not say which of the two rewards it is about. */
const claim = { rewardType: 0 };
function takeClaim({ receivestate = 0 }: Reply<"5211">): void {
	contest.serverInfo[claim.rewardType === STAGE_TYPE.HEATS ? "prepreceive" : "finalreceive"] = receivestate;
}
export const MSG_crossServerHegemony_rankReward = Object.assign(
	keeping((reply: Reply<"5211">) => reply, takeClaim),
	{
		clientInfo: claim,
		send(rewardtype: number, callback: ReplyCallback<"5211">, errCallback?: ErrorCallback): void {
			send(MSG_ID_CROSSSERVERHEGEMONY_RANKREWARD, { rewardtype }, callback, errCallback);
			claim.rewardType = rewardtype;
		},
	},
);

export const MSG_crossServerHegemony_exchangeReward = message(MSG_ID_CROSSSERVERHEGEMONY_EXCHANGEREWARD, [
	"exchangeid",
]);
