/** Pieces of treasures are robbed and put together, by taps against the local server. */
import { expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { Armature, director, find, type Node, touches, Widget } from "#kit";
import { chanceText } from "#model/snatch/robbing";
import { TreasureManager } from "#model/treasure/treasure-manager";
import { MSG_snatch_rival_list } from "#msg/snatch";
import { SceneManager } from "#ui/framework/scene-manager";
import { accountOf, withPlayer } from "../server/accounts";
import { seeded } from "../server/chance";
import { clock, HOUR, MINUTE } from "../server/clock";
import { did } from "../server/deeds";
import { dealCards } from "../server/features/snatch-cards";
import { grant } from "../server/goods";
import {
	account,
	has,
	host,
	list,
	loseNext,
	player,
	press,
	refuseNext,
	requestsOf,
	says,
	screen,
	sent,
	settled,
	shownIn,
	shows,
	texts,
	told,
	visit,
	wait,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { answered, frames, inSight, loseNextReply, tap, until } from "./support/player";
import { orderOf } from "./support/pupil";

/**
 * A piece's id is its treasure's id with one more digit: 400042 is a piece of treasure 40004,
 * which is composed from 400041, 400042 and 400043.
 */
const WANTED = 400042;
/**
 * Places in the rivals' list. The two kinds differ: robbing a player ends one's own truce, and the
 * row of a player has no button for five robs.
 */
const [PLAYER, COMPUTER] = [0, 2];
/**
 * Both buttons send message 1602, and a run of five sends it once for each rob.
 */
const [ONCE, FIVE] = ["btn_tzjxldxzd3_qiangduo", "btn_tzjxldxzd3_duo5ci"];
const COMPOSE = "btn_tzjxldjxld2_1_hecheng";

/**
 * Looks the row up anew on each call, so a test does not hold on to a row from before a reply.
 */
const rival = (index: number): Node => list().cellAtIndex(index) as Node;
const vigor = (): string => says(screen(), "lb_tzjxldxzds2_jingli");
/**
 * An id given twice adds two of that piece, as the altar test does with 400023.
 */
const pieces = (...ids: number[]): string => ids.map((id) => `18,${id},1;`).join("");

/** Every win brings the piece, or none does. */
function luck(isGood: boolean): void {
	const chance = seeded("luck");
	// The numbers stay in a narrow band, from 0.2 up to 0.25 or from 0.92 up to 0.97, and the seed
	// makes them repeat from run to run. The tests call this only after the rivals have been
	// listed, so the list itself is drawn with ordinary chance.
	vi.spyOn(Math, "random").mockImplementation(() => (isGood ? 0.2 : 0.92) + chance() * 0.05);
}

async function toRivals(): Promise<void> {
	await visit(LAYER_ID.SNATCHTREASURE);
	await press(screen(), "treasure40004", `chip${WANTED}`);
	// Lets the change to the rivals' list finish before a row is looked up or tapped.
	frames(1.2);
}

/** Sits through the fight, its result and the cards. */
async function backFromFight(): Promise<void> {
	// The fight begins only after the reply, so the loop below must not start earlier: the game
	// scene would still be showing and the loop would end at once.
	await until("the fight", () => SceneManager.isFight);
	while (!SceneManager.isGame) {
		frames(1);
		await answered();
		const card = inSight(host).find(({ name }) => name === "btn_jscbx_baoxiang1");
		if (card) tap(host, card.name);
		const order = orderOf(director);
		// The tap on the card may already have led back to the game, where a tap at this spot
		// would hit some other button, so the scene is checked again.
		if (order && !SceneManager.isGame) touches.tap(order.x, order.y);
	}
	frames(0.5);
	await answered();
}

async function runEnds(): Promise<void> {
	// The pop-up does not exist until the first result, hence the fallback to false. Its finish
	// button turns bright when the run is over, for whatever reason it ended.
	await until("the run's end", () => host.robFive?.finish.bright ?? false);
	frames(0.3);
}

// ---- the altar

test("compose takes a full set, takes no tap meanwhile, and ends in the treasure", async () => {
	await has(pieces(400051, 400052, 400053, 400021, 400022, 400023, 400023));
	await visit(LAYER_ID.SNATCHTREASURE);
	// Names that do not match yield an empty array, which `flatMap` drops, so only the treasure
	// ids remain, in the order shown.
	const strip = shownIn(screen()).flatMap(({ name }) => /^treasure(\d+)/.exec(name)?.[1] ?? []);
	expect(strip).toEqual(["40005", "40004", "40003", "40002", "40001"]);
	await press(screen(), "treasure40005", COMPOSE);
	// All three pieces of 40005 are there, yet the tap ends in a tip and sends nothing.
	expect([told(), sent()]).toEqual([STRID.QCQSYS, []]);

	await visit(LAYER_ID.TREASURELIST);
	// Coming back drops the choice of 40005. The altar now stands at 40002, as the composed
	// treasure shows below.
	await visit(LAYER_ID.SNATCHTREASURE);
	await press(screen(), COMPOSE);
	// The second COMPOSE and the choice of another treasure fall while the first compose is under
	// way, so just one 1603 may be sent.
	await press(screen(), COMPOSE, "treasure40005");
	expect([sent(), host.detailInfo?.running ?? false]).toEqual([["1603", "1101"], false]);
	frames(1.2);
	expect([told(), host.detailInfo?.running]).toEqual(["You composed Bronze Mirror.", true]);
	expect(player.treasureList.map(({ treasureId }) => treasureId)).toEqual([40002]);
	// One of each piece is used, so of the two 400023 one is left.
	expect([400021, 400022, 400023].map((id) => texts(find(screen(), `chip${id}`, Widget)))).toEqual([
		["0"],
		["0"],
		["1"],
	]);
});

test.each([
	["a piece was robbed meanwhile", () => account().role.roletreasurechip.pop(), STRID.BWSPBZ, 2],
	["the bag is full", () => grant(account(), "3,40017,400;"), STRID.BWBBRL, 3],
])("compose is refused when %s", async (_, happen, tip, left) => {
	await has(pieces(400041, 400042, 400043));
	await visit(LAYER_ID.SNATCHTREASURE);
	// Changes only the server's account after the altar has opened. The client still sees a full
	// set and sends the request, so it is the server that refuses; afterwards the client's pieces
	// must match the server's, two after the robbery and three with the full bag.
	happen();
	await press(screen(), COMPOSE);
	expect([told(), player.treasureChipList.length]).toEqual([tip, left]);
});

// ---- one rob

test.each([
	[true, LAYER_ID.SNATCHTREASURE],
	[false, LAYER_ID.CHOOSERIVAL],
])("a rob is watched, a card is turned, and the way back depends on the piece (found: %s)", async (isFound, back) => {
	await has(pieces(400051));
	await toRivals();
	// Set before the tap, because the server decides about the piece when it handles 1602, before
	// the fight is watched.
	luck(isFound);
	const { coin } = player;
	await press(rival(COMPUTER), ONCE);
	const { Uid, Level, serverid } = MSG_snatch_rival_list.serverInfo.rivalList[COMPUTER] ?? {};
	expect(requestsOf(1602)).toMatchObject([
		{ type: 0, id: Uid, level: Level, robServerid: serverid, treasureChipId: WANTED },
	]);
	await backFromFight();
	// A rob costs 2 vigor whether or not it brings the piece, so 30 becomes 28 both times.
	expect([SceneManager.getCurLayerId(), TreasureManager.seekChipNum(WANTED), player.vigor]).toEqual([
		back,
		Number(isFound),
		28,
	]);
	expect(player.coin).toBeGreaterThan(coin);
	if (!isFound) return expect(vigor()).toBe("28/30");
	// The piece just won carries an animation, and its left edge must lie inside the screen.
	const chip = find(screen(), `chip${WANTED}`, Widget);
	expect([chip.children.some((part) => part instanceof Armature), chip.worldRect.x < director.width]).toEqual([
		true,
		true,
	]);
});

test("below 2 vigor the pill is offered, and the vigor follows it", async () => {
	await has("", { vigor: 1 });
	await toRivals();
	await press(rival(COMPUTER), ONCE);
	expect(requestsOf(1602)).toEqual([]);
	// The offer takes the place of the request. Accepting it adds 10 to the 1 vigor that was left.
	await press(host, "btn_ok");
	expect([vigor(), told()]).toEqual(["11/30", makeStr(STRID.GXHDNJ, 10)]);
});

test("a refused or lost rob says so, and can be tried again", async () => {
	await toRivals();
	refuseNext(1602, 61);
	await press(rival(COMPUTER), ONCE);
	expect(told()).toBe(STRID.MZQJTZ);
	refuseNext(1602, 36);
	await press(rival(COMPUTER), ONCE);
	expect(told()).toBe(STRID.JLBZ);
	// Here the request itself is lost and no answer will come, so the client has to enable the
	// button again on its own.
	loseNext(1602);
	await press(rival(COMPUTER), ONCE);
	expect(find(rival(COMPUTER), ONCE, Widget).touchEnabled).toBe(true);
});

test.each([ONCE, FIVE])("a piece whose reply is lost leads to the altar all the same (%s)", async (button) => {
	await toRivals();
	luck(true);
	// Unlike `loseNext`, this lets the server carry out the rob and drops only its answer. The
	// piece and the 28 vigor must therefore reach the client another way, and the run of five must
	// stop after this one rob.
	loseNextReply(1602);
	tap(rival(COMPUTER), button);
	await until("the altar", () => SceneManager.getCurLayerId() === LAYER_ID.SNATCHTREASURE);
	await settled();
	expect([TreasureManager.seekChipNum(WANTED), player.vigor]).toEqual([1, 28]);
});

// An upper limit belongs to the lower band: 1000 still reads as DGL and 1001 as JDGL, 5000 as JGGL
// and 5001 as GGL.
test.each([
	[1000, "DGL"],
	[1001, "JDGL"],
	[1500, "JDGL"],
	[4000, "YBGL"],
	[5000, "JGGL"],
	[5001, "GGL"],
] as const)("a chance of %i reads as %s", (pro, text) => expect(chanceText(pro)).toBe(STRID[text]));

// ---- five in a row

test.each([
	["after five", 30, false, 5, LAYER_ID.CHOOSERIVAL],
	["when vigor runs out", 7, false, 3, LAYER_ID.CHOOSERIVAL],
	["at the piece", 30, true, 1, LAYER_ID.SNATCHTREASURE],
])("a run stops %s", async (_, had, isLucky, robs, back) => {
	await has("", { vigor: had });
	await toRivals();
	luck(isLucky);
	tap(rival(COMPUTER), FIVE);
	await runEnds();
	// Each rob takes 2 vigor. Starting from 7, three robs leave 1, too little for a fourth;
	// starting from 30, five leave 20 and a single one 28.
	expect([requestsOf(1602).length, player.vigor, player.coin]).toEqual([
		robs,
		had - 2 * robs,
		account().role.roleinfo.coin,
	]);
	expect(texts(host.robFive)).toContain(`Snatch ${robs}`);
	await press(host.robFive, "btn_tzjxldld3c3_wancheng");
	expect([SceneManager.getCurLayerId(), host.robFive]).toEqual([back, null]);
});

test.each([
	["is refused", () => refuseNext(1602, 0)],
	["is lost", () => loseNext(1602)],
	["is called off", () => tap(host, "btn_tzjxldld3c1_fanhui")],
])("when the second rob %s, the run ends with what the first has brought", async (_, happen) => {
	await toRivals();
	luck(false);
	tap(rival(COMPUTER), FIVE);
	// The pop-up appears with the first result, so what happens next can only touch the second
	// rob.
	await until("the first result", () => host.robFive !== null);
	happen();
	// Waits several rounds, so that a run that wrongly went on would show as a second snatch in
	// the deeds.
	for (let wait = 0; wait < 4; wait++) await settled();
	expect([account().deeds.ever.snatch, player.coin, host.robFive?.finish.bright ?? true]).toEqual([
		1,
		account().role.roleinfo.coin,
		true,
	]);
});

test("a rise in level by a rob leaves the lead at the level that the server knows", async () => {
	await has("", { vigor: 2, exp: 10_000_000 });
	await toRivals();
	tap(rival(COMPUTER), FIVE);
	await runEnds();
	expect([player.level > 46, player.getMainTank()?.tankLevel]).toEqual([true, 1]);
});

test("five at once say when they open, and are not for players", async () => {
	await has("", { level: 26, vipLevel: 0 });
	await toRivals();
	await press(rival(COMPUTER), FIVE);
	expect([told(), requestsOf(1602), shows(rival(PLAYER), FIVE)]).toEqual(["Opens at level 30", [], false]);
});

// ---- truces and other players

test("a truce is bought and used, counts down, and ends with a rob of a player, which asks first", async () => {
	await visit(LAYER_ID.SNATCHTREASURE);
	await press(screen(), "btn_tzjxldjxld1_mianzhan");
	await press(host.warFreeLayer, "btn_tzjxldmz_mianzhanpai2");
	await press(host.warFreeUseItemLayer, "btn_gmdj_goumai");
	// With no truce in stock the first tap leads to the purchase, which only adds the item. The
	// same button has to be tapped again to use it.
	expect(says(host.warFreeUseItemLayer, "lb_gmdj_shuliang")).toBe("1");
	await press(host.warFreeUseItemLayer, "btn_gmdj_guanbi");
	await press(host.warFreeLayer, "btn_tzjxldmz_mianzhanpai2");
	expect([told(), host.warFreeLayer, shows(screen(), "btn_tzjxldjxld1_mianzhan")]).toEqual([
		"You have a truce of 1 h.",
		null,
		false,
	]);
	expect(says(screen(), "lb_truce_time")).toBe("01:00:00");
	await wait(MINUTE);
	expect(says(screen(), "lb_truce_time")).toBe("00:59:00");

	await press(screen(), `chip${WANTED}`);
	frames(1.2);
	await press(rival(PLAYER), ONCE);
	// The question comes before any request, and the truce ends only once it is confirmed.
	expect([texts(host).includes(STRID.ZGTZTR), requestsOf(1602)]).toEqual([true, []]);
	await press(host, "btn_tzyzgqxtts_queding");
	expect(account().role.roleinfo.Freefighttime).toBe(0);
	await backFromFight();
});

test("an account that holds the piece is a rival and loses it, and reads to whom, unless it has a truce", async () => {
	await has("", ({ roletank }) => roletank.map((hero) => Object.assign(hero, { tankLevel: 40 })));
	const [other, ask] = [accountOf("rival"), peer(account().uid)];
	grant(other, pieces(WANTED));
	did(other, "snatch");
	const request = { id: "rival", treasureChipId: WANTED };
	// Searches the whole reply as text, which also works when the answer is a bare refusal number.
	// Each call asks for a new list.
	const isListed = (): boolean => JSON.stringify(ask("1601", request)).includes('"Uid":"rival"');
	// The order matters: the first rob is asked before any list has named this rival and is
	// refused with 0.
	expect([ask("1602", request), isListed()]).toEqual([0, true]);
	other.role.roleinfo.Freefighttime = clock.now() + HOUR;
	expect([ask("1602", request), isListed()]).toEqual([61, false]);
	other.role.roleinfo.Freefighttime = 0;
	// The result is not needed, but the call is: the last list left the rival out because of the
	// truce, and this one names him again before the rob.
	isListed();
	luck(true);
	expect([ask("1602", request), other.role.roletreasurechip]).toMatchObject([{ treasureChipId: WANTED }, []]);
	expect(other.notes.at(-1)?.content).toBe(`[${player.rolename}] snatched a fragment of your [Tiger Tally].`);
	expect([ask("1602", request), ask("1601", { treasureChipId: 400111 })]).toEqual([18, 18]);
});

test("a treasure whose last piece is robbed while the altar stands open leaves it with the next tap", async () => {
	await has(pieces(400111));
	await visit(LAYER_ID.SNATCHTREASURE);
	await press(screen(), "treasure40011");
	// Empties the server's side only. The altar still shows 40011 until the next tap brings the
	// answer that the treasure is gone.
	account().role.roletreasurechip = [];
	await press(screen(), "chip400112");
	expect([told(), screen().byName("treasure40011")]).toEqual([STRID.BWSPYC, null]);
});

test.each([
	[12, ["3,40017", "18,40005"], ["4,70038", "23,2", "18,40007"]],
	[28, ["4,70038", "23,2", "18,40007", "4,70010"], ["18,40011", "23,4"]],
	[80, ["18,40011", "23,4", "23,7", "4,72260", "4,72261"], []],
])("the cards of level %i hold what is of use then", async (level, there, absent) => {
	await has("", { level });
	const chance = seeded(level);
	const deals = withPlayer(account(), () => Array.from({ length: 1500 }, () => dealCards(chance)));
	// Only the first of the three cards is looked at, as type and id.
	const won = deals.map(([first]) => `${first?.type},${first?.id}`);
	const isWon = (what: string): boolean => won.some((card) => card.startsWith(what));
	// `filter` gives back the list itself when each of its goods was won at least once, and an
	// empty one when none was, so both columns of the table are checked at once.
	expect([there.filter(isWon), absent.filter(isWon), deals.every(({ length }) => length === 3)]).toEqual([
		there,
		[],
		true,
	]);
});
