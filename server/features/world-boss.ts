/** A player's day against the world boss: his fights, buffs and damage, and its ranking. */
import { ATTRI_TYPE } from "#cfg/attributes";
import { ITEM_TYPE } from "#cfg/item-type";
import { int } from "#cfg/table";
import { FULL_ANGER } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { OWN_WORDS } from "#model/rewards/waiting-rewards";
import { sumAttributes } from "#model/tables/attribute-maps";
import type { AttributeMap } from "#model/tables/table-lookups";
import { BossBattleManager, BUFF_PRICE } from "#model/world-boss/boss-battle-manager";
import { MSG_ID_BOSS_BUFF, MSG_RESULT_BOSS } from "#msg/world-boss";
import { type Account, beforeRecord, complete, everyDay, fill } from "../accounts";
import { draw, luck, seeded } from "../chance";
import { clock, dayOf, eveningOf, HOUR, MINUTE, startOfDay } from "../clock";
import { did, didYesterday } from "../deeds";
import { fight } from "../fights/fight";
import { type Team, teamOf, teamOfRecruits, withBonus, withWorth, worthOfTeam } from "../fights/teams";
import { grant, payIngots } from "../goods";
import { addGreatFoe } from "../great-foes";
import { type Answer, handle, REFUSED } from "../handlers";
import { madeUp, type Person, placeLastNight, type Ranked, ranking } from "../people";
import { leftUndone } from "../undone";
import { isOpenTo } from "../unlocks";
import { sendDaily, sendReward } from "./rewards";
import { type Boss, bossNow, fullHp, timeLeftOf, timeToNext } from "./world-boss-life";

/**
 * What one player did to the boss in one day: the day's number, the sum of his damage and his best
 * single fight.
 */
interface Tally {
	day: number;
	total: number;
	best: number;
}

declare module "../accounts" {
	interface Account {
		worldBoss: {
			/** Of his latest day, and of the one before, by which others may still be ranked. */
			today: Tally;
			/**
			 * Needed because the daily turn replaces `today` one account at a time: another
			 * player's ranking for the old day still finds this damage.
			 */
			before?: Tally;
			restsUntil: number;
			/** They hold against the boss of this level. */
			buffs: { level: number; ids: number[] };
		};
	}
}

const FIGHTS = 10;
const REST = MINUTE;
const ROUNDS = 5;
/**
 * A fight pays the least sum plus a coin for every 15 damage: 150,000 damage brings 5,000 + 10,000
 * = 15,000. The most is reached at 825,000.
 */
const COINS = { least: 5000, most: 60_000, damageForOne: 15 };
const MIDDLE_SITE = 2;
const BUFFS_DRAWN = 3;
/** By the rows of `bossbuff_effect`, whose words tell the same. */
const BUFFS: Record<number, AttributeMap> = {
	1: { [ATTRI_TYPE.ATTACK_INCREACE]: 20 },
	2: { [ATTRI_TYPE.INJURE_INCREACE]: 15 },
	3: { [ATTRI_TYPE.CRITICAL_RATE_INCREACE]: 20 },
	4: { [ATTRI_TYPE.INITIAL_ANGER_ADD]: FULL_ANGER / 2 },
	5: { [ATTRI_TYPE.INJURE_DECREACE]: 25 },
	6: { [ATTRI_TYPE.HP_INCREACE]: 30 },
};
/** From the strongest down to level 40. */
const RIVALS = { count: 35, who: (n: number): Person => madeUp(n * n) };
/** A made-up player's damage of a whole day, by his fight value. */
const RIVAL_DAMAGE = 60;
const LISTED = 20;

const newTally = (): Tally => ({ day: dayOf(clock.now()), total: 0, best: 0 });

// Buff level 0 fits no boss, since their levels start at 1.
complete((account) => {
	account.worldBoss ??= { today: newTally(), restsUntil: 0, buffs: { level: 0, ids: [] } };
});
fill(({ worldBoss }) => {
	Object.assign(worldBoss.today, { total: 4_284_000, best: 2_362_000 });
});

const isOpen = (account: Account): boolean => isOpenTo(account, LEVELLIMIT_TYPE.BOSSBATTLE);
/**
 * Counts the deeds that `challenge` records, so the fights come back with the day's deeds and need
 * no reset here.
 */
const fightsLeft = ({ deeds }: Account): number => FIGHTS - (deeds.today.worldBoss ?? 0);
/**
 * Buffs are not cleared when the boss changes: ids kept for another level simply don't count.
 */
const buffsOf = ({ worldBoss: { buffs } }: Account, { level }: Boss): number[] =>
	buffs.level === level ? buffs.ids : [];

// Tells the client by 1 or 0 whether a fight is to be had. Asking for the boss also lets his
// missed time pass.
beforeRecord((account) => {
	account.role.roleinfo.isbossopen = Number(isOpen(account) && fightsLeft(account) > 0 && timeLeftOf(bossNow()) > 0);
});
leftUndone(LEVELLIMIT_TYPE.BOSSBATTLE, (account) => ({ count: FIGHTS - didYesterday(account, "worldBoss") }));

// ---- ranks

function rankingOf(day: number): Ranked[] {
	const start = startOfDay(day);
	// The made-up damage grows by whole hours, rounded up, until the evening. Were the evening 20
	// hours after the start, four and a half hours would count as 5 and give 0.25. A past day
	// gives 1.
	const share = Math.min(1, (Math.ceil((clock.now() - start) / HOUR) * HOUR) / (eveningOf(day) - start));
	const damageOf = ({ account, uid, fight }: Person): number => {
		// The seed holds the person and the day, so a score doesn't jump between two looks. A
		// fight value of 10,000 at half the share with a draw of 0.5 gives 10,000 * 60 * 0.5 * 0.9
		// = 270,000.
		if (!account) return Math.round(fight * RIVAL_DAMAGE * share * (0.6 + 0.6 * seeded(`${uid} ${day}`)()));
		// An account that is only just being made has no such record yet.
		return [account.worldBoss?.today, account.worldBoss?.before].find((tally) => tally?.day === day)?.total ?? 0;
	};
	return ranking(damageOf, 1, undefined, RIVALS);
}

/**
 * Place 0 means unplaced. Without damage the ranking isn't even made.
 */
function placeOf({ uid, worldBoss: { today } }: Account): number {
	return today.total > 0 ? (rankingOf(today.day).find((one) => one.uid === uid)?.rank ?? 0) : 0;
}

// Settles the tally of the player's latest day, which may lie further back than yesterday. It has
// to be read and ranked before the last line puts a fresh one in its place.
everyDay((account) => {
	const { day, total } = account.worldBoss.today;
	const rank = total > 0 ? placeLastNight(account, `world boss ${day}`, () => rankingOf(day)) : 0;
	// Both ends of a band count. The table's values go through `int` before they are compared.
	const band = DataManager.getBaseBossBattleRankInfoById
		.all()
		.find(({ up, down }) => int(up) <= rank && rank <= int(down));
	if (band) sendDaily(account, int(band.rewardid), rank);
	// The object is built before anything is assigned, so `before` takes the old tally and not the
	// new one.
	Object.assign(account.worldBoss, { before: account.worldBoss.today, today: newTally() });
});

/**
 * The list is that of the day in the player's own tally and is cut to twenty, while his own place
 * is looked up in the full ranking.
 */
function ranks(account: Account): Answer<"1505"> {
	const { day, total } = account.worldBoss.today;
	const best = rankingOf(day).slice(0, LISTED);
	return {
		damagerank: best.map(({ name, score }) => ({ rolename: name, totaldamage: score })),
		damageranking: placeOf(account),
		totaldamage: total,
	};
}

// ---- the boss

function restOf({ worldBoss }: Account): number {
	worldBoss.restsUntil = clock.soonest(worldBoss.restsUntil, REST);
	// 0 means that he may fight again at once.
	return Math.max(0, worldBoss.restsUntil - clock.now());
}

/**
 * Gives one of two answers: with the boss there, his life, the buffs and the fights left;
 * otherwise his killer and the time to the next one. The killer is empty when the boss left
 * unbeaten.
 */
function info(account: Account): Answer<"1501"> {
	if (!isOpen(account)) return MSG_RESULT_BOSS.LEVELLIMIT;
	const boss = bossNow();
	const { today } = account.worldBoss;
	const standing = { totaldamage: today.total, maxdamage: today.best, rank: placeOf(account), bosslevel: boss.level };
	const lefetime = timeLeftOf(boss);
	if (lefetime === 0) return { ...standing, killername: boss.killer, nextbosstime: timeToNext() };
	const buffs = buffsOf(account, boss);
	const bossinfo = {
		buffstr: buffs.join(";"),
		refreshbuff: Number(buffs.length > 0),
		nowhp: boss.hp,
		totalhp: fullHp(boss.level),
		battlecount: fightsLeft(account),
		battlecd: restOf(account),
		lefetime,
	};
	return { ...standing, bossinfo };
}

/** His life is the same for all; otherwise he is a match for one of the challenger's heroes, so that everybody hurts him. */
function facing(own: Team, { level, hp }: Boss, name: string, kind: number): Team {
	// A single recruit of level 1 is only the mould: his worth is set next to that of an average
	// own hero. A team of six worth 60,000 meets a boss worth 10,000.
	const bare = teamOfRecruits(name, [{ kind, name, level: 1, site: MIDDLE_SITE }]);
	// The life must be put in after the scaling, which would otherwise set it by the challenger's
	// worth. The attribute is the full life, and `hp` is what earlier blows have left of it.
	const fighters = withWorth(bare, worthOfTeam(own) / own.fighters.length).fighters.map((fighter) => ({
		...fighter,
		attributes: { ...fighter.attributes, [ATTRI_TYPE.HP]: fullHp(level) },
		hp,
	}));
	return { name, fighters };
}

/**
 * The refusals that have a message of their own come first; a missing table row, a boss who has
 * left and a rest that isn't over share the plain one. Nothing is changed for the player's fights
 * or damage until the fight is done.
 */
function challenge(account: Account): Answer<"1502"> {
	const boss = bossNow();
	const row = BossBattleManager.getBossInfoByLevel(boss.level);
	const { worldBoss } = account;
	if (!isOpen(account)) return MSG_RESULT_BOSS.LEVELLIMIT;
	if (boss.hp === 0) return MSG_RESULT_BOSS.HAVEKILLED;
	if (fightsLeft(account) <= 0) return MSG_RESULT_BOSS.LENGTHTIMES;
	if (!row || timeLeftOf(boss) === 0 || restOf(account) > 0) return REFUSED;

	const own = teamOf(account);
	// The bonus goes to the challenger's team alone. An id without an entry in BUFFS adds nothing.
	const bonus = sumAttributes(...buffsOf(account, boss).map((id) => BUFFS[id] ?? {}));
	const terms = { rounds: ROUNDS, seed: luck.roll() };
	const { report, blue } = fight(withBonus(own, bonus), facing(own, boss, row.name, int(row.image)), terms);
	// Damage is held between 0 and the life that was left, so the last blow can't count for more
	// than it took and the shared life can't fall below 0.
	const damage = Math.min(boss.hp, Math.max(0, blue.damage));
	const rewardcoin = Math.min(COINS.most, COINS.least + Math.floor(damage / COINS.damageForOne));
	// The boss is one shared object, so this takes the life from him for all players.
	boss.hp -= damage;
	worldBoss.today.total += damage;
	worldBoss.today.best = Math.max(worldBoss.today.best, damage);
	worldBoss.restsUntil = clock.now() + REST;
	did(account, "worldBoss");
	grant(account, `${ITEM_TYPE.COIN},0,${rewardcoin};`);
	if (boss.hp === 0) {
		// Naming the killer here is enough: `wearDown` isn't called for a fallen boss, so no
		// made-up player replaces the name before the next level.
		boss.killer = account.role.roleinfo.rolename;
		const des = `You struck down ${row.name}, the world boss of level ${boss.level}.`;
		sendReward(account, { type: OWN_WORDS, title: "The last blow", des, info: row.reward });
	}
	return { BattleOrder: report, damage, rewardcoin, iskill: Number(boss.hp === 0) };
}

// Requests without a battle type are the ones meant for this foe.
addGreatFoe({ info, ranks, isMeant: ({ battletype }) => battletype === undefined, fight: challenge });

handle(MSG_ID_BOSS_BUFF, (account) => {
	const boss = bossNow();
	const isOffered = isOpen(account) && timeLeftOf(boss) > 0 && fightsLeft(account) > 0;
	// A player can buy only one set for each boss level, so he can't pay again for a better draw.
	if (!isOffered || buffsOf(account, boss).length > 0) return REFUSED;
	if (!payIngots(account, BUFF_PRICE)) return MSG_RESULT_BOSS.DIAMONDNOTENOUGH;
	const ids = draw(BossBattleManager.getBossBuffList(), BUFFS_DRAWN, luck.roll).map(({ id }) => int(id));
	// Kept with the level and not with the day: a boss who leaves unbeaten comes back at the same
	// level, and the buffs still hold against him.
	account.worldBoss.buffs = { level: boss.level, ids };
	return { buffstr: ids.join(";") };
});
