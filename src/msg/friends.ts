/** Friends and blocked players. Only the list and the recommendations bring a record; the others answer with a code. */
import { NET, type ReplyCallback } from "#net/net";
import { sender } from "./player-request";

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
export const VERDICT = { ACCEPT: 0, REFUSE: 1 } as const;

export const MSG_rebel_friend = {
	send(callback?: ReplyCallback<"1506">): void {
		NET.asQuestion(() => NET.send(sender(), MSG_FRIEND_RECOMMEND, callback));
	},
};

export const Msg_friends_get_list = {
	send: (callback?: ReplyCallback<"2205">): void => NET.send(sender(), MSG_ID_FRIEND_LIST, callback),
};

// ---- who is a friend

export const Msg_friends_add_friend_with_uid = {
	send(friendsStr: string, friendsServerId: string, callback?: ReplyCallback<"2202">): void {
		NET.send({ ...sender(), type: APPLY_BY.UID, friendsStr, friendsServerId }, MSG_ID_ADD_FRIEND, callback);
	},
};

export const Msg_friends_add_friend_with_name = {
	send(friendsStr: string, callback?: ReplyCallback<"2202">): void {
		NET.send({ ...sender(), type: APPLY_BY.NAME, friendsStr, friendsServerId: "" }, MSG_ID_ADD_FRIEND, callback);
	},
};

export const Msg_friends_verify_friend = {
	/** `type`: a value of `VERDICT`. */
	send(friendUid: string, type: number, friendServerid: string, callback?: ReplyCallback<"2203">): void {
		NET.send({ ...sender(), friendUid, type, friendServerid }, MSG_ID_VERIFY_FRIEND, callback);
	},
};

export const Msg_friends_remove_friend = {
	send(FriendsUid: string, FriendsServerid: string, callback?: ReplyCallback<"2209">): void {
		NET.send({ ...sender(), FriendsUid, FriendsServerid }, MSG_ID_REMOVE_FRIEND, callback);
	},
};

export const Msg_friends_add_to_black_list = {
	send(blackUid: string, blackServerid: string, callback?: ReplyCallback<"2201">): void {
		NET.send({ ...sender(), blackUid, blackServerid }, MSG_ID_ADD_BLACK_LIST, callback);
	},
};

export const Msg_friends_remove_from_black_list = {
	send(blackFriendUid: string, blackFriendServerid: string, callback?: ReplyCallback<"2208">): void {
		NET.send({ ...sender(), blackFriendUid, blackFriendServerid }, MSG_ID_REMOVE_BLACK_LIST, callback);
	},
};

// ---- vigor

export const Msg_friends_send_vigor = {
	send(handselUid: string, handselServerid: string, callback?: ReplyCallback<"2206">): void {
		NET.send({ ...sender(), handselUid, handselServerid }, MSG_ID_SEND_VIGOR, callback);
	},
};

export const Msg_friends_get_vigor = {
	send(receiveUid: string, receiveServerid: string, callback?: ReplyCallback<"2207">): void {
		NET.send({ ...sender(), receiveUid, receiveServerid }, MSG_ID_GET_VIGOR, callback);
	},
};

export const Msg_friends_auto_send_vigor = {
	send: (callback?: ReplyCallback<"2210">): void => NET.send(sender(), MSG_ID_AUTO_SEND_VIGOR, callback),
};

export const Msg_friends_auto_get_vigor = {
	send: (callback?: ReplyCallback<"2211">): void => NET.send(sender(), MSG_ID_AUTO_GET_VIGOR, callback),
};
