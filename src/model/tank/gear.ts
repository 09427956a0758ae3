import { type ConfigRow, int } from "#cfg/table";
import type { RoleEquip } from "#model/record/role-equip";
import type { RoleTank } from "#model/record/role-tank";
import type { RoleTreasure } from "#model/record/role-treasure";
import { session } from "#model/session";
import { attributePairs, sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { RoleTankTalents } from "./talents";

type Master = ConfigRow<"strengthreward">;
type Gear = Pick<RoleEquip | RoleTreasure, "getUpgradeLevel" | "getRefineLevel">;

/** The masters that a hero's gear has reached together, and the next ones; null for none. */
export interface GearMasterInfo {
	curUpgradeMaster: Master | null;
	nextUpgradeMaster: Master | null;
	curRefineMaster: Master | null;
	nextRefineMaster: Master | null;
}

/** The `type` of a master's row. */
const MASTER = { EQUIP_UPGRADE: 1, EQUIP_REFINE: 2, TREASURE_UPGRADE: 3, TREASURE_REFINE: 4 } as const;
const EQUIPMENT = 4;
const TREASURES = 2;

/** The least grown piece decides. */
function mastersOf(gear: readonly Gear[], upgradeType: number, refineType: number): GearMasterInfo {
	const upgraded = Math.min(...gear.map((piece) => piece.getUpgradeLevel()));
	const refined = Math.min(...gear.map((piece) => piece.getRefineLevel()));
	const [curUpgradeMaster, nextUpgradeMaster] = mastersAt(upgradeType, upgraded);
	const [curRefineMaster, nextRefineMaster] = mastersAt(refineType, refined);
	return { curUpgradeMaster, nextUpgradeMaster, curRefineMaster, nextRefineMaster };
}

/** By type, each type's in rising order; filled on the first ask. */
const mastersByType: Master[][] = [];

/** The master that this level has reached, and the one after it. */
function mastersAt(type: number, level: number): [Master | null, Master | null] {
	if (mastersByType.length === 0)
		for (const master of session.getStrengthRewardInfoById.series()) {
			mastersByType[int(master.type)] ??= [];
			mastersByType[int(master.type)]?.push(master);
		}
	const masters = mastersByType[type] ?? [];
	const reached = masters.filter((master) => int(master.rewardLevel) <= level).length;
	return [masters[reached - 1] ?? null, masters[reached] ?? null];
}

const effectOf = (masters: GearMasterInfo | null): AttributeMap =>
	sumAttributes(attributePairs(masters?.curUpgradeMaster?.effect), attributePairs(masters?.curRefineMaster?.effect));

/** A part of `RoleTank`: what its equipment and treasures give together. */
export class RoleTankGear extends RoleTankTalents {
	/** Null unless all four places are filled. */
	getEquipMasterInfo(this: RoleTank): GearMasterInfo | null {
		if (this.equipList.length !== EQUIPMENT) return null;
		return mastersOf(this.equipList, MASTER.EQUIP_UPGRADE, MASTER.EQUIP_REFINE);
	}
	/** Null unless both places are filled. */
	getTreasureMasterInfo(this: RoleTank): GearMasterInfo | null {
		if (this.treasureList.length !== TREASURES) return null;
		return mastersOf(this.treasureList, MASTER.TREASURE_UPGRADE, MASTER.TREASURE_REFINE);
	}
	getEquipMasterEffect(this: RoleTank): AttributeMap {
		return effectOf(this.getEquipMasterInfo());
	}
	getTreasureMasterEffect(this: RoleTank): AttributeMap {
		return effectOf(this.getTreasureMasterInfo());
	}

	/** Two, three and four pieces of a suit each add a bonus. */
	getEquipSuitEffect(this: RoleTank): AttributeMap {
		const worn = new Map<string, number>();
		for (const equip of this.equipList) {
			const suit = equip.getBaseInfo()?.SetequipeffectID ?? "";
			worn.set(suit, (worn.get(suit) ?? 0) + 1);
		}
		const bonuses = [...worn].flatMap(([suit, pieces]) => {
			const row = session.getBaseSuitEffectById(suit);
			return row ? [row.Effect1, row.Effect2, row.Effect3].slice(0, pieces - 1) : [];
		});
		return sumAttributes(...bonuses.map((bonus) => attributePairs(bonus)));
	}

	getAllEquipAndTreasureEffect(this: RoleTank): AttributeMap {
		return sumAttributes(
			...this.equipList.map((equip) => equip.getAllAtrr()),
			this.getEquipMasterEffect(),
			this.getEquipSuitEffect(),
			...this.treasureList.map((treasure) => treasure.getAllAtrr()),
			this.getTreasureMasterEffect(),
		);
	}
}
