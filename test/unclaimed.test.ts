/** What a day or a week has earned and nobody has claimed. */
import { expect, test } from "vitest";
import type { Replies } from "#cfg/messages.gen";
import type { Account } from "../server/accounts";
import { clock, DAY } from "../server/clock";
import { join } from "../server/features/cross-arena-offices";
import { ask, recharge } from "./support/events";
import { account } from "./support/newcomer";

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
	const letters = (): unknown[] => account().rewards.flatMap((letter) => (letter.title === title ? letter.info : []));
	clock.advance(6 * DAY);
	expect(letters()).toEqual([]);
	for (let day = 0; day < 3; day++) {
		clock.advance(DAY);
		expect(letters()).toEqual([rewards]);
	}
});

test("a post pays every week, also when nobody of its camp has been here meanwhile", () => {
	join(account(), 1);
	clock.advance(21 * DAY);
	expect(account().rewards.filter(({ title }) => title === "Salary of your post")).toHaveLength(3);
});

test("the gifts for a day's recharge: a letter brings the one that was not claimed", async () => {
	const { activityid10: luxury } = ask(3001) as Replies["3001"];
	await recharge(6);
	ask(3032);
	clock.advance(100 * DAY);
	const letters = account().rewards.filter(({ title }) => title === "Gifts for your recharge");
	expect(letters.map(({ info }) => info)).toEqual([luxury?.deluxereward]);
});
