/** What a day or a week has earned and nobody has claimed. */
import { describe, expect, test } from "vitest";
import type { Replies } from "#cfg/messages.gen";
import { STRID } from "#cfg/texts";
import { TWELVE_CLAIM } from "#msg/festival";
import { SOUL_CLAIM } from "#msg/soul-gathering";
import type { Account } from "../server/accounts";
import { clock, DAY } from "../server/clock";
import { did } from "../server/deeds";
import { join } from "../server/features/cross-arena-offices";
import { grant, payIngots } from "../server/goods";
import { ask, recharge } from "./support/events";
import { account } from "./support/newcomer";

/** The contents of those under this title, in the player's reward centre. */
const letters = (title: string): unknown[] => account().rewards.flatMap((one) => (one.title === title ? one.info : []));
/** His next visit. */
function returnAfter(days: number): void {
	// The clock moves first, so request 1101 is already his visit on the later day. With 0 days he
	// just comes again on the same one.
	clock.advance(days * DAY);
	ask(1101);
}

test.each<[title: string, earn: (account: Account) => unknown, rewards: string]>([
	[
		"Laps of the Eight Formations",
		({ eightBattle }) => Object.assign(eightBattle, { circleid: 3, circlereward: "1;" }),
		"4,70401,3;4,70394,60;",
	],
	[
		"Laps of the prize board",
		({ smeltBoard }) => Object.assign(smeltBoard, { laps: 3, claimed: [0, 1] }),
		"4,70025,2;",
	],
	// From Monday at ten on, ten exploits an hour.
	["Salary of your post", (account) => join(account, 1), "7,0,300;43,0,600;"],
])("%s: a letter brings it once", (title, earn, rewards) => {
	earn(account());
	// The week is still running after six days. The seventh brings the letter, and the two days
	// after it must not bring a second one.
	clock.advance(6 * DAY);
	expect(letters(title)).toEqual([]);
	for (let day = 0; day < 3; day++) {
		clock.advance(DAY);
		expect(letters(title)).toEqual([rewards]);
	}
});

test("a post pays every week, also when nobody of its camp has been here meanwhile", () => {
	join(account(), 1);
	// Three whole weeks pass in one leap, without a visit, and each must have its own letter.
	clock.advance(21 * DAY);
	expect(account().rewards.filter(({ title }) => title === "Salary of your post")).toHaveLength(3);
});

test("the gifts for a day's recharge: a letter brings the one that was not claimed", async () => {
	// What the gifts are is read before the recharge, so the expected contents come from the
	// server's own answer. Request 3032 then claims the other gift, and after 100 days there must
	// still be a single letter.
	const { activityid10: luxury } = ask(3001) as Replies["3001"];
	await recharge(6);
	ask(3032);
	clock.advance(100 * DAY);
	const letters = account().rewards.filter(({ title }) => title === "Gifts for your recharge");
	expect(letters.map(({ info }) => info)).toEqual([luxury?.deluxereward]);
});

describe("double twelve", () => {
	const claim = (activitytype: number, rewardid: number) => ask(3052, { activitytype, rewardid });
	const [FIRST_DAY, SECOND_DAY] = ["4,70372,30;4,70373,1;4,70018,30;", "4,70372,10;4,70017,20;"];

	test("what a day's spending has reached comes the next morning, by its own rows, without what was claimed", () => {
		// He claims each day's login himself, so only rows of spending can turn up in the letters:
		// 700 on the first day with row 1 claimed, 100 on the second.
		claim(TWELVE_CLAIM.LOGIN, 1);
		payIngots(account(), 700);
		claim(TWELVE_CLAIM.EXPEND, 1);
		returnAfter(1);
		claim(TWELVE_CLAIM.LOGIN, 2);
		expect(letters(STRID.JR_SHUANGSHIER)).toEqual([FIRST_DAY]);
		payIngots(account(), 100);
		returnAfter(1);
		claim(TWELVE_CLAIM.LOGIN, 3);
		expect(letters(STRID.JR_SHUANGSHIER)).toEqual([FIRST_DAY, SECOND_DAY]);
		// Nothing was spent on the third day, so neither the next morning nor a visit 12 days
		// later adds a letter.
		returnAfter(1);
		returnAfter(12);
		expect(letters(STRID.JR_SHUANGSHIER)).toEqual([FIRST_DAY, SECOND_DAY]);
	});

	test("who comes back in the middle of the next run gets the former one's, and no login of a day without him", () => {
		payIngots(account(), 700);
		claim(TWELVE_CLAIM.EXPEND, 1);
		// He spent and claimed as on the first day above but left the login open. So the letter
		// holds FIRST_DAY and, on top of it, 20 of 70372, 2 of 70373 and "7,7,100". The new run
		// must start with a cost of 0.
		returnAfter(15);
		expect(letters(STRID.JR_SHUANGSHIER)).toEqual(["4,70372,50;4,70373,3;4,70018,30;7,7,100;"]);
		expect(ask(3051)).toMatchObject({ newholidaylogin: "2,0;", newholidaycost: 0, newholidaycoststr: "" });
	});
});

/** On which of its four days he was there, and claimed the first of the two rows that his points reach. */
test.each([
	["who never claims", [1], [], "4,70243,1;6,0,10000;4,70233,1;4,70017,15;"],
	["who claims on his last day", [1, 3], [3], "4,70233,1;4,70017,15;"],
	["who claims on earlier days", [1, 2, 4], [1, 2], "4,70243,1;6,0,10000;4,70233,1;4,70017,15;"],
])("the soul gathering's points: one %s finds his last day's claim in a letter, once", (_, days, claims, rewards) => {
	// Two days and then one more: day 1 of the event is the third day after the start.
	clock.advance(2 * DAY);
	for (const day of [1, 2, 3, 4]) {
		clock.advance(DAY);
		// The clock has moved on all the same; he just was not there.
		if (!days.includes(day)) continue;
		ask(1101);
		if (day === 1) grant(account(), "32,0,40;");
		// Claims count for their own day. Who claimed on days 1 and 2 but was last there on 4
		// finds both rows in the letter; who claimed on 3, his last day, finds only the second.
		if (claims.includes(day)) ask(5003, { activitytype: SOUL_CLAIM.POINTS, rewardid: 1 });
	}
	for (const later of [10, 14]) {
		returnAfter(later);
		expect(letters(STRID.JH_BIAOTI)).toEqual([rewards]);
	}
});

test("what is spent when an event is over doesn't count for it", () => {
	// Three days lead to the event's first day, as in the test above, and four more to the day
	// after its last.
	clock.advance(3 * DAY);
	ask(5001);
	const player = account();
	clock.advance(4 * DAY);
	// His next day has not begun yet.
	payIngots(player, 100);
	expect(letters(STRID.JH_BIAOTI)).toEqual([]);
});

test.each([
	["first", 1, "7,0,60;6,0,20000;4,70025,2;26,0,8000;4,70003,1;"],
	["second", 2, "7,0,100;6,0,50000;4,70025,2;1,80026,1;26,0,8000;4,70003,1;"],
	// Of the four heroes he gets the first.
	["last for claims", 10, expect.stringContaining("4,70026,1;1,80009,1;26,0,8000;")],
])("the carnival, for one who is not there after its %s day: a letter brings what he left, once", (_, day, rewards) => {
	did(account(), "idleFight", 30);
	ask(3014, { id: 113 });
	// For day 1 this is a visit without any delay. The loop then goes on from `day` to the tenth
	// day, on which no letter may be there yet.
	returnAfter(day - 1);
	// Others look at him every day, as they do in rankings.
	for (; day < 10; day++) {
		clock.advance(DAY);
		expect(letters(STRID.DAY7_TITLE)).toEqual([]);
	}
	// The first visit after the end brings the letter, and one more a day later must not repeat
	// it.
	returnAfter(2);
	returnAfter(1);
	expect(letters(STRID.DAY7_TITLE)).toEqual([rewards]);
});

test("the carnival's gifts for recharges come in the same letter, without the one that was claimed", async () => {
	await recharge(648);
	ask(3013, { id: 1 });
	// Nine days on is the tenth day. The two visits after it would show a letter that comes twice.
	returnAfter(9);
	for (let day = 0; day < 2; day++) returnAfter(1);
	// The seven others hold 700 of these, his logins and tasks 90.
	expect(letters(STRID.DAY7_TITLE)).toEqual([expect.stringContaining("4,70018,790;")]);
});
