/*
 * Plays a player's visits to the mall by pressing named buttons, then compares what the screens
 * show with what the player and the account hold. The page tests go through enter, which names a
 * page in mallArgs before the mall layer is visited; the tests of counts, tower goods and
 * exchanges open their pop-ups straight on host. A purchase runs from a row's button to a pop-up
 * on host, and from there to the ingots, items and labels that are read back. Expected mall prices
 * are summed from the config table, while the numbers left in the day are written out.
 */
import { expect, test, vi } from "vitest";
import type { TableColumns } from "#cfg/columns.gen";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, director, find, type Node, Panel, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { getThingsByStr } from "#model/items";
import { redDots } from "#model/red-dots";
import { festivalArgs } from "#ui/festival/args";
import { definePage } from "#ui/framework/pages";
import { BATCHBUY_TYPE, mallArgs, SHOP_PAGE, SHOPCOST_TYPE } from "#ui/mall/args";
import { towerShopArgs } from "#ui/tower/args";
import {
	account,
	has,
	host,
	list,
	offline,
	player,
	press,
	row,
	rowOrNull,
	says,
	screen,
	sent,
	settled,
	texts,
	visit,
} from "./support/newcomer";
import { frames } from "./support/player";

/**
 * Answers for the recruitment page so that a test can count how often the mall opens it. The mall
 * is given the class and not an instance, so the count has to be static for a test to read it.
 */
class Recruitment extends Panel {
	/**
	 * Nothing sets this back to zero. The expected 1 and 2 hold because the test that reads it is
	 * the first in the file to open the page.
	 */
	static opened = 0;
	open(): void {
		Recruitment.opened++;
	}
}
definePage("mall", SHOP_PAGE.ZHAOXIAN, Recruitment);

/** What the table asks for these purchases of the day together. */
const price = (good: TableColumns["item_shop_value"], ...purchases: number[]): number =>
	purchases.reduce((sum, purchase) => sum + int(DataManager.getBasePropsPriceInfoById(purchase)?.[good]), 0);
/**
 * Goods are columns of the price table and its rows are the purchases of a day, so price(CHEST, 1,
 * 2, 3) adds up rows 1 to 3 of this column.
 */
const CHEST = "shop6";
const PILL = "shop3";

/**
 * The page has to be set before the visit, because the mall takes its first page from there. Its
 * value outlasts a visit: a caller that goes to the mall layer directly gets the page set last.
 */
async function enter(page: number): Promise<void> {
	mallArgs.CUR_MENU = page;
	await visit(LAYER_ID.MALL);
}

test("a page opens once in a visit and waits where it was; the next visit begins where its caller says", async () => {
	await enter(SHOP_PAGE.ZHAOXIAN);
	await press(screen(), "btn_sczx1_daoju");
	row("Small Truce Banner");
	const { offset } = list();
	// This covers both the return to a page already opened and a press on the tab that is already
	// in front. Neither may open the page again, so the count stays 1.
	await press(screen(), "btn_sczx1_zhaoxian", "btn_sczx1_zhaoxian", "btn_sczx1_daoju");
	expect([Recruitment.opened, list().offset]).toEqual([1, offset]);
	expect(texts()).not.toContain("Change");

	// Going to another layer ends the visit. The mall then starts on the recruitment page again
	// without enter, which makes the second opening.
	await visit(LAYER_ID.PACKAGE);
	await visit(LAYER_ID.MALL);
	expect(Recruitment.opened).toBe(2);
	await press(screen(), "btn_sczx1_zhihuan");
	expect(texts()).not.toContain("Recruit");
});

test("in a window that has grown the page stands that stood there before, and its list where it was", async () => {
	// Measured from the far end, because the offset itself may change with the height of the
	// window while this distance must not.
	const above = (): number => list().offset.y - list().farOffset.y;
	await enter(SHOP_PAGE.ZHAOXIAN);
	await press(screen(), "btn_sczx1_libao");
	// A place 150 short of the far end is neither end of the list, so a list that merely jumps to
	// one of them fails the test.
	list().offset = { x: 0, y: list().farOffset.y + 150 };
	frames(0.1);
	// The old screen is kept to show that the reshaped window got a new one; texts and position
	// must have been carried over to it.
	const [mall, bags] = [screen(), texts()];
	try {
		director.reshape(720, 1400);
		frames(1.5);
		await settled();
		expect([screen() === mall, texts(), above()]).toEqual([false, expect.arrayContaining(bags), 150]);
	} finally {
		// Put back even when the expectation fails, or the later tests would run in the taller
		// window.
		director.reshape(720, 1280);
		director.refit();
	}
});

// ---- goods

test("a player buys three: the price rises, the list tells what is left and stays where it was", async () => {
	await enter(SHOP_PAGE.PROPS);
	// The index is kept and not the node, so that chests() fetches the cell anew each time and
	// reads the right one even if the purchase has rebuilt the list.
	const index = (row("Orange Armoury Chest") as Node & { index: number }).index;
	const chests = (): Node => list().cellAtIndex(index) as Node;
	const { offset } = list();
	const { ingot } = player;
	expect([says(chests(), "lb_price"), says(chests(), "lb_left")]).toEqual([`${price(CHEST, 1)}`, "6 left today"]);

	await press(chests(), "btn_buy");
	await press(host, "btn_plus1", "btn_plus1");
	// The count starts at 1 and two presses make it 3. Each piece has its own price, so the total
	// is the sum of three rows and not three times the first.
	const cost = price(CHEST, 1, 2, 3);
	expect(says(host, "lb_price")).toBe(`${cost}`);
	await press(host, "btn_ok");

	expect([host.buyPropsLayer, player.ingot, player.getItemNumByItemId(70084)]).toEqual([null, ingot - cost, 3]);
	expect([says(chests(), "lb_price"), says(chests(), "lb_left")]).toEqual([`${price(CHEST, 4)}`, "3 left today"]);
	expect(list().offset).toEqual(offset);
	// Pieces are counted here, not orders: one order of three chests gives 3.
	expect(account().deeds.today.mallBuy).toBe(3);
});

test("too few ingots: a tip, and the button still works; the last of the day turns it off", async () => {
	await has("", { ingot: 9 });
	await enter(SHOP_PAGE.PROPS);
	await press(row("Purse of Coins"), "btn_buy");
	// Ten more than the first one would be past the day's limit, so the count stops at 10. With
	// enough ingots the same two presses later bring exactly ten purses and use the limit up.
	await press(host, "btn_plus10", "btn_ok");
	expect(texts()).toContain(STRID.YBAOBT);

	await has("7,0,5000");
	await press(row("Purse of Coins"), "btn_buy");
	await press(host, "btn_plus10", "btn_ok");
	expect(player.getItemNumByItemId(70039)).toBe(10);
	expect(says(row("Purse of Coins"), "lb_left")).toBe(STRID.YDGMSX);
	expect(find(row("Purse of Coins"), "btn_buy", Button).enabled).toBe(false);
});

test("a bale brings the ten pieces of silk that its icon promises", async () => {
	await enter(SHOP_PAGE.PROPS);
	// The newcomer may already own some silk, so the gain is compared: two bales of ten are 20.
	const before = player.getItemNumByItemId(70010);
	await press(row("Bale of Uniform Silk"), "btn_buy");
	expect(texts(find(host, "panel_icon", Panel))).toContain("10");
	await press(host, "btn_plus1", "btn_ok");
	expect(player.getItemNumByItemId(70010) - before).toBe(20);
});

test("a drag that begins on a button scrolls the list and buys nothing", async () => {
	await enter(SHOP_PAGE.PROPS);
	const { x, y } = find(row("Vigor Pill"), "btn_buy", Button).worldRect;
	// The touch starts inside the button and climbs 40 in two steps before it ends. The frames
	// that follow give a pop-up time to appear, so null means that the press was dropped.
	touches.began(1, x + 40, y + 10);
	for (const up of [30, 50]) touches.moved(1, x + 40, y + up);
	touches.ended(1, x + 40, y + 50);
	frames(0.3);
	expect(host.buyPropsLayer).toBeNull();
});

// ---- how many?

const pill = { type: ITEM_TYPE.ITEM, id: 70003, num: 1 };
/**
 * One purchase brings 10 pieces. A buyTimes of -1 sets no bound of its own, as the case that
 * reaches 500 shows.
 */
const tower = (costs: string, buyTimes: number) => ({
	...{ type: ITEM_TYPE.ITEM, id: 70013, num: 10, shopType: 3, position: 1, buyTimes },
	costArr: getThingsByStr(costs),
});
const nobody = (): void => {};
const TEN = "btn_plus10";

// biome-ignore format: a table
test.each<[string, string, () => void, string[], string[]]>([
	["what is left today", "", () => host.showBuyPropsLayer(SHOPCOST_TYPE.MALLPROP, pill, nobody), [TEN, "btn_plus1"], ["6"]],
	["one at least", "", () => host.showBuyPropsLayer(SHOPCOST_TYPE.MALLPROP, pill, nobody), ["btn_plus1", "btn_minus10"], ["1", `${price(PILL, 1)}`]],
	["the ingots", "", () => host.showBuyPropsLayer(SHOPCOST_TYPE.NEWSHOP, { ...pill, shopId: 1, price: 1000, allBuyTimes: 9, haveBuyTimes: 1 }, nobody), [TEN], ["2", "2000"]],
	["the scarcer of two costs", "15,0,900;4,70037,7", () => host.showBuyPropsLayer(SHOPCOST_TYPE.TOWERSHOP, tower("15,0,100;4,70037,2", -1), nobody), [TEN], ["3", "300", "6"]],
	["500 at once", "15,0,9000", () => host.showBuyPropsLayer(SHOPCOST_TYPE.TOWERSHOP, tower("15,0,1", -1), nobody), Array(51).fill(TEN), ["500", "500"]],
])("the count is bounded by %s", async (_what, goods, open, taps, shown) => {
	// The goods come before the pop-up, since they bound its count. Holding 900 and 7 at costs of
	// 100 and 2 would pay for nine and for three, so the count stops at 3 and the two price labels
	// read 300 and 6.
	await has(goods);
	open();
	frames(0.5);
	await press(host, ...taps);
	// A case lists as many values as it cares about, and the slice checks just that many labels.
	expect(["lb_count", "lb_price", "lb_price2"].slice(0, shown.length).map((name) => says(host, name))).toEqual(shown);
	await press(host, "btn_cancel");
	expect([host.buyPropsLayer, sent()]).toEqual([null, []]);
});

test("a good of the tower is bought as often as was chosen, and its opener hears of it", async () => {
	await has("15,0,500");
	const heard = vi.fn();
	host.showBuyPropsLayer(SHOPCOST_TYPE.TOWERSHOP, tower("15,0,5", -1), heard);
	frames(0.5);
	await press(host, "btn_plus1", "btn_ok");
	// The opener gets the result code as its second argument. Two purchases at 5 take 10 from 500.
	expect([heard.mock.calls[0]?.[1], account().role.roleinfo.walmart]).toEqual([1, 490]);
	expect(towerShopArgs.rewardArr).toMatchObject([{ id: 70013, num: 20 }]);
});

test("a reward of the tower is claimed once, whatever is pressed", async () => {
	account().role.roletower.maxStar = 3;
	await has("15,0,500");
	const reward = { type: ITEM_TYPE.EQUIP, id: 110011, num: 1, rewardId: 7, buyTimes: 1 };
	host.showBuyPropsLayer(SHOPCOST_TYPE.TOWERREWARD, { ...reward, costArr: getThingsByStr("15,0,50") }, nobody);
	frames(0.5);
	// A reward has a single claim, so plus ten leaves the count at 1 and the price at 50.
	await press(host, TEN);
	expect(says(host, "lb_price")).toBe("50");
	await press(host, "btn_ok");
	expect(account().role.roleinfo).toMatchObject({ walmart: 450, achievereward: "2,7" });
});

test("an exchange of the festival that cannot be paid once is not sent", async () => {
	// Each exchange takes 3 of item 70167 and gives 10 pills. Two of them pay for none, while
	// twelve pay for four, which is the 40 in rewardArr.
	const exchange = { ...pill, num: 10, rewardId: 1, costArr: getThingsByStr("4,70167,3"), buyTimes: -1 };
	await has("4,70167,2");
	host.showBatchBuyPropsLayer(BATCHBUY_TYPE.SPRINGEXCHANGE, exchange, nobody);
	frames(0.5);
	await press(host, "btn_plus1", "btn_ok");
	expect(texts()).toContain(STRID.QXZSL);

	await has("4,70167,12");
	host.showBatchBuyPropsLayer(BATCHBUY_TYPE.SPRINGEXCHANGE, exchange, nobody);
	await press(host, TEN, "btn_ok");
	expect([host.batchBuyPropsLayer, festivalArgs.rewardArr[0]?.num]).toEqual([null, 40]);
});

// ---- gift bags

test("a gift bag is bought once and is gone; the next VIP level's is dim, those above it are not there", async () => {
	// At VIP 0 the list holds the bag of level 0 and the dim one of level 1.
	await has("", { vipLevel: 0 });
	await enter(SHOP_PAGE.GIFTBAG);
	expect([list().entries.length, redDots.giftBags()]).toEqual([2, true]);
	expect(find(row("Squire's Gift"), "btn_buy", Button).bright).toBe(false);
	await press(row("Traveller's Bundle"), "panel_icon");
	expect(texts(host)).toEqual(expect.arrayContaining(["Purse of Coins", "Vigor Pill", "Recruitment Token"]));
	await press(host, "btn_close");

	const { ingot } = player;
	await press(row("Traveller's Bundle"), "btn_buy");
	expect([rowOrNull("Traveller's Bundle"), redDots.giftBags()]).toEqual([null, false]);
	const cost = int(DataManager.getBaseVipGiftBagInfoById(1)?.endprice);
	expect([player.ingot, player.getItemNumByItemId(79101)]).toEqual([ingot - cost, 1]);
});

test("a recharge that arrives while the gift bags are in sight lights the next one", async () => {
	await has("", { vipLevel: 0 });
	await enter(SHOP_PAGE.GIFTBAG);
	// The page is not opened again in between, so the list itself has to follow the new level:
	// bags 0 and 1 can be bought and bag 2 is shown dim.
	await has("", { vipLevel: 1 });
	expect([list().entries.length, find(row("Squire's Gift"), "btn_buy", Button).bright]).toEqual([3, true]);
});

test("after a refusal and after a lost request a gift bag's button works again", async () => {
	await has("", { ingot: 0 });
	await enter(SHOP_PAGE.GIFTBAG);
	// The same row serves all three presses. Three requests prove that its button came back after
	// the refusal and after the loss.
	const bag = row("Traveller's Bundle");
	await press(bag, "btn_buy");
	expect(texts()).toContain(STRID.YBAOBT);
	await offline(() => press(bag, "btn_buy"));
	frames(2);
	await press(bag, "btn_buy");
	expect(sent()).toEqual(["2036", "2036", "2036"]);
});

// ---- buy or use

test("one item is bought and used for its opener; what is not there is not asked for", async () => {
	const [bought, used] = [vi.fn(), vi.fn()];
	// With no items left, a press on use must end in a tip and send nothing.
	account().role.roleitem = [];
	await has("");
	host.showBuyOneItemLayer("70003", bought, used);
	frames(0.5);
	await press(host, "btn_gmdj_shiyong");
	expect([texts().includes(`Vigor Pill${STRID.SLBZQX}`), sent()]).toEqual([true, []]);
	await press(host, "btn_gmdj_goumai");

	// Six is the whole day's allowance of this pill, so the next press on buy gets a tip instead
	// of a purchase. That is why bought has heard just one result after two presses.
	account().role.rolevipinfo.ItembuyInfo = "70003,6;";
	await has("");
	host.buyOneItemLayer?.open(70003, bought, used);
	await press(host, "btn_gmdj_goumai", "btn_gmdj_shiyong");
	expect([texts().includes(STRID.GMCSYY), sent()]).toEqual([true, ["1504"]]);
	expect([bought, used].map(({ mock }) => mock.calls.map(([, code]) => code))).toEqual([[1], [1]]);
});

test("the pop-up that looks after itself follows a purchase and a use", async () => {
	// No callbacks are passed here, so the pop-up has to refresh its own labels: one bought gives
	// 1 in hand, and using it gives 0 and disables the button.
	host.showUseBaseItemLayer(70041);
	frames(0.5);
	const shown = (): string[] => ["goumaicishu", "shuliang"].map((name) => says(host, `lb_gmdj_${name}`));
	await press(host, "btn_gmdj_goumai");
	expect(shown()).toEqual(["4", "1"]);
	await press(host, "btn_gmdj_shiyong");
	expect([shown(), find(host, "btn_gmdj_shiyong", Button).enabled]).toEqual([["4", "0"], false]);
});
