import { pictures } from "#kit";

const QUESTION_MARK = pictures.art("no such picture");

/** Whether players see something at a picture's path: a file, a skin, or what a line of art.tsv draws. */
export function isDrawn(path: string): boolean {
	const whole = pictures.part(path)?.of ?? path;
	return Boolean(pictures.skin(whole) ?? pictures.file(whole)) || pictures.art(whole) !== QUESTION_MARK;
}
