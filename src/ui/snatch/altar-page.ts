/*
 * Draws one treasure amid a ring of its pieces and plays the animations for winning and composing
 * them. The constructor only sets name, size and piece ids; `build` makes the nodes, and `draw`
 * brings counts, greying and glow up to date. `glow` doubles as the sign that `build` has run, so
 * an earlier `draw` does nothing. `treasureChipList` keeps the order of `chipIds`, so one index
 * serves both. `compose` leaves the pieces shrunk in the middle until `spread` resets them.
 */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { TREASURE_TYPE_ICON } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { getIconPath, ui_tiaozhan_jxld_junxielueduo2_2_json } from "#cfg/res";
import { int } from "#cfg/table";
import {
	type Armature,
	curves,
	delay,
	ease,
	find,
	layOut,
	moveTo,
	Node,
	Picture,
	type Point,
	parallel,
	pt,
	type Size,
	scaleTo,
	sequence,
	Widget,
} from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { FIRST_TREASURE } from "#model/snatch/robbing";
import { chipsOf, TreasureManager } from "#model/treasure/treasure-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Parts } from "#utils/parts";

/** The movements of the animation "dz_hechengbaowu". */
const EFFECT = { COMPOSE: 0, COMPLETE: 1, CHIP: 2 } as const;
const RADIUS = 170;
const CHIP_SCALE = 1.2;
const TREASURE = 190;
/** What the circle takes with its pieces, and the name below it. */
const CIRCLE = 452;
const NAME = 58;

/** Where the circle stands on a page of this size, and how large it is. */
export function circleOn({ width, height }: Size): { middle: Point; scale: number } {
	// On a page 510 high, (510 - 58) / 452 gives scale 1, and the middle lies at (510 + 58) / 2 =
	// 284. On one 1200 high the scale is cut to 1.25, and the second term, 58 + 452 * 1.25 * 0.75
	// = 481.75, wins over 629, so the circle stays near the name instead of drifting up.
	const scale = Math.min(1.25, (height - NAME) / CIRCLE);
	return { middle: pt(width / 2, Math.min((height + NAME) / 2, NAME + CIRCLE * scale * 0.75)), scale };
}

/** The first one above the treasure, the others clockwise. */
function placeOf(at: number, count: number): Point {
	// Sine gives x and cosine gives y, which is what starts the ring at the top. Piece 1 of 4 is a
	// quarter turn on, at (170, 0), to the right.
	const angle = (at / count) * 2 * Math.PI;
	return pt(RADIUS * Math.sin(angle), RADIUS * Math.cos(angle));
}

/** Plays a movement on a node, and is gone afterwards. */
function flash(on: Node, movement: number, then = (): void => {}): void {
	const effect = on.addChild(UI_Tools.createNewUIAnimation("dz_hechengbaowu"), 30);
	effect.position = pt(on.width / 2, on.height / 2);
	effect.onMovement = (event) => {
		if (event !== "complete") return;
		effect.remove();
		then();
	};
	effect.play(movement);
}

/** One treasure, with its pieces on a circle around it. It is built when it first comes near the window. */
export class AltarPage extends Widget {
	private readonly circle = this.addChild(new Node());
	private readonly chipIds: number[];
	private treasureChipList: ItemCell[] = [];
	private glow: Armature | null = null;

	constructor(
		readonly treasureId: number,
		size: Size,
		private readonly onChip: (chipId: number) => void,
	) {
		super();
		this.name = `page${treasureId}`;
		this.size = size;
		this.chipIds = chipsOf(treasureId);
	}

	build(): void {
		const kind = DataManager.getBaseTreasureInfoById(this.treasureId);
		// A second call changes nothing, nor does a treasure without base data, which stays
		// unbuilt.
		if (this.glow || !kind) return;
		const ui = this.addChild(UI_Tools.getUI(ui_tiaozhan_jxld_junxielueduo2_2_json));
		const color = UI_Tools.getColorWithQuality(kind.TreasureQ);
		Parts.write(ui, "lb_tzjxldjxld2_2_mingcheng", kind.TreasureName).color = color;
		find(ui, "img_tzjxldjxld2_2_baowuliexing", Picture).file = TREASURE_TYPE_ICON[int(kind.TreasureT)] ?? "";
		layOut(ui);

		const { middle, scale } = circleOn(this.size);
		this.circle.position = middle;
		this.circle.scale = scale;
		const orbit = this.circle.addChild(UI_Tools.createNewUIAnimation("duobao_guidao"));
		orbit.color = color;
		orbit.play(0);
		this.glow = this.circle.addChild(UI_Tools.createNewUIAnimation("dz_hechengbaowu"));
		const figure = this.circle.addChild(new Picture(getIconPath(kind.Figure)));
		figure.name = "img_tzjxldjxld2_2_baowu";
		figure.stretch(TREASURE, TREASURE);
		UI_Tools.onClick(figure, () => SceneManager.getTopLayer().showDetailInfo(ITEM_TYPE.TREASURE, this.treasureId));

		this.treasureChipList = this.chipIds.map((chipId, at) => {
			const cell = this.circle.addChild(new ItemCell());
			cell.name = `chip${chipId}`;
			cell.scale = CHIP_SCALE;
			cell.position = placeOf(at, this.chipIds.length);
			cell.setIcon(getIconPath(DataManager.getBaseTreasureChipInfoById(chipId)?.Figure ?? ""));
			return UI_Tools.onClick(cell, () => {
				GuideManager.onBtnPressed(cell);
				this.onChip(chipId);
			});
		});
		this.draw();
	}

	draw(): void {
		if (!this.glow) return;
		const counts = this.chipIds.map(TreasureManager.seekChipNum);
		this.treasureChipList.forEach((cell, at) => {
			cell.setNumber(counts[at]);
			cell.setIconGray(!counts[at]);
			// The quality of an owned piece follows from the number of pieces in the set, not from
			// its own data; a missing one gets 0.
			cell.setQuality(counts[at] ? counts.length : 0);
			cell.icon.opacity = counts[at] ? 255 : 110;
		});
		// With no gap `indexOf` gives -1, and that index yields undefined, so an undefined
		// `missing` means a complete set. Otherwise it is the first gap, which the guide points to
		// on `FIRST_TREASURE` alone.
		const missing = this.treasureChipList[counts.indexOf(0)];
		if (this.treasureId === FIRST_TREASURE) GuideManager.registerTarget(missing ?? null, GUIDE_BTN_NAME.ROB_PIECE_BTN);
		// The glow belongs to a complete set. One that is already playing is left alone, so a
		// redraw does not start it over.
		this.glow.visible = !missing;
		if (missing) this.glow.stop();
		else if (!this.glow.playing) this.glow.play(EFFECT.COMPLETE);
	}

	/** The pieces fly out of the treasure to their places. */
	spread(): void {
		this.treasureChipList.forEach((cell, at, { length }) => {
			const { x, y } = placeOf(at, length);
			// A movement still running would go on changing the position and scale set here.
			cell.stopActions();
			cell.position = pt(0, 0);
			cell.scale = CHIP_SCALE;
			cell.run(ease(curves.sineOut, moveTo(0.25, x, y)));
		});
	}

	/** This one was just won. */
	shine(chipId: number): void {
		const cell = this.treasureChipList[this.chipIds.indexOf(chipId)];
		if (cell) flash(cell, EFFECT.CHIP);
	}

	/** The pieces light up and are drawn into the middle. */
	compose(then: () => void): void {
		for (const cell of this.treasureChipList) {
			flash(cell, EFFECT.CHIP);
			cell.run(sequence(delay(0.3), ease(curves.backIn, parallel(moveTo(0.5, 0, 0), scaleTo(0.5, 0)))));
		}
		// `then` waits for the animation on the circle, not for the pieces, whose own way takes
		// 0.3 + 0.5 = 0.8 s.
		flash(this.circle, EFFECT.COMPOSE, then);
	}
}
