/*
 * Shows recommended lineups under one tab for each of four camps. Choosing a tab filters the
 * lineup table by that camp and reloads the list, and each row then draws up to five heroes.
 * Whether the player has a hero decides its colour and its badge.
 */
import { ITEM_TYPE } from "#cfg/item-type";
import { img_beijing_zhandou_tishidian1_png, ui_tuijianzhenrong1_json, ui_tuijianzhenrong2_json } from "#cfg/res";
import { type ConfigRow, entries, int } from "#cfg/table";
import { Button, find, Panel, Picture, pt, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByIdAndType } from "#model/items";
import { TankManager } from "#model/tank/tank-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { PopUpWindow } from "#ui/framework/pop-up-window";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ListRow, RowList } from "#ui/widgets/row-list";
import { TabFrame } from "#ui/widgets/tab-frame";

type Lineup = ConfigRow<"recomlineup">;

const CAMPS = [1, 2, 3, 4];
const PLACES = [1, 2, 3, 4, 5];
const ROW_HEIGHT = 250;

/** Lineups that work well, by camp; the heroes that the player has are in colour. */
export class RecommendFormation extends PopUpWindow {
	private readonly list = new RowList(() => new UI_RecommendCell());
	/**
	 * All tabs give the same list as their page, so a change of tab refills it and does not swap
	 * it for another.
	 */
	private readonly tabs = new TabFrame(
		CAMPS.map((id) => ({ id, button: find(this.ui, `btn_camp${id}`, Button), page: () => this.list })),
		(list, _isFirst, camp) => {
			// The comparison is strict and the tab's id is a number, so the table's camp is turned
			// into one first.
			list.entries = DataManager.getBaseRecomlineupById.series().filter((lineup) => int(lineup.camp) === camp);
			list.reloadData();
		},
	);

	constructor() {
		super(ui_tuijianzhenrong1_json);
		// Set before `open` begins a tab and so loads the first rows.
		this.list.heightOf = () => ROW_HEIGHT;
		this.tabs.fill(find(this.ui, "panel_list", Panel));
	}

	open(): void {
		this.tabs.begin(1);
	}
}

class UI_RecommendCell extends ListRow<Lineup> {
	private readonly ui = this.addChild(UI_Tools.getUI(ui_tuijianzhenrong2_json));
	/**
	 * Cells and badges are made once for each row; initData only fills them and shows or hides
	 * them.
	 */
	private readonly places = PLACES.map((place) => {
		const cell = ItemCell.inBox(find(this.ui, `panel_hero${place}`, Panel));
		const badge = new Picture(img_beijing_zhandou_tishidian1_png);
		cell.setProps(badge, 6, pt(cell.width / 2, cell.height));
		return { cell, badge };
	});

	initData({ name, lineup }: Lineup): void {
		find(this.ui, "lb_name", Text).text = name;
		const kinds = entries(lineup);
		// It goes over the places and not over the heroes: a lineup of three hides the fourth and
		// fifth cell, and a sixth hero would not be drawn.
		this.places.forEach(({ cell, badge }, i) => {
			const kind = kinds[i];
			const hero = kind ? getItemByIdAndType(ITEM_TYPE.TANK, kind) : null;
			// Set both ways each time, since a cell hidden for one lineup may be needed for the
			// next.
			cell.visible = hero !== null;
			if (!hero) return;
			const isOwned = TankManager.getHaveTankNum(hero.id) > 0;
			cell.showItem(hero).openDetailOnTap(hero).setIconGray(!isOwned);
			if (!isOwned) cell.ground.visible = false;
			badge.visible = isOwned;
		});
	}
}
