/*
 * Taps through the smelting furnace and the prize ring against the local server, while the tests
 * hold the server's chance and clock. A case gives goods with `has`, opens a layer, taps nodes by
 * name, and compares the tips and requests with the screen and the server's account. Some cases
 * ask the handler of message 4201 directly, to count many outcomes or to see its own refusals. The
 * account is changed in place, so stack ids must be read before the smelt that uses the stacks up.
 */
import { expect, test, vi } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { LAYER_ID } from "#cfg/layer-id";
import type { response4201 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { makeStr, STRID } from "#cfg/texts";
import { find, Node, ScrollView } from "#kit";
import { DataManager } from "#model/data-manager";
import { getItemByStr } from "#model/items";
import { legsOf } from "#model/smelt/prize-ring";
import { SceneManager } from "#ui/framework/scene-manager";
import type { RowList } from "#ui/widgets/row-list";
import { luck, seeded } from "../server/chance";
import { clock, SECOND } from "../server/clock";
import { handlers } from "../server/handlers";
import {
	account,
	has,
	host,
	loseNextReply,
	player,
	press,
	refuseNext,
	requestsOf,
	says,
	screen,
	sent,
	settled,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, frames } from "./support/player";

const [ADD, SMELT] = ["btn_ronglianz_yijiantianjia", "btn_ronglianz_ronglian"];
const [THROW, REFRESH] = ["btn_choujiangz_touzhi", "btn_choujiangx_shuaxin"];

/** Past the client's own checks. */
const ask = (id: number, request = {}) => handlers.get(id)?.({ ...request, uid: account().uid });
const chips = DataManager.getBaseTankChipById;
/**
 * The first table row of a quality stands for that quality, so the helpers here that take a
 * quality all mean the same item.
 */
const chipOf = (quality: number): number => int(chips.all().find((chip) => int(chip.quality) === quality)?.tchipid);
/** So many fragments of each quality, as a reward string. */
const fragments = (...stacks: [quality: number, count: number][]): string =>
	stacks.map(([quality, count]) => `16,${chipOf(quality)},${count};`).join("");
/**
 * Gives the id of the stack, not of the item, since message 4201 names stacks: five fragments from
 * one stack are the same id five times. A quality that is not held has no stack, and the "what he
 * lacks" case sends just such an entry.
 */
const stackOf = (quality: number): string =>
	account().role.roletankchip.find(({ tankChipId }) => tankChipId === chipOf(quality))?.id ?? "";
const chances = (): string[] => [1, 2, 3, 4].map((n) => says(screen(), `lb_ronglianz_${n}`));
/**
 * The casts hide that an index past the last row gives null, which the picking test uses to show
 * that the quality 6 fragment is not offered.
 */
const rowOf = (popUp: Node | null, index: number): Node =>
	(find(popUp as Node, "list", Node) as RowList<unknown>).cellAtIndex(index) as Node;
const rolls = (value: number) => vi.spyOn(luck, "roll").mockReturnValue(value);

test("just the fragments that a smelt can give name it as a way", () => {
	for (const { quality, tiaozhuan } of chips.all()) expect(tiaozhuan.split(";").includes("33")).toBe(int(quality) >= 3);
});

test("the plainest five are added, their chances shown, and they become one", async () => {
	await has(fragments([4, 4], [6, 9], [2, 1], [3, 2]));
	host.showPathDetailIndependent(ITEM_TYPE.TANK_PIECE, chipOf(5));
	frames(1);
	const list = find(host, "slv_tzjxldldxq6_1_tujing", ScrollView);
	list.scrollTo({ vertical: 100 });
	frames(1);
	const ways = list.inner.children;
	await press(ways.find((way) => texts(way).includes("Smelting")) ?? null, "btn_tzjxldldxq2_2_huoqu");
	await press(screen(), SMELT);
	expect([told(), sent()]).toEqual([STRID.MYRLCL, []]);
	await press(screen(), ADD, ADD);
	// The second ADD finds the slots full and brings only the tip. The labels stand for qualities
	// 3 to 6 and sum to 100% here.
	expect([told(), chances()]).toEqual([STRID.CCYM, ["25.0%", "48.0%", "26.2%", "0.8%"]]);
	await press(screen(), "img_ronglianz_di2");
	// Slots fill from the plainest up, so slot 2 holds a quality 3 fragment. It adds a fifth of
	// the 30% that five of its kind would have, hence 25.0% drops by 6 to 19.0%.
	expect(chances()[0]).toBe("19.0%");

	const goodsUidList = [2, 3, 3, 4, 4].map(stackOf);
	// Laid end to end, the chances have limits at 25, 73 and 99.2, so 0.8 falls into the third
	// band and gives quality 5.
	rolls(0.8);
	await press(screen(), ADD, SMELT);
	expect(requestsOf(4201)).toMatchObject([{ smeltingType: 16, goodsUidList }]);
	expect(player.tankChipList.map((chip) => [chip.getQuality(), chip.tankChipNum]).sort()).toEqual([
		[4, 2],
		[5, 1],
		[6, 9],
	]);
	// The value gained is the sum of the qualities: 2 + 3 + 3 + 4 + 4 = 16.
	expect([says(screen(), "lb_ronglians_ronglianzhi"), chances()[0]]).toEqual(["16", "0.0%"]);
	expect(texts()).toContain(STRID.GXHDJL);
});

test("a fragment is picked by hand while there is one, and alone may give nothing but value", async () => {
	await has(fragments([3, 1], [6, 1]));
	await visit(LAYER_ID.SMELT);
	for (const ground of [4, 2]) {
		await press(screen(), `img_ronglianz_di${ground}`);
		frames(1);
		// The second round taps the same row although its one fragment is already in the furnace,
		// which brings the tip checked below.
		await press(rowOf(host.smeltSelectLayer, 0), "btn_zlbwjspcs_xuanze");
	}
	expect([told(), rowOf(host.smeltSelectLayer, 1)]).toEqual([STRID.ZYSLBZ, null]);
	await press(host.smeltSelectLayer, "btn_cs1_fanhui");
	// The fragment was picked from ground 4 but lies in slot 1, since picks take the first free
	// place.
	expect(texts(find(screen(), "img_ronglianz_di1", Node))).toEqual([chips(chipOf(3))?.tankchipname]);
	// One quality 3 fragment has a fifth of the chances of five, 20% in all, so 0.21 lies just
	// beyond them and only the value of 3 is paid.
	rolls(0.21);
	await press(screen(), SMELT);
	expect(told()).toBe(makeStr(STRID.RONGLIANZHD, 3));
});

test("what lies in the furnace stays there while more fragments come in", async () => {
	await has(fragments([3, 1]));
	await visit(LAYER_ID.SMELT);
	await press(screen(), ADD, "img_ronglianz_di4");
	await has(fragments([3, 2]));
	// Three are owned by now and one lies in the furnace, so the picker must offer 2.
	expect(texts(rowOf(host.smeltSelectLayer, 0))).toContain(`${STRID.RONGLIANSY} 2`);
	await press(rowOf(host.smeltSelectLayer, 0), "btn_zlbwjspcs_xuanze");
	const goodsUidList = [3, 3, 3].map(stackOf);
	await press(screen(), ADD, SMELT);
	expect(requestsOf(4201)).toMatchObject([{ goodsUidList }]);
});

test("a refused smelt and one whose reply is lost both end with empty slots", async () => {
	await has(fragments([2, 20]));
	await visit(LAYER_ID.SMELT);
	refuseNext(4201, 7);
	await press(screen(), ADD, SMELT);
	expect([told(), chances()[0]]).toEqual([makeStr(STRID.RLSB, 7), "0.0%"]);
	loseNextReply(4201);
	await press(screen(), ADD, SMELT);
	await caughtUp();
	// The refused smelt adds nothing, while the one whose reply is lost was carried out: five
	// fragments of quality 2 make 10.
	expect([says(screen(), "lb_ronglians_ronglianzhi"), chances()[0]]).toEqual(["10", "0.0%"]);
});

test.each([
	[5, [0, 30, 55, 14.5, 0.5]],
	[2, [60, 12, 22, 5.8, 0.2]],
])("many smelts of %i give the chances shown", async (count, percents) => {
	const TIMES = 2000;
	// One more than the smelts use, so the stack outlasts the last request and its id, read once,
	// stays valid.
	await has(fragments([3, count * TIMES + 1]));
	vi.spyOn(luck, "roll").mockImplementation(seeded(1));
	const goodsUidList = Array(count).fill(stackOf(3));
	const qualities = Array.from({ length: TIMES }, () => {
		const { rewardId = 0 } = ask(4201, { smeltingType: 16, goodsUidList }) as response4201;
		// A smelt that gives no fragment counts as quality 0, the first entry of `percents`.
		return int(chips(rewardId)?.quality) || 0;
	});
	[0, 3, 4, 5, 6].forEach((quality, i) => {
		const percent = (100 * qualities.filter((one) => one === quality).length) / TIMES;
		// The tolerance grows with the root of the chance: about 4.4 points at 55%, 0.4 at 0.5%,
		// and none at 0%, so five fragments may not fail even once.
		expect(Math.abs(percent - (percents[i] ?? 0))).toBeLessThanOrEqual(Math.sqrt(percents[i] ?? 0) * 0.6);
	});
});

test.each<[string, number[]]>([
	["more than there is", [2, 2]],
	["six", [3, 3, 3, 3, 3, 3]],
	["the best", [6]],
	["what he lacks", [3, 4]],
])("the server refuses to smelt %s", async (_what, qualities) => {
	const record = await has(fragments([2, 1], [3, 9], [6, 1]));
	const before = structuredClone(record);
	// The elements are evaluated in order, so the live record is compared after the request and
	// must equal the copy taken before it.
	expect([ask(4201, { smeltingType: 16, goodsUidList: qualities.map(stackOf) }), record]).toEqual([0, before]);
});

// biome-ignore format: a table
test.each([
	[5, 4, 9, [[7, 2], [9, 2]]],
	[22, 5, 3, [[1, 3], [3, 2]]],
	[24, 1, 1, [[1, 1], [1, 0]]],
	[19, 6, 1, [[1, 6]]],
	[5, 2, 7, [[7, 2]]],
])("the arrow's walk from %i by %i", (begin, points, end, legs) => {
	// The table gives the points before the end, but `legsOf` takes them last. Each leg is the
	// cell reached and its steps: from 22 by 5 the arrow takes three steps over 24 to cell 1, then
	// two to cell 3.
	expect(legsOf(begin, end, points)).toEqual(legs);
});

test("a throw walks to its prize and takes no other meanwhile; the lap's task is claimed once", async () => {
	Object.assign(account().smeltBoard, { position: 22 });
	await visit(LAYER_ID.SMELT);
	await press(screen(), "btn_ronglians_choujiang");
	account().smeltBoard.prizes[3] = "4,70012,5;";
	// The highest roll gives six points, and 22 + 6 passes 24 to reach cell 4, which is index 3 of
	// `prizes`.
	rolls(0.99);
	await press(screen(), THROW);
	// Both taps fall while the arrow is still walking, so neither may add a request to the list
	// below.
	await press(screen(), THROW, REFRESH);
	expect(sent()).toEqual(["4205", "4202", "1101"]);
	frames(0.4);
	expect(find(screen(), "arrow", Node).x).toBe(find(screen(), "img_choujiangz_4", Node).x);
	expect(texts()).toContain(getItemByStr("4,70012,5")?.name);
	expect([
		player.getItemNumByItemId(70012),
		...["shaizishu", "symfcs1"].map((name) => says(screen(), `lb_choujiangz_${name}`)),
	]).toEqual([5, "6", "2"]);

	Object.assign(account().smeltBoard, { laps: account().smeltBoard.laps + 1 });
	await press(screen(), "btn_choujiangs_touxiang");
	frames(1);
	await press(rowOf(host.diceTaskListLayer, 1), "btn_claim");
	expect(texts(rowOf(host.diceTaskListLayer, 1))).toContain(STRID.YLQ);
	expect([player.getItemNumByItemId(70018), ...[1, 2].map((at) => ask(4206, { receiveRewardPosition: at }))]).toEqual([
		30, 0, 0,
	]);
});

test("beyond the free ones, throws and refreshes take smelting value, as the server says", async () => {
	// Three throws use up the free ones, but one refresh is still free: the first REFRESH leaves
	// the value at 45, and only then does the price of 10 show.
	Object.assign(account().smeltBoard, { throws: 3, refreshes: 1 });
	await has("27,0,45;");
	await visit(LAYER_ID.DICE);
	const { prizes } = account().smeltBoard;
	await press(screen(), REFRESH);
	expect([told(), player.smeltingValue]).toEqual([STRID.SXCG, 45]);
	expect(account().smeltBoard.prizes).not.toEqual(prizes);
	const below = (button: string): string[] => texts(find(screen(), button, Node).parent);
	expect([REFRESH, THROW].map(below)).toEqual([
		[STRID.SX, "10"],
		["Throw", "30"],
	]);
	// The paid refresh takes 45 to 35 and the throw takes 35 to 5, so the last throw, at 30, is
	// turned down.
	await press(screen(), REFRESH);
	expect(says(screen(), "lb_choujiangz_yongyou_1")).toBe("35");
	await press(screen(), THROW);
	frames(1);
	await press(screen(), THROW);
	expect([told(), says(screen(), "lb_choujiangz_yongyou_1"), player.ingot]).toEqual([STRID.RONGLIANZBZ, "5", 2350]);
});

test("a countdown that runs out deals once, for nothing", async () => {
	await has("27,0,50;");
	await visit(LAYER_ID.DICE);
	// With the free refreshes used up, a deal booked as an ordinary refresh would lower the 50 or
	// raise the count of 2.
	Object.assign(account().smeltBoard, { dealtUntil: clock.now() + 30 * SECOND, refreshes: 2 });
	SceneManager.showLayer(LAYER_ID.SMELT);
	await visit(LAYER_ID.DICE);
	const { prizes } = account().smeltBoard;
	clock.advance(31 * SECOND);
	await has("");
	// Several rounds pass after the deadline, so that a countdown firing again would show as a
	// second 4203.
	for (const _ of [1, 2, 3]) {
		frames(2);
		await settled();
	}
	expect([requestsOf(4203).length, account().role.roleinfo.smeltingValue, account().smeltBoard.refreshes]).toEqual([
		1, 50, 2,
	]);
	expect(account().smeltBoard.prizes).not.toEqual(prizes);
	expect(says(screen(), "lb_choujiangx_daojishi")).toBe("Refresh in 13:59:29");
});
