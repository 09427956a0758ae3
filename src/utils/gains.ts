/**
 * The one way to show what a growth brought. A page first draws itself anew from the record; then lines float up and
 * fly to its labels, and those count up to what they say.
 */

import { attributeGain } from "#cfg/attribute-words";
import { ATTRI_TYPE } from "#cfg/attributes";
import { STRID } from "#cfg/texts";
import { BLACK, type Color, type Node, rgb, TEXT_FACE, Text, WHITE, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { attributePairs } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { ChangeLabels } from "./change-labels";
import { Texts } from "./texts";

export const GAIN_COLOR = rgb(83, 255, 65);
const MASTER_COLOR = rgb(202, 247, 254);
export const LOSS_COLOR = rgb(255, 96, 72);

/** The four attributes that pages show of a hero, in the order in which they float. */
export const MAIN_ATTRIBUTES = [ATTRI_TYPE.ATTACK, ATTRI_TYPE.HP, ATTRI_TYPE.DEF1, ATTRI_TYPE.DEF2] as const;
export type MainAttribute = (typeof MAIN_ATTRIBUTES)[number];
export type AttributeLabels = Record<MainAttribute, Text>;

const WORDS: Record<MainAttribute, string> = { 1: STRID.GJJ2, 2: STRID.SMJ2, 3: STRID.WFJ2, 4: STRID.FFJ2 };

export interface GainLine {
	text: string;
	/** White unless given. */
	color?: Color;
	/** Where it flies to; without it the line rises and fades. */
	to?: Node | null;
}

interface Counting {
	/** "#" stands for the number. */
	template?: string;
	/** With one decimal; otherwise whole, and short from a thousand up. */
	decimal?: boolean;
	/** In place of both: the label's words for any number on the way. */
	write?(value: number): string;
	/** Seconds until it begins; by default until the lines have arrived. */
	wait?: number;
}

function lineNode({ text, color = WHITE, to }: GainLine): Node {
	const words = new Text(text);
	words.font = { face: TEXT_FACE, size: 28, bold: true };
	words.color = color;
	words.setOutline(BLACK, 2);
	const line = text ? Texts.onBand(words) : new Widget();
	line.data = to;
	return line;
}

/** A master that a hero's gear has reached, and what it gives. */
export const masterBlock = (title: string, effect: string | undefined): GainLine[] => [
	{ text: title + STRID.JDC, color: MASTER_COLOR },
	...attributePairs(effect).map(([id, value]) => ({ text: attributeGain(id, value), color: GAIN_COLOR })),
];

export const Gains = {
	/**
	 * Takes the place of what still floats. With the player's former fight value its change shows too. What stands above
	 * the height `below` stays in sight.
	 */
	float(lines: readonly GainLine[], fightBefore = DataManager.roleBaseInfo.fight, below?: number): void {
		ChangeLabels.removeChangeLable();
		ChangeLabels.showChangeLabel(lines.map(lineNode), fightBefore, DataManager.roleBaseInfo.fight, below);
	},

	/** "Attack +120" in green, "Attack -5" in red. */
	attributeLine(id: MainAttribute, change: number, to?: Node): GainLine {
		const whole = Math.round(change);
		if (whole >= 0) return { text: WORDS[id] + whole, color: GAIN_COLOR, to };
		return { text: WORDS[id].replace(/\+$/, "") + whole, color: LOSS_COLOR, to };
	},
	/** A line for each of these attributes that has changed, on the way to its label. */
	attributeLines(
		before: AttributeMap,
		after: AttributeMap,
		labels?: AttributeLabels,
		ids: readonly MainAttribute[] = MAIN_ATTRIBUTES,
	): GainLine[] {
		return ids.flatMap((id) => {
			const change = (after[id] ?? 0) - (before[id] ?? 0);
			return Math.round(change) === 0 ? [] : Gains.attributeLine(id, change, labels?.[id]);
		});
	},
	/** One for each attribute that has risen, whichever it is. */
	risen: (after: AttributeMap, before: AttributeMap = {}): GainLine[] =>
		Object.entries(after)
			.map(([id, value]): [string, number] => [id, value - (before[id] ?? 0)])
			.flatMap(([id, gain]) => (gain > 0 ? { text: attributeGain(id, gain), color: GAIN_COLOR } : [])),
	/** Those of the four that differ. */
	changed: (before: AttributeMap, after: AttributeMap): MainAttribute[] =>
		MAIN_ATTRIBUTES.filter((id) => before[id] !== after[id]),

	/** The label shows the former number, waits, pulses and counts. Drawn anew meanwhile, it keeps what it then says. */
	count(label: Text, from: number, to: number, { template = "#", decimal = false, write, wait }: Counting = {}): void {
		const former = decimal ? String(Math.round(from * 10) / 10) : Formats.getNumString(Math.round(from));
		label.text = write?.(from) ?? template.replace("#", () => former);
		ChangeLabels.lableChangeAni(label, from, to, decimal, write ?? template, wait);
	},

	/** Whether one of these labels is still to say what it counts up to: drawn anew now, it would jump there. */
	areCounting: (labels: Iterable<Text>): boolean => [...labels].some(({ busy }) => busy > 0),

	/** Ends the lines, and the counts of these labels; whoever calls it draws them anew. */
	stop(labels: Iterable<Text> = []): void {
		ChangeLabels.removeChangeLable();
		for (const label of labels) {
			label.stopActions();
			label.scale = 1;
		}
	},
};
