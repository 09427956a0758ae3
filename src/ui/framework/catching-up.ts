/**
 * A request that got no answer may have been carried out all the same, so the player record is in doubt. It is read anew,
 * quietly and with growing pauses, until it is there; the request itself is never repeated. Meanwhile nothing is sent
 * that could be charged a price which the screen doesn't show.
 */
import { ROLE_FLAG } from "#cfg/role-flag";
import { announce, director, type Node } from "#kit";
import { perAccount } from "#model/per-account";
import { ports } from "#model/ports";
import { RECORD_CAUGHT_UP } from "#model/record/role-news";
import { MSG_STATE_OK, NET } from "#net/net";
import { Refresh } from "./refresh";

/** Seconds before each attempt; the last pause stays. */
const PAUSES = [0, 1, 2, 4, 8];
/** Trouble that returns within so many seconds is the same trouble, and the pauses go on growing. */
const CALM = 0.5;

/** `clock`: a node that is on every scene. `isPlaying`: there is a record to doubt. */
export function catchUpAfterLosses(clock: Node, isPlaying: () => boolean): void {
	const doubt = perAccount(() => ({ losses: 0, isReading: false, attempts: 0, endedAt: Number.NEGATIVE_INFINITY }));

	function readLater(): void {
		const pause = PAUSES[Math.min(doubt().attempts++, PAUSES.length - 1)];
		if (pause) clock.scheduleOnce(read, pause);
		else read();
	}

	function read(): void {
		const state = doubt();
		const { losses } = state;
		clock.unschedule(read);
		if (!isPlaying()) state.losses = 0;
		if (state.losses === 0 || state.isReading) return;
		state.isReading = true;
		const ended = (isRead: boolean): void => {
			state.isReading = false;
			if (state !== doubt()) return;
			// A loss in the meantime may be younger than this record.
			if (!isRead || state.losses > losses) return readLater();
			Object.assign(state, { losses: 0, endedAt: director.now });
			announce(RECORD_CAUGHT_UP);
		};
		const heard = (reply: unknown, stateCode: number): void => ended(stateCode === MSG_STATE_OK && Boolean(reply));
		// `holdsBack` runs while another request is sent: in that one's manner this question would call its `ended`, too.
		NET.inManner({}, () => Refresh.UpdateRoleBaseInfo(String(ROLE_FLAG.ALL), heard, () => ended(false), true));
	}

	ports.doubtRecord = () => {
		const state = doubt();
		if (!isPlaying()) return false;
		if (state.losses++ > 0) return true;
		if (director.now - state.endedAt > CALM) state.attempts = 0;
		readLater();
		return true;
	};
	ports.checkRecord = () => {
		if (isPlaying()) Refresh.UpdateRoleBaseInfo(String(ROLE_FLAG.ALL), undefined, undefined, true);
	};
	ports.holdsBack = () => {
		// The player is there and wants something: no need to sit the pause out.
		read();
		return doubt().losses > 0;
	};
}
