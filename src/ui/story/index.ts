/*
 * Teaches the top layer to show story dialogues and chapter cards. `definePairs` and `extendHost`
 * run when the module is loaded, so importing it is what installs the methods. The two methods in
 * `cards` look up a card and pass through `show` to the paired `showChapterCard`, so the caller's
 * callback runs whether or not a card exists. The declaration at the end gives the same methods to
 * the type, and has to keep step with both objects.
 */
import type { RowId } from "#cfg/table";
import { beginCard, type ChapterCard, endCard, specialCard } from "#model/story/chapter-cards";
import { ChapterStoryManager } from "#model/story/chapter-story-manager";
import { type Story, StoryManager } from "#model/story/story-manager";
import { MSG_update_Story } from "#msg/role";
import { definePairs, extendHost, type PairsOf, pair, type TopLayer } from "#ui/framework/top-layer";
import { TopChapterStoryLayer } from "./top-chapter-story-layer";
import { TopGameStoryLayer } from "./top-game-story-layer";

/** Above other pop-ups, below a guide. */
const DEPTH = 1;

/**
 * Begin and end samples take title and pictures from the begin card but their words from the
 * special card. It empties the shared list of played ids, so calling it during play loses that
 * record.
 */
function sampleCard(kind: ChapterCard["kind"]): [ChapterCard] {
	ChapterStoryManager.playedIdList.length = 0;
	const special = specialCard(1) as ChapterCard;
	return [kind === "special" ? special : { ...(beginCard(1) as ChapterCard), kind, text: special.text }];
}

const story = {
	gameStoryLayer: pair("showGameStoryInfo", "", TopGameStoryLayer, {
		entry: "constructor",
		depth: DEPTH,
		// A function, so the story table is read when a sample is asked for and not while the
		// module loads.
		sample: () => [StoryManager.getGuideStory(1) as Story],
	}),
	gameChapterStoryLayer: pair("showChapterCard", "", TopChapterStoryLayer, {
		entry: "constructor",
		depth: DEPTH,
		sample: () => sampleCard("begin"),
		samples: { end: () => sampleCard("end"), special: () => sampleCard("special") },
	}),
};
definePairs(story);

/** Each calls back when its card has closed; at once, if there is none to show. */
interface Cards {
	showGameChapterInfo(chapterId: RowId, callback: (() => void) | undefined, isBeginStory: boolean): void;
	showGameSpecialStory(id: RowId, callback?: () => void): void;
}

function show(host: TopLayer, card: ChapterCard | null, callback?: () => void): void {
	if (card) host.showChapterCard(card, callback);
	else callback?.();
}

/**
 * `ThisType` makes `this` the host inside these methods. They must stay methods: an arrow function
 * would not receive the host.
 */
const cards: Cards & ThisType<TopLayer> = {
	showGameChapterInfo(chapterId, callback, isBeginStory) {
		const card = (isBeginStory ? beginCard : endCard)(chapterId);
		// Sent only if there is a card, and before it opens. The special story sends nothing.
		if (card) MSG_update_Story.send();
		show(this, card, callback);
	},
	showGameSpecialStory(id, callback) {
		show(this, specialCard(id), callback);
	},
};
extendHost(cards);

declare module "#ui/framework/top-layer" {
	interface TopLayer extends PairsOf<typeof story>, Cards {}
}
