/*
 * Fills or empties the private talks for the samples of the chat window. Each sample line is
 * packed as a JSON array, read by `ChatMsg.read` and then filed like a real message, so heads and
 * lists come about in the usual way.
 */
import { DataManager } from "#model/data-manager";
import { CHAT_TYPE, ChatMsg } from "#msg/chat-msg";
import { conversations } from "./conversations";

/** The partner, whether the player speaks, and the words. */
const TALK: [name: string, isOwn: boolean, words: string][] = [
	["Old Ferryman", false, "Thanks for the vigor!"],
	["Quiet Tiger", false, "Are you in a guild yet?"],
	["Mei Lan", false, "How did you get past Hulao Gate?"],
	["Mei Lan", true, "Zhang Fei in front, and break him through first."],
	["Mei Lan", false, "It worked!"],
	["Mei Lan", true, "Well fought."],
];

/** Some conversations, for a player who has none. */
export function sampleTalks(): [] {
	if (conversations().headList.length > 0) return [];
	for (const [name, isOwn, words] of TALK) {
		// The name doubles as the partner's uid, so the four lines of "Mei Lan" share one talk.
		const [from, to] = isOwn ? [DataManager.uid, name] : [name, DataManager.uid];
		const sender = [name, 60, 150_000, 3, name.length % 2, 1, 2 + (name.length % 4), 0, ""];
		const msg = new ChatMsg();
		msg.read({ data: JSON.stringify([...sender, words, from, "1", CHAT_TYPE.PLAYER, to, name, "1"]) });
		conversations().file(msg);
	}
	return [];
}

export function noTalks(): [] {
	// Walks a copy, because `delete` takes each head out of `headList` itself.
	for (const head of [...conversations().headList]) conversations().delete(head);
	return [];
}
