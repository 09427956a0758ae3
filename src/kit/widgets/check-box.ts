import { DRAWN } from "../frame";
import type { Size } from "../geometry";
import type { Paint } from "../paint";
import { pictures } from "../pictures";
import type { Touch } from "../touch";
import { Panel } from "./panel";
import type { TouchPhase, Widget } from "./widget";

/** A box that a tap ticks and unticks. */
export class CheckBox extends Panel {
	private _tickedGround = "";
	private _selected = false;
	private hear: (selected: boolean, box: CheckBox) => void = () => {};

	constructor() {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this.touchEnabled = true;
	}

	/** Picture of the ticked box; `ground` is the empty one. */
	get tickedGround(): string {
		return this._tickedGround;
	}
	set tickedGround(path: string) {
		this._tickedGround = path;
		this.change(DRAWN);
	}
	get selected(): boolean {
		return this._selected;
	}
	/** Only the player causes the event, so its handler may set the box back. */
	set selected(value: boolean) {
		if (value === this._selected) return;
		this._selected = value;
		this.change(DRAWN);
	}
	onChange(handler: (selected: boolean, box: CheckBox) => void): this {
		this.hear = handler;
		return this;
	}
	/** A tap on these words beside the box ticks it, too. */
	withWords(words: Widget): this {
		words.onTap(() => this.turn());
		return this;
	}

	private turn(): void {
		this.selected = !this._selected;
		this.hear(this._selected, this);
	}

	protected override follow(phase: TouchPhase, touch: Touch): void {
		super.follow(phase, touch);
		if (phase === "ended") this.turn();
	}

	override paint(): Paint | null {
		return this.painted((this._selected && this._tickedGround) || this.ground);
	}
	override natural(): Size {
		return pictures.size(this.ground);
	}

	protected override copy(other: this): void {
		super.copy(other);
		this._tickedGround = other._tickedGround;
		this._selected = other._selected;
	}
}
