/*
 * Plays the bag as a user would: goods are granted to the account, the bag layer is opened,
 * buttons are pressed by node name, and then the visible texts, the ids of sent messages and the
 * account record are compared. Goods have to be granted before the visit, so that the screen opens
 * with them. A few tests skip the screen and ask the item model, the item table or a message
 * handler directly. The account, the player and the top layer are shared by all tests, and the
 * hook before each test empties the item list alone. A test that depends on a level or a purse
 * therefore sets it itself.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { GIFTBAGOPEN_TYPE, ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Picture } from "#kit";
import { BagItems } from "#model/bag/bag-items";
import { DataManager } from "#model/data-manager";
import { getItemListByStr, getThingsByStr } from "#model/items";
import { MSG_luckyTank } from "#msg/recruit";
import { CHOOSEREWARD_OPENTYPE, PACKAGE_PAGE, packageArgs } from "#ui/bag/args";
import { SceneManager } from "#ui/framework/scene-manager";
import { MOST_CHOICES } from "#ui/widgets/choices";
import { handlers } from "../server/handlers";
import {
	account,
	has,
	host,
	offline,
	player,
	press,
	refuseNext,
	row,
	rowOrNull,
	says,
	screen,
	sent,
	texts,
	visit,
} from "./support/newcomer";
import { frames } from "./support/player";

const BUTTON = "btn_beibao2_shiyong";

beforeEach(() => {
	account().role.roleitem = [];
});

/**
 * Goods are written as kind,id,count and joined by semicolons: "4,79107,3" is three of item 79107,
 * and kind 5 stands for awakening items. The numbers go to the account along with the goods, such
 * as a level.
 */
async function bagWith(goods: string, numbers = {}): Promise<void> {
	await has(goods, numbers);
	await visit(LAYER_ID.PACKAGE);
}

/**
 * The dot is a Picture directly under the tab's button. A hidden one counts as no dot, so
 * visibility is tested and not mere presence.
 */
const hasDot = (): boolean =>
	find(screen(), "btn_beibao1_daojue", Button).children.some((child) => child instanceof Picture && child.visible);

// Nine ids go in and eight come out: 99999 must be left out of the stacks and must not break the
// sorting.
test("items stand by what is done with them, then the better first, then by id", async () => {
	await has("4,70401,1;4,70296,1;4,70030,1;4,70003,1;4,70115,1;4,70018,1;4,70005,1;4,70012,1;4,99999,1");
	const order = BagItems.getStacks().map(({ item }) => int(item.itemid));
	expect(order).toEqual([70012, 70005, 70018, 70115, 70003, 70030, 70296, 70401]);
});

test("several chests are opened at once, and everything that was won is shown", async () => {
	await bagWith("4,79107,3");
	await press(row("Marquis's Gift"), BUTTON);
	// With three chests, plus ten can't go beyond three, and minus one then leaves two. That is
	// why two uses are counted below and one chest remains in the row.
	await press(host, "btn_plus10", "btn_minus1", "btn_ok");
	const won = getItemListByStr(DataManager.getBaseItemInfoById(79107)?.reward).map(({ name }) => name);
	expect(texts(host)).toEqual(expect.arrayContaining([...won, "800", "50"]));
	// The item list was empty before the chests came, so these totals are exactly what two chests
	// gave.
	expect([70018, 70039].map((id) => player.getItemNumByItemId(id))).toEqual([800, 50]);
	expect(account().deeds.today.itemUse).toBe(2);
	await press(host, "btn_ckdjbxhdjl_queding");
	expect(says(row("Marquis's Gift"), "lb_count")).toBe(makeStr(STRID.SLMN, 1));
});

test("no more than 500 are used at once", async () => {
	await bagWith("4,70039,600");
	await press(row("Purse of Coins"), BUTTON);
	await press(host, "btn_plus10");
	expect(texts()).toContain(makeStr(STRID.ZDSYDJ, 500));
	// The picker already stands at its limit, so one more press must not lift it: 600 held less
	// 500 used leaves 100.
	await press(host, "btn_plus1", "btn_ok");
	expect(player.getItemNumByItemId(70039)).toBe(100);
});

test.each([
	[1, 20_000],
	[13, 20_000],
	[50, 64_000],
])("a purse holds more for who has risen: at level %i it is %i coins", async (level, coins) => {
	// Coins start at zero, so the balance afterwards is the gain itself: two purses at level 50
	// give 2 × 64,000 = 128,000.
	await has("4,70039,2", { level, coin: 0 });
	handlers.get(1504)?.({ uid: account().uid, itemid: 70039, itemnum: 2 });
	expect(account().role.roleinfo.coin).toBe(2 * coins);
});

test("a chest of choice wants a choice; it can be moved, and the last chest takes the red dot along", async () => {
	await bagWith("4,70084,2");
	expect(hasDot()).toBe(true);
	await press(row("Orange Armoury Chest"), BUTTON);
	// Confirming without a choice has to stop on the client: the player gets a text and no message
	// leaves.
	await press(host, "btn_ok");
	expect([texts().includes(STRID.QXZYGT), sent()]).toEqual([true, []]);

	// The choice moves from the first to the eighth, and a second press on the eighth must not
	// clear it. Both chests then give 110044.
	await press(host, "choice1", "choice8", "choice8", "btn_plus10", "btn_ok");
	expect(player.equipList.filter(({ equipId }) => equipId === 110044)).toHaveLength(2);
	expect([rowOrNull("Orange Armoury Chest"), hasDot()]).toEqual([null, false]);
	expect(texts()).toContain(STRID.BBKKRY);
});

test("a box calls only once it can be opened", async () => {
	await bagWith("4,70296,1", { level: 54 });
	expect([hasDot(), says(row("Special Banner Box"), "lb_level")]).toEqual([false, makeStr(STRID.NJ, 55)]);
	// Only the level changes here, and the bag isn't visited again, so the dot has to follow the
	// level by itself.
	await has("", { level: 55 });
	expect(hasDot()).toBe(true);
});

test("no chest holds more choices than can be shown", () => {
	const chests = DataManager.getBaseItemInfoById.all().filter((item) => int(item.itemType) === GIFTBAGOPEN_TYPE.CHOOSE);
	// The filter keeps the offenders, so a failure prints the very chests whose rewards outnumber
	// the places for choices.
	expect(chests.filter(({ reward }) => getThingsByStr(reward).length > MOST_CHOICES)).toEqual([]);
});

test.each([
	["4,70003,1", "Vigor Pill", `Vigor Pill${STRID.SYCG}`],
	["4,70040,5", "Great Truce Banner", makeStr(STRID.MZPSYC, "08:00:00")],
])("%s is used at one tap, and a tip says what it did", async (goods, name, tip) => {
	await bagWith(goods);
	await press(row(name), BUTTON);
	// One tap sends the use and then asks for the role record. This holds for five banners as well
	// as for a single pill, so no picker for the number comes between.
	expect([sent(), texts().includes(tip), texts().includes(STRID.GXHDJL)]).toEqual([["1504", "1101"], true, false]);
});

test("after a lost request and after a refusal the button works again", async () => {
	await bagWith("4,70003,1");
	// The same row is pressed three times, so it has to outlive both failures.
	const pill = row("Vigor Pill");
	await offline(() => press(pill, BUTTON));
	refuseNext(1504, 1);
	await press(pill, BUTTON);
	// He has taken it on another phone.
	account().role.roleitem = [];
	// The screen still offers the pill, because only the account's list was emptied. The answer
	// must therefore correct the bag as well as show a text.
	await press(pill, BUTTON);
	expect(texts()).toContain(STRID.DJUBZT);
	expect(texts()).not.toContain("Vigor Pill");
	// Three requests prove that neither failure left the button locked.
	expect(sent().filter((id) => id === "1504")).toHaveLength(3);
});

test("a material leads to its screen, a locked one tells when it opens, a chest for later has no button", async () => {
	await bagWith("4,70038,1;4,70009,1;4,70296,1", { level: 30 });
	expect(texts(row("Special Banner Box"))).not.toContain(STRID.SYONG);
	await press(row("Awakening Pill"), BUTTON);
	expect([texts().includes("Opens at level 50"), SceneManager.getCurLayerId()]).toEqual([true, LAYER_ID.PACKAGE]);
	// This press comes last because it leaves the bag, and the other rows can't be reached from
	// the new screen.
	await press(row("Treasure Whetstone"), BUTTON);
	expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.TREASURELIST);
});

test("awakening items are decomposed into spirit; the next visit begins at the items again", async () => {
	// The page to open on is kept in shared arguments, which is how a visit can begin at the
	// awakening items.
	packageArgs.page = PACKAGE_PAGE.AWAKEPACKAGE;
	await bagWith("5,120101,3;5,120104,1");
	await press(row("Knotted Cord"), BUTTON);
	await press(host, "btn_plus10", "btn_minus1");
	// Of three cords, plus ten and minus one select two. They bring 12 spirit, so 6 each.
	expect([says(host, "lb_count"), says(host, "lb_price")]).toEqual(["2", "12"]);
	await press(host, "btn_ok");
	expect([player.spirit, says(row("Knotted Cord"), "lb_count")]).toEqual([12, makeStr(STRID.SLMN, 1)]);

	await visit(LAYER_ID.SMELT);
	await visit(LAYER_ID.PACKAGE);
	// One cord is still owned, so its missing row shows that the page was reset and not that the
	// stack ran out.
	expect(rowOrNull("Knotted Cord")).toBeNull();
});

test("a reward to choose from: the lucky hero is named by his place, a gift by its id", async () => {
	await has("4,70274,1");
	const heroes = getThingsByStr("1,80001,1;1,80003,1");
	const heard = vi.fn();
	host.showChooseRewardLayer(heroes, CHOOSEREWARD_OPENTYPE.CHOOSELUCKYTANK, null, () => {});
	frames(0.5);
	await press(host, "btn_ok");
	expect([texts().includes(STRID.QXZYGJ), sent()]).toEqual([true, []]);
	await press(host, "choice2", "btn_ok");
	// Places count from one: the second choice is sent as 2, not as a hero's id.
	expect([host.chooseRewardLayer, sent(), MSG_luckyTank.clientInfo.chooseindex]).toEqual([null, ["1302"], 2]);

	host.showChooseRewardLayer(heroes, CHOOSEREWARD_OPENTYPE.OPENGIFTBAG, { giftBagId: 70274 }, heard);
	frames(0.5);
	await press(host, "choice2", "btn_ok");
	// The same second choice now has to name hero 80003 in the reply that is passed to the
	// callback.
	expect(heard.mock.calls[0]?.[0]).toMatchObject({ reward: "1,80003,1;" });
});

// biome-ignore format: a table
test.each([
	["the purse as coins", ITEM_TYPE.ITEM, 70039, "Coins", null],
	["the bale as its silk", ITEM_TYPE.ITEM, 70042, "Uniform Silk", "7"],
	["ingots with the player's own", ITEM_TYPE.ITEM, 70044, "Ingots", "2.35K"],
	["an awakening item", ITEM_TYPE.AWAKE_ITEM, 120101, "Knotted Cord", "2"],
	["a rune's fragment with the rune's attribute", ITEM_TYPE.RUNE_PIECE, 122011, `${STRID.GONGJ}: ${DataManager.getBaseRuneInfoById(121011)?.value.split(",")[1]}`, null],
])("the details show %s, until any tap", async (_what, type, id, words, held) => {
	await has("4,70010,7;5,120101,2");
	host.showDetailByIdAndType(id, type);
	frames(0.5);
	expect(texts(host)).toContain(words);
	// The count label is read only where the "You have" line is shown; null means that the details
	// show no such line. The bale shows 7, the number of 70010 granted above, not a count of
	// bales.
	expect(texts(host).includes("You have") ? says(host, "lb_scdjwpxx_shuliang") : null).toBe(held);
	// The tap lands on the description, inside the details, and must close them all the same.
	await press(host, "lb_scdjwpxx_jieshao");
	expect(host.itemDetailInfoLayer).toBeNull();
});

test("the details lead to the places that give more, where there are any", async () => {
	await has("");
	host.showDetailByIdAndType(70115, ITEM_TYPE.ITEM);
	frames(0.5);
	expect(host.byName("btn_get")?.visible).toBe(false);
	// The first details have to go before the second are opened, since the layer holds them in one
	// field.
	host.removeItemDetailInfoLayer();
	host.showDetailByIdAndType(72342, ITEM_TYPE.ITEM);
	frames(0.5);
	await press(host, "btn_get");
	expect([host.itemDetailInfoLayer, texts(host).includes("Prestige Shop")]).toEqual([null, true]);
});
