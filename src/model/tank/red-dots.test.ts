/*
 * Checks which red dots light up for small, hand-laid accounts. A case goes through play, which
 * lays out one hero under the id "hero" with whatever the case changes; dots then asks the rules
 * in RULES and returns the names of those that say yes. The rules read shared session state, so
 * play has to run before they are asked. Two further tests cover the lineup as a whole and the
 * older awakening, which RULES leaves out.
 */
import { expect, test } from "vitest";
import type { response1101, TankEntry } from "#cfg/messages.gen";
import { ownHeroes } from "../../../test/support/own-heroes";
import { TankManager } from "./tank-manager";

const [ZHAO_YUN, DEMON_LU_BU, CAO_CAO, YOUNG_LORD] = [80013, 80045, 80001, 83000];
const [LIAO_HUA, GOLDEN_CUB] = [80037, 85003];
const [BREAK_STONE, GOD_PILL, TACTIC_SCROLL] = [70018, 70199, 72340];

/**
 * The functions are taken off TankManager and called as members of this object, so they work only
 * as long as they don't rely on `this`. The order of the keys is the order of the names that dots
 * returns.
 */
const RULES = {
	level: TankManager.isShowRedDotOfLevelUp,
	break: TankManager.isShowRedDotOfBreak,
	equip: TankManager.isShowRedDotOfEquip,
	banner: TankManager.isShowRedDotOfWeapon,
	legend: TankManager.isShowRedDotOfLegendary,
	change: TankManager.isHaveChangeHero,
};
type Rule = keyof typeof RULES;

interface Change {
	hero?: TankEntry;
	others?: Record<string, TankEntry>;
	role?: response1101["roleinfo"];
	more?: Partial<response1101>;
}

/** Zhao Yun, alone in the lineup, as far as the player's level lets him; nothing in the bag. */
function play({ hero, others, role, more }: Change): void {
	// The spreads come last so that a case overrides single fields of the hero and the player.
	// `more` replaces whole top-level entries: a roleinfo in it would drop the level of 90, which
	// is why `role` is separate.
	ownHeroes(
		{ hero: { tankID: ZHAO_YUN, tankLevel: 90, tankBreakthrough: 6, ...hero }, ...others },
		{ rolematrix: { Site1: "hero" }, roleinfo: { level: 90, ...role }, ...more },
	);
}
const dots = (): Rule[] => (Object.keys(RULES) as Rule[]).filter((rule) => RULES[rule]("hero"));

const items = (...stacks: [itemId: number, itemNum: number][]) => ({
	roleitem: stacks.map(([itemId, itemNum]) => ({ id: String(itemId), itemId, itemNum })),
});
/** What his next level and his next break-through cost. */
const LEVEL = TankManager.getNeedExpOfLevelUp(false, 5, 89, 0);
const STONES = TankManager.getBreakMaterialInfoByBreakLevel(6, 5, 2, false).breakStone?.[0]?.num ?? 0;
/**
 * A second Zhao Yun outside the lineup, to be spent on the break-through. He lights no "change"
 * dot, as his quality isn't higher.
 */
const TWIN = { twin: { tankID: ZHAO_YUN } };
/** What the first legendary rank asks for. */
const RUNES = "1,121011;2,121011;3,121012;4,121013";
const worn = { tankSeqId: "hero", equipStrengthLevel: 1 };
/**
 * Fills the four equipment places at ids e0 to e3, so the spare piece "e" of a case has to beat
 * something worn. Without these, an empty place would make nearly any piece an improvement.
 */
const EQUIPMENT = [110031, 110032, 110033, 110034].map((equipId, i) => ({ id: `e${i}`, equipId, ...worn }));

// Many rows come in pairs that differ in one thing, to pin the exact limit: LEVEL coins light the
// dot and LEVEL - 1 don't, STONES are enough and STONES - 1 aren't. The treasure lights "equip" at
// level 90 and nothing at level 11. A case expects at most one rule, so a dot that lights by
// mistake shows up in the list.
test.each<[string, Change, Rule[]]>([
	["nothing to do", {}, []],
	["coins for a level", { hero: { tankLevel: 89 }, role: { coin: LEVEL } }, ["level"]],
	[
		"a dragon cub, on whom nothing is spent",
		{ hero: { tankID: GOLDEN_CUB }, role: { coin: 1e9 }, more: { roleequip: [{ id: "e", equipId: 110051 }] } },
		[],
	],
	[
		"a dragon cub in somebody's place",
		{ hero: { tankID: GOLDEN_CUB }, others: { other: { tankID: LIAO_HUA } } },
		["change"],
	],
	["a coin short", { hero: { tankLevel: 89 }, role: { coin: LEVEL - 1 } }, []],
	["no hero rises above the player", { role: { coin: 1e9 } }, []],
	["all for a break-through", { role: { coin: 28000 }, others: TWIN, more: items([BREAK_STONE, STONES]) }, ["break"]],
	["a stone short", { role: { coin: 28000 }, others: TWIN, more: items([BREAK_STONE, STONES - 1]) }, []],
	["no spare hero", { role: { coin: 28000 }, more: items([BREAK_STONE, STONES]) }, []],
	["the last break-through", { hero: { tankBreakthrough: 16 }, role: { coin: 1e9 }, others: TWIN }, []],
	["equipment for an empty place", { more: { roleequip: [{ id: "e", equipId: 110001 }] } }, ["equip"]],
	["no better equipment", { more: { roleequip: [...EQUIPMENT, { id: "e", equipId: 110041 }] } }, []],
	["better equipment", { more: { roleequip: [...EQUIPMENT, { id: "e", equipId: 110051 }] } }, ["equip"]],
	["a treasure", { more: { roletreasure: [{ id: "t", treasureId: 40001 }] } }, ["equip"]],
	["a war banner", { more: { roleweaponproduction: [{ id: "b", weaponProductionId: 130013 }] } }, ["banner"]],
	["a rune to wear", { more: { rolerune: [{ Id: "r", runeId: 121012, runeNum: 1 }] } }, ["legend"]],
	["shards for one", { more: { rolerunechip: [{ Id: "c", runeChipId: 122012, runeChipNum: 5 }] } }, ["legend"]],
	["some other rune", { more: { rolerune: [{ Id: "r", runeId: 121021, runeNum: 1 }] } }, []],
	["pills for the rank", { hero: { tankWakeInfo: RUNES }, more: items([GOD_PILL, 10]) }, ["legend"]],
	["pills, but no runes", { more: items([GOD_PILL, 10]) }, []],
	["the highest rank", { hero: { tankWakeInfo: RUNES, tankwakeLevel: 25 }, more: items([GOD_PILL, 999]) }, []],
	["a better hero at home", { others: { other: { tankID: DEMON_LU_BU } } }, ["change"]],
	["only a dragon cub at home", { hero: { tankID: LIAO_HUA }, others: { other: { tankID: GOLDEN_CUB } } }, []],
	[
		"a better one, who is his vice hero",
		{ hero: { tankvicestr: "800132,other;" }, others: { other: { tankID: DEMON_LU_BU } } },
		[],
	],
	["an equal one", { others: { other: { tankID: CAO_CAO } } }, []],
	["nobody replaces the lead", { role: { tankSeqid: "hero" }, others: { other: { tankID: DEMON_LU_BU } } }, []],
	["features that are not open", { role: { level: 11 }, more: { roletreasure: [{ id: "t", treasureId: 40001 }] } }, []],
])("%s", (_, change, expected) => {
	play(change);
	expect(dots()).toEqual(expected);
	// The combined answer has to agree with the six single ones, so a rule added to one side alone
	// fails here.
	expect(TankManager.isHeroShowRedDot("hero")).toBe(expected.length > 0);
	expect(TankManager.isHeroShowRedDot("nobody")).toBe(false);
});

test("the lineup's: its heroes, its tactic, an empty place", () => {
	play({ hero: { tankID: YOUNG_LORD }, role: { tankSeqid: "hero" } });
	expect(TankManager.isTeamShowRedDot()).toBe(false);
	// Cao Cao is no better than Zhao Yun, so the hero's own dots stay dark, and the answer comes
	// from the empty places he could fill.
	play({ others: { other: { tankID: CAO_CAO } } });
	expect(TankManager.isTeamShowRedDot(), "somebody could take a place").toBe(true);

	const levels = (others: number, last: number) => ({
		...{ siteStrength1: others, siteStrength2: others, siteStrength3: others },
		...{ siteStrength4: others, siteStrength5: others, siteStrength6: last },
	});
	const strengthen = (others: number, last: number): boolean => {
		const roletactical = [{ Id: "7", type: 1, ...levels(others, last) }];
		play({ role: { curTacticalId: 7, coin: 2000 }, more: { roletactical, ...items([TACTIC_SCROLL, 1]) } });
		// With one hero and nobody spare, the tactic is the only possible source, so both answers
		// must match.
		expect(TankManager.isTeamShowRedDot()).toBe(TankManager.isTacticalShowRedDot());
		return TankManager.isTacticalShowRedDot();
	};
	// 2000 coins and one scroll pay for the step from 0, but not for those from 1 or 20. Five
	// places that can't be paid for don't hold back the sixth.
	expect([strengthen(20, 20), strengthen(20, 1), strengthen(20, 0)]).toEqual([false, false, true]);
});

test("the older awakening", () => {
	const older = (): boolean[] => [TankManager.isHaveAwakeEquipToWear("hero"), TankManager.isCanAwake("hero")];
	const dressed = { tankID: CAO_CAO, tankWakeInfo: "1,120101;2,120102;3,120103;4,120102;" };
	const role = { coin: 20_000 };
	const more = { roleawake: [{ awakeId: 120103, AwakeNum: 1 }] };
	play({ hero: { tankID: CAO_CAO }, more });
	expect([...older(), TankManager.isShowRedDotOfAwake("hero")]).toEqual([true, false, true]);
	// Four worn pieces leave nothing to put on, and ten of item 70009 with 20,000 coins allow the
	// awakening. Below, nine of them don't.
	play({ hero: dressed, role, more: items([70009, 10]) });
	expect([...older(), TankManager.isShowRedDotOfAwake("hero")]).toEqual([false, true, true]);
	play({ hero: dressed, role, more: items([70009, 9]) });
	expect(older()).toEqual([false, false]);
	// Zhao Yun rises by legendary ranks.
	play({ more });
	expect(older()).toEqual([false, false]);
});
