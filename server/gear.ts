/** What the heroes of made-up people wear, for whoever looks at their lineup. Their strength does not follow from it. */
import { EQUIP_TYPE, TREASURE_TYPE } from "#cfg/hero-kinds";
import type { EquipEntry, TreasureEntry } from "#cfg/messages.gen";
import { int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { LEVELLIMIT_TYPE, openInfoAt } from "#model/function-open-manager";
import { draw, seeded } from "./chance";
import type { Person } from "./people";
import { newEquip, newTreasure } from "./things";

/** `wearers`: sequence ids of the person's heroes. They have pieces of his own quality, and of the next. */
export function gearOf(
	{ name, level, quality }: Person,
	wearers: readonly string[],
): { equipinfos: Required<EquipEntry>[]; treasureinfos: Required<TreasureEntry>[] } {
	// Both lists draw from this one `chance`, which hangs on the name alone. Changing the order or
	// number of draws for equipment would shift what the treasures get.
	const chance = seeded(`gear ${name}`);
	// The tables hold quality as text. For a person of quality 3, rows with "3" and "4" pass.
	const suits = (value: string): boolean => int(value) === quality || int(value) === quality + 1;
	const equipment = DataManager.getBaseEquipInfoById.all().filter(({ EquipQuality }) => suits(EquipQuality));
	const treasures = DataManager.getBaseTreasureInfoById.all().filter(({ TreasureQ }) => suits(TreasureQ));
	const isOpen = (feature: number): boolean => openInfoAt(level, feature).isOpen;
	// A feature still closed at the person's level gives an empty list. Otherwise there is one
	// pick for each pair of wearer and type, flattened, so a pick that finds nothing leaves no
	// gap.
	const each = <T>(feature: number, types: object, pick: (wearer: string, type: number) => T[]): T[] =>
		isOpen(feature) ? wearers.flatMap((wearer) => Object.values(types).flatMap((type) => pick(wearer, type))) : [];
	return {
		equipinfos: each(LEVELLIMIT_TYPE.TANKEQUIP, EQUIP_TYPE, (tankSeqId, type) => {
			const kinds = equipment.filter(({ EquipType }) => int(EquipType) === type);
			// Wearer and type make up the sequence id: wearer "12" and type 2 give "12-2". The
			// fields after the spread replace those that `newEquip` set.
			return draw(kinds, 1, chance).map(({ EquipID }) => ({
				...newEquip(`${tankSeqId}-${type}`, int(EquipID)),
				tankSeqId,
				equipStrengthLevel: level,
			}));
		}),
		treasureinfos: each(LEVELLIMIT_TYPE.TREASURE_QIANGHUA, TREASURE_TYPE, (tankSeqid, type) => {
			const kinds = treasures.filter(({ TreasureT }) => int(TreasureT) === type);
			// Treasures are strengthened to half the level, rounded up: level 45 gives 23. Their
			// wearer field is spelled `tankSeqid`, unlike that of equipment.
			return draw(kinds, 1, chance).map(({ TreasureID }) => ({
				...newTreasure(`${tankSeqid}-${type}`, int(TreasureID)),
				tankSeqid,
				treasureStrengthLevel: Math.ceil(level / 2),
			}));
		}),
	};
}
