/** Formation tactics: each has six places that are strengthened one by one and give more to the hero who stands there. */
import { int, type RowId, same } from "#cfg/table";
import { getItemListByStr, type ItemRecord } from "#model/items";
import type { RoleTactical } from "#model/record/role-tactical";
import { session } from "#model/session";
import { attributeMap } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";

/** By the number of the place, 1 to 6. */
const COLUMNS = ["", "p1", "p2", "p3", "p4", "p5", "p6"] as const;

/** The highest level of a tactic's places, by its type, as far as somebody asked. */
const maxLevelInfo = new Map<number, number>();

/** A tactic's type is its id in the table of tactics. */
export const tacticRules = {
	/** By sequence id. */
	getTacticalInfoById: (id: RowId): RoleTactical | null =>
		session.roleBaseInfo.tacticalList.find((tactic) => same(tactic.id, id)) ?? null,

	getMaxLevelByFormationType(type: number): number {
		let highest = maxLevelInfo.get(type);
		if (highest === undefined) {
			const levels = session.getBaseFormationStrengthenCostInfoById.all().filter((row) => int(row.type) === type);
			highest = Math.max(0, ...levels.map((row) => int(row.level)));
			maxLevelInfo.set(type, highest);
		}
		return highest;
	},

	/** What the next level of a place costs; null at the highest one. */
	getCostInfo(type: number, level: number, site: number): ItemRecord[] | null {
		if (level >= tacticRules.getMaxLevelByFormationType(type)) return null;
		const next = session.getBaseFormationStrengthenCostInfoById
			.all()
			.find((row) => int(row.type) === type && int(row.level) === level + 1);
		const column = COLUMNS[site];
		return next ? getItemListByStr(column && next[column]) : null;
	},

	/** What a place gives at a level, in all. */
	getFormationStrengthenAttribute(type: number, level: number, site: number): AttributeMap {
		const row = session.getBaseFormationStrengthenAttributeInfoById
			.all()
			.find((each) => int(each.type) === type && int(each.level) === level);
		const column = COLUMNS[site];
		return attributeMap(column && row?.[column]);
	},
};
