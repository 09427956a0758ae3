/** A phone's line comes and goes. What is fetched when it is first used is asked for until it comes. */

/** Milliseconds before the second attempt; each later pause is twice as long, up to the longest. */
const PAUSE = 500;
const LONGEST = 16_000;

/** `attempt` fails when another one may go better. */
export async function untilItComes<Thing>(attempt: () => Promise<Thing>): Promise<Thing> {
	for (let pause = PAUSE; ; pause = Math.min(pause * 2, LONGEST)) {
		try {
			return await attempt();
		} catch {
			await better(pause);
		}
	}
}

/** After this pause, or as soon as the line is back. */
function better(pause: number): Promise<void> {
	return new Promise((done) => {
		const end = (): void => {
			clearTimeout(timer);
			removeEventListener("online", end);
			done();
		};
		const timer = setTimeout(end, pause);
		addEventListener("online", end);
	});
}
