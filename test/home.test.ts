/** The home tab and the player's panels, by taps. */

import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { director, EditBox, find, isShown, log, Node, RichText, Text, touches } from "#kit";
import { ActivityManage } from "#model/activity/activity-manage";
import { AudioManager } from "#model/audio-manager";
import { DataManager } from "#model/data-manager";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { untilVigorIsFull } from "#model/home/vigor";
import { ports } from "#model/ports";
import { contentsOf, desTime, OWN_WORDS } from "#model/rewards/waiting-rewards";
import { TWActivityManager } from "#model/welfare/tw-activity-manager";
import { MSG_get_rewards, MSG_rewards_list } from "#msg/rewards";
import { NET } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import { defineScreen } from "#ui/framework/screens";
import { UI_Tools } from "#ui/framework/ui-tools";
import { Tips } from "#utils/tips";
import "#ui/home/index";
import "#ui/rewards/index";
import type { MainLayer } from "#ui/home/main-layer";
import { enterGame } from "#ui/login/enter-game";
import { accountOf } from "../server/accounts";
import { clock, DAY } from "../server/clock";
import { arena } from "../server/features/arena";
import { writeTo } from "../server/features/home";
import { sendReward } from "../server/features/rewards";
import { grant } from "../server/goods";
import { handlers } from "../server/handlers";
import { type Listening, listen } from "../server/listen";
import { registry } from "../server/registry";
import { answered, caughtUp, dotted, frames, loseNext, loseNextReply, refusing, tap } from "./support/player";

const tips = vi.spyOn(Tips, "showTips");
// UI_Tools holds its own reference to the function. It is pointed at the spy, after the spy is in
// place, so tips given by either way are recorded together.
UI_Tools.showTips = Tips.showTips;
const host = SceneManager.getTopLayer();
/**
 * Looked up at each call, since the layer may be another one after the home tab has been left and
 * entered again.
 */
const home = (): Node => SceneManager.getLayer(LAYER_ID.MAIN);
const says = (name: string): string => find(director.scene as Node, name, Text).text;
/**
 * False both for a button that was never made and for one that is hidden.
 */
const shows = (face: string): boolean => {
	const button = home().byName(`btn_zjm_${face}`);
	return button !== null && isShown(button);
};
/**
 * Follows DataManager.uid, so after enter it is the new player's account.
 */
const account = () => accountOf(DataManager.uid);

let server: Listening;
let players = 0;
beforeAll(async () => {
	server = await listen();
	DataManager.init();
	// A bare Node is enough here: the tests go to this tab just to leave the home screen.
	defineScreen(LAYER_ID.FUBEN, Node);
});
afterAll(() => server.close());

/**
 * Logs in and taps the home tab, waiting for the answers after each of the two, so a test starts
 * on a home screen that has its data.
 */
async function enter(uid: string): Promise<void> {
	Object.assign(DataManager, { uid, serverUrl: server.url });
	enterGame();
	await answered();
	frames(0.5);
	tap(director.scene as Node, "btn_xnr_zhudi");
	await answered();
}
/**
 * The frames after the answer let a pop-up finish opening or closing before the next look.
 */
async function press(root: Node, name: string): Promise<void> {
	tap(root, name);
	await answered();
	frames(0.6);
}
/**
 * Lets eleven seconds pass, leaves for another tab, fetches the player's record there and comes
 * back. Tests that change the account on the server need this before the home screen can show it.
 */
async function comeBackLater(): Promise<void> {
	frames(11);
	await press(director.scene as Node, "btn_xnr_fuben");
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	await press(director.scene as Node, "btn_xnr_zhudi");
}

beforeEach(async () => {
	// A new uid for each test. Tips and log are cleared after the login, so what the login itself
	// produced isn't counted.
	await enter(`home ${++players}`);
	tips.mockClear();
	log.clear();
});

test("the header tells each amount at its place", async () => {
	Object.assign(account().role.roleinfo, { vigor: 12, ingot: 345, coin: 678, vipLevel: 3 });
	await comeBackLater();
	const header = ["jingli", "yuanbao", "jinbi", "vip", "zhanli"].map((name) => says(`lb_zjm_${name}`));
	expect(header).toEqual(["12/30", "345", "678", "VIP 3", UI_Tools.getNumString(account().role.roleinfo.fight)]);
});

test("the profile counts to the next level, and at the last one says that it is the highest", async () => {
	const counted: string[] = [];
	// The level is set on the client alone, as the panel reads it from there. At 159 there is a
	// next level to count to; 160 is the last.
	for (const level of [159, 160]) {
		Object.assign(DataManager.roleBaseInfo, { level, teamexp: 346_000 });
		await press(home(), "btn_zjm_juese");
		counted.push(says("lb_jsxx_jingyan"));
		host.removeAllLayers();
	}
	expect(counted).toEqual([expect.stringMatching(/^346000 \/ \d+$/), STRID.DJYM]);
});

// In 125 seconds of standing still exactly two requests go out, both for notices.
test("left standing, it asks for notices alone, and shows the vigor that grows back", async () => {
	const sent = vi.spyOn(NET, "send");
	frames(125);
	await answered();
	expect(sent.mock.calls.map(([, id]) => id)).toEqual(["3401", "3401"]);
	sent.mockRestore();
	// One more than the 30 at which it is full. The header has to take up the new number within
	// about a second, without a request and without cutting it to 30.
	DataManager.roleBaseInfo.vigor = 31;
	frames(1.1);
	expect(says("lb_zjm_jingli")).toBe("31/30");
});

test("each notice passes once; then the bar is gone, until the next ones come", async () => {
	const bar = find(home(), "lb_zjm_gonggao", Text);
	const passed = new Set<string>();
	await comeBackLater();
	// Reads the bar once a second until it hides. One that never hides ends the loop at 55 seconds
	// and then fails on isShown. The set keeps each text once, so two entries mean two different
	// notices.
	for (let second = 0; second < 55 && isShown(bar); second++) {
		passed.add(bar.text);
		frames(1);
	}
	expect([passed.size >= 2, isShown(bar)]).toEqual([true, false]);
});

describe("the buttons", () => {
	test("spare equipment puts a dot on the recycle bin and on the tab", async () => {
		grant(account(), "2,110011,5;");
		SceneManager.UpdateRoleBaseInfo("1");
		await answered();
		expect(DataManager.roleBaseInfo.isRecycleEquip).toBe(true);
		// The filter leaves the recycle bin and the home tab, and both must be among the dotted.
		expect(dotted(director.scene as Node).filter((name) => /huishouzhan|zhudi/.test(name))).toHaveLength(2);
	});

	test.each([
		["btn_zjm_wujiang", LAYER_ID.TANKLIST],
		["btn_zjm_zhuangbei", LAYER_ID.EQUIPMENTLIST],
		["btn_zjm_baowu", LAYER_ID.TREASURELIST],
		["btn_zjm_cangku", LAYER_ID.PACKAGE],
		["btn_zjm_fuwen", LAYER_ID.CRIMSONLISTLAYER],
		["img_zhujiamian_sanguozhi", LAYER_ID.SANGUOZHI],
		["img_zhujiamian_huishouzhan", LAYER_ID.RECYCLEBIN],
		["btn_shangdian", LAYER_ID.SHENJIANGSHOP],
	])("%s leads to its screen", (button, screen) => {
		// Nothing is awaited: the screen has to change at once, before an answer comes.
		tap(home(), button);
		expect(SceneManager.getCurLayerId()).toBe(screen);
	});

	test("an event that opens or closes, a reward and a level that came meanwhile", async () => {
		defineScreen(LAYER_ID.FLASHSALE, Node);
		account().rewards = [];
		await comeBackLater();
		// In this order: the sale, which depends on the date; the rewards, on what waits in the
		// account; the last, on the level.
		const seen = () => ["qianggou", "lingjiang", "zhanqi"].map(shows);
		expect(seen()).toEqual([false, false, false]);
		// The flash sale is on weekends.
		clock.advance(5 * DAY);
		account().role.roleinfo.level = 50;
		sendReward(account(), { rewardid: 1, adddes: "2" });
		await comeBackLater();
		expect(seen()).toEqual([true, true, true]);
		// Two days on, the weekend is over. The sale's button goes, while the other two have no
		// reason to.
		clock.advance(2 * DAY);
		await comeBackLater();
		expect(seen()).toEqual([false, true, true]);
		clock.set();
	});

	test("who comes home while the line is down sees his rewards once it is back", async () => {
		account().rewards = [];
		await comeBackLater();
		sendReward(account(), { rewardid: 1, adddes: "2" });
		await press(director.scene as Node, "btn_xnr_fuben");
		frames(11);
		// All requests fail while this is in place, so the questions that the home screen asks on
		// entering are lost.
		const line = vi.spyOn(globalThis, "fetch").mockRejectedValue(new Error("lost"));
		await press(director.scene as Node, "btn_xnr_zhudi");
		line.mockRestore();
		expect(shows("lingjiang")).toBe(false);
		// Five seconds on the same screen are enough: the lost question is asked again without
		// leaving and coming back.
		frames(5);
		await answered();
		expect(shows("lingjiang")).toBe(true);
	});

	test("a question that the server fails at has the others asked ever more seldom", async () => {
		const welfare = handlers.get(2475);
		// One failing question must not keep the home screen asking at full pace.
		handlers.set(2475, () => {
			throw new Error("a fault of ours");
		});
		const sent = vi.spyOn(NET, "send");
		await comeBackLater();
		for (let seconds = 0; seconds < 300; seconds += 5) {
			frames(5);
			await answered();
		}
		const asked = sent.mock.calls.filter(([, id]) => id === "2475").length;
		// Asking at each of the sixty steps of five seconds would make about 60. Between 6 and 11
		// shows that it goes on trying but waits longer and longer.
		expect([asked > 5, asked < 12], `${asked} times in five minutes`).toEqual([true, true]);
		sent.mockRestore();
		handlers.set(2475, welfare as NonNullable<typeof welfare>);
	});

	test("all events at once have room in two rows, above the houses' names", () => {
		const layer = home() as MainLayer;
		// Shown by force, since dates and levels would hardly let all events run together.
		for (const state of Object.values(layer.topBtnStateList)) state.isShow = true;
		layer.intimeToShowBtn();
		const buttons = layer.children.filter(({ name }) => name.startsWith("btn_zjm_"));
		// Buttons in one row share their y, so the number of different values is the number of
		// rows.
		expect([buttons.length, new Set(buttons.map(({ y }) => y)).size]).toEqual([14, 2]);
	});

	test("the menu closes at a tap beside it, and when an entry leads on", async () => {
		await press(home(), "btn_zjm_gengduo");
		// A point outside the menu.
		touches.tap(360, 900);
		expect(host.moreLayer).toBeNull();
		await press(home(), "btn_zjm_gengduo");
		await press(host, "btn_zjm_shezhi");
		expect([host.moreLayer, host.settingLayer?.running]).toEqual([null, true]);
	});
});

describe("the reward centre", () => {
	test("each reward is paid once; with the last one the pop-up and its button go", async () => {
		// The gift that a new account already has.
		const [gift] = account().rewards;
		// The same id as the gift for everybody.
		account().rewards.push({ id: gift?.id, type: 2, time: Date.now() - 60_000, rewardid: 3, adddes: "80003,3" });
		const { coin, ingot } = DataManager.roleBaseInfo;
		await press(home(), "btn_zjm_lingjiang");
		expect(says("lb_ljzx2_biaoti")).toBe("A hero's bounty");
		await press(host, "btn_ljzx2_lingqu");
		// The bounty stands first and pays 15,000 coins. The gift has the same id but another
		// type, so it must still be there afterwards and become the one shown.
		expect([DataManager.roleBaseInfo.coin - coin, says("lb_ljzx2_biaoti")]).toEqual([15_000, gift?.title]);
		await press(host, "btn_ljzx2_lingqu");
		// The last claim closes the pop-up and hides its button without a new visit.
		expect([host.rewardsCenterLayer, shows("lingjiang"), account().rewards]).toEqual([null, false, []]);
		expect(says("lb_zjm_yuanbao")).toBe(UI_Tools.getNumString(ingot + 200));
	});

	// Away for 12 single days and then 9 at once, 21 in all. The tribute and the arena rank each
	// make one letter for the whole time, so seven letters are read and not dozens.
	test("who claims nothing and then stays away finds every day paid, in one letter of a kind, and no prize lost", async () => {
		arena.swap(account(), 128);
		sendReward(account(), { type: OWN_WORDS, title: "The horse race", info: "7,0,5000;" });
		for (const days of [...Array(12).fill(1), 9]) {
			clock.advance(days * DAY);
			// Called for its effect, the result being dropped: the account is looked up after each
			// step, so the days are dealt with one by one and the last nine together.
			account();
		}
		await comeBackLater();
		const { ingot, prestige } = DataManager.roleBaseInfo;
		await press(home(), "btn_zjm_lingjiang");
		const read: string[] = [];
		// Claims whatever stands first until the pop-up closes itself after the last one.
		while (host.rewardsCenterLayer) {
			read.push(says("lb_ljzx2_biaoti"));
			await press(host, "btn_ljzx2_lingqu");
		}
		// On his first day he had come to a festival, to the week's gifts and to the carnival.
		const logins = ["Double Twelve", "Come by every day", "Carnival"];
		expect(read).toEqual(["A gift from the court", "The horse race", ...logins, "Daily tribute", "Arena rank"]);
		// The daily part is 21 × 45 = 945 ingots, which with the single prizes makes 6355; the
		// prestige is 21 × 450 = 9450.
		expect([DataManager.roleBaseInfo.ingot - ingot, DataManager.roleBaseInfo.prestige - prestige]).toEqual([
			200 + 5000 + 100 + 50 + 60 + 21 * (10 + 35),
			21 * 450,
		]);
		clock.set();
	});

	test("the daily tribute names each day once, however early the player comes", () => {
		const tributes = [2, 3].map(() => {
			// Moves exactly to the next midnight, the earliest moment of the new day. Naming the
			// day before, or the same day twice, would show here.
			clock.advance(clock.midnight() - clock.now());
			const letter = account().rewards.findLast(({ rewardid }) => rewardid === 1);
			account().rewards = [];
			return letter?.adddes;
		});
		expect(tributes).toEqual(["2", "3"]);
	});

	// A reward is known by its type and id together. Going by the id alone would take away both,
	// or the wrong one.
	test("of two with the same id, the one that was claimed leaves", () => {
		MSG_rewards_list.recv({ serverreward: [{ type: 1, id: 7 }], personreward: [{ type: 2, id: 7 }] });
		MSG_get_rewards.recv({ type: 2, id: 7 });
		expect(MSG_rewards_list.serverInfo.rewardsList).toEqual([{ type: 1, id: 7 }]);
	});

	test("a refused claim is told, and its row stays; one that was paid unheard leaves the list", async () => {
		const refused = vi.spyOn(Tips, "showErrorInfo");
		await press(home(), "btn_zjm_lingjiang");
		await refusing(2052, 0, () => press(host, "btn_ljzx2_lingqu"));
		// After a refusal the pop-up is still open, so the claim can be tried again.
		expect([refused.mock.calls, host.rewardsCenterLayer?.running]).toEqual([[[2052, 0]], true]);

		const { ingot } = DataManager.roleBaseInfo;
		// Calls the server's handler directly: the reward is paid and gone there, but the client
		// hears nothing and still lists it. The press that follows must drop the row, and the
		// ingots rise by 200 once, not twice.
		handlers.get(2052)?.({ ...account().rewards[0], uid: DataManager.uid });
		await press(host, "btn_ljzx2_lingqu");
		expect([host.rewardsCenterLayer, DataManager.roleBaseInfo.ingot]).toEqual([null, ingot + 200]);
	});

	test.each([
		[{ rewardid: 2, adddes: "5,6" }, "You ended the day at rank 5 after 6 fights."],
		[{ rewardid: 2, adddes: "5th" }, "You ended the day at rank 5 after & fights."],
		[{ rewardid: 1000, adddes: '{"activityName":"the race","rank":2}' }, "the race: you reached rank 2."],
		[{ rewardid: 1000, adddes: "{broken" }, ": you reached rank ."],
		[{ rewardid: 4711 }, ""],
	])("%j reads %j", (entry, words) => {
		// Broken details may not break the letter. "5th" still gives the rank and leaves the
		// second mark unfilled, unreadable JSON leaves blanks, and an unknown reward has no words.
		expect(contentsOf({ type: 2, ...entry }).words).toEqual([words]);
	});

	test("ages", () => {
		// Rounded down on both sides of each border: one millisecond short of an hour is 59
		// minutes, and short of a day 23 hours. Less than a minute counts as one.
		const ages = [0, 3_599_999, 3_600_000, 86_399_999, 86_400_000].map(desTime);
		expect(ages).toEqual(["1 min ago", "59 min ago", "1 h ago", "23 h ago", "1 d ago"]);
	});
});

test("a new name is free once, then has its price; a taken one is refused in words", async () => {
	// Somebody on the same server who has the name already.
	registry().players.push({ uid: "another", login: 1, serverId: DataManager.serverId, name: "Cao Cao" });
	const rename = async (name: string): Promise<void> => {
		// A refused name leaves the form open, so the button is pressed just when it is closed.
		if (!host.changeNameLayer) await press(host, "btn_jsxx_gaiming");
		find(host, "tf_gm_mingcheng", EditBox).type(name);
		await press(host, "btn_gm_queding");
	};
	const { ingot } = DataManager.roleBaseInfo;
	await press(home(), "btn_zjm_juese");
	// A blank, then 25 characters against a limit of 16, then a name in use. None of them may use
	// up the free change, which the unchanged ingots after "Zilong" prove.
	for (const [name, tip] of [
		[" ", STRID.MZBNWK],
		["Zhuge the Sleeping Dragon", makeStr(STRID.YHMTCT, 16)],
		["Cao Cao", STRID.JSMYCZ],
	] as const) {
		await rename(name);
		expect(tips).toHaveBeenLastCalledWith(tip);
	}
	await rename("Zilong");
	expect([says("lb_jsxx_mingcheng"), says("lb_zjm_mingcheng"), DataManager.roleBaseInfo.ingot]).toEqual([
		"Zilong",
		"Zilong",
		ingot,
	]);
	await press(host, "btn_jsxx_gaiming");
	// The price is read from the form, so what is shown and what is taken must agree.
	const price = Number(says("lb_gm_jiage"));
	await rename("Changshan");
	expect([price > 0, DataManager.roleBaseInfo.ingot]).toEqual([true, ingot - price]);
});

test("a half-typed name outlives a lost line; one that was granted unheard is not asked for again", async () => {
	await press(home(), "btn_zjm_juese");
	await press(host, "btn_jsxx_gaiming");
	const typed = find(host, "tf_gm_mingcheng", EditBox);
	typed.type("Zhao  Yun");
	// Here the request itself is lost and nothing has changed on the server. The form stays open
	// with the text exactly as typed, both spaces included.
	loseNext(5305);
	await press(host, "btn_gm_queding");
	await caughtUp();
	expect([host.changeNameLayer?.running, typed.text]).toEqual([true, "Zhao  Yun"]);
	// This time the server grants the name and its reply is lost. The client has to find out from
	// the record, where the name has a single space, so comparing it with the raw text would not
	// recognise it.
	loseNextReply(5305);
	await press(host, "btn_gm_queding");
	await caughtUp();
	expect([host.changeNameLayer, DataManager.roleBaseInfo.rolename]).toEqual([null, "Zhao Yun"]);
});

test("messages stand the latest first, and lose their dot once they are read, until the next one", async () => {
	// Dated a day back but written last, so an order by arrival would put it first. The court's
	// message, being newer, has to stand there.
	writeTo(account(), "Yesterday's news.", Date.now() - DAY);
	expect(dotted(home())).toContain("btn_zjm_xiaoxi");
	await press(home(), "btn_zjm_xiaoxi");
	expect(find(host, "lb_xxzx_neirong", RichText).elements).toContainEqual(
		expect.objectContaining({ text: "gift from the court" }),
	);
	host.removeMessageCenterLayer();
	await comeBackLater();
	expect(dotted(home())).not.toContain("btn_zjm_xiaoxi");

	writeTo(account(), "[Gan Ning] was here.");
	// No refresh is asked for here, unlike in comeBackLater: the home screen must learn of the
	// message by its own question.
	frames(11);
	await press(director.scene as Node, "btn_xnr_fuben");
	await press(director.scene as Node, "btn_xnr_zhudi");
	expect(dotted(home())).toContain("btn_zjm_xiaoxi");
});

test("music and sounds that are switched off, and on again, stay so after a new start", () => {
	AudioManager.init();
	host.showSettingLayer();
	frames(0.5);
	const states = ["cb_sz_yinyue", "cb_sz_yinxiao", "lb_yinyue", "lb_yinxiao"].map((box) => {
		tap(host, box);
		// Forgets the values in memory, so init has to read back what was stored, as at a new
		// start.
		Object.assign(AudioManager, { _isBgPlay: -1, _isEffectPlay: -1 });
		AudioManager.init();
		return `${AudioManager.getBgPlay()}${AudioManager.getEffectPlay()}`;
	});
	// Music comes first, then sounds. The two boxes switch them off one after the other, and taps
	// on the two labels switch them on again.
	expect(states).toEqual(["01", "00", "10", "11"]);
});

test("the settings lead to another account, of which alone the screen then tells", async () => {
	host.showSettingLayer();
	frames(0.5);
	tap(host, "btn_sz_qiehuan");
	// The old login's token is dropped on leaving.
	expect([SceneManager.isGame, DataManager.tokenKey]).toEqual([false, ""]);
	// Cleared before the login, so a rewards button on the new screen could only be left over from
	// the account before.
	accountOf("beginner at home").rewards = [];
	await enter("beginner at home");
	expect([says("lb_zjm_dengji"), shows("lingjiang")]).toEqual(["Lv. 1", false]);
});

test.each([
	["a bound e-mail", 1, ["a@b.cn", "pw", "pw"], ["sdkBindAccount", "a@b.cn", "pw", "pw"]],
	["two different passwords", 1, ["a@b.cn", "pw", "wp"], ["Account or Password error"]],
	["no e-mail", 3, ["a", "pw"], ["Invalid mail"]],
	["another account", 3, ["a@b.cn", "pw"], ["nativeSdkLoginUsingAccount", "a@b.cn", "pw"]],
	["a new password", 2, ["old", "new", "new"], ["nativeChangePwd", "old", "new"]],
] as const)("the overseas form: %s", (_what, type, texts, outcome) => {
	const calls = vi.spyOn(ports, "callHost").mockClear();
	host.showRegisterLayer(type);
	frames(0.5);
	// The fields are numbered from 1, the texts from 0.
	texts.forEach((text, at) => find(host, `tf_zc_${at + 1}`, EditBox).type(text));
	tap(host, "btn_zc_queding");
	// Calls to the host, without their first argument, and tips go into one list that must hold
	// exactly one thing. A bad entry thus gives its tip and calls nothing, and a good one calls
	// without a tip.
	expect([...calls.mock.calls.map((call) => call.slice(1)), ...tips.mock.calls]).toEqual([outcome]);
});

test("vigor is full after the next point and half an hour for each further one", () => {
	// Three points are missing from 30. The next comes in 10 minutes and the other two take 30
	// each, so 70 in all.
	Object.assign(DataManager.roleBaseInfo, { vigor: 27, Vigor_resume: DataManager.getServerTime().getTime() + 600_000 });
	expect(Math.round(untilVigorIsFull() / 60_000)).toBe(70);
});

test.each([
	[0, {}, [1, 1]],
	[1, {}, [1, 2]],
	[1, { passstate: 1 }, [2]],
	[2, { passstate: 1 }, [3, 1]],
	[3, { passstate: 1 }, [3, 2]],
])("at VIP %i with %j the welfare prompt is followed by %j, and by no third", (vipLevel, bought, prompt) => {
	// Replaced by an empty function, so no prompt opens and the calls alone are compared.
	const shown = vi.spyOn(PayGuideManager, "showPayGuideLayer").mockClear().mockReturnValue();
	// Both marks live in the manager and outlast a case; left set, they would suppress the prompts
	// of the next one.
	Object.assign(PayGuideManager, { isGuided: false, isGuidedWealActivity: false });
	Object.assign(ActivityManage.activitydata, { passstate: 0, ...bought });
	TWActivityManager.reset({ activityid1: [{ activityid: 7 }] });
	DataManager.roleBaseInfo.vipLevel = vipLevel;
	// Three visits, two prompts: the third must add no call. Which one comes second depends on the
	// VIP level and on passstate.
	for (let visit = 0; visit < 3; visit++) PayGuideManager.checkPlayPayGuide();
	expect(shown.mock.calls).toEqual([[4, 2], prompt]);
});
