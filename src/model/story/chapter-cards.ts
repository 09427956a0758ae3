/** What a chapter's cards show, and whether they are due. One that is handed out counts as played. */
import { DIR_RES, getIconPath } from "#cfg/res";
import { type RowId, same } from "#cfg/table";
import { DataManager } from "#model/data-manager";
import { isPlayGuide } from "#model/debug-build";
import { CITY_TYPE, cities } from "#model/tables/cities";
import { ChapterStoryManager } from "./chapter-story-manager";

export interface ChapterCard {
	kind: "begin" | "end" | "special";
	title: string;
	text: string;
	/** Pictures; "" where the tables name none. */
	background: string;
	/**
	 * Filled on the begin card alone, and "" there too if no chapter is found.
	 */
	portrait: string;
}

const SPECIAL_BACKGROUND = `${DIR_RES}bigImage/zhandou_palace.webp`;

/**
 * In a title "a;b" becomes "a b"; in a text the semicolon breaks the line.
 */
const titleOf = (content: string): string => content.replaceAll(";", " ");
const linesOf = (content: string): string => content.replaceAll(";", "\n");

/** The ground on which its fights are fought. */
function backgroundOf(chapterId: RowId): string {
	const map = DataManager.getBaseMapInfoById(cities.getBaseCheckpointById(chapterId)?.MapID ?? "");
	// Only the last part of the path counts: "maps/field" gives "zhandou_field.webp".
	return map ? `${DIR_RES}bigImage/zhandou_${map.mapPath.split("/").at(-1)}.webp` : "";
}

function bossOf(chapterId: RowId): string {
	// The kinds are asked in the order normal, boss, elite. Misses drop out, and the first hit
	// wins if an id occurs in several.
	const [city] = Object.values(CITY_TYPE).flatMap((type) => cities.getCityInfoByIdAndType(chapterId, type) ?? []);
	return city ? getIconPath(city.boss) : "";
}

/** Says whether it was still to be played. */
function takeTurn(key: string): boolean {
	const { playedIdList } = ChapterStoryManager;
	// While `isPlayGuide()` is false nothing is recorded, so the card can still come later.
	if (!isPlayGuide() || playedIdList.includes(key)) return false;
	playedIdList.push(key);
	return true;
}

export function beginCard(chapterId: RowId): ChapterCard | null {
	const story = ChapterStoryManager.getChapterStory(chapterId);
	if (!story || !takeTurn(story.ID)) return null;
	const title = titleOf(story.BeginContent);
	return { kind: "begin", title, text: "", background: backgroundOf(chapterId), portrait: bossOf(chapterId) };
}

export function endCard(chapterId: RowId): ChapterCard | null {
	const story = ChapterStoryManager.getChapterStory(chapterId);
	const isCleared = DataManager.roleBaseInfo.cityList.some(({ Id, isCross }) => same(Id, chapterId) && isCross);
	// `takeTurn` has to stand last because it records the key: asked earlier, it would use up the
	// card of a chapter not yet cleared. For story 7 the key is "-7", apart from the "7" of the
	// begin card.
	if (!story || !isCleared || !takeTurn(`-${story.ID}`)) return null;
	const [title, text] = [titleOf(story.BeginContent), linesOf(story.EndContent)];
	return { kind: "end", title, text, background: backgroundOf(chapterId), portrait: "" };
}

/** As often as it is asked for. */
export function specialCard(id: RowId): ChapterCard | null {
	const story = ChapterStoryManager.getChapterStory(id);
	if (!story) return null;
	// Leaves `playedIdList` untouched and takes nothing from `BeginContent`.
	return { kind: "special", title: "", text: linesOf(story.EndContent), background: SPECIAL_BACKGROUND, portrait: "" };
}
