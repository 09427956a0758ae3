/*
 * Plays hero expeditions through the real screens against the game's own server code: heroes are
 * ticked and sent to a point, come home after half an hour, and bring rewards that are claimed or,
 * once the day is over, bought back. Most tests fill the account first, open the frontier, and
 * then move the shared server clock. The screen learns of such changes by being left and opened
 * again, or by its own timer. Where the server's rules are the subject, its handlers are called
 * directly, past the checks of the client.
 */
import { describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { find, type Node, Picture, pt, rgb, ScrollView, Text, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { ForeignExploreManager } from "#model/exploration/foreign-explore-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { getTankSellList } from "#model/heroes/hero-lists";
import { RoleTank } from "#model/record/role-tank";
import { TankManager } from "#model/tank/tank-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import type { RowList } from "#ui/widgets/row-list";
import { clock, DAY, HOUR, MINUTE } from "../server/clock";
import { goodsOf } from "../server/goods";
import { handlers } from "../server/handlers";
import { fromPlayers } from "../server/registry";
import { undoneIn } from "../server/undone";
import {
	account,
	has,
	host,
	list,
	loseNextReply,
	overAll,
	player,
	press,
	requestsOf,
	says,
	screen,
	sent,
	settled,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, frames, tap } from "./support/player";

const GUO_JIA = 80018;
const AWAKENING_PILL = 70009;
const WEI = 1;

/**
 * Places on the map count from 1, wagons of the caravan from 0.
 */
const place = (at: number): Node => find(screen(), `img_tzyztx2_1_icon${at}`, Widget);
const wagon = (at: number): Node => list().cellAtIndex(at) as Node;
const choice = (): Node => host.topExploreChooseHeroLayer as Node;
const choices = () => find(choice(), "choices", Widget) as RowList<unknown>;
const dispatchesLeft = (): number => Number(says(screen(), "lb_tzyztx1_kepaiqian2"));
/**
 * Calls a server handler without the client. The result is an object when the request is granted
 * and a plain number when it is refused, which is what the tests below compare.
 */
const ask = (id: number, request: object = {}) => handlers.get(id)?.({ uid: DataManager.uid, ...request });

/** Level 80 with eight Guo Jia, each worth 120 in the pastures of Wei, which are all that is on show. */
async function atTheFrontier(info: object = {}): Promise<void> {
	await has(`1,${GUO_JIA},8;`, { level: 80, ...info });
	// All points become the same one, in Wei, so that each hero's worth does not depend on which
	// points were drawn. This has to happen before the visit, which loads them.
	for (const point of account().exploration.points) point.id = "1";
	await visit(LAYER_ID.FOREIGNEXPLORE);
}
/**
 * Leaving for another layer and returning makes the screen build itself anew from what the server
 * says at the new time.
 */
async function comeBack(after: number): Promise<void> {
	clock.advance(after);
	await visit(LAYER_ID.CHALLENGELIST);
	await visit(LAYER_ID.FOREIGNEXPLORE);
}
async function choose(at: number): Promise<void> {
	await press(screen(), `img_tzyztx2_1_icon${at}`);
	await press(host, "btn_tzyztxqsj_paiqian");
	frames(1);
}
function tick(index: number): void {
	// The row is scrolled into the middle first, so that its cell is on show and can be tapped.
	choices().centerRow(index);
	tap(choices().cellAtIndex(index) as Node, "cb_zlbwjcs_xuanze");
}
/**
 * Ticks the first rows of the list. With 0 heroes the button is pressed with nobody chosen.
 */
async function send(at: number, heroes: number): Promise<void> {
	await choose(at);
	for (let index = 0; index < heroes; index++) tick(index);
	await press(choice(), "btn_cs3_chushou");
	frames(0.8);
}

describe("the rules", () => {
	const hero = (fields: object) =>
		Object.assign(new RoleTank(), {
			tankID: GUO_JIA,
			tankLevel: 50,
			tankBreakthrough: 3,
			tankReformLevel: 1,
			...fields,
		});

	test.each([
		["another camp", {}, 2, 159],
		["his own", {}, WEI, 239],
		["awakened", { tankwakeLevel: 1 }, 2, 161],
	])("a hero's value: %s", (_what, fields, camp, value) => {
		// His own camp is worth 80 more to the same hero, 239 instead of 159, and being awakened
		// adds 2.
		expect(ForeignExploreManager.getExploreNumberOfHero(hero(fields), camp)).toBe(value);
	});

	test("the events of a value", () => {
		// Anything above 0 brings at least one event. The values here fit one event plus another
		// for each full 200, so 199 gives 1 and 200 gives 2, with an end at 10.
		expect([0, 1, 199, 200, 99_999].map(ForeignExploreManager.getEventNumByExploreNum)).toEqual([0, 1, 1, 2, 10]);
	});

	test('"0" is as free as nothing, for a dispatch, a sale and a break-through', async () => {
		const { roletank } = await has(`1,${GUO_JIA},3;`, (role) => {
			// The three heroes are alike except for the mark of where they are: empty, "0" and
			// "7". Only the last is away, and he must be missing from all three lists.
			for (const [at, one] of role.roletank.slice(-3).entries()) one.tankExplorestr = ["", "0", "7"][at] ?? "";
		});
		const [first = "", second] = roletank.slice(-3).map(({ id }) => id);
		const ids = (heroes: RoleTank[]) => heroes.filter(({ tankID }) => tankID === GUO_JIA).map(({ id }) => id);
		// The dispatch list is compared in its own order, with the higher id first; the sale list
		// is sorted because its order does not matter here.
		expect(ids(ForeignExploreManager.getExploreDispatchHeroLsit(WEI))).toEqual([first, second].sort().reverse());
		expect(ids(getTankSellList()).sort()).toEqual([first, second].sort());
		// A hero is no material for himself, so only the second one is left.
		expect(ids(TankManager.getTankMaterialList(first))).toEqual([second]);
	});
});

test("the trials lead there from level 80 on", async () => {
	const enter = async (): Promise<void> => {
		await visit(LAYER_ID.CHALLENGELIST);
		const view = find(screen(), "slv_baoquan", ScrollView);
		// Scrolls the map by the distance between the picture and height 600, so that it can be
		// tapped: from 1400, for example, the offset moves by -800.
		view.offset = pt(0, view.offset.y + 600 - find(screen(), "img_ditu_8", Widget).worldRect.y);
		await press(screen(), "img_ditu_8");
	};
	await enter();
	expect(told()).toBe("Opens at level 80");
	await has("", { level: 80 });
	await enter();
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.FOREIGNEXPLORE);
	// Six different names in a set prove that no place is shown twice.
	expect(new Set([1, 2, 3, 4, 5, 6].map((at) => says(place(at), "lb_tzyztx2_2_mingcheng"))).size).toBe(6);
});

test("six are ticked and sent; they are away for the day, and free on the next", async () => {
	await atTheFrontier();
	const before = dispatchesLeft();
	await choose(2);
	const offered = choices().entries.length;
	const totals = [0, 1, 2, 3, 4, 5, 6].map((index) => {
		tick(index);
		return says(choice(), "lb_cs3_huode").match(/\d+/g)?.join();
	});
	// Each tick adds 120, and the second number is the events for that sum. The seventh hero is
	// refused, so the total stays at 720 with 4 events.
	expect(totals).toEqual(["120,1", "240,2", "360,2", "480,3", "600,4", "720,4", "720,4"]);
	expect(told()).toBe("Send 6 heroes at most.");
	await press(choice(), "btn_cs3_chushou");
	frames(0.8);
	expect([find(place(2), "img_tzyztx2_2_icon", Picture).effect, dispatchesLeft()]).toEqual(["gray", before - 1]);

	const spare = () => getTankSellList().filter(({ tankID }) => tankID === GUO_JIA);
	// Two of the eight are left, and each has only the other as material: those who are away count
	// for neither list.
	expect([spare().length, TankManager.getTankMaterialNum(spare()[0]?.id ?? "")]).toEqual([2, 1]);
	await press(wagon(0), "panel_wagon");
	expect(texts(host).join("|")).toMatch(/Guo Jia.*\(6 heroes\).*\|720\|.*\|4\|Dispatched/);
	await press(host, "btn_tzyztxqsj_guanbi");
	await choose(1);
	expect(choices().entries).toHaveLength(offered - 6);
	await press(choice(), "btn_cs1_fanhui");

	await comeBack(DAY);
	// On the next day nothing has been claimed, yet all eight heroes are free, the dispatches are
	// full again and the caravan is empty.
	expect([spare().length, dispatchesLeft(), list().entries]).toEqual([8, before, []]);
});

test("a team is claimed after half an hour and moves last; the next one sent is the one that grows", async () => {
	await atTheFrontier();
	await send(1, 6);
	await comeBack(29 * MINUTE);
	expect(shows(wagon(0), "btn_tzyztx3_2_kelingqu")).toBe(false);
	await send(2, 1);
	await comeBack(MINUTE);
	const [first] = account().exploration.teams;
	// The rewards are drawn at random, so they are replaced by known ones before the claim.
	Object.assign(first ?? {}, { rewards: `4,${AWAKENING_PILL},9;16,280009,1;` });
	await press(wagon(0), "btn_tzyztx3_2_kelingqu");
	expect(texts(host.topExploreGetRewardsLayer)).toEqual(expect.arrayContaining(["720", "4", "9"]));
	expect([player.getItemNumByItemId(AWAKENING_PILL), TankManager.getTankChipsNum(280009)]).toEqual([9, 1]);
	// The claimed team has moved behind the one that is still away, so wagon 0 is now the second
	// team.
	expect([0, 1].map((at) => shows(wagon(at), "img_tzyztx3_2_yilingqu"))).toEqual([false, true]);
	touches.tap(360, 20);
	expect(host.topExploreGetRewardsLayer).toBeNull();

	await choose(3);
	tick(0);
	// A bare tap, not press(), so that no frame passes before the watcher is in place; the growing
	// would otherwise be missed.
	tap(choice(), "btn_cs3_chushou");
	const scales = new Set<string>();
	// Notes at each frame which wagons are drawn smaller than full size. The new team belongs
	// between the waiting one and the claimed one, so only the middle wagon may ever be small. A
	// wagon that does not exist yet leaves an empty entry.
	const watch = (): void =>
		void scales.add([0, 1, 2].map((at) => wagon(at) && find(wagon(at), "panel_wagon", Widget).scale < 1).join());
	screen().schedule(watch);
	await settled();
	expect([...scales].filter((one) => one.includes("true"))).toEqual(["false,true,false"]);
});

test("a team comes home while the player waits, and the caravan stays where he has scrolled it", async () => {
	await atTheFrontier({ vipLevel: 12 });
	for (const at of [1, 2, 3, 4, 5, 6]) await send(at, 1);
	list().offset = list().nearOffset;
	clock.advance(29 * MINUTE);
	// A little over a minute on the screen gives its timer the chance to look. After 29 minutes
	// nobody is home, and nothing may cover the screen.
	frames(61);
	await settled();
	expect([shows(wagon(0), "btn_tzyztx3_2_kelingqu"), overAll().length]).toEqual([false, 0]);
	list().offset = pt(-100, 0);
	clock.advance(2 * MINUTE);
	frames(61);
	await settled();
	// At 31 minutes the wagon can be claimed without the player leaving the layer, and the list
	// must not jump back from -100.
	expect([shows(wagon(1), "btn_tzyztx3_2_kelingqu"), list().offset.x]).toEqual([true, -100]);
	const asked = requestsOf(5301).length;
	frames(61);
	// With nobody on the way any more, another minute must not cause another request.
	expect(requestsOf(5301)).toHaveLength(asked);
});

test("each event is one draw, and what is left overnight goes to the retrieval", async () => {
	await atTheFrontier();
	await send(1, 6);
	await send(2, 1);
	await comeBack(HOUR);
	await press(wagon(1), "btn_tzyztx3_2_kelingqu");
	clock.advance(DAY);
	const { count, points, rewards = "" } = undoneIn(account(), LEVELLIMIT_TYPE.YIZUTANXIAN);
	// Awakening pills come three to a draw and other goods singly, so the pills are divided by 3.
	// The six heroes were worth 720, hence 4 draws; the claimed team no longer counts.
	const draws = goodsOf(rewards).reduce((sum, good) => sum + good.count / (good.id === AWAKENING_PILL ? 3 : 1), 0);
	expect([count, points, draws]).toEqual([1, [1], 4]);
	clock.advance(DAY);
	// What was offered for retrieval is gone a day later.
	expect(undoneIn(account(), LEVELLIMIT_TYPE.YIZUTANXIAN).count).toBe(0);
});

test("what is left waits for a player who stays away, whoever looks at him meanwhile, and is bought back once", async () => {
	await atTheFrontier();
	await send(1, 6);
	Object.assign(account().exploration.teams[0] ?? {}, { rewards: `4,${AWAKENING_PILL},9;` });
	for (let day = 0; day < 3; day++) {
		clock.advance(DAY);
		// Reads every account, as happens when other players look at him. That must not start the
		// day in which his leftovers can be bought back.
		fromPlayers((one) => one);
	}
	const retrieve = () => typeof ask(5315, { functionid: LEVELLIMIT_TYPE.YIZUTANXIAN });
	expect(ask(5314)).toMatchObject({ exploreids: "1" });
	// The first retrieval is granted, the second refused.
	expect([retrieve(), retrieve()]).toEqual(["object", "number"]);
	clock.advance(DAY);
	expect(retrieve()).toBe("number");
	// Adds nothing, but brings the client up to date before the pills are counted: 9 and not 18.
	await has("");
	expect(player.getItemNumByItemId(AWAKENING_PILL)).toBe(9);
});

test("a refresh is free, then priced, then too dear", async () => {
	await atTheFrontier({ ingot: 15 });
	const price = () => find(screen(), "lb_tzyztx3_1_huafei", Text);
	expect(says(screen(), "lb_tzyztx3_1_shuaxin1")).toBe("Free: 1/1");
	await press(screen(), "btn_tzyztx3_1_shuaxin");
	expect([told(), player.ingot, price().text, shows(screen(), "lb_tzyztx3_1_shuaxin1")]).toEqual([
		STRID.SXCG,
		15,
		"10",
		false,
	]);
	await press(screen(), "btn_tzyztx3_1_shuaxin");
	await has("");
	await press(screen(), "btn_tzyztx3_1_shuaxin");
	// The first refresh left 15 and the second took 10. With 5 the third is turned down by the
	// client itself: the price is red and no request goes out.
	expect([told(), player.ingot, price().color, sent()]).toEqual([STRID.YBAOBT, 5, rgb(230, 0, 18), []]);
});

test("nobody ticked costs no dispatch; the last one is the last; in the last hour nobody leaves", async () => {
	await atTheFrontier({ vipLevel: 0 });
	await send(1, 0);
	// The refused attempt leaves both dispatches of this level untouched.
	expect([told(), dispatchesLeft()]).toEqual([STRID.SJYC, 2]);
	for (const at of [1, 2]) await send(at, 1);
	await press(screen(), "img_tzyztx2_1_icon4");
	await press(host, "btn_tzyztxqsj_paiqian");
	expect([told(), host.topExploreChooseHeroLayer]).toEqual([STRID.TXCHBZ, null]);
	// The server refuses the third dispatch as well, in case a client asks without looking.
	expect(ask(5302, { position: 4, tankseqids: `${player.tankList[0]?.id},` })).toBe(103);
	await press(host, "btn_tzyztxqsj_guanbi");
	// Thirteen hours later it is the last hour of the same day. The number depends on the hour at
	// which the test clock starts.
	await comeBack(13 * HOUR);
	await press(screen(), "img_tzyztx2_1_icon4");
	expect([told(), host.popUps, ask(5303)]).toEqual([STRID.BNTX, [], 100]);
});

test("a dispatch whose reply is lost shows all the same", async () => {
	await atTheFrontier();
	// The server has carried out the dispatch and only its answer is lost. The client has to find
	// the wagon and both absent heroes when it catches up.
	loseNextReply(5302);
	await send(1, 2);
	await caughtUp();
	await settled();
	expect([list().entries.length, player.tankList.filter((hero) => hero.isExploring()).length]).toEqual([1, 2]);
});

test("the server refuses what is no team, a held point and an early or second claim", async () => {
	await atTheFrontier();
	const [gone, ...ids] = player.tankList.map(({ id }) => id);
	const dispatch = (position: number, team: unknown[]) => ask(5302, { position, tankseqids: `${team.join()},` });
	dispatch(1, [gone]);
	// A hero who is already away, one hero twice, an unknown id, and seven instead of six. These
	// and the place 7, which does not exist, get 0; a place that is taken gets 101.
	const teams = [[gone], [ids[0], ids[0]], ["9999"], ids.slice(0, 7)];
	expect([...teams.map((team) => dispatch(2, team)), dispatch(7, [ids[0]]), dispatch(1, [ids[0]])]).toEqual([
		0, 0, 0, 0, 0, 101,
	]);
	const claim = () => ask(5304, { seqid: account().exploration.teams[0]?.seqId });
	expect(claim()).toBe(102);
	clock.advance(HOUR);
	// After an hour the first claim is granted and the second gets 0, so a team pays only once.
	expect([typeof claim(), claim()]).toEqual(["object", 0]);
});
