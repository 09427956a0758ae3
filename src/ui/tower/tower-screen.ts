/** The expedition tower: the taps of its screen, their replies, and which pop-up is due. */
import { GUIDE_BTN_NAME, GUIDE_SCENE_NAME } from "#cfg/guide-names";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { isValid, listen } from "#kit";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getTypeListByStr } from "#model/items";
import { perAccount } from "#model/per-account";
import { DIFFICULTY_TYPE, GROUP, lastOfGroup } from "#model/tower/floors";
import { isRunning, itemOfOffer, TowerManager } from "#model/tower/tower-manager";
import {
	MSG_RESULT_TOWER,
	MSG_tower_battle,
	MSG_tower_buyDiscounts,
	MSG_tower_chooseBuff,
	MSG_tower_oneKeyChallenge,
	MSG_tower_oneKeyChooseBuff,
	MSG_tower_reset,
} from "#msg/tower";
import { NET, type ReplyCallback } from "#net/net";
import { STAR_RANK_TYPE } from "#ui/campaign/args";
import { afterRefresh, receive } from "#ui/framework/after-refresh";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { onReply } from "#utils/replies";
import { MORE_BUFF_TYPE, towerShopArgs, YZGQSHOP_PAGE } from "./args";
import { YZGQChooseBuffLayer } from "./choose-buff-layer";
import { TOWER_POP_UP_CLOSED } from "./news";
import { YZGQOneKeyTowerChooseBuffLayer } from "./one-key-buff-layer";
import { kindsWon, runQuickly } from "./quick-run";
import { REFUSALS } from "./refusals";
import { TowerView } from "./tower-view";

const CHOICE_DEPTH = 10;

/** What waits to be shown. The screen that comes back from a fight is a new one. */
const due = perAccount(() => ({ isShowChapterChest: false, OneKeyTowerResult: false }));

/**
 * Asked for anew at each use and not kept: pop-ups and fights change which layer is on top.
 */
const host = () => SceneManager.getTopLayer();

/**
 * The commas of join keep neighbouring fields apart, so that 1 and 23 do not read like 12 and 3.
 * Two such strings are equal as long as none of the four fields has changed.
 */
function bonusesOffered(): string {
	const { rewardId, towerId, starAddtion, onekeyaddtion } = DataManager.roleBaseInfo;
	return [rewardId, towerId, starAddtion, onekeyaddtion].join();
}

/**
 * Taps send requests or open pop-ups. A reply is first written to the record with `recv`, may then
 * mark something in `due`, and ends in `checkStatus`, which redraws and opens what is due. Only
 * the start of a fight does not end there: the screen that follows it finds the mark in `due`,
 * which belongs to the account and not to one screen.
 */
export class YuanZhengGuanQiaMainLayer extends TowerView {
	readonly guideSceneName = GUIDE_SCENE_NAME.YUANZHENG;
	/**
	 * Still points to the window after it has gone: `isValid` tells whether it stands, and
	 * `onChosen` tells by its class which of the two requests was answered.
	 */
	private choice: YZGQChooseBuffLayer | YZGQOneKeyTowerChooseBuffLayer | null = null;

	constructor() {
		super();
		// Whichever landing is tapped, the same next floor is offered. The guide knows the first
		// landing alone.
		this.landings.all.forEach(({ figure }, place) => {
			UI_Tools.onGuidedClick(figure, place === 0 ? GUIDE_BTN_NAME.WUSHUANG_LEVEL : "", () => this.chooseChapter());
		});
		// The page has to be set before the layer is shown, since the shop reads it once, in its
		// constructor.
		UI_Tools.onGuidedClick(this.shop, GUIDE_BTN_NAME.WUSHUANG_SHENZHUANG, () => {
			towerShopArgs.CUR_MENU = YZGQSHOP_PAGE.GOODS;
			SceneManager.showLayer(LAYER_ID.TOWERSHOP);
		});
		const player = DataManager.roleBaseInfo;
		UI_Tools.onClick(this.chests, () => host().showRewardPreviewLayer(player.towerId));
		UI_Tools.onClick(this.offer, () => host().showTowerDiscountPropsLayer(this.onBought));
		UI_Tools.onClick(this.more, () =>
			host().showTowerMoreBuffLayer(TowerManager.getAddAttribute(), MORE_BUFF_TYPE.YZGQ),
		);
		UI_Tools.onClick(this.quick, () => this.onThreeStar());
		UI_Tools.onClick(this.reset, () => this.onReset());
		UI_Tools.onClick(this.oneKey, () => MSG_tower_oneKeyChallenge.send(this.orRefresh(this.onClimbed)));
		this.onButton("btn_tzyzgqyz3_paihang", () =>
			host().showStarRankInfo({ star: player.maxStar }, STAR_RANK_TYPE.TOWER),
		);
		this.onButton("btn_tzyzgqyz3_jingyingtiaozhan", () => UI_Tools.showTips(STRID.GNZWKQ));
		// `checkStatus` is a field, set after `super()` and before this body, so it exists here
		// but not yet while the base constructor runs.
		listen(this, TOWER_POP_UP_CLOSED, this.checkStatus);
	}

	protected override onEnter(): void {
		super.onEnter();
		this.updateInfo();
		// Whoever has led here may still close all pop-ups.
		this.scheduleOnce(this.checkStatus, 0);
	}

	// ---- what is due

	/** Runs also when another phone has changed the run; not before the player has seen what his own deed has brought. */
	private readonly checkStatus = followRecord(this, () => this.showDue(), { isBusy: NET.mustWait });

	/**
	 * A screen that is not running leaves the marks in `due` as they are, for a later check to
	 * find. The order counts: the pop-ups open first, the marks are cleared so that they open
	 * once, and `offerBonuses` comes last because it looks whether those pop-ups stand.
	 */
	private showDue(): void {
		if (!this.running) return;
		this.updateInfo();
		if (due().isShowChapterChest) host().showTowerChapterChestsLayer();
		if (due().OneKeyTowerResult) host().showYZGQOneKeyTowerResultLayer();
		Object.assign(due(), { isShowChapterChest: false, OneKeyTowerResult: false });
		this.offerBonuses();
	}

	/** A choice waits until the rewards before it have been seen. It stands, with its ticks, as long as its offers do. */
	private offerBonuses(): void {
		const { towerChapterChestsLayer, oneKeyTowerResultLayer, towerQuickThreeStarLayer } = host();
		// Nothing is queued here. The news that a pop-up has closed runs `checkStatus` again, and
		// with it this test.
		const mustWait = towerChapterChestsLayer || oneKeyTowerResultLayer || towerQuickThreeStarLayer;
		if (isValid(this.choice) || mustWait || DataManager.roleBaseInfo.rewardId) return;
		// The bonuses of a quick climb go first. An empty list counts like none, and the single
		// choice gets its turn.
		if (TowerManager.getOneKeyTowerCanChooseAttr()?.length) this.choice = new YZGQOneKeyTowerChooseBuffLayer();
		else if (TowerManager.getCanChooseAttr()) this.choice = new YZGQChooseBuffLayer();
		else return;
		const { choice } = this;
		const offered = bonusesOffered();
		// The request names no bonus: once others are offered, not even a finger that is down already may choose.
		choice.schedule(() => {
			// Runs again and again while the window stands. If `towerId` goes from 6 to 7
			// meanwhile, the strings differ, the window goes, and `checkStatus` may open a new one
			// for what is offered now.
			if (bonusesOffered() === offered) return;
			choice.remove();
			this.checkStatus();
		});
		this.addChild(choice, CHOICE_DEPTH).open(this.onChosen);
	}

	// ---- taps

	private chooseChapter(): void {
		// The record holds the floor reached, so a `towerId` of 6 offers floor 7.
		host().showTowerChooseDifficultyLayer(DataManager.roleBaseInfo.towerId + 1, this.orRefresh(this.onFought));
	}

	/**
	 * Two tests come before the request: whether quick runs are open to this player, and whether
	 * his strength reaches that of the hard battle on the last floor of the group. A battle
	 * without a figure counts as 0 and holds nobody back.
	 */
	private onThreeStar(): void {
		const { towerId, fight } = DataManager.roleBaseInfo;
		if (!TowerManager.mayRunQuickly())
			return UI_Tools.showTips(FunctionOpenManager.getFunctionOpenInfo(LEVELLIMIT_TYPE.TOWER_3STAR).desc);
		if (fight < (TowerManager.getChapterInfo(lastOfGroup(towerId)).battleArr[DIFFICULTY_TYPE.HARD] ?? 0))
			return UI_Tools.showTips(STRID.ZLBZBK);
		// The quick run has its own reply handlers. It is handed the wrapper, so that a climb
		// found wrong there also leads to a refresh.
		runQuickly((heard) => this.orRefresh(heard));
	}

	private onReset(): void {
		if (isRunning(DataManager.roleBaseInfo)) return UI_Tools.showTips(STRID.KJXTZ);
		if (TowerManager.getResetsLeft() === 0) return UI_Tools.showTips(STRID.JRCZCS);
		const resetCost = TowerManager.getResetPrice();
		// The price that the question names is kept with the message, for `onSureToReset` to
		// compare.
		MSG_tower_reset.clientInfo = { resetCost };
		host().showSystemHintLayer(this.onSureToReset, this, resetCost > 0 ? STRID.GMYCRS : STRID.NQDYHD, resetCost);
	}

	private onSureToReset(): void {
		// The old question has to go first, because `onReset` may put a new one. If 0 was quoted
		// and the price is now 50, nothing is sent: `onReset` tests everything again and asks with
		// 50.
		host().removeSystemHintLayer();
		// The record may have caught up while the question stood.
		if (TowerManager.getResetPrice() !== MSG_tower_reset.clientInfo.resetCost) return this.onReset();
		MSG_tower_reset.send(
			onReply<"1703">((reply) => {
				MSG_tower_reset.recv(reply);
				afterRefresh([ITEM_TYPE.YUANBAO]);
				this.checkStatus();
			}, REFUSALS.reset),
		);
	}

	// ---- replies

	/** When the server finds a climb wrong, the run is not where the screen shows it. */
	private orRefresh<Id extends "1701" | "1705">(heard: ReplyCallback<Id>): ReplyCallback<Id> {
		// The handler hears each answer first, whatever its code. After an ERROR the tower's
		// record is fetched, and then the quick-run window is removed: as long as it stands,
		// `offerBonuses` offers nothing.
		return (reply, stateCode, msgId) => {
			heard(reply, stateCode, msgId);
			if (stateCode !== MSG_RESULT_TOWER.ERROR) return;
			afterRefresh(String(ROLE_FLAG.TOWER), () => {
				host().removeTowerQuickThreeStarLayer();
				this.checkStatus();
			});
		};
	}

	private readonly onFought = onReply<"1701">((reply) => {
		MSG_tower_battle.recv(reply);
		// Read after `recv`, so that `towerId` is the floor just won. Were GROUP 3, floor 6 would
		// set the mark and floor 7 would not. A lost fight sets it to false.
		due().isShowChapterChest = reply.result === BATTLE_RESULT.WON && DataManager.roleBaseInfo.towerId % GROUP === 0;
		beginFight({ refresh: kindsWon(reply) });
	}, REFUSALS.climb);

	private readonly onClimbed = onReply<"1705">((reply) => {
		MSG_tower_oneKeyChallenge.recv(reply);
		// The mark is set once the refresh is through, not before: a check that runs in between
		// would otherwise open the result over old figures. The refresh covers the kinds of item
		// won and the tower itself; a reply without a reward counts as an empty list.
		afterRefresh(
			DataManager.updateInfoByList(getTypeListByStr(reply.oneKeyReward ?? ""), String(ROLE_FLAG.TOWER)),
			() => {
				due().OneKeyTowerResult = true;
				this.checkStatus();
			},
		);
	}, REFUSALS.climb);

	/**
	 * The second part of an answer is its state code, as in `orRefresh`. An ERROR ends here
	 * without a tip; other codes go through `onReply`, with the refusals for bonuses.
	 */
	private readonly onChosen: ReplyCallback<"1702" | "1706"> = (...answer) => {
		// Another phone has chosen: the record is read anew, and the window closes.
		if (answer[1] === MSG_RESULT_TOWER.ERROR) return;
		onReply<"1702" | "1706">((reply) => {
			(this.choice instanceof YZGQChooseBuffLayer ? MSG_tower_chooseBuff : MSG_tower_oneKeyChooseBuff).recv(reply);
			this.checkStatus();
		}, REFUSALS.bonus)(...answer);
	};

	/**
	 * The offer is looked up in the record after `recv`. If it yields no item, an empty list goes
	 * to `receive`.
	 */
	private readonly onBought = onReply<"1704">((reply) => {
		UI_Tools.showTips(STRID.GMPTZC);
		MSG_tower_buyDiscounts.recv(reply);
		this.checkStatus();
		const offer = TowerManager.getOffer();
		const item = offer && itemOfOffer(offer);
		receive(item ? [item] : []);
	}, REFUSALS.offer);
}
