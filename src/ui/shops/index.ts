import { LAYER_ID } from "#cfg/layer-id";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { MysteryShop } from "./mystery-shop";
import { VipShopMainLayer } from "./vip-shop-main-layer";

defineScreen(LAYER_ID.SHENJIANGSHOP, MysteryShop);
defineScreen(LAYER_ID.VIPSHOP, VipShopMainLayer);

defineExhibit({
	name: "SHENJIANGSHOP:awakening",
	open() {
		SceneManager.showLayer(LAYER_ID.SHENJIANGSHOP);
		(SceneManager.getCurLayer() as MysteryShop).reloadShop(MysteryShop.TYPE.JUE_XING);
	},
	close: () => SceneManager.showLayer(SceneManager._preLayerId),
});
