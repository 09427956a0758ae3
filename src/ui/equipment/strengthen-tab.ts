/*
 * Shows a piece's strength level, its bonus now and after the next level, and the price, and sends
 * requests to raise it. Both buttons end in intensify and differ only in the time value they pass.
 * The price is drawn for the player to see but does not hold a tap back.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { ui_qianghua_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find, Panel } from "#kit";
import { DataManager } from "#model/data-manager";
import { isFullyStrengthened, strengthBonus, strengthenCost } from "#model/equipment/strengthening";
import { GuideManager } from "#model/guide/guide-manager";
import type { RoleEquip } from "#model/record/role-equip";
import { MSG_equip_intensify, STRENGTHEN } from "#msg/equipment";
import { UI_Tools } from "#ui/framework/ui-tools";
import { bonusLines, levelLine, type PreviewLine } from "#ui/widgets/preview";
import { GuideMark } from "#utils/clicks";
import { INTENSIFY } from "./growth-messages";
import { type Forge, GrowthTab } from "./growth-tab";

/** Coins for levels, once or five times. Nothing is checked here: the server says what is missing. */
export class StrengthenTab extends GrowthTab {
	private readonly once = find(this.ui, "btn_qianghua_qh", Button);
	private readonly fiveTimes = find(this.ui, "btn_qianghua_qh5ci", Button);

	constructor(forge: Forge) {
		super(forge, ui_qianghua_json);
		// Marks this button for the guide under a fixed name; the five-times button carries no
		// mark.
		this.once.addChild(new GuideMark(GUIDE_BTN_NAME.UPGRADE_UPGRADE_BTN));
		// Without a click: the hammer is heard instead.
		this.once.onTap((button) => this.intensify(button, STRENGTHEN.ONCE));
		this.fiveTimes.onTap((button) => this.intensify(button, STRENGTHEN.FIVE_TIMES));
	}

	linesOf(piece: RoleEquip): PreviewLine[] {
		// The level is written against the piece's own maximum, as in "12/40". A full piece gets
		// null instead of a next bonus.
		const [level, isFull] = [piece.equipStrengthLevel, isFullyStrengthened(piece)];
		return [
			levelLine(STRID.QHDJI, level, isFull, (value) => `${value}/${piece.getMaxUpgradeLevel()}`),
			...bonusLines([strengthBonus(piece)], isFull ? null : [strengthBonus(piece, level + 1)]),
		];
	}

	override draw(piece: RoleEquip): void {
		super.draw(piece);
		const isFull = isFullyStrengthened(piece);
		const cost = this.words("lb_qianghua_jinbi");
		// Takes the coins held along with the price, so the colour depends on both and is set anew
		// at each draw.
		UI_Tools.setLabelColor(cost, DataManager.roleBaseInfo.coin, strengthenCost(piece));
		cost.text = String(strengthenCost(piece));
		// The cost panel and the label for a full piece exclude each other.
		find(this.ui, "panel_cost", Panel).visible = !isFull;
		this.words("lb_qianghua_yimanji").visible = isFull;
	}

	setEnabled(enabled: boolean): void {
		for (const button of [this.once, this.fiveTimes]) UI_Tools.setBtnEnabled(button, enabled);
	}

	private intensify(button: Button, time: string): void {
		// The guide hears of the press before the request goes out, whatever the server answers.
		GuideManager.onBtnPressed(button);
		// Piece and time travel in clientInfo, so it must be set before send.
		MSG_equip_intensify.clientInfo = { equipSeqId: this.forge.piece.id, time };
		MSG_equip_intensify.send(...this.forge.expect(this, INTENSIFY));
	}
}
