/** New things for players, as their record sends them. Each gets the sequence id that the caller hands in. */

import type { EquipEntry, TacticalEntry, TankEntry, TreasureEntry, UniformEntry, WeaponEntry } from "#cfg/messages.gen";
import { int, num } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { FULL_MORALE } from "#model/hegemony/kinds";
import { whole } from "#net/schema";

export const newHero = (id: string, tankID: number): Required<TankEntry> =>
	whole("TankEntry", {
		id,
		tankID,
		tankLevel: 1,
		tankReformLevel: 1,
		tankfight: 100,
		tankdamping: FULL_MORALE,
	});

export const newEquip = (id: string, equipId: number): Required<EquipEntry> =>
	whole("EquipEntry", { id, equipId, equipStrengthLevel: 1 });

export const newTreasure = (id: string, treasureId: number): Required<TreasureEntry> =>
	whole("TreasureEntry", { id, treasureId, treasureStrengthLevel: 1 });

export const newUniform = (fashionEquipId: number): Required<UniformEntry> =>
	whole("UniformEntry", { fashionEquipId, EquipStrengthLevel: 1 });

export const newTactic = (Id: string, type: number): Required<TacticalEntry> => whole("TacticalEntry", { Id, type });

const SLOTS_OF_A_BANNER = 4;
/** Where the ranges of a banner's attributes stand, by its quality. */
const RANGES: Record<number, "blue" | "purp" | "org" | "red" | "gold"> = {
	3: "blue",
	4: "purp",
	5: "org",
	6: "red",
	7: "gold",
};

/** A war banner with four different attributes. `chance` gives numbers from 0 to 1, as `Math.random` does. */
export function newBanner(id: string, weaponProductionId: number, chance = Math.random): Required<WeaponEntry> {
	const range = RANGES[int(DataManager.getBaseWeaponInfoById(weaponProductionId)?.quality)] ?? "blue";
	const left = DataManager.getBaseWeaponAttrbuteById.all();
	const rolled: Record<string, number> = {};
	for (let slot = 1; slot <= SLOTS_OF_A_BANNER; slot++) {
		const [attribute] = left.splice(Math.floor(chance() * left.length), 1);
		if (!attribute) break;
		const [least = 0, most = 0] = attribute[range].split(";").map(num);
		rolled[`${slot}:${attribute.id}`] = Math.round((least + chance() * (most - least)) * 100) / 100;
	}
	const attributes = JSON.stringify(rolled);
	return whole("WeaponEntry", { id, weaponProductionId, attributes, baseattributes: attributes });
}
