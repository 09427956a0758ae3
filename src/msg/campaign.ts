/** The road's cities: which one the player patrols, its boss, and the sweep. */
import type { response4007, response4011 } from "#cfg/messages.gen";
import { int, type RowId } from "#cfg/table";
import { keepFight } from "#model/battle/keep-fight";
import { BATTLE_RESULT, BATTLE_TYPE, type BattleType } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager } from "#model/function-open-manager";
import { UmengTools } from "#model/host/umeng-tools";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { type Own, request, send } from "./player-request";
import { MSG_resume } from "./resume";

export const MSG_ID_LEVEL_ENTERCITY = "4001";
export const MSG_ID_LEVEL_CHANGE_CITY = "4006";
export const MSG_ID_FIGHT = "4007";
export const MSG_ID_SWEEP = "4011";

export const MSG_RESULT_CAMPAIGN = {
	SWEEP_LOCKED: 80,
	/** The pause after the last fight is not over. */
	TOO_EARLY: 81,
	BOSS_BEATEN: 120,
} as const;

/** The city is set in `clientInfo` before `send`; the player record tells the outcome. */
function citySwitch<Id extends typeof MSG_ID_LEVEL_ENTERCITY | typeof MSG_ID_LEVEL_CHANGE_CITY>(id: Id) {
	const clientInfo = { cityid: 0 as RowId };
	return {
		clientInfo,
		send(callback?: ReplyCallback<Id>, errCallback?: ErrorCallback): void {
			send(id, { cityid: int(clientInfo.cityid) } as Own<Id>, callback, errCallback);
		},
	};
}
/** To a city for the first time. */
export const MSG_level_enterCity = citySwitch(MSG_ID_LEVEL_ENTERCITY);
export const MSG_level_change_city = citySwitch(MSG_ID_LEVEL_CHANGE_CITY);

/** Keeps the fight, and the pause that follows it for the pop-up host to count down. */
function keepWithPause(type: BattleType, reply: response4007 | response4011): void {
	const { battleOrderTower, battletype = 0, battlecdtime = 0 } = reply;
	Object.assign(MSG_resume.serverInfo, { battletype, battlecdtime });
	keepFight({ type, report: battleOrderTower, info: reply });
}

/** How many players pass each city, and how many fail there how often. */
function countOutcome(city: string, won: boolean): void {
	const count = (label: string): void => UmengTools.sendMessageTimes("L_guanqia", label, city);
	if (!UmengTools.getLocalData(won ? "shengLi" : "shiBaiRenShu", city)) count(won ? "胜利" : "失败人数");
	if (!won) count("失败次数");
}

/** Challenges the boss of an idle city. */
export const MSG_fight = {
	clientInfo: { cityid: 0 },

	send(cityId: RowId, callback?: ReplyCallback<"4007">, errCallback?: ErrorCallback): void {
		MSG_fight.clientInfo = { cityid: int(cityId) };
		send(MSG_ID_FIGHT, MSG_fight.clientInfo, callback, errCallback);
	},
	recv(reply: response4007): void {
		keepWithPause(BATTLE_TYPE.NORMAL, reply);
		const city = DataManager.roleBaseInfo.getEventCityById(MSG_fight.clientInfo.cityid);
		if (city) countOutcome(city.baseInfo.cityname, reply.battleOrderTower?.result === BATTLE_RESULT.WON);
	},
	getDupIdx: FunctionOpenManager.getDupIdx,
};

export const MSG_Sweep = {
	send: request(MSG_ID_SWEEP),
	recv: (reply: response4011): void => keepWithPause(BATTLE_TYPE.SWEEP, reply),
};
