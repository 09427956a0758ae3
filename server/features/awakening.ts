/** A hero's rank rises: by runes to a legend, or by awake items to stars. */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import { entries } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { type AwakenLack, nextStep } from "#model/tank/awakening";
import { LEGENDARY_STATE, type LegendaryState, nextRank } from "#model/tank/legendary";
import { runeOf } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_ID_TANK_AWAKEN, MSG_ID_TANK_WEARAWAKEEQUIP } from "#msg/awakening";
import { MSG_RESULT_TANK } from "#msg/growth";
import type { Account, PlayerRecord } from "../accounts";
import { did } from "../deeds";
import { rewardString, spend } from "../goods";
import type { Answer } from "../handlers";
import { isOpenTo } from "../unlocks";
import { ask, eatCopies, grow, type Hero, items } from "./growth";

const { ERROR } = MSG_RESULT_TANK;

// ---- legendary ranks

const risesByRanks = (account: Account, hero: Hero): boolean => ask(account, hero, TankManager.risesByLegendaryRanks);

/** Looks for runes: what stays in the bag without them, and the fragments for those that aren't there. */
function gatherRunes({ role }: Account, ids: readonly number[]): { left: PlayerRecord["rolerune"]; fragments: string } {
	// The copies let the caller throw the result away: the real bag changes only when the
	// fragments have been paid for. A rune wanted twice but held once is taken the first time and
	// asked for in fragments the second.
	const bag = role.rolerune.map((rune) => ({ ...rune }));
	let fragments = "";
	for (const id of ids) {
		const rune = bag.find(({ runeId, runeNum }) => runeId === id && runeNum > 0);
		const { chip, num } = DataManager.getBaseRuneInfoById(id) ?? {};
		if (rune) rune.runeNum--;
		else fragments += `${ITEM_TYPE.RUNE_PIECE},${chip},${num};`;
	}
	return { left: bag.filter(({ runeNum }) => runeNum > 0), fragments };
}

/**
 * The type demands an answer for each state. CAN stands here for the case that the hero may rise
 * but there is no next step.
 */
const RANK_REFUSALS: Record<LegendaryState, number> = {
	[LEGENDARY_STATE.CAN]: ERROR,
	[LEGENDARY_STATE.LEGENDARYLEVEL]: MSG_RESULT_TANK.AWAKEMAX,
	[LEGENDARY_STATE.BREAKLEVEL]: MSG_RESULT_TANK.BREAKLIMIT,
	[LEGENDARY_STATE.LEVEL]: MSG_RESULT_TANK.LEVELLIMIT,
	[LEGENDARY_STATE.RUNE]: MSG_RESULT_TANK.LACKAWAKEEQUIP,
	[LEGENDARY_STATE.ITEM]: MSG_RESULT_TANK.MATERIALNOTENOUGH,
};

/** With the rise the hero also puts on the runes that he doesn't wear yet. */
function riseInRank(account: Account, hero: Hero): Answer<"2024"> {
	const { role } = account;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.LEGENDARY)) return MSG_RESULT_TANK.LACKLEVEL;
	const { state, step } = ask(account, hero, (record) => ({
		state: TankManager.getLegendaryState(record),
		step: nextRank(record),
	}));
	if (!step || state !== LEGENDARY_STATE.CAN) return RANK_REFUSALS[state];

	const worn = entries(hero.tankWakeInfo);
	// Entries are compared whole, place and rune. If the step asks for "1,5" and "2,7" and he
	// wears "1,5", only rune 7 is looked for.
	const missing = step.equipArr.filter((entry) => !worn.includes(entry)).map(runeOf);
	const { left, fragments } = gatherRunes(account, missing);
	// Fragments and cells are paid in one go, and the bag is replaced only after that; the other
	// way round a refusal would cost him the runes.
	if (!spend(account, fragments + items(ITEM_IDS.GODCELL, step.godNum))) return MSG_RESULT_TANK.LACKAWAKEEQUIP;
	role.rolerune = left;
	return takeStep(account, hero);
}

/**
 * Both awakenings end here. What he wore belonged to the step just taken, so the next one starts
 * with empty places.
 */
function takeStep(account: Account, hero: Hero): Answer<"2024"> {
	hero.tankwakeLevel++;
	hero.tankWakeInfo = "";
	did(account, "awaken");
	return { awakelevel: hero.tankwakeLevel };
}

/** Takes the rune for a place out of the bag; says whether that could be done. */
function takeRune(account: Account, hero: Hero, wish: string): boolean {
	const { role } = account;
	// Both checks come before the first change, so a false leaves the bag as it was. A stack that
	// runs out is removed, not kept at 0.
	const rune = role.rolerune.find(({ runeId, runeNum }) => runeId === runeOf(wish) && runeNum > 0);
	if (!rune || !ask(account, hero, nextRank)?.equipArr.includes(wish)) return false;
	rune.runeNum--;
	if (rune.runeNum === 0) role.rolerune = role.rolerune.filter((one) => one !== rune);
	return true;
}

// ---- the older awakening

/** Plain heroes may not. */
const mayAwaken = (account: Account, hero: Hero): boolean =>
	ask(account, hero, () => TankManager.getTankStrengthenLimit(hero.id)?.awaken.isOpen ?? false);

/** What the hero doesn't wear yet is taken from the bag, or composed. */
function awaken(account: Account, hero: Hero): Answer<"2024"> {
	if (!mayAwaken(account, hero)) return ERROR;
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TANKAWAKEN)) return MSG_RESULT_TANK.LACKLEVEL;
	// All three are read before anything is spent. Without `needs`, `lack` says what is missing.
	const { step, lack, needs } = ask(account, hero, (record) => ({
		step: nextStep(record),
		lack: TankManager.getAwakenLack(record),
		needs: TankManager.isCanOneKeyAwake(hero.id),
	}));
	if (!step) return MSG_RESULT_TANK.AWAKEMAX;
	if (!needs) return LACKS[lack];
	const goods = needs.map(({ type, id, num }) => ({ kind: type, id, count: num }));
	// Copies of the hero are left out here, as eatCopies takes them. It comes after the payment,
	// so a refused one eats nobody.
	if (!spend(account, rewardString(goods.filter(({ kind }) => kind !== ITEM_TYPE.TANK)))) return ERROR;
	eatCopies(account, hero, step.tankNum);
	return takeStep(account, hero);
}

const LACKS: Record<AwakenLack, number> = {
	level: MSG_RESULT_TANK.LACKLEVEL,
	coin: MSG_RESULT_TANK.GOLDNOTENOUGH,
	pills: MSG_RESULT_TANK.MATERIALNOTENOUGH,
	copies: MSG_RESULT_TANK.LACKTANK,
	items: MSG_RESULT_TANK.LACKAWAKEEQUIP,
};

/**
 * The order matters: `spend` takes the item, so it is asked last, once the hero may awaken and his
 * next step wants the item.
 */
const takeAwakeItem = (account: Account, hero: Hero, wish: string): boolean =>
	mayAwaken(account, hero) &&
	ask(account, hero, nextStep)?.equipArr.includes(wish) === true &&
	spend(account, `${ITEM_TYPE.AWAKE_ITEM},${runeOf(wish)},1;`);

// ---- both awakenings share their messages

grow(MSG_ID_TANK_AWAKEN, (account, hero) => (risesByRanks(account, hero) ? riseInRank : awaken)(account, hero));

grow(MSG_ID_TANK_WEARAWAKEEQUIP, (account, hero, { position = 0, runeid = 0 }) => {
	const wish = `${position},${runeid}`;
	// The way in which the hero rises decides both which feature must be open and how the item is
	// taken.
	const [feature, take] = risesByRanks(account, hero)
		? [LEVELLIMIT_TYPE.LEGENDARY, takeRune]
		: [LEVELLIMIT_TYPE.TANKAWAKEN, takeAwakeItem];
	if (!isOpenTo(account, feature)) return MSG_RESULT_TANK.LACKLEVEL;
	// Worn entries are looked up first, because `take` already removes the item. Place 2 with rune
	// 7 then turns "1,5;" into "1,5;2,7;".
	if (entries(hero.tankWakeInfo).includes(wish) || !take(account, hero, wish)) return ERROR;
	hero.tankWakeInfo += `${wish};`;
	return { tankruneinfo: hero.tankWakeInfo };
});
