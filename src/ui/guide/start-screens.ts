/** Where guides begin. No screen keeps the page or the hero of an earlier visit. */
import { GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { SceneManager } from "#ui/framework/scene-manager";
import { lineupArgs, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";

interface Start {
	screen: LayerId;
	preset?: () => void;
}

const lineup = (pageId: number, heroIdx = 0): Start => ({
	screen: LAYER_ID.ZHENRONG,
	preset: () => Object.assign(lineupArgs, { pageId, heroIdx }),
});

const STARTS: Readonly<Record<string, Start>> = {
	[GUIDE_SCENE_NAME.TEAM_AWAKE_HERO]: lineup(TANKOPENWINDOW_ID.AWAKEN),
	[GUIDE_SCENE_NAME.TEAM_EQUIP_HERO]: lineup(TANKOPENWINDOW_ID.EQUIPMENT),
	[GUIDE_SCENE_NAME.TEAM_LEVELUP_TWO]: lineup(TANKOPENWINDOW_ID.LEVELUP, 1),
	[GUIDE_SCENE_NAME.MALL_ZHAOXIAN]: {
		screen: LAYER_ID.MALL,
		preset: () => Object.assign(mallArgs, { CUR_MENU: SHOP_PAGE.ZHAOXIAN }),
	},
	[GUIDE_SCENE_NAME.ARENA]: { screen: LAYER_ID.JUNBEIJINGSAI },
	[GUIDE_SCENE_NAME.RECYCLE]: { screen: LAYER_ID.RECYCLEBIN },
	[GUIDE_SCENE_NAME.SNATCH_TREASURE]: { screen: LAYER_ID.SNATCHTREASURE },
	[GUIDE_SCENE_NAME.YUANZHENG]: { screen: LAYER_ID.YUANZHENGGUANQIA },
	[GUIDE_SCENE_NAME.YUANZHENG_SHOP]: { screen: LAYER_ID.TOWERSHOP },
};

/** Seconds; a screen that is being switched to has entered by then. */
const AFTER_THE_SWITCH = 0.02;

/** `name`: a value of `GUIDE_SCENE_NAME`; some have no screen. */
export function jumpLayer(name: string): void {
	const start = STARTS[name];
	if (!start) return;
	start.preset?.();
	SceneManager.showLayer(start.screen);
}

/**
 * Closes the pop-ups and goes to a guide's start screen; without one, to the idle screen. A screen that is just entering
 * cannot be left, and keeps the guide if guides are made for it.
 */
export function setStage(name: string): void {
	SceneManager.getTopLayer().removeAllLayers();
	SceneManager.showLayer(LAYER_ID.FUBEN);
	const screen = SceneManager.getCurLayer();
	if (!screen || ("guideSceneName" in screen && screen.guideSceneName)) return;
	if (SceneManager.showingLayer) screen.scheduleOnce(() => jumpLayer(name), AFTER_THE_SWITCH);
	else jumpLayer(name);
}
