/** Points, sizes, rectangles and the affine transform between a node's box and its parent's. Y grows upwards. */

export interface Point {
	x: number;
	y: number;
}
export interface Size {
	width: number;
	height: number;
}
export interface Rect extends Point, Size {}

export const pt = (x: number, y: number): Point => ({ x, y });
export const size = (width: number, height: number): Size => ({ width, height });
export const rect = (x: number, y: number, width: number, height: number): Rect => ({ x, y, width, height });

export const inRect = (r: Rect, p: Point): boolean =>
	p.x >= r.x && p.x <= r.x + r.width && p.y >= r.y && p.y <= r.y + r.height;

export const clamp = (value: number, low: number, high: number): number => Math.min(Math.max(value, low), high);

/** A colour as one number, 0xrrggbb. */
export type Color = number;
export const rgb = (red: number, green: number, blue: number): Color => (red << 16) | (green << 8) | blue;
export const WHITE: Color = 0xffffff;
export const BLACK: Color = 0x000000;

/** x' = a x + c y + tx; y' = b x + d y + ty. */
export interface Matrix {
	a: number;
	b: number;
	c: number;
	d: number;
	tx: number;
	ty: number;
}

export const apply = (m: Matrix, x: number, y: number): Point => ({
	x: m.a * x + m.c * y + m.tx,
	y: m.b * x + m.d * y + m.ty,
});

/** First `inner`, then `outer`. */
export const chain = (outer: Matrix, inner: Matrix): Matrix => ({
	a: outer.a * inner.a + outer.c * inner.b,
	b: outer.b * inner.a + outer.d * inner.b,
	c: outer.a * inner.c + outer.c * inner.d,
	d: outer.b * inner.c + outer.d * inner.d,
	tx: outer.a * inner.tx + outer.c * inner.ty + outer.tx,
	ty: outer.b * inner.tx + outer.d * inner.ty + outer.ty,
});

/** The way back; a transform that flattens everything (scale 0) has none and leads far outside every box. */
export function invert(m: Matrix): Matrix {
	const det = m.a * m.d - m.b * m.c;
	if (det === 0) return { a: 0, b: 0, c: 0, d: 0, tx: Number.NaN, ty: Number.NaN };
	return {
		a: m.d / det,
		b: -m.b / det,
		c: -m.c / det,
		d: m.a / det,
		tx: (m.c * m.ty - m.d * m.tx) / det,
		ty: (m.b * m.tx - m.a * m.ty) / det,
	};
}

/** The smallest upright rectangle around a transformed one. */
export function enclose(m: Matrix, r: Rect): Rect {
	const corners = [
		apply(m, r.x, r.y),
		apply(m, r.x + r.width, r.y),
		apply(m, r.x, r.y + r.height),
		apply(m, r.x + r.width, r.y + r.height),
	];
	const xs = corners.map((p) => p.x);
	const ys = corners.map((p) => p.y);
	const x = Math.min(...xs);
	const y = Math.min(...ys);
	return { x, y, width: Math.max(...xs) - x, height: Math.max(...ys) - y };
}
