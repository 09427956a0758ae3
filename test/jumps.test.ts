/** Every way of the jump table, taken by the account that has everything. */

import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { STRID, STRS } from "#cfg/texts";
import { log } from "#kit";
import { DataManager } from "#model/data-manager";
import { WhereToGet } from "#model/details/get-path";
import { HOLIDAY } from "#model/festival/records";
import { JTZ_STATE } from "#model/guild-war/kinds";
import { RoleTank } from "#model/record/role-tank";
import { MSG_ArmyGroup_Fight_Get_Rentlist, MSG_Get_ArmyGroup_Fight_State } from "#msg/guild-war";
import { MSG_tactical_info } from "#msg/tactics";
import { emptyStage } from "#ui/exhibits";
import "#ui/features.gen";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { guildBattleArgs } from "#ui/guild-war/args";
import { lineupArgs } from "#ui/lineup/args";
import { mallArgs } from "#ui/mall/args";
import { Tips } from "#utils/tips";
import type { Listening } from "../server/listen";
import { logIn } from "./support/player";

let server: Listening;
/**
 * The spies let calls through to the real methods until a test gives them an implementation.
 */
const tip = vi.spyOn(Tips, "showTips");
const askState = vi.spyOn(MSG_Get_ArmyGroup_Fight_State, "send");
const askMastery = vi.spyOn(MSG_tactical_info, "send");
const formation = vi.spyOn(DataManager.roleBaseInfo, "getFormationTankList");
beforeAll(async () => {
	server = await logIn("filled");
	// The second of the formation can become legendary, and so can the last two.
	formation.mockReturnValue([
		...DataManager.roleBaseInfo.getFormationTankList().slice(0, 4),
		Object.assign(new RoleTank(), { tankID: 80013, site: 5 }),
		Object.assign(new RoleTank(), { tankID: 80008, site: 6 }),
	]);
});
afterAll(() => server.close());
beforeEach(() => {
	emptyStage();
	// Forgets the calls but keeps any implementation. With the log emptied as well, a test sees
	// just its own tips and errors.
	tip.mockClear();
	log.clear();
});

const host = () => SceneManager.getTopLayer();
const screen = () => SceneManager.getCurLayerId();
/**
 * What screen() gives while no screen is open, as after emptyStage().
 */
const NOWHERE = 0;

/** Rows whose id is their kind; the others are lists of an item's ways. */
const kinds = DataManager.getBaseJumpById.all().filter((row) => row.leixing === row.id && int(row.id) <= 56);

/**
 * Layers with the kinds of jump that open them. A kind that is absent here is expected to open a
 * pop-up and no screen. Each kind may stand in one list only, as the search below takes the first
 * match.
 */
const SCREENS: Partial<Record<keyof typeof LAYER_ID, number[]>> = {
	FUBEN: [1, 2, 49, 51],
	DAILYFIGHT: [3],
	TANKLIST: [4, 50],
	EQUIPMENTLIST: [5],
	TREASURELIST: [6],
	PACKAGE: [7],
	CHALLENGELIST: [8],
	SNATCHTREASURE: [9, 10],
	YUANZHENGGUANQIA: [11],
	REPUTATIONSHOP: [12, 13],
	TOWERSHOP: [14, 15],
	ZHENRONG: [16, 42, 43, 44, 45, 46, 47, 52],
	MALL: [17, 22, 23],
	FRIENDS: [18],
	SANGUOZHI: [21],
	TASKDAILY: [24, 25],
	SHENJIANGSHOP: [26],
	RECYCLEBIN: [28],
	ARMYGROUP: [29],
	ARMYGROUP_SHOP: [32],
	SMELT: [33, 34],
	EARTHFIGHT: [37],
	ARMYGROUP_EXPLORATION: [38],
	ARMYGROUP_RAID: [39],
	DICE: [41],
	DIANJIANGTAI: [48],
	MYSTICALTREASURES: [53],
	EIGHTBATTLEMAINLAYER: [55],
};

describe("each kind of jump opens its screen or a pop-up", () => {
	test.each(kinds.map(({ id, name }) => [id, name]))("%s %s", (id) => {
		const popUps = host().popUps.length;
		GoToAnywhere.go(id);
		// Kind 49 finds FUBEN. Kind 19 is in no list, so the name is undefined, the screen must
		// stay at NOWHERE and the pop-ups must grow in number.
		const [name] = Object.entries(SCREENS).find(([, jumps]) => jumps.includes(int(id))) ?? [];
		expect(screen()).toBe(name ? LAYER_ID[name as keyof typeof LAYER_ID] : NOWHERE);
		if (!name) expect(host().popUps.length).toBeGreaterThan(popUps);
		// A jump that reaches its screen but logs an error on the way fails too.
		expect(log.errors()).toEqual([]);
	});
});

test("a row offers to go exactly where the jump leads somewhere; the road itself is no way to go", () => {
	const ask = vi.spyOn(DataManager, "getBaseJumpById");
	// A copy of a real row with its level at 0, so that the level of the account bars no kind. The
	// mocked lookup returns it for whatever id is asked, with just the kind changed.
	const row = { ...(kinds[0] as (typeof kinds)[number]), lv: "0" };
	const sent = [askState, askMastery];
	// Tells whether a kind of jump does anything that can be noticed: a tip, one of the two
	// messages, a screen or a further pop-up. Stage, log and spies are cleared first, or the
	// traces of the kind before would count for this one.
	const leads = (kind: number): boolean => {
		emptyStage();
		log.clear();
		for (const spy of [tip, ...sent]) spy.mockClear();
		const popUps = host().popUps.length;
		ask.mockReturnValue({ ...row, leixing: String(kind) });
		GoToAnywhere.go(kind);
		const acted = [tip, ...sent].some((spy) => spy.mock.calls.length > 0);
		return acted || screen() !== NOWHERE || host().popUps.length > popUps;
	};
	// Runs through kinds 0 to 59 and keeps those where the jump and the offer disagree. A missing
	// offer is undefined, which equals neither true nor false, so it counts as wrong. Kind 1 is
	// the accepted exception: it opens FUBEN, yet its row is not shown.
	const wrong = Array.from({ length: 60 }, (_, kind) => kind).filter(
		(kind) => leads(kind) !== WhereToGet.go([kind, 0])?.isShow,
	);
	// Put back before the check, so that a failure here doesn't leave the later tests with a
	// mocked table.
	ask.mockRestore();
	expect(wrong).toEqual([1]);
});

test("every other place that the table names is where its row leads, on any day", () => {
	// The rest are lists of ways, which have rows in the column of the icon.
	const places = DataManager.getBaseJumpById.all().filter((row) => !kinds.includes(row) && row.img.includes("/"));
	const reached = places.map(({ id, name }) => {
		emptyStage();
		// Set for each place, so none of them can lean on an event that an earlier test left
		// running.
		DataManager.roleBaseInfo.isholiday = HOLIDAY.NONE;
		GoToAnywhere.go(id);
		// Turns the layer's number back into its name; a number that LAYER_ID lacks gives
		// undefined.
		return [name, Object.entries(LAYER_ID).find(([, layer]) => layer === screen())?.[0]];
	});
	expect(Object.fromEntries(reached)).toMatchObject({
		"Member Shop": "VIPSHOP",
		"Four Directions": "ZHENGZHANSIFANG",
		"Cross-Server Arena": "CROSSSERVERARENA",
		Festivals: "FUBEN",
		"Third Place": "ZHENRONG",
		"Quick Patrol": "FUBEN",
		Arena: "JUNBEIJINGSAI",
		Refining: "EQUIPMENTLIST",
		Reinforcements: "ZHENRONG",
		Guild: "ARMYGROUP",
		"Camp Recruitment": "ZHAOXIAN_JIANGXING",
		"World Boss": "BOSSBATTLE",
		"Peacock Terrace": "TONGQUETAI",
		"War Banners": "WEAPONLIST",
		Tactics: "FORMATIONSTRENGTHEN",
		Hegemony: "CROSSSERVERHEGEMONY_MAIN",
		"Relic Adventure": "FOREIGNEXPLORE",
		Uniforms: "UNIFORM",
	});
	// The check above passes over places it doesn't name, and rows of the same name overwrite each
	// other there. This one goes through the full list, so no row may end without a known layer.
	expect([reached.filter(([, layer]) => !layer), log.errors()]).toEqual([[], []]);
});

describe("pages are chosen before their screen opens", () => {
	// The arguments are read by functions because their values count after the jump, not when the
	// table is built. Heroes are numbered from 0: jump 52 gives 1, the second of the mocked
	// formation, who can become legendary.
	test.each([
		[22, LAYER_ID.MALL, () => mallArgs.CUR_MENU, 1],
		[23, LAYER_ID.MALL, () => mallArgs.CUR_MENU, 2],
		[43, LAYER_ID.ZHENRONG, () => [lineupArgs.pageId, lineupArgs.heroIdx], [5, 0]],
		[52, LAYER_ID.ZHENRONG, () => [lineupArgs.pageId, lineupArgs.heroIdx], [7, 1]],
		[4200, LAYER_ID.ZHENRONG, () => [lineupArgs.pageId, lineupArgs.heroIdx], [1, 0]],
		[4207, LAYER_ID.ZHENRONG, () => [lineupArgs.pageId, lineupArgs.heroIdx], [1, 6]],
	])("jump %i", (jump, layer, args, expected) => {
		GoToAnywhere.go(jump);
		expect([screen(), args()]).toEqual([layer, expected]);
	});
});

test("a thing of the bag may be spent in a place that its kind of jump doesn't know", () => {
	const { NONE, DOUBLE_TWELVE, SOUL_GATHERING, HORSE_RACE } = HOLIDAY;
	const spentAt = [
		[70010, NONE, "UNIFORM"],
		[70299, NONE, "WEAPONLIST"],
		[72340, NONE, "FORMATIONSTRENGTHEN"],
		[72342, NONE, "TACTICALLIST"],
		[70233, SOUL_GATHERING, "JUHUNACTIVITY"],
		[70280, HORSE_RACE, "HORSERACEMAINLAYER"],
		[70372, DOUBLE_TWELVE, "DOUBLETWELVEACTIVITY"],
	] as const;
	for (const [itemId, isholiday, place] of spentAt) {
		emptyStage();
		// The day has to be set before the jump, since the last three places are tried during
		// their own events.
		Object.assign(DataManager.roleBaseInfo, { isholiday });
		GoToAnywhere.go(DataManager.getBaseItemInfoById(itemId)?.tiaozhuan ?? 0);
		// The item stands on both sides so that a failure names it.
		expect([itemId, screen()]).toEqual([itemId, LAYER_ID[place]]);
	}
	expect(log.errors()).toEqual([]);
});

test("the quick patrol is offered over the road", () => {
	GoToAnywhere.go(4204);
	expect([screen(), host().speedUpDiaLayer?.running]).toEqual([LAYER_ID.FUBEN, true]);
});

test("a screen closes the pop-ups that led to it, a pop-up leaves them", () => {
	// Each round starts with the path detail open, and the last number is what remains. Jump 19
	// adds its pop-up to it, which makes 2; jump 7 opens a screen and leaves 0; jumps 51 and 4204
	// clear the detail but bring a pop-up of their own, which makes 1.
	for (const [jump, place, popUps] of [
		[19, NOWHERE, 2],
		[7, LAYER_ID.PACKAGE, 0],
		[50, LAYER_ID.TANKLIST, 0],
		[51, LAYER_ID.FUBEN, 1],
		[53, LAYER_ID.MYSTICALTREASURES, 0],
		[4204, LAYER_ID.FUBEN, 1],
	] as const) {
		host().showPathDetailIndependent(4, 70018);
		GoToAnywhere.go(jump);
		expect([jump, screen(), host().popUps.length]).toEqual([jump, place, popUps]);
		// The stage is emptied before a test, not between rounds, so the pop-ups left over have to
		// go here.
		host().removeAllLayers();
	}
});

describe("who may not go reads why, and stays", () => {
	// Taken while the tests are being collected, before the login runs. It relies on the login
	// filling this same object and not putting another in its place.
	const player = DataManager.roleBaseInfo;

	// The words may be a pattern or a plain string, which stringMatching looks for anywhere in the
	// tip.
	test.each([
		["a feature of a higher level", 11, () => Object.assign(player, { level: 1 }), /Opens at level 16/],
		["a guild's shop", 32, () => Object.assign(player, { guid: null }), STRID.NHMYJT],
		["an event of other days", 3408, () => Object.assign(player, { isholiday: HOLIDAY.NONE }), STRID.HDWKQT],
		["a page for legends", 52, () => formation.mockReturnValueOnce([]), STRID.SWYKJJ],
	])("%s", (_what, jump, impoverish, words) => {
		const { level, guid } = player;
		host().showPathDetailIndependent(4, 70018);
		// For the page of legends this queues an empty formation for one call only; after that the
		// mocked six are back.
		impoverish();
		GoToAnywhere.go(jump);
		// Restored before the checks, so that a failure doesn't leave the account poor for the
		// tests that follow.
		Object.assign(player, { level, guid });
		expect(tip).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(words));
		// The pop-up that offered the way must still be open, so the player can choose another.
		expect([screen(), host().pathDetailIndependent !== null]).toEqual([NOWHERE, true]);
	});

	test.each([
		["its raid", 39],
		["what a rise in level says of guilds", 4209],
	])("without a guild %s leads to the list of guilds", (_, jump) => {
		const { guid } = player;
		player.guid = null;
		// With a guild, jump 39 opens the raid itself, as the table of screens has it.
		GoToAnywhere.go(jump);
		player.guid = guid;
		expect(screen()).toBe(LAYER_ID.ARMYGROUPLIST);
	});
});

describe("the guild war opens where it stands", () => {
	const askList = vi.spyOn(MSG_ArmyGroup_Fight_Get_Rentlist, "send");
	const STATE = 2400;

	test.each([
		[JTZ_STATE.CANT, LAYER_ID.ARMYGROUPFIGHT],
		[JTZ_STATE.REGISTER, LAYER_ID.ARMYGROUPFIGHT],
		[JTZ_STATE.LINEUP, LAYER_ID.ARMYGROUPFIGHTADJUSTLINEUP],
		[JTZ_STATE.FIGHT, LAYER_ID.ARMYGROUPFIGHT_BATTLE],
	])("state %i", (whichState, layer) => {
		askState.mockImplementation((callback) => callback({ whichState, battlePassSecond: 90 }, 1, STATE));
		askList.mockImplementation((callback) => callback?.({ ownTankList: [], rentTankList: [] }, 1, STATE));
		GoToAnywhere.go(40);
		expect(screen()).toBe(layer);
		if (whichState === JTZ_STATE.FIGHT) expect(guildBattleArgs).toEqual({ TYPE: 1, PAST_TIME: 90 });
	});

	test("a refusal is told", () => {
		// A refusal comes without a body and with a code other than 1. Message 6000 and code 8,
		// padded to two digits, make the key 600008; if the table has no such text, the tip names
		// the number.
		askMastery.mockImplementation((callback) => callback?.(undefined, 8, 6000));
		GoToAnywhere.go(56);
		expect(tip).toHaveBeenCalledExactlyOnceWith((STRS as Record<string, string>)["600008"] ?? "Unknown error 600008");
		expect(screen()).toBe(NOWHERE);
	});
});
