/*
 * Plays the daily dungeons by taps against the test server. In the fighting tests `choose` taps a
 * kind's tab and its challenge button, which brings up the difficulties on `host`, where the fight
 * is started. Results are read from the buttons, the client's `player` and the server's
 * `account()`. The kinds already won stand in `dailyDuplicateInfo` as numbers, each followed by a
 * semicolon, such as `1;3;`.
 */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, find, ListView, Node } from "#kit";
import { BagSizes } from "#model/bag/bag-sizes";
import { CityRedDotManager } from "#model/campaign/city-red-dot-manager";
import { DailyDungeons } from "#model/daily-dungeon/daily-dungeons";
import { MSG_YINYUAN_TYPE } from "#model/tables/draws";
import { SceneManager } from "#ui/framework/scene-manager";
import { clock, DAY } from "../server/clock";
import { ask } from "./support/events";
import {
	account,
	has,
	host,
	newPlayer,
	player,
	press,
	screen,
	sent,
	sitThroughFight,
	texts,
	tips,
	visit,
	wait,
} from "./support/newcomer";

const BREAK_STONE = 70018;
const page = (type: number): Node => find(screen(), `page${type}`, Node);
const difficulty = (n: number): Node => find(host, `difficulty${n}`, Node);
const isGrey = (type: number): boolean => !find(page(type), "btn_challenge", Button).bright;

async function choose(type: number): Promise<void> {
	await press(screen(), `tab${type}`);
	await press(page(type), "btn_challenge");
}

test("a win takes energy, pays its prize and greys its kind until tomorrow; locked difficulties name their level", async () => {
	await visit(LAYER_ID.DAILYFIGHT, newPlayer("veteran", { level: 41 }));
	const { energy } = player;
	const stones = player.getItemNumByItemId(BREAK_STONE);
	await choose(2);
	// Level 41 is one short of what difficulty 3 asks, so the lock is tried right at its edge.
	expect([2, 3, 4].map((n) => texts(difficulty(n)).at(-1))).toEqual([
		"Fight",
		"Opens at level 42",
		"Opens at level 58",
	]);
	await press(difficulty(2), "btn_fight");
	await sitThroughFight();
	expect([player.getItemNumByItemId(BREAK_STONE), player.energy]).toEqual([stones + 25, energy - 5]);
	expect([1, 2, 3].map(isGrey)).toEqual([false, true, false]);
	expect(page(2).worldRect.x).toBe(0);
	await press(page(2), "btn_challenge");
	expect(host.dailyChoiceDiff).toBeNull();

	// The screen is not visited again, so the open page itself has to turn bright on the next day.
	await wait(DAY);
	expect(isGrey(2)).toBe(false);
});

test("a defeat leaves the dungeon open", async () => {
	await visit(LAYER_ID.DAILYFIGHT, newPlayer("beginner", { level: 20 }));
	await choose(1);
	await press(difficulty(1), "btn_fight");
	await sitThroughFight();
	expect([player.coin, isGrey(1)]).toEqual([10_000, false]);
});

test("the server refuses a kind that was won meanwhile, and the choice stays", async () => {
	const account = newPlayer("veteran");
	await visit(LAYER_ID.DAILYFIGHT, account);
	await choose(3);
	// Written straight into the server's account once the difficulties are open, so the client
	// still takes kind 3 for unfought and sends its request, 1206.
	account.role.roleinfo.dailyDuplicateInfo = "3;";
	await press(difficulty(1), "btn_fight");
	expect([sent(), tips, SceneManager.isFight]).toEqual([["1206"], [STRID.TJBZ], false]);
});

test("with a full hero bag no dungeon is fought and nothing is taken; recruits come in all the same", async () => {
	await visit(LAYER_ID.DAILYFIGHT, newPlayer("veteran", { energy: 50 }));
	// Exactly the free places are filled: with 50 places and 47 heroes, three would be granted.
	const places = BagSizes.sizeOf("heroes") - BagSizes.countIn("heroes");
	await has(`1,80026,${places};4,70025,1;`);
	await choose(3);
	// A copy, because `role` is the server's live object and would otherwise be compared with
	// itself.
	const before = structuredClone(account().role);
	await press(difficulty(1), "btn_fight");
	expect([tips, SceneManager.isFight, account().role]).toEqual([[STRID.WJBBYD], false, before]);
	host.removeAllLayers();

	const heroes = (): number => account().role.roletank.length;
	const full = heroes();
	ask(1301, { calltype: MSG_YINYUAN_TYPE.ZHANJIANG_ONE });
	expect(heroes()).toBe(full + 1);
	// The recruit came in above the limit, so two heroes must go to free one place: full + 1 - 2 =
	// full - 1.
	account().role.roletank.splice(-2);
	await press(page(3), "btn_challenge");
	await press(difficulty(1), "btn_fight");
	expect([SceneManager.isFight, heroes()]).toEqual([true, full - 1]);
});

// On Monday kinds 1, 3 and 5 come first and decide the dot: it is lit while 5 is still to be won,
// and dark once the three are done, although 2 and 4 are left.
test.each([
	["Monday", "2026-12-28", "13524", "1;3;", true],
	["Monday", "2026-12-28", "13524", "1;3;5;", false],
	["Tuesday", "2026-12-29", "24135", "3;", true],
	["Sunday", "2026-12-27", "13524", "2;4;", false],
])("on a %s (%s) the tabs are %s; with %s won the red dot is %s", async (_, day, order, dailyDuplicateInfo, dot) => {
	// Half past midnight at +08:00 is 16:30 of the day before in UTC, so a weekday reckoned in UTC
	// would be one day off.
	clock.set(Date.parse(`${day}T00:30+08:00`));
	await visit(LAYER_ID.DAILYFIGHT, newPlayer("veteran", { dailyDuplicateInfo }));
	const tabs = find(screen(), "list_tabs", ListView).items;
	expect(tabs.map(({ name }) => name.at(-1)).join("")).toBe(order);
	expect([CityRedDotManager.checkDailyRedDot(), DailyDungeons.isDone("")]).toEqual([dot, false]);
});

test("the help tells its sections in order, and closes", async () => {
	await visit(LAYER_ID.DAILYFIGHT, newPlayer("veteran"));
	await press(screen(), "btn_help");
	const { items } = find(host, "slv_tckgjkszd_neirong", ListView);
	expect(items.flatMap(texts).map((words) => words.slice(0, 12))).toEqual([
		...["One win a da", "Each kind of"],
		...["Difficulties", "Every dungeo"],
		...["Rewards", "Each dungeon"],
	]);
	await press(host, "btn_tckgjkszd_queding");
	expect(host.topHelp).toBeNull();
});
