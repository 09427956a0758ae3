import type { RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";

/** The rows of `HelpDescription`, for `showTopHelp`. */
export const HELP_ID = {
	TKFJ: 1, // hero decomposition
	ZBFJ: 2, // equipment decomposition
	TKCSH: 3, // hero rebirth
	BWCSH: 4, // treasure rebirth
	JUNTUAN: 5, // the guild
	FUBEN: 6, // guild raid
	JTJS: 7, // guild construction
	JTJN: 8, // guild skills
	DHXZ: 9, // exchange limits
	PJJL: 10, // rebels
	RCFB: 11, // daily dungeons
	JTZSM: 12, // guild war
	DWBC: 13, // the guild war's teams
	ZLXZ: 16, // the guild war's limit of power
	BOSSBATTLE: 17,
	ELEVENREDBAGS: 18,
	MYSTICALTREASURES: 19,
	TONGQUETAI_HELP: 20,
	TONGQUETAI_CHANGEDISTINY: 21,
	TACTICAL: 22,
	HORSERACE: 23,
	ZHENGZHAN: 24, // four-direction campaign
	FOREIGNEXPLORE: 25,
	CROSSSERVERHEGEMONY: 27,
	HEROROSTER: 28,
	VIPSHOP: 29,
	REWARDBACK: 30,
	WEAPONREBORN: 31,
	CROSSSERVERARENA: 32,
	VICEHEROSTAGE: 33,
	VICEHEROHELP: 34,
	CHOOSECAMP: 35,
	EIGHTBATTLE: 36,
	TACTICALSMELT: 37,
	TACTICAL_STUDY: 38,
} as const;

/** What such a row explains, section by section with ";" in between. */
export const helpText = (id: RowId): string =>
	Formats.inLocalTime(DataManager.getBaseHelpDescriptionById(id)?.description ?? "");
