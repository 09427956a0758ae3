/*
 * Checks the tower from two sides: how a stored account is completed when it is loaded, and
 * whether the guards can be beaten at each floor's recommended power. Each test begins with a
 * store of its own.
 */
import { expect, test, vi } from "vitest";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { DIFFICULTY_TYPE } from "#model/tower/floors";
import { accountOf, FILLED } from "../accounts";
import { seeded } from "../chance";
import { teamOf, withWorth } from "../fights/teams";
import { useStore } from "../game";
import { Store } from "../store";
import { fightFloor } from "./tower-guards";

test("an account that was stored before there was a tower stands at its foot", () => {
	const store = new Store();
	useStore(store);
	const old = { ...structuredClone(accountOf("somebody")), uid: "of old" };
	// A result of 0 marks the old record; the floor must be reset with it.
	Object.assign(old.role.roletower, { towerId: 1, result: 0 });
	store.put(old);
	expect(accountOf(old.uid).role.roletower).toMatchObject({ towerId: 0, result: 1 });
});

test("a trained lineup of the recommended power mostly wins, whatever the floor asks", () => {
	const FIGHTS = 15;
	useStore(new Store());
	const army = teamOf(accountOf(FILLED));
	// Seeded, so the fights run alike each time.
	const chance = vi.spyOn(Math, "random").mockImplementation(seeded("tower"));
	const tooHard = DataManager.getBaseTowerEnemyInfoById.all().filter((floor) => {
		const team = withWorth(army, int(floor.HIGHBATTLE));
		const fights = Array.from({ length: FIGHTS }, () => fightFloor(team, floor, DIFFICULTY_TYPE.HARD));
		// Eight wins of fifteen are enough.
		return fights.filter(({ won }) => won).length < FIGHTS / 2;
	});
	chance.mockRestore();
	expect(tooHard.map(({ id }) => id)).toEqual([]);
});
