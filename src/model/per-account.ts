import { session } from "./session";

/** Tells one account from another: the same uid is another player on another server. */
export const accountNow = (): string => `${session.serverId} ${session.uid}`;

/**
 * State that ends with the account: whoever logs in next finds it as `make` gives it.
 *
 *     const stable = perAccount(() => ({ horses: [] as Horse[] }));
 *     stable().horses = reply.horses;
 */
export function perAccount<State>(make: () => State): () => State {
	let held: { account: string; state: State } | null = null;
	return () => {
		if (held?.account !== accountNow()) held = { account: accountNow(), state: make() };
		return held.state;
	};
}
