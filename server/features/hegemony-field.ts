/** Everybody in a season's heats. What the made-up entrants do follows from the season and the clock. */
import { seeded } from "../chance";
import { clock, HOUR } from "../clock";
import { madeUp, numberAtFight, type Person, personOf } from "../people";
import { HOME, SERVERS } from "../servers";
import { BEGIN, type Entry, entriesOf, passed, type Season } from "./hegemony-season";

const ABROAD = SERVERS.filter(({ id }) => id !== HOME);
/** So many of the closed servers have the level. Half of them sign up in the first minute. */
const CROWD = 600;

/** `number`: from 0, the strongest first. */
export const entrant = (number: number): Person =>
	madeUp(Math.floor(number / ABROAD.length) + 1, ABROAD[number % ABROAD.length]?.id);

export const countOfEntrants = (season: Season): number =>
	Math.round((CROWD * (1 + passed(season, 0, BEGIN.heats))) / 2) + Object.keys(entriesOf(season)).length;

const NEIGHBOURHOOD = 90;

/** The number of an entrant of about this fight value. `luck`: from 0 to 1. */
export function entrantNear(fight: number, luck: number): number {
	const first = numberAtFight(fight) * ABROAD.length - NEIGHBOURHOOD / 2;
	return Math.max(0, Math.min(CROWD - NEIGHBOURHOOD, first)) + Math.floor(luck * NEIGHBOURHOOD);
}

// ---- the ranking

export interface Racer {
	/** A player's uid, or the number of a made-up entrant. */
	who: string | number;
	points: number;
}

export const personBehind = (who: Racer["who"]): Person | null =>
	typeof who === "number" ? entrant(who) : personOf(who);

/** What a fight in the heats brings. */
export const POINTS = { win: 20, defeat: 10 };
/** Thirty defeats bring 300 points, which the made-up entrants pass only down to the 55th: who fights daily is a finalist. */
const BEST_POINTS = 580;
const STEEPNESS = 7;
const LEAST_POINTS = 20;
/** Zeal counts for more than strength in the heats. */
const WEIGHT_OF_STRENGTH = 0.2;

/** The best first. Who has no points has no place; a tie goes to a player. */
export function heatsRanking(season: Season): Racer[] {
	const chance = seeded(`hegemony ${season.run}`);
	const progress = passed(season, BEGIN.heats, BEGIN.finals);
	const crowd = Array.from({ length: CROWD }, (_, who) => ({ who, lag: (WEIGHT_OF_STRENGTH * who) / CROWD + chance() }))
		.sort((one, other) => one.lag - other.lag)
		.map(({ who }, place) => {
			const atTheEnd = LEAST_POINTS + (BEST_POINTS - LEAST_POINTS) * (1 - place / CROWD) ** STEEPNESS;
			// No fight brings what lies between.
			return { who, points: Math.ceil((atTheEnd * progress) / POINTS.defeat) * POINTS.defeat };
		});
	const players = Object.entries(entriesOf(season)).map(([who, { points }]) => ({ who, points }));
	return [...players, ...crowd].filter(({ points }) => points > 0).sort((one, other) => other.points - one.points);
}

/** 0: not ranked. */
export const heatsRankOf = (season: Season, who: Racer["who"]): number =>
	heatsRanking(season).findIndex((racer) => racer.who === who) + 1;

// ---- attacks on a player

/** A fight that the player did not begin. */
export interface Meeting {
	other: Racer["who"];
	time: number;
	won: boolean;
	/** The number of players in its round of the finals; 0 in the heats. */
	round: number;
}

const BETWEEN_ATTACKS = 4 * HOUR;
const HELD_OFF = 0.6;

/** Up to now, the oldest first. */
export function attacksOn(season: Season, uid: string, { joinfight }: Entry): Meeting[] {
	const chance = seeded(`attacks ${season.run} ${uid}`);
	return Array.from({ length: (BEGIN.finals - BEGIN.heats) / BETWEEN_ATTACKS }, (_, at) => ({
		other: entrantNear(joinfight, chance()),
		time: Math.floor(season.start + BEGIN.heats + (at + chance()) * BETWEEN_ATTACKS),
		won: chance() < HELD_OFF,
		round: 0,
	})).filter(({ time }) => time <= clock.now());
}
