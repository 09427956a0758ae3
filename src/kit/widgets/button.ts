import { scaleTo } from "../actions";
import { DRAWN } from "../frame";
import type { Paint } from "../paint";
import { Panel } from "./panel";
import { Text } from "./text";

const ZOOM_TAG = 900001;

/**
 * Three switches: `bright` is the look alone, `enabled` and `touchEnabled` each let taps through to what lies below
 * when off. Screens use `setBtnEnabled`, which sets all three.
 */
export class Button extends Panel {
	/** Pictures for the states; an empty one keeps the normal ground. */
	pressedGround = "";
	disabledGround = "";
	/** How much the button grows while it is held. */
	zoom = 0.05;
	private _bright = true;
	private _enabled = true;
	private restScale = 1;

	constructor() {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this.touchEnabled = true;
	}

	get bright(): boolean {
		return this._bright;
	}
	set bright(value: boolean) {
		this._bright = value;
		this.change(DRAWN);
	}
	get enabled(): boolean {
		return this._enabled;
	}
	set enabled(value: boolean) {
		this._enabled = value;
	}

	/** The picture for the state it is in. */
	override paint(): Paint | null {
		const other = this._bright ? this.pressed && this.pressedGround : this.disabledGround;
		return other ? { kind: "picture", file: other } : super.paint();
	}

	/** The caption, if the button has one. */
	get caption(): Text | null {
		return this.children.find((child) => child instanceof Text) ?? null;
	}

	override began(touch: Parameters<Panel["began"]>[0]): boolean {
		return this._enabled && super.began(touch);
	}

	protected override pressChanged(): void {
		this.change(DRAWN);
		if (!this.zoom) return;
		if (this.pressed && !this.acts(ZOOM_TAG)) this.restScale = this.scale;
		this.stopActions(ZOOM_TAG);
		this.run(scaleTo(0.05, this.pressed ? this.restScale * (1 + this.zoom) : this.restScale), ZOOM_TAG);
	}

	protected override copy(other: this): void {
		super.copy(other);
		this.pressedGround = other.pressedGround;
		this.disabledGround = other.disabledGround;
		this.zoom = other.zoom;
		this._bright = other._bright;
		this._enabled = other._enabled;
	}
}
