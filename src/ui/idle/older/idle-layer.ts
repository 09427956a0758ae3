/*
 * Fills a field of 2048 pixels with random blocks and, every five seconds, marks a path between
 * two random free cells. The grid is made once and serves both the drawing and the search, so the
 * blocks on show are those the path goes round.
 */
import { DIR_IMG, DIR_RES } from "#cfg/res";
import { LANDS } from "#fight2/lands";
import { Node, Picture, type Point, pt, size } from "#kit";
import { randomFreeCell, searchPath } from "#model/idle/path-search";

const CELLS = 32;
const CELL = 64;
const QUARTER = (CELLS * CELL) / 2;
const BLOCKED = 0.2;
/** Seconds between two searches. */
const PACE = 5;

/** A trial of the path search: a field with random blocks, and every few seconds the way between two of its cells. */
export class IdleLayer extends Node {
	/**
	 * Indexed by x, then by y; 1 is free and 0 is blocked.
	 */
	private readonly grid = Array.from({ length: CELLS }, () =>
		Array.from({ length: CELLS }, () => (Math.random() < BLOCKED ? 0 : 1)),
	);
	private readonly pathLayer = this.addChild(new Node(), 2);

	constructor() {
		super();
		this.size = size(QUARTER * 2, QUARTER * 2);
		for (const index of [0, 1, 2, 3]) {
			const quarter = this.addChild(new Picture(LANDS[0].map));
			quarter.stretch(QUARTER, QUARTER);
			quarter.position = pt(((index % 2) + 0.5) * QUARTER, (index < 2 ? 1.5 : 0.5) * QUARTER);
		}
		this.grid.forEach((column, x) => {
			column.forEach((cell, y) => cell === 0 && put(this, `${DIR_RES}shader.png`, pt(x, y)));
		});
		this.schedule(() => this.search(), PACE);
	}

	private search(): void {
		const [start, goal] = [randomFreeCell(this.grid), randomFreeCell(this.grid)];
		this.pathLayer.removeChildren();
		// A grid without a free cell gives no start or goal; the old path is gone all the same.
		if (start && goal)
			for (const cell of searchPath(this.grid, start, goal)) put(this.pathLayer, `${DIR_IMG}arrow/marker.png`, cell);
	}
}

function put(layer: Node, file: string, { x, y }: Point): void {
	// Cells count from 0 and a picture sits on the middle of its cell: cell 3, 0 lands at 224, 32.
	layer.addChild(new Picture(file)).position = pt((x + 0.5) * CELL, (y + 0.5) * CELL);
}
