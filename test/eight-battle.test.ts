/*
 * Plays the board of thirty places through its screens against the server's handlers, which run in
 * the same process. A test sets the board on the server's account, fixes the die with `load`,
 * presses a button and lets `watch` run the frames until the throw is over. It then compares the
 * marker on the screen, the client's `player` and the server's record, which must agree. Replies
 * and requests can be held back or lost to see how the client recovers. The later tests follow
 * what the board yields: lap and rank rewards, buffs, and gems that are melted, bought and inlaid.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, director, find, Node, Slider, touches } from "#kit";
import { EVENT_TYPE } from "#model/eight-battle/board";
import { EightBattleManager } from "#model/eight-battle/eight-battle-manager";
import { MSG_eightBattle_info } from "#msg/eight-battle";
import { SceneManager } from "#ui/framework/scene-manager";
import type { Account } from "../server/accounts";
import { luck } from "../server/chance";
import { clock, DAY, WEEK } from "../server/clock";
import { handlers } from "../server/handlers";
import {
	account,
	has,
	holdNextReply,
	host,
	loseNext,
	loseNextReply,
	player,
	press,
	refuseNext,
	requestsOf,
	row,
	rowAt,
	says,
	screen,
	sent,
	settled,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { answered, caughtUp, dotted, frames, until } from "./support/player";

const [WOOD, FIRE, EARTH, SPIRIT] = [70401, 70402, 70403, 70394];
/**
 * A normal throw leaves the points to chance; a directed one opens a choice of points, which is
 * confirmed with FREE or PAY.
 */
const [NORMAL, DIRECTED] = ["btn_tzbzt3gn2_putong", "btn_tzbzt3gn2_dingxiang"];
const [FREE, PAY, CANCEL] = ["btn_tzbzt3gn3_queding1", "btn_tzbzt3gn3_queding2", "btn_tzbzt3gn3_quxiao"];
const [LAPS, RANKS] = ["btn_tzbzt3gn2_pozhenjl", "btn_tzbzt3gn2_paihangjl"];
const MELT = "btn_zfydrl3_ronglian";

/** Past the client's own checks. */
const ask = (id: number, request = {}) => handlers.get(id)?.({ ...request, uid: account().uid });
const points = (n: number): string => `cb_tzbzt3gn3_xuanxiang${n}`;
const stone = (grid: number): string => `img_tzbzt3gn1_weizhi${grid}`;
const held = (id: number): number => player.getItemNumByItemId(id);
/**
 * The touch state of the normal die stands for the whole board: it is off from the press until the
 * throw has been played.
 */
const isLocked = (): boolean => !find(screen(), NORMAL, Button).touchEnabled;
function standsOn(grid: number): void {
	const { x, y } = find(screen(), stone(grid), Node).position;
	// The marker's place comes out of a movement, so it is compared with a tolerance.
	expect(find(screen(), "marker", Node).position).toEqual({ x: expect.closeTo(x), y: expect.closeTo(y) });
}
/** Every die shows this. */
const load = (n: number) => vi.spyOn(luck, "roll").mockReturnValue((n - 0.5) / 6);

async function enter(board: Partial<Account["eightBattle"]> = {}): Promise<void> {
	// Written straight into the server's record, and before the visit, so that the screen opens on
	// this board.
	Object.assign(account().eightBattle, board);
	await visit(LAYER_ID.EIGHTBATTLEMAINLAYER);
}

/** Until the throw has been played. Gives all that could be read meanwhile. */
async function watch(): Promise<string> {
	// Notices come and go during a throw, so the texts are gathered at each step. A text seen
	// before isn't added again, and the joined string keeps the order of first sight, which lets a
	// test look for neighbours such as "×2|Wood Gem|8".
	const seen = new Set<string>();
	await until("the throw's end", () => {
		frames(0.1);
		for (const text of texts()) seen.add(text);
		// A throw ends in one of two ways: the board is unlocked again, or a fight takes over the
		// scene.
		return SceneManager.isFight || !isLocked();
	});
	return [...seen].join("|");
}

// 52 is the lowest level that may play; the test for a closed board goes one below it.
beforeEach(() => has("", { level: 52 }));

test("the board has every kind of place, and its treasures hold every gem", () => {
	const places = EightBattleManager.getPlaceListInfoById(1);
	// The places must be numbered 1 to 30 without a gap and in this order.
	expect(places.map(({ grid }) => int(grid))).toEqual(Array.from({ length: 30 }, (_, i) => i + 1));
	// Comparing sets works both ways: no kind of event is absent from the board, and no place has
	// an unknown one.
	expect(new Set(places.map(({ eventype }) => int(eventype)))).toEqual(new Set(Object.values(EVENT_TYPE)));
	expect(new Set(places.flatMap(({ reward }) => reward.match(/7040\d/g) ?? [])).size).toBe(5);
});

test("below its level the board says so and takes no throw", async () => {
	await has("", { level: 51 });
	SceneManager.showLayer(LAYER_ID.EIGHTBATTLEMAINLAYER);
	await settled();
	// The server refuses by itself with 80, so the limit doesn't depend on the locked button.
	expect([told(), isLocked(), ask(5502, { dicetype: 0 })]).toEqual([STRID.DJIBZT, true, 80]);
});

test("a tap on a place describes it, on a bare one nothing", async () => {
	await enter();
	await press(screen(), stone(8));
	expect(host.popUps).toEqual([]);
	await press(screen(), stone(10));
	expect(texts(host.topEightBattleShowPlaceInfoLayer)).toEqual([
		"Great Treasure",
		"Four gems of one kind lie here.",
		"Tap to close",
	]);
	touches.tap(20, 300);
	expect(host.popUps).toEqual([]);
});

// biome-ignore format: a table
test.each<[string, Partial<Account["eightBattle"]>, number, number, string[], object]>([
	["a training ground", { grid: 1, battlebuff: "1" }, 2, 3, ["Training Ground", "+ 30%", "+60%"], { battlebuff: "1,1" }],
	["a bank", { grid: 8 }, 1, 9, ["Bank", "×2"], { multiple: 2 }],
	["a treasure, doubled", { grid: 9, multiple: 2 }, 1, 10, ["×2|Wood Gem|8"], { multiple: 1 }],
	["a whirlwind, and the bank behind it", { grid: 1 }, 4, 9, ["Bank"], { normaldiceleft: 29 }],
	["a treasure beyond the gate", { grid: 28, circleid: 2 }, 4, 2, [makeStr(STRID.GXWCDNQJLTS, 3), "Water Gem"], { circleid: 3 }],
	["the gate itself", { grid: 29 }, 2, 1, [makeStr(STRID.GXWCDNQJLTS, 1)], { circleid: 1 }],
])("a throw leads to %s", async (_where, before, thrown, grid, words, after) => {
	// A row gives the board before, the die, the place reached, words to be read and the board
	// after. From 28 a 4 leads to 32, which is place 2 of the next lap; from 29 a 2 stops on 1,
	// and that already counts as a lap. The whirlwind on 5 carries on to 9, whose bank then works
	// as if the throw had ended there.
	await enter(before);
	load(thrown);
	await press(screen(), NORMAL);
	expect(isLocked()).toBe(true);
	const seen = await watch();
	for (const word of words) expect(`${seen}|${texts().join("|")}`).toContain(word);
	// The notice of a finished lap must appear in the rows that expect a new `circleid`, and in no
	// others.
	expect(/Lap \d done/.test(seen)).toBe("circleid" in after);
	standsOn(grid);
	expect(account().eightBattle).toMatchObject({ grid, ...after });
	// One die is spent even where the whirlwind moves the marker a second time. Only the doubled
	// treasure gives wood gems, 2 × 4 = 8.
	expect([says(screen(), "lb_tzbzt3gn2_shuliang1"), held(WOOD)]).toEqual(["29/30", grid === 10 ? 8 : 0]);
});

test("what a throw has won is told to a player who has left before the reply", async () => {
	await enter({ grid: 9 });
	load(1);
	// The server has already made the throw; its reply waits until `arrive` is called, when the
	// player is on another screen.
	const arrive = holdNextReply(5502);
	await press(screen(), NORMAL);
	await visit(LAYER_ID.MAIN);
	expect(texts().join()).not.toContain("Wood Gem");
	await arrive();
	expect(texts().join()).toContain("Wood Gem");
});

test("a directed die needs its points, and costs more as they are used", async () => {
	await enter({ suredicecount: 2 });
	await has("", { vipLevel: 8 });
	await press(screen(), DIRECTED, PAY);
	expect([told(), sent()]).toEqual([STRID.QXZTZDS, []]);
	// The last choice counts, and a second tap on the same points doesn't take them back: the
	// request below carries point 1.
	await press(screen(), points(2), points(1), points(1), PAY);
	await watch();
	standsOn(2);
	expect(requestsOf(5502)).toMatchObject([{ dicetype: 1, point: 1 }]);
	// The third directed die cost 20 ingots, from 2350 to 2330, and the fourth is offered at 30.
	// With three of five used, 2 remain.
	expect([player.ingot, says(screen(), "lb_tzbzt3gn2_shuliang2"), says(screen(), "lb_tzbzt3gn2_dingxiang")]).toEqual([
		2330,
		"2/5",
		"30",
	]);
});

test.each<[string, string, Partial<Account["eightBattle"]>, number, number]>([
	[STRID.SJTZSLBZ, NORMAL, { normaldiceleft: 0 }, 100, 115],
	[STRID.YKTZSLBZ, DIRECTED, { suredicecount: 3 }, 0, 115],
	[STRID.YBAOBT, DIRECTED, {}, 19, 5],
])("no throw: %s", async (tip, die, board, ingot, code) => {
	await has("", { ingot });
	await enter(board);
	await press(screen(), die);
	// The client tells its reason and sends nothing. The same throw asked directly is refused by
	// the server too, with 115 when the dice are used up and 5 when ingots are short.
	expect([told(), sent(), ask(5502, { dicetype: Number(die === DIRECTED), point: 1 })]).toEqual([tip, [], code]);
});

test("on a relay station the free throw waits until it is made", async () => {
	const waits = () =>
		expect([FREE, PAY, CANCEL, NORMAL].map((name) => shows(screen(), name))).toEqual([true, false, false, false]);
	// An empty purse proves that the throw on the relay station costs nothing.
	await has("", { ingot: 0 });
	await enter({ grid: 10 });
	load(1);
	await press(screen(), NORMAL);
	expect(await watch()).toContain(STRID.QXZBUSHU);
	waits();
	// Leaving the board mustn't lose the free throw or open the way to another one.
	await visit(LAYER_ID.TACTICALSHOP);
	await enter();
	waits();
	// Here the request is lost, not just the reply, so the throw is still owed and has to be made
	// again. From 11 a 5 leads to 16, so it was carried out once.
	loseNext(5502);
	await press(screen(), points(5), FREE);
	waits();
	await caughtUp();
	await press(screen(), points(5), FREE);
	await watch();
	standsOn(16);
	// The free throw doesn't count among the directed dice of the day.
	expect([account().eightBattle.suredicecount, shows(screen(), NORMAL)]).toEqual([0, true]);
});

test("after a lost reply, or a move that no die can make, the head goes where the server has it", async () => {
	await enter();
	load(1);
	loseNextReply(5502);
	await press(screen(), NORMAL);
	await caughtUp();
	standsOn(2);
	// The throw took place on the server, so catching up brings its gem and the spent die along
	// with the place.
	expect([held(WOOD), says(screen(), "lb_tzbzt3gn2_shuliang1")]).toEqual([1, "29/30"]);
	// Moves the server's marker behind the client's back. The client believes in place 2, and the
	// reply says 16: fourteen steps that no die makes, so the marker is set there without a walk.
	account().eightBattle.grid = 15;
	await press(screen(), NORMAL);
	standsOn(16);
	expect(isLocked()).toBe(false);
});

test("a fight is a victory that tells the life taken, and leads back to an unlocked board", async () => {
	// 1800 buffs make the fight a sure victory, and the multiplier of 2 has to show in the reward.
	await enter({ grid: 5, multiple: 2, battlebuff: Array(600).fill("1,2,3").join() });
	load(1);
	await press(screen(), NORMAL);
	await watch();
	await until("the result", () => {
		frames(0.5);
		return host.battleResult !== null;
	});
	frames(4);
	const result = texts(host.battleResult).join("|");
	// If the text doesn't match, this becomes NaN, which fails the next check and prints the whole
	// text.
	const share = Number(/(?:Victory|\d%).*×2 is included.*life taken: (\d+)%/.exec(result)?.[1]);
	expect(share, result).toBeGreaterThan(0);
	// The reward is 5 plus 0.15 for each percent of life taken, all doubled: 40% gives 2 × 11 =
	// 22. The tolerance allows for rounding, since the percentage is shown as a whole number.
	expect(Math.abs(held(SPIRIT) - 2 * (5 + 0.15 * share))).toBeLessThan(2.5);
	touches.tap(director.width / 2, 20);
	frames(0.5);
	await answered();
	frames(1.2);
	standsOn(6);
	expect(isLocked()).toBe(false);
});

test("a lap reward is claimed once, and its dot goes", async () => {
	await enter({ circleid: 3, circlereward: "1;" });
	expect(dotted(screen())).toEqual([LAPS]);
	const order = () => EightBattleManager.getEightBattleCircleRewardsList().map(({ baseInfo }) => int(baseInfo.circle));
	// Lap 1 is already claimed and therefore last; lap 3 can be claimed and leads. Once claimed, 3
	// moves behind 1.
	expect([order().slice(0, 2), order().at(-1)]).toEqual([[3, 6], 1]);
	await press(screen(), LAPS);
	frames(1);
	await press(host.topEightBattleCircleRewardsLayer, "btn_claim");
	expect([held(WOOD), held(SPIRIT), dotted(screen()), order().at(-1)]).toEqual([3, 60, [], 3]);
	expect([ask(5503, { circleid: 2 }), ask(5503, { circleid: 3 })]).toEqual([54, 0]);
});

test("dice and buffs end with the day, laps with the week, whose rank is then rewarded once", async () => {
	const own = () => [3, 1, 2].map((n) => says(host.topEightBattleRankRewardsLayer, `lb_tzbztphjl1_paihang${n}`));
	Object.assign(account().eightBattle, { grid: 29, battlebuff: "1", circlereward: "1;" });
	// From 29 the 3 passes the gate and finishes a lap, the 6 goes on from there. Together they
	// are the 9 that the ranking shows below.
	ask(5502, { dicetype: 1, point: 3 });
	ask(5502, { dicetype: 1, point: 6 });
	clock.advance(DAY);
	// A new day clears the dice and buffs but keeps the lap; only the week that passes next sets
	// it back to 0.
	expect(ask(5501)).toMatchObject({ suredicecount: 0, battlebuff: "", circleid: 1, isreceiveeight: 0 });
	clock.advance(WEEK);
	await has("", { ingot: 0 });
	await enter();
	expect([dotted(screen()), account().eightBattle]).toMatchObject([[RANKS], { circleid: 0, circlereward: "" }]);
	await press(screen(), RANKS);
	frames(1);
	expect(own()).toEqual([STRID.SZPH, "101", "9"]);
	expect(texts(rowAt(10, host.topEightBattleRankRewardsLayer as Node))).toEqual(expect.arrayContaining(["100", "350"]));
	await press(host.topEightBattleRankRewardsLayer, "btn_tzbztphjl1_lingqu");
	// Claiming switches the ranking from last week to the current one, where nothing has been done
	// yet. A second claim is refused with 0.
	expect([own(), player.ingot, dotted(screen()), ask(5505)]).toEqual([[STRID.BZPH, STRID.WSB, "0"], 20, [], 0]);
});

test("buffs add up by attribute, and a multiplier of 0 is 1", () => {
	// Buff 1 comes twice and adds 2 × 30 to attribute 8. The empty entry and the 9 add nothing and
	// mustn't disturb the others.
	MSG_eightBattle_info.recv({ battlebuff: "1,1,,9,3", multiple: 0 });
	expect(EightBattleManager.getAllHaveBuffInfo()).toEqual([
		{ name: "7", value: 30 },
		{ name: "8", value: 60 },
	]);
	expect(MSG_eightBattle_info.serverInfo?.multiple).toBe(1);
});

test("gems melt into the spirit that was shown, that buys another gem, and the gem is inlaid", async () => {
	await has(`4,${WOOD},3;4,${FIRE},1;`);
	await enter();
	await press(screen(), "btn_tzbzt1_ronglian");
	frames(1.4);
	await press(screen(), MELT);
	expect([told(), sent()]).toEqual([STRID.QTJDAOJU, []]);

	await press(row("Wood Gem"), "sd_zfydrl2_jindu");
	expect(says(row("Wood Gem"), "lb_zfydrl2_shuliang")).toBe("2/3");
	// The tap chose 2 of 3 gems, and the slider then moves to the exact place of that whole
	// number.
	expect(find(row("Wood Gem"), "sd_zfydrl2_jindu", Slider).percent).toBeCloseTo(200 / 3);
	// Less than none and more than the one gem held are both ignored, so 1 stays chosen. With two
	// wood gems that makes 3 × 10 spirit.
	await press(row("Fire Gem"), "btn_zfydrl2_jian", "btn_zfydrl2_jia", "btn_zfydrl2_jia");
	expect(says(screen(), "lb_zfydrl3_huode")).toBe("30");
	await press(screen(), MELT);
	expect(find(row("Wood Gem"), "panel_icon", Node).children.at(-1)?.visible, "it burns").toBe(true);
	// Pressed while the gems burn, when the choice must not change: the total below is 0 and one
	// wood gem is left.
	await press(row("Wood Gem"), "btn_zfydrl2_jia");
	frames(0.4);
	expect(texts().join("|")).toContain("Broken Spirit|30");
	expect([WOOD, FIRE, SPIRIT].map(held)).toEqual([1, 0, 30]);
	expect(says(screen(), "lb_zfydrl3_huode")).toBe("0");

	await visit(LAYER_ID.TACTICALSHOP);
	refuseNext(2034, 14);
	await press(row("Wood Gem"), "btn_buy");
	expect(told()).toBe(STRID.DHCSBZ);
	await press(row("Wood Gem"), "btn_buy");
	// The gem cost 20 of the 30 spirit. The 10 that remain don't pay for another, so the button is
	// off although 9 could still be bought today.
	expect([held(WOOD), says(screen(), "lb_held"), says(row("Wood Gem"), "lb_desc")]).toEqual([2, "10", "9 left today"]);
	expect(find(row("Wood Gem"), "btn_buy", Button).enabled).toBe(false);

	await has("", ({ roletactical }) => Object.assign(roletactical[0] ?? {}, { siteStrength1: 5 }));
	await visit(LAYER_ID.MAGIC_STUDY_MAIN);
	await press(screen(), "point1");
	await press(host, "btn_zfydjh_jihuo");
	expect([held(WOOD), held(SPIRIT), account().mastery.levels[0]]).toEqual([1, 0, 1]);
});

test.each([
	["slides", 200, 0],
	["scrolls", 0, 200],
])("a finger that comes while gems melt, and %s when they have gone, chooses no others", async (_, dx, dy) => {
	await has(`4,${WOOD},1;4,${FIRE},9;4,${EARTH},9;`);
	await visit(LAYER_ID.TACTICALSMELT);
	await press(row("Wood Gem"), "btn_zfydrl2_jia");
	await press(row("Fire Gem"), "sd_zfydrl2_jindu");
	await press(screen(), MELT);
	const { x, y, width, height } = find(row("Fire Gem"), "sd_zfydrl2_jindu", Slider).worldRect;
	const [from, level] = [x + width / 2, y + height / 2];
	// The finger goes down while the gems burn and moves after they have gone. Sideways it would
	// pull the slider, downwards it would scroll the list; in neither case may it choose anything.
	touches.began(0, from, level);
	frames(0.7);
	touches.moved(0, from + dx, level + dy);
	touches.ended(0, from + dx, level + dy);
	frames(0.1);
	expect([says(screen(), "lb_zfydrl3_huode"), says(row("Fire Gem"), "lb_zfydrl2_shuliang")]).toEqual(["0", "0/4"]);
	await press(row("Fire Gem"), "btn_zfydrl2_jia");
	await press(screen(), MELT);
	// The second request carries a single fire gem, so nothing of the earlier choice or of the
	// finger's movement was left over.
	expect(requestsOf(6003)[1]).toMatchObject({ inItemInfos: [{ itemId: FIRE, itemCount: 1 }] });
});

test.each<[string, [number, number][]]>([
	["nothing", []],
	["what is no gem", [[70018, 1]]],
	[
		"more than there is",
		[
			[WOOD, 2],
			[WOOD, 2],
		],
	],
	[
		"less than nothing",
		[
			[WOOD, 3],
			[WOOD, -1],
		],
	],
])("the server refuses to melt %s", async (_what, gems) => {
	// The item that is no gem is in the bag, so it can't be refused merely for being absent. Of
	// the wood gems there are three: 2 and 2 are each possible but not together, while 3 and -1
	// add up to a possible 2.
	const record = await has(`4,${WOOD},3;4,70018,1;`);
	// A copy is needed because `record` is the live account; compared with itself it would always
	// be equal.
	const before = structuredClone(record);
	const inItemInfos = gems.map(([itemId, itemCount]) => ({ itemId, itemCount }));
	expect([ask(6003, { inItemInfos }), record]).toEqual([0, before]);
});
