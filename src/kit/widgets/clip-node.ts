import { DRAWN } from "../frame";
import type { Node } from "../node";
import { Widget } from "./widget";

/**
 * Shows its children only where the stencil is: a round portrait, a dark curtain with a hole in it. To cut off at a
 * plain box, `node.clips` is enough.
 *
 * For the painter: the stencil is one of the children, so it lives, moves and ends with the node. It is never drawn
 * itself; with everything in it, it is the mask of the others. A change of any of these three fields comes as DRAWN.
 */
export class ClipNode extends Widget {
	private _stencil: Node | null = null;
	private _inverted = false;
	private _alphaThreshold = 0;

	/** Stands in this node's box like any child. Without one everything is shown. */
	get stencil(): Node | null {
		return this._stencil;
	}
	set stencil(node: Node | null) {
		if (node === this._stencil) return;
		this._stencil?.remove();
		this._stencil = node;
		if (node) this.addChild(node);
		this.change(DRAWN);
	}

	/** Shows the children where the stencil is not. */
	get inverted(): boolean {
		return this._inverted;
	}
	set inverted(value: boolean) {
		if (value === this._inverted) return;
		this._inverted = value;
		this.change(DRAWN);
	}

	/** The stencil counts where it is more opaque than this, 0 to 1. 0: everywhere, as strongly as it is opaque. */
	get alphaThreshold(): number {
		return this._alphaThreshold;
	}
	set alphaThreshold(value: number) {
		if (value === this._alphaThreshold) return;
		this._alphaThreshold = value;
		this.change(DRAWN);
	}

	override clone(): this {
		const twin = super.clone();
		const at = this._stencil ? this.children.indexOf(this._stencil) : -1;
		twin._stencil = twin.children[at] ?? null;
		return twin;
	}

	protected override copy(other: this): void {
		super.copy(other);
		this._inverted = other._inverted;
		this._alphaThreshold = other._alphaThreshold;
	}
}
