/** Once less than this part of what was drawn is still shown, it is better to begin anew. */
const WORTH_KEEPING = 0.25;

/** Shares out a rectangle row by row, like a page of writing. Single places are never given back, only the whole. */
export class Rows {
	/** How much was given out, and how much of it is still shown; whoever reclaims space counts the latter. */
	drawn = 0;
	shown = 0;
	private x = 0;
	private y = 0;
	private rowHeight = 0;

	constructor(
		readonly width: number,
		readonly height: number,
	) {}

	/** The upper left corner of a free place of this size, or null when there is none. */
	reserve(width: number, height: number): { x: number; y: number } | null {
		if (this.x + width > this.width) {
			this.x = 0;
			this.y += this.rowHeight;
			this.rowHeight = 0;
		}
		if (width > this.width || this.y + height > this.height) return null;
		const place = { x: this.x, y: this.y };
		this.x += width;
		this.rowHeight = Math.max(this.rowHeight, height);
		this.drawn += width * height;
		return place;
	}

	get worthKeeping(): boolean {
		const hardlyBegun = this.drawn < (this.width * this.height) / 4;
		return hardlyBegun || this.shown > this.drawn * WORTH_KEEPING;
	}
}
