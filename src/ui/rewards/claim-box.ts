/** How each kind of reward chest is claimed. The reply goes to the screen that offered the chest. */
import { LAYER_ID } from "#cfg/layer-id";
import type { Node } from "#kit";
import { MSG_ZhaoCaiEWai_Award } from "#msg/activity-claims";
import { MSG_ArmyGroup_ReceiveFete } from "#msg/guild";
import { MSG_level_city_reward } from "#msg/idle";
import { MSG_tactical_reward } from "#msg/tactics";
import { MSG_Get_jifen_reward } from "#msg/tasks";
import type { ReplyCallback } from "#net/net";
import { BOX_TYPE } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { orElse } from "#utils/replies";

/** What the screens call their handler of replies. */
type Handler = "OnMsg" | "messageCallback";
type Listener = Node & Partial<Record<Handler, ReplyCallback>>;

/** Even a screen that has ended meanwhile sees to the record and the reward. */
const toScreen =
	(screen: Listener | null | undefined, handler: Handler): ReplyCallback =>
	(...reply) =>
		screen?.[handler]?.(...reply);

/** Sends the claim. Says whether the pop-up stays until its screen closes it; `failed` is called only then. */
export function claimBox(type: number, id: number, failed: () => void): boolean {
	const current = toScreen(SceneManager.getCurLayer(), "messageCallback");
	switch (type) {
		case BOX_TYPE.ARMYGROUP_SKY: {
			const hall = toScreen(SceneManager.getLayer(LAYER_ID.ARMYGROUP_EXPLORATION), "OnMsg");
			MSG_ArmyGroup_ReceiveFete.clientInfo.heavenRewardId = id;
			MSG_ArmyGroup_ReceiveFete.send(...orElse(hall, failed));
			return true;
		}
		case BOX_TYPE.JIFENTASK_BOX:
			MSG_Get_jifen_reward.clientInfo.taskid = id;
			// The page sees to the record even when it has been closed meanwhile.
			MSG_Get_jifen_reward.send(taskPage()?.messageCallback ?? current);
			return false;
		case BOX_TYPE.ZHAOCAI_BOX:
			MSG_ZhaoCaiEWai_Award.send(id, current);
			return false;
		case BOX_TYPE.DUP_CHALLENGE_BOX:
			MSG_level_city_reward.send(toScreen(SceneManager.getLayer(LAYER_ID.FUBEN), "OnMsg"));
			return false;
		case BOX_TYPE.MAGIC_INLAY_BOX:
			MSG_tactical_reward.send(id, current);
			return false;
		default:
			return true;
	}
}

/** The daily tasks are a page, of a pop-up or of a screen. */
function taskPage(): Listener | undefined {
	const holder: (Node & { taskUI?: Listener }) | undefined =
		SceneManager.getTopLayer().taskMainLayer ?? SceneManager.getCurLayer();
	return holder?.taskUI;
}
