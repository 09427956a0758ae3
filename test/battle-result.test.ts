/** What the end of a fight tells, and where it leads. */

import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { markers } from "#cfg/switches";
import { defineScreen } from "#ui/framework/screens";
import "#fight/index";
import { isShown, log, Node, storage, Text, touches } from "#kit";
import { type BattleType, BATTLE_TYPE as TYPE } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import "#ui/guild-war/index";
import "#ui/battle-result/index";
import { challengeKingArgs } from "#ui/cross-arena/args";
import { beginFight } from "#ui/framework/begin-fight";
import { SceneManager } from "#ui/framework/scene-manager";
import "#ui/level-up/index";
import "#ui/login/index";
import { lineupArgs } from "#ui/lineup/args";
import type { Listening } from "../server/listen";
import { answered, frames, logIn, tap } from "./support/player";

const host = SceneManager.getTopLayer();
/**
 * The screen that stands open when a fight begins. Fights without a screen of their own have to
 * return to it.
 */
const BEGAN = LAYER_ID.MAIN;

let server: Listening;
beforeAll(async () => {
	server = await logIn("filled");
});
afterAll(() => server.close());
beforeEach(async () => {
	SceneManager.showScene();
	SceneManager.showLayer(BEGAN);
	// A marker of 1 means that the hint for a first defeat was already given. Left at 0, it would
	// add a tap to the defeats in other tests.
	markers.g_LoseGuide1 = markers.g_LoseGuide2 = 1;
	// Replies still under way are awaited first, so that clearing the log also drops whatever they
	// write.
	await answered();
	log.clear();
});
// An error that was caught and merely logged fails the test too. A test that provokes one has to
// clear the log before it ends.
afterEach(() => {
	expect(log.errors()).toEqual([]);
});

/** A fight without orders, up to the moment in which its result opens. */
function end(type: BattleType, info: object): Node {
	beginFight({ fight: { type, report: { result: 1, teamList: [], battleOrderStr: [] }, info } });
	// Time moves in small steps, 300 × 0.01 = 3 at most, and stops as soon as the result exists.
	// Callers thus get it before its parts are revealed, which the test of early touches needs.
	for (let frame = 0; frame < 300 && !host.battleResult; frame++) frames(0.01);
	return host.battleResult as Node;
}
function press(): void {
	touches.tap(20, 20);
	frames(0.3);
}
/**
 * The pause between opening and touch is needed: a touch before everything is revealed is ignored,
 * and the fight would stay open.
 */
function leave(type: BattleType, info: object): void {
	end(type, info);
	frames(1);
	press();
}

/** From the top, without what every result says. */
function words(screen: Node): string {
	// Larger y is higher on the screen, so the sort is descending. Cells at the same height keep
	// their order as children, because the sort is stable.
	const cells = screen.children.flatMap((child) => child.children).sort((one, other) => other.y - one.y);
	// Hidden texts, the hint and empty strings become empty arrays, which flatMap drops, so no
	// stray bars appear between the words.
	return cells
		.flatMap((cell) => cell.tree)
		.flatMap((node) => (node instanceof Text && isShown(node) && node.name !== "lb_hint" && node.text) || [])
		.join("|");
}

const IMPROVE = "Grow stronger|Raise your heroes|See the mall|March on for spoils";
const post = (name: string, ...values: number[]) => ({
	name,
	salary: 9,
	Proper: values.map((value) => ({ name: "Life", value })),
});

// biome-ignore format: one case a line
test.each<[keyof typeof TYPE, object, string]>([
	["NORMAL", { reward: "4,70214,1;6,0,300" }, "Victory|Rewards|Coins|300"],
	["NORMAL", { result: 2, reward: "6,0,300" }, `Defeat|${IMPROVE}`],
	["DAILY", { result: 0 }, `Defeat|${IMPROVE}`],
	["DAILY", { rewardtype: 4, rewardid: 70018, rewardnum: 6 }, "Victory|Victory rewards|Break Stone:|6"],
	["ARENA", { olderRank: 90, rank: 70, coin: 5, prestige: "x" }, "Victory|Your rank|90|70|Victory rewards|Coins gained:|5|Prestige gained:|0"],
	["ROB", { money: 5 }, "Victory|Battle rewards|Coins gained:|5|No fragment this time"],
	["ROB", { result: 2, money: 5, exp: 6 }, `Defeat|Coins gained:|5|Experience gained:|6|${IMPROVE}`],
	["EXPEDITION", { passCondition: "win", walmartType: 4, walmartNum: 8, moneyType: 1, moneyNum: 7 }, "Victory|Battle verdict|Condition met: win|Victory rewards|Fame gained:|8|(Great critical)|Coins gained:|7"],
	["GROUPRAID", { result: 2, allHurt: 900, Contribution: "10", exContribution: "5" }, "900|Battle rewards|Damage:|900|Contribution:|15"],
	["EARTH", { occupyCoin: 5, occupyReward: "6,0,3" }, "Victory|Capture rewards|Coins gained:|5|Coins|3"],
	["EARTH", { occupyCoin: "5", occupyReward: "6,0,3", robCoin: "2", robReward: "4,70018,1" }, "Victory|Capture and loot|Coins gained:|7|Coins|3|Break Stone|1"],
	["CROSSSERVERHEGEMONY", { result: 2, reward: "6,0,3" }, "Defeat|Rewards|Coins|3"],
	["CROSSSERVERARENA_CK", { beforeInfo: {}, afterInfo: post("Duke", 1, 2) }, "Victory|Your post has changed|None|Duke|None|Life:1|None|Life:2|Salary: None|Salary: 9"],
	["EIGHTBATTLE", { percent: 64, reward: "6,0,3", multiple: 2 }, "64%|Battle rewards|Enemy life taken: 64%|Coins|3|Your bonus of ×2 is included"],
])("%s with %j", (type, info, expected) => {
	const screen = end(TYPE[type], info);
	frames(1.5);
	// Some rows check arithmetic on odd values. Coins of "5" and "2" must show as 7 and not 52,
	// contributions of "10" and "5" as 15, and a prestige of "x" as 0.
	expect(words(screen)).toBe(expected);
});

/**
 * Fights that return to a fixed screen, wherever they were begun. A type missing here is expected
 * back at the screen it started from.
 */
const ELSEWHERE: Partial<Record<number, number>> = {
	[TYPE.ROB]: LAYER_ID.SNATCHTREASURE,
	[TYPE.ARENA]: LAYER_ID.JUNBEIJINGSAI,
	[TYPE.CROSSSERVERARENA]: LAYER_ID.CROSSSERVERARENA,
	[TYPE.CROSSSERVERARENA_CK]: LAYER_ID.CROSSSERVER_GUANWEI,
};
// The cases come from the table of types itself, so a new type is tested without being added here.
// Its record has nothing but the result, so every other field must be optional.
test.each(Object.entries(TYPE))("%s, won and lost, leads back even from a bare record", (_name, type) => {
	for (const result of [1, 2]) {
		leave(type, { result });
		expect([SceneManager.isGame, SceneManager.getCurLayerId()]).toEqual([true, ELSEWHERE[type] ?? BEGAN]);
	}
	if (type === TYPE.CROSSSERVERARENA_CK) expect(challengeKingArgs.type).toBe(1);
});

test("a touch does nothing until all is revealed", () => {
	const screen = end(TYPE.ARENA, { result: 2 });
	// No frames run between the opening and this tap, so it falls before the reveal.
	touches.tap(20, 20);
	expect(screen.alive).toBe(true);
});

test("a won robbery hands over to the cards, and keeps a rise in level for later", () => {
	DataManager.roleBaseInfo.needShowLevelUp = true;
	leave(TYPE.ROB, { rewardList: [{ type: 6, id: 0, num: 300 }] });
	// The cards run while the fight is still on, and the level screen stays closed although a rise
	// is waiting.
	expect([host.turnOverPoker?.running, SceneManager.isFight, host.levelUp]).toEqual([true, true, null]);
	// Both the cards and the flag live on shared objects and would reach into the next test.
	host.removeTurnOverPoker();
	DataManager.roleBaseInfo.needShowLevelUp = false;
});

test("a rise in level shows before the way back", () => {
	DataManager.roleBaseInfo.needShowLevelUp = true;
	leave(TYPE.NORMAL, {});
	expect([SceneManager.isFight, host.levelUp?.running]).toEqual([true, true]);
	// The first touch only brought up the level screen; this second one closes it and leaves the
	// fight.
	press();
	expect(SceneManager.getCurLayerId()).toBe(BEGAN);
});

test("when the screen of the way back can't open, the player lands on the idle screen", () => {
	end(TYPE.NORMAL, {});
	class Broken extends Node {
		constructor() {
			super();
			throw new Error("a fault of ours");
		}
	}
	// The team screen is replaced by one that throws while it is built, so the failure comes in
	// the middle of the change of scene.
	defineScreen(LAYER_ID.TEAM, Broken);
	SceneManager.BackGameScene(LAYER_ID.TEAM);
	frames(0.3);
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.FUBEN);
	// The failure above was provoked, so its log entry must not fail the check after each test.
	log.clear();
});

test.each([
	[12, 1, "LoseGuide1", LAYER_ID.ZHENRONG],
	[13, 3, "LoseGuide2", LAYER_ID.FUBEN],
] as const)("an account's first defeat at level %i points at shortcut %i, once", (level, shortcut, key, screen) => {
	DataManager.roleBaseInfo.level = level;
	markers.g_LoseGuide1 = markers.g_LoseGuide2 = 0;
	// For the shortcut to the lineup the index starts at 3, so the 0 expected later proves that
	// the shortcut resets it.
	lineupArgs.heroIdx = shortcut === 1 ? 3 : 0;
	const lose = (taps: number, part = "img_fbjssb_icon"): void => {
		const result = end(TYPE.NORMAL, { result: 2 });
		frames(1);
		for (let left = taps; left > 0; left--) {
			// Checked before each tap: with the hint, the first tap must leave the fight open and
			// the second must follow the shortcut. Without the hint, one tap is enough.
			expect(SceneManager.isFight).toBe(true);
			tap(result, `${part}${shortcut}`);
		}
		expect(SceneManager.getCurLayerId()).toBe(screen);
	};
	lose(2);
	// The stored key begins with the user's id, as in filledLoseGuide1, so each account on a
	// device has its own.
	expect([storage.get(`filled${key}`), markers[`g_${key}_1`], lineupArgs.heroIdx]).toEqual(["1", true, 0]);
	// Lowered by hand, so that the second defeat would be caught if it raised the marker again.
	markers[`g_${key}_1`] = false;
	// Moves away from the shortcut's screen, so that the second defeat can't pass merely because
	// that screen was already open.
	SceneManager.showLayer(LAYER_ID.MALL);
	lose(1, "lb_fbjssb_mingcheng");
	expect(markers[`g_${key}_1`]).toBe(false);
	const shownTo = (uid: string): number => {
		SceneManager.showLogin();
		DataManager.uid = uid;
		SceneManager.showScene();
		frames(0.1);
		return markers[`g_${key}`];
	};
	// The other account still has its hint to come, while this one finds its own stored. Ending
	// with "filled" also puts the usual user back.
	expect(["another", "filled"].map(shownTo)).toEqual([0, 1]);
});
