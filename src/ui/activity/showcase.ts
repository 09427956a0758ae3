import { STRID } from "#cfg/texts";
import { find, type Node, Panel, Widget } from "#kit";
import { GIFT_STATE } from "#model/activity/activity-data";
import type { ItemRecord } from "#model/items";
import { SceneManager } from "#ui/framework/scene-manager";
import { RewardCells } from "#ui/widgets/reward-cells";
import { Parts } from "#utils/parts";

const PLACES = 4;

/** A gift that a recharge earns: its things in a row, and below them the way to the recharge, the claim or the stamp. */
export class Showcase {
	private readonly rewards: RewardCells;

	constructor(
		private readonly ui: Node,
		claim: () => void,
	) {
		this.rewards = new RewardCells(ui, PLACES);
		Parts.caption(ui, "btn_recharge", STRID.QWCZ);
		Parts.onButton(ui, "btn_recharge", () => SceneManager.getTopLayer().showVipRechargeLayer());
		Parts.onButton(ui, "btn_take", claim);
	}

	/** `state`: a value of `GIFT_STATE`. */
	show(gift: readonly ItemRecord[], state: number, offersRecharge = state === GIFT_STATE.UNEARNED): void {
		this.rewards.show(gift);
		for (const [i, cell] of this.rewards.cells.entries())
			cell.setItemAnimation(i < gift.length && state !== GIFT_STATE.CLAIMED);
		find(this.ui, "btn_recharge", Widget).visible = offersRecharge;
		find(this.ui, "btn_take", Widget).visible = state === GIFT_STATE.CLAIMABLE;
		find(this.ui, "panel_taken", Panel).visible = state === GIFT_STATE.CLAIMED;
	}
}
