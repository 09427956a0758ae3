/** What all things are made of. A thing is drawn around its middle, within 40 units to each side. */
import { icon } from "../brush";
import { dark, flat, INK, light, put, round, times } from "../heroes/ink";

/** How one member of a family differs from the others: a row of cast.tsv. */
export interface Make {
	/** Its material, and that of its trimmings. */
	main: string;
	second: string;
	/** An icon of the set that is worked into it, or a word that its family knows. */
	ornament: string;
}
export type Drawing = (make: Make) => string;

export const slab = (x: number, y: number, wide: number, high: number, corner = 2): string => {
	const [w, h, c] = [wide - 2 * corner, high - 2 * corner, corner];
	return `M${x + c},${y} h${w} q${c},0 ${c},${c} v${h} q0,${c} ${-c},${c} h${-w} q${-c},0 ${-c},${-c} v${-h} q0,${-c} ${c},${-c}Z`;
};

/** An icon that stands out of its ground, around a place. */
export function relief(name: string, x: number, y: number, size: number, color: string): string {
	if (!name) return "";
	const layer = (dx: number, dy: number, fill: string): string => icon(name, x + dx, y + dy + size / 2, size, fill);
	return layer(-0.5, 0.9, dark(INK, 0.2)) + layer(0.3, -0.3, light(color, 0.7)) + layer(0, 0, color);
}

export const glint = (x: number, y: number, size: number): string =>
	put(x, y, flat("M0,-10 Q1,-1 10,0 Q1,1 0,10 Q-1,1 -10,0 Q-1,-1 0,-10Z", "#fffdf0"), 0, size / 10);

export function star(x: number, y: number, size: number): string {
	const corner = (i: number): string => {
		const [far, turn] = [i % 2 ? size * 0.46 : size, (i * Math.PI) / 5];
		return `${i ? "L" : "M"}${(x + Math.sin(turn) * far).toFixed(1)},${(y - Math.cos(turn) * far).toFixed(1)}`;
	};
	return `${times(10, corner)}Z`;
}

/** The wet light on something round. */
export const sheen = (x: number, y: number, size: number): string =>
	put(x, y, flat(round(0, 0, size, size * 0.55), "#fff", 0.7), 38);
