/** The lists of equipment and runes: composing, selling, and choosing. */
import { expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID, type LayerId } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { find, type Node, Picture, type TableView, touches } from "#kit";
import { heldOf } from "#model/cost-test";
import type { RoleTreasure } from "#model/record/role-treasure";
import { MSG_Synthesis_awake_equip, MSG_Synthesis_awake_onekey } from "#msg/equipment";
import { itemType, type SaleKind } from "#ui/equipment/args";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { EquipmentStar } from "#ui/widgets/equipment-star";
import { NothingToShow } from "#ui/widgets/nothing-to-show";
import { RowList } from "#ui/widgets/row-list";
import "#ui/details/index";
import "#ui/heroes/index";
import "#ui/lineup/index";
import "#ui/prompts/index";
import { DataManager } from "#model/data-manager";
import { ask } from "./support/ask";
import {
	BLUE,
	begin,
	GREEN,
	host,
	inSight,
	ORANGE,
	PURPLE,
	player,
	RED,
	says,
	screen,
	told,
	words,
} from "./support/equipment-stage";
import { answered, frames, tap } from "./support/player";

/**
 * The frames let the layer finish appearing before a test looks for its rows and buttons.
 */
function show(id: LayerId): void {
	SceneManager.showLayer(id);
	frames(1);
}
/**
 * Without a root, the uppermost node of that name in sight is pressed, so a pop-up goes before the
 * screen beneath it. The lookup happens at each call, after whatever the previous press has
 * changed.
 */
async function press(name: string, root: Node = inSight(name).at(-1) ?? screen()): Promise<void> {
	tap(root, name);
	await answered();
	frames(1);
}

/** The list in sight: that of the uppermost pop-up, or else the screen's. */
const list = (): TableView => ["things", "fragments", "choices"].flatMap((name) => inSight(name)).at(-1) as TableView;
/**
 * Gives null for a row that is scrolled out of sight, despite the cast; two tests use this to see
 * where the list stands.
 */
const row = (index: number): Node => list().cellAtIndex(index) as Node;
/**
 * Ticking is a switch: a second tap on the same row takes the tick off. No reply is awaited.
 */
const tick = (...rows: number[]): void => {
	for (const index of rows) tap(row(index), "cb_zlbwjcs_xuanze");
};
/**
 * The number of things ticked and what they would bring, as the selling list shows them.
 */
const totals = (): string[] => [...says("lb_cs3_xuanzeshu"), ...says("lb_cs3_huode")];
const kinds = (): number[] => player().equipList.map(({ equipId }) => equipId);

// ---- the equipment list

test("a drawer tells why a way is closed; the list comes back to the piece that grew", async () => {
	// Strengthened as far as it goes and refined to 49, one level below the 50 that the second tip
	// asks for, so both ways are closed. Being worn, it comes first in the list.
	const top = { equipId: RED, equipStrengthLevel: 160, equipRefiningLevel: 49, tankSeqId: "lead" };
	await begin([...Array.from({ length: 20 }, () => PURPLE), top]);
	show(LAYER_ID.EQUIPMENTLIST);
	await press("lb_name", row(0));
	for (const way of ["qianghua", "lianjin"]) await press(`btn_${way}`);
	expect(told()).toEqual([STRID.QHYDSX, makeStr(STRID.ZBQHNJKQ, 50)]);

	find(screen(), "things", RowList).centerRow(12);
	await press("lb_name", row(12));
	expect([inSight("btn_shengxing"), says("lb_lianjin")]).toEqual([[], [STRID.PJBZ]]);
	await press("btn_jinglian");
	await press("btn_sflqh_fanhui");
	// Row 12 is in sight again without any scrolling by the test, and the drawer that was open
	// there has closed.
	expect([row(12) !== null, inSight("btn_jinglian")]).toEqual([true, []]);
});

test("full fragments come first and are composed: the piece shows", async () => {
	await begin([], "17,111051,59;17,111011,13;");
	show(LAYER_ID.EQUIPMENTLIST);
	expect(says("lb_way")).toEqual(["The Road", "Expedition Tower"]);
	await press("btn_fragments");
	// The complete pile of 13 is listed first although it was given second. Its row offers
	// composing and the other one getting more, never both.
	expect([inSight("btn_compose", row(1)), inSight("btn_get", row(0))]).toEqual([[], []]);
	await press("btn_compose", row(0));
	expect([kinds(), host().detailInfo?.running]).toEqual([[BLUE], true]);
	expect(words()).toContain("Long Pike");
	// Composing used up 10 of the 13, so the pile now has 3/10 and falls behind the 59/60.
	expect([0, 1].flatMap((i) => says("lb_count", row(i)))).toEqual(["59/60", "3/10"]);
});

test("whoever went for more fragments comes back to them; a fresh visit begins with the equipment", async () => {
	// One fragment of each kind makes a list long enough to be scrolled to row 15.
	const stacks = DataManager.getBaseEquipChipById.all().map(({ chipid }) => `17,${chipid},1;`);
	await begin([BLUE], stacks.join(""));
	show(LAYER_ID.EQUIPMENTLIST);
	await press("btn_fragments");
	find(screen(), "fragments", RowList).centerRow(15);
	await press("btn_get", row(15));
	host().removeAllLayers();
	show(LAYER_ID.CRIMSONLISTLAYER);
	// Going back restores both the tab and the scroll position, whereas showing the layer anew, as
	// below, starts with the equipment.
	await press("btn_back");
	expect([list().name, row(15) !== null]).toEqual(["fragments", true]);
	show(LAYER_ID.CRIMSONLISTLAYER);
	show(LAYER_ID.EQUIPMENTLIST);
	expect(list().name).toBe("things");
});

test.each([
	[0, "xing", 0],
	[5, "xing", 5],
	[6, "yueliang", 1],
	[15, "taiyang", 5],
])("star level %i shows as %s, %i of them lit", (level, mark, lit) => {
	// Five stars make way for a moon and five moons for a sun, so level 6 is 6 - 5 = 1 moon and
	// level 15 is 15 - 10 = 5 suns. Five marks are always drawn, and those not yet reached are
	// paler.
	const stars = new EquipmentStar();
	stars.reloadData(level);
	const marks = stars.children.filter((one) => one instanceof Picture && one.file.endsWith(`_${mark}.png`));
	expect([marks.length, marks.filter(({ opacity }) => opacity === 255).length]).toEqual([5, lit]);
});

test.each([
	[NothingToShow.TYPE.EQUIP, ["The Road", "Expedition Tower"]],
	[NothingToShow.TYPE.TANKCHIP, ["The Road", "Roll-Call Stand"]],
	[NothingToShow.TYPE.RUNE, ["Road Sweep", "Digging"]],
	[NothingToShow.TYPE.TREASURE, ["Snatching"]],
	[NothingToShow.TYPE.SITETANK, ["Recruitment"]],
	[NothingToShow.TYPE.EIGHTBATTLE, ["Eight Formations"]],
])("an empty list of kind %i leads to %j", async (kind, places) => {
	await begin([]);
	// Replaced so that the buttons don't leave the scene. The ids they pass on are turned into
	// names, and lists with a single way simply lack the second button.
	const go = vi.spyOn(GoToAnywhere, "go").mockReturnValue();
	const nothing = host().addChild(new NothingToShow());
	nothing.reloadData(kind);
	frames(0.1);
	for (const button of ["btn_go1", "btn_go2"].flatMap((name) => inSight(name))) tap(button, button.name);
	expect(go.mock.calls.map(([id]) => DataManager.getBaseJumpById(id)?.name)).toEqual(places);
	go.mockRestore();
});

// ---- selling

test("three blues are sold at once; an orange one asks first", async () => {
	// The green piece is worn and must never be offered for sale, so the rows are the orange, the
	// purple and the blues.
	await begin([{ equipId: GREEN, tankSeqId: "lead" }, ORANGE, BLUE, BLUE, BLUE, PURPLE]);
	show(LAYER_ID.EQUIPMENTLIST);
	await press("btn_sell");
	await press("btn_cs3_chushou");
	expect(told()).toEqual([STRID.QXZYCS]);

	for (const name of ["btn_cs3_xuanze", "quality3", "btn_chushou4_queding"]) await press(name);
	// Choosing the quality ticked the three blues, at 4500 each.
	expect(totals()).toEqual(["3", "13500"]);
	await press("btn_cs3_chushou");
	expect([told(), player().coin, totals()]).toEqual([[makeStr(STRID.SZCSCG, 13500)], 13500, ["0", "0"]]);

	tick(1, 0);
	await press("btn_cs3_chushou");
	// A tap beside the question closes it: nothing is sold, and both ticks stay.
	touches.tap(30, 400);
	await answered();
	expect([host().onSellConfirmLayer, kinds(), totals()]).toEqual([null, [GREEN, ORANGE, PURPLE], ["2", "20500"]]);
	await press("btn_cs3_chushou");
	await press("btn_go_on");
	await press("btn_cs1_fanhui");
	expect(says("lb_name")).toEqual(["Iron Sabre"]);
	await press("btn_sell");
	// Only the worn piece is left, so there is nothing to put into a selling list.
	expect(told().at(-1)).toBe(makeStr(STRID.DQMYKC, STRID.SZ));
});

test("letting go of a quality lets go of what was ticked by hand", async () => {
	await begin([GREEN, BLUE, BLUE]);
	host().showChooseListLayer({ type: itemType.EQUIPSELL });
	frames(1);
	tick(0, 1);
	// A quality counts as chosen when all of its pieces are ticked. The single green is, but of
	// the two blues only one.
	expect(host().chooseListLayer?.getHaveChoosedQuality()).toEqual([2]);
	for (const name of ["btn_cs3_xuanze", "quality2", "btn_chushou4_queding"]) await press(name);
	// Taking quality 2 off released the green that was ticked by hand and left the blue with its
	// 4500.
	expect(totals()).toEqual(["1", "4500"]);
});

const { ARMYSOUL, COIN, FAME, ITEM } = ITEM_TYPE;
const GOD_PILL = 70199;

/** The first of the two things is ordinary, the second precious. */
test.each<[string, SaleKind, string, () => number]>([
	["equipment fragments", itemType.EQUIPCHIPSELL, "17,111021,7;17,111031,3;", () => heldOf(FAME, 0)],
	["treasures", itemType.TREASURESELL, "3,40001,1;3,40011,1;", () => heldOf(COIN, 0)],
	["war banners", itemType.WEAPONSELL, "36,130013,1;36,130014,1;", () => heldOf(ARMYSOUL, 0)],
	["runes", itemType.RUNESELL, "30,121021,1;30,121031,1;", () => heldOf(ITEM, GOD_PILL)],
	["rune fragments", itemType.RUNECHIPSELL, "31,122031,4;31,122041,2;", () => heldOf(ITEM, GOD_PILL)],
])("a sale of %s brings what the list said, and asks for what is precious", async (_, type, goods, purse) => {
	await begin([], goods);
	host().showChooseListLayer({ type });
	frames(1);
	for (const isPrecious of [false, true]) {
		// Row 0 serves both rounds: once the ordinary thing is sold, the precious one moves up.
		tick(0);
		const [before, promised] = [purse(), Number(totals()[1])];
		await press("btn_cs3_chushou");
		expect(host().onSellConfirmLayer !== null).toBe(isPrecious);
		if (isPrecious) await press("btn_go_on");
		// Without this, a list that promises nothing and a sale that brings nothing would pass as
		// equal.
		expect(promised).toBeGreaterThan(0);
		expect(purse()).toBe(before + promised);
	}
	expect(list().cells).toEqual([]);
});

test("a banner that is locked leaves the choice and cannot come back into it", async () => {
	const { role } = await begin([], "36,130013,3;", (account) => {
		const [, , lockedYesterday] = account.role.roleweaponproduction;
		// Locked on the account while it is being prepared, so that the client receives the banner
		// as locked from the start.
		if (lockedYesterday) lockedYesterday.state = 1;
	});
	host().showChooseListLayer({ type: itemType.WEAPONSELL });
	frames(1);
	tick(0, 1);
	// The icon locks the banner and takes it out of the choice. Neither a tap on its row nor
	// choosing the whole quality puts it back, so 1 of 3 stays ticked.
	await press("icon", row(0));
	await press("lb_zlbwjcs_jiage", row(0));
	host().chooseListLayer?.updateByChoose([3], []);
	expect([totals()[0], role.roleweaponproduction.map(({ state }) => state)]).toEqual(["1", [1, 0, 1]]);
	// Locked banners don't count here: the quality is chosen as soon as its unlocked ones are.
	expect(host().chooseListLayer?.getHaveChoosedQuality()).toEqual([3]);
	await press("icon", row(0));
	tick(0);
	expect(totals()[0]).toBe("2");
});

test("fodder is ten at most, and is handed over only when the player confirms", async () => {
	await begin([], "3,40001,11;3,40011,1;");
	// The piece to be grown isn't among its own fodder, which leaves eleven others for ten places.
	const [grown, ...others] = player().treasureList as [RoleTreasure];
	const chosedArr = others.slice(0, 10).map(({ id }) => id);
	const showHeads = vi.fn();
	const change = (): void => {
		host().showChooseListLayer({ type: itemType.INTENSIFYTREASURE, grown, chosedArr, showHeads });
		frames(1);
		list().scrollTo({ vertical: 100 });
		// The list opens with ten ticked. Row 10 is therefore refused with a tip, row 9 is let go,
		// and the second try at row 10 finds room.
		tick(10, 9, 10);
	};
	change();
	await press("btn_cs1_fanhui");
	expect([told(), showHeads.mock.calls]).toEqual([[STRID.BWBCSG], []]);

	change();
	await press("btn_cs3_chushou");
	expect(showHeads).not.toHaveBeenCalled();
	await press("btn_tzyzgqxtts_queding");
	// The nine that stayed and the last treasure in place of the tenth, handed over in a single
	// call.
	expect(showHeads.mock.calls).toEqual([[[...chosedArr.slice(0, 9), player().treasureList.at(-1)?.id]]]);
	expect(host().chooseListLayer).toBeNull();
});

// ---- runes and awake items

test("rune fragments that are enough come last, and are composed", async () => {
	await begin([], "31,122011,5;31,122012,4;");
	show(LAYER_ID.CRIMSONLISTLAYER);
	await press("btn_fragments");
	// Here the complete pile stands last, the other way round from the equipment fragments. Its
	// five are used up, so only the 4/5 remains.
	await press("btn_compose", row(1));
	expect([player().runeList.map(({ runeId }) => runeId), host().detailInfo?.running]).toEqual([[121011], true]);
	expect(says("lb_count", screen())).toEqual(["4/5"]);
});

test("an awake item is made of its materials; with one key, of theirs too", async () => {
	const { material, coin } = DataManager.getBaseAwakeEquipById(120105) ?? {};
	// Turns the recipe into goods for two pieces: each pair of id and count becomes a thing of
	// type 5 with the count doubled.
	const forTwo = (material ?? "").replace(/(\d+),(\d+)/g, (_, id, count) => `5,${id},${count * 2}`);
	const { role } = await begin([], `${forTwo};6,0,1000000;`);
	const held = () => role.roleawake.map(({ awakeId, AwakeNum }) => [awakeId, AwakeNum]);

	// 45 says that materials are lacking: 120106 is made of 120105, and none has been made yet. 1
	// means done.
	expect((await ask<"2071">((heard) => MSG_Synthesis_awake_equip.send(120106, heard)))[1]).toBe(45);
	expect((await ask<"2071">((heard) => MSG_Synthesis_awake_equip.send(120105, heard)))[1]).toBe(1);
	expect(role.roleinfo.coin).toBe(1_000_000 - Number(coin));
	expect((await ask<"2075">((heard) => MSG_Synthesis_awake_onekey.send(120106, heard)))[1]).toBe(1);
	// The one key used the 120105 that was there and made another from the remaining materials.
	// Nothing else is left, so the next attempt is refused.
	expect(held()).toEqual([[120106, 1]]);
	expect((await ask<"2075">((heard) => MSG_Synthesis_awake_onekey.send(120106, heard)))[1]).toBe(45);
});
