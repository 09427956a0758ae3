/** The shortest way over a grid, with diagonal steps (A*). */
import type { Point } from "#kit";

/** By column, then by row: 1 can be walked, 0 is blocked. */
export type Grid = readonly (readonly number[])[];

export const DIAGONAL = Math.SQRT2;
/** Of equally short ways the one with the fewest turns is taken: a zigzag makes the walker flicker. */
const TURN = 0.001;

const STEPS = [-1, 0, 1].flatMap((x) => [-1, 0, 1].map((y) => ({ x, y }))).filter(({ x, y }) => x !== 0 || y !== 0);

interface Visit extends Point {
	cost: number;
	/** The cost with what is left at least. */
	guess: number;
	step: Point | null;
	from: Visit | null;
}

export const isFree = (grid: Grid, x: number, y: number): boolean => grid[x]?.[y] === 1;

/** The cells after `start`, up to `goal`; none when there is no way. No step cuts the corner of a blocked cell. */
export function searchPath(grid: Grid, start: Point, goal: Point): Point[] {
	const left = (x: number, y: number): number => {
		const [across, up] = [Math.abs(goal.x - x), Math.abs(goal.y - y)];
		return Math.max(across, up) + (DIAGONAL - 1) * Math.min(across, up);
	};
	const best = grid.map((column) => column.map(() => Number.POSITIVE_INFINITY));
	const open: Visit[] = [{ ...start, cost: 0, guess: 0, step: null, from: null }];
	for (let here = open.pop(); here; here = open.pop()) {
		if (here.x === goal.x && here.y === goal.y) return wayTo(here);
		for (const step of STEPS) {
			const [x, y] = [here.x + step.x, here.y + step.y];
			if (!isFree(grid, x, y) || !isFree(grid, x, here.y) || !isFree(grid, here.x, y)) continue;
			const cost = here.cost + (step.x && step.y ? DIAGONAL : 1) + (step === here.step ? 0 : TURN);
			const column = best[x] as number[];
			if (cost >= (column[y] as number)) continue;
			column[y] = cost;
			const guess = cost + left(x, y);
			// The most promising one stands last.
			open.splice(open.findLastIndex((other) => other.guess >= guess) + 1, 0, { x, y, cost, guess, step, from: here });
		}
	}
	return [];
}

function wayTo(end: Visit): Point[] {
	const way: Point[] = [];
	for (let visit = end; visit.from; visit = visit.from) way.push({ x: visit.x, y: visit.y });
	return way.reverse();
}

/** A free cell, each as likely as the next; none on a grid without any. */
export function randomFreeCell(grid: Grid): Point | undefined {
	const free = grid.flatMap((column, x) => column.flatMap((cell, y) => (cell === 1 ? { x, y } : [])));
	return free[Math.floor(Math.random() * free.length)];
}
