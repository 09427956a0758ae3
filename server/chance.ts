/** Gives numbers from 0 to 1, as `Math.random` does. */
export type Chance = () => number;

/** The same seed gives the same numbers (FNV-1a into Mulberry32). */
export function seeded(seed: number | string): Chance {
	let state = 0x811c9dc5;
	for (const letter of String(seed)) state = Math.imul(state ^ letter.charCodeAt(0), 0x01000193);
	return () => {
		state = (state + 0x6d2b79f5) | 0;
		let mixed = Math.imul(state ^ (state >>> 15), state | 1);
		mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
		return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
	};
}

/** So many different entries of a list, or all that it has. */
export function draw<T>(list: readonly T[], count: number, chance: Chance): T[] {
	const left = [...list];
	return Array.from({ length: count }).flatMap(() => left.splice(Math.floor(chance() * left.length), 1));
}

/** What no seed decides. Tests load it. */
export const luck: { roll: Chance } = { roll: Math.random };

export const throwDie = (): number => 1 + Math.floor(luck.roll() * 6);

/** One entry, each as likely as its share of `total`; none when the weights leave something of that over. */
export function weighted<T>(
	list: readonly T[],
	weightOf: (entry: T) => number,
	total?: number,
	chance = luck.roll,
): T | undefined {
	let rest = chance() * (total ?? list.reduce((sum, entry) => sum + weightOf(entry), 0));
	return list.find((entry) => {
		rest -= weightOf(entry);
		return rest < 0;
	});
}
