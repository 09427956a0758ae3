/*
 * Compares two attribute maps and makes a green rich-text line for each attribute whose value
 * grew; one that is absent from the earlier map counts from 0.
 */
import { attributeGain } from "#cfg/attribute-words";
import { rgb, type Widget } from "#kit";
import type { AttributeMap } from "#model/tables/table-lookups";
import { UI_Tools } from "#ui/framework/ui-tools";

export const GAIN_SIZE = 26;
const GREEN = rgb(83, 255, 65);

/** A line to float up for each attribute that has risen. */
export const gainLines = (after: AttributeMap, before: AttributeMap = {}): Widget[] =>
	Object.entries(after).flatMap(([id, value]) => {
		const gain = value - (before[id] ?? 0);
		return gain > 0 ? UI_Tools.createRichText([{ str: attributeGain(id, gain), color: GREEN }], GAIN_SIZE) : [];
	});
