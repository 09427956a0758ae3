/*
 * Lets the player lay fragments into a `Crucible`, shows the chances they give and sends them off
 * to be smelted. Each tap changes the crucible first, and `showSlots` then redraws slots and
 * chances from it. The screen hands itself to the selection layer, which reads `candidates` and
 * calls `OnSelectItem`. A change in the record builds a new crucible from the old one, while a
 * finished smelt starts with an empty one.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import type { response4201 } from "#cfg/messages.gen";
import { ui_ronglian_zhong_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Bar, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemsOf, itemType } from "#model/items";
import { type Candidate, Crucible, chancesOf, SLOTS } from "#model/smelt/crucible";
import { MSG_smelt_do } from "#msg/smelt";
import { MSG_STATE_OK, type ReplyCallback } from "#net/net";
import { afterRefresh } from "#ui/framework/after-refresh";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { usingUp } from "#utils/replies";
import { SmelterScreen } from "./smelter-screen";

const { TANK_PIECE } = ITEM_TYPE;

/** Shows what a smelt has given, and tells its kinds. */
function showGain({ smeltingValue = 0, rewardType, rewardId = 0, rewardNum = 1 }: Partial<response4201>): number[] {
	const gain = rewardType ? getItemsOf({ type: itemType(rewardType), id: rewardId, num: rewardNum }) : [];
	// Without a reward the tip tells the growth: the value in the reply less the one in the
	// record, so 250 against a recorded 200 shows 50. This has to run before the record takes in
	// the new value, or the difference would be 0.
	if (gain.length > 0) UI_Tools.showReward(gain);
	else UI_Tools.showTips(makeStr(STRID.RONGLIANZHD, smeltingValue - DataManager.roleBaseInfo.smeltingValue));
	return rewardType ? [rewardType] : [];
}

/** Up to five hero fragments melt into one. */
export class SmeltLayer extends SmelterScreen {
	private crucible = new Crucible();
	private readonly slotList = Array.from({ length: SLOTS }, (_, slot) => {
		const ground = find(this.ui, `img_ronglianz_di${slot + 1}`, Panel);
		return ItemCell.inBox(UI_Tools.onClick(ground, () => this.onSlotClick(slot)));
	});

	constructor() {
		super(ui_ronglian_zhong_json, STRID.RONGLIANBT);
		this.onButton("btn_ronglians_choujiang", () => SceneManager.showLayer(LAYER_ID.DICE));
		this.onButton("btn_ronglianz_yijiantianjia", () => this.OneKeyAdd());
		this.onButton("btn_ronglianz_ronglian", () => this.onSmelt());
		followRecord(this, () => this.initData(this.crucible));
	}

	protected override onEnter(): void {
		super.onEnter();
		this.initData();
	}

	/** `former`: what lies in it stays, as far as the player still has it. */
	private initData(former?: Crucible): void {
		this.crucible = new Crucible(former);
		this.write("lb_ronglians_ronglianzhi", DataManager.roleBaseInfo.smeltingValue);
		this.showSlots();
	}

	private showSlots(): void {
		this.slotList.forEach((cell, slot) => {
			const candidate = this.crucible.slots[slot];
			cell.visible = Boolean(candidate);
			if (candidate) cell.showItem(candidate.item);
		});
		this.UpdateSmeltProp();
	}

	private UpdateSmeltProp(): void {
		chancesOf(this.crucible.filling.map(({ item }) => item.quality)).forEach((chance, i) => {
			this.write(`lb_ronglianz_${i + 1}`, `${chance.toFixed(1)}%`);
			// The label keeps the figure as it is, while the bar stops at 100.
			find(this.ui, `pb_ronglianz_gailv${i + 1}`, Bar).percent = Math.min(chance, 100);
		});
	}

	// ---- taps

	get candidates(): readonly Candidate[] {
		return this.crucible.itemList;
	}
	OnSelectItem(candidate: Candidate): void {
		if (this.crucible.isFull) return UI_Tools.showTips(STRID.RLCCYM);
		// The candidate may come from a list drawn earlier, so it is looked up again by id in the
		// present crucible. If it is gone, nothing is added.
		const now = this.candidates.find(({ id }) => id === candidate.id);
		if (now) this.crucible.add(now);
		this.showSlots();
	}

	private onSlotClick(slot: number): void {
		// An empty slot opens the selection and a filled one is emptied. The slot number is not
		// passed on, so `add` alone settles where the chosen fragment goes.
		if (!this.crucible.slots[slot]) return void SceneManager.getTopLayer().showSmeltSelectLayer(this);
		this.crucible.takeOut(slot);
		this.showSlots();
	}

	private OneKeyAdd(): void {
		if (this.crucible.isFull) return UI_Tools.showTips(STRID.CCYM);
		this.crucible.fillUp();
		this.showSlots();
	}

	private onSmelt(): void {
		const goodsUidList = this.crucible.filling.map(({ id }) => id);
		if (goodsUidList.length === 0) return UI_Tools.showTips(STRID.MYRLCL);
		MSG_smelt_do.clientInfo = { smeltingType: TANK_PIECE, goodsUidList };
		// The screen may have closed before this runs. Without a `former` crucible all the slots
		// come up empty.
		const beginAnew = (): void => void (this.alive && this.initData());
		const heard: ReplyCallback<"4201"> = (reply, code) => {
			const isGranted = code === MSG_STATE_OK;
			if (!isGranted) UI_Tools.showTips(makeStr(STRID.RLSB, code));
			const gained = isGranted ? showGain(reply ?? {}) : [];
			// The set drops the repeated kind when the gain is itself a `TANK_PIECE`. A refusal
			// takes this path too, so the slots are emptied either way.
			afterRefresh([...new Set([TANK_PIECE, ...gained])], beginAnew);
		};
		usingUp(() => MSG_smelt_do.send(heard), beginAnew);
	}
}
