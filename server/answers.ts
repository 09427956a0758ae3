/**
 * What the last minute's deeds were answered. A browser sends a request again by itself when its connection ends before
 * the answer begins, as on a phone that changes from wifi to mobile: the copy gets the first one's answer, and does nothing.
 */

/** A client gives up long before. */
const KEPT = 60_000;
/** In bytes or letters, of all answers together. */
const ROOM = 16 << 20;
/** What an answer takes beside its own length. */
const ENTRY = 200;

export type Reply = string | Uint8Array | null;

export class Answers {
	/** By the deed's own address, the oldest first. */
	private readonly known = new Map<string, { reply: Reply; at: number }>();
	private size = 0;

	/** Does it unless it was done. */
	once(address: string, act: () => Reply): Reply {
		this.forget();
		const known = this.known.get(address);
		if (known) return known.reply;
		const reply = act();
		this.known.set(address, { reply, at: performance.now() });
		this.size += sizeOf(address, reply);
		return reply;
	}

	private forget(): void {
		const since = performance.now() - KEPT;
		for (const [address, { reply, at }] of this.known) {
			if (at > since && this.size < ROOM) return;
			this.known.delete(address);
			this.size -= sizeOf(address, reply);
		}
	}
}

const sizeOf = (address: string, reply: Reply): number => ENTRY + address.length + (reply?.length ?? 0);
