/*
 * Puts a server account into a given state and asks the lesson rules about it inside `withPlayer`.
 * Most cases change the same account twice, just short of the rule and then past it, so that the
 * answer must turn from false to true.
 */
import { beforeEach, expect, test } from "vitest";
import type { RoleBaseInfo } from "#model/record/role-base-info";
import { type Account, accountOf, withPlayer } from "../../../server/accounts";
import { beginTutorial } from "../../../server/beginner";
import "../../../server/game";
import { grant } from "../../../server/goods";
import { type Guide, type GuideStep, isHopeless, isLearnt, isNeedless } from "./lessons";

let account: Account;
let pupils = 0;
beforeEach(() => {
	// A new name for each test keeps heroes and equipment of an earlier one out.
	account = accountOf(`beginner ${++pupils}`);
	beginTutorial(account.role);
	account.role.roleequip = [];
});

const guide = (id: number) => ({ guideId: String(id) }) as Guide;
const step = (id: number) => ({ guideStepId: String(id) }) as GuideStep;
/**
 * These helpers return functions because the case tables are built before `beforeEach` has made an
 * account.
 */
const info = (change: Partial<RoleBaseInfo>) => () => Object.assign(account.role.roleinfo, change);
const lead = (change: object) => () => Object.assign(account.role.roletank[0] ?? {}, change);
const nothing = (): void => {};

/**
 * The granted hero is taken to be the last in the list; his id then fills the place, replacing
 * whoever stood there.
 */
const joins = (place: "Site2" | "Site3", tankLevel: number) => (): void => {
	grant(account, "1,80037,1;");
	account.role.rolematrix[place] = Object.assign(account.role.roletank.at(-1) ?? { id: "" }, { tankLevel }).id;
};
/** The hero who came last becomes one. */
const turnsIntoCub = (): void => void Object.assign(account.role.roletank.at(-1) ?? {}, { tankID: 85003 });
/**
 * Equipment is emptied first, so a second call swaps the sabre instead of adding one, and index 0
 * is the new piece.
 */
const getsSabre =
	(isWorn: boolean, equipStrengthLevel = 1) =>
	(): void => {
		account.role.roleequip = [];
		grant(account, "2,110001,1;");
		const tankSeqId = isWorn ? account.role.roleinfo.tankSeqid : "";
		Object.assign(account.role.roleequip[0] ?? {}, { tankSeqId, equipStrengthLevel });
	};

// The bounds are strict: for guide 5 a follower at level 3 is not enough and one at level 4 is.
test.each<[string, number, almost: () => void, deed: () => void]>([
	["the lead has a second level", 2, nothing, lead({ tankLevel: 2 })],
	["a senior recruitment was made", 3, nothing, info({ nextfreesjtime: 5 })],
	["a second hero has joined", 4, () => void grant(account, "1,80037,1;"), joins("Site2", 1)],
	["nobody but a dragon cub could join", 4, () => void grant(account, "1,80037,1;"), turnsIntoCub],
	["a follower is above level 3", 5, joins("Site2", 3), joins("Site2", 4)],
	["the second place is a dragon cub's, who cannot rise", 5, joins("Site2", 1), turnsIntoCub],
	["the lead has broken through", 6, lead({ tankLevel: 9 }), lead({ tankBreakthrough: 1 })],
	["a third hero has joined", 8, joins("Site2", 1), joins("Site3", 1)],
	["a daily dungeon was won", 18, nothing, info({ dailyDuplicateInfo: "1;" })],
	["the lead's equipment is strengthened", 22, getsSabre(true), getsSabre(true, 2)],
])("a guide is needless once %s", (_, id, almost, deed) => {
	// The deed builds on what `almost` left behind, so the order of the pair matters.
	const learnt = [almost, deed].map((change) => {
		change();
		return withPlayer(account, () => isLearnt(guide(id)));
	});
	expect(learnt).toEqual([false, true]);
});

// At level 12 a hero of level 1 has fallen behind, as 1 * 2 < 12, and the coins must pay for five
// levels at one stroke. The cub stands at the same place but cannot rise, so the step is dropped.
test("the drill passes over a dragon cub", () => {
	Object.assign(account.role.roleinfo, { level: 12, coin: 1e6 });
	const skips = [joins("Site2", 1), turnsIntoCub].map((change) => {
		change();
		return withPlayer(account, () => isNeedless(guide(20), step(2004)));
	});
	expect(skips).toEqual([false, true]);
});

// The last case leaves `ends` out: with the only sabre worn there is no spare one, so `isHopeless`
// by itself would say true.
test.each([
	["no weapon ends the guide", nothing, { skips: false, ends: true }],
	["a spare one is put on", getsSabre(false), { skips: false, ends: false }],
	["one that is worn is not put on again", getsSabre(true), { skips: true }],
])("arming the lead: %s", (_, change, expected) => {
	change();
	const outcome = () => ({ skips: isNeedless(guide(22), step(221)), ends: isHopeless(guide(22), step(221)) });
	expect(withPlayer(account, outcome)).toMatchObject(expected);
});
