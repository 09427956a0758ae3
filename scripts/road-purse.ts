/** What a player earns and spends of each currency, and of whatever piles up in his bag, evening by evening. */
import { ITEM_NAME, ITEM_TYPE, type ItemType, PURSES } from "#cfg/item-type";
import { textOf } from "#cfg/texts";
import { getItemByIdAndType } from "#model/items";
import type { PlayerRecord } from "../server/accounts";

interface Evening {
	held: number;
	earned: number;
	spent: number;
}

const WEEK = 7;
/** Nothing may pile up beyond what so many weeks can spend. */
const MOST_WEEKS = 10;
/** In a week. What is spent less often than this is kept for later, or for a rainy day. */
const SPENT_REGULARLY = 10;
const SHOWN_AFTER = [3, 7, 14, 21];
const SHOWN = 15;

export class Purse {
	/** By item kind and id. */
	private readonly things = new Map<string, Evening[]>();
	private evening = 0;

	begin(): void {
		this.evening++;
	}

	/** Notes what has changed since the last time. */
	count({ roleinfo, roleitem }: PlayerRecord): void {
		for (const [kind, purse] of Object.entries(PURSES)) this.note(`${kind},0`, roleinfo[purse]);
		const stacks = new Map(roleitem.map(({ itemId, itemNum }) => [`${ITEM_TYPE.ITEM},${itemId}`, itemNum]));
		for (const thing of this.things.keys())
			if (thing.startsWith(`${ITEM_TYPE.ITEM},`) && !stacks.has(thing)) this.note(thing, 0);
		for (const [thing, held] of stacks) this.note(thing, held);
	}

	private note(thing: string, held: number): void {
		const evenings = this.things.get(thing) ?? [];
		this.things.set(thing, evenings);
		const before = evenings.at(-1)?.held ?? 0;
		while (evenings.length <= this.evening) evenings.push({ held: before, earned: 0, spent: 0 });
		const today = evenings.at(-1) as Evening;
		today.held = held;
		if (held > before) today.earned += held - before;
		else today.spent += before - held;
	}

	get kept(): string[] {
		return [...this.things.keys()];
	}
	heldAfter(thing: string, evening = this.evening): number {
		return this.things.get(thing)?.[evening]?.held ?? 0;
	}
	/** In the last week. */
	flow(thing: string, way: "earned" | "spent"): number {
		const week = this.things.get(thing)?.slice(-WEEK) ?? [];
		return week.reduce((sum, evening) => sum + evening[way], 0);
	}
}

const mean = (purses: readonly Purse[], figure: (purse: Purse) => number): number =>
	Math.round(purses.reduce((sum, purse) => sum + figure(purse), 0) / purses.length);

function nameOf(thing: string): string {
	const [kind = 0, id = 0] = thing.split(",").map(Number);
	return (getItemByIdAndType(kind as ItemType, id)?.name ?? textOf(ITEM_NAME[kind])) || thing;
}

/** Of several players, on average: what they spend regularly and what would last them longest; and what piles up. */
export function hoards(purses: readonly Purse[]) {
	const things = [...new Set(purses.flatMap(({ kept }) => kept))];
	const rows = things.map((thing) => {
		const [held, earned, spent] = [
			mean(purses, (purse) => purse.heldAfter(thing)),
			mean(purses, (purse) => purse.flow(thing, "earned")),
			mean(purses, (purse) => purse.flow(thing, "spent")),
		];
		const course = SHOWN_AFTER.map((evening) => [
			`evening ${evening}`,
			mean(purses, (purse) => purse.heldAfter(thing, evening)),
		]);
		return {
			thing: nameOf(thing),
			...Object.fromEntries(course),
			"at the end": held,
			"earned in a week": earned,
			"spent in a week": spent,
			"weeks it lasts": Math.round((10 * held) / spent) / 10,
		};
	});
	const table = rows
		.filter((row) => row["spent in a week"] >= SPENT_REGULARLY)
		.sort((one, other) => other["weeks it lasts"] - one["weeks it lasts"]);
	return {
		table: table.slice(0, SHOWN),
		piledUp: table.filter((row) => row["weeks it lasts"] > MOST_WEEKS).map(({ thing }) => thing),
	};
}
