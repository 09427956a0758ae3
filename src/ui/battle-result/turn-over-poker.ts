/** Three cards after a won robbery or arena fight. The server has decided: whichever is picked shows the first entry. */

import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_jiesuan_fanpai_json, ui_jiesuan_fanpai_pai_json } from "#cfg/res";
import { call, delay, find, flip, Panel, Picture, sequence, Text, type Widget } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { getItemByIdAndType, getItemsOf, type ItemRecord, itemType } from "#model/items";
import { shownQuality } from "#model/shown-quality";
import { treasureOf } from "#model/treasure/treasure-manager";
import { MSG_snatch_rival_list, MSG_snatch_treasure } from "#msg/snatch";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { chooseRivalArgs, snatchTreasureArgs } from "#ui/snatch/args";
import { showOnPaper } from "#ui/widgets/goods-page";

/** Seconds from the pick. */
const TIME = { faceUp: 0.48, closable: 1, turned: 1.5 };

/** As replies list it. */
export interface CardEntry {
	type?: number;
	id?: number | string;
	num?: number;
}

/**
 * One card: the clickable `box` also runs the flip, while the faces and the glow belong to the
 * layout inside it.
 */
class Card {
	private readonly ui: Widget;

	constructor(readonly box: Panel) {
		this.ui = box.addChild(UI_Tools.getUI(ui_jiesuan_fanpai_pai_json));
	}

	/**
	 * The face is filled at once but not made visible until the swap. After `after` seconds the
	 * box flips from 0 to 90 degrees in 0.48 s, swaps back for face, and goes on to 180 in the
	 * remaining 1.02 s, so a turn ends 1.5 s after it begins.
	 */
	turn(item: ItemRecord, after: number): void {
		const face = find(this.ui, "panel_face", Panel);
		const cell = ItemCell.inBox(find(face, "panel_reward", Panel));
		showOnPaper(cell, find(face, "lb_name", Text), item);
		cell.touchEnabled = false;
		// Runs at 90 degrees, when the card is edge-on, so that the swap is not seen.
		const showFace = call(() => {
			face.visible = true;
			find(this.ui, "panel_back", Panel).visible = false;
		});
		this.box.run(sequence(delay(after), flip(TIME.faceUp, 0, 90), showFace, flip(TIME.turned - TIME.faceUp, 90, 180)));
	}

	shine(): void {
		const glow = find(this.ui, "img_glow", Picture);
		glow.visible = true;
		glow.run(UI_Tools.blingAction());
	}
}

export class TurnOverPoker extends PopUpWindow {
	private readonly cards = [1, 2, 3].map((place) => new Card(find(this.ui, `btn_jscbx_baoxiang${place}`, Panel)));
	private readonly hint = find(this.ui, "lb_jscbx_tishi", Text);
	/**
	 * The first record is what the player gets; the rest are what the other cards show.
	 */
	private list: ItemRecord[] = [];
	private type: number = BATTLE_TYPE.ARENA;
	/**
	 * Touches on the window are ignored until `tell` sets this, so the tap that picks a card
	 * cannot also close the window.
	 */
	private goToClose = false;

	constructor() {
		super(ui_jiesuan_fanpai_json, []);
		this.ground = "skin/deep-shade";
		this.hint.visible = false;
		for (const card of this.cards) UI_Tools.onClick(card.box, () => this.openBox(card));
		this.onTouch((phase) => {
			if (!this.goToClose) return;
			if (phase === "began") AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
			if (phase === "ended") this.close();
		});
	}

	/** `type`: a value of `BATTLE_TYPE`. */
	open(rewardList: readonly CardEntry[] | undefined, type: number): void {
		// Set before the early exit below, because `close` chooses the way out by it.
		this.type = type;
		// An entry that yields no record drops out, so the list may be shorter than the reply.
		this.list = (rewardList ?? []).flatMap(
			({ type = 0, id = 0, num }) => getItemByIdAndType(itemType(type), id, num) ?? [],
		);
		if (this.list.length > 0) return;
		// There is nothing to pick, and no other way out of the fight.
		this.visible = false;
		this.scheduleOnce(() => this.close(), 0);
	}

	private openBox(picked: Card): void {
		const [won, ...missed] = this.list;
		// A second finger may have been on another card already.
		if (!won || !picked.box.touchEnabled) return;
		// All cards lock before anything moves, and the guard above reads the same flag, so one
		// pick counts.
		for (const { box } of this.cards) box.touchEnabled = false;
		picked.shine();
		picked.turn(won, 0);
		const others = this.cards.filter((card) => card !== picked);
		// The missed items go to the remaining cards in order, and start at 1.5 s, when the picked
		// card has finished. With fewer items than cards the rest stay face down; surplus items
		// are skipped.
		for (const [i, item] of missed.entries()) others[i]?.turn(item, TIME.turned);
		// At 1 s the picked card already shows its face, which appears at 0.48 s, so the player
		// may leave before the other cards turn.
		this.scheduleOnce(() => this.tell(won), TIME.closable);
	}

	private tell(item: ItemRecord): void {
		this.goToClose = true;
		this.hint.visible = true;
		find(this.ui, "lb_jscbx_tishi1", Text).visible = false;
		this.write("lb_jscbx_jianglimingcheng", `${item.name} x${item.num}`).color = UI_Tools.getColorWithQuality(
			shownQuality(item),
		);
	}

	private close(): void {
		this.remove();
		if (this.type === BATTLE_TYPE.ROB) leaveRobbery(this.list[0]);
		else SceneManager.BackGameScene(LAYER_ID.JUNBEIJINGSAI);
	}
}

/**
 * The chip counts as gained when the picked item or the robbery itself gave the one aimed at. An
 * aim of 0 means no chip, and a missing `won` becomes NaN, which equals nothing.
 */
function leaveRobbery(won: ItemRecord | undefined): void {
	const aimedAt = MSG_snatch_rival_list.clientInfo.treasureChipId;
	const robbed = MSG_snatch_treasure.serverInfo.treasureChipId;
	chooseRivalArgs.haveChip = aimedAt !== 0 && (Number(won?.id) === aimedAt || robbed === aimedAt);
	if (!chooseRivalArgs.haveChip) return SceneManager.BackGameScene();
	// Filled in before the scene changes, so that the treasure screen can read it when it opens.
	snatchTreasureArgs.treasureId = treasureOf(aimedAt);
	SceneManager.BackGameScene(LAYER_ID.SNATCHTREASURE);
	UI_Tools.showReward(getItemsOf({ type: ITEM_TYPE.TREASURE_PIECE, id: aimedAt, num: 1 }));
}
