/*
 * Draws the gold page for a piece and sends the request for its next level. `linesOf` compares the
 * bonuses of the present level with those of the next, and the base class shows them in the
 * preview. `draw` then adds the experience bar, the owned stones and the essence with its price. A
 * click asks the forge for the callbacks, which locks the screen, and passes them on with the
 * message.
 */
import { ui_zhuangbeilianjin_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Panel } from "#kit";
import { heldItems } from "#model/cost-test";
import { goldBonuses, goldStep, isFullyGilded } from "#model/equipment/gilding";
import { getItemByStr } from "#model/items";
import type { RoleEquip } from "#model/record/role-equip";
import { MSG_equip_gold } from "#msg/equipment";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { bonusLines, levelLine, type PreviewLine } from "#ui/widgets/preview";
import { GOLD } from "./growth-messages";
import { type Forge, GrowthTab } from "./growth-tab";
import { showOwnedStones, stoneCells } from "./stone-cells";

const MOST_ATTRIBUTES = 4;

/** A gold level takes an essence, and refine stones for its experience. The server says what is missing. */
export class GoldTab extends GrowthTab {
	/**
	 * These three fields search the layout that the base constructor has just added, and they are
	 * filled before the rest of this constructor runs, so the button exists when its handler is
	 * attached.
	 */
	private readonly stones = stoneCells(this.ui);
	private readonly essence = ItemCell.inBox(find(this.ui, "panel_essence", Panel));
	private readonly button = find(this.ui, "btn_zblj_shengjie", Button);

	constructor(forge: Forge) {
		super(forge, ui_zhuangbeilianjin_json);
		// The piece is read from the forge at the click, not when the tab is built, so the request
		// is about the piece that the screen holds then.
		UI_Tools.onClick(this.button, () => MSG_equip_gold.send(forge.piece.id, ...forge.expect(this, GOLD)));
	}

	linesOf(piece: RoleEquip): PreviewLine[] {
		const [level, isFull] = [piece.equipLianJinLevel, isFullyGilded(piece)];
		// At level 4 this sets the bonuses of 4 against those of 5. A fully gilded piece passes
		// null, so no bonus of a further level is looked up.
		const bonuses = bonusLines(goldBonuses(piece, level), isFull ? null : goldBonuses(piece, level + 1));
		const levels = levelLine(STRID.LJDJI, level, isFull, (value) => makeStr(STRID.LJJS, value));
		// The level line is not counted in the limit: with six attributes the preview gets five
		// lines, the level and the first four.
		return [levels, ...bonuses.slice(0, MOST_ATTRIBUTES)];
	}

	override draw(piece: RoleEquip): void {
		super.draw(piece);
		const { exp, cost } = goldStep(piece);
		// What a large stone has left over may be more than this level asks for.
		this.drawBar(Math.min(piece.equipLianJinExp, exp), exp, isFullyGilded(piece) ? STRID.DJYM : undefined);
		showOwnedStones(this.stones);
		const item = getItemByStr(cost);
		// When the cost names no item, the essence cell and its label are left untouched.
		if (!item) return;
		// The cell gets a copy without name and amount, while a tap opens the detail of the full
		// item.
		this.essence.showItem({ ...item, name: "", num: undefined }).openDetailOnTap(item);
		const owned = heldItems(item.id);
		UI_Tools.setLabelColor(this.words("lb_zblj_huafei"), owned, item.num ?? 0, true);
	}

	setEnabled(enabled: boolean): void {
		UI_Tools.setBtnEnabled(this.button, enabled);
	}
}
