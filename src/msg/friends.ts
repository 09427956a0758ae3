/** Friends and blocked players. Only the list and the recommendations bring a record; the others answer with a code. */
import { NET, type ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

export const MSG_FRIEND_RECOMMEND = "1506";
export const MSG_ID_ADD_BLACK_LIST = "2201";
export const MSG_ID_ADD_FRIEND = "2202";
export const MSG_ID_VERIFY_FRIEND = "2203";
export const MSG_ID_FRIEND_LIST = "2205";
export const MSG_ID_SEND_VIGOR = "2206";
export const MSG_ID_GET_VIGOR = "2207";
export const MSG_ID_REMOVE_BLACK_LIST = "2208";
export const MSG_ID_REMOVE_FRIEND = "2209";
export const MSG_ID_AUTO_SEND_VIGOR = "2210";
export const MSG_ID_AUTO_GET_VIGOR = "2211";

export const MSG_RESULT_FRIEND = {
	/** One of the two has as many friends as there may be. */
	LIST_FULL: 14,
	TAKES_NONE: 23,
	FRIENDS_ALREADY: 50,
	NO_LONGER_FRIENDS: 89,
} as const;

/** How an application names its player. */
export const APPLY_BY = { UID: 0, NAME: 1 } as const;
/**
 * `ACCEPT` is 0, as `UID` is above, so compare with the constants: a plain truth test would take
 * an acceptance for a missing value.
 */
export const VERDICT = { ACCEPT: 0, REFUSE: 1 } as const;

export const MSG_rebel_friend = {
	send(callback?: ReplyCallback<"1506">): void {
		// The request is handed over as a function, so it goes out when `NET.asQuestion` calls it
		// and not by this line itself.
		NET.asQuestion(() => send(MSG_FRIEND_RECOMMEND, {}, callback));
	},
};

export const Msg_friends_get_list = {
	send: request(MSG_ID_FRIEND_LIST),
};

// ---- who is a friend

export const Msg_friends_add_friend_with_uid = {
	// The uid goes with the id of the player's server, and `type` tells how `friendsStr` is to be
	// read. Swapping the two texts would still compile, as both are strings.
	send(friendsStr: string, friendsServerId: string, callback?: ReplyCallback<"2202">): void {
		send(MSG_ID_ADD_FRIEND, { type: APPLY_BY.UID, friendsStr, friendsServerId }, callback);
	},
};

export const Msg_friends_add_friend_with_name = {
	send(friendsStr: string, callback?: ReplyCallback<"2202">): void {
		// Both ways of applying share one message and its three fields. The caller has only a name
		// here, so the server field is sent without a value of his.
		send(MSG_ID_ADD_FRIEND, { type: APPLY_BY.NAME, friendsStr, friendsServerId: "" }, callback);
	},
};

export const Msg_friends_verify_friend = {
	/** `type`: a value of `VERDICT`. */
	send: request(MSG_ID_VERIFY_FRIEND, "friendUid", "type", "friendServerid"),
};

/**
 * The names after the id are keys of the request, and their order is the order of the arguments of
 * `send`. Their spelling differs from message to message, so don't copy them from a neighbour.
 */
export const Msg_friends_remove_friend = {
	send: request(MSG_ID_REMOVE_FRIEND, "FriendsUid", "FriendsServerid"),
};

export const Msg_friends_add_to_black_list = {
	send: request(MSG_ID_ADD_BLACK_LIST, "blackUid", "blackServerid"),
};

export const Msg_friends_remove_from_black_list = {
	send: request(MSG_ID_REMOVE_BLACK_LIST, "blackFriendUid", "blackFriendServerid"),
};

// ---- vigor

export const Msg_friends_send_vigor = {
	send: request(MSG_ID_SEND_VIGOR, "handselUid", "handselServerid"),
};

/**
 * Takes the uid first and the server id second, like its counterpart for sending.
 */
export const Msg_friends_get_vigor = {
	send: request(MSG_ID_GET_VIGOR, "receiveUid", "receiveServerid"),
};

/**
 * With no field names, `send` takes no player: unlike the single gift above, the request doesn't
 * say whom it is for. The same holds for the automatic collecting below.
 */
export const Msg_friends_auto_send_vigor = {
	send: request(MSG_ID_AUTO_SEND_VIGOR),
};

export const Msg_friends_auto_get_vigor = {
	send: request(MSG_ID_AUTO_GET_VIGOR),
};
