/*
 * Importing this module registers the shop screens and the exchange dialog with the UI framework,
 * by side effect. The declaration merge gives TopLayer the types of the dialog's show and remove
 * methods, derived from the same object that definePairs() receives.
 */
import { LAYER_ID } from "#cfg/layer-id";
import type { CountedGood } from "#model/shops/buy-count";
import { ShopManager } from "#model/shops/shop-manager";
import { defineExhibit } from "#ui/framework/exhibit";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { ArmyGroupShopBuyProps } from "./army-group-shop-buy-props";
import { MysteryShop } from "./mystery-shop";
import { VipShopMainLayer } from "./vip-shop-main-layer";

defineScreen(LAYER_ID.SHENJIANGSHOP, MysteryShop);
defineScreen(LAYER_ID.VIPSHOP, VipShopMainLayer);

const shops = {
	armyGroupShopBuyProps: pair("showArmyGroupShopBuyProps", "removeArmyGroupShopBuyProps", ArmyGroupShopBuyProps, {
		retained: true,
		// Arguments for a trial opening: arena good 1 with 5 purchases left, and an owner that
		// ignores the reply.
		sample: () => [
			{ ...ShopManager.getGood(ShopManager.SHOP_TYPE.ARENA, 1), leftTime: 5 } as CountedGood,
			{ OnMsg() {} },
		],
	}),
};
definePairs(shops);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof shops> {}
}

defineExhibit({
	name: "SHENJIANGSHOP:awakening",
	open() {
		SceneManager.showLayer(LAYER_ID.SHENJIANGSHOP);
		// The screen must be shown first, because the current layer is then cast to MysteryShop.
		// This call replaces the shop that entering the screen loads by default.
		(SceneManager.getCurLayer() as MysteryShop).reloadShop(MysteryShop.TYPE.JUE_XING);
	},
	close: () => SceneManager.showLayer(SceneManager._preLayerId),
});
