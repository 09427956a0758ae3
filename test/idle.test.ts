/*
 * Runs the client against a server in the same process and follows the patrol through fights,
 * absences, lost answers and other screens. Each test logs in with enter(), which resets the
 * records of requests and notices, and then moves time with play(), which keeps the client's
 * frames and the server's clock in step. Advancing the clock alone stands for time in which the
 * client draws nothing. The tests can therefore compare what the player sees with what the
 * server's account really holds. A test also fails if it leaves an error in the log.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import type { Replies } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { FightMainState2 } from "#fight2/fight-main-layer2";
import {
	announce,
	Bar,
	director,
	EditBox,
	find,
	log,
	type Node,
	Particles,
	RichText,
	TableView,
	Text,
	Widget,
} from "#kit";
import { ticking } from "#kit/frame";
import { heldOf } from "#model/cost-test";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { IdleManager } from "#model/idle/idle-manager";
import { ports } from "#model/ports";
import { WSChat } from "#msg/chat";
import { sender } from "#msg/player-request";
import { NET } from "#net/net";
import { requests } from "#shot/requests";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { AdventureMainLayer } from "#ui/idle/adventure-main-layer";
import { AdventureArgs } from "#ui/idle/args";
import { Tips } from "#utils/tips";
import "#ui/activity/index";
import "#ui/heroes/index";
import "#ui/idle/index";
import "#ui/level-up/index";
import "#ui/rewards/index";
import { accountOf } from "../server/accounts";
import { beginPause } from "../server/boss-pause";
import { clock, DAY, HOUR, MINUTE } from "../server/clock";
import { handlers, REFUSED } from "../server/handlers";
import { type Listening, listen } from "../server/listen";
import { answered, frames, holdNextReply, loseNextReply, tap, until } from "./support/player";

let server: Listening;
/** The ids of the messages that the server has heard, and those that it refuses for now. */
const heard: number[] = [];
const refused = new Set<number>();
/**
 * The spies on rewards and notices only listen; the real functions still run.
 */
const flown = vi.spyOn(SceneManager, "ShowRewardList");
const tips = [vi.spyOn(Tips, "showTips"), vi.spyOn(UI_Tools, "showTips")];
/**
 * Notices go out by two ways, and the calls are listed spy by spy, so their order is not that of
 * time.
 */
const told = (): string[] => tips.flatMap(({ mock }) => mock.calls.flat());

beforeAll(async () => {
	server = await listen();
	// The handlers must be registered before the loop below can wrap them. Setting a key that the
	// map already has adds no entry, so the loop comes to an end.
	await import("../server/game");
	for (const [id, answer] of handlers)
		handlers.set(id, (request) => {
			// Noted before the refusal is decided, so that refused requests count as well.
			heard.push(id);
			return refused.has(id) ? REFUSED : answer(request);
		});
	// What is read from the disk once takes no test's time.
	await enter("nobody");
});
afterEach(() => expect(log.errors()).toEqual([]));
afterAll(() => server.close());

/**
 * Read anew on each call: a fight or a new login replaces the layer.
 */
const screen = (): AdventureMainLayer => SceneManager.layers[LAYER_ID.FUBEN] as AdventureMainLayer;
const host = () => SceneManager.getTopLayer();
const player = () => DataManager.roleBaseInfo;
/**
 * The server's own record, which can differ from player(), the client's copy, until that is
 * updated.
 */
const onServer = () => accountOf(DataManager.uid).role.roleinfo;
const count = (id: number): number => heard.filter((one) => one === id).length;
/**
 * Only rich texts count, one string for each; runs without text, such as pictures, add nothing.
 */
const wordsOf = (root: Node): string[] =>
	root.tree.flatMap((node) =>
		node instanceof RichText ? node.elements.map((run) => ("text" in run ? run.text : "")).join("") : [],
	);

async function enter(uid: string): Promise<void> {
	SceneManager.showLogin();
	// Also brings back the right server after a test that has pointed the client elsewhere.
	Object.assign(DataManager, { uid, serverUrl: server.url });
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	AdventureArgs.g_FirstEnter = true;
	// Cleared after the login but before the idle screen opens, so that screen's first requests
	// are counted. This is why one return from the background makes two requests 4004.
	heard.length = 0;
	refused.clear();
	vi.clearAllMocks();
	SceneManager.showScene();
	await answered();
	frames(0.3);
}

/** Lets the game's time pass, and the server's with it; gives the seconds until something held. */
async function play(seconds: number, holds = (): boolean => false): Promise<number> {
	let time = 0;
	// The condition is tested before each tenth of a second: if it holds already, no time passes
	// and 0 is returned. If it never holds, the result is about the full limit, so callers that
	// need the event must check it themselves.
	for (; time < seconds && !holds(); time += 0.1) {
		clock.advance(100);
		// Three frames of a thirtieth of a second match the 100 ms of the server's clock.
		for (let i = 0; i < 3; i++) director.step(1 / 30);
		// Waiting for an answer takes real time but no game time, so a slow machine does not
		// change the results.
		if (requests.waiting > 0) await answered();
	}
	return time;
}
const isIn = (state: number) => (): boolean => screen().fightLayer.curState === state;

test("a new player sees the hero walk, fight and win within a minute, and the reward fly to its counter", async () => {
	await enter("beginner-first");
	const { coin } = player();
	const hero = screen().fightLayer.patrolLayer._myHero;
	const start = hero.position;
	// Read before the fight, because the road then moves on to the next event and its reward.
	const promised = UI_Tools.getItemListByStr(screen().loop.curRoadInfo?.eventrewardn);
	let time = await play(1.5);
	expect(hero.position).not.toEqual(start);
	expect(find(screen(), "lb_rorad_2", Text).text).toMatch(/^1[23]$/);

	time += await play(60, isIn(FightMainState2.SHOW_RESULT));
	const counter = find(director.scene as Node, "img_snr_jinbi", Widget);
	const { x, y, width, height } = counter.worldRect;
	// The flying pieces are children of the scene itself; one has arrived when it is within 5 of
	// the counter's centre.
	const isOnCounter = (piece: Node): boolean => Math.hypot(piece.x - x - width / 2, piece.y - y - height / 2) < 5;
	time += await play(3, () => director.scene?.children.some(isOnCounter) === true);
	expect(director.scene?.children.some(isOnCounter)).toBe(true);
	time += await play(3, isIn(FightMainState2.READY));
	expect(time).toBeLessThan(45);

	expect(player().coin).toBe(coin + (promised[0]?.num ?? 0));
	// The records name what this event gave, not what the next one will.
	expect(wordsOf(screen().battleRecord).filter((line) => line.includes(STRID.HDE.trim()))).toEqual(
		promised.map(({ name, num }) => `Gained: ${name} x${num}`),
	);
	expect(player().getEventCityById(player().guajicity)?.duplicateid).toBe(
		IdleManager.getStageIds(player().guajicity)[1],
	);
	expect(player().duplicateList.map(({ duplicateId }) => duplicateId)).toEqual([600101]);
	// Empty texts may have been passed, but no reward was listed in this way on top of the flight.
	expect(flown.mock.calls.flat().join("")).toBe("");
});

test("after an hour in the background the report tells what was won, once, and it is there", async () => {
	await enter("filled");
	expect(host().gameReport).toBeNull();
	const { coin } = player();
	announce("game_on_hide");
	await play(70);
	// Frames went on for 70 seconds, yet a hidden game asks for no event.
	expect(count(4005)).toBe(0);
	clock.advance(HOUR);
	announce("game_on_show");
	await answered();

	expect(wordsOf(host())[0]).toMatch(/^Offline patrol: 1h 0m\nIn Xingyang, you met 60 events/);
	// The city's rate is the coin of one hour, so this absence pays it exactly once.
	expect(player().coin).toBe(coin + Number(IdleManager.getCity()?.goldrate));
	frames(0.5);
	tap(host(), "btn_tckgjkszd2_queding");
	expect(host().gameReport).toBeNull();
	expect(flown).toHaveBeenLastCalledWith(expect.stringMatching(`^6,0,${IdleManager.getCity()?.goldrate};29,0,`));

	// The report has been claimed, and a new login must not bring it back.
	await enter("filled");
	expect(host().gameReport).toBeNull();
});

test("whoever looks away for a moment goes on where he was, though he has not signed in today", async () => {
	await enter("beginner-restless");
	// Set on both sides, so that the client knows it at once and an update from the server does
	// not undo it.
	onServer().signactivity = player().signactivity = "0,0";
	SceneManager.showLayer(LAYER_ID.ZHENRONG);
	announce("game_on_hide");
	clock.advance(3000);
	announce("game_on_show");
	await play(1);
	// One 4004 from the login and one from the return, and no way to the sign-in.
	expect([count(4004), SceneManager.getCurLayerId()]).toEqual([2, LAYER_ID.ZHENRONG]);
});

/** The night's report has brought a level, and has been read. */
async function riseOvernight(): Promise<void> {
	announce("game_on_hide");
	clock.advance(8 * HOUR);
	announce("game_on_show");
	await play(1);
	// Set by hand, so the test does not depend on how much a night yields. It must come before the
	// report is closed, as closing it is what leads on to the news.
	player().needShowLevelUp = true;
	tap(host(), "btn_tckgjkszd2_queding");
}

test.each([
	["stays on the road is led to the sign-in, which no window covers", LAYER_ID.FUBEN, LAYER_ID.ACTIVITY, false],
	["has gone to the lineup stays there", LAYER_ID.ZHENRONG, LAYER_ID.ZHENRONG, true],
])("after a report that brought a level whoever %s", async (_, place, end, keepsWindow) => {
	await enter(`beginner-risen-${place}`);
	onServer().signactivity = player().signactivity = "0,0";
	// Opened before the absence: on the way to the sign-in it has to go, in the lineup it has to
	// stay.
	host().showSpeedUpDiaLayer();
	await riseOvernight();
	SceneManager.showLayer(place);
	await play(5);
	tap(host(), "lb_hint");
	await play(1);
	expect([SceneManager.getCurLayerId(), host().speedUpDiaLayer?.running ?? false]).toEqual([end, keepsWindow]);
});

test("the news of a new level follows the report, though the phone is turned in between", async () => {
	await enter("beginner-turned");
	await riseOvernight();
	for (const height of [1500, 1280]) {
		director.reshape(720, height);
		await play(1.5);
	}
	await play(2);
	expect(host().levelUp?.running).toBe(true);
});

test("a second time away is reported when the first report has been read", async () => {
	await enter("beginner-twice-away");
	for (const hours of [1, 8]) {
		announce("game_on_hide");
		clock.advance(hours * HOUR);
		announce("game_on_show");
		await play(1);
	}
	// The login and the first return make two requests. The second return has sent none, since its
	// eight hours wait until the first report is closed.
	expect([count(4004), wordsOf(host())[0]]).toEqual([2, expect.stringMatching(/: (0h 59m|1h 0m)/)]);
	tap(host(), "btn_tckgjkszd2_queding");
	await play(1);
	expect(wordsOf(host())[0]).toMatch(/: (7h 59m|8h 0m)/);
});

test("whoever comes back to a guide reads the report when that is over", async () => {
	await enter("beginner-guided");
	const guiding = vi.spyOn(GuideManager, "isGuiding").mockReturnValue(true);
	announce("game_on_hide");
	clock.advance(HOUR);
	announce("game_on_show");
	await play(5);
	// The client shows nothing, and the server still keeps the 59 events unclaimed, so they are
	// not lost while the guide runs.
	expect([host().gameReport, accountOf(DataManager.uid).road?.waiting.events]).toEqual([null, 59]);
	guiding.mockRestore();
	await play(1);
	expect(wordsOf(host())[0]).toMatch(/^Offline patrol: (0h 59m|1h 0m)/);
});

test.each([
	[
		"a fight",
		() => {
			SceneManager.showFight();
			return () => SceneManager.BackGameScene();
		},
	],
	[
		"a guide",
		() => {
			// begin starts the hindrance and gives back the function that ends it; void only drops
			// the spy that mockRestore might return.
			const guiding = vi.spyOn(GuideManager, "isGuiding").mockReturnValue(true);
			return () => void guiding.mockRestore();
		},
	],
])("a report that was under way as %s began is there when that is over", async (what, begin) => {
	await enter(`beginner before ${what}`);
	SceneManager.showLayer(LAYER_ID.ZHENRONG);
	// Has to be set up before the return sends its request.
	const arrive = holdNextReply(4004);
	announce("game_on_hide");
	clock.advance(HOUR);
	announce("game_on_show");
	// The count reaches 2 with the request of the return. From here until arrive() the answer is
	// under way, and the hindrance begins in this gap.
	await until("the server's answer", () => count(4004) === 2);
	const end = begin();
	await arrive();
	frames(1);
	expect(host().gameReport).toBeNull();
	end();
	await play(1);
	expect(wordsOf(host())[0]).toMatch(/^Offline patrol: (0h 59m|1h 0m)/);
});

/** Gives the pieces that the next event will bring. */
function promisePieces(): () => number {
	const PIECE = 280037;
	const { road } = accountOf(DataManager.uid);
	// Appended to the reward that the server has planned, in its form of type, id and number. The
	// client knows nothing of it until it asks for the road again.
	if (road) road.next.reward += `${ITEM_TYPE.EQUIP_PIECE},${PIECE},7;`;
	// Gives a function and not a number, so that the pieces are counted when the test asks.
	return () => heldOf(ITEM_TYPE.EQUIP_PIECE, PIECE);
}

test("what an event gave is there, though its answer was lost as the phone was locked", async () => {
	await enter("beginner-locked");
	const pieces = promisePieces();
	screen().loop.UpdateItemList();
	await answered();
	loseNextReply(4005);
	// Waits only until the server has heard the request: it has paid by then, but the client does
	// not know.
	await play(30, () => count(4005) > 0);
	announce("game_on_hide");
	clock.advance(MINUTE / 2);
	announce("game_on_show");
	await play(1);
	// Exactly 7: neither lost with the answer nor given a second time by the report.
	expect(pieces()).toBe(7);
});

test("what an event gave is there, though an older answer about the record comes after the loss", async () => {
	await enter("beginner-overtaken");
	const pieces = promisePieces();
	const { loop } = screen();
	loop.UpdateItemList();
	await answered();
	// The answer is held here and let go only after the loss, so it tells of the time before the
	// event.
	const arrive = holdNextReply(1101);
	if (loop.curRoadInfo) loop.OnUpdateInfo(loop.curRoadInfo);
	clock.advance(MINUTE);
	loseNextReply(4005);
	// Called directly, with the event due because of the minute above, so the test need not play
	// through the whole countdown.
	loop.EventEndCallback();
	await until("the loss", () => find(screen(), "lb_rorad_1", Text).text === STRID.XLCXLJ);
	await arrive();
	await play(6);
	expect(pieces()).toBe(7);
});

test("after a lost answer and minutes without a line the next event tells what it gives itself", async () => {
	await enter("beginner-in-a-tunnel");
	loseNextReply(4005);
	await play(30, () => count(4005) > 0);
	// Promised only after the first event was heard, so the pieces belong to the next one.
	const pieces = promisePieces();
	// Nothing answers there, so every request fails.
	DataManager.serverUrl = "http://127.0.0.1:9";
	await play(100);
	DataManager.serverUrl = server.url;
	await play(40, isIn(FightMainState2.FIGHT));
	// The fight must carry its own reward and not that of the event whose answer was lost.
	expect(screen().fightLayer.curReward).toContain(",7;");
	expect(pieces()).toBe(7);
});

test("a lost fight on the road pays nothing and passes no stage", async () => {
	await enter("beginner-outmatched");
	const { role } = accountOf(DataManager.uid);
	// Puts a beginner in a city far beyond his strength. The handler is called directly, so the
	// client plays no part.
	role.roleinfo.guajicity = 50020;
	const { coin } = onServer();
	clock.advance(20_000);
	const reply = handlers.get(4005)?.({ uid: DataManager.uid }) as Replies["4005"];
	// Proves that there was a fight; an event without one would leave the coins alone too.
	expect(reply.battleOrderTower).toBeDefined();
	expect([onServer().coin, role.roleduplicate]).toEqual([coin, []]);
});

test("quick patrols get dearer as the day goes on", async () => {
	await enter("somebody in a hurry");
	Object.assign(onServer(), { vipLevel: 12, ingot: 1000 });
	// The price is what each call takes from the purse. The clock stands still, so all four fall
	// on the same day, and the rise comes with the fourth.
	const prices = [1, 2, 3, 4].map(() => {
		const { ingot } = onServer();
		handlers.get(4003)?.({ uid: DataManager.uid });
		return ingot - onServer().ingot;
	});
	expect(prices).toEqual([20, 20, 20, 30]);
});

test("the road holds as many hours as the VIP level allows, and a claim brings them home", async () => {
	await enter("beginner-away");
	const { coin } = player();
	clock.advance(3 * DAY);
	host().showRoadRewardLayer({ roadid: 1 });
	frames(0.5);
	tap(host(), "btn_tckgjkszd_lingqu");
	await answered();
	expect(host().roadRewardLayer).toBeNull();
	// Of the 72 hours away only 12 are paid.
	expect(player().coin).toBe(coin + 12 * Number(IdleManager.getCity()?.goldrate));
});

test("a hundred changes of tab and fights in between leave one loop, one countdown and no more nodes", async () => {
	await enter("beginner-tabs");
	/** Without the window, in which arrows and petals come and go, and the sparks round a festival's button. */
	const census = (): number[] => {
		const sparks = screen().tree.filter(({ parent }) => parent instanceof Particles);
		const moving = new Set<unknown>([...screen().fightLayer.patrolLayer.tree, ...sparks]);
		// Two numbers: the nodes in the scene and the things that are called with each frame. A
		// forgotten countdown would show in the second even if its node is gone.
		return [director.scene?.tree ?? [], [...ticking]].map((nodes) => nodes.filter((node) => !moving.has(node)).length);
	};
	await play(3);
	const before = census();
	for (let turn = 1; turn <= 100; turn++) {
		SceneManager.showLayer(LAYER_ID.MALL);
		SceneManager.showLayer(LAYER_ID.FUBEN);
		// Only every twentieth turn goes on to a fight, which makes five of them.
		if (turn % 20 > 0) continue;
		const former = screen();
		SceneManager.showFight();
		SceneManager.BackGameScene();
		await play(0.3);
		// The fight must have replaced the idle screen; a former one still alive would keep its
		// own loop.
		expect(former.alive).toBe(false);
	}
	await play(3);
	expect(census()).toEqual(before);

	heard.length = 0;
	await play(140);
	// A second loop would send its requests as well and raise these counts.
	expect([count(4005), count(4002)]).toEqual([3, 3]);
	// The census leaves the patrol out, so its nodes are limited here.
	expect(screen().fightLayer.patrolLayer.tree.length).toBeLessThan(300);
});

test("whoever goes elsewhere after a long fight misses no event of the road, and sees what it gives", async () => {
	await enter("beginner-fighter");
	const PIECE = 280037;
	const account = accountOf(DataManager.uid);
	const { role, deeds } = account;
	const busy = vi.spyOn(ports, "showConnecting");
	SceneManager.showLayer(LAYER_ID.MALL);
	for (const place of [LAYER_ID.ZHENRONG, LAYER_ID.MALL]) {
		const { coin } = player();
		SceneManager.showFight();
		await play(200);
		// No coins reach the player while the fight covers the screen.
		expect(player().coin).toBe(coin);
		const { road } = account;
		// The pieces are put among what waits for him, and the answer that brings them is lost at
		// first, so the client must ask again.
		if (road) road.waiting = { ...road.waiting, things: `${ITEM_TYPE.EQUIP_PIECE},${PIECE},7;` };
		loseNextReply(4004);
		SceneManager.BackGameScene();
		host().showLevelUpLayer(true);
		await play(5);
		host().removeLevelUpLayer();
		SceneManager.showLayer(place);
		await play(160);
		expect(player().coin).toBeGreaterThan(coin);
	}
	const ended = role.roleeventcity.map(({ finishevent }) => finishevent);
	expect([ended, deeds.ever.idleFight, player().coin]).toEqual([[12], 6, onServer().coin]);
	// Seven in each of the two rounds, so nothing is missing and nothing came twice.
	expect(heldOf(ITEM_TYPE.EQUIP_PIECE, PIECE)).toBe(14);
	expect(busy, "nothing takes his taps").not.toHaveBeenCalled();
});

test("whoever comes back to the patrol can tap at once, while it looks for its red dots", async () => {
	await enter("somebody tapping");
	SceneManager.showLayer(LAYER_ID.ZHENRONG);
	await play(11);
	heard.length = 0;
	// The method may still be watched from the test before; then spyOn gives the same spy, whose
	// old calls must not count.
	const busy = vi.spyOn(ports, "showConnecting").mockClear();
	SceneManager.showLayer(LAYER_ID.FUBEN);
	await answered();
	expect([count(1901), count(4501)]).toEqual([1, 1]);
	expect(busy).not.toHaveBeenCalled();
});

test.each([
	["behind another tab", () => SceneManager.showLayer(LAYER_ID.MALL), () => SceneManager.showLayer(LAYER_ID.FUBEN)],
	["cut off by a full-screen fight", () => SceneManager.showFight(), () => SceneManager.BackGameScene()],
])("a reward won %s is shown when the player is back, once", async (what, leave, comeBack) => {
	await enter(`beginner ${what}`);
	const reward = screen().loop.curRoadInfo?.eventrewardn;
	// Leaves when the fight is about to begin, so that it is won out of sight.
	await play(20, isIn(FightMainState2.READY_FIGHT));
	leave();
	await play(35);
	expect(flown).not.toHaveBeenCalledWith(reward);
	comeBack();
	await play(1);
	// Going away and back once more must not show the reward again.
	SceneManager.showLayer(LAYER_ID.MALL);
	SceneManager.showLayer(LAYER_ID.FUBEN);
	expect(flown.mock.calls.flat().filter(Boolean)).toEqual([reward]);
});

test("a fight that comes while another is shown is dropped, and its reward is not", async () => {
	await enter("beginner-busy");
	await play(30, isIn(FightMainState2.SHOW_RESULT));
	const { loop } = screen();
	const reward = loop.curRoadInfo?.eventrewardn;
	clock.advance(MINUTE);
	loop.EventEndCallback();
	// Gives a second fight ten seconds to appear. It must not, so the wait runs out and the state
	// is READY.
	await play(10, isIn(FightMainState2.FIGHT));
	expect(screen().fightLayer.curState).toBe(FightMainState2.READY);
	expect(flown).toHaveBeenCalledWith(reward);
});

test("the server is gone for five minutes: the hero patrols on, the player is told once, and all goes on", async () => {
	await enter("beginner-alone");
	const { coin } = player();
	const hero = screen().fightLayer.patrolLayer._myHero;
	const tries = vi.spyOn(globalThis, "fetch");
	DataManager.serverUrl = "http://127.0.0.1:9";
	for (let minute = 0; minute < 5; minute++) {
		await play(54);
		const place = hero.position;
		// Ends at the first movement: a hero who stands still would use up all 6 seconds.
		expect(await play(6, () => hero.x !== place.x || hero.y !== place.y)).toBeLessThan(5);
		await play(6);
	}
	expect(told()).toEqual([STRID.XLWLZD]);
	// Fewer than 16 tries in at least 300 seconds: on average 20 seconds or more lie between them.
	expect(tries.mock.calls.length).toBeLessThan(16);
	tries.mockRestore();

	DataManager.serverUrl = server.url;
	expect(await play(60, isIn(FightMainState2.FIGHT))).toBeLessThan(40);
	expect(player().coin).toBeGreaterThan(coin);
	expect(find(screen(), "lb_rorad_1", Text).text).toBe(STRID.XLXYZ);
});

test.each([4002, 4004, 4005])("a refused %i is asked again until it is answered", async (id) => {
	await enter(`beginner-refused-${id}`);
	refused.add(id);
	heard.length = 0;
	announce("game_on_hide");
	announce("game_on_show");
	await play(32);
	// About 32 seconds of refusals bring three to five tries: the client neither gives up nor
	// floods the server.
	const tries = count(id);
	expect(tries).toBeGreaterThanOrEqual(3);
	expect(tries).toBeLessThanOrEqual(5);
	refused.clear();
	await play(32, () => count(id) > tries);
	expect(count(id)).toBeGreaterThan(tries);
	await play(3);
	// The server has counted fights since, so the loop really goes on and does not merely ask.
	expect(accountOf(DataManager.uid).deeds.ever.idleFight).toBeGreaterThan(0);
});

test("while the army rests, the boss button offers a quick patrol; that costs, pays and ends the rest", async () => {
	await enter("filled");
	host().removeAllLayers();
	beginPause(accountOf("filled"), 10 * MINUTE);
	// 7.5 of 10 minutes are over, hence the bar at 75.
	clock.advance(7.5 * MINUTE);
	SceneManager.SendResume(0);
	await play(1.2);
	expect(find(screen(), "pb_gjgj1gn3_jindu2", Bar).percent).toBeCloseTo(75, 0);

	const { ingot, coin } = player();
	// Read before the purchase, since it changes the number that is left.
	const { price, left } = IdleManager.getQuickIdle();
	tap(screen(), "btn_gjgj1_gongneng3");
	expect(wordsOf(host())[0]).toContain(`${price} ingots for 2 hours of patrol at once\n(${left}/${left} left`);
	tap(host(), "btn_tckgjjsxl_queding");
	await play(1.2);
	expect(wordsOf(host())).toEqual([expect.stringContaining("2 hours\nIn Xingyang, you met 120 events")]);
	expect([player().ingot, player().coin]).toEqual([ingot - price, coin + 2 * Number(IdleManager.getCity()?.goldrate)]);
	expect(IdleManager.getQuickIdle().left).toBe(left - 1);
	expect(screen().byName("img_gjgj1_gongneng3")?.visible).toBe(true);
});

test("a quick patrol that is locked, too dear or used up buys nothing", async () => {
	// Changes the server first and then updates the client. The changes add up from one offer to
	// the next, and the purchase is tried only if the window opens.
	const offer = async (change: object): Promise<void> => {
		Object.assign(onServer(), change);
		SceneManager.UpdateRoleBaseInfo("1");
		await answered();
		host().removeAllLayers();
		tap(screen(), "btn_gjgj1_jiasu");
		if (host().speedUpDiaLayer) tap(host(), "btn_tckgjjsxl_queding");
		await answered();
	};
	await enter("somebody");
	const recharge = vi.fn();
	host().showVipRechargeLayer = recharge;
	await offer({ ingot: 1 });
	expect(host().speedUpDiaLayer).not.toBeNull();
	await offer({ buyfastnum: IdleManager.getQuickIdle().allowance });
	expect(recharge).toHaveBeenCalledOnce();
	await offer({ level: 1 });
	expect(told().toSorted()).toEqual([STRID.YBAOBZ, expect.stringContaining("Opens at level")]);
	// Only the first offer got as far as the server, which refused it for want of ingots; the
	// other two were stopped in the client.
	expect(count(4003)).toBe(1);
});

test("the box of a passed city pays once, and the next one waits", async () => {
	await enter("filled");
	host().removeAllLayers();
	SceneManager.showLayer(LAYER_ID.FUBEN);
	const { ingot } = player();
	for (let turn = 0; turn < 2; turn++) {
		tap(screen(), "btn_gjgj0_guajibaoxiang");
		tap(host(), "btn_fbbxyl_lingqu");
		await answered();
	}
	// The second turn sends nothing, so the 400 ingots are paid once.
	expect(count(4008)).toBe(1);
	expect(player().ingot).toBe(ingot + 400);
	expect(IdleManager.getPassBox()).toMatchObject({ name: "Beyond Luoyang", isOpen: false });
});

test.each([
	["an event that is not over", "4005", {}, {}],
	["a box for a city that is reached, but not passed", "4008", {}, { guajicity: 50002 }],
	["a quick patrol before its level", "4003", {}, { level: 1 }],
	["a quick patrol beyond the day's allowance", "4003", {}, { level: 50, buyfastnum: 1 }],
	["a road that is not his", "4009", { roadid: -1 }, {}],
] as const)("the server gives nothing to a client that asks for %s", async (what, id, fields, standing) => {
	await enter(`beginner asking for ${what}`);
	Object.assign(onServer(), standing);
	// An hour's yield is waiting, so the refusal is due to the road's id and not to an empty road.
	if (id === "4009") clock.advance(HOUR);
	const { coin, ingot } = onServer();
	// Sent past the screens and their own checks, so that the server alone has to refuse.
	NET.send({ ...sender(), ...fields }, id, () => {});
	await answered();
	expect(count(Number(id))).toBe(1);
	expect(onServer()).toMatchObject({ coin, ingot });
});

test.each([
	["in sight", LAYER_ID.FUBEN],
	["behind another screen", LAYER_ID.MALL],
])("another city brings its name and its road to a patrol %s, without a new one", async (_where, place) => {
	// Other tests use this account too, so its city is set before the login.
	accountOf("filled").role.roleinfo.guajicity = 50012;
	await enter("filled");
	SceneManager.showLayer(place);
	onServer().guajicity = 50002;
	SceneManager.UpdateRoleBaseInfo("2");
	await answered();
	SceneManager.showLayer(LAYER_ID.FUBEN);
	await answered();
	expect(find(screen(), "lb_gjgj1_mingcheng", Text).text).toBe("Fanyang");
	expect(screen().loop.curRoadInfo?.cityid).toBe(50002);
});

test.each([
	["at once", LAYER_ID.FUBEN],
	["after a look elsewhere", LAYER_ID.MALL],
])("back %s from a boss fight that has moved the city on, the old name turns into the new one", async (when, first) => {
	await enter(`beginner-boss ${when}`);
	AdventureArgs.g_EnterFight = true;
	onServer().guajicity = 50002;
	// The fight starts in the callback, when the client already knows the new city; the old name
	// on return is therefore kept on purpose.
	SceneManager.UpdateRoleBaseInfo("2", () => SceneManager.showFight());
	await answered();
	SceneManager.BackGameScene(first);
	// Time spent elsewhere must not use up the change of name, which is due when the patrol is
	// seen.
	if (first !== LAYER_ID.FUBEN) await play(5);
	SceneManager.showLayer(LAYER_ID.FUBEN);
	await play(0.3);
	const name = find(screen(), "lb_gjgj1_mingcheng", Text);
	const beside = find(screen(), "panel_lb_gjgj1_yinliang", Widget);
	expect([name.text, beside.opacity], "it takes the whole line").toEqual(["Zhuo County", expect.closeTo(0)]);
	await play(1);
	expect([name.text, name.scale, beside.opacity]).toEqual(["Fanyang", expect.closeTo(1), expect.closeTo(255)]);
});

test("chat: a text comes back and locks the button; a like one is held back, a blank one refused", async () => {
	await enter("chatter");
	let box = find(screen(), "tf_gjgj5lt_neirong", EditBox);
	const say = (text: string): void => {
		box.text = text;
		tap(screen(), "btn_gjgj5lt_fasong");
	};
	const lines = (): string[] =>
		find(screen(), "slv_gjgj5jl1_neirong", TableView).cells.map((cell) => find(cell, "lb_gjgj7_neirong", Text).text);
	say("  ");
	expect(told()).toEqual([STRID.NRBNWK]);
	tap(screen(), "btn_gjgj5_leixing1");
	say("Nobody hears this");
	// A refused text stays in the box, so the player does not have to type it again.
	expect([told().at(-1), box.text], "to a guild that one is not in").toEqual([STRID.NHMYJT, "Nobody hears this"]);
	tap(screen(), "btn_gjgj5_leixing1");
	const clockOfPhone = vi.spyOn(Date, "now");
	/** The phone was locked: no frame was drawn meanwhile. */
	const sleep = (seconds: number): void => {
		// Date.now is replaced from the first call on, so the sleeps add up: 8 and 2 seconds make
		// 10.
		clockOfPhone.mockReturnValue(Date.now() + seconds * 1000);
		frames(0.2);
	};
	say("Hello everybody");
	sleep(8);
	say("Too soon");
	sleep(2);
	// The button is free again, but the text is too like the first. The box is emptied, though
	// nobody gets to read the line.
	say("Hello everybody!");
	expect(box.text).toBe("");
	// The phone's clock is set back.
	sleep(-3600);
	say("An hour ago");
	clockOfPhone.mockRestore();
	box.type("By");
	SceneManager.showScene();
	await answered();
	frames(0.5);
	// The screen was built anew, so the old box is no longer the one on it.
	box = find(screen(), "tf_gjgj5lt_neirong", EditBox);
	expect(box.text, "a fight takes nobody's words").toBe("By");
	say("Bye");
	// Once the last text is back, any earlier one that was sent should be there too, so the list
	// can be compared as a whole.
	await until("the echo", () => WSChat.worldChatList.at(-1)?.fmsg === "Bye");
	expect(lines()).toEqual(["Hello everybody", "An hour ago", "Bye"]);
	tap(screen(), "btn_gjgj5_leixing1");
	expect(lines()).toEqual([]);
});
