/** One HTTP exchange. Its outcome enters the game at the start of a frame; its time-out runs on real time. */
import { director } from "#kit";

/** What the game tells apart. */
export type Failure = "abort" | "error" | "timeout";

export interface Answer {
	status: number;
	/** null when the connection broke in the middle of it. */
	body: Uint8Array | null;
}

interface Order {
	/** Names it in the log: no address, as that may carry secrets. */
	what: string;
	method: "GET" | "POST";
	url: string;
	body?: Uint8Array;
	/** In milliseconds; without one it takes as long as it takes. */
	timeout?: number;
}

/** Exactly one of the two is called. Without an address it fails at once. */
export function exchange(order: Order, answered: (answer: Answer) => void, failed: (why: Failure) => void): void {
	const late = order.timeout ? AbortSignal.timeout(order.timeout) : null;
	request(order, late).then(
		(answer) => director.post(`the answer to ${order.what}`, () => answered(answer)),
		(cause) => {
			// Now: the time may be up before the next frame begins.
			const why = late?.aborted ? "timeout" : cause?.name === "AbortError" ? "abort" : "error";
			director.post(`the failure of ${order.what}`, () => failed(why));
		},
	);
}

async function request({ method, url, body }: Order, signal: AbortSignal | null): Promise<Answer> {
	if (!url) throw new Error("no address");
	const answer = await fetch(url, { method, body, signal });
	const bytes = answer.arrayBuffer().then((whole) => new Uint8Array(whole));
	const broken = (cause: Error): null => {
		if (signal?.aborted) throw cause;
		return null;
	};
	return { status: answer.status, body: await bytes.catch(broken) };
}
