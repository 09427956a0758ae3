import { ui_zhuangbei_duibi_json } from "#cfg/res";
import { find, type Panel, Picture, Text, type Widget } from "#kit";
import { attributeName, attributeValue } from "#model/equipment/attribute-words";
import { UI_Tools } from "#ui/framework/ui-tools";

/** One number of a piece that a way of growing raises. */
export interface PreviewLine {
	name: string;
	now: number;
	/** Null when there is no further step. */
	next: number | null;
	write(value: number): string;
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

const TALLEST_LINE = 64;

/** What a piece has, and what the next step makes of it: lines in the box that a layout keeps for them. */
export class Preview {
	private readonly rows: Widget[] = [];

	constructor(private readonly box: Panel) {}

	show(lines: readonly PreviewLine[]): void {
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
			find(row, "lb_next", Text).text = line.next === null ? "" : line.write(line.next);
			find(row, "img_rise", Picture).visible = line.next !== null;
		});
	}

	/** The two labels of each line, from the top. */
	get labels(): [now: Text, next: Text][] {
		return this.rows.map((row) => [find(row, "lb_now", Text), find(row, "lb_next", Text)]);
	}
}
