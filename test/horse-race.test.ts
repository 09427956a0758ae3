/*
 * Plays the horse race as a player would, from the hub through the choice of a horse and the bets
 * to the results, and asks the server directly where only its rules matter. Each test moves the
 * server to a new run, hands out what it needs and then compares three things: what the screen
 * says, what was requested and what the account holds afterwards. The small helpers build on each
 * other: a race can start only after the hub and the list of horses have been passed. Screens and
 * lanes are looked up afresh on every call, because moving on replaces them.
 */
import { afterEach, beforeEach, describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { STRID } from "#cfg/texts";
import { Armature, Button, find, type Node, Panel, Text, touches } from "#kit";
import { HorseRaceManager } from "#model/horse-race/horse-race-manager";
import { PLACES, WHIP } from "#model/horse-race/record";
import { VipChongZhiManager } from "#model/recharge/vip-chong-zhi-manager";
import { SceneManager } from "#ui/framework/scene-manager";
import type { RowList } from "#ui/widgets/row-list";
import { luck } from "../server/chance";
import { ask, daysLater, gained, owned, recharge, toIdleScreen } from "./support/events";
import {
	account,
	has,
	host,
	list,
	loseNextReply,
	offline,
	player,
	press,
	refuseNext,
	requestsOf,
	row,
	says,
	screen,
	sent,
	settled,
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { answered, caughtUp, dotted, frames, tap, until } from "./support/player";

/**
 * Taken apart by position, so the ids must stay in the order of the names.
 */
const [SWIFT_WIND, SNOW_LION, FIRE_HOOF, HAY] = [70281, 70284, 70278, 72400];
const [RACE, FIND, STABLE, GIFTS, RANKS] = [
	"btn_saima2_gongneng1",
	"btn_saima2_gongneng2",
	"btn_saima2_gongneng3",
	"btn_saima3_gongneng1",
	"btn_saima3_gongneng2",
];
const START = "btn_smsm3_saima";

const enter = (): Promise<void> => visit(LAYER_ID.HORSERACEMAINLAYER);
const horses = (): string => says(screen(), "lb_sm1gn1_zhanma2");
const lane = (n: number): Node => find(screen(), `pl_smsm3gn1_saidao${n}`, Panel);
/**
 * Names in the order of the lanes, not of arrival. The player's own horse runs in lane 1, so index
 * 0 is his.
 */
const runners = (): string[] => PLACES.map((n) => says(lane(n), "lb_name"));
/**
 * An absent layer becomes null, so that the tests can compare with null and loop until there is
 * one.
 */
const results = (): Node | null => host.topHorseRaceGameResultsLayer ?? null;
/**
 * The root is a parameter because some buttons stand in a window of the host and not on the
 * current screen.
 */
const isGrey = (root: Node, name: string): boolean => !find(root, name, Button).bright;

async function go(root: Node, button: string): Promise<void> {
	await press(root, button);
	frames(1.2);
}
async function toTheStart(horse: string): Promise<void> {
	await enter();
	await go(screen(), RACE);
	await go(row(horse), "btn_smsm2_chuzhan");
}
/**
 * Needs the race screen, as toTheStart leaves it. Returns at the signal, while the horses are
 * still running, so the caller can watch the race or leave it.
 */
async function start(): Promise<void> {
	tap(screen(), START);
	await until("the signal", () => shows(screen(), "pl_smsm3gn1_di"));
}

beforeEach(async () => {
	// Everybody runs as he usually does: purple horses lose, the others win.
	luck.roll = () => 0.5;
	// A test finds the races open, with four days of them ahead: daysLater(4) therefore lands on
	// the day of rewards.
	await daysLater(7);
});
afterEach(() => {
	// The object is shared with the server, so real chance has to be put back after the fixed
	// roll.
	luck.roll = Math.random;
});

describe("races", () => {
	test("from the idle screen to the results: a bet that hits doubles the points, and the lanes arrive in order", async () => {
		await has("", { ingot: 130 });
		await toIdleScreen();
		await go(screen(), "btn_gjgj0_saima");
		expect(horses()).toBe("4");
		await go(screen(), RACE);
		await go(row("Swift Wind"), "btn_smsm2_chuzhan");
		// Places 4 and 1 cost 125 of the 130 ingots together. The 5 that are left do not pay for
		// place 3, so the third tap brings a notice and leaves the bet as it was.
		await press(screen(), "btn_smsm3gn2_xiazhu4", "btn_smsm3gn2_xiazhu1", "btn_smsm3gn2_xiazhu3");
		expect([told(), says(screen(), "lb_smsm3gn2_shuoming")]).toEqual([
			STRID.YBAOBT,
			expect.stringMatching(/^On place 1,4: 125 ingots\./),
		]);
		// With place 1 taken back there is room for place 3: places 3 and 4 cost 75.
		await press(screen(), "btn_smsm3gn2_yixia1", "btn_smsm3gn2_xiazhu3");

		await start();
		const arrived: string[] = [];
		while (!results()) {
			frames(0.04);
			// A runner counts as home once its x is beyond 609. Names are added only once, and the
			// short steps keep two arrivals from falling into one look, which would list them by
			// lane instead of by time.
			const home = PLACES.filter((n) => find(lane(n), "runner", Armature).x > 609).map((n) => says(lane(n), "lb_name"));
			arrived.push(...home.filter((name) => !arrived.includes(name)));
		}
		const order = PLACES.map((place) => says(results(), `lb_smsmjg_mingcheng${place}`));
		expect(arrived.slice(0, 3)).toEqual(order.slice(0, 3));
		// The player's horse comes fourth, which his bet on 3 and 4 covers. The signal has to be
		// gone by now.
		expect([order[3], shows(results(), "img_smsmjg_wo4"), shows(screen(), "pl_smsm3gn1_di")]).toEqual([
			runners()[0],
			true,
			false,
		]);
		// The places are sent in rising order with a comma after each, though 4 was tapped before
		// 3, and the withdrawn 1 is not among them.
		expect(requestsOf(5104)).toMatchObject([{ horseid: SWIFT_WIND, choosestr: "3,4," }]);

		await settled();
		touches.tap(360, 640);
		await settled();
		// 130 - 75 leaves 55 ingots, and the horse that ran is used up, so 4 become 3.
		expect([says(screen(), "lb_sm1gn1_jifen2"), horses(), player.ingot, owned(WHIP)]).toEqual(["60", "3", 55, 1]);
	});

	test("another horse keeps the rivals and clears the bets, as a refusal does", async () => {
		await toTheStart("Swift Wind");
		const rivals = runners();
		await press(screen(), "btn_smsm3gn2_xiazhu2");
		await go(screen(), "btn_smsm3_genghuan");
		// The horse chosen before heads the list and is marked as such.
		expect(texts(list().cellAtIndex(0))).toEqual(expect.arrayContaining(["Swift Wind", STRID.YCS]));
		await go(row("Snow Lion"), "btn_smsm2_chuzhan");
		expect([runners(), says(screen(), "lb_smsm3gn2_shuoming"), sent()]).toEqual([rivals, STRID.DQWXZ, ["5103"]]);

		refuseNext(5104, 14);
		// START is pressed directly here, since start() would wait for the signal of a race that
		// begins.
		await press(screen(), "btn_smsm3gn2_xiazhu2", START);
		expect([told(), says(screen(), "lb_smsm3gn2_shuoming")]).toEqual([STRID.BSCSBZ, STRID.DQWXZ]);
		expect(requestsOf(5104)).toMatchObject([{ horseid: SNOW_LION }]);
	});

	test("a player who leaves the race gets its results at once, and stays where he went", async () => {
		await toTheStart("Snow Lion");
		await start();
		expect(results()).toBeNull();
		SceneManager.showLayer(LAYER_ID.ZHENRONG);
		// Nothing is awaited between the change of screen and this line, so the results must open
		// within showLayer itself.
		expect(shows(results(), "img_smsmjg_wo1")).toBe(true);
		await settled();
		touches.tap(360, 640);
		expect([results(), SceneManager.getCurLayerId()]).toEqual([null, LAYER_ID.ZHENRONG]);
	});

	test("after a race whose reply is lost nothing is bet, and the horse that it used up cannot start", async () => {
		await toTheStart("Snow Lion");
		// The server still runs the race and takes the horse; only its answer fails to arrive. The
		// client has to learn of the loss by catching up.
		loseNextReply(5104);
		await press(screen(), "btn_smsm3gn2_xiazhu2", START);
		await caughtUp();
		expect([says(screen(), "lb_smsm3gn2_shuoming"), isGrey(screen(), START)]).toEqual([STRID.DQWXZ, true]);
	});

	test("namesakes have lanes of their own, a missing rival leaves his empty, and times follow the places", () => {
		const twin = { serverName: "One", playerName: "Ma Dai", headIcon: "", headQuality: 0 };
		// Three entries for four lanes: the lanes are still 1 to 4, once each, but the name in
		// lane 4 is empty. As all are called the same, a lookup by name would mix them up.
		const { playerList } = HorseRaceManager.getHorseRaceResultInfo({ racerank: 3, racetime: "40" }, [twin, twin, twin]);
		expect(playerList.map(({ lane }) => lane).sort()).toEqual(PLACES);
		expect(playerList.find(({ lane }) => lane === 4)?.playerName).toBe("");
		expect(playerList[2]).toMatchObject({ lane: 1, raceTime: "40.00", isMyself: true });
		// The player is third with 40 seconds. The winner gets 28 to 32, the second 32 to 36 and
		// the last 44 to 48, so no time can contradict its place.
		[28, 32, 40, 44].forEach((least, i) => {
			expect(Number(playerList[i]?.raceTime)).toBeGreaterThanOrEqual(least);
			expect(Number(playerList[i]?.raceTime)).toBeLessThanOrEqual(least + 4);
		});
	});

	test("points follow from place, horse and title; a bet that misses is gone, one beyond the purse is refused", async () => {
		await has(`4,${FIRE_HOOF},2;34,0,1500;`, { ingot: 80 });
		// A refusal comes back from ask as a bare number, an answer as an object. The bet on place
		// 1 costs more than the 80 ingots.
		expect(ask(5104, { horseid: FIRE_HOOF, choosestr: "1," })).toBe(5);
		// The horse comes first, so the bet on place 2 misses. Its 75 ingots are gone all the
		// same, which leaves the 5 checked below.
		expect(ask(5104, { horseid: FIRE_HOOF, choosestr: "2," })).toMatchObject({
			racerank: 1,
			isdouble: 1,
			horsepoint: 1728,
		});
		expect(ask(5104, { horseid: SWIFT_WIND })).toBe(0);
		await has("");
		expect([player.ingot, owned(FIRE_HOOF)]).toEqual([5, 1]);
	});

	test("who pays nothing has a horse for every race of the four days", async () => {
		await has("", { ingot: 0, vipLevel: 0 });
		// This first request brings the free horses; without it the stall would be empty.
		ask(5101);
		let races = 0;
		for (let day = 0; day < 5; day++) {
			// Looked up again for every race, because each race uses up a horse. The whip's id
			// lies inside the range of the horses and has to be left out.
			const stall = () =>
				account().role.roleitem.find(({ itemId }) => itemId >= 70277 && itemId <= 70286 && itemId !== WHIP);
			// Each turn runs a race and then looks for a new horse, whether or not one is found.
			// The day ends with the first refusal, also when the stall is empty and the id is
			// undefined.
			for (; typeof ask(5104, { horseid: stall()?.itemId }) === "object"; races++) ask(5106, { horsetype: 1 });
			await daysLater(1);
		}
		// The fifth day is tried as well and must add nothing: four days of eight races make 32.
		expect(races).toBe(4 * 8);
	});
});

describe("the hub", () => {
	test("the free horses show though the reply that brought them was lost", async () => {
		loseNextReply(5101);
		await enter();
		frames(2.5);
		await answered();
		expect(horses()).toBe("4");
	});

	test("entered without a line it says so, and a tap asks again", async () => {
		const points = (): string => says(screen(), "lb_sm1gn1_jifen2");
		await offline(async () => {
			await enter();
			await press(screen(), RACE);
			expect([told(), points()]).toEqual([STRID.WLCW, "–"]);
		});
		// This tap only fetches the record that was missing; it takes the next one to open the
		// list of horses.
		await press(screen(), RACE);
		expect([points(), horses()]).toEqual(["0", "4"]);
		await go(screen(), RACE);
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.HORSERACECHOOSEHORSELAYER);
	});

	test("without a record its places are closed", async () => {
		// With a whip in hand the button for finding horses would carry a red dot, so its absence
		// below means something.
		await has(`4,${WHIP},1;`);
		refuseNext(5101, 0);
		await enter();
		await press(screen(), FIND);
		expect([told(), host.popUps, dotted(screen())]).toEqual([STRID.HDWKQT, [], []]);
	});

	test("a whip finds one horse, ingots ten with a red one, and a new VIP level allows more", async () => {
		// 399 is one ingot short of two finds at 200: the first leaves 199 and turns the button
		// grey.
		await has(`4,${WHIP},1;`, { ingot: 399, vipLevel: 0 });
		await enter();
		expect(dotted(screen())).toEqual([FIND]);
		await press(screen(), FIND);
		await press(host, "btn_smxm1_goumai1");
		expect([horses(), dotted(screen()), isGrey(host, "btn_smxm1_goumai1")]).toEqual(["5", [], true]);

		await press(host, "btn_smxm1_goumai2");
		expect(texts(host.topHorseRaceGetHorsesLayer)).toContain("Fire Hoof");
		expect([horses(), player.ingot, isGrey(host, "btn_smxm1_goumai2")]).toEqual(["15", 199, true]);
		expect(texts(host.topHorseRaceFindHorseLayer)).toEqual(expect.arrayContaining(["Find (4/5)", "250", "200"]));
		await has("", { vipLevel: 1 });
		// Asks the server past the client, which therefore still shows its old offer.
		expect(ask(5101)).toMatchObject({ horseleftnum: 6 });
		// The offer stays whole, price and count, until the server has told the new one.
		expect(texts(host.topHorseRaceFindHorseLayer)).toEqual(expect.arrayContaining(["Find (4/5)", "200"]));
		VipChongZhiManager.updateAfterRecharge();
		await settled();
		expect(texts(host.topHorseRaceFindHorseLayer)).toEqual(expect.arrayContaining(["Find (6/7)", "200"]));
	});

	test("training raises a value of its colour, which pulses; without hay the button is grey", async () => {
		// One training at 20,000 coins leaves 19,999, one short of the same price again.
		await has(`4,${HAY},12;`, { coin: 39_999 });
		await enter();
		await go(screen(), STABLE);
		expect([1, 2, 3].map((kind) => isGrey(screen(), `btn_smmj2_xunyang${kind}`))).toEqual([false, false, true]);
		tap(screen(), "btn_smmj2_xunyang2");
		await until("the training", () => told() === STRID.XLCG);
		// A moment into the pulse: the label is larger than its normal size only while that lasts.
		frames(0.1);
		const pulsing = [1, 2, 3, 4]
			.map((value) => find(screen(), `lb_smmj2_shuxing${value}_2`, Text))
			.filter(({ scale }) => scale > 1);
		// Name and text are joined, so "+3" is what the label says and the rest is its name.
		expect(pulsing.map(({ name, text }) => name + text)).toEqual(["lb_smmj2_shuxing3_2+3"]);
		expect([says(row("Snow Lion"), "lb_shuxing3"), says(row("Swift Wind"), "lb_shuxing3")]).toEqual([
			"118.45",
			"95.00",
		]);
		expect([player.coin, isGrey(screen(), "btn_smmj2_xunyang1")]).toEqual([19_999, true]);
	});

	test("ingots recharged elsewhere reach a tier, which pays once", async () => {
		await enter();
		await go(screen(), GIFTS);
		await visit(LAYER_ID.MALL);
		await recharge(30);
		SceneManager.showLastLayer();
		await settled();
		await press(row("Recharge 300 ingots during the event"), "btn_claim");
		expect(owned(WHIP)).toBe(5);
		// The claimed tier moves to the end, while the others keep their rising order.
		expect(
			HorseRaceManager.getHorseRaceTotalPayList()
				.map(({ money }) => money)
				.join(),
		).toBe("60,1000,3000,6480,12000,300");
		// The same tier again is refused with 54, one that was not reached with 0.
		expect([300, 1000].map((totalpay) => ask(5105, { totalpay }))).toEqual([54, 0]);
	});
});

describe("ranks", () => {
	test("on the day of rewards they open by themselves, load page by page and pay once", async () => {
		await has("34,0,40000;");
		expect(ask(5108)).toBe(116);
		await daysLater(4);
		await toIdleScreen();
		await enter();
		// No button was pressed: the list must have opened with the hub.
		const ranks = host.topHorseRaceRankListLayer as Node;
		const places = ranks.byName("list") as RowList<unknown>;
		expect([places.entries.length, dotted(screen())]).toEqual([20, [RANKS]]);
		// Row 19 is the last of the first 20, and showing it makes the list ask for places 21 to
		// 40.
		places.centerRow(19);
		frames(0.1);
		await settled();
		expect(requestsOf(5107)).toMatchObject([{ startRank: 21, endRank: 40 }]);
		expect(texts(places.cellAtIndex(19))).toEqual(expect.arrayContaining(["60", "30", "200"]));

		await press(ranks, "btn_smphb1_lingqu");
		expect([gained(), owned(70030)]).toEqual([expect.stringContaining("Red Armoury Chest"), 1]);
		expect([isGrey(ranks, "btn_smphb1_lingqu"), dotted(screen()), ask(5108)]).toEqual([true, [], 54]);
		await press(ranks, "btn_smphb1_guanbi");
		for (const button of [RACE, FIND, STABLE, GIFTS]) {
			await press(screen(), button);
			expect([told(), host.popUps, SceneManager.getCurLayerId()]).toEqual([
				STRID.HDYJST,
				[],
				LAYER_ID.HORSERACEMAINLAYER,
			]);
		}
		await daysLater(1);
		expect(JSON.stringify(account().rewards)).not.toContain(STRID.SM_BIAOTI);
	});

	test("they do not open over another screen", async () => {
		await daysLater(4);
		// Not awaited, so the player is already elsewhere when the hub could open its list.
		SceneManager.showLayer(LAYER_ID.HORSERACEMAINLAYER);
		await visit(LAYER_ID.ZHENRONG);
		expect(host.popUps).toEqual([]);
	});

	test("what was not claimed goes to the reward centre, once, and the next run begins anew", async () => {
		await has("34,0,4999;");
		await recharge(6);
		// Two steps, since a second change of day must not deliver the same rewards again.
		// Together they make 14 days, which lands in a later run.
		await daysLater(5);
		await daysLater(9);
		const late = account().rewards.filter((reward) => /horse race/i.test(JSON.stringify(reward)));
		// The array must match in length too: one reward for the rank and one for the tier of 60
		// ingots, nothing twice.
		expect(late).toMatchObject([
			{ adddes: expect.stringContaining('4,70018,200;"') },
			{ info: `4,${WHIP},2;4,${HAY},10;` },
		]);
		expect(ask(5101)).toMatchObject({ horsepoint: 0, totalpay: 0, isfreehorse: 0 });
	});
});
