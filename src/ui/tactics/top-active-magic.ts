/*
 * Shows the gem and the further costs of one mastery point and sends the inlay. open looks up the
 * point and binds the button; the followed record then draws it again when holdings change. The
 * window does not judge the reply: it passes on the callback of the mastery screen, which also
 * closes it.
 */
import { attributeGain } from "#cfg/attribute-words";
import { LAYER_ID } from "#cfg/layer-id";
import { ui_zhenfayandu_jihuo_json } from "#cfg/res";
import { find, Panel, Text } from "#kit";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { getItemListByStr } from "#model/items";
import { bonusOf, gemOf, type MasteryPoint } from "#model/tactics/mastery";
import { MSG_tactical_inlay } from "#msg/tactics";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { CostCell } from "#ui/widgets/cost-cell";
import { followRecord } from "#utils/follow-record";
import { MagicStudyMainLayer } from "./magic-study-main-layer";

const HEIGHT = { bare: 352, ofTwoCosts: 72 };

/**
 * Null if another screen lies below; the callers then send without a callback or fall back to the
 * first tactic.
 */
function masteryScreen(): MagicStudyMainLayer | null {
	const screen = SceneManager.getCurLayer();
	return screen instanceof MagicStudyMainLayer ? screen : null;
}

/** What a mastery point costs. Whether the player has it, the server says; the screen hears of that. */
export class TopActiveMagic extends PopUpWindow {
	private readonly gem = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly slots = [1, 2, 3, 4].map(
		(slot) =>
			new CostCell(find(this.ui, `img_zfydjh_daoju${slot}`, Panel), ({ id, type }) =>
				SceneManager.getTopLayer().showDetailByIdAndType(id, type),
			),
	);

	/**
	 * Null until open has run, and redraw does nothing as long as it is.
	 */
	private point: MasteryPoint | null = null;
	private readonly redraw = followRecord(this, () => this.point && this.draw(this.point));

	constructor() {
		super(ui_zhenfayandu_jihuo_json, ["btn_zfydjh_guanbi"]);
		this.onButton("btn_zfydjh_ronglian", () => this.onSmelt());
		this.closeWhenCaughtUp();
	}

	open(type: number, level: number): void {
		this.point = DataManager.getBaseTacticalLevelInfoById(type, level);
		// Bound here and not in the constructor, because type and level are known only now.
		this.onButton("btn_zfydjh_jihuo", () => MSG_tactical_inlay.send(type, level, masteryScreen()?.messageCallback));
		this.redraw();
	}

	private draw(point: MasteryPoint): void {
		const gem = gemOf(point);
		// Without a gem the window is left as it was.
		if (!gem) return;
		this.gem.showItem({ ...gem, name: "", num: undefined }).openDetailOnTap(gem);
		this.write("lb_gem", gem.name);
		const gains = Object.entries(bonusOf([point])).map((gain) => attributeGain(...gain));
		this.write("lb_gain", gains.join("\n"));
		UI_Tools.setLabelColor(find(this.ui, "lb_zfydjh_xiaohao", Text), heldOf(gem.type, gem.id), gem.num ?? 0, true);
		const costs = getItemListByStr(point.needitems);
		// Costs stand two to a row, so three of them need two rows: 352 + 2 * 72 = 496. More costs
		// than slots add no height.
		this.ui.height = HEIGHT.bare + Math.ceil(Math.min(costs.length, this.slots.length) / 2) * HEIGHT.ofTwoCosts;
		this.slots.forEach((slot, at) => {
			// Slots beyond the costs get undefined with 0 held and 0 needed, so nothing is left
			// over from the point before.
			const cost = costs[at];
			slot.show(cost, cost ? heldOf(cost.type, cost.id) : 0, cost?.num ?? 0);
		});
	}

	private onSmelt(): void {
		this.remove();
		// Notes the shown tactic for the way back from smelting; it must be read before showLayer
		// changes the current screen.
		MagicStudyMainLayer.TAG = masteryScreen()?.lastPageIndex ?? 0;
		SceneManager.showLayer(LAYER_ID.TACTICALSMELT);
	}
}
