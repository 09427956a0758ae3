/** Where the older login screens end: in the game scene, or in the opening story of somebody new. */
import { LAYER_ID } from "#cfg/layer-id";
import { isPlayGuide } from "#model/debug-build";
import { pending } from "#model/pending";
import { MSG_user_roleInfo } from "#msg/role";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { NetManager } from "#net/net-manager";
import { SceneManager } from "#ui/framework/scene-manager";

const NOBODY = -1;
const { ALL } = MSG_user_roleInfo.FLAG;

/** Fetches the whole player record. `flag` says which screen means to take it, and nobody else does. */
export function fetchRole(flag: number, taken: () => void): void {
	NetManager.FLAG = flag;
	const heard: ReplyCallback<"1101"> = (reply, stateCode) => {
		if (stateCode !== MSG_STATE_OK || NetManager.FLAG !== flag) return;
		MSG_user_roleInfo.recv(reply);
		NetManager.FLAG = NOBODY;
		taken();
	};
	MSG_user_roleInfo.send(ALL, heard);
}

export function enterWithRole(): void {
	fetchRole(LAYER_ID.MAIN, () => {
		SceneManager.getTopLayer().removeLoginMenuLayer();
		SceneManager.showScene();
	});
}

/** A scripted fight from the story's first chapters. */
export const playScriptBattle = (stage: number): void =>
	pending(`the screen BATTLE, for scripted fight ${stage}`, undefined);

/** `leave` takes the screen that asks away. */
export function enterWithoutRole(leave: () => void): void {
	if (isPlayGuide()) {
		pending("CGLayer.play", undefined);
		return playScriptBattle(1);
	}
	SceneManager.getTopLayer().showLoginRoleLayer();
	leave();
}
