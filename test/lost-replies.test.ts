/** The server has carried a request out, and the client does not get to hear all of it. */
import { describe, expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import { ROLE_FLAG } from "#cfg/role-flag";
import { STRID } from "#cfg/texts";
import { director, find, listen, Node, type TableView, touches, Widget } from "#kit";
import { BATTLE_RESULT } from "#model/battle/kinds";
import { DataManager } from "#model/data-manager";
import { RoleBaseInfo } from "#model/record/role-base-info";
import { DAY_TURNED } from "#model/record/role-news";
import { MSG_resume } from "#msg/resume";
import { NET } from "#net/net";
import { exhibits, NOTHING } from "#ui/exhibits";
import { SceneManager } from "#ui/framework/scene-manager";
import { lineupArgs, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { mallArgs, SHOP_PAGE } from "#ui/mall/args";
import { keepAsking } from "#utils/keep-asking";
import { SPREAD } from "#utils/spread";
import { accountOf, FILLED, recordOf } from "../server/accounts";
import { clock, DAY, HOUR } from "../server/clock";
import { did } from "../server/deeds";
import * as guards from "../server/features/tower-guards";
import {
	account,
	has,
	holdNextReply,
	host,
	loseNext,
	loseNextReply,
	offline,
	player,
	press,
	refuseNext,
	row,
	says,
	screen,
	sent,
	settled,
	shownIn,
	texts,
	tips,
	told,
	visit,
} from "./support/newcomer";
import { frames, idOf, tap } from "./support/player";

const NO_ANSWER = "No answer from the server";

/**
 * A step is 0.7 seconds of frames followed by settled(), so answers land between the steps and
 * what they set off can run in the next one. wait(20) thus plays 14 seconds of frames itself.
 */
async function wait(seconds: number): Promise<void> {
	for (let second = 0; second < seconds; second++) {
		frames(0.7);
		await settled();
	}
}

/**
 * Eight fields as one string in a fixed order: equal strings mean equal holdings. Level, fight and
 * the rest are not compared.
 */
const belongings = (record: RoleBaseInfo): string => {
	const { ingot, coin, vigor, walmart, itemList, tankList, tankChipList, equipList } = record;
	return JSON.stringify([ingot, coin, vigor, walmart, itemList, tankList, tankChipList, equipList]);
};
/**
 * Reads the server's data through the client's own class, so both sides have the same shape and
 * belongings() can compare them.
 */
function onTheServer(): RoleBaseInfo {
	const record = new RoleBaseInfo();
	record.read(recordOf(account()));
	return record;
}

const inSight = (name: string, root: Node = screen()): Node[] => shownIn(root).filter((node) => node.name === name);
const firstRow = (name: string, root?: Node): Node => (inSight(name, root)[0] as TableView).cellAtIndex(0) as Node;

async function inMall(page: number): Promise<void> {
	mallArgs.CUR_MENU = page;
	await visit(LAYER_ID.MALL);
}
async function onLeadPage(pageId: number, owns: string): Promise<void> {
	Object.assign(account().role.roletank[0] ?? {}, { tankLevel: 40 });
	await has(owns, { coin: 1_000_000 });
	Object.assign(lineupArgs, { pageId, heroIdx: 0 });
	await visit(LAYER_ID.ZHENRONG);
}

/**
 * reach() does the preparations and returns the decisive tap without giving it, so a test can
 * arrange a mishap in between. look() must give a different value once the deed is done, as before
 * and after are compared.
 */
interface Deed {
	msgId: number;
	/** Leads to the button, and gives the tap. */
	reach(): Promise<() => Promise<void>>;
	/** What the screen says of the deed. */
	look(): unknown;
}

const DEEDS: Record<string, Deed> = {
	"a free draw": {
		msgId: 1301,
		async reach() {
			await inMall(SHOP_PAGE.ZHAOXIAN);
			await press(screen(), "img_sczx2_shenjiang");
			return () => press(host, "btn_sczxsjzm1_zhaomu");
		},
		look: () => texts(find(screen(), "img_sczx2_shenjiang", Node)),
	},
	smelting: {
		msgId: 4201,
		async reach() {
			await has("16,280037,20;");
			await visit(LAYER_ID.SMELT);
			await press(screen(), "btn_ronglianz_yijiantianjia");
			return () => press(screen(), "btn_ronglianz_ronglian");
		},
		look: () => texts(screen()),
	},
	"a gift bag": {
		msgId: 2036,
		async reach() {
			await inMall(SHOP_PAGE.GIFTBAG);
			return () => press(row("Traveller's Bundle"), "btn_buy");
		},
		look: () => texts(screen()).includes("Traveller's Bundle"),
	},
	"a break-through": {
		msgId: 2021,
		async reach() {
			await onLeadPage(TANKOPENWINDOW_ID.BREAK, "4,70018,900;");
			return () => press(screen(), "btn_zrx4tp_tupo1");
		},
		look: () => texts(screen()).filter((words) => words.includes("/")),
	},
	"a kept cultivation": {
		msgId: 2026,
		async reach() {
			await onLeadPage(TANKOPENWINDOW_ID.CULTIVATE, "4,70017,50;");
			// A fixed roll instead of chance, so the button for keeping the result is there in
			// each run.
			vi.spyOn(Math, "random").mockReturnValue(0.99);
			await press(screen(), "btn_zrx5py_peiyang");
			return () => press(screen(), "btn_zrx5py_tihuan");
		},
		look: () => inSight("btn_zrx5py_tihuan").length,
	},
	"a composed hero": {
		msgId: 2073,
		async reach() {
			await has("16,280037,20;");
			await visit(LAYER_ID.TANKLIST);
			await press(screen(), "btn_fragments");
			frames(1);
			return () => press(firstRow("fragments"), "btn_compose");
		},
		look: () => inSight("btn_compose").length,
	},
	"a sale of equipment": {
		msgId: 2092,
		async reach() {
			await has("2,110001,1;");
			await visit(LAYER_ID.EQUIPMENTLIST);
			await press(screen(), "btn_sell");
			frames(1);
			tap(firstRow("choices", host), "cb_zlbwjcs_xuanze");
			return () => press(host, "btn_cs3_chushou");
		},
		look: () => inSight("cb_zlbwjcs_xuanze", host).length,
	},
	"a daily task": {
		msgId: 1902,
		async reach() {
			did(account(), "equipStrengthen", 4);
			host.showTaskMainLayer();
			await wait(1);
			await press(host, "btn_daily");
			await wait(2);
			return () => press(host.taskMainLayer?.taskUI.list.cellAtIndex(0) ?? null, "btn_claim");
		},
		look: () => inSight("btn_claim", host).length,
	},
	"a collected dispatch": {
		msgId: 4605,
		async reach() {
			// A clone, because changes to these events would otherwise reach the filled account
			// too, which other tests visit.
			account().role.roleeventcity = structuredClone(accountOf(FILLED).role.roleeventcity);
			await has("", { waitforinfo: `50002,4,${clock.now() - HOUR};` });
			await visit(LAYER_ID.FUBEN);
			await press(screen(), "btn_gjgj1_gongneng2");
			frames(1);
			return () => press(firstRow("list"), "btn_collect");
		},
		look: () => inSight("btn_collect").length,
	},
};

/** What becomes of the next requests, and whether the player hears that no answer came. */
const MISHAPS: Record<string, [arrange: (msgId: number) => void, isTold: boolean]> = {
	"the reply is lost": [loseNextReply, true],
	"the refresh is lost": [() => loseNext(1101), true],
	"the refresh is refused": [() => refuseNext(1101, 0), false],
};

describe.each(Object.entries(DEEDS))("%s", (_deed, { msgId, reach, look }) => {
	test.each(Object.entries(MISHAPS))(
		"%s: record and screen catch up, and it is sent once",
		async (_what, [arrange, isTold]) => {
			const act = await reach();
			const before = look();
			const earlier = sent().length;
			// Arranged after reach(), whose own requests and refreshes would otherwise use the
			// mishap up, and after the count of what was sent.
			arrange(msgId);
			tips.length = 0;
			await act();
			// Whoever did as he was told would pay twice.
			expect([tips.includes(STRID.QQWHD), tips.filter((words) => /again/.test(words))]).toEqual([isTold, []]);
			// Numbers that count up come first.
			await wait(5);
			// Sent once means that the client asks for the record again but never repeats the deed
			// itself; the server has already carried it out.
			expect(
				sent()
					.slice(earlier)
					.filter((id) => id === String(msgId)),
			).toHaveLength(1);
			expect(belongings(player)).toBe(belongings(onTheServer()));
			expect(look()).not.toEqual(before);
		},
	);
});

test("while the line is down the pauses grow; no tap is paid for, and ten seconds after it is back all is well", async () => {
	await inMall(SHOP_PAGE.GIFTBAG);
	const bag = row("Traveller's Bundle");
	const { fetch } = globalThis;
	const reached: number[] = [];
	const line = vi.spyOn(globalThis, "fetch").mockImplementation(async (url, init) => {
		reached.push(idOf(init));
		// Just the first request, the purchase, gets through, and its reply is lost as well: the
		// server has been paid while the client can't know. What follows fails without reaching
		// the server.
		if (reached.length === 1) await fetch(url, init);
		throw new Error("lost");
	});
	await press(bag, "btn_buy");
	await wait(20);
	expect(reached.filter((id) => id === 1101)).toHaveLength(5);

	await press(bag, "btn_buy");
	// Until a refresh gets through the client does not know whether it has paid, so a further tap
	// gets a tip and sends nothing: 2036 stands in the list once.
	expect([told(), reached.filter((id) => id === 2036)]).toEqual([STRID.ZZCXLJ, [2036]]);
	line.mockRestore();
	await wait(10);
	expect(belongings(player)).toBe(belongings(onTheServer()));
});

test("whoever waits for the end of a request that is held back hears of one end", async () => {
	const ended = vi.fn();
	const buy = (): void => NET.send({ uid: DataManager.uid, goodid: 79101 }, "2036");
	await offline(async () => {
		buy();
		await settled();
		// The first purchase leaves the record unsure, so this one is held back and never leaves.
		// Its caller must still hear an end, and hear it once.
		NET.inManner({ ended }, buy);
		await settled();
	});
	expect(ended).toHaveBeenCalledOnce();
});

test("a poll's answer does not uncover a purchase that is under way", async () => {
	const { fetch } = globalThis;
	let arrive = (): void => {};
	vi.spyOn(globalThis, "fetch").mockImplementationOnce(async (...request) => {
		// arrive does nothing until the purchase has been sent; from then on calling it lets the
		// request go. mockImplementationOnce holds back the purchase alone, so the two refreshes
		// are answered first.
		await new Promise<void>((done) => (arrive = done));
		return fetch(...request);
	});
	NET.send({ uid: DataManager.uid, goodid: 79101 }, "2036");
	// One quiet refresh and one that is not: the end of either must leave the overlay up for the
	// purchase.
	for (const isQuiet of [true, false])
		SceneManager.UpdateRoleBaseInfo(`${ROLE_FLAG.ROLE}`, undefined, undefined, isQuiet);
	await settled();
	expect(host.connectingLayer.parent).toBe(host);
	arrive();
	await vi.waitFor(() => {
		frames(0.1);
		expect(host.connectingLayer.parent).toBeNull();
	});
});

describe("a late answer leaves alone what is newer", () => {
	const readQuietly = (): void => SceneManager.UpdateRoleBaseInfo("1", undefined, undefined, true);
	const inGoods = (): Promise<void> => inMall(SHOP_PAGE.PROPS);
	const buy = async (): Promise<void> => {
		await press(row("Vigor Pill"), "btn_buy");
		await press(host, "btn_ok");
	};
	const askForVigor = (): void => SceneManager.SendResume(ITEM_TYPE.JINGLI);
	const tireAndBuy = (): Promise<void> => has("", { vigor: 3 }).then(buy);
	const atTower = async (): Promise<void> => {
		await has("", ({ roletower }) => {
			roletower.towerId = 3;
		});
		await visit(LAYER_ID.YUANZHENGGUANQIA);
	};
	const climb = async (): Promise<void> => {
		// The real function is taken before the spy replaces it; read inside the mock it would
		// call itself. Its report is kept, with just the result turned to won, so the climb goes
		// on to further floors.
		const { fightFloor } = guards;
		vi.spyOn(guards, "fightFloor").mockImplementation((...terms) => ({
			won: true,
			report: { ...fightFloor(...terms).report, result: BATTLE_RESULT.WON },
		}));
		player.fight = 9_000_000;
		await press(screen(), "btn_tzyzgqyz3_yijian3xing");
	};

	// The columns are the name, the message whose reply is held, the way to the screen, the
	// question, what overtakes it, and how often the message goes out again. The last row asks
	// nothing itself: the climb brings about the refresh that is held.
	test.each<[string, number, () => Promise<unknown>, () => void, () => Promise<unknown>, number]>([
		["a refresh, by a purchase: it is asked for again", 1101, inGoods, readQuietly, buy, 1],
		["a refresh, by a later one", 1101, inGoods, readQuietly, () => has("7,0,50;4,70018,3;"), 0],
		["the question for vigor, by a purchase: it is asked again", 1104, inGoods, askForVigor, tireAndBuy, 1],
		["the question for vigor, by a refresh", 1104, inGoods, askForVigor, () => has("", { vigor: 3 }), 0],
		["the refresh after a climbed floor, by the next floors", 1101, atTower, () => {}, climb, 0],
	])("%s", async (_what, msgId, reach, ask, overtake, again) => {
		await reach();
		const arrive = holdNextReply(msgId);
		ask();
		await settled();
		await overtake();
		// Set up just before the old answer arrives, so it counts what that answer sets off. With
		// 1 the overtaken question is asked again; with 0 something newer has already answered it.
		const line = vi.spyOn(globalThis, "fetch");
		await arrive();
		expect(belongings(player)).toBe(belongings(onTheServer()));
		expect(line.mock.calls.map(([, init]) => idOf(init)).filter((id) => id === msgId)).toHaveLength(again);
	});
});

describe("while a purchase is under way, no other goes out", () => {
	const BUY = "btn_buy";
	test.each<[string, (buy: () => void, other: Node) => void]>([
		[
			"although the overlay has gone",
			(buy, other) => {
				buy();
				host.removeAllLayers();
				tap(other, BUY);
			},
		],
		[
			"although a second finger was down before the overlay came",
			(buy, other) => {
				const { x, y, width, height } = find(other, BUY, Widget).worldRect;
				const middle = [x + width / 2, y + height / 2] as const;
				// The finger goes down on the other button first and comes up after the purchase
				// has begun, so the overlay never had a chance to catch its start.
				touches.began(1, ...middle);
				buy();
				touches.ended(1, ...middle);
			},
		],
	])("%s", async (_what, buyTwo) => {
		await inMall(SHOP_PAGE.GIFTBAG);
		const [bag, other] = [row("Traveller's Bundle"), row("Squire's Gift")];
		const arrive = holdNextReply(2036);
		buyTwo(() => tap(bag, BUY), other);
		await settled();
		// 20 is what the server has taken for one purchase while its reply is held; a second would
		// make the gap larger. The other tap passes without a tip.
		expect([player.ingot - account().role.roleinfo.ingot, told()]).toEqual([20, ""]);
		await arrive();
		expect(belongings(player)).toBe(belongings(onTheServer()));
	});
});

describe("a granted reply that finds its screen gone still brings the reward", () => {
	/** In a fight, in a pop-up, or by what lies over the screen and goes away by itself. */
	const isTold = (): boolean =>
		SceneManager.isFight || host.popUps.length > 0 || (director.scene?.children.length ?? 0) > 2;

	test.each<[string, number, ...string[]]>([
		["ACTIVITY:bowl", 3007, "btn_hdzcjb3_jiangli2", "btn_fbbxyl_lingqu"],
		["ARMYGROUP_EXPLORATION", 6917, "btn_jtktc1ktjd_baoxiang1", "btn_fbbxyl_lingqu"],
		["MAGIC_STUDY_MAIN", 6004, "point5", "btn_zfydjh_jihuo"],
		["TACTICALSMELT", 6003, "btn_zfydrl2_jia", "btn_zfydrl3_ronglian"],
		["DICE", 4202, "btn_choujiangz_touzhi"],
		["ZHAOXIAN_JIANGXING", 1301, "btn_sczxqxjx3_zhanxing10ci"],
		["JUNBEIJINGSAI", 1404, "btn_series", "btn_tzjxldyjtz1_tiaozhan"],
		["EQUIPMENTLIST", 2072, "btn_fragments", "btn_compose"],
		["RECYCLEBIN", 2081, "btn_hsz3gn1_zigong", "btn_hsz3gn1_fenjie", "btn_huishouzhan4fh_queding"],
	])("%s", async (name, msgId, ...buttons) => {
		await visit(NOTHING, accountOf(FILLED));
		exhibits()
			.find((one) => one.name === name)
			?.open();
		await wait(1);
		// The die leads to a place that pays.
		vi.spyOn(Math, "random").mockReturnValue(0.3);
		const arrive = holdNextReply(msgId);
		// Each button is sought in the topmost pop-up, if there is one, since the tap before may
		// have opened it; otherwise in the screen.
		for (const button of buttons) await press(host.popUps.at(-1) ?? screen(), button);
		// The asking screen goes while the reply is held. isTold() must be false after this, or
		// what it says after the arrival would prove nothing.
		host.removeAllLayers();
		SceneManager.showLayer(LAYER_ID.PACKAGE);
		frames(2);
		expect([sent().includes(String(msgId)), isTold()]).toEqual([true, false]);
		await arrive();
		expect([belongings(player) === belongings(onTheServer()), isTold()]).toEqual([true, true]);
	});
});

test.each([
	["HORSERACESTARTGAMELAYER", 5104, "btn_smsm3gn2_xiazhu1", "btn_smsm3_saima", "lb_smsm3gn2_shuoming"],
	["SMELT", 4201, "btn_ronglianz_yijiantianjia", "btn_ronglianz_ronglian", "lb_ronglianz_1"],
	["TACTICALSMELT", 6003, "btn_zfydrl2_jia", "btn_zfydrl3_ronglian", "lb_zfydrl3_huode"],
])("%s: only what may have been paid is no longer chosen", async (name, msgId, pick, pay, label) => {
	await visit(NOTHING, accountOf(FILLED));
	exhibits()
		.find((one) => one.name === name)
		?.open();
	await wait(1);
	const choice = (): string => says(screen(), label);
	const none = choice();
	// Two replies in a row: the payment's is lost and the refresh after it is held, so the client
	// stays unsure until catchUp().
	loseNextReply(msgId);
	const catchUp = holdNextReply(1101);
	await press(screen(), pick, pay);
	const unheard = [told(), choice()];
	// The first payment may have been carried out, so its choice is cleared. This one is turned
	// down before it is sent; nothing can have been paid, and the choice stays.
	await press(screen(), pick, pay);
	const heldBack = [told(), choice() === none];
	await catchUp();
	expect([unheard, heldBack]).toEqual([
		[STRID.QQWHD, none],
		[STRID.ZZCXLJ, false],
	]);
});

test("the boss's rest runs down although the first question for it was lost", async () => {
	loseNext(1104);
	SceneManager.showScene(true);
	await wait(6);
	Object.assign(MSG_resume.serverInfo, { battletype: 1, battlecdtime: 60_000 });
	// From 60000, three seconds of frames should take about 3000; the limit of 59000 leaves room
	// and still fails if the countdown never started.
	frames(3);
	expect(MSG_resume.serverInfo.battlecdtime).toBeLessThan(59_000);
});

test("a day that turned while there was no line is told when the line is back", async () => {
	const turned = vi.fn();
	listen(host.addChild(new Node()), DAY_TURNED, turned);
	frames(1);
	await offline(async () => {
		// Shifts the clock difference by a whole day instead of waiting for one. The frames let
		// more than SPREAD seconds go by, so silence is due to the missing line and not to a
		// delay.
		player.timedifference -= DAY;
		frames(SPREAD + 2);
		await settled();
		expect(turned).not.toHaveBeenCalled();
	});
	expect(turned).toHaveBeenCalledOnce();
});

describe("a screen that keeps asking", () => {
	function asker() {
		const [node, heard, gaveUp] = [host.addChild(new Node()), vi.fn(), vi.fn()];
		const ask = keepAsking(node, () => NET.send({ uid: DataManager.uid }, "1901", heard), { gaveUp });
		return { node, heard, gaveUp, ask };
	}

	test("tells of the first failure alone, asks five times more, each time later, and gives up", async () => {
		const { ask, gaveUp } = asker();
		await offline(async () => {
			ask();
			await wait(1);
			expect([sent().length, told()]).toEqual([1, STRID.WLCW]);
			await wait(8);
			// Four requests after 9 steps, two more in the next 24: the pauses grow. The empty
			// told() shows that the repeats fail in silence; after one try and five repeats, 6 in
			// total, it stops.
			expect([sent().length, told(), gaveUp.mock.calls.length]).toEqual([4, "", 0]);
			await wait(24);
		});
		expect([sent().length, gaveUp.mock.calls.length]).toEqual([6, 1]);
	});

	test("says that it has no answer; a tap on what needs one asks again, the way out needs none", async () => {
		const add = (): Promise<void> => press(screen(), "btn_haoyou3_tianjiahy");
		await offline(async () => {
			await visit(LAYER_ID.FRIENDS);
			// Long enough for the tries to run out, so the one extra request afterwards comes from
			// the tap.
			await wait(30);
			const asked = sent().length;
			await add();
			expect([sent().length, told(), texts(screen()).includes(NO_ANSWER)]).toEqual([asked + 1, STRID.WLCW, true]);
		});
		await add();
		expect(texts(screen())).not.toContain(NO_ANSWER);
		await offline(async () => {
			await visit(LAYER_ID.FRIENDS);
			await press(screen(), "btn_haoyou1_fanhui");
		});
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.MAIN);
	});

	test("has one request under way at a time, and hears nothing once it has left", async () => {
		const { ask, node, heard } = asker();
		for (let times = 0; times < 3; times++) ask();
		expect(sent()).toHaveLength(1);
		await settled();
		// Three calls, two answers: the first is sent at once, and the two made while it is under
		// way are joined into one more.
		expect(heard).toHaveBeenCalledTimes(2);
		ask();
		// The request is out already, but its node is gone before the answer; the callback must
		// not run for a screen that has left.
		node.remove();
		await settled();
		expect(heard).toHaveBeenCalledTimes(2);
	});
});
