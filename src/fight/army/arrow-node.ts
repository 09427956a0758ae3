import { parts_arrow_webp } from "#cfg/res";
import { clamp, Node, Picture, type Point, pt } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { ParabolaNode } from "#utils/curve-flight";

/** An arrow that flies in an arc along its own x axis, and is gone. */
export class ArrowNode extends Node {
	private readonly path: ParabolaNode;

	constructor(length: number) {
		super();
		this.path = this.addChild(new ParabolaNode(length));
		const arrow = this.path.addChild(new Picture(parts_arrow_webp));
		arrow.stretch(90, 21);
		arrow.rotation = -90;
		this.updating = true;
	}

	protected override update(): void {
		if (!this.path.alive) this.remove();
	}
}

/** Nobody shoots at somebody nearer than this. */
const POINT_BLANK = 60;

/** Arrows fly nearly level, whoever they are meant for. */
export function arrowBetween(from: Point, to: Point): ArrowNode | null {
	if (Math.abs(from.x - to.x) < POINT_BLANK) return null;
	const arrow = new ArrowNode(Math.hypot(to.x - from.x, to.y - from.y) + 80);
	const angle = UI_Tools.getAngelWithPoint(from, to);
	const isLeftward = to.x < from.x;
	arrow.position = pt(from.x, from.y + 40);
	arrow.scaleX = 0.5;
	arrow.scaleY = isLeftward ? -0.5 : 0.5;
	arrow.rotation = isLeftward ? clamp(angle, -15, 15) - 180 : clamp((angle + 360) % 360, 170, 200) + 180;
	return arrow;
}
