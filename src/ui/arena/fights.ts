/** One fight of the arena, from the request to its replay. */

import { makeStr, STRID } from "#cfg/texts";
import { announce } from "#kit";
import type { ArenaRole } from "#model/arena/ladder";
import { UmengTools } from "#model/host/umeng-tools";
import { MSG_arena_fight, MSG_RESULT_ARENA } from "#msg/arena";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import { LADDER_MOVED } from "#ui/widgets/ladder";
import { onReply } from "#utils/replies";

const onFought = onReply<"1402">(
	(reply) => {
		const result = MSG_arena_fight.recv(reply);
		// No `updateType`, or a zero, means that there is nothing to refresh.
		const refresh = result.updateType ? [result.updateType] : [];
		// A raid has no replay to wait for, so its refresh is handed over at once; a single fight
		// passes it on to `beginFight`.
		if (MSG_arena_fight.clientInfo.isRaids) afterRefresh(refresh);
		else beginFight({ refresh });
		UmengTools.sendMessageTimes("F_function", "type", "1_竞技场挑战次数");
	},
	{ [MSG_RESULT_ARENA.AT_LIMIT]: makeStr(STRID.YDSX, STRID.JINGJICHANG), [MSG_RESULT_ARENA.PAYING_OUT]: STRID.JJCJLF },
	() => announce(LADDER_MOVED),
);

/** Serves the raids of the fight-five pop-up, too. */
export const onFightReply: ReplyCallback<"1402"> = (reply, stateCode, msgId) => {
	// Goes first, because it stores the result that the next line reads from `serverInfo`.
	onFought(reply, stateCode, msgId);
	// Any state but OK becomes null, which ends the run of raids. Without that pop-up nothing is
	// pushed.
	SceneManager.getTopLayer().fightFiveLayer?.pushData(stateCode === MSG_STATE_OK ? MSG_arena_fight.serverInfo : null);
};

export function challenge({ index }: ArenaRole): void {
	// `send` takes no opponent, so his index must be set on the shared message beforehand.
	MSG_arena_fight.clientInfo.index = index;
	MSG_arena_fight.send(false, onFightReply);
}
