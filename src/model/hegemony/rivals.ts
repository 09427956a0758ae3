/** How the hegemony's messages tell of other players. */
import { int } from "#cfg/table";
import { SITES } from "#model/battle/kinds";

export interface RivalHero {
	kind: number;
	breakLevel: number;
	level: number;
	morale: number;
}

/** From a `battlesite`: for each site its hero, or null. */
export function heroesOfRival(battlesite = ""): (RivalHero | null)[] {
	const sites = battlesite.split(";");
	return SITES.map((_, place) => {
		const entry = sites[place];
		if (!entry) return null;
		const [kind = 0, breakLevel = 0, level = 0, morale = 0] = entry.split(",").map(int);
		return { kind, breakLevel, level, morale };
	});
}

/** One side of a defence report. */
export const sideOf = (serverId: string, name: string): string => `${serverId},${name}`;

export function readSide(side: string): { serverId: string; name: string } {
	const [serverId = "", ...name] = side.split(",");
	return { serverId, name: name.join(",") };
}

/** In whole percent. Who was never attacked has held off all. */
export const winRate = (wins: number, fights: number): number => (fights > 0 ? Math.trunc((100 * wins) / fights) : 100);
