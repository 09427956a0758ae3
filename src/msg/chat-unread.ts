/**
 * Private words that the player has not looked at yet. The server keeps them no longer, so they outlast the page, sealed
 * like his account. Nothing else of what is said in private is left on the device.
 */
import { vault } from "#kit";
import { accountNow, perAccount } from "#model/per-account";
import { ChatMsg } from "./chat-msg";

const MOST = 30;

class Unread {
	private readonly key = `unread words of ${accountNow()}`;
	/** The oldest first. */
	words: readonly ChatMsg[] = (vault.get(this.key) ?? "").split("\n").flatMap((data) => {
		const msg = new ChatMsg();
		return data && msg.read({ data }) ? msg : [];
	});
	/** Whether any have come since he last opened the window. The screens that tell him come and go. */
	isAny = this.words.length > 0;

	add(msg: ChatMsg): void {
		this.keep([...this.words, msg].slice(-MOST));
	}
	/** He has looked at what this one has written, or wants to hear no more of him. */
	drop(uid: string): void {
		if (this.words.some((msg) => msg.uid === uid)) this.keep(this.words.filter((msg) => msg.uid !== uid));
	}

	private keep(words: readonly ChatMsg[]): void {
		this.words = words;
		if (words.length === 0) vault.remove(this.key);
		else vault.set(this.key, words.map(({ data }) => JSON.stringify(data)).join("\n"));
	}
}

export const unread = perAccount(() => new Unread());
