/** A player's messages, and the notices that everybody reads. */
import type { RoleNoteEntry } from "#cfg/messages.gen";
import { accessor } from "#cfg/table";
import { MSG_ID_NOTICES, MSG_ID_ROLE_NOTES } from "#msg/home";
import { type Account, complete, fill } from "../accounts";
import { clock, DAY, HOUR, MINUTE } from "../clock";
import { handle } from "../handlers";

/**
 * Keeps a list of notes on each account and serves it, together with the advice that is shown as
 * notices. Notes enter through writeTo, which also renews the unread number in the role; whatever
 * changes isRead must call count afterwards, as the handler does when a player reads his notes.
 */
declare module "../accounts" {
	interface Account {
		notes: (Required<RoleNoteEntry> & { isRead: boolean })[];
	}
}

const MOST_NOTES = 30;
const NOTICES_AT_ONCE = 2;

function count(account: Account): void {
	account.role.rolenote.noteNum = account.notes.filter(({ isRead }) => !isRead).length;
}

/** Writes to a player. What stands between "[" and "]" is shown in colour. */
export function writeTo(account: Account, content: string, time = clock.now()): void {
	// Notes are added at the end, so the slice drops the oldest once there are more than 30.
	account.notes = [...account.notes, { time, content, isRead: false }].slice(-MOST_NOTES);
	count(account);
}

complete((account) => {
	// An account that already has notes only gets its number renewed, so the welcome is written
	// once.
	if (account.notes) return count(account);
	account.notes = [];
	writeTo(account, "Welcome to your seat. A [gift from the court] waits for you in the reward centre.");
});
fill((account) => {
	writeTo(account, "[Lu Meng] challenged you in the arena and was beaten. Your rank stands.", clock.now() - 3 * HOUR);
	writeTo(account, "[Gan Ning] snatched a fragment of your [Art of War].", clock.now() - 2 * DAY);
});

handle(MSG_ID_ROLE_NOTES, (account) => {
	for (const note of account.notes) note.isRead = true;
	count(account);
	return { roleNoteList: account.notes.map(({ time, content }) => ({ time, content })) };
});

// Nobody's deeds are cried out here: the heralds give advice.
handle(MSG_ID_NOTICES, () => {
	const advice = accessor("systemInform").all();
	// The start moves on by two rows a minute and wraps. At minute 3 it is 6, so a table of five
	// rows shows the rows at 1 and 2.
	const first = Math.floor(clock.now() / MINUTE) * NOTICES_AT_ONCE;
	return {
		notices: Array.from({ length: NOTICES_AT_ONCE }, (_, at) => advice[(first + at) % advice.length]?.content ?? ""),
	};
});
