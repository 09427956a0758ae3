/** A hero's four main attributes by its type, quality, level and break-through alone: without gear, fates and the like. */
import type { RowId } from "#cfg/table";
import { session } from "#model/session";
import { baseRow } from "./base-row";
import { TankLookups } from "./lookups";

export interface TankMainAttributes {
	attack: number;
	blood: number;
	def: number;
	Mdef: number;
}

export const TankAttributesManager = {
	/** Null when there is no such hero. */
	getTankAttributesByInfo(
		tankType: RowId,
		breakLevel: RowId,
		quality: RowId,
		level: number,
	): TankMainAttributes | null {
		const row = baseRow(tankType, breakLevel, quality);
		if (!row) return null;
		const { attack, blood, def, Mdef } = session.getTankAttributesAndGrowById(row.id);
		const grown = (attribute = { initAttr: 0, growAttr: 0 }): number =>
			attribute.initAttr + attribute.growAttr * (level - 1);
		return { attack: grown(attack), blood: grown(blood), def: grown(def), Mdef: grown(Mdef) };
	},

	/** Of one of the player's heroes. The lead, too, counts with its kind's quality. */
	getTankAttributesByTankID(seqId: string): TankMainAttributes | null {
		const hero = TankLookups.getTankInfo(seqId);
		const kind = hero?.getBaseInfo();
		if (!hero || !kind) return null;
		const { tankBreakthrough, tankLevel } = hero;
		return TankAttributesManager.getTankAttributesByInfo(kind.Tanktype, tankBreakthrough, kind.TankQuality, tankLevel);
	},
};
