/** Which tactics there are, and what their sites give and wait for. */

import { attributeName, attributeValue } from "#cfg/attribute-words";
import { type ConfigRow, entries, int, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { RoleTactical } from "#model/record/role-tactical";
import { tacticRules } from "#model/record/tactic-rules";

type Tactic = ConfigRow<"tacticalActivate">;
export type ListedTactic = Tactic & { isActive: boolean; isUse: boolean; seqId?: string };

export interface AttributeOpening {
	attrId: string;
	openLevel: number;
}

export const siteRules = {
	/** Null while it is not activated. */
	getTacticalInfoBytype: (type: RowId): RoleTactical | null =>
		DataManager.roleBaseInfo.tacticalList.find((tactic) => same(tactic.type, type)) ?? null,

	inUse: (): RoleTactical | null => tacticRules.getTacticalInfoById(DataManager.roleBaseInfo.curTacticalId),

	getTacticalList: (): ListedTactic[] =>
		DataManager.getBaseFormationTacticalInfoById.all().map((row) => {
			const owned = siteRules.getTacticalInfoBytype(row.id);
			return { ...row, isActive: owned !== null, isUse: owned?.isUser === 1, ...(owned && { seqId: owned.id }) };
		}),

	/** Every attribute that a site ever gives, the earliest first. */
	getTacticalAttributeOpenLevel(type: number, site: number): AttributeOpening[] {
		const lowest: Record<string, number> = {};
		for (const row of DataManager.getBaseFormationStrengthenAttributeInfoById.all()) {
			if (int(row.type) !== type) continue;
			const level = int(row.level);
			for (const id of Object.keys(tacticRules.getFormationStrengthenAttribute(type, level, site)))
				lowest[id] = Math.min(lowest[id] ?? level, level);
		}
		return Object.entries(lowest)
			.map(([attrId, openLevel]) => ({ attrId, openLevel }))
			.sort((one, other) => one.openLevel - other.openLevel);
	},

	/** What each of the six sites gives now. */
	getOneTacticalAttrDesc: ({ type, siteStrengthenList }: RoleTactical): { name: string; value: string }[][] =>
		siteStrengthenList.map(({ site, strengthenLevel }) =>
			Object.entries(tacticRules.getFormationStrengthenAttribute(type, strengthenLevel, site)).map(([id, value]) => ({
				name: attributeName(id),
				value: attributeValue(id, value),
			})),
		),

	sumLevel: (type: number): number =>
		siteRules.getTacticalInfoBytype(type)?.siteStrengthenList.reduce((sum, one) => sum + one.strengthenLevel, 0) ?? 0,

	/** A site rises no higher than the same site of a tactic before it. These are the ones it waits for; none when free. */
	getUpgradeLimite(type: number, site: number, level: number): Tactic[] {
		const ids = entries(DataManager.getBaseFormationTacticalInfoById(type)?.Character);
		const earlier = ids.flatMap((id) => DataManager.getBaseFormationTacticalInfoById(id) ?? []);
		const isAhead = (id: string): boolean =>
			(siteRules.getTacticalInfoBytype(id)?.siteStrengthenList[site - 1]?.strengthenLevel ?? 0) > level;
		return earlier.length < ids.length || ids.some(isAhead) ? [] : earlier;
	},
};
