/** The three marks of a good pace, held against what one player has met. */
import { type News, UNLOCKS } from "./wayfarer";

/** In minutes. No lull of the first hour may last so long. */
export const LULL = 10;
export const FIRST_HOUR = 60;
/** Each of the first evenings brings a city or a feature. */
const EVENTFUL_EVENINGS = 30;

/** The longest stretch of the first hour without any news. */
export function longestLull(news: readonly News[]): { from: number; minutes: number } {
	const times = [0, ...news.map(({ minute }) => minute).filter((minute) => minute < FIRST_HOUR), FIRST_HOUR];
	const lulls = times.map((from, at) => ({ from, minutes: (times[at + 1] ?? from) - from }));
	return lulls.reduce((longest, lull) => (lull.minutes > longest.minutes ? lull : longest));
}

function emptyEvenings(news: readonly News[], played: number): number[] {
	const full = news.filter(({ kind }) => kind === "boss" || kind === "feature").map(({ evening }) => evening);
	return Array.from({ length: Math.min(played, EVENTFUL_EVENINGS) }, (_, day) => day + 1).filter(
		(evening) => !full.includes(evening),
	);
}

export function marksOf(news: readonly News[], evenings: number): Record<string, string | number> {
	const last = UNLOCKS.at(-1);
	const { from, minutes } = longestLull(news);
	return {
		"longest lull of the first hour": `${minutes} minutes, from minute ${from}`,
		"evenings without a city or a feature": emptyEvenings(news, evenings).join(", ") || "none",
		[`level ${last?.onLv} on evening`]: news.find(({ what }) => what === last?.name)?.evening ?? "not yet",
	};
}
