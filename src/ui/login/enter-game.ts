import { director } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { ports } from "#model/ports";
import { MSG_google_pay } from "#msg/payment";
import { MSG_IOS_Recharge } from "#msg/recharge";
import { MSG_ID_USER_ROLE_INFO, MSG_user_roleInfo } from "#msg/role";
import { MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { AdventureArgs } from "#ui/idle/args";

/** Fetches the whole player record and goes into the game. `entered` runs once the game scene is there. */
export function enterGame(entered: () => void = () => {}): void {
	const { scene } = director;
	const heard: ReplyCallback<"1101"> = (reply, stateCode) => {
		// An earlier reply has led into the game, or the player has gone to log in as somebody else.
		if (director.scene !== scene) return;
		if (stateCode !== MSG_STATE_OK || !reply) return UI_Tools.showErrorInfo(MSG_ID_USER_ROLE_INFO, stateCode);
		// What happened to the account while it was not here is no news.
		DataManager.roleBaseInfo.startFresh();
		ports.resetHomeVisit();
		MSG_user_roleInfo.recv(reply);
		const isSwitch = !AdventureArgs.g_FirstEnter;
		AdventureArgs.isArrival = true;
		SceneManager.showScene();
		// The first account of a run meets its guide after the report of its time away; later ones get no report.
		if (isSwitch) GuideManager.checkPlayGuide();
		// Paid for, but the server has not heard of it yet.
		MSG_google_pay.sendKept();
		MSG_IOS_Recharge.sendWaiting();
		entered();
	};
	NET.asQuestion(() => MSG_user_roleInfo.send(MSG_user_roleInfo.FLAG.ALL, heard));
}
