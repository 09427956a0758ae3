/** The reports have what the local server never sends, too: a bye, and a duel without a result. */
import type { response6941, response6942, WarBattle } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { DUEL_RESULT } from "#model/guild-war/kinds";
import type { ResultMode } from "./args";
import { TopArmyGroupFightReportDetail } from "./top-army-group-fight-report-detail";

/**
 * Side A is the player's own guild, or an empty name with emblem 1 when he has none.
 */
export function someDays(): response6941 {
	const { guidName: guidNameA = "", imageId: guidIconA = 1 } = DataManager.roleBaseInfo.guid ?? {};
	const against = (guidNameB: string, guidIconB: number, isWon: boolean): WarBattle => ({
		guidNameA,
		guidIconA,
		guidNameB,
		guidIconB,
		winnerName: isWon ? guidNameA : guidNameB,
		scoreA: isWon ? 30 : 5,
		scoreB: isWon ? 5 : 30,
	});
	// The last battle has no rival's name, which the report window reads as a bye.
	const oneGuildBattleList = [against("Plum Society", 3, true), against("Tiger Guard", 1, false), against("", 1, true)];
	// The second day is without sign-up, so the report makes a single line without a battle of it.
	const oneDayNewspaperList = [
		{ isSignUp: true, diJiVavu: 2, oneGuildBattleList },
		{ isSignUp: false, diJiVavu: 1, oneGuildBattleList: [] },
	];
	// Taken from the list, because the report shows no more days than this count.
	return { daysCount: oneDayNewspaperList.length, oneDayNewspaperList };
}

/**
 * Neighbours in `names` meet, so five names give four duels: first against second, second against
 * third, and so on. The results run 1, 2, 0, 1.
 */
export function someDuels(): response6942 {
	const names = [DataManager.roleBaseInfo.rolename, "Zhuge Kongming", "Liu Xuande", "Yuan Benchu", "Ma Su"];
	const newspaperList = names.slice(1).map((memberNameB, at) => ({
		memberNameA: names[at] ?? "",
		memberNameB,
		qualityA: 4 - at,
		qualityB: 2 + at,
		result: (at + 1) % 3,
	}));
	return { guidNameA: "Peach Garden", guidNameB: "Tiger Guard", all: { newspaperList } };
}

/**
 * Sets the two statics that a real replay sets, then gives the mode as the window's only argument.
 */
export function afterWonDuel(): [mode: ResultMode] {
	TopArmyGroupFightReportDetail.playerName = DataManager.roleBaseInfo.rolename;
	TopArmyGroupFightReportDetail.playResult = DUEL_RESULT.A_WON;
	return ["duel"];
}
