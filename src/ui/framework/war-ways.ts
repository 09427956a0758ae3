/** The way into the guild war, from the hall, the home screen and the jump table: it opens where the war stands. */
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { MSG_RESULT_ARMYGROUP } from "#model/guild/kinds";
import { JTZ_STATE } from "#model/guild-war/kinds";
import { MSG_ArmyGroup_Fight_Get_Rentlist, MSG_Get_ArmyGroup_Fight_State } from "#msg/guild-war";
import { NET } from "#net/net";
import { ENTER_TYPE, guildBattleArgs } from "#ui/guild-war/args";
import { onReply } from "#utils/replies";
import { SceneManager } from "./scene-manager";

const REFUSALS = { [MSG_RESULT_ARMYGROUP.NO_GUILD]: STRID.MYJT };

/** The line-up names its heroes from the rent list, so that is fetched first when none is held. */
export function showWarLineup(shown?: () => void): void {
	const show = (): void => {
		SceneManager.showLayer(LAYER_ID.ARMYGROUPFIGHTADJUSTLINEUP);
		shown?.();
	};
	if (MSG_ArmyGroup_Fight_Get_Rentlist.serverInfo.ownTankList) return show();
	const onList = onReply<"6935">((reply) => {
		MSG_ArmyGroup_Fight_Get_Rentlist.recv(reply);
		show();
	}, REFUSALS);
	NET.asQuestion(() => MSG_ArmyGroup_Fight_Get_Rentlist.send(onList));
}

const onState = onReply<"6931">(({ whichState, battlePassSecond = 0 }) => {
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
}, REFUSALS);

export const showWar = (): void => void NET.asQuestion(() => MSG_Get_ArmyGroup_Fight_State.send(onState));
