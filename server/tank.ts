/** Heroes grow. What it takes is worked out by the client's own rules; here it is paid for. */
import { ITEM_IDS, ITEM_TYPE } from "#cfg/item-type";
import type { Requests, TankEntry } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import { AWAKE_PILL, type AwakenLack, nextStep } from "#model/tank/awakening";
import { BREAK_STONE } from "#model/tank/break-through";
import { CULTIVATE_PRICES, CULTIVATION_PILL, type CultivateAttr, readCultivation } from "#model/tank/cultivation";
import { DESTINY_STONE, TANKDESTINY_MAXLEVEL } from "#model/tank/destiny";
import { nextRank } from "#model/tank/legendary";
import { runeOf } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import { MSG_RESULT_TANK } from "#msg/tank";
import { type Account, complete, fill, type PlayerRecord, withPlayer } from "./accounts";
import { did } from "./deeds";
import { weighHeroes } from "./fight";
import { grant, rewardString, spend } from "./goods";
import { type Answer, handle } from "./handlers";

/**
 * Required, so that levels and strings can be added to without a check for undefined.
 */
type Hero = Required<TankEntry>;
/** Messages about one hero. */
type GrowthId = "2020" | "2021" | "2022" | "2023" | "2024" | "2026" | "2027" | "2029";

const { ERROR } = MSG_RESULT_TANK;

/**
 * Finds the record within the account, not a copy of it: what a handler writes into the hero is
 * thereby in the account.
 */
const heroOf = ({ role }: Account, seqId: string | undefined): Hero | undefined =>
	role.roletank.find(({ id }) => id === seqId);

/** Asks the client's rules about one of the player's heroes. */
const ask = <T>(account: Account, hero: Hero, rule: (hero: RoleTank) => T): T =>
	withPlayer(account, () => rule(TankManager.getTankInfo(hero.id) as RoleTank));

const isOpen = (account: Account, feature: number): boolean =>
	withPlayer(account, () => FunctionOpenManager.getFunctionOpenInfo(feature).isOpen);

/** Answers a message about one of the player's heroes, which may be stronger afterwards. */
function grow<Id extends GrowthId>(
	id: Id,
	answer: (account: Account, hero: Hero, request: Requests[Id]) => Answer<Id>,
): void {
	// Each message of this kind passes here, so the handlers below can count on a hero that the
	// player owns. An unknown or absent sequence id is answered with ERROR before any of them
	// runs.
	handle(id, (account, request) => {
		const hero = heroOf(account, request.tankSeqId);
		const reply = hero ? answer(account, hero, request) : ERROR;
		// A number is a refusal, and the handlers below refuse before they change the hero. Only
		// an object as the answer calls for weighing the heroes anew.
		if (typeof reply !== "number") weighHeroes(account);
		return reply;
	});
}

/**
 * Like the two below it, gives one entry "kind,id,count;". The closing semicolon lets entries be
 * joined, or repeated, into one price without a separator.
 */
const coins = (count: number): string => `${ITEM_TYPE.COIN},0,${count};`;
const ingots = (count: number): string => `${ITEM_TYPE.YUANBAO},0,${count};`;
const items = (id: number | string, count: number): string => `${ITEM_TYPE.ITEM},${id},${count};`;
/** A whole number from `least` to `most`. */
const roll = (least: number, most: number): number => least + Math.floor(Math.random() * (most - least + 1));

/** Spare heroes of his kind are used up. */
function eatCopies(account: Account, hero: Hero, count: number): void {
	// The client's rules choose who may be eaten, and in which order. Fewer than `count` would be
	// eaten without a word, so callers check the number of copies first.
	const spare = ask(account, hero, () => TankManager.getTankMaterialList(hero.id).map(({ id }) => id));
	const eaten = spare.slice(0, count);
	// The list is replaced by a new one, but the hero's record stays the same object, so callers
	// can go on writing to `hero` afterwards.
	account.role.roletank = account.role.roletank.filter(({ id }) => !eaten.includes(id));
}

complete(weighHeroes);

const ZHOU_YU = 80006;
const GUAN_YU = 80011;
const ZHOU_CANG = 80036;
const CAO_CAO = 80001;
const KEEPER_OF_THE_BLADE = 800112;

/** One hero has a legendary rank, one a star; another one a cultivation to keep or drop, and a vice hero. There is enough to grow on. */
fill((account) => {
	const heroes = [ZHOU_YU, GUAN_YU, ZHOU_CANG, CAO_CAO].map((kind) =>
		account.role.roletank.find(({ tankID }) => tankID === kind),
	);
	const [legend, hero, vice, star] = heroes;
	// All four or nothing: the changes below refer to one another's heroes, so none is made when
	// one is missing.
	if (!legend || !hero || !vice || !star) return;
	star.tankwakeLevel = 10;
	const type = DataManager.getBaseTankInfoById(ZHOU_YU)?.Tanktype ?? "";
	legend.tankwakeLevel = 7;
	legend.tankWakeInfo = `${TankManager.getLegendaryInfo(legend.tankwakeLevel, type)?.equipArr[0]};`;
	hero.cultureInfo = "1800;240;90;75";
	hero.cultureaddInfo = "40;6;-2;3";
	hero.tankvicestr = `${KEEPER_OF_THE_BLADE},${vice.id};`;
	grant(account, [BREAK_STONE, AWAKE_PILL, CULTIVATION_PILL, DESTINY_STONE].map((id) => items(id, 200)).join(""));
	weighHeroes(account);
});

// ---- levels

grow("2020", (account, hero, { upnum = 0 }) => {
	const { level: most, coin } = account.role.roleinfo;
	// The number comes from the request; zero would be a rise for nothing, and a negative one
	// would lower the level.
	if (upnum < 1) return ERROR;
	// No hero outgrows his player: at player level 30 a hero of level 28 may rise by 2, but not by
	// 3.
	if (hero.tankLevel + upnum > most) return MSG_RESULT_TANK.FULLLEVEL;
	// `tankExp` is a running total, not the rest within a level. While it is still 0, the total
	// that belongs to the present level is taken as the start. This has to be read before the
	// level changes below.
	const { start, paid } = ask(account, hero, (record) => {
		const [isLead, quality, { tankLevel, tankExp }] = [record.isLead(), record.getQuality(), record];
		return {
			start: tankExp || TankManager.getAllExpByQuaAndLevel(isLead, quality, tankLevel),
			paid: TankManager.getLevelUpInfoByExp(isLead, quality, tankLevel, tankExp, coin, upnum),
		};
	});
	// The levels are granted together or not at all. `needExp` is both the price in coins and the
	// experience gained, one for one.
	if (paid.levelNum < upnum || !spend(account, coins(paid.needExp))) return MSG_RESULT_TANK.GOLDNOTENOUGH;
	hero.tankLevel += upnum;
	hero.tankExp = start + paid.needExp;
	did(account, "heroLevelUp", upnum);
	return {};
});

// ---- break-through

grow("2021", (account, hero) => {
	const { role } = account;
	const { most, step, copies } = ask(account, hero, (record) => {
		const { TankQuality = "", Camp = "" } = record.getBaseInfo() ?? {};
		const isLead = record.isLead();
		return {
			most: TankManager.getTankBreakMaxLevel(TankQuality, isLead),
			step: TankManager.getBreakMaterialInfoByBreakLevel(hero.tankBreakthrough, TankQuality, Camp, isLead),
			copies: TankManager.getTankMaterialNum(hero.id),
		};
	});
	// The order of these checks decides which reason the player is told. As coins are compared on
	// their own, a payment that fails further down can be put down to the stones.
	if (hero.tankBreakthrough >= most) return MSG_RESULT_TANK.FULLBREAK;
	if (hero.tankLevel < step.needLevel) return MSG_RESULT_TANK.LACKLEVEL;
	if (copies < step.tankMaterial) return MSG_RESULT_TANK.LACKTANK;
	if (role.roleinfo.coin < step.costGold) return MSG_RESULT_TANK.GOLDNOTENOUGH;
	const stones = (step.breakStone ?? []).map(({ id, num = 0 }) => items(id, num)).join("");
	if (!spend(account, stones + coins(step.costGold))) return MSG_RESULT_TANK.MATERIALNOTENOUGH;
	// Copies are no part of the price string, so they go separately, and only once the payment has
	// succeeded.
	eatCopies(account, hero, step.tankMaterial);
	hero.tankBreakthrough++;
	did(account, "breakThrough");
	return {};
});

// ---- cultivation

/** By the way of cultivating: how bad one time can turn out, and how good. */
const WORST: Readonly<Record<number, number>> = { 1: -2, 2: -1, 3: 0 };
/**
 * The same for all ways, so a better way only cuts the losses: way 1 rolls from -2 to 3, on
 * average 0.5, way 2 from -1, on average 1, and way 3 from 0, on average 1.5.
 */
const BEST = 3;
/**
 * No other number is accepted. This also keeps 0 away from the sum of the rolls, which has no
 * start value and would throw on an empty list.
 */
const TIMES = [1, 5, 10];
/** In the order of the hero's own record, with the smallest step of each. */
const CULTIVATED: readonly [keyof CultivateAttr, number][] = [
	["blood", 10],
	["attack", 1],
	["def", 1],
	["Mdef", 1],
];

grow("2022", (account, hero, { state = 0, time = 0 }) => {
	const way = CULTIVATE_PRICES[state];
	const { vipLevel, coin, ingot } = account.role.roleinfo;
	const limit = VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.CULTURE_TIMES) ?? 0;
	if (!way || !TIMES.includes(time) || time > limit) return ERROR;
	const caps = ask(account, hero, () => TankManager.getCultivateInfoByTankId(hero.id));
	const own = readCultivation(hero.cultureInfo);
	// One attribute below its cap is enough to go on; those already full are held back by the
	// limits below.
	if (CULTIVATED.every(([attribute]) => own[attribute] >= caps[attribute])) return MSG_RESULT_TANK.FULLBREAK;
	if (coin < way.coin * time) return MSG_RESULT_TANK.GOLDNOTENOUGH;
	if (ingot < way.ingot * time) return MSG_RESULT_TANK.DIAMONDNOTENOUGH;
	const price = items(CULTIVATION_PILL, way.pills) + coins(way.coin) + ingots(way.ingot);
	if (!spend(account, price.repeat(time))) return MSG_RESULT_TANK.MATERIALNOTENOUGH;
	const changes = CULTIVATED.map(([attribute, step]) => {
		const change = Array.from({ length: time }, () => roll(WORST[state] ?? 0, BEST) * step).reduce((a, b) => a + b);
		// A loss can't take more than the hero has, nor a gain lead past the cap. With 240 of 245,
		// a change of 9 becomes 5. With 240 over a cap of 230, a gain becomes 0, while a loss of 4
		// stays.
		return Math.min(Math.max(change, -own[attribute]), Math.max(0, caps[attribute] - own[attribute]));
	});
	// Only an offer: the hero's own values stay as they are until message 2026 accepts it. Another
	// cultivation overwrites an offer that was not taken.
	hero.cultureaddInfo = changes.join(";");
	did(account, "cultivate", time);
	return { cultureInfo: hero.cultureInfo, cultureInfoadd: hero.cultureaddInfo };
});

grow("2026", (_account, hero) => {
	if (!hero.cultureaddInfo) return ERROR;
	const [own, change] = [readCultivation(hero.cultureInfo), readCultivation(hero.cultureaddInfo)];
	// With 1800;240;90;75 and an offer of 40;6;-2;3 this gives 1840;246;88;78. The limits were
	// applied when the offer was made. Emptying the offer afterwards keeps it from being added
	// twice.
	hero.cultureInfo = CULTIVATED.map(([attribute]) => own[attribute] + change[attribute]).join(";");
	hero.cultureaddInfo = "";
	return { cultureInfo: hero.cultureInfo };
});

// ---- destiny

/** Half of those who try with a bar that is nearly full rise early; with a short bar hardly anybody does. */
const isLucky = (filled: number): boolean => Math.random() < filled ** 3 / 2;

/** Tries up to `most` times, until the hero rises or the stones end. */
function tryDestiny(account: Account, hero: Hero, most: number): Answer<"2029"> {
	const { maxExp, costNum, minAddExp, maxAddExp } = TankManager.getDestinyInfo(hero.tankReformLevel);
	if (hero.tankReformLevel >= TANKDESTINY_MAXLEVEL) return MSG_RESULT_TANK.MAXDESTINYLEVEL;
	let tries = 0;
	let hasRisen = false;
	// Paying comes last in the condition, so that no stones are spent once the hero has risen or
	// the tries are used up.
	while (!hasRisen && tries < most && spend(account, items(DESTINY_STONE, costNum))) {
		tries++;
		hero.tankReformInfo += roll(minAddExp, maxAddExp);
		// A full bar rises for certain. Before that the chance grows with the cube: about 6% at
		// half the bar, about 36% at nine tenths.
		hasRisen = hero.tankReformInfo >= maxExp || isLucky(hero.tankReformInfo / maxExp);
	}
	// Both callers allow at least one try, so none at all means that the first payment failed.
	if (tries === 0) return MSG_RESULT_TANK.DESTINYSTONENOTENOUGH;
	did(account, "destiny", tries);
	// Read before the bar is emptied: the answer tells how far it had come at the rise, or 0
	// without one. What goes beyond a full bar is not carried over to the next level.
	const addExp = hasRisen ? hero.tankReformInfo : 0;
	if (hasRisen) {
		hero.tankReformLevel++;
		hero.tankReformInfo = 0;
	}
	const { tankReformLevel, tankReformInfo } = hero;
	return { tankreformlevel: tankReformLevel, tankreforminfo: tankReformInfo, costNum: tries * costNum, addExp };
}

grow("2023", (account, hero) => tryDestiny(account, hero, 1));
// Without a limit of its own, the loop ends with the rise or with the first payment that fails.
grow("2029", (account, hero) => tryDestiny(account, hero, Number.POSITIVE_INFINITY));

// ---- legendary ranks

const risesByRanks = (account: Account, hero: Hero): boolean => ask(account, hero, TankManager.risesByLegendaryRanks);

/** Looks for runes: what stays in the bag without them, and the fragments for those that aren't there. */
function gatherRunes({ role }: Account, ids: readonly number[]): { left: PlayerRecord["rolerune"]; fragments: string } {
	// Works on copies, so that a refused payment leaves the real bag untouched. Counting down also
	// keeps one rune from serving twice: with a single rune in the bag and its id asked for twice,
	// the second is paid in fragments.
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

/** With the rise the hero also puts on the runes that he doesn't wear yet. */
function riseInRank(account: Account, hero: Hero): Answer<"2024"> {
	const { role } = account;
	const step = ask(account, hero, nextRank);
	if (!isOpen(account, LEVELLIMIT_TYPE.LEGENDARY)) return MSG_RESULT_TANK.LACKLEVEL;
	if (!step) return MSG_RESULT_TANK.AWAKEMAX;
	if (hero.tankBreakthrough < step.breakLimit) return MSG_RESULT_TANK.BREAKLIMIT;
	if (hero.tankLevel < step.levelLimit) return MSG_RESULT_TANK.LEVELLIMIT;
	// Counted ahead of the payment, which covers pills and fragments together: if that fails, it
	// is the fragments that are lacking.
	const pills = role.roleitem.find(({ itemId }) => itemId === int(ITEM_IDS.GODCELL))?.itemNum ?? 0;
	if (pills < step.godNum) return MSG_RESULT_TANK.MATERIALNOTENOUGH;

	// Entries are compared whole, place and rune together, so a rune worn in one place doesn't
	// count for another.
	const worn = entries(hero.tankWakeInfo);
	const missing = step.equipArr.filter((entry) => !worn.includes(entry)).map(runeOf);
	const { left, fragments } = gatherRunes(account, missing);
	if (!spend(account, fragments + items(ITEM_IDS.GODCELL, step.godNum))) return MSG_RESULT_TANK.LACKAWAKEEQUIP;
	// The bag without the used runes takes effect only now that the fragments and pills are paid.
	role.rolerune = left;
	return takeStep(account, hero);
}

/**
 * The end of both kinds of rise, called once everything is paid. What was worn belonged to the
 * step just taken, so the list starts empty for the next.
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
	const rune = role.rolerune.find(({ runeId, runeNum }) => runeId === runeOf(wish) && runeNum > 0);
	// Owning the rune is not enough: the next rank must ask for it in this very place. Both are
	// checked before the count goes down.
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
	if (!isOpen(account, LEVELLIMIT_TYPE.TANKAWAKEN)) return MSG_RESULT_TANK.LACKLEVEL;
	const { step, lack, needs } = ask(account, hero, (record) => ({
		step: nextStep(record),
		lack: TankManager.getAwakenLack(record),
		needs: TankManager.isCanOneKeyAwake(hero.id),
	}));
	if (!step) return MSG_RESULT_TANK.AWAKEMAX;
	// Without a list of needs the step can't be paid for, and `lack` tells which reason to answer
	// with.
	if (!needs) return LACKS[lack];
	const goods = needs.map(({ type, id, num }) => ({ kind: type, id, count: num }));
	// Heroes among the needs are left out of the price, as they are taken from the player's heroes
	// by `eatCopies`.
	if (!spend(account, rewardString(goods.filter(({ kind }) => kind !== ITEM_TYPE.TANK)))) return ERROR;
	eatCopies(account, hero, step.tankNum);
	return takeStep(account, hero);
}

/**
 * Keyed by the type of the lack, so that a new kind of lack doesn't compile until it has an answer
 * here.
 */
const LACKS: Record<AwakenLack, number> = {
	level: MSG_RESULT_TANK.LACKLEVEL,
	coin: MSG_RESULT_TANK.GOLDNOTENOUGH,
	pills: MSG_RESULT_TANK.MATERIALNOTENOUGH,
	copies: MSG_RESULT_TANK.LACKTANK,
	items: MSG_RESULT_TANK.LACKAWAKEEQUIP,
};

/**
 * The item is paid for last, after it is clear that the next step asks for it in this place.
 * Unlike the full awakening, this composes nothing.
 */
const takeAwakeItem = (account: Account, hero: Hero, wish: string): boolean =>
	mayAwaken(account, hero) &&
	ask(account, hero, nextStep)?.equipArr.includes(wish) === true &&
	spend(account, `${ITEM_TYPE.AWAKE_ITEM},${runeOf(wish)},1;`);

// ---- both awakenings share their messages

grow("2024", (account, hero) => (risesByRanks(account, hero) ? riseInRank : awaken)(account, hero));

grow("2027", (account, hero, { position = 0, runeid = 0 }) => {
	// Written just as the steps list their equipment and as the hero's record keeps it, so that
	// all three can be compared as text.
	const wish = `${position},${runeid}`;
	const [feature, take] = risesByRanks(account, hero)
		? [LEVELLIMIT_TYPE.LEGENDARY, takeRune]
		: [LEVELLIMIT_TYPE.TANKAWAKEN, takeAwakeItem];
	if (!isOpen(account, feature)) return MSG_RESULT_TANK.LACKLEVEL;
	// What is worn is checked first, because `take` already uses up the rune or item when it
	// succeeds.
	if (entries(hero.tankWakeInfo).includes(wish) || !take(account, hero, wish)) return ERROR;
	hero.tankWakeInfo += `${wish};`;
	return { tankruneinfo: hero.tankWakeInfo };
});
