/** The way into the guild war, from the hall, the home screen and the jump table: it opens where the war stands. */
import { LAYER_ID } from "#cfg/layer-id";
import type { response6931 } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { DataManager } from "#model/data-manager";
import { MSG_RESULT_ARMYGROUP } from "#model/guild/kinds";
import { JTZ_STATE } from "#model/guild-war/kinds";
import { MSG_ArmyGroup_Fight_Get_Rentlist, MSG_Get_ArmyGroup_Fight_State } from "#msg/guild-war";
import { NET } from "#net/net";
import { ENTER_TYPE, guildBattleArgs } from "#ui/guild-war/args";
import { onGuildReply } from "#utils/guild-replies";
import { onReply } from "#utils/replies";
import { SceneManager } from "./scene-manager";

/** The line-up names its heroes from the rent list, so that is fetched first when none is held. */
export function showWarLineup(shown?: () => void): void {
	const show = (): void => {
		SceneManager.showLayer(LAYER_ID.ARMYGROUPFIGHTADJUSTLINEUP);
		shown?.();
	};
	if (MSG_ArmyGroup_Fight_Get_Rentlist.serverInfo.ownTankList) return show();
	const onList = onGuildReply<"6935">((reply) => {
		MSG_ArmyGroup_Fight_Get_Rentlist.recv(reply);
		show();
	});
	NET.asQuestion(() => MSG_ArmyGroup_Fight_Get_Rentlist.send(onList));
}

function showState({ whichState, battlePassSecond = 0 }: Partial<response6931>): void {
	switch (whichState) {
		case JTZ_STATE.LINEUP:
			return showWarLineup();
		case JTZ_STATE.FIGHT:
			guildBattleArgs.TYPE = ENTER_TYPE.MAIN;
			guildBattleArgs.PAST_TIME = battlePassSecond;
			return SceneManager.showLayer(LAYER_ID.ARMYGROUPFIGHT_BATTLE);
		case JTZ_STATE.CANT:
		case JTZ_STATE.REGISTER:
			return SceneManager.showLayer(LAYER_ID.ARMYGROUPFIGHT);
	}
}

/** A jump leads here without a guild too, and who had none was not removed from one. */
export function showWar(): void {
	const onState = DataManager.roleBaseInfo.guid
		? onGuildReply<"6931">(showState)
		: onReply<"6931">(showState, { [MSG_RESULT_ARMYGROUP.NO_GUILD]: STRID.MYJT });
	NET.asQuestion(() => MSG_Get_ArmyGroup_Fight_State.send(onState));
}
