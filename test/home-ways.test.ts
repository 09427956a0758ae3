/** From the home screen into the other features. Every dot has a reason that the screen behind it shows. */
import { beforeEach, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { director, find, type Node, Panel, Text, touches } from "#kit";
import { ports } from "#model/ports";
import { SceneManager } from "#ui/framework/scene-manager";
import { account, has, host, press, screen, visit } from "./support/newcomer";
import { dotted as allDotted, answered } from "./support/player";

/** The activity hub, the carnival and the hero-upgrade pass have something for everybody. */
const ALWAYS = ["btn_zjm_huodong", "btn_zjm_kuanghuan", "btn_zjm_shengji"];
const dotted = (root: Node): string[] => allDotted(root).filter((name) => !ALWAYS.includes(name));
const isTabDotted = (): boolean => dotted(SceneManager.gameLayer as Node).includes("btn_xnr_zhudi");

beforeEach(() => {
	Object.assign(account(), { rewards: [], notes: [] });
	account().role.rolenote.noteNum = 0;
	// Too low for the events whose screens are only stood in for.
	Object.assign(account().role.roleinfo, { level: 20, ispayreward: 2 });
	ports.resetHomeVisit();
});

test.each([
	["fragments of a hero", "16,280001,80;", "btn_zjm_wujiang", true, "btn_fragments"],
	["fragments of gear", "17,111011,10;", "btn_zjm_zhuangbei", true, "btn_fragments"],
	["fragments of a rune", "31,122011,5;", "btn_zjm_fuwen", false, "btn_fragments"],
	["a chest", "4,70030,1;", "btn_zjm_cangku", true, expect.any(String)],
])("%s", async (_what, goods, button, marksTab, reason) => {
	await has("");
	await visit(LAYER_ID.MAIN);
	expect([dotted(screen()), isTabDotted()]).toEqual([[], false]);
	await has(goods);
	expect([dotted(screen()), isTabDotted()]).toEqual([[button], marksTab]);
	await press(screen(), button);
	expect([SceneManager.getCurLayerId() === LAYER_ID.MAIN, dotted(screen())]).toEqual([false, [reason]]);
});

test("a refresh token and last week's coupons, but only once their shops are open", async () => {
	account().membership.lastWeek = { coupons: 50, isClaimed: false };
	await has("4,70011,3;", { level: 14 });
	await visit(LAYER_ID.MAIN);
	expect(dotted(screen())).toEqual([]);

	await has("", { level: 20 });
	ports.resetHomeVisit();
	await visit(LAYER_ID.PACKAGE);
	await visit(LAYER_ID.MAIN);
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
	expect([popUp()?.running, host.moreLayer !== null]).toEqual([true, staysOpen]);
});

test("a house is entered by its name, on a short phone, too", async () => {
	const standIn = (height: number): void => {
		director.reshape(720, height);
		director.refit();
	};
	standIn(960);
	await has("", { level: 80 });
	const { SANGUOZHI, ARMYGROUPLIST, RECYCLEBIN, SHENJIANGSHOP } = LAYER_ID;
	const houses = { sanguozhi: SANGUOZHI, juntuan: ARMYGROUPLIST, huishouzhan: RECYCLEBIN, shangdian: SHENJIANGSHOP };
	for (const [house, way] of Object.entries(houses))
		for (const edge of [0.1, 0.9]) {
			await visit(LAYER_ID.PACKAGE);
			await visit(LAYER_ID.MAIN);
			const { x, y, width, height } = find(screen(), `panel_${house}`, Panel).worldRect;
			touches.tap(x + width / 2, y + height * edge);
			await answered();
			expect(SceneManager.getCurLayerId(), `${house}, ${edge}`).toBe(way);
		}
	standIn(1280);
});
