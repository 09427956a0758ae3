/** The finals: the best of the heats knock each other out. The whole bracket is worked out anew whenever somebody looks. */
import { seeded } from "../chance";
import { clock, HOUR, MINUTE } from "../clock";
import { entrant, heatsRanking, type Meeting, type Racer } from "./hegemony-field";
import { BEGIN, type Entry, entriesOf, type Season } from "./hegemony-season";

type Who = Racer["who"];

/** The players in each round. `serverbattle_describe` tells the hours. */
const ROUNDS = [64, 32, 16, 8, 4, 2] as const;
const FIRST_ROUND = 10 * HOUR;
const BETWEEN_ROUNDS = 2 * HOUR;
const ROUND_LASTS = 5 * MINUTE;
/** With a fifth more power one wins two fights of three. */
const EDGE = 4;

const startOfRound = ({ start }: Season, at: number): number =>
	start + BEGIN.finals + FIRST_ROUND + at * BETWEEN_ROUNDS;

/** The player goes with this power into all rounds that have not begun. */
export function muster(season: Season, entry: Entry, power: number): void {
	entry.powers = ROUNDS.map((_, at) => (clock.now() < startOfRound(season, at) ? power : (entry.powers[at] ?? power)));
}

interface Finalist {
	who: Who;
	/** The number of players in the last round that he has reached. */
	standing: number;
	/** The oldest first. */
	meetings: Meeting[];
	/** Absent once he is out, or has won. */
	next?: { other: Who; isUnderWay: boolean };
}

/** The best first; nobody before the finals. */
export function finalists(season: Season): Finalist[] {
	if (clock.now() < season.start + BEGIN.finals) return [];
	const entries = entriesOf(season);
	const chance = seeded(`finals ${season.run}`);
	const all = heatsRanking(season)
		.slice(0, ROUNDS[0])
		.map(({ who }): Finalist => ({ who, standing: ROUNDS[0], meetings: [] }));

	let left = all;
	for (const [at, round] of ROUNDS.entries()) {
		const time = startOfRound(season, at);
		const pairs = pairsOf(left);
		if (clock.now() < time + ROUND_LASTS) {
			const isUnderWay = clock.now() >= time;
			for (const [one, other] of pairs) {
				one.next = { other: other.who, isUnderWay };
				other.next = { other: one.who, isUnderWay };
			}
			break;
		}
		const might = ({ who }: Finalist): number =>
			(typeof who === "number" ? entrant(who).fight : (entries[who]?.powers[at] ?? 0)) ** EDGE;
		left = pairs.map(([one, other]) => {
			const won = chance() * (might(one) + might(other)) < might(one);
			one.meetings.push({ other: other.who, time, won, round });
			other.meetings.push({ other: one.who, time, won: !won, round });
			return Object.assign(won ? one : other, { standing: round / 2 });
		});
	}
	return all.sort((one, other) => one.standing - other.standing);
}

/** The first meets the last, so that the two best can meet only in the final. */
const pairsOf = (field: readonly Finalist[]): [Finalist, Finalist][] =>
	field.slice(0, field.length / 2).map((one, at) => [one, field.at(-1 - at) as Finalist]);

export const finalistOf = (season: Season, uid: string): Finalist | undefined =>
	finalists(season).find(({ who }) => who === uid);
