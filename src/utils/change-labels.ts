/** What a growth changed: texts that fly to the page's labels, labels that count, the fight value with its arrow. */
import {
	label_jiantou01_png,
	label_jiantou02_png,
	label_zhanli03_png,
	label_zhanli04_png,
	label_zhanli05_png,
	label_zhanli06_png,
} from "#cfg/res.gen";
import {
	type Action,
	call,
	delay,
	director,
	fadeIn,
	fadeOut,
	Glyphs,
	isValid,
	moveBy,
	moveTo,
	Node,
	Picture,
	parallel,
	pt,
	removeSelf,
	scaleTo,
	sequence,
	type Text,
	Widget,
} from "#kit";
import { Formats } from "#model/formats";
import { Figures } from "./figures";
import { floating } from "./floating";
import { frames } from "./motion";
import { Parts } from "./parts";

const TEXT_TAG = 15632857;
const FIGHT_TAG = 12566466;
const COUNT_TAG = 15632858;
const DEPTH = 10_000;
/** Seconds until they have gone. */
const SEEN = 2.4;
const LINE = 40;
const FIGHT_LINE = 50;

type Value = number | string | undefined;
/** A number other than 0, or one that comes as a text. */
const isGiven = (value: Value): boolean => value !== undefined && value !== 0 && value !== "";

const middle = (): { x: number; y: number } => pt(director.width / 2, director.height / 2);

/** Shows a number of steps between two values, one each time it is called. */
function counter(from: number, to: number, steps: number, show: (value: number) => void): Action {
	let step = 0;
	return call(() => show(from + ((to - from) * step++) / steps));
}

export const ChangeLabels = {
	/**
	 * Floats texts up from the middle. One whose `data` is a node flies to that node and vanishes there; the others rise
	 * and fade. The fight value shows when it changed. `below`: a height in the window under which they hang instead, as
	 * far as there is room.
	 */
	showChangeLabel(texts: readonly Node[], before = 0, after = before, below?: number): void {
		const { x, y } = middle();
		const height = LINE * texts.length;
		const headroom = LINE / 2 + (before === after ? 0 : FIGHT_LINE);
		const top = below === undefined ? y + height / 2 : Math.max(below - headroom, height);
		ChangeLabels.showZhanliChangeAni(before, after, top + FIGHT_LINE);
		texts.forEach((text, i) => {
			const start = pt(x, top - LINE * i);
			const target = text.data instanceof Node && isValid(text.data) ? text.data : null;
			const end = target ? Parts.middleOf(target) : pt(start.x, start.y + director.height / 3);
			text.position = start;
			text.scale = 0;
			text.opacity = 0;
			const leave = [moveTo(frames(15), end.x, end.y), scaleTo(frames(15), 0.2)];
			if (!target) leave.push(fadeOut(frames(15)));
			text.run(sequence(scaleTo(frames(5), 1.2), scaleTo(frames(2), 1)));
			text.run(sequence(fadeIn(frames(5)), delay(2), parallel(...leave), removeSelf()));
			director.scene?.addChild(text, DEPTH, TEXT_TAG);
		});
		if (texts.length > 0) floating.begin(SEEN);
	},

	/** The fight value counts from one number to the other. */
	showZhanliChangeAni(before: number, after: number, height = director.height / 2): void {
		if (before === after) return;
		const rises = after > before;
		const figure = Figures.createNewUIAnimation("qianghua_zhanli");
		figure.position = pt(director.width / 2, height);
		const title = new Picture(rises ? label_zhanli03_png : label_zhanli06_png);
		const digits = new Glyphs(rises ? label_zhanli04_png : label_zhanli05_png, String(before));
		const arrow = new Picture(rises ? label_jiantou01_png : label_jiantou02_png);
		const line = new Widget();
		line.anchor = pt(0.5, 0.5);
		line.scale = 0;
		title.anchor = pt(0, 0);
		for (const part of [digits, arrow]) part.anchor = pt(0, 0.5);
		for (const part of [title, digits, arrow]) line.addChild(part);
		digits.position = pt(title.width, title.height / 2);
		const show = (value: number): void => {
			digits.text = String(Math.round(value));
			arrow.position = pt(digits.x + digits.width, digits.y);
			line.size = { width: arrow.x + arrow.width, height: title.height };
		};
		show(before);
		figure.addChild(line, 100);
		line.run(sequence(scaleTo(frames(5), 1.5), scaleTo(frames(2), 1), delay(2), fadeOut(frames(12))));
		const tick = counter(before, after, 15, show);
		const ticks = Array.from({ length: 16 }, (_, i) => sequence(delay(i ? 1 / 24 : frames(6)), tick));
		line.run(sequence(...ticks));
		figure.run(sequence(delay(frames(7) + 2), moveBy(frames(12), 0, director.height / 5), removeSelf()));
		director.scene?.addChild(figure, DEPTH, FIGHT_TAG);
		floating.begin(SEEN);
		figure.play(0);
	},

	/** Takes off whatever of the two above is still on its way. */
	removeChangeLable(): void {
		for (const node of [...(director.scene?.children ?? [])])
			if (node.tag === TEXT_TAG || node.tag === FIGHT_TAG) node.remove();
	},

	/**
	 * A page's label pulses, and counts from one number to the other; `template` has "#" where the number goes, or writes it. A label
	 * that is drawn anew meanwhile keeps what it then says.
	 */
	lableChangeAni(
		label: Text,
		from?: Value,
		to?: Value,
		decimal = false,
		template: string | ((value: number) => string) = "#",
		wait = 2.5,
	): void {
		label.stopActions();
		// The former pulse may have been cut off half way.
		label.scale = 1;
		label.run(sequence(delay(wait), scaleTo(0.3, 1.5), scaleTo(0.3, 1)));
		if (!isGiven(from) && !isGiven(to)) return;
		const write = (value: number): string =>
			decimal ? String(Math.round(value * 10) / 10) : Formats.getNumString(Math.round(value));
		let shown = label.text;
		const steps = 10;
		let step = 0;
		const tick = call(() => {
			if (label.text !== shown) return label.stopActions(COUNT_TAG);
			step++;
			const value = Number(from ?? 0) + ((Number(to ?? 0) - Number(from ?? 0)) * step) / steps;
			shown = typeof template === "string" ? template.replace("#", () => write(value)) : template(value);
			label.text = shown;
		});
		const ticks = Array.from({ length: steps }, () => sequence(delay(0.06), tick));
		label.run(sequence(delay(wait), ...ticks), COUNT_TAG);
	},
	stopLabelChangeAni(label: Text | null | undefined): void {
		label?.stopActions();
	},
};
