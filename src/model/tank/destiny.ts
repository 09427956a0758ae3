/** Destiny levels: each try adds to a bar, and a full bar is a level. */
import { type ConfigRow, entries, int, type RowId } from "#cfg/table";
import type { TextId } from "#cfg/texts";
import { type Color, rgb } from "#kit";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";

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
export const DESTINY_STONE = 70012;

/** By how much of the bar must be filled. */
const CHANCES: readonly [number, ProbText][] = [
	[0.7, { text: "HGGL", color: rgb(230, 0, 18) }],
	[0.6, { text: "JGGL", color: rgb(154, 0, 154) }],
	[0.45, { text: "YBGL", color: rgb(0, 117, 169) }],
	[0.3, { text: "JDGL", color: rgb(0, 153, 68) }],
];
const SMALL_CHANCE: ProbText = { text: "HDGL", color: rgb(108, 108, 108) };

const whole = (value: string | undefined): number => int(value) || 0;

export const TankDestiny = {
	getDestinyInfo(level: RowId): DestinyInfo {
		const row = session.getBaseTransformInfoByLevel(level);
		// Attack, both defences, life, whatever ids stand before the values.
		const gifts = entries(row?.attr).map((pair) => whole(pair.split(",")[1]));
		const [attack = 0, defence = 0, life = 0] = gifts.length < 3 ? [] : gifts;
		const [most, least] = (row?.addexp ?? "").split(",");
		return {
			desLevel: int(level),
			maxExp: row ? whole(row.exp) : 1,
			costNum: whole(row?.expend),
			...{ addAttack: attack, addDef: defence, addMdef: defence, addBlood: life },
			...(most && least ? { maxAddExp: whole(most), minAddExp: whole(least) } : { maxAddExp: 0, minAddExp: 0 }),
		};
	},

	/** The special and the combined skill, whose level is the destiny's; null for one that the kind lacks. */
	getDestinySkills(hero: RoleTank): (ConfigRow<"Tankskill"> | null)[] {
		const { TankspecialskillID = "", TankCooperationskillID = "" } = hero.getBaseInfo() ?? {};
		return [TankspecialskillID, TankCooperationskillID].map((id) => session.getBaseTankSkillById(id));
	},

	/** The stones that are sure to fill the bar from here. */
	getStonesForDestinyLevel(level: RowId, filled: number): number {
		const { maxExp, minAddExp, costNum } = TankDestiny.getDestinyInfo(level);
		if (filled >= maxExp) return 0;
		return minAddExp > 0 ? Math.ceil((maxExp - filled) / minAddExp) * costNum : Number.POSITIVE_INFINITY;
	},

	/** How likely a level is, by the part of the bar that is filled. */
	getProbText: (filled: number): ProbText => CHANCES.find(([least]) => filled >= least)?.[1] ?? SMALL_CHANCE,
};
