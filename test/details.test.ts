/** What a player finds out about a thing, from the tap on its icon to the screen that yields it. */

import { afterAll, beforeAll, beforeEach, expect, test } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { director, find, isShown, type Node, Panel, ScrollView, Text } from "#kit";
import { emptyStage } from "#ui/exhibits";
import "#ui/features.gen";
import { ItemCell } from "#ui/framework/item-cell";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import type { Listening } from "../server/listen";
import { frames, inSight, logIn, tap } from "./support/player";

/**
 * One server and one player serve all tests here; between them only the stage is emptied, so what
 * a test changes in the account stays.
 */
let server: Listening;
beforeAll(async () => {
	server = await logIn("filled");
});
afterAll(() => server.close());
beforeEach(() => {
	emptyStage();
	frames(1);
});

const host = () => SceneManager.getTopLayer();
const says = (name: string): string => find(host(), name, Text).text;

/** Of the uppermost place that leads somewhere: what the road brings has none. */
function go(root: Node): void {
	const BUTTON = "btn_tzjxldldxq2_2_huoqu";
	// The button's name is repeated in each place of the list. Handing `tap` the found node
	// itself, not the root, keeps it from hitting another one.
	tap(root.tree.find((node) => node.name === BUTTON && isShown(node)) as Node, BUTTON);
}

test("from an icon to its fragment's shop", () => {
	// The three numbers are kind, id and amount.
	const item = UI_Tools.getItemByStr("2,110051,1") as NonNullable<ReturnType<typeof UI_Tools.getItemByStr>>;
	const cell = (director.scene as Node).addChild(new ItemCell()).showItem(item).openDetailOnTap(item);
	cell.name = "icon";
	cell.position = { x: 300, y: 600 };
	tap(director.scene as Node, "icon");
	expect(says("lb_tzjxldldxq3_mingcheng")).toBe("Sky Piercer");

	// Of the four tabs, gear has the two in the middle.
	tap(host(), "btn_tzjxldldxq1_tanke");
	// Only the 60 fragments needed are fixed; how many the player owns is left open.
	expect(says("lb_tzjxldldxq2_1_shuliang")).toMatch(/^\d+\/60$/);
	go(host());
	// `null`, not `undefined`: the pop-up still exists after the jump and has merely been taken
	// off the stage.
	expect([SceneManager.getCurLayerId(), host().detailInfo?.parent]).toEqual([LAYER_ID.TOWERSHOP, null]);
});

test.each([
	[80013, ["Zhao Yun", "Ma Chao", "Huang Zhong"]],
	[80043, ["Dragon Zhao Yun", "Ma Chao", "Huang Zhong"]],
	[80044, ["Flame Zhou Yu", "Sun Ce"]],
])("the combined skill of hero %i needs him and his partners", (id, names) => {
	host().showDetailInfo(ITEM_TYPE.TANK, id);
	tap(host(), "btn_tzjxldldxq1_heji");
	const heroes = [1, 2, 3].flatMap((place) => inSight(find(host(), `img_tzjxldldxq4_icon${place}`, Panel)));
	// Nodes that are no text, and empty texts, fall away, so a skill with two heroes gives two
	// names although three places are searched.
	expect(heroes.flatMap((node) => (node instanceof Text && node.text) || [])).toEqual(names);
});

test("the ways of a fate's partner lie over the details; a jump from there closes both", () => {
	host().showDetailInfo(ITEM_TYPE.TANK, 80003);
	tap(host(), "btn_tzjxldldxq1_yuanfen");
	tap(host(), "btn_tzjxldldxq5_2_huoqu");
	const ways = host().pathDetailIndependent as Node;
	expect(find(ways, "lb_tzjxldldxq6_1_mingcheng", Text).text).toBe("Guan Yu");
	// Searches the upper layer alone, since the details beneath may have a button of the same
	// name.
	go(ways);
	// The two close differently: the upper layer is given up altogether, while the details are
	// kept without a parent.
	expect([SceneManager.getCurLayerId(), host().pathDetailIndependent, host().detailInfo?.parent]).toEqual([
		LAYER_ID.MALL,
		null,
		null,
	]);
});

test("a page loads once, until the pop-up is opened anew", () => {
	host().showDetailInfo(ITEM_TYPE.TANK, 80003);
	const title = find(host(), "lb_tzjxldldxq3_mingcheng", Text);
	// A mark that any new loading of the page would overwrite. It outlasts a change of tabs and
	// back, and gives way to the hero's name after the pop-up is closed and opened.
	title.text = "as it was";
	tap(host(), "btn_tzjxldldxq1_suipian");
	tap(host(), "btn_tzjxldldxq1_tanke");
	expect(title.text).toBe("as it was");
	host().removeDetailInfo();
	host().showDetailInfo(ITEM_TYPE.TANK, 80003);
	expect(title.text).toBe("Liu Bei");
});

test("what comes from nowhere says so, and the rows of the last list are used again", () => {
	host().showPathDetailIndependent(ITEM_TYPE.ITEM, 70199);
	const { inner } = find(host(), "slv_tzjxldldxq6_1_tujing", ScrollView);
	// The array is copied because `inner.children` changes with the next list.
	const rows = [...inner.children];
	host().pathDetailIndependent?.open(ITEM_TYPE.TANK, 80001);
	// Each row of the new list is looked up among the old ones: 0 to 3 are the four rows used
	// again in their order, and -1 is a fifth that had to be made.
	expect([rows.length > 3, inner.children.map((row) => rows.indexOf(row))]).toEqual([true, [0, 1, 2, 3, -1]]);
	// A list with no ways at all must drop the five rows before it and show the notice instead.
	host().pathDetailIndependent?.open(ITEM_TYPE.TANK, 85001);
	const words = host().tree.flatMap((node) => (node instanceof Text && node.visible ? node.text : []));
	expect([inner.children.length, words.includes(STRID.ZWKFHD)]).toEqual([0, true]);
});

test("a thing without a row does not show the one before it", () => {
	host().showDetailInfo(ITEM_TYPE.TANK, 80003);
	// The page's nodes are used again, so without hiding the title "Liu Bei" would still stand
	// there for an id that has no row.
	host().showDetailInfo(ITEM_TYPE.TANK, 89999);
	expect(isShown(find(host(), "lb_tzjxldldxq3_mingcheng", Text))).toBe(false);
});
