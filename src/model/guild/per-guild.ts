import { accountNow } from "#model/per-account";
import { session } from "#model/session";

let losses = 0;

/**
 * State that ends with the player's place in a guild: in the next one he finds it as `make` gives it.
 *
 *     const raid = perGuild(() => ({ passed: [] as Chapter[] }));
 */
export function perGuild<State>(make: () => State): () => State {
	let held: { stay: string; state: State } | null = null;
	return () => {
		// A refresh of the record may bring another guild without anybody having seen the former go.
		const stay = `${accountNow()} ${losses} ${session.roleBaseInfo.guid?.guidName}`;
		if (held?.stay !== stay) held = { stay, state: make() };
		return held.state;
	};
}

export function forgetGuild(): void {
	session.roleBaseInfo.guid = null;
	losses++;
}
