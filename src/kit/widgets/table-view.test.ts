/*
 * Checks a table of 5,000 rows in a running scene: which rows have cells, how few cells serve
 * them, and what a delegate hears of touches. The source, the helpers and the tests share `table`,
 * `count`, `made` and `drawn`, which are set anew before each test. The source reads `count` only
 * when the table asks, so a test that changes it has to call `reloadData` or `refresh` afterwards.
 * Fingers and frames are driven by hand through `touches` and `director.step`.
 */
import { beforeEach, describe, expect, test } from "vitest";
import {
	Button,
	director,
	log,
	pt,
	Scene,
	size,
	TableView,
	TableViewCell,
	type TableViewSource,
	touches,
	Widget,
} from "../index";

const ROW = 50;
let table: TableView;
let made: number;
let drawn: number[];
let count: number;

const source: TableViewSource = {
	numberOfCellsInTableView: () => count,
	tableCellSizeForIndex: () => size(100, ROW),
	tableCellAtIndex(list, index) {
		// Notes every drawing, repeated ones too, so whoever counts rows has to drop the
		// duplicates.
		drawn.push(index);
		// Takes a used cell first, so that `made` grows only when none is free.
		return list.dequeueCell() ?? newCell();
	},
};
function newCell(): TableViewCell {
	made++;
	return new TableViewCell();
}
/**
 * Drags 100 upwards, with a frame after each move so that time passes between them and the finger
 * has a speed when it lifts.
 */
function flick(): void {
	touches.began(1, 50, 100);
	for (let y = 100; y <= 200; y += 20) {
		touches.moved(1, 50, y);
		director.step(1 / 60);
	}
	touches.ended(1, 50, 200);
}
const inSight = (): number[] => table.cells.map((cell) => cell.index);

beforeEach(() => {
	const scene = new Scene();
	director.run(scene);
	made = 0;
	drawn = [];
	count = 5000;
	table = scene.addChild(new TableView());
	// The size has to stand before the reload, which reckons the rows in sight from it: 300 / 50 =
	// 6. Setting the source alone builds nothing.
	table.size = size(100, 300);
	table.dataSource = source;
	table.reloadData();
});

describe("rows", () => {
	test("only those in sight exist, the first at the top; offset 0 shows the lower end", () => {
		expect(inSight()).toEqual([0, 1, 2, 3, 4, 5]);
		// Row 0 lies at 250000 - 50 = 249950 in the content, and the offset is 300 - 250000 =
		// -249700, which leaves 250.
		expect(table.cellAtIndex(0)?.toWorld(pt(0, 0))).toEqual(pt(0, 250));
		expect(table.cellAtIndex(6)).toBeNull();
		table.offset = pt(0, 0);
		expect(inSight()).toEqual([4994, 4995, 4996, 4997, 4998, 4999]);
		table.offset = pt(0, -ROW);
		expect(inSight()[0]).toBe(4993);
	});

	test("a table that fills from the bottom has its first row there, and opens at its top", () => {
		table.fillsFromTop = false;
		expect(inSight()).toEqual([4994, 4995, 4996, 4997, 4998, 4999]);
		table.offset = table.nearOffset;
		expect(table.cellAtIndex(0)?.y).toBe(0);
		// Two rows are 100 high in a view of 300; they lie at its lower end, so row 1 begins at
		// 50.
		count = 2;
		table.reloadData();
		expect(table.cellAtIndex(1)?.toWorld(pt(0, 0))).toEqual(pt(0, ROW));
	});

	test("5,000 rows scroll by on a handful of cells", () => {
		// Steps of 33 are smaller than a row, so none is jumped over. A view that starts within a
		// row touches seven, and those that left are put back before new ones are shown.
		for (let y = table.offset.y; y <= 0; y += 33) table.offset = pt(0, y);
		expect(new Set(drawn).size).toBe(5000);
		expect(made).toBeLessThanOrEqual(6 + 2);
	});

	test("those in sight are drawn again where they are", () => {
		table.offset = pt(0, table.offset.y + 10 * ROW);
		// The content gets 50000 shorter, yet the distance from the top stays 500, so row 10 is
		// still the first in sight.
		count = 4000;
		table.refresh();
		expect(inSight()).toEqual([10, 11, 12, 13, 14, 15]);
		expect(made).toBeLessThanOrEqual(6 + 2);
	});

	/** How far a flick or a glide leads from the top; the rows are drawn again on its way. */
	function wayOf(move: () => void, redraw: () => void): number {
		table.reloadData();
		move();
		for (let frame = 0; frame < 180; frame++) {
			if (frame % 20 === 5) redraw();
			director.step(1 / 60);
		}
		// Measured from the top, since each added row moves both offsets by the same 50.
		return table.offset.y - table.farOffset.y;
	}
	test.each([
		["a flick", () => flick()],
		["a glide", () => table.glideTo(pt(0, table.offset.y + 500), 1)],
	])("%s goes on while the rows are drawn again, with further ones, too", (_, move) => {
		const way = wayOf(move, () => {});
		expect(way).toBeGreaterThan(200);
		expect(wayOf(move, () => table.refresh())).toBeCloseTo(way);
		expect(
			wayOf(move, () => {
				count++;
				table.refresh();
			}),
		).toBeCloseTo(way);
	});

	test("a row that cannot be drawn leaves a gap and a line in the log", () => {
		log.clear();
		table.dataSource = {
			...source,
			tableCellAtIndex(list, index) {
				// Throws before a cell is taken, so no free cell is lost and the rows after it are
				// still shown.
				if (index === 2) throw new Error("no such hero");
				return source.tableCellAtIndex(list, index);
			},
		};
		table.reloadData();
		expect(inSight()).toEqual([0, 1, 3, 4, 5]);
		expect(log.errors()[0]).toMatch(/row 2 of TableView.*no such hero/);
	});
});

describe("touches", () => {
	let heard: string[];
	beforeEach(() => {
		heard = [];
		const hear = (what: string) => (_: TableView, cell: TableViewCell) => void heard.push(`${what} ${cell.index}`);
		table.delegate = {
			tableCellTouched: hear("touched"),
			tableCellHighlight: hear("highlight"),
			tableCellUnhighlight: hear("unhighlight"),
		};
	});
	// Covers the whole of row 1 with the widget and writes its phases into the same list as the
	// delegate's calls, so that their order can be compared.
	function put(widget: Widget): void {
		widget.size = size(100, ROW);
		widget.anchor = pt(0, 0);
		widget.onTouch((phase) => heard.push(phase));
		table.cellAtIndex(1)?.addChild(widget);
	}

	test("a tap on a bare row", () => {
		// 225 is 75 below the upper edge at 300, which falls into row 1, from 50 to 100.
		touches.tap(50, 225);
		expect(heard).toEqual(["highlight 1", "touched 1", "unhighlight 1"]);
	});

	test("an icon that lets touches pass hears of the release before the row is un-highlighted", () => {
		const icon = new Widget();
		icon.swallows = false;
		put(icon);
		touches.tap(50, 225);
		expect(heard).toEqual(["began", "highlight 1", "ended", "touched 1", "unhighlight 1"]);
	});

	test("a button keeps the tap for itself, but not a drag", () => {
		put(new Button());
		touches.tap(50, 225);
		expect(heard).toEqual(["began", "ended"]);
		const { y } = table.offset;
		touches.began(1, 50, 225);
		touches.moved(1, 50, 260);
		touches.ended(1, 50, 260);
		// The first two entries belong to the tap before. The row is not highlighted in either
		// case, as the button keeps the touch.
		expect(heard.slice(2)).toEqual(["began", "moved", "cancelled"]);
		expect(table.offset.y).toBe(y + 35);
	});

	test("the highlight goes as soon as the finger scrolls", () => {
		touches.began(1, 50, 225);
		touches.moved(1, 50, 260);
		expect(heard).toEqual(["highlight 1", "unhighlight 1"]);
		touches.ended(1, 50, 260);
		// Scrolling has already cleared the lit row, so the release finds none to report as
		// touched or to un-highlight again.
		expect(heard.length).toBe(2);
	});
});
