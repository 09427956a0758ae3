/*
 * Checks the filled account and a beginner's from the client's side. Each answer is encoded as the
 * server would send it, decoded again and loaded into the one DataManager, whose role the tests
 * then read. That role is shared and outlives a test, so each test has to receive its own account
 * before it looks at anything.
 */
import { expect, test } from "vitest";
import { ROLE_SEX } from "#cfg/hero-kinds";
import type { response1101 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { decode, encodeReply } from "#net/schema";
import { accountOf, beginRole, FILLED, recordOf } from "./accounts";
import "./game";

const role = DataManager.roleBaseInfo;

/** What the client has after this answer has come over the wire. */
function receive(uid: string, flag?: string): void {
	DataManager.uid = uid;
	role.LoadRoleBaseInfo(decode("response1101", encodeReply(1101, recordOf(accountOf(uid), flag))) as response1101);
}

/** Things of a kind that no table knows. */
function strangeThings(): object[] {
	const gear = [role.tankList, role.equipList, role.treasureList, role.weaponList, role.uniformList];
	const stacks = [role.itemList, role.awakeItemList, role.runeList];
	const fragments = [role.runeChipList, role.tankChipList, role.equipChipList];
	return [...gear, ...stacks, ...fragments].flat().filter((thing) => !thing.getBaseInfo());
}

test("the filled account owns some of everything that the tables have", () => {
	receive(FILLED);
	expect(strangeThings()).toEqual([]);
	expect([role.getFormationTankList().length, role.getHelpTankList().length]).toEqual([6, 6]);
	expect(new Set(role.tankList.map((hero) => hero.getBaseInfo()?.TankQuality)).size).toBe(6);
	expect(role.getMainTank()?.weaponList.filter(Boolean)).toHaveLength(6);
	expect(role.getCurrentUniform()?.getArmatureName()).toBeTruthy();
	expect(role.getMaxCity()?.cityId).toBe(role.guajicity);
});

test("a beginner has a lead of his own and what he needs; a refresh brings the parts it asks for", () => {
	beginRole(accountOf("new"), "Lady Sun", ROLE_SEX.FEMALE);
	receive("new");
	expect(strangeThings()).toEqual([]);
	expect([role.level, role.getMainTank()?.getBaseInfo()?.Tankname]).toEqual([1, "Young Lady"]);
	expect(Math.abs(role.timedifference)).toBeLessThan(1000);

	// The record changes while the client still has the old state. The answer to "4,2" leaves the
	// equipment out, so the client keeps its one piece, while items and coins follow the record.
	const { role: kept } = accountOf("new");
	kept.roleitem = [];
	kept.roleequip = [];
	kept.roleinfo.coin = 7;
	receive("new", "4,2");
	expect([role.itemList.length, role.equipList.length, role.coin]).toEqual([0, 1, 7]);
});
