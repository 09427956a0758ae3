/** A phone's line comes and goes. What is fetched when it is first used is asked for until it comes. */

/** Milliseconds until somebody tries again; each later pause is twice as long, up to the longest. */
const PAUSE = 500;
const LONGEST = 8000;
/** Milliseconds without a byte after which a line counts as dead: its requests would never fail by themselves. */
const SILENCE = 15_000;
const LOOK = 1000;
const TOO_MANY_REQUESTS = 429;

/** When anything came last: on a slow line one file waits for another. */
let heard = 0;

/**
 * How what did not come is asked for again. The browser may have kept a redirect to a café's login and would follow it for
 * ever; a good copy still serves once the server has confirmed it.
 */
const anew = new Map<string, "no-cache" | "reload">();

const HEAD = 100;
/** None of the game's files begins so. */
const isPage = (piece: Uint8Array): boolean => /^\s*</.test(new TextDecoder().decode(piece.subarray(0, HEAD)));

/**
 * One of the game's files, whole; null when the line or its server lets it down, and another attempt may go better. Until
 * somebody has signed in at a café, its login page answers for every server.
 */
export const download = (address: string): Promise<Blob | null> => answerOf(address, asFile, isPage);

const asFile = (answer: Response): Promise<Blob> => answer.blob();
/** Not by way of a `Blob`: browsers keep those outside the page, and the large pack would come later. */
const asText = (answer: Response): Promise<string> => answer.text();

/** `isWrong` looks at how it begins; without it whatever is answered counts, a page as well. */
async function answerOf<Contents>(
	address: string,
	read: (answer: Response) => Promise<Contents>,
	isWrong = (_begin: Uint8Array): boolean => false,
): Promise<Contents | null> {
	const attempt = new AbortController();
	const begun = performance.now();
	const giveUp = (): void => {
		// No copy will do: it is a café's page, or the browser still waits for what the page asked for ahead.
		anew.set(address, "reload");
		attempt.abort();
	};
	const watch = setInterval(() => {
		if (performance.now() - Math.max(begun, heard) > SILENCE) giveUp();
	}, LOOK);
	let isBegun = false;
	const passing = new TransformStream<Uint8Array, Uint8Array>({
		transform(piece, next) {
			heard = performance.now();
			if (!isBegun && isWrong(piece)) giveUp();
			isBegun = true;
			next.enqueue(piece);
		},
	});
	let status = 0;
	try {
		const cache = anew.get(address) ?? "default";
		anew.set(address, "no-cache");
		const answer = await fetch(address, { signal: attempt.signal, cache });
		if (answer.ok) {
			const contents = await read(new Response(answer.body?.pipeThrough(passing), answer));
			if (attempt.signal.aborted) return null;
			anew.delete(address);
			return contents;
		}
		status = answer.status;
	} catch {
		return null;
	} finally {
		clearInterval(watch);
	}
	// A server that is being started anew answers so; one that has no such file doesn't.
	if (status >= 500 || status === TOO_MANY_REQUESTS) return null;
	throw new Error(`status ${status}`);
}

/** Those whom the line has let down. One after the other tries whether it is better; then all go on. */
const waiting: ((isFirst: boolean) => void)[] = [];
let pause = PAUSE;
let timer: ReturnType<typeof setTimeout> | undefined;

/** `attempt` gives null when another one may go better. */
export async function untilItComes<Thing>(attempt: () => Promise<Thing | null>): Promise<Thing> {
	for (let isFirst = false; ; isFirst = await turn()) {
		const thing = await attempt();
		if (thing === null) continue;
		if (isFirst) goOn();
		return thing;
	}
}

/** One of the game's files, however long it takes. It fails where there is none. */
export const fileAt = (address: string): Promise<Blob> => untilItComes(() => download(address));
export const textAt = (address: string): Promise<string> => untilItComes(() => answerOf(address, asText, isPage));

/** The same for what the start can't do without: the player hears at once that a page has come in its place. */
export const answerAt = (address: string): Promise<string> => untilItComes(() => answerOf(address, asText));

function turn(): Promise<boolean> {
	addEventListener("online", goOn);
	timer ??= setTimeout(sendOne, pause);
	return new Promise((go) => waiting.push(go));
}

function sendOne(): void {
	pause = Math.min(pause * 2, LONGEST);
	waiting.shift()?.(true);
	timer = waiting.length > 0 ? setTimeout(sendOne, pause) : undefined;
}

function goOn(): void {
	clearTimeout(timer);
	timer = undefined;
	pause = PAUSE;
	for (const go of waiting.splice(0)) go(false);
}
