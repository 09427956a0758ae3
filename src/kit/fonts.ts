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
};

/**
 * Breaks a text into lines that fit the width, at spaces and between the signs of scripts that have none; a word
 * longer than a line is cut. 0 is no limit.
 */
export function breakLines(text: string, font: Font, width: number): string[] {
	const lines: string[] = [];
	for (const paragraph of text.split("\n")) {
		if (width <= 0 || fonts.width(paragraph, font) <= width) {
			lines.push(paragraph);
			continue;
		}
		let line = "";
		for (const word of paragraph.match(/[\u2e80-\uffef]|\s+|[^\s\u2e80-\uffef]+/g) ?? []) {
			if (fonts.width(line + word, font) <= width) {
				line += word;
				continue;
			}
			if (line.trim()) lines.push(line.trimEnd());
			line = word.trimStart();
			while (line.length > 1 && fonts.width(line, font) > width) {
				let fit = line.length - 1;
				while (fit > 1 && fonts.width(line.slice(0, fit), font) > width) fit--;
				lines.push(line.slice(0, fit));
				line = line.slice(fit);
			}
		}
		lines.push(line);
	}
	return lines;
}
