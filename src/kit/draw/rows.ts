/** Once less than this part of what was drawn is still shown, it is better to begin anew. */
const WORTH_KEEPING = 0.25;
/** While new rows can be begun, nothing goes into one that is more than so many times its height. */
const LOOSEST = 1.5;

/** Shares out a rectangle in rows of like heights. Single places are never given back, only the whole. */
export class Rows {
	/** How much was given out, and how much of it is still shown; whoever reclaims space counts the latter. */
	drawn = 0;
	shown = 0;
	private readonly rows: { x: number; y: number; height: number }[] = [];
	/** Where the next row begins. */
	private y = 0;

	constructor(
		readonly width: number,
		readonly height: number,
	) {}

	/** The upper left corner of a free place of this size, or null when there is none. */
	reserve(width: number, height: number): { x: number; y: number } | null {
		if (width > this.width) return null;
		const canBegin = this.y + height <= this.height;
		const highest = canBegin ? height * LOOSEST : this.height;
		let row = this.rows.find((one) => one.x + width <= this.width && one.height >= height && one.height <= highest);
		if (!row) {
			if (!canBegin) return null;
			row = { x: 0, y: this.y, height };
			this.rows.push(row);
			this.y += height;
		}
		const place = { x: row.x, y: row.y };
		row.x += width;
		this.drawn += width * height;
		return place;
	}

	get worthKeeping(): boolean {
		const hardlyBegun = this.drawn < (this.width * this.height) / 4;
		return hardlyBegun || this.shown > this.drawn * WORTH_KEEPING;
	}
}
