/** From the home screen into the other features. Every dot has a reason that the screen behind it shows. */
import { afterEach, beforeEach, describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { director, find, type Node, Text, touches, Widget } from "#kit";
import { ports } from "#model/ports";
import { SceneManager } from "#ui/framework/scene-manager";
import { inGuild } from "./support/guild-life";
import { account, has, host, press, screen, visit } from "./support/newcomer";
import { dotted as allDotted, answered, frames } from "./support/player";

/** The activity hub, the carnival and the hero-upgrade pass have something for everybody. */
const ALWAYS = ["btn_zjm_huodong", "btn_zjm_kuanghuan", "btn_zjm_shengji"];
/**
 * Drops the three that are dotted for everybody, so an empty list means that nothing else asks for
 * attention.
 */
const dotted = (root: Node): string[] => allDotted(root).filter((name) => !ALWAYS.includes(name));
/**
 * The tab bar lies outside the current screen, so its dot is looked for in the whole game layer.
 */
const isTabDotted = (): boolean => dotted(SceneManager.gameLayer as Node).includes("btn_xnr_zhudi");

beforeEach(() => {
	// Waiting rewards and unread notes put dots on the home screen as well and would blur the
	// reason under test.
	Object.assign(account(), { rewards: [], notes: [] });
	account().role.rolenote.noteNum = 0;
	// Too low for the events whose screens are only stood in for.
	Object.assign(account().role.roleinfo, { level: 20, ispayreward: 2 });
	// What was remembered of an earlier visit would otherwise carry over from one test to the
	// next.
	ports.resetHomeVisit();
});

test.each([
	["fragments of a hero", "16,280001,80;", "btn_zjm_wujiang", true, "btn_fragments"],
	["fragments of gear", "17,111011,10;", "btn_zjm_zhuangbei", true, "btn_fragments"],
	["fragments of a rune", "31,122011,5;", "btn_zjm_fuwen", false, "btn_fragments"],
	["a chest", "4,72360,1;", "btn_zjm_cangku", true, expect.any(String)],
])("%s", async (_what, goods, button, marksTab, reason) => {
	await has("");
	await visit(LAYER_ID.MAIN);
	// Nothing is dotted before the goods arrive, so the dot that follows can come from them alone.
	expect([dotted(screen()), isTabDotted()]).toEqual([[], false]);
	await has(goods);
	// Not each dot reaches the tab: the rune's fragments mark their button and leave the tab
	// plain.
	expect([dotted(screen()), isTabDotted()]).toEqual([[button], marksTab]);
	await press(screen(), button);
	// Behind the button there must be exactly one dot, on the thing that caused it.
	expect([SceneManager.getCurLayerId() === LAYER_ID.MAIN, dotted(screen())]).toEqual([false, [reason]]);
});

test("a refresh token and last week's coupons, but only once their shops are open", async () => {
	account().membership.lastWeek = { coupons: 50, isClaimed: false };
	// Both reasons exist from here on, but level 14 is too low for either shop. At 20 both dots
	// appear, and back at 14 they go again though nothing was spent.
	await has("4,70011,3;", { level: 14 });
	await visit(LAYER_ID.MAIN);
	expect(dotted(screen())).toEqual([]);

	await has("", { level: 20 });
	ports.resetHomeVisit();
	// Leaving for another screen makes the next visit to the home screen a new one.
	await visit(LAYER_ID.PACKAGE);
	await visit(LAYER_ID.MAIN);
	// Sorted, because the order in which dots are found is of no interest.
	expect(dotted(screen()).sort()).toEqual(["btn_shangdian", "btn_zjm_huiyuan"]);
	await press(screen(), "btn_shangdian");
	expect(find(screen(), "lb_tokens", Text).text).toContain("3");
	await visit(LAYER_ID.MAIN);
	await press(screen(), "btn_zjm_huiyuan");
	expect([SceneManager.getCurLayerId(), dotted(screen()).length]).toEqual([LAYER_ID.VIPSHOP, 1]);

	await has("", { level: 14 });
	await visit(LAYER_ID.MAIN);
	expect(dotted(screen())).toEqual([]);
});

test.each([
	["btn_zjm_vip", () => host.vipLayer, false],
	["btn_zjm_tujian", () => host.tankAtlasLayer, true],
])("%s of the menu opens its pop-up", async (button, popUp, staysOpen) => {
	await visit(LAYER_ID.MAIN);
	await press(screen(), "btn_zjm_gengduo");
	await press(host, button);
	// popUp is a function because the layer doesn't exist until the button is pressed. The atlas
	// opens over the menu, while the VIP pop-up replaces it.
	expect([popUp()?.running, host.moreLayer !== null]).toEqual([true, staysOpen]);
});

describe("a house is entered by its name, on a short phone, too", () => {
	const standIn = (height: number): void => {
		director.reshape(720, height);
		director.refit();
	};
	// The director is shared, so the usual height is put back for whatever runs next.
	afterEach(() => standIn(1280));

	const { SANGUOZHI, ARMYGROUPLIST, RECYCLEBIN, SHENJIANGSHOP } = LAYER_ID;
	const { ARMYGROUP_COMMANDCENTER, ARMYGROUP_EXPLORATION, ARMYGROUP_SHOP } = LAYER_ID;
	const { ARMYGROUP_RAID, ARMYGROUP_RAIDTREASURE } = LAYER_ID;
	test.each([
		["at home", LAYER_ID.MAIN, "img_zhujiamian_sanguozhi", SANGUOZHI],
		["at home", LAYER_ID.MAIN, "btn_juntuan", ARMYGROUPLIST],
		["at home", LAYER_ID.MAIN, "img_zhujiamian_huishouzhan", RECYCLEBIN],
		["at home", LAYER_ID.MAIN, "btn_shangdian", SHENJIANGSHOP],
		["in the guild", LAYER_ID.ARMYGROUP, "img_jtjt2_zhihuibu", ARMYGROUP_COMMANDCENTER],
		["in the guild", LAYER_ID.ARMYGROUP, "img_jtjt2_kantanchang", ARMYGROUP_EXPLORATION],
		["in the guild", LAYER_ID.ARMYGROUP, "img_jtjt2_shangdian", ARMYGROUP_SHOP],
		["in the guild", LAYER_ID.ARMYGROUP, "img_jtjt2_yanlianying", ARMYGROUP_RAID],
		["in the raid", LAYER_ID.ARMYGROUP_RAIDMAP, "img_yly2_2_baozang", ARMYGROUP_RAIDTREASURE],
	])("%s", async (_where, yard, house, way) => {
		standIn(960);
		// The guild's screens need a membership, which the home screen does not.
		if (yard !== LAYER_ID.MAIN) await inGuild("me");
		await has("", { level: 80 });
		// Near the lower and the upper edge of the name plate. On a plate 40 high the taps fall 4
		// and 36 above its bottom, so the whole plate has to lead inside, not just its middle.
		for (const edge of [0.1, 0.9]) {
			// The first tap has left the yard, so it is opened afresh for the second.
			await visit(LAYER_ID.PACKAGE);
			await visit(yard);
			const plate = find(screen(), house, Widget).children.find((part) => part.name.startsWith("panel_")) as Widget;
			const { x, y, width, height } = plate.worldRect;
			touches.tap(x + width / 2, y + height * edge);
			await answered();
			frames(0.5);
			expect(SceneManager.getCurLayerId(), `${house}, ${edge}`).toBe(way);
		}
	});
});
