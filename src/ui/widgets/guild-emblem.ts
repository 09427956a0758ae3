/*
 * Puts the picture for a guild's image id into a named widget.
 */
import { find, type Node, Picture } from "#kit";
import { getArmyIconByType } from "#model/items";

export function showEmblem(root: Node, name: string, imageId = 1): void {
	find(root, name, Picture).file = getArmyIconByType(imageId);
}
