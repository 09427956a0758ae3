import { clamp, type Point } from "../geometry";
import { ListView } from "./list-view";

const TURN_TIME = 0.2;
/** Units a second; a faster swipe turns the page however short it was. */
const FLICK = 700;

/** A list of pages side by side, one of them in sight. A swipe turns to the next one. */
export class PageView extends ListView {
	/** How far a page must be dragged to turn; 0 is a quarter of its width. */
	threshold = 0;
	private _current = 0;
	private hear: (index: number, view: PageView) => void = () => {};

	constructor() {
		super();
		this.direction = "horizontal";
	}

	/** Index of the page in sight, or of the one that a turn under way leads to. */
	get current(): number {
		return this._current;
	}
	/** Hears of the end of every turn, by the player or by code, also when the page fell back. */
	onTurn(handler: (index: number, view: PageView) => void): this {
		this.hear = handler;
		return this;
	}
	/** In no time the turn and its event come at once. */
	turnTo(index: number, seconds = TURN_TIME): void {
		this._current = this.inRange(index);
		this.glideTo({ x: -this._current * this.width, y: 0 }, seconds);
	}
	private inRange(index: number): number {
		return clamp(index, 0, Math.max(this.items.length - 1, 0));
	}

	/** Every page takes the view's width, hidden ones too. */
	protected override stack(): void {
		const { items, width, height } = this;
		items.forEach((page, i) => {
			page.position = { x: i * width + page.anchorX * page.width, y: page.anchorY * page.height };
		});
		this.innerSize = { width: items.length * width, height };
		this._current = this.inRange(this._current);
	}
	protected override reshaped(): void {
		super.reshaped();
		this.stack();
		this.offset = { x: -this._current * this.width, y: 0 };
	}

	protected override released(speed: Point): void {
		const way = this.offset.x + this._current * this.width;
		if (way === 0) return;
		const far = Math.abs(way) > (this.threshold || this.width / 4);
		const swift = Math.abs(speed.x) > FLICK && speed.x * way > 0;
		this.turnTo(this._current - (far || swift ? Math.sign(way) : 0));
	}
	protected override arrived(): void {
		this.hear(this._current, this);
	}

	protected override copy(other: this): void {
		super.copy(other);
		this.threshold = other.threshold;
	}
}
