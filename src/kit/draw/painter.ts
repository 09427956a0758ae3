/**
 * Paints the kit's tree. Each node has a view here; a frame only touches the views of the nodes that changed.
 *
 * PixiJS counts y downwards: a view stands at (x, -y), its contents reach from -height to 0.
 */
import { Container, NineSliceSprite, type Renderer, Sprite, type Texture } from "pixi.js";
import { director } from "../director";
import { changed, DRAWN, MOVED, painting, SHADED, SHUFFLED } from "../frame";
import { WHITE } from "../geometry";
import type { Node } from "../node";
import { drawText, sheet, TEXT_MARGIN } from "./canvas";
import { type Picture as Drawn, pictureOf, toTexture } from "./textures";

interface View {
	/** Carries the children. */
	box: Container;
	/** What the node draws itself. */
	own: Sprite | NineSliceSprite | null;
	/** A texture that belongs to this node alone. */
	private: Texture | null;
}

const viewOf = (node: Node): View => {
	node.view ??= { box: new Container(), own: null, private: null } satisfies View;
	return node.view as View;
};

export class Painter {
	readonly stage = new Container();
	private root: Node | null = null;

	constructor(private readonly renderer: Renderer) {
		painting.on = true;
		this.stage.addChild(new Container());
	}

	/** Brings the views up to date and draws them. */
	frame(): void {
		if (director.scene !== this.root) this.change(director.scene);
		const list = changed.splice(0) as Node[];
		for (const node of list) this.update(node);
		this.stage.y = director.height;
		this.renderer.render(this.stage);
	}

	private change(scene: Node | null): void {
		if (this.root) release(this.root);
		this.stage.removeChildren();
		this.root = scene;
		if (scene) this.stage.addChild(viewOf(scene).box);
	}

	private update(node: Node): void {
		const bits = node.changes;
		node.changes = 0;
		if (!node.running) {
			release(node);
			return;
		}
		const view = viewOf(node);
		const { box } = view;
		if (bits & MOVED) {
			box.position.set(node.x, -node.y);
			box.pivot.set(node.anchorX * node.width, -node.anchorY * node.height);
			box.scale.set(node.scaleX, node.scaleY);
			box.angle = node.rotation;
		}
		if (bits & DRAWN) draw(node, view);
		if (bits & SHADED) {
			box.visible = node.visible;
			if (view.own) {
				view.own.alpha = node.shownOpacity;
				view.own.tint = view.private ? WHITE : node.color;
			}
		}
		if (bits & SHUFFLED) {
			const former = new Set(box.children);
			box.removeChildren();
			let placed = false;
			for (const child of node.children) {
				if (!placed && child.depth >= 0 && view.own) {
					box.addChild(view.own);
					placed = true;
				}
				box.addChild(viewOf(child).box);
			}
			if (!placed && view.own) box.addChild(view.own);
			for (const gone of former) if (!gone.parent) gone.removeFromParent();
		}
	}
}

function draw(node: Node, view: View): void {
	view.private?.destroy(true);
	view.private = null;
	const { width, height } = node;
	const paint = node.paint();
	if (!paint) return show(view, null, width, height);
	switch (paint.kind) {
		case "picture":
			return show(view, pictureOf(paint.file), width, height);
		case "text": {
			const { canvas, pen } = sheet(width + TEXT_MARGIN * 2, height + TEXT_MARGIN * 2);
			pen.translate(TEXT_MARGIN, TEXT_MARGIN);
			drawText(pen, paint, width, height);
			view.private = toTexture(canvas);
			return show(view, { texture: view.private, margin: TEXT_MARGIN, insets: 0 }, width, height);
		}
	}
}

function show(view: View, drawn: Drawn | null, width: number, height: number): void {
	view.own?.destroy();
	view.own = null;
	if (!drawn) return;
	const { texture, margin, insets } = drawn;
	const cut = insets + margin;
	const own = insets
		? new NineSliceSprite({ texture, leftWidth: cut, rightWidth: cut, topHeight: cut, bottomHeight: cut })
		: new Sprite(texture);
	own.width = width + margin * 2;
	own.height = height + margin * 2;
	own.position.set(-margin, -height - margin);
	view.own = own;
	view.box.addChildAt(own, 0);
}

function release(node: Node): void {
	for (const child of node.children) release(child);
	const view = node.view as View | null;
	if (!view) return;
	node.view = null;
	view.private?.destroy(true);
	view.box.destroy({ children: false });
}
