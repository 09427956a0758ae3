/** Whether a guide may show the player something. */
import { Button, director, inRect, isShown, type Node, type Point, pt, type Rect, rect, touches } from "#kit";

export const middleOf = ({ x, y, width, height }: Rect): Point => pt(x + width / 2, y + height / 2);

export const isInSight = (node: Node | null): node is Node =>
	node !== null && isShown(node) && inRect(rect(0, 0, director.width, director.height), middleOf(node.worldRect));

/** A tap on its middle would work: it is switched on, and nothing lies over it. */
export function isInReach(node: Node | null): node is Node {
	if (!isInSight(node) || (node instanceof Button && !(node.enabled && node.bright))) return false;
	return touches.reaches(node, middleOf(node.worldRect));
}
