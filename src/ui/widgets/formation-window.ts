/*
 * Shows the heroes on their places and turns a drag into a request to move. Each slot has two
 * cells: one stays as the ground, the other carries the hero's head and follows the finger. A
 * subclass passes the heroes to `draw`, tells through `placeAt` which places are open, and carries
 * out `move`. The record is not touched here.
 */
import { ui_tanchukuang_buzhen_json } from "#cfg/res.gen";
import { STRID } from "#cfg/texts";
import { curves, ease, find, hits, moveTo, Panel, type Point, rgb, type Touch, type TouchPhase } from "#kit";
import { PLACES } from "#model/lineup/order";
import type { RoleTank } from "#model/record/role-tank";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { heroColor, showHead } from "./owned-cells";

const CLOSED = rgb(255, 96, 72);
const SPRING = 0.2;
const DEPTH = { place: 1, head: 2, held: 3 };

/** The six battle positions. A head that is dragged onto another open one goes there, and its hero comes here. */
export abstract class FormationWindow extends PopUpWindow {
	private readonly field = find(this.ui, "panel_field", Panel);
	private readonly slots = PLACES.map((index) => find(this.ui, `img_tckbz_icon${index + 1}`, Panel));
	/**
	 * Needs `field` and `slots`, so these initializers must stay below them.
	 */
	private readonly places = this.slots.map((slot) => this.cellOn(slot, DEPTH.place));
	protected readonly heads = this.slots.map((slot) => this.cellOn(slot, DEPTH.head));
	/** As drawn: between a drop and the server's word it is ahead of the record. */
	protected heroes: (RoleTank | null)[] = [];
	/** The one finger that drags; others move nothing meanwhile. */
	private dragger: Touch | null = null;

	constructor() {
		super(ui_tanchukuang_buzhen_json, ["btn_tckbz_guanbi"]);
		this.heads.forEach((head, index) => {
			head.name = `head${index}`;
			head.onTouch((phase, _head, touch) => this.drag(index, phase, touch));
		});
		const embers = this.field.addChild(UI_Tools.createNewUIAnimation("huoyan"));
		embers.position = { x: this.field.width / 2, y: 480 };
		embers.play("huoyanlizi", { loop: true });
	}

	/** A head was dropped on another open place. Places count from 0. */
	protected abstract move(from: number, to: number): void;
	/**
	 * Asked for every place on drawing and again during each touch event, so the answer should be
	 * quick and current.
	 */
	protected abstract placeAt(index: number): { isOpen: boolean; openLevel: number | string };

	/**
	 * Both kinds of cell become children of the field, so that their depths compare across slots
	 * and a held head passes over the others.
	 */
	private cellOn(slot: Panel, depth: number): ItemCell {
		const cell = this.field.addChild(ItemCell.inBox(slot), depth);
		cell.position = slot.position;
		return cell;
	}

	// ---- draw

	protected draw(heroes: (RoleTank | null)[]): void {
		this.heroes = heroes;
		for (const index of PLACES) {
			const hero = heroes[index];
			const { isOpen, openLevel } = this.placeAt(index);
			const [place, head] = [this.places[index] as ItemCell, this.heads[index] as ItemCell];
			showHead(place, null);
			place.setOpenLevel(openLevel, !isOpen);
			showHead(head, hero);
			head.visible = Boolean(hero);
			// A spring back that is still running would carry the head away from the position set
			// next.
			head.stopActions();
			head.position = place.position;
			const name = this.write(`lb_tckbz_mingcheng${index + 1}`, hero?.getFullName() ?? (isOpen ? "" : STRID.WKF));
			name.color = hero ? heroColor(hero) : CLOSED;
			find(this.ui, `panel_name${index + 1}`, Panel).visible = name.text !== "";
		}
	}

	// ---- taps

	private drag(index: number, phase: TouchPhase, touch: Touch): void {
		// A second finger finds `dragger` taken and is turned away until the first one ends or is
		// cancelled.
		if (phase === "began") this.dragger ??= touch;
		if (touch !== this.dragger) return;
		const head = this.heads[index] as ItemCell;
		const isHeld = phase === "began" || phase === "moved";
		if (!isHeld) this.dragger = null;
		const target = this.targetAt(touch.point, index);
		head.depth = isHeld ? DEPTH.held : DEPTH.head;
		head.stopActions();
		this.places.forEach((place, i) => place.setHighlight(isHeld && i === target));
		if (phase === "moved") head.position = this.field.toLocal(touch.point);
		if (isHeld) return;
		// The head stays where it was dropped; the next `draw` puts it in place. Head 2 let go
		// over open slot 4 gives `move(2, 4)`.
		if (phase === "ended" && target !== -1) return this.move(index, target);
		const { x, y } = this.slots[index] as Panel;
		// Cancelled, or dropped on no valid target: back to its own slot.
		head.run(ease(curves.backOut, moveTo(SPRING, x, y)));
	}

	/**
	 * Gives -1 over its own slot, a closed one or none.
	 */
	private targetAt(point: Point, from: number): number {
		return this.slots.findIndex((slot, i) => i !== from && this.placeAt(i).isOpen && hits(slot, point));
	}
}
