import { BLACK, type Color, type Node, RichText, TEXT_FACE } from "#kit";

/** Lines of a battle report: coloured runs that wrap at the set width. No screen shows any. */
export class QZRichText extends RichText {
	constructor() {
		super();
		this.gap = 5;
	}
	setWidth(width: number): void {
		this.wrapWidth = width;
	}
	setVerticalSpace(space: number): void {
		this.gap = space;
	}
	AddText(text: string, color: Color): void {
		this.push({ text, color, font: { face: TEXT_FACE, size: 24 }, outline: { color: BLACK, width: 1 } });
	}
	AddNode(node: Node): void {
		this.push({ node });
	}
}
