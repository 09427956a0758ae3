/*
 * Shows which hero of the lineup wears the current piece, with the pieces he wears, and lets the
 * player move to another piece or hero. `show` rebuilds the hero list and the current index from
 * the piece it is given; taps and arrows read that state later. A choice goes out through the
 * `pick` callback, and the bar does not redraw itself: it depends on a following `show`. The
 * arrows also slide the panel in from the side.
 */
import { int } from "#cfg/table";
import { Button, DESIGN_WIDTH, find, moveTo, Panel, type Widget } from "#kit";
import { lineupHeroes } from "#model/lineup/order";
import type { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";

const SLIDE = 0.3;
/**
 * Offsets in the hero list; the first belongs to arrow button 1, the second to button 2.
 */
const STEPS = [-1, 1] as const;

const placeOf = (piece: RoleEquip): number => int(piece.getBaseInfo()?.EquipType);
/**
 * `toSorted` makes a new array, so the hero's own list keeps its order. No hero gives an empty
 * list, which lets callers ask for an index beyond either end.
 */
const piecesOf = (hero: RoleTank | undefined): RoleEquip[] =>
	hero?.equipList.toSorted((one, other) => placeOf(one) - placeOf(other)) ?? [];

/** The wearer of a piece with all that he wears, and arrows to the lineup's other heroes who wear something. */
export class HeroBar {
	private readonly sliding: Panel;
	private readonly head: ItemCell;
	private readonly headList: ItemCell[];
	private readonly arrows: Button[];
	private readonly restsAt: number;
	private formList: RoleTank[] = [];
	private curHeroId = -1;

	constructor(
		private readonly ui: Widget,
		private readonly pick: (piece: RoleEquip) => void,
	) {
		this.sliding = find(ui, "pl_sflqh_liebiao", Panel);
		// Read once, before any slide moves the panel; taken later, it could be a point halfway
		// through a slide.
		this.restsAt = this.sliding.x;
		this.head = ItemCell.inBox(find(ui, "img_sflqh_juese", Panel), true);
		this.headList = [1, 2, 3, 4].map((place, i) =>
			UI_Tools.onClick(ItemCell.inBox(find(ui, `img_sflqh_zhuangbei${place}`, Panel)), (cell) => {
				// Looked up at the tap, so it follows the latest `show`. Cells are filled in
				// sorted order without gaps: a hero with three pieces fills cells 1 to 3, whatever
				// their types.
				const piece = piecesOf(this.formList[this.curHeroId])[i];
				if (piece && !cell.isHighlighted()) pick(piece);
			}),
		);
		this.arrows = STEPS.map((step, i) =>
			UI_Tools.onClick(find(ui, `btn_sflqh_jiantou${i + 1}`, Button), () => this.changeHero(step)),
		);
	}

	/** Out of sight for a piece that nobody of the lineup wears. */
	show(current: RoleEquip): void {
		// Heroes without equipment are left out, so an arrow leads past them to the next one who
		// has a piece to pick.
		this.formList = lineupHeroes().filter((hero) => hero.equipList.length > 0);
		this.curHeroId = this.formList.findIndex(({ id }) => id === current.tankSeqId);
		const hero = this.formList[this.curHeroId];
		this.ui.visible = hero !== undefined;
		if (!hero) return;
		this.head.setIcon(hero.getIconSrc());
		this.head.setQuality(hero.getQuality());
		const pieces = piecesOf(hero);
		this.headList.forEach((cell, i) => {
			const piece = pieces[i];
			cell.visible = piece !== undefined;
			// Stands before the early return so that an unused cell loses its highlight too.
			cell.setHighlight(piece?.id === current.id);
			if (!piece) return;
			cell.setIcon(piece.getIconSrc());
			cell.setQuality(piece.getQuality());
		});
		this.arrows.forEach((arrow, i) => {
			// With three heroes and the first one shown, the left arrow looks at index -1 and is
			// hidden, the right one at index 1 and is visible.
			arrow.visible = this.formList[this.curHeroId + (STEPS[i] ?? 0)] !== undefined;
		});
	}

	setHeadListEnable(enabled: boolean): void {
		for (const widget of [...this.headList, ...this.arrows]) widget.touchEnabled = enabled;
	}

	private changeHero(step: number): void {
		const [first] = piecesOf(this.formList[this.curHeroId + step]);
		if (!first) return;
		this.pick(first);
		// Ends a slide that is still running, so that two of them do not move the panel at once.
		this.sliding.stopActions();
		// Step 1 starts the panel one design width to the right of its rest, step -1 as far to the
		// left; it then runs back to rest.
		this.sliding.x = this.restsAt + DESIGN_WIDTH * step;
		this.sliding.run(moveTo(SLIDE, this.restsAt, this.sliding.y));
	}
}
