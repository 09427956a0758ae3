import { director, type Scene } from "#kit";
import { MSG_user_roleInfo } from "#msg/role";
import type { ReplyCallback } from "#net/net";
import { TopLayer } from "./top-layer";

const TOP = 1000;

/** Which scene runs, and the pop-up host that goes along. */
export const SceneManager = {
	topLayer: null as TopLayer | null,

	getTopLayer(): TopLayer {
		SceneManager.topLayer ??= new TopLayer();
		return SceneManager.topLayer;
	},

	runScene(scene: Scene): void {
		scene.addChild(SceneManager.getTopLayer(), TOP);
		director.run(scene);
	},

	/** Re-reads parts of the player record and loads them. */
	UpdateRoleBaseInfo(flag: string, callback?: ReplyCallback<"1101">): void {
		MSG_user_roleInfo.send(flag, (reply, code, id) => {
			if (reply) MSG_user_roleInfo.recv(reply);
			callback?.(reply, code, id);
		});
	},
};
