/** Friendships, blocked players, and the vigor that friends give each other. */
import { MSG_STATE_NO_USER } from "#cfg/constants";
import { ITEM_TYPE } from "#cfg/item-type";
import type { PlayerEntry } from "#cfg/messages.gen";
import { FRIEND_TYPE } from "#model/friends/role-friend-info";
import {
	APPLY_BY,
	MSG_FRIEND_RECOMMEND,
	MSG_ID_ADD_BLACK_LIST,
	MSG_ID_ADD_FRIEND,
	MSG_ID_AUTO_GET_VIGOR,
	MSG_ID_AUTO_SEND_VIGOR,
	MSG_ID_FRIEND_LIST,
	MSG_ID_GET_VIGOR,
	MSG_ID_REMOVE_BLACK_LIST,
	MSG_ID_REMOVE_FRIEND,
	MSG_ID_SEND_VIGOR,
	MSG_ID_VERIFY_FRIEND,
	MSG_RESULT_FRIEND,
	VERDICT,
} from "#msg/friends";
import type { Account } from "../accounts";
import { draw } from "../chance";
import { grant } from "../goods";
import { handle, OK, REFUSED } from "../handlers";
import { asPerson, type Person, personNamed, personOf } from "../people";
import { timeAway } from "../presence";
import { fromPlayers } from "../registry";
import { regrow } from "../regrowth";
import { lineOf } from "../typed";
import {
	add,
	askMadeUp,
	askPlayer,
	befriend,
	circleOf,
	drop,
	hasBlocked,
	hasRoom,
	isAskable,
	isStranger,
	LIMITS,
	part,
	strangersAround,
} from "./friends-circle";
import { guildNameOf } from "./guilds";

/**
 * Answers the messages about friends, applications, blocked players and gifts of vigor. The
 * handlers read and change lists of uids in the account's circle, and a person without an account
 * of his own has no circle to keep in step. An application passes a row of checks and then either
 * makes a friendship at once or waits for an answer. Vigor moves in two halves: `give` marks the
 * giver's circle and leaves a gift in the friend's, and `collect` later turns such gifts into
 * goods.
 */
const GIFT = `${ITEM_TYPE.JINGLI},0,1;`;
/** So many are recommended at a time, of whom so many at most are players. */
const RECOMMENDED = { all: 8, players: 4 };

/**
 * The three fields left out depend on who is looking. The friend list adds them itself; applicants
 * and recommended people are sent without them.
 */
const entryOf = (person: Person): Required<Omit<PlayerEntry, "type" | "Handsel" | "Receive">> => ({
	friendUid: person.uid,
	RoleName: person.name,
	Level: person.level,
	vipLevel: person.vipLevel,
	Sex: person.sex,
	Quality: person.quality,
	fashionEquipId: person.fashionEquipId,
	Fighting: person.fight,
	guidName: guildNameOf(person),
	leaveTime: timeAway(person.uid),
	serverId: person.serverId,
});

/** Those who are online last: the client's lists fill from the bottom. */
const entriesOf = (uids: readonly string[]): ReturnType<typeof entryOf>[] =>
	uids
		.flatMap((uid) => personOf(uid) ?? [])
		.map(entryOf)
		.sort((one, other) => other.leaveTime - one.leaveTime);

// Friends and blocked players go out as one sorted list, told apart by `type`. Uids for whom
// `personOf` finds nobody are skipped there, while `friendsNum` still counts them.
handle(MSG_ID_FRIEND_LIST, (account) => {
	const { friends, blocked, applicants, given, gifts, collected } = circleOf(account);
	const friendinfo = entriesOf([...friends, ...blocked]).map((entry) => ({
		...entry,
		type: friends.includes(entry.friendUid) ? FRIEND_TYPE.FRIEND : FRIEND_TYPE.BLACKLISTED,
		Handsel: Number(given.includes(entry.friendUid)),
		Receive: Number(gifts.includes(entry.friendUid)),
	}));
	return {
		friendinfo,
		applyinfo: entriesOf(applicants),
		receiveVigorCount: LIMITS.giftsADay - collected,
		friendsNum: friends.length,
		friendsMaxNum: LIMITS.friends,
	};
});

handle(MSG_FRIEND_RECOMMEND, (account) => {
	const others = fromPlayers((other) => {
		const person = asPerson(other);
		return isStranger(account, person) && isAskable(other.circle) ? person : null;
	});
	const some = draw(others, RECOMMENDED.players, Math.random);
	// Others fill the places that players leave free: with 3 players drawn, 5 more are asked for.
	const more = draw(strangersAround(account), RECOMMENDED.all - some.length, Math.random);
	return { pushfriends: [...some, ...more].map(entryOf) };
});

// ---- who is a friend

function accept(account: Account, other: Person): number {
	// Both sides need room, but a person without an account is not checked. Returning before
	// `befriend` leaves the application where it is, so it can be accepted later.
	if ([account, other.account].some((side) => side && !hasRoom(side))) return MSG_RESULT_FRIEND.LIST_FULL;
	befriend(account, other);
	return OK;
}

handle(MSG_ID_ADD_FRIEND, (account, { type, friendsStr = "" }) => {
	const other = type === APPLY_BY.NAME ? personNamed(lineOf(friendsStr)) : personOf(friendsStr);
	if (!other) return MSG_STATE_NO_USER;
	const circle = circleOf(account);
	if (other.uid === account.uid || hasBlocked(account, other.uid)) return REFUSED;
	if (circle.friends.includes(other.uid)) return MSG_RESULT_FRIEND.FRIENDS_ALREADY;
	// The same answer comes when `askPlayer` fails, so the asker isn't told that he is blocked.
	if (hasBlocked(other.account, account.uid)) return MSG_RESULT_FRIEND.TAKES_NONE;
	if (!hasRoom(account)) return MSG_RESULT_FRIEND.LIST_FULL;
	// Two who ask for each other need no answer.
	if (circle.applicants.includes(other.uid)) return accept(account, other);
	// A player gets the application in his own account. Others have none, so the asker's circle is
	// what `askMadeUp` works on.
	if (other.account) return askPlayer(other.account, account.uid) ? OK : MSG_RESULT_FRIEND.TAKES_NONE;
	askMadeUp(circle, other.uid);
	return OK;
});

handle(MSG_ID_VERIFY_FRIEND, (account, { friendUid = "", type }) => {
	const other = personOf(friendUid);
	// Without an application there is nothing to accept; otherwise this message could make a
	// friend of anybody who never asked.
	if (!other || !account.circle.applicants.includes(friendUid)) return REFUSED;
	if (type === VERDICT.ACCEPT) return accept(account, other);
	// Whatever is not an acceptance counts as a no.
	drop(account.circle.applicants, friendUid);
	return OK;
});

handle(MSG_ID_REMOVE_FRIEND, (account, { FriendsUid = "" }) => {
	const other = personOf(FriendsUid);
	if (!other || !circleOf(account).friends.includes(FriendsUid)) return MSG_RESULT_FRIEND.NO_LONGER_FRIENDS;
	part(account, other);
	return OK;
});

handle(MSG_ID_ADD_BLACK_LIST, (account, { blackUid = "" }) => {
	const other = personOf(blackUid);
	if (!other || blackUid === account.uid || circleOf(account).blocked.length >= LIMITS.blocked) return REFUSED;
	// Parting comes before blocking. The friend list looks among the friends first, so a uid in
	// both lists would be shown as a friend.
	part(account, other);
	add(account.circle.blocked, blackUid);
	return OK;
});

handle(MSG_ID_REMOVE_BLACK_LIST, ({ circle }, { blackFriendUid = "" }) =>
	drop(circle.blocked, blackFriendUid) ? OK : REFUSED,
);

// ---- vigor

/** To those of them who have had none today. */
function give(account: Account, friends: readonly string[]): number {
	const { given } = account.circle;
	// With friends a, b and c, and a already in `given`, b and c are due. If nobody is left, the
	// answer is a refusal.
	const due = friends.filter((uid) => !given.includes(uid));
	for (const uid of due) {
		// Marked even if the friend has no account to receive the gift, so he too counts as
		// served.
		given.push(uid);
		const friend = personOf(uid)?.account;
		if (friend) add(friend.circle.gifts, account.uid);
	}
	return due.length > 0 ? OK : REFUSED;
}

/** What waits from them, as far as the day's limit allows. A gift is out of sight while its giver is in no list. */
function collect(account: Account, givers: readonly string[]): number {
	const circle = circleOf(account);
	const listed = [...circle.friends, ...circle.blocked];
	// This makes a new list, which matters because the collect-all message passes `circle.gifts`
	// itself, and the loop below drops uids from it. With 2 collections left today and 5 gifts
	// waiting, the first 2 are taken and 3 stay.
	const due = givers
		.filter((uid) => circle.gifts.includes(uid) && listed.includes(uid))
		.slice(0, LIMITS.giftsADay - circle.collected);
	regrow(account);
	for (const uid of due) {
		drop(circle.gifts, uid);
		circle.collected++;
		grant(account, GIFT);
	}
	return due.length > 0 ? OK : REFUSED;
}

handle(MSG_ID_SEND_VIGOR, (account, { handselUid = "" }) =>
	circleOf(account).friends.includes(handselUid) ? give(account, [handselUid]) : MSG_RESULT_FRIEND.NO_LONGER_FRIENDS,
);
// The list holds friends only, so the check made for a single gift isn't needed here.
handle(MSG_ID_AUTO_SEND_VIGOR, (account) => give(account, circleOf(account).friends));
handle(MSG_ID_GET_VIGOR, (account, { receiveUid = "" }) => collect(account, [receiveUid]));
handle(MSG_ID_AUTO_GET_VIGOR, (account) => collect(account, account.circle.gifts));
