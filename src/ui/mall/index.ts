/*
 * Registers two of the mall's pages and the mall screen itself, all as an effect of being
 * imported.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { definePage } from "#ui/framework/pages";
import { defineScreen } from "#ui/framework/screens";
import { mallArgs, SHOP_PAGE } from "./args";
import { GiftBagMainLayer } from "./gift-bag-main-layer";
import { MallMainLayer } from "./mall-main-layer";
import { PropsMainLayer } from "./props-main-layer";
import "./popups";

definePage("mall", SHOP_PAGE.PROPS, PropsMainLayer);
definePage("mall", SHOP_PAGE.GIFTBAG, GiftBagMainLayer);

/**
 * Gives back a function, so the shared page is changed when a sample is run and not while the
 * screen is being defined.
 */
const at = (page: number) => (): void => {
	mallArgs.CUR_MENU = page;
};
defineScreen(LAYER_ID.MALL, MallMainLayer, {
	retained: true,
	sample: at(SHOP_PAGE.ZHAOXIAN),
	samples: { goods: at(SHOP_PAGE.PROPS), gifts: at(SHOP_PAGE.GIFTBAG) },
});
