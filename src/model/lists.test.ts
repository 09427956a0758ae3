/*
 * Checks the small helpers for texts, groups, chance and settings, mostly at their edges: empty
 * parts, damaged records, badly encoded texts.
 */
import { expect, test } from "vitest";
import { storage } from "#kit";
import { storedAccount } from "#model/login/stored-account";
import { Lists } from "./lists";

test("lists of ids in texts skip empty parts", () => {
	expect([Lists.isValueInStr("1,2,3", 2), Lists.isValueInStr("1,,3", ""), Lists.isValueInStr(null, 1)]).toEqual([
		true,
		false,
		false,
	]);
	expect(Lists.isValueInArray("70001;70002;", "70002")).toBe(true);
});

test("groups", () => {
	expect(Lists.getNewArray([1, 2, 3, 4, 5])).toEqual([[1, 2], [3, 4], [5]]);
	expect(Lists.getNewArray([])).toEqual([]);
});

test("chance reaches both ends, also below zero", () => {
	// With 500 draws from three values, missing one by chance is practically impossible.
	const drawn = new Set(Array.from({ length: 500 }, () => Lists.random(-1, 1)));
	expect([...drawn].sort()).toEqual([-1, 0, 1]);
});

test("the form encoding there and back, for every script", () => {
	// The horse takes two UTF-16 units and must be encoded as one sign. The plus must be escaped,
	// or decoding would turn it into a blank.
	const text = "赵云 & Zhao Yun, 50% 🐎+1";
	expect(Lists.url_decode(Lists.url_encode(text))).toBe(text);
	expect(Lists.url_encode("a-b_c.d@e\\f g/h,é")).toBe("a-b_c.d@e\\f+g%2fh%2c%C3%A9");
	expect(Lists.url_decode("100%")).toBe("100%");
});

test("the own account never lies among the open settings", () => {
	Lists.setItem("password", "peach blossom");
	Lists.setItem("music", 1);
	expect([Lists.getItem("password"), Lists.getItem("music"), Lists.getItem("nothing")]).toEqual([
		"peach blossom",
		"1",
		null,
	]);
	expect(storage.keys()).not.toContain("password");
	// The account is shared state, so it is removed again.
	storedAccount.forget();
});

test("something is reported once per device, even after the record was damaged", () => {
	expect([Lists.getLocalData("type", 5), Lists.getLocalData("type", "5")]).toEqual([false, true]);
	// A record that cannot be parsed counts as empty, so 5 is new once more.
	storage.set("local", "{broken");
	expect([Lists.getLocalData("type", 5), Lists.getLocalData("type", 5)]).toEqual([false, true]);
});
