/*
 * Registers the recruiting page of the mall, the camp's screen and an exhibit, all as a side
 * effect of being imported. The bare import of the pop-ups belongs to this: that module registers
 * its own pairs while it loads, and no name is taken from it.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { defineExhibit } from "#ui/framework/exhibit";
import { definePage } from "#ui/framework/pages";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { SHOP_PAGE } from "#ui/mall/args";
import { HuoQuJiangLingLayer } from "./huo-qu-jiang-ling-layer";
import { ZhaoXianMainLayer } from "./zhao-xian-main-layer";
import { ZhenYingJiangXingLayer } from "./zhen-ying-jiang-xing-layer";
import "./popups";

definePage("mall", SHOP_PAGE.ZHAOXIAN, ZhaoXianMainLayer);
defineScreen(LAYER_ID.ZHAOXIAN_JIANGXING, ZhenYingJiangXingLayer);

// Its labels stay as the layout has them: nobody fills them.
defineExhibit({
	name: "HuoQuJiangLingLayer",
	open: () => SceneManager.getTopLayer().addChild(new HuoQuJiangLingLayer()).openLayer(),
	close: () => SceneManager.getTopLayer().removeAllLayers(),
});
