/** From the reply to a boss challenge or a sweep to its replay. The pop-up that asked may be gone by then. */
import { ROLE_FLAG } from "#cfg/role-flag";
import type { RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getTypeListByStr } from "#model/items";
import { MSG_fight, MSG_RESULT_CAMPAIGN, MSG_Sweep } from "#msg/campaign";
import { beginFight } from "#ui/framework/begin-fight";
import { AdventureArgs } from "#ui/idle/args";
import { onReply } from "#utils/replies";

/** `flags`: what has changed beside the reward. */
function replay(reward = "", flags = ""): void {
	AdventureArgs.g_EnterFight = true;
	beginFight({ refresh: DataManager.updateInfoByList(getTypeListByStr(reward), flags) });
}

export function challengeBoss(cityId: RowId): void {
	const fought = onReply<"4007">(
		(reply) => {
			MSG_fight.recv(reply);
			replay(reply.reward, String(ROLE_FLAG.EVENTCITY));
		},
		{ [MSG_RESULT_CAMPAIGN.BOSS_BEATEN]: STRID.FBYTG, [MSG_RESULT_CAMPAIGN.TOO_EARLY]: STRID.TZLQWD },
	);
	MSG_fight.send(cityId, fought);
}

export function sweep(): void {
	const locked = FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.SWEEP).desc;
	const swept = onReply<"4011">(
		(reply) => {
			MSG_Sweep.recv(reply);
			replay(reply.reward);
		},
		{ [MSG_RESULT_CAMPAIGN.SWEEP_LOCKED]: locked, [MSG_RESULT_CAMPAIGN.TOO_EARLY]: STRID.TZSJBZ },
	);
	MSG_Sweep.send(swept);
}
