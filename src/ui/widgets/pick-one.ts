import { makeStr, STRID } from "#cfg/texts";
import type { RoleTank } from "#model/record/role-tank";
import { ChoiceScreen } from "./choice-screen";
import { inPairs, type Offer } from "./offer-row";

interface Picking<Thing> {
	title: string;
	/** Among which he picks, as they are now. */
	things(): readonly Thing[];
	/** What a row tells beyond name, level and type. With `take: undefined` it cannot be picked. */
	describe?: (thing: Thing) => Partial<Offer>;
	/** Stands in an empty list. */
	ifNone?: string;
}

/** The player picks one hero, or one piece. A subclass says in its `open` among which. */
export class PickOne<Thing extends Offer["thing"] = RoleTank> extends ChoiceScreen {
	protected offer(picking: Picking<Thing>, picked: (thing: Thing) => void): void {
		const { title, things, describe, ifNone = STRID.ZRMYHX } = picking;
		const offerOf = (thing: Thing): Offer => ({
			thing,
			caption: STRID.XZT,
			take: () => this.pick(thing, picked),
			...describe?.(thing),
		});
		this.setUp(title);
		this.present(() => things().map(offerOf), ifNone);
	}

	/** Whoever has a question first calls `super` after it. */
	protected pick(thing: Thing, picked: (thing: Thing) => void): void {
		picked(thing);
		this.remove();
	}
}

/** A hero's break-through and destiny. */
export const withGrowth = ({ tankBreakthrough, tankReformLevel }: RoleTank): Partial<Offer> => ({
	values: inPairs([`${STRID.TPM} ${tankBreakthrough}`, `${STRID.SHZM} ${makeStr(STRID.NJ, tankReformLevel)}`]),
});
