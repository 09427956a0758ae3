/** Every step that a hero can take: the client's preview against what the server makes of him. */
import { expect, test } from "vitest";
import type { TankEntry } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import type { RoleTank } from "#model/record/role-tank";
import type { AttributeMap } from "#model/tables/table-lookups";
import { nextStep } from "#model/tank/awakening";
import { nextRank } from "#model/tank/legendary";
import { runeOf } from "#model/tank/rank-steps";
import { TankManager } from "#model/tank/tank-manager";
import { accountOf, stored, withPlayer } from "../accounts";
import "../game";
import { grant } from "../goods";
import { handlers } from "../handlers";

/**
 * Sends growth messages straight to the handlers and compares the outcome with the client's own
 * model. The table of ways drives the main test: before each step the hero gets just what the step
 * needs, the preview is read, the message is sent, and his attributes must then equal the preview.
 * The other tests check refusals, prices, the lead's quality and old experience records. Each case
 * uses a uid of its own, so that accounts don't mix.
 */
interface Way {
	message: number;
	steps: number;
	preview(hero: RoleTank): AttributeMap;
	/** What the step asks of the hero, and no more: the least that he can have is where a rise may weaken him. */
	needs?(hero: RoleTank): TankEntry;
}

/**
 * Awakening and legendary ranks share `tankwakeLevel` and one message, hence one preview. The
 * zeros leave level, break-through and destiny as they are.
 */
const rankPreview = (hero: RoleTank): AttributeMap => hero.getAllAtrr(0, 0, 0, hero.tankwakeLevel + 1);
// biome-ignore format: a table
const WAYS = {
	level: { message: 2020, steps: 30, preview: (hero) => hero.getAllAtrr(hero.tankLevel + 1) },
	break: { message: 2021, steps: 16, preview: (hero) => hero.getAllAtrr(0, hero.tankBreakthrough + 1), needs: () => ({ tankLevel: 160 }) },
	destiny: { message: 2029, steps: 14, preview: (hero) => hero.getAllAtrr(0, 0, hero.tankReformLevel + 1) },
	awaken: { message: 2024, steps: 25, preview: rankPreview, needs: (hero) => ({ tankLevel: nextStep(hero)?.levelLimit }) },
	legend: { message: 2024, steps: 25, preview: rankPreview, needs: (hero) => ({ tankLevel: nextRank(hero)?.levelLimit, tankBreakthrough: nextRank(hero)?.breakLimit }) },
} satisfies Record<string, Way>;

/**
 * Not a hero's kind but a falsy mark: `kind || GUAN_YU` then grants another hero, and the first
 * entry of the list is tested instead of the last.
 */
const LEAD = 0;
const [CAO_CAO, ZHOU_YU, GUAN_YU, ZHAO_YUN, DEMON_LU_BU] = [80001, 80006, 80011, 80013, 80045];
/**
 * Each piece ends in a semicolon, so more goods can simply be appended, as the grants below do.
 */
const ITEMS = [70009, 70012, 70018, 70199, 70376].map((id) => `4,${id},99999;`).join("");

test.each<[keyof typeof WAYS, number]>([
	["level", LEAD],
	["level", DEMON_LU_BU],
	["break", LEAD],
	["break", GUAN_YU],
	["destiny", GUAN_YU],
	["awaken", LEAD],
	["awaken", CAO_CAO],
	["legend", ZHOU_YU],
	["legend", ZHAO_YUN],
	["legend", DEMON_LU_BU],
])("%s of kind %d: each step gives what was promised, and weakens nothing", (name, kind) => {
	// The annotation is needed: `satisfies` keeps the exact type of each row, and not every row
	// has `needs`.
	const way: Way = WAYS[name];
	const account = accountOf(`${name} ${kind}`);
	const { role, uid } = account;
	Object.assign(role.roleinfo, { level: 160, coin: 1e9 });
	// Of the 40 copies the last becomes the hero under test, and the others can be used up as
	// material.
	grant(account, `${ITEMS}1,${kind || GUAN_YU},40;`);
	const entry = role.roletank.at(kind === LEAD ? 0 : -1) as Required<TankEntry>;
	if (kind !== LEAD) role.rolematrix.Site2 = entry.id;
	const ask = <T>(rule: (hero: RoleTank) => T): T =>
		withPlayer(account, () => rule(TankManager.getTankInfo(entry.id) as RoleTank));
	// Refusals are numbers, so an object means that the step was taken.
	const send = (id: number, more = {}): void =>
		expect(handlers.get(id)?.({ uid, tankSeqId: entry.id, upnum: 1, ...more })).toBeTypeOf("object");

	for (let step = 0; step < way.steps; step++) {
		// Asked anew for each step, as the limits move with the hero. Ways without `needs` assign
		// nothing.
		Object.assign(entry, way.needs && ask(way.needs));
		const slots = way.message === 2024 ? ask((hero) => (nextRank(hero) ?? nextStep(hero))?.equipArr ?? []) : [];
		for (const slot of slots) {
			const runeid = runeOf(slot);
			grant(account, `${DataManager.getBaseRuneInfoById(runeid) ? 30 : 5},${runeid},1;`);
			send(2027, { position: Number.parseInt(slot, 10), runeid });
		}
		// Both are read after the runes are in place and before the step, so that the difference
		// is the step's alone.
		const [before, promised] = ask((hero) => [hero.getAllAtrr(), way.preview(hero)] as const);
		send(way.message);
		expect(
			ask((hero) => hero.getAllAtrr()),
			`step ${step}`,
		).toEqual(promised);
		// Lists the attributes that would fall: 120 before and 118 promised puts its id here and
		// fails the test. A missing attribute counts as 0.
		expect(
			Object.keys(before).filter((id) => (promised[id] ?? 0) < (before[id] ?? 0)),
			`step ${step}`,
		).toEqual([]);
	}
});

/** A rich player, and the last hero of a kind that he was given. */
function owner(uid: string, kind: number) {
	const account = accountOf(uid);
	Object.assign(account.role.roleinfo, { level: 160, coin: 1e6, ingot: 100 });
	grant(account, `${ITEMS}4,70017,100;1,${kind},1;`);
	const tankSeqId = account.role.roletank.at(-1)?.id;
	// The hero's id goes under both names, so one helper serves messages that read either.
	const send = (id: number, more = {}) => handlers.get(id)?.({ uid, tankSeqId, SeqId: tankSeqId, ...more });
	return { role: account.role, send };
}

test("an experience hero grows in no way, and sells for his experience", () => {
	const { role, send } = owner("keeper of a cub", 85003);
	// One request carries the fields of all five messages. Saving a cultivation (2023) fails
	// because none is waiting.
	const answers = [2020, 2021, 2022, 2023, 2029].map((id) => send(id, { upnum: 1, state: 1, time: 1 }));
	expect(answers).toEqual([0, 0, 0, 0, 0]);
	send(2091);
	expect(role.roleinfo.coin).toBe(1e6 + 50_000);
});

test.each([
	[1, { pills: 5, coin: 0, ingot: 0 }],
	[2, { pills: 4, coin: 3000, ingot: 0 }],
	[3, { pills: 3, coin: 0, ingot: 5 }],
])("a cultivation of mode %i takes %o", (state, price) => {
	const { role, send } = owner(`cultivator ${state}`, GUAN_YU);
	const pills = (): number => role.roleitem.find(({ itemId }) => itemId === 70017)?.itemNum ?? 0;
	// Counted rather than taken as 100, since the grant adds to whatever the account already had.
	const before = pills();
	send(2022, { state, time: 1 });
	expect({ pills: before - pills(), coin: 1e6 - role.roleinfo.coin, ingot: 100 - role.roleinfo.ingot }).toEqual(price);
});

test("break-through raises the lead's quality up to gold, and no loss of it lowers him", () => {
	const { role, uid } = accountOf("lead who rises");
	const [lead] = role.roletank;
	Object.assign(role.roleinfo, { level: 160, coin: 1e9 });
	Object.assign(lead ?? {}, { tankLevel: 160 });
	grant(accountOf(uid), ITEMS);
	const qualities = Array.from({ length: 16 }, () => {
		handlers.get(2021)?.({ uid, tankSeqId: lead?.id });
		return role.roleinfo.Quality;
	});
	expect(qualities).toEqual([2, 3, 3, 4, 4, 4, 5, 5, 5, 6, 6, 6, 6, 6, 6, 7]);

	const reload = (breakthrough: number): number => {
		// A copy is stored and changed there, so that `accountOf` has to complete the account
		// again, which is when the quality is raised.
		stored.put(structuredClone(accountOf(uid)));
		Object.assign(stored.get(uid)?.role.roletank[0] ?? {}, { tankBreakthrough: breakthrough });
		return accountOf(uid).role.roleinfo.Quality;
	};
	// Three break-throughs are worth quality 3, but the 7 reached before stands.
	expect(reload(3)).toBe(7);
	accountOf(uid).role.roleinfo.Quality = 2;
	// Eight are worth 5, which beats the stored 2.
	expect(reload(8), "an account of earlier days").toBe(5);
});

test("who bought his heroes' levels when they were cheaper does not pay again", () => {
	const account = accountOf("early riser");
	const [lead] = account.role.roletank;
	// Less than level 60 costs now. Unless loading raises it, the next level would cost the
	// shortfall as well.
	Object.assign(lead ?? {}, { tankLevel: 60, tankExp: 183_000 });
	stored.put(structuredClone(account));
	const { role, uid } = accountOf(account.uid);
	// Set on the reloaded account, as the handler doesn't work on the first one any more.
	Object.assign(role.roleinfo, { level: 61, coin: 1e6 });
	const price = TankManager.getNeedExpOfLevelUpTimes(true, 0, 60, 1);
	handlers.get(2020)?.({ uid, tankSeqId: lead?.id, upnum: 1 });
	expect([role.roletank[0]?.tankLevel, 1e6 - role.roleinfo.coin]).toEqual([61, price]);
});
