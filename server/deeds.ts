/** What a player has done, today and in all. Every feature's handlers tell it; tasks ask. */
import { type Account, complete, everyDay } from "./accounts";
import { clock, dayOf } from "./clock";

const DEEDS = [
	"heroJoin",
	"heroLevelUp",
	"breakThrough",
	"cultivate",
	"destiny",
	"awaken",
	"equipWear",
	"equipStrengthen",
	"equipRefine",
	"treasureStrengthen",
	"snatch",
	"commonRecruit",
	"seniorRecruit",
	"campRecruit",
	"idleFight",
	"quickIdle",
	"bossFight",
	"bossWin",
	"worldBoss",
	"sweep",
	"dailyDungeon",
	"towerFloor",
	"arenaWin",
	"dig",
	"raidFight",
	"arenaFight",
	"dispatch",
	"territoryFight",
	"mallBuy",
	"shopBuy",
	"itemUse",
] as const;
export type Deed = (typeof DEEDS)[number];
export const isDeed = (name: string): name is Deed => (DEEDS as readonly string[]).includes(name);

type Counts = Partial<Record<Deed, number>>;

declare module "./accounts" {
	interface Account {
		/** `day`: the number of the day that `today` counts. */
		deeds: { today: Counts; ever: Counts; yesterday?: Counts; day?: number };
	}
}

complete((account) => {
	account.deeds ??= { today: {}, ever: {} };
	account.deeds.day ??= dayOf(Date.parse(account.day));
});
everyDay(({ deeds }) => {
	const day = dayOf(clock.now());
	Object.assign(deeds, { yesterday: deeds.day === day - 1 ? deeds.today : {}, today: {}, day });
});

export function did({ deeds }: Account, deed: Deed, times = 1): void {
	for (const counts of [deeds.today, deeds.ever]) counts[deed] = (counts[deed] ?? 0) + times;
}

/** 0 for a player who stayed away. */
export const didYesterday = ({ deeds }: Account, deed: Deed): number => deeds.yesterday?.[deed] ?? 0;
