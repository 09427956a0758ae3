/*
 * Sends the activity hub's messages straight to the registered handlers and checks the answers,
 * the letters and what is left in the account; the last test only reads the fund's table. Each
 * test begins with a reset clock and an empty store, and moves on to later days with
 * `clock.advance`, so days are counted from that start. Requests go through `ask`, while levels
 * and deeds are set on the account directly. An answer is an object when something was granted and
 * a number when it was refused.
 */
import { beforeEach, expect, test } from "vitest";
import type { Replies, Requests } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { STRID } from "#cfg/texts";
import { ActivityType } from "#model/activity/activity-type";
import { FUND, FUND_KIND, readSurfaceKaiFuJj } from "#model/activity/fund";
import { getSevenDayLoginInfo } from "#model/activity/goals";
import { DataManager } from "#model/data-manager";
import { cities } from "#model/tables/cities";
import { MSG_RESULT_ACTIVITY } from "#msg/activity-claims";
import type { MsgId } from "#net/net";
import "../game";
import { accountOf, FILLED, useStore } from "../accounts";
import { clock, DAY } from "../clock";
import { did } from "../deeds";
import { goodsOf } from "../goods";
import { handlers, REFUSED } from "../handlers";
import { Store } from "../store";
import { asTold } from "./activity-claims";
import { credit } from "./recharge";

const { NOT_REACHED, NOT_RUNNING, CLAIMED, VIP_TOO_LOW, BUY_NUMREACHED } = MSG_RESULT_ACTIVITY;
const PLAYER = "player";

/**
 * Message ids are strings here, but the handlers are kept by number. The cast hides that a refusal
 * comes back as a number, and an id without a handler gives undefined instead of throwing.
 */
const ask = <Id extends MsgId>(id: Id, request: Partial<Requests[Id]> = {}, uid = PLAYER) =>
	handlers.get(Number(id))?.({ ...request, uid }) as Replies[Id];

beforeEach(() => {
	clock.set();
	useStore(new Store());
});

test.each<[MsgId, object, number]>([
	["3019", {}, CLAIMED],
	["3022", {}, NOT_REACHED],
	["3032", {}, NOT_REACHED],
	["3033", { daylimit: 3 }, NOT_REACHED],
	["3034", {}, NOT_REACHED],
	["3002", { chooseindex: 1 }, NOT_RUNNING],
	["3004", { id: 1 }, NOT_RUNNING],
	["3007", { rewardid: 1 }, NOT_REACHED],
	["3008", { type: 2, Viplevel: 5 }, VIP_TOO_LOW],
	["3008", { type: 1, Viplevel: 3 }, REFUSED],
	["3010", { type: 2, id: 1 }, REFUSED],
	["3010", { type: 2, id: 10, index: 0 }, REFUSED],
	["3010", { type: 4, id: 16 }, NOT_RUNNING],
	["3018", { id: 2 }, NOT_REACHED],
	["3020", { day: 1, rewardid: 1 }, NOT_RUNNING],
	["3021", { goal: 10 }, NOT_REACHED],
	["3031", { fightid: 16 }, NOT_REACHED],
])("%s with %o is refused with %i, and changes nothing", (id, request, code) => {
	// The login comes first, so that what it changes in the role is in both pictures. The copy
	// must be deep: handlers write into the role itself, and a mere reference would equal it
	// whatever they did. The array is filled from left to right, so the role is read after the
	// request.
	ask("1101");
	const before = structuredClone(accountOf(PLAYER).role);
	expect([ask(id, request), accountOf(PLAYER).role]).toEqual([code, before]);
});

test.each<[MsgId, object, number, number]>([
	["3003", {}, 0, REFUSED],
	["3006", {}, 8, BUY_NUMREACHED],
	["3007", { rewardid: 2 }, 1, CLAIMED],
	["3004", { id: 8 }, 1, CLAIMED],
	["3008", { type: 1, Viplevel: 9 }, 1, CLAIMED],
	["3008", { type: 2, Viplevel: 9 }, 1, CLAIMED],
	["3009", { type: 1 }, 1, REFUSED],
	["3010", { type: 2, id: 7 }, 3, BUY_NUMREACHED],
	["3018", { id: 1 }, 1, CLAIMED],
	["3031", { fightid: 13 }, 1, CLAIMED],
])("%s with %o is granted %i times", (id, request, times, code) => {
	// One request more than may be granted: with 8 times, nine are sent, and only the ninth may
	// bring the code. With 0 the first one is refused already.
	const answers = Array.from({ length: times + 1 }, () => ask(id, request, FILLED));
	expect(answers.map((answer) => (typeof answer === "object" ? "granted" : answer))).toEqual([
		...Array(times).fill("granted"),
		code,
	]);
});

test("the road and the daily dungeons pay double on their days", () => {
	const dungeon = cities.getBaseDailyDuplicateById.all()[0];
	const prize = goodsOf(dungeon?.reward ?? "").at(-1)?.count ?? 0;
	const pay = (): (number | undefined)[] => [
		ask("4003", {}, FILLED).guajirecord?.rewardcoin,
		ask("1206", { duplicateId: int(dungeon?.ID) }, FILLED).winStr2,
	];
	// The days add up: the base is taken on day 0, the second look is on day 5, the third on day
	// 19. On day 5 only the road doubles, on day 19 only the dungeon.
	const [coins = 0] = pay();
	clock.advance(5 * DAY);
	expect(pay()).toEqual([2 * coins, prize]);
	clock.advance(14 * DAY);
	expect(pay()).toEqual([coins, 2 * prize]);
});

test("a feature that is locked has neither goals nor a double drop", () => {
	const turn = (level: number): number | undefined => {
		accountOf(PLAYER).role.roleinfo.level = level;
		return ask("3001").activityid9?.activityid9;
	};
	clock.advance(3 * DAY);
	expect([turn(9), turn(10)]).toEqual([undefined, ActivityType.ACTIVITY_JINGJICHANG1]);
});

test("goals count from a player's first day on, though he has not looked at the hub on it", () => {
	ask("1101");
	did(accountOf(PLAYER), "idleFight", 9);
	clock.advance(DAY);
	expect(ask("3001").activityid9?.functioncount).toBe(9);
});

test("every week has seven gifts at every level, and begins anew", () => {
	const account = accountOf(PLAYER);
	for (let week = 1; week <= 13; week++) {
		for (const level of [1, 49, 50, 120]) {
			account.role.roleinfo.level = level;
			expect(asTold(account, ask("3001"), getSevenDayLoginInfo)).toHaveLength(7);
		}
		// The same gift can be claimed again only because the new week has forgotten the claim of
		// the last one.
		expect([ask("3001").week, ask("3018", { id: 1 })]).toEqual([week, { sevenreward: "1,1,0" }]);
		clock.advance(7 * DAY);
	}
});

test("what was earned for goals and logins and not claimed in time comes by letter, once", () => {
	const account = accountOf(PLAYER);
	const comeAfter = (days: number): string[] => {
		clock.advance(days * DAY);
		ask("1101");
		const ofHub = [STRID.HJBF, STRID.LHSF] as (string | undefined)[];
		// `splice(0)` empties the letters, so each call tells only what has come since the one
		// before; letters with other titles are dropped unseen.
		return account.rewards.splice(0).flatMap(({ title, info = "" }) => (ofHub.includes(title) ? info : []));
	};
	comeAfter(0);
	did(account, "idleFight", 30);
	// He takes the goal of 10 himself, so the letter on day 3 holds only what 30 fights earned
	// beyond it.
	ask("3021", { goal: 10 });
	expect(comeAfter(2)).toEqual([]);
	expect(comeAfter(1)).toEqual(["4,70018,20;4,70025,2;"]);
	ask("3018", { id: 2 });
	// He has come on three days; of the third day's heroes he gets the first.
	expect(comeAfter(4)).toEqual(["7,0,50;4,70025,2;1,80026,1;"]);
	expect(comeAfter(1)).toEqual([]);
});

/** By the days of the fortnight on which each begins, and on which its letter comes. */
test.each([
	[STRID.JR_SHUANGSHIER, 0, 3],
	[STRID.JH_BIAOTI, 3, 7],
	["Gifts of the horse race", 7, 12],
	[STRID.JR_SHUANGSHIYI, 12, 14],
	["Single recharge", 1, 5],
	["Total recharge", 8, 14],
])("what a recharge has earned in the event %s comes by letter, though nobody looked at it", (title, from, until) => {
	clock.advance(from * DAY);
	const account = accountOf(PLAYER);
	account.role.roleinfo.level = 60;
	const product = DataManager.getBaseChongZhiInfoById.all().find(({ RMB, leixing }) => RMB === "30" && leixing !== "2");
	ask("1101");
	credit(account, product ?? expect.unreachable());
	const lettersAfter = (days: number): (string | undefined)[] => {
		clock.advance(days * DAY);
		ask("1101");
		return account.rewards.flatMap((letter) => (letter.title === title ? letter.info : []));
	};
	// With an event from 3 to 7 this looks on day 6 and the next step on day 7: the letter may not
	// come sooner. Letters are not taken out here, so an unchanged list a day later proves that no
	// second one was sent.
	expect(lettersAfter(until - from - 1)).toEqual([]);
	const letters = lettersAfter(1);
	expect(letters).toEqual([expect.stringContaining(",")]);
	expect(lettersAfter(1)).toEqual(letters);
});

test("the fund's steps add up to what it promises", () => {
	const steps = readSurfaceKaiFuJj(FUND_KIND.KAIFU).flatMap(({ rewardArr }) => rewardArr);
	expect(steps.reduce((sum, { num = 0 }) => sum + num, 0)).toBe(FUND.returns);
});
