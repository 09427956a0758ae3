/*
 * Asks for a number of levels and shows what they cost in stones before anything is sent. open
 * sets the piece and the callback, the step buttons change the count, and each change ends in draw
 * through redraw. draw reads the piece anew and fits the count to what is affordable.
 */
import { ui_yijianjinglian_json } from "#cfg/res";
import { STRID } from "#cfg/texts";
import { clamp, find, Panel } from "#kit";
import { EquipManager } from "#model/equipment/equip-manager";
import { affordableRefineLevels, refineExpUpTo, refineLevelReached, spendingOfStones } from "#model/equipment/refining";
import { RoleEquip } from "#model/record/role-equip";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { followRecord } from "#utils/follow-record";
import { stoneCells } from "./stone-cells";

/**
 * The keys are the button names in the layout, the values what a tap adds to the count.
 */
const STEPS = { btn_minus10: -10, btn_minus1: -1, btn_plus1: 1, btn_plus10: 10 };

/** By how many levels shall a piece be refined? It shows the stones that this takes. */
export class TopAutoRefine extends PopUpWindow {
	private readonly icon = ItemCell.inBox(find(this.ui, "panel_icon", Panel));
	private readonly stones = stoneCells(this.ui);
	/**
	 * An empty piece until open brings a real one, so draw needs no null check.
	 */
	private piece = new RoleEquip();
	private levels = 1;
	private readonly redraw = followRecord(this, () => this.draw());

	constructor() {
		super(ui_yijianjinglian_json, ["btn_close", "btn_cancel"]);
		for (const [name, by] of Object.entries(STEPS)) this.onButton(name, () => this.step(by));
	}

	/** `refine` sends the request, and hears of its answer. */
	open(seqId: string, refine: (levels: number) => void): void {
		// An unknown id leaves the previous piece in place.
		this.piece = EquipManager.getEquipInfoById(seqId) ?? this.piece;
		const { piece } = this;
		this.levels = 1;
		this.icon.setIcon(piece.getIconSrc());
		this.icon.setQuality(piece.getQuality());
		this.write("lb_name", piece.getBaseInfo()?.EquipName ?? "").color = UI_Tools.getColorWithQualityBlack(
			piece.getQuality(),
		);
		this.onButton("btn_ok", () => {
			// The count never falls below 1, even with no stones, so affordability has to be asked
			// again here. The window then stays open.
			if (affordableRefineLevels(this.piece) === 0) return UI_Tools.showTips(STRID.SZJLBZ);
			refine(this.levels);
			this.remove();
		});
		this.redraw();
	}

	private get most(): number {
		// 1 even if nothing is affordable, which keeps the lower bound of the clamp in step from
		// exceeding the upper.
		return Math.max(1, affordableRefineLevels(this.piece));
	}

	private draw(): void {
		// The record may have changed since the last draw, so the piece is looked up again. If 8
		// levels were chosen and 5 are affordable now, the count drops to 5.
		this.piece = EquipManager.getEquipInfoById(this.piece.id) ?? this.piece;
		this.levels = Math.min(this.levels, this.most);
		const target = this.piece.equipRefiningLevel + this.levels;
		const need = refineExpUpTo(this.piece, target);
		this.write("lb_now", this.piece.equipRefiningLevel);
		this.write("lb_count", this.levels);
		this.write("lb_target", refineLevelReached(this.piece, target));
		this.write("lb_need", need);
		spendingOfStones(need).forEach(({ stone, used, owned }, i) => {
			this.write(`lb_stone${i + 1}`, `${used}/${owned}`);
			// Grey means that this count uses none of the kind, even if the player owns some.
			this.stones.get(stone)?.setIconGray(used === 0);
		});
	}

	private step(by: number): void {
		// With 4 chosen and 7 affordable, +10 shows the tip and stops at 7, while -10 goes to 1
		// without a tip.
		if (this.levels + by > this.most) UI_Tools.showTips(STRID.YDKJLZ);
		this.levels = clamp(this.levels + by, 1, this.most);
		this.redraw();
	}
}
