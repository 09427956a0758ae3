/** The destiny stones that went into each hero. Luck shortens the way, so that no table can tell them. */
import type { TankEntry } from "#cfg/messages.gen";
import { TankManager } from "#model/tank/tank-manager";
import { type Account, complete } from "./accounts";

declare module "./accounts" {
	interface Account {
		/** By the hero's sequence id. */
		destinyStones: Record<string, number>;
	}
}

type Hero = Required<Pick<TankEntry, "id" | "tankReformLevel" | "tankReformInfo">>;

complete((account) => {
	account.destinyStones ??= {};
});

/** For a destiny that nobody saw growing: the fewest stones that fill its bars. */
function byTheTables({ tankReformLevel, tankReformInfo }: Hero): number {
	let stones = 0;
	for (let level = 1; level <= tankReformLevel; level++) {
		const { maxExp, maxAddExp, costNum } = TankManager.getDestinyInfo(level);
		if (maxAddExp > 0) stones += Math.ceil((level < tankReformLevel ? maxExp : tankReformInfo) / maxAddExp) * costNum;
	}
	return stones;
}

export const destinyStonesOf = (account: Account, hero: Hero): number =>
	account.destinyStones[hero.id] ?? byTheTables(hero);

/** Before the try changes the hero. */
export function noteDestinyStones(account: Account, hero: Hero, count: number): void {
	account.destinyStones[hero.id] = destinyStonesOf(account, hero) + count;
}
