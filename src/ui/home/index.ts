/*
 * Registers the home screen, loads its popups and fills in two functions that the model calls, so
 * that the model need not import the screens.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { ports } from "#model/ports";
import { MSG_rewards_list } from "#msg/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { MainLayer } from "./main-layer";
import "./popups";

defineScreen(LAYER_ID.MAIN, MainLayer, { retained: true });

ports.resetHomeVisit = () => {
	const home = SceneManager.layers[LAYER_ID.MAIN];
	// Makes the next entry ask about the events even if the last question was moments ago.
	if (home instanceof MainLayer) home.isFirstOpen = true;
	MSG_rewards_list.recv(undefined);
};
PayGuideManager.showPayGuideLayer = (id, type) => SceneManager.getTopLayer().showTopPayGuideLayer(id, type);
