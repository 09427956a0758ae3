/*
 * Opens one notice or offer after another on a shared host and checks where its buttons lead. A
 * test opens a pop-up by a host method, steps the frames until it stands, presses widgets by name,
 * and then reads the host's layer fields, the texts in sight and the messages sent. Several of the
 * ways end at the recharge, which counts as open while it hangs on the host. The player's VIP
 * level is changed in between, as the offers depend on it.
 */
import { expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { Button, director, find, type Node, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { BAG_TYPE, GO_RECHARGE_TYPE } from "#ui/prompts/args";
import { FLAG, recycleBinArgs } from "#ui/recycle/args";
import { AmountAndAdd } from "#ui/widgets/amount-and-add";
import { has, host, press, says, sent, texts } from "./support/newcomer";
import { frames } from "./support/player";

/**
 * The hint box and the full-bag notice share these names. The cast is needed because map returns a
 * plain string[], which does not tell the compiler that four entries are there.
 */
const [CONFIRM, CANCEL, CLOSE, RECHARGE] = ["queding", "quxiao", "guanbi", "huiyuan"].map(
	(name) => `btn_tzyzgqxtts_${name}`,
) as [string, string, string, string];

/**
 * The field keeps its node while the recharge is closed, so the parent is asked, not whether the
 * field is null.
 */
const isRecharging = (): boolean => host.vipRechrge.parent === host;
/**
 * Places for heroes are the table's number for level 46 plus what the VIP level adds: 40 at
 * present, 50 at the promised level 5.
 */
const heroPlaces = (extra: number): number => int(DataManager.getBaseLevelUpById(46)?.jijia) + extra;

test("the hint's handler hears of a release only, and closes the box itself; cancelling calls nothing", async () => {
	const handler = vi.fn();
	host.showSystemHintLayer(handler, host, "Again?", 50, false, "Tower");
	frames(0.5);
	expect(texts(host)).toEqual(expect.arrayContaining(["Tower", "50", "Again?"]));
	const { x, y } = find(host, CONFIRM, Button).worldRect;
	// A finger goes down on the button and is then cancelled. Had that counted as a press, the
	// handler would show two calls below, not one.
	touches.began(1, x + 9, y + 9);
	touches.cancelled(1);
	await press(host, CONFIRM);
	// The mock notes one context for each call, so this single entry proves both that there was
	// one call and that the second argument became its "this".
	expect(handler.mock.contexts).toEqual([host]);

	host.showSystemHintLayer(handler, null, "Really?");
	frames(0.5);
	expect(texts(host).filter((text) => text !== "")).toEqual(["Notice", "Really?", "Cancel", "Confirm"]);
	await press(host, CANCEL);
	expect([handler.mock.calls.length, host.systemHintLayer, sent()]).toEqual([1, null, []]);
});

test.each([
	[BAG_TYPE.BAG_TANK, CANCEL, LAYER_ID.TANKLIST],
	[BAG_TYPE.BAG_EQUIP, CANCEL, LAYER_ID.EQUIPMENTLIST],
	[BAG_TYPE.BAG_EQUIP, CONFIRM, LAYER_ID.RECYCLEBIN],
	[BAG_TYPE.BAG_TREASURE, CONFIRM, LAYER_ID.TREASURELIST],
	[BAG_TYPE.BAG_TANK, CLOSE, 0],
])("full bag %i: %s leads to screen %i and sends nothing", async (bag, button, id) => {
	host.showBagIsFullLayer(bag);
	frames(0.5);
	await press(host, button);
	// Closing the notice leads nowhere, so the screen's id stays 0 in that row.
	expect([SceneManager.getCurLayerId(), host.systemHintLayer, sent()]).toEqual([id, null, []]);
	if (id === LAYER_ID.RECYCLEBIN) expect(recycleBinArgs.type).toBe(FLAG.EQUIPMENTBREAKDOWN);
});

test("a full bag names the VIP level with more room and leads to the recharge, below the highest level", async () => {
	host.showBagIsFullLayer(BAG_TYPE.BAG_TANK);
	frames(0.5);
	expect(says(host, "lb_tzyzgqxtts_neirong")).toContain(`VIP 5 it holds ${heroPlaces(50)}`);
	await press(host, RECHARGE);
	expect([isRecharging(), host.systemHintLayer]).toEqual([true, null]);

	// The recharge opened above would itself put the words sought below on the host, so it has to
	// go first.
	host.removeAllLayers();
	await has("", { vipLevel: 12 });
	host.showBagIsFullLayer(BAG_TYPE.BAG_TANK);
	expect(texts(host).join()).not.toMatch(/VIP|Recharge/);
});

test("the capacity bar counts, and its button promises the next VIP level's room", async () => {
	// The bar hangs in the game layer, while the question that it raises opens on the host. Hence
	// the presses below start from two different roots.
	const bar = (SceneManager.gameLayer as Node).addChild(new AmountAndAdd());
	bar.y = director.height / 2;
	bar.open(AmountAndAdd.TYPE.EQUIP);
	expect(texts(bar)).toEqual(["Bag", `${DataManager.roleBaseInfo.equipList.length}/80`]);
	bar.open(AmountAndAdd.TYPE.TANK);
	expect(says(bar, "lb_amount")).toBe(`${DataManager.roleBaseInfo.tankList.length}/${heroPlaces(40)}`);

	await press(bar, "btn_add");
	expect(texts(host)).toEqual(expect.arrayContaining(["5", String(heroPlaces(50))]));
	await press(host, "btn_cancel");
	expect([host.confirmationTopLayer, isRecharging(), sent()]).toEqual([null, false, []]);
	await press(bar, "btn_add");
	await press(host, "btn_ok");
	expect([host.confirmationTopLayer, isRecharging()]).toEqual([null, true]);
});

test("the raid's offer of a VIP level stays beneath the recharge, and ends with the highest one", async () => {
	host.showArmyGroupBuyVipTopLayer();
	frames(0.5);
	await press(host, "btn_ok");
	// The offer is still there beneath the recharge and rewrites itself when the record changes:
	// at level 11 it names 12. At 12 there is nothing left to offer, so it closes, and the
	// recharge stays.
	await has("", { vipLevel: 11 });
	expect(texts(host.armyGroupBuyVipTopLayer)).toContain("12");
	await has("", { vipLevel: 12 });
	expect([host.armyGroupBuyVipTopLayer, isRecharging()]).toEqual([null, true]);
});

test("the hero pass promises the stones that its table gives; the recharge replaces every pop-up", async () => {
	// A second pop-up lies underneath, so that the last check can tell whether the recharge clears
	// them all or just the one whose button was pressed.
	host.showSystemHintLayer(() => {}, null, "Below");
	host.showTopGoRecharge(GO_RECHARGE_TYPE.SHENJIANG);
	frames(0.5);
	expect(texts(host)).toEqual(expect.arrayContaining(["VIP 3", "VIP 4.", "36075"]));
	await press(host, "btn_ok");
	expect(host.popUps).toEqual([host.vipRechrge]);
});
