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
const STANDS = [pt(-180, 235), pt(180, 235), pt(-266, 80), pt(266, 80), pt(0, 48)] as const;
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

	protected placeOf(stand: number): Point {
		const { x, y } = STANDS[stand] ?? MIDDLE;
		return pt(x, y * this.depthOfRing);
	}
	protected get middle(): Point {
		return pt(MIDDLE.x, MIDDLE.y * this.depthOfRing);
	}
}
