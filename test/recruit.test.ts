/** Recruitment, by taps. */
import { describe, expect, test, vi } from "vitest";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { Armature, Button, find, isShown, Node, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { GuideManager } from "#model/guide/guide-manager";
import { UmengTools } from "#model/host/umeng-tools";
import { ZhaoXianManager } from "#model/recruit/zhao-xian-manager";
import { MSG_yinyuan } from "#msg/recruit";
import { SceneManager } from "#ui/framework/scene-manager";
import { summon } from "#ui/recruit/reveal-layer";
import type { PlayerRecord } from "../server/accounts";
import { luck } from "../server/chance";
import { clock, DAY, MINUTE, SECOND } from "../server/clock";
import { DOUBLE_ELEVEN } from "../server/festival-days";
import { ask } from "./support/ask";
import { ask as order } from "./support/events";
import {
	account,
	type Change,
	has,
	host,
	loseNext,
	player,
	press,
	refuseNext,
	requestsOf,
	says,
	screen,
	shows,
	swipe,
	texts,
	told,
	visit,
	wait,
} from "./support/newcomer";
import { answered, frames, until } from "./support/player";

const [COMMON, SENIOR, CAMP] = ["img_sczx2_zhanjiang", "img_sczx2_shenjiang", "img_sczx2_qunxiong"];
const [FREE, ONE, TEN] = ["btn_sczxsjzm1_zhaomu", "btn_sczxsjzm2_zhao1", "btn_sczxsjzm2_zhao2"];
const [AGAIN, DONE] = ["btn_sczxcj_zaizhao", "btn_sczxcj_guanbi"];
const [TOKEN, SENIOR_TOKEN] = [70025, 70026];

/**
 * The record is changed before the visit, so that the screen is built from the new state. What
 * comes back is the server's record, which a test can go on changing.
 */
async function enter(layer: number, owns = "", change: Change = {}): Promise<PlayerRecord> {
	const record = await has(owns, change);
	await visit(layer);
	return record;
}
const window = (name: string): Node => find(screen(), name, Node);
/**
 * New heroes are added at the end of the list, so the last one is the one just drawn.
 */
const newest = () => player.tankList.at(-1)?.getBaseInfo();
/**
 * A touch near the corner, away from the buttons, as a player taps to go on; the frames give the
 * layer time to react.
 */
const tapAnywhere = (): void => {
	touches.tap(20, 20);
	frames(0.3);
};
/**
 * Fixes chance: each roll gives this value until another is set, so a draw's result is known
 * beforehand.
 */
const roll = (value: number) => vi.spyOn(luck, "roll").mockReturnValue(value);

/** The free senior draw is used, and so many were made. */
const afterFree = (more: object = {}): Change => ({
	nextfreesjtime: clock.now() + DAY,
	herocallnum: 1,
	ingot: 3000,
	...more,
});

describe("common draws", () => {
	test("the free one reveals a hero; the window counts down, and the next free one comes", async () => {
		// Without any items there are no tokens, so after the free draw nothing can be paid: ten
		// are not offered, and "once more" is dull at the end.
		await enter(LAYER_ID.MALL, "", (record) => (record.roleitem = []));
		expect(texts(window(COMMON))).toContain("Free: 5/5");
		await press(screen(), COMMON);
		expect(shows(host, TEN)).toBe(false);
		const before = player.tankList.length;
		await press(host, FREE);
		// The hero belongs to the player as soon as the answer is in, and the window has closed,
		// while the reveal is still running and cannot yet be ended.
		expect([player.tankList.length, host.zhanJiangZhaoMuLayer, shows(host, DONE)]).toEqual([before + 1, null, false]);
		frames(2.5);
		expect(says(host, "lb_sczxcj_mingcheng")).toBe(newest()?.Tankname);
		expect([host.getPreciousTankLayer, find(host, AGAIN, Button).bright]).toEqual([null, false]);
		await press(host, DONE);
		expect(says(window(COMMON), "lb_shijian")).toBe("Free in 00:10:00");
		await wait(MINUTE);
		expect(says(window(COMMON), "lb_shijian")).toBe("Free in 00:09:00");

		await press(screen(), COMMON);
		await press(host, ONE);
		// While the time counts down the button is dull and a press on it sends nothing: there is
		// still just the one request of before.
		expect([find(host, ONE, Button).bright, requestsOf(1301).length]).toEqual([false, 1]);

		// Together with the minute that has passed this makes the full ten. Moving the server's
		// clock tells the client nothing, so a refresh has to be asked for.
		clock.advance(9 * MINUTE);
		SceneManager.UpdateRoleBaseInfo("2");
		await answered();
		frames(1);
		expect(texts(window(COMMON))).toContain("Free: 4/5");
	});

	test("a hero without a pop-up of its own moves a guide on by itself", async () => {
		await enter(LAYER_ID.MALL);
		// With a guide running, nobody taps in this test. The reveal itself has to call the next
		// step once it is over, and only once.
		vi.spyOn(GuideManager, "isGuiding").mockReturnValue(true);
		const nextGuide = vi.spyOn(GuideManager, "nextGuide");
		await press(screen(), COMMON);
		await press(host, FREE);
		frames(3);
		expect(nextGuide).toHaveBeenCalledOnce();
	});

	test("once more charges once", async () => {
		// All five free draws are used, so each draw from here on costs a token. The two added are
		// enough for two draws but not for ten.
		await enter(LAYER_ID.MALL, `4,${TOKEN},2;`, ({ rolevipinfo }) => (rolevipinfo.Freezjnum = 5));
		const tokens = player.getItemNumByItemId(TOKEN);
		expect(texts(window(COMMON))).toContain(STRID.MFCSYY);
		await press(screen(), COMMON);
		expect(find(host, TEN, Button).bright).toBe(false);
		await press(host, ONE);
		frames(2.5);
		await press(host, AGAIN);
		frames(2.5);
		expect(requestsOf(1301)).toMatchObject([{ calltype: 1 }, { calltype: 1 }]);
		// The reveal and the screen behind it must agree on what is left after two draws, one
		// token for each.
		expect([says(host, "lb_sczxcj_yongyou"), says(screen(), "lb_sczx3_zhanjing")]).toEqual([
			`${tokens - 2}`,
			`${tokens - 2}`,
		]);
	});

	test.each([
		["is refused", () => refuseNext(1101, 0)],
		["gets lost", () => loseNext(1101)],
	])("a draw is shown although the refresh %s", async (_, spoil) => {
		await enter(LAYER_ID.MALL);
		await press(screen(), COMMON);
		// Called only now, so that it is the refresh following the draw that fails, and not one
		// made while the screen was opening. The hero and the count of free draws must not depend
		// on it.
		spoil();
		await press(host, FREE);
		expect([host.ZhaoXian_ShowTank_One !== null, player.Freezjnum]).toEqual([true, 1]);
	});

	test.each([
		[0, STRID.CJSB],
		[4, STRID.DJUBZT],
		[5, STRID.YBAOBT],
		[99, "Unknown error 130199"],
	])("refusal %i is told", async (code, tip) => {
		await enter(LAYER_ID.MALL);
		await press(screen(), COMMON);
		// Codes with words of their own give those. An unknown one is told as the message's number
		// with the code behind it: 1301 and 99 make 130199.
		refuseNext(1301, code);
		await press(host, FREE);
		expect([told(), host.ZhaoXian_ShowTank_One]).toEqual([tip, null]);
	});
});

describe("senior draws", () => {
	test("below its level the window tells when it opens, and the camp's is not there", async () => {
		await enter(LAYER_ID.MALL, "", ({ roleinfo }) => (roleinfo.level = 1));
		await press(screen(), SENIOR);
		expect([told(), host.shenJiangZhaoMuLayer, shows(screen(), CAMP)]).toEqual(["Opens at level 2", null, false]);
	});

	test("at level 2 a guide leads to a purple hero for nothing, once a day", async () => {
		await enter(LAYER_ID.MALL, "", ({ roleinfo }) => Object.assign(roleinfo, { level: 2, ingot: 0 }));
		roll(0);
		const steps = [GUIDE_BTN_NAME.CHOUJIANG_MIDDLE, GUIDE_BTN_NAME.RECRUIT_ONCE, "", GUIDE_BTN_NAME.RECRUIT_CLOSE];
		const guide = {
			// Looked up at every read, since a button can be found only once its window is open.
			get target() {
				return GuideManager.getTarget(steps[0] ?? "");
			},
			nextGuide() {
				// Drops the step that is done, so the length of the list tells how far the guide
				// has come.
				steps.shift();
				GuideManager.isSpecial = steps[0] === "";
			},
		};
		// The extra members are copied onto the guide itself. The other way round, Object.assign
		// would read the target once and leave a fixed value in place of the getter.
		vi.spyOn(GuideManager, "running").mockReturnValue(Object.assign(guide, { guideId: 3, guideFinish() {} }));
		const follow = () => press(guide.target, guide.target?.name ?? "");
		await follow();
		await follow();
		await until("the hero's own pop-up", () => host.getPreciousTankLayer !== null);
		// This first tap does not close the hero's pop-up, whose texts are read right after it;
		// the one further down does.
		touches.tap(20, 20);
		frames(1);
		expect([newest()?.TankQuality, steps.length, shows(host, DONE)]).toEqual(["4", 2, false]);
		expect(texts(host.getPreciousTankLayer)).toEqual(expect.arrayContaining([newest()?.Tankname, "Orange quality"]));
		tapAnywhere();
		await follow();
		expect([steps, host.ZhaoXian_ShowTank_One]).toEqual([[], null]);
		// The free draw has been used, and the next is a whole day away.
		expect(says(window(SENIOR), "lb_shijian")).toBe("Free in 24:00:00");
	});

	// biome-ignore format: a table
	test.each<[string, string, object, string, string[], number, number, string]>([
		["ingots", "", {}, ONE, ["280", "2520"], 2720, 0, "2_单抽_300"],
		["ingots at a discount", "", { discountsj: 5 }, ONE, ["140", "2520"], 2860, 0, "1_半价抽一次_150"],
		["a token before ingots", `4,${SENIOR_TOKEN},2;`, {}, ONE, ["1", "2520"], 3000, 1, "2_单抽_300"],
		["half the ingots for ten, whatever the tokens", `4,${SENIOR_TOKEN},20;`, { iselevenopen: 1 }, TEN, ["1", "1260"], 1740, 20, "3_十连抽_2800"],
	])("what is shown is paid: %s", async (_, owns, more, button, prices, ingots, tokens, counted) => {
		// Before the record is made, because the time of the next free draw is counted from the
		// clock. Moved afterwards, the clock would make that draw due, and nothing would be paid.
		if ("iselevenopen" in more) clock.advance(DOUBLE_ELEVEN.from * DAY);
		await enter(LAYER_ID.MALL, owns, afterFree(more));
		const count = vi.spyOn(UmengTools, "sendMessageTimes");
		await press(screen(), SENIOR);
		// The two panels show the price of one draw and of ten. What leaves the purse of 3000 must
		// match the pressed one: 3000 - 280 = 2720, or 3000 - 1260 = 1740 for ten at half price. A
		// single draw takes a token if there is one; ten leave the tokens alone.
		expect([1, 2].flatMap((n) => texts(find(host, `panel_huafei${n}`, Node)))).toEqual(prices);
		await press(host, button);
		expect([player.ingot, player.getItemNumByItemId(SENIOR_TOKEN)]).toEqual([ingots, tokens]);
		expect(count).toHaveBeenCalledExactlyOnceWith("C_rmbcost", "type", counted);
	});

	test("ten appear in turn; the orange one that was promised waits for a tap; only the end closes", async () => {
		await enter(LAYER_ID.MALL, "", afterFree({ herocallnum: 17 }));
		// Purple, which has no moment of its own among ten.
		roll(0.7);
		await press(screen(), SENIOR);
		// After 17 draws three more come before the promised one, which makes it the fourth of
		// these ten.
		expect(texts(find(host, "panel_promise", Node)).slice(1)).toEqual(["Red hero:", "3"]);
		await press(host, TEN);
		const reveal = host.ZhaoXian_ShowTank_Ten as Node;
		// Each slot becomes visible when its hero appears, so counting those with some opacity
		// tells how far the reveal is.
		const seen = () =>
			reveal.children.flatMap((ui) => ui.children).filter((slot) => slot.byName("pl_sczxsl_tanke")?.opacity).length;
		// An early tap must neither hurry the heroes on nor close the layer.
		tapAnywhere();
		expect(seen()).toBeLessThan(3);
		frames(10);
		// Ten heroes were added at the end of the list, so the fourth of them is the seventh from
		// behind. Ten seconds would do for the whole row, but it stands still at four until the
		// pop-up is closed.
		const fourth = player.tankList.at(-7)?.getBaseInfo();
		expect([seen(), fourth?.TankQuality]).toEqual([4, "5"]);
		expect(says(host.getPreciousTankLayer, "lb_sczxcj_mingcheng")).toBe(fourth?.Tankname);
		tapAnywhere();
		tapAnywhere();
		frames(5);
		expect([seen(), host.getPreciousTankLayer, isShown(reveal)]).toEqual([10, null, true]);
		tapAnywhere();
		// Ten at 2520 leave 480 of 3000, and the count of draws goes from 17 to 27.
		expect([host.ZhaoXian_ShowTank_Ten, player.ingot, player.zhaoxianTimes]).toEqual([null, 480, 27]);
	});

	test("of ten cost half until the page has heard that the festival is over, and all after a minute, though it has not asked", async () => {
		clock.advance((DOUBLE_ELEVEN.from + DOUBLE_ELEVEN.days - 1) * DAY);
		// Stops one second before midnight on the last day of the festival, so the next step in
		// time crosses its end.
		clock.advance(clock.midnight() - clock.now() - SECOND);
		await has("", afterFree({ ingot: 9000, nextfreesjtime: clock.now() + 9 * DAY }));
		// Each time is added to the ones before: still in the festival, then ten seconds on and
		// past midnight, then another minute later. The page has asked for nothing since, so the
		// old price holds at the second stop but not at the third.
		const pricesPaid = [0, 10 * SECOND, MINUTE].map((time) => {
			clock.advance(time);
			const { ingot } = account().role.roleinfo;
			order(1301, { calltype: 5 });
			// What was paid is read from the purse itself, so it does not rest on a price that the
			// answer may name.
			return ingot - account().role.roleinfo.ingot;
		});
		expect(pricesPaid).toEqual([1260, 1260, 2520]);
	});

	test("are offered for as long as the purse allows; the server ends them at the day's number, but for a free one", async () => {
		const mayTap = (): boolean[] => [ONE, TEN].map((button) => find(host, button, Button).enabled);
		// One single draw is left for today and no ten. The purse could pay for either, and so
		// both buttons remain enabled.
		await enter(LAYER_ID.MALL, "", afterFree({ heroManorOne: 29, heroManorTen: 4, ingot: 2800 }));
		// Nobody who has a pop-up of his own.
		roll(0);
		await press(screen(), SENIOR);
		const left = ["lb_sczxsjzm_danci", "lb_sczxsjzm_shici"].map((name) => says(host, name));
		expect([left, mayTap()]).toEqual([[1, 0].map((number) => makeStr(STRID.JRSYN, number)), [true, true]]);
		await press(host, ONE);
		frames(2.5);
		// A copy, not a reference: the record is compared with it after two refusals to show that
		// the server has changed nothing.
		const before = structuredClone(account().role);
		await press(host, AGAIN);
		expect([told(), host.ZhaoXian_ShowTank_One]).toEqual([STRID.CSBZ, null]);
		await press(screen(), SENIOR);
		await press(host, TEN);
		// Three requests went out, one draw and two refusals. Only the first was paid: 2800 - 280
		// = 2520, which is just enough for the ten of the next day.
		expect([told(), requestsOf(1301).length, player.ingot]).toEqual([STRID.CSBZ, 3, 2520]);
		expect(account().role).toEqual(before);

		// Makes the free draw due again. It goes through although the day's number is used up,
		// whereas the ten have to wait for the next day.
		account().role.roleinfo.nextfreesjtime = 0;
		expect(order(1301, { calltype: 2 })).toMatchObject({ tankstrs: expect.any(String) });
		clock.advance(DAY);
		expect(order(1301, { calltype: 5 })).toMatchObject({ tankstrs: expect.any(String) });
	});

	test("the preview lists a camp's heroes of the pool, the best first", async () => {
		await enter(LAYER_ID.MALL);
		await press(screen(), COMMON);
		await press(host, "btn_sczxsjzm_yulan");
		await press(host, "btn_tujian1_zhenying3");
		expect(texts(find(host, "groups", Node))).toEqual([
			"Purple quality",
			"Taishi Ci",
			"Huang Gai",
			"Blue quality",
			"Ling Tong",
			"Lu Su",
		]);
	});

	test("a summons goes on with a figure that lacks its movements", () => {
		const arrived = vi.fn();
		// There is no such figure, so no movement can end and report back. The call must come all
		// the same, or the reveal would never go on.
		summon(host.addChild(new Armature("res/armature/nobody.csb")), arrived);
		frames(3);
		expect(arrived).toHaveBeenCalledOnce();
	});
});

describe("camp draws", () => {
	const [DRAW, DRAW_TEN, LUCKY] = [
		"btn_sczxqxjx3_zhanxing1ci",
		"btn_sczxqxjx3_zhanxing10ci",
		"btn_sczxqxjx1_xingyunmingjiang",
	];
	// Opens the camp's screen with plenty of ingots. The two arguments go into different parts of
	// the record and win over what is there.
	const camp = (info: object = {}, today: object = {}) =>
		enter(LAYER_ID.ZHAOXIAN_JIANGXING, "", ({ roleinfo, rolevipinfo }) => {
			Object.assign(roleinfo, { ingot: 10_000 }, info);
			Object.assign(rolevipinfo, today);
		});
	const carousel = (): string[] => ZhaoXianManager.getPrivewTankArrByZhenYing(player.nowzhenying);
	/** The hero exactly in front, if one stands there. */
	function inFront(): string | undefined {
		// The greatest depth is nearest to the viewer. While the carousel is turning, that figure
		// is not yet at x = 360, and nothing is returned, so a check made too early fails. An
		// empty carousel gives nothing as well.
		const figures = carousel().map((id) => ({ id, node: find(screen(), `hero${id}`, Node) }));
		const [first] = figures.sort((one, other) => other.node.depth - one.node.depth);
		return Math.abs((first?.node.x ?? 0) - 360) < 0.1 ? first?.id : undefined;
	}

	test("the carousel turns to the hero that was drawn, and tells what it gave", async () => {
		await enter(LAYER_ID.MALL, "", ({ roleinfo }) => (roleinfo.nowzhenying = 1));
		await press(screen(), CAMP);
		roll(0.5);
		await press(screen(), DRAW);
		expect([inFront(), told()]).toEqual(["80009", "Gained  Zhang Liao Fragment X5 Gained  star luck 10"]);
		expect([says(screen(), "lb_sczxqxjx1_xueliang"), says(screen(), "lb_sczxqxjx3_cishu")]).toEqual(["10/1000", "29"]);
		expect([player.ingot, shows(screen(), "lb_sczxqxjx3_mianfei")]).toEqual([2350, false]);
	});

	test("a swipe carries the next figure to the front", async () => {
		await camp();
		// A swipe of -100 goes one figure back, from the first round to the last. The following
		// 300 go two the other way, over the first to the second.
		swipe(screen(), "carousel", -100);
		expect(inFront()).toBe(carousel().at(-1));
		swipe(screen(), "carousel", 300);
		expect(inFront()).toBe(carousel()[1]);
	});

	test("ten work again after a request that was lost; their fragments are merged, and their luck summed", async () => {
		await camp({ nowzhenying: 1 });
		// The first press gets no answer. If the screen stayed locked while waiting for it, the
		// second press would do nothing.
		loseNext(1301);
		await press(screen(), DRAW_TEN);
		// One roll of 0.99, then 0 for all others. It is set after the request that was lost, so
		// that the odd value is still there for the draw that counts.
		roll(0).mockReturnValueOnce(0.99);
		await press(screen(), DRAW_TEN);
		frames(1);
		expect(MSG_yinyuan.serverInfo.tankstrs.match(/19,0,10;/g)).toHaveLength(10);
		// Ten draws of 5 fragments each, merged by hero: nine times the same gives 45, the odd one
		// 5. The luck adds up likewise, ten times 10, and the price is 4500.
		expect(texts(find(host, "fragments", Node))).toEqual(["Cao Cao Fragment", "45", "Ghost Zhang Liao Fragment", "5"]);
		expect([says(host, "lb_sccykjkjjl_xingyunzhi"), player.ingot]).toEqual(["100", 5500]);
		tapAnywhere();
		expect(host.ZhenYing_ShowTankChip_Ten).toBeNull();
	});

	test.each<[string, object, object, string, string, number]>([
		["ten with nine left", {}, { Dayzynum: 21 }, DRAW_TEN, "No tries left today.", 0],
		["one without its ingots", { ingot: 499 }, { Freezynum: 0 }, DRAW, STRID.YBAOBT, 0],
		["a free one beyond the day's", {}, { Dayzynum: 30 }, DRAW, STRID.GJJGCS, 1],
		["one below its level", { level: 29 }, {}, DRAW, STRID.DJIBZT, 1],
	])("refused in words: %s", async (_, info, today, button, tip, requests) => {
		await camp(info, today);
		await press(screen(), button);
		// The number of requests tells who refused: 0 where the screen saw it by itself, 1 where
		// it asked and the server said no.
		expect([told(), requestsOf(1301).length]).toEqual([tip, requests]);
	});

	test("a lucky hero takes a choice, and all the luck", async () => {
		const record = await camp({ starpoint: 999 });
		await press(screen(), LUCKY);
		await press(host, "btn_ok");
		// Confirming without a choice gives a tip and sends nothing. With a choice made, 999 is
		// still one short of the price.
		expect([told(), requestsOf(1302)]).toEqual([STRID.QXZYGJ, []]);
		await press(host, "choice3");
		await press(host, "btn_ok");
		expect(told()).toBe(STRID.XYZBZ);

		record.roleinfo.starpoint = 1010;
		await press(screen(), LUCKY);
		await press(host, "choice3");
		await press(host, "btn_ok");
		// The choices count from 1 and the list from 0, so choice3 is the entry at index 2. Of
		// 1010 luck the bar keeps 10: the hero costs 1000.
		expect(newest()?.TankId).toBe(ZhaoXianManager.getHeroArrByZhenYing(player.nowzhenying)[2]);
		expect([told(), says(screen(), "lb_sczxqxjx1_xueliang")]).toEqual([STRID.XYMJHC, "10/1000"]);
	});

	test("at midnight an open choice closes, and the next camp stands on the carousel", async () => {
		// Today's tries and the free ones are used up, so that their return after midnight can be
		// seen.
		await camp({ starpoint: 1000 }, { Dayzynum: 30, Freezynum: 0 });
		const today = player.nowzhenying;
		await press(screen(), LUCKY);
		const night = clock.midnight() - clock.now() + MINUTE;
		clock.advance(night);
		// The client works out the time from this difference. It has to move by as much as the
		// server's clock, or only one side would see midnight.
		player.timedifference -= night;
		// The refresh at midnight gets lost. The choice closes without it, the countdown waits at
		// zero, and a later attempt within the next five seconds has to bring the new camp.
		loseNext(1101);
		frames(1.1);
		await answered();
		expect([host.chooseRewardLayer, says(screen(), "lb_sczxqxjx1_shijian")]).toEqual([null, "00:00:00"]);
		frames(5);
		await answered();
		// The camps follow each other from 1 to 4, and after 4 comes 1 again: (4 % 4) + 1 = 1.
		expect(player.nowzhenying).toBe((today % 4) + 1);
		expect([inFront(), says(screen(), "lb_sczxqxjx3_cishu")]).toEqual([carousel()[0], "30"]);
		expect(shows(screen(), "lb_sczxqxjx3_mianfei")).toBe(true);
	});

	test("a refresh that brings another camp before its time closes the choice too", async () => {
		const record = await camp({ nowzhenying: 1 });
		await press(screen(), LUCKY);
		// Only the server knows of the new camp until the refresh. No midnight has passed, so the
		// change in the record alone must close the choice.
		record.roleinfo.nowzhenying = 3;
		SceneManager.UpdateRoleBaseInfo("2");
		await answered();
		expect([host.chooseRewardLayer, inFront()]).toEqual([null, "80005"]);
	});

	test("the dialog for two keeps a choice once it is made", async () => {
		await camp({ starpoint: 1000 });
		host.showXingYunMingJiang([80042, 80001]);
		frames(1);
		await press(host, "btn_sczxxzjl_queding");
		expect(told()).toBe(STRID.QXZYGJ);
		// The second place is tapped twice. A box that switched itself off at the second tap would
		// leave no choice; here it has to stay, and 2 is sent.
		for (const place of [1, 2, 2]) await press(host, `cb_sczxxzjl_xuanze${place}`);
		await press(host, "btn_sczxxzjl_queding");
		expect([requestsOf(1302), host.xingYunMingJiangLayer]).toMatchObject([[{ chooseindex: 2 }], null]);
	});
});

test.each([
	["an unknown kind", 7, 0],
	["ten common ones without the tokens", 4, 4],
	["ten senior ones without the ingots", 5, 5],
])("the server gives nothing for %s", async (_, kind, code) => {
	const record = account().role;
	const before = structuredClone(record);
	// The kind is written straight into the request, past the screen, whose buttons would not
	// offer such a draw. So it is the server alone that refuses.
	MSG_yinyuan.clientInfo.yinyuanType = kind;
	expect((await ask(MSG_yinyuan.send))[1]).toBe(code);
	// The record is the server's live object and the other a copy from before, so a change to any
	// part of it would show.
	expect(record).toEqual(before);
});

test.each([1, 2])("draws of kind %i give nobody whom their preview leaves out", (kind) => {
	const { parnterAreaArr = [] } = ZhaoXianManager.getZhaoXianInfoByType(kind);
	const previewed = [1, 2, 3, 4].flatMap((camp) => ZhaoXianManager.getTankListByCamp(parnterAreaArr, camp));
	// The preview is put together camp by camp, so the order differs and both lists are sorted.
	// Comparing them whole also shows a hero who is listed but cannot be drawn, or one who is
	// there twice.
	expect(ZhaoXianManager.getTankListByArea(parnterAreaArr).sort()).toEqual(previewed.sort());
});

test("every draw has a weight for each thing that it can give", () => {
	// The two texts are lists that belong together by position, so three areas need exactly three
	// weights. An entry too few or too many would shift chances or leave a thing without one. Type
	// 6 is left out of the comparison.
	for (const { type, parnterarea, odds } of DataManager.getBaseHeroManorInfoById.all())
		if (int(type) !== 6) expect(odds.split(";")).toHaveLength(parnterarea.split(";").length);
});
