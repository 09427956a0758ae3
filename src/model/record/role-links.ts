/** What follows from the player's lists together: who stands where, who wears what, and what better lies in the bag. */
import { type ConfigRow, int } from "#cfg/table";
import { isOpen, LEVELLIMIT_TYPE } from "#model/function-open-manager";
import type { RoleFields } from "./role-fields";

interface Gear {
	tankSeqId: string;
	isRedDot: boolean;
}
interface Kind {
	type: number;
	quality: number;
}

const EQUIP_TYPES = 4;
const TREASURE_TYPES = 3;
const WEAPON_TYPES = 6;

export function linkOwned(role: RoleFields): void {
	placeHeroes(role);
	handOutGear(role);
	compareGear(role);
}

function placeHeroes(role: RoleFields): void {
	for (const hero of role.tankList) hero.site = 0;
	role._formTankList = [];
	role.matrix?.siteList.forEach((id, place) => {
		const hero = role.heroList.get(id);
		if (!hero) return;
		hero.site = place + 1;
		role._formTankList.push(hero);
	});
	role._helpTankList = (role.matrix?.helpSiteList ?? []).flatMap((id) => role.heroList.get(id) ?? []);
}

/** Only heroes of the formation get theirs. Of two war banners of a type the later one counts. */
function handOutGear(role: RoleFields): void {
	for (const hero of role.tankList) {
		hero.equipList = [];
		hero.treasureList = [];
		hero.weaponList = [];
	}
	const wearers = new Map(role._formTankList.map((hero) => [hero.id, hero]));
	for (const equip of role.equipList) wearers.get(equip.tankSeqId)?.equipList.push(equip);
	for (const treasure of role.treasureList) wearers.get(treasure.tankSeqId)?.treasureList.push(treasure);
	for (const weapon of role.weaponList) {
		const slots = wearers.get(weapon.tankSeqId)?.weaponList;
		const kind = slots && kindOfWeapon(weapon.getBaseInfo());
		if (kind) slots[kind.type - 1] = weapon;
	}
}

function compareGear(role: RoleFields): void {
	const heroes = role._formTankList;
	role._bestUnloadEquipQuality = compare(
		EQUIP_TYPES,
		role.equipList,
		heroes.flatMap((hero) => hero.equipList),
		(equip) => {
			const base = equip.getBaseInfo();
			return base && { type: int(base.EquipType), quality: int(base.EquipQuality) };
		},
	);
	// As long as the player can't snatch treasures, nothing sends him looking at them.
	const snatching = isOpen(LEVELLIMIT_TYPE.TREASURE_LUEDUO);
	role._bestUnloadTreasureQuality = compare(
		TREASURE_TYPES,
		role.treasureList,
		heroes.flatMap((hero) => hero.treasureList),
		(treasure) => {
			const base = snatching ? treasure.getBaseInfo() : null;
			return base && { type: int(base.TreasureT), quality: int(base.TreasureQ) };
		},
	);
	role._bestUnloadWeaponQuality = compare(
		WEAPON_TYPES,
		role.weaponList,
		heroes.flatMap((hero) => hero.weaponList.filter((weapon) => weapon !== undefined)),
		(weapon) => kindOfWeapon(weapon.getBaseInfo()),
	);
}

const kindOfWeapon = (base: ConfigRow<"weapon_production_info"> | null): Kind | null =>
	base && { type: int(base.type), quality: int(base.quality) };

/** Finds the best of each type that nobody wears, and marks what is worn and worse. Unknown kinds are left out. */
function compare<T extends Gear>(
	types: number,
	owned: readonly T[],
	worn: readonly T[],
	kindOf: (gear: T) => Kind | null,
): number[] {
	const best = new Array<number>(types + 1).fill(0);
	for (const gear of owned) {
		gear.isRedDot = false;
		const kind = gear.tankSeqId ? null : kindOf(gear);
		if (kind) best[kind.type] = Math.max(best[kind.type] ?? 0, kind.quality);
	}
	for (const gear of worn) {
		const kind = kindOf(gear);
		gear.isRedDot = kind !== null && kind.quality < (best[kind.type] ?? 0);
	}
	return best;
}
