import type { TacticalEntry } from "#cfg/messages.gen";

/** A formation tactic, with the levels of its six places. */
export class RoleTactical {
	/** Sequence id; the player's `curTacticalId` is that of the tactic in use. */
	id = "";
	type = 0;
	/** 1: it is in use. */
	isUser = 0;
	siteStrengthenList: { site: number; strengthenLevel: number }[] = [];

	read(entry: TacticalEntry): void {
		const { Id = "", type = 0, isUser = 0 } = entry;
		this.id = Id;
		this.type = type;
		this.isUser = isUser;
		const { siteStrength1, siteStrength2, siteStrength3, siteStrength4, siteStrength5, siteStrength6 } = entry;
		const levels = [siteStrength1, siteStrength2, siteStrength3, siteStrength4, siteStrength5, siteStrength6];
		this.siteStrengthenList = levels.map((level = 0, place) => ({ site: place + 1, strengthenLevel: level }));
	}
	getSiteStrengthenList(): { site: number; strengthenLevel: number }[] {
		return this.siteStrengthenList;
	}
}
