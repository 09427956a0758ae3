/*
 * Plays the campaign through the client's own screens against the server's code in the same
 * process. A test makes an account, opens a screen for it with `visit`, presses widgets by name,
 * and then reads both the texts shown and the player's data. Because the account's record and the
 * server's clock are at hand, a test can change them between two presses. Where a fight starts and
 * the test goes on in the campaign, `sitThroughFight` has to come first.
 */
import { describe, expect, test, vi } from "vitest";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { find, isShown, Node, touches, Widget } from "#kit";
import { CityManager } from "#model/campaign/city-manager";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { MSG_level_onekey_rev } from "#msg/idle";
import { MSG_resume } from "#msg/resume";
import { MSG_user_roleInfo } from "#msg/role";
import { STAR_RANK_TYPE } from "#ui/campaign/args";
import type { TopMapLayer } from "#ui/campaign/top-map-layer";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { clock, HOUR, MINUTE } from "../server/clock";
import { bossTeam, stageTeam } from "../server/features/road-foes";
import { fight } from "../server/fights/fight";
import { teamOf } from "../server/fights/teams";
import { goodsOf, grant } from "../server/goods";
import { ask } from "./support/ask";
import {
	host,
	newPlayer,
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
import { answered, frames, until } from "./support/player";

const BOSS_BUTTON = "btn_gjgj1_gongneng3";

/**
 * The first press opens a window on the host, and only the button in that window starts the fight.
 */
async function challengeBoss(): Promise<void> {
	await press(screen(), BOSS_BUTTON);
	await press(host, "btn_fight");
}
async function sweep(): Promise<void> {
	await press(screen(), "btn_gjgj1_saodang");
	await press(host, "btn_sweep");
}
/**
 * Closes a window by a tap outside it. Frames run before the wait, so that the tap is worked off
 * and its requests are out, and again after it, so that the screen can change.
 */
async function tapBeside(): Promise<void> {
	touches.tap(10, 640);
	frames(0.5);
	await answered();
	frames(1.2);
}

describe("the boss", () => {
	test("a new player beats the first one, rises to level 2 and patrols the next city while the button cools down", async () => {
		await visit(LAYER_ID.FUBEN, newPlayer("beginner"));
		await press(screen(), BOSS_BUTTON);
		expect(says(host, "lb_title")).toBe("Zhuo County");
		// The guide looks its button up by name, so it must find the very one the window shows.
		expect(GuideManager.getTarget(GUIDE_BTN_NAME.BTN_RORAD_START)).toBe(host.byName("btn_fight"));
		await press(host, "btn_fight");
		// The reply has settled everything already: level and city have moved on before the fight
		// has been watched.
		expect(player).toMatchObject({ level: 2, exp: 0, guajicity: 50002 });
		expect(player.eventCityList.map(({ isCross }) => isCross)).toEqual([1, 0]);

		await sitThroughFight();
		expect([says(host, "lb_former"), says(host, "lb_level")]).toEqual(["1", "2"]);
		await tapBeside();
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.FUBEN);
		expect(texts(screen())).toContain("Fanyang");
		expect(isShown(find(screen(), "lb_gjgj1gn1_shijian", Widget))).toBe(true);
		// During the pause the button opens no window at all.
		await press(screen(), BOSS_BUTTON);
		expect(host.levelFight).toBeNull();

		await wait(MINUTE);
		// Moving the server's clock is not enough: the client has to learn that battletype is back
		// at 0, and the screen then needs a moment to take it up.
		await until("the end of the pause", () => MSG_resume.serverInfo.battletype === 0);
		frames(1.1);
		await press(screen(), BOSS_BUTTON);
		expect(says(host, "lb_title")).toBe("Fanyang");
	});

	test("the lead alone always wins the first city", () => {
		const lead = teamOf(newPlayer("beginner"));
		const stages = CityManager.getBaseDuplicateById.all().slice(0, 5).map(stageTeam);
		const foes = [...stages, ...CityManager.getCityList().slice(0, 1).map(bossTeam)];
		// Five stages and one boss, each with the seeds 0 to 299, make 1800 fights. Those lost, or
		// won with less than 30 percent left, are gathered, so a failure lists them.
		const worst = foes.flatMap((foe) => Array.from({ length: 300 }, (_, seed) => fight(lead, foe, { seed })));
		expect(worst.filter(({ won, red }) => !won || red.percentLeft < 30)).toEqual([]);
	});

	test("a defeat gives nothing and leaves the player where he is; the first one is counted apart", async () => {
		const account = newPlayer("beginner", { guajicity: 50012, level: 5 });
		// A beginner's list of cities doesn't reach 50012, so a veteran's is borrowed, cloned so
		// that the two records share nothing.
		account.role.roleeventcity = structuredClone(newPlayer("veteran").role.roleeventcity);
		await visit(LAYER_ID.FUBEN, account);
		const counted = vi.spyOn(UmengTools, "sendMessageTimes");
		for (let i = 0; i < 2; i++) {
			await challengeBoss();
			await sitThroughFight();
			expect(player).toMatchObject({ guajicity: 50012, ingot: 100 });
			// Ends the pause by hand and has the client ask for its state; otherwise the second
			// challenge of the loop would meet the button still cooling down.
			account.bossPause.end = 0;
			SceneManager.SendResume(0);
			await wait(0);
		}
		const events = counted.mock.calls.filter(([event]) => event === "L_guanqia");
		// The first defeat is counted twice, once for the player and once for the defeat; the
		// second adds only a defeat. That makes three labels.
		expect(events.map(([, label]) => label)).toEqual(["失败人数", "失败次数", "失败次数"]);
	});

	test("one who is beaten already is not offered, and not fought again", async () => {
		await visit(LAYER_ID.FUBEN, newPlayer("veteran", { guajicity: 50003 }));
		expect(texts(find(screen(), BOSS_BUTTON, Node))).toEqual(["Boss beaten", "Quick patrol"]);
		await press(screen(), BOSS_BUTTON);
		expect([host.levelFight, host.speedUpDiaLayer?.running]).toEqual([null, true]);
		// Opens the window past the button, which would not offer it. The fight must be refused
		// there too, with a tip.
		host.showLevelFightLayer(50003);
		await press(host, "btn_fight");
		expect([tips, SceneManager.isFight]).toEqual([[STRID.FBYTG], false]);
	});

	test("the fight and the pause come from their own reply, whatever becomes of the refreshes", async () => {
		await visit(LAYER_ID.FUBEN, newPlayer("veteran"));
		// Both refreshes fail while the boss is challenged, so fight and pause can come only from
		// the challenge's own reply.
		await refusing(1101, 0, () => refusing(1104, 0, challengeBoss));
		expect([SceneManager.isFight, MSG_resume.serverInfo.battletype]).toEqual([true, 1]);
	});
});

// Each row gives the VIP level, how many times a sweep pays, and whether the VIP button shows. It
// shows at 5 and 9, one level before the next multiple.
test.each([
	[0, 1, false],
	[5, 1, true],
	[6, 2, false],
	[9, 2, true],
	[10, 3, false],
	[12, 3, false],
])("a sweep at VIP %i pays %i times, and takes a rest of ten minutes", async (vipLevel, multiple, offersVip) => {
	await visit(LAYER_ID.FUBEN, newPlayer("veteran", { vipLevel }));
	const { coin } = player;
	await press(screen(), "btn_gjgj1_saodang");
	expect(find(host, "btn_vip", Widget).visible).toBe(offersVip);
	expect(isShown(find(host, "lb_multiple", Widget))).toBe(multiple > 1);
	await press(host, "btn_sweep");
	// A sixth of the hourly rate, cut to a whole number before it is multiplied: a rate of 1000
	// gives 166, and paid twice 332, not 333.
	const tenMinutes = Math.trunc(int(DataManager.getBaseCityInfoById(player.guajicity)?.goldrate) / 6);
	expect(player.coin - coin).toBe(tenMinutes * multiple);
	expect(goodsOf(String(DataManager.battleInfo["reward"]))).toHaveLength(3);

	await sitThroughFight();
	// Nine minutes lie within the rest of ten, so the second sweep ends in a tip and no fight.
	clock.advance(9 * MINUTE);
	await sweep();
	expect([tips, SceneManager.isFight]).toEqual([[STRID.TZSJBZ], false]);
});

test.each([1, 70])("at level %i an hour's patrol teaches what the road and the city promise", async (level) => {
	const account = newPlayer("veteran", { level, exp: 0 });
	await visit(LAYER_ID.FUBEN, account);
	await press(screen(), "btn_gjgj1sbt_bangzhu");
	clock.advance(HOUR + MINUTE);
	const [paid] = await ask<"4010">(MSG_level_onekey_rev.send);
	// A missing reward becomes -1, which can't match a promised rate, so a lost reply fails the
	// test instead of passing unnoticed.
	const taught = `${UI_Tools.getNumString(paid?.roadreward[0]?.rewardexp ?? -1)}/h`;
	expect([says(screen(), "lb_gjgj1_jingyan"), says(host, "lb_exp")]).toEqual([taught, taught]);
});

describe("a level rise", () => {
	// Sorted by height, the highest panel first, so that the checks don't depend on the order in
	// which the panels were added.
	const features = (): Node[] => find(host, "panel_features", Widget).children.toSorted((a, b) => b.y - a.y);
	// One point short of the next level, so that the smallest gain of experience brings the rise.
	const justBelow = (level: number) => ({ level, exp: int(DataManager.getBaseUpgradeInfoById(level)?.Lead) - 1 });

	test("lists three features: the open one leads there, the others name their level", async () => {
		const account = newPlayer("veteran", justBelow(13));
		await visit(LAYER_ID.MAP, account);
		grant(account, "26,0,1;");
		await wait(0);
		frames(1);
		// The first text of a panel is the feature's name, the last one its button or the level it
		// waits for.
		expect(features().map((panel) => [texts(panel)[0], texts(panel).at(-1)])).toEqual([
			["Daily Dungeons", "Go"],
			["Fifth Place", "Opens at\nlevel 15"],
			["Hero Shop", "Opens at\nlevel 15"],
		]);
		await press(features()[0] as Node, "btn_go");
		expect([SceneManager.getCurLayerId(), host.levelUp, player.needShowLevelUp]).toEqual([
			LAYER_ID.DAILYFIGHT,
			null,
			false,
		]);
	});

	test.each([
		["to its feature", false, LAYER_ID.DAILYFIGHT],
		["back, when the jump is refused", true, LAYER_ID.FUBEN],
	])("after a fight a button leads %s", async (_, isRefused, reached) => {
		await visit(LAYER_ID.FUBEN, newPlayer("veteran", justBelow(13)));
		// With the jump doing nothing, no new screen comes. The fight must still give way to the
		// patrol, and that must be visible again.
		if (isRefused) vi.spyOn(GoToAnywhere, "go").mockImplementation(() => {});
		await sweep();
		await sitThroughFight();
		await press(features()[0] as Node, "btn_go");
		expect([SceneManager.isFight, SceneManager.getCurLayerId(), isShown(screen())]).toEqual([false, reached, true]);
	});

	test("waits while a guide runs", async () => {
		const account = newPlayer("veteran", justBelow(13));
		await visit(LAYER_ID.MAP, account);
		vi.spyOn(GuideManager, "isGuiding").mockReturnValue(true);
		grant(account, "26,0,1;");
		await wait(0);
		frames(1);
		// The rise is put off, not dropped: the flag stays set while no window opens.
		expect([host.levelUp, player.needShowLevelUp]).toEqual([null, true]);
	});
});

describe("the map", () => {
	test.each([
		[0, "4006"],
		[1, "4001"],
	])("switches to a city with isfirstopen %i: the road is collected, then %s is sent", async (isfirstopen, id) => {
		const account = newPlayer("veteran");
		// The eleventh entry belongs to city 50011. Its 90,061,000 ms are 86,400 + 3,600 + 60 + 1
		// seconds, shown as 1d 1h 1m 1s.
		Object.assign(account.role.roleeventcity[10] ?? {}, { isfirstopen, startTime: 90_061_000 });
		await visit(LAYER_ID.MAP, account);
		await press(screen(), "city50011");
		expect([says(host, "lb_time"), says(host, "lb_exp")]).toEqual(["1d 1h 1m 1s", "20.40K/h"]);
		const refreshes = vi.spyOn(MSG_user_roleInfo, "send");
		await press(host, "btn_ok");
		// The order counts: the road's reward is collected for the old city before the switch is
		// sent.
		expect(sent().slice(0, 2)).toEqual(["4010", id]);
		expect(refreshes.mock.calls[0]?.[0]).toBe("20,2");
		expect([player.guajicity, SceneManager.getCurLayerId(), host.cityInfo]).toEqual([50011, LAYER_ID.FUBEN, null]);
	});

	test("territories stand on it only when they are asked for", async () => {
		await visit(LAYER_ID.MAP, newPlayer("veteran", { level: 40 }));
		expect(screen().byName("territory1")).toBeFalsy();
		(screen() as TopMapLayer).initEarth();
		await answered();
		const points = [1, 2].map((place) => screen().byName(`territory${place}`));
		// Each point hangs on its own sheet of the map, the first on earth1 and the second on
		// earth2.
		expect(points.map((point) => point?.parent?.name)).toEqual(["earth1", "earth2"]);
	});

	test("a city that is not reached takes no tap; the patrolled one leads to the patrol", async () => {
		await visit(LAYER_ID.MAP, newPlayer("veteran"));
		await press(screen(), "city50013");
		expect(host.cityInfo).toBeNull();
		await press(screen(), "city50012");
		expect([SceneManager.getCurLayerId(), host.cityInfo]).toEqual([LAYER_ID.FUBEN, null]);
	});
});

test.each([
	[241, "4"],
	[0, "–"],
])("with %i stars the tower's ranking tells a player his place among all who play here", async (maxStar, place) => {
	// Hides the imported `player` within this test: here it is an account on the server. The other
	// account, with 242 stars, ranks above it in both rows; without stars there is a dash for a
	// place.
	const [player, better] = [maxStar, 242].map((stars) => {
		const one = newPlayer("beginner");
		one.role.roletower.maxStar = stars;
		return one;
	});
	await visit(LAYER_ID.MAP, player);
	host.showStarRankInfo({}, STAR_RANK_TYPE.TOWER);
	frames(0.5);
	await answered();
	const own = host.byName("own") as Node;
	expect([sent(), says(own, "lb_rank"), says(own, "lb_beside")]).toEqual([["2063"], place, String(maxStar)]);
	expect(texts(host.starRank)).toEqual(expect.arrayContaining([better?.role.roleinfo.rolename, "242"]));
});
