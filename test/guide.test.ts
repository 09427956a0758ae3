/** The tutorial, played by a new role against the local server. */
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from "vitest";
import { GUIDE_BTN_NAME } from "#cfg/guide-names";
import { LAYER_ID } from "#cfg/layer-id";
import { type ConfigRow, entries, table } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { Button, director, log, type Node, Panel, pt, size, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE } from "#model/function-open-manager";
import { GuideManager } from "#model/guide/guide-manager";
import type { Guide } from "#model/guide/lessons";
import { PayGuideManager } from "#model/home/pay-guide-manager";
import { ports } from "#model/ports";
import { TowerManager } from "#model/tower/tower-manager";
import { NET } from "#net/net";
import { settings } from "#net/settings";
import "#ui/features.gen";
import { SceneManager } from "#ui/framework/scene-manager";
import { UI_Tools } from "#ui/framework/ui-tools";
import { AdventureArgs } from "#ui/idle/args";
import { lineupArgs, TANKOPENWINDOW_ID } from "#ui/lineup/args";
import { enterGame } from "#ui/login/enter-game";
import { FLAG, recycleBinArgs } from "#ui/recycle/args";
import { type Account, accountOf, BEGINNER, stored } from "../server/accounts";
import { beginTutorial } from "../server/beginner";
import { clock, HOUR } from "../server/clock";
import { bossTeam } from "../server/features/road-foes";
import { fight, weighHeroes } from "../server/fights/fight";
import { teamOf } from "../server/fights/teams";
import { useStore } from "../server/game";
import { grant } from "../server/goods";
import { type Listening, listen } from "../server/listen";
import { Store } from "../server/store";
import { isOpenTo } from "../server/unlocks";
import { answered, chooser, frames, inSight, loseNext, loseNextReply, tap } from "./support/player";
import { type Order, orderOf } from "./support/pupil";

const START = Date.now();
/** The server stays at this time: however slow the machine, the patrol brings no level in between. */
let time: number;

let server: Listening;
let account: Account;
/**
 * Gives each test a name of its own, and so an account that no earlier test has touched.
 */
let roles = 0;

/**
 * Fetched anew on each call, because a login in the middle of a test can replace the top layer.
 */
const host = () => SceneManager.getTopLayer();
/**
 * Reads the server's record and not the client's memory, so a guide counts here only once its mark
 * has arrived.
 */
const played = (): string[] => entries(account.role.roleinfo.label, ",");
const lead = () => account.role.roletank[0];

beforeAll(async () => {
	// The server and the test share one store, which lets a test change a role directly. The
	// client learns of such a change only with its next refresh or login.
	const store = new Store();
	useStore(store);
	server = await listen({ store });
	settings.origin = server.url;
	DataManager.init();
	SceneManager.init();
});
afterAll(() => server.close());
beforeEach(() => {
	// Undoes what the last test replaced, such as the shifted Date.now or a NET.send that loses
	// messages. The log is emptied too, since follow insists that it holds no errors.
	vi.restoreAllMocks();
	log.clear();
	time = START;
	clock.set(time);
	account = accountOf(`${BEGINNER} ${++roles}`);
	beginTutorial(account.role);
});

/** As after a reload: the client knows only what the server tells it. */
async function logIn(isReload = true): Promise<void> {
	SceneManager.showLogin();
	await answered();
	DataManager.onSwitchAccount();
	// Set after the switch of accounts, so that nothing the switch resets can take them away
	// again.
	Object.assign(DataManager, { uid: account.uid, serverUrl: server.url });
	AdventureArgs.g_FirstEnter = isReload;
	enterGame();
	await answered();
}

/** null: the player is left to himself. */
async function nextOrder(): Promise<Order | null> {
	// Gives up after eight quiet seconds, that is sixteen rounds of half a second. Rounds during a
	// fight don't count, so a long fight is not mistaken for the end of the guides.
	for (let quiet = 0; quiet < 8; quiet += SceneManager.isFight ? 0 : 0.5) {
		// Put back in each round. A test that wants another hour must therefore change `time` as
		// well, or the clock springs back here.
		clock.set(time);
		frames(0.5);
		await answered();
		const order = orderOf(director);
		if (order) return order;
		// Which card to turn nobody tells him.
		if (host().turnOverPoker) tap(host(), "btn_jscbx_baoxiang1");
		// The patrol's report also has to be closed, as it would otherwise stand in the way with
		// nobody told to tap it.
		if (host().isShowGameReport) tap(host(), "btn_tckgjkszd2_queding");
	}
	return null;
}

/** Does as he is told for as long as he is told anything, unless `instead` has done something else. Counts the orders. */
async function follow(instead: (order: Order) => Promise<boolean> | boolean = () => false): Promise<number> {
	let orders = 0;
	// An order counts even if `instead` dealt with it. Returning true there means that the tap is
	// left out, for example because a reload has removed what it was aimed at.
	for (let order = await nextOrder(); order; order = await nextOrder(), orders++)
		if (!(await instead(order))) touches.tap(order.x, order.y);
	// Each call is a check too: when the orders stop, no guide may still be running, and nothing
	// may have been logged as an error.
	expect([GuideManager.isGuiding(), log.errors()]).toEqual([false, []]);
	return orders;
}

/**
 * The real clock, kept before any spy replaces it, so that rest can measure how far the present
 * one is ahead.
 */
const { now } = Date;
/** Minutes later the player comes back to the patrol. */
async function rest(): Promise<void> {
	SceneManager.showLayer(LAYER_ID.MALL);
	await answered();
	// The pauses add up. The first puts the client's clock 301 seconds ahead; the second finds it
	// that far ahead and makes it 602. The server's clock does not move.
	const passed = Date.now() - now() + 301_000;
	vi.spyOn(Date, "now").mockImplementation(() => now() + passed);
	clock.set(time);
	frames(1);
	await answered();
	SceneManager.showLayer(LAYER_ID.FUBEN);
	// A fight of the patrol is watched to its end.
	for (let seconds = 0; seconds < 60 && !GuideManager.isGuiding(); seconds++) {
		frames(1);
		await answered();
	}
}

/** As he is told, and on after each pause, until no guide comes any more. Gives the guides and orders of each row. */
async function followAll(): Promise<{ guides: string; orders: number }[]> {
	const rows: { guides: string; orders: number }[] = [];
	let known = played();
	do {
		const orders = await follow();
		// A row names only the guides that were marked since the last one, so two lessons in one
		// go give "9,10".
		rows.push({
			guides: played()
				.filter((id) => !known.includes(id))
				.join(),
			orders,
		});
		known = played();
		await rest();
	} while (GuideManager.isGuiding() || known.length < played().length);
	return rows;
}

test("the hand leads from the first boss to the first break-through, and taps beside it do nothing", async () => {
	await logIn();
	const levels: number[] = [];
	// Used in place of a tap, but returns false, so follow still does what was asked. Orders
	// without a pointed target or without words are not tested with strays.
	const strayFirst = (order: Order): boolean => {
		if (host().levelUp) levels.push(DataManager.roleBaseInfo.level);
		if (!order.isPointed || !order.words) return false;
		const screen = SceneManager.getCurLayerId();
		// Two points near the left edge, one high and one low. Neither may change the order or the
		// screen.
		for (const y of [60, 1240]) touches.tap(72, y);
		frames(0.1);
		expect([orderOf(director), SceneManager.getCurLayerId()]).toEqual([order, screen]);
		return false;
	};
	await follow(strayFirst);
	// The levels are noted whenever an order comes while the level-up screen is up: it was seen
	// for 2 and for 4.
	expect([played(), levels]).toEqual([entries("1,3,4,5,7,22", ","), [2, 4]]);
	expect(account.role.roletank.map(({ tankLevel }) => tankLevel)).toEqual([1, 2]);
	expect(account.role.roleequip[0]).toMatchObject({ tankSeqId: lead()?.id, equipStrengthLevel: 8 });

	// Guide 6 was not among those above. It comes only after this grant and a refresh, and ends
	// with the lead's first break-through.
	grant(account, "26,0,900;");
	SceneManager.UpdateRoleBaseInfo("2");
	await follow(strayFirst);
	expect([played().includes("6"), lead()?.tankBreakthrough]).toEqual([true, 1]);
});

test("the first morning begins with one lesson; later ones leave him time, and none costs a hero", async () => {
	await logIn();
	await follow();
	account.role.roleinfo.level = 12;
	grant(account, "26,0,900;1,80036,1;1,80026,1;1,80034,1;1,80034,1;1,80034,1;1,80034,1;");
	// A set of kinds, not a count: the lessons may use up one of the four doubles of 80034, but no
	// kind may vanish altogether.
	const kinds = () => new Set(account.role.roletank.map(({ tankID }) => tankID));
	const known = kinds();

	// Both lines are needed, since nextOrder sets the server's clock to `time` again and again.
	time += 9 * HOUR;
	clock.set(time);
	await logIn();
	const rows = await followAll();
	// Each entry is what one stretch without a pause taught. The first holds a single lesson, and
	// none may ask for more than twelve taps.
	expect(rows.map(({ guides }) => guides)).toEqual(["6", "20", "9,10", "11,12", "14", "15,16,17"]);
	expect(Math.max(...rows.map(({ orders }) => orders))).toBeLessThanOrEqual(12);
	expect(kinds()).toEqual(known);
});

test.each([
	["three doubles among others", [80034, 80036, 80026, 80034, 80034, 80036, 80018], [80034, 80036, 80026, 80018], 240],
	["two doubles and an empty place", [80034, 80034, 80036, 80036, 80026], [80034, 80034, 80036, 80036, 80026], 0],
	["only precious ones", [80018, 80001], [80018, 80001], 0],
	["copies for one who fights", Array(5).fill(80034), Array(5).fill(80034), 0],
])("at level 15, with %s, the hand burns nobody who will be missed", async (name, spare, left, souls) => {
	// Everything is marked as played except the guide under test, so whatever leads afterwards can
	// only be that one.
	const others = GuideManager.baseGuideInfo().filter(({ guideName }) => guideName !== STRID.HSZ);
	Object.assign(account.role.roleinfo, { level: 15, label: others.map(({ guideId }) => guideId).join(",") });
	grant(account, spare.map((kind) => `1,${kind},1;`).join(""));
	// The lead is entry 0, so entry 1 is the first of the granted heroes. Once he stands in the
	// line-up his doubles are wanted as copies and must all stay.
	if (name.endsWith("fights")) account.role.rolematrix.Site2 = account.role.roletank[1]?.id ?? "";
	await logIn();
	await follow();
	expect(account.role.roletank.slice(1).map(({ tankID }) => tankID)).toEqual(left);
	// In the first row two of the 80034 and one of the 80036 go, for 240 souls. In the other rows
	// nothing is burnt, and the guide stays unmarked.
	expect([DataManager.roleBaseInfo.soul, played().length]).toEqual([souls, others.length + Number(souls > 0)]);
	// The day's sign-in is offered only when no guide leads.
	expect(SceneManager.getCurLayerId()).toBe(souls > 0 ? LAYER_ID.SHENJIANGSHOP : LAYER_ID.ACTIVITY);
	// The shop is open in every row, so a guide that stays away does so because of the heroes and
	// not because of a lock.
	expect(isOpenTo(account, LEVELLIMIT_TYPE.TANKSHOP)).toBe(true);
});

/** Of level 16, with every guide behind him but these. */
function readyFor(...guides: string[]): void {
	// Takes the ids straight from the table. Called with no names it marks every guide, which
	// leaves a role that nobody leads.
	const others = table("Guide").rows.ids.filter((id) => !guides.includes(id));
	Object.assign(account.role.roleinfo, { level: 16, label: others.join(",") });
}

test("at level 16 the hand leads up the tower's first floor on Hard, and to its first star reward", async () => {
	readyFor("11", "12");
	await logIn();
	await followAll();
	expect(account.role.roletower).toMatchObject({ towerId: 1, maxStar: 3 });
	expect([played(), account.role.roleinfo.achievereward]).toEqual([expect.arrayContaining(["11", "12"]), "2,7"]);
	expect(TowerManager.isHaveRewardsToGet()).toBe(false);
});

test("on an ended run the tower's guides ask for nothing, and lead nobody there; they come with the next one", async () => {
	readyFor("11", "12");
	// The run is ended on the server before the login, so the client meets it in that state from
	// the start.
	Object.assign(account.role.roletower, { result: 2, rewardId: 1 });
	await logIn();
	await followAll();
	expect([played().includes("11"), SceneManager.getCurLayerId()]).toEqual([false, LAYER_ID.FUBEN]);
	// Going there himself makes no difference: on the ended run no order comes and no guide is
	// running.
	SceneManager.showLayer(LAYER_ID.YUANZHENGGUANQIA);
	expect([await nextOrder(), GuideManager.isGuiding()]).toEqual([null, false]);

	SceneManager.showLayer(LAYER_ID.MALL);
	// Changed on the server only. The refresh has to arrive before the tower is opened again, or
	// the client would still judge by the ended run.
	Object.assign(account.role.roletower, { result: 1, rewardId: 0 });
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	SceneManager.showLayer(LAYER_ID.YUANZHENGGUANQIA);
	await follow();
	expect(played()).toEqual(expect.arrayContaining(["11", "12"]));
});

test("after a reload at every single step the game goes on, and no finished guide returns", async () => {
	await logIn();
	const met = new Set<string>();
	let finished: string[] = [];
	// Each text causes one reload when it is first met and is obeyed when it comes again. Without
	// that memory the test would reload at the same step for ever.
	await follow(async ({ words }) => {
		// `finished` was noted just before the last reload, so a guide from that list would be one
		// that came back from the dead.
		expect(finished).not.toContain(String(GuideManager.running()?.guideId));
		if (met.has(words)) return false;
		met.add(words);
		finished = played();
		await logIn();
		return true;
	});
	expect(played()).toEqual(entries("1,3,4,5,7,22", ","));
	expect(account.role.roleequip[0]?.equipStrengthLevel).toBeGreaterThan(1);
});

test.each([
	["the arena", LAYER_ID.JUNBEIJINGSAI, ["9", "10"], () => account.role.roleinfo.achievereward === "1,1"],
	["the tower", LAYER_ID.YUANZHENGGUANQIA, ["11", "12"], () => account.role.roleinfo.achievereward === "2,7"],
	[
		"the snatcher",
		LAYER_ID.SNATCHTREASURE,
		["15", "16", "17"],
		() => account.role.roletreasure.some(({ tankSeqid }) => tankSeqid),
	],
])(
	"whoever reloads at every step, and goes back to %s himself, is taught all of it",
	async (_where, place, guides, isTaught) => {
		readyFor(...guides);
		Object.assign(lead() ?? {}, { tankLevel: 60, tankBreakthrough: 6 });
		// The hero was changed by hand, so his fight value has to be worked out again before the
		// login.
		weighHeroes(account);
		await logIn();
		const met = new Set<string>();
		const comeBack = async ({ words }: Order): Promise<boolean> => {
			if (met.has(words)) return false;
			met.add(words);
			await logIn();
			// Some guides return by themselves after the reload. Only when none does within
			// nextOrder's quiet time does he open the place himself.
			if (!(await nextOrder())) SceneManager.showLayer(place);
			return true;
		};
		await follow(comeBack);
		expect([played(), isTaught()]).toEqual([expect.arrayContaining(guides), true]);
	},
	90_000,
);

test.each([
	["its reply is lost", () => loseNextReply(4502)],
	["the refresh after it is lost", () => loseNext(1101)],
	["the book after it is lost", () => loseNext(4501)],
])(
	"the book's guide lets go of the player when at the claim %s",
	async (_what, mishap) => {
		await logIn();
		let claims = 0;
		await follow(({ words }) => {
			// Counts only the orders for the claim, and arms the mishap at the first of them
			// alone. The total of 1 below shows that the player is not sent to claim twice.
			if (words.startsWith("The first chapter is done") && claims++ === 0) mishap();
			return false;
		});
		expect([claims, played()]).toEqual([1, expect.arrayContaining(["7"])]);
	},
	90_000,
);

test("when the first draw never reaches the server, no guide leads to a hero who is not there", async () => {
	await logIn();
	loseNext(1301);
	// Not follow, because that would insist on no running guide as soon as the orders stop. Here a
	// guide may still be searching for the missing hero, and the 30 seconds let it give up.
	for (let order = await nextOrder(); order; order = await nextOrder()) touches.tap(order.x, order.y);
	frames(30);
	await follow();
	// Guide 22 is missing from the usual list, and the lead is still alone.
	expect([played(), account.role.roletank.length]).toEqual([entries("1,3,4,5,7", ","), 1]);
});

test("a role that is made after a change of accounts is led too", async () => {
	await logIn(false);
	expect([(await nextOrder()) !== null, GuideManager.running()?.guideId]).toEqual([true, 1]);
});

/** A player of this level who has been through every guide but these. */
async function comeOfAge(level: number, ...guides: string[]): Promise<void> {
	const others = GuideManager.baseGuideInfo().filter(({ guideId }) => !guides.includes(guideId));
	Object.assign(account.role.roleinfo, { level, label: others.map(({ guideId }) => guideId).join(",") });
	await logIn();
}

test.each([
	["wins", 60, 5000],
	["loses", 1, 5001],
])(
	"the hand leads into the arena and on to its first rank reward, when he %s",
	async (_how, tankLevel, rank) => {
		// The expected ranks leave no room for other players' fights, so what earlier tests stored
		// is dropped. The account must then be fetched and prepared again under the same name.
		stored.forget();
		account = accountOf(account.uid);
		beginTutorial(account.role);
		// Level 60 gives 6 break-throughs and level 1 gives none. The winner reaches 5000 and the
		// loser stays at 5001, but both are led to the same reward.
		Object.assign(lead() ?? {}, { tankLevel, tankBreakthrough: Math.floor(tankLevel / 10) });
		await comeOfAge(10, "9", "10");
		await followAll();
		expect(played()).toEqual(expect.arrayContaining(["9", "10"]));
		expect(account.role.roleinfo).toMatchObject({ arenaRank: rank, achievereward: "1,1" });
	},
	90_000,
);

test("whoever has put the first treasure together by himself is shown where it goes all the same", async () => {
	readyFor("16", "17");
	grant(account, "3,40004,1;");
	await logIn();
	await follow();
	expect(played()).toEqual(expect.arrayContaining(["16", "17"]));
	expect(account.role.roletreasure).toMatchObject([{ tankSeqid: lead()?.id }]);
});

test.each<[string, string, number, () => void]>([
	["the drill", "20", LAYER_ID.ZHENRONG, () => Object.assign(lineupArgs, { pageId: TANKOPENWINDOW_ID.EQUIPMENT })],
	["decomposing", "14", LAYER_ID.RECYCLEBIN, () => Object.assign(recycleBinArgs, { type: FLAG.EQUIPMENTBREAKDOWN })],
])("%s is taught on its own page, and not to somebody who has come for another", async (_what, id, place, turn) => {
	account.role.roleinfo.coin = 1e6;
	grant(account, "1,80034,1;1,80034,1;1,80034,1;1,80034,1;");
	// The first login finds nothing to teach. The guide under test is released only after the rest
	// has begun, so it can't start before the wrong page is open.
	readyFor();
	await logIn();
	GuideManager.beginRest();
	readyFor(id);
	await logIn();
	// Chooses the other page before the screen opens. When the rest ends, the check finds the
	// right screen but the wrong page, and no order may come.
	turn();
	SceneManager.showLayer(place);
	GuideManager.endRest();
	GuideManager.checkPlayGuide();
	expect(await nextOrder()).toBeNull();
	// Leaves the screen first, so that it opens anew.
	SceneManager.showLayer(LAYER_ID.MALL);
	Object.assign(lineupArgs, { pageId: TANKOPENWINDOW_ID.LEVELUP });
	SceneManager.showLayer(place);
	await follow();
	expect(played()).toContain(id);
});

test("whoever finds the arena by himself is told there what it is for, and not how to get there", async () => {
	await comeOfAge(10, "9");
	// Starts a guide and breaks it off, as a trace that must not bring about the next lesson.
	GuideManager.screens.play(GuideManager.baseGuideInfo()[0] as Guide);
	ports.stopGuiding();
	// Coming back is no reason for the next lesson, not even for a client that has forgotten him.
	for (const player of [accountOf(`${BEGINNER} guest`), account]) {
		account = player;
		await logIn();
	}
	// Returning to the patrol brings nothing. Only after he opens the arena himself do the orders
	// begin, and the first words are already about the fight.
	SceneManager.showLayer(LAYER_ID.MALL);
	expect(await nextOrder()).toBeNull();
	SceneManager.showLayer(LAYER_ID.JUNBEIJINGSAI);
	const words: string[] = [];
	await follow(({ words: said }) => {
		words.push(said);
		return false;
	});
	expect(words.slice(0, 3)).toEqual(
		[/^Bandits/, /^Beat somebody/, /^This one/].map((said) => expect.stringMatching(said)),
	);
});

test.each([
	["its reply is lost", loseNextReply, 0],
	["it never arrives", loseNext, 1],
])(
	"whoever reloads in his first arena fight is fetched by nobody, and led to the shop once a fight has paid, when %s",
	async (_what, lose, fightsToGo) => {
		await comeOfAge(10, "9", "10");
		// Both kinds of loss look alike to the client, but not to the server: with a lost reply
		// the fight has counted, while a request that never arrives leaves one still to be fought.
		lose(1402);
		await follow();
		await logIn();
		await followAll();
		expect([played().includes("10"), SceneManager.getCurLayerId()]).toEqual([false, LAYER_ID.FUBEN]);

		SceneManager.showLayer(LAYER_ID.JUNBEIJINGSAI);
		await follow();
		expect(played().includes("10")).toBe(fightsToGo === 0);
		if (fightsToGo > 0) {
			// He starts the missing fight himself, on the button that the guides know as the
			// arena's challenge. Once it is over the hand takes him on to the shop.
			const target = GuideManager.getTarget(GUIDE_BTN_NAME.ARENA_CHALLENGE);
			tap(target as Node, target?.name ?? "");
			await follow();
		}
		expect([played().includes("10"), account.role.roleinfo.achievereward]).toEqual([true, "1,1"]);
	},
	90_000,
);

test.each([
	["a strong army", 100, true],
	["nobody whom it would beat", 10, false],
])(
	"the hand leads %s into a daily dungeon",
	async (_who, tankLevel, isLed) => {
		// Only listens: without a replacement the messages still go out. A 1206 must be sent
		// exactly when the guide leads.
		const send = vi.spyOn(NET, "send");
		Object.assign(lead() ?? {}, { tankLevel, tankBreakthrough: Math.floor(tankLevel / 10) });
		weighHeroes(account);
		await comeOfAge(14, "18");
		await follow();
		expect([played().includes("18"), send.mock.calls.some(([, id]) => id === "1206")]).toEqual([isLed, isLed]);
	},
	90_000,
);

test.each([
	["with the scrolls of his first win", 3, 1],
	["but not yet without scrolls", 0, 0],
])(
	"at level 20 the hand leads to the first light of the tech study, %s",
	async (_how, scrolls, lit) => {
		// The grant has to come before comeOfAge, whose login tells the client about the scrolls.
		// With none, the guide stays unmarked and nothing is lit.
		grant(account, `4,70005,${scrolls};`);
		await comeOfAge(20, "21");
		await follow();
		expect([played().includes("21"), account.role.roleinfo.technologylevel]).toEqual([lit > 0, lit]);
	},
	90_000,
);

test("the lead alone always beats the first boss", () => {
	const boss = DataManager.getBaseCityInfoById(account.role.roleinfo.guajicity) as ConfigRow<"CityInformation">;
	const seeds = Array.from({ length: 500 }, (_, seed) => seed);
	// Keeps the seeds whose fight is lost, so a failure names the fights to replay.
	expect(seeds.filter((seed) => !fight(teamOf(account), bossTeam(boss), { seed }).won)).toEqual([]);
});

test("whoever has risen before his first boss is led on after it all the same", async () => {
	account.role.roleinfo.level = 2;
	await logIn();
	await follow();
	expect(played()).toContain("7");
});

test("a guide that a fight's level brings begins on its own screen, not on the one that the fight leads back to", async () => {
	// The 400 points are to make the first fight bring level 4. Guide 1, which leads to that
	// fight, and guide 22 are both left unmarked.
	Object.assign(account.role.roleinfo, { level: 3, exp: 400, label: "3,4,5,7" });
	await logIn();
	await follow();
	expect([played().at(-1), SceneManager.getCurLayerId()]).toEqual(["22", LAYER_ID.ZHENRONG]);
});

test.each([
	["looks at the patrol again", LAYER_ID.FUBEN],
	["opens the lesson's own screen", LAYER_ID.JUNBEIJINGSAI],
])("whoever rises by a quick patrol and %s hears of the level before its lesson", async (_way, place) => {
	readyFor("9");
	Object.assign(account.role.roleinfo, { level: 9, signactivity: "1,1" });
	await logIn();
	// Raised on the server after the login, so that the client notices a rise and not just a level
	// that was there from the start.
	account.role.roleinfo.level = 10;
	host().showGameReportLayer({ guajirecord: { rewardcoin: 3000 } });
	SceneManager.UpdateRoleBaseInfo("2");
	await answered();
	frames(0.5);
	tap(host(), "btn_tckgjkszd2_queding");
	// The names of what he has won are still in the air.
	for (const screen of [LAYER_ID.MALL, place]) SceneManager.showLayer(screen);
	frames(5);
	expect([host().levelUp?.running, GuideManager.isGuiding()]).toEqual([true, false]);
	await follow();
	expect(played()).toContain("9");
});

test("whoever has sold his sabre is not asked to wear it", async () => {
	Object.assign(account.role.roleinfo, { level: 4, label: "1,3,4,5,7" });
	account.role.roleequip = [];
	await logIn();
	// No order comes, yet guide 22 is marked, so it will not try again later.
	expect([await nextOrder(), played().at(-1)]).toEqual([null, "22"]);
});

test("a guide that can't take its first step leads nobody away", async () => {
	Object.assign(account.role.roleinfo, { level: 13, label: "1,3,4,5,6,7,9,10,15,16,20,22" });
	// Watches from before the login, since a wrong change of screen could come as soon as the
	// guides are checked.
	const shown = vi.spyOn(SceneManager, "showLayer");
	await logIn();
	await nextOrder();
	expect(played()).toContain("17");
	expect(shown).not.toHaveBeenCalledWith(LAYER_ID.ZHENRONG);
});

test("a mark whose message is lost holds through refreshes, and goes with the next one", async () => {
	await logIn();
	// Swallows only the next message. The client then regards guide 1 as played while the server
	// knows nothing, and a refresh must not undo that.
	vi.spyOn(NET, "send").mockImplementationOnce(() => {});
	GuideManager.markPlayed(1);
	SceneManager.UpdateRoleBaseInfo("1");
	await answered();
	expect([GuideManager.isPlayed(1), played()]).toEqual([true, []]);
	// An id that isn't a guide's is ignored. The mark for 4 takes the lost 1 along, which is why
	// the server ends with both.
	for (const id of ["nonsense", 4]) GuideManager.markPlayed(id);
	// Checked before the answer is in: sending a mark must not put up the waiting screen.
	expect(host().connectingLayer.parent).toBeNull();
	await answered();
	expect(played()).toEqual(["1", "4"]);
});

describe("a guide never locks the game", () => {
	// Shared by the tests below as the handler of the button and of the probe. It is cleared
	// before each use.
	const pressed = vi.fn();

	/** A guide of an unknown step and one tap, on a button that is there for this test alone. */
	async function guideTo(change: (button: Button) => void): Promise<Button> {
		account.role.roleinfo.label = "1";
		await logIn();
		pressed.mockClear();
		const button = UI_Tools.onGuidedClick(new Button(), GUIDE_BTN_NAME.BTN_RORAD_START, pressed);
		Object.assign(button, { size: size(200, 80), position: pt(360, 640) });
		SceneManager.gameLayer?.addChild(button, 5000);
		// Step 999 is the unknown one and must be passed over; 14 is the tap on the button.
		GuideManager.screens.play({ ...(GuideManager.baseGuideInfo()[1] as Guide), guideStep: "999,14", mainStep: "14" });
		// Runs before the first frame, so the guide meets the button already hidden, covered or
		// removed.
		change(button);
		frames(1);
		return button;
	}

	test("only the heart of the target takes a tap", async () => {
		grant(account, "1,80037,1;");
		await guideTo(() => {});
		// The middle is at 360. Taps 67 to the left and 72 to the right lie on the button of width
		// 200 and still do nothing, while 64 to the left counts.
		for (const x of [293, 432]) touches.tap(x, 640);
		expect(pressed).not.toHaveBeenCalled();
		touches.tap(296, 640);
		expect([pressed.mock.calls.length, GuideManager.isPlayed(3), GuideManager.running()?.guideId]).toEqual([
			1,
			true,
			4,
		]);
	});

	test("and darkens nothing while the names of what was won are in the air", async () => {
		// The reward names rise first and hold the hand back. A second later they are gone, and it
		// points at the button.
		await guideTo(() => SceneManager.ShowRewardList("6,0,3000;"));
		expect(orderOf(director)).toBeNull();
		frames(1);
		expect(orderOf(director)).toMatchObject({ x: 360, y: 640 });
	});

	const cover = (): Widget => Object.assign(new Panel(), { size: size(720, 700), y: 300, touchEnabled: true });
	test.each<[string, (button: Button, isFaulty: boolean) => void]>([
		["hidden", (button, isFaulty) => Object.assign(button, { visible: !isFaulty })],
		["switched off", (button, isFaulty) => UI_Tools.setBtnEnabled(button, !isFaulty)],
		["outside the window", (button, isFaulty) => Object.assign(button, { x: isFaulty ? 900 : 360 })],
		["covered", (_button, isFaulty) => (isFaulty ? host().addChild(cover()) : host().removeAllLayers())],
	])("with a target that is %s touches pass after five seconds, and the search goes on", async (_how, set) => {
		// The same function sets the fault now and takes it back further down.
		const button = await guideTo((made) => set(made, true));
		const tryTab = (): number => {
			tap(director.scene as Node, "btn_xnr_zhenrong");
			return SceneManager.getCurLayerId();
		};
		// guideTo has already run one second, so this makes 4.5 and touches are still held. One
		// more second passes the limit of five.
		frames(3.5);
		expect([orderOf(director), tryTab()]).toEqual([null, LAYER_ID.FUBEN]);
		frames(1);
		expect(tryTab()).toBe(LAYER_ID.ZHENRONG);
		set(button, false);
		// The search never stopped, so the hand is back at once when the target can be tapped.
		frames(0.1);
		expect(orderOf(director)).toMatchObject({ x: 360, y: 640 });
	});

	test("a guide whose target stays away is given up unmarked, and the rise in level that it held back shows", async () => {
		await guideTo((button) => button.remove());
		account.role.roleinfo.level = 2;
		SceneManager.UpdateRoleBaseInfo("2");
		await answered();
		frames(1);
		// The rise to level 2 is known but must wait behind the guide. After 30 more seconds the
		// guide is given up without a mark, and the level-up shows.
		expect(host().levelUp).toBeNull();
		frames(30);
		expect([GuideManager.isGuiding(), GuideManager.isPlayed(3), host().levelUp?.running]).toEqual([false, false, true]);
	});

	/** `WALKS=500 npx vitest run test/guide.test.ts` goes further. */
	const walks = Array.from({ length: Number(process.env["WALKS"] ?? 5) }, (_, seed) => seed);
	test.each(walks)(
		"not for restless pupil %i, who taps at random, loses requests and reloads",
		async (seed) => {
			// All choices come from the seed, so a failing pupil can be walked again with the same
			// number.
			const anyOf = chooser(seed);
			const { send } = NET;
			let isLosing = false;
			vi.spyOn(NET, "send").mockImplementation((data, id, heard, failed, ...rest) => {
				// While losses are on, about one message in three fails. The failure is posted and
				// not called directly, so the sender hears of it later, as with a real connection.
				if (isLosing && anyOf([true, false, false])) director.post("a loss", () => failed?.("error", id));
				else send(data, id, heard, failed, ...rest);
			});
			await logIn();
			for (let step = 0; step < 90; step++) {
				const deed = anyOf(["follow", "follow", "follow", "stray", "stray", anyOf(["reload", "stray", "stray"])]);
				// A reload goes undisturbed, since its login has to succeed for the walk to go on.
				isLosing = deed !== "reload" && anyOf([true, false, false, false]);
				const order = deed === "follow" ? await nextOrder() : null;
				if (order) touches.tap(order.x, order.y);
				else if (deed === "reload") await logIn();
				else {
					// Also reached when he wanted to follow but had no order. The host is added so
					// that there is something to choose even if no widget can be touched.
					const widgets = inSight(director.scene as Node).filter((one) => one instanceof Widget && one.touchEnabled);
					const { x, y, width, height } = anyOf([...widgets, host()]).worldRect;
					touches.tap(x + width / 2, y + height / 2);
				}
				frames(anyOf([0.02, 0.02, 0.4]));
				// Looks at every third step, and only if a guide is running that asks for nothing.
				// nextOrder has then waited eight seconds, longer than touches may be held back.
				if (!GuideManager.isGuiding() || step % 3 > 0 || (await nextOrder())) continue;
				// A guide that asks for nothing must let him be.
				const probe = (director.scene as Node).addChild(cover(), 1_000_000).onTap(pressed.mockClear());
				touches.tap(360, 640);
				probe.remove();
				expect(pressed, `step ${host().gameGuideLayer?._curStep?.guideStepId}`).toHaveBeenCalled();
			}
			await answered();
			expect(log.errors()).toEqual([]);
		},
		90_000,
	);
});

const { GUIDE_ID, GUIDE_TYPE } = PayGuideManager;
test.each([
	["the VIP offer", GUIDE_ID.UPGRADEVIP, undefined, "btn_go", "recharge"],
	["the fund, before a recharge", GUIDE_ID.KAIFUJIJIN, GUIDE_TYPE.RECHARGE, "btn_go", "recharge"],
	["the fund", GUIDE_ID.KAIFUJIJIN, GUIDE_TYPE.BUY, "btn_go", LAYER_ID.ACTIVITY],
	["the heroes' pass", GUIDE_ID.SHENJIANGFULI, GUIDE_TYPE.BUY, "btn_go", LAYER_ID.TANK_UPGRADE_REWARDS],
	["the picture", GUIDE_ID.KAIFUJIJIN, GUIDE_TYPE.BUY, "img_offer", undefined],
])("the pay guide closes at a tap on %s, and leads where it says", async (_what, id, type, widget, goal) => {
	account.role.roleinfo.label = "1";
	await logIn();
	const goals: unknown[] = [];
	// Replaced after the login, so its own changes of screen are not in the list. The goals are
	// only noted, and no screen opens.
	vi.spyOn(SceneManager, "showLayer").mockImplementation((screen) => void goals.push(screen));
	vi.spyOn(host(), "showVipRechargeLayer").mockImplementation(() => void goals.push("recharge"));
	PayGuideManager.showPayGuideLayer(id, type);
	frames(0.5);
	tap(host(), widget);
	// A tap on the picture leads nowhere, so its first goal is undefined. The window has to be
	// gone in every case.
	expect([goals[0], host().topPayGuideLayer]).toEqual([goal, null]);
});

test("at level 12, even without vigor, the hand leads to the missing piece, to the first treasure, and puts it on the lead", async () => {
	const others = GuideManager.baseGuideInfo().filter(({ guideId }) => !["15", "16", "17"].includes(guideId));
	// The vigor is empty and its recovery is counted from START, where the server's clock stays,
	// so none comes back during the test.
	Object.assign(account.role.roleinfo, {
		level: 12,
		vigor: 0,
		Vigorresume: START,
		label: others.map(({ guideId }) => guideId).join(","),
	});
	await logIn();
	await followAll();
	expect(account.role.roletreasure.filter(({ tankSeqid }) => tankSeqid)).toMatchObject([
		{ treasureId: 40004, tankSeqid: lead()?.id },
	]);
	expect(played()).toEqual(expect.arrayContaining(["15", "16", "17"]));
});
