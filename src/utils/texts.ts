/** Texts that screens write in code, in one style or in several. */
import {
	BLACK,
	type Color,
	type Node,
	Picture,
	pt,
	type RichElement,
	type RichText,
	type RichWords,
	rgb,
	size,
	TEXT_FACE,
	Text,
	WHITE,
	Widget,
} from "#kit";
import { Formats } from "#model/formats";

export const DARK_OUTLINE_COLOR = BLACK;
export const DEFAULT_STROKE_SIZE = 1;
/** The letters keep their own distance, whatever is asked. */
export const DEFAULT_KERNING = -2;

const ENOUGH = rgb(67, 40, 21);
const TOO_LITTLE = rgb(255, 0, 0);
const [PAYABLE, TOO_DEAR] = [rgb(255, 227, 16), rgb(230, 0, 18)];

interface TextRun {
	str: string;
	color: Color;
}

export const Texts = {
	createLabel: (fontSize = 24): Text => new Text("", fontSize),
	createLabelWithQuality(text: string, fontSize: number, quality: number | string, notStroke = false): Text {
		const label = new Text(text, fontSize);
		label.color = Formats.getColorWithQuality(quality);
		if (!notStroke) label.setOutline(rgb(57, 2, 7), 1);
		return label;
	},
	/** Of a price on a button. */
	priceColor: (isTooDear: boolean): Color => (isTooDear ? TOO_DEAR : PAYABLE),
	/** Writes a cost, red when the player lacks something of it; gives whether he does. */
	setLabelColor(label: Text, owned: number | string, needed: number | string, both = false): boolean {
		const lacks = Number(owned) < Number(needed);
		const cost = Formats.getNumString(needed);
		label.color = lacks ? TOO_LITTLE : ENOUGH;
		label.text = both ? `${Formats.getNumString(owned)}/${cost}` : cost;
		return lacks;
	},

	setEnableOutline(
		label: Text,
		color: Color = DARK_OUTLINE_COLOR,
		width = DEFAULT_STROKE_SIZE,
		_kerning = DEFAULT_KERNING,
	): void {
		label.setOutline(color, width);
	},
	setEnableOutlineJunTuan: (label: Text): void => Texts.setEnableOutline(label, rgb(40, 40, 40), 2, -4),

	/** What floats stands on a dark band, and is read over whatever the screen shows. */
	onBand(words: Text): Widget {
		const line = new Widget();
		const band = line.addChild(new Picture("skin/gain"));
		band.stretch(Math.max(words.width + 48, 360), 40);
		words.anchor = pt(0.5, 0.5);
		line.addChild(words);
		return line;
	},

	/** Coloured runs side by side, on one line. */
	createRichText(runs: readonly TextRun[], fontSize = 20, notStroke = false): Widget {
		const line = new Widget();
		for (const { str, color } of runs) {
			const run = new Text(str, fontSize);
			run.color = color;
			if (!notStroke) run.setOutline(BLACK, 2);
			run.anchor = pt(0, 0);
			run.x = line.width;
			line.addChild(run);
			line.size = size(line.width + run.width, Math.max(line.height, run.height));
		}
		line.anchor = pt(0.5, 0.5);
		return line;
	},
	createRichTextItem: (text: string, color: Color): RichElement => ({ tag: 0, text, color }),
	createRichTextItemAndPush(rich: RichText, text: string, color: Color): void {
		rich.push(Texts.createRichTextItem(text, color));
	},
	createRichTextNodeItem: (node: Node): RichElement => ({ tag: 1, node }),
	createRichTextStroke(text: string, color: Color = WHITE, fontSize = 24, outline?: Color): RichElement {
		const words: RichWords = { tag: 0, text, color, font: { face: TEXT_FACE, size: fontSize } };
		return outline === undefined ? words : { ...words, outline: { color: outline, width: DEFAULT_STROKE_SIZE } };
	},
};
