/** The dialogues of the campaign, and when they are told. */
import { accessor, type ConfigRow, type RowId, same } from "#cfg/table";
import { isPlayGuide } from "#model/debug-build";
import { playedLists } from "#model/record/played-lists";

export type Story = ConfigRow<"Dialogue">;

/** What sets a story off. */
const STORY_TYPE = {
	GUIDE: 1,
	BATTLE_BEGIN: 2,
	BATTLE_END: 3,
	ENTER_CHAPTER: 4,
	WAVE_BEGIN: 5,
	WAVE_END: 6,
	HELP_BEGIN: 7,
	HELP_END: 8,
} as const;

const storyById = accessor("Dialogue");

/** The first story for an occasion. Once it is played there is none, even if a later one would fit. */
function due(type: number, ...occasion: RowId[]): Story | null {
	if (!isPlayGuide()) return null;
	const story = storyById.all().find(({ requirementType, requirementAttribute }) => {
		const parts = requirementAttribute.split(";");
		return same(requirementType, type) && occasion.every((value, i) => same(parts[i], value));
	});
	return story && !StoryManager.isStoryPlayed(story.ID) ? story : null;
}

export const StoryManager = {
	STORY_TYPE,
	playedIdList: playedLists.StoryManager,

	isStoryPlayed: (id: RowId): boolean => playedLists.StoryManager.includes(String(id)),
	getBaseDialogueStepById: accessor("DialogueStep"),

	/** Played or not. */
	getGuideStory(id: RowId): Story | null {
		const story = storyById(id);
		return same(story?.requirementType, STORY_TYPE.GUIDE) ? story : null;
	},
	getBattleBeginStory: (battleId: RowId) => due(STORY_TYPE.BATTLE_BEGIN, battleId),
	getBattleEndStory: (battleId: RowId) => due(STORY_TYPE.BATTLE_END, battleId),
	getChapterStory: (chapterId: RowId) => due(STORY_TYPE.ENTER_CHAPTER, chapterId),
	getWaveBeginStory: (battleId: RowId, wave: RowId) => due(STORY_TYPE.WAVE_BEGIN, battleId, wave),
	getWaveEndStory: (battleId: RowId, wave: RowId) => due(STORY_TYPE.WAVE_END, battleId, wave),
	getHelpBeginStory: (battleId: RowId) => due(STORY_TYPE.HELP_BEGIN, battleId),
	getHelpEndStory: (battleId: RowId) => due(STORY_TYPE.HELP_END, battleId),
};
