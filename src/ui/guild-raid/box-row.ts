/*
 * Draws the treasure boxes in rows of three. BoxRow makes its panels once and hands them new slots
 * at each initData(), so a panel shows different boxes over time and has to reset whatever the
 * last one left behind. A tap travels back through the `open` callback with the site of the box
 * then shown.
 */
import { ui_juntuan_yanlianying_juntuanbaozang2_2_json } from "#cfg/res";
import { type Armature, find, Node, pt, Text, Widget } from "#kit";
import type { Box } from "#msg/guild-raid";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow } from "#ui/widgets/row-list";
import { Parts } from "#utils/parts";
import { addRareGlow, showContent } from "./faces";

export const BOXES_A_ROW = 3;
/**
 * The panels stand at x = 18, 250 and 482.
 */
const [MARGIN, STEP] = [18, 232];

export interface Slot extends Box {
	boxRewardType: number;
	isRare: boolean;
}

class UI_ArmyGroupTreasurePanel extends Node {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_juntuan_yanlianying_juntuanbaozang2_2_json));
	private readonly content = ItemCell.inBox(find(this.ui, "image_daoju", Widget));
	private glow: Armature | null = null;
	/**
	 * Read at the tap, not when the handler is made, so a reused panel reports its present box.
	 */
	private site = 0;

	constructor(open: (site: number) => void) {
		super();
		UI_Tools.onClick(this.ui, () => open(this.site));
		find(this.ui, "label_kejibaozang1", Text).keepsToOneLine = true;
	}

	initData({ Site, Num, roleName, boxRewardType, isRare }: Slot): void {
		this.site = Site;
		this.ui.name = `box${Site}`;
		find(this.ui, "image_weixuanzhong", Widget).visible = Num === 0;
		find(this.ui, "img_jtylybz2_baoxiang", Widget).visible = Num > 0;
		Parts.write(this.ui, "label_kejibaozang1", roleName);
		// With a Num of 0 the cell shows the kind of thing without a number.
		showContent(this.content, boxRewardType, Num);
		// The glow is made for the first rare box and then kept; a common box that follows in this
		// panel only hides it.
		if (isRare) this.glow ??= addRareGlow(this.content);
		if (this.glow) this.glow.visible = isRare;
	}
}

export class BoxRow extends ListRow<readonly Slot[]> {
	static readonly HEIGHT = 160;

	private readonly panels: UI_ArmyGroupTreasurePanel[];

	constructor(open: (site: number) => void) {
		super();
		this.panels = Array.from({ length: BOXES_A_ROW }, (_, at) => {
			const panel = this.addChild(new UI_ArmyGroupTreasurePanel(open));
			panel.position = pt(MARGIN + at * STEP, 5);
			return panel;
		});
	}

	initData(slots: readonly Slot[]): void {
		this.panels.forEach((panel, at) => {
			const slot = slots[at];
			// The last row may be short: with two slots the third panel is hidden and keeps its
			// old content.
			panel.visible = slot !== undefined;
			if (slot) panel.initData(slot);
		});
	}
}
