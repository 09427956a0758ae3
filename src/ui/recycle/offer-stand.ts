import { CAMP_TYPE_ICON } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { Button, find, Picture, type Point } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Stand } from "./stand";

/** Heights of the camp's sign: over a hero, and over the empty plinth. */
const SIGN = { over: 176, alone: 56 };

/** A hero kind that is on offer, under its camp's sign. */
export class OfferStand extends Stand {
	private readonly sign = find(this.ui, "img_zhenying", Picture);
	private readonly halo = find(this.ui, "img_xuanzhong", Picture);
	private readonly lookButton = find(this.ui, "btn_chakan", Button);
	/** 0 while it is empty. */
	kind = 0;

	constructor(
		place: Point,
		private readonly camp: number,
		tapped: () => void,
	) {
		super(place, tapped);
		this.add.visible = false;
		this.sign.visible = true;
		// Above the figure, whose touches it would otherwise never get.
		this.addChild(this.lookButton);
		this.halo.run(UI_Tools.blingAction());
		UI_Tools.onClick(this.lookButton, () =>
			SceneManager.getTopLayer().showDetailByIdAndType(this.kind, ITEM_TYPE.TANK),
		);
	}

	offer(kind = 0): void {
		const row = DataManager.getBaseTankInfoById(kind);
		// Also the same hero again is a new offer.
		this.shown = "";
		this.kind = row ? kind : 0;
		this.head.visible = this.lookButton.visible = row !== null;
		this.sign.file = CAMP_TYPE_ICON[row ? int(row.Camp) : this.camp] ?? "";
		this.sign.y = row ? SIGN.over : SIGN.alone;
		if (row) this.showHero(kind);
	}

	markIf(chosenKind: number): void {
		this.halo.visible = this.kind !== 0 && this.kind === chosenKind;
	}
}
