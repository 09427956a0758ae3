/** The orders in which lists show heroes and their fragments. All of them sort the list in place. */
import { int } from "#cfg/table";
import type { RoleTank, RoleTankChip } from "#model/record/role-tank";
import { TANKTYPE_ID } from "./kinds";

/**
 * Sorts by several numbers, the first one that differs decides. Each entry is asked for its numbers once. An entry
 * without any, since the tables lack its kind, keeps its place.
 */
export function sortBy<T>(list: T[], numbersOf: (entry: T) => readonly number[] | null): T[] {
	const places: number[] = [];
	const known: { entry: T; numbers: readonly number[] }[] = [];
	list.forEach((entry, place) => {
		const numbers = numbersOf(entry);
		if (!numbers) return;
		places.push(place);
		known.push({ entry, numbers });
	});
	known.sort((one, other) => compare(one.numbers, other.numbers));
	known.forEach(({ entry }, i) => (list[places[i] as number] = entry));
	return list;
}

function compare(one: readonly number[], other: readonly number[]): number {
	for (let i = 0; i < one.length; i++) {
		const difference = (one[i] as number) - (other[i] as number);
		if (difference !== 0) return difference;
	}
	return 0;
}

/** Quality, experience heroes last, level, kind. */
function rankOf(hero: RoleTank): number[] | null {
	const kind = hero.getBaseInfo();
	if (!kind) return null;
	const isFood = int(kind.Tanktype) === TANKTYPE_ID.EXPTANK;
	return [int(kind.TankQuality), isFood ? 0 : 1, hero.tankLevel, int(kind.TankId)];
}

function rankOfChip(chip: RoleTankChip): number[] | null {
	const kind = chip.getBaseInfo();
	return kind && [int(kind.quality), int(kind.tchipid)];
}

const reversed = (rank: readonly number[] | null): number[] | null => rank?.map((number) => -number) ?? null;

export const TankOrders = {
	sortTankListBigToSmall: (list: RoleTank[]): RoleTank[] => sortBy(list, (hero) => reversed(rankOf(hero))),
	sortTankListSmallToBig: (list: RoleTank[]): RoleTank[] => sortBy(list, rankOf),
	/** The best fragments come last, unless `isBestFirst`. */
	sortTankChipList: (list: RoleTankChip[], isBestFirst = false): RoleTankChip[] =>
		sortBy(list, (chip) => (isBestFirst ? reversed(rankOfChip(chip)) : rankOfChip(chip))),
};
