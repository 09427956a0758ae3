/** Invitations through the social network, and the account's binding to it. */
import type { response2462, response2464 } from "#cfg/messages.gen";
import { getItemListByStr, type ItemRecord } from "#model/items";
import { MSG_STATE_OK, NET, type ReplyCallback } from "#net/net";
import { request, send } from "./player-request";

/**
 * Asks which friends were invited and whether the account is bound, and claims the rewards for
 * both. The two questions go through `NET.asQuestion`, and `askInviteState` chains them and keeps
 * their replies. The two claims come from one factory, which turns the granted reward string into
 * a list of items.
 */
export const MSG_ID_FB_INVITE_FRIEND_BY_ID = "2460";
export const MSG_ID_GET_INVITED_FRIEND_REWARDS = "2461";
export const MSG_ID_GET_FB_INVITED_FRIENDS = "2462";
export const MSG_ID_GET_BIND_REWARDS = "2463";
export const MSG_ID_GET_BIND_INFO = "2464";

export const MSG_RESULT_INVITE = { NOT_REACHED: 118, NO_SUCH_TASK: 119, CANNOT_INVITE: 124 } as const;
export const AWARD_STATE = { OPEN: 0, CLAIMED: 2 } as const;
export const BIND_STATE = { UNBOUND: 0, BOUND: 1 } as const;

export const Msg_FB_invite_friend_by_id = {
	send: request(MSG_ID_FB_INVITE_FRIEND_BY_ID, "friendId"),
};

export const Msg_get_fbfriends = {
	/** `friendsInfo` has a member for each invited friend's name. */
	serverInfo: { taskInfo: "", friendsInfo: {} as object, friendNum: 0 },

	send(callback?: ReplyCallback<"2462">): void {
		NET.asQuestion(() => send(MSG_ID_GET_FB_INVITED_FRIENDS, {}, callback));
	},
	recv({ taskInfo = "", friendsInfo: text = "" }: response2462): void {
		const friendsInfo = objectIn(text);
		// The count comes from the members, not from the server: '{"a":1,"b":1}' gives 2, and an
		// empty text gives 0.
		Msg_get_fbfriends.serverInfo = { taskInfo, friendsInfo, friendNum: Object.keys(friendsInfo).length };
	},
};

/**
 * Broken or empty text, null, a plain number and an array all end as {}, so the caller can count
 * members without a check. An array has to be shut out by name, since it is an object too: "[5,6]"
 * would count as two friends.
 */
function objectIn(text: string): object {
	try {
		const value: unknown = JSON.parse(text);
		return value instanceof Object && !Array.isArray(value) ? value : {};
	} catch {
		return {};
	}
}

export const Msg_get_bind_info = {
	serverInfo: { awardState: 0, bindState: 0 },

	send(callback?: ReplyCallback<"2464">): void {
		NET.asQuestion(() => send(MSG_ID_GET_BIND_INFO, {}, callback));
	},
	// Missing fields become 0, which reads as `OPEN` and `UNBOUND`.
	recv({ awardState = 0, bindState = 0 }: response2464): void {
		Msg_get_bind_info.serverInfo = { awardState, bindState };
	},
};

/** Both of the above, one after the other. Goes on when both replies are kept. */
export function askInviteState(then: () => void, refused?: (msgId: number, code: number) => void): void {
	Msg_get_fbfriends.send((invites, stateCode, msgId) => {
		// A refusal ends the chain: the second question is not sent and `then` does not run.
		if (stateCode !== MSG_STATE_OK) return refused?.(msgId, stateCode);
		// Kept before the second question goes out. If that one is refused, the friends are new
		// while the binding is still the previous one.
		Msg_get_fbfriends.recv(invites ?? {});
		Msg_get_bind_info.send((binding, stateCode, msgId) => {
			if (stateCode !== MSG_STATE_OK) return refused?.(msgId, stateCode);
			Msg_get_bind_info.recv(binding ?? {});
			then();
		});
	});
}

/** A message whose reply names what was granted. */
function claim<Send>(send: Send) {
	// Each call makes its own object, so the two claims never share `serverInfo`. `recv` writes
	// through this name and therefore works without `this`.
	const message = {
		serverInfo: { rewards: [] as ItemRecord[], typeList: [] as number[] },
		send,
		recv({ award = "" }: { award?: string }): void {
			const rewards = getItemListByStr(award);
			// `typeList` runs parallel to `rewards`: same order, same length, and a type that
			// occurs twice is listed twice.
			message.serverInfo = { rewards, typeList: rewards.map(({ type }) => type) };
		},
	};
	return message;
}

export const Msg_get_invited_rewards = claim((taskId: number, callback?: ReplyCallback<"2461">): void =>
	send(MSG_ID_GET_INVITED_FRIEND_REWARDS, { taskId }, callback),
);
export const Msg_get_bind_rewards = claim((callback?: ReplyCallback<"2463">): void =>
	send(MSG_ID_GET_BIND_REWARDS, {}, callback),
);
