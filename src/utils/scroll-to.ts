/** Bring the part of a list that matters into the middle of its window. */
import { type Point, pt, type ScrollView, type TableView } from "#kit";

/** Shares of a strip of activity buttons: how many are in sight, and what counts as near an edge. */
const IN_SIGHT = 5.5;
const NEAR_LEFT = 75;
const NEAR_RIGHT = 50;

export const ScrollTo = {
	/** A table's row, counted from the top and from 1. */
	setTableCellCenter(table: TableView, cell: number, count: number, cellHeight: number): void {
		const half = Math.trunc(table.height / 2 / cellHeight);
		if (cell <= half + 1) return;
		const above = cell + half > count ? 0 : count - (cell + half);
		table.offset = pt(0, -above * cellHeight);
	},
	/** A point of the content. */
	setFoucusCenter(point: Point, view: ScrollView, horizontal = false): void {
		if (horizontal) view.glideTo(pt(view.width / 2 - point.x, view.offset.y), 0.1, false);
		else view.offset = pt(view.offset.x, view.height / 2 - point.y);
	},
	/** Moves a strip on by one button when the point lies near one of its edges. */
	setActivityFoucusCenter(point: Point, strip: ScrollView): void {
		const { x, y } = strip.offset;
		const cell = strip.width / IN_SIGHT;
		const isLeft = point.x < cell - x - NEAR_LEFT;
		const isRight = point.x > strip.width - cell - x + NEAR_RIGHT;
		strip.glideTo(pt(isLeft ? x + cell : isRight ? x - cell : x, y), 0.1, false);
	},
};
