/*
 * Checks what members may do to each other, when the shop and the raid raise their flags, and in
 * which order offerings are told. The flags depend on the hour, so these tests set the clock,
 * which goes back to real time after each. The player's record and the shop's slot are shared
 * state that the tests write to.
 */
import { afterEach, expect, test, vi } from "vitest";
import { DataManager } from "#model/data-manager";
import { Guid, RoleGuid } from "#model/record/guild-records";
import { ArmyGroupManage, ArmyGroupType } from "./army-group-manage";
import { NEWS_TYPE, POSITION } from "./kinds";
import { rightsOver } from "./members";
import { OfferingTicker } from "./offerings";

const { MEMBER, LEADER, VICE } = POSITION;
/**
 * Without a zone the time is read as local, which is what the refresh and closing hours go by.
 */
const at = (time: string): void => void vi.setSystemTime(new Date(`2026-01-05T${time}`));

afterEach(() => vi.useRealTimers());

test.each([
	[VICE, MEMBER, "other", "view,kick"],
	[VICE, VICE, "other", "view"],
	[VICE, LEADER, "other", "view"],
	[VICE, VICE, "me", "leave"],
	[LEADER, VICE, "other", "view,manage"],
	[MEMBER, MEMBER, "other", "view"],
])("position %i has over position %i (%s): %s", (own, Postion, roleGuidUid, rights) => {
	DataManager.uid = "me";
	expect(rightsOver({ Postion, roleGuidUid }, own).join()).toBe(rights);
});

test("timed goods count as renewed when a refresh hour has passed, not within it", () => {
	const seen = ["08:00", "09:30", "10:00", "11:59", "12:30", "13:00", "23:00", "00:10"].map((time) => {
		at(time);
		// The check only ever raises the flag, so it is lowered before each one. The slot carries
		// over: 09:30 keeps the 9 found at 08:00, and 23:00 wraps round to 9.
		ArmyGroupManage.showTimeLimitShop = false;
		ArmyGroupManage.checkIfRefreshTimeLimitShop();
		return `${ArmyGroupManage.clickedTimeLimitShopTiming}${ArmyGroupManage.showTimeLimitShop ? "!" : ""}`;
	});
	expect(seen.join(" ")).toBe("9! 9 12! 12 12 18! 9! 9");
});

// The window is the twelve hours before 22:00, without its first millisecond; at 22:00 the next
// close is a day off. In the second row camp 1 is opened already, but camp 3 still has a box.
test.each([
	["10:00:00.000", "1,0,0,0", "1:7;", false, false],
	["10:00:00.001", "1,0,1,0", "1:7;", true, true],
	["21:59:59.000", "1,0,0,0", ";", true, true],
	["22:00:00.000", "0,0,0,0", "", false, false],
])("the raid's flags at %s with fallen camps %s and boxes %j", (time, guidBox, boxReward, youcishu, youbossjiangli) => {
	at(time);
	const records = {
		guid: Object.assign(new Guid(), { guidBox }),
		roleGuid: Object.assign(new RoleGuid(), { boxReward }),
	};
	Object.assign(DataManager.roleBaseInfo, records, { guiddare: 1 });
	const [, altar, raid] = ArmyGroupManage.initArmyGroupData(ArmyGroupType.ARMYGROUPTYPE_FUBEN);
	expect([raid, altar.weijianshe]).toMatchObject([{ youcishu, youbossjiangli }, false]);
});

test.each([
	["goes round from the greatest kind", ["1,a", "3,b", "3,c"], "B c A B c"],
	["ends when there is only one kind, and begins again", ["2,a", "2,b"], "A b - A b"],
	["has nothing to tell of an unknown kind", ["7,a"], "- - - - -"],
])("the ticker %s", (_what, offerings, told) => {
	const ticker = new OfferingTicker();
	// The fallen camp's "3,50" would pass for an offering of kind 3 if the type were not looked
	// at.
	ticker.read([
		{ Type: NEWS_TYPE.CAMP_FELL, Desc: "3,50" },
		...offerings.map((Desc) => ({ Type: NEWS_TYPE.OFFERED, Desc })),
	]);
	// With kind 2 alone, the third call looks at 2, 1 and 3 in vain and gives null, but is back at
	// the start of 2 for the fourth.
	const lines = Array.from({ length: 5 }, () => ticker.next());
	expect(lines.map((line) => (line?.opensKind ? line.name.toUpperCase() : (line?.name ?? "-"))).join(" ")).toBe(told);
});
