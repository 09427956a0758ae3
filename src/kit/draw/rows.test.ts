/*
 * Fills a small page with rectangles and notes every point they cover, so that an overlap shows as
 * a point met twice; then checks when a page is worth keeping.
 */
import { expect, it } from "vitest";
import { Rows } from "./rows";

it("gives out places that never overlap nor stick out, until it is full", () => {
	const page = new Rows(100, 60);
	const taken = new Set<string>();
	const sizes = [
		...[
			[40, 10],
			[50, 20],
			[30, 15],
			[70, 5],
			[10, 25],
		],
		...[
			[100, 10],
			[60, 5],
			[60, 5],
			[1, 1],
		],
	] as const;
	let full = 0;
	for (const [width, height] of sizes) {
		const place = page.reserve(width, height);
		// Only [100, 10] ends here: four rows have used up the height of 60, and each has
		// something in it.
		if (!place) {
			full++;
			continue;
		}
		expect(place.x + width).toBeLessThanOrEqual(100);
		expect(place.y + height).toBeLessThanOrEqual(60);
		for (let x = place.x; x < place.x + width; x++)
			for (let y = place.y; y < place.y + height; y++) {
				expect(taken).not.toContain(`${x} ${y}`);
				taken.add(`${x} ${y}`);
			}
	}
	expect(taken.size).toBe(page.drawn);
	expect(full).toBeGreaterThan(0);
	expect(new Rows(100, 60).reserve(101, 1)).toBeNull();
});

it("is kept while it is hardly begun, or while enough of it is shown", () => {
	const page = new Rows(100, 100);
	page.reserve(100, 20);
	expect(page.worthKeeping).toBe(true);
	page.reserve(100, 60);
	expect(page.worthKeeping).toBe(false);
	// Of the 8000 drawn, more than a quarter, 2000, must be shown.
	page.shown = 2500;
	expect(page.worthKeeping).toBe(true);
});
