/**
 * At the server's midnight much begins anew: free draws, prices, events. The player record is read once then, quietly, and
 * whatever stands open asks for its own state again.
 */
import { ROLE_FLAG } from "#cfg/role-flag";
import { announce, type Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import { DAY_TURNED } from "#model/record/role-news";
import { serverDay } from "#model/server-day";
import { MSG_STATE_OK } from "#net/net";
import { Refresh } from "./refresh";

/** Seconds over which the players spread, lest all ask at once. */
export const SPREAD = 10;

const today = (): number => serverDay(DataManager.getServerTime().getTime());
/** The same for the same player. */
const share = (): number => [...DataManager.uid].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % SPREAD;

/** `clock`: a node that is on every scene. `isPlaying`: there is a record. */
export function followDays(clock: Node, isPlaying: () => boolean): void {
	/** `readsIn`: seconds until the record is read, or null. */
	const known = perAccount(() => ({ day: today(), readsIn: null as number | null }));
	const heard = (_reply: unknown, stateCode: number): void => {
		if (stateCode === MSG_STATE_OK) announce(DAY_TURNED);
	};
	clock.schedule(() => {
		if (!isPlaying() || DataManager.roleBaseInfo.level === 0) return;
		const state = known();
		if (today() > state.day) state.readsIn = 1 + share();
		state.day = today();
		if (state.readsIn === null || --state.readsIn > 0) return;
		state.readsIn = null;
		// Should it fail, the record is in doubt, and all is asked for again when it has caught up.
		Refresh.UpdateRoleBaseInfo(String(ROLE_FLAG.ALL), heard, undefined, true);
	}, 1);
}
