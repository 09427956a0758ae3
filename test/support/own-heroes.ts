import type { response1101, TankEntry } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";

/** As the server sends one on its first day. */
const NEW: TankEntry = { tankLevel: 1, tankReformLevel: 1 };

/** Gives the player these heroes, by sequence id, and nobody else. `more`: other parts of the record. */
export function ownHeroes(heroes: Record<string, TankEntry>, more: Partial<response1101> = {}): void {
	const roletank = Object.entries(heroes).map(([id, hero]) => ({ ...NEW, id, ...hero }));
	DataManager.roleBaseInfo.startFresh();
	DataManager.roleBaseInfo.read({ flag: "1", roletank, ...more } as response1101);
}

export function heroOf(seqId: string): RoleTank {
	const hero = DataManager.roleBaseInfo.heroList.get(seqId);
	if (!hero) throw new Error(`the player has no hero "${seqId}"`);
	return hero;
}

/** The sequence ids of a list of heroes, as one text. */
export const seqIds = (heroes: readonly { id: string }[]): string => heroes.map(({ id }) => id).join(" ");
