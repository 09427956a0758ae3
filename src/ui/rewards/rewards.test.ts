/*
 * Tests the reward displays, the chest preview with its claims, and the question pop-up, by
 * driving the top layer with simulated frames and taps. Importing the folder's index registers the
 * pop-ups, which the tests then open through the one shared `host`. Claims are observed by spying
 * on the `send` of their messages.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { Button, director, find, isShown, type Node, TableView, Text, touches, Widget } from "#kit";
import { getItemListByStr } from "#model/items";
import { MSG_ZhaoCaiEWai_Award } from "#msg/activity-claims";
import { MSG_ArmyGroup_ReceiveFete } from "#msg/guild";
import { MSG_level_city_reward } from "#msg/idle";
import { MSG_tactical_reward } from "#msg/tactics";
import { MSG_Get_jifen_reward } from "#msg/tasks";
import type { ReplyCallback } from "#net/net";
import { ItemCell } from "#ui/framework/item-cell";
import { TopRewardLabelFlyLayer } from "#ui/framework/reward-label-fly-layer";
import { BOX_TYPE, PopRewardLayer } from "#ui/framework/rewards";
import { SceneManager } from "#ui/framework/scene-manager";
import { extendHost } from "#ui/framework/top-layer";
import { UI_Tools } from "#ui/framework/ui-tools";
import { frames, tap } from "../../../test/support/player";
import { claimBox } from "./claim-box";
import "./index";
import type { PromptInfo } from "./system-prompt-layer";

/**
 * Fetched once, so the tests rely on its staying the same object through every `showScene`.
 */
const host = SceneManager.getTopLayer();
/**
 * Nine things: more than a chest has places for, and three rows in the list. The closing semicolon
 * lets `repeat` join copies into one valid list.
 */
const REWARDS = "6,0,1;7,0,2;8,0,3;9,0,4;10,0,5;11,0,6;12,0,7;13,0,8;14,0,9;";

beforeEach(() => {
	SceneManager.showScene(true);
	frames(1);
});

/**
 * Takes in hidden cells too; tests that count what can be seen filter further.
 */
const cellsIn = (root: Node): ItemCell[] => root.tree.filter((node) => node instanceof ItemCell);
/**
 * Strips hang on the scene itself, not on `host`.
 */
const strips = (): PopRewardLayer[] =>
	(director.scene as Node).children.filter((node) => node instanceof PopRewardLayer);

describe("what the player got", () => {
	test.each([
		["", []],
		["6,0,1", [380]],
		["6,0,1;7,0,2", [280, 380]],
	])("%j rises in a strip and goes by itself", (rewards, places) => {
		// Even an empty list puts up a strip, one without cells, so the first element exists in
		// every case.
		UI_Tools.showReward(getItemListByStr(rewards), true, 0);
		const [strip] = strips() as [PopRewardLayer];
		expect(cellsIn(strip).map(({ x }) => x)).toEqual(places);
		expect(find(strip, "pl_pctsk_jiabei", Widget).visible).toBe(false);
		// At 0.8 the strip stands fully opaque at its height; by 1.4 it has to be gone without a
		// tap.
		frames(0.8);
		expect([strip.opacity, strip.y]).toEqual([255, 540]);
		frames(0.6);
		expect(strips()).toEqual([]);
	});

	test("a tap on a thing in the list opens its details, a drag scrolls", () => {
		const open = vi.fn();
		extendHost({ showDetailByIdAndType: open });
		// Twenty-seven things make seven rows of 150, which is 1050 in all, so that there is
		// something to scroll.
		UI_Tools.showReward(getItemListByStr(REWARDS.repeat(3)), true);
		frames(0.5);
		const table = find(host, "slv_ckdjbxhdjl_huode", TableView);
		// A point inside the first cell, turned into world coordinates while the table is still
		// unscrolled.
		const { x, y } = (cellsIn(table)[0] as ItemCell).toWorld({ x: 42, y: 42 });
		const { offset } = table;
		touches.began(0, x, y);
		touches.moved(0, x, y + 100);
		touches.ended(0, x, y + 100);
		expect([table.offset.y > offset.y, open.mock.calls]).toEqual([true, []]);
		// Scrolled back, so that the first cell lies under x and y again for the tap.
		table.offset = offset;
		frames(1);
		touches.tap(x, y);
		// The first thing is "6,0,1", a kind, an id and a count; the details are asked for with
		// the id 0 first and then the kind 6.
		expect(open.mock.calls).toEqual([[0, 6]]);
		// The next test expects no list to be open when it starts.
		host.removeTopShowManyRewardsListLayer();
	});

	test("more of it flies up, or is listed if the caller says so", () => {
		const list = getItemListByStr(REWARDS);
		const fly = vi.spyOn(SceneManager, "ShowRewardList");
		UI_Tools.showReward(list);
		// Without the second argument the list goes to `ShowRewardList` and no pop-up opens; with
		// true, below, it is the other way round.
		expect([fly.mock.calls, host.topShowManyRewardsListLayer]).toEqual([[[list]], null]);
		UI_Tools.showReward(list, true);
		frames(0.5);
		const table = find(host, "slv_ckdjbxhdjl_huode", TableView);
		// Hidden cells are left out of the count, hence 4, 4 and 1 for nine things.
		const shown = table.cells.map((row) => cellsIn(row).filter(({ visible }) => visible).length);
		expect([shown, strips()]).toEqual([[4, 4, 1], []]);
		tap(host, "btn_ckdjbxhdjl_queding");
		expect(host.topShowManyRewardsListLayer).toBeNull();
	});

	test("each name that flies up soon has room of its own, also beside another list; in the end nothing is left", () => {
		const layers = () => (director.scene as Node).children.filter((node) => node instanceof TopRewardLabelFlyLayer);
		SceneManager.ShowRewardList(REWARDS);
		// The second list sets out 0.08 after the first, so the names of both are under way
		// together.
		director.step(0.08);
		SceneManager.ShowRewardList(REWARDS);
		// Each pass moves time on by 0.075 in two steps and then measures, 1.35 over the whole
		// loop.
		for (let come = 1; come <= 18; come++) {
			director.step(0.025);
			director.step(0.05);
			const heights = layers().flatMap(({ children }) => children.map(({ y }) => y));
			// Heights from all layers are sorted as numbers, and each is compared with the one
			// below. The lowest is measured from 0, so it too must be above 40: heights of 50, 95
			// and 140 give gaps of 50, 45 and 45.
			const gaps = heights.sort((one, other) => one - other).map((height, at) => height - (heights[at - 1] ?? 0));
			expect(Math.min(...gaps)).toBeGreaterThan(40);
		}
		frames(4.5);
		expect(layers()).toEqual([]);
	});
});

describe("the preview of a chest", () => {
	// Looked up at each call, as every pop-up that opens brings its own button.
	const claim = (): Button => find(host, "btn_fbbxyl_lingqu", Button);

	test.each([
		[true, true],
		[false, false],
		[0, false],
		[-1, false],
	] as const)("in state %j it can be claimed: %j", (state, can) => {
		host.showPreviewBoxInfo(REWARDS, state, BOX_TYPE.JIFENTASK_BOX, "3");
		expect([claim().bright, claim().enabled, claim().touchEnabled]).toEqual([can, can, can]);
		// REWARDS holds nine things, but there are just four places to show them.
		expect(cellsIn(host).filter(isShown).length).toBe(4);
	});

	test("heroes look one better than the tables say, as everywhere", () => {
		const heroes = getItemListByStr("1,80003,1;16,280003,1");
		host.showPreviewBoxInfo("1,80003,1;16,280003,1", true, BOX_TYPE.JIFENTASK_BOX);
		const shown = cellsIn(host)
			.filter(isShown)
			.map(({ frame }) => frame.file);
		// The expectation is built from the records' own quality, so the test pins the step of one
		// and not a fixed picture.
		expect(shown).toEqual(heroes.map(({ quality }) => `res/img/icon/beijing_pinzhikuang${quality + 1}.png`));
	});

	test("a claim goes out once and closes it", () => {
		const send = vi.spyOn(MSG_Get_jifen_reward, "send");
		host.showPreviewBoxInfo("6,0,1", true, BOX_TYPE.JIFENTASK_BOX, "3");
		frames(0.5);
		tap(host, "btn_fbbxyl_lingqu");
		// The id went in as the text "3" and has to reach the message as a number.
		expect([send.mock.calls.length, MSG_Get_jifen_reward.clientInfo.taskid, host.topPreviewBox]).toEqual([1, 3, null]);
	});

	test("the guild's stays until its screen closes it; a refused claim can be tried again", () => {
		const sent: ReplyCallback<"6917">[] = [];
		// Nothing is sent; the callback is kept so that the test can give the answer itself.
		vi.spyOn(MSG_ArmyGroup_ReceiveFete, "send").mockImplementation((callback) => void sent.push(callback));
		host.showPreviewBoxInfo("6,0,1", true, BOX_TYPE.ARMYGROUP_SKY, 7);
		frames(0.5);
		tap(host, "btn_fbbxyl_lingqu");
		// The second tap must do nothing, because the first has locked the button.
		tap(host, "btn_fbbxyl_lingqu");
		expect(sent.length).toBe(1);
		// Answers the first claim with a refusal, which unlocks the button; the next tap then
		// sends a second claim from the same pop-up.
		sent[0]?.(undefined, 27, 0);
		tap(host, "btn_fbbxyl_lingqu");
		expect([sent.length, host.topPreviewBox?.running]).toEqual([2, true]);
	});
});

// The last column is the place of the expected message in `messages` below, so the two orders must
// match.
test.each([
	["the guild's offerings", BOX_TYPE.ARMYGROUP_SKY, 0],
	["the daily tasks", BOX_TYPE.JIFENTASK_BOX, 1],
	["the fortune bowl", BOX_TYPE.ZHAOCAI_BOX, 2],
	["a city", BOX_TYPE.DUP_CHALLENGE_BOX, 3],
	["tactics mastery", BOX_TYPE.MAGIC_INLAY_BOX, 4],
])("a chest of %s is claimed by its own message", (_what, type, own) => {
	const messages: { send: unknown }[] = [
		MSG_ArmyGroup_ReceiveFete,
		MSG_Get_jifen_reward,
		MSG_ZhaoCaiEWai_Award,
		MSG_level_city_reward,
		MSG_tactical_reward,
	];
	// `mockClear` drops calls counted by earlier tests on the same spies, and `mockReturnValue`
	// keeps the real `send` from running.
	const sends = messages.map((message) =>
		vi
			.spyOn(message as { send(): void }, "send")
			.mockClear()
			.mockReturnValue(),
	);
	claimBox(type, 1, () => {});
	// Exactly one message may go out: for an `own` of 2 the counts must be 0, 0, 1, 0, 0.
	expect(sends.map(({ mock }) => mock.calls.length)).toEqual(sends.map((_, at) => (at === own ? 1 : 0)));
});

describe("a question", () => {
	// `right` falls back to `left`, so a single spy catches either answer.
	const ask = (info: PromptInfo, left = (): void => {}, right = left): void => {
		host.showSystemPromptLayer(info, left, right);
		frames(0.5);
	};
	const words = (part = "neirong"): string => find(host, `lb_tzyzgqxtts_${part}`, Text).text;

	test("the cross answers nothing", () => {
		const answer = vi.fn();
		ask({ content: "Sure?" }, answer);
		expect(words()).toBe("Sure?");
		tap(host, "btn_tzyzgqxtts_guanbi");
		expect([answer.mock.calls.length, host.systemPromptLayer]).toEqual([0, null]);
	});

	test("an answer may lead to the next question, which has its own words or the usual ones", () => {
		// The second question opens from within the answer to the first. It names no right button,
		// so "Confirm" proves that "Recharge" was not carried over.
		ask({ content: "Sure?", rightButtonText: "Recharge" }, undefined, () => ask({ content: "Really?" }));
		tap(host, "btn_tzyzgqxtts_queding");
		expect([words(), words("queding")]).toEqual(["Really?", "Confirm"]);
		tap(host, "btn_tzyzgqxtts_quxiao");
		expect(host.systemPromptLayer).toBeNull();
	});
});
