import { FATE_TYPE } from "#cfg/hero-kinds";
import { ITEM_TYPE } from "#cfg/item-type";
import type { EquipChipEntry, EquipEntry } from "#cfg/messages.gen";
import { type ConfigRow, int, num, type RowId } from "#cfg/table";
import { session } from "#model/session";
import { attributeMap, pairedColumns, partsFor, sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import type { GearMasterInfo } from "#model/tank/gear";
import { activatedSkills, fatesWith, type GearSkill, gearSkills, salePrice, wearerId } from "./gear-rules";
import { Pictured } from "./pictured";
import type { RoleTank } from "./role-tank";

/** From these star levels on, another column tells what a star is worth. */
const MOONS = 6;
const SUNS = 11;
export const starColumn = (stars: number) => (stars < MOONS ? "star" : stars < SUNS ? "moon" : "sun");

/** Stars count from orange up, gold skills from red up. */
const QUALITY_WITH_STARS = 5;
const QUALITY_WITH_GOLD = 6;

/** A piece of equipment. */
export class RoleEquip extends Pictured {
	/** Sequence id. */
	id = "";
	equipId = 0;
	/** The sequence id of the hero who wears it; "" for none. */
	tankSeqId = "";
	/** A new piece has level 1. */
	equipStrengthLevel = 0;
	equipRefiningLevel = 0;
	/** Refine experience within the level. */
	equipexp = 0;
	equipStarExp = 0;
	stars = 0;
	/** Gold level, and the experience within it. */
	equipLianJinLevel = 0;
	equipLianJinExp = 0;
	/** A note of the screen that lists the piece. */
	userData: unknown = null;
	/** A hero of the formation wears it, and a better one lies in the bag. */
	isRedDot = false;

	read(entry: EquipEntry): void {
		const { id = "", equipId = 0, tankSeqId, equipStrengthLevel = 0, equipRefiningLevel = 0 } = entry;
		const { equipexp = 0, equipStarExp = 0, stars = 0, equipLianJinLevel = 0, equipLianJinExp = 0 } = entry;
		this.id = id;
		this.equipId = equipId;
		this.tankSeqId = wearerId(tankSeqId);
		this.equipStrengthLevel = equipStrengthLevel;
		this.equipRefiningLevel = equipRefiningLevel;
		this.equipexp = equipexp;
		this.equipStarExp = equipStarExp;
		this.stars = stars;
		this.equipLianJinLevel = equipLianJinLevel;
		this.equipLianJinExp = equipLianJinExp;
	}

	getBaseInfo(): ConfigRow<"EquipInfo"> | null {
		return session.getBaseEquipInfoById(this.equipId);
	}
	protected get image(): string | undefined {
		return this.getBaseInfo()?.Figure;
	}

	getUpgradeLevel(): number {
		return this.equipStrengthLevel;
	}
	getRefineLevel(): number {
		return this.equipRefiningLevel;
	}
	getGoldLevel(): number {
		return this.equipLianJinLevel;
	}
	getMaxUpgradeLevel(): number {
		return session.roleBaseInfo.level * 2;
	}
	getMaxRefineLevel(): number {
		return session.getMaxEquipRefineLevel();
	}
	getQuality(): number {
		return int(this.getBaseInfo()?.EquipQuality ?? 0);
	}

	// ---- what it gives its wearer

	/** The first level has the base value alone. */
	getUpgradeEffect(level = this.equipStrengthLevel): AttributeMap {
		const base = this.getBaseInfo();
		if (!base) return {};
		const value = num(base.EquipAttribute) + Math.max(0, level - 1) * num(base.EquipAttributeUp);
		return { [base.EquipAttributeType]: value };
	}
	getRefineEffect(level = this.equipRefiningLevel): AttributeMap {
		const base = this.getBaseInfo();
		const steps = base?.EquipRefineup.split(";") ?? [];
		return pairedColumns(base?.EquipRefineType ?? "", (place) => num(steps[place] ?? 0) * level);
	}
	getStarEffect(): AttributeMap {
		const effect = Object.entries(attributeMap(this.getBaseInfo()?.[starColumn(this.stars)], this.stars));
		return Object.fromEntries(effect.map(([id, value]) => [id, num(value.toFixed(2))]));
	}
	getMergeEffect(): AttributeMap {
		return session.getBaseEquipGoldInfo(this.equipId, this.equipLianJinLevel);
	}
	getLegendarySkillInfo(): GearSkill[] {
		return gearSkills(this.getBaseInfo()?.EquipSkill);
	}
	getActivatedLegendarySkillEffect(): AttributeMap {
		return activatedSkills(this.getLegendarySkillInfo(), this.equipRefiningLevel);
	}
	getGoldSkillInfo(): GearSkill[] {
		return gearSkills(this.getBaseInfo()?.ljskill);
	}
	getGoldEffect(): AttributeMap {
		return activatedSkills(this.getGoldSkillInfo(), this.equipLianJinLevel);
	}
	getAllAtrr(): AttributeMap {
		const quality = this.getQuality();
		return sumAttributes(
			...partsFor(`equipment ${this.id}`, {
				strength: this.getUpgradeEffect(),
				refining: this.getRefineEffect(),
				skills: this.getActivatedLegendarySkillEffect(),
				merging: this.getMergeEffect(),
				stars: quality >= QUALITY_WITH_STARS ? this.getStarEffect() : {},
				gold: quality >= QUALITY_WITH_GOLD ? this.getGoldEffect() : {},
			}),
		);
	}

	// ---- what it belongs to

	/** The set. What the set gives is the hero's matter. */
	getSuitInfo(): ConfigRow<"equip_suit"> | null {
		return session.getBaseSuitEffectById(this.getBaseInfo()?.SetequipeffectID ?? 0);
	}
	/** 1 when one of the hero's fates asks for this kind of equipment, else 0. */
	getActivatedFateCount(hero: RoleTank): number {
		return fatesWith(hero, FATE_TYPE.EQUIP, this.equipId);
	}
	/** The wearer's equipment masters; null unless all four places are filled. */
	getMasterInfo(): GearMasterInfo | null {
		return session.roleBaseInfo.heroList.get(this.tankSeqId)?.getEquipMasterInfo() ?? null;
	}
	/** What a piece of this quality sells for, whatever its levels. */
	getPrice(quality: RowId): number {
		return salePrice(ITEM_TYPE.EQUIP, quality);
	}
}

/** A stack of fragments of one piece of equipment. */
export class RoleEquipChip {
	/** Sequence id. */
	id = "";
	equipChipId = 0;
	equipChipNum = 0;

	read({ id = "", equipChipId = 0, equipChipNum = 0 }: EquipChipEntry): void {
		this.id = id;
		this.equipChipId = equipChipId;
		this.equipChipNum = equipChipNum;
	}
	getBaseInfo(): ConfigRow<"equip_chip"> | null {
		return session.getBaseEquipChipById(this.equipChipId);
	}
}
