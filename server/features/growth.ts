/** Heroes grow. What it takes is worked out by the client's own rules; here it is paid for. */

import { ITEM_TYPE } from "#cfg/item-type";
import type { Requests, TankEntry } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleTank } from "#model/record/role-tank";
import { AWAKE_PILL } from "#model/tank/awakening";
import { BREAK_STONE, type BreakHindrance, hindranceOf, nextBreak } from "#model/tank/break-through";
import { CULTIVATE_PRICES, CULTIVATION_PILL, readCultivation } from "#model/tank/cultivation";
import { DESTINY_STONE, TANKDESTINY_MAXLEVEL } from "#model/tank/destiny";
import { leadQuality } from "#model/tank/lead-quality";
import type { StrengthenLimitInfo } from "#model/tank/limits";
import { TankManager } from "#model/tank/tank-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "#model/vip-limit-manager";
import {
	MSG_ID_TANK_AUTO_DESTINY,
	MSG_ID_TANK_BREAK,
	MSG_ID_TANK_CULTIVATE,
	MSG_ID_TANK_DESTINY,
	MSG_ID_TANK_LEVELUP,
	MSG_ID_TANK_SAVECULTIVATE,
	MSG_RESULT_TANK,
} from "#msg/growth";
import { type Account, complete, fill, withPlayer } from "../accounts";
import { did } from "../deeds";
import { weighHeroes } from "../fights/fight";
import { grant, spend } from "../goods";
import { type Answer, handle } from "../handlers";
import { BEST_GAIN, CULTIVATED, noteCultivation, noteDestinyStones } from "../hero-costs";
import { isOpenTo } from "../unlocks";

/**
 * Handles the growth of a single hero: levels, break-through, cultivation and destiny. `grow`
 * finds the hero in the player's own list, runs the answer and weighs the heroes again if it
 * succeeded. Inside, the client's rules are asked through `ask` or `mayTake`, the price is spent,
 * and only then is the hero's entry changed. Hooks registered with `complete` bring the lead's
 * quality, experience records and weights up to date, and one `fill` hook prepares heroes in
 * different states of growth.
 */
export type Hero = Required<TankEntry>;
/** Messages about one hero. */
type GrowthId = "2020" | "2021" | "2022" | "2023" | "2024" | "2026" | "2027" | "2029";

const { ERROR } = MSG_RESULT_TANK;

/**
 * Only the player's own heroes are searched, so a strange or missing id ends as `ERROR` in `grow`.
 */
const heroOf = ({ role }: Account, seqId: string | undefined): Hero | undefined =>
	role.roletank.find(({ id }) => id === seqId);

/** Asks the client's rules about one of the player's heroes. */
export const ask = <T>(account: Account, hero: Hero, rule: (hero: RoleTank) => T): T =>
	withPlayer(account, () => rule(TankManager.getTankInfo(hero.id) as RoleTank));

/** Answers a message about one of the player's heroes, which may be stronger afterwards. */
export function grow<Id extends GrowthId>(
	id: Id,
	answer: (account: Account, hero: Hero, request: Requests[Id]) => Answer<Id>,
): void {
	handle(id, (account, request) => {
		const hero = heroOf(account, request.tankSeqId);
		const reply = hero ? answer(account, hero, request) : ERROR;
		// A number is a refusal, and then nothing needs weighing. An answer must therefore refuse
		// before it changes the hero.
		if (typeof reply !== "number") weighHeroes(account);
		return reply;
	});
}

/** Experience heroes and common soldiers don't grow. */
const mayTake = (account: Account, hero: Hero, way: keyof StrengthenLimitInfo): boolean =>
	withPlayer(account, () => TankManager.getTankStrengthenLimit(hero.id)?.[way].isOpen ?? false);

/**
 * The closing semicolon lets prices be joined with `+` and paid by one `spend`, as a whole or not
 * at all.
 */
const coins = (count: number): string => `${ITEM_TYPE.COIN},0,${count};`;
const ingots = (count: number): string => `${ITEM_TYPE.YUANBAO},0,${count};`;
export const items = (id: number | string, count: number): string => `${ITEM_TYPE.ITEM},${id},${count};`;
/** A whole number from `least` to `most`. */
const roll = (least: number, most: number): number => least + Math.floor(Math.random() * (most - least + 1));

/** Spare heroes of his kind are used up; his linked form is, too, and the better of the two goes last. */
export function eatCopies(account: Account, hero: Hero, count: number): void {
	const spare = ask(account, hero, () => TankManager.getTankMaterialList(hero.id).map(({ id }) => id));
	// The order of the material list decides who goes: with 5 spares and a count of 2, the first
	// 2. A short list is not noticed here, so the caller has to check first.
	const eaten = spare.slice(0, count);
	// The list is replaced but the entries in it are the same objects, so a `hero` held by the
	// caller stays valid.
	account.role.roletank = account.role.roletank.filter(({ id }) => !eaten.includes(id));
}

/** It never falls, whatever becomes of his break-through. */
function raiseLead({ role: { roleinfo, roletank } }: Account): void {
	const lead = roletank.find(({ id }) => id === roleinfo.tankSeqid);
	// A lead of quality 7 whose break-through is back at 3, worth quality 3, keeps his 7.
	roleinfo.Quality = Math.max(roleinfo.Quality, leadQuality(lead?.tankBreakthrough ?? 0));
}
// Registered as well as called after a break-through, so that an account stored with too low a
// quality is put right.
complete(raiseLead);
/** Levels were cheaper once. Nobody pays again for one that he has. */
complete(({ role: { roleinfo, roletank } }) => {
	for (const hero of roletank) {
		const quality = DataManager.getBaseTankInfoById(hero.tankID)?.TankQuality ?? 0;
		const isLead = hero.id === roleinfo.tankSeqid;
		// Zero means that nothing was recorded, and levelling up then works out the total itself.
		// A record above today's total is kept.
		if (hero.tankExp > 0)
			hero.tankExp = Math.max(hero.tankExp, TankManager.getAllExpByQuaAndLevel(isLead, quality, hero.tankLevel));
	}
});
complete(weighHeroes);

const ZHOU_YU = 80006;
const GUAN_YU = 80011;
const ZHOU_CANG = 80036;
const CAO_CAO = 80001;
const KEEPER_OF_THE_BLADE = 800112;

/** A legendary rank, a star, a cultivation to keep or drop, a vice hero, and enough to grow on. */
fill((account) => {
	const heroes = [ZHOU_YU, GUAN_YU, ZHOU_CANG, CAO_CAO].map((kind) =>
		account.role.roletank.find(({ tankID }) => tankID === kind),
	);
	const [legend, hero, vice, star] = heroes;
	// All four heroes are needed; without one of them nothing below is done, the grant included.
	if (!legend || !hero || !vice || !star) return;
	star.tankwakeLevel = 10;
	const type = DataManager.getBaseTankInfoById(ZHOU_YU)?.Tanktype ?? "";
	legend.tankwakeLevel = 4;
	// Only the first slot of the next rank is filled, so the rank is begun but not ready.
	legend.tankWakeInfo = `${TankManager.getLegendaryInfo(legend.tankwakeLevel, type)?.equipArr[0]};`;
	hero.cultureInfo = "1800;240;90;75";
	// A result that still waits for an answer. Saving it adds the values by position and gives
	// 1840;246;88;78.
	hero.cultureaddInfo = "40;6;-2;3";
	hero.tankvicestr = `${KEEPER_OF_THE_BLADE},${vice.id};`;
	grant(account, [BREAK_STONE, AWAKE_PILL, CULTIVATION_PILL, DESTINY_STONE].map((id) => items(id, 200)).join(""));
	weighHeroes(account);
});

// ---- levels

grow(MSG_ID_TANK_LEVELUP, (account, hero, { upnum = 0 }) => {
	// A hero can't pass his player's level: at player level 61, a hero of level 60 may rise by 1,
	// but asking for 2 is refused.
	const { level: most, coin } = account.role.roleinfo;
	// A missing count becomes 0 and is refused here, as is a negative one, which would take levels
	// away.
	if (upnum < 1 || !mayTake(account, hero, "levelUp")) return ERROR;
	if (hero.tankLevel + upnum > most) return MSG_RESULT_TANK.FULLLEVEL;
	// `start` is the experience already paid for. Where none is recorded it is the table's total
	// for the present level, so that the new record is a full total and not just the latest
	// payment.
	const { start, paid } = ask(account, hero, (record) => {
		const [isLead, quality, { tankLevel, tankExp }] = [record.isLead(), record.getQuality(), record];
		return {
			start: tankExp || TankManager.getAllExpByQuaAndLevel(isLead, quality, tankLevel),
			paid: TankManager.getLevelUpInfoByExp(isLead, quality, tankLevel, tankExp, coin, upnum),
		};
	});
	// All or nothing: if the coins reach for 3 of 5 levels, none is bought.
	if (paid.levelNum < upnum || !spend(account, coins(paid.needExp))) return MSG_RESULT_TANK.GOLDNOTENOUGH;
	hero.tankLevel += upnum;
	hero.tankExp = start + paid.needExp;
	did(account, "heroLevelUp", upnum);
	return {};
});

// ---- break-through

const LACKS: Record<BreakHindrance["lack"], number> = {
	step: MSG_RESULT_TANK.FULLBREAK,
	level: MSG_RESULT_TANK.LACKLEVEL,
	copies: MSG_RESULT_TANK.LACKTANK,
	coin: MSG_RESULT_TANK.GOLDNOTENOUGH,
	stone: MSG_RESULT_TANK.MATERIALNOTENOUGH,
};

grow(MSG_ID_TANK_BREAK, (account, hero) => {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TANKBREAK)) return MSG_RESULT_TANK.LACKLEVEL;
	if (!mayTake(account, hero, "break")) return ERROR;
	const { hindrance, step } = ask(account, hero, (record) => ({
		hindrance: hindranceOf(record),
		step: nextBreak(record),
	}));
	// Checked before the price is put together, because there may be no further step to pay for.
	if (hindrance) return LACKS[hindrance.lack];
	const stones = (step.breakStone ?? []).map(({ id, num = 0 }) => items(id, num)).join("");
	// Paid before the copies are eaten, so that a failed payment costs no heroes.
	if (!spend(account, stones + coins(step.costGold))) return MSG_RESULT_TANK.MATERIALNOTENOUGH;
	eatCopies(account, hero, step.tankMaterial);
	hero.tankBreakthrough++;
	// Has to follow the increase, since it reads the lead's new break-through. For any other hero
	// it changes nothing.
	raiseLead(account);
	did(account, "breakThrough");
	return {};
});

// ---- cultivation

/** By the way of cultivating: how bad one time can turn out. */
const WORST: Readonly<Record<number, number>> = { 1: -2, 2: -1, 3: 0 };
/**
 * Other counts are refused, and so is the 0 of a missing one. The sum of rolls below relies on
 * this: `reduce` without a start value throws on an empty list.
 */
const TIMES = [1, 5, 10];

grow(MSG_ID_TANK_CULTIVATE, (account, hero, { state = 0, time = 0 }) => {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TANKCULTIVATE) || !mayTake(account, hero, "cultivate")) return ERROR;
	const way = CULTIVATE_PRICES[state];
	const { vipLevel, coin, ingot } = account.role.roleinfo;
	// Without an entry for the VIP level the limit is 0, which rules out every count.
	const limit = VIPLimitManager.getVIPLimitValue(vipLevel, VIPLIMIT_TYPE.CULTURE_TIMES) ?? 0;
	if (!way || !TIMES.includes(time) || time > limit) return ERROR;
	const caps = ask(account, hero, () => TankManager.getCultivateInfoByTankId(hero.id));
	const own = readCultivation(hero.cultureInfo);
	// One attribute below its cap is enough to go on; those already full then gain nothing.
	if (CULTIVATED.every(([attribute]) => own[attribute] >= caps[attribute])) return MSG_RESULT_TANK.FULLBREAK;
	// Coins and ingots are checked ahead of the payment to give each its own answer. What `spend`
	// can still miss is the pills.
	if (coin < way.coin * time) return MSG_RESULT_TANK.GOLDNOTENOUGH;
	if (ingot < way.ingot * time) return MSG_RESULT_TANK.DIAMONDNOTENOUGH;
	// The price of one time, repeated. Mode 2 takes 4 pills and 3000 coins, so 5 times come to 20
	// pills and 15,000 coins.
	const price = (items(CULTIVATION_PILL, way.pills) + coins(way.coin)).repeat(time);
	if (!spend(account, price + ingots(way.ingot * time))) return MSG_RESULT_TANK.MATERIALNOTENOUGH;
	// A rebirth gives no ingots back: they would count as spent again and again.
	noteCultivation(account, hero, price);
	const changes = CULTIVATED.map(([attribute, step]) => {
		const change = Array.from({ length: time }, () => roll(WORST[state] ?? 0, BEST_GAIN) * step).reduce(
			(a, b) => a + b,
		);
		// Keeps the result between 0 and the cap. With 90 of 100, a change of 14 becomes 10; with
		// 5 left, a change of -8 becomes -5. The inner `Math.max` gives a value already above its
		// cap no room, rather than forcing it down.
		return Math.min(Math.max(change, -own[attribute]), Math.max(0, caps[attribute] - own[attribute]));
	});
	// Replaces an earlier result that wasn't saved. The hero's own values stay as they are until
	// the player saves.
	hero.cultureaddInfo = changes.join(";");
	did(account, "cultivate", time);
	return { cultureInfo: hero.cultureInfo, cultureInfoadd: hero.cultureaddInfo };
});

grow(MSG_ID_TANK_SAVECULTIVATE, (_account, hero) => {
	if (!hero.cultureaddInfo) return ERROR;
	const [own, change] = [readCultivation(hero.cultureInfo), readCultivation(hero.cultureaddInfo)];
	// No limits are applied here, as the change was already fitted to these values when it was
	// rolled.
	hero.cultureInfo = CULTIVATED.map(([attribute]) => own[attribute] + change[attribute]).join(";");
	// Emptied so that the same result can't be added twice.
	hero.cultureaddInfo = "";
	return { cultureInfo: hero.cultureInfo };
});

// ---- destiny

/** Half of those who try with a bar that is nearly full rise early; with a short bar hardly anybody does. */
const isLucky = (filled: number): boolean => Math.random() < filled ** 3 / 2;

/** Tries up to `most` times, until the hero rises or the stones end. */
function tryDestiny(account: Account, hero: Hero, most: number): Answer<"2029"> {
	if (!isOpenTo(account, LEVELLIMIT_TYPE.TANKDESTINY) || !mayTake(account, hero, "destiny")) return ERROR;
	const { maxExp, costNum, minAddExp, maxAddExp } = TankManager.getDestinyInfo(hero.tankReformLevel);
	if (hero.tankReformLevel >= TANKDESTINY_MAXLEVEL) return MSG_RESULT_TANK.MAXDESTINYLEVEL;
	let tries = 0;
	let hasRisen = false;
	// `spend` stands last on purpose: once the hero has risen or the tries are used up, no more
	// stones are taken.
	while (!hasRisen && tries < most && spend(account, items(DESTINY_STONE, costNum))) {
		noteDestinyStones(account, hero, costNum);
		tries++;
		hero.tankReformInfo += roll(minAddExp, maxAddExp);
		// A full bar is certain to rise. Below that luck decides: a bar half full has 0.5 ** 3 /
		// 2, about 6%, and one at 90% about 36%.
		hasRisen = hero.tankReformInfo >= maxExp || isLucky(hero.tankReformInfo / maxExp);
	}
	// Both callers allow at least one try, so none means that the first payment failed.
	if (tries === 0) return MSG_RESULT_TANK.DESTINYSTONENOTENOUGH;
	did(account, "destiny", tries);
	// Taken before the bar is emptied. If the bar holds 104 of 100, 104 is reported and the new
	// level starts from 0; the surplus isn't carried over.
	const addExp = hasRisen ? hero.tankReformInfo : 0;
	if (hasRisen) {
		hero.tankReformLevel++;
		hero.tankReformInfo = 0;
	}
	const { tankReformLevel, tankReformInfo } = hero;
	return { tankreformlevel: tankReformLevel, tankreforminfo: tankReformInfo, costNum: tries * costNum, addExp };
}

grow(MSG_ID_TANK_DESTINY, (account, hero) => tryDestiny(account, hero, 1));
// No limit on tries, so one request can use up all the stones if the hero doesn't rise.
grow(MSG_ID_TANK_AUTO_DESTINY, (account, hero) => tryDestiny(account, hero, Number.POSITIVE_INFINITY));
