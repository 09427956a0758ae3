/** Where the player could do something for his heroes now. */

import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { ItemRecord } from "#model/items";
import type { RoleTank } from "#model/record/role-tank";
import { tacticRules } from "#model/record/tactic-rules";
import { session } from "#model/session";
import { nextStep, TankAwakening } from "./awakening";
import { hindranceOf } from "./break-through";
import { LEGENDARY_STATE, nextRank, TankLegendary } from "./legendary";
import { TankLevels } from "./levels";
import { TankLimits } from "./limits";
import { isExperienceHero, TankLookups } from "./lookups";
import { spareHeroes } from "./partners";
import { AWAKEEQUIPSTATUS, TankRankSteps } from "./rank-steps";

const EQUIP_TYPES = [1, 2, 3, 4];
const TREASURE_TYPES = [1, 2];
/**
 * The numbers are keys of the best-quality maps in the player's record. A weapon's type also gives
 * its place on the hero: type 1 lies at index 0 of weaponList, type 6 at index 5.
 */
const WEAPON_TYPES = [1, 2, 3, 4, 5, 6];

/** Null when the feature is closed or nobody has this sequence id, and for an experience hero, on whom nothing is spent. */
function heroFor(feature: number, seqId: string): RoleTank | null {
	const hero = isOpen(feature) ? TankLookups.getTankInfo(seqId) : null;
	return hero && !isExperienceHero(hero) ? hero : null;
}

const { CANEQUIP, CANCOMPOSE, HAVEEQUIP } = AWAKEEQUIPSTATUS;
/**
 * A piece that can be composed counts like one that can be put on at once, so shards alone can
 * light the dot.
 */
const isToWear = (seqId: string, slot: string): boolean => {
	const status = TankRankSteps.getAwakeEquipStatus(seqId, slot);
	return status === CANEQUIP || status === CANCOMPOSE;
};
const isWorn = (seqId: string, slot: string): boolean => TankRankSteps.getAwakeEquipStatus(seqId, slot) === HAVEEQUIP;

/** Whether something better than this quality lies in the bag. 0 stands for nothing: nothing worn, nothing there. */
const isBetter = (best: number | undefined, worn: string | undefined): boolean => (best ?? 0) > int(worn ?? 0);

/** Kinds of things that the player doesn't own by the piece count as paid. */
function isCovered({ type, id, num = 0 }: ItemRecord): boolean {
	const { roleBaseInfo } = session;
	if (type === ITEM_TYPE.ITEM) return roleBaseInfo.getItemNumByItemId(id) >= num;
	if (type === ITEM_TYPE.YUANBAO) return roleBaseInfo.ingot >= num;
	return type !== ITEM_TYPE.COIN || roleBaseInfo.coin >= num;
}

/**
 * The methods call each other through TankRedDots and not through `this`, because they are spread
 * into TankManager and also handed around as bare functions. Keep to that when adding one.
 */
export const TankRedDots = {
	// ---- a hero's, by sequence id

	isShowRedDotOfLevelUp(seqId: string): boolean {
		const hero = heroFor(LEVELLIMIT_TYPE.TANKLEVELUP, seqId);
		if (!hero || hero.tankLevel >= TankLevels.getMaxTankLevel()) return false;
		if (!TankLimits.getTankStrengthenLimit(seqId)?.levelUp.isOpen) return false;
		const { tankLevel, tankExp } = hero;
		// Coins are held directly against the figure for the next level, one for one, and an exact
		// match is enough. The level cap is checked first, so a hero at the cap shows no dot
		// however rich the player is.
		return (
			session.roleBaseInfo.coin >= TankLevels.getNeedExpOfLevelUp(hero.isLead(), hero.getQuality(), tankLevel, tankExp)
		);
	},

	isShowRedDotOfBreak(seqId: string): boolean {
		const hero = heroFor(LEVELLIMIT_TYPE.TANKBREAK, seqId);
		// Here null is the good answer: nothing hinders the break-through.
		return hero !== null && hindranceOf(hero) === null;
	},

	isShowRedDotOfEquip(seqId: string): boolean {
		const hero = heroFor(LEVELLIMIT_TYPE.TANKEQUIP, seqId);
		if (!hero) return false;
		const { _bestUnloadEquipQuality, _bestUnloadTreasureQuality } = session.roleBaseInfo;
		// For each type, the best piece in the bag is compared with the worn one, and an equal
		// quality doesn't count. If nothing of a type is worn, find gives undefined, which
		// isBetter reads as 0, so a spare piece of quality 1 already lights the dot. The types in
		// the tables go through int before they are compared with the numbers above.
		const equipment = hero.equipList.map((equip) => equip.getBaseInfo());
		const treasures = hero.treasureList.map((treasure) => treasure.getBaseInfo());
		return (
			EQUIP_TYPES.some((type) =>
				isBetter(_bestUnloadEquipQuality[type], equipment.find((kind) => int(kind?.EquipType) === type)?.EquipQuality),
			) ||
			TREASURE_TYPES.some((type) =>
				isBetter(_bestUnloadTreasureQuality[type], treasures.find((kind) => int(kind?.TreasureT) === type)?.TreasureQ),
			)
		);
	},

	isShowRedDotOfWeapon(seqId: string): boolean {
		const hero = heroFor(LEVELLIMIT_TYPE.WEAPON, seqId);
		const { _bestUnloadWeaponQuality } = session.roleBaseInfo;
		return (
			hero !== null &&
			WEAPON_TYPES.some((type) =>
				isBetter(_bestUnloadWeaponQuality[type], hero.weaponList[type - 1]?.getBaseInfo()?.quality),
			)
		);
	},

	/** A rune to wear, or the next legendary rank. */
	isShowRedDotOfLegendary(seqId: string): boolean {
		const hero = heroFor(LEVELLIMIT_TYPE.LEGENDARY, seqId);
		// Null both when heroFor turned the hero down and when there is no further rank. After
		// that one slot to fill is enough, even if the rank itself is still out of reach.
		const step = hero && nextRank(hero);
		if (!step) return false;
		return (
			step.equipArr.some((slot) => isToWear(seqId, slot)) ||
			TankLegendary.getLegendaryState(hero) === LEGENDARY_STATE.CAN
		);
	},

	/** A better hero of another kind waits outside the lineup. Anybody is better than an experience hero. */
	isHaveChangeHero(seqId: string): boolean {
		// Goes past heroFor on purpose of the rule: no feature has to be open, and an experience
		// hero must get through, since replacing him is worthwhile. He counts as quality 0, so a
		// spare hero of quality 1 beats him. The lead can't be replaced.
		const hero = TankLookups.getTankInfo(seqId);
		if (!hero || hero.isLead()) return false;
		const quality = isExperienceHero(hero) ? 0 : int(hero.getBaseInfo()?.TankQuality);
		return spareHeroes().some((other) => int(other.getBaseInfo()?.TankQuality) > quality);
	},

	// One yes is enough, so the order decides just which rule is asked first, not the result.
	isHeroShowRedDot: (seqId: string): boolean =>
		TankRedDots.isShowRedDotOfBreak(seqId) ||
		TankRedDots.isShowRedDotOfLevelUp(seqId) ||
		TankRedDots.isShowRedDotOfEquip(seqId) ||
		TankRedDots.isHaveChangeHero(seqId) ||
		TankRedDots.isShowRedDotOfLegendary(seqId) ||
		TankRedDots.isShowRedDotOfWeapon(seqId),

	// ---- the lineup's

	/** A place of the tactic in use can be strengthened. */
	isTacticalShowRedDot(): boolean {
		const { curTacticalId } = session.roleBaseInfo;
		const tactic = isOpen(LEVELLIMIT_TYPE.TACTICAL) ? tacticRules.getTacticalInfoById(curTacticalId) : null;
		if (!tactic) return false;
		return tactic.getSiteStrengthenList().some(({ site, strengthenLevel }) => {
			const cost = tacticRules.getCostInfo(tactic.type, strengthenLevel, site);
			// Every part of the price must be covered for the same place. A place without a price
			// can't be strengthened and counts as no, whereas an empty price list would count as
			// paid.
			return cost?.every(isCovered) ?? false;
		});
	},

	isTeamShowRedDot(): boolean {
		// Asks only the heroes in the formation; dots of heroes at home don't reach the lineup's.
		const { roleBaseInfo } = session;
		return (
			roleBaseInfo.getFormationTankList().some((hero) => TankRedDots.isHeroShowRedDot(hero.id)) ||
			TankRedDots.isTacticalShowRedDot() ||
			roleBaseInfo.isCanSiteForm
		);
	},

	// ---- those of the older awakening, which no screen shows

	isShowRedDotOfAwake: (seqId: string): boolean =>
		isOpen(LEVELLIMIT_TYPE.TANKAWAKEN) && (TankRedDots.isHaveAwakeEquipToWear(seqId) || TankRedDots.isCanAwake(seqId)),

	// Doesn't ask whether the feature is open; isShowRedDotOfAwake does that before it calls this
	// and isCanAwake.
	isHaveAwakeEquipToWear(seqId: string): boolean {
		const hero = TankLookups.getTankInfo(seqId);
		return (hero && nextStep(hero))?.equipArr.some((slot) => isToWear(seqId, slot)) ?? false;
	},

	isCanAwake(seqId: string): boolean {
		const hero = TankLookups.getTankInfo(seqId);
		const step = hero && nextStep(hero);
		if (!step) return false;
		// All slots of the step must be worn here, while one slot to fill is enough for
		// isHaveAwakeEquipToWear.
		return TankAwakening.getAwakenLack(hero) === "items" && step.equipArr.every((slot) => isWorn(seqId, slot));
	},
};
