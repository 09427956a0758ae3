/** What the client knows of its guild's raid. */
import type { RaidCamp, RaidKiller, RaidPass } from "#cfg/messages.gen";
import { entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { perGuild } from "#model/guild/per-guild";
import type { Camp } from "./rules";

/** The record was read anew, or changed in place. */
export const RAID_CHANGED = "the raid record has changed";

export const RECEIVE = { CLAIMED: 0, WAITING: 1 } as const;

export type CampEntry = Required<RaidCamp>;

export const raidRecord = perGuild(() => ({
	chapterId: 0,
	passChapterList: [] as RaidPass[],
	Size: 0,
	/** The camps. */
	chapterList: [] as CampEntry[],
	chapterDuplicateNum: 0,
	allHp: 0,
	curHp: 0,
	killerList: [] as RaidKiller[],
	chapterKillerNum: 0,
	/** The close that ends the day of which it tells; 0 before the first reply. */
	holdsUntil: 0,
}));

export const campEntry = (camp: number): CampEntry | undefined =>
	raidRecord().chapterList.find(({ duplicateType }) => duplicateType === camp);

export const passOf = (chapterId: number): RaidPass | undefined =>
	raidRecord().passChapterList.find(({ passChapterId }) => passChapterId === chapterId);

export const hasTreasure = (camp: Camp): boolean => DataManager.roleBaseInfo.guid?.guidBox.split(",")[camp - 1] === "1";

export const hasOpenedBox = (camp: Camp): boolean =>
	entries(DataManager.roleBaseInfo.roleGuid?.boxReward).some((entry) => int(entry[0]) === camp);
