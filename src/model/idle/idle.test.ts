/*
 * Tries the patrol from wall map through path search to the planned walk and its arrows, then the
 * chat guard. Small grids are drawn as text, so a case shows its map. Draws are passed in, or the
 * grid makes them irrelevant; only the walks on the real maps start from random goals.
 */
import { expect, test } from "vitest";
import { files, type Point, pt } from "#kit";
import { chatGuard } from "./chat-guard";
import { type Grid, isFree, randomFreeCell, searchPath } from "./path-search";
import { gridOf } from "./patrol-map";
import { arrowsAlong, cutToBudget, getRandomEvent, planWalk, walkBudget } from "./patrol-plan";

/** As it is seen: the first line is the top row. */
const drawn = (...lines: string[]): Grid =>
	[...(lines[0] as string)].map((_, x) => lines.toReversed().map((line) => (line[x] === "#" ? 0 : 1)));
const told = (path: Point[]): string => path.map(({ x, y }) => `${x},${y}`).join(" ");

// In the third case the blocked cell is (1,0). Both diagonals past it would cut its corner, so the
// way takes four straight steps.
test.each([
	["straight, without its start", drawn("...."), pt(3, 0), "1,0 2,0 3,0"],
	["diagonally", drawn("...", "...", "..."), pt(2, 2), "1,1 2,2"],
	["round a wall, and not over its corner", drawn("...", ".#."), pt(2, 0), "0,1 1,1 2,1 2,0"],
	["nowhere when there is no way", drawn(".#.", ".#."), pt(2, 0), ""],
])("the search leads %s", (_what, grid, goal, path) => {
	expect(told(searchPath(grid, pt(0, 0), goal))).toBe(path);
});

test("a walled-in hero gets no walk, and a map without room no place", () => {
	// Only one cell beside the start can be reached, so no path has the five nodes a walk needs,
	// whatever goal is drawn.
	expect(planWalk(drawn("..#......"), pt(0, 0), 9)).toEqual([]);
	expect(randomFreeCell(drawn("##"))).toBeUndefined();
});

test("a wall file measures from its top; the border is never walked", () => {
	// Its top is at 1024 - 192 = 832 and its foot at 800, so it covers the centres of tiles 6 and
	// 7 in row 25.
	const wall = `<object id="1" x="192" y="192"><polygon points="0,0 64,0 64,32 0,32"/></object>`;
	const other = `<object x="0" y="0"><polygon points="0,0 999,0 999,999 0,999"/></object>`;
	const grid = gridOf(
		`<objectgroup name="trees">${other}</objectgroup><objectgroup name="walls">${wall}</objectgroup>`,
	);
	const blocked = [pt(6, 25), pt(7, 25), pt(5, 10), pt(26, 10), pt(10, 5), pt(10, 26)];
	expect(blocked.filter(({ x, y }) => isFree(grid, x, y))).toEqual([]);
	expect(grid.flat().filter(Boolean)).toHaveLength(20 * 20 - 2);
});

test.each([1, 2, 3])("on map %i there are walls, and from every place a walk", (number) => {
	// An unreadable map counts as empty and leaves 400 free tiles, which fails the first check
	// below.
	const grid = gridOf(files.read(`res/img/map/map${number}.tmx`) ?? "");
	const free = grid.flatMap((column, x) => column.flatMap((cell, y) => (cell ? pt(x, y) : [])));
	expect(free.length).toBeLessThan(380);
	expect(told(free.filter((start) => planWalk(grid, start, 4).length === 0))).toBe("");
});

// 10 seconds leave 9.5 usable. A draw of 0.6 gives 7, and the remaining 2.5 are under the stub of
// 3, so the walk takes all; 0.4 gives 6 and leaves 3.5, enough for another.
test.each([
	[10, 0.6, 9.5],
	[10, 0.4, 6],
	[2, 0, 1.5],
])("with %d seconds left and a draw of %d a walk may take %d", (left, chance, seconds) => {
	expect(walkBudget(left, chance)).toBe(seconds);
});

test("a walk ends before the step that breaks its budget; its arrows stand 50 apart", () => {
	// 19 steps of 32 pixels take 2.43 seconds at speed 250, and a 20th would make it 2.56.
	const row = Array.from({ length: 25 }, (_, x) => pt(x, 0));
	expect(cutToBudget(row, 2.5)).toHaveLength(20);
	const arrows = arrowsAlong(row.slice(0, 7).map(({ x }) => pt(x * 32, 0)));
	expect(arrows.map(({ at, rotation }) => [at.x, rotation])).toEqual([50, 100, 150].map((x) => [x, 90]));
});

test("what the hero finds goes by the table's weights", () => {
	// The draws are divided by 560, taken as the sum of the weights, and fall on both sides of 500
	// and just past 510. New weights in the table need new numbers here.
	expect([499.9, 500.1, 510.1].map((draw) => getRandomEvent(draw / 560)?.id)).toEqual(["1", "2", "3"]);
});

// Above 0.8 a text is too similar: two of eleven give 0.8182, three give 0.7273. Five texts are
// remembered, so a sixth pushes the oldest out.
test.each([
	["two of eleven signs differ", ["abcdefghijk"], "abcdefghiXY", false],
	["three of eleven differ", ["abcdefghijk"], "abcdefghXYZ", true],
	["one is put in front", ["abcdefghijk"], "Xabcdefghijk", false],
	["it is short", ["abcdefghij"], "abcdefghij", true],
	["it was the fifth last", ["abcdefghijk", "1", "2", "3", "4"], "abcdefghijk", false],
	["it was the sixth last", ["abcdefghijk", "1", "2", "3", "4", "5"], "abcdefghijk", true],
])("a chat text like an earlier one, when %s", (_what, earlier, text, isSent) => {
	// The list outlives a case; left as it was, it could refuse this one's texts.
	chatGuard.lastSendArr = [];
	for (const one of earlier) chatGuard.admits(one);
	expect(chatGuard.admits(text)).toBe(isSent);
});
