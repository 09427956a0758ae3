/**
 * What the latest deeds were answered. A browser sends a request again by itself when its connection ends before the answer
 * begins, as on a phone that changes from wifi to mobile: the copy gets the first one's answer, and does nothing. A phone
 * that has slept meanwhile sends it when it wakes, so no answer is forgotten for its age.
 */

/** In bytes or letters, of all answers together: enough for tens of thousands. */
const ROOM = 16 << 20;
/** What an answer takes beside its own length. */
const ENTRY = 500;

export type Reply = string | Uint8Array | null;

export class Answers {
	/** By the deed's number, the oldest first. */
	private readonly known = new Map<string, Reply>();
	private size = 0;

	/** Does it unless it was done. */
	once(number: string, act: () => Reply): Reply {
		const known = this.known.get(number);
		if (known !== undefined) return known;
		const reply = act();
		this.known.set(number, reply);
		this.size += sizeOf(number, reply);
		for (const [oldest, former] of this.known) {
			if (this.size <= ROOM) break;
			this.known.delete(oldest);
			this.size -= sizeOf(oldest, former);
		}
		return reply;
	}
}

const sizeOf = (number: string, reply: Reply): number => ENTRY + number.length + (reply?.length ?? 0);
