/*
 * Draws the terrace floor held in MSG_bronzePeacockTerrace_info.serverInfo and turns taps into
 * requests to reset, change destiny or go on. No copy of the floor is kept here: a reply goes
 * through its message's recv first, and the redraw that follows reads floor() afresh. checkState
 * is the full redraw, which also opens or removes the choice layer, while updateValue covers the
 * buttons, labels and best rewards. Going on takes two stages: the reply opens the rewards window,
 * and the strip and boxes move only once PASS_REWARDS_CLOSED is heard.
 */
import { LAYER_ID } from "#cfg/layer-id";
import { ui_tongquetai_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { type Button, find, listen, Node, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getTypeListByStr } from "#model/items";
import { type FloorState, Terrace } from "#model/terrace/terrace";
import {
	MSG_bronzePeacockTerrace_changeDestiny,
	MSG_bronzePeacockTerrace_chooseModel,
	MSG_bronzePeacockTerrace_info,
	MSG_bronzePeacockTerrace_next,
	MSG_bronzePeacockTerrace_reset,
} from "#msg/terrace";
import type { MsgId, ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_TopInfoPanel } from "#ui/framework/top-info-panel";
import { UI_Tools } from "#ui/framework/ui-tools";
import { HELP_ID } from "#ui/help/args";
import { askIf } from "#ui/widgets/ask-if";
import { BoardScreen } from "#ui/widgets/board-screen";
import { followRecord } from "#utils/follow-record";
import { keepAsking } from "#utils/keep-asking";
import { onReply, orElse } from "#utils/replies";
import { BoxField } from "./box-field";
import { TopBPTChoiceModelLayer } from "./choice-model-layer";
import { type ClosedOffer, flyToShop } from "./discount-good-layer";
import { FloorStrip } from "./floor-strip";
import { DISCOUNT_GOOD_CLOSED, PASS_REWARDS_CLOSED } from "./news";
import { CAMP_NAME, REFUSALS } from "./words";

/**
 * Given to addChild so that the choice layer lies over the boxes, which are added without a depth.
 */
const CHOICE_DEPTH = 99;

const host = SceneManager.getTopLayer;
const floor = (): FloorState => MSG_bronzePeacockTerrace_info.serverInfo;
/**
 * A missing ishammer means that no floor is known yet; false is a real answer and counts as
 * arrived.
 */
const hasArrived = (): boolean => floor().ishammer !== undefined;
const vipLevel = (): number => DataManager.roleBaseInfo.vipLevel;

/** The first thing that a reset would throw away, as a question. */
function whatResetLoses(state: FloorState): string {
	// The order decides which question is put when several things would be lost: strikes, then the
	// way on, then changes. An empty string means that there is nothing to ask about.
	if (Terrace.canStrike(state)) return STRID.HYCZKN;
	if (Terrace.canPass(state)) return STRID.KJRXYC;
	return Terrace.changesLeft(state, vipLevel()) > 0 && !Terrace.isLastChapter(Terrace.floorOf(state))
		? STRID.KJXGMS
		: "";
}

/**
 * Label and openness of the goOn button. On a spent floor it offers changes, so with 2 left it is
 * open and with 0 it is shut. Otherwise canPass alone opens it, and the last chapter differs only
 * in its words.
 */
function wayOn(state: FloorState): { words: string; isOpen: boolean } {
	const changes = Terrace.changesLeft(state, vipLevel());
	if (Terrace.isSpent(state)) return { words: makeStr(STRID.KGM, changes), isOpen: changes > 0 };
	const atTheTop = state.iscross ? STRID.YTG : STRID.LQTGJL;
	return {
		words: Terrace.isLastChapter(Terrace.floorOf(state)) ? atTheTop : STRID.JRXYC,
		isOpen: Terrace.canPass(state),
	};
}

/** The Bronze Peacock Terrace: nine boxes on each floor, one of which holds the key to the next. */
export class BronzePeacockTerraceMainLayer extends BoardScreen {
	private readonly ask = keepAsking(this, () =>
		MSG_bronzePeacockTerrace_info.send(
			onReply((reply) => {
				MSG_bronzePeacockTerrace_info.recv(reply);
				this.checkState();
			}, REFUSALS.info),
		),
	);
	private readonly reset = this.onButton("btn_tqt2_chongzhi", () => this.onReset());
	/**
	 * Tests isSpent at the moment of the tap, the same test by which wayOn picks the label, so
	 * words and action agree.
	 */
	private readonly goOn = this.onButton("btn_tqt2_gaiming", () =>
		Terrace.isSpent(floor()) ? this.onChangeDestiny() : this.onNext(),
	);
	private readonly rules = this.onButton("btn_tqt2_bangzhu", () => host().showTopBPTChangeDistinyDescLayer());
	private readonly shop = this.onButton("btn_tqt1_anniu2", () => SceneManager.showLayer(LAYER_ID.TONGQUETAI_SHOP));
	private readonly strip = new FloorStrip(find(this.ui, "slv_tqt3_ditu", Panel));
	private readonly bestRewrdsList = [1, 2].map((n) => ItemCell.inBox(find(this.ui, `img_tqt3_icon${n}`, Panel)));
	/**
	 * The callbacks use reset and goOn, so those two fields have to stay declared above this one:
	 * initialisers run from top to bottom.
	 */
	private readonly boxes = this.addChild(
		new BoxField(this.ui, {
			struck: () => this.updateValue(),
			setTouchEnable: (enable) => {
				this.reset.touchEnabled = this.goOn.touchEnabled = enable;
			},
		}),
	);
	private topChoiceModelLayer: TopBPTChoiceModelLayer | null = null;

	constructor() {
		super({
			layout: ui_tongquetai_json,
			title: STRID.TONGQUETAI,
			topInfo: UI_TopInfoPanel.TYPE.VIP,
			helpId: HELP_ID.TONGQUETAI_HELP,
		});
		this.onButton("btn_tqt1_anniu3", () => host().showTopBPTRankListLayer());
		// The resets and changes left depend on the VIP level in the player's record, so they are
		// redrawn from here as well as after replies.
		followRecord(this, () => this.updateValue(), { isBusy: () => this.boxes.isLocked });
		listen(this, PASS_REWARDS_CLOSED, () => this.runNextChaper());
		listen(this, DISCOUNT_GOOD_CLOSED, (offer) => flyToShop(this, offer as ClosedOffer, this.shop));
	}

	protected override onEnter(): void {
		super.onEnter();
		// Clears an action still running on the shop button, and the scale it may have left
		// behind, before the screen is seen again.
		this.shop.stopActions();
		this.shop.scale = 1;
		// Draws what is already known first, so that the screen does not wait for the answer to
		// ask().
		this.checkState();
		this.ask();
	}

	// ---- drawing

	private checkState(): void {
		// The choice is due only when ishammer has arrived and is false; while it is undefined the
		// layer stays away.
		this.offerPackages(hasArrived() && !floor().ishammer);
		this.boxes.show();
		this.updateValue();
		this.strip.updateChapter(Terrace.floorOf(floor()));
	}

	private offerPackages(isDue: boolean): void {
		if (isDue) {
			const chosen = onReply<"4901">((reply) => {
				MSG_bronzePeacockTerrace_chooseModel.recv(reply);
				this.afterPaying();
			}, REFUSALS.chooseModel);
			// checkState runs on entering and again with replies, so an open layer is kept and not
			// stacked twice. The other branch sets the field to null so that a later choice builds
			// a new one.
			this.topChoiceModelLayer ??= this.addChild(new TopBPTChoiceModelLayer(chosen), CHOICE_DEPTH);
		} else {
			this.topChoiceModelLayer?.remove();
			this.topChoiceModelLayer = null;
		}
	}

	private updateValue(): void {
		const state = floor();
		const resets = Terrace.resetsLeft(state, vipLevel());
		const { words, isOpen } = wayOn(state);
		// Both buttons are set before the arrival check below, which keeps them shut while the
		// floor is unknown; the labels are left alone until then.
		this.offer(this.reset, hasArrived() && resets > 0);
		this.offer(this.goOn, hasArrived() && isOpen);
		this.updateBestRewards();
		if (!hasArrived()) return;

		const { campid = 0, camprank = 0, camppoint = 0 } = state;
		const price = Terrace.resetPrice(state);
		// A price of 0 with 2 resets left reads as free and hides price and icon. A price of 0
		// with no resets left is not called free, and the number is shown.
		const isFree = price === 0 && resets > 0;
		this.write("lb_tqt2_shuliang", Terrace.hammersLeft(state));
		this.write("lb_tqt2_chongzhi1", makeStr(STRID.SYCZCS, resets));
		this.write("lb_tqt2_chongzhi2", STRID.MF).visible = isFree;
		this.write("lb_tqt2_huafei", price).visible = find(this.ui, "img_price", Node).visible = !isFree;
		this.write(
			"lb_tqt1_jifenpaihang",
			makeStr(STRID.ZYPMJF, CAMP_NAME[campid] ?? "", camprank, UI_Tools.getNumString(camppoint)),
		);
		this.write("lb_tqt2_gaiming", words);
		// The rules button belongs to changing destiny, which goOn offers only on a spent floor.
		this.rules.visible = Terrace.isSpent(state);
	}

	private offer(button: Button, isOpen: boolean): void {
		button.bright = isOpen;
		// While the boxes are locked an open button keeps its bright look but takes no touches.
		button.touchEnabled = isOpen && !this.boxes.isLocked;
	}

	private updateBestRewards(): void {
		const rewards = Terrace.bestRewardsOf(floor());
		this.bestRewrdsList.forEach((cell, i) => {
			// With fewer rewards than cells the surplus cells are hidden. The cell shows the item
			// without its name, but the detail gets the whole item.
			const reward = rewards[i];
			cell.visible = reward !== undefined;
			if (reward)
				cell
					.showItem({ ...reward.item, name: "" })
					.openDetailOnTap(reward.item)
					.setIconGray(!reward.isFound);
		});
	}

	// ---- taps and replies

	/** The callbacks of a button's request. It takes no touches until the next redraw, which a failure brings at once. */
	private holding<Id extends MsgId>(button: Button, callback: ReplyCallback<Id>) {
		button.touchEnabled = false;
		// The result is spread into send. On failure updateValue works out the button's state
		// again instead of simply switching it back on.
		return orElse(callback, () => this.updateValue());
	}

	private afterPaying(): void {
		// The full checkState is needed here because ishammer may have changed, and with it
		// whether the choice layer belongs on the screen.
		this.checkState();
		afterRefresh([]);
	}

	private onReset(): void {
		// A price of 0 passes even with no ingots, as 0 < 0 is false; at a price of 50, a player
		// with 49 gets the tip and nothing is sent.
		if (DataManager.roleBaseInfo.ingot < Terrace.resetPrice(floor())) return UI_Tools.showTips(STRID.YBAOBZ);
		const question = whatResetLoses(floor());
		const granted = onReply<"4904">((reply) => {
			MSG_bronzePeacockTerrace_reset.recv(reply);
			this.afterPaying();
		}, REFUSALS.reset);
		// holding() is called inside the confirmed action, so the button is not disabled for a
		// player who is asked and declines.
		askIf(question !== "", question, () => MSG_bronzePeacockTerrace_reset.send(...this.holding(this.reset, granted)));
	}

	private onChangeDestiny(): void {
		const granted = onReply<"4905">((reply) => {
			// recv has to come first, since the redraw and the strip both read the floor it
			// updates.
			MSG_bronzePeacockTerrace_changeDestiny.recv(reply);
			this.updateValue();
			this.strip.updateChapter(Terrace.floorOf(floor()));
			this.boxes.runChangeBoxAction();
		}, REFUSALS.changeDestiny);
		MSG_bronzePeacockTerrace_changeDestiny.send(...this.holding(this.goOn, granted));
	}

	private onNext(): void {
		// Read before sending, because the reply may move the floor on while the rewards shown are
		// those of the chapter being left.
		const chapter = Terrace.floorOf(floor());
		const granted = onReply<"4906">((reply) => {
			MSG_bronzePeacockTerrace_next.recv(reply);
			host().showTopBPTGetPassRewardsLayer(chapter);
			afterRefresh(getTypeListByStr(Terrace.passReward(chapter, vipLevel())));
		}, REFUSALS.next);
		askIf(Terrace.canStrike(floor()), STRID.HYCZKW, () => {
			// Stays in clientInfo after the request: runNextChaper reads it to learn which chapter
			// was passed.
			MSG_bronzePeacockTerrace_next.clientInfo.chapter = chapter;
			MSG_bronzePeacockTerrace_next.send(...this.holding(this.goOn, granted));
		});
	}

	private runNextChaper(): void {
		// After the last chapter there is no further floor, so the boxes are not changed and the
		// strip is told so.
		const leadsOn = !Terrace.isLastChapter(MSG_bronzePeacockTerrace_next.clientInfo.chapter);
		this.updateValue();
		this.strip.updateChapter(Terrace.floorOf(floor()), leadsOn);
		if (leadsOn) this.boxes.runChangeBoxAction();
	}
}
