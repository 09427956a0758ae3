/** The campaign's tables, and how far the player has come in them. `type` is a value of `CITY_TYPE`. */
import { int, type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import type { City, Duplicate, EliteCity, HeroCity } from "#model/record/campaign-records";
import { CITY_TYPE, cities, type DuplicateInfo } from "#model/tables/cities";

type Chapter = City | HeroCity | EliteCity;

/**
 * An unknown city gives an empty list, so the sums, filters and maps built on this need no check
 * of their own.
 */
const stagesOf = (cityId: RowId, type: number): string[] =>
	cities.getCityInfoByIdAndType(cityId, type)?.duplicateIdList ?? [];
/**
 * A stage without a record gives `[]`, which flatMap drops. Three stages of which two have records
 * give two entries, so positions here do not match those in `stagesOf`.
 */
const playedOf = (cityId: RowId, type: number): Duplicate[] =>
	stagesOf(cityId, type).flatMap((stage) => DataManager.roleBaseInfo.getDuplicateById(stage) ?? []);

/** In place: the record's list keeps the order until its next refresh. */
function furthestFirst<T extends Chapter>(list: T[], type: number): T[] {
	// A missing row or next id counts as 0, which puts the chapter at the end and keeps NaN out of
	// the comparison.
	const next = ({ Id }: T): number => int(cities.getCityInfoByIdAndType(Id, type)?.nextId) || 0;
	return list.sort((one, other) => next(other) - next(one));
}

export const CityManager = {
	...cities,

	/** How far equipment can be strengthened. */
	getMaxUpgradeLevel: (): number => DataManager.roleBaseInfo.level * 2,

	// Stages without a record add nothing: stars 3 and 2 and one unplayed stage make 5.
	getCurStarByCityIdAndType: (cityId: RowId, type: number): number =>
		playedOf(cityId, type).reduce((sum, { star }) => sum + star, 0),
	// Goes by the table's order alone; whether the stage has been played plays no part.
	isLastDuplicateInCity: (cityId: RowId, stageId: RowId, type: number): boolean =>
		same(stagesOf(cityId, type).at(-1), stageId),
	// One entry for each stage id, in the table's order. A null keeps its place, so an index still
	// matches the stage list.
	getCityDuplicateListByCityId: (cityId: RowId, type: number): (DuplicateInfo | null)[] =>
		stagesOf(cityId, type).map(cities.getDuplicateInfoById),
	// A record alone is not enough, since it may hold 0 stars.
	getCrossDuplicateByHeroCityId: (cityId: RowId): Duplicate[] =>
		playedOf(cityId, CITY_TYPE.BOSS).filter(({ star }) => star > 0),

	/** The player's chapters, the furthest first. */
	getCityListByType(type: number): Chapter[] {
		const { cityList, heroCityList, eliteCityList } = DataManager.roleBaseInfo;
		const lists: Record<number, Chapter[]> = {
			[CITY_TYPE.NORMAL]: cityList,
			[CITY_TYPE.BOSS]: heroCityList,
			[CITY_TYPE.ELITE]: eliteCityList,
		};
		// An unknown type sorts a fresh empty array, so callers get a list in either case.
		return furthestFirst(lists[type] ?? [], type);
	},
	isLastCity: (cityId: RowId, type: number): boolean => same(CityManager.getCityListByType(type)[0]?.Id, cityId),
	getInvadeList: (): EliteCity[] =>
		furthestFirst(DataManager.roleBaseInfo.eliteCityList, CITY_TYPE.ELITE).filter(
			(city) => city.InvadeDuplicateId !== 0,
		),
};
