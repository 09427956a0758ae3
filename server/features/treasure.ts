/** Treasures and war banners grow; banners are sold, and locked against that. */
import { ITEM_TYPE } from "#cfg/item-type";
import type { TreasureEntry } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTreasure } from "#model/record/role-treasure";
import {
	BAOWU_RONGJINSHI_ID,
	copiesOf,
	isFullyMerged,
	isFullyRefined,
	isFullyStrengthened,
	isRed,
	JINGLIANSHI_ID,
	mergeCost,
	refineCost,
	type StepCost,
} from "#model/treasure/growth";
import { afterFeeding, checkForExp, MOST_FODDER } from "#model/treasure/strengthening";
import { isExperience, TreasureManager } from "#model/treasure/treasure-manager";
import { WeaponManager } from "#model/treasure/weapon-manager";
import {
	MSG_ID_TREASURE_GOLD,
	MSG_ID_TREASURE_INTENSIFY,
	MSG_ID_TREASURE_REFINE,
	MSG_ID_WEAPON_INTENFIGY,
	MSG_ID_WEAPON_LOCK,
	MSG_ID_WEAPON_SELL,
	MSG_RESULT_WEAPON,
	MSG_RESULT_TREASURE as RESULT,
} from "#msg/treasure";
import { type Account, withPlayer } from "../accounts";
import { did } from "../deeds";
import { weighHeroes } from "../fights/fight";
import { spend } from "../goods";
import { handle, REFUSED } from "../handlers";
import { isOpenTo } from "../unlocks";
import { free, pay } from "./sell";

// ---- treasures

/** A refusal, or what a treasure becomes and which others go into it. */
type Step = number | { becomes: TreasureEntry; eats: readonly RoleTreasure[] };

/** `step` is a rule, and pays last of all. */
function grow(account: Account, id = "", step: (treasure: RoleTreasure) => Step): number | { tankfight: number } {
	const { role } = account;
	// `entry` is the stored record that gets changed; `treasure` is the model's view of it, which
	// the rules read.
	const entry = role.roletreasure.find((one) => one.id === id);
	const outcome = withPlayer(account, () => {
		const treasure = TreasureManager.getTreasureInfoById(id);
		// Experience treasures serve as fodder and can't grow themselves.
		return treasure && !isExperience(treasure) ? step(treasure) : REFUSED;
	});
	// A number is a refusal, and as the step pays last, nothing has been taken by then.
	if (typeof outcome === "number") return outcome;
	Object.assign(entry ?? {}, outcome.becomes);
	// Compared by id, because the eaten ones are objects of the model and not the stored entries.
	role.roletreasure = role.roletreasure.filter((one) => !outcome.eats.some((eaten) => eaten.id === one.id));
	// The heroes must be weighed again before the wearer's strength is read for the reply. A
	// treasure that nobody wears gives 0.
	weighHeroes(account);
	return { tankfight: role.roletank.find((hero) => hero.id === entry?.tankSeqid)?.tankfight ?? 0 };
}

/** `noStones`: the code for that. */
function payFor(
	account: Account,
	treasure: RoleTreasure,
	cost: StepCost,
	noStones: number,
	becomes: TreasureEntry,
): Step {
	const { ITEM, COIN } = ITEM_TYPE;
	const eats = copiesOf(treasure).slice(0, cost.copies);
	// Coins and copies are checked before anything is spent, so that each shortage gets its own
	// code. If spend still fails, it can only be for want of stones.
	if (account.role.roleinfo.coin < cost.coins) return RESULT.COINS_SHORT;
	if (eats.length < cost.copies) return RESULT.MATERIAL_SHORT;
	const stones = `${ITEM},${JINGLIANSHI_ID},${cost.stones};${ITEM},${BAOWU_RONGJINSHI_ID},${cost.mergeStones};`;
	return spend(account, `${COIN},0,${cost.coins};${stones}`) ? { becomes, eats } : noStones;
}

handle(MSG_ID_TREASURE_INTENSIFY, (account, { treasure: listed = [] }) => {
	// The first one listed is to grow, and the rest are fed to it.
	const [id, ...fed] = listed.map(({ treasureSeqId }) => treasureSeqId);
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TREASURE_QIANGHUA)) return REFUSED;
	return grow(account, id, (treasure) => {
		const eats = TreasureManager.getFodderList(treasure).filter((one) => fed.includes(one.id));
		if (isFullyStrengthened(treasure)) return RESULT.FULLY_STRENGTHENED;
		// The lengths differ when an id is not valid fodder or is listed twice: two equal ids in
		// `fed` match only one treasure.
		if (fed.length === 0 || fed.length > MOST_FODDER || eats.length !== fed.length) return REFUSED;
		// A coin is paid for each point of experience, so the same sum is the price and the gain.
		if (!spend(account, `${ITEM_TYPE.COIN},0,${checkForExp(eats)};`)) return RESULT.COINS_SHORT;
		const { level, exp } = afterFeeding(treasure, checkForExp(eats));
		did(account, "treasureStrengthen");
		return { becomes: { treasureStrengthLevel: level, treasureexp: exp }, eats };
	});
});

handle(MSG_ID_TREASURE_REFINE, (account, { treasureSeqId }) =>
	grow(account, treasureSeqId, (treasure) => {
		if (!isOpenTo(account, LEVELLIMIT_TYPE.TREASURE_JINLIAN)) return REFUSED;
		if (isFullyRefined(treasure)) return RESULT.FULLY_REFINED;
		// Only the changed field is given; grow lays it over the stored entry.
		const becomes = { treasureRefiningLevel: treasure.treasureRefiningLevel + 1 };
		return payFor(account, treasure, refineCost(treasure), RESULT.STONES_SHORT, becomes);
	}),
);

handle(MSG_ID_TREASURE_GOLD, (account, { treasureSeqId }) =>
	grow(account, treasureSeqId, (treasure) => {
		// The conditions go from the lasting to the passing: quality, then full strength, then
		// whether a merge is left to do.
		if (!isRed(treasure)) return RESULT.QUALITY_TOO_LOW;
		if (!isFullyStrengthened(treasure)) return RESULT.LEVEL_TOO_LOW;
		if (isFullyMerged(treasure)) return RESULT.FULLY_MERGED;
		// The level goes by treasureMergeLevel in the model but by treasureRongJinLevel in the
		// stored entry, so the two names must not be swapped.
		const becomes = { treasureRongJinLevel: treasure.treasureMergeLevel + 1 };
		return payFor(account, treasure, mergeCost(treasure), RESULT.MATERIAL_SHORT, becomes);
	}),
);

// ---- war banners

/** Each level adds this share of what an attribute was at first. */
const BANNER_GROWTH = 0.1;

handle(MSG_ID_WEAPON_INTENFIGY, (account, { weaponProductionSeqId = "" }) => {
	const entry = account.role.roleweaponproduction.find(({ id }) => id === weaponProductionSeqId);
	const banner = withPlayer(account, () => WeaponManager.getWeaponInfoById(weaponProductionSeqId));
	if (!entry || !banner) return MSG_RESULT_WEAPON.NOWEAPON;
	// The level to be reached, not the present one, decides the limit and the price.
	const level = banner.weaponProductionLevel + 1;
	if (level > DataManager.getMaxWeaponIntensifyLevel()) return MSG_RESULT_WEAPON.TOP_LEVEL;
	const [coins, soul] = WeaponManager.getCostByLevelAndType(level, banner.getQuality());
	// With the coins checked first, a failed spend means that the soul is short.
	if (account.role.roleinfo.coin < coins) return MSG_RESULT_WEAPON.COINS_SHORT;
	if (!spend(account, `${ITEM_TYPE.COIN},0,${coins};${ITEM_TYPE.ARMYSOUL},0,${soul};`))
		return MSG_RESULT_WEAPON.SOUL_SHORT;
	// The growth is linear, as it is taken from the base and not from the present value: a base of
	// 20 goes 20, 22, 24. Rounding to three places keeps binary remainders out of the stored text.
	const grown = Object.entries(banner.attributes).map(([slot, value]) => [
		slot,
		Number((value + (banner.baseattributes[slot] ?? 0) * BANNER_GROWTH).toFixed(3)),
	]);
	entry.attributes = JSON.stringify(Object.fromEntries(grown));
	entry.weaponProductionLevel = level;
	return { weaponProductionLevel: level };
});

handle(MSG_ID_WEAPON_SELL, (account, { weaponProductionSeqId }) => {
	const { role } = account;
	const sold = free(role.roleweaponproduction, weaponProductionSeqId, ({ tankSeqId }) => tankSeqId);
	// A single locked banner refuses the whole sale, not just itself.
	if (!sold || sold.some(({ state }) => state !== 0)) return REFUSED;
	// The prices come from the model's banners, so they are added up while the sold ones are still
	// in the record.
	const soul = withPlayer(account, () =>
		DataManager.roleBaseInfo.weaponList
			.filter((banner) => sold.some(({ id }) => id === banner.id))
			.reduce((sum, banner) => sum + banner.getPrice(), 0),
	);
	role.roleweaponproduction = role.roleweaponproduction.filter((banner) => !sold.includes(banner));
	return { mkzNum: pay(account, ITEM_TYPE.ARMYSOUL, soul).reward };
});

handle(MSG_ID_WEAPON_LOCK, ({ role }, { weaponProductionSeqId }) => {
	const banner = role.roleweaponproduction.find(({ id }) => id === weaponProductionSeqId);
	if (!banner) return MSG_RESULT_WEAPON.NOWEAPON;
	// The same request locks and unlocks. Any state but 0 keeps the banner from being sold.
	banner.state = banner.state ? 0 : 1;
	return { state: banner.state };
});
