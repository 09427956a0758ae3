/** Attribute lists of the tables, such as "1,120;2,900;", as maps, and sums of such maps. */
import { switches } from "#cfg/switches";
import { entries, int, num } from "#cfg/table";
import { log } from "#kit";
import type { AttributeMap } from "./table-lookups";

/** What each list says. They all stand in the tables, so there is an end to them. */
const known = new Map<string, readonly (readonly [string, number])[]>();

function read(list: string): readonly (readonly [string, number])[] {
	const pairs = entries(list).map((entry) => {
		const [id = "", value = ""] = entry.split(",");
		return [id, num(value)] as const;
	});
	known.set(list, pairs);
	return pairs;
}

/** The pairs of an attribute list, by `worth` times their value. */
export const attributePairs = (list = "", worth = 1): [string, number][] =>
	(known.get(list) ?? read(list)).map(([id, value]) => [id, value * worth]);

/** Of an attribute that occurs twice the later value stays. */
export const attributeMap = (list: string | undefined, worth = 1): AttributeMap =>
	Object.fromEntries(attributePairs(list, worth));

/** Two columns that belong together: attribute ids in one, their values at the same places of the other. */
export function pairedColumns(ids: string, worth: (place: number) => number): AttributeMap {
	const map: AttributeMap = {};
	ids.split(";").forEach((id, place) => {
		if (id !== "") map[id] = worth(place);
	});
	return map;
}

export type Bonus = [attribute: number, value: number];
/** What the attributes of a column get, in its order. Three times 0.1 is not quite 0.3. */
export const bonusesOf = (ids: string | undefined, effect: AttributeMap): Bonus[] =>
	entries(ids).map((id) => [int(id), num((effect[id] ?? 0).toFixed(6))]);

/** Passes on what is to be added up for somebody or something. While `IS_SHOW_ATTR` is on it stands in the log. */
export function partsFor(whose: string, parts: Readonly<Record<string, AttributeMap>>): AttributeMap[] {
	if (switches.IS_SHOW_ATTR)
		for (const [part, map] of Object.entries(parts)) log.info(`${whose}, ${part}: ${JSON.stringify(map)}`);
	return Object.values(parts);
}

/** Adds up maps, or lists of pairs in which an attribute may occur several times. */
export function sumAttributes(...parts: (AttributeMap | [string, number][])[]): AttributeMap {
	const sum: AttributeMap = {};
	for (const part of parts)
		for (const [id, value] of Array.isArray(part) ? part : Object.entries(part)) sum[id] = (sum[id] ?? 0) + value;
	return sum;
}
