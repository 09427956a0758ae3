/** Where the older login screens end: in the game scene, or in the prologue of somebody new. */
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { CGLayer } from "#fight/older/cg-layer";
import { playScriptBattle } from "#fight/older/open-battle";
import { storage } from "#kit";
import { isPlayGuide } from "#model/debug-build";
import { MSG_user_roleInfo } from "#msg/role";
import { MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";
import { NetManager } from "#net/net-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

const NOBODY = -1;
/** Marks a role-info reply that the prologue waits for. */
const FOR_THE_STORY = 55;
const { ALL } = MSG_user_roleInfo.FLAG;

const tellFailure = (): void => UI_Tools.showTips(STRID.WLCW);

/** Fetches the whole player record. `flag` says which screen means to take it, and nobody else does. */
function fetchRole(flag: number, taken: () => void): void {
	NetManager.FLAG = flag;
	const heard: ReplyCallback<"1101"> = (reply, stateCode) => {
		if (NetManager.FLAG !== flag) return;
		NetManager.FLAG = NOBODY;
		if (stateCode !== MSG_STATE_OK) return tellFailure();
		MSG_user_roleInfo.recv(reply);
		taken();
	};
	NET.asQuestion(() => MSG_user_roleInfo.send(ALL, heard));
}

export function enterWithRole(): void {
	fetchRole(LAYER_ID.MAIN, () => {
		SceneManager.getTopLayer().removeLoginMenuLayer();
		SceneManager.showScene();
	});
}

/** The prologue's second battle comes first. Who cannot see it still has his role. */
export function enterWithNewRole(): void {
	if (!isPlayGuide()) return enterWithRole();
	const goWithout = (): void => {
		SceneManager.showScene();
		tellFailure();
	};
	fetchRole(FOR_THE_STORY, () => playScriptBattle(2, goWithout));
}

/** `leave` takes the screen that asks away. */
export function enterWithoutRole(leave: () => void): void {
	if (isPlayGuide()) return CGLayer.play(0, beginPrologue);
	SceneManager.getTopLayer().showLoginRoleLayer();
	leave();
}

function beginPrologue(card: CGLayer): void {
	storage.set("L_zc_jiaobena", "true");
	playScriptBattle(1, () => {
		card.remove();
		tellFailure();
	});
}
