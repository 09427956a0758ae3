/** Keeps a player from flooding the public chat. It lasts for the whole run. */

/** Seconds for which nothing more can be sent. */
export const CHAT_SEND_DELAYTIME = 10;
const CHAT_SIMILARITY = 0.8;
const CHAT_SENDARR_NUM = 5;
/** Texts up to this length may be repeated. */
const SHORT = 10;

/** How many signs have to be put in, taken out or replaced to make one text of the other. */
function Levenshtein_Distance(one: string, other: string): number {
	let row = Array.from({ length: other.length + 1 }, (_, i) => i);
	for (let i = 0; i < one.length; i++) {
		const next = [i + 1];
		for (let j = 0; j < other.length; j++) {
			const replaced = (row[j] as number) + (one[i] === other[j] ? 0 : 1);
			next.push(Math.min(replaced, (row[j + 1] as number) + 1, (next[j] as number) + 1));
		}
		row = next;
	}
	return row[other.length] as number;
}

const Levenshtein_Distance_Percent = (one: string, other: string): number =>
	Number((1 - Levenshtein_Distance(one, other) / Math.max(one.length, other.length)).toFixed(4));

export const chatGuard = {
	/** The texts sent last, newest first. */
	lastSendArr: [] as string[],

	isSimilarityText: (text: string): boolean =>
		chatGuard.lastSendArr.some((sent) => Levenshtein_Distance_Percent(text, sent) > CHAT_SIMILARITY),

	/** Whether the text may go out; if so, it is remembered. */
	admits(text: string): boolean {
		if (text.length > SHORT && chatGuard.isSimilarityText(text)) return false;
		chatGuard.lastSendArr = [text, ...chatGuard.lastSendArr].slice(0, CHAT_SENDARR_NUM);
		return true;
	},

	/** It has reached nobody, and may be sent once more. */
	forget(text: string): void {
		chatGuard.lastSendArr = chatGuard.lastSendArr.filter((sent) => sent !== text);
	},
};
