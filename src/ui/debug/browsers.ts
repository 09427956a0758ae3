/** Every item and every hero of the tables, as players see them. */

import { getIconPath } from "#cfg/res";
import { type ConfigRow, int, type RowId } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { director, type Panel, pt, type Size, size, TableView, TableViewCell, type TableViewSource, Text } from "#kit";
import { DataManager } from "#model/data-manager";
import { ItemCell } from "#ui/framework/item-cell";
import { TAB_BAR } from "#ui/framework/place-screen";
import { UI_Tools } from "#ui/framework/ui-tools";
import { RoleAni } from "#utils/role-ani";

/** What the way back covers. */
const HEAD = 84;

/** A list with one kind of row. */
function browser<Row>(
	list: readonly Row[],
	row: Size,
	Cell: new () => TableViewCell & { show(row: Row): void },
): Panel {
	const source: TableViewSource = {
		numberOfCellsInTableView: () => list.length,
		tableCellSizeForIndex: () => row,
		tableCellAtIndex(table, index) {
			// A cell that scrolled out is taken again before a new one is made. The cast holds
			// because this table is only ever given cells of the one class.
			const cell = (table.dequeueCell() as InstanceType<typeof Cell> | null) ?? new Cell();
			cell.show(list[index] as Row);
			return cell;
		},
	};
	const table = new TableView();
	// The height left between the tab bar and the head: with a bar of 100 on a screen 1136 high,
	// 1136 - 100 - 84 = 952.
	table.size = size(row.width, director.height - TAB_BAR - HEAD);
	table.position = pt((director.width - row.width) / 2, TAB_BAR);
	table.dataSource = source;
	// Comes last, once the size and the source are set.
	table.reloadData();
	return table;
}

/**
 * The cell class is declared further down and is read only when this is called, by which time the
 * module has been evaluated.
 */
export const itemBrowser = (): Panel => browser(DataManager.getBaseItemInfoById.all(), size(200, 150), DebugItem);
export const heroBrowser = (): Panel =>
	browser(DataManager.getBaseTankInfoById.all(), size(director.width, 200), DebugHero);

class DebugItem extends TableViewCell {
	private readonly cell = this.addChild(new ItemCell());

	constructor() {
		super();
		this.cell.position = pt(100, 94);
	}
	/**
	 * Cells are reused, so quality, icon and name are all written anew. The id stands under the
	 * name.
	 */
	show({ itemName, itemid, itemquality, itemimg }: ConfigRow<"item">): void {
		this.cell.setQuality(itemquality);
		this.cell.setIcon(getIconPath(itemimg));
		this.cell.setName(`${itemName}\n${itemid}`, itemquality);
	}
}

class DebugHero extends TableViewCell {
	private readonly cell = this.addChild(new ItemCell());
	private readonly figure = this.addChild(new RoleAni());
	private readonly skills = this.addChild(new Text());

	constructor() {
		super();
		this.cell.position = pt(100, 120);
		this.figure.position = pt(280, 40);
		this.figure.scale = 0.5;
		this.skills.anchor = pt(0, 0.5);
		this.skills.position = pt(380, 100);
		// The text starts at x 380, so this width leaves a margin of 10 at the right: on a screen
		// 640 wide the box is 250 and ends at 630.
		this.skills.setBox(director.width - 390);
	}

	/**
	 * Writes every part again, figure and skills included, since the cell may have shown another
	 * hero before.
	 */
	show(hero: ConfigRow<"TankInfo">): void {
		this.cell.setQuality(hero.TankQuality);
		this.cell.setIcon(getIconPath(hero.TankHeadportrait));
		this.cell.setName(`${hero.Tankname}\n${hero.TankId}`, hero.TankQuality);
		this.figure.reload(UI_Tools.getArmatureNameById(hero.animation));
		this.skills.text = [
			STRID.PTJNM + skillName(hero.TanknormalskillID),
			STRID.TSJNM + skillName(hero.TankspecialskillID),
			STRID.HTJNM + skillName(hero.TankCooperationskillID),
		].join("\n");
	}
}

/**
 * An id that comes out as 0 gives "-". An id without a row in the skill table still shows its
 * number, with no name after it.
 */
const skillName = (id: RowId): string => (int(id) ? `${id} ${DataManager.getBaseTankSkillById(id)?.name ?? ""}` : "-");
