/** The campaign as the tables tell it. `CityManager` offers it all. */
import { accessor, type ConfigRow, entries, int, type RowId, same } from "#cfg/table";
import { tableAccessors } from "./table-accessors";

/** The kinds of chapters. */
export const CITY_TYPE = { NORMAL: 1, BOSS: 2, ELITE: 3 } as const;

export interface StarBox {
	/** The stars that it takes. */
	starNum: string;
	boxId: string;
}
export interface DuplicateBox {
	/** The stage that earns it. */
	duplicateId: string;
	boxId: string;
}

/** What chapters of every kind have. */
export interface ChapterInfo {
	Id: string;
	nextId: string;
	duplicateIdList: string[];
	duplicateBoxList: DuplicateBox[];
	/** The boss's icon. */
	boss: string;
}
interface Stars {
	totalStar: number;
	starBoxList: StarBox[];
}
export type CityInfo = ChapterInfo & Stars & { name: string; cityMap: string };
/** A chapter of the famous generals has no stars. */
export type HeroCityInfo = ChapterInfo & { name: string; cityMap: string; duplicateId: string; open: string };
export type EliteCityInfo = ChapterInfo & Stars & { cityname: string; invadeduplicateId: string };

type Stage = ConfigRow<"duplicate">;
export type DuplicateInfo = Pick<
	Stage,
	"duplicateid" | "duplicateName" | "nextDuplicateid" | "cityId" | "energy" | "drop" | "killcount"
> & {
	/** Waves of enemies, 1 to 3. */
	battleNum: number;
};

/** The difficulties of one kind of daily dungeon, the easiest first. */
export type DailyKind = ConfigRow<"daily_duplicate">[];

const STARS_OF_STAGE = 3;
const NO_WAVE = "0";

const getBaseDuplicateById = accessor("duplicate");
const getBaseDailyDuplicateById = accessor("daily_duplicate");

/** Takes an empty last element off; one at most. */
function removeLastNull<T>(list: T[]): T[] {
	if (!list.at(-1)) list.pop();
	return list;
}

const pairsOf = (list: string): [string, string][] =>
	entries(list).map((entry) => {
		const [key = "", boxId = ""] = entry.split(",");
		return [key, boxId];
	});

function chapterOf(Id: string, nextId: string, row: Record<"duplicateIdStr" | "duplicateBox" | "boss", string>) {
	const duplicateIdList = removeLastNull(row.duplicateIdStr.split(";"));
	const duplicateBoxList = pairsOf(row.duplicateBox).map(([duplicateId, boxId]) => ({ duplicateId, boxId }));
	return { Id, nextId, duplicateIdList, duplicateBoxList, boss: row.boss };
}

const withStars = (chapter: ChapterInfo, starBox: string): ChapterInfo & Stars => ({
	...chapter,
	totalStar: STARS_OF_STAGE * chapter.duplicateIdList.length,
	starBoxList: pairsOf(starBox).map(([starNum, boxId]) => ({ starNum, boxId })),
});

/** The enemies of a stage, wave by wave. */
export function wavesOf(stage: Stage | null): string[] {
	if (!stage) return [];
	const { enemyArray1, enemyArray2, enemyArray3 } = stage;
	return [enemyArray1, enemyArray2, enemyArray3].slice(0, summaryOf(stage).battleNum);
}

function summaryOf(stage: Stage): DuplicateInfo {
	const { duplicateid, duplicateName, nextDuplicateid, cityId, energy, drop, killcount } = stage;
	const battleNum = stage.enemyArray2 === NO_WAVE ? 1 : stage.enemyArray3 === NO_WAVE ? 2 : 3;
	return { duplicateid, duplicateName, nextDuplicateid, cityId, energy, drop, killcount, battleNum };
}

function readTables() {
	const dailyKinds: (DailyKind | undefined)[] = [];
	for (const row of getBaseDailyDuplicateById.all())
		dailyKinds[int(row.type)] = [...(dailyKinds[int(row.type)] ?? []), row];
	const normal = accessor("duplicatecity").all();
	const famous = accessor("herocity").all();
	const elite = accessor("elitecity").all();
	return {
		road: tableAccessors.getBaseCityInfoById.all(),
		dailyKinds,
		stages: new Map(getBaseDuplicateById.all().map((stage) => [int(stage.duplicateid), summaryOf(stage)])),
		normal: normal.map(
			(row): CityInfo => ({
				...withStars(chapterOf(row.cityId, row.nextCityId, row), row.starBox),
				name: row.cityname,
				cityMap: row.cityMap,
			}),
		),
		famous: famous.map((row): HeroCityInfo => {
			const { name, cityMap, duplicateId, open } = row;
			return { ...chapterOf(row.heroCityId, row.nextHeroCityId, row), name, cityMap, duplicateId, open };
		}),
		elite: elite.map(
			(row): EliteCityInfo => ({
				...withStars(chapterOf(row.eliteCityID, row.nexteliteCityId, row), row.starBox),
				cityname: row.cityname,
				invadeduplicateId: row.invadeduplicateId,
			}),
		),
	};
}

let read: ReturnType<typeof readTables> | null = null;
function tables(): ReturnType<typeof readTables> {
	read ??= readTables();
	return read;
}

const byId = <T extends ChapterInfo>(list: T[], cityId: RowId): T | null =>
	list.find((chapter) => same(chapter.Id, cityId)) ?? null;

export const cities = {
	/** Reads the tables now, and not when somebody first asks. */
	init: (): void => void tables(),
	removeLastNull,

	getBaseDuplicateById,
	getBaseDailyDuplicateById,
	getBaseCheckpointById: accessor("Checkpoint"),
	getBaseDuplicateExpById: accessor("duplicateexp"),

	// ---- the road and its stages

	/** The idle cities, in the order in which they open. */
	getCityList: (): ConfigRow<"CityInformation">[] => tables().road,
	getDuplicateInfoById: (stageId: RowId): DuplicateInfo | null => tables().stages.get(int(stageId)) ?? null,

	// ---- chapters

	getCityNum: (): number => tables().normal.length,
	getCityInfoById: (cityId: RowId): CityInfo | null => byId(tables().normal, cityId),
	getHeroCityInfoById: (cityId: RowId): HeroCityInfo | null => byId(tables().famous, cityId),
	getEliteCityInfoById: (cityId: RowId): EliteCityInfo | null => byId(tables().elite, cityId),
	/** `type`: a value of `CITY_TYPE`. */
	getCityInfoByIdAndType(cityId: RowId, type: number): CityInfo | HeroCityInfo | EliteCityInfo | null {
		if (type === CITY_TYPE.NORMAL) return cities.getCityInfoById(cityId);
		if (type === CITY_TYPE.BOSS) return cities.getHeroCityInfoById(cityId);
		return type === CITY_TYPE.ELITE ? cities.getEliteCityInfoById(cityId) : null;
	},

	// ---- daily dungeons, by the number of their kind; a number without rows has an empty place

	getDailyDupList: (): readonly (DailyKind | undefined)[] => tables().dailyKinds,
	/** Every kind shows; its difficulties have levels of their own. */
	checkDailyDupOpen: (_kind: DailyKind): boolean => true,
	getVisibleDailyDupList: (): (DailyKind | undefined)[] =>
		Array.from(tables().dailyKinds, (kind) => (kind && cities.checkDailyDupOpen(kind) ? kind : undefined)),

	/** The boxes of a guild's offerings. */
	getHeavenBoxByLevel(guildLevel: RowId): ConfigRow<"guidheavenreward">[] | null {
		const boxes = tableAccessors.getBaseGuidHeavenRewardById.all().filter((box) => same(box.LEVEL, guildLevel));
		return boxes.length > 0 ? boxes : null;
	},
};
