/*
 * Checks that `decode` accepts an empty record of each type in the schema, and that `whole` fills
 * in what a reply leaves out.
 */
import { expect, test } from "vitest";
import { builder, decode, whole } from "./schema";

test("whatever a record lacks, it is read", () => {
	for (const name of Object.keys(builder.plans)) expect(decode(name, new Uint8Array())).toBeTypeOf("object");
});

test("a whole record says 0, empty or no to whatever was left out, all the way down; what is missing altogether stays so", () => {
	expect(whole("6921", { chapterId: 2, chapterList: [{ passChapterId: 1 }] })).toEqual({
		...{ chapterId: 2, allHp: 0, curHp: 0, killEnemyStrLength: 0 },
		chapterList: [{ passChapterId: 1, receive: 0, Reward: "" }],
		...{ duplicateList: [], killEnemyList: [] },
	});
	expect(whole("4501").isAllFinish).toBe(false);
	// `roleTower` is a record, so it stays undefined when absent. Given as {}, it has its own
	// fields filled in.
	const { ingot, roleTower } = whole("1703", { ingot: 5 });
	expect([ingot, roleTower]).toEqual([5, undefined]);
	expect(whole("1703", { roleTower: {} }).roleTower).toMatchObject({ towerId: 0, addtion: "" });
});
