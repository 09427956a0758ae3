/*
 * Takes the manors from the first fight to the collected rewards, with the client's screens on one
 * side and the server's handlers and clock in the same process on the other. landlord prepares an
 * account with manors and heroes and has to come before the helpers that choose a hero. Tests then
 * press through the screens, or use ask to call a handler directly where the screen is not the
 * point. Time moves through later, which shifts both clocks together, and withLostReplies lets
 * requests succeed on the server while the client hears nothing.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, find, type Node, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { getTankSellList } from "#model/heroes/hero-lists";
import { getThingsByStr } from "#model/items";
import { MANORSTATUS, ManorPatrolManager } from "#model/manor-patrol/manor-patrol-manager";
import { TankManager } from "#model/tank/tank-manager";
import { MSG_manorPatrol_updateRewards } from "#msg/manor-patrol";
import { NetManager } from "#net/net-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import type { RowList } from "#ui/widgets/row-list";
import { clock, HOUR } from "../server/clock";
import { listHandlers } from "../server/handlers";
import {
	account,
	has,
	host,
	list,
	player,
	press,
	says,
	screen,
	settled,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { frames, until } from "./support/player";

const { NOTOPEN, CANATTACK, CANPATROL, PATROLING } = MANORSTATUS;
const GUO_JIA = 80018;
const GUAN_YU = 80011;
const BREAK_STONE = 70018;

const where = (): number => SceneManager.getCurLayerId();
const cell = (manor: number): Node => find(screen(), `pl_tzldxl2_lingdi${manor}`, Widget);
const tapManor = (manor: number): Promise<void> => press(cell(manor), "img_lingdi");
/**
 * map hands getManorStatus the index as a second argument and calls it without its class as this,
 * so that method must cope with both.
 */
const statuses = (): number[] => [1, 2, 3].map(ManorPatrolManager.getManorStatus);
/**
 * The values become strings before they reach the handler, and its return code comes back. No
 * request of the client is involved, so a test can change the server's state behind the client's
 * back.
 */
const ask = (id: number, ...values: unknown[]) => listHandlers.get(id)?.(account(), values.map(String));
/**
 * Gives the first hero of the kind, so with two Guo Jia repeated calls name the same one. A kind
 * that is not owned gives an empty id.
 */
const heroOf = (kind: number): string => player.tankList.find(({ tankID }) => tankID === kind)?.id ?? "";

/** Two manors are his, and two Guo Jia and a Guan Yu. */
async function landlord(info: object = {}): Promise<void> {
	await has(`1,${GUO_JIA},2;1,${GUAN_YU},1;`, ({ rolehouse, roleinfo }) => {
		// info is spread last so that a case can override the vigor of 30 as well as add other
		// fields.
		Object.assign(roleinfo, { vigor: 30, ...info });
		for (const houseId of [1, 2])
			rolehouse.push({ houseId, tankSeqId: "", guardId: 0, Finishtime: 0, Incometime: 0, Rwards: "" });
	});
	// The challenge list is visited first because the tests expect the way back from the map to
	// end there.
	await visit(LAYER_ID.CHALLENGELIST);
	await visit(LAYER_ID.LINGDIXUNLUO);
}
/**
 * The manor has to be his and free, otherwise its page has no button for adding a hero.
 */
async function heroList(manor: number): Promise<Node[]> {
	await tapManor(manor);
	await press(screen(), "btn_tzldxltjwj2_tianjia");
	frames(1);
	return (find(host, "list", Widget) as RowList<unknown>).cells;
}
async function chooseGuoJia(): Promise<void> {
	const rows = await heroList(1);
	await press(rows.find((row) => says(row, "lb_name") === "Guo Jia") ?? null, "btn_zlbsz_shangzhen");
}
async function challenge(): Promise<void> {
	await press(screen(), "btn_tzldxltz3_tiaozhan");
	// The condition also drives the game: each check runs another half second of frames, without
	// which the fight would stand still.
	await until("the fight's result", () => {
		frames(0.5);
		return host.battleResult !== null;
	});
	frames(4);
	await settled();
	// After a defeat the first tap only takes its hint away.
	for (let taps = 0; taps < 2 && host.battleResult; taps++) touches.tap(20, 20);
	await settled();
	frames(1.5);
}
/** Both clocks go on; the client's learns it from the server. */
async function later(time: number): Promise<void> {
	clock.advance(time);
	// The client's time is ahead by less difference, so taking off the same amount moves it
	// forward as far as the server's clock.
	player.timedifference -= time;
	// Slightly over a second, so that anything done once a second gets its turn.
	frames(1.1);
	await settled();
}

/** The server carries out the next so many requests, and their replies are lost. */
async function withLostReplies(count: number, act: () => Promise<void>): Promise<void> {
	// Both are taken before they are replaced: the mock needs the real fetch, and the pause has to
	// be restored when the test ends, even after a failure.
	const [{ fetch }, { PAUSE }] = [globalThis, NetManager];
	let left = count;
	NetManager.PAUSE = 1;
	onTestFinished(() => void Object.assign(NetManager, { PAUSE }));
	vi.spyOn(globalThis, "fetch").mockImplementation(async (url, init) => {
		// The real request is awaited before the error is thrown, so the server has already acted
		// when the client believes the request lost. Requests without content= pass through and
		// are not counted.
		const answer = await fetch(url, init);
		if (String(url).includes("content=") && left-- > 0) throw new Error("lost");
		return answer;
	});
	await act();
	await until("the queue is through", () => !NetManager.sending);
	await settled();
}

test("a locked manor tells why, a lost fight takes nothing, a win opens the next; the way back ends outside", async () => {
	await visit(LAYER_ID.CHALLENGELIST);
	await visit(LAYER_ID.LINGDIXUNLUO);
	await tapManor(2);
	expect([told(), where()]).toEqual([STRID.TGSYGK, LAYER_ID.LINGDIXUNLUO]);
	await tapManor(1);
	expect(says(screen(), "lb_tzldxltz3_zhanli")).toBe("9000");
	await challenge();
	expect([statuses(), player.getItemNumByItemId(BREAK_STONE)]).toEqual([[CANATTACK, NOTOPEN, NOTOPEN], 0]);

	// The same challenge is fought twice; raising the heroes in between is what turns the defeat
	// into a win.
	await has("", ({ roletank }) => {
		for (const hero of roletank) Object.assign(hero, { tankLevel: 120, tankBreakthrough: 12, tankReformLevel: 10 });
	});
	await challenge();
	expect([statuses(), player.getItemNumByItemId(BREAK_STONE)]).toEqual([[CANPATROL, CANATTACK, NOTOPEN], 10]);
	// A manor already won cannot be fought for again: the press gives a tip and the list still
	// holds one house.
	await press(screen(), "btn_tzldxltz3_tiaozhan");
	expect([told(), player.houseList.length]).toEqual([STRID.GZDYTZ, 1]);

	await press(screen(), "btn_back");
	expect([shows(cell(1), "panel_free"), shows(cell(2), "img_shuoding"), shows(cell(3), "img_shuoding")]).toEqual([
		true,
		false,
		true,
	]);
	await press(screen(), "btn_back");
	expect(where()).toBe(LAYER_ID.CHALLENGELIST);
});

test("a hero patrols, the log fills, and what he brings is collected", async () => {
	await landlord({ vipLevel: 3 });
	await chooseGuoJia();
	await press(screen(), "btn_tzldxlksxl3_putong");
	await press(host, "img_tzldxlxlfs_zhongji");
	expect(told()).toBe("This opens at VIP 4.");
	// The level rises while the pop-up is open, and the way just refused has to open without the
	// pop-up being shown again.
	await has("", { vipLevel: 4 });
	await press(host, "img_tzldxlxlfs_gaoji");
	expect(told()).toBe("This opens at VIP 8.");
	await press(host, "img_tzldxlxlfs_zhongji");
	// The second press must not clear the choice, so eight hours and their price of 55 still
	// stand.
	await press(screen(), "cb_tzldxlksxl3_8h", "cb_tzldxlksxl3_8h");
	expect(texts(screen())).toEqual(expect.arrayContaining([STRID.ZJXL, "10", "55", "4–6"]));
	const { ingot } = player;
	await press(screen(), "btn_tzldxlksxl3_kaishi");
	expect([where(), player.vigor, ingot - player.ingot]).toEqual([LAYER_ID.LINGDI_XUNLUOZHONG, 20, 55]);
	expect([list().entries, find(screen(), "btn_tzldxlxl3_lingqu", Button).bright]).toEqual([[], false]);
	// He owns two Guo Jia, and the one on patrol may not be sold, which leaves one.
	expect(getTankSellList().filter(({ tankID }) => tankID === GUO_JIA)).toHaveLength(1);

	await later(HOUR);
	expect(texts(list()).join("")).toMatch(/^\[\d\d:\d\d:\d\d\]Guo Jia.*x\d+/);
	await later(7 * HOUR);
	expect(says(screen(), "lb_closing")).toBe(STRID.BCXLWC);
	expect(list().offset).toEqual(list().nearOffset);
	// The list has followed the log to its near end. Once the player has scrolled away, an
	// unrelated change of the account must not pull it back.
	list().offset = list().farOffset;
	await has("6,0,1;");
	frames(1);
	expect(list().offset).toEqual(list().farOffset);
	// Read before the rewards are collected, to compare with what arrives. Eight different times
	// mean one find for each of the eight hours, and the Guo Jia fragments, id 280018, must lie
	// within the promised 4 to 6.
	const pool = ManorPatrolManager.getManorInfoFromServer(1)?.rewardArr ?? [];
	const fragments = pool.reduce((sum, { id, num }) => sum + (id === 280018 ? num : 0), 0);
	expect([new Set(pool.map(({ time }) => time)).size, fragments >= 4 && fragments <= 6]).toEqual([8, true]);
	await press(screen(), "btn_tzldxlxl3_lingqu");
	await press(host, "btn_tzldxlxljl_lingqu");
	expect([where(), statuses()[0], TankManager.getTankChipsNum(GUO_JIA)]).toEqual([
		LAYER_ID.LINGDIXUNLUO,
		CANPATROL,
		fragments,
	]);
	await press(screen(), "btn_back");
	expect(where()).toBe(LAYER_ID.CHALLENGELIST);
});

test("one hero of a kind is offered; who patrols comes last without a button, and rides on the map until his time is up", async () => {
	await landlord();
	// Guan Yu goes out on manor 1, in the first way and for four hours. The map is then visited
	// again so that it shows him.
	ask(2102, 1, heroOf(GUAN_YU), 1, 4);
	await visit(LAYER_ID.CHALLENGELIST);
	await visit(LAYER_ID.LINGDIXUNLUO);
	expect(says(cell(1), "lb_daojishi")).toMatch(/^04:00:00/);
	await later(4 * HOUR);
	expect(shows(cell(1), "panel_time")).toBe(false);
	// His time is up but nothing has been collected, so he still counts as away: last and without
	// a button. The two Guo Jia share one row.
	const rows = await heroList(2);
	expect(rows.map((row) => [says(row, "lb_name"), shows(row, "btn_zlbsz_shangzhen")])).toEqual([
		["Guo Jia", true],
		["Guan Yu", false],
	]);
});

test.each([
	["once", 1],
	["until the queue gives up", 4],
])("replies that are lost %s cost nothing twice and hide nothing", async (_how, count) => {
	await landlord();
	await chooseGuoJia();
	// Vigor falls from 30 to 25 once, however often the request is repeated, and the screen still
	// reaches the patrol.
	await withLostReplies(count, () => press(screen(), "btn_tzldxlksxl3_kaishi"));
	expect([where(), player.vigor, statuses()[0]]).toEqual([LAYER_ID.LINGDI_XUNLUOZHONG, 25, PATROLING]);
	// Needed before the second round, or withLostReplies would take the mock for the real fetch.
	vi.mocked(fetch).mockRestore();
	await later(4 * HOUR);
	await press(screen(), "btn_tzldxlxl3_lingqu");
	await withLostReplies(count, () => press(host, "btn_tzldxlxljl_lingqu"));
	expect([where(), TankManager.getTankChipsNum(GUO_JIA)]).toEqual([LAYER_ID.LINGDIXUNLUO, 1]);
});

test("an overdue income is asked for with pauses; a slot without its hero leads back to the map", async () => {
	await landlord();
	await chooseGuoJia();
	await press(screen(), "btn_tzldxlksxl3_kaishi");
	const honest = listHandlers.get(2104) ?? expect.unreachable();
	const asked = vi.spyOn(MSG_manorPatrol_updateRewards, "send");
	// The handler now answers without paying the income, so it stays overdue. Over the next four
	// seconds the client may not ask again: one request in all.
	listHandlers.set(2104, () => 0);
	await later(HOUR);
	for (let second = 0; second < 4; second++) await later(1000);
	listHandlers.set(2104, honest);
	expect([asked.mock.calls.length, says(screen(), "lb_income_time")]).toEqual([1, "00:00:00"]);
	// Only the server's clock moves, and the reward is collected without the client. When the
	// client asks again it finds the slot without a hero and has to leave the patrol screen.
	clock.advance(3 * HOUR);
	ask(2103, 1);
	frames(10);
	await settled();
	expect(where()).toBe(LAYER_ID.LINGDIXUNLUO);
});

test.each([
	["a manor that is not his", {}, [3, GUAN_YU, 1, 4], 0],
	["hours that are not on offer", {}, [2, GUAN_YU, 1, 5], 0],
	["the lead", {}, [2, 83000, 1, 4], 0],
	["a manor on patrol", {}, [1, GUAN_YU, 1, 4], 40],
	["a hero on patrol", {}, [2, GUO_JIA, 1, 4], 41],
	["a way above his VIP level", { vipLevel: 3 }, [2, GUAN_YU, 2, 4], 28],
	["too little vigor", { vigor: 9 }, [2, GUAN_YU, 1, 4], 36],
	["too few ingots", { ingot: 29 }, [2, GUAN_YU, 2, 4], 5],
])("the server refuses %s", async (_what, info, [manor, kind = 0, ...terms], code) => {
	await landlord(info);
	// Manor 1 and the first Guo Jia are busy from here on, which two of the cases need. This
	// patrol also costs 5 vigor, so the case that starts with 9 has 4 left. Vigor is read
	// afterwards, because a refusal must leave it as it is.
	ask(2102, 1, heroOf(GUO_JIA), 1, 4);
	const { vigor } = account().role.roleinfo;
	expect([ask(2102, manor, heroOf(kind), ...terms), account().role.roleinfo.vigor]).toEqual([code, vigor]);
	expect([ask(2103, 1), ask(2103, 2), ask(2101, 4)]).toEqual([40, 42, 0]);
});

test("the log has words for everything that can come", () => {
	// Joining the two strings works as long as the first ends with its separator. The filter keeps
	// the goods whose description lacks the |&| mark, so a failure names them.
	const goods = DataManager.getBaseHouseInfoById
		.all()
		.flatMap(({ xunluo, jiesuan }) => getThingsByStr(xunluo + jiesuan));
	const own = { type: ITEM_TYPE.TANK_PIECE, id: 280001, num: 2 };
	expect([...goods, own].filter((good) => !ManorPatrolManager.getPatrolRewardDesc(good).includes("|&|"))).toEqual([]);
});
