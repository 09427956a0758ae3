/** The tech study's chronicle: points that are lit one after the other, five to a chapter. */

import { attributeName } from "#cfg/attribute-words";
import { ATTRI_TYPE } from "#cfg/attributes";
import { ITEM_TYPE } from "#cfg/item-type";
import { type ConfigRow, entries, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export type StudyPoint = ConfigRow<"technology_reward">;

export const MAXLEVEL = 95;
const IN_A_CHAPTER = 5;
export const STUDY_SCROLL = 70005;

const FIRST_ITEM_ID = 70000;
const SUMMED = [ATTRI_TYPE.ATTACK, ATTRI_TYPE.HP, ATTRI_TYPE.DEF1, ATTRI_TYPE.DEF2];

const points = DataManager.getBaseTechRewardInfoById;
const firstPair = ({ reward }: StudyPoint): number[] => (entries(reward)[0] ?? "").split(",").map(int);

export const countChapters = (): number => Math.ceil(points.all().length / IN_A_CHAPTER);
/** Counted from 0: that of the point after this level. */
export const chapterAfter = (level: number): number => Math.floor(level / IN_A_CHAPTER);
export const pointsOf = (chapter: number): StudyPoint[] =>
	points.all().filter(({ id }) => chapterAfter(int(id) - 1) === chapter);
export const endsChapter = ({ id }: StudyPoint): boolean => int(id) % IN_A_CHAPTER === 0;

/** The item that the last point of a chapter gives, as a reward string; "" for every other. */
export function giftOf(point: StudyPoint): string {
	const [id = 0, count = 0] = firstPair(point);
	return endsChapter(point) && id >= FIRST_ITEM_ID ? `${ITEM_TYPE.ITEM},${id},${count};` : "";
}

/** What the points up to a level give every hero. */
export function countBonus(level: number): { attrType: string; attrValue: number }[] {
	const gains = points
		.all()
		.filter((point) => int(point.id) <= level && !endsChapter(point))
		.map(firstPair);
	return SUMMED.map((attribute) => ({
		attrType: attributeName(attribute),
		attrValue: gains.reduce((sum, [id, value = 0]) => (id === attribute ? sum + value : sum), 0),
	}));
}
