/** Destiny levels: each try adds to a bar, and a full bar is a level. */
import { entries, int, type RowId } from "#cfg/table";
import type { TextId } from "#cfg/texts";
import { type Color, rgb } from "#kit";
import { DataManager } from "../data-manager";

export interface DestinyInfo {
	desLevel: number;
	/** The length of the bar. */
	maxExp: number;
	/** Destiny stones for a try. */
	costNum: number;
	/** What the level gives, in percent. */
	addAttack: number;
	addBlood: number;
	addDef: number;
	addMdef: number;
	/** What a try adds to the bar. */
	maxAddExp: number;
	minAddExp: number;
}

export interface ProbText {
	text: TextId;
	color: Color;
}

export const TANKDESTINY_MAXLEVEL = 15;

const CHANCES = [
	{ from: 0.7, text: "HGGL", color: rgb(230, 0, 18) },
	{ from: 0.6, text: "JGGL", color: rgb(154, 0, 154) },
	{ from: 0.45, text: "YBGL", color: rgb(0, 117, 169) },
	{ from: 0.3, text: "JDGL", color: rgb(0, 153, 68) },
] as const;
const SMALL_CHANCE = { text: "HDGL", color: rgb(108, 108, 108) } as const;

const whole = (value: string | undefined): number => int(value) || 0;

export const TankDestiny = {
	getDestinyInfo(level: RowId): DestinyInfo {
		const info = { desLevel: int(level), maxExp: 1, costNum: 0 };
		const gifts = { addAttack: 0, addBlood: 0, addDef: 0, addMdef: 0, maxAddExp: 0, minAddExp: 0 };
		const row = DataManager.getBaseTransformInfoByLevel(level);
		if (!row) return { ...info, ...gifts };
		// Attack, both defences, life, whatever ids stand before the values.
		const [attack, defence, life] = entries(row.attr).map((pair) => whole(pair.split(",")[1]));
		if (attack !== undefined && defence !== undefined && life !== undefined)
			Object.assign(gifts, { addAttack: attack, addDef: defence, addMdef: defence, addBlood: life });
		const [most, least] = row.addexp.split(",");
		if (most && least) Object.assign(gifts, { maxAddExp: whole(most), minAddExp: whole(least) });
		return { ...info, maxExp: whole(row.exp), costNum: whole(row.expend), ...gifts };
	},

	/** How likely a level is, by the part of the bar that is filled. */
	getProbText: (filled: number): ProbText => CHANCES.find((chance) => filled >= chance.from) ?? SMALL_CHANCE,
};
