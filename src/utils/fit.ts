/**
 * Layouts are drawn for a window 1280 high. These helpers stretch, move and scale their parts for any height from 960
 * up. A layout that hangs from the window's top has its children at negative y.
 */
import { DESIGN_HEIGHT, director, type Node, type Point, pt, type ScrollView, type Size, size } from "#kit";

const LOWEST = 960;
const BAND = DESIGN_HEIGHT - LOWEST;

/** How much higher than drawn the window is; negative on short screens. */
const extra = (): number => director.height - DESIGN_HEIGHT;
/** 0 at the drawn height, 1 at the lowest one, and on beyond both. */
const shortness = (): number => (DESIGN_HEIGHT - director.height) / BAND;

/** Below this the window counts as short: up to here nothing moves. */
const TOLERANCE = -40;
function sink(node: Node, share: number): number {
	const shift = extra() < TOLERANCE ? extra() / share + 20 : 0;
	node.y += shift;
	return shift;
}

/** Where a window's height lies for the lineup's pages: full size down to 1080, then less and less. */
function byBand(full: number, least: number): number | null {
	const { height } = director;
	if (height < LOWEST || height > DESIGN_HEIGHT) return null;
	return height >= 1080 ? full : ((height - LOWEST) * (full - least)) / 120 + least;
}

let per: number | null = null;

export const Fit = {
	getAdjustSize: ({ width, height }: Size): Size => size(width, height + extra()),
	/** Below a hanging layout's top: keeps its distance from the window's lower edge; `force`: from the upper one. */
	getAdjustPos(point: Point, force = false): Point {
		if (point.y < 0) return pt(point.x, point.y - extra());
		return force ? pt(point.x, point.y + extra()) : point;
	},
	setSvAdjustSize(view: ScrollView): void {
		view.size = Fit.getAdjustSize(view.size);
	},
	/** A share of the value: all of it on the lowest screens, or, with `isMin`, on the drawn one. */
	getLerpHeight: (value: number, isMin = false): number => (isMin ? 1 - shortness() : shortness()) * value,
	/** From 1 on the drawn screen to this on the lowest ones. */
	getLerpScale: (scale: number): number => 1 - shortness() * (1 - scale),
	getAdjustScale: (): number => director.height / DESIGN_HEIGHT,

	/** Lowers a pop-up's layout on short screens; gives the shift. */
	setCenterUIPos: (node: Node): number => sink(node, 2),
	setCenterBottomUIPos: (node: Node): number => sink(node, 1.5),
	setNewCenterUIPos(node: Node): number {
		node.y += (director.height - LOWEST) / 2;
		return director.height - LOWEST;
	},
	setUICenter(node: Node): void {
		node.anchor = pt(0.5, 0.5);
		node.position = pt(director.width / 2, director.height / 2);
	},

	isSmallScreen: (): boolean => director.width / director.height > 2 / 3,
	/** 0 for 9:16, 1 for 3:4; as the window was when first asked. */
	getScreenPer(): number {
		per ??= ((director.width * 48) / director.height - 27) / 9;
		return per;
	},

	setFormationScale(node: Node | null, maxScale: number, minScale = 1): void {
		const scale = byBand(maxScale, minScale);
		if (node && scale !== null) node.scale = scale;
	},
	setFormationPosition(node: Node | null, dy: number): void {
		const shift = byBand(dy, 0);
		if (node && shift !== null) node.y += shift;
	},

	/** Stretches a node over the whole window. */
	scaleUI(node: Node): void {
		node.scaleX = director.width / node.width;
		node.scaleY = director.height / node.height;
	},
	/** How much smaller a main screen's figure and hero are on short windows, and how much higher they stand. */
	getAdjustMainLayerInfo(): { figure: { scale: number; y: number }; hero: { scale: number; y: number } } {
		const share = -extra() / 200;
		return {
			figure: { scale: 1 - share * 0.3, y: share * 120 },
			hero: { scale: 1 - share * 0.2, y: share * 50 },
		};
	},
	/** Moves everything in a node by its parent's anchor, for parts that were placed from there. */
	adjustLayoutPostion(parent: Node): void {
		for (const child of parent.children) {
			child.x += parent.width * parent.anchorX;
			child.y += parent.height * parent.anchorY;
			Fit.adjustLayoutPostion(child);
		}
	},

	// Layouts are placed and sized as they are drawn: these four have nothing left to do.
	rescale(_node: Node, _scale: number): void {},
	reposition(_node: Node, ..._place: [Point] | [number, number]): void {},
	setWidgetSizeType(_widget: Node): void {},
	scaleBuff: (_scale: number): number => 1,
};
