import { icon_yuanjun_png, ui_zhenrong_touxiang_json } from "#cfg/res.gen";
import { Button, find, Panel, Picture, pt, Widget } from "#kit";
import { formationPlace, lineupHeroes, PLACES } from "#model/lineup/order";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { showHead } from "#ui/widgets/owned-cells";
import { REINFORCEMENTS } from "./args";

const DOT = pt(76, 76);
const RING_DEPTH = 5;
const DOT_SCALE = 0.8;

/** The lead, the five other places of the formation, the reinforcements; and the way to the battle positions. */
export class Heads extends Widget {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_zhenrong_touxiang_json));
	private readonly positions = find(this.ui, "btn_zrs2zr_buzhen", Button);
	/** Round the chosen head. It does not pulse: the player always has to see whom the page is about. */
	private readonly ring = new Picture("skin/selected");
	readonly cells: readonly ItemCell[];

	/** `guides`: the first heads as a guide's targets. */
	constructor(choose: (heroIdx: number) => void, guides: readonly string[] = []) {
		super();
		this.ring.stretch(98, 98);
		this.ring.position = pt(42, 42);
		this.cells = [...PLACES, REINFORCEMENTS].map((index) => {
			const cell = ItemCell.inBox(find(this.ui, `panel_head${index}`, Panel));
			cell.name = `head${index}`;
			if (index === REINFORCEMENTS) {
				cell.setQuality(1);
				cell.setIcon(icon_yuanjun_png);
			}
			return UI_Tools.onGuidedClick(cell, guides[index] ?? "", () => choose(index));
		});
		UI_Tools.onClick(this.positions, () => SceneManager.getTopLayer().showFormationLayer());
	}

	draw(chosen: number): void {
		const heroes = lineupHeroes();
		this.cells[chosen]?.addChild(this.ring, RING_DEPTH);
		this.cells.forEach((cell, index) => {
			if (index === REINFORCEMENTS) return;
			const hero = heroes[index];
			const { isOpen, openLevel } = formationPlace(index);
			cell.setShowPlusIcon(!hero && isOpen);
			cell.setOpenLevel(openLevel, !hero && !isOpen);
			showHead(cell, hero);
			cell.setLevel(hero?.tankLevel);
			this.showDot(index, hero !== undefined && TankManager.isHeroShowRedDot(hero.id));
		});
	}

	/** The lead from the left edge, the others from the right one. */
	flyIn(): void {
		this.cells.forEach((cell, index) => (index === 0 ? UI_Tools.flyInLeft : UI_Tools.flyInRight)(cell));
	}

	showDot(index: number, shown: boolean): void {
		UI_Tools.showRedDotAction(this.cells[index], shown, DOT, DOT_SCALE);
	}
	markPositions(): void {
		UI_Tools.showRedDotAction(this.positions, TankManager.isTacticalShowRedDot(), DOT, DOT_SCALE);
	}
}
