/** Which heroes and fragments the player has. */
import { int, type RowId } from "#cfg/table";
import type { RoleTank } from "#model/record/role-tank";
import { session } from "#model/session";
import { AWAKENED_FORM, TANKQUALITY_ID, TANKTYPE_ID } from "./kinds";
import { sortBy, TankOrders } from "./orders";

/**
 * Whether a hero is of a kind. A kind and its awakened form name each other in `awakeid`; mostly each of them stands for
 * the other, too.
 */
export function ofKind(kindId: RowId, notIncludeAwake = false): (hero: RoleTank) => boolean {
	const linked = notIncludeAwake ? 0 : int(session.getBaseTankInfoById(kindId)?.awakeid);
	return ({ tankID }) => tankID === int(kindId) || (linked > 0 && tankID === linked);
}

/** Food for the others: it does not grow, and in a fight it has no attack and a single point of life. */
export const isExperienceHero = (hero: RoleTank): boolean => int(hero.getBaseInfo()?.Tanktype) === TANKTYPE_ID.EXPTANK;

/** The gold form of a hero whom there is in a plain one, too. */
export const isAwakened = (hero: RoleTank): boolean => int(hero.getBaseInfo()?.isawke) === AWAKENED_FORM;

/** As it was on its first day. */
export const isUntouched = (hero: RoleTank): boolean =>
	hero.tankLevel === 1 &&
	hero.tankExp === 0 &&
	hero.tankBreakthrough === 0 &&
	hero.tankReformLevel === 1 &&
	hero.tankReformInfo === 0 &&
	hero.cultureInfo === "" &&
	hero.cultureaddInfo === "" &&
	hero.tankwakeLevel === 0 &&
	hero.tankWakeInfo === "";

export const TankLookups = {
	/** By sequence id. */
	getTankInfo: (seqId: string): RoleTank | null => session.roleBaseInfo.heroList.get(seqId) ?? null,

	isTankInList: (seqId: string, list: readonly RoleTank[]): boolean => list.some((hero) => hero.id === seqId),

	/** Heroes of the linked form count as well, unless `notIncludeAwake`. */
	getHaveTankNum: (kindId: RowId, notIncludeAwake = false): number =>
		session.roleBaseInfo.tankList.filter(ofKind(kindId, notIncludeAwake)).length,

	/** The same heroes, the most grown ones first. */
	getTankListByTankId: (kindId: RowId, notIncludeAwake = false): RoleTank[] =>
		sortBy(session.roleBaseInfo.tankList.filter(ofKind(kindId, notIncludeAwake)), (hero) => [
			-hero.tankLevel,
			-hero.tankBreakthrough,
			-hero.tankReformLevel,
			-hero.tankwakeLevel,
		]),

	/**
	 * The heroes that this one may use up when it grows, in that order: spare ones of its kind or its linked form. Of equals
	 * the newest comes first, so that lists to choose from begin with those whom nobody needs.
	 */
	getTankMaterialList(seqId: string): RoleTank[] {
		const eater = TankLookups.getTankInfo(seqId);
		if (!eater) return [];
		const isAlike = ofKind(eater.tankID, false);
		const copies = session.roleBaseInfo.tankList.filter(
			(hero) => isAlike(hero) && hero !== eater && isUntouched(hero) && !hero.isShieldHero() && !hero.isAway(),
		);
		return sortBy(copies.reverse(), (hero) => [hero.getQuality()]);
	},
	getTankMaterialNum: (seqId: string): number => TankLookups.getTankMaterialList(seqId).length,

	getTankInfoByTankIdInFormation: (kindId: RowId): RoleTank | null =>
		session.roleBaseInfo.getFormationTankList().find((hero) => hero.tankID === int(kindId)) ?? null,

	// ---- fragments

	getTankChipIdByTankId: (kindId: RowId): string | null =>
		session.getBaseTankChipById.all().find((chip) => int(chip.tankid) === int(kindId))?.tchipid ?? null,

	getTankIdByTankChipId: (chipId: RowId): string | null => session.getBaseTankChipById(chipId)?.tankid ?? null,

	/** Takes a hero kind or a kind of fragment. */
	getTankChipsNum(id: RowId): number {
		const stack = session.roleBaseInfo.tankChipList.find((chip) => {
			const kind = chip.getBaseInfo();
			return kind && (int(kind.tankid) === int(id) || int(kind.tchipid) === int(id));
		});
		return stack?.tankChipNum ?? 0;
	},

	// ---- who may go

	/** Who may be decomposed. Heroes in other places than the formation and the reinforcements are among them. */
	getTankBreakDownList(): RoleTank[] {
		const { roleBaseInfo } = session;
		const lineup = new Set([...roleBaseInfo.getFormationTankList(), ...roleBaseInfo.getHelpTankList()]);
		return roleBaseInfo.tankList.filter((hero) => {
			const kind = lineup.has(hero) ? null : hero.getBaseInfo();
			return kind && int(kind.TankQuality) > TANKQUALITY_ID.WHITE && int(kind.Tanktype) < TANKTYPE_ID.EXPTANK;
		});
	},

	/** Who may be changed into another hero. */
	getCanChangeHeroList: (): RoleTank[] =>
		TankOrders.sortTankListBigToSmall(
			session.roleBaseInfo.tankList.filter(
				(hero) =>
					int(hero.getBaseInfo()?.TankQuality) === TANKQUALITY_ID.ORANGE &&
					hero.tankwakeLevel === 0 &&
					hero.tankWakeInfo === "" &&
					!hero.isShieldHero(),
			),
		),
};
