/** The sites of a tactic, the list of tactics and their mastery, played by taps. */
import { describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import { makeStr, STRID } from "#cfg/texts";
import { announce, Button, find, type Node, PageView, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { FormationStrengthenManager } from "#model/tactics/formation-strengthen-manager";
import { MSG_RESULT_TACTICAL as CODE } from "#model/tactics/kinds";
import { bonusOf, pointsUpTo } from "#model/tactics/mastery";
import { getTacticalRewardRecerveInfo, MSG_tactical_info, MSG_tactical_inlay } from "#msg/tactics";
import { SceneManager } from "#ui/framework/scene-manager";
import type { PlayerRecord } from "../server/accounts";
import { teamOf, worthOfTeam } from "../server/fights/teams";
import { handlers } from "../server/handlers";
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
	shows,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { caughtUp, dotted, frames } from "./support/player";

/**
 * Item ids, for goods strings such as `4,72340,2;`, which grants two of that item. `6,0,n;` grants
 * n coins in the same notation.
 */
const [FLAG, SPIRIT, WOOD_GEM, CRANE_DIAGRAM] = [72340, 70394, 70401, 72342];
const UPGRADE = "btn_zlbsz_shangzhen";
const FIVE_HEROES = "1,80013,1;1,80010,1;1,80011,1;1,80018,1;1,80020,1;";
const SITES = [1, 2, 3, 4, 5, 6] as const;

/**
 * Calls the server's handler directly, past the client, so the client's own state stays as it was
 * until it asks again. A refusal comes back as its code. An id without a handler gives undefined,
 * which no comparison with a code takes for a refusal.
 */
const ask = (id: number, request: object = {}): unknown => handlers.get(id)?.({ uid: DataManager.uid, ...request });
/**
 * The tactic in the server's record, not the client's copy. A type that the account lacks fails
 * the test at once, so a tactic has to be granted before it is raised.
 */
const tactic = (type: number) => account().role.roletactical.find((one) => one.type === type) ?? expect.unreachable();
/**
 * Sets the six sites to one level, straight in the server's record. Nothing tells the client, so
 * this belongs ahead of whatever makes it read the record, as in the callback of `has`.
 */
function raise(type: number, level: number): void {
	for (const site of SITES) tactic(type)[`siteStrength${site}`] = level;
}

/** Of this level, with six heroes in their places. */
const commander = (level: number, goods = "", change: (record: PlayerRecord) => void = () => {}) =>
	has(FIVE_HEROES + goods, (record) => {
		// Runs once the goods are granted: the lead and the five new heroes fill the places 1 to 6
		// in the order of `roletank`. `change` comes last, so it can still overrule the level, the
		// places and what the goods brought, as a test does that sets the coins to 2500.
		record.roleinfo.level = level;
		for (const site of SITES) record.rolematrix[`Site${site}`] = record.roletank[site - 1]?.id ?? "";
		change(record);
	});

/**
 * Sites count from 1, rows from 0. The row is scrolled to the middle and given some frames first,
 * so that its cell can be read and tapped. This moves the list, which matters to a test that
 * compares offsets.
 */
function site(number: number): Node {
	list().centerRow(number - 1);
	frames(0.1);
	return list().cellAtIndex(number - 1) as Node;
}

describe("the sites", () => {
	// Clears the layers first, so that each call starts from the same state, whatever message or
	// screen the last one left behind.
	async function throughPositions(): Promise<void> {
		host.removeAllLayers();
		host.showFormationLayer();
		frames(0.5);
		await press(host, "btn_tckbz_qianghua");
	}

	test("open at level 48 to a full lineup, and their dot lights when one can be paid", async () => {
		await throughPositions();
		expect(told()).toContain("48");
		await has("", { level: 48 });
		await throughPositions();
		// The level is reached now, but the newcomer's lineup is not full: the way stays shut with
		// another message, and no dot invites him.
		expect([told(), dotted(host)]).toEqual([STRID.LMWJQB, []]);

		// One flag and 2000 coins are just the price of a site's first upgrade, so the dot has to
		// light.
		await commander(48, `4,${FLAG},1;6,0,2000;`);
		host.removeAllLayers();
		await visit(LAYER_ID.ZHENRONG);
		host.showFormationLayer();
		expect(dotted(host)).toEqual(["btn_tckbz_qianghua"]);
		await throughPositions();
		frames(1.4);
		expect(SITES.map((at) => says(site(at), "lb_name"))).toEqual(
			player.matrix?.siteList.map((id) => player.tankList.find((hero) => hero.id === id)?.getFullName()),
		);
	});

	test("an upgrade raises that hero alone and leaves the list where it was; too little is told, and not sent", async () => {
		await commander(48, `4,${FLAG},2;`, ({ roleinfo }) => Object.assign(roleinfo, { coin: 2500 }));
		await visit(LAYER_ID.FORMATIONSTRENGTHEN);
		// Read from the server's record, and a function, so that the same six heroes can be
		// compared before and after the upgrade.
		const fights = (): number[] =>
			account()
				.role.roletank.slice(0, 6)
				.map(({ tankfight }) => tankfight);
		// The order counts: `site(6)` scrolls the list, and the offset is taken after that. Read
		// earlier, it would differ from the later one even if the upgrade left the list alone.
		const [before, cell, { offset }] = [fights(), site(6), list()];
		expect(texts(cell)).toEqual(expect.arrayContaining([STRID.WSXJC, "Attack +20", "2/1", "2K"]));
		await press(cell, UPGRADE);
		expect(fights().map((fight, at) => fight - (before[at] ?? 0))).toEqual([0, 0, 0, 0, 0, 20]);
		// Of 2500 coins the upgrade took 2000, and of two flags one. The next level asks for two
		// flags, hence "1/2" below.
		expect([list().offset, player.coin, player.getItemNumByItemId(FLAG)]).toEqual([offset, 500, 1]);
		expect(texts()).toEqual(expect.arrayContaining([makeStr(STRID.HZWSJD, 6, 1), "Attack +40", "1/2"]));

		// Coins and flags are both short now, and the coins are told first. The one request
		// counted here is the upgrade that went through above. With 9000 more coins the same tap
		// tells of the flags instead.
		await press(site(6), UPGRADE);
		expect([told(), requestsOf(2301).length]).toEqual([STRID.YBIBZT, 1]);
		await has("6,0,9000;");
		await visit(LAYER_ID.MAIN);
		await visit(LAYER_ID.FORMATIONSTRENGTHEN);
		await press(site(6), UPGRADE);
		expect([told(), sent()]).toEqual([STRID.DJUBZT, []]);
	});

	test("a refusal frees the button, and an upgrade whose reply is lost shows all the same", async () => {
		await commander(48, `4,${FLAG},9;6,0,9000;`);
		await visit(LAYER_ID.FORMATIONSTRENGTHEN);
		// The refusal holds for one request, after which the real handler is back. A button that
		// stayed locked would keep the second tap from reaching it.
		refuseNext(2301, CODE.DIAMONDNOTENOUGH);
		await press(site(1), UPGRADE);
		expect(told()).toBe(STRID.YBAOBT);
		// The server does raise the site, but the client doesn't hear of it. `caughtUp` has the
		// record read anew, and the level 1 shown below comes from there.
		loseNextReply(2301);
		await press(site(1), UPGRADE);
		await caughtUp();
		expect(says(site(1), "lb_zxqh2_dengji1")).toBe("Level 1");
	});

	test("the cells follow two heroes who swap; a full site offers nothing, and tells what it opened", async () => {
		// Level 20 is a site's last: the server answers a further upgrade with MAXLEVEL, as a case
		// below shows.
		await commander(48, "", () => raise(1, 20));
		await visit(LAYER_ID.FORMATIONSTRENGTHEN);
		const names = (): string[] => [1, 2].map((at) => says(site(at), "lb_name"));
		const before = names();
		await press(screen(), "btn_zxqh1_buzhen");
		const [from, to] = [1, 2].map((at) => find(host, `img_tckbz_icon${at}`, Widget).worldRect);
		if (!from || !to) expect.unreachable();
		// A drag from one icon to the other, each time 50 units in from the corner of its
		// rectangle. The two heroes trade places, so the names in the cells have to come out
		// reversed.
		touches.began(0, from.x + 50, from.y + 50);
		touches.moved(0, to.x + 50, to.y + 50);
		touches.ended(0, to.x + 50, to.y + 50);
		await settled();
		await press(host, "btn_tckbz_guanbi");
		expect(names()).toEqual(before.toReversed());

		expect([says(site(1), "lb_zxqh2_dengji2"), find(site(1), UPGRADE, Button).bright]).toEqual([STRID.YMJ, false]);
		await press(site(1), "btn_zxqh2_xiangqing");
		expect(texts(host).join()).toMatch(/Attack,Opens at level 1,.*Life,Opens at level 6,.*Critical,Opens at level 12/);
	});

	// The diagram counts as owned in either form: as an item in the bag, or as the tactic that it
	// has activated.
	test.each([
		["lies in the bag", `4,${CRANE_DIAGRAM},1;`],
		["has been used", "37,2,1;"],
	])("the prestige shop sells no diagram that %s", async (_how, goods) => {
		await commander(55, `${goods}12,0,9000;`);
		await visit(LAYER_ID.REPUTATIONSHOP);
		const isOnSale = (name: string): boolean => find(row(name), "btn_buy", Button).bright;
		expect(["Crane Diagram", "Wall Diagram"].map(isOnSale)).toEqual([false, true]);
		// Both positions are ordered past the client, whose dark button would stop one of them.
		// Prestige falls by 2000 in all. The client's figure still stands for the amount before,
		// as these calls don't reach it.
		for (const position of [9, 10]) ask(2034, { shoptype: 2, position, goodnum: 1 });
		expect(account().role.roleinfo.prestige).toBe(player.prestige - 2000);
	});

	test("another tactic is activated by its item, used from its level on, and rises no higher than the one before", async () => {
		// Looked up at each use, since the test leaves the list and comes back to it.
		const crane = (): Node => row("Crane Formation");
		// A site of the second tactic rises no higher than the same site of the first. With the
		// Snake's position 2 at level 1, the Crane's can take one upgrade and then has to wait.
		await commander(52, "", () => Object.assign(tactic(1), { siteStrength2: 1 }));
		await visit(LAYER_ID.TACTICALLIST);
		expect([find(crane(), "btn_zxqh3_jihuo", Button).bright, texts(crane()).includes("Crane Diagram")]).toEqual([
			false,
			true,
		]);

		await has(`4,${CRANE_DIAGRAM},1;4,${FLAG},50;6,0,50000;`);
		await visit(LAYER_ID.FORMATIONSTRENGTHEN);
		await press(screen(), "btn_zxqh1_huanzhen");
		frames(1.4);
		await press(crane(), "btn_zxqh3_jihuo");
		expect(told()).toBe(STRID.JHZFCG);
		await press(crane(), "btn_zxqh3_huanzhen");
		// At level 52 the tactic can be activated but not yet used. The client says so by itself
		// and sends no request 2302.
		expect([told(), requestsOf(2302)]).toEqual([makeStr(STRID.ZFNJKY, 53), []]);
		await has("", { level: 53 });
		await press(crane(), "btn_zxqh3_huanzhen");
		expect([shows(crane(), "img_zxqh3_yishiyong"), shows(row("Snake Formation"), "btn_zxqh3_huanzhen")]).toEqual([
			true,
			true,
		]);

		await press(screen(), "btn_back");
		frames(1.4);
		expect(says(screen(), "lb_zxqh1_mingcheng")).toBe("Crane Formation");
		// This takes the Crane's position 2 from 0 to 1, level with the Snake's. The button then
		// gives way to the condition for level 2, and the server refuses the same step when asked
		// directly.
		await press(site(2), UPGRADE);
		expect([says(site(2), "lb_zxqh2_tiaojian"), shows(site(2), UPGRADE)]).toEqual([
			"Needs Snake Formation: position 2 at level 2",
			false,
		]);
		expect(ask(2301, { tacticalFormationId: tactic(2).Id, attackStationId: 2 })).toBe(CODE.ERROR);
	});

	// The columns after the name are the player's level, the site asked for, the level of the six
	// sites, the goods and the code. The first three cases own neither flags nor coins, so their
	// codes also show that level and site are judged before the price.
	test.each([
		["below level 48", 47, 1, 0, "", CODE.LEVELLIMIT],
		["a seventh site", 48, 7, 0, "", CODE.SITEERROR],
		["a full site", 48, 1, 20, "", CODE.MAXLEVEL],
		["without flags", 48, 1, 0, "6,0,2000;", CODE.LESSITEM],
		["without coins", 48, 1, 0, `4,${FLAG},1;`, CODE.GOLDNOTENOUGH],
	])("the server refuses %s", async (_what, level, attackStationId, siteLevel, goods, code) => {
		// Emptied before the goods are granted, so that a case has just the coins its goods bring:
		// 2000 in the one without flags, none in the others.
		account().role.roleinfo.coin = 0;
		await commander(level, goods, () => raise(1, siteLevel));
		// A copy, as the handler works on the record itself. Comparing it afterwards shows that a
		// refusal has taken and changed nothing.
		const before = structuredClone(account().role);
		expect(ask(2301, { tacticalFormationId: tactic(1).Id, attackStationId })).toBe(code);
		expect(account().role).toEqual(before);
	});
});

describe("the mastery", () => {
	/** From the home screen, with so many points of the first tactic taken. */
	async function master(taken: number, siteLevel: number, goods = ""): Promise<void> {
		// `levels` starts at index 0 with tactic 1. It is set on the server before the pages open,
		// so that they show it from the start.
		account().mastery.levels[0] = taken;
		await commander(52, goods, () => raise(1, siteLevel));
		await visit(LAYER_ID.ZHENRONG);
		await visit(LAYER_ID.MAIN);
		await press(screen(), "btn_zjm_gengduo");
		await press(host, "btn_zjm_zhenfa");
		frames(1.4);
	}
	const point = (level: number): Node => find(screen(), `point${level}`, Widget);
	// True for the point that is next in line, not for those already taken: with five taken, point
	// 5 gives false and point 6 true.
	const isOpen = (level: number): boolean => shows(point(level), "img_zfyd42_jihuo");

	test("the blinking point shows its costs and is inlaid; the sixth turns the page", async () => {
		await master(5, 6, `4,${WOOD_GEM},5;4,${SPIRIT},65;`);
		const { fight } = player;
		// Two dots for two reasons: the next point can be paid, and the five points taken have
		// already earned the first chest.
		expect([isOpen(5), isOpen(6), dotted(screen())]).toEqual([false, true, ["head1", "btn_zfyd5_jiangli"]]);
		await press(screen(), "point6");
		expect(texts(host)).toEqual(expect.arrayContaining(["Wood Gem", "5/5", "Broken Spirit", "65/60"]));
		await press(host, "btn_zfydjh_jihuo");
		frames(0.5);
		// A page holds six points, so taking the sixth moves from page 0 to page 1, where point 7
		// is next. The pop-up has closed by itself.
		expect([find(screen(), "pages", PageView).current, isOpen(6), isOpen(7), host.topActiveMagic]).toEqual([
			1,
			false,
			true,
			null,
		]);
		// 65 spirits less the price of 60 leave 5. The six points hold 17 gems, against the 3 that
		// the first chest asks for.
		expect([player.getItemNumByItemId(SPIRIT), says(screen(), "lb_zfyd5_jindu")]).toEqual([5, "17/3"]);
		expect(player.fight).toBeGreaterThan(fight);
		// The client's strength has to agree with what the server works out from its own record.
		expect(worthOfTeam(teamOf(account()))).toBe(player.fight);
		expect(says(point(8), "lb_zfyd42_tiaojian2")).toBe("Total level 16");

		await press(screen(), "btn_zfyd1_shuxingjiacheng");
		expect(texts(host).join(" ")).toMatch(/Attack.*\+60.*Life.*\+400.*Attack.*\+1%/);
	});

	test("a price that another phone's inlay has raised is not shown on", async () => {
		await master(1, 6, `4,${WOOD_GEM},9;4,${SPIRIT},99;`);
		await press(screen(), "point2");
		// The other phone: the server inlays point 2 while this client still shows its price.
		// Coming back to the foreground makes the client ask again, which closes the outdated
		// pop-up and opens point 3.
		ask(6004, { tacticalId: 1 });
		announce("game_on_show");
		await settled();
		expect([host.topActiveMagic, isOpen(3)]).toEqual([null, true]);

		await press(screen(), "point3");
		await press(host, "btn_zfydjh_ronglian");
		// The same again while the player is away melting gems. The return has to bring the new
		// state, not the pop-up for point 3 with its old price.
		ask(6004, { tacticalId: 1 });
		SceneManager.showLastLayer();
		await settled();
		expect([isOpen(3), isOpen(4)]).toEqual([false, true]);
	});

	test("with too few gems a question leads to the board; a tactic that he lacks and no bonus are told", async () => {
		await master(0, 1);
		await press(screen(), "head2");
		expect(told()).toBe(STRID.SWYY);
		await press(screen(), "btn_zfyd1_shuxingjiacheng");
		expect(told()).toBe(STRID.DQMYSX);
		await press(screen(), "point1");
		await press(host, "btn_zfydjh_jihuo");
		expect(texts(host)).toContain(STRID.TACTICALERROR8);
		await press(host.systemHintLayer, "btn_tzyzgqxtts_queding");
		expect([SceneManager.getCurLayerId(), host.topActiveMagic]).toEqual([LAYER_ID.EIGHTBATTLEMAINLAYER, null]);
	});

	test("a point waits for the levels of the sites, here and on the server", async () => {
		// Gems and spirits are there, but the sites stand at level 0. That alone keeps the pop-up
		// shut and the dot dark, and makes the server refuse.
		await master(0, 0, `4,${WOOD_GEM},9;4,${SPIRIT},99;`);
		await press(screen(), "point1");
		expect([host.topActiveMagic, dotted(screen()), ask(6004, { tacticalId: 1 })]).toEqual([
			null,
			[],
			CODE.TACTICAL_304,
		]);
		// Two different refusals: tactic 2 exists but this player lacks it, while there is no
		// tactic 6, as they end at five.
		expect([ask(6004, { tacticalId: 2 }), ask(6004, { tacticalId: 6 })]).toEqual([
			CODE.TACTICAL_302,
			CODE.TACTICALERROR,
		]);
	});

	test("the way back from melting gems shows the same tactic", async () => {
		// The tactic is granted before the callback runs. Otherwise `raise` would find no tactic 2
		// and fail.
		await has("37,2,1;", () => raise(2, 1));
		await master(0, 1);
		await press(screen(), "head2", "point1");
		await press(host, "btn_zfydjh_ronglian");
		expect(SceneManager.getCurLayerId()).toBe(LAYER_ID.TACTICALSMELT);
		SceneManager.showLastLayer();
		await settled();
		// The first page of the second tactic. Falling back to the first tactic would show the
		// Snake's name here.
		expect(texts(screen())).toContain("Crane Formation, One of Four");
	});

	test("the chest opens once enough gems are inlaid, also when the inlay's reply is lost", async () => {
		await master(1, 3, `4,${WOOD_GEM},2;4,${SPIRIT},20;`);
		await press(screen(), "btn_zfyd5_jiangli");
		expect([find(host, "btn_fbbxyl_lingqu", Button).bright, ask(6002, { id: 1 })]).toEqual([false, CODE.ERROR]);
		await press(host, "btn_fbbxyl_guanbi");
		await press(screen(), "point2");
		// The server takes the gems and counts the point, but the client has to learn of it from
		// the record read anew. Only then can it offer the chest.
		loseNextReply(6004);
		await press(host, "btn_zfydjh_jihuo");
		await caughtUp();

		const { ingot } = player;
		await press(screen(), "btn_zfyd5_jiangli");
		await press(host, "btn_fbbxyl_lingqu");
		// The chest pays 50 ingots, and the bar turns to the next goal: still 3 gems, now of 15.
		// Claiming the same chest again is refused.
		expect([player.ingot - ingot, says(screen(), "lb_zfyd5_jindu")]).toEqual([50, "3/15"]);
		expect(ask(6002, { id: 1 })).toBe(CODE.TACTICAL_306);
	});

	test("every gem of every tactic earns the last chest, and then the bar says so", async () => {
		// Five tactics with their 24 points each, and ten chests claimed, which leaves the last
		// one to open.
		account().mastery = { levels: [24, 24, 24, 24, 24], claimed: 10 };
		await master(24, 20);
		await press(screen(), "btn_zfyd5_jiangli");
		await press(host, "btn_fbbxyl_lingqu");
		expect([shows(screen(), "img_zfyd5_yilingqu"), shows(screen(), "btn_zfyd5_jiangli")]).toEqual([true, false]);
		expect([says(screen(), "lb_zfyd5_jindu"), ask(6004, { tacticalId: 1 })]).toEqual(["1200/1200", CODE.TACTICAL_307]);
	});

	test("the home asks once for its dot, and the next account sees nothing of it", async () => {
		account().mastery.levels[0] = 3;
		await commander(52);
		// Shown one right after the other, without waiting for answers in between. Still a single
		// request 6000 may go out.
		for (const id of [LAYER_ID.ZHENRONG, LAYER_ID.MAIN]) SceneManager.showLayer(id);
		await settled();
		await press(screen(), "btn_zjm_gengduo");
		expect([requestsOf(6000).length, dotted(screen()), dotted(host)]).toEqual([
			1,
			expect.arrayContaining(["btn_zjm_gengduo"]),
			expect.arrayContaining(["btn_zjm_zhenfa"]),
		]);

		// A tactic that the reply doesn't name counts for nothing, whatever its next point costs.
		MSG_tactical_info.recv({ inTacticalInfos: [{ tacticalId: 2, level: 24 }], tacticalRewardReceive: "11" });
		expect(FormationStrengthenManager.isShowRed(MSG_tactical_info.serverInfo)).toBe(false);
		// The reply kept in memory belongs to the former account. Under the new uid it must
		// neither light a dot nor add to the bar, which starts at "0/3" below although that reply
		// named 24 points.
		DataManager.uid = "another";
		expect(FormationStrengthenManager.isShowRed(MSG_tactical_info.serverInfo)).toBe(false);
		host.removeAllLayers();
		await commander(52);
		await visit(LAYER_ID.MAGIC_STUDY_MAIN);
		expect(says(screen(), "lb_zfyd5_jindu")).toBe("0/3");
	});

	test("a reply's tactics and points count as far as there are such, whatever their numbers", () => {
		const most = 2 ** 31 - 1;
		// Of these ids just 1 names a tactic. The others lie past the end, far past it, or below
		// the first, and must not leave entries in the list, be it from the full reply or from a
		// single inlay.
		const levels = [1, 6, most, 0, -1].map((tacticalId) => ({ tacticalId, level: most }));
		MSG_tactical_info.recv({ inTacticalInfos: levels });
		for (const inTacticalInfo of levels) MSG_tactical_inlay.recv({ inTacticalInfo });
		expect(MSG_tactical_info.serverInfo.inTacticalInfos).toEqual([most]);
		// The huge level is kept as it came, but the sum of the bonuses stops at the 24 points
		// that exist.
		const totals = (level: number) => bonusOf(pointsUpTo(1, level));
		expect(totals(most)).toEqual(totals(24));
	});

	// The lowest reward without a claim is next, in whatever order the claims stand. In
	// "2=1,1=1,3=0," the first two are claimed and 3 is not, so 3 follows; in "2=1,3=1" the gap at
	// 1 counts. A value that is no number, as in "2=x", is no claim.
	test.each([
		["-1", 1],
		["", 1],
		["2=1,1=1,3=0,", 3],
		["2=1,3=1", 1],
		["1=1,2=x", 2],
	])("the claims '%s' leave reward %i as the next", (state, next) => {
		expect(getTacticalRewardRecerveInfo(state)).toBe(next);
	});
});
