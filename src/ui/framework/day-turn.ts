/**
 * At the server's midnight much begins anew: free draws, prices, events. The player record is read once then, quietly, and
 * whatever stands open asks for its own state again.
 */
import { ROLE_FLAG } from "#cfg/role-flag";
import { announce, listen, type Node } from "#kit";
import { DataManager } from "#model/data-manager";
import { perAccount } from "#model/per-account";
import { DAY_TURNED, RECORD_CAUGHT_UP } from "#model/record/role-news";
import { serverDay } from "#model/server-day";
import { serverNow } from "#model/session";
import { MSG_STATE_OK } from "#net/net";
import { share } from "#utils/spread";
import { Refresh } from "./refresh";

const today = (): number => serverDay(serverNow());

/** `clock`: a node that is on every scene. `isPlaying`: there is a record. */
export function followDays(clock: Node, isPlaying: () => boolean): void {
	/** `readsIn`: seconds until the record is read, or null. `isNews`: nobody has been told yet. */
	const known = perAccount(() => ({ day: today(), readsIn: null as number | null, isNews: false }));
	const tell = (): void => {
		const { isNews } = known();
		known().isNews = false;
		if (isNews) announce(DAY_TURNED);
	};
	const heard = (_reply: unknown, stateCode: number): void => {
		if (stateCode === MSG_STATE_OK) tell();
	};
	// A phone that wakes up in the morning may have no line yet: then the record is in doubt, and catches up.
	listen(clock, RECORD_CAUGHT_UP, tell);
	clock.schedule(() => {
		if (!isPlaying() || DataManager.roleBaseInfo.level === 0) return;
		const state = known();
		if (today() > state.day) Object.assign(state, { readsIn: share(), isNews: true });
		state.day = today();
		if (state.readsIn === null || --state.readsIn > 0) return;
		state.readsIn = null;
		Refresh.UpdateRoleBaseInfo(String(ROLE_FLAG.ALL), heard, undefined, true);
	}, 1);
}
