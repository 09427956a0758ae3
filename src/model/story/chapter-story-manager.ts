/** The cards that open and close the campaign's chapters. */
import { accessor, type ConfigRow, type RowId, same } from "#cfg/table";
import { playedLists } from "#model/record/played-lists";

const cards = accessor("ChapterDescription");

export const ChapterStoryManager = {
	/** A card's id for its beginning, minus the id for its end. */
	playedIdList: playedLists.ChapterStoryManager,

	/** Played or not. */
	getChapterStory: (chapterId: RowId): ConfigRow<"ChapterDescription"> | null =>
		cards.all().findLast(({ ChapterId }) => same(ChapterId, chapterId)) ?? null,
};
