import { FATE_TYPE } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import type { TreasureChipEntry, TreasureEntry } from "#cfg/messages.gen";
import { type ConfigRow, int, num, type RowId } from "#cfg/table";
import { session } from "#model/session";
import { pairedColumns, partsFor, sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import type { GearMasterInfo } from "#model/tank/gear";
import { activatedSkills, fatesWith, type GearSkill, gearSkills, salePrice, wearerId } from "./gear-rules";
import { Pictured } from "./pictured";
import type { RoleTank } from "./role-tank";

/** A treasure. */
export class RoleTreasure extends Pictured {
	/** Sequence id. */
	id = "";
	treasureId = 0;
	/** The sequence id of the hero who wears it; "" for none. */
	tankSeqId = "";
	/** A new treasure has level 1. */
	treasureStrengthLevel = 0;
	treasureRefiningLevel = 0;
	/** Strengthen experience within the level. */
	treasureexp = 0;
	/** A note of the screen that lists the treasure. */
	userData: unknown = null;
	/** A hero of the formation wears it, and a better one lies in the bag. */
	isRedDot = false;
	treasureMergeLevel = 0;

	read(entry: TreasureEntry): void {
		const { id = "", treasureId = 0, tankSeqid, treasureStrengthLevel = 0 } = entry;
		const { treasureRefiningLevel = 0, treasureexp = 0, treasureRongJinLevel = 0 } = entry;
		this.id = id;
		this.treasureId = treasureId;
		this.tankSeqId = wearerId(tankSeqid);
		this.treasureStrengthLevel = treasureStrengthLevel;
		this.treasureRefiningLevel = treasureRefiningLevel;
		this.treasureexp = treasureexp;
		this.treasureMergeLevel = treasureRongJinLevel;
	}

	getBaseInfo(): ConfigRow<"TreasureInfo"> | null {
		return session.getBaseTreasureInfoById(this.treasureId);
	}
	protected get image(): string | undefined {
		return this.getBaseInfo()?.Figure;
	}

	getUpgradeLevel(): number {
		return this.treasureStrengthLevel;
	}
	getRefineLevel(): number {
		return this.treasureRefiningLevel;
	}
	getMergeLevel(): number {
		return this.treasureMergeLevel;
	}
	getGoldLevel(): number {
		return this.treasureMergeLevel;
	}
	getMaxUpgradeLevel(): number {
		return session.getMaxTreasureUpgradeLevel();
	}
	getMaxRefineLevel(): number {
		return session.getMaxTreasureRefineLevel();
	}
	getQuality(): number {
		return int(this.getBaseInfo()?.TreasureQ ?? 0);
	}

	// ---- what it gives its wearer

	/** Unlike equipment, a treasure has grown by a step at level 1 already. */
	getUpgradeEffect(level = this.treasureStrengthLevel): AttributeMap {
		const base = this.getBaseInfo();
		const first = base?.Treasureinit.split(";") ?? [];
		const steps = base?.TreasureUp.split(";") ?? [];
		return pairedColumns(base?.TreasureAttrT ?? "", (place) => num(first[place] ?? 0) + num(steps[place] ?? 0) * level);
	}
	getRefineEffect(level = this.treasureRefiningLevel): AttributeMap {
		const base = this.getBaseInfo();
		const steps = base?.TreasureAttrup.split(";") ?? [];
		return pairedColumns(base?.TreasureAttr ?? "", (place) => num(steps[place] ?? 0) * level);
	}
	getMergeEffect(): AttributeMap {
		return session.getBaseTreasureMergeInfo(this.treasureId, this.treasureMergeLevel);
	}
	getLegendarySkillInfo(): GearSkill[] {
		return gearSkills(this.getBaseInfo()?.WeaponSkill);
	}
	getActivatedLegendarySkillEffect(): AttributeMap {
		return activatedSkills(this.getLegendarySkillInfo(), this.treasureRefiningLevel);
	}
	getGoldSkillInfo(): GearSkill[] {
		return gearSkills(this.getBaseInfo()?.rlSkill);
	}
	/** Not part of the total. */
	getActivatedGoldSkillEffect(): AttributeMap {
		return activatedSkills(this.getGoldSkillInfo(), this.treasureMergeLevel);
	}
	getAllAtrr(): AttributeMap {
		return sumAttributes(
			...partsFor(`treasure ${this.id}`, {
				strength: this.getUpgradeEffect(),
				refining: this.getRefineEffect(),
				skills: this.getActivatedLegendarySkillEffect(),
				merging: this.getMergeEffect(),
			}),
		);
	}

	// ---- what it belongs to

	/** 1 when one of the hero's fates asks for this kind of treasure, else 0. */
	getActivatedFateCount(hero: RoleTank): number {
		return fatesWith(hero, FATE_TYPE.TREASURE, this.treasureId);
	}
	/** The wearer's treasure masters; null unless both places are filled. */
	getMasterInfo(): GearMasterInfo | null {
		return session.roleBaseInfo.heroList.get(this.tankSeqId)?.getTreasureMasterInfo() ?? null;
	}
	/** What a treasure of this quality sells for, whatever its levels. */
	getPrice(quality: RowId): number {
		return salePrice(ITEM_TYPE.TREASURE, quality);
	}
}

/** A stack of one of the pieces that make a treasure. */
export class RoleTreasureChip {
	/** Sequence id. */
	id = "";
	treasureChipId = 0;
	treasureChipNum = 0;

	read({ id = "", treasureChipId = 0, treasureChipNum = 0 }: TreasureChipEntry): void {
		this.id = id;
		this.treasureChipId = treasureChipId;
		this.treasureChipNum = treasureChipNum;
	}
}
