/** Another player's lineup, as the server's answer tells it. */
import { EQUIP_TYPE, TREASURE_TYPE } from "#cfg/hero-kinds";
import type { response1106, TankEntry } from "#cfg/messages.gen";
import { type ConfigRow, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { RoleEquip } from "#model/record/role-equip";
import { RoleTreasure } from "#model/record/role-treasure";
import { TankManager } from "#model/tank/tank-manager";

/**
 * What a screen shows of one piece. The objects that `wornBy` builds also carry a `type`, which
 * only serves to find their slot.
 */
interface Worn {
	name: string;
	quality: RowId;
	icon: string;
	level: number;
	goldLevel: number;
}

/** Nothing here asks the player's own record: the other one's sequence ids may equal some of his. */
export interface ViewedHero {
	kind: ConfigRow<"TankInfo">;
	name: string;
	quality: RowId;
	level: number;
	/** One for each slot. */
	worn: (Worn | undefined)[];
}

/**
 * The order here, with the treasure slots after it, fixes the positions in `worn`: 0 to 3 are
 * equipment, 4 and 5 treasures.
 */
const EQUIP_SLOTS = [EQUIP_TYPE.WEAPON, EQUIP_TYPE.BELT, EQUIP_TYPE.HELMET, EQUIP_TYPE.ARMOR];
const TREASURE_SLOTS = [TREASURE_TYPE.ATTACK, TREASURE_TYPE.DEFENSE];

/**
 * The reply lists the pieces of all heroes together, so each list is first narrowed to this hero's
 * sequence id. The two lists spell that field differently, `tankSeqId` and `tankSeqid`.
 */
function wornBy(heroId: string, { equipinfos, treasureinfos }: response1106): ViewedHero["worn"] {
	const equipment = equipinfos
		.filter(({ tankSeqId }) => tankSeqId === heroId)
		.flatMap((entry) => {
			// A fresh record is filled from the entry, so that its own lookups for table row and
			// icon work on the other player's piece.
			const piece = new RoleEquip();
			piece.read(entry);
			const kind = piece.getBaseInfo();
			// A piece without a table row is dropped, which leaves its slot undefined.
			if (!kind) return [];
			const look = { name: kind.EquipName, quality: kind.EquipQuality, icon: piece.getIconSrc() };
			return { ...look, type: kind.EquipType, level: piece.equipStrengthLevel, goldLevel: piece.equipLianJinLevel };
		});
	const treasures = treasureinfos
		.filter(({ tankSeqid }) => tankSeqid === heroId)
		.flatMap((entry) => {
			const piece = new RoleTreasure();
			piece.read(entry);
			const kind = piece.getBaseInfo();
			if (!kind) return [];
			const look = { name: kind.TreasureName, quality: kind.TreasureQ, icon: piece.getIconSrc() };
			return { ...look, type: kind.TreasureT, level: piece.treasureStrengthLevel, goldLevel: piece.treasureMergeLevel };
		});
	// Each slot takes the first piece of its type, or undefined. The result therefore has six
	// places whatever the hero wears, and callers can rely on the index.
	return [
		...EQUIP_SLOTS.map((slot) => equipment.find(({ type }) => same(type, slot))),
		...TREASURE_SLOTS.map((slot) => treasures.find(({ type }) => same(type, slot))),
	];
}

/** None, for a kind that the tables lack. */
function viewed(
	{ id = "", tankID = 0, tankLevel = 0, tankBreakthrough = 0 }: TankEntry,
	role: response1106,
): ViewedHero[] {
	const kind = DataManager.getBaseTankInfoById(tankID);
	if (!kind) return [];
	const isLead = id === role.tankeSeqId;
	const name = isLead
		? (role.roleName ?? "")
		: TankManager.getFullNameByBreakthrough(kind.Tankname, tankBreakthrough, false);
	// The lead shows the player's own name and quality from the reply; the other heroes take
	// theirs from the table row, the name also reflecting the breakthrough.
	const quality = isLead ? (role.playerQuality ?? 0) : kind.TankQuality;
	return [{ kind, name, quality, level: tankLevel, worn: wornBy(id, role) }];
}

/**
 * Keeps the order of the reply. Entries of unknown kinds vanish, so an index here need not match
 * one in `tankinfos`.
 */
export const viewedLineup = (role: response1106): ViewedHero[] =>
	role.tankinfos.flatMap((entry) => viewed(entry, role));
