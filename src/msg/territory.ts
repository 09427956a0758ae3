/** The territory contest. Only the fights keep their replies; the screens read the others themselves. */
import type { response4103, response4104 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

export const MSG_ID_EARTHFIGHT_INFO = "4101";
export const MSG_ID_EARTHFIGHT_GETEARTHINFO = "4102";
export const MSG_ID_EARTHFIGHT_FIGHT_ROB = "4103";
export const MSG_ID_EARTHFIGHT_FIGHT_PLAYER = "4104";
export const MSG_ID_EARTHFIGHT_REVREWARD = "4105";
export const MSG_ID_EARTHFIGHT_FIGHTRECORD = "4106";
export const MSG_ID_EARTHFIGHT_GETRECORD = "4107";
export const MSG_ID_EARTHFIGHT_REFRESH = "4108";

export const MSG_RESULT_EARTHFIGHT = { NO_FIGHTS_LEFT: 76, TOO_EARLY: 77 } as const;

/** A message about all territories. */
const aboutAll = <Id extends "4101" | "4106" | "4108">(id: Id) => ({
	send: (callback?: ReplyCallback<Id>): void => NET.send(sender(), id, callback),
});

/** `index`: the territory's `cityindex`. */
const aboutOne = <Id extends "4102" | "4103" | "4104" | "4105">(id: Id) => ({
	send: (index: RowId, callback?: ReplyCallback<Id>): void =>
		NET.send({ ...sender(), territoryindex: int(index) }, id, callback),
});

const recv = (reply: response4103 | response4104): void =>
	keepFight({ type: BATTLE_TYPE.EARTH, report: reply.battleOrderTower, info: reply });

export const MSG_earthFight_info = aboutAll(MSG_ID_EARTHFIGHT_INFO);
export const MSG_earthFight_refresh = aboutAll(MSG_ID_EARTHFIGHT_REFRESH);
export const MSG_earthFight_getEarthInfo = aboutOne(MSG_ID_EARTHFIGHT_GETEARTHINFO);
/** Against a garrison. */
export const MSG_earthFight_FightRob = { ...aboutOne(MSG_ID_EARTHFIGHT_FIGHT_ROB), recv };
export const MSG_earthFight_fightPlayer = { ...aboutOne(MSG_ID_EARTHFIGHT_FIGHT_PLAYER), recv };
export const MSG_earthFight_revReward = aboutOne(MSG_ID_EARTHFIGHT_REVREWARD);
/** Who has robbed the player. */
export const MSG_earthFight_fightRecord = aboutAll(MSG_ID_EARTHFIGHT_FIGHTRECORD);

/** Claims what the first of them has left. */
export const MSG_earthFight_getRecord = {
	send: (callback?: ReplyCallback<"4107">): void =>
		NET.send({ ...sender(), robseqid: "1" }, MSG_ID_EARTHFIGHT_GETRECORD, callback),
};
