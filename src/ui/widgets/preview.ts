import { attributeName, attributeValue } from "#cfg/attribute-words";
import { ui_zhuangbei_duibi_json } from "#cfg/res";
import { find, type Panel, Picture, Text, type Widget } from "#kit";
import { UI_Tools } from "#ui/framework/ui-tools";
import { GAIN_COLOR, type GainLine, Gains } from "#utils/gains";

/** One number of a piece that a way of growing raises. */
export interface PreviewLine {
	name: string;
	now: number;
	/** Null when there is no further step. */
	next: number | null;
	write(value: number): string;
	/** For the next value, where that reads differently. */
	writeNext?(value: number): string;
	/** A level, and no attribute. */
	isLevel?: boolean;
}

export const levelLine = (
	name: string,
	now: number,
	isHighest: boolean,
	write: PreviewLine["write"] = String,
): PreviewLine => ({
	name,
	now,
	next: isHighest ? null : now + 1,
	write,
	isLevel: true,
});

type Bonus = readonly [attribute: number, value: number];

/** A line for each attribute that the piece has now or after the next step; `next` is null at the highest one. */
export function bonusLines(now: readonly Bonus[], next: readonly Bonus[] | null): PreviewLine[] {
	const [present, coming] = [new Map(now), new Map(next)];
	return [...new Set([...present.keys(), ...coming.keys()])].map((attribute) => ({
		name: attributeName(attribute),
		now: present.get(attribute) ?? 0,
		next: coming.get(attribute) ?? null,
		write: (value) => `+${attributeValue(attribute, value)}`,
	}));
}

/** Whole numbers stay whole on the way. */
function count(label: Text, from: number, to: number, { write }: PreviewLine): void {
	const isWhole = Number.isInteger(from) && Number.isInteger(to);
	Gains.count(label, from, to, { write: (value) => write(isWhole ? Math.round(value) : value) });
}

const TALLEST_LINE = 64;

/** What a piece has, and what the next step makes of it: lines in the box that a layout keeps for them. */
export class Preview {
	private readonly rows: Widget[] = [];
	private lines: readonly PreviewLine[] = [];

	constructor(private readonly box: Panel) {}

	show(lines: readonly PreviewLine[]): void {
		this.lines = lines;
		while (this.rows.length < lines.length) {
			const row = this.box.addChild(UI_Tools.getUI(ui_zhuangbei_duibi_json));
			row.name = `line${this.rows.push(row)}`;
			row.anchorY = 0.5;
		}
		const pitch = Math.min(this.box.height / lines.length, TALLEST_LINE);
		this.rows.forEach((row, i) => {
			const line = lines[i];
			row.visible = line !== undefined;
			if (!line) return;
			row.y = this.box.height / 2 + pitch * ((lines.length - 1) / 2 - i);
			find(row, "lb_name", Text).text = line.name;
			find(row, "lb_now", Text).text = line.write(line.now);
			find(row, "lb_next", Text).text = line.next === null ? "" : (line.writeNext ?? line.write)(line.next);
			find(row, "img_rise", Picture).visible = line.next !== null;
		});
	}

	/**
	 * It has been drawn anew: its labels begin to count, and these are the lines that go with them. The first headline flies
	 * to the level, where there is one.
	 */
	countFrom(former: readonly PreviewLine[], headlines: readonly string[]): GainLine[] {
		const gains: GainLine[] = headlines.map((text) => ({ text, color: GAIN_COLOR }));
		this.labels.forEach(([label, nextLabel], i) => {
			const line = this.lines[i];
			if (!line) return;
			const was = former[i];
			const { now = 0, next = null } = was && (line.isLevel || was.name === line.name) ? was : {};
			if (now === line.now) return;
			if (!line.isLevel)
				gains.push({ text: `${line.name} ${line.write(line.now - now)}`, color: GAIN_COLOR, to: label });
			else if (gains[0]) gains[0].to = label;
			count(label, now, line.now, line);
			if (next !== null && line.next !== null) count(nextLabel, next, line.next, line);
		});
		return gains;
	}

	get isCounting(): boolean {
		return Gains.areCounting(this.labels.flat());
	}

	/** The two labels of each line, from the top. */
	get labels(): [now: Text, next: Text][] {
		return this.rows.map((row) => [find(row, "lb_now", Text), find(row, "lb_next", Text)]);
	}
}
