/*
 * Plays the territory screen by taps while the server keeps its own record and the tests move its
 * clock. A test first shapes the server's `account`, then `visit` opens the screen with it; taps
 * follow, and the checks compare the labels in sight, the client's `player` and the server's
 * record. `occupyFirst` and `comeBack` make the usual path: win place 1, let time go by, enter
 * again. Times are set before the visit or tap that should notice them, since earnings and
 * robberies are reckoned from the clock.
 */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, find, Node } from "#kit";
import { SceneManager } from "#ui/framework/scene-manager";
import type { Account } from "../server/accounts";
import { clock, DAY, HOUR, MINUTE } from "../server/clock";
import { newHolding, newRival } from "../server/features/territory-lands";
import { grant } from "../server/goods";
import {
	has,
	host,
	newPlayer,
	orders,
	player,
	press,
	refusing,
	says,
	screen,
	sent,
	sitThroughFight,
	texts,
	tips,
	visit,
	wait,
} from "./support/newcomer";
import { frames } from "./support/player";

/**
 * The words on one plate, in order. The first is the holder, the place's own name while it is
 * free, or the level that opens it; on the player's own territory the time held follows.
 */
const plate = (place: number): string[] => texts(find(screen(), `territory${place}`, Node));

/** Three places are open; the second is a neighbour's, who has held it for five hours. */
function settler(info: Partial<Account["role"]["roleinfo"]> = {}): Account {
	const account = newPlayer("veteran", { level: 40, ...info });
	const rival = { name: "Red Hare", level: 33, fight: 950, sex: 0 };
	const holding = { rival, since: clock.now() - 5 * HOUR, coinsAnHour: 6000, paid: 0 };
	account.territory.lands = [{ id: 1 }, { id: 2, holding }, { id: 3 }];
	return account;
}

/**
 * Wins place 1, which must be free, and gives what it yields in an hour. The test does not fix
 * that rate, so callers reckon with the number read from the server after the fight.
 */
async function occupyFirst(account: Account): Promise<number> {
	await visit(LAYER_ID.EARTHFIGHT, account);
	await press(screen(), "territory1");
	await press(host, "btn_fight");
	await sitThroughFight();
	return account.territory.lands[0]?.holding?.coinsAnHour ?? 0;
}
async function comeBack(account: Account, after: number): Promise<void> {
	clock.advance(after);
	await visit(LAYER_ID.EARTHFIGHT, account);
}

test("a free territory is occupied, and later its earnings are claimed, once", async () => {
	const account = settler();
	const hourly = await occupyFirst(account);
	expect([1, 3, 4].map((place) => plate(place)[0])).toEqual(["Zhao Yun", "Horse Pastures", "Opens at level 46"]);
	expect([says(screen(), "lb_fights"), says(screen(), "lb_rest")]).toEqual(["1/5", "Next fight in 00:02:00"]);

	// Only whole hours pay, so 03:05 brings 3 × `hourly` and three of item 70018. The claim does
	// not restart the count: the plate still says 03:05 afterwards.
	await comeBack(account, 3 * HOUR + 5 * MINUTE);
	const [coin, stones] = [player.coin, player.getItemNumByItemId(70018)];
	expect(plate(1)).toEqual(["Earnings ready"]);
	await press(screen(), "territory1");
	await press(host, "btn_claim");
	expect([player.coin - coin, player.getItemNumByItemId(70018) - stones]).toEqual([3 * hourly, 3]);
	expect(plate(1)).toEqual(["Zhao Yun", expect.stringContaining("03:05")]);
	await press(screen(), "territory1");
	expect(find(host, "btn_claim", Button).bright).toBe(false);
});

test("holding one, a second asks first; the army must have rested; a win gives the first one up", async () => {
	const account = settler();
	await occupyFirst(account);
	await press(screen(), "territory2");
	expect(["lb_holder", "lb_power", "lb_weakened"].map((name) => says(host, name))).toEqual([
		"Lv. 33 Red Hare",
		"855",
		"Weakened by 10%",
	]);
	await has("");
	await press(host, "btn_fight");
	expect(texts(host)).toContain(STRID.ZLXDKH);
	await press(host, "btn_tzyzgqxtts_quxiao");
	expect(sent()).toEqual([]);

	// Two taps, because the holder of one territory is asked before he attacks another. The window
	// stays open after a refusal, so the second call needs no new tap on the map.
	const attack = async (): Promise<void> => {
		await press(host, "btn_fight");
		await press(host, "btn_tzyzgqxtts_queding");
	};
	await attack();
	expect([tips, SceneManager.isFight]).toEqual([[STRID.TZLQWD], false]);
	// The hour rests the army and also counts as earnings: the neighbour has now held for 5 + 1 =
	// 6 hours, and 6 × 6000 × 0.3 = 10,800 is the loot subtracted below.
	await wait(HOUR);
	const { coin } = player;
	await attack();
	await sitThroughFight();
	expect([plate(1)[0], plate(2)[0]]).toEqual(["Salt Wells", "Zhao Yun"]);
	// Three tenths of the neighbour's six hours, and an hour of the player's own in each of the two.
	expect(player.coin - coin - 10_800).toBeGreaterThanOrEqual(3000 + 4500);
});

test.each([
	["one's own", false],
	["its claim", true],
])("a tap on %s that was robbed meanwhile brings the report, and what was left of the earnings", async (_, isOpen) => {
	const account = settler();
	const coinsAnHour = await occupyFirst(account);
	await comeBack(account, MINUTE);
	// The robber comes ten hours after the win. The advances around the first tap put the clock at
	// about nine hours, when a claim can still be opened, and then at eleven, when the robbery is
	// done.
	account.territory.robbedAt = (account.territory.lands[0]?.holding?.since ?? 0) + 10 * HOUR;
	clock.advance(9 * HOUR);
	if (isOpen) await press(screen(), "territory1");
	clock.advance(2 * HOUR);
	await press(...((isOpen ? [host, "btn_claim"] : [screen(), "territory1"]) as [Node, string]));
	expect([host.earthFightReward, says(host, "lb_robber")]).toEqual([null, plate(1)[0]]);
	// Seven of the ten hours' earnings are left. A precision of -1 accepts a difference below 5,
	// which allows for rounding.
	expect(account.territory.reports[0]?.getcoin).toBeCloseTo(7 * coinsAnHour, -1);
});

test("no neighbour keeps a territory for weeks, and with it their loot, and none holds two", async () => {
	const account = settler();
	const { lands } = account.territory;
	for (const land of lands) land.holding = newHolding(land, clock.now(), newRival(land));
	await comeBack(account, 10 * HOUR);
	expect(lands.every(({ holding }) => holding?.rival)).toBe(true);
	await comeBack(account, 2 * DAY);
	expect(lands.filter(({ holding }) => holding && holding.since < clock.now() - DAY)).toEqual([]);

	// Names are made unique within a territory but not across them, so a name that two of them can
	// draw appears twice: [A, B] and [B] give [A, B, B], which is not equal to its own set.
	const met = lands.flatMap((land) => [...new Set(Array.from({ length: 50 }, () => newRival(land).name))]);
	expect(met).toEqual([...new Set(met)]);
});

test("a rob report pays once; a refused claim is no success", async () => {
	const account = settler();
	await occupyFirst(account);
	await comeBack(account, DAY);
	const { coin } = player;
	const left = account.territory.reports[0]?.getcoin;
	expect(says(host, "lb_robber")).toBe(plate(1)[0]);
	// With the reports gone the server refuses the claim, while the window stays open on the
	// client. They are kept and put back, so that the same window can be claimed again.
	const reports = account.territory.reports.splice(0);
	await press(host, "btn_claim");
	expect([tips, host.earthFightRobReport === null]).toEqual([[STRID.JLLJSJ], false]);

	account.territory.reports = reports;
	await press(host, "btn_claim");
	expect([player.coin - coin, tips.at(-1), host.earthFightRobReport]).toEqual([left, STRID.LQCG, null]);
	await comeBack(account, MINUTE);
	expect([player.coin - coin, host.earthFightRobReport]).toEqual([left, null]);
});

// Three refreshes a day are free. With two used, the next costs nothing; with three used, it costs
// 10 ingots and counts against the 50 paid ones.
test.each([
	["a free one", 2, { ingot: 50 }, 50, [], "Refreshes left today: 50"],
	["a paid one", 3, { ingot: 50 }, 40, [], "Refreshes left today: 49"],
	["too few ingots", 3, { ingot: 9 }, 9, [STRID.YBAOBT], "Refreshes left today: 50"],
	["the day's last is gone", 3, { ingot: 9, territoryRefresh: 50 }, 9, [STRID.JRSXBZ], "Refreshes left today: 0"],
])("a refresh leaves one's own: %s", async (_, used, info, ingot, told, terms) => {
	const account = settler(info);
	const holding = { since: clock.now(), coinsAnHour: 7000, paid: 0 };
	// A holding without a `rival` is the player's own. Its robbery is put a day ahead, so that
	// only the refresh could take his name off the plate.
	Object.assign(account.territory.lands[2] ?? {}, { holding });
	Object.assign(account.territory, { freeRefreshesToday: used, robbedAt: clock.now() + DAY });
	await visit(LAYER_ID.EARTHFIGHT, account);
	await press(screen(), "btn_refresh");
	expect([player.ingot, tips, says(screen(), "lb_refreshes"), plate(3)[0]]).toEqual([ingot, told, terms, "Zhao Yun"]);
	expect(orders()).toEqual(told.length ? [] : ["4108", "4101"]);
});

test("the refresh button is free again after a refusal", async () => {
	await visit(LAYER_ID.EARTHFIGHT, settler());
	await refusing(4108, 0, async () => {
		await press(screen(), "btn_refresh");
		// Frames pass between these taps, so the second is a new try with its own message. In the
		// next test none pass, and the second tap costs nothing.
		frames(2);
		await press(screen(), "btn_refresh");
	});
	expect(tips).toEqual([STRID.SXSB, STRID.SXSB]);
});

test("a double tap pays for one refresh, however quick the server is", async () => {
	const account = settler({ ingot: 50 });
	account.territory.freeRefreshesToday = 3;
	await visit(LAYER_ID.EARTHFIGHT, account);
	await press(screen(), "btn_refresh");
	await press(screen(), "btn_refresh");
	expect(player.ingot).toBe(40);
});

test("a refresh is offered only with its terms, and they follow the purse", async () => {
	const account = settler({ ingot: 9 });
	account.territory.freeRefreshesToday = 3;
	await visit(LAYER_ID.EARTHFIGHT, account);
	// The server gives 11 ingots while the screen is open. The result 9 + 11 - 10 = 10 shows that
	// the new purse was used, as 9 would have been too few.
	grant(account, "7,0,11;");
	await wait(0);
	await press(screen(), "btn_refresh");
	expect([player.ingot, tips]).toEqual([10, []]);

	await refusing(4101, 0, async () => {
		await visit(LAYER_ID.EARTHFIGHT, account);
		await press(screen(), "btn_refresh");
	});
	expect(sent()).toEqual([]);
});

test("midnight resets what is daily and nothing else", async () => {
	// Set before the account is made, because the four hours in `waitforinfo` count from here and
	// must outlast midnight. The two later visits fall five minutes before it and one minute after
	// it.
	clock.set(clock.midnight() - 10 * MINUTE);
	const waitforinfo = `50002,4,${clock.now() + 4 * HOUR};`;
	const account = settler({ dailyDuplicateInfo: "1;2;", territoryRefresh: 7, waitforinfo });
	account.territory.freeRefreshesToday = 3;
	await occupyFirst(account);
	// Cloned because the lands are live objects: without a copy the last check would compare them
	// with themselves. It is first called after the fight, so the fight's own changes are not
	// blamed on midnight.
	const lasting = () => structuredClone([account.territory.lands, player.waitforinfo, player.guajicity, player.coin]);
	const before = lasting();
	await comeBack(account, 5 * MINUTE);
	expect([says(screen(), "lb_fights"), player.dailyDuplicateInfo]).toEqual(["1/5", "1;2;"]);

	await comeBack(account, 6 * MINUTE);
	expect([says(screen(), "lb_fights"), says(screen(), "lb_refreshes")]).toEqual(["0/5", "Free refreshes: 3"]);
	expect(player).toMatchObject({ dailyDuplicateInfo: "", territoryRefresh: 0 });
	expect(lasting()).toEqual(before);
});
