/** The yard of the furnace, as every page of the bin stands in it. */
import { clamp, Node, type Point, pt, type Size, type Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";

/** The panel with the buttons, and the name and tabs of the place. */
const FOOT = 180;
const HEAD = 156;
/** The ring is drawn for so much room between them. With more it deepens, and with still more it moves up. */
const RING = { height: 420, deepest: 1.45 };

const roomIn = ({ height }: Size): number => height - FOOT - HEAD;
const depthIn = (area: Size): number => clamp(roomIn(area) / RING.height, 1, RING.deepest);

/** The middle of the ring's near edge. */
export const ringIn = (area: Size): Point =>
	pt(area.width / 2, FOOT + Math.max(0, roomIn(area) - RING.height * RING.deepest) * 0.35);

/** Four stands to the left and right, then the one in front. The middle is where the furnace stands. */
const STANDS = [pt(-160, 220), pt(160, 220), pt(-266, 72), pt(266, 72), pt(0, 44)] as const;
/** The ring has no room for more. */
const FURTHEST = 266;
const MIDDLE = pt(0, 190);

/** A page is a ring of stands over a panel of buttons. */
export class YardPage extends Node {
	protected readonly ring = this.addChild(new Node());
	protected readonly foot: Widget;
	/** 1 on the shortest phone. */
	protected readonly depthOfRing: number;

	constructor(area: Size, footLayout: string) {
		super();
		this.size = area;
		this.ring.position = ringIn(area);
		this.depthOfRing = depthIn(area);
		this.foot = this.addChild(UI_Tools.getUI(footLayout));
	}

	/** `spread`: the far stands step aside for what stands in the middle. */
	protected placeOf(stand: number, spread = 1): Point {
		const { x, y } = STANDS[stand] ?? MIDDLE;
		return pt(clamp(x * spread, -FURTHEST, FURTHEST), y * this.depthOfRing);
	}
	/** Stands are a little smaller where the ring is flat. */
	protected get standScale(): number {
		return Math.min(1, 0.85 * this.depthOfRing);
	}
	protected get middle(): Point {
		return pt(MIDDLE.x, MIDDLE.y * this.depthOfRing);
	}
}
