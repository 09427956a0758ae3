/** The five territories that a player sees, who holds them, and what they earn. Every player has his own five. */
import { ROLE_SEX } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { draw } from "../chance";
import { clock, HOUR, MINUTE } from "../clock";
import { type Good, goodsOf } from "../goods";
import { NEIGHBOURS } from "../neighbours";

interface Rival {
	name: string;
	level: number;
	fight: number;
	sex: number;
}

export interface Holding {
	/** None: it is the player's. */
	rival?: Rival;
	since: number;
	coinsAnHour: number;
	/** Periods whose earnings were claimed. */
	paid: number;
}

export interface Land {
	/** Its row of `territory`. */
	id: number;
	/** None while its garrison holds it. */
	holding?: Holding;
}

export interface Earnings {
	coin: number;
	goods: Good[];
}

export const PLACES = [1, 2, 3, 4, 5];
/** Coins come with every period, goods with every hour. */
const PERIOD = 10 * MINUTE;
const PERIODS_AN_HOUR = HOUR / PERIOD;
const WEAKER_AN_HOUR = 2;
const WEAKEST = 30;
const RIVAL_CHANCE = 0.4;

export const between = (least: number, most: number): number => least + Math.floor(Math.random() * (most - least + 1));

export const rowOf = (land: Land): ConfigRow<"territory"> =>
	DataManager.getBaseEarthInfoById(land.id) as ConfigRow<"territory">;

export function newHolding(land: Land, since: number, rival?: Rival): Holding {
	const [least = 0, most = 0] = entries(rowOf(land).goldoften).map(int);
	return { since, coinsAnHour: between(least, most), paid: 0, ...(rival && { rival }) };
}

/** Somebody who could have beaten the garrison. */
export function newRival(land: Land): Rival {
	const { level, npcregrouped, territory } = rowOf(land);
	// Each place has neighbours of its own, so that nobody holds two.
	const neighbours = NEIGHBOURS.filter((_, i) => i % PLACES.length === int(territory) - 1);
	return {
		name: draw(neighbours, 1, Math.random).join(),
		level: int(level) + between(0, 8),
		fight: Math.round((int(npcregrouped) * between(110, 150)) / 100),
		sex: between(ROLE_SEX.MALE, ROLE_SEX.FEMALE),
	};
}

/** One of a place's territories. The first place is always free, so that everybody finds one to begin with. */
export function newLand(place: number): Land {
	const [row] = draw(
		DataManager.getBaseEarthInfoById.all().filter(({ territory }) => int(territory) === place),
		1,
		Math.random,
	);
	const land: Land = { id: int(row?.id) };
	if (place > 1 && Math.random() < RIVAL_CHANCE)
		land.holding = newHolding(land, clock.now() - between(20 * MINUTE, 9 * HOUR), newRival(land));
	return land;
}

const periodsOf = ({ since }: Holding, now: number): number => Math.floor((now - since) / PERIOD);

/** In percent. */
export const weaknessOf = ({ since }: Holding): number =>
	Math.min(WEAKEST, WEAKER_AN_HOUR * Math.floor((clock.now() - since) / HOUR));

/** What has not been claimed. */
export function earningsOf(land: Land, holding: Holding, now = clock.now()): Earnings {
	const periods = periodsOf(holding, now);
	const hours = Math.floor(periods / PERIODS_AN_HOUR) - Math.floor(holding.paid / PERIODS_AN_HOUR);
	const coin = Math.trunc(((periods - holding.paid) * holding.coinsAnHour) / PERIODS_AN_HOUR);
	return { coin, goods: shareOf({ coin: 0, goods: goodsOf(rowOf(land).itemsfalling) }, hours).goods };
}

/** Gives the earnings, which the land has no longer. */
export function harvest(land: Land, holding: Holding): Earnings {
	const now = clock.now();
	const earnings = earningsOf(land, holding, now);
	holding.paid = periodsOf(holding, now);
	return earnings;
}

export function shareOf({ coin, goods }: Earnings, share: number): Earnings {
	const parts = goods.map((good) => ({ ...good, count: Math.round(good.count * share) }));
	return { coin: Math.round(coin * share), goods: parts.filter(({ count }) => count > 0) };
}

export const coinsOf = (count: number): string => `${ITEM_TYPE.COIN},0,${count};`;
