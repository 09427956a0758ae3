/** How wide letters are. The browser hands in the real measure; without one every letter has the same width. */

export interface Font {
	face: string;
	/** Height in design units. */
	size: number;
	bold?: boolean;
}

export const TEXT_FACE = "Alegreya Sans";
export const TITLE_FACE = "Cinzel";
/** Height of a line, as a part of the font's size. */
export const LINE = 1.24;

export const fonts = {
	width: (text: string, font: Font): number => text.length * font.size * 0.5,
	/** Others have come than those with which the words were measured and written. */
	renew: (): void => {},
};

/** What stays together: a word, blanks, or one sign of a script without blanks with the marks that may not begin a line. */
const PIECES =
	/[\u2e80-\ufdff\ufe10-\uffef][\ufe00-\ufe0f、。，．！？：；）》」』】”’…]*|[\s\u200b]+|[^\s\u200b\u2e80-\ufdff\ufe10-\uffef]+/gu;
/** Thai, Lao, Burmese and Khmer write the words of a sentence together, and everybody writes emojis so. */
const JOINS_WORDS = /[\u0e00-\u0eff\u1000-\u109f\u1780-\u17ff]/;
const EMOJI = /\p{Emoji_Presentation}|\ufe0f/u;

function piecesOf(text: string): string[] {
	const pieces = text.match(PIECES) ?? [];
	const isJoined = JOINS_WORDS.test(text) || EMOJI.test(text);
	// Firefox knows such words from 125 on: before, the sentence stays one.
	return isJoined && "Segmenter" in Intl ? pieces.flatMap(wordsOf) : pieces;
}

let words: Intl.Segmenter | undefined;

/** Other signs stay with the word beside them. */
function wordsOf(piece: string): string[] {
	words ??= new Intl.Segmenter(undefined, { granularity: "word" });
	const found: string[] = [];
	let isAfterWord = false;
	for (const { segment, isWordLike } of words.segment(piece)) {
		const isWord = isWordLike || EMOJI.test(segment);
		const former = isAfterWord && isWord ? "" : (found.pop() ?? "");
		found.push(former + segment);
		isAfterWord = isWord;
	}
	return found;
}

/** No sign is wider than so many times its height. */
const WIDEST = 1.5;

/** The width below which a word would have to be cut; 0 if none can be wider than the limit, as with most texts. */
export const widestWord = (text: string, font: Font, limit: number): number =>
	Math.max(
		0,
		...piecesOf(text).map((piece) =>
			piece.trim() && piece.length * font.size * WIDEST > limit ? fonts.width(piece, font) : 0,
		),
	);

/**
 * Breaks a text into lines that fit the width, at blanks and between the signs of scripts that have none; a word longer
 * than a line is cut. 0 is no limit. The first line may be `taken` in part by what stands before the text; it is empty
 * when nothing fits there.
 */
export function breakLines(text: string, font: Font, width: number, taken = 0): string[] {
	const lines: string[] = [];
	const room = (): number => width - (lines.length === 0 ? taken : 0);
	const fits = (line: string): boolean => width <= 0 || fonts.width(line, font) <= room();
	for (const paragraph of text.split("\n")) {
		const before = lines.length;
		let line = "";
		const pieces = fits(paragraph) ? [paragraph] : piecesOf(paragraph);
		while (pieces.length > 0) {
			line += pieces.splice(0, countThatFits(line, pieces, font, room(), fits)).join("");
			const piece = pieces.shift();
			if (piece === undefined) break;
			if (line.trim() || (taken > 0 && lines.length === 0)) lines.push(line.trimEnd());
			line = piece.trimStart();
			while (!fits(line)) {
				const head = headOf(line, (part) => fits(part));
				lines.push(head);
				line = line.slice(head.length);
			}
		}
		if (line || lines.length === before) lines.push(line);
	}
	return lines;
}

/** How many of the pieces the line has room for. Measuring takes long: it begins where the room probably ends. */
function countThatFits(
	line: string,
	pieces: readonly string[],
	font: Font,
	room: number,
	fits: (line: string) => boolean,
): number {
	const upTo = (count: number): string => line + pieces.slice(0, count).join("");
	const all = upTo(pieces.length);
	if (fits(all)) return pieces.length;
	const signs = (all.length * room) / fonts.width(all, font);
	let count = 0;
	for (let length = line.length; count < pieces.length && length < signs; count++)
		length += (pieces[count] as string).length;
	while (count > 0 && !fits(upTo(count))) count--;
	while (count < pieces.length && fits(upTo(count + 1))) count++;
	return count;
}

/** As many signs as fit, one at least. */
function headOf(text: string, fits: (part: string) => boolean): string {
	const signs = [...text];
	let count = signs.length - 1;
	while (count > 1 && !fits(signs.slice(0, count).join(""))) count--;
	return signs.slice(0, Math.max(count, 1)).join("");
}

/** The text on a single line; what does not fit gives way to "…". */
export function oneLine(text: string, font: Font, width: number): string {
	const line = text.replaceAll("\n", " ");
	if (fonts.width(line, font) <= width) return line;
	return `${headOf(line, (part) => fonts.width(`${part}…`, font) <= width)}…`;
}
