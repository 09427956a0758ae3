/** No task asks for something that nobody counts: it could never be finished. */
import { expect, test } from "vitest";
import { accessor, entries } from "#cfg/table";
import { targetOf } from "#model/tasks/tasks";
import { isDeed } from "../deeds";
import { isMeasure } from "./tasks";

const daily = accessor("task_daily");
const book = accessor("Task_pool");
const carnival = accessor("zeph_activity_task");
const measureIn = (row: { target: string }): string => targetOf(row).measure;

// The day accepts deeds alone, because daily tasks look up their progress in today's deeds. The
// book may also ask for standings such as `level`, so it is held to the wider `isMeasure`.
test.each<[string, string[], (measure: string) => boolean]>([
	["the day", daily.all().map(measureIn), isDeed],
	["the book", book.all().map(measureIn), isMeasure],
	["the carnival", carnival.all().map((row) => entries(row.wanchengtiaojian, ",")[0] ?? ""), isMeasure],
])("what %s asks for is counted", (_which, measures, isCounted) => {
	// Comparing the uncounted names with an empty list makes a failure show which ones they are.
	expect(measures.filter((measure) => !isCounted(measure))).toEqual([]);
});
