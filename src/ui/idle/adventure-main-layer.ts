/*
 * Builds the idle screen and keeps its city name, hourly rates and buttons in step with the
 * player's record. The constructor creates the layers and subscribes to events; on entering,
 * `initData` draws and `StartScene` then sets the loop going. The loop speaks back through the
 * countdown methods and `StartEventFight`, and the replay's changes of state arrive in
 * `followReplay`. Flags in `AdventureArgs` steer both: `g_EnterFight` holds a change of city back
 * until the player can see it, and `g_FirstEnter` lets the work of a first entry run once.
 */
import { GAME_CHANNEL } from "#cfg/channels";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import type { kxBattleOrder } from "#cfg/messages.gen";
import { ui_rorad_rorad1_json } from "#cfg/res";
import { markers } from "#cfg/switches";
import { makeStr, STRID } from "#cfg/texts";
import { FightMainLayer2, FightMainState2 } from "#fight2/fight-main-layer2";
import {
	Button,
	call,
	delay,
	director,
	fadeIn,
	fadeOut,
	find,
	isShown,
	layOut,
	listen,
	Node,
	Picture,
	scaleTo,
	sequence,
	Text,
	Widget,
} from "#kit";
import { hourlyExp } from "#model/campaign/yields";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { GameSdk } from "#model/host/game-sdk";
import { IdleManager } from "#model/idle/idle-manager";
import { unshownRewards } from "#model/idle/unshown-rewards";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { unread } from "#msg/chat-unread";
import { MSG_google_pay } from "#msg/payment";
import { MSG_Get_dianjiangtai_list } from "#msg/roll-call";
import { NET, type ReplyCallback } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import type { IdleScreen } from "#ui/framework/screens";
import { UI_Tools } from "#ui/framework/ui-tools";
import { lightTab } from "#ui/widgets/tab-frame";
import { GuideMark } from "#utils/clicks";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { AdventureArgs } from "./args";
import { BossButton } from "./boss-button";
import { IdleLoop, type LoopScreen } from "./idle-loop";
import { IdleShortcuts } from "./idle-shortcuts";
import { LevelBattleRecordLayer } from "./level-battle-record-layer";
import { LevelChatLayer } from "./level-chat-layer";

/** The result code of a feature whose time is over. */
const EVENT_OVER = 62;

/**
 * These tags are the keys of `tabs`, and `ShowMiniMap` takes one of them.
 */
export const AdventureMain_MENU_TAG = { CHAT: 2, RECORD: 3 } as const;

/** The buttons of what opens later; until then they wear a padlock. */
const GATED: Readonly<Record<string, number>> = {
	btn_gjgj1_gongneng1: LEVELLIMIT_TYPE.MANORFIGHT,
	btn_gjgj1_gongneng2: LEVELLIMIT_TYPE.SUIPIANGUAJI,
	btn_gjgj1_jiasu: LEVELLIMIT_TYPE.JIASUGUAJI,
};

/** The host's word for a role that has entered the game. */
const ENTERED = 1;
/** Seconds; while the server is gone the hero walks as if the next fight were far away. */
const ENDLESS = 1000;

/** The idle screen: the patrol in its window, the city's strip, the features' buttons, and chat or records below. */
export class AdventureMainLayer extends Node implements IdleScreen, LoopScreen {
	/**
	 * Fields are set up in the order they are written, and those below search this tree, so it has
	 * to stay first.
	 */
	private readonly ui = this.addChild(UI_Tools.getUI(ui_rorad_rorad1_json));
	private readonly cityName = find(this.ui, "lb_gjgj1_mingcheng", Text);
	private readonly btn_gjgj1_liaotian = this.button("btn_gjgj1_liaotian");
	private readonly btn_gjgj1_saodang = this.button("btn_gjgj1_saodang");
	private readonly btn_gjgj1_jiasu = this.button("btn_gjgj1_jiasu");
	private readonly btn_gjgj1_gongneng2 = this.button("btn_gjgj1_gongneng2");
	readonly boss = this.addChild(new BossButton(this.ui, () => this.openQuickIdle()));
	/**
	 * The loop receives the screen before the constructor's body has run: the chat, record, fight
	 * and shortcut layers don't exist yet, so its own constructor must not touch them.
	 */
	readonly loop = this.addChild(new IdleLoop(this));

	readonly chatLayer: LevelChatLayer;
	readonly battleRecord: LevelBattleRecordLayer;
	readonly fightLayer: FightMainLayer2;
	private readonly shortcuts: IdleShortcuts;
	private readonly tabs: Record<number, { tab: Button; panel: Node }>;
	/** The city that is shown. */
	private cityId = 0;

	constructor() {
		super();
		// The height must be set before `layOut`, and both before the sizes of `window` and
		// `below` are handed to the layers created from them.
		this.ui.height = director.height;
		layOut(this.ui);
		const window = find(this.ui, "img_gjgj1_yindao", Widget);
		const below = find(this.ui, "panel_below", Widget);
		const dot = (): void => UI_Tools.showRedDotAction(this.btn_gjgj1_liaotian, true);
		this.chatLayer = below.addChild(new LevelChatLayer(below.size, dot));
		// Created before the fight layer, which is given it.
		this.battleRecord = below.addChild(new LevelBattleRecordLayer(below.size));
		this.fightLayer = window.addChild(new FightMainLayer2(window.size, this.battleRecord));
		this.shortcuts = window.addChild(new IdleShortcuts(window.size), 100);
		// At 101 it lies above the shortcuts, which are at 100.
		window.addChild(this.fightLayer.topLayer, 101);
		// Set once the shortcuts exist, because `followReplay` reads their countdown.
		this.fightLayer.onState = () => this.followReplay();

		window.addChild(new GuideMark(GUIDE_BTN_NAME.RORAD_ONE));
		find(this.ui, "img_gjgj1_yindaokuang", Widget).addChild(new GuideMark(GUIDE_BTN_NAME.CHALLENGE_AREA));
		this.bindButtons();
		this.tabs = {
			[AdventureMain_MENU_TAG.CHAT]: { tab: this.button("btn_gjgj1jl1_liaotian"), panel: this.chatLayer },
			[AdventureMain_MENU_TAG.RECORD]: { tab: this.button("btn_gjgj1jl1_zhanbao"), panel: this.battleRecord },
		};
		// Object keys come back as text, so each tag is turned into a number again. The tab reacts
		// when the touch begins, without waiting for its end.
		for (const [tag, { tab }] of Object.entries(this.tabs))
			tab.onTouch((phase) => phase === "began" && this.ShowMiniMap(Number(tag)));
		this.ShowMiniMap(AdventureMain_MENU_TAG.CHAT);

		listen(this, "game_on_hide", () => this.game_on_hide());
		listen(this, "game_on_show", () => this.game_on_show());
		followRecord(this, () => this.draw());
		listen(this, RECORD_CAUGHT_UP, () => {
			// What was lost may have been a quick patrol, or the collecting of a road.
			if (!AdventureArgs.g_EnterFight) this.loop.UpdateItemList();
		});
	}

	private button(name: string): Button {
		return find(this.ui, name, Button);
	}

	private bindButtons(): void {
		const host = SceneManager.getTopLayer();
		const { onClick, onGuidedClick } = UI_Tools;
		onClick(this.button("btn_gjgj1sbt_bangzhu"), () => host.showCityInfoLayer(this.cityId, false));
		onClick(this.btn_gjgj1_saodang, () => host.showTopSweepLayer());
		onClick(this.btn_gjgj1_jiasu, () => this.openQuickIdle());
		onClick(this.btn_gjgj1_liaotian, (button) => {
			UI_Tools.showRedDotAction(button, false);
			host.showChatLayer();
		});
		onGuidedClick(this.button("btn_gjgj1_gongneng1"), GUIDE_BTN_NAME.BTN_LUEDUOZHIDI, () =>
			FunctionOpenManager.ifOpen(LEVELLIMIT_TYPE.MANORFIGHT, () => SceneManager.showLayer(LAYER_ID.EARTHFIGHT)),
		);
		// A tap just asks for the list, and only if the feature is open; the layer is opened by
		// `onRollCall` once the reply is in.
		onGuidedClick(this.btn_gjgj1_gongneng2, GUIDE_BTN_NAME.BTN_DIANJIANGTAI, () =>
			FunctionOpenManager.ifOpen(LEVELLIMIT_TYPE.SUIPIANGUAJI, () =>
				NET.asQuestion(() => MSG_Get_dianjiangtai_list.send(this.onRollCall)),
			),
		);
	}

	// ---- entering

	protected override onEnter(): void {
		this.initData();
		this.StartScene();
		// `callbackPay` keeps purchases that a store reports before the player is known; on this
		// channel they are sent on now.
		if (DataManager.channel === GAME_CHANNEL.OVERSEA) MSG_google_pay.sendKept();
	}

	myOnEnter(): void {
		this.shortcuts.checkTWActivity();
		this.followReplay();
	}

	cameBack(): void {
		// Compared before `initData`, which overwrites `cityId` and would make the two always
		// equal.
		const isElsewhere = this.cityId !== DataManager.roleBaseInfo.guajicity;
		this.initData();
		if (isElsewhere) this.loop.UpdateItemList();
		this.shortcuts.cameBack();
	}

	private StartScene(): void {
		this.chatLayer.OpenChat();
		this.boss.ResetUIState();
		const { g_FirstEnter: isFirst, isArrival } = AdventureArgs;
		// Both flags are read above and cleared at once. `StartScene` also runs when the game
		// returns from the background, and must not submit the role or ask for a first entry's
		// report again.
		AdventureArgs.g_FirstEnter = AdventureArgs.isArrival = false;
		if (isFirst) {
			GameSdk.sdkSubmitPlayerData(ENTERED);
			DataManager.sendUserInfo();
		}
		// A report would cover what the guide points at.
		if (isFirst && !GuideManager.isGuiding()) this.loop.askOfflineReport(isArrival);
		else this.loop.UpdateItemList();
		this.shortcuts.start();
		// A second later the player may have gone elsewhere, hence the check. The marker is
		// cleared right away, so one mark leads to one guide at most.
		if (markers.g_LoseGuide2_1) this.scheduleOnce(() => isShown(this) && UI_Tools.showGuide(this.btn_gjgj1_jiasu), 1);
		markers.g_LoseGuide2_1 = false;
	}

	private game_on_hide(): void {
		this.loop.isHide = true;
	}
	private game_on_show(): void {
		// A show without a hide before it is ignored, so the scene isn't started twice.
		if (!this.loop.isHide) return;
		this.loop.isHide = false;
		this.StartScene();
	}

	// ---- drawing

	initData(): void {
		const { guajicity, preGuajicity } = DataManager.roleBaseInfo;
		const cityname = IdleManager.getCity()?.cityname ?? "";
		// Out of sight the change waits for the player.
		const isSeen = isShown(this);
		// Holds a city only if the screen is in sight and a fight was entered; otherwise it is
		// falsy and the name changes without animation.
		const former = isSeen && AdventureArgs.g_EnterFight && DataManager.getBaseCityInfoById(preGuajicity);
		// Out of sight the flag stays up, so a later `initData` can still show the change.
		if (isSeen) AdventureArgs.g_EnterFight = false;
		this.cityId = guajicity;
		// If the city went from 3 to 4, the label starts with the name of 3 and grows into that of
		// 4. In the other cases the name is set directly, unless an animation is running: that one
		// sets the text itself, and writing now would spoil it.
		if (former && preGuajicity !== guajicity) this.changeName(former.cityname, cityname);
		else if (this.cityName.busy === 0) this.cityName.text = cityname;
		this.drawRates();
		this.drawButtons();
		this.shortcuts.updateTopButton();
	}

	/**
	 * The name grows for 0.3 seconds, rests for 0.2, changes at 0.5, rests for 0.4 and shrinks for
	 * 0.2, which makes 1.1. The neighbours fade out in 0.1 and wait 1, so they begin to return
	 * just as the name is back to its size.
	 */
	private changeName(from: string, to: string): void {
		this.cityName.text = from;
		const change = call(() => {
			this.cityName.text = to;
		});
		this.cityName.run(sequence(scaleTo(0.3, 2.5), delay(0.2), change, delay(0.4), scaleTo(0.2, 1)));
		// It takes the whole line meanwhile.
		for (const name of ["panel_lb_gjgj1_jingyan", "panel_lb_gjgj1_yinliang", "btn_gjgj1_liaotian"])
			find(this.ui, name, Widget).run(sequence(fadeOut(0.1), delay(1), fadeIn(0.1)));
	}

	private drawRates(): void {
		const city = IdleManager.getCity();
		// The keys are the endings of the labels' names in the UI tree, so renaming one here would
		// break the search below. Without a city the gold rate is 0.
		const hourly = { jingyan: hourlyExp(city, DataManager.roleBaseInfo.level), yinliang: city?.goldrate ?? 0 };
		for (const [name, rate] of Object.entries(hourly))
			find(this.ui, `lb_gjgj1_${name}`, Text).text = makeStr(STRID.MXSSY, UI_Tools.getNumString(rate));
	}

	private drawButtons(): void {
		// Sweeping is hidden until it opens, whereas the features in `GATED` stay visible behind
		// their padlock.
		this.btn_gjgj1_saodang.visible = isOpen(LEVELLIMIT_TYPE.SWEEP);
		for (const [name, feature] of Object.entries(GATED))
			find(this.button(name), "img_lock", Picture).visible = !isOpen(feature);
		UI_Tools.showRedDotAction(this.btn_gjgj1_gongneng2, UI_Tools.isShowDianJiangTaiRedPoint());
		UI_Tools.showRedDotAction(this.btn_gjgj1_liaotian, unread().isAny);
		this.fightLayer.patrolLayer.showName();
	}

	/** A level teaches more and opens buttons; another city has another road. After a boss fight a new screen shows it. */
	private draw(): void {
		this.drawRates();
		this.drawButtons();
		// News about the same city ends here, so an ordinary change of the record doesn't have the
		// loop update its item list.
		if (AdventureArgs.g_EnterFight || this.cityId === DataManager.roleBaseInfo.guajicity) return;
		this.initData();
		this.loop.UpdateItemList();
	}

	/** On patrol the countdown shows, and so does what was won while the player looked elsewhere. */
	private followReplay(): void {
		const isReady = this.fightLayer.curState === FightMainState2.READY;
		this.shortcuts.countdown.visible = isReady;
		// Asked before the rewards are taken: out of sight they must stay in `unshownRewards`
		// until the player is back.
		if (!isReady || !isShown(this)) return;
		SceneManager.ShowRewardList(unshownRewards.take());
		const host = SceneManager.getTopLayer();
		// The connecting layer doesn't count as a pop-up; with no other one open, a waiting guide
		// may go on.
		if (host.popUps.every((layer) => layer === host.connectingLayer)) GuideManager.checkWaiting();
	}

	// ---- what the loop tells

	beginCountdown(seconds: number, isRetry: boolean): void {
		// On a retry the hero gets the endless walk, while the label still counts the real
		// seconds. A negative number is shown as 0.
		this.fightLayer.patrolLayer.setPatrolTime(isRetry ? ENDLESS : seconds);
		find(this.shortcuts, "lb_rorad_1", Text).text = isRetry ? STRID.XLCXLJ : STRID.XLXYZ;
		this.showCountdown(Math.max(0, seconds));
	}

	showCountdown(seconds: number): void {
		find(this.shortcuts, "lb_rorad_2", Text).text = String(seconds);
	}

	/** A replay that is busy drops the fight. */
	StartEventFight(report: kxBattleOrder, reward: string): void {
		const { fightLayer } = this;
		// The reward is dropped together with the report, so `curReward` keeps belonging to the
		// replay that is running.
		if (fightLayer.curState !== FightMainState2.READY) return;
		fightLayer.battleData.read(report);
		// Report and reward are both in place before the team is created, which starts from them.
		fightLayer.curReward = reward;
		fightLayer.CreateBattleTeam();
	}

	// ---- taps

	private ShowMiniMap(chosen: number): void {
		// A tag that isn't in `tabs` would hide both panels.
		for (const [tag, { tab, panel }] of Object.entries(this.tabs)) {
			panel.visible = Number(tag) === chosen;
			lightTab(tab, panel.visible);
		}
	}

	/**
	 * Shared by the speed-up button and the boss button, so both obey the same lock.
	 */
	private openQuickIdle(): void {
		FunctionOpenManager.ifOpen(LEVELLIMIT_TYPE.JIASUGUAJI, () => SceneManager.getTopLayer().showSpeedUpDiaLayer());
	}

	// ---- what others ask of it

	/** Opens the quest book. */
	taiping(): void {
		this.shortcuts.taiping();
	}
	updateTaiPingMagic(): void {
		this.shortcuts.updateTaiPingMagic();
	}

	// ---- replies

	/** The chest preview sends the claim of the city's box. */
	readonly OnMsg: ReplyCallback<"4008"> = (...answer) => this.shortcuts.onBoxTaken(...answer);

	/**
	 * The reply is read before the layer opens, so the list is there when it shows. Result 62 gets
	 * a text of its own.
	 */
	private readonly onRollCall = onReply<"4601">(
		(reply) => {
			MSG_Get_dianjiangtai_list.recv(reply);
			SceneManager.showLayer(LAYER_ID.DIANJIANGTAI);
		},
		{ [EVENT_OVER]: STRID.HDYJST },
	);
}
