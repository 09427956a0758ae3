/** No screen of the game leads to the manors. */
import { LAYER_ID } from "#cfg/layer-id";
import { getThingsByStr } from "#model/items";
import { MANORSTATUS, ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import { exhibitNode } from "#ui/framework/exhibit-node";
import { defineScreen } from "#ui/framework/screens";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { manorPatrolArgs } from "./args";
import { ChoosePatrolTankListLayer } from "./choose-patrol-tank-list-layer";
import { LingDiXunLuoMainLayer } from "./ling-di-xun-luo-main-layer";
import { LingDiXunLuoStartLayer } from "./ling-di-xun-luo-start-layer";
import { LingDiXunLuoTiaoZhanLayer } from "./ling-di-xun-luo-tiao-zhan-layer";
import { LingDiXunLuoVavuJiaWuJiangLayer } from "./ling-di-xun-luo-vavu-jia-wu-jiang-layer";
import { LingDiXunLuoZhongLayer } from "./ling-di-xun-luo-zhong-layer";
import { FriendsManorListLayer } from "./older/friends-manor-list-layer";
import { ManorStateIcon } from "./older/manor-state-icon";
import { XunLuoAwardListLayer } from "./xun-luo-award-list-layer";
import { XunluoTypeLayer } from "./xunluo-type-layer";

/**
 * Gives back a function, so nothing is written until a sample is run. It sets both shared values
 * that the screens read: the manor, and the first hero who can patrol. With nobody to send, the
 * optional access gives undefined and the hero's id becomes an empty text, so the sample still
 * runs.
 */
const at = (manorId: number) => (): void => {
	manorPatrolArgs.manorId = manorId;
	manorPatrolArgs.tankId = ManorPatrolManager.getCanPatrolTankList()[0]?.id ?? "";
};

// The map needs no manor chosen beforehand: it is the one that sets it, on a tap.
defineScreen(LAYER_ID.LINGDIXUNLUO, LingDiXunLuoMainLayer);
defineScreen(LAYER_ID.LINGDI_TIAOZHAN, LingDiXunLuoTiaoZhanLayer, { sample: at(4), samples: { taken: at(3) } });
defineScreen(LAYER_ID.LINGDI_TIANJIAWUJIANG, LingDiXunLuoVavuJiaWuJiangLayer, { sample: at(3) });
// The start screen looks its hero up while it is being built, so the sample has to fill
// manorPatrolArgs first.
defineScreen(LAYER_ID.LINGDI_KAISHIXUNLUO, LingDiXunLuoStartLayer, { sample: at(3) });
// A patrol under way and one that is over share this screen, just as the map leads to it from both
// states; hence two samples with different manors.
defineScreen(LAYER_ID.LINGDI_XUNLUOZHONG, LingDiXunLuoZhongLayer, { sample: at(2), samples: { over: at(1) } });

// The icon is a bare node without a screen around it, so it is given a status and put in the
// centre by hand.
exhibitNode("ManorStateIcon", () => {
	const badge = new ManorStateIcon();
	badge.setStatus(MANORSTATUS.CANGAIN);
	UI_Tools.setUICenter(badge);
	return badge;
});
// Of friends' manors nothing is known but how many there could be: the rows are numbered, and say no more.
exhibitNode("FriendsManorListLayer", () => new FriendsManorListLayer());

const nobody = (): void => {};

const manorPatrol = {
	choosePatrolTankListLayer: pair(
		"showChoosePatrolTankListLayer",
		"removeChoosePatrolTankListLayer",
		ChoosePatrolTankListLayer,
		{ sample: () => [] },
	),
	xunluoTypeLayer: pair("showXunluoTypeLayer", "", XunluoTypeLayer, { entry: "constructor", sample: () => [nobody] }),
	awardListLayer: pair("showXunLuoAwardListLayer", "removeXunLuoAwardListLayer", XunLuoAwardListLayer, {
		entry: "constructor",
		// These go to the constructor: the awards to list, then a callback that does nothing.
		sample: () => [getThingsByStr("6,0,9000;16,280011,6;4,70017,10;4,70018,3;16,280030,1;"), nobody],
	}),
};
// Runs on import. The start screen relies on it when it asks the top layer to show the choice of
// patrol ways.
definePairs(manorPatrol);

/**
 * Interface declarations merge, so this adds to the TopLayer methods that other modules declare in
 * the same way and replaces none of them.
 */
declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof manorPatrol> {}
}
