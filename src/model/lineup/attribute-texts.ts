/** Attributes as the lineup's pages and pop-ups write them. */
import { attributeName, unitOf } from "#cfg/attribute-words";
import { fixFloat } from "#cfg/constants";
import { entries } from "#cfg/table";
import type { NamedValue } from "#model/details/item-details";
import type { AttributeMap } from "#model/tables/table-lookups";

/** Cut to two decimals, but not for the noise of the arithmetic: 2.3 is a hair less than that, and reads 2.3. */
export const cutShort = (value: number): number => fixFloat(value + 1e-9);

/** "+12.34" or "+1.5%" for each, by rising id. */
export const gainsOf = (map: AttributeMap): NamedValue[] =>
	Object.entries(map).map(([id, value]) => [attributeName(id), `+${cutShort(value)}${unitOf(id)}`]);

/** "Attack+120" for each entry of an attribute list, its value as the table writes it. */
export const effectsOf = (list = ""): string[] =>
	entries(list).map((entry) => {
		const [id = "", value = ""] = entry.split(",");
		return `${attributeName(id)}+${value}${unitOf(id)}`;
	});
