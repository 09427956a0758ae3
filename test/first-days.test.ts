/*
 * Plays whole evenings with a simulated player on a clock the tests set, then measures what came
 * of them. One test looks at the daily tasks after three evenings and asks the server about each
 * quest group; the other seeks the longest stretch without news in the first hour.
 */
import { expect, test } from "vitest";
import type { response4501 } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { FULL_POINTS } from "#model/tasks/tasks";
import { FIRST_HOUR, LULL, longestLull } from "../scripts/road-marks";
import { EVENING, Wayfarer } from "../scripts/wayfarer";
import "../server/game";
import { accountOf, BEGINNER } from "../server/accounts";
import { clock, DAY } from "../server/clock";
import { handlers } from "../server/handlers";

test("by his third evening a player who pays nothing does every daily task, and every quest has counted something", () => {
	const player = new Wayfarer(BEGINNER);
	const start = clock.midnight() + EVENING;
	for (const evening of [1, 2, 3]) {
		clock.set(start + evening * DAY);
		player.arrive();
		player.play(20);
		player.leave();
	}
	expect([player.undone, player.measure().points >= FULL_POINTS]).toEqual([[], true]);

	// The account's group is overwritten with each id in turn, because handler 4501 answers for
	// the current group alone. A group without a list counts as empty.
	const quests = DataManager.getTaskGuideInfoById.all().flatMap(({ id }) => {
		accountOf(BEGINNER).tasks.group = int(id);
		return (handlers.get(4501)?.({ uid: BEGINNER }) as response4501 | undefined)?.missionList ?? [];
	});
	const counted = quests.filter(({ currentValue }) => currentValue).map(({ taskId }) => String(taskId));
	expect(new Set(counted)).toEqual(new Set(DataManager.getTaskPoolInfoById.all().map(({ id }) => id)));
});

test("in the first hour no ten minutes pass without a boss, a quest, a feature or a better hero", () => {
	clock.set(clock.midnight() + EVENING);
	const player = new Wayfarer(`${BEGINNER} in his first hour`);
	player.arrive();
	player.play(FIRST_HOUR);
	expect(longestLull(player.news).minutes, JSON.stringify(player.news.slice(-20))).toBeLessThan(LULL);
});
