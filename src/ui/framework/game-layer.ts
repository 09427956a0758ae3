/** The game scene's frame: the tab bar below, the resource bar above, the current full screen under both. */

import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { ui_xianeirong_json } from "#cfg/res.gen";
import { markers } from "#cfg/switches";
import { HOST_CLASS } from "#host/host";
import {
	type Armature,
	Button,
	type Color,
	director,
	find,
	listen,
	Node,
	Picture,
	parseColor,
	pt,
	storage,
	Text,
} from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { ports } from "#model/ports";
import { RED_DOTS_CHANGED } from "#model/record/role-news";
import { redDots } from "#model/red-dots";
import { COUPONS_CHANGED } from "#model/shops/vip-shop-manager";
import { lineupArgs, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import { Attention } from "#utils/attention";
import { Factories } from "#utils/factories";
import { Figures } from "#utils/figures";
import { followRecord } from "#utils/follow-record";
import { Motion } from "#utils/motion";
import { UI_TopInfoPanel } from "./top-info-panel";

const FRAME_DEPTH = 1000;
const NO_TAB = -1;
const LIT = parseColor("#ffe2a0");
const DIM = parseColor("#e2c68e");

interface Tab {
	button: string;
	screen: LayerId;
	guide: string;
	/** Its screen always begins at the same page. */
	begin?: () => void;
}

export class GameLayer extends Node {
	static readonly BTN_TYPE = { ZhuDi: 1, ZhenRong: 2, FuBen: 3, TiaoZhan: 4, ShangCheng: 5 } as const;

	private static readonly TABS: Record<number, Tab> = {
		[GameLayer.BTN_TYPE.ZhuDi]: {
			button: "btn_xnr_zhudi",
			screen: LAYER_ID.MAIN,
			guide: GUIDE_BTN_NAME.MAIN_ICON,
		},
		[GameLayer.BTN_TYPE.ZhenRong]: {
			button: "btn_xnr_zhenrong",
			screen: LAYER_ID.ZHENRONG,
			guide: GUIDE_BTN_NAME.TEAM_ICON,
			begin: () => Object.assign(lineupArgs, { pageId: TANKOPENWINDOW_ID.LEVELUP, heroIdx: 0 }),
		},
		[GameLayer.BTN_TYPE.FuBen]: {
			button: "btn_xnr_fuben",
			screen: LAYER_ID.FUBEN,
			guide: GUIDE_BTN_NAME.DUPLICATE_ICON,
		},
		[GameLayer.BTN_TYPE.TiaoZhan]: {
			button: "btn_xnr_tiaozhan",
			screen: LAYER_ID.CHALLENGELIST,
			guide: GUIDE_BTN_NAME.CHALLENGE_BTN,
		},
		[GameLayer.BTN_TYPE.ShangCheng]: {
			button: "btn_xnr_shangcheng",
			screen: LAYER_ID.MALL,
			guide: GUIDE_BTN_NAME.SHOP_BTN,
			begin: () => Object.assign(mallArgs, { CUR_MENU: SHOP_PAGE.ZHAOXIAN }),
		},
	};

	readonly tabMenu = Factories.getUI(ui_xianeirong_json);
	readonly topInfo = new UI_TopInfoPanel();
	readonly btn_xnr_zhudi = find(this.tabMenu, "btn_xnr_zhudi", Button);
	readonly btn_xnr_zhenrong = find(this.tabMenu, "btn_xnr_zhenrong", Button);
	readonly btn_xnr_fuben = find(this.tabMenu, "btn_xnr_fuben", Button);
	readonly btn_xnr_tiaozhan = find(this.tabMenu, "btn_xnr_tiaozhan", Button);
	readonly btn_xnr_shangcheng = find(this.tabMenu, "btn_xnr_shangcheng", Button);
	private readonly marker = find(this.tabMenu, "img_xnr_xuanzhong", Picture);
	private readonly grounds = [find(this.tabMenu, "Image_3", Picture), find(this.tabMenu, "Image_4", Picture)];
	/** A finger has gone down on the tab of this screen: it will probably open. */
	onTabHeld = (_screen: LayerId): void => {};
	/** The lit tab, as a `BTN_TYPE`. */
	curBtnIndex: number = NO_TAB;
	/** Where the player was last. After a fight the frame is a new one, and the marker stands there again. */
	private static lastPlace: Tab | null = null;
	/** Made when somebody plays it. */
	private ballAni: Armature | null = null;

	constructor() {
		super();
		this.addChild(this.tabMenu, FRAME_DEPTH);
		this.topInfo.position = { x: 0, y: director.height };
		this.addChild(this.topInfo, FRAME_DEPTH);
		for (const [index, tab] of Object.entries(GameLayer.TABS)) {
			const button = this.buttonOf(tab);
			button.tag = Number(index);
			GuideManager.registerTarget(button, tab.guide);
			button.onTouch((phase) => {
				if (phase === "began" && Number(index) !== this.curBtnIndex) this.onTabHeld(tab.screen);
				else if (phase === "ended") this.OnTabBtnClick(Number(index));
			});
		}
		if (GameLayer.lastPlace) this.mark(GameLayer.lastPlace);
		followRecord(this.topInfo, () => this.topInfo.updateInfo());
		listen(this, COUPONS_CHANGED, () => this.topInfo.updateInfo());
		listen(this, RED_DOTS_CHANGED, () => this.showRedPoint());
	}

	/** Marks the tabs behind which something waits for the player. */
	private showRedPoint(): void {
		const marks = [
			[this.btn_xnr_zhenrong, redDots.lineupTab()],
			[this.btn_xnr_shangcheng, redDots.mallTab()],
			[this.btn_xnr_zhudi, redDots.homeTab()],
		] as const;
		for (const [tab, show] of marks) Attention.showRedDotAction(tab, show, pt(tab.width - 30, tab.height - 30));
	}

	protected override onEnter(): void {
		this.showRedPoint();
		if (!markers.g_FirstEnterGame) return;
		markers.g_FirstEnterGame = false;
		if (ports.system === "ios") ports.callHost(HOST_CLASS.STORE_PAGES, "launchAppstore");
		const [one, two] = [`${DataManager.uid}LoseGuide1`, `${DataManager.uid}LoseGuide2`];
		if (!storage.get(one)) {
			storage.set(one, "0");
			storage.set(two, "0");
		}
		markers.g_LoseGuide1 = Number(storage.get(one));
		markers.g_LoseGuide2 = Number(storage.get(two));
	}

	/** Lights the tab of a screen. One without a tab leaves all of them dark, and the marker where the player came from. */
	setTabBright(screen: number): void {
		this.setAllTabNormal();
		this.setBtnBright(screen);
	}
	setAllTabNormal(): void {
		for (const tab of Object.values(GameLayer.TABS)) {
			this.buttonOf(tab).touchEnabled = true;
			this.colour(tab, DIM);
		}
	}
	setBtnBright(screen: number): void {
		const found = Object.entries(GameLayer.TABS).find(([, tab]) => tab.screen === screen);
		this.curBtnIndex = found ? Number(found[0]) : NO_TAB;
		if (!found) return;
		this.colour(found[1], LIT);
		this.mark(found[1]);
	}
	private mark(tab: Tab): void {
		GameLayer.lastPlace = tab;
		this.marker.position = this.buttonOf(tab).position;
		this.marker.visible = true;
	}

	/** Parks the tab bar out of sight, or brings it back. */
	showTab(show: boolean): void {
		if (show) Motion.setPanelInScreen(this.tabMenu);
		else Motion.setPanelOutScreen(this.tabMenu);
	}
	setAllTabNotTouch(): void {
		for (const tab of Object.values(GameLayer.TABS)) this.buttonOf(tab).touchEnabled = false;
	}
	/** The idle screen tells how its fights go; the tab bar shows nothing of it. */
	showFightAnim(_fighting: boolean): void {}

	/** A ball that stands in the idle tab's place, or gives it back and goes. */
	playBallAni(open: boolean): void {
		this.ballAni ??= this.makeBall();
		this.ballAni.visible = true;
		this.ballAni.play(open ? "rorad" : "noguaji");
		this.btn_xnr_fuben.visible = !open;
	}
	private makeBall(): Armature {
		const ball = Figures.createNewUIAnimation("Ball");
		ball.position = pt(this.btn_xnr_fuben.x, 15);
		ball.onMovement = (event, movement) => {
			if (event === "complete" && movement === "noguaji") ball.visible = false;
		};
		this.btn_xnr_fuben.parent?.addChild(ball, 10);
		return ball;
	}

	private colour(tab: Tab, color: Color): void {
		const button = this.buttonOf(tab);
		find(button, "img_tab", Picture).color = color;
		find(button, "lb_tab", Text).color = color;
	}
	private buttonOf(tab: Tab): Button {
		return find(this.tabMenu, tab.button, Button);
	}

	private OnTabBtnClick(index: number): void {
		const tab = GameLayer.TABS[index] as Tab;
		const { screen, begin } = tab;
		AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		GuideManager.onBtnPressed(this.buttonOf(tab));
		if (index === this.curBtnIndex) return;
		for (const ground of this.grounds) ground.touchEnabled = index === GameLayer.BTN_TYPE.TiaoZhan;
		begin?.();
		ports.showLayer(screen);
	}
}
