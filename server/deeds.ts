/** What a player has done, today and in all. Every feature's handlers tell it; tasks ask. */
import { type Account, complete, everyDay } from "./accounts";

export type Deed =
	| "heroJoin"
	| "heroLevelUp"
	| "breakThrough"
	| "cultivate"
	| "destiny"
	| "awaken"
	| "equipWear"
	| "equipStrengthen"
	| "equipRefine"
	| "treasureStrengthen"
	| "snatch"
	| "commonRecruit"
	| "seniorRecruit"
	| "campRecruit"
	| "idleFight"
	| "quickIdle"
	| "bossFight"
	| "bossWin"
	| "sweep"
	| "dailyDungeon"
	| "towerFloor"
	| "arenaWin"
	| "dig"
	| "arenaFight"
	| "dispatch"
	| "territoryFight"
	| "mallBuy"
	| "shopBuy"
	| "itemUse";

type Counts = Partial<Record<Deed, number>>;

declare module "./accounts" {
	interface Account {
		deeds: { today: Counts; ever: Counts };
	}
}

complete((account) => {
	account.deeds ??= { today: {}, ever: {} };
});
everyDay(({ deeds }) => {
	deeds.today = {};
});

export function did({ deeds }: Account, deed: Deed, times = 1): void {
	for (const counts of [deeds.today, deeds.ever]) counts[deed] = (counts[deed] ?? 0) + times;
}
