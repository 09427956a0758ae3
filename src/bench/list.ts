/** A list of 5,000 rows, scrolled by hand. */
import { Button, director, Panel, Picture, Scene, size, TableView, TableViewCell, Text } from "#kit";
import type { Painter } from "#kit/draw/painter";

const ROWS = 5000;
const ROW = 120;
const PACE = 35;

/**
 * The parts are built and placed once, and only `words` changes from row to row, which keeps
 * reusing a cell cheap.
 */
class Row extends TableViewCell {
	readonly words: Text;
	constructor() {
		super();
		const ground = this.addChild(new Panel());
		ground.ground = "skin/paper";
		// Twelve less than the row leaves a gap between neighbours; 54 below is half of the
		// remaining 108.
		ground.size = size(690, ROW - 12);
		const icon = this.addChild(new Picture("res/img/icon/gold.png"));
		icon.position = { x: 60, y: 54 };
		this.words = this.addChild(new Text("", 26));
		this.words.position = { x: 300, y: 54 };
		const button = this.addChild(new Button());
		button.ground = "skin/button-main";
		button.size = size(150, 64);
		button.position = { x: 600, y: 54 };
		button.addChild(new Text("Buy", 26)).position = { x: 75, y: 32 };
	}
}

/** Scrolls on by one frame, and tells how many cells there are. */
export function longList(painter: Painter): () => number {
	const scene = new Scene();
	const cells = new Set<Row>();
	const list = new TableView();
	list.size = size(720, 1000);
	list.fillsFromTop = true;
	scene.addChild(list);
	list.dataSource = {
		numberOfCellsInTableView: () => ROWS,
		tableCellSizeForIndex: () => size(720, ROW),
		tableCellAtIndex(_list, index) {
			// A cell that the list no longer needs comes first, and a new one is built only when
			// there is none.
			const cell = (list.dequeueCell() as Row | null) ?? new Row();
			// Set on every call, since a reused cell still shows its former row.
			cell.words.text = `Row number ${index}`;
			// A set counts a reused cell once, so its size is the number of cells ever built.
			cells.add(cell);
			return cell;
		},
	};
	list.reloadData();
	director.run(scene);
	return () => {
		list.offset = { x: 0, y: list.offset.y + PACE };
		director.step(1 / 60);
		painter.frame();
		return cells.size;
	};
}
