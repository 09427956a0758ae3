/*
 * Shows one piece of gear in the detail window and leads on to changing it, taking it off or
 * growing it. `showItem` comes first: it sets the pieces to step through, the place among them and
 * the callback that goes along with a change. `draw` reads the piece in sight and shows the arrows
 * that have somewhere to go, and `step` relies on that.
 */
import { LOAD_FLAG } from "#cfg/hero-kinds";
import { curves, ease, find, forever, moveBy, Node, sequence } from "#kit";
import { asOwned, factsOf, type Piece, partName, qualityName, wearerOf, wornBy } from "#model/lineup/gear";
import { gearSections } from "#model/lineup/gear-details";
import { type GearGrowth, growthRefusal } from "#model/lineup/gear-growth";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GEAR_DETAIL, type GearDetailKind } from "./args";
import { DetailWindow } from "./detail-window";
import { GEAR_KINDS, openGrowth } from "./gear-kinds";
import { type LineupCallback, OnMsg } from "./replies";

const HERO_PARTS = ["pl_xq1_xingji", "img_xq1_zhenying", "panel_fight"];
/** Seconds for which an arrow takes no second tap. */
const ARROW_REST = 0.5;

/** All about a piece of equipment, a treasure or a war banner of the player's, and the ways to its growth. */
export class ItemInfoLayer extends DetailWindow {
	private readonly glow = this.stage.addChild(UI_Tools.createNewUIAnimation("shenmibaozang3"));
	/** The piece shown among its neighbours: the other equipment of its wearer. */
	private pieces: Piece[] = [];
	private place = 0;
	private callback: LineupCallback = OnMsg;

	constructor() {
		super();
		// The window's layout is shared with heroes; these parts mean nothing for gear.
		for (const name of HERO_PARTS) find(this.ui, name, Node).visible = false;
		this.glow.position = this.picture.position;
		this.glow.play(0);
		this.picture.depth = 1;
		const sway = (by: number) => ease(curves.sineInOut, moveBy(1.6, 0, by));
		// Up by 8 and down by 8, 1.6 seconds each way, so the picture ends each round where it
		// began and does not drift.
		this.picture.run(forever(sequence(sway(8), sway(-8))));
	}

	/** `callback` hears the reply when the piece is changed or taken off. */
	showItem(piece: Piece, type: GearDetailKind, isShowOperateLayer = false, callback: LineupCallback = OnMsg): void {
		const worn = type === GEAR_DETAIL.ITEM_EQUIP ? wornBy({ id: piece.tankSeqId }, "equipment") : [];
		// Neighbours come from the wearer and for equipment alone. If the piece itself is not
		// among them, it stands by itself and both arrows are hidden.
		this.pieces = worn.includes(piece) ? worn : [piece];
		this.place = this.pieces.indexOf(piece);
		this.callback = callback;
		this.bar.visible = isShowOperateLayer;
		this.freeArrows();
		this.draw();
	}

	private get piece(): Piece {
		const piece = this.pieces[this.place] as Piece;
		// The current state of the piece, or the object handed in if the player does not own it.
		return asOwned(piece) ?? piece;
	}

	protected draw(keepsPlace = false): void {
		const { piece } = this;
		const { kind, name, part, gold } = factsOf(piece);
		this.showPlate(name, qualityName(piece), partName(kind, part), UI_Tools.getColorWithQuality(piece.getQuality()));
		this.picture.file = piece.getFigureSrc();
		this.glow.visible = gold > 0;
		// Hiding the arrows at the ends keeps `place` in range, as `step` does not check it. Of
		// four pieces, the first shows just the next arrow and the last just the previous one.
		this.previous.visible = this.place > 0;
		this.next.visible = this.place < this.pieces.length - 1;
		this.showBoxes(gearSections(piece), (growth) => this.grow(growth), keepsPlace);
	}

	// ---- taps

	protected step(by: number): void {
		const arrow = by < 0 ? this.previous : this.next;
		arrow.touchEnabled = false;
		this.scheduleOnce(this.freeArrows, ARROW_REST);
		this.place += by;
		this.draw();
	}
	/**
	 * A field with an arrow function, so that `this` still holds when the scheduler calls it. It
	 * frees both arrows, whichever was tapped.
	 */
	private readonly freeArrows = (): void => {
		for (const arrow of [this.previous, this.next]) arrow.touchEnabled = true;
	};

	protected unload(): void {
		const { piece } = this;
		GEAR_KINDS[factsOf(piece).kind].wear(LOAD_FLAG.UNEQUIP, piece.tankSeqId, piece.id, null, this.callback);
		this.remove();
	}

	protected replace(): void {
		const { piece } = this;
		const { kind, part } = factsOf(piece);
		const wearer = wearerOf(piece);
		// A wearer outside the formation counts as none for the picker.
		const hero = wearer?.isInTeam() ? wearer : null;
		SceneManager.getTopLayer().showChooseItemLayer(hero, piece, GEAR_KINDS[kind].picker, part, this.callback);
		this.remove();
	}

	/**
	 * A refusal is shown as a tip and nothing opens; without one the way to the growth is free.
	 */
	private grow(growth: GearGrowth): void {
		const refusal = growthRefusal(this.piece, growth);
		if (refusal) UI_Tools.showTips(refusal);
		else openGrowth(this.piece, growth);
	}
}
