/** The hub's row of heads: the lead, the five other places of the formation, the reinforcements. */
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { icon_yuanjun_png } from "#cfg/res.gen";
import { find, type Node, Panel, pt } from "#kit";
import { formationPlace, lineupHeroes, PLACES } from "#model/lineup/order";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showHead } from "./cells";

/** The `heroIdx` of the last head. */
export const REINFORCEMENTS = PLACES.length;

const GUIDES: readonly string[] = [GUIDE_BTN_NAME.TOP_FORM_ONE, GUIDE_BTN_NAME.TOP_FORM_TWO];
const DOT = pt(76, 76);

export class Heads {
	private readonly cells: ItemCell[];

	constructor(ui: Node, choose: (heroIdx: number) => void) {
		this.cells = [...PLACES, REINFORCEMENTS].map((index) => {
			const cell = ItemCell.inBox(find(ui, `panel_head${index}`, Panel), true);
			cell.name = `head${index}`;
			if (index === REINFORCEMENTS) {
				cell.setQuality(0);
				cell.setIcon(icon_yuanjun_png);
			}
			return UI_Tools.onGuidedClick(cell, GUIDES[index] ?? "", () => choose(index));
		});
	}

	draw(chosen: number): void {
		const heroes = lineupHeroes();
		this.cells.forEach((cell, index) => {
			cell.setHighlight(index === chosen);
			if (index === REINFORCEMENTS) return;
			const hero = heroes[index];
			const { isOpen, openLevel } = formationPlace(index);
			cell.setShowPlusIcon(!hero && isOpen);
			cell.setOpenLevel(openLevel, !hero && !isOpen);
			showHead(cell, hero);
			cell.setLevel(hero?.tankLevel);
			UI_Tools.showRedDotAction(cell, hero !== undefined && TankManager.isHeroShowRedDot(hero.id), DOT, 0.8);
		});
	}
}
