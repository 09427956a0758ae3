/** The cross-server hegemony. Screens draw from three records, which later replies patch: contest, heats and finals. */
import type { Replies, Requests } from "#cfg/messages.gen";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { STAGE_TYPE } from "#model/hegemony/kinds";
import { perAccount } from "#model/per-account";
import { type ErrorCallback, type MsgId, NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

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
type Callbacks<Id extends MsgId> = [callback: ReplyCallback<Id>, errCallback?: ErrorCallback];

/** Keeps a message's last reply, which is empty before the first. `patch` carries a reply into the records. */
function keeper<Id extends MsgId>(patch?: (reply: Reply<Id>) => void) {
	const heard = perAccount(() => ({ reply: {} as Reply<Id> }));
	return {
		get serverInfo(): Reply<Id> {
			return heard().reply;
		},
		recv(reply: Reply<Id>): void {
			heard().reply = reply;
			patch?.(reply);
		},
	};
}

function request<Id extends MsgId>(id: Id, fields: Partial<Requests[Id]>, callbacks: Callbacks<Id>): void {
	NET.send({ ...sender(), ...fields } as Requests[Id], id, ...callbacks);
}

/** One whose request says only who asks. */
const message = <Id extends MsgId>(id: Id, patch?: (reply: Reply<Id>) => void) =>
	Object.assign(keeper<Id>(patch), { send: (...callbacks: Callbacks<Id>): void => request(id, {}, callbacks) });

/** Copies fields into a record, also those that the reply has left out. */
function copy<Fields extends object>(
	into: { serverInfo: Fields },
	reply: NoInfer<Fields>,
	...fields: (keyof Fields)[]
): void {
	for (const field of fields) into.serverInfo[field] = reply[field];
}

export const MSG_crossServerHegemony_info = message(MSG_ID_CROSSSERVERHEGEMONY_INFO);
export const MSG_crossServerHegemony_battleInfo = message(MSG_ID_CROSSSERVERHEGEMONY_BATTLEINFO);
export const MSG_crossServerHegemony_finalsBattleInfo = message(MSG_ID_CROSSSERVERHEGEMONY_FINALSBATTLEINFO);
export const MSG_crossServerHegemony_defenseReport = message(MSG_ID_CROSSSERVERHEGEMONY_DEFENSEREPORT);

const [contest, heats] = [MSG_crossServerHegemony_info, MSG_crossServerHegemony_battleInfo];
const SCOUTED = ["isview", "battlesite", "enemyfight", "enemyrank", "enemylevel", "enemyquality"] as const;
const takeMorale = (reply: Reply<"5208">): void => copy(contest, reply, "tankmorales", "nowfight");

export const MSG_crossServerHegemony_apply = message(MSG_ID_CROSSSERVERHEGEMONY_APPLY, (reply) =>
	copy(contest, reply, "state", "issignup", "joinnum", "joinfight"),
);

// ---- the lineup

export const MSG_crossServerHegemony_drink = message(MSG_ID_CROSSSERVERHEGEMONY_DRINK, (reply) =>
	copy(contest, reply, "banquetcount", "tankmorales", "nowfight", "buffstr"),
);
export const MSG_crossServerHegemony_inspire = message(MSG_ID_CROSSSERVERHEGEMONY_INSPIRE, takeMorale);
export const MSG_crossServerHegemony_changeHero = Object.assign(keeper<"5208">(takeMorale), {
	send: (tankSeqId: string, site: number, ...callbacks: Callbacks<"5208">): void =>
		request(MSG_ID_CROSSSERVERHEGEMONY_CHANGEHERO, { tankSeqId, site }, callbacks),
});

// ---- the rival

export const MSG_crossServerHegemony_refreshRival = message(MSG_ID_CROSSSERVERHEGEMONY_REFRESHRIVAL, (reply) =>
	copy(heats, reply, "isrefresh", "enemyserverid", "enemyname", ...SCOUTED),
);
export const MSG_crossServerHegemony_detectRival = message(MSG_ID_CROSSSERVERHEGEMONY_DETECTRIVAL, (reply) =>
	copy(heats, reply, ...SCOUTED),
);
export const MSG_crossServerHegemony_challengeRival = message(MSG_ID_CROSSSERVERHEGEMONY_CHALLENGERIVAL, (reply) => {
	const { battleOrderTower: report, battleresult: result = 0, battlereward: reward = "" } = reply;
	copy(heats, reply, "isrefresh");
	takeMorale(reply);
	if (report) keepFight({ type: BATTLE_TYPE.CROSSSERVERHEGEMONY, report, info: { result, reward } });
});

// ---- ranks, rewards and the shop

const rankList = <Id extends "5209" | "5215">(id: Id) =>
	Object.assign(keeper<Id>(), {
		send: (startRank: number, endRank: number, ...callbacks: Callbacks<Id>): void =>
			request(id, { startRank, endRank } as Partial<Requests[Id]>, callbacks),
	});
export const MSG_crossServerHegemony_heatsRankList = rankList(MSG_ID_CROSSSERVERHEGEMONY_HEATSRANKLIST);
export const MSG_crossServerHegemony_finalsRankList = rankList(MSG_ID_CROSSSERVERHEGEMONY_FINALSRANKLIST);

/** The reply does not say which of the two rewards it is about. */
const claim = { rewardType: 0 };
function takeClaim({ receivestate = 0 }: Reply<"5211">): void {
	contest.serverInfo[claim.rewardType === STAGE_TYPE.HEATS ? "prepreceive" : "finalreceive"] = receivestate;
}
export const MSG_crossServerHegemony_rankReward = Object.assign(keeper<"5211">(takeClaim), {
	clientInfo: claim,
	send(rewardtype: number, ...callbacks: Callbacks<"5211">): void {
		request(MSG_ID_CROSSSERVERHEGEMONY_RANKREWARD, { rewardtype }, callbacks);
		claim.rewardType = rewardtype;
	},
});

export const MSG_crossServerHegemony_exchangeReward = Object.assign(keeper<"5212">(), {
	send: (exchangeid: number, ...callbacks: Callbacks<"5212">): void =>
		request(MSG_ID_CROSSSERVERHEGEMONY_EXCHANGEREWARD, { exchangeid }, callbacks),
});
