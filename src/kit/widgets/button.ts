import { call, scaleTo, sequence } from "../actions";
import { DRAWN } from "../frame";
import type { Point, Size } from "../geometry";
import type { Paint } from "../paint";
import { pictures } from "../pictures";
import type { Touch } from "../touch";
import { Panel } from "./panel";
import { Text } from "./text";

const ZOOM_TAG = 900001;
const ZOOM_TIME = 0.05;
/** As small as a button may be for a thumb, unless its layout says otherwise. */
const LEAST: Size = { width: 150, height: 64 };

/**
 * Three switches: `bright` is the look alone, `enabled` and `touchEnabled` each let taps through to what lies below
 * when off. Screens use `setBtnEnabled`, which sets all three.
 */
export class Button extends Panel {
	/** How much the button grows while it is held. */
	zoom = 0.05;
	enabled = true;
	private _pressedGround = "";
	private _disabledGround = "";
	private _bright = true;
	/** Its scale while nobody holds it; null when it has that scale now. */
	private restScale: Point | null = null;

	constructor() {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this.touchEnabled = true;
	}

	/** Picture of the button while it is held; "" keeps the normal one. */
	get pressedGround(): string {
		return this._pressedGround;
	}
	set pressedGround(path: string) {
		this._pressedGround = path;
		this.change(DRAWN);
	}
	/** Picture of the button while it is not bright; "" shows the normal one in grey. */
	get disabledGround(): string {
		return this._disabledGround;
	}
	set disabledGround(path: string) {
		this._disabledGround = path;
		this.dim();
	}
	get bright(): boolean {
		return this._bright;
	}
	set bright(value: boolean) {
		if (value === this._bright) return;
		this._bright = value;
		this.dim();
	}
	private dim(): void {
		this.effect = this._bright || this._disabledGround ? "" : "gray";
		this.change(DRAWN);
	}

	override paint(): Paint | null {
		const other = this._bright ? this.pressed && this._pressedGround : this._disabledGround;
		return this.painted(other || this.ground);
	}

	/** The caption, if the button has one. */
	get caption(): Text | null {
		return this.children.find((child) => child instanceof Text) ?? null;
	}

	override natural(): Size {
		return pictures.skin(this.ground) ? LEAST : pictures.size(this.ground);
	}

	override began(touch: Touch): boolean {
		return this.enabled && super.began(touch);
	}

	protected override pressChanged(): void {
		this.change(DRAWN);
		if (!this.zoom) return;
		this.restScale ??= { x: this.scaleX, y: this.scaleY };
		const { x, y } = this.restScale;
		this.stopActions(ZOOM_TAG);
		if (this.pressed) {
			this.run(scaleTo(ZOOM_TIME, x * (1 + this.zoom), y * (1 + this.zoom)), ZOOM_TAG);
			return;
		}
		const rested = call(() => {
			this.restScale = null;
		});
		this.run(sequence(scaleTo(ZOOM_TIME, x, y), rested), ZOOM_TAG);
	}

	/** A button that closes its own window must not stay large. */
	override exit(): void {
		if (this.restScale) {
			this.stopActions(ZOOM_TAG);
			this.scaleX = this.restScale.x;
			this.scaleY = this.restScale.y;
			this.restScale = null;
		}
		super.exit();
	}

	protected override copy(other: this): void {
		super.copy(other);
		if (other.restScale) {
			this.scaleX = other.restScale.x;
			this.scaleY = other.restScale.y;
		}
		this.zoom = other.zoom;
		this.enabled = other.enabled;
		this._pressedGround = other._pressedGround;
		this._disabledGround = other._disabledGround;
		this._bright = other._bright;
	}
}
