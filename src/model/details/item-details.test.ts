/*
 * Checks the texts that the details of heroes, gear, runes and fragments are made of. `sections`
 * turns the result into plain strings by section title, so a section that was left out reads as
 * undefined and an empty one as []. The expected words and numbers rest on the config tables and
 * the English texts.
 */
import { describe, expect, test } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { bonusText, getItemDetails, getPieceDetails, type Section } from "./item-details";

const { TANK, EQUIP, TREASURE, RUNE, TANK_PIECE, TREASURE_PIECE, RUNE_PIECE } = ITEM_TYPE;

/** A section as a player reads it. */
function read(section: Section): string[] {
	// Sections carry no tag, so the kind is found by the key that is present. A pair such as
	// Attack and 100 is read as "Attack 100".
	if ("values" in section) return section.values.map((pair) => pair.join(" "));
	return "suit" in section ? [section.suit.name] : section.texts;
}
/**
 * A thing that no table knows gives an empty record instead of throwing, so a wrong id shows up as
 * missing titles.
 */
const sections = (...what: Parameters<typeof getItemDetails>): Record<string, string[]> =>
	Object.fromEntries((getItemDetails(...what)?.sections ?? []).map((one) => [one.title, read(one)]));

describe("gear tells what a new piece gives, and what each further level adds", () => {
	test.each([
		["equipment", EQUIP, 110011, ["Attack 100"], ["Attack 10"]],
		[
			"a treasure, which has grown once at level 1",
			TREASURE,
			40001,
			["Attack 110", "Damage bonus 1.1%"],
			["Attack 10", "Damage bonus 0.1%"],
		],
		["a treasure that is mere food", TREASURE, 40017, undefined, undefined],
		["a rune", RUNE, 121012, ["Life 10"], undefined],
	])("%s", (_what, type, id, basics, gain) => {
		const { JBXX, MJQHZJ } = sections(type, id);
		// JBXX holds the values at level 1 and MJQHZJ the gain per level. The treasure's 110
		// already contains one step of 10, while the equipment's 100 does not contain its 10.
		// Runes never get a gain section.
		expect([JBXX, MJQHZJ]).toEqual([basics, gain]);
	});
});

test.each([
	["red", 110051, 4],
	// It has skills in its row, but they are not for orange gear.
	["orange", 110031, undefined],
])("legendary skills of %s equipment", (_quality, id, count) => {
	// The section is absent below red, hence undefined and not 0.
	expect(sections(EQUIP, id)["SBJN"]?.length).toBe(count);
});

test("the bonus of a set has a percent sign where the attribute has one", () => {
	// Attributes 1 and 6 share the name Attack; only the value's format tells the flat bonus from
	// the percentage.
	expect(bonusText("1,100;6,5;")).toBe("Attack+100 Attack+5%");
});

describe("a hero", () => {
	test("lists the skills it has, its fates and talents", () => {
		const { JN, YF, TF } = sections(TANK, 80003);
		expect([JN?.length, JN?.[0], YF?.[0], TF?.length]).toEqual([
			3,
			"[Staff Blow] Strikes one enemy with magic for 100% of attack.",
			"[Oath of the Peach Garden] With Guan Yu and Zhang Fei: attack +15% and life +15%",
			16,
		]);
	});
	// The skill section is added even when it is empty, whereas fates and talents vanish with
	// their titles.
	test("without any has a bare title", () => expect(sections(TANK, 85001)).toEqual({ JN: [] }));
	test("who leads has the fates of the player's quality and no camp", () => {
		// For the lead the fates are looked up by the quality passed in, so the same hero id gives
		// different counts.
		const fates = (quality: number) => sections(TANK, 83002, { isLead: true, quality })["YF"]?.length;
		expect([fates(1), fates(3)]).toEqual([1, 2]);
		// The same hero has a camp icon in the next line, so it is `isLead` that removes it here.
		expect(getItemDetails(TANK, 80003, { isLead: true, quality: 3 })?.campIcon).toBe("");
		expect(getItemDetails(TANK, 80003)?.campIcon).toContain("shu");
	});
});

test.each([
	[TANK_PIECE, 280001, { type: "Support", needed: "80" }],
	[TREASURE_PIECE, 400012, { type: "Treasure · Attack", needed: "" }],
	[RUNE_PIECE, 122011, { type: "", needed: "5" }],
])("what a fragment of kind %i belongs to", (type, id, expected) => {
	expect(getPieceDetails(type, id)).toEqual(expected);
});
