import { DRAWN } from "../frame";
import type { Insets, Paint } from "../paint";
import { Widget } from "./widget";

/** A box with, perhaps, a ground behind its children. */
export class Panel extends Widget {
	private _ground = "";
	private _insets: Insets | null = null;

	/** Path of the picture that fills the box; "" is none. */
	get ground(): string {
		return this._ground;
	}
	set ground(path: string) {
		if (path === this._ground) return;
		this._ground = path;
		this.change(DRAWN);
	}
	/** Parts at the ground's edges that do not stretch. Skins know their own. */
	get insets(): Insets | null {
		return this._insets;
	}
	set insets(value: Insets | null) {
		this._insets = value;
		this.change(DRAWN);
	}

	override paint(): Paint | null {
		return this.painted(this._ground);
	}
	protected painted(file: string): Paint | null {
		if (!file) return null;
		return this._insets ? { kind: "picture", file, insets: this._insets } : { kind: "picture", file };
	}

	protected override copy(other: this): void {
		super.copy(other);
		this._ground = other._ground;
		this._insets = other._insets;
	}
}
