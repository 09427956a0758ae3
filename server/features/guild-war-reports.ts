/** The guild war once it is fought: today's rounds, the last days, and every duel of them. */
import type { WarBattle } from "#cfg/messages.gen";
import { DUEL_RESULT, ROUND_RESULT } from "#model/guild-war/kinds";
import {
	MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO,
	MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO_DETAIL,
	MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO_SIMPLE,
	MSG_ID_GET_ARMYGROUP_FIGHT_GET_ONE_FIGHT,
} from "#msg/guild-war";
import { FILLED } from "../accounts";
import { DAY, hourOf } from "../clock";
import { REFUSED } from "../handlers";
import type { Guild } from "./guild-record";
import { type Battle, type Campaign, replay } from "./guild-war-battle";
import { CLOSING_HOUR, DAYS_KEPT, POINTS, warOf } from "./guild-war-days";
import { handleInGuild } from "./guilds";

// Rounds count from 1: round 1 reads battles[0]. Without a round the index is -1, which finds
// nothing and is refused, as is a round past the last battle.
handleInGuild(MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO, ({ uid }, guild, { round = 0 }) => {
	const { war, today } = warOf(guild);
	// The filled account has a battle to show at any hour.
	const day = uid === FILLED ? war.days.find(({ campaign }) => campaign?.battles.length) : today;
	const battle = day?.campaign?.battles[round - 1];
	if (!battle) return REFUSED;
	const [ours, theirs] = battle.members;
	return {
		guildNameA: guild.name,
		guildImageA: guild.emblem,
		guildNameB: battle.rivalName,
		guildImageB: battle.rivalEmblem,
		newsPaperResult: battle.won ? ROUND_RESULT.A_WON : ROUND_RESULT.B_WON,
		wave: battle.duels.at(-1)?.wave ?? 0,
		reportMemberAList: ours,
		reportMemberBList: theirs,
		battleRecordList: battle.duels.map(({ wave, own, rival, left, rounds }) => ({
			wave,
			memberUidA: ours[own]?.playerUUid ?? "",
			memberUidB: theirs[rival]?.playerUUid ?? "",
			overHpA: left[0],
			overHpB: left[1],
			round: rounds,
		})),
	};
});

/**
 * The guild that asks is side A, whoever won. The loser scores too: a won battle shows 30 against
 * 5, a lost one 5 against 30.
 */
const summaryOf = ({ name, emblem }: Guild, { id, rivalName, rivalEmblem, won }: Battle): WarBattle => ({
	guidNameA: name,
	guidIconA: emblem,
	guidNameB: rivalName,
	guidIconB: rivalEmblem,
	battleUid: id,
	winnerName: won ? name : rivalName,
	scoreA: won ? POINTS.won : POINTS.lost,
	scoreB: won ? POINTS.lost : POINTS.won,
});

handleInGuild(MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO_SIMPLE, (_account, guild) => {
	const { war, today } = warOf(guild);
	// Steps back through seven closes, newest first. Those before the war began fall out, and
	// today's stays only once it has a campaign: at noon on the guild's third day two are left.
	const oneDayNewspaperList = Array.from({ length: DAYS_KEPT }, (_, back) =>
		hourOf(today.closesAt, CLOSING_HOUR, -back),
	)
		.filter((close) => close >= war.began && (close < today.closesAt || today.campaign))
		.map((close) => {
			// A close without a day in war.days still gets its entry, with isSignUp false. The
			// day's number below is rounded because a clock change makes a day of 23 or 25 hours:
			// 47 hours are 1.96 days, rounded to 2, so it is day 3.
			const battles = war.days.find(({ closesAt }) => closesAt === close)?.campaign?.battles ?? [];
			return {
				isSignUp: battles.length > 0,
				diJiVavu: Math.round((close - war.began) / DAY) + 1,
				oneGuildBattleList: battles.map((battle) => summaryOf(guild, battle)),
			};
		});
	return { daysCount: oneDayNewspaperList.length, oneDayNewspaperList };
});

/**
 * Searches the kept days alone, so a battle that has dropped out with its day gives null, and its
 * report is refused.
 */
function battleOf(guild: Guild, battleUid = ""): { campaign: Campaign; battle: Battle } | null {
	for (const { campaign } of warOf(guild).war.days) {
		const battle = campaign?.battles.find(({ id }) => id === battleUid);
		if (campaign && battle) return { campaign, battle };
	}
	return null;
}

handleInGuild(MSG_ID_GET_ARMYGROUP_FIGHT_BATTLE_INFO_DETAIL, (_account, guild, { battleUid }) => {
	const { battle } = battleOf(guild, battleUid) ?? {};
	if (!battle) return REFUSED;
	const [ours, theirs] = battle.members;
	// A wins with any strength left, otherwise B does. roundCount is the duel's number from 1,
	// which the request for a single fight turns back into an index.
	const newspaperList = battle.duels.map(({ own, rival, left }, at) => ({
		memberNameA: ours[own]?.playerName ?? "",
		memberNameB: theirs[rival]?.playerName ?? "",
		qualityA: ours[own]?.quality ?? 0,
		qualityB: theirs[rival]?.quality ?? 0,
		result: left[0] > 0 ? DUEL_RESULT.A_WON : DUEL_RESULT.B_WON,
		roundCount: at + 1,
	}));
	return { guidNameA: guild.name, guidNameB: battle.rivalName, all: { newspaperList } };
});

handleInGuild(MSG_ID_GET_ARMYGROUP_FIGHT_GET_ONE_FIGHT, (_account, guild, { battleUid, roundCount = 0 }) => {
	const found = battleOf(guild, battleUid);
	// An unknown id gives null and skips the replay; a replay without an outcome ends in the same
	// refusal.
	const outcome = found && replay(found.campaign, found.battle, roundCount - 1);
	return outcome ? { BattleReport: outcome.report } : REFUSED;
});
