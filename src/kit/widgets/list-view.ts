import type { Node } from "../node";
import { ScrollView } from "./scroll-view";

/** Its children stand one after the other, the first at the top (left). The inner box is as long as they are together. */
export class ListView extends ScrollView {
	private _gap = 0;
	private _items: Node[] = [];

	/** Between two items. */
	get gap(): number {
		return this._gap;
	}
	set gap(value: number) {
		this._gap = value;
		this.stack();
	}
	/** In order, without those that someone else took off. */
	get items(): readonly Node[] {
		return this._items.filter((item) => item.parent === this.inner);
	}

	override addChild<T extends Node>(child: T, depth = child.depth, tag = child.tag): T {
		return this.insert(child, this._items.length, depth, tag);
	}
	insert<T extends Node>(item: T, index: number, depth = item.depth, tag = item.tag): T {
		super.addChild(item, depth, tag);
		const others = this.items.filter((one) => one !== item);
		this._items = others.toSpliced(index, 0, item);
		this.stack();
		return item;
	}
	/** Takes an item off; the others close up. */
	removeItem(item: Node): void {
		item.remove();
		this.stack();
	}
	override removeChildren(): void {
		super.removeChildren();
		this.stack();
	}

	override contentReshaped(): void {
		this.stack();
	}

	/** Gives every item its place. Hidden ones take no room. */
	protected stack(): void {
		const flat = this.direction === "horizontal";
		const shown = this.items.filter((item) => item.visible);
		const lengths = shown.map((item) => (flat ? item.width * item.scaleX : item.height * item.scaleY));
		const length = lengths.reduce((sum, one) => sum + one, this._gap * Math.max(shown.length - 1, 0));
		this.innerSize = flat ? { width: length, height: this.height } : { width: this.width, height: length };
		let start = 0;
		shown.forEach((item, i) => {
			const own = lengths[i] as number;
			const x = flat ? start : 0;
			const y = flat ? 0 : length - start - own;
			item.position = {
				x: x + item.anchorX * item.width * item.scaleX,
				y: y + item.anchorY * item.height * item.scaleY,
			};
			start += own + this._gap;
		});
	}

	protected override cloneContents(twin: this): void {
		for (const item of this.items) twin.addChild(item.clone());
	}
	protected override copy(other: this): void {
		super.copy(other);
		this._gap = other._gap;
	}
}
