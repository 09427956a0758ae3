import { LAYER_ID } from "#cfg/layer-id";
import { defineScreen } from "#ui/framework/screens";
import { BTN_TYPE, reputationShopArgs } from "./args";
import { ReputationShopLayer } from "./reputation-shop-layer";

const at = (tab: number) => (): void => {
	reputationShopArgs.CUR_MENU = tab;
};
defineScreen(LAYER_ID.REPUTATIONSHOP, ReputationShopLayer, {
	sample: at(BTN_TYPE.SHOP),
	samples: { rewards: at(BTN_TYPE.REWARD) },
});
