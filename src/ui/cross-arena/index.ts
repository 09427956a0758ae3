/*
 * Registers the arena's screens under their layer ids, so importing this module is enough to make
 * them known. The pop-ups come along through a bare import, which is there for its side effect
 * alone.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { SET_FORMATION } from "#model/cross-arena/formations";
import { TankManager } from "#model/tank/tank-manager";
import { defineScreen } from "#ui/framework/screens";
import { ChallengeKingLayer } from "./challenge-king-layer";
import { CrossServerArenaLayer } from "./cross-server-arena-layer";
import { CSAShopLayer } from "./csa-shop-layer";
import { ChallengeKingFormationLayer } from "./older/challenge-king-formation-layer";
import { setFormation } from "./older/set-formation";
import "./popups";
import { TopChooseCamp } from "./top-choose-camp";

defineScreen(LAYER_ID.CROSSSERVERARENA, CrossServerArenaLayer);
defineScreen(LAYER_ID.CROSSSERVER_CHOOSECAMP, TopChooseCamp);
defineScreen(LAYER_ID.CROSSSERVER_GUANWEI, ChallengeKingLayer, { retained: true });
defineScreen(LAYER_ID.CROSSSERVER_SHOP, CSAShopLayer);
defineScreen(LAYER_ID.CROSSSERVERFORMATION, ChallengeKingFormationLayer, {
	retained: true,
	samples: {
		// Puts the first hero of camp 1 on site 2 through the same request as a real placement;
		// without such a hero it does nothing.
		placed() {
			const tankeSeqId = TankManager.getHeroListByCamp(1)[0]?.id;
			if (tankeSeqId) setFormation({ type: SET_FORMATION.JOIN, tankeSeqId, site: 2, camp: 1 });
		},
	},
});
