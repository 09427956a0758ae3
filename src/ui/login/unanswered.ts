import { STRID } from "#cfg/texts";
import { director } from "#kit";
import type { MsgId, ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";

/** Seconds; the request layer itself tells of a server that lets the player wait for longer. */
const LONGEST = 9;

/**
 * Hears a reply, and tells the player when there will be none: the request layer says nothing of a server that nobody
 * reaches. The busy overlay is gone then, and no reply has come.
 */
export function orTell<Id extends MsgId>(heard: ReplyCallback<Id>): ReplyCallback<Id> {
	const { scene } = director;
	const look = (): void => {
		if (SceneManager.getTopLayer().connectingLayer.parent) return;
		scene?.unschedule(look);
		UI_Tools.showTips(STRID.WLCW);
	};
	scene?.schedule(look, 1, LONGEST);
	return (...reply) => {
		scene?.unschedule(look);
		heard(...reply);
	};
}
