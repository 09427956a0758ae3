/*
 * Draws the refining tab for the forge's current piece and turns taps into refine requests. Every
 * tap passes canRise first, which either lets it through or shows why not. A stone tap then goes
 * on to refineUp, while the one-key button opens a pop-up whose answer sends the request. Both
 * requests add what forge.expect returns for this tab and the kind of growth.
 */
import { ui_zhuangbeijinglian_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { Button, find } from "#kit";
import { heldItems } from "#model/cost-test";
import { growthGate } from "#model/equipment/gates";
import {
	isFullyRefined,
	refineBonuses,
	refineExp,
	refineExpUpTo,
	stoneExp,
	stonesFor,
} from "#model/equipment/refining";
import type { RoleEquip } from "#model/record/role-equip";
import { MSG_equip_auto_refine, MSG_equip_refine } from "#msg/equipment";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { bonusLines, levelLine, type PreviewLine } from "#ui/widgets/preview";
import { FLAG } from "./args";
import { AUTO_REFINE, REFINE } from "./growth-messages";
import { type Forge, GrowthTab } from "./growth-tab";
import { showOwnedStones, stoneCells } from "./stone-cells";

/** A tap on a stone spends as many of its kind as the next level takes; the one-key button asks for how many levels. */
export class RefineTab extends GrowthTab {
	private readonly stones = stoneCells(this.ui);
	private readonly oneKey = find(this.ui, "btn_zbjl_yjjinglian", Button);

	constructor(forge: Forge) {
		super(forge, ui_zhuangbeijinglian_json);
		// The map's order decides which label goes with which stone: the first entry writes
		// lb_stone1, the second lb_stone2.
		[...this.stones].forEach(([stone, cell], i) => {
			this.words(`lb_stone${i + 1}`).text = `+${stoneExp(stone)}`;
			UI_Tools.onClick(cell, () => this.canRise() && this.refineUp(stone));
		});
		UI_Tools.onClick(this.oneKey, () => this.canRise() && this.askForLevels());
	}

	linesOf(piece: RoleEquip): PreviewLine[] {
		// A full piece gets null instead of next-level bonuses, so refineBonuses is not asked
		// about a level past the last.
		const [level, isFull] = [piece.equipRefiningLevel, isFullyRefined(piece)];
		return [
			levelLine(STRID.JLDJI, level, isFull, (value) => value + STRID.JJJ2),
			...bonusLines(refineBonuses(piece), isFull ? null : refineBonuses(piece, level + 1)),
		];
	}

	override draw(piece: RoleEquip): void {
		super.draw(piece);
		const need = refineExp(piece.equipRefiningLevel, piece.getQuality());
		this.drawBar(piece.equipexp, need, isFullyRefined(piece) ? STRID.DJYM : undefined);
		showOwnedStones(this.stones);
	}

	setEnabled(enabled: boolean): void {
		for (const cell of this.stones.values()) cell.touchEnabled = enabled;
		UI_Tools.setBtnEnabled(this.oneKey, enabled);
	}

	/** Or else the player is told. */
	private canRise(): boolean {
		const { piece } = this.forge;
		// Fullness is tested first, so growthGate is consulted only for a piece that still has a
		// level to gain.
		const refusal = isFullyRefined(piece) ? STRID.SZJLDJ : growthGate(piece, FLAG.REFINE)?.tip;
		if (refusal) UI_Tools.showTips(refusal);
		return !refusal;
	}

	private refineUp(stone: number): void {
		const { piece } = this.forge;
		if (heldItems(stone) === 0) return UI_Tools.showTips(STRID.JLSBZ);
		// At least one stone is requested, even if stonesFor answers 0.
		const itemnum = Math.max(1, stonesFor(stone, refineExpUpTo(piece, piece.equipRefiningLevel + 1)));
		// send does not get the piece or the stone as arguments, so clientInfo has to be filled
		// before it is called.
		MSG_equip_refine.clientInfo = { equipSeqId: piece.id, itemid: String(stone), itemnum };
		MSG_equip_refine.send(...this.forge.expect(this, REFINE));
	}

	private askForLevels(): void {
		// The id is taken when the pop-up opens, so the levels chosen there go to that piece,
		// whatever the forge holds by then.
		const { id } = this.forge.piece;
		SceneManager.getTopLayer().showTopAutoRefine(id, (levels) =>
			MSG_equip_auto_refine.send(id, levels, ...this.forge.expect(this, AUTO_REFINE)),
		);
	}
}
