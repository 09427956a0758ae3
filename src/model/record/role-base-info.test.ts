/*
 * Drives the one shared player record with server-style replies and checks what it keeps, links,
 * derives and announces. Before each test the account id is changed and a full reply is loaded,
 * which makes the record start fresh, so tests don't inherit each other's player. Later calls of
 * `load` send partial replies whose flag decides which lists are replaced. Expected values rest on
 * the small config tables laid here and on the FULL reply. Time, host calls and the channel are
 * restored after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { response1101 } from "#cfg/messages.gen";
import { director, listen, Scene } from "#kit";
import { DataManager } from "#model/data-manager";
import { ports } from "#model/ports";
import { redDots } from "#model/red-dots";
import { layTable } from "../../../test/support/lay-table";
import { playedLists } from "./played-lists";
import { LEVEL_RISEN, RECHARGED, RED_DOTS_CHANGED, ROLE_INFO_LOADED } from "./role-news";

// FULL has level 12, between the opening levels 1 and 20. Tests that need a feature with level 20
// raise the player first.
layTable("gongnengkaifang", {
	...{ 2: { onLv: 1 }, 3: { onLv: 1 }, 4: { onLv: 40 }, 5: { onLv: 40 }, 6: { onLv: 40 } },
	31: { onLv: 20 },
	39: { onLv: 1 },
	40: { onLv: 20 },
});
const HERO = { Tanktype: 1, TankQuality: 5 };
layTable("TankInfo", {
	...{ 1: HERO, 2: HERO, 3: HERO },
	10: { Tanktype: 1, TankQuality: 2 },
	11: { Tanktype: 5, TankQuality: 3 },
});
layTable("EquipInfo", {
	1: { EquipType: 1, EquipQuality: 3 },
	2: { EquipType: 1, EquipQuality: 5 },
	3: { EquipType: 2, EquipQuality: 4 },
});
layTable("TreasureInfo", { 1: { TreasureT: 3, TreasureQ: 4 }, 2: { TreasureT: 3, TreasureQ: 6 } });
layTable("weapon_production_info", { 1: { type: 6, quality: 3 }, 2: { type: 6, quality: 10 } });
layTable("equip_chip", { 1: { neednum: 10 } });
layTable("technology_reward", { 8: { itemcost: 20 } });
layTable("heromanor", { 1: { type: 1, freetime: "0;5", costtype: 4, costvalue: 1, parnterarea: 1 } });
layTable("shop_gift", { 1: { itemid: 7, viplimit: 2 }, 2: { itemid: 8, viplimit: 4 } });

/** A reply that carries these parts; the others' lists are there, and empty. */
function load(flag: string, parts: Partial<response1101> = {}): void {
	// `parts` comes last and so overrides the empty lists. Lists whose part the flag doesn't name
	// are in the reply all the same, and must be ignored.
	DataManager.roleBaseInfo.LoadRoleBaseInfo({ ...LISTS, flag, ...parts });
}
const LISTS = Object.fromEntries(
	["tank", "item", "equip", "treasure", "city", "eventcity"].map((kind) => [`role${kind}`, []]),
) as unknown as response1101;

/**
 * Taken once at load time. This works because a fresh start refills the same object instead of
 * putting a new one in its place.
 */
const role = DataManager.roleBaseInfo;
const ids = (list: readonly { id: string }[]): string => list.map(({ id }) => id).join();

/**
 * Chosen for the edge cases: hero d stands nowhere, c only helps, e4 is of a kind the tables lack,
 * and w1 and w2 compete for one slot of the same hero.
 */
const FULL: Partial<response1101> = {
	roleinfo: { rolename: "Ma Chao", level: 12, vipexp: 300, Quality: 5, tankSeqid: "a", guajicity: 50002 },
	rolematrix: { Site2: "b", Site5: "a", helpSite1: "c" },
	guidinfo: { guidName: "Peach Garden", Upgrade: 900 },
	roleguid: { position: 1, heavenBoxList: [] },
	roletank: [
		{ id: "a", tankID: 1 },
		{ id: "b", tankID: 2 },
		{ id: "c", tankID: 3 },
		{ id: "d", tankID: 10 },
	],
	roleequip: [
		{ id: "e1", equipId: 1, tankSeqId: "a" },
		{ id: "e2", equipId: 2 },
		{ id: "e3", equipId: 3, tankSeqId: "c" },
		{ id: "e4", equipId: 999, tankSeqId: "b" },
	],
	roletreasure: [
		{ id: "t1", treasureId: 1, tankSeqid: "b" },
		{ id: "t2", treasureId: 2 },
	],
	roleweaponproduction: [
		{ id: "w1", weaponProductionId: 1, tankSeqId: "a" },
		{ id: "w2", weaponProductionId: 1, tankSeqId: "a" },
		{ id: "w3", weaponProductionId: 2 },
	],
	roleitem: [{ id: "i1", itemId: 70005, itemNum: 20 }],
	roleeventcity: [{ cityId: 50002 }, { cityId: 50001 }],
};

beforeEach(() => {
	// The test's name gives an account id that differs from the former test's; without that, the
	// full reply would be laid over the old record.
	DataManager.uid = `player ${expect.getState().currentTestName}`;
	load("1", FULL);
});
// The channel lives in shared state and Vitest doesn't restore it, so a test that sets it would
// change how the next one reports recharges.
afterEach(() => {
	vi.restoreAllMocks();
	vi.useRealTimers();
	DataManager.channel = "";
});

test("a full reply: who stands where, who wears what, what better lies in the bag", () => {
	expect([role.rolename, role.quality, role.getMainTank()?.id, role.guid?.upgradeExp]).toEqual([
		"Ma Chao",
		5,
		"a",
		900,
	]);
	// Ordered by place, although hero a comes first in the list of heroes.
	expect(role.getFormationTankList().map(({ id, site }) => id + site)).toEqual(["b2", "a5"]);
	expect(role.getHelpTankList().map(({ id, site }) => id + site)).toEqual(["c0"]);
	const [a, b, c] = role.tankList;
	// A piece that the tables lack is still linked to its wearer.
	expect([a, b, c].map((hero) => ids(hero?.equipList ?? []))).toEqual(["e1", "e4", ""]);
	expect(a?.weaponList[5]?.id, "the later of two banners of a type").toBe("w2");
	expect(
		[1, 2].map((type) => role.haveEquipForType(type)),
		"worn by a helper is not in the bag",
	).toEqual([5, 0]);
	// e1 has quality 3 while e2 of the same type lies unworn with 5; banner w2 has 3 against 10.
	// e4 has no known type, so nothing can beat it.
	expect([a?.equipList[0]?.isRedDot, b?.equipList[0]?.isRedDot, a?.weaponList[5]?.isRedDot]).toEqual([
		true,
		false,
		true,
	]);
	expect(role.getMaxCity()?.cityId).toBe(50002);
});

test("treasures are compared once the player can snatch them", () => {
	expect(role.treasureList[0]?.isRedDot).toBe(false);
	// The flag names treasures alone, yet the level is taken as well: `roleinfo` is read whenever
	// it is there.
	load("6", { roleinfo: { level: 20 }, roletreasure: FULL.roletreasure });
	expect([role.treasureList[0]?.isRedDot, role.haveTreasureForType(3)]).toEqual([true, 6]);
});

test("a reply changes what its flag names: records stay the things they were, or are gone", () => {
	const [sword, spear] = role.equipList;
	load("5", {
		roleequip: [
			{ id: "e2", equipId: 2, tankSeqId: "b" },
			{ id: "e9", equipId: 3, tankSeqId: "0" },
		],
	});
	// e1 is missing from the reply and so leaves the list, while the object itself keeps its
	// values.
	expect(ids(role.equipList)).toBe("e2,e9");
	expect(role.equipList[1]?.tankSeqId, "nobody wears it").toBe("");
	expect(role.equipList[0]).toBe(spear);
	expect(sword?.id, "a record that a screen still holds").toBe("e1");
	expect([ids(role.tankList), ids(role.itemList)]).toEqual(["a,b,c,d", "i1"]);
	expect(ids(role.tankList[1]?.equipList ?? [])).toBe("e2");
	// As a number "1,4" is NaN, so it doesn't count as the flag for everything. Part 4 is replaced
	// by the empty list that `load` supplies.
	load("1,4");
	expect([ids(role.tankList), ids(role.itemList)], "a 1 among others is not everything").toEqual(["a,b,c,d", ""]);
	// A full reply empties the heroes, but without `roleinfo` the name stays. The account is the
	// same, so there is no fresh start.
	load("1");
	expect([ids(role.tankList), role.rolename]).toEqual(["", "Ma Chao"]);
});

test("a new formation alone: places, gear and marks follow", () => {
	load("2,7", { rolematrix: { Site1: "c" } });
	// The matrix is replaced as a whole: places 2 and 5 are not carried over, and heroes a and b
	// are out.
	expect(role.tankList.map(({ site }) => site)).toEqual([0, 0, 1, 0]);
	// e1 still names hero a as its wearer, but a hero outside the formation and the helpers gets
	// no gear linked.
	expect(role.tankList.map((hero) => ids(hero.equipList))).toEqual(["", "", "e3", ""]);
	expect(role.equipList.some(({ isRedDot }) => isRedDot)).toBe(false);
});

test("the guild stays until a reply says that there is none", () => {
	load("2", { roleinfo: { coin: 5 } });
	// Part 14 without `guidinfo` changes nothing; it takes a `guidinfo` without a name to remove
	// the guild.
	load("14");
	expect([role.coin, role.guid?.guidName]).toEqual([5, "Peach Garden"]);
	load("14", { guidinfo: {} });
	expect([role.guid, role.roleGuid]).toEqual([null, null]);
});

/** Everything that is announced while something runs, with the level that a listener sees. */
function newsOf(run: () => void): unknown[][] {
	// Each piece of news is noted with the item ids at that moment, which shows whether the
	// listener already sees the new record.
	const heard: unknown[][] = [];
	const scene = new Scene();
	director.run(scene);
	for (const name of [LEVEL_RISEN, RECHARGED, ROLE_INFO_LOADED, RED_DOTS_CHANGED])
		listen(scene, name, (news) => heard.push([name, news, ids(role.itemList)]));
	run();
	return heard;
}

test("news come when all is copied; another account starts fresh", () => {
	const more = { roleinfo: { level: 13, vipexp: 500 }, roleitem: [{ id: "new" }] };
	// The order matters as well: rise, recharge, loaded, red dots. The recharge is the difference,
	// 500 - 300.
	expect(newsOf(() => load("1", more))).toEqual([
		[LEVEL_RISEN, { from: 12, to: 13 }, "new"],
		[RECHARGED, 200, "new"],
		[ROLE_INFO_LOADED, undefined, "new"],
		[RED_DOTS_CHANGED, undefined, "new"],
	]);
	expect([role.needShowLevelUp, role.showPreLevel]).toEqual([true, 12]);

	DataManager.uid = "somebody else";
	// A late answer to the former account.
	load("2", { roleinfo: { level: 13 } });
	// A fresh start puts the level back to 0, so neither level 60 nor 9000 points count as a rise
	// or a recharge.
	const others = newsOf(() => load("1", { roleinfo: { level: 60, vipexp: 9000 } }));
	expect(others.map(([name]) => name)).toEqual([ROLE_INFO_LOADED, RED_DOTS_CHANGED]);
	expect([role.needShowLevelUp, role.rolename, role.guid]).toEqual([false, "", null]);
	expect(
		newsOf(() => role.LoadRoleBaseInfo(undefined)),
		"a refresh that failed",
	).toEqual([]);
});

test("the overseas publisher's host hears of each recharge", () => {
	DataManager.channel = "VESHKA";
	const callHost = vi.spyOn(ports, "callHost");
	load("2", { roleinfo: { vipexp: 501 } });
	// The host gets half the gained points as text: (501 - 300) / 2 = 100.5.
	expect(callHost.mock.calls).toEqual([["com/vyq/comm/GameNative", "jsAfterPay", "100.5"]]);
});

test("fields that the record keeps in another form", () => {
	// Without fake timers Vitest replaces the date alone, so timers go on as usual.
	vi.setSystemTime(1_700_000_060_000);
	playedLists.StoryManager.push("9");
	load("2", {
		roleinfo: {
			...{ label: "3,5,,7", creattime: 1_600_000_000_999, servertime: 1_700_000_000_000, isSevenday: 1 },
			...{
				exchangegoods: "4,2,1;5,3,2;",
				activitypoint: "",
				waitforinfo: "50001,2,99;;",
				achievereward: "1,3;2,4;2,6",
			},
		},
		rolevipinfo: { totalexploit: 40 },
	});
	// The gap in "3,5,,7" is dropped, and the story marked above is forgotten because the server
	// doesn't remember stories.
	expect(playedLists).toMatchObject({ GuideManager: ["3", "5", "7"], StoryManager: [] });
	// The creation time is cut from milliseconds to seconds, and the local clock is 60 seconds
	// ahead of the server's.
	expect([role.creattime, role.timedifference, role.isDay7Open, role.exploitOfTheDay]).toEqual([
		1_600_000_000,
		60_000,
		true,
		40,
	]);
	expect([role.activityIdList, role.waitforinfo]).toEqual([[""], [["50001", "2", "99"]]]);
	// An entry reads position, count, shop type: "5,3,2" is three purchases at position 5 of shop
	// 2. Position 4 belongs to shop 1, hence 0.
	expect([role.getBoughtCountByShopTypeAndPos(2, "5"), role.getBoughtCountByShopTypeAndPos(2, 4)]).toEqual([3, 0]);
	expect(role.getShopRewardsGetInfo(2)).toBe("4,6,");
});

test("a free recruit is free as soon as the server's clock says so", () => {
	const now = 1_700_000_000_000;
	vi.setSystemTime(now);
	// The server's clock is 5 seconds behind, so what is due at `now` comes only when the local
	// clock shows `now + 5000`.
	const roleinfo = { servertime: now - 5000, nextfreesjtime: now, vipLevel: 2 };
	load("2", { roleinfo, rolevipinfo: { Freezjnum: 4, Leftfreezjtime: now } });
	expect([role.isFreeShenjiang, role.isFreeZhanjiang]).toEqual([false, false]);
	vi.setSystemTime(now + 5000);
	expect([role.isFreeShenjiang, role.isFreeZhanjiang]).toEqual([true, true]);
	role.Freezjnum = 5;
	expect(role.isFreeZhanjiang, "all five of the day are used").toBe(false);
});

test("what is worth a look", () => {
	const green = (count: number) => Array.from({ length: count }, (_, i) => ({ id: `g${i}`, tankID: 10 }));
	const heroes = [...(FULL.roletank ?? []).slice(0, 3), { id: "x", tankID: 11 }];
	// Hero x has quality 3 and doesn't count towards the five that are needed, or four green ones
	// would do.
	load("3", { roletank: [...heroes, ...green(4)] });
	expect([role.isRecycleTank, role.isCanSiteForm]).toEqual([false, true]);
	load("3", { roletank: [...heroes, ...green(5)] });
	expect(role.isRecycleTank).toBe(true);
	expect([redDots.recycleHeroes(), redDots.recycleBin()], "the recycle bin itself is closed").toEqual([true, false]);

	// 9 of 10 fragments are too few, and 99 of a kind without a table row don't count.
	load("10", {
		roleequipchip: [
			{ equipChipId: 1, equipChipNum: 9 },
			{ equipChipId: 99, equipChipNum: 99 },
		],
	});
	expect(role.canAssembleEquip).toBe(false);
	// Read straight into the record, without a load: the answer is worked out when asked for, not
	// stored.
	role.equipChipList[0]?.read({ equipChipId: 1, equipChipNum: 10 });
	expect(role.canAssembleEquip).toBe(true);

	// Level 7 leads to row 8, which costs 20, and item i1 is there 20 times. VIP level 2 opens the
	// first gift.
	load("2", { roleinfo: { level: 20, technologylevel: 7, vipLevel: 2 } });
	expect([role.isLightTech, role.isGiftBag]).toEqual([true, true]);
	// There is no row after level 75. Item 7 is bought, and the other gift needs VIP level 4.
	load("2", { roleinfo: { technologylevel: 75, giftvipbuyinfo: "7" } });
	expect([role.isLightTech, role.isGiftBag]).toEqual([false, false]);
});
