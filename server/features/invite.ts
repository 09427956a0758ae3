/** Rewards for inviting friends from the social network, and for binding the account to it. */
import { int } from "#cfg/table";
import { bindAward, inviteTasks } from "#model/invite/invite-tasks";
import {
	AWARD_STATE,
	BIND_STATE,
	MSG_ID_FB_INVITE_FRIEND_BY_ID,
	MSG_ID_GET_BIND_INFO,
	MSG_ID_GET_BIND_REWARDS,
	MSG_ID_GET_FB_INVITED_FRIENDS,
	MSG_ID_GET_INVITED_FRIEND_REWARDS,
	MSG_RESULT_INVITE,
} from "#msg/invite";
import { complete, fill } from "../accounts";
import { grant } from "../goods";
import { handle, OK, REFUSED } from "../handlers";
import { isTooLong } from "../typed";

declare module "../accounts" {
	interface Account {
		/** `names`: of those whom he has invited. `claimed`: ids of tasks. */
		invites: { names: string[]; claimed: number[]; isBound: boolean };
	}
}

complete((account) => {
	// `??=` keeps the state an account already has, so only an account without one starts empty.
	// The handlers below rely on this and read `invites` without a check.
	account.invites ??= { names: [], claimed: [], isBound: false };
});
fill(({ invites }) => {
	Object.assign(invites, { names: ["Ada Lin", "Tomas Berg", "Noor Haddad"], claimed: [1] });
});

handle(MSG_ID_FB_INVITE_FRIEND_BY_ID, ({ invites: { names } }, { friendId = "" }) => {
	// An empty, overlong or repeated id gets the same answer. Repeats must stay out because
	// `names.length` is what the tasks are measured by.
	if (friendId === "" || isTooLong(friendId) || names.includes(friendId)) return MSG_RESULT_INVITE.CANNOT_INVITE;
	names.push(friendId);
	return OK;
});

handle(MSG_ID_GET_INVITED_FRIEND_REWARDS, (account, { taskId = 0 }) => {
	const { names, claimed } = account.invites;
	const task = inviteTasks().find(({ id }) => int(id) === taskId);
	if (!task) return MSG_RESULT_INVITE.NO_SUCH_TASK;
	// With three names a condition of 3 is met, while a condition of 4 answers `NOT_REACHED`.
	if (names.length < int(task.condition)) return MSG_RESULT_INVITE.NOT_REACHED;
	if (claimed.includes(taskId)) return REFUSED;
	// The id goes on the list that the check above reads, so each task pays once.
	claimed.push(taskId);
	grant(account, task.award);
	return { award: task.award };
});

// Claimed tasks 1 and 4 travel as `1,4`, and a single friend Ada as `{"Ada":1}`. With no friends
// the text is empty, not `{}`.
handle(MSG_ID_GET_FB_INVITED_FRIENDS, ({ invites: { names, claimed } }) => ({
	taskInfo: claimed.join(),
	friendsInfo: names.length > 0 ? JSON.stringify(Object.fromEntries(names.map((name) => [name, 1]))) : "",
}));

// No publisher tells this server of a binding: the claim of its reward stands for it.
handle(MSG_ID_GET_BIND_REWARDS, (account) => {
	// The flag is both the binding and the receipt: once it is set, a second claim is refused and
	// the info message below turns to `CLAIMED` and `BOUND` together.
	if (account.invites.isBound) return REFUSED;
	account.invites.isBound = true;
	grant(account, bindAward());
	return { award: bindAward() };
});

handle(MSG_ID_GET_BIND_INFO, ({ invites: { isBound } }) =>
	isBound
		? { awardState: AWARD_STATE.CLAIMED, bindState: BIND_STATE.BOUND }
		: { awardState: AWARD_STATE.OPEN, bindState: BIND_STATE.UNBOUND },
);
