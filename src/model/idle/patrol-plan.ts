/** The hero's next walk: how long it takes, where it leads, what marks it and what waits at its end. */
import type { ConfigRow } from "#cfg/table";
import { type Point, pt } from "#kit";
import { DataManager } from "#model/data-manager";
import { DIAGONAL, type Grid, isFree, randomFreeCell, searchPath } from "./path-search";
import { PATROL_TILE_WIDTH } from "./patrol-map";

/** Pixels a second. */
export const PATROL_SPEED = 250;
export const PATROL_ARROW_LEN = 50;
/** Seconds of standing before every walk, and of margin before the countdown ends. */
export const PATROL_ACTION_DELAY = 0.5;

const FEWEST_NODES = 5;
const MOST_NODES = 25;
const TRIES = 20;
/** Seconds; less than this is not worth a walk of its own. */
const STUB = 3;

/** Seconds for a walk, with so many left on the countdown: 4 to 9, but the last one uses up the rest. */
export function walkBudget(left: number, chance = Math.random()): number {
	const budget = 4 + 5 * chance;
	const usable = left - PATROL_ACTION_DELAY;
	return usable - budget < STUB ? usable : budget;
}

/** The tile itself, or a neighbour that can be walked. */
export const freeTileNear = (grid: Grid, { x, y }: Point): Point | undefined =>
	[pt(x, y), pt(x + 1, y), pt(x - 1, y), pt(x, y + 1), pt(x, y - 1)].find((tile) => isFree(grid, tile.x, tile.y));

/** The tiles of a walk to somewhere that fits the budget; none when the hero is walled in. */
export function planWalk(grid: Grid, start: Point, budget: number): Point[] {
	for (let i = 0; i < TRIES; i++) {
		const path = searchPath(grid, start, randomFreeCell(grid) ?? start);
		if (path.length >= FEWEST_NODES) return cutToBudget(path.slice(0, MOST_NODES), budget);
	}
	return [];
}

export function cutToBudget(path: readonly Point[], budget: number): Point[] {
	let way = 0;
	const end = path.findIndex((to, i) => {
		const from = path[i - 1];
		if (from) way += PATROL_TILE_WIDTH * (from.x === to.x || from.y === to.y ? 1 : DIAGONAL);
		return way / PATROL_SPEED > budget;
	});
	return end < 0 ? [...path] : path.slice(0, end);
}

export interface Arrow {
	at: Point;
	/** Degrees, clockwise from upwards. */
	rotation: number;
	/** The point of the way that placed it. */
	node: number;
}

/** Arrows at even distances along a way in pixels. Its last point is left to the target mark. */
export function arrowsAlong(way: readonly Point[]): Arrow[] {
	const arrows: Arrow[] = [];
	way.slice(1, -1).forEach((to, i) => {
		const from = arrows.at(-1)?.at ?? (way[0] as Point);
		const [across, up] = [to.x - from.x, to.y - from.y];
		const part = PATROL_ARROW_LEN / Math.hypot(across, up);
		if (part > 1) return;
		const rotation = (Math.atan2(across, up) * 180) / Math.PI;
		arrows.push({ at: pt(from.x + across * part, from.y + up * part), rotation, node: i + 1 });
	});
	return arrows;
}

export type PatrolEvent = ConfigRow<"patrolEvent">;

/** By the table's weights. */
export function getRandomEvent(chance = Math.random()): PatrolEvent | undefined {
	const events = DataManager.getBasePatrolEventInfoById.all();
	const drawn = chance * events.reduce((total, { weight }) => total + Number(weight), 0);
	let sum = 0;
	const isDrawn = ({ weight }: PatrolEvent): boolean => {
		sum += Number(weight);
		return drawn < sum;
	};
	return events.find(isDrawn) ?? events[0];
}
