/** The lists and dialogs that many features share. */

import { expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Button, director, find, isShown, type Node, Panel, size, Text, touches, Widget } from "#kit";
import { ActivityManage, ActivityType } from "#model/activity/activity-manage";
import { BATTLE_TYPE } from "#model/battle/kinds";
import { Formats } from "#model/formats";
import { getItemListByStr, getThingsByStr } from "#model/items";
import { CELL_BTN_STATE, claimedLast, claimState, sortedByState } from "#model/rewards/claim-state";
import type { CountedGood } from "#model/shops/buy-count";
import { ShopManager } from "#model/shops/shop-manager";
import { MSG_rank_towerStar } from "#msg/rankings";
import { MSG_snatch_rival_list, MSG_snatch_treasure } from "#msg/snatch";
import { SceneManager } from "#ui/framework/scene-manager";
import { lineupArgs } from "#ui/lineup/args";
import { chooseRivalArgs, snatchTreasureArgs } from "#ui/snatch/args";
import { type Claim, claimList } from "#ui/widgets/claim-row";
import { RankList } from "#ui/widgets/rank-list";
import { daysLater } from "./support/events";
import { has, host, player, press, requestsOf, says, screen, settled, swipe, texts, visit } from "./support/newcomer";
import { frames, tap } from "./support/player";

const { REACHED, UNREACHED, COMPLETED } = CELL_BTN_STATE;

/**
 * Each call adds another panel to the host, so the lists of different tests don't share one.
 */
function box(): Panel {
	const panel = host.addChild(new Panel());
	panel.size = size(600, 700);
	return panel;
}

test("rewards are sorted by their state, and keep their order within it", () => {
	// Entry 1 is not reached, 2 and 4 can be claimed, 3 is claimed already. Sorting by state puts
	// 2 and 4 first; the other way only moves 3 to the end and leaves 1 in front.
	const entries = [
		[false, false],
		[true, false],
		[true, true],
		[true, false],
	].map(([isReached, isClaimed], i) => ({
		id: i + 1,
		state: claimState(!!isReached, !!isClaimed),
	}));
	expect(sortedByState(entries).map(({ id }) => id)).toEqual([2, 4, 1, 3]);
	expect(claimedLast(entries).map(({ id }) => id)).toEqual([1, 2, 4, 3]);
});

test("a row that is used again shows one state at a time, and acts for its present entry", () => {
	const did: string[] = [];
	// The entry is spread last, so whatever it names replaces these defaults. Every entry here
	// keeps the default claim, even one that only leads elsewhere.
	const list = claimList<Partial<Claim>>(box(), (one) => ({
		title: "Goal",
		rewards: [],
		state: REACHED,
		claim: () => did.push("claim"),
		...one,
	}));
	// A list of one entry is redrawn each time, so anything that the former state left behind
	// would turn up among the texts. The first text, the title, is cut off.
	const shown = (one: Partial<Claim>): string[] => {
		list.redraw([one]);
		frames(0.1);
		return texts(list).slice(1);
	};
	// 12 of 10 is shown as 10/10.
	expect(shown({ progress: [12, 10] })).toEqual(["10/10", STRID.LQ]);
	tap(list, "btn_claim");
	expect(shown({ state: UNREACHED, go: () => did.push("go") })).toEqual([STRID.QIANWANG]);
	tap(list, "btn_go");
	expect(shown({ state: UNREACHED })).toEqual([STRID.WDC]);
	// A claimed entry shows neither its progress nor a button's text, only the word that it brings
	// along.
	expect(shown({ state: COMPLETED, progress: [10, 10], words: { claimed: STRID.YGM } })).toEqual([STRID.YGM]);
	// One entry for each tap: the second went to the present action, not to the claim that was
	// there before.
	expect(did).toEqual(["claim", "go"]);
});

test("eight rewards don't fit: the fourth is cut in half, and a swipe brings the last; four again need no strip", () => {
	const list = claimList<string>(box(), (rewards) => ({
		title: "Choose",
		rewards: getItemListByStr(rewards),
		state: REACHED,
		claim: () => {},
	}));
	// Counts from 11 to 18 tell the rewards apart, so a text alone says which of them is visible.
	const eight = [11, 12, 13, 14, 15, 16, 17, 18].map((count) => `4,70018,${count};`);
	const inSight = (): string[] => {
		const { x, width } = find(list, "rewards", Widget).worldRect;
		const counts = list.tree.filter((node) => node instanceof Text && isShown(node) && /^1\d$/.test(node.text));
		// A count is in sight if its right edge lies within the strip. The fourth reward is half
		// visible, but its count lies beyond the edge.
		return counts
			.filter(({ worldRect: box }) => box.x + box.width > x && box.x + box.width <= x + width)
			.map((one) => (one as Text).text);
	};
	list.redraw([eight.join("")]);
	frames(0.1);
	expect(inSight()).toEqual(["11", "12", "13"]);
	// 94 is the width of one place, so the strip measures 3.5 x 94 = 329.
	expect(find(list, "rewards", Widget).width / 94).toBe(3.5);
	// Eight places take 752, of which 329 are visible. That leaves 423 to scroll, more than the
	// 300 of one swipe.
	swipe(list, "rewards", -300);
	swipe(list, "rewards", -300);
	expect(inSight()).toEqual(["15", "16", "17", "18"]);
	// Without an argument the same entries are drawn again, and the strip must stay where it was
	// swiped to.
	list.redraw();
	frames(0.1);
	expect(inSight(), "after news of the record").toContain("18");
	list.redraw([eight.slice(0, 4).join("")]);
	frames(0.1);
	expect([isShown(find(list, "rewards", Widget)), texts(list).slice(1, 5)]).toEqual([false, ["11", "12", "13", "14"]]);
});

test("a ranked name wears its player's colour, one step up like his face, and ink where none is told", () => {
	// An undefined quality is left out altogether, so the row gets no such key.
	const ranks = new RankList<number | undefined>(box(), (quality) => ({
		rank: 1,
		name: "Somebody",
		...(quality && { quality }),
	}));
	ranks.show([4, undefined]);
	frames(0.1);
	const [coloured, plain] = ranks.list.cells.map((row) => find(row, "lb_name", Text).color);
	// Quality 4 is drawn in the colour of 5.
	expect(coloured).toEqual(Formats.getColorWithQualityBlack(5));
	expect(plain).not.toEqual(coloured);
});

test("a paged ranking asks for each page once, when its end comes into sight, until one is not full", async () => {
	const asked: number[][] = [];
	// There are 45 entries. The third page asks for 41 to 60 and gets five, fewer than 20, which
	// ends the asking. The page is handed over only with the reply to a message, so there is time
	// to scroll in between.
	const ranks = new RankList<number>(box(), (rank) => ({ rank, name: "Somebody" })).pageBy(20, (from, to, take) => {
		asked.push([from, to]);
		MSG_rank_towerStar.send(() => take(Array.from({ length: Math.min(to, 45) - from + 1 }, (_, i) => from + i)));
	});
	ranks.begin();
	await settled();
	// Waiting once more shows that the second page isn't asked for before the end of the first is
	// in sight.
	await settled();
	expect(asked).toEqual([[1, 20]]);
	for (const last of [19, 39, 44]) {
		// The end comes into sight twice before the reply is there, which must not cause a second
		// request.
		for (const index of [last, 0, last]) {
			ranks.list.centerRow(index);
			frames(0.1);
		}
		await settled();
		expect(ranks.list.cellAtIndex(last)).not.toBeNull();
	}
	// Three requests in all, read in pairs: 1 to 20, 21 to 40, 41 to 60.
	expect([asked.flat(), ranks.list.entries.length]).toEqual([[1, 20, 21, 40, 41, 60], 45]);
});

// ---- the cards

const card = (place: number): string[] => texts(host.byName(`btn_jscbx_baoxiang${place}`));
function tapBeside(): void {
	touches.tap(20, 20);
	frames(0.1);
}
/**
 * The spy lets the real method run. The returned list of calls is a live one: it also has those
 * made after the return, so a test can read it at its end.
 */
function deal(rewards: string, type: number) {
	const back = vi.spyOn(SceneManager, "BackGameScene");
	host.showTurnOverPoker(getThingsByStr(rewards), type);
	frames(0.5);
	return back.mock.calls;
}

test("the picked card shows the first entry, the others follow, and only then a tap leads on", () => {
	const back = deal("7,0,20;6,0,300;4,70018,5", BATTLE_TYPE.ARENA);
	// Before a card is picked, a tap beside the cards does nothing.
	tapBeside();
	tap(host, "btn_jscbx_baoxiang3");
	frames(0.6);
	// This tap hits the first card while only the picked one is turned. Neither it nor the next
	// may turn a card or leave.
	touches.tap(140, 640);
	tapBeside();
	expect([back, card(1), card(3)]).toEqual([[], [], expect.arrayContaining(["20"])]);
	frames(2);
	expect([card(1)[0], card(2)[0], says(host, "lb_jscbx_jianglimingcheng")]).toEqual(["300", "5", "Ingots x20"]);
	tapBeside();
	// Of three taps beside the cards only the last led on, and it did so once.
	expect([back, host.turnOverPoker]).toEqual([[[LAYER_ID.JUNBEIJINGSAI]], null]);
});

test("of two fingers on two cards only the first picks", () => {
	deal("7,0,20;6,0,300;4,70018,5", BATTLE_TYPE.ARENA);
	const places = [140, 580];
	// Both fingers are down before either is lifted, so the two touches overlap.
	for (const [finger, x] of places.entries()) touches.began(finger, x, 640);
	for (const [finger, x] of places.entries()) touches.ended(finger, x, 640);
	frames(1);
	// The first card has the first entry. The third stays empty, although the second finger ended
	// on it.
	expect([card(1)[0], card(3)]).toEqual(["20", []]);
});

test("without entries there are no cards, and the fight is left at once", () => {
	expect(deal("", BATTLE_TYPE.ARENA)).toEqual([[LAYER_ID.JUNBEIJINGSAI]]);
});

test.each([
	["on the card", "18,400011,1", 0, [LAYER_ID.SNATCHTREASURE]],
	["in the fight", "6,0,300", 400011, [LAYER_ID.SNATCHTREASURE]],
	["nowhere", "6,0,300;18,400011,1", 0, []],
])("a robbery whose fragment is won %s", (_where, rewards, robbed, way) => {
	// The fragment that the player is after. The next line sets what the fight itself has brought,
	// 0 for nothing.
	MSG_snatch_rival_list.clientInfo.treasureChipId = 400011;
	MSG_snatch_treasure.serverInfo.treasureChipId = robbed;
	// Cleared for each row, else the treasure set by a former row would look like a win in the
	// last one.
	snatchTreasureArgs.treasureId = 0;
	const back = deal(rewards, BATTLE_TYPE.ROB);
	// The picked card gets the first entry. In the last row the fragment is the second one, so it
	// lies on another card and isn't won.
	tap(host, "btn_jscbx_baoxiang1");
	frames(3);
	tapBeside();
	const isWon = way.length > 0;
	// The way back is called once in each row: with the snatching screen if the fragment is won,
	// without an argument if not. Fragment 400011 belongs to treasure 40001.
	expect([back, card(3), chooseRivalArgs.haveChip, snatchTreasureArgs.treasureId]).toEqual([
		[way],
		[],
		isWon,
		isWon ? 40001 : 0,
	]);
});

// ---- how many

test.each<[string, Partial<CountedGood>, number, number]>([
	["his prestige", { buytime: "5", leftTime: 4 }, 250, 2],
	["the purchases left", { buytime: "5", leftTime: 4 }, 9000, 4],
	["the second price", { cost2: "7,0,1000;" }, 9000, 2],
	["nothing, if he can't pay one", {}, 0, 1],
	["500 in the arena's shop", {}, 80_000, 500],
	["his prestige alone in another", { shoptype: "7" }, 51_000, 510],
])("the count of a purchase is bounded by %s", async (_by, change, prestige, most) => {
	await has("", { prestige });
	// A real offer serves as the pattern. Its price becomes 100 prestige without a limit of
	// purchases, and the row's changes come last. So 250 prestige buys 2, 9000 would buy 90 but
	// for the 4 left, and 80000 would buy 800 but for the arena's 500.
	const [plain] = ShopManager.getShopInfoByType(ShopManager.SHOP_TYPE.ARENA);
	const OnMsg = vi.fn();
	host.showArmyGroupShopBuyProps(
		{ ...plain, cost1: "12,0,100;", cost2: "0", buytime: "-1", ...change } as CountedGood,
		{ OnMsg },
	);
	frames(0.5);
	// One press more than the tens need, so that the count runs against its bound: 51 presses for
	// 500, 2 for 4. Without prestige it stays at 1.
	await press(host, ...Array<string>(Math.ceil(most / 10) + 1).fill("btn_plus10"), "btn_ok");
	// Exactly one request may go out, even for the one piece that he can't pay.
	expect(requestsOf(2034)).toMatchObject([{ goodnum: most }]);
	expect([OnMsg.mock.calls.length, (host.armyGroupShopBuyProps as Node).running]).toEqual([1, true]);
});

test.each<[what: string, id: number, tabs: string, tab: string, prepare?: () => void]>([
	["a list of things", LAYER_ID.EQUIPMENTLIST, "panel_tabs", "btn_fragments"],
	["a shop", LAYER_ID.VIPSHOP, "panel_tabs", "btn_page2"],
	["the furnace", LAYER_ID.RECYCLEBIN, "panel_tabs", "btn_hsz1an_bjfenjie"],
	["the welfare events", LAYER_ID.TWACTIVITY, "title1", "btn_title"],
	[
		"the activities' VIP gifts",
		LAYER_ID.ACTIVITY,
		"panel_tabs",
		"btn_tab2",
		() => {
			// It has to be set before the visit, as does the hero of the next row: prepare() runs
			// first.
			ActivityManage.openActivity = ActivityType.ACTIVITY_VIPLIBAO;
		},
	],
	[
		"a hero's growth",
		LAYER_ID.NEWTANSTRENGTHEN,
		"panel_tabs",
		"btn_zrs2gn2_anniu2",
		() => {
			lineupArgs.tankID = player.tankSeqid;
		},
	],
])("%s: the chosen tab stays when the phone is turned", async (_what, id, tabs, tab, prepare = () => {}) => {
	await daysLater(1);
	prepare();
	await visit(id);
	// The tabs are looked up anew on each call, since the screen may have been rebuilt for the new
	// shape and an old node would tell nothing about it.
	const box = (): Widget => find(screen(), tabs, Widget);
	await press(box(), tab);
	// The tab is pressed once only, so the choice has to outlast both changes of the height.
	for (const height of [1500, 1280]) {
		director.reshape(720, height);
		frames(2);
		await settled();
		expect([director.height, find(box(), tab, Button).ground]).toEqual([height, "skin/tab-on"]);
	}
});
