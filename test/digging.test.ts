/*
 * Plays the treasure digging feature through its screens while the server's handlers run in the
 * same process, so each step can be checked on both sides. A test first shapes the account with
 * `has` or `enter`, then presses buttons and reads the outcome from `player`, from the texts in
 * sight and from the list of requests sent. Where the client would stop a request itself, `ask`
 * calls the handler directly. Time passes through the shared `clock`, and the screen is left and
 * entered again afterwards so that it shows the new day or week. The last tests need no screen:
 * they check chances, rank rewards and chest contents by calling the code itself.
 */
import { expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, find, type Node, Panel } from "#kit";
import { heldOf } from "#model/cost-test";
import { BOX_ID } from "#model/digging/digs";
import { MysticalTreasuresManager } from "#model/digging/mystical-treasures-manager";
import { getItemListByStr, getThingsByStr } from "#model/items";
import { Gain_Server_List } from "#msg/login";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import type { RowList } from "#ui/widgets/row-list";
import { seeded } from "../server/chance";
import { clock, DAY, WEEK } from "../server/clock";
import { contentsOf } from "../server/features/digging-chests";
import { diggers } from "../server/features/digging-ranks";
import { handlers } from "../server/handlers";
import { SERVERS } from "../server/servers";
import {
	account,
	type Change,
	has,
	host,
	loseNextReply,
	player,
	press,
	refuseNext,
	says,
	screen,
	sent,
	shownIn,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { answered, caughtUp, dotted, frames, tap } from "./support/player";

/**
 * DIG stands alone while no chest has been found; DIG_AGAIN and OPEN take its place once there is
 * one.
 */
const [DIG, DIG_AGAIN, OPEN] = ["btn_smbx2_wajue", "btn_smbx2ts3_wajue", "btn_smbx2ts3_kaiqi"];
const [COLLECT, DOUBLE, RANKS] = ["btn_smbx2ts4_lingqu", "btn_smbx2ts4_shuangbei", "btn_smbx1_paihang"];
const BREAK_STONE = 70018;
/**
 * An opened silver chest whose reward hasn't been collected. The reward string reads type, id,
 * count, so it holds seven stones, and doubling it yields 14 for 80 ingots.
 */
const WAITING = { boxReward: `4,${BREAK_STONE},7;`, lastBoxId: BOX_ID.SILVER };

/**
 * The change must reach the account before the visit, because the screen is built from it. Fields
 * that aren't named keep what an earlier call gave them.
 */
async function enter(change: Change = {}): Promise<void> {
	await has("", change);
	await visit(LAYER_ID.MYSTICALTREASURES);
}
async function act(button: string): Promise<void> {
	await press(screen(), button);
	frames(1);
}
/**
 * The first text of an offer is its price or "Free", the last one the hint below it, such as "5
 * left today".
 */
const offer = (name: string): string[] => texts(find(screen(), name, Panel));
/**
 * Goes past the client's own checks and past `sent()`. The uid comes last so that a request can't
 * replace it. A refusal comes back as a number, and 0 is one too: the refusal without a particular
 * reason.
 */
const ask = (id: number, request: object = {}) => handlers.get(id)?.({ ...request, uid: account().uid });

test("from the home screen, once it is open: dig, dig again, open, collect", async () => {
	await has("", { level: 44 });
	await visit(LAYER_ID.MAIN);
	await press(screen(), "btn_zjm_wabao");
	expect(told()).toBe("Opens at level 45");
	// Two openings are free each day. With both used up, the chests found below have a price to
	// compare.
	await has("", { level: 45, boxCount: 2 });
	await press(screen(), "btn_zjm_wabao");
	expect(says(screen(), "lb_smbx1_shujue1")).toBe(STRID.WSB);

	tap(screen(), DIG);
	await answered();
	// The reply has already put the chest into `player`, but OPEN stays hidden until the digging
	// has been played.
	expect([player.boxId > 0, shows(screen(), OPEN), shows(screen(), DIG)]).toEqual([true, false, false]);
	frames(0.75);
	expect(shows(screen(), OPEN)).toBe(true);

	// Each chest is offered at its own price from its first frame on.
	const prices = ["", "20", "80", "200"];
	// Digs until a chest of another kind turns up, since only then could an old price be left
	// standing. The steps of 0.01 stop at the first frame that shows OPEN; longer ones could pass
	// over a wrong price that is soon put right.
	for (const first = player.boxId; player.boxId === first; ) {
		tap(screen(), DIG_AGAIN);
		await answered();
		while (!shows(screen(), OPEN)) frames(0.01);
		expect(offer("panel_open")[0]).toBe(prices[player.boxId]);
	}

	// Kept from before the opening, which changes the purse. A chest with boxId 2, for example,
	// takes 80 ingots and brings 16.
	const { boxId, ingot } = player;
	await act(OPEN);
	expect([ingot - player.ingot, player.paidBox]).toEqual([Number(prices[boxId]), 1]);
	expect(says(screen(), "lb_smbx1_shujue2")).toBe(["", "4", "16", "50"][boxId]);
	const inside = getThingsByStr(player.boxReward);
	const held = (): number[] => inside.map(({ type, id }) => heldOf(type, id));
	const before = held();
	await act(COLLECT);
	// Each thing is compared by itself, so this holds as long as the reward names a thing once:
	// one listed twice would have grown by the sum of both.
	expect(held()).toEqual(inside.map(({ num }, i) => num + (before[i] ?? 0)));
	expect(shows(screen(), DIG)).toBe(true);
});

test("the morning frees digs and openings; chest and reward wait", async () => {
	// Free digs, free openings and paid openings are all used up, which is why OPEN can't be
	// touched although a chest is there.
	await has("", { pitCount: 18, boxCount: 2, paidBox: 50, boxId: BOX_ID.GOLD });
	await visit(LAYER_ID.MYSTICALTREASURES);
	expect(find(screen(), OPEN, Button).touchEnabled).toBe(false);
	clock.advance(DAY);
	await visit(LAYER_ID.MAIN);
	await enter();
	expect([says(screen(), "lb_smbx2_huodetishi"), offer("panel_dig_again"), offer("panel_open")]).toEqual([
		STRID.GXNFXJ,
		["Free", "Dig again", "5 left today"],
		["Free", "Open", "2 left today"],
	]);

	await act(OPEN);
	const { ingot, boxReward } = player;
	clock.advance(DAY);
	await visit(LAYER_ID.MAIN);
	await enter();
	// The cells fill the row from the middle outwards: three things stand at 0, -90 and 90. Five
	// places are enough, since a chest holds five things at most.
	const cells = shownIn(screen()).filter((node) => node instanceof ItemCell);
	expect(cells.map(({ x, nameLabel }) => [x, nameLabel?.text])).toEqual(
		getItemListByStr(boxReward).map(({ name }, i) => [[0, -90, 90, -180, 180][i], name]),
	);
	// The opening was free, so the purse is untouched. The server answers 87 to a dig while a
	// reward still waits to be collected.
	expect([ingot, ask(4801)]).toEqual([2350, 87]);
});

test.each<[string, Change, string, string]>([
	["a dig too dear", { pitCount: 5, ingot: 9 }, DIG, STRID.YBAOBZ],
	["no digs and no ingots", { pitCount: 18, ingot: 0 }, DIG, STRID.YBAOBZ],
	["no digs at the highest VIP level", { pitCount: 38, vipLevel: 12 }, DIG, STRID.BRWBCS],
	["an opening too dear", { boxId: BOX_ID.GOLD, boxCount: 2, ingot: 199 }, OPEN, STRID.YBAOBZ],
	["a doubling too dear", { ...WAITING, ingot: 79 }, DOUBLE, STRID.YBAOBT],
])("nothing is sent for %s", async (_, change, button, tip) => {
	// Where a price is the obstacle, the purse is one ingot short of it: 199 for a gold chest at
	// 200, 79 for a doubling at 80. The empty list of requests shows that the client itself held
	// back.
	await enter(change);
	await press(screen(), button);
	expect([told(), sent()]).toEqual([tip, []]);
});

test("paid digs grow dearer, and after the last one comes the question of a recharge", async () => {
	await enter({ pitCount: 17, ingot: 100 });
	expect(offer("panel_dig")).toEqual(["30", "Dig", "VIP 4: 1 more digs today"]);
	await act(DIG);
	// 100 ingots less the price of 30 leave 70. That was the eighteenth dig, so the server now
	// refuses with 14.
	expect([player.ingot, ask(4801)]).toEqual([70, 14]);
	await press(screen(), DIG_AGAIN);
	expect(texts(host)).toContain(STRID.WBCSYY);
	await press(host, "btn_tzyzgqxtts_queding");
	expect([host.systemHintLayer, texts(host).includes("¥648")]).toEqual([null, true]);
});

test("collecting twice: unseen at VIP 2, a way to recharge at 3, and for its price at 4", async () => {
	await enter({ ...WAITING, vipLevel: 2 });
	expect(shows(screen(), DOUBLE)).toBe(false);
	await visit(LAYER_ID.MAIN);
	await enter({ vipLevel: 3 });
	expect([offer("panel_double").at(-1), ask(4803, { doubleReward: 2 })]).toEqual(["From VIP 4", 28]);
	await press(screen(), DOUBLE);
	// The direct call above was refused with 28 and doesn't count as sent; the button leads to the
	// recharge without asking the server.
	expect([texts(host).includes("¥648"), sent().includes("4803")]).toEqual([true, false]);
	host.removeAllLayers();

	await visit(LAYER_ID.MAIN);
	await enter({ vipLevel: 4 });
	const stones = player.getItemNumByItemId(BREAK_STONE);
	// 3 is no valid way to collect. The stones were counted before this call, so the 14 below also
	// prove that it gave nothing.
	expect(ask(4803, { doubleReward: 3 })).toBe(0);
	await press(screen(), DOUBLE);
	expect(texts()).toContain("14");
	expect([player.ingot, player.getItemNumByItemId(BREAK_STONE) - stones]).toEqual([2270, 14]);
});

test.each([
	[0, STRID.WBSB],
	[14, STRID.CSBZ],
	[87, STRID.BXJLWL],
])("a dig refused with %i says why and can be tried again", async (code, tip) => {
	await enter();
	refuseNext(4801, code);
	await press(screen(), DIG);
	expect([told(), shows(screen(), DIG)]).toEqual([tip, true]);
});

test("a chest whose reply was lost turns up all the same", async () => {
	await enter();
	loseNextReply(4801);
	await press(screen(), DIG);
	await caughtUp();
	// The server had carried out the dig before its reply was lost. Four of five left means that
	// catching up didn't dig a second time.
	expect([shows(screen(), OPEN), offer("panel_dig_again").at(-1)]).toEqual([true, "4 left today"]);
});

test("the ranking has twenty with their servers; a week later its reward comes once", async () => {
	Gain_Server_List.serverInfo.arr = SERVERS.map(({ id, name }) => ({ serverId: id, serverName: name }) as never);
	// These look the layer up at each call, because it is closed and opened again during the test.
	const rows = () => host.mysticalTreasuresRankListLayer?.byName("list") as RowList<unknown>;
	const own = () => texts(host.byName("own") as Node);
	const claim = () => find(host, "btn_smbxph1_lingqu", Button);
	diggers.add(account(), 200);
	await enter();
	await press(screen(), RANKS);
	expect([rows().entries.length, dotted(screen()), claim().touchEnabled]).toEqual([20, [], false]);
	expect(SERVERS.map(({ name }) => `[${name}]`)).toContain(says(rows().cellAtIndex(0), "lb_detail"));
	await press(host, "btn_smbxph1_guanbi2");

	clock.advance(WEEK);
	await visit(LAYER_ID.MAIN);
	await enter();
	expect([dotted(screen()), says(screen(), "lb_smbx1_shujue2")]).toEqual([[RANKS], "0"]);
	await press(screen(), RANKS);
	// Last week's points stay readable here although the screen already counts from 0. The second
	// "200" is the reward in ingots, which lifts the purse from 2350 to 2550.
	expect(own()).toEqual(expect.arrayContaining([STRID.SZPH, "Points 200", "200"]));
	await press(host, "btn_smbxph1_lingqu");
	// The band of the places 4 to 10, without the reward for 250 points.
	expect([player.ingot, player.getItemNumByItemId(70033)]).toEqual([2550, 0]);
	expect([dotted(SceneManager.getCurLayer() as Node), claim().touchEnabled, ask(4805)]).toEqual([[], false, 0]);
	expect(own()).toContain("Points 0");
});

test("who opens the best he finds for free every day is among the first twenty", async () => {
	const { roleinfo } = await has("", { vipLevel: 0 });
	for (let day = 0; day < 7; day++) {
		// The clock moves six times for seven days, so the place is still read on the last day
		// played.
		if (day > 0) clock.advance(DAY);
		// Digs at least once and stops at anything better than copper, or after the third dig. The
		// unchanged 2350 at the end shows that none of this cost ingots.
		do ask(4801);
		while (roleinfo.pitCount < 3 && roleinfo.boxId === BOX_ID.COPPER);
		// Opening and collecting must both follow, since an uncollected reward would block the
		// next day's dig.
		ask(4802);
		ask(4803);
	}
	expect([roleinfo.ingot, diggers.placeOf(account()).rank <= 20]).toEqual([2350, true]);
});

test.each([
	[1, 2000, 1000, true],
	[1, 1999, 1000, false],
	[3, 0, 600, false],
	[9999, 12, 60_000, true],
	[0, 5000, undefined, false],
])("rank %i with %i points", (rank, score, first, isEarned) => {
	// The basic reward follows from the rank alone, while the special one also needs points: at
	// rank 1, 2000 are enough and 1999 are not. Rank 0 has no reward at all, hence the `?.` below.
	const { basicRewardsArr, isSpecialEnable } = MysticalTreasuresManager.getBoxRankRewardsByRankAndScore(rank, score);
	expect([basicRewardsArr[0]?.num, isSpecialEnable]).toEqual([first, isEarned]);
});

test("every chest holds one to five things that exist", () => {
	for (let seed = 0; seed < 300; seed++) {
		// 300 seeds go through the six pairings of chest kind and flag 50 times each.
		const contents = contentsOf(1 + (seed % 3), seed % 2 === 0, seeded(seed));
		const counts = getItemListByStr(contents).map(({ num = 0 }) => num);
		expect(counts.length === getThingsByStr(contents).length && counts.length <= 5, contents).toBe(true);
		// The added 1 caps the minimum, so the result is 1 exactly when no count is below 1:
		// counts of 3 and 0 give 0. An empty list would give 1 as well, so its length is checked
		// separately.
		expect(Math.min(...counts, 1) === 1 && counts.length > 0, contents).toBe(true);
	}
});
