/** Each kind of daily dungeon can be won once a day. */
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { Formats } from "#model/formats";
import { cities, type DailyKind } from "#model/tables/cities";

const done = (): string[] => entries(DataManager.roleBaseInfo.dailyDuplicateInfo);
const kinds = (): DailyKind[] => cities.getVisibleDailyDupList().filter((kind) => kind !== undefined);
/** Kinds belong to one of two groups of weekdays. */
const groupOf = ([first]: DailyKind): number => int(first?.opentime);

export const DailyDungeons = {
	isDone: (type: string): boolean => done().includes(type),

	/** All are open on every day; the day's own group comes first. */
	inOrder(): DailyKind[] {
		const direction = Formats.checkDay([2, 4, 6]) ? -1 : 1;
		return kinds().sort((one, other) => direction * (groupOf(one) - groupOf(other)));
	},

	/** The player has won fewer today than the day's group has. */
	isBehind(): boolean {
		const group = Formats.checkDay([1, 3, 5]) ? 1 : 2;
		return kinds().filter((kind) => groupOf(kind) === group).length > done().length;
	},
};
