/** What the player sees: the scene that runs, the game scene's full screen, and the way back through the last ones. */

import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { director, guarded, isValid, Node, painting, Scene, spareTime } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import type { ItemRecord } from "#model/items";
import { accountNow } from "#model/per-account";
import { ports } from "#model/ports";
import { ChangeLabels } from "#utils/change-labels";
import { Motion } from "#utils/motion";
import { Tips } from "#utils/tips";
import { prepareScreens } from "./ahead";
import { GameLayer } from "./game-layer";
import { Refresh } from "./refresh";
import { TopRewardLabelFlyLayer } from "./reward-label-fly-layer";
import { buildScreen, isIdleScreen, type LoginScene, scenes } from "./screens";
import { UI_TopInfoPanel } from "./top-info-panel";
import { TopLayer } from "./top-layer";
import { fitted, keepingPages, stillFits } from "./window-shape";
import { connect } from "./wiring";

const NO_LAYER = -1;
const HOST_DEPTH = 1000;
const LONGEST_WAY_BACK = 5;
/** Going back skips these. */
const NEVER_RETURNED_TO: readonly number[] = [
	LAYER_ID.HORSERACECHOOSEHORSELAYER,
	LAYER_ID.CROSSSERVERHEGEMONY_MAIN,
	LAYER_ID.CROSSSERVER_CHOOSECAMP,
	LAYER_ID.CHOOSERIVAL,
	LAYER_ID.LINGDI_TIAOZHAN,
	LAYER_ID.LINGDI_TIANJIAWUJIANG,
	LAYER_ID.LINGDI_KAISHIXUNLUO,
	LAYER_ID.LINGDI_XUNLUOZHONG,
];
const FADE = 0.2;
const PURGE_EVERY = 3;
/** Seconds after which the patrol goes on in a new scene, though the phone has had no time to spare. */
const PATROL_WAITS = 3;

class GameScene extends Scene {}

/** Whose screens are kept. */
let owner = "";

export const SceneManager = {
	...Refresh,

	gameScene: null as Scene | null,
	gameLayer: null as GameLayer | null,
	loginScene: null as LoginScene | null,
	topLayer: null as TopLayer | null,
	/** The screen last built for each id; it may have ended since. */
	layers: {} as Record<number, Node | undefined>,
	_curLayerId: NO_LAYER,
	_preLayerId: NO_LAYER,
	/** Oldest first. */
	layerStack: [] as number[],
	isGame: false,
	isFight: false,
	/** The current screen was reached by going back. */
	isLastLayer: false,
	showingLayer: false,

	init(): void {
		SceneManager.getTopLayer();
		SceneManager.getLayer(LAYER_ID.ZHENRONG);
		prepareScreens();
	},

	getTopLayer(): TopLayer {
		if (!SceneManager.topLayer) {
			SceneManager.topLayer = new TopLayer();
			connect(SceneManager, SceneManager.topLayer);
		}
		return SceneManager.topLayer;
	},

	// ---- full screens

	getCurLayerId: (): number => SceneManager._curLayerId,
	getCurLayer: (): Node | undefined => SceneManager.layers[SceneManager._curLayerId],
	getMainLayer: (): Node => SceneManager.getLayer(LAYER_ID.MAIN),
	isLayerExist: (id: number): boolean => isValid(SceneManager.layers[id]),

	/** The screen of an id, built on first use. One that is not kept and that nobody shows ends with the frame. */
	getLayer(id: number): Node {
		const known = SceneManager.layers[id];
		if (stillFits(known)) return known;
		const screen = fitted(buildScreen(id));
		SceneManager.layers[id] = screen;
		if (!screen.retained)
			director.post("a screen that was built and not shown", () => {
				if (!screen.parent) screen.destroy();
			});
		return screen;
	},
	loadLayer: (id: number): Node => SceneManager.getLayer(id),

	/** Switches the game scene's screen. A request for the current one, or during a switch, is dropped. */
	showLayer(id: number, back = false): void {
		ChangeLabels.removeChangeLable();
		if (id === SceneManager._curLayerId || SceneManager.showingLayer) return;
		SceneManager.showingLayer = true;
		const well = guarded(`showing screen ${id}`, () => switchTo(id, back));
		SceneManager.showingLayer = false;
		if (!well) ports.showTips(makeStr(STRID.WZCWDM, id));
	},

	showLastLayer(): void {
		const stack = SceneManager.layerStack;
		if (stack.at(-1) === SceneManager._curLayerId) stack.pop();
		SceneManager.isLastLayer = true;
		SceneManager.showLayer(stack.pop() ?? LAYER_ID.FUBEN, true);
	},

	pushLayer(id: number): void {
		const stack = SceneManager.layerStack;
		if (id === NO_LAYER || NEVER_RETURNED_TO.includes(id) || stack.at(-1) === id) return;
		stack.push(id);
		if (stack.length > LONGEST_WAY_BACK) stack.shift();
	},

	// ---- scenes

	/** The game scene, after a login or a fight. */
	showScene(withoutScreen = false): void {
		SceneManager.isGame = true;
		const host = takeHost();
		director.refit();
		const scene = new GameScene();
		SceneManager.gameScene = scene;
		endScreensOfOthers();
		// The idle screen ends with the scene that it was built for, which may be in sight for another moment.
		delete SceneManager.layers[LAYER_ID.FUBEN];
		SceneManager.gameLayer = scene.addChild(new GameLayer());
		SceneManager.gameLayer.onTabHeld = (id) => painting.ahead(SceneManager.getLayer(id));
		scene.addChild(host, HOST_DEPTH);
		director.run(scene, FADE);
		if (!withoutScreen) {
			// Whatever an earlier login left behind, this one starts at the beginning.
			SceneManager._curLayerId = NO_LAYER;
			SceneManager.showingLayer = false;
			SceneManager.layerStack = [];
			SceneManager.showLayer(LAYER_ID.FUBEN);
		}
		AudioManager.playBackgroundMusicByID(SOUND_ID.GAME_BG);
	},

	showLogin(isHideNotice = false): void {
		if (SceneManager.isFight) AudioManager.playBackgroundMusicByID(SOUND_ID.LOGIN_BG);
		SceneManager.isGame = false;
		SceneManager.isFight = false;
		DataManager.init();
		Tips.removeTips();
		const host = takeHost();
		SceneManager.loginScene = newScene("login");
		SceneManager.loginScene.isHideLoginMenu = isHideNotice;
		SceneManager.loginScene.addChild(host, HOST_DEPTH);
		director.run(SceneManager.loginScene);
	},

	/** As when the host asks for another login. */
	switchAccount(): void {
		Object.assign(DataManager, { tokenKey: "", session: "", isSdkLogin: false });
		SceneManager.showLogin();
		DataManager.onSwitchAccount();
	},

	showFight(): void {
		SceneManager.isFight = true;
		SceneManager.isGame = false;
		const host = takeHost();
		const scene = newScene("fight");
		scene.addChild(host, HOST_DEPTH);
		director.run(scene);
		SceneManager.clearTextures();
		AudioManager.playBackgroundMusicByID(SOUND_ID.FIGHT_BG);
	},

	/** From the fight to the screen that began it, to another one, or to none. */
	BackGameScene(id?: number, withoutScreen = false): void {
		if (!SceneManager.isFight) return;
		if (id !== undefined) SceneManager._curLayerId = id;
		SceneManager.showScene(true);
		const target = SceneManager._curLayerId;
		SceneManager._curLayerId = NO_LAYER;
		SceneManager.gameLayer?.scheduleOnce(() => {
			if (!withoutScreen) comeBackTo(target);
			resumePatrol();
		}, 0.01);
		DataManager.roleBaseInfo.showRedPoint();
	},

	/** What stands is built anew, for a window that has got another shape. A fight goes on as it is, and so does a choice. */
	fillWindow(): void {
		const id = SceneManager._curLayerId;
		if (SceneManager.isGame && !NEVER_RETURNED_TO.includes(id)) {
			keepingPages(SceneManager.getCurLayer, () => {
				SceneManager.showScene(true);
				SceneManager._curLayerId = NO_LAYER;
				SceneManager.showLayer(id, true);
				resumePatrol();
			});
			// Whoever was about to tell of a new level has ended with the former scene.
			SceneManager.getTopLayer().showsRise();
		} else if (SceneManager.loginScene?.loginLayer?.running) SceneManager.showLogin(true);
	},

	/** From now on, drops the pictures that nothing shows every few seconds, as long as this scene runs. */
	clearTextures(): void {
		const { purge } = painting;
		director.scene?.schedule(purge, PURGE_EVERY);
	},

	/** The names of what was won fly up. */
	ShowRewardList(rewards: string | readonly ItemRecord[] | null | undefined): void {
		if (rewards) director.scene?.addChild(new TopRewardLabelFlyLayer(), TopRewardLabelFlyLayer.DEPTH).open(rewards);
	},

	// ---- the top resource bar

	SetTopInfoType(type: number): void {
		if (isValid(SceneManager.gameLayer)) SceneManager.gameLayer.topInfo.SetTopInfoType(type);
	},
	SetTopInfoInvisible(): void {
		if (isValid(SceneManager.gameLayer)) SceneManager.gameLayer.topInfo.SetInvisible();
	},
};

function switchTo(id: number, back: boolean): void {
	const { gameLayer } = SceneManager;
	if (!isValid(gameLayer)) return;
	const former = SceneManager.getCurLayer();
	if (isValid(former)) {
		if (SceneManager._curLayerId === LAYER_ID.FUBEN) Motion.setPanelOutScreen(former);
		else former.remove();
	}
	SceneManager._preLayerId = SceneManager._curLayerId;
	if (!back) {
		SceneManager.pushLayer(SceneManager._preLayerId);
		SceneManager.isLastLayer = false;
	}
	SceneManager._curLayerId = id;
	// Even a screen that fails leaves the tab bar in order, so that the player can go on or try it again.
	try {
		const screen = SceneManager.getLayer(id);
		if (id === LAYER_ID.FUBEN) showIdle(gameLayer, screen);
		else gameLayer.addChild(screen, 0);
	} finally {
		if (!SceneManager.isLayerExist(id)) SceneManager._curLayerId = NO_LAYER;
		gameLayer.setTabBright(SceneManager._curLayerId);
		SceneManager.clearTextures();
		painting.waitForFiles();
	}
	if (!back) GuideManager.checkPlace();
}

/** What a kept screen still shows or knows is the former account's. */
function endScreensOfOthers(): void {
	if (owner && owner !== accountNow()) {
		for (const screen of Object.values(SceneManager.layers)) screen?.destroy();
		SceneManager.layers = {};
	}
	owner = accountNow();
}

/** After a fight. A rise in level that nobody has shown yet comes before the next guide; one that runs shows it at its end. */
function comeBackTo(id: number): void {
	SceneManager.showLayer(id, true);
	if (SceneManager._curLayerId === NO_LAYER) SceneManager.showLayer(LAYER_ID.FUBEN, true);
	if (!SceneManager.getTopLayer().showsRise()) GuideManager.checkPlayGuide();
}

/** The patrol lives in the idle screen, which a new scene builds out of sight when it begins with another one. */
function resumePatrol(): void {
	const { gameLayer } = SceneManager;
	// One frame builds it, another one lets it begin, unless the player has opened it in between.
	const shelf = new Node();
	const build = (): void => {
		if (gameLayer?.running && !SceneManager.isLayerExist(LAYER_ID.FUBEN))
			shelf.addChild(SceneManager.getLayer(LAYER_ID.FUBEN));
	};
	const begin = (): void => {
		build();
		const [screen] = shelf.children;
		if (!screen) return;
		if (!gameLayer?.running) return screen.destroy();
		Motion.setPanelOutScreen(screen);
		gameLayer.addChild(screen, 0);
	};
	spareTime.fillFirst(build, begin);
	gameLayer?.scheduleOnce(begin, PATROL_WAITS);
}

function showIdle(gameLayer: GameLayer, screen: Node): void {
	// One that is taken over from a scene that still fades may be parked, too.
	Motion.setPanelInScreen(screen);
	if (screen.parent !== gameLayer) gameLayer.addChild(screen, 0);
	else if (isIdleScreen(screen)) screen.cameBack();
	gameLayer.topInfo.SetTopInfoType(UI_TopInfoPanel.TYPE.DUP);
	if (isIdleScreen(screen)) screen.myOnEnter();
}

/** The pop-up host, off its scene and without pop-ups. */
function takeHost(): TopLayer {
	const host = SceneManager.getTopLayer();
	host.remove();
	for (const layer of host.popUps) layer.remove();
	return host;
}

function newScene(name: keyof typeof scenes): Scene {
	director.refit();
	const Made = scenes[name] ?? Scene;
	return new Made();
}
