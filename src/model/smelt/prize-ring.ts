/** The smelter's prize board: a ring of cells round a square. Position 0 is before the first cell. */

export const CELLS = 24;
/** In smelting value, once the day's free ones are used. */
export const PRICE = { throw: 30, refresh: 10 } as const;
/** A lap task's `achieveState`. */
export const BTN_STATE = { NO: 0, OK: 1, RECIEVED: 2 } as const;

const LAST_CORNER = 19;
const CORNERS = [7, 13, LAST_CORNER];

/** The corner that a walk turns; 0 when it goes straight. */
export function getMidIdx(begin: number, end: number): number {
	const ahead = CORNERS.find((corner) => begin < corner);
	if (ahead) return end > ahead ? ahead : 0;
	return begin > LAST_CORNER && end < Math.min(...CORNERS) ? 1 : 0;
}

/** The straight parts of a walk. */
export function legsOf(begin: number, end: number, points: number): [to: number, steps: number][] {
	const corner = getMidIdx(begin, end);
	if (corner === 0) return [[end, points]];
	const second = end - corner;
	return [
		[corner, points - second],
		[end, second],
	];
}
