/** The world boss. The rebels send 1501, 1502 and 1505 too, and read other fields of their replies. */
import type { response1502 } from "#cfg/messages.gen";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_RESULT, BATTLE_TYPE } from "#model/battle/kinds";
import { request } from "./player-request";

export const MSG_ID_BOSS_INFO = "1501";
export const MSG_ID_BOSS_FIGHT = "1502";
export const MSG_ID_BOSS_RANK = "1505";
export const MSG_ID_BOSS_BUFF = "1507";

export const MSG_RESULT_BOSS = {
	ERROR: 0,
	OK: 1,
	GOLDNOTENOUGH: 2,
	DIAMONDNOTENOUGH: 5,
	HAVEKILLED: 21,
	LEVELLIMIT: 80,
	LENGTHTIMES: 82,
} as const;

export const MSG_boss_info = { send: request(MSG_ID_BOSS_INFO) };
export const MSG_boss_buff = { send: request(MSG_ID_BOSS_BUFF) };
export const MSG_boss_rank = { send: request(MSG_ID_BOSS_RANK) };

export const MSG_boss_fight = {
	/** A fight counts by its damage: it is won, whatever its report says. */
	serverInfo: { result: BATTLE_RESULT.WON, damage: 0, rewardcoin: 0, isKill: 0 },

	send: request(MSG_ID_BOSS_FIGHT),
	recv({ BattleOrder, damage = 0, rewardcoin = 0, iskill = 0 }: response1502): void {
		const info = Object.assign(MSG_boss_fight.serverInfo, { damage, rewardcoin, isKill: iskill });
		keepFight({ type: BATTLE_TYPE.BOSSBATTLE, report: BattleOrder, info });
	},
};
