import { log } from "#kit";
import { STRID } from "./strid";

export { STRS } from "./strs";
export { STRID };

export type TextId = keyof typeof STRID;

/** A list of texts by number; a number without a text holds "". */
export type NameList = readonly (TextId | "")[];

/** The text of an id that comes from a list; "" when the list has none. */
export const textOf = (id: TextId | "" | undefined): string => (id ? STRID[id] : "");

/**
 * Puts values in the places "#1", "#2" and so on: each in the first such place, as it stands. The first place that is
 * missing ends the filling.
 */
export function makeStr(text: string | undefined, ...values: (string | number)[]): string {
	if (text === undefined) {
		log.info("makeStr: there is no such text");
		return "";
	}
	let filled = text;
	for (const [i, value] of values.entries()) {
		const place = `#${i + 1}`;
		if (!filled.includes(place)) {
			log.info(`makeStr: no ${place} in "${text}"`);
			break;
		}
		filled = filled.replace(place, () => String(value));
	}
	return filled;
}
