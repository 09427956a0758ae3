/** What the detail pop-up offers for a thing: the thing and its fragment, a page for each tab, and the first one shown. */
import { ITEM_TYPE } from "#cfg/item-type";
import { entries, int, type RowId } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { DetailedType, PieceType } from "#model/details/item-details";

export const PAGE = { CHIP: 0, INFO: 1, ASSAULT: 2, FATE: 3 } as const;
type Page = (typeof PAGE)[keyof typeof PAGE];

/** What the pop-up can tell about. */
export type ShownType = DetailedType | PieceType;

export interface Tabs {
	type: DetailedType;
	id: number;
	chipType: PieceType;
	/** 0 for a thing that no fragments make. */
	chipId: number;
	pages: Page[];
	/** Position in `pages`. */
	first: number;
}

interface Pair extends Pick<Tabs, "type" | "chipType"> {
	id: RowId | undefined;
	chipId: RowId | undefined;
}

const { TANK, TANK_PIECE, EQUIP, EQUIP_PIECE, TREASURE, TREASURE_PIECE, RUNE, RUNE_PIECE } = ITEM_TYPE;

/** The thing that belongs to a fragment, or the fragment that belongs to a thing. */
function pairOf(type: ShownType, id: RowId): Pair {
	switch (type) {
		case TANK:
			return { type, id, chipType: TANK_PIECE, chipId: DataManager.getBaseTankInfoById(id)?.chip };
		case TANK_PIECE:
			return { type: TANK, id: DataManager.getBaseTankChipById(id)?.tankid, chipType: type, chipId: id };
		case EQUIP:
			return { type, id, chipType: EQUIP_PIECE, chipId: DataManager.getBaseEquipInfoById(id)?.chip };
		case EQUIP_PIECE:
			return { type: EQUIP, id: DataManager.getBaseEquipChipById(id)?.equipid, chipType: type, chipId: id };
		case TREASURE: {
			const [chipId] = entries(DataManager.getBaseTreasureInfoById(id)?.chip);
			return { type, id, chipType: TREASURE_PIECE, chipId };
		}
		case TREASURE_PIECE:
			return { type: TREASURE, id: Math.trunc(int(id) / 10), chipType: type, chipId: id };
		case RUNE:
			return { type, id, chipType: RUNE_PIECE, chipId: DataManager.getBaseRuneInfoById(id)?.chip };
		case RUNE_PIECE:
			return { type: RUNE, id: DataManager.getBaseRuneChipInfoById(id)?.runeid, chipType: type, chipId: id };
	}
}

/** `wanted`: the position of the tab that the opener asks for. A thing opens on its own page, whatever is asked. */
export function tabsFor(type: ShownType, id: RowId, wanted = 0, isLead = false): Tabs {
	const pair = pairOf(type, id);
	const chipId = int(pair.chipId) || 0;
	const pages: Page[] = chipId > 0 ? [PAGE.CHIP, PAGE.INFO] : [PAGE.INFO];
	if (pair.type === TANK) {
		const hero = DataManager.getBaseTankInfoById(pair.id ?? 0);
		if (int(hero?.TankCooperationskillID) > 0) pages.push(PAGE.ASSAULT);
		if (isLead || (hero && hero.Fate !== "0")) pages.push(PAGE.FATE);
	}
	return { ...pair, id: int(pair.id), chipId, pages, first: firstOf(type, chipId, wanted, isLead) };
}

function firstOf(type: ShownType, chipId: number, wanted: number, isLead: boolean): number {
	if (chipId === 0 || type === TREASURE_PIECE) return 0;
	const isThing = type === TANK || type === EQUIP || type === TREASURE || type === RUNE;
	return isThing && !isLead ? 1 : wanted;
}
