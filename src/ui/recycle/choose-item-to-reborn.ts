/*
 * Offers the things that can be made new again, and passes the picked one to the caller. The title
 * follows the kind of the first thing, while describe chooses for each row what is shown: growth
 * for a hero, strengthening for a treasure, plain values for a war banner.
 */
import { attributeName } from "#cfg/attribute-words";
import { entries } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { rowValues } from "#model/lineup/candidates";
import { RoleTank } from "#model/record/role-tank";
import { RoleTreasure } from "#model/record/role-treasure";
import { inPairs, type Offer } from "#ui/widgets/offer-row";
import { PickOne, withGrowth } from "#ui/widgets/pick-one";
import type { Thing } from "./stand";

/** What its strengthening gives: a whole number, and a percentage. */
function strengthOf(treasure: RoleTreasure): [string, string][] {
	const effect = treasure.getUpgradeEffect();
	return entries(treasure.getBaseInfo()?.TreasureAttrT).map((id, at) => {
		// Three times 0.7 is not quite 2.1.
		const tenths = Math.trunc(Number(((effect[id] ?? 0) * 10).toFixed(6)));
		// An effect of 2.1 becomes 21 tenths. As the first attribute it reads "2", its fraction
		// cut off; as a later one it reads "2.1%".
		return [attributeName(id), at === 0 ? String(Math.trunc(tenths / 10)) : `${tenths / 10}%`];
	});
}

function describe(thing: Thing): Partial<Offer> {
	// The name comes after the spread so that it replaces one that withGrowth may bring.
	if (thing instanceof RoleTank) return { ...withGrowth(thing), name: thing.getFullName(true) };
	const values = thing instanceof RoleTreasure ? strengthOf(thing) : rowValues(thing);
	return { values: inPairs(values.map(([name, value]) => `${name}: ${value}`)) };
}

/** Which hero, treasure or war banner shall be new again? */
export class ChooseItemToReborn extends PickOne<Thing> {
	open(things: () => readonly Thing[], picked: (thing: Thing) => void): void {
		const [first] = things();
		const title = first instanceof RoleTank ? STRID.WJCS : first instanceof RoleTreasure ? STRID.BWCS : STRID.JQCS;
		this.offer({ title, things, describe }, picked);
	}
}
