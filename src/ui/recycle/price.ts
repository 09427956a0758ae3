/*
 * Writes a price into a named text and colours it by whether `held` covers it; an exact match is
 * enough.
 */
import { type Node, rgb } from "#kit";
import { Parts } from "#utils/parts";

const AFFORDABLE = rgb(255, 208, 0);
const TOO_DEAR = rgb(255, 40, 16);

/** Red while the player holds less. */
export function writePrice(root: Node, name: string, price: number, held: number): void {
	Parts.write(root, name, price).color = held < price ? TOO_DEAR : AFFORDABLE;
}
