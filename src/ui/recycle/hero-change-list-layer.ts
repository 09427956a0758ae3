/*
 * Lets the player pick the hero to be turned into another. If parting with that hero calls for a
 * question, pick asks it first, and passes the choice on to the base class after consent.
 */
import { STRID } from "#cfg/texts";
import { questionsBeforeParting } from "#model/heroes/hero-lists";
import type { RoleTank } from "#model/record/role-tank";
import { getHeroChangeList } from "#model/recycle/candidates";
import { askIf } from "#ui/widgets/ask-if";
import { PickOne, withGrowth } from "#ui/widgets/pick-one";

/** Which hero shall become another? */
export class HeroChangeListLayer extends PickOne {
	/** `chosen` gets the hero's sequence id. */
	open(chosen: (heroId: string) => void): void {
		this.offer({ title: STRID.ZRXZWJ, things: getHeroChangeList, describe: withGrowth }, ({ id }) => chosen(id));
	}

	protected override pick(hero: RoleTank, picked: (hero: RoleTank) => void): void {
		const question = questionsBeforeParting()(hero) ?? "";
		askIf(question !== "", question, () => super.pick(hero, picked));
	}
}
