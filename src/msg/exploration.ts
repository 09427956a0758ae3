/** Foreign exploration. The first message brings the state; the replies of the others patch it. */
import type { response5302, response5303, response5304 } from "#cfg/messages.gen";
import type { ExploreState } from "#model/exploration/state";
import { perAccount } from "#model/per-account";
import type { ErrorCallback, ReplyCallback } from "#net/net";
import { withOwnRequest } from "./own-request";
import { request, send } from "./player-request";

/**
 * Keeps one exploration state and lets the replies of all four messages flow into it through
 * `patch`. The info reply sets the fields anew, dispatch and refresh change just those they bring,
 * and a claim changes only `exploreown`. The raw replies of the last three are kept beside the
 * state for whoever needs their details.
 */
export const MSG_ID_FOREIGNEXPLORE_INFO = "5301";
export const MSG_ID_FOREIGNEXPLORE_DISPATCH = "5302";
export const MSG_ID_FOREIGNEXPLORE_REFRESH = "5303";
export const MSG_ID_FOREIGNEXPLORE_REWARD = "5304";

export const MSG_RESULT_FOREIGNEXPLORE = {
	ERROR: 0,
	OK: 1,
	DIAMONDNOTENOUGH: 5,
	LEVELLIMIT: 80,
	NOTDISPATCHTIME: 100,
	HAVEHOLD: 101,
	NOTREWARDTIME: 102,
	NODISPATCHCOUNT: 103,
	NOREFRESHCOUNT: 104,
} as const;

/**
 * Serves both as the state before the first reply and as the defaults of the info reply, so it
 * must not be written to.
 */
const NOTHING_YET: ExploreState = {
	explorecount: 0,
	refreshcount: 0,
	exploreshow: "",
	exploreown: "",
	iscanexplore: 0,
};

const kept = perAccount(() => ({ state: NOTHING_YET, claim: null as Partial<response5304> | null }));

function patch(fields: Partial<ExploreState>): void {
	// Makes a new object instead of changing the old one, which may be `NOTHING_YET` itself.
	// Whoever holds an earlier `serverInfo` does not see the change.
	kept().state = { ...kept().state, ...fields };
}

export const MSG_foreignExplore_info = {
	get serverInfo(): ExploreState {
		return kept().state;
	},
	send: request(MSG_ID_FOREIGNEXPLORE_INFO),
	// The defaults go in first, so a field missing from this reply falls back to 0 or an empty
	// string instead of keeping its old value.
	recv: (reply: Partial<ExploreState>): void => patch({ ...NOTHING_YET, ...reply }),
};

export const MSG_foreignExplore_dispatch = {
	serverInfo: {} as Partial<response5302>,
	/** `tankId`: sequence ids, each followed by ",". */
	send: request(MSG_ID_FOREIGNEXPLORE_DISPATCH, "position", "tankseqids"),
	recv(reply: Partial<response5302>): void {
		MSG_foreignExplore_dispatch.serverInfo = reply;
		// Without defaults, unlike the info reply: a field that is absent here stays as it was.
		patch(reply);
	},
};

export const MSG_foreignExplore_refresh = {
	serverInfo: {} as Partial<response5303>,
	send: request(MSG_ID_FOREIGNEXPLORE_REFRESH),
	recv(reply: Partial<response5303>): void {
		MSG_foreignExplore_refresh.serverInfo = reply;
		patch(reply);
	},
};

export const MSG_foreignExplore_reward = {
	/** The point whose rewards are claimed; set before `send`. */
	clientInfo: { cityId: "" },
	get serverInfo(): Partial<response5304> | null {
		return kept().claim;
	},
	send(citySeqId: string, callback?: ReplyCallback<"5304">, errCallback?: ErrorCallback): void {
		const heard = withOwnRequest(MSG_foreignExplore_reward, "clientInfo", callback);
		// Only the sequence id goes to the server; the `cityId` in `clientInfo` is not part of the
		// request.
		send(MSG_ID_FOREIGNEXPLORE_REWARD, { seqid: citySeqId }, heard, errCallback);
	},
	recv(reply: Partial<response5304>): void {
		kept().claim = reply;
		// A reply without `exploreown` empties it.
		patch({ exploreown: reply.exploreown ?? "" });
	},
};
