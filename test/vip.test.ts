/** What the privileges pop-up promises, held against the rules that grant it. */
import { expect, test } from "vitest";
import { int } from "#cfg/table";
import { FUND } from "#model/activity/fund";
import { seriesGate } from "#model/arena/series";
import { DataManager } from "#model/data-manager";
import { Digs } from "#model/digging/digs";
import { impeachmentTerms } from "#model/guild/members";
import { GREATEST_OFFERING, mayOffer } from "#model/guild/offerings";
import { PASS_VIP } from "#model/pass/pass";
import { VIPLIMIT_TYPE as LIMIT, VIPLimitManager } from "#model/vip-limit-manager";
import { rows } from "./support/economy/goods";

/**
 * One test runs for each row of the table, so a level added there is checked without a change
 * here.
 */
const levels = rows("zeph_vip").map(({ lv }) => int(lv));
const many = (count: number, what: string): string => `${count} ${what}${count === 1 ? "" : "s"}`;

/** Everything of which a higher level has more. */
function amounts(vip: number): string[] {
	// A limit without a value counts as 0, so its line reads "0 purses" instead of failing.
	const allowed = (limit: number): number => VIPLimitManager.getVIPLimitValue(vip, limit) ?? 0;
	const places = allowed(LIMIT.WUJIANGBEIBAO);
	return [
		`${many(allowed(LIMIT.YINLIANG), "purse")} of coins a day`,
		`${many(allowed(LIMIT.KUAISUGUAJI_NUM), "quick patrol")} a day`,
		`${many(allowed(LIMIT.YUANZHENGCHONGZHI), "tower reset")} a day`,
		`${allowed(LIMIT.RORAD_MAX_TIME)} hours of patrol without you`,
		...(places > 0 ? [`${places} more places for heroes and treasures`] : []),
	];
}

/** What a level either allows or doesn't. */
function switches(vip: number): string[] {
	// seriesGate() is called without a level, so the shared role has to have this one before the
	// list below is built. The role keeps it after the return.
	DataManager.roleBaseInfo.vipLevel = vip;
	const allowed = (limit: number): number => VIPLimitManager.getVIPLimitValue(vip, limit) ?? 0;
	const { duobaowu, shaodbs } = DataManager.getBaseVipLimitInfoById(vip) ?? {};
	// The order of these pairs is the order in which a description has to name them, since the
	// texts are compared as lists. The new name counts only if twice its cost is at most the cost
	// at level 0: 50 against 100 would do, 51 would not.
	const granted: [string, boolean][] = [
		["the opening fund", vip >= FUND.vipLevel],
		["the guild's greatest offering", mayOffer(GREATEST_OFFERING, vip)],
		["five snatches at once", int(duobaowu) > 0],
		["the hero pass", vip >= PASS_VIP],
		["five cultivations at once", allowed(LIMIT.CULTURE_TIMES) >= 5],
		["ten cultivations at once", allowed(LIMIT.CULTURE_TIMES) >= 10],
		["three stars at one tap", allowed(LIMIT.YIJIANSANXING) > 0],
		["double rewards in digging", vip >= Digs.doubling().vipLevel],
		["arena fights in series", seriesGate().isOpen],
		["impeach an absent guild leader", vip >= (impeachmentTerms()?.vipLevel ?? Number.POSITIVE_INFINITY)],
		[
			"a new name at half the price",
			allowed(LIMIT.CHANGENAMECOST) * 2 <= int(VIPLimitManager.getVIPLimitValue(0, LIMIT.CHANGENAMECOST)),
		],
		["double rewards of a sweep", int(shaodbs) >= 2],
		["triple rewards of a sweep", int(shaodbs) >= 3],
	];
	return granted.flatMap(([what, isGranted]) => (isGranted ? what : []));
}

test.each(levels)("VIP %i promises what it grants", (vip) => {
	// News is what this level grants and the one below doesn't. Level 0 has none, and the check of
	// vip > 0 comes first so that level -1 is never looked up.
	const news = switches(vip).filter((what) => vip > 0 && !switches(vip - 1).includes(what));
	const promised = [...amounts(vip), ...news.map((what) => `New: ${what}`)];
	// The lines are parted by a slash and the letter n, two plain characters, not by a line break.
	expect(DataManager.getBaseVipLimitInfoById(vip)?.desc.split("/n")).toEqual(promised);
});

test("the gift that a VIP level shows is the one that it may buy", () => {
	const bags = rows("shop_gift").map(({ viplimit, itemid }) => [
		int(viplimit),
		DataManager.getBaseItemInfoById(itemid)?.reward,
	]);
	// Both tables are compared row by row, so they need the same levels in the same order and as
	// many rows.
	expect(rows("zeph_vip").map(({ lv, baoxiang }) => [int(lv), baoxiang])).toEqual(bags);
});
