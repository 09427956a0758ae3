/** An account that was stored before most features were there. */
import { expect, test } from "vitest";
import { log } from "#kit";
import { DataManager } from "#model/data-manager";
import { GoToAnywhere } from "#ui/framework/jump-table";
import { SceneManager } from "#ui/framework/scene-manager";
import { TILES } from "#ui/trials/tiles";
import { type Account, accountOf, stored } from "../server/accounts";
import { clock, DAY, dayOf } from "../server/clock";
import { handlers } from "../server/handlers";
import old from "./support/first-version-account.json";
import { has, settled, visit } from "./support/newcomer";

/** The server reads it as it lies on the disk. */
async function logIn(): Promise<Account> {
	// A clone goes into the store because the other tests build on the same imported `old`, which
	// must stay as it was read.
	stored.put(structuredClone(old) as unknown as Account);
	DataManager.uid = old.uid;
	await has("");
	return accountOf(old.uid);
}

test("it gets every part that a new account has", async () => {
	// Only the top-level keys are compared, so a part that is there but lacks an inner field
	// passes here.
	const parts = Object.keys(await logIn());
	expect(Object.keys(accountOf("somebody new")).filter((part) => !parts.includes(part))).toEqual([]);
});

test.each([
	["had finished the book of seven chapters", { group: 8 }, { groupId: 9, isAllFinish: true }],
	["stood in its last chapter", { group: 7 }, { groupId: 7, isAllFinish: false }],
	["stands in the last of eight", { group: 8, groups: 8 }, { groupId: 8, isAllFinish: false }],
])("who %s gets the last prize once", (uid, tasks, book) => {
	// The same group 8 means two things. In the first row it lies past a book of seven chapters,
	// so the answer is group 9 and finished; with `groups: 8` it is the chapter he still stands
	// in.
	stored.put({ ...structuredClone(old), uid, tasks: { ...old.tasks, ...tasks } } as unknown as Account);
	expect(handlers.get(4501)?.({ uid })).toMatchObject(book);
});

test("a month card of which four days were claimed is on its fifth", () => {
	// The middle number moves from 4 to 5 only for the card that ends in 0; the one ending in 1
	// stays at 4. Asking twice proves that the question itself doesn't count another day.
	const role = { ...old.role, roleinfo: { ...old.role.roleinfo, monthopenstr1: "30:4:0", monthopenstr2: "30:4:1" } };
	stored.put({ ...structuredClone({ ...old, role }), uid: "subscriber", day: clock.today() } as unknown as Account);
	const cards = { smallcard: "30:5:0", bigcard: "30:4:1" };
	expect([1, 2].map(() => handlers.get(3001)?.({ uid: "subscriber" }))).toMatchObject([
		{ activityid14: cards },
		{ activityid14: cards },
	]);
});

test("recharges on days in a row, and what they had earned, go on", () => {
	// The payment of nine days ago stands apart, so the row is made of the days 3, 2, 1 and 0 and
	// has length 4. The claimed step 3 must come back as the text "3".
	const paid = [9, 3, 2, 1, 0].map((days) => ({ time: clock.now() - days * DAY, money: 6, ingots: 60 }));
	const runs = { "recharges in a row": { run: dayOf(clock.now()) - 4, state: { claimed: [3] } } };
	stored.put({ ...structuredClone(old), uid: "regular", ledger: { paid, spent: [] }, runs } as unknown as Account);
	expect(handlers.get(3001)?.({ uid: "regular" })).toMatchObject({ activityid16: { seriesday: 4, extalstates: "3" } });
});

test("what a row had earned waits for a player who comes back after its end", () => {
	// The account was last stored on the day of its third payment in a row, six days ago. Reading
	// it through `accountOf` has to make up for the days between, and leave exactly one letter.
	const [lastDay, uid] = [clock.now() - 6 * DAY, "back again"];
	const paid = [2, 1, 0].map((days) => ({ time: lastDay - days * DAY, money: 6, ingots: 60 }));
	const day = clock.date(lastDay);
	stored.put({ ...structuredClone(old), uid, day, ledger: { paid, spent: [] } } as unknown as Account);
	const letters = accountOf(uid).rewards.filter(({ title }) => title === "Day by day");
	expect(letters.map(({ info }) => info)).toEqual(["4,70026,2;"]);
});

test.each([
	["has beaten the last boss of a road of twenty cities", 1, 21],
	["has not", 0, 20],
])("who %s stands before the right one", (uid, isCross, place) => {
	// Cities 1 to 19 are beaten in both rows, and only the twentieth takes `isCross` from the row.
	// Beaten, it leads on to 50021 and the list grows to 21; otherwise he stays at 50020 with 20.
	const city = (at: number) => ({ ...old.role.roleeventcity[0], cityId: 50000 + at, isCross: at < 20 ? 1 : isCross });
	const roleeventcity = Array.from({ length: 20 }, (_, i) => city(i + 1));
	const role = { ...old.role, roleeventcity, roleinfo: { ...old.role.roleinfo, guajicity: 50020 } };
	stored.put({ ...structuredClone({ ...old, role }), uid } as unknown as Account);
	expect(handlers.get(4002)?.({ uid })).toMatchObject({ roadinfo: [{ cityid: 50000 + place }] });
	expect(accountOf(uid).role.roleeventcity).toHaveLength(place);
});

test("every trial and every jump opens for it", async () => {
	await logIn();
	for (const { screen } of TILES) await visit(screen);
	for (const { id } of DataManager.getBaseJumpById.all()) {
		// Each jump starts without the layers of the one before, so that they can't pile up over
		// the hundreds of steps or hide what this one opens.
		SceneManager.getTopLayer().removeAllLayers();
		GoToAnywhere.go(id);
		await settled();
	}
	expect(log.errors()).toEqual([]);
});
