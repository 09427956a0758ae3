/** The territory contest. Only the fights keep their replies; the screens read the others themselves. */
import type { response4103, response4104 } from "#cfg/messages.gen";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_TYPE } from "#model/battle/kinds";
import type { ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

/**
 * Ids and senders of the contest. What a request needs, such as `territoryindex`, is named where
 * its sender is made. The two attacks share one `recv`, which passes their report on to
 * `keepFight`; nothing is stored here.
 */
export const MSG_ID_EARTHFIGHT_INFO = "4101";
export const MSG_ID_EARTHFIGHT_GETEARTHINFO = "4102";
export const MSG_ID_EARTHFIGHT_FIGHT_ROB = "4103";
export const MSG_ID_EARTHFIGHT_FIGHT_PLAYER = "4104";
export const MSG_ID_EARTHFIGHT_REVREWARD = "4105";
export const MSG_ID_EARTHFIGHT_FIGHTRECORD = "4106";
export const MSG_ID_EARTHFIGHT_GETRECORD = "4107";
export const MSG_ID_EARTHFIGHT_REFRESH = "4108";

export const MSG_RESULT_EARTHFIGHT = { NO_FIGHTS_LEFT: 76, TOO_EARLY: 77 } as const;

/**
 * Both replies carry their report in `battleOrderTower`. The whole reply goes along as `info`, so
 * whoever shows the fight can read its other fields without a second copy of them here.
 */
const recv = (reply: response4103 | response4104): void =>
	keepFight({ type: BATTLE_TYPE.EARTH, report: reply.battleOrderTower, info: reply });

export const MSG_earthFight_info = { send: request(MSG_ID_EARTHFIGHT_INFO) };
export const MSG_earthFight_refresh = { send: request(MSG_ID_EARTHFIGHT_REFRESH) };
export const MSG_earthFight_getEarthInfo = { send: request(MSG_ID_EARTHFIGHT_GETEARTHINFO, "territoryindex") };
/** Against a garrison. */
export const MSG_earthFight_FightRob = { send: request(MSG_ID_EARTHFIGHT_FIGHT_ROB, "territoryindex"), recv };
export const MSG_earthFight_fightPlayer = { send: request(MSG_ID_EARTHFIGHT_FIGHT_PLAYER, "territoryindex"), recv };
export const MSG_earthFight_revReward = { send: request(MSG_ID_EARTHFIGHT_REVREWARD, "territoryindex") };
/** Who has robbed the player. */
export const MSG_earthFight_fightRecord = { send: request(MSG_ID_EARTHFIGHT_FIGHTRECORD) };

/** Claims what the first of them has left. */
export const MSG_earthFight_getRecord = {
	// The sequence id is fixed and is a string. Callers pass only a callback; claiming any other
	// record would need a parameter here.
	send: (callback?: ReplyCallback<"4107">): void => send(MSG_ID_EARTHFIGHT_GETRECORD, { robseqid: "1" }, callback),
};
