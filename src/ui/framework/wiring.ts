/** Connects the layers below with what the player sees: their calls upwards, and the news of the player record. */
import { director, listen } from "#kit";
import { pending } from "#model/pending";
import { ports } from "#model/ports";
import { LEVEL_RISEN } from "#model/record/role-news";
import { chatScreens } from "#msg/chat";
import { PURCHASE_TAKEN } from "#msg/payment";
import { SceneManager } from "./scene-manager";
import type { TopLayer } from "./top-layer";
import { UI_Tools } from "./ui-tools";

/** After a reply that raised the level, the numbers on the screen change first. */
const BEFORE_LEVEL_UP = 0.2;

export function connect(host: TopLayer): void {
	ports.showTips = UI_Tools.showTips;
	ports.showConnecting = () => host.showConnecting();
	ports.removeConnecting = () => host.removeConnecting();
	chatScreens.isFight = () => SceneManager.isFight;
	ports.showLayer = (id) => SceneManager.showLayer(id);
	listen(host, PURCHASE_TAKEN, () => host.checkRecharge());
	listen(host, LEVEL_RISEN, () =>
		director.scene?.scheduleOnce(() => {
			// The report of the time away opens it itself when it closes.
			if (SceneManager.isGame && !host.isShowGameReport) pending("TopLayer.showLevelUpLayer", undefined);
		}, BEFORE_LEVEL_UP),
	);
}
