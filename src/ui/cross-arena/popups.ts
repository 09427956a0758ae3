/*
 * Gathers the arena's pop-ups in one table and registers them with the top layer. Each entry ties
 * the names of a show and a remove method to a window class and supplies sample arguments to open
 * it with. Several samples first put made-up data into the shared message objects, because their
 * windows read from there and not only from their arguments. The type declaration at the end is
 * derived from the same table, so a new entry also gets its typed methods.
 */
import type { OfficerHolder } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { RoleTactical } from "#model/record/role-tactical";
import { serverNow } from "#model/session";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_CSA_change_magic, MSG_ck_list, MSG_ck_log, MSG_csa_auto_fight } from "#msg/cross-arena";
import { definePairs, type PairsOf, pair } from "#ui/framework/top-layer";
import { TopChallengeKingHelp } from "./bonus-window";
import { CSArenaAutoFight } from "./cross-server-arena-layer";
import { CSAFormationLayer } from "./older/csa-formation-layer";
import { CrossServerArenaChangeHero, TopChallengeKingTactical, TopChangeFormation } from "./older/formation-pop-ups";
import { setFormation } from "./older/set-formation";
import { TopChallengeKingFight } from "./top-challenge-king-fight";
import { TopChallengeKingLog } from "./top-challenge-king-log";
import { TopChallengeKingReward } from "./top-challenge-king-reward";
import { TopCSARank } from "./top-csa-rank";

/**
 * A made-up holder. The ids are left to the caller, so the same data can pass for a stranger or
 * for the player. The end time lies 9,000,000 milliseconds ahead, two and a half hours, which
 * gives the countdown something to show.
 */
const sampleHolder = (uid: string, serverid: string): OfficerHolder => ({
	...{ uid, serverid, gradeId: 120, roleName: "Mei Lan", tankId: 84000, quality: 4, fighting: 186_000 },
	...{ weakenValue: 12, freeWeakenTime: serverNow() + 9_000_000 },
});

const crossArena = {
	CSarenaAutoFight: pair("showCSArenaAutoFight", "removeCSArenaAutoFight", CSArenaAutoFight, {
		sample() {
			// Received as if the server had sent it, so it replaces what the message object held
			// before.
			MSG_csa_auto_fight.recv({ count: 5, aegis: 100, aegisType: 43, money: 12_000 });
			return ["-1"];
		},
	}),
	csaRankInfo: pair("showCSARankInfo", "removeCSARankInfo", TopCSARank, { sample: () => [] }),
	topChallengeKingFight: pair("showTopChallengeKingFight", "removeTopChallengeKingFight", TopChallengeKingFight, {
		// The ids here differ from the player's, for the view of another's post; the `own` sample
		// passes the player's own ids instead.
		sample: () => [sampleHolder("npc2-9", "2")],
		samples: { own: () => [sampleHolder(DataManager.uid, DataManager.serverId)] },
	}),
	topChallengeKingHelp: pair("showTopChallengeKingHelp", "removeTopChallengeKingHelp", TopChallengeKingHelp, {
		sample: () => [3],
	}),
	topChallengeKingLog: pair("showTopChallengeKingLog", "removeTopChallengeKingLog", TopChallengeKingLog, {
		sample() {
			const told = ["Lu Meng,0,0,2", "Old Huang,0,0,1", "Mei Lan,1,420,3"];
			// The index completes the hour, so the three entries fall at 10, 11 and 12 o'clock.
			MSG_ck_log.recv({ defenceList: told.map((exInfo, at) => ({ date: `2026-01-05 1${at}:24:08`, exInfo })) });
			// Taken from `serverInfo` after `recv`, so the window gets the entries in the form in
			// which the message object keeps them.
			return [MSG_ck_log.serverInfo.list];
		},
		samples: { empty: () => [[]] },
	}),
	topChallengeKingReward: pair("showTopChallengeKingReward", "removeTopChallengeKingReward", TopChallengeKingReward, {
		sample() {
			// This window is opened without arguments, so its figures are written straight into
			// the shared info.
			Object.assign(MSG_ck_list.serverInfo, { allExploits: 1050, officerSalaryWeekStr: "2" });
			return [];
		},
	}),
	TopChangeFormation: pair("showTopChangeFormation", "removeTopChangeFormation", TopChangeFormation, {
		sample() {
			// The first hero goes to site 1 and the second to site 5. The defaults cover a player
			// with fewer than two heroes in the camp.
			const [site1 = "", site5 = ""] = TankManager.getHeroListByCamp(1).map(({ id }) => id);
			MSG_CSA_change_magic.recv({ campsitelist: { camp: 1, site1, site5 } });
			// Must be the same camp as the one filled above.
			return [1];
		},
	}),
	crossServerArenaChangeHero: pair(
		"showCrossServerArenaChangeHero",
		"removeCrossServerArenaChangeHero",
		CrossServerArenaChangeHero,
		{
			// Camp 2, site 1. The real `setFormation` is passed, so a pick made in the sample does
			// send a request.
			sample: () => [2, 1, setFormation],
		},
	),
	TopChallengeKingTactical: pair(
		"showTopChallengeKingTactical",
		"removeTopChallengeKingTactical",
		TopChallengeKingTactical,
		{
			// A blank record stands in when the player has no tactic.
			sample: () => [DataManager.roleBaseInfo.tacticalList[0] ?? new RoleTactical()],
		},
	),
	CSAFormationLayer: pair("showCSAFormationLayer", "removeCSAFormationLayer", CSAFormationLayer, {
		retained: true,
		// Four heroes of level 70 with breakthroughs 3, 2, 1 and 0. The sites after them have no
		// entry, which shows how empty ones look.
		sample: () => [{ camp: 1, roleList: [80001, 80002, 80009, 80010].map((kind, at) => [kind, 70, 3 - at] as const) }],
	}),
};
// Runs when the module is loaded, so it has to be imported before any of these methods is called.
definePairs(crossArena);

declare module "#ui/framework/top-layer" {
	// Merges the methods into the framework's own interface for the type checker; it adds nothing
	// at run time.
	interface TopLayer extends PairsOf<typeof crossArena> {}
}
