/** What a member does in the raid: fights, boxes, the rewards of passed chapters, bought attempts. */
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { RECEIVE } from "#model/guild-raid/record";
import {
	boxRewardTypeOf,
	CAMPS,
	type Camp,
	MSG_RESULT_RAID as CODE,
	campOf,
	contentOf,
	isRaidTime,
	nextClose,
} from "#model/guild-raid/rules";
import { PropsManager } from "#model/mall/props-manager";
import { VIPLIMIT_TYPE } from "#model/vip-limit-manager";
import {
	MSG_ID_ARMYGROUP_BUYBATTLENUM,
	MSG_ID_ARMYGROUP_ENTERRAID,
	MSG_ID_ARMYGROUP_GETCHAPTERBOX,
	MSG_ID_ARMYGROUP_RAIDBATTLE,
	MSG_ID_ARMYGROUP_RECEIVEBOX,
	MSG_ID_ARMYGROUP_RECEIVECHAPTER,
	MSG_ID_ARMYGROUP_ROLEDAMAGERANK,
} from "#msg/guild-raid";
import { type Account, complete, everyDay } from "../accounts";
import { clock, dayOf, startOfDay } from "../clock";
import { did, didYesterday } from "../deeds";
import { fight } from "../fights/fight";
import { teamOf } from "../fights/teams";
import { livesAfter } from "../fights/wounds";
import { goodsOf, grant, payIngots, rewardString } from "../goods";
import { REFUSED } from "../handlers";
import { regrow } from "../regrowth";
import { leftUndone, type Undone } from "../undone";
import {
	amountsOf,
	chapterOf,
	chaptersPassed,
	defendersOf,
	lifeLeft,
	raidOf,
	strike,
	wholeLife,
} from "./guild-raid-day";
import { matesOf, memberOf, nameOf } from "./guild-record";
import { contribute, guildOf, handleInGuild, inGuildRecords } from "./guilds";

/**
 * TypeScript merges this field into the shared `Account`, and `complete` below sees to it that
 * each account has one.
 */
declare module "../accounts" {
	interface Account {
		/** It goes with the player, so that a change of guilds pays nothing twice. */
		raid: {
			/** The chapters whose rewards he has. */
			claimed: number[];
			/** For each camp, the close of the last day on which he opened one of its boxes. */
			opened: Partial<Record<Camp, number>>;
			/**
			 * Worked out once for `day`, the number of the day on which it was asked for.
			 */
			undone?: Undone & { day: number };
		};
	}
}

/**
 * A fight may end with defenders still standing. Their wounds stay, and the next fighter meets
 * them as they were left.
 */
const ROUNDS = 6;
/** So many attempts come back in a day. */
const DAILY_ATTEMPTS = 12;

// `??=` fills in only what is absent, so claims and opened boxes already recorded survive.
complete((account) => {
	account.raid ??= { claimed: [], opened: {} };
});
// Limit and price of a purchase both follow from this count, so both start afresh each day.
// Attempts already bought stay.
everyDay(({ role }) => {
	role.rolevipinfo.BuyCorpDupCount = 0;
});

/**
 * The stored close is compared with the coming one, so yesterday's entry stops counting by itself
 * and nothing has to be cleared.
 */
const hasOpened = ({ raid }: Account, camp: Camp): boolean => raid.opened[camp] === nextClose(clock.now());
/**
 * Reads only the first entry of a reward string. A string without goods counts as 0.
 */
const countIn = (reward: string): number => goodsOf(reward)[0]?.count ?? 0;
const rewardOf = (chapterId: number): string => DataManager.getBaseChapterRewardById(chapterId)?.reward ?? "";

// `raidOf` first brings the raid up to now, so camps felled by mates show too. The two strings
// differ in form: `guidBox` has a 0 or 1 for each camp, joined by commas, while `boxReward` names
// only the camps where this player has opened a box, as "1;3;" for camps 1 and 3.
inGuildRecords(({ guid, roleGuid }, guild, account) => {
	const { camps } = raidOf(guild);
	guid.guidBox = CAMPS.map((camp) => (camps[camp].fall ? 1 : 0)).join();
	roleGuid.boxReward = CAMPS.map((camp) => (hasOpened(account, camp) ? `${camp};` : "")).join("");
});

// `raidOf` has to run before the chapter is read, because closing yesterday's raid may move the
// guild to the next one.
handleInGuild(MSG_ID_ARMYGROUP_ENTERRAID, (account, guild) => {
	const raid = raidOf(guild);
	const duplicateList = CAMPS.map((camp) => ({
		duplicateType: camp,
		tempCurHp: lifeLeft(raid, camp),
		tempAllHp: wholeLife(guild, camp),
	}));
	const killEnemyList = CAMPS.flatMap((camp) => {
		const { fall } = raid.camps[camp];
		return fall ? { duplicatType: camp, roleName: fall.by } : [];
	});
	// Chapters count from 1 without gaps. A guild at chapter 5 lists 1 to 4, and 5 as well once
	// `passed` names it, which is how the last chapter gets its reward.
	return {
		chapterId: guild.chapterId,
		chapterList: Array.from({ length: chaptersPassed(guild) }, (_, at) => ({
			passChapterId: at + 1,
			Reward: rewardOf(at + 1),
			receive: account.raid.claimed.includes(at + 1) ? RECEIVE.CLAIMED : RECEIVE.WAITING,
		})),
		duplicateList,
		allHp: duplicateList.reduce((sum, { tempAllHp }) => sum + tempAllHp, 0),
		curHp: duplicateList.reduce((sum, { tempCurHp }) => sum + tempCurHp, 0),
		killEnemyStrLength: killEnemyList.length,
		killEnemyList,
	};
});

handleInGuild(MSG_ID_ARMYGROUP_RAIDBATTLE, (account, guild, { duplicateType }) => {
	// The order matters: `raidOf` may change the guild's chapter, and `chapterOf` must then find
	// the new one. The refusals below all come before an attempt is spent.
	const [raid, camp, chapter] = [raidOf(guild), campOf(duplicateType), chapterOf(guild)];
	if (!camp) return REFUSED;
	if (!isRaidTime(clock.now())) return CODE.CLOSED;
	if (raid.camps[camp].fall) return CODE.CAMP_FALLEN;
	// Attempts that have come back since the last look must be counted before the check.
	regrow(account);
	if (account.role.roleinfo.guiddare <= 0) return CODE.NO_ATTEMPTS;
	account.role.roleinfo.guiddare--;
	// From a full stock, the wait for the next one begins now.
	regrow(account);

	// The defenders are the blue side. Only those still standing fight, so `livesAfter` fits the
	// outcome back into the camp's full list, and `strike` takes the damage from the difference.
	const { report, blue } = fight(teamOf(account), defendersOf(guild, raid, camp), { rounds: ROUNDS });
	const allHurt = strike(guild, raid, camp, account.uid, livesAfter(raid.camps[camp].hp, blue), clock.now());

	// The basic part is paid whatever the damage. The extra grows with it: if `etbtion` gives 40,
	// half of `elemhurt` earns 20, and more than `elemhurt` still 40.
	const Contribution = countIn(chapter.cbtion);
	// `elemhurt`: the damage that earns all of the extra.
	const exContribution = Math.round(countIn(chapter.etbtion) * Math.min(1, allHurt / int(chapter.elemhurt)));
	// A camp that had already fallen was turned away above, so a fall found here is this player's
	// doing.
	const killContirbution = raid.camps[camp].fall ? countIn(chapter.killcbtion) : 0;
	contribute(account, guild, Contribution + exContribution + killContirbution);
	// `unusedYesterday` subtracts these fights on the following day.
	did(account, "raidFight");
	const life = { curHp: lifeLeft(raid, camp), allHp: wholeLife(guild, camp) };
	return {
		BattleReport: report,
		allHurt,
		Contribution,
		exContribution,
		killContirbution,
		duplicateType: camp,
		...life,
	};
});

// Only present members who have fought in this raid appear. `maxHurt` carries the sum of all their
// damage, not the best single fight.
handleInGuild(MSG_ID_ARMYGROUP_ROLEDAMAGERANK, (_account, guild) => {
	const { scores } = raidOf(guild);
	const roleGuidList = matesOf(guild).flatMap(({ uid, person }) => {
		const { name, quality, vipLevel, sex, fashionEquipId, serverId } = person;
		const score = scores[uid];
		if (!score) return [];
		const who = { Uid: uid, roleName: name, playerQuality: quality, vipLevel, Sex: sex, fashionEquipId, serverId };
		return { ...who, dareCount: score.fights, maxHurt: score.damage };
	});
	return { roleGuidList };
});

handleInGuild(MSG_ID_ARMYGROUP_GETCHAPTERBOX, (_account, guild, { Type }) => {
	const [raid, camp] = [raidOf(guild), campOf(Type)];
	if (!camp) return REFUSED;
	const flag = (one: Camp): number => (raid.camps[one].fall ? 1 : 0);
	// The amounts are drawn from a fixed seed, so each site keeps its amount all day. An unopened
	// box reports 0, which keeps its content hidden.
	const boxList = amountsOf(guild, raid, camp).map((amount, Site) => {
		const opener = raid.camps[camp].openers[Site];
		return opener ? { Site, Num: amount, roleName: nameOf(opener) } : { Site, Num: 0 };
	});
	const boxRewardType = boxRewardTypeOf(guild.chapterId, camp);
	return { weiBoxs: flag(1), shuBoxs: flag(2), wuBoxs: flag(3), QunBox: flag(4), boxRewardType, boxList };
});

handleInGuild(MSG_ID_ARMYGROUP_RECEIVEBOX, (account, guild, { type, Index = 0 }) => {
	const [raid, camp] = [raidOf(guild), campOf(type)];
	// An `Index` outside the camp's boxes gives undefined, which the next line refuses.
	const Num = camp && amountsOf(guild, raid, camp)[Index];
	if (!camp || !Num || !raid.camps[camp].fall) return REFUSED;
	if (hasOpened(account, camp)) return CODE.HAVE_OPENED;
	if (raid.camps[camp].openers[Index]) return CODE.BOX_OPENED;
	const boxRewardType = boxRewardTypeOf(guild.chapterId, camp);
	// Both marks are needed: this one closes the box to the others, the next one closes the camp's
	// other boxes to this player until the raid ends.
	raid.camps[camp].openers[Index] = account.uid;
	account.raid.opened[camp] = raid.closesAt;
	grant(account, rewardString([{ ...contentOf(boxRewardType), count: Num }]));
	return { Site: Index, Num, roleName: nameOf(account.uid), boxRewardType };
});

handleInGuild(MSG_ID_ARMYGROUP_RECEIVECHAPTER, (account, guild, { chapterID = 0 }) => {
	if (chapterID < 1 || chapterID > chaptersPassed(guild)) return REFUSED;
	if (account.raid.claimed.includes(chapterID)) return CODE.HAVE_CLAIMED;
	account.raid.claimed.push(chapterID);
	grant(account, rewardOf(chapterID));
	return {};
});

handleInGuild(MSG_ID_ARMYGROUP_BUYBATTLENUM, (account) => {
	const { roleinfo, rolevipinfo } = account.role;
	// With two bought today, `next` is 3: the limit must allow a third, and the third's price is
	// paid.
	const next = rolevipinfo.BuyCorpDupCount + 1;
	if (next > PropsManager.getPropAllCanBuyNum(roleinfo.vipLevel, VIPLIMIT_TYPE.JUNTUANFB)) return CODE.NO_PURCHASES;
	const price = PropsManager.getPropPrice(VIPLIMIT_TYPE.JUNTUANFB, next);
	if (!payIngots(account, price)) return CODE.NO_INGOTS;
	rolevipinfo.BuyCorpDupCount = next;
	roleinfo.guiddare++;
	return { Guiddare: next };
});

/**
 * Whoever joined today had no raid to miss yesterday. Nine fights yesterday leave 3 of 12; bought
 * attempts may push the fights beyond 12, hence the floor of 0. If chapter 5 was passed at
 * yesterday's close, the result names 5, though the guild now stands at 6.
 */
function unusedYesterday(account: Account, today: number): Undone {
	const guild = guildOf(account.uid);
	const joined = guild && memberOf(guild, account.uid)?.joined;
	if (!joined || joined >= startOfDay(today)) return { count: 0 };
	const { chapterId, passed } = guild;
	return {
		count: Math.max(0, DAILY_ATTEMPTS - didYesterday(account, "raidFight")),
		chapter: passed && dayOf(passed.time) >= today - 1 ? passed.chapterId : chapterId,
	};
}

leftUndone(LEVELLIMIT_TYPE.JUNTUAN, (account) => {
	const day = dayOf(clock.now());
	// Kept for the whole day, so later changes to it last and a change of guilds does not alter
	// the count.
	if (account.raid.undone?.day !== day) account.raid.undone = { ...unusedYesterday(account, day), day };
	return account.raid.undone;
});
