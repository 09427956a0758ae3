/** What went into each hero where luck has a hand in it, so that no table can tell: destiny stones, and cultivation. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { TankEntry } from "#cfg/messages.gen";
import { CULTIVATE_PRICES, CULTIVATION_PILL, type CultivateAttr, readCultivation } from "#model/tank/cultivation";
import { TankManager } from "#model/tank/tank-manager";
import { type Account, complete } from "./accounts";
import { goodsOf, rewardString } from "./goods";

declare module "./accounts" {
	interface Account {
		/** By the hero's sequence id. */
		destinyStones: Record<string, number>;
		/** By the hero's sequence id: a reward string. */
		cultivationCosts: Record<string, string>;
	}
}

type Grown = "id" | "tankReformLevel" | "tankReformInfo" | "cultureInfo";
type Hero = Required<Pick<TankEntry, Grown>>;

/** How much one cultivation raises an attribute at best, in its steps. */
export const BEST_GAIN = 3;
/** In the order of the hero's own record, with the smallest step of each. */
export const CULTIVATED: readonly [keyof CultivateAttr, number][] = [
	["blood", 10],
	["attack", 1],
	["def", 1],
	["Mdef", 1],
];

complete((account) => {
	account.destinyStones ??= {};
	account.cultivationCosts ??= {};
});

// ---- for growth that nobody counted: the least that it can have cost

/** The fewest stones that fill the bars. */
function fewestStones({ tankReformLevel, tankReformInfo }: Hero): number {
	let stones = 0;
	for (let level = 1; level <= tankReformLevel; level++) {
		const { maxExp, maxAddExp, costNum } = TankManager.getDestinyInfo(level);
		if (maxAddExp > 0) stones += Math.ceil((level < tankReformLevel ? maxExp : tankReformInfo) / maxAddExp) * costNum;
	}
	return stones;
}

function fewestPills({ cultureInfo }: Hero): string {
	const kept = readCultivation(cultureInfo);
	const times = Math.max(...CULTIVATED.map(([attribute, step]) => Math.ceil(kept[attribute] / (step * BEST_GAIN))));
	const pills = times * Math.min(...Object.values(CULTIVATE_PRICES).map((price) => price.pills));
	return `${ITEM_TYPE.ITEM},${CULTIVATION_PILL},${pills};`;
}

// ---- what was counted

export const destinyStonesOf = (account: Account, hero: Hero): number =>
	account.destinyStones[hero.id] ?? fewestStones(hero);

/** Before the try changes the hero. */
export function noteDestinyStones(account: Account, hero: Hero, count: number): void {
	account.destinyStones[hero.id] = destinyStonesOf(account, hero) + count;
}

export const cultivationCostOf = (account: Account, hero: Hero): string =>
	account.cultivationCosts[hero.id] ?? fewestPills(hero);

export function noteCultivation(account: Account, hero: Hero, price: string): void {
	account.cultivationCosts[hero.id] = rewardString(goodsOf(cultivationCostOf(account, hero) + price));
}

/** He is gone, or as new. */
export function forgetCosts(account: Account, heroId: string): void {
	delete account.destinyStones[heroId];
	delete account.cultivationCosts[heroId];
}
