/*
 * Offers one option for each quality that the kind of sale allows, and keeps the ticks in a
 * working set of its own. `open` fills that set from the qualities handed in, and taps change it
 * alone. `onSure` compares it with the opening state and passes both the ticked and the newly
 * unticked qualities to the list that is open beneath.
 */
import { QUALITY_SELL } from "#cfg/hero-kinds";
import { ui_chushou4_1_json, ui_chushou4_2_json } from "#cfg/res";
import { textOf } from "#cfg/texts";
import { CheckBox, find, Panel, Text } from "#kit";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { SELL_QUALITIES, SELL_TYPE, type SellType } from "#ui/widgets/choice-list";

/** Ticks whole qualities of a list of things for sale, or unticks them. The list hears of it on "Confirm" alone. */
export class SellChooseByQualityLayer extends PopUpWindow {
	private readonly options = find(this.ui, "slv_chushou4_liebiao", Panel);
	/**
	 * True for heroes and for their fragments. It decides how the options look and which list
	 * receives the answer.
	 */
	private isHeroes = false;
	/** Ticked at the opening, and ticked now; as the tables count qualities. */
	private qualityArr: readonly number[] = [];
	/**
	 * A copy of its own, because `qualityArr` must stay as it was for the comparison in `onSure`.
	 */
	private chooseArr = new Set<number>();

	constructor() {
		super(ui_chushou4_1_json, ["btn_chushou4_guanbi"]);
		this.onButton("btn_chushou4_queding", () => this.onSure());
	}

	open(type: SellType, qualityArr: readonly number[] = []): void {
		this.isHeroes = type === SELL_TYPE.TANK || type === SELL_TYPE.TANKCHIP;
		this.qualityArr = qualityArr;
		this.chooseArr = new Set(qualityArr);
		// Clears what an earlier opening left, so that no option appears twice.
		this.options.removeChildren();
		for (const quality of SELL_QUALITIES[type]) this.addOption(quality);
	}

	private addOption(quality: number): void {
		const option = UI_Tools.getUI(ui_chushou4_2_json);
		option.name = `quality${quality}`;
		option.flows = true;
		this.options.addChild(option);

		const swatch = ItemCell.inBox(find(option, "panel_icon", Panel), this.isHeroes);
		swatch.setQuality(quality);
		const words = find(option, "lb_chushou4_pinji", Text);
		// Only the name is looked up by the raised quality. The set, and so the answer to the
		// list, keeps the plain one; mixing them would tick the wrong group.
		words.text = textOf(QUALITY_SELL[swatch.raised(quality)]);
		words.color = UI_Tools.getColorWithQuality(quality, this.isHeroes);

		// The whole option is one target, its box included.
		const box = find(option, "cb_chushou4_xuanze", CheckBox);
		// If the box took touches itself, it could flip without `chooseArr` hearing of it.
		box.touchEnabled = false;
		box.selected = this.chooseArr.has(quality);
		UI_Tools.onClick(option, () => {
			box.selected = !box.selected;
			if (box.selected) this.chooseArr.add(quality);
			else this.chooseArr.delete(quality);
		});
	}

	private onSure(): void {
		const host = SceneManager.getTopLayer();
		// Opened with 2 and 3 and confirmed with 3 and 4, this gives 2 as cancelled and 3 and 4 as
		// chosen. A quality ticked and unticked again within one visit is in neither list.
		const cancelArr = this.qualityArr.filter((quality) => !this.chooseArr.has(quality));
		this.remove();
		// Heroes and fragments share the sale layer; other kinds go to the general choice list. If
		// the layer is no longer open, the choice is dropped.
		const list = this.isHeroes ? host.tankSellLayer : host.chooseListLayer;
		list?.updateByChoose([...this.chooseArr], cancelArr);
	}
}
