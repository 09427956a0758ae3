/*
 * Plays a cross-server hegemony season through the client's screens against the server code of the
 * project, from sign-up on Monday through the heats from Wednesday to the finals on Saturday and
 * the rewards on Sunday. The player's side runs through press and the texts on screen, while ask
 * puts a request to the server for the same account and has the answer at once. After such a
 * request, or a move of the clock, a test turns a page or enters again so that the screen is drawn
 * from the new state. The tests share the clock, counted in days from monday, and the account, so
 * sign-up has to come before the clock moves on. The closing group calls the rule functions
 * directly.
 */
import { beforeEach, describe, expect, test, vi } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { response5201, response5213, response5214 } from "#cfg/messages.gen";
import { makeStr, STRID } from "#cfg/texts";
import { Button, find, Node, touches } from "#kit";
import { DataManager } from "#model/data-manager";
import { FunctionOpenManager, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import {
	bonusOfBuffs,
	CrossServerHegemonyManager,
	canPay,
	powerLost,
	rewardOfRank,
} from "#model/hegemony/cross-server-hegemony-manager";
import { HEGEMONY_COIN, HEGEMONY_ORDER } from "#model/hegemony/kinds";
import { heroesOfRival } from "#model/hegemony/rivals";
import { getItemListByStr } from "#model/items";
import { inLocalTime } from "#model/server-day";
import { Gain_Server_List } from "#msg/login";
import { NET } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import type { Offer } from "#ui/widgets/offer-row";
import type { RowList } from "#ui/widgets/row-list";
import { FILLED } from "../server/accounts";
import { clock, DAY, dayOf, HOUR, MINUTE, startOfDay } from "../server/clock";
import { entriesOf, seasonOf } from "../server/features/hegemony-season";
import { weighHeroes } from "../server/fights/fight";
import { goodsOf } from "../server/goods";
import { HOME, SERVERS } from "../server/servers";
import {
	account,
	has,
	host,
	hourTurned,
	list,
	loseNextReply,
	player,
	press,
	refuseNext,
	requestsOf,
	says,
	screen,
	sent,
	settled,
	shownIn,
	shows,
	texts,
	told,
	visit,
	wait,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { caughtUp, frames, until } from "./support/player";

const {
	CROSSSERVERHEGEMONY_MAIN: ENTRY,
	CROSSSERVERHEGEMONY_APPLY: APPLY,
	CROSSSERVERHEGEMONY_MATCH: MATCH,
} = LAYER_ID;
/**
 * Offsets in days from monday, which is day 0, so next week's Monday is 7.
 */
const [WEDNESDAY, SATURDAY, SUNDAY, NEXT_MONDAY] = [2, 5, 6, 7];
const PAGE = { lineup: 1, fight: 2, ranks: 3, shop: 4 };
const [GUAN_YU, ZHANG_FEI, LIAO_HUA, GOLDEN_CUB] = [80011, 80012, 80037, 85003];

let monday = 0;
beforeEach(() => {
	// The client's server list takes its ids and names from the server's own table, so a rival's
	// server is shown under the name that the server code knows.
	DataManager.serverId = HOME;
	Gain_Server_List.serverInfo.arr = SERVERS.map(({ id, name }) => ({
		serverId: id,
		serverName: name,
		ip: "",
		port: 0,
		state: 0,
	}));
	// Takes the day on which the clock stands before each test as the Monday of the season; a
	// clock starting on another weekday would shift every day set with setTo.
	monday = startOfDay(dayOf(clock.now()));
});

/**
 * Looks up the uid on each call, so it follows whichever account is logged in at that moment. An
 * answer is either a response object or a bare number, the code that the tests compare with.
 */
const ask: ReturnType<typeof peer> = (id, fields) => peer(DataManager.uid)(id, fields);
/**
 * setTo(SATURDAY, 20) is monday plus 5 days plus 20 hours. The default of 9 o'clock lies one hour
 * before the round of 64 on Saturday.
 */
const setTo = (day: number, hour = 9): void => clock.set(monday + day * DAY + hour * HOUR);
/**
 * This is the server's own record, not a copy: asFinalist writes points into it. Without a sign-up
 * there is no entry, and the test fails here instead of at some later undefined.
 */
const entry = () => entriesOf(seasonOf(account()))[DataManager.uid] ?? expect.unreachable();
const isOn = (name: string, root = screen()): boolean => find(root, name, Button).enabled;
/**
 * The first text on a plate is the hero's name and the last one his morale, which is why the tests
 * read index 0 or at(-1).
 */
const plate = (site: number): string[] => texts(find(find(screen(), `hero${site}`, Node), "panel_plate", Node));
const turnTo = (page: keyof typeof PAGE) => press(screen(), `btn_tzkfz1lb_gongneng${PAGE[page]}`);
const listOf = <Entry>(root: Node | null) => shownIn(root).find(({ name }) => name === "list") as RowList<Entry>;
const popUp = (): Node => host.popUps.at(-1) as Node;

/**
 * Presses no page button for the lineup, as that page is the first one shown. The plain call
 * therefore also suits days on which the entry leads to the sign-up screen instead of the match
 * screen.
 */
async function enter(page: keyof typeof PAGE = "lineup"): Promise<void> {
	await has("");
	await visit(ENTRY);
	if (page !== "lineup") await turnTo(page);
}

/** Of level 70 with Guan Yu on site 2, signed up, on the first day of the heats. */
async function inHeats(page?: keyof typeof PAGE, goods = ""): Promise<void> {
	// Goods are written as kind, id and count, each closed by a semicolon: kind 1 is a hero, 2 a
	// piece of equipment, 4 an item. The extra goods are appended, so they come last in the
	// account's lists.
	await has(`1,${GUAN_YU},1;${goods}`, { level: 70 });
	ask("2025", { tankSeqId: account().role.roletank.find(({ tankID }) => tankID === GUAN_YU)?.id ?? "", site: 2 });
	// Has to come while the clock is still on Monday; from Wednesday on the server answers a
	// sign-up with 0, and the player would stay out of the season.
	ask("5202");
	setTo(WEDNESDAY);
	await enter(page);
}

/**
 * Each round draws a rival with 5205 and then fights him with 5207, without the screen taking
 * part. Ten rounds use up a day's challenges, and who wins is not fixed.
 */
function fightUnseen(times: number): void {
	for (let fought = 0; fought < times; fought++) {
		ask("5205");
		ask("5207");
	}
}

describe("the way in", () => {
	test("is locked below level 70, on the trials tab and on the server", async () => {
		await has("", { level: 69 });
		FunctionOpenManager.goTo(LEVELLIMIT_TYPE.KUAFUZHENGBA, ENTRY);
		expect(told()).toBe("Opens at level 70");
		// Showing the layer directly goes past the level check in goTo, so here the refusal comes
		// as another message, and the player stays on the entry layer.
		SceneManager.showLayer(ENTRY);
		await settled();
		expect([told(), SceneManager.getCurLayerId()]).toEqual([STRID.DJIBZT, ENTRY]);
	});

	test.each(["answered", "lost"])(
		"signing up greys the button and shows the power, with the reply %s",
		async (reply) => {
			await has("", { level: 70 });
			await visit(ENTRY);
			expect(says(screen(), "lb_kfzbm_shuoming")).toMatch(/^3\d\d players have signed up. The season will take place/);
			// The sign-up still takes effect on the server, only its reply is lost. After caughtUp
			// the screen has to show the same as in the answered case.
			if (reply === "lost") loseNextReply(5202);
			await press(screen(), "btn_kfzbm_baoming");
			await caughtUp();
			expect([says(screen(), "lb_kfzbm_zhanli"), isOn("btn_kfzbm_baoming")]).toEqual([
				`Power at sign-up: ${player.fight}`,
				false,
			]);
		},
	);

	test("who comes later is told so, and back leads past the entry", async () => {
		await has("", { level: 70 });
		// Gives the back button a layer to return to. Back must land there and not on the entry
		// layer, which would send the player forward again.
		await visit(LAYER_ID.CHALLENGELIST);
		setTo(WEDNESDAY, 0);
		await enter();
		expect([says(screen(), "lb_kfzbm_shuoming"), shows(screen(), "btn_kfzbm_baoming")]).toEqual([STRID.BQKFWBM, false]);
		// A player without an entry gets the bare code 0 for a late sign-up as well as for drawing
		// a rival.
		expect([ask("5202"), ask("5205")]).toEqual([0, 0]);
		await press(screen(), "btn_back");
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.CHALLENGELIST);
	});

	test("leads nowhere once the player has left", async () => {
		await has("", { level: 70 });
		// Not awaited on purpose of the case: the player goes to the mall while the entry may
		// still be waiting for its answer, and a late answer must not pull him back.
		SceneManager.showLayer(ENTRY);
		await visit(LAYER_ID.MALL);
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.MALL);
	});

	test("the filled account finds the heats on a Monday, and is ranked", () => {
		expect(peer(FILLED)("5201")).toMatchObject({ state: 2, issignup: 1, prepreceive: 0 });
	});
});

describe("the lineup page", () => {
	test("three banquets are confirmed, paid and show their buffs; the next day brings new ones", async () => {
		await inHeats();
		expect(texts(find(screen(), "panel_buffs", Node))).toEqual(["Buffs", STRID.WWW2]);
		await press(screen(), "btn_kfzzr1_1_jiuyan");
		// Cancelling has to leave no request behind, so nothing is paid before the confirmation.
		await press(popUp(), "btn_tzkfzzrgw_quxiao");
		expect(sent()).toEqual([]);

		const { ingot } = player;
		// Fixes the draw so that the three banquets give the same buff. Only then do they add up
		// to one line: 3 times 2% is 6%, for 3 times 50, or 150 ingots.
		vi.spyOn(Math, "random").mockReturnValue(0);
		for (const left of [3, 2, 1]) {
			await press(screen(), "btn_kfzzr1_1_jiuyan");
			expect(texts(popUp())).toEqual(expect.arrayContaining([makeStr(STRID.TSSYJY, left), "50"]));
			await press(popUp(), "btn_tzkfzzrgw_queding");
			expect(says(popUp(), "lb_kfzzrjc_jiacheng")).toBe("Strong wine: Attack +2%");
			// Closes the pop-up with the drawn buff; otherwise the next press would meet it, and
			// the list of pop-ups would not be empty at the end.
			touches.tap(20, 20);
		}
		expect([player.ingot, texts(find(screen(), "panel_buffs", Node))]).toEqual([
			ingot - 150,
			["Buffs", "Attack:", "+6%"],
		]);
		expect(Number((ask("5201") as response5201).nowfight)).toBeGreaterThan(player.fight);
		await press(screen(), "btn_kfzzr1_1_jiuyan");
		// The fourth banquet is stopped twice: the client shows a message and opens no pop-up, and
		// the server, asked directly, answers 117.
		expect([told(), host.popUps, ask("5203")]).toEqual([STRID.JYCSBZ, [], 117]);

		setTo(WEDNESDAY + 1);
		// One ingot short of the price of 50. The new day has given the banquets back, so the
		// refusal can come only from the price.
		await has("", { ingot: 49 });
		// Leaving the lineup and coming back draws it again, now with the new day and the changed
		// ingots.
		await turnTo("shop");
		await turnTo("lineup");
		await press(screen(), "btn_kfzzr1_1_jiuyan");
		expect([told(), ask("5203")]).toEqual([makeStr(STRID.YBBZXNYB, 50), 5]);
	});

	test("inspiring brings back morale and power, and costs nothing at full morale", async () => {
		await inHeats();
		fightUnseen(6);
		await has("", { ingot: 200 });
		await turnTo("shop");
		await turnTo("lineup");
		// The outcome of the six fights is open, so the morale is checked as a range from 80% to
		// 99% and the lost power as anything from 1% up.
		expect(plate(2).at(-1)).toMatch(/^[89]\d%$/);
		expect(says(screen(), "lb_tzkfz1lbgn1_neirong3")).toMatch(/lost: [1-9]/);
		// The first pass pays 100 of the 200 ingots and restores the morale. The second finds it
		// at 100%, gives the other message and leaves the ingots at 100.
		for (const tip of [STRID.WJSQGWCG, STRID.WJSQQM]) {
			await press(screen(), "btn_kfzzr1_1_guwu");
			await press(popUp(), "btn_tzkfzzrgw_queding");
			expect([told(), plate(2).at(-1), player.ingot]).toEqual([tip, "100%", 100]);
		}
		expect(says(screen(), "lb_tzkfz1lbgn1_neirong3")).toBe("Power lost: 0%");
	});

	// Taps the site, gives the pop-up time to lay out its rows and presses the button in the row
	// of the wanted kind. Rows can also hold things without a tankID, hence the check before the
	// comparison.
	async function replace(site: number, kind: number): Promise<void> {
		await press(screen(), `hero${site}`);
		frames(1);
		const rows = listOf<Offer>(popUp());
		const at = rows.entries.findIndex(({ thing }) => "tankID" in thing && thing.tankID === kind);
		await press(rows.cellAtIndex(at) as Node, "btn_zlbsz_shangzhen");
	}

	test("the lead stays; another hero makes room and hands his equipment on; nobody stands twice", async () => {
		const [sword] = DataManager.getBaseEquipInfoById.all();
		// Two of Zhang Fei are granted: one takes site 2, and the other is still on offer when the
		// test tries to place the same kind a second time.
		await inHeats("lineup", `1,${ZHANG_FEI},2;2,${sword?.EquipID},1;`);
		const { role } = account();
		const piece = role.roleequip.at(-1) ?? expect.unreachable();
		// Puts the sword on the hero of site 2 straight in the account; weighHeroes then brings
		// the power in line with the changed equipment.
		piece.tankSeqId = role.rolematrix.Site2;
		weighHeroes(account());
		await press(screen(), "hero1");
		expect([told(), host.popUps]).toEqual([STRID.ZJBNXZ, []]);

		await replace(2, ZHANG_FEI);
		// Site2 already holds the newcomer's id here, so the comparison shows that the sword
		// changed hands. The next line checks that the client's list agrees with the server's
		// record.
		expect([plate(2)[0], piece.tankSeqId]).toEqual(["Zhang Fei", role.rolematrix.Site2]);
		expect(player.equipList.find(({ id }) => id === piece.id)?.tankSeqId).toBe(role.rolematrix.Site2);

		// Guan Yu lost his place to Zhang Fei and now comes back on site 3, so that the last step
		// has someone to replace.
		ask("2025", { tankSeqId: role.roletank.find(({ tankID }) => tankID === GUAN_YU)?.id ?? "", site: 3 });
		await has("");
		await press(screen(), "btn_kfzzr1_1_tiaozheng");
		// Both rectangles are read before the touch begins, and the drag runs from centre to
		// centre. The head with index 1 is Zhang Fei on site 2; dropping him on place 5 leaves
		// site 2 empty.
		const [from, to] = [find(popUp(), "head1", Node).worldRect, find(popUp(), "img_tckbz_icon5", Node).worldRect];
		touches.began(0, from.x + from.width / 2, from.y + from.height / 2);
		touches.moved(0, to.x + to.width / 2, to.y + to.height / 2);
		touches.ended(0, to.x + to.width / 2, to.y + to.height / 2);
		await settled();
		await press(popUp(), "btn_tckbz_guanbi");
		expect([plate(5)[0], shows(screen(), "hero2")]).toEqual(["Zhang Fei", false]);

		// The second Zhang Fei is refused because the first stands on site 5. The site tapped
		// makes no difference, and Guan Yu keeps site 3.
		await replace(3, ZHANG_FEI);
		expect([told(), plate(3)[0]]).toEqual([STRID.KFZBTM, "Guan Yu"]);
	});

	test("a dragon cub stands behind lesser heroes, and may take a place", async () => {
		await inHeats("lineup", `1,${GOLDEN_CUB},1;`);
		// Guan Yu is missing from the list as he stands on site 2. Liao Hua, whom this test does
		// not grant, is listed before the cub.
		expect(CrossServerHegemonyManager.getUnsiteHeroList().map(({ tankID }) => tankID)).toEqual([LIAO_HUA, GOLDEN_CUB]);
		await replace(2, GOLDEN_CUB);
		expect(plate(2)[0]).toBe("Golden Dragon Cub");
	});
});

describe("the heats", () => {
	const rivalPlates = (): string[] =>
		shownIn(screen())
			.filter(({ name }) => name === "panel_plate")
			.map((one) => texts(one)[0] ?? "");

	test("start, scout, draw another, fight, and come back with one challenge less", async () => {
		await inHeats("fight");
		const { ingot } = player;
		expect(says(screen(), "lb_kfzdz1_shuoming")).toBe(makeStr(STRID.DJKSBS, 10));
		await press(screen(), "btn_kfzdz1_kaisai");
		const first = says(screen(), "lb_tzkfz1lbgn2_neirong1");
		// The start is free, and the rival's six plates and power are still covered.
		expect([player.ingot, rivalPlates(), says(screen(), "lb_tzkfz1lbgn2_neirong6")]).toEqual([
			ingot,
			Array(6).fill("???"),
			"???",
		]);
		expect(first).toMatch(/^\[(Red Cliffs|Hulao Gate|Long Slope)\] \w/);
		// The lineup is kept back by the server itself, not merely covered on screen, so the
		// client has nothing to reveal before scouting is paid.
		expect(ask("5204")).not.toHaveProperty("battlesite");

		await press(screen(), "btn_kfzdz2_zhencha");
		// The text reads "[server] name", so the part after "] " is the rival's name, which now
		// has to turn up on one of his plates.
		expect(rivalPlates()).toContain(`${first.split("] ")[1]}+5`);
		expect([player.ingot, isOn("btn_kfzdz2_zhencha"), texts(screen()).join()]).toEqual([
			ingot - 20,
			false,
			expect.not.stringContaining("???"),
		]);

		// A second tap before the answer pays nothing.
		await press(screen(), "btn_kfzdz2_shuaxin", "btn_kfzdz2_shuaxin");
		expect(says(screen(), "lb_tzkfz1lbgn2_neirong1")).not.toBe(first);
		// Scouting cost 20 and the new rival another 20. Had the second tap counted, 60 would be
		// gone. The new rival is covered again, and the ten challenges are untouched, as only a
		// fight uses one.
		expect([player.ingot, rivalPlates()[0], texts(find(screen(), "btn_kfzdz2_tiaozhan", Node))]).toEqual([
			ingot - 40,
			"???",
			["Challenge (10/10)"],
		]);

		await press(screen(), "btn_kfzdz2_tiaozhan");
		// The fight is played in small steps until its result appears, since its length is not
		// known beforehand.
		await until("the fight's result", () => {
			frames(0.5);
			return host.battleResult !== null;
		});
		frames(4);
		// The fight may go either way, so the outcome is noted before the result is closed and
		// decides the figures expected below: a win brings 10 coins and 20 points and costs the
		// lead 1% morale, a defeat 5, 10 and 2%.
		const won = DataManager.battleInfo.result === 1;
		expect(texts(host.battleResult)).toContain("Hegemony Coin");
		touches.tap(360, 20);
		frames(0.5);
		await settled();
		expect([SceneManager.getCurLayerId(), says(screen(), "lb_kfzdz1_shuoming")]).toEqual([
			MATCH,
			makeStr(STRID.DJKSBS, 9),
		]);
		await turnTo("lineup");
		expect([player.getItemNumByItemId(HEGEMONY_COIN), entry().points, plate(1).at(-1)]).toEqual(
			won ? [10, 20, "99%"] : [5, 10, "98%"],
		);
	});

	test("after the tenth fight the day is over", async () => {
		await inHeats();
		fightUnseen(10);
		await turnTo("fight");
		expect([says(screen(), "lb_kfzdz1_shuoming"), isOn("btn_kfzdz1_kaisai"), ask("5207")]).toEqual([
			STRID.JRTZCSYYW,
			false,
			82,
		]);
	});

	test("a lost start does not make the next tap a paid one, and who lacks the ingots sends nothing", async () => {
		await inHeats("fight");
		// One ingot less than scouting or a new rival costs.
		await has("", { ingot: 19 });
		loseNextReply(5205);
		await press(screen(), "btn_kfzdz1_kaisai");
		await caughtUp();
		expect(shows(screen(), "btn_kfzdz1_kaisai")).toBe(false);
		await press(screen(), "btn_kfzdz2_zhencha", "btn_kfzdz2_shuaxin");
		// Start and redraw both go out as 5205, scouting as 5206. A count of one means that just
		// the first start was sent, and neither of the two taps after it.
		expect([told(), requestsOf(5205).length, requestsOf(5206)]).toEqual([STRID.YBAOBT, 1, []]);
	});

	test.each([
		["btn_kfzdz2_zhencha", STRID.BKZCDS],
		["btn_kfzdz2_shuaxin", STRID.FYSJD],
	])("%s is refused in words of its own when the heats have ended meanwhile", async (button, tip) => {
		await inHeats("fight");
		await press(screen(), "btn_kfzdz1_kaisai");
		// The screen still shows the rival drawn during the heats, so the button can be pressed
		// and the refusal has to come with the answer. The button stays enabled afterwards.
		setTo(SATURDAY, 0);
		await press(screen(), button);
		expect([told(), isOn(button)]).toEqual([tip, true]);
	});

	test("a fight without a report is not replayed", async () => {
		await inHeats("fight");
		await press(screen(), "btn_kfzdz1_kaisai");
		// The server carries out the fight here, and then the client's own request is refused with
		// 1. The client must play nothing, yet show nine challenges left and the coins earned.
		ask("5207");
		refuseNext(5207, 1);
		await press(screen(), "btn_kfzdz2_tiaozhan");
		expect([SceneManager.isFight, says(screen(), "lb_kfzdz1_shuoming")]).toEqual([false, makeStr(STRID.DJKSBS, 9)]);
		expect(player.getItemNumByItemId(HEGEMONY_COIN)).toBeGreaterThan(0);
	});

	test("reports tell the attacks so far, and the ranking scrolls past its first page", async () => {
		await inHeats();
		fightUnseen(1);
		setTo(WEDNESDAY + 1, 0);
		await press(screen(), "btn_kfzzr2_zhanbao1");
		const { wincount = 0, defenseorder } = ask("5213") as response5213;
		const rows = listOf(popUp()).cells.map((cell) => texts(cell));
		// Six attacks have come in by midnight, and each is either won or lost, so the losses are
		// 6 minus the wins.
		expect([defenseorder.length, says(popUp(), "lb_kfzzrzb1_zonghui2")]).toEqual([6, `Lost: ${6 - wincount}`]);
		expect(rows.filter((row) => row.includes("Victory"))).toHaveLength(wincount);
		expect(rows.join()).not.toContain(player.rolename);
		await press(popUp(), "btn_kfzzrzb1_guanbi");

		await turnTo("ranks");
		await press(screen(), "btn_kfzphcj1_paihang");
		const ranks = listOf<{ rank: number; score: number }>(popUp());
		// Scrolling to the twentieth row makes the list fetch more. Afterwards the ranks have to
		// run from 1 to 40 with no gap and no double where the pages meet.
		ranks.centerRow(19);
		frames(0.1);
		await settled();
		expect(ranks.entries.map(({ rank }) => rank)).toEqual(Array.from({ length: 40 }, (_, at) => at + 1));
		// A defeat brings 10 points, a win 20.
		expect(ranks.entries.filter(({ score }) => score % 10 !== 0)).toEqual([]);
		expect(says(popUp(), "lb_kfzzrzb1_zonghui5")).toBe(`Heats points: ${entry().points}`);
	});
});

describe("the end of a season", () => {
	/** With as few points as thirty fights can bring. */
	async function asFinalist(fight: number): Promise<void> {
		await inHeats();
		// Ten fights on each of the three days from Wednesday to Friday, at 10 points for a
		// defeat, make 300.
		entry().points = 300;
		// The power decides the rounds of the finals: with 1e9 the player wins them, with 1 he
		// loses the first. It is set before the clock reaches Saturday.
		account().role.roleinfo.fight = fight;
		setTo(SATURDAY);
		await turnTo("fight");
	}

	test("the finals: next rival and hour, a quiet wait, the title, each reward once, and a new season", async () => {
		await asFinalist(1e9);
		// The expected hour goes through the same conversion as the screen's text, so the test
		// holds in any time zone.
		expect(says(screen(), "lb_kfzdz2_shuoming2")).toBe(
			`The round of 64 begins on ${inLocalTime("{Saturday 10:00}", clock.now())}.`,
		);
		expect([shows(screen(), "btn_kfzdz2_tiaozhan"), texts(screen()).includes("???")]).toEqual([false, false]);
		await turnTo("ranks");
		// The heats reward cannot be claimed on Saturday yet; the button is grey and the server
		// answers 116.
		expect([isOn("btn_kfzphcj1_lingqu"), ask("5211", { rewardtype: 1 })]).toEqual([false, 116]);

		setTo(SATURDAY, 20);
		await turnTo("fight");
		expect(shows(screen(), "lb_kfzdz3_tishi")).toBe(true);
		// Six minutes carry the clock past the end of the match, which is over five minutes after
		// the hour.
		clock.advance(6 * MINUTE);
		const manner = vi.spyOn(NET, "inManner");
		frames(60);
		await settled();
		// The page asks by itself while it waits, so none of these requests may be made in a
		// manner that is not quiet.
		expect(manner.mock.calls.map(([how]) => how.isQuiet)).not.toContain(false);
		expect([shows(screen(), "lb_kfzdz3_tishi"), says(screen(), "alb_kfzdz3_mingci1")]).toEqual([false, STRID.BAWANG]);
		const polls = requestsOf(5214).length;
		frames(61);
		// Once the title is settled, the page has to stop asking, so the count of 5214 stays as it
		// was.
		expect(requestsOf(5214)).toHaveLength(polls);
		await press(screen(), "btn_kfzdz3_zhanbao");
		// Six wins lead from 64 players to one: 32, 16, 8, 4, 2, 1.
		expect(texts(popUp())).toEqual(
			expect.arrayContaining([
				"Won: 6",
				makeStr(STRID.DQTXN, STRID.BAWANG),
				expect.stringMatching(/^Final /),
				expect.stringMatching(/^Round of 64 /),
			]),
		);
		await press(popUp(), "btn_kfzzrzb1_guanbi");

		setTo(SUNDAY);
		await turnTo("ranks");
		await press(screen(), "btn_kfzphcj2_chanka");
		expect(texts(popUp())).toEqual(expect.arrayContaining([STRID.BAWANG, "600", "800"]));
		await press(popUp(), "btn_kfzckjl1_guanbi");
		await press(screen(), "btn_kfzphcj2_lingqu");
		// The two rewards are claimed separately: taking the one for the finals leaves the heats
		// button enabled, and a second claim of the same reward gets 0.
		expect([isOn("btn_kfzphcj1_lingqu"), isOn("btn_kfzphcj2_lingqu"), ask("5211", { rewardtype: 2 })]).toEqual([
			true,
			false,
			0,
		]);
		expect([player.getItemNumByItemId(HEGEMONY_COIN), player.getItemNumByItemId(HEGEMONY_ORDER)]).toEqual([600, 40]);

		// Lowers the morale of each hero on the server, so that the new season has something to
		// restore.
		for (const hero of account().role.roletank) hero.tankdamping = 80;
		setTo(NEXT_MONDAY);
		await enter();
		expect([SceneManager.getCurLayerId(), isOn("btn_kfzbm_baoming")]).toEqual([APPLY, true]);
		expect(player.tankList.map(({ tankdamping }) => tankdamping)).not.toContain(80);
		const left = account().rewards.filter(({ title }) => title?.startsWith("Hegemony"));
		// The heats reward was never claimed and is therefore handed over when the season turns,
		// as the single entry. The finals reward, already taken, does not come again. The 300
		// points give rank 64, the last one that reaches the finals.
		expect(left.map(({ info }) => info)).toEqual([rewardOfRank(1, 64)]);
	});

	test("who waits on the page sees his match begin and end", async () => {
		await asFinalist(1e9);
		await wait(0);
		expect(shows(screen(), "panel_rival")).toBe(true);
		// From 9 to 10 o'clock, when the round of 64 begins. The page was left open, so it has to
		// change without a press.
		await wait(HOUR);
		await hourTurned();
		expect([shows(screen(), "lb_kfzdz3_tishi"), shows(screen(), "panel_rival")]).toEqual([true, false]);
		clock.advance(5 * MINUTE);
		frames(61);
		await settled();
		expect(shows(screen(), "lb_kfzdz3_tishi")).toBe(false);
	});

	test("a round that was lost stays lost, however the player grows", async () => {
		await asFinalist(1);
		setTo(SATURDAY, 11);
		// The round of 64 was lost at 10 with a power of 1. Raising the power an hour later must
		// not decide it anew, so the title remains "Top 64".
		account().role.roleinfo.fight = 1e9;
		await turnTo("lineup");
		expect([isOn("btn_kfzzr1_1_jiuyan"), shows(screen(), "btn_kfzzr2_zhanbao2")]).toEqual([false, true]);
		await turnTo("fight");
		expect([says(screen(), "lb_kfzdz3_shuoming2"), says(screen(), "alb_kfzdz3_mingci1")]).toEqual([
			STRID.WZZZZZMC,
			"Top 64",
		]);
	});

	test("who missed the finals reads his heats rank, and has one reward", async () => {
		await inHeats();
		fightUnseen(3);
		setTo(SUNDAY);
		await turnTo("fight");
		const { preprank = 0, finalreceive } = ask("5201") as response5201;
		// Three fights bring at most 60 points, far below the 300 of a finalist. The finals reward
		// is marked 2, not open to claim, and there is no finals title.
		expect([preprank > 64, finalreceive, (ask("5214") as response5214).finaltype]).toEqual([true, 2, 0]);
		expect([says(screen(), "alb_kfzdz3_mingci1"), shows(screen(), "btn_kfzdz3_zhanbao")]).toEqual([
			String(preprank),
			false,
		]);
		await turnTo("ranks");
		await press(screen(), "btn_kfzphcj1_lingqu");
		expect(texts(find(screen(), "btn_kfzphcj1_lingqu", Node))).toEqual([STRID.YILINGJIANG]);
		expect([isOn("btn_kfzphcj2_lingqu"), ask("5211", { rewardtype: 2 }), ask("5211", { rewardtype: 3 })]).toEqual([
			false,
			0,
			0,
		]);
	});
});

test("an exchange shows its gain, both counts fall, the list stays, and what is too dear turns grey", async () => {
	await inHeats("shop", `4,${HEGEMONY_COIN},400;4,${HEGEMONY_ORDER},9;`);
	const last = list().entries.length - 1;
	list().centerRow(last);
	// Lets the row be laid out before its offset is noted; the exchange must not throw the list
	// back to its top.
	frames(1);
	const { y } = list().offset;
	await press(list().cellAtIndex(last) as Node, "btn_exchange");
	// One text belongs to the row itself, the other to the display of the gain.
	expect(texts().filter((words) => words.includes("Lu Bu Fragment"))).toHaveLength(2);
	expect([says(screen(), "lb_tzkfz1lbgn4_neirong2"), says(screen(), "lb_tzkfz1lbgn4_neirong4")]).toEqual(["250", "4"]);
	// The exchange took 150 coins and 5 orders. The 250 coins left would pay for another, but 4
	// orders do not, so a single lacking currency is enough to grey the button.
	expect([list().offset.y, isOn("btn_exchange", list().cellAtIndex(last) as Node)]).toEqual([y, false]);
	// Exchange ids count from 1, rows from 0.
	expect(ask("5212", { exchangeid: last + 1 })).toBe(4);
});

describe("rules", () => {
	// The loss is a whole percentage of the power at sign-up: 250 of 1000 is 25. A gain is
	// negative and cut towards zero, so 59 of 1000 gives -5. A missing value or a sign-up power of
	// 0 counts as no loss, which avoids a division by zero.
	test.each([
		[{ nowfight: "750", joinfight: "1000" }, 25],
		[{ nowfight: "1059", joinfight: "1000" }, -5],
		[{ nowfight: "750", joinfight: "0" }, 0],
		[{ joinfight: "1000" }, 0],
	])("power lost of %j is %i", (contest, lost) => expect(powerLost(contest)).toBe(lost));

	// Ranks without a reward, 0 and NaN, yield no goods and count as 0 coins, while a rank as far
	// down as 9999 still falls into a paid band.
	test.each([
		[1, 0, 0],
		[1, 3, 420],
		[1, 9999, 60],
		[2, 4, 380],
		[2, Number.NaN, 0],
	])("in stage %i rank %d earns %i coins", (type, rank, coins) =>
		expect(goodsOf(rewardOfRank(type, rank))[0]?.count ?? 0).toBe(coins),
	);

	test("titles, buffs, empty sites and currencies that the shop does not know", async () => {
		// The method is handed to map without its manager and also receives the index, so it must
		// depend on neither.
		expect([0, 1, 2, 3, 4].map(CrossServerHegemonyManager.getFinalsTitle)).toEqual([
			STRID.WSB,
			"Hegemon",
			"Runner-up",
			"Top 3",
			"Top 4",
		]);
		// The empty entry and the unknown 99 are skipped, and a buff that occurs twice counts
		// twice.
		expect(bonusOfBuffs("4,,1,99,4")).toEqual({ 6: 4, 8: 2 });
		// Sites are parted by semicolons, and an empty one keeps its place: the hero lands on the
		// second site, and the result is filled up to six.
		expect(heroesOfRival(";80011,1,70,95").map((hero) => hero?.morale)).toEqual([
			undefined,
			95,
			...Array(4).fill(undefined),
		]);
		await has("", { prestige: 500, coin: 10 });
		// Holding exactly the price is enough, one coin less is not. A currency that the shop does
		// not know is refused even for an amount of 1.
		expect(["6,0,10;", "6,0,11;", "12,0,1;"].map((cost) => canPay(getItemListByStr(cost)))).toEqual([
			true,
			false,
			false,
		]);
	});
});
