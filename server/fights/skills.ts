/** The rows of `Tankskill` as a fight needs them. */
import { entries, int, num } from "#cfg/table";
import { DataManager } from "#model/data-manager";

/** Whom a skill reaches: its `attcktype`. */
export const REACH = { ONE: 1, TWO: 2, FRONT: 3, BACK: 4, ALL: 5, WEAKEST_ALLY: 6, ALL_ALLIES: 7 } as const;
/** The `hurtType` against which magic defence counts. */
const MAGIC = 2;

/** Written as "type,chance,value,turns;". */
export interface Effect {
	/** A value of `BuffIconType`. */
	type: number;
	/** In percent. */
	chance: number;
	/** Points of anger; for burns and heals percent of the caster's attack; else percent. */
	value: number;
	/** How many of its own turns the holder keeps it. 0: it acts at once and is gone. */
	turns: number;
}

export interface Skill {
	id: number;
	reach: number;
	isMagic: boolean;
	/** Of the hero's attack, by its destiny level. */
	percents: number[];
	/** What it does to the hero's anger. */
	anger: number;
	onTargets: Effect[];
	onCaster: Effect[];
}

const effectsOf = (list: string | undefined): Effect[] =>
	entries(list === "0" ? "" : list).map((entry) => {
		const [type = 0, chance = 0, value = 0, turns = 0] = entry.split(",").map(num);
		return { type, chance, value, turns };
	});

const known = new Map<number, Skill>();

/** A hero without such a row strikes one enemy with all its attack. */
export function skillOf(id: number): Skill {
	const row = DataManager.getBaseTankSkillById(id);
	const skill = known.get(id) ?? {
		id,
		reach: int(row?.attcktype) || REACH.ONE,
		isMagic: int(row?.hurtType) === MAGIC,
		percents: entries(row?.art ?? "100").map(num),
		anger: int(row?.resumeanger ?? 0) - int(row?.costanger ?? 0),
		onTargets: effectsOf(row?.enemyeffects),
		onCaster: effectsOf(row?.effects),
	};
	known.set(id, skill);
	return skill;
}
