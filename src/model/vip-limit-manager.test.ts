/*
 * Two small tables of three VIP levels, 0 to 2, are laid first, and every expected number below
 * follows from their cells. The tests then ask for limits by level, for levels by limit, for bag
 * growth and for the experience still missing. Two of them write vipLevel or vipexp into the
 * shared player record and do not put it back, so a new test should set what it reads.
 */
import { expect, test } from "vitest";
import { layTable } from "../../test/support/lay-table";
import { BagSizes } from "./bag/bag-sizes";
import { DataManager } from "./data-manager";
import { VIPLIMIT_TYPE, VIPLimitManager } from "./vip-limit-manager";

// VIPexp in a row is the sum needed for the next level: 60 leads to level 1, 240 to level 2.
layTable("zeph_vip", {
	0: { peiyangci: 1, yinliang: 5, qianghuaA: 3, VIPexp: 60, jingli: "" },
	1: { peiyangci: 5, yinliang: 10, qianghuaA: 3, VIPexp: 240 },
	2: { peiyangci: 10, yinliang: -1, qianghuaA: 3, VIPexp: 0 },
});
layTable("vip_ex", {
	0: { doublereceive: 1, istmpeach: 0, tqreset: 0 },
	1: { doublereceive: 1, istmpeach: 0, tqreset: 2 },
	2: { doublereceive: 2, istmpeach: 0, tqreset: 3 },
});

// Levels are clamped to 0 and 2 here, so 15 reads row 2 and gives 10.
test.each<[string, number, number, number | undefined]>([
	["a column of the first table", 1, VIPLIMIT_TYPE.CULTURE_TIMES, 5],
	["a column of the second", 1, VIPLIMIT_TYPE.TONGQUETAI_RESET, 2],
	["an item's own id, unlimited", 2, 70039, -1],
	["a level below 0", -1, VIPLIMIT_TYPE.CULTURE_TIMES, 1],
	["a level above the highest", 15, VIPLIMIT_TYPE.CULTURE_TIMES, 10],
	["a limit that no column holds", 1, VIPLIMIT_TYPE.QIANGHUA_A, undefined],
	["an item without a limit of its own", 1, 70999, undefined],
	["a cell without a number", 0, VIPLIMIT_TYPE.JINGLIDAN, Number.NaN],
])("%s", (_, level, limit, value) => {
	// toBe compares as Object.is does, so NaN matches NaN.
	expect(VIPLimitManager.getVIPLimitValue(level, limit)).toBe(value);
});

// 0 also stands for "not found": no row holds a batch of 50. Row 2 does hold a tqreset of 3, but
// that limit is not searched.
test.each<[string, number, string | number, number]>([
	["a batch of ten", VIPLIMIT_TYPE.CULTURE_TIMES, "10", 2],
	["a batch that no level offers", VIPLIMIT_TYPE.CULTURE_TIMES, 50, 0],
	["double boxes", VIPLIMIT_TYPE.SHUANGBEILING, 2, 2],
	["any other limit", VIPLIMIT_TYPE.TONGQUETAI_RESET, 3, 0],
])("the lowest level with %s", (_, limit, value, level) => {
	expect(VIPLimitManager.getVipLevelByLimitValue(limit, value)).toBe(level);
});

test("a bag grows up to the table's highest level", () => {
	const canGrow = [0, 1, 2].map((vipLevel) => {
		DataManager.roleBaseInfo.vipLevel = vipLevel;
		return BagSizes.canGrow("heroes");
	});
	expect(canGrow).toEqual([true, true, false]);
});

test("what is missing to a level", () => {
	DataManager.roleBaseInfo.vipexp = 100;
	// Level 1 takes 60 - 100 = -40 and level "2" takes 240 - 100 = 140. Level 0 has no row before
	// it, and level 4 would need row 3, so both give 0.
	expect([0, 1, "2", 4].map((level) => VIPLimitManager.getLoseMoneyToVipLevel(level))).toEqual([0, -40, 140, 0]);
});

test("the level that opens something, if one does", () => {
	expect(VIPLimitManager.getFuncOpenVipLevel(VIPLIMIT_TYPE.TONGQUETAI_RESET)).toBe(1);
	expect(VIPLimitManager.getFuncOpenVipLevel(VIPLIMIT_TYPE.IMPEACH)).toBeUndefined();
});
