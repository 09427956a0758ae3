/** Connects the layers below with what the player sees: their calls upwards, and the news of the player record. */

import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { director, listen } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { LEVEL_RISEN } from "#model/record/role-news";
import { chatScreens } from "#msg/chat";
import { PURCHASE_TAKEN } from "#msg/payment";
import { NET } from "#net/net";
import { floating } from "#utils/floating";
import { Tips } from "#utils/tips";
import { catchUpAfterLosses } from "./catching-up";
import { followDays } from "./day-turn";
import type { SceneManager } from "./scene-manager";
import type { TopLayer } from "./top-layer";
import { followWindow } from "./window-shape";

/** After a reply that raised the level, the numbers on the screen change first. */
const BEFORE_LEVEL_UP = 0.2;

export function connect(manager: typeof SceneManager, host: TopLayer): void {
	ports.showTips = Tips.showTips;
	ports.showConnecting = () => host.showConnecting();
	ports.removeConnecting = () => host.removeConnecting();
	chatScreens.isFight = () => manager.isFight;
	const isPlaying = (): boolean => manager.isGame || manager.isFight;
	catchUpAfterLosses(host, isPlaying);
	ports.logInAnew = () => {
		if (!isPlaying()) return;
		// There is nobody left to ask for.
		DataManager.uid = "";
		manager.switchAccount();
		Tips.showTips(STRID.DLZTGQ);
	};
	followDays(host, isPlaying);
	// Meanwhile the player may have had another phone in hand. Under the overlay: the price that he sees may hold no more.
	// A failure isn't told, as he has asked for nothing.
	listen(host, "game_on_show", () => {
		if (isPlaying()) NET.inManner({ unheard: () => "" }, () => manager.UpdateRoleBaseInfo(String(ROLE_FLAG.ALL)));
	});
	followWindow(host, manager.fillWindow);
	ports.showLayer = (id) => manager.showLayer(id);
	ports.closePopUps = () => host.removeAllLayers();
	listen(host, PURCHASE_TAKEN, () => host.checkRecharge());
	const showRiseSoon = (): void =>
		director.scene?.scheduleOnce(() => {
			// What was won would cover what the level brings; and the news of an earlier one is read first.
			if (floating.left() > 0 || host.levelUp?.running) showRiseSoon();
			// The report of the time away opens it itself when it closes.
			else if (manager.isGame && !host.isShowGameReport) host.showsRise();
		}, BEFORE_LEVEL_UP);
	listen(host, LEVEL_RISEN, showRiseSoon);
}
