/*
 * Checks how texts are broken into lines, cut to one line, shrunk to fit a box and set in coloured
 * runs. The expected numbers follow from letters 10 wide at size 20, so a width of 100 holds ten
 * of them. One test swaps the shared `fonts.width` for its own and puts it back when it is done.
 */
import { describe, expect, onTestFinished, test } from "vitest";
import { breakLines, Fill, type Font, fonts, LINE, oneLine, RichText, size, Text } from "../index";

/** Without a browser every letter is half as wide as it is high: here 10. */
const font: Font = { face: "any", size: 20 };

// At 100, "ten letters" would need 110, so it breaks. At 50, five Chinese signs would fit, but the
// comma would then begin the next line, so the fifth goes down with it. An emoji such as 😀 is two
// units of a string, and a cut at 30 must not split the second one.
test.each([
	["words", "ten letters wide", 100, ["ten", "letters", "wide"]],
	["line ends", "a\n\nb", 100, ["a", "", "b"]],
	["a blank that no longer fits", "exactly10! ", 100, ["exactly10!"]],
	["a word longer than a line", "abcdefghijklm no", 100, ["abcdefghij", "klm no"]],
	["scripts without blanks, whose marks begin no line", "桃园三结义，誓同生死", 50, ["桃园三结", "义，誓同生", "死"]],
	["Thai words, which stand together", "ยินดีต้อนรับทุกท่าน!", 100, ["ยินดี", "ต้อนรับทุก", "ท่าน!"]],
	["Khmer ones, between which some write a blank of no width", "ខ្ញុំ\u200bស្រឡាញ់។", 80, ["ខ្ញុំ\u200b", "ស្រឡាញ់។"]],
	["emojis, also those of many signs", "haha👨‍👩‍👧❤️❤️!", 80, ["haha", "👨‍👩‍👧", "❤️❤️!"]],
	["signs outside the first plane stay whole", "😀😀😀", 30, ["😀", "😀", "😀"]],
	["no limit", "as long as it likes to be", 0, ["as long as it likes to be"]],
])("lines: %s", (_, text, width, lines) => {
	expect(breakLines(text, font, width)).toEqual(lines);
});

test("a text on one line ends where the room ends", () => {
	expect(oneLine("Zhuge Liang", font, 110)).toBe("Zhuge Liang");
	// Seven signs and the ellipsis make 80, just the room there is.
	expect(oneLine("Zhuge Liang", font, 80)).toBe("Zhuge L…");
});

describe("a text", () => {
	test("is as large as its letters, until it gets a box: then it keeps the width and grows in height", () => {
		const text = new Text("Lu Bu", 20);
		expect(text.size).toEqual(size(50, 25));
		text.setBox(60);
		text.text = "Lu Bu and Diao Chan";
		// "Lu Bu and" would need 90 of the 60. Each line is 25 high, so four make 100.
		expect(text.lines).toEqual(["Lu Bu", "and", "Diao", "Chan"]);
		expect(text.size).toEqual(size(60, 100));
	});

	test("makes its letters smaller before it cuts a word", () => {
		const text = new Text("", 20);
		text.setBox(80);
		text.text = "1234567890";
		expect(text.lines).toEqual(["1234567890"]);
		// The word needs 100 of 80, so the size becomes 20 * 80 / 100 = 16, above the lower bound
		// of 12. Only the drawn font shrinks; `fontSize` keeps what was asked for.
		expect(text.paint()).toMatchObject({ font: { size: 16 } });
		expect(text.fontSize).toBe(20);
	});

	test("keeps a word whole where letters take whole pixels, too", () => {
		const { width } = fonts;
		// Registered before the swap, so the shared function comes back even when an expectation
		// fails.
		onTestFinished(() => void Object.assign(fonts, { width }));
		// Rounding up keeps letters 10 wide at the first guess of 19, which is 100 in all. Steps
		// of 0.97 lead over 18.43 to about 17.88, where they are 9 wide and the word takes 90.
		fonts.width = (text, { size }) => text.length * Math.ceil(size / 2);
		const text = new Text("", 20);
		text.setBox(95);
		text.text = "1234567890";
		expect(text.lines).toEqual(["1234567890"]);
		expect(text.paint()).toMatchObject({ font: { size: expect.closeTo(18, 0) } });
	});
});

describe("a rich text", () => {
	// Gives each child's lower left corner, whatever its anchor; a child that is no text shows as
	// "*".
	const words = (rich: RichText): [string, number, number][] =>
		rich.children.map((child) => [
			child instanceof Text ? child.text : "*",
			child.x - child.anchorX * child.width,
			Math.round(child.y - child.anchorY * child.height),
		]);

	test("runs on from colour to colour, wraps within its width and is as high as its lines", () => {
		const rich = new RichText(150);
		rich.push({ text: "You beat " }, { text: "a bandit", color: 0xff0000, tag: 1 }, { text: "." });
		// "You beat a" ends at 100, and " bandit" would reach 170 of 150. The blank at the break
		// is dropped, so the word starts at 0.
		expect(words(rich)).toEqual([
			["You beat ", 0, 25],
			["a", 90, 25],
			["bandit", 0, 0],
			[".", 60, 0],
		]);
		expect(rich.size).toEqual(size(150, 50));
	});

	test("begins no line with the comma that follows a run", () => {
		const rich = new RichText(100);
		rich.elements = [{ text: "You offer " }, { text: ", and win" }, { text: "." }];
		// The first run fills the 100 exactly; the comma may stick out beyond it.
		expect(words(rich)).toEqual([
			["You offer ", 0, 25],
			[",", 100, 25],
			["and win", 0, 0],
			[".", 70, 0],
		]);
	});

	test("takes nodes among the letters, and elements in and out", () => {
		const icon = new Fill();
		icon.size = size(40, 40);
		icon.retained = true;
		const rich = new RichText();
		rich.push({ node: icon }, { text: "wins" });
		expect(rich.size).toEqual(size(80, 40));
		// The text is 25 high in a line of 40: half of the difference is 7.5, rounded to 8.
		expect(words(rich)).toEqual([
			["*", 0, 0],
			["wins", 40, 8],
		]);
		// Without the icon the line is only as high as its letters, and the retained icon outlives
		// its removal.
		rich.elements = rich.elements.slice(1);
		expect(rich.size).toEqual(size(40, Math.ceil(20 * LINE)));
		expect(icon.alive).toBe(true);
	});
});
