/** Level, break-through, cultivation and destiny, by taps. */
import { expect, test, vi } from "vitest";
import { makeStr, STRID } from "#cfg/texts";
import { find, type Node, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { lineupHeroes } from "#model/lineup/order";
import { ports } from "#model/ports";
import { SceneManager } from "#ui/framework/scene-manager";
import { TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { ask } from "./support/events";
import { host, texts } from "./support/newcomer";
import { answered, frames, holdNextReply, loseNextReply, refusing, silent, tap, until } from "./support/player";
import { floating, held, hub, orders, page, press, type Start, says, tips, train } from "./support/trainer";

/**
 * These ids choose which page train opens; each test then taps buttons by widget name and compares
 * the page's labels with the hero and with the orders that were sent.
 */
const { LEVELUP, BREAK, CULTIVATE, DESTINY } = TANKOPENWINDOW_ID;
const GUAN_YU = 80011;
/**
 * The same numbers stand in the `owns` strings, where each entry reads type, id, count:
 * "4,70018,10;" is ten of BREAK_STONE.
 */
const [BREAK_STONE, PILL, DESTINY_STONE] = [70018, 70017, 70012];
const [ONCE, FIVE] = ["btn_zrx3sj_shengji1", "btn_zrx3sj_shengji2"];
const [BREAK_THROUGH, ROLL, REPLACE] = ["btn_zrx4tp_tupo1", "btn_zrx5py_peiyang", "btn_zrx5py_tihuan"];
const [TRY, ALL_TRIES] = ["btn_zrx6tm_gaizao", "btn_zrx6tm_yijiantm"];

/**
 * Searches only inside the open page, so a widget of a pop-up is not found here. Question windows
 * are reached through `host` instead.
 */
const part = (name: string): Node => find(page(), name, Widget);
/**
 * The fight value stands on the hub and not on the page, hence the second argument.
 */
const fight = (): string => says("lb_zrs2zr_zhanli", hub());
/** His fourth break-through takes 20 stones and a spare Guan Yu. */
const BREAKER: Start = { kind: GUAN_YU, hero: { tankLevel: 60, tankBreakthrough: 3 } };

// biome-ignore format: a table
test.each<[string, number, Start, string, string]>([
	["a level above the player's", LEVELUP, { hero: { tankLevel: 80 } }, ONCE, STRID.WJYDDJ],
	["levels without the coins for one", LEVELUP, { role: { coin: 99 } }, FIVE, STRID.YBIBZT],
	["a break-through without stones", BREAK, { hero: { tankLevel: 60 } }, BREAK_THROUGH, "Break Stone needed."],
	["one without stones and copies", BREAK, BREAKER, BREAK_THROUGH, STRID.WJBZ],
	["one without anything", BREAK, { kind: GUAN_YU, hero: { tankBreakthrough: 3 } }, BREAK_THROUGH, STRID.YBDJBZ],
	["one beyond the last", BREAK, { hero: { tankBreakthrough: 16 } }, "btn_zrx4tp_tupo2", STRID.DQWJJJ],
	["a level of a dragon cub", LEVELUP, { kind: 85001 }, ONCE, STRID.WJBKSJ],
	["cultivation beyond the caps", CULTIVATE, { hero: { cultureInfo: "9999;999;999;999" } }, ROLL, STRID.DQWJGS],
	["destiny without stones", DESTINY, {}, TRY, STRID.SHYJBZ],
	["destiny beyond the last level", DESTINY, { hero: { tankReformLevel: 15 }, owns: "4,70012,9;" }, TRY, STRID.DQYBSHZ],
	["all tries with a stone too few", DESTINY, { hero: { tankReformInfo: 25 }, owns: "4,70012,3;" }, ALL_TRIES, STRID.SHJSLB],
])("nothing is sent for %s", async (_, pageId, start, button, tip) => {
	// The start must bring the hero right up to the limit of its row, because the comparison is
	// exact: one tip, and an empty list of orders. A request that the server merely refused would
	// fail here.
	await train(pageId, start);
	await press(button);
	expect([tips, orders()]).toEqual([[tip], []]);
});

test("the lead buys a level: the gain that was promised floats, and the numbers count up to the record's", async () => {
	const { hero } = await train(LEVELUP, { role: { coin: 1000 } });
	const attack = (name: string): string => says(name, part("attribute1"));
	// Both are read before the tap, since the labels move on afterwards and the promise for this
	// level is then gone.
	const [before, promised] = [attack("lb_now"), attack("lb_gain")];
	await press(ONCE);
	// 1000 coins become 900, so the first level costs 100. That is why 99 coins are one too few in
	// the table above.
	expect([hero.tankLevel, DataManager.roleBaseInfo.coin]).toEqual([2, 900]);
	expect(floating()).toEqual(expect.arrayContaining([makeStr(STRID.WJSJDJ, 2), `Attack ${promised}`]));
	// The model already has level 2 here, but the label still shows the old value. It counts up
	// only as frames run, and four seconds are enough to finish that and to clear the floating
	// lines.
	expect(attack("lb_now")).toBe(before);
	frames(4);
	expect(Number(attack("lb_now"))).toBe(Number(before) + Number(promised));
	expect([says("lb_zrx3sj_dengji1_2"), fight(), floating()]).toEqual(["2", Formats.getNumString(hero.tankfight), []]);
});

test.each<[string, Start, number]>([
	["five", {}, 6],
	["what the coins pay for", { role: { coin: 600 } }, 4],
	["up to the player's level", { hero: { tankLevel: 78 } }, 80],
])("five levels at once are %s", async (_, start, level) => {
	const { hero } = await train(LEVELUP, start);
	// The coins are copied out as a number before the tap, so the later subtraction gives what was
	// really spent, even when they pay for three levels instead of five. The price on the button
	// must match that sum.
	const [price, { coin }] = [says("lb_zrx3sjsj2_huafei2"), DataManager.roleBaseInfo];
	await press(FIVE);
	expect([hero.tankLevel, tips]).toEqual([level, []]);
	expect(price).toBe(Formats.getNumString(coin - DataManager.roleBaseInfo.coin));
});

test("what counts for one hero ends when the player turns to another", async () => {
	await train(LEVELUP, { kind: GUAN_YU, hero: { tankLevel: 30 } });
	await press(ONCE);
	// Leaves while the gains still float and the numbers still count. Both belong to Guan Yu, so
	// neither may run on over the first hero, who is at level 1.
	await press("btn_move_left");
	expect(floating()).toEqual([]);
	frames(4);
	expect([says("lb_zrx3sj_dengji1_2"), fight()]).toEqual(["1", String(lineupHeroes()[0]?.tankfight)]);
	// The first hero has nobody to his left, so the arrow that way is gone.
	expect([part("btn_move_left").visible, part("btn_zrz2gnjs_shizhuang").visible]).toEqual([false, true]);
});

test("a break-through uses up stones and a copy, and the next talent shows", async () => {
	const { hero } = await train(BREAK, { ...BREAKER, owns: `4,${BREAK_STONE},55;1,${GUAN_YU},1;` });
	const talent = says("lb_talent");
	// Taken before the tap, because the copy that is used up leaves this very list. Of 55 stones 5
	// remain, so this break-through takes 50 of them.
	const heroes = DataManager.roleBaseInfo.tankList.length;
	await press(BREAK_THROUGH);
	expect([hero.tankBreakthrough, held(BREAK_STONE), DataManager.roleBaseInfo.tankList.length]).toEqual([
		4,
		5,
		heroes - 1,
	]);
	expect(floating()).toContain(STRID.TPCG);
	// The talent is compared with the text from before, not with fixed words. The cost cell must
	// already show the 5 stones that are left.
	expect([says("lb_talent") === talent, says("lb_count", part("cell_cost1"))]).toEqual([
		false,
		expect.stringMatching(/^5\//),
	]);
});

test("the server refuses, then is silent: a tip each time, no gains, and the button works on", async () => {
	// Stones are there but coins are not. The page sends the request all the same, and the tip
	// comes from the server's refusal.
	const { account, hero } = await train(BREAK, { hero: { tankLevel: 60 }, role: { coin: 0 }, owns: "4,70018,10;" });
	await press(BREAK_THROUGH);
	account.role.roleinfo.coin = 5000;
	// Gathers the tip about the silence in the same list as the refusal's, so that the comparison
	// below sees both in their order.
	vi.spyOn(ports, "showTips").mockImplementation((text) => void tips.push(text));
	await silent(() => tap(page(), BREAK_THROUGH));
	expect([tips, floating()]).toEqual([[STRID.JBBZT, STRID.QQWHD], []]);
	await press(BREAK_THROUGH);
	expect(hero.tankBreakthrough).toBe(1);
});

test("a break-through takes the plain copy and leaves the hero's gold form", async () => {
	const [ZHOU_YU, FLAME_ZHOU_YU] = [80006, 80044];
	// The gold form is granted before the plain copy, so code that simply took the first spare
	// would burn the wrong one. Afterwards the last two are the hero himself and the gold form.
	const owns = `1,${FLAME_ZHOU_YU},1;1,${ZHOU_YU},1;4,${BREAK_STONE},999;`;
	const { account } = await train(BREAK, { kind: ZHOU_YU, hero: { tankLevel: 60, tankBreakthrough: 3 }, owns });
	await press(BREAK_THROUGH);
	expect(account.role.roletank.slice(-2).map(({ tankID }) => tankID)).toEqual([ZHOU_YU, FLAME_ZHOU_YU]);
});

test("a gold copy goes only after a question that names it", async () => {
	const FLAME_ZHOU_YU = 80044;
	const owns = `1,${FLAME_ZHOU_YU},1;4,${BREAK_STONE},999;`;
	const { hero } = await train(BREAK, { kind: 80006, hero: { tankLevel: 60, tankBreakthrough: 3 }, owns });
	await press(BREAK_THROUGH);
	// The question alone sends nothing. After a cancel the next tap has to ask again, and only the
	// agreement sends the single 2021.
	expect([texts(host), orders()]).toEqual([expect.arrayContaining(["This uses up Flame Zhou Yu. Go on?"]), []]);
	await press("btn_tzyzgqxtts_quxiao", host);
	await press(BREAK_THROUGH);
	await press("btn_tzyzgqxtts_queding", host);
	expect([hero.tankBreakthrough, orders(), host.popUps]).toEqual([4, ["2021"], []]);
});

test("who agrees to lose a gold copy that has gone by then loses no other", async () => {
	const owns = `1,80044,3;4,${BREAK_STONE},999;`;
	const { hero } = await train(BREAK, { kind: 80006, hero: { tankLevel: 60, tankBreakthrough: 3 }, owns });
	await press(BREAK_THROUGH);
	// The server carries the break-through out, but the page hears neither the reply nor, for now,
	// the refresh. It still believes in a hero at 3 and in a copy that is already used up.
	loseNextReply(2021);
	const catchUp = holdNextReply(1101);
	await press("btn_tzyzgqxtts_queding", host);
	await press(BREAK_THROUGH);
	expect(host.popUps).toHaveLength(1);
	// The late refresh brings the hero to 4 and must take the second question away with it, as
	// that one was asked about a copy that has gone.
	await catchUp();
	expect([hero.tankBreakthrough, host.popUps]).toEqual([4, []]);

	await press(BREAK_THROUGH);
	// Goes to the server past the page while the question is open, so the hero rises from 4 to 5
	// and the named copy is used. The agreement that follows must send nothing: the one 2021 in
	// the list is from the first half.
	ask(2021, { tankSeqId: hero.id });
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	await press("btn_tzyzgqxtts_queding", host);
	expect([hero.tankBreakthrough, orders()]).toEqual([5, ["2021"]]);
});

test("a level whose refresh is lost is told, but not as gains of nothing", async () => {
	await train(LEVELUP);
	// The level itself succeeds and only the refresh after it is refused. The new values are then
	// unknown, so the headline floats without any attribute line.
	await refusing(1101, 0, () => press(ONCE));
	expect(floating()).toEqual([makeStr(STRID.WJSJDJ, 2)]);
});

test("five cultivations with ingots wait until they are kept; then the values and the fight value change", async () => {
	const { hero } = await train(CULTIVATE, { role: { vipLevel: 4, ingot: 100 }, owns: `4,${PILL},20;` });
	// With 0.99 the roll has no loss, which makes the +15 below certain.
	vi.spyOn(Math, "random").mockReturnValue(0.99);
	const before = fight();
	await press("panel_mode3");
	await press("btn_zrx5py_cishu");
	// The third choice asks for 5 while the role has VIP level 4, so it only gives a tip. The
	// second one then sets five at a time.
	await press("btn_pycs_cishu3", host);
	expect(tips).toEqual([makeStr(STRID.HYKQ, 5)]);
	await press("btn_pycs_cishu2", host);
	await press(ROLL);
	// 100 ingots become 75, which is 5 for each of the five.
	expect([says("lb_zrx5py_shuliang"), DataManager.roleBaseInfo.ingot]).toEqual(["5", 75]);
	// Without a loss there is nothing to weigh, so the roll button gives way. The fight value
	// stays as it was until the result is kept.
	expect([says("lb_change", part("attack")), part(ROLL).visible, fight()]).toEqual(["+15", false, before]);

	await press(REPLACE);
	expect([says("lb_value", part("attack")), part(REPLACE).visible]).toEqual([expect.stringMatching(/^15\//), false]);
	expect([fight(), fight() === before]).toEqual([String(hero.tankfight), false]);
});

test("a roll with a loss may be kept or rolled again, and a finger that rolls on keeps none", async () => {
	await train(CULTIVATE, { hero: { cultureInfo: "10;5;5;5" }, owns: `4,${PILL},10;` });
	vi.spyOn(Math, "random").mockReturnValue(0);
	// Measured before the first roll. Both taps then land on the same spot near the right edge,
	// even if the buttons move in between, and the second must not hit the one that keeps the
	// result.
	const { x, y, width, height } = part(ROLL).worldRect;
	const rollAtTheRight = async (): Promise<void> => {
		touches.tap(x + width - 5, y + height / 2);
		await answered();
		frames(0.05);
	};
	await rollAtTheRight();
	expect([says("lb_change", part("attack")), part(ROLL).visible, part(REPLACE).visible]).toEqual(["-2", true, true]);
	await rollAtTheRight();
	// Two rolls and no message that keeps a result.
	expect(orders()).toEqual(["2022", "2022"]);
});

/** Each try adds 20, and nobody rises before the bar of 60 is full. */
async function startDestiny(stones: number) {
	const trained = await train(DESTINY, { kind: GUAN_YU, owns: `4,${DESTINY_STONE},${stones};` });
	vi.spyOn(Math, "random").mockReturnValue(0.99);
	return trained;
}
function holdTry(): () => void {
	const { x, y } = part(TRY).worldRect;
	// The touch begins and is left open. The caller has to call the returned function, or the
	// finger stays down.
	touches.began(1, x + 20, y + 20);
	return () => touches.ended(1, x + 20, y + 20);
}

test("destiny: a tap is one try, and holding repeats until the level rises", async () => {
	const { hero } = await startDestiny(9);
	await press(TRY);
	// A second passes with the finger lifted, and still only one order has gone out.
	frames(1);
	expect([orders().length, says("lb_zrx6tm_jingyan"), floating()]).toEqual([1, "20/60", []]);
	// The bar stands at 20 of 60, so two more tries fill it. The second of waiting after the rise,
	// with the finger still down, must add no fourth order; 9 stones less 3 leave 6.
	const release = holdTry();
	await until("the next level", () => floating().includes(STRID.SHZDJS));
	frames(1);
	release();
	await answered();
	expect([orders().length, hero.tankReformLevel, held(DESTINY_STONE), says("lb_zrx6tm_jingyan")]).toEqual([
		3,
		2,
		6,
		"0/120",
	]);
});

test("a hold ends with the last stone", async () => {
	await startDestiny(2);
	const release = holdTry();
	await until("the refusal", () => tips.length > 0);
	frames(1);
	release();
	await answered();
	// Two stones pay for two tries. The third is sent as well, and its refusal ends the hold, or
	// the second that follows would add more orders and tips.
	expect([tips, orders().length]).toEqual([[STRID.SHYJBZ], 3]);
});

test("all tries at once: the bar fills, then the gains float, unless the player has turned away", async () => {
	await startDestiny(30);
	await press(ALL_TRIES);
	expect([says("lb_zrx6tm_jingyan"), floating()]).toEqual(["60/60", []]);
	frames(0.6);
	expect([says("lb_zrx6tm_jingyan"), floating()]).toEqual(["0/120", expect.arrayContaining([STRID.SHZDJS])]);
	await press(ALL_TRIES);
	// Uses tap, which does not wait, to turn away while the bar is still filling. The gains that
	// were due 0.6 seconds later must not float over the other hero.
	tap(page(), "btn_move_left");
	frames(0.6);
	expect([says("lb_zrx6tm_jingyan"), floating()]).toEqual(["0/60", []]);
});

test("a success is not tapped away during its entrance", async () => {
	const { hero } = await train(BREAK, BREAKER);
	// Opened directly, without a real break-through. The layer takes the hero's present 3 as the
	// result and works out 2 as the step before.
	host.showTankBreakSuccessLayer(hero.id);
	tap(host, "panel_close");
	// The labels are still found, so the first tap did not close the layer. After 0.7 seconds the
	// same tap does.
	expect([says("lb_name_before", host), says("lb_name_after", host)]).toEqual(["Guan Yu+2", "Guan Yu+3"]);
	frames(0.7);
	tap(host, "panel_close");
	expect(host.tankBreakSuccessLayer).toBeNull();
});
