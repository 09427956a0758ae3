/*
 * Plays the cross-server arena through its screens and checks the outcome against what the server
 * keeps. arm gives an account an army, inArena ranks the player and opens the ladder, and onBoard
 * also puts him into camp 1, on a post if one is given; rivalOn does the same for a second
 * account. ask and peer send requests past the screens, so that the server's own refusals are
 * tested too. A change made directly on the server shows on the page once has or later has brought
 * it there. Salaries, protection and weakening follow the server's clock.
 */
import { beforeEach, describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { Replies } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, CheckBox, find, Node, touches, Widget } from "#kit";
import { candidatesFor } from "#model/cross-arena/formations";
import { CAMPS, GRADES, gradeOf, PROTECTION_CHARM, postsOf } from "#model/cross-arena/posts";
import { DataManager } from "#model/data-manager";
import { getTankSellList } from "#model/heroes/hero-lists";
import { FormationStrengthenManager } from "#model/tactics/formation-strengthen-manager";
import { MSG_get_CSA_formation_info } from "#msg/cross-arena";
import { Gain_Server_List } from "#msg/login";
import type { Terrace } from "#ui/cross-arena/challenge-king-list";
import { CSATips } from "#ui/cross-arena/csa-tips";
import type { RowList } from "#ui/widgets/row-list";
import { type Account, accountOf, FILLED } from "../server/accounts";
import { clock, DAY, HOUR, MINUTE, WEEK } from "../server/clock";
import { crossArena } from "../server/features/cross-arena";
import { join, postHeldBy, seatsOf, takePost } from "../server/features/cross-arena-offices";
import { asPerson } from "../server/people";
import { HOME, SERVERS } from "../server/servers";
import { ask, owned } from "./support/events";
import { isAt } from "./support/guild-life";
import {
	account,
	has,
	host,
	list,
	loseNextReply,
	player,
	press,
	refuseNext,
	requestsOf,
	row,
	says,
	screen,
	sent,
	settled,
	shownIn,
	shows,
	sitThroughFight,
	texts,
	told,
	visit,
	wait,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { caughtUp, dotted, frames } from "./support/player";

/** Of Wei: the first two posts of the lowest grade that can be won, one of the grade above, and the bottom. */
const [CAPTAIN, OTHER_CAPTAIN, PREFECT, BOTTOM] = [420, 430, 240, 660];

beforeEach(() => {
	// Tests share these objects, so home server and server names are set anew each time.
	// Object.assign replaces the list but keeps the object that others may hold.
	DataManager.serverId = HOME;
	Object.assign(Gain_Server_List.serverInfo, {
		arr: SERVERS.map(({ id, name }) => ({ serverId: id, serverName: name })),
	});
});

/** With the filled account's army. */
function arm(one: Account): void {
	// A copy, since fights and formations change the role and the filled account must stay as it
	// is for the next one.
	one.role = structuredClone(accountOf(FILLED).role);
	one.lastId = accountOf(FILLED).lastId;
	// Camp 0 means that none is chosen yet. Vigor starts at 30, and the expectations below count
	// down from there.
	Object.assign(one.role.roleinfo, { rolename: one.uid, officerCamp: 0, aegis: 0, vigor: 30, vipLevel: 0 });
}

async function inArena(rank: number, info = {}): Promise<void> {
	// arm replaces the whole role, so it comes before everything that sets something on the
	// account. has follows with the test's own values, which arm would otherwise overwrite.
	arm(account());
	crossArena.swap(account(), rank);
	await has("", info);
	await visit(LAYER_ID.CROSSSERVERARENA);
}

async function onBoard(rank: number, post?: number): Promise<void> {
	await inArena(rank);
	join(account(), 1);
	// Joining happened on the server alone. The page has to learn of the camp before the visit, or
	// it would take him for somebody without one.
	if (post) takePost(asPerson(account()), 1, post);
	await has("");
	await visit(LAYER_ID.CROSSSERVER_GUANWEI);
}

/**
 * Goes by way of the arena, so that the board is left and opened afresh with the server's present
 * state. With 0 it merely reloads.
 */
async function later(time: number): Promise<void> {
	await wait(time);
	await visit(LAYER_ID.CROSSSERVERARENA);
	await visit(LAYER_ID.CROSSSERVER_GUANWEI);
}

function rivalOn(post: number, rank = 700): Account {
	const rival = accountOf("rival");
	arm(rival);
	crossArena.swap(rival, rank);
	join(rival, 1);
	// Whoever joins already stands at the bottom, so there is nothing to take there.
	if (post !== BOTTOM) takePost(asPerson(rival), 1, post);
	return rival;
}

function post(id: number): Node {
	// The list shows a part of its rows at a time. The row that holds the post is brought into
	// sight and drawn first, and then its node can be found by name.
	const stair = list() as RowList<Terrace>;
	stair.placeRow(
		stair.entries.findIndex(({ posts }) => posts.includes(id)),
		560,
	);
	frames(0.1);
	return shownIn(stair).find(({ name }) => name === `post${id}`) as Node;
}
const open = (id: number): Promise<void> => press(post(id), "btn_kfjjcgwtz32_tiaozhan");
const own = (part: string): string => says(screen(), `lb_kfjjcgwtz34_${part}`);
const rankRow = (rank: number): Node => row(String(rank), "lb_rank");
/**
 * The server's own account of the posts, independent of what the screen shows.
 */
const postList = (): Replies["5406"] => ask(5406) as Replies["5406"];

describe("the ladder", () => {
	test("a win: replay, the rival's rank, camp coins, less vigor; the next morning the rank pays", async () => {
		await inArena(2000);
		const { coin } = player;
		await press(rankRow(1999), "btn_challenge");
		// The gain is already booked while the replay still runs.
		expect(player.coin).toBe(coin + 2400);
		expect(await sitThroughFight()).toEqual(expect.arrayContaining(["2000", "1999", "20", "2400"]));
		const header = ["shuliang3", "shuliang2", "jiangli1", "jiangli2"].map((name) =>
			says(screen(), `lb_kfjjc1_${name}`),
		);
		// The new rank and the first 20 camp coins, then what the rank pays. One fight has cost
		// two of the 30 vigor.
		expect([header, player.vigor]).toEqual([["1999", "20", "150", "40"], 28]);
		clock.advance(DAY);
		expect(account().rewards).toContainEqual(expect.objectContaining({ rewardid: 3308, adddes: "1999" }));
	});

	test("the top ten from rank 20, too little vigor and the server's refusal start no fight", async () => {
		await inArena(20, { vigor: 1 });
		// Refused by the page itself: the tip appears and no request is sent.
		await press(rankRow(10), "btn_challenge");
		expect([told(), sent()]).toEqual([STRID.WMBHSS, []]);
		// Rank 19 is allowed, but one vigor is less than the two a fight costs. The page offers a
		// pill, again without a request.
		await press(rankRow(19), "btn_challenge");
		expect([texts(host).includes("Vigor Pill"), sent()]).toEqual([true, []]);
		// Accepting the pill gives enough vigor for the third attempt to reach the server, whose
		// refusal is then shown.
		await press(host, "btn_ok");
		refuseNext(5405, 73);
		frames(3);
		await press(rankRow(19), "btn_challenge");
		expect(told()).toBe(STRID.JLFFZ);
	});

	test("ten fights against a weaker one list their gains", async () => {
		await inArena(2000);
		await press(rankRow(2001), "btn_series");
		// Five presses on the plus button and then the challenge, which goes out with a count of
		// ten.
		await press(host, ...Array(5).fill("btn_tzjxldyjtz1_jia1"), "btn_tzjxldyjtz1_tiaozhan");
		expect(requestsOf(5408)).toMatchObject([{ index: "-1", count: 10, camp: 1 }]);
		expect(texts(host)).toEqual(expect.arrayContaining(["Camp Coins", "200", "Coins"]));
		// Ten times what a single fight brings and costs: 200 camp coins, and 30 less 20 vigor
		// leaves 10.
		expect([says(screen(), "lb_kfjjc1_shuliang2"), player.vigor]).toEqual(["200", 10]);
	});

	test("the ranks name their servers, and lead to everybody's lineup", async () => {
		await inArena(60);
		await press(screen(), "btn_kfjjc1_paihang");
		frames(1);
		const ranks = find(host, "list", Node) as RowList<unknown>;
		const second = ranks.cellAtIndex(1);
		expect(says(second, "lb_detail")).toBe(`[${SERVERS[1]?.name}]`);
		expect(["jiangli1", "jiangli2", "paiming2"].map((name) => says(host, `lb_tzkfjjcph1_${name}`))).toEqual([
			"450",
			"130",
			"50",
		]);
		await press(second, "btn_act");
		expect([requestsOf(1106).length, shows(host, "pv_heroes")]).toEqual([1, true]);
	});

	test("the shop sells three at once, and then until none is left", async () => {
		await inArena(60, { aegis: 1000 });
		const had = owned(PROTECTION_CHARM);
		await press(screen(), "btn_kfjjc1_shangdian");
		frames(1.4);
		// The number starts at one, so two presses make three. Then plus ten asks for more than
		// there is and is held at the seven that remain.
		for (const more of [["btn_plus1", "btn_plus1"], ["btn_plus10"]]) {
			await press(row("Protection Charm"), "btn_buy");
			await press(host, ...more, "btn_ok");
			frames(4);
		}
		const charms = row("Protection Charm");
		expect(requestsOf(2034)).toMatchObject([{ goodnum: 3 }, { goodnum: 7 }]);
		// Ten charms for 600 aegis, 60 each, leave 400 of the 1000. Sold out, the button takes no
		// more touches.
		expect([owned(PROTECTION_CHARM) - had, player.aegis, find(charms, "btn_buy", Button).touchEnabled]).toEqual([
			10,
			400,
			false,
		]);
		expect(texts(charms)).toContain(STRID.GMCSMT);
	});
});

describe("the camp", () => {
	test("is chosen once; cancelling changes nothing, and back from the board is the arena", async () => {
		await inArena(900);
		await press(screen(), "btn_kfjjc1_guanwei");
		await press(screen(), "btn_kfjjcxzzy2_zhenying3");
		await press(host, "btn_tzyzgqxtts_quxiao");
		// Neither opening the question nor cancelling it has told the server anything.
		expect(sent()).toEqual([]);
		await press(screen(), "btn_kfjjcxzzy2_zhenying3");
		await press(host, "btn_tzyzgqxtts_queding");
		expect([player.officerCamp, says(screen(), "lb_place"), own("neirong1")]).toEqual([
			3,
			"Posts of Wu",
			"6th rank Recruit",
		]);
		await press(screen(), "btn_back");
		expect(isAt(LAYER_ID.CROSSSERVERARENA)).toBe(true);
		await press(screen(), "btn_kfjjc1_guanwei");
		// With a camp chosen the same button leads straight to the board, and the server turns
		// down a second choice with 0.
		expect([isAt(LAYER_ID.CROSSSERVER_GUANWEI), ask(5413, { camp: 1 })]).toEqual([true, 0]);
	});

	test("by lot pays more, and leads to the board though its reply is lost", async () => {
		await inArena(900);
		await press(screen(), "btn_kfjjc1_guanwei");
		await press(screen(), "btn_kfjjcxzzy2_shuiji");
		// The request arrives and the camp is given, but the page isn't told. It has to find out
		// by catching up, not by choosing again.
		loseNextReply(5413);
		await press(host, "btn_tzyzgqxtts_queding");
		await caughtUp();
		await settled();
		// The lot decides the camp, so its posts are looked up by what the player got.
		const sixth = postsOf(player.officerCamp, 6)[0] ?? 0;
		post(sixth);
		// The bonus applies to a salary of 30: 31.5, with the fraction dropped.
		expect(texts(screen())).toContain("31(+5%)");
		takePost(asPerson(account()), player.officerCamp, sixth);
		// One full hour has passed, so exactly one salary of 31 has been paid.
		clock.advance(HOUR + MINUTE);
		expect(ask(5406)).toMatchObject({ curExploits: 31 });
	});

	test("opens on the player's post; its bar leads to the grades, and locks those beyond his rank", async () => {
		await onBoard(150);
		// Cells exist for the rows in sight, and their index leads back to the entry and its
		// grade.
		const gradesInSight = () => list().cells.map(({ index }) => (list().entries[index] as Terrace).grade);
		const locks = [1, 2, 3, 4, 5, 6].filter((jump) => shows(screen(), `img_kfjjcgwtz33_gongneng${jump}`));
		expect([gradesInSight().includes(7), locks]).toEqual([true, [1, 2]]);
		await press(screen(), "btn_kfjjcgwtz33_gongneng3");
		expect(new Set(gradesInSight())).toEqual(new Set([3, 4]));
		// The lock marks what he can't win, but it doesn't keep the bar from leading there.
		await press(screen(), "btn_kfjjcgwtz33_gongneng1");
		expect(gradesInSight()).toContain(1);
	});

	test("has its posts in the table's grades", () => {
		// Checks that postsOf and gradeOf agree in every camp. A grade without posts would fail as
		// well, since its set would be empty.
		for (const camp of CAMPS)
			for (const grade of GRADES) expect(new Set(postsOf(camp, grade).map(gradeOf))).toEqual(new Set([grade]));
	});
});

describe("a post", () => {
	test("is won from its robot: old and new post show, and the board is where he left it", async () => {
		await onBoard(900);
		await open(CAPTAIN);
		// Noted after open has scrolled to the post; the fight leaves the screen, and the board
		// must come back to this very place.
		const { y } = list().offset;
		await press(host, "btn_kfjjcgwqd_tiaozhan");
		expect(await sitThroughFight()).toEqual(
			expect.arrayContaining(["6th rank Recruit", "5th rank Captain", "Salary: 30"]),
		);
		expect([list().offset.y, own("neirong1"), own("neirong3")]).toEqual([y, "5th rank Captain", STRID.CCC]);
		// A salary falls due after a full hour on the post, so a fresh win has earned nothing yet.
		expect(ask(5406)).toMatchObject({ curExploits: 0 });
		expect(texts(post(CAPTAIN))).toEqual(expect.arrayContaining(["You", expect.stringMatching(/^Next salary in 60:/)]));
		expect(texts(post(BOTTOM))).not.toContain("You");
	});

	test("is refused for the rank, for its protection and for want of challenges, on both sides", async () => {
		// The rival takes the post before the board is opened, so the page sees him there and
		// still freshly protected.
		rivalOn(CAPTAIN);
		await onBoard(900);
		await open(PREFECT);
		expect([told(), shows(post(PREFECT), "img_kfjjcgwtz32_tishi")]).toEqual([STRID.PMWDYQ, false]);
		await open(CAPTAIN);
		expect([told(), says(post(CAPTAIN), "lb_kfjjcgwtz32_shijian")]).toEqual([STRID.BHSJBKTZ, "Protection:20+ min"]);
		// The server's own answers: 112 for want of rank, 110 for the protection, 113 for the
		// place where he stands himself, and 0 for the last two.
		expect([PREFECT, CAPTAIN, BOTTOM, 1080, 7].map((gradeId) => ask(5407, { gradeId }))).toEqual([112, 110, 113, 0, 0]);
		// Set on the server, so the page learns of it through later. The 31 minutes also outlast
		// the rival's protection, which would be the first reason for a refusal.
		account().office.dares = 5;
		await later(31 * MINUTE);
		await open(CAPTAIN);
		await press(host, "btn_kfjjcgwqd_tiaozhan");
		expect([told(), sent(), ask(5407, { gradeId: CAPTAIN })]).toEqual([STRID.TZCSBZ, [], 109]);
		clock.advance(DAY);
		// The count of challenges begins anew with the next day.
		expect(postList().campDareCount).toBe(0);
	});

	test("is not lost by winning a lower one", async () => {
		const rival = rivalOn(CAPTAIN);
		await onBoard(400, PREFECT);
		await later(31 * MINUTE);
		for (const lower of [CAPTAIN, BOTTOM]) {
			await open(lower);
			await press(host, "btn_kfjjcgwqd_tiaozhan");
			// This time the request does go out, and the server is the one that declines. No post
			// changes hands and no challenge is used up.
			expect([sent().includes("5407"), told()]).toEqual([true, "Your own post is higher than this one."]);
		}
		expect([postHeldBy(account()), postHeldBy(rival), postList().campDareCount]).toEqual([PREFECT, CAPTAIN, 0]);
	});

	test("is taken by another player, who leaves him his own; the log says so", async () => {
		await onBoard(400, PREFECT);
		const rival = rivalOn(OTHER_CAPTAIN, 300);
		clock.advance(31 * MINUTE);
		// Both have the same army, so the weakening of the holder is what decides the fight for
		// the rival.
		Object.assign(seatsOf(1)[PREFECT] ?? {}, { weakenValue: 95 });
		expect(peer("rival")("5407", { gradeId: PREFECT })).toMatchObject({
			result: 1,
			gradeId: PREFECT,
			campDareCount: 1,
		});
		// No time passes; the board is merely loaded again after the rival's request.
		await later(0);
		await press(screen(), "btn_kfjjcgwtz34_lvli");
		// The two have changed places: the loser falls to the winner's former post, not to the
		// bottom.
		expect([postHeldBy(account()), postHeldBy(rival)]).toEqual([OTHER_CAPTAIN, PREFECT]);
		expect(texts(host)).toEqual(expect.arrayContaining(["rival", "Defeated, now 5th rank Captain"]));
	});

	test("stays with a holder who beats the player off, and weakens him", async () => {
		rivalOn(CAPTAIN);
		// Not armed like the others, so he meets the filled account's army with what a new account
		// has.
		const weakling = accountOf("weakling");
		crossArena.swap(weakling, 800);
		join(weakling, 1);
		clock.advance(31 * MINUTE);
		expect(peer("weakling")("5407", { gradeId: CAPTAIN })).toMatchObject({
			result: 2,
			gradeId: BOTTOM,
			campDareCount: 1,
		});
		// A defence costs the holder 3 although he won. The loser stays at the bottom, and his
		// challenge is used up.
		expect([seatsOf(1)[CAPTAIN]?.weakenValue, accountOf("rival").office.log[0]?.exInfo]).toEqual([3, "Weakling,0,0,1"]);
	});

	// Rank 2000 is too low to win this post, but whoever already holds it keeps his salary and may
	// protect it.
	test("pays and weakens in a day; a charm counts down and stops the weakening, though he has lost his rank", async () => {
		await onBoard(2000, CAPTAIN);
		await later(DAY + MINUTE);
		// 450 are fifteen salaries of 30, and the 88% that are left stand for a weakening of 12.
		expect([own("neirong2"), own("neirong3")]).toEqual(["450", expect.stringContaining("(88%)")]);
		await press(screen(), "btn_kfjjcgwtz34_lvli");
		const dates = texts(host).filter((text) => text.startsWith("2026"));
		// Equal to its own descending order, so the newest entry stands first.
		expect([dates.length, dates]).toEqual([4, dates.toSorted().reverse()]);
		await press(host, "btn_tzkfjjcfsll1_guanbi");

		// Empties the bag, so that no charm is left and the first attempt to use one leads to
		// buying.
		await has("43,0,200;", ({ roleitem }) => roleitem.splice(0));
		await open(CAPTAIN);
		await press(host, "btn_kfjjcgwqd_shiyong");
		expect(told()).toBe(`Protection Charm${STRID.SLBZQX}`);
		await press(host, "btn_plus1", "btn_plus1", "btn_ok");
		frames(4);
		// Three bought at 60 each leave 20 of the 200.
		expect(["3", "4"].map((at) => says(host, `lb_kfjjcgwqd_xiaohao${at}`))).toEqual(["3", "20"]);
		await press(host, "btn_kfjjcgwqd_shiyong");
		// Plus ten is held at the three he owns. Together they protect for 24 hours, and none is
		// left.
		await press(host, "btn_plus10", "btn_ok");
		expect([says(host, "lb_kfjjcgwqd_shuzhi3"), says(host, "lb_kfjjcgwqd_xiaohao3")]).toEqual(["24:00:00", "0"]);
		// Still within the protection: the weakening stands at 12 as before, though nearly a day
		// has passed.
		clock.advance(DAY - MINUTE);
		expect([postList().crossArenaList[0]?.weakenValue, account().office.log.length]).toEqual([12, 8]);
	});

	test("that nobody protects is lost in the end, and the week's exploits begin anew", async () => {
		await onBoard(900, CAPTAIN);
		account().office.claimed = [1];
		// Long enough without any charm to lose the post, and also for the week to change:
		// exploits and claimed rewards are both empty again.
		clock.advance(WEEK - 3 * HOUR);
		expect(postList()).toMatchObject({
			ownGradeId: BOTTOM,
			allExploits: 0,
			officerSalaryWeekStr: "",
			crossArenaList: [{ gradeId: CAPTAIN }],
		});
		// The log names where he fell to, and 660 is BOTTOM.
		expect(account().office.log.at(-1)?.exInfo).toMatch(/,1,660,\d$/);
	});

	test("at the bottom takes no charm, and asks for its salary by itself", async () => {
		await onBoard(900);
		await open(BOTTOM);
		await press(host, "btn_kfjjcgwqd_shiyong");
		const had = owned(PROTECTION_CHARM);
		// A charm is refused on both sides: by the page with a tip and by the server with 0. The
		// count compared at the end shows that none was used.
		expect([told(), ask(5412, { num: 1 })]).toEqual([STRID.DQGJBNSY, 0]);
		// One hour brings the bottom's salary of 10. The screen stays open throughout, so the new
		// sum has to come by the board's own request.
		clock.advance(HOUR + MINUTE);
		await has("");
		frames(3);
		await settled();
		expect([own("neirong2"), owned(PROTECTION_CHARM)]).toEqual(["10", had]);
	});

	test("earns a salary reward once, and the dot goes", async () => {
		await onBoard(900);
		// At 10 an hour, eleven hours are enough for the first reward, which takes 100 exploits.
		await later(11 * HOUR);
		expect(dotted(screen())).toEqual(["btn_kfjjcgwtz34_lingqu"]);
		await press(screen(), "btn_kfjjcgwtz34_lingqu");
		const rewards = find(host, "list", Node) as RowList<unknown>;
		frames(1);
		// Brought into sight first, because the list builds cells just for the rows it shows.
		rewards.centerRow(4);
		await press(rewards.cellAtIndex(4), "btn_claim");
		// The server guards both limits itself: 54 for a reward already claimed, 111 for one not
		// yet earned.
		expect([player.aegis, dotted(screen()), ask(5409, { id: 1 }), ask(5409, { id: 2 })]).toEqual([100, [], 54, 111]);
		rewards.centerRow(4);
		expect(texts(rewards.cellAtIndex(4))).toEqual(expect.arrayContaining(["Exploits 100/100", "Claimed"]));
	});

	// Each band includes its lower end: from 600 seconds the second begins, from 1200 the third.
	// Below zero still counts as the first.
	test.each([
		[-1, STRID.DDD2],
		[599, STRID.DDD2],
		[600, STRID.ZZZ],
		[1199.5, STRID.ZZZ],
		[1200, STRID.CCC],
	])("with %d seconds of protection tells %s", (seconds, band) =>
		expect(CSATips.showTimeTips(seconds, true)).toBe(band),
	);
});

test("a camp formation: a hero is placed and cannot be sold, is dragged to another site, and gets a tactic", async () => {
	await inArena(900);
	// Free to be sold and also fit for site 1 of camp 2, so that placing him is what takes him off
	// the list for sale.
	const spare = getTankSellList().find(
		(hero) => int(hero.getBaseInfo()?.Camp) === 2 && candidatesFor(2, 1).some((one) => one.hero === hero),
	);
	const id = spare?.id ?? "";
	// Read anew on each call, because replies change the formation during the test.
	const shu = () => MSG_get_CSA_formation_info.serverInfo[2];
	await visit(LAYER_ID.CROSSSERVERFORMATION);
	await press(screen(), "btn_kfjjcgwtz1_gongneng2");
	await press(find(screen(), "pl_kfjjcgwtz21_peizhi1", Node), "img_kfjjcgwtz22_icon2");
	frames(1);
	const offers = find(host, "list", Node) as RowList<{ thing: { id: string } }>;
	const at = offers.entries.findIndex(({ thing }) => thing.id === id);
	offers.centerRow(at);
	await press(offers.cellAtIndex(at), "btn_zlbsz_shangzhen");
	// Placed, he is gone from the heroes for sale, and the server refuses to sell him as well.
	expect([shu()?.site1, getTankSellList().some((hero) => hero.id === id), ask(2091, { SeqId: `${id};` })]).toEqual([
		id,
		false,
		0,
	]);
	const place = (tankeSeqId: string, camp: number) => ask(5402, { tankeSeqId, camp, site: 3, type: 0 });
	// One answer for each reason: 15 as he already stands in this camp's formation, 106 for a camp
	// that isn't his, 107 for the hero that player.tankSeqid names.
	expect([place(id, 2), place(id, 1), place(player.tankSeqid, 2)]).toEqual([15, 106, 107]);

	await press(screen(), "btn_kfjjcgwtz21_tiaozheng");
	const middle = (site: number): [number, number] => {
		const { x, y, width, height } = find(host, `img_tckbz_icon${site}`, Widget).worldRect;
		return [x + width / 2, y + height / 2];
	};
	// The first drag moves him from site 1 to the empty site 5. The second starts at the empty
	// site 2 and still brings him there, so dragging swaps two sites whichever of them is filled.
	for (const [from, to, sites] of [
		[1, 5, { site1: "", site5: id }],
		[2, 5, { site2: id, site5: "" }],
	] as const) {
		frames(0.5);
		touches.began(0, ...middle(from));
		touches.moved(0, ...middle(to));
		touches.ended(0, ...middle(to));
		await settled();
		expect(shu()).toMatchObject(sites);
	}
	expect(says(host, "lb_tckbz_mingcheng2")).toBe(spare?.getFullName());
	await press(host, "btn_tckbz_guanbi");

	// The strength is noted before the tactic is chosen, to show below that it adds to it.
	const [tactic, before] = [find(screen(), "pl_kfjjcgwtz21_zhenxing1", Node), shu()?.fighting ?? 0];
	await press(tactic, "cb_kfjjcgwtz23_xuanze");
	// A second press on the chosen tactic neither takes it back nor asks again: one request in
	// all, and the box stays ticked.
	await press(tactic, "cb_kfjjcgwtz23_xuanze");
	expect(requestsOf(5403)).toMatchObject([
		{ camp: 2, matrixSeqid: FormationStrengthenManager.getTacticalInfoBytype(1)?.id },
	]);
	expect([find(tactic, "cb_kfjjcgwtz23_xuanze", CheckBox).selected, (shu()?.fighting ?? 0) > before]).toEqual([
		true,
		true,
	]);
});
