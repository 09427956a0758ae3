/*
 * Lets the player pile up materials for a piece's next star and sends the pile to the server. draw
 * builds the heaps from the materials that fit the piece, and the cells refer to them by index.
 * Touching a cell starts a hold, update adds units to its heap frame by frame, and drawChoice
 * shows the result. The heaps carry the choice between these steps until star turns them into a
 * request.
 */
import { ui_zhuangbeishengxing_json } from "#cfg/res";
import { num } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Bar, Button, find, Panel, type TouchPhase } from "#kit";
import { AudioManager, SOUND_ID } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { EquipManager } from "#model/equipment/equip-manager";
import { MAX_STARS, type Material, starProgress } from "#model/equipment/stars";
import { getItemByIdAndType } from "#model/items";
import type { RoleEquip } from "#model/record/role-equip";
import { MSG_equip_upStar } from "#msg/equipment";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { EquipmentStar } from "#ui/widgets/equipment-star";
import { bonusLines, type PreviewLine } from "#ui/widgets/preview";
import { UPSTAR } from "./growth-messages";
import { type Forge, GrowthTab } from "./growth-tab";

/**
 * The layout's cells are numbered 1 to 10; materials from the eleventh on get no cell to be held
 * down.
 */
const CELLS = 10;

/** Seconds until a hold takes the next unit: the very first of a material waits longest, and then it goes ever faster. */
const pauseAfter = (inThisHold: number, inAll: number): number =>
	inAll === 0 ? 0.07 : inThisHold < 5 ? 0.06 : inThisHold < 25 ? 0.04 : 0.01;

/** An owned material, and how much of it is chosen. */
interface Heap extends Material {
	/** Of one unit. */
	exp: number;
	/**
	 * Stays between 0 and the owned number: update stops at num, and draw cuts it down when fewer
	 * are left.
	 */
	taken: number;
}

/** The player holds materials down until the bar is full; the button feeds them to the piece. */
export class StarTab extends GrowthTab {
	private readonly stars = EquipmentStar.inBox(find(this.ui, "pl_zbsx_xingji", Panel));
	private readonly button = find(this.ui, "btn_zbsx_shengxing", Button);
	private readonly promise = find(this.ui, "pb_zbsx_jinglianzhi2", Bar);
	private readonly added = this.words("lb_zbsx_jiajingyan");
	/**
	 * makeCell runs here before heaps has its first value. That works because its handlers read
	 * heaps only when touched.
	 */
	private readonly cells = Array.from({ length: CELLS }, (_, i) => this.makeCell(i));
	/**
	 * Replaced as a whole by each draw, so a heap object must not be kept beyond one.
	 */
	private heaps: Heap[] = [];
	/** The piece's sequence id. */
	private drawn = "";
	/**
	 * The running hold, or null. units counts what this hold has taken, waited the seconds since
	 * its last unit.
	 */
	private hold: { heap: Heap; units: number; waited: number } | null = null;

	constructor(forge: Forge) {
		super(forge, ui_zhuangbeishengxing_json);
		// The bar of what is chosen lies under that of what the piece has, in one trough.
		find(this.ui, "pb_exp", Bar).ground = "skin/none";
		UI_Tools.onClick(this.button, () => this.star());
	}

	private makeCell(index: number): ItemCell {
		const cell = ItemCell.inBox(find(this.ui, `img_zbsx_icon${index + 1}`, Panel));
		// The heap is looked up at each touch, since draw swaps the array; past its end this gives
		// undefined, which the handler accepts.
		cell.onTouch((phase) => this.chooseItemToStar(this.heaps[index], phase));
		// Switched on before the button is looked up below; drawChoice later shows it only while
		// something of the material is taken.
		cell.setShowReduceBtn(true);
		if (cell.reduceBtn) UI_Tools.onClick(cell.reduceBtn, () => this.reduce(this.heaps[index])).name = "btn_reduce";
		return cell;
	}

	/**
	 * Looks at the forge's piece, not at draw's argument, so draw relies on the two being the
	 * same.
	 */
	private get isFull(): boolean {
		return this.forge.piece.stars >= MAX_STARS;
	}
	private getItemChosenTotalExp(): number {
		// Three units worth 10 and one worth 50 make 80.
		return this.heaps.reduce((sum, { exp, taken }) => sum + exp * taken, 0);
	}

	// ---- drawing

	linesOf({ equipId, stars }: RoleEquip): PreviewLine[] {
		const at = (level: number) =>
			EquipManager.getStarPropertyByEquipIdAndLevel(equipId, level).map(
				({ type, value }) => [type, num(value)] as const,
			);
		// At the last star there is no next level to look up, so null is passed.
		return bonusLines(at(stars), stars < MAX_STARS ? at(stars + 1) : null);
	}

	/** The choice stays while the piece does, as far as the player still has what was chosen. */
	override draw(piece: RoleEquip): void {
		super.draw(piece);
		// Must come before the heaps are rebuilt: a hold that went on would count units on a heap
		// that is no longer shown.
		this.release();
		// Another piece, or the emptied id after a request, starts with nothing chosen.
		const chosen = piece.id === this.drawn ? this.heaps : [];
		this.drawn = piece.id;
		this.stars.reloadData(piece.stars);
		const { exp, need } = starProgress(piece);
		this.drawBar(exp, need, this.isFull ? STRID.FMDJYM : undefined);
		this.heaps = EquipManager.getStarUpgradeMaterials(piece.id, piece.equipId, piece.stars).map((material) => {
			const { type, id, num: owned } = material;
			// Old and new heaps are matched by type and id, as their places may have shifted. With
			// 8 chosen and 5 left, 5 stay chosen.
			const { taken = 0 } = chosen.find((one) => one.type === type && one.id === id) ?? {};
			const exp = DataManager.getItemWorthStarExpByTypeAndId(type, id) ?? 0;
			return { ...material, exp, taken: Math.min(taken, owned) };
		});
		this.cells.forEach((cell, i) => {
			const heap = this.heaps[i];
			const item = heap && getItemByIdAndType(heap.type, heap.id);
			// A cell disappears both when there is no heap for it and when the item is unknown.
			cell.visible = Boolean(item);
			if (item) cell.showItem({ ...item, name: "" });
		});
		this.words("lb_hint").text = this.heaps.length > 0 ? STRID.CAXZCL : STRID.MYSXCL;
		this.drawChoice();
	}

	private drawChoice(): void {
		this.heaps.slice(0, CELLS).forEach(({ num: owned, taken }, i) => {
			this.cells[i]?.setNumber(taken > 0 ? `${taken}/${owned}` : owned);
			this.cells[i]?.setShowReduceBtn(taken > 0);
		});
		const chosen = this.getItemChosenTotalExp();
		const { exp, need } = starProgress(this.forge.piece);
		// The bar shows what the piece would have. With exp 20, 30 chosen and 200 needed it stands
		// at 25; the last unit may carry it past 100.
		this.promise.percent = chosen > 0 ? ((exp + chosen) / need) * 100 : 0;
		this.added.text = chosen > 0 ? `+${UI_Tools.getNumString(chosen)}` : "";
		// drawChoice runs after each unit, so the blinking starts only on an idle node and does
		// not pile up. Once nothing is chosen, full opacity is restored, as the action may have
		// been stopped halfway.
		for (const node of [this.promise, this.added]) {
			if (chosen === 0) {
				node.stopActions();
				node.opacity = 255;
			} else if (node.busy === 0) node.run(UI_Tools.blingAction());
		}
	}

	setEnabled(enabled: boolean): void {
		for (const cell of this.cells) cell.touchEnabled = enabled;
		UI_Tools.setBtnEnabled(this.button, enabled);
	}

	// ---- choosing

	private chooseItemToStar(heap: Heap | undefined, phase: TouchPhase): void {
		// A finger that drifts keeps its hold; any phase other than "began" ends it.
		if (phase === "moved") return;
		if (phase !== "began" || !heap) return this.release();
		AudioManager.playEffectByID(SOUND_ID.CLICK_BTN);
		if (this.isFull) return UI_Tools.showTips(STRID.FMDJYM);
		this.hold = { heap, units: 0, waited: 0 };
		this.updating = true;
	}

	protected override update(dt: number): void {
		if (!this.hold) return;
		const { heap, units } = this.hold;
		const { exp, need } = starProgress(this.forge.piece);
		// Checked before a unit is taken, so the choice may overshoot by part of one: with 95 of
		// 100 a unit worth 10 is still added, and the next frame stops.
		if (exp + this.getItemChosenTotalExp() >= need) return this.release(STRID.DQKSJ);
		if (heap.taken >= heap.num) return this.release(STRID.SLBZ);
		this.hold.waited += dt;
		// A fresh material gives its first unit after 0.07 s, the next four after 0.06 s each,
		// then 0.04 s, and 0.01 s from the 26th on. A second hold on the same material begins at
		// 0.06 s.
		if (this.hold.waited < pauseAfter(units, heap.taken)) return;
		heap.taken++;
		// The wait starts from zero and surplus time is dropped, so a frame adds one unit at most.
		this.hold = { heap, units: units + 1, waited: 0 };
		this.drawChoice();
	}

	private release(why?: string): void {
		this.hold = null;
		this.updating = false;
		if (why) UI_Tools.showTips(why);
	}

	private reduce(heap: Heap | undefined): void {
		// Takes back the whole heap, not a single unit.
		if (heap) heap.taken = 0;
		this.drawChoice();
	}

	private star(): void {
		// The refusals go from general to particular: a full piece, no fitting material at all,
		// which opens a window listing the materials, and finally materials without a choice.
		const { id, equipId, stars } = this.forge.piece;
		if (this.isFull) return UI_Tools.showTips(STRID.FMDJYM);
		if (this.heaps.length === 0)
			return SceneManager.getTopLayer().showEquipmentStarRes(EquipManager.getStarUpgradeMaterialsAll(equipId, stars));
		const chosen = this.heaps
			.filter(({ taken }) => taken > 0)
			.map((heap) => ({ materialType: heap.type, materialId: heap.id, materialNum: heap.taken }));
		if (chosen.length === 0) return UI_Tools.showTips(STRID.QXZFMCL);
		// Whatever becomes of the request, the next choice begins anew.
		this.drawn = "";
		MSG_equip_upStar.send(id, chosen, ...this.forge.expect(this, UPSTAR));
	}
}
