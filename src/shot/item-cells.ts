/** The contact sheet of item cells: every kind of thing, every quality, every mark. */
import { director, Panel, pt } from "#kit";
import { getItemListByStr } from "#model/items";
import { ItemCell } from "#ui/framework/item-cell";

/**
 * This name is no exhibit's: `names` in game.ts adds it to the list, and `open` there compares
 * with it before it searches the exhibits.
 */
export const ITEM_CELLS = "ItemCells";

/** One of each kind. */
const KINDS = getItemListByStr(
	"1,80003,1;1,80078,3;2,110051,1;3,40001,1;4,70018,12345;5,120101,3;6,0,120000;7,0,500;8,0,30;9,0,10;10,0,80;11,0,9;" +
		"12,0,60;13,0,70;14,0,340;15,0,5;16,280003,12;17,111051,4;18,400011,1;21,0,1;23,2,1;24,0,60;26,0,5000;29,0,900;" +
		"30,121011,1;31,122011,9;32,0,10;33,0,4;34,0,7;35,0,1000;36,130014,1;37,1,1;38,0,3;39,0,1;41,0,1;42,0,1;43,0,6",
);
const QUALITIES = [0, 1, 2, 3, 4, 5, 6, 7];
const FACE = "res/img/touxiang/cao_cao.png";

/**
 * Each entry changes one fresh cell. There are sixteen, which fill two rows of eight in
 * `itemCells`.
 */
const MARKS: readonly ((cell: ItemCell) => void)[] = [
	(cell) => cell.setIsChip(true),
	(cell) => cell.setVip(true),
	(cell) => cell.setIsInTeam(true),
	(cell) => cell.setIsInHelp(true),
	(cell) => cell.setIsViceHero(true),
	(cell) => cell.setIsPatrol(true),
	(cell) => cell.showAlreadyHave(true),
	(cell) => cell.showIsProtected(true),
	(cell) => cell.setHighlight(true),
	(cell) => cell.setItemAnimation(true),
	(cell) => cell.setShowPlusIcon(true),
	(cell) => cell.setShowReduceBtn(true),
	(cell) => cell.setIsDouble(true),
	(cell) => cell.setIconGray(true),
	(cell) => cell.setOpenLevel(30, true),
	(cell) => {
		cell.setGoldLevel(3);
		cell.setZhekou(8);
	},
];

function hero(quality: number, isTank = false): ItemCell {
	const cell = new ItemCell(isTank);
	cell.setQuality(quality);
	cell.setIcon(FACE);
	return cell;
}

export function itemCells(): Panel {
	const sheet = new Panel();
	sheet.size = { width: director.width, height: director.height };
	sheet.ground = "skin/lacquer";
	let top = sheet.height - 55;
	// Lays cells out from left to right and from the top down, each in the middle of its column.
	// With 7 columns and a height of 137, the cell at index 8 stands at 1.5 column widths and 137
	// below `top`. Afterwards `top` drops by all the rows used, a half-filled one included, so the
	// blocks must be laid in the order in which they are to appear.
	const rows = (cells: readonly ItemCell[], columns: number, height: number): void => {
		const width = sheet.width / columns;
		cells.forEach((cell, i) => {
			cell.position = pt(width * ((i % columns) + 0.5), top - height * Math.floor(i / columns));
			sheet.addChild(cell);
		});
		top -= height * Math.ceil(cells.length / columns);
	};
	rows(
		KINDS.map((item) => new ItemCell().showItem(item)),
		7,
		137,
	);
	// As they are, then as heroes look.
	for (const isTank of [false, true])
		rows(
			QUALITIES.map((quality) => hero(quality, isTank)),
			8,
			92,
		);
	// Every mark gets a new cell of the same quality, so that no mark covers another and only the
	// mark differs.
	const marked = MARKS.map((mark) => {
		const cell = hero(4);
		mark(cell);
		return cell;
	});
	rows(marked, 8, 105);
	return sheet;
}
