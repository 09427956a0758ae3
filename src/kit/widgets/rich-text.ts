import { breakLines, type Font, fonts, LINE, TEXT_FACE } from "../fonts";
import { type Color, type Size, WHITE } from "../geometry";
import type { Node } from "../node";
import { type Align, Text } from "./text";
import { Widget } from "./widget";

interface Element {
	/** To find it again. */
	tag?: number;
}
/** A run of letters in one colour. */
export interface RichWords extends Element {
	text: string;
	/** 0 to 255. */
	opacity?: number;
	color?: Color;
	font?: Font;
	outline?: { color: Color; width: number };
}
/** Anything that stands among the letters, such as an icon. */
interface RichNode extends Element {
	node: Node;
}
export type RichElement = RichWords | RichNode;

/** What stands on a line, from its left. */
interface Piece {
	what: RichElement;
	text: string;
	width: number;
	height: number;
}

const FONT: Font = { face: TEXT_FACE, size: 20 };

/** A text of several colours, with pictures in it. It wraps within its width and is as high as its lines. */
export class RichText extends Widget {
	/** For runs that say nothing else; set before the elements. */
	plain: { font: Font; color: Color } = { font: FONT, color: WHITE };
	private _elements: RichElement[] = [];
	private _wrapWidth = 0;
	private _gap = 0;
	private _align: Align = "left";

	constructor(wrapWidth = 0) {
		super();
		this.anchor = { x: 0.5, y: 0.5 };
		this.wrapWidth = wrapWidth;
	}

	/** 0: everything on one line. */
	get wrapWidth(): number {
		return this._wrapWidth;
	}
	set wrapWidth(value: number) {
		this._wrapWidth = value;
		this.compose();
	}
	/** Between two lines. */
	get gap(): number {
		return this._gap;
	}
	set gap(value: number) {
		this._gap = value;
		this.compose();
	}
	get align(): Align {
		return this._align;
	}
	set align(value: Align) {
		this._align = value;
		this.compose();
	}

	// ---- elements

	get elements(): readonly RichElement[] {
		return this._elements;
	}
	set elements(elements: readonly RichElement[]) {
		this._elements = [...elements];
		this.compose();
	}
	push(...elements: RichElement[]): void {
		this.elements = [...this._elements, ...elements];
	}

	// ---- lines

	private compose(): void {
		const lines = this.broken(this._wrapWidth);
		const { width, height } = this.extent(lines);
		const staying = new Set(this._elements.map((one) => "node" in one && one.node));
		for (const child of [...this.children]) if (!staying.has(child)) child.remove();
		this.size = { width: this._wrapWidth || width, height };
		let top = height;
		for (const line of lines) {
			const { width: taken, height: high } = lineSize(line);
			const spare = this.width - taken;
			let x = this._align === "left" ? 0 : this._align === "right" ? spare : spare / 2;
			for (const piece of line) {
				const node = this.addChild(this.nodeOf(piece));
				node.position = {
					x: x + node.anchorX * piece.width,
					y: top - high / 2 + (node.anchorY - 0.5) * piece.height,
				};
				x += piece.width;
			}
			top -= high + this._gap;
		}
	}

	private nodeOf({ what, text }: Piece): Node {
		return "node" in what ? what.node : wordsOf({ ...this.plain, ...what }, text);
	}

	private broken(limit: number): Piece[][] {
		let line: Piece[] = [];
		const lines = [line];
		const next = (): void => {
			line = [];
			lines.push(line);
		};
		for (const what of this._elements) {
			const taken = lineSize(line).width;
			if ("node" in what) {
				const { node } = what;
				const width = node.width * Math.abs(node.scaleX);
				if (limit > 0 && taken > 0 && taken + width > limit) next();
				line.push({ what, text: "", width, height: node.height * Math.abs(node.scaleY) });
				continue;
			}
			const { text, font = this.plain.font } = what;
			partsOf(text, font, limit, taken).forEach((part, i) => {
				if (i > 0) next();
				line.push({ what, text: part, width: fonts.width(part, font), height: font.size * LINE });
			});
		}
		return lines;
	}

	private extent(lines: Piece[][]): Size {
		const sizes = lines.map(lineSize);
		const gaps = this._gap * (lines.length - 1);
		return {
			width: Math.ceil(Math.max(...sizes.map((line) => line.width))),
			height: Math.ceil(sizes.reduce((sum, line) => sum + line.height, gaps)),
		};
	}

	// ---- its place in a layout

	override natural(limit: number): Size {
		return this.extent(this.broken(limit));
	}
	override takeBox(width: number): void {
		this.wrapWidth = width;
	}
	/** One of the nodes among the letters has another size now. */
	protected override resettle(): void {
		this.compose();
	}

	// ---- copies

	protected override owns(): boolean {
		return true;
	}
	protected override copy(other: this): void {
		super.copy(other);
		this.plain = other.plain;
		this._wrapWidth = other._wrapWidth;
		this._gap = other._gap;
		this._align = other._align;
		this.elements = other._elements.map((one) => ("node" in one ? { ...one, node: one.node.clone() } : one));
	}
}

/** Signs that begin no line: they stay with the run before them, even if they reach over the edge a little. */
const CLOSING = /^[,.;:!?)\]’”]+/;

function partsOf(text: string, font: Font, limit: number, taken: number): string[] {
	const parts = breakLines(text, font, limit, taken);
	const [signs] = (parts[0] === "" && CLOSING.exec(text)) || [];
	if (!signs) return parts;
	const rest = text.slice(signs.length).trimStart();
	return rest ? [signs, ...breakLines(rest, font, limit)] : [signs];
}

const lineSize = (line: Piece[]): Size => ({
	width: line.reduce((sum, piece) => sum + piece.width, 0),
	height: Math.max(0, ...line.map((piece) => piece.height)),
});

function wordsOf({ color = WHITE, font = FONT, opacity = 255, outline }: RichWords, part: string): Text {
	const words = new Text(part);
	words.font = font;
	words.color = color;
	words.opacity = opacity;
	if (outline) words.setOutline(outline.color, outline.width);
	return words;
}
