/** The stages of a season, whatever day it is: the records are set by hand, and the pages draw them without asking. */
import type { response5201 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { CONTEST_STATE, FINAL_TYPE, RECEIVE_STATE, REPORT_TYPE } from "#model/hegemony/kinds";
import { sideOf } from "#model/hegemony/rivals";
import {
	MSG_crossServerHegemony_battleInfo,
	MSG_crossServerHegemony_defenseReport,
	MSG_crossServerHegemony_finalsBattleInfo,
	MSG_crossServerHegemony_info,
} from "#msg/hegemony";
import { exhibitScreen } from "#ui/framework/exhibit-screen";
import { CrossServerHegemonyMatchMainLayer as Match } from "./match-main-layer";
import type { HegemonyPage } from "./page";

const { HEATS, FINALS, REWARDS } = CONTEST_STATE;
const { FORMATION, FIGHT, RANKLIST } = Match.PAGELAYER_ID;

const CONTEST: response5201 = {
	...{ state: HEATS, issignup: 1, joinnum: "412", joinfight: "231270", nowfight: "214900", winrate: 62 },
	...{ banquetcount: 1, buffstr: "1,5", preprank: 27, prepscore: 430 },
};
const RIVAL = {
	...{
		enemyserverid: "2",
		enemyname: "Song Qiwei",
		enemyfight: "208400",
		enemylevel: 82,
		enemyquality: 5,
		enemyrank: 41,
	},
	battlesite: "80010,6,82,100;80012,7,82,96;80008,6,81,96;84000,7,82,92;80004,6,82,92;80015,5,80,100",
};

/**
 * Fields given here win over those of CONTEST. The result is a function, so the shared record is
 * written when that is called and not when a sample is declared.
 */
export const contestWith = (fields: response5201) => (): void =>
	MSG_crossServerHegemony_info.recv({ ...CONTEST, ...fields });

/**
 * Writes a report with one fight per round, and the contest's finalrank beside it, as the report
 * pop-up reads both. The empty return is that pop-up's argument list. For the finals the first
 * round is taken as the rank reached: [4, 8, 16, 32, 64] sets finalrank 4.
 */
export function reportsOf(type: number, rounds: readonly number[]): [] {
	const blueteam = sideOf(DataManager.serverId, DataManager.roleBaseInfo.rolename);
	const defenseorder = rounds.map((battletype, at) => {
		// Servers repeat after three fights and names after four, so index 4 has server 3 and the
		// first name again.
		const redteam = sideOf(String(2 + (at % 3)), ["Song Qiwei", "Bai Gulin", "Gao Ruxin", "Pan Bokai"][at % 4] ?? "");
		// Each fight is two hours older than the one before, from 12:00 UTC. Date.UTC carries
		// negative hours into the day before: index 7 gives -2, which is 22:00.
		const battletime = String(Date.UTC(2026, 0, 10, 12 - 2 * at));
		// Every fifth fight, counted from the first, is lost: of nine, those at indexes 0 and 5,
		// which leaves 7 won.
		return { redteam, blueteam, winteam: at % 5 ? blueteam : redteam, battletime, battletype };
	});
	const wincount = defenseorder.filter(({ winteam }) => winteam === blueteam).length;
	contestWith({ finalrank: type === REPORT_TYPE.HEATS ? 0 : (rounds[0] ?? 0) })();
	MSG_crossServerHegemony_defenseReport.recv({ type, battlecount: rounds.length, wincount, defenseorder });
	return [];
}

/**
 * The fields come last, so a battlecount of 0 replaces the 7.
 */
const heats = (fields: object) => (): void => MSG_crossServerHegemony_battleInfo.recv({ battlecount: 7, ...fields });
const finals = (finaltype: number, finalrank: number) => (): void =>
	MSG_crossServerHegemony_finalsBattleInfo.recv({ ...RIVAL, finaltype, finalrank });

const STILLS: Record<string, [page: number, contest: response5201, match?: () => void]> = {
	lineup: [FORMATION, {}],
	lineupSated: [FORMATION, { banquetcount: 0 }],
	lineupFinals: [FORMATION, { state: FINALS }],
	lineupRewards: [FORMATION, { state: REWARDS, buffstr: "" }],
	start: [FIGHT, {}, heats({ isrefresh: 0 })],
	spent: [FIGHT, {}, heats({ isrefresh: 0, battlecount: 0 })],
	masked: [FIGHT, {}, heats({ ...RIVAL, isrefresh: 1, isview: 0 })],
	scouted: [FIGHT, {}, heats({ ...RIVAL, isrefresh: 1, isview: 1 })],
	finals: [FIGHT, { state: FINALS }, finals(FINAL_TYPE.IN, 16)],
	waiting: [FIGHT, { state: FINALS }, finals(FINAL_TYPE.FIGHTING, 16)],
	outside: [FIGHT, { state: FINALS }, finals(FINAL_TYPE.NOT_IN, 112)],
	title: [FIGHT, { state: REWARDS }, finals(FINAL_TYPE.OVER, 2)],
	ranks: [RANKLIST, {}],
	ranksFinals: [RANKLIST, { state: FINALS, finalrank: 16 }],
	ranksRewards: [RANKLIST, { state: REWARDS, finalrank: 1, prepreceive: RECEIVE_STATE.CLAIMED }],
};

export function exhibitStages(): void {
	for (const [name, [pageId, contest, match]] of Object.entries(STILLS)) {
		class Still extends Match {
			constructor() {
				super();
				// Set after super() but before the screen is entered, which is when Match reads
				// pageId. The records must likewise be in place before a page draws.
				Match.pageId = pageId;
				contestWith(contest)();
				match?.();
			}
			/**
			 * Skips open, which on the rank list would ask the server. A page whose updateInfo
			 * relies on open, as the shop's list does, would come up unfilled here.
			 */
			protected override showPageLayer(page: HegemonyPage): void {
				page.updateInfo();
			}
		}
		exhibitScreen(`Hegemony:${name}`, Still);
	}
}
