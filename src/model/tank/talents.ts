import { type ConfigRow, int, num } from "#cfg/table";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { TankDataCache } from "./data-cache";
import { kindList } from "./kind-lists";

/** Whom a talent reaches: its owner, the whole formation, or from 3 on the formation's heroes of camp 1, 2 and so on. */
const OWNER = 1;
const FORMATION = 2;

const talentsOf = kindList<"Talent">({
	ofKind: "Talent",
	ofLead: "talentstrs",
	ask: (id) => session.getBaseTalentById(id),
	kept: () => TankDataCache.talentCache,
	gap: "缺少tanlent id:",
});

const effectOf = (rows: readonly ConfigRow<"Talent">[]): AttributeMap =>
	sumAttributes(rows.map(({ Type, Value }): [string, number] => [Type, num(Value)]));

/** A part of `RoleTank`. Each break-through level unlocks the next talent of the list. */
export class RoleTankTalents {
	getTalentInfoList(this: RoleTank): ConfigRow<"Talent">[] {
		return talentsOf(this);
	}
	/** What the hero gives itself. */
	getActivatedTalentEffect(this: RoleTank, breakLevel?: number): AttributeMap {
		const unlocked = this.getTalentInfoList().slice(0, breakLevel || this.tankBreakthrough);
		return effectOf(unlocked.filter((talent) => int(talent.Range) === OWNER));
	}

	/** What the heroes of the formation give each other. Two with the same talent give it twice. */
	getRangeTalentInfoList(this: RoleTank, breakLevel?: number): ConfigRow<"Talent">[] {
		const levelOf = (hero: RoleTank): number => (hero.id === this.id && breakLevel) || hero.tankBreakthrough;
		const unlocked = session.roleBaseInfo
			.getFormationTankList()
			.flatMap((hero) => hero.getTalentInfoList().slice(0, levelOf(hero)));
		return unlocked.filter((talent) => int(talent.Range) > OWNER);
	}
	/** What of it reaches this hero. Its own talents do, too. */
	getRangeTalentEffect(this: RoleTank, breakLevel?: number): AttributeMap {
		if (!this.isInTeam()) return {};
		const ofCamp = FORMATION + int(this.getBaseInfo()?.Camp);
		return effectOf(
			this.getRangeTalentInfoList(breakLevel).filter(({ Range }) => int(Range) === FORMATION || int(Range) === ofCamp),
		);
	}
}
