/** The guild war, played by taps against the local server. */
import { describe, expect, test } from "vitest";
import { LAYER_ID } from "#cfg/layer-id";
import type { Replies } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { announce, find, type Node, touches, Widget } from "#kit";
import { DataManager } from "#model/data-manager";
import { JTZ_STATE } from "#model/guild-war/kinds";
import { warRecord } from "#model/guild-war/record";
import type { MsgId } from "#net/net";
import { SceneManager } from "#ui/framework/scene-manager";
import type { OfferedHero } from "#ui/guild-war/hero-ticks";
import type { RowList } from "#ui/widgets/row-list";
import { type Account, accountOf } from "../server/accounts";
import { clock, DAY, HOUR, weekHere } from "../server/clock";
import { admit, type Guild } from "../server/features/guild-record";
import { warOf } from "../server/features/guild-war-days";
import { found } from "../server/features/guilds";
import { weighHeroes } from "../server/fights/fight";
import { grant } from "../server/goods";
import { handlers } from "../server/handlers";
import { madeUp } from "../server/people";
import { enterBuilding, guildNamed, inGuild, isAt, typeIn } from "./support/guild-life";
import {
	account,
	atHour,
	has,
	host,
	loseNext,
	offline,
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
	sitThroughFight,
	texts,
	told,
	visit,
} from "./support/newcomer";
import { peer } from "./support/peer";
import { answered, caughtUp, frames, until } from "./support/player";

/**
 * Node names that several tests tap; what one tap does depends on the screen open at that moment,
 * so tests check where they are afterwards.
 */
const SIGN_UP = "btn_jtjtzbm2_baoming";
const CONFIRM = "btn_jtjtzxzwj3_queding";
/**
 * These are hero kinds, not sequence ids. The same kind can belong to several players, so requests
 * name a hero by the id that field() gives back, or by a rented id such as "1@rival".
 */
const [CAO_CAO, SIMA_YI, LIU_BEI, ZHUGE_LIANG, SUN_QUAN, ZHOU_YU, DIAO_CHAN, GOLDEN_CUB] = [
	80001, 80002, 80003, 80004, 80005, 80006, 80007, 85003,
];

/**
 * Speaks to the server as the player himself, past the screens. Tests use it to compare what a
 * screen shows with what the server holds, and to see that the server also refuses what a screen
 * forbids.
 */
const ask = <Id extends MsgId>(id: Id, fields = {}): Replies[Id] => peer(DataManager.uid)(id, fields) as Replies[Id];

/** The lead and these heroes are the formation. Gives their sequence ids. */
function field(own: Account, ...kinds: number[]): string[] {
	const { role } = own;
	// Two kinds, 80001 and 80002, make the string "1,80001,1;1,80002,1;".
	grant(own, kinds.map((kind) => `1,${kind},1;`).join(""));
	const ids = role.roletank.slice(-kinds.length).map(({ id }) => id);
	const [Site2 = "", Site3 = "", Site4 = "", Site5 = "", Site6 = ""] = ids;
	Object.assign(role.rolematrix, { Site1: role.roleinfo.tankSeqid, Site2, Site3, Site4, Site5, Site6 });
	weighHeroes(own);
	return ids;
}

/**
 * The first two kinds are lent to the guild; further ones only stand in the formation. With Cao
 * Cao, Sima Yi and Liu Bei, the first two are lent and Liu Bei is not. The check inside stops a
 * test at once if its preparation was refused.
 */
function signUp(uid: string, ...kinds: number[]): void {
	const [tankSeqid1, tankSeqid2] = field(accountOf(uid), ...kinds);
	expect(peer(uid)("6934", { tankSeqid1, tankSeqid2 })).toEqual({ state: 1 });
}

/**
 * Noon lies within the hours of signing up. The first member named leads the guild. Object.assign
 * changes the server's own record and gives that same object back, so tests can read later changes
 * from it.
 */
async function atWar(...members: string[]): Promise<Guild> {
	await atHour(12);
	return Object.assign(await inGuild(...members), { level: 2 });
}

/**
 * Leaves the player before the line-up with Cao Cao, Sima Yi and Liu Bei in slots 2 to 4, and
 * further own heroes from slot 5 on. The mates lend four heroes. Rival's Cao Cao is of a kind the
 * player has too, which is what the negative kinds of tick() are for.
 */
async function inLineUp(...own: number[]): Promise<Guild> {
	const guild = await atWar("me", "rival", "third");
	signUp(DataManager.uid, CAO_CAO, SIMA_YI, LIU_BEI, ...own);
	signUp("rival", CAO_CAO, SUN_QUAN);
	signUp("third", ZHOU_YU, DIAO_CHAN);
	await has("");
	await enterBuilding("juntuanzhan");
	return guild;
}

/** Taps the boxes of these kinds; of a kind that is offered twice, a negative one is the rented. */
async function tick(...kinds: number[]): Promise<void> {
	const list = find(host, "list", Widget) as RowList<OfferedHero>;
	for (const kind of kinds) {
		// The player's own heroes stand before the rented ones, so for -80001 the search from the
		// end finds Rival's Cao Cao, and for 80001 the search from the start finds the player's
		// own.
		const at = list.entries[kind < 0 ? "findLastIndex" : "findIndex"](({ tankId }) => tankId === Math.abs(kind));
		// The row is scrolled into view and a frame is run before its cell is asked for, since a
		// row out of sight may have no cell to tap.
		list.centerRow(at);
		frames(0.1);
		await press(list.cellAtIndex(at) as Node, "cb_jtjtzxzwj2_xuanze");
	}
}

/** Lets the playback run to its end, and gives what the overlays said. */
async function watch(): Promise<string[]> {
	// Keyed by the overlay node, so an overlay seen in several samples counts once and keeps its
	// latest words. A Map keeps the order of insertion, which makes the result one sentence per
	// round, in the order of the rounds.
	const said = new Map<Node, string>();
	await until("the playback's end", () => {
		frames(0.4);
		const overlay = host.armyGroupFightResult;
		if (overlay) said.set(overlay, says(overlay, "lb_fbjssln3_dengji"));
		return !isAt(LAYER_ID.ARMYGROUPFIGHT_BATTLE);
	});
	await settled();
	return [...said.values()];
}

describe("signing up", () => {
	// The rows stand on both sides of the limits: signing up opens at 8, the line-up shows at 19,
	// the fight at 20, and at 21 it is over. From 20 o'clock on the next sign-up is a day away. At
	// 20 o'clock the state also depends on having signed up.
	test.each([
		[7, false, JTZ_STATE.CANT, 0],
		[8, false, JTZ_STATE.REGISTER, 0],
		[19, true, JTZ_STATE.LINEUP, 0],
		[20, true, JTZ_STATE.FIGHT, 1],
		[20, false, JTZ_STATE.CANT, 1],
		[21, true, JTZ_STATE.CANT, 1],
	])("at %i o'clock, signed up: %s", async (hour, hasSignedUp, whichState, signUpNeedDayCount) => {
		await atWar("me");
		if (hasSignedUp) signUp(DataManager.uid, CAO_CAO, SIMA_YI);
		await atHour(hour, 1);
		// The two replies are merged, so that one comparison covers both the state and the day
		// count.
		expect({ ...ask("6931"), ...ask("6932") }).toMatchObject({ whichState, signUpNeedDayCount });
	});

	test("the home button leads there; exactly two heroes are lent, once, though the rent list fails", async () => {
		const guild = await atWar("me");
		const [cao, , liu] = field(account(), CAO_CAO, SIMA_YI, LIU_BEI);
		await has("");
		await visit(LAYER_ID.MAIN);
		await press(screen(), "btn_zjm_juntuanzhan");
		await settled();
		await press(screen(), SIGN_UP);
		await tick(LIU_BEI);
		await press(host, CONFIRM);
		// One hero is too few. Ticking Cao Cao then makes two, and Sima Yi as a third is turned
		// down, so the count stays at 2/2.
		expect(told()).toBe(STRID.QXZLMW);
		await tick(CAO_CAO, SIMA_YI);
		expect([told(), says(host, "lb_jtjtzxzwj3_xuanzeshu")]).toEqual([STRID.ZNCJLG, "2/2"]);

		// The sign-up itself succeeds and the request for the rent list after it is lost. The
		// second tap on the button must not sign up again: one 6934 and one soldier are expected.
		// The ids come in the order of ticking, Liu Bei before Cao Cao.
		loseNext(6935);
		await press(host, CONFIRM);
		await caughtUp();
		await press(host, CONFIRM);
		expect(requestsOf(6934)).toMatchObject([{ tankSeqid1: liu, tankSeqid2: cao }]);
		expect([isAt(LAYER_ID.ARMYGROUPFIGHTADJUSTLINEUP), host.popUps, warOf(guild).today.soldiers.length]).toEqual([
			true,
			[],
			1,
		]);
	});

	test("the home button tells an expelled player of it, and goes", async () => {
		await atWar("rival", "me");
		// The home screen does not ask again within seconds.
		frames(10);
		await visit(LAYER_ID.MAIN);
		// Rival leads this guild, so the server accepts the expulsion. The client hears nothing of
		// it until the button is tapped.
		peer("rival")("6908", { guidUid: DataManager.uid });
		await press(screen(), "btn_zjm_juntuanzhan");
		expect([told(), shows(screen(), "btn_zjm_juntuanzhan")]).toEqual([STRID.NYBYCL, false]);
	});

	test("the leader's limit is a whole number, and who is below it is refused", async () => {
		await atWar("me", "rival");
		await enterBuilding("juntuanzhan", "btn_jtjtzbm2_xianzhi");
		// Digits alone are accepted: "1e9" is turned down although Number() would read it as a
		// whole number. A space at the end does no harm, and "900000 " is stored as 900000.
		for (const [typed, tip] of [
			["", STRID.SRCW],
			["1e9", STRID.ZLSZBZ],
			["-5", STRID.ZLSZBZ],
			["900000 ", STRID.SZCG],
		] as const) {
			typeIn(host, "tf_jtjtzbmxz_zhanli", typed);
			await press(host, "btn_jtjtzbmxz_queding");
			expect(told()).toBe(tip);
		}
		// 102 is the server's answer to a member who tries to set the limit; the leader's value
		// stays.
		expect([Number(says(screen(), "lb_jtjtzbm2_paiming")), peer("rival")("6944", { battleFight: "0" })]).toEqual([
			900_000, 102,
		]);
		await press(screen(), SIGN_UP);
		// The player's own strength is below 900000, so the tap ends in a tip without opening the
		// choice of heroes. Asked directly, the server refuses as well, with state 103.
		expect([told(), host.popUps, ask("6934")]).toEqual([STRID.ZLWDYQ, [], { state: 103 }]);
		await press(screen(), "btn_jtjtzbm2_zhanbao");
		expect(told()).toBe(STRID.SWZB);
	});

	test("a phone that was locked tells how much time is left", async () => {
		await atWar("me");
		await atHour(12, 30);
		await enterBuilding("juntuanzhan", "btn_jtjtzbm2_baoming");
		// The text begins with the hours, and parseInt stops at the first character that is no
		// digit. Comparing two readings keeps the test free of the exact hour at which the
		// countdown ends.
		const left = (): number => Number.parseInt(says(screen(), "lb_jtjtzbm2_shijian"), 10);
		const before = left();
		// The clock jumps without frames being run, as on a sleeping phone. Only the announced
		// return can make the screen count anew.
		clock.advance(3 * HOUR);
		announce("game_on_show");
		await settled();
		expect(before - left()).toBe(3);
	});

	test("made-up mates sign up and lend, and leave room", async () => {
		const guild = await atWar("me");
		for (let n = 1; n <= 46; n++) admit(guild, madeUp(n).uid);
		await atHour(19, 59);
		// 24 of the 46 mates have signed up one minute before the battle. Two heroes from each of
		// them make the 48 in the rent list.
		expect([ask("6932").signUpCount, ask("6935").rentTankList.length]).toEqual([24, 48]);
	});
});

describe("the line-up", () => {
	test("a place is taken, unless another was quicker", async () => {
		await inLineUp();
		// Positions count from zero, so X 2 in row 0 is the button btn_place3. Rival takes it
		// behind the client's back, and the player's screen still shows it free when he taps.
		peer("rival")("6938", { positionX: 2, positionY: 0 });
		// Looked up anew at each use, because the list may have filled or replaced its cells since
		// the last tap.
		const front = (): Node => (find(screen(), "list", Widget) as RowList<unknown>).cellAtIndex(0) as Node;
		await press(front(), "btn_place3");
		expect([told(), says(front(), "lb_jtjtzbz2_mingcheng3")]).toEqual([STRID.QCXXZ, "Rival"]);
		await press(front(), "btn_place1");
		await press(front(), "btn_place5");
		// Taking place 5 gives up place 1, so the player never stands in two places.
		expect([1, 5].map((n) => says(front(), `lb_jtjtzbz2_mingcheng${n}`))).toEqual([STRID.KQUE, player.rolename]);
	});

	test("a dragged hero swaps slots; dropped elsewhere he returns", async () => {
		await inLineUp();
		const middle = (name: string): [number, number] => {
			const { x, y, width, height } = find(screen(), name, Widget).worldRect;
			return [x + width / 2, y + height / 2];
		};
		// The three drops are on a label that is no slot, on the hero's own slot, and on slot 4.
		// The first two must send nothing, which is why a single request is expected. The last one
		// exchanges Cao Cao and Liu Bei.
		for (const target of ["lb_jtjtzbz1_zhanli", "img_jtjtzbz1_juese2", "img_jtjtzbz1_juese4"]) {
			touches.began(0, ...middle("img_jtjtzbz1_juese2"));
			touches.moved(0, ...middle(target));
			touches.ended(0, ...middle(target));
			await settled();
		}
		expect(requestsOf(6939)).toMatchObject([{ site1: 2, site2: 4 }]);
		expect([2, 4].map((n) => says(screen(), `lb_jtjtzbz1_mingcheng${n}`))).toEqual(["Liu Bei", "Cao Cao"]);
	});

	test("a team is picked by five rules, and heroes added to it are sent", async () => {
		await inLineUp();
		await has(`1,${ZHUGE_LIANG},1;`);
		await press(screen(), "btn_jtjtzbz1_buzhen");
		// Own Cao Cao is in the team already: he may not be taken out, and Rival's Cao Cao may not
		// join as his double. Sun Quan and Zhou Yu then fill slots 5 and 6, and Zhuge Liang is one
		// too many.
		for (const [kinds, tip] of [
			[[CAO_CAO], STRID.BXBLSG],
			[[-CAO_CAO], STRID.BKSZXT],
			[[SUN_QUAN, ZHOU_YU, ZHUGE_LIANG], STRID.SLYDSX],
		] as const) {
			await tick(...kinds);
			expect(told()).toBe(tip);
		}
		await press(host, CONFIRM);
		expect([5, 6].map((n) => says(screen(), `lb_jtjtzbz1_mingcheng${n}`))).toEqual(["Sun Quan", "Zhou Yu"]);

		await press(screen(), "btn_jtjtzbz1_buzhen");
		// Without Sun Quan the team is one short and cannot be confirmed. Diao Chan completes it,
		// but the server refuses once; the window must stay open with its ticks, so that a second
		// tap succeeds.
		await tick(SUN_QUAN);
		await press(host, CONFIRM);
		expect(told()).toBe(STRID.SXWJGS);
		await tick(DIAO_CHAN);
		refuseNext(6936, 2);
		await press(host, CONFIRM);
		expect(told()).toBe(STRID.MWJDQB);
		await press(host, CONFIRM);
		expect([host.popUps, requestsOf(6936).length]).toEqual([[], 2]);
	});

	test("a dragon cub of the formation stays in the war team, or makes room", async () => {
		await inLineUp(GOLDEN_CUB);
		// The cub starts in slot 5, and Sun Quan takes the free slot 6 beside it. In the second
		// pass the tap on the cub unticks it, and Zhou Yu gets the slot it left, so the names read
		// Zhou Yu, Sun Quan.
		for (const kinds of [[SUN_QUAN], [GOLDEN_CUB, ZHOU_YU]]) {
			await press(screen(), "btn_jtjtzbz1_buzhen");
			await tick(...kinds);
			await press(host, CONFIRM);
		}
		expect([5, 6].map((n) => says(screen(), `lb_jtjtzbz1_mingcheng${n}`))).toEqual(["Zhou Yu", "Sun Quan"]);
	});

	test("a third rented hero is refused, by the pick and by the server", async () => {
		await inLineUp();
		// Shortens the team in the client's record to make room for three more. Otherwise the
		// limit of the whole team would answer before the limit of rented heroes.
		warRecord().formationTankInfoList.length = 2;
		await press(screen(), "btn_jtjtzbz1_buzhen");
		await tick(SUN_QUAN, ZHOU_YU, DIAO_CHAN);
		expect(told()).toBe(STRID.ZJWJYD);
		// A rented id is the place among the lender's two heroes and his uid: "1@rival" is Sun
		// Quan, "0@third" Zhou Yu and "1@third" Diao Chan.
		expect(ask("6936", { tankSeqid: ["1@rival", "0@third", "1@third"] })).toBe(0);
	});
});

describe("the battle", () => {
	test("plays three rounds when the countdown ends; reports, replay and prize agree with it", async () => {
		const guild = await inLineUp();
		await atHour(19, 30);
		// The window for picking heroes is left open on purpose: the start of the battle has to
		// close it as well as change the screen.
		await enterBuilding("juntuanzhan", "btn_jtjtzbz1_buzhen");
		// The phone lies locked until the battle.
		await atHour(20, 0, 1);
		frames(5);
		expect([isAt(LAYER_ID.ARMYGROUPFIGHT_BATTLE), host.armyGroupFightRentTankLayer === null]).toEqual([true, true]);
		const said = await watch();
		const battles = ask("6941").oneDayNewspaperList[0]?.oneGuildBattleList ?? [];
		// Who wins is not fixed here. The server's list gives the outcome, and the overlays,
		// points and prize are compared with it.
		const wins = battles.map(({ winnerName }) => winnerName === guild.name);
		expect([isAt(LAYER_ID.ARMYGROUP), wins.length]).toEqual([true, 3]);
		expect(said).toEqual(wins.map((won) => (won ? "Oath has won" : "Oath has lost")));

		await atHour(20, 31);
		await enterBuilding("juntuanzhan", "btn_jtjtzbm2_zhanbao");
		// A won round brings 30 points and a lost one 5; win, loss, win would be 65 in the guild's
		// total.
		const points = wins.map((won) => (won ? 30 : 5));
		expect(texts(host).filter((words) => words.startsWith("+"))).toEqual(points.map((one) => `+${one}`));
		expect(says(screen(), "lb_jtjtzbm2_jifen")).toBe(String(points.reduce((sum: number, one) => sum + one, 0)));
		await press(host, "btn_jtjtzzblb2_xiangqing");
		frames(1);
		// The filter leaves the player's own duel, so one link to a replay remains. Its verdict is
		// read before the replay is opened, since the replay has to end with the same one.
		await press(host, "cap_filter");
		frames(1);
		expect(shownIn(host).filter(({ name }) => name === "lb_jtjtzzbxq2_chakan")).toHaveLength(1);
		const verdict = `${player.rolename} has ${shows(host, "img_jtjtzzbxq2_sheng1") ? "won" : "lost"}`;
		await press(host, "lb_jtjtzzbxq2_chakan");
		expect(await sitThroughFight()).toContain(verdict);
		expect([isAt(LAYER_ID.ARMYGROUPFIGHT), SceneManager.isFight]).toEqual([true, false]);

		const prizes = () => account().rewards.filter(({ title }) => title === "Guild war");
		expect(prizes()).toEqual([]);
		// Sunday's battle is still to come, though another week has begun where the servers stand.
		const untilSunday = 7 - new Date(clock.now()).getDay();
		// From about half past eight in the evening this leads to Sunday afternoon, before the
		// last battle. On a Wednesday getDay() is 3, which gives four days less four hours. The
		// eight hours added later pass midnight, when the prize is due.
		clock.advance(untilSunday * DAY - 4 * HOUR);
		await has("");
		expect(prizes()).toEqual([]);
		clock.advance(8 * HOUR);
		await has("");
		// A second visit must not bring a second prize; the comparison below expects exactly one.
		await has("");
		expect(prizes()).toMatchObject([{ des: expect.stringContaining("rank 26"), info: "7,0,80;10,0,700;35,0,100;" }]);
	});

	test("a guild's final rank is the same for all its members, whoever of the others looks in between", async () => {
		const oath = await atWar("me", "rival");
		const pact = Object.assign(found("Pact", 2, accountOf("third").uid), { level: 2 });
		for (const uid of [DataManager.uid, "rival", "third"]) signUp(uid, CAO_CAO, SIMA_YI);
		await atHour(21);
		// Below all made-up guilds. Nobody has seen the battles of the other one, which bring it 15 points at least.
		const week = weekHere(clock.now());
		warOf(oath).war.points[week] = 100;
		// Three unseen rounds of at least 5 points lift Pact from 90 to 105 or more, past Oath's
		// 100. Oath must therefore be 27th; it would be 26th if Pact's battles were left out of
		// the count.
		Object.assign(pact.war?.points ?? {}, { [week]: 90 });
		clock.advance(7 * DAY);
		const rankToldTo = (uid: string): string | undefined => {
			peer(uid)("1101");
			return accountOf(uid).rewards.find(({ title }) => title === "Guild war")?.des;
		};
		// The first member's rank is read before players of two other guilds look at the war.
		// Rival, of the first member's own guild, asks after them and must be told the same.
		const first = rankToldTo(DataManager.uid);
		peer("third")("6931");
		admit(guildNamed("Red Sails"), accountOf("fourth").uid);
		peer("fourth")("6931");
		expect([first, rankToldTo("rival")]).toEqual(Array(2).fill(expect.stringContaining("rank 27 ")));
	});

	test("every duel's report has the listed winner, and wounds are carried on", async () => {
		const guild = await atWar("me");
		for (let n = 1; n <= 20; n++) admit(guild, madeUp(n * 40).uid);
		signUp(DataManager.uid, CAO_CAO, SIMA_YI);
		await atHour(20, 1);
		const { battleUid } = ask("6941").oneDayNewspaperList[0]?.oneGuildBattleList?.[1] ?? {};
		const { battleRecordList, reportMemberAList } = ask("6940", { round: 2 });
		// Holds what each fighter of side A has left, starting from his full strength in this
		// round. The loop has to follow the order of the duels, since each one changes what the
		// next begins with.
		const lives = new Map(reportMemberAList.map(({ playerUUid, totalHp }) => [playerUUid, totalHp]));
		const duels = ask("6942", { battleUid }).all?.newspaperList ?? [];
		for (const [at, { roundCount, result }] of duels.entries()) {
			const { BattleReport } = ask("6943", { battleUid, roundCount });
			const { memberUidA, overHpA } = battleRecordList[at] ?? {};
			// The strength with which side A enters the duel, summed over its heroes. Someone who
			// left his last duel with 400 of 1000 has to come in with 400.
			const entered = BattleReport?.teamList?.[0]?.tankInfo?.reduce((sum, { Hp = 0 }) => sum + Hp, 0);
			expect([BattleReport?.result === 1, entered]).toEqual([result === 1, lives.get(memberUidA)]);
			lives.set(memberUidA, overHpA);
		}
		// Neither dead nor unhurt at the end. At least one such fighter, and both kinds of result,
		// must occur, or the loop above would have proved little.
		const wounded = reportMemberAList.filter(
			({ playerUUid, totalHp }) => ![0, totalHp].includes(lives.get(playerUUid)),
		);
		expect(wounded.length).toBeGreaterThan(0);
		expect([new Set(duels.map(({ result }) => result)).size, lives.has(DataManager.uid)]).toEqual([2, true]);
	});

	test("a bye shows one guild alone; a refused round ends in the hall", async () => {
		await atWar("me");
		const honest = handlers.get(6940) ?? expect.unreachable();
		const bye = { newsPaperResult: 1, guildNameB: "Oath", reportMemberBList: [{ playerUUid: "1", totalHp: 9 }] };
		// Answers once with the bye and puts the real handler back in the same call; Map.set
		// returns the map, which is truthy, so the expression gives bye. The next round is then
		// asked of the real handler, which refuses it at noon.
		handlers.set(6940, () => handlers.set(6940, honest) && bye);
		SceneManager.showLayer(LAYER_ID.ARMYGROUPFIGHT_BATTLE);
		await settled();
		expect(["panel_guild1", "panel_guild2", "panel_meeting"].map((name) => shows(screen(), name))).toEqual([
			false,
			true,
			false,
		]);
		expect([await watch(), isAt(LAYER_ID.ARMYGROUP)]).toEqual([["Oath has a bye"], true]);
	});

	test.each(["the server is gone", "the player leaves"])("nothing runs on when %s", async (what) => {
		await inLineUp();
		await atHour(20, 1);
		await enterBuilding("juntuanzhan");
		frames(3);
		if (what === "the player leaves") await visit(LAYER_ID.MALL);
		else await offline(async () => expect(await watch()).toHaveLength(1));
		// Taken after the playback has ended or been left. Thirty more seconds must bring no
		// further request for a round, no window and no change of screen.
		const [shown, asked] = [screen(), sent().filter((id) => id === "6940").length];
		frames(30);
		await answered();
		expect([screen() === shown, host.popUps, sent().filter((id) => id === "6940").length]).toEqual([true, [], asked]);
	});
});
