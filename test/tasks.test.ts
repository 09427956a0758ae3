/** The daily tasks and the quest book, by taps over the idle screen. */
import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Bar, Button, find, type Node, Picture } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { CHESTS, chestReward } from "#model/tasks/tasks";
import { MSG_Get_task_reward } from "#msg/tasks";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { lineupArgs, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import type { TaskDailyScreen } from "#ui/tasks/task-daily-screen";
import { TaskMainLayer } from "#ui/tasks/task-main-layer";
import type { RowList } from "#ui/widgets/row-list";
import { clock, DAY } from "../server/clock";
import { did } from "../server/deeds";
import { goodsOf } from "../server/goods";
import { handlers, REFUSED } from "../server/handlers";
import { account, has, host, press, says, screen, settled, texts, visit } from "./support/newcomer";
import { frames, tap } from "./support/player";

/**
 * The button stands on the screen below the pop-up, so its dot can be read while the pop-up is
 * open.
 */
const TASK_BUTTON = "btn_gjgj0_taipingyaoshu";

/**
 * The pop-up is looked up anew at each call, so a test may close and reopen it; when it is not
 * open the test fails here with a plain message instead of at a later null.
 */
const popUp = (): TaskMainLayer => host.taskMainLayer ?? expect.unreachable("the tasks are not open");
const daily = () => popUp().taskUI;
const book = () => popUp().taiPingUI;
/**
 * Only direct children of the button are looked at, and a picture that exists but is hidden counts
 * as no dot.
 */
const hasDot = (root: Node, name: string): boolean =>
	find(root, name, Button).children.some((dot) => dot instanceof Picture && dot.visible && /hongdian/.test(dot.file));
/**
 * The look of the button is what counts here: it reads `bright`, not whether a touch would be
 * taken.
 */
const canClaim = (root: Node | null, name = "btn_claim"): boolean => find(root as Node, name, Button).bright;
/**
 * This goes to the server's handler directly, past the client, so it shows that the server refuses
 * by itself and not just that a button is dim. The uid comes last in the spread and so wins over
 * one in the request.
 */
const ask = (id: number, request: object) => handlers.get(id)?.({ ...request, uid: DataManager.uid });

function rows<Entry>({ list }: { list: RowList<Entry> }, read: (row: Node) => string): string[] {
	// The list is centred on each index before its cell is read, so rows outside the visible part
	// are read as well.
	const seen = list.entries.map((_entry, index) => {
		list.centerRow(index);
		return read(list.cellAtIndex(index) as Node);
	});
	// Reading has scrolled the list down; it goes back to the top so that the next step does not
	// depend on how many rows were read.
	list.centerRow(0);
	return seen;
}
const names = <Entry>(page: { list: RowList<Entry> }): string[] => rows(page, (row) => says(row, "lb_name"));

function row<Entry>(page: { list: RowList<Entry> }, name: string): Node {
	// The name must be in the list, as `indexOf` would otherwise hand on -1. `names` ends at the
	// top of the list, which is why the row has to be centred again before its cell is taken.
	const index = names(page).indexOf(name);
	page.list.centerRow(index);
	frames(0.1);
	return page.list.cellAtIndex(index) as Node;
}

async function open(...tabs: string[]): Promise<void> {
	await visit(LAYER_ID.FUBEN);
	await press(screen(), TASK_BUTTON);
	await press(popUp(), ...tabs);
}

/** What the first guides do. */
function playFirstMinutes(): void {
	// These deeds are written into the server's account and together complete the first group of
	// the book. A missing city or tank entry is passed over silently, as the values then go to a
	// throwaway object.
	const { role } = account();
	did(account(), "seniorRecruit");
	Object.assign(role.roleeventcity[0] ?? {}, { isCross: 1 });
	Object.assign(role.roletank[0] ?? {}, { tankLevel: 2 });
}

// `btnType` is static and outlives a test. This hook runs before the one under "under its guide",
// so the value set there still wins.
beforeEach(() => {
	TaskMainLayer.btnType = TaskMainLayer.BTN_TYPE.TASKDAILY;
});

describe("daily tasks", () => {
	test("a claim gives the reward and the points; the row gets its stamp and sinks, and the dots go out", async () => {
		// Four strengthenings complete "Hot Iron", while two level-ups leave "Morning Drill" at
		// 2/3: one row to claim and one that still says "Go".
		did(account(), "equipStrengthen", 4);
		did(account(), "heroLevelUp", 2);
		await open();
		// A function, because the dots are read twice: both lit before the claim, both out after
		// it.
		const dots = () => [hasDot(popUp(), "btn_daily"), hasDot(screen(), TASK_BUTTON)];
		const { coin } = DataManager.roleBaseInfo;
		expect(names(daily()).slice(0, 2)).toEqual(["Hot Iron", "On Patrol"]);
		expect(texts(row(daily(), "Morning Drill"))).toEqual(expect.arrayContaining(["Progress: 2/3", "Go"]));
		expect(texts(row(daily(), "Spoils of the Day"))).toEqual(expect.arrayContaining(["×150", "×1"]));
		expect(dots()).toEqual([true, true]);

		await press(row(daily(), "Hot Iron"), "btn_claim");
		expect(texts()).toContain(STRID.GXHDJL);
		expect(DataManager.roleBaseInfo.coin).toBe(coin + 6000);
		expect(names(daily()).at(-1)).toBe("Hot Iron");
		expect(texts(row(daily(), "Hot Iron")).join()).toMatch(/×6K,Claimed$/);
		// 10 points on a bar that is full at 150 give 1000 / 150, about 6.67 percent; the bar is
		// not rounded.
		expect([says(daily(), "lb_points"), find(daily(), "bar_points", Bar).percent]).toEqual(["10", 1000 / 150]);
		expect(dots()).toEqual([false, false]);
		// The same task is asked for once more with the id the client's message still holds. The
		// row no longer offers this, so only a direct request can show that the server pays once.
		expect(ask(1902, { tasktype: 1, taskid: MSG_Get_task_reward.clientInfo.taskid })).toBe(REFUSED);
	});

	// Both ways end in the same kind of page, so one test body serves the two. It calls the way
	// twice, once for each number of points.
	const WAYS = {
		"in the pop-up": () => open().then(daily),
		"on their own screen": async () => {
			GoToAnywhere.go(24);
			await settled();
			return (screen() as TaskDailyScreen).taskUI;
		},
	};
	test.each(Object.entries(WAYS))("%s a chest is dim at 29 points; at 30 it pays, once", async (_where, reach) => {
		// Tasks 2 and 4 are claimed. With the getter of task 2 answering "9" the sum is 29, one
		// short of the chest; its own value brings it to 30. The value is a string, as the
		// declared type has it.
		const drill = DataManager.getBaseTaskInfoById(2) as { jifen: string };
		const points = vi.spyOn(drill, "jifen", "get").mockReturnValue("9");
		account().tasks.claimed = [2, 4];
		let page = await reach();
		await press(page, "btn_chest1");
		expect([says(page, "lb_points"), canClaim(host.topPreviewBox, "btn_fbbxyl_lingqu")]).toEqual(["29", false]);
		// The handler refuses too, so the limit does not hang on the dim button alone.
		expect(ask(1903, { taskid: 1 })).toBe(REFUSED);

		// The real points come back before the page is reached again, and closing all layers and
		// visiting another screen makes sure that the page is built anew and not merely looked at
		// again.
		points.mockRestore();
		host.removeAllLayers();
		await visit(LAYER_ID.PACKAGE);
		// From its second opening on the pop-up would start at the book, so the daily page has to
		// be chosen again.
		TaskMainLayer.btnType = TaskMainLayer.BTN_TYPE.TASKDAILY;
		page = await reach();
		const { coin, Playerlevel } = DataManager.roleBaseInfo;
		await press(page, "btn_chest1");
		await press(host, "btn_fbbxyl_lingqu");
		expect(texts()).toContain(STRID.GXHDJL);
		expect(DataManager.roleBaseInfo.coin).toBe(coin + (goodsOf(chestReward(1, Playerlevel))[0]?.count ?? 0));

		await press(page, "btn_chest1");
		expect(canClaim(host.topPreviewBox, "btn_fbbxyl_lingqu")).toBe(false);
		expect([0, ...CHESTS].map((taskid) => ask(1903, { taskid }))).toEqual([0, 0, 0, 0, 0]);
	});

	test("after midnight yesterday's claim is refused, and the new day shows", async () => {
		account().tasks = { claimed: [4, 6], chests: [1], group: 1 };
		did(account(), "sweep");
		await open();
		// The day must change while the page is open: the row then still offers yesterday's claim,
		// and it is the server that has to refuse it.
		clock.advance(DAY);
		await press(row(daily(), "Clear the Road"), "btn_claim");
		expect(texts()).toContain(STRID.HQRWJL);
		expect([says(daily(), "lb_points"), account().tasks.chests]).toEqual(["0", []]);
		// The last text of each row goes into a set, so a single "Go" means that no row is left
		// claimed or claimable.
		expect(new Set(rows(daily(), (one) => texts(one).at(-1) ?? ""))).toEqual(new Set(["Go"]));
	});

	test("a claim that is answered after the pop-up has gone still reaches the record", async () => {
		did(account(), "seniorRecruit");
		await open();
		const { ingot } = DataManager.roleBaseInfo;
		// A bare tap does not wait for the answer as `press` does, which leaves time to close the
		// pop-up before the reply arrives.
		tap(row(daily(), "Seeker of Talent"), "btn_claim");
		host.removeAllLayers();
		await settled();
		expect(DataManager.roleBaseInfo.ingot).toBe(ingot + 30);
	});

	test("a beginner is asked only for what is open to him", async () => {
		await has("", { level: 2 });
		await open();
		expect(names(daily())).toEqual(["On Patrol", "Morning Drill", "Call to Arms", "Seeker of Talent", "Market Day"]);
	});

	// Several tasks lead to the same layer, and the third column tells them apart by the page or
	// window that opened. `open` already stands on FUBEN, so for "On Patrol" the closed pop-up is
	// what shows that the tap worked.
	test.each<[string, number, () => unknown]>([
		["On Patrol", LAYER_ID.FUBEN, () => true],
		["Morning Drill", LAYER_ID.ZHENRONG, () => lineupArgs.pageId === TANKOPENWINDOW_ID.LEVELUP],
		["Call to Arms", LAYER_ID.MALL, () => mallArgs.CUR_MENU === SHOP_PAGE.ZHAOXIAN],
		["Hot Iron", LAYER_ID.ZHENRONG, () => lineupArgs.pageId === TANKOPENWINDOW_ID.EQUIPMENT],
		["Market Day", LAYER_ID.MALL, () => mallArgs.CUR_MENU === SHOP_PAGE.PROPS],
		["Clear the Road", LAYER_ID.FUBEN, () => host.sweepLayer],
		["Spoils of the Day", LAYER_ID.DAILYFIGHT, () => true],
		["Marching Orders", LAYER_ID.DIANJIANGTAI, () => true],
	])("Go of '%s' leads to where it is done", async (name, layer, isThere) => {
		await open();
		await press(row(daily(), name), "btn_go");
		expect([host.taskMainLayer, SceneManager.getCurLayerId(), Boolean(isThere())]).toEqual([null, layer, true]);
	});
});

describe("the book", () => {
	test("the claim is dim until enough is done; then it pays, and the next group comes", async () => {
		await has("", { level: 2 });
		await open("btn_book");
		expect([canClaim(book()), hasDot(screen(), TASK_BUTTON), ask(4502, {})]).toEqual([false, false, REFUSED]);
		await press(row(book(), "Make a senior recruitment"), "btn_go");
		expect([host.taskMainLayer, SceneManager.getCurLayerId()]).toEqual([null, LAYER_ID.MALL]);

		playFirstMinutes();
		GoToAnywhere.go(49);
		await settled();
		expect(book().visible, "from the second time on it opens at the book").toBe(true);
		expect([canClaim(book()), hasDot(popUp(), "btn_book"), hasDot(screen(), TASK_BUTTON)]).toEqual([true, true, true]);
		await press(book(), "btn_claim");
		expect(texts()).toContain(STRID.GXHDJL);
		expect(host.levelUp, "the rise waits until the reward has been seen").toBeNull();
		// The claim lifts the level from 2 to 4, but the window for it comes only after the reward
		// has had its time on screen.
		frames(1.5);
		expect([DataManager.roleBaseInfo.level, Boolean(host.levelUp)]).toEqual([4, true]);
		expect([says(book(), "lb_chapter"), canClaim(book())]).toEqual(["2. Iron and Oaths", false]);
		expect(names(book())).toContain("Take 2 cities, up to Fanyang");

		// Two more rises arrive while the window for level 4 is still open. It must keep its text,
		// and the two are later shown as one window, for level 6.
		for (const level of [5, 6]) {
			account().role.roleinfo.level = level;
			SceneManager.UpdateRoleBaseInfo("2");
			await settled();
		}
		frames(1);
		expect(says(host.levelUp as Node, "lb_level"), "what one rise has brought is read first").toBe("4");
		// A reward list is started before the window is closed, so the waiting rise has to hold
		// back until the names have flown by.
		SceneManager.ShowRewardList("6,0,100;7,0,1;");
		await press(host, "lb_hint");
		expect(host.levelUp, "the names of what was won would fly over it").toBeNull();
		frames(1.5);
		expect(says(host.levelUp as Node, "lb_level")).toBe("6");
		await press(host, "lb_hint");
		frames(1);
		expect(host.levelUp, "it comes once").toBeNull();
	});

	test("a group may ask for some of its quests; after the last one the book stays open there, claimed", async () => {
		account().tasks.group = 5;
		did(account(), "dispatch");
		// Group 5 needs two of its quests. The dispatch is one; four refinements leave the second
		// a step short, and the fifth completes it, so the server turns from refusal to an empty
		// answer.
		did(account(), "equipRefine", 4);
		await open("btn_book");
		expect(says(book(), "lb_progress")).toBe("Any 2 quests: 1 done");
		host.removeAllLayers();
		expect(ask(4502, {})).toBe(REFUSED);
		did(account(), "equipRefine");
		expect(ask(4502, {})).toEqual({});
		account().tasks.group = 8;
		await open();
		expect(texts(row(book(), "Grow your army’s power")).at(-1)).toBe("Under way");

		// Group 9 lies past the last one. The book then shows group 8 as claimed, and neither
		// button nor server pays again.
		account().tasks.group = 9;
		host.removeAllLayers();
		await open();
		expect(texts(book())).toEqual(expect.arrayContaining(["8. Before Hulao Pass", "Zhao Yun", STRID.YLQ]));
		expect([canClaim(book()), ask(4502, {})]).toEqual([false, REFUSED]);
	});

	test("in brief it offers the way, and the claim once the group is complete", async () => {
		host.showTaiPingMagicBook();
		await settled();
		expect(texts(host).slice(-1)).toEqual(["The Road"]);
		host.removeAllLayers();
		playFirstMinutes();
		host.showTaiPingMagicBook();
		await settled();
		await press(host, "btn_claim");
		expect(says(host, "lb_name")).toBe("Give a hero a piece of equipment");
	});

	describe("under its guide", () => {
		// The same two mocks serve both tests below, so their calls are cleared before each;
		// otherwise the count of one step would include those of the test before.
		const guide = { guideId: 7, target: null, nextGuide: vi.fn(), guideFinish: vi.fn() };
		const { running } = GuideManager;
		beforeEach(async () => {
			await visit(LAYER_ID.FUBEN);
			// The book is chosen on purpose, to show that under the guide the pop-up opens at the
			// daily tasks all the same.
			TaskMainLayer.btnType = TaskMainLayer.BTN_TYPE.TAIPING;
			GuideManager.running = () => guide;
			guide.nextGuide.mockReset();
			guide.guideFinish.mockReset();
		});
		afterEach(() => {
			// `running` was replaced by plain assignment, not by a spy, so it must be put back by
			// hand or later tests would run under this guide.
			GuideManager.running = running;
		});

		test("it opens at the daily tasks, and the claim is one step: the next group does not end the guide", async () => {
			playFirstMinutes();
			await open();
			expect(daily().visible).toBe(true);
			await press(popUp(), "btn_book");
			expect(GuideManager.getTarget(GUIDE_BTN_NAME.GET_TAIPINGYAOSHU)).toBe(find(book(), "btn_claim", Button));
			await press(book(), "btn_claim");
			// After the claim the next group has nothing to claim, which on opening would end the
			// guide, as the next test shows. Here it must count as one step forward and no ending.
			expect([guide.nextGuide.mock.calls.length, guide.guideFinish.mock.calls.length]).toEqual([1, 0]);
		});

		test("with nothing to claim the guide is marked as played, and then ends", async () => {
			const mark = vi.spyOn(GuideManager, "markPlayed");
			await open();
			expect(mark).toHaveBeenCalledExactlyOnceWith(7);
			// The order matters: the guide is recorded as played before it is finished.
			expect(mark).toHaveBeenCalledBefore(guide.guideFinish);
		});
	});
});
