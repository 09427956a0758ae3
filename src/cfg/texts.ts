/** Everything the player reads, by id. The ids are the initials of the texts' Chinese wording. */

export const STRID = {
	GGG: "Owned: #1",
	GMDJST: "The purchase failed.",
	JRKGMC: "#1 left today",
	JRKGNC: "#1",
	QQCS: "The server does not answer. Please try again.",
	YB: " coins",
	YBAOBT: "Not enough ingots.",
	YDGMST: "You have bought all you can today.",
	YDGMSX: "Sold out today",
} as const;

export type TextId = keyof typeof STRID;

/** Puts values in the places "#1", "#2" and so on. */
export function makeStr(text: string, ...values: (string | number)[]): string {
	let filled = text;
	for (let i = 0; i < values.length; i++) {
		const place = `#${i + 1}`;
		if (!filled.includes(place)) break;
		filled = filled.replace(place, () => String(values[i]));
	}
	return filled;
}
