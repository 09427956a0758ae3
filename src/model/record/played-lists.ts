/** The guides and stories that the player has been through, by id. Each manager hands out its own as `playedIdList`. */
export const playedLists = {
	GuideManager: [] as string[],
	StoryManager: [] as string[],
	ChapterStoryManager: [] as string[],
	ScriptBattleManager: [] as string[],
};
