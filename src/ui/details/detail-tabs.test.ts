/*
 * Checks tabsFor against the game's tables, one row for each case. A row holds a title, the
 * arguments and the part of the result that matters to it.
 */
import { expect, test } from "vitest";
import { ITEM_TYPE } from "#cfg/item-type";
import { PAGE, type ShownType, type Tabs, tabsFor } from "./detail-tabs";

const { TANK, TANK_PIECE, EQUIP, EQUIP_PIECE, TREASURE, TREASURE_PIECE, RUNE, RUNE_PIECE } = ITEM_TYPE;
const { CHIP, INFO, ASSAULT, FATE } = PAGE;

/**
 * Follows the parameters of tabsFor in order, so a row can be spread into the call.
 */
type Asked = [type: ShownType, id: number, wanted?: number, isLead?: boolean];

// In the treasure piece's row, 400013 / 10 is cut to 40001, and first stays 0 although tab 1 is
// asked for.
test.each<[what: string, asked: Asked, expected: Partial<Tabs>]>([
	["a hero opens on its own page", [TANK, 80003], { chipId: 280003, pages: [CHIP, INFO, ASSAULT, FATE], first: 1 }],
	["a hero's fragment on that", [TANK_PIECE, 280003], { id: 80003, pages: [CHIP, INFO, ASSAULT, FATE], first: 0 }],
	["a hero without partners", [TANK, 80002], { pages: [CHIP, INFO, FATE], first: 1 }],
	["a hero with nothing", [TANK, 85001, 0], { chipId: 0, pages: [INFO], first: 0 }],
	["a lead has fates of its own", [TANK, 83002, 0, true], { pages: [INFO, FATE], first: 0 }],
	["a treasure, whatever is asked", [TREASURE, 40001, 0], { chipId: 400011, first: 1 }],
	["a treasure's piece, whatever is asked", [TREASURE_PIECE, 400013, 1], { id: 40001, chipId: 400013, first: 0 }],
	["equipment", [EQUIP, 110011], { chipId: 111011, pages: [CHIP, INFO], first: 1 }],
	["equipment without fragments", [EQUIP, 110001, 1], { chipId: 0, pages: [INFO], first: 0 }],
	["equipment just made from fragments", [EQUIP_PIECE, 111011, 1], { id: 110011, first: 1 }],
	["a rune", [RUNE, 121011], { chipId: 122011, first: 1 }],
	["a rune's fragment", [RUNE_PIECE, 122011], { id: 121011, pages: [CHIP, INFO], first: 0 }],
])("%s", (_what, asked, expected) => {
	// Compares only the keys a row names, but a list of pages must match in full.
	expect(tabsFor(...asked)).toMatchObject(expected);
});
