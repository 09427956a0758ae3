/** The hero collection is dormant: its screens are tried with records that the tests hand in. */
import { expect, test, vi } from "vitest";
import { ATTRI_TYPE } from "#cfg/attributes";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { CheckBox, find, type Node, PageView, TableView } from "#kit";
import { DataManager } from "#model/data-manager";
import { HeroRosterManager, type RosterFinish } from "#model/heroes/hero-roster-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import { layTable } from "./support/lay-table";
import {
	has,
	host,
	loseNext,
	player,
	press,
	refuseNext,
	requestsOf,
	says,
	screen,
	swipe,
	texts,
	told,
} from "./support/newcomer";
import { frames } from "./support/player";

/**
 * Shared by the three tasks: the reward shows as "Attack+120", and activation costs 6000 coins.
 */
const task = { TaskReward: "1,120;", consume: "6,0,6000;", renwumiaoshu: "Gather them" };
// The effects name whom a task is for. The list in the second has an empty part and the last holds
// an id without a hero's name; the screen has to pass over both and show "Purple, Orange heroes"
// and "Cao Cao".
layTable("PMReward", {
	1: { ID: 1, ...task, Effect: "1:5" },
	2: { ID: 2, ...task, Effect: "3:4,,5" },
	3: { ID: 3, ...task, Effect: "5:80001,7" },
});
// Keys that are whole numbers are walked in ascending order, so page 1 comes first although 12 is
// written before it. The needs of page 12 contain empty parts, which must not become heroes.
layTable("PMPokedex", {
	12: { ID: 12, Pokedexname: "Lords", Pmneed: "80001;;80002;" },
	1: { ID: 1, Pokedexname: "Guards", Pmneed: "80034" },
});

/** The first two tasks are finished; the second waits for the first. */
function finishOf(id: string | number): RosterFinish {
	// Reads the player's live record, so as soon as activating task 1 has written "1,1", the same
	// call reports it active and frees task 2.
	const isActive = (task: number): boolean => player.taskInfo.includes(`${task},1`);
	const isFinish = Number(id) < 3;
	return {
		isFinish,
		isActive: isActive(Number(id)),
		isPreFinish: Number(id) !== 2 || isActive(1),
		reachedNum: 1,
		allNum: 3,
	};
}

async function openPages(): Promise<void> {
	// Both pages start out locked, and the two copies of hero 80034 serve the first page; nobody
	// needed by the second page is granted.
	await has("1,80034,2;", ({ rolevipinfo }) => (rolevipinfo.fieldGuideInfo = ";12;1"));
	const camp = { camp: 3, list: [], reachedNum: 0, allNum: 0, isRedDot: true };
	vi.spyOn(HeroRosterManager, "getAllCampRosterList").mockReturnValue([camp]);
	vi.spyOn(HeroRosterManager, "getRosterTaskFinishInfo").mockImplementation(finishOf);
	// Answers with pages for the camp that was tapped and with none for another. The finish of
	// each task is worked out anew on each call, so a redraw after an activation shows the change.
	vi.spyOn(HeroRosterManager, "getHeroRosterPageByCamp").mockImplementation((asked) => {
		const taskList = DataManager.getBasePMRewardInfoById
			.all()
			.map((baseInfo) => ({ baseInfo, finishInfo: finishOf(baseInfo.ID) }));
		return asked === camp.camp ? DataManager.getBasePMPokedexInfoById.all().map((row) => ({ ...row, taskList })) : [];
	});
	SceneManager.showLayer(LAYER_ID.ROSTERMAINLAYER);
	frames(1);
	await press(screen(), "panel_view");
}

/**
 * Looks up the current page each time, since a swipe or a return to the screen changes which one
 * it is.
 */
function page(): Node {
	const pages = find(screen(), "pages", PageView);
	return pages.items[pages.current] as Node;
}
const row = (index: number) => find(page(), "tasks", TableView).cellAtIndex(index);
const isTicked = (): boolean => find(page(), "cb_hmc31_suoding", CheckBox).selected;

test("a task is activated for its coins, whatever became of the tries before", async () => {
	await openPages();
	// The first text of each row is left out. Task 2 is finished but waits for task 1 and says so,
	// while task 3 shows its progress of 1 out of 3.
	expect([1, 2].map((index) => texts(row(index)).slice(1))).toEqual([
		["Affects Purple, Orange heroes", "Attack+120", STRID.QXJHSYGRW],
		["Affects Cao Cao", "Attack+120", "1/3"],
	]);
	// The first attempt is lost on the way; it must neither take coins nor keep the button from
	// being used again.
	loseNext(2481);
	await press(row(0), "btn_hmc32_jihuo");
	// A known code has a message of its own. An unknown one shows the request's number followed by
	// the code, 2481 and 77.
	for (const [code, tip] of [
		[118, STRID.RWWWC],
		[77, "Unknown error 248177"],
	] as const) {
		refuseNext(2481, code);
		await press(row(0), "btn_hmc32_jihuo");
		expect(told()).toBe(tip);
	}
	await press(row(0), "btn_hmc32_jihuo");
	expect([player.coin, texts(row(0)).at(-1)]).toEqual([4000, STRID.YIJIHUO]);
	await press(row(1), "btn_hmc32_jihuo");
	// With 4000 coins left the second task is too dear, and its tap sends nothing. The four
	// requests are the lost one, the two refusals and the success.
	expect([told(), requestsOf(2481).length]).toEqual([STRID.YBIBZT, 4]);
});

test("a page's lock shows what the record holds", async () => {
	await openPages();
	// The lost tap must not leave the box unticked, as the record still holds the lock. The next
	// tap takes the 1 out of the record, and the third appends it again.
	loseNext(2482);
	await press(page(), "cb_hmc31_suoding");
	expect(isTicked()).toBe(true);
	await press(page(), "cb_hmc31_suoding");
	expect([isTicked(), player.fieldGuideInfo]).toEqual([false, ";12"]);
	await press(page(), "cb_hmc31_suoding");
	expect(player.fieldGuideInfo).toBe(";12;1");
});

test("back from a hero, the page is the one that was left; from a camp, the first", async () => {
	await openPages();
	await press(page(), "btn_hmc31_peiyang1");
	frames(1);
	// The name appears twice because two copies of the hero were granted.
	expect(texts(host).filter((word) => word === "Yue Jin")).toHaveLength(2);
	await press(host, "btn_zrs4xz_fanhui");
	swipe(screen(), "pages", -400);
	await press(page(), "btn_hmc31_peiyang1");
	// None of the heroes needed on the second page is owned, so no list to choose from opens and
	// the page stays.
	expect([says(screen(), "lb_hmc1_yeshu"), host.topHeroRosterChooseHeroListLayer]).toEqual(["2/2", null]);

	// Opens the list directly to go on to the hero's own screen. Coming back from there has to
	// restore page 2, whereas opening the camp afresh begins at page 1.
	host.showTopHeroRosterChooseHeroListLayer(80034);
	frames(1);
	await press(host, "btn_zlbwj_peiyang");
	await press(screen(), "btn_zrs2gn2_fanhui");
	expect(says(screen(), "lb_hmc1_yeshu")).toBe("2/2");
	await press(screen(), "btn_hmc1_fanhui");
	frames(1);
	await press(screen(), "panel_view");
	expect(says(screen(), "lb_hmc1_yeshu")).toBe("1/2");
});

// biome-ignore format: a table
test.each([
	["getHaveHeroNum", 9, 2], ["getHaveHeroNum", 1, 1], ["getHeroLevelSum", 99, 70], ["getHeroLevelSum", 50, 50],
	["getHeroBreakSum", 99, 8], ["getHeroDestinySun", 99, 7], ["getRedQualityHeroNum", 9, 1],
] as const)("%s up to %i takes the best of each kind, in either form", async (count, target, reached) => {
	await has("1,80008,1;1,80045,1;1,80034,1;", ({ roletank }) => {
		// Relies on granted heroes being appended in the order of the string, so the last three
		// are these.
		const [luBu, demon, yueJin] = roletank.slice(-3);
		Object.assign(luBu ?? {}, { tankLevel: 40, tankBreakthrough: 2, tankReformLevel: 6 });
		Object.assign(demon ?? {}, { tankLevel: 20, tankBreakthrough: 5 });
		Object.assign(yueJin ?? {}, { tankLevel: 30, tankBreakthrough: 3 });
	});
	// 80008 and 80045 are two forms of one kind, and the better value counts: levels give 40 + 30
	// = 70, breakthroughs 5 + 3 = 8. The target caps the sum, so 70 becomes 50. The id 80001 is
	// not owned and adds nothing.
	expect(HeroRosterManager[count](["80008", "80034", "80001"], player.tankList, target)).toBe(reached);
});

test("the bonuses name whom they are for, and their amounts", async () => {
	// The flat attack bonus and its percentage stand first and third in the list, yet have to end
	// up together in one text, with life after them.
	const attrArr = [1, 2, ATTRI_TYPE.ATTACK_INCREACE].map((type) => ({ type, value: 5 }));
	vi.spyOn(HeroRosterManager, "getAttributeList").mockReturnValue([
		{ effectType: 1, effectId: 2, attrStr: "", attrArr },
	]);
	SceneManager.showLayer(LAYER_ID.ROSTERMAINLAYER);
	await press(screen(), "btn_hmc1_jiacheng");
	expect(texts(find(host, "list", TableView))).toEqual(["Shu heroes", "Attack +5.00\nAttack +5.00%", "Life +5.00"]);
});
