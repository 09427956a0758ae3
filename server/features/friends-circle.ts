/** Who stands how to a player, and what the made-up people among them do by themselves. */
import { type Account, complete, everyDay, fill } from "../accounts";
import { draw, seeded } from "../chance";
import { clock, MINUTE } from "../clock";
import { isMadeUp, madeUp, numberAtLevel, type Person, personOf } from "../people";

export const LIMITS = { friends: 30, blocked: 100, giftsADay: 15 };

/** Made-up people take so long to accept. */
const THINKING = MINUTE;
/** One of them applies on this share of the mornings, while fewer than so many wait. */
const APPLYING = { chance: 0.5, most: 5 };
/** So many of them around a player's level may cross his way. */
const AROUND = 120;
/** Below this level they are all alike, and can't be found by name. */
const LOWEST_LEVEL = 15;

/** All lists hold uids. */
interface Circle {
	friends: string[];
	blocked: string[];
	applicants: string[];
	/** Made-up people whom he has asked, and when they accept. */
	asked: { uid: string; at: number }[];
	/** Whom he has given vigor today. */
	given: string[];
	/** Whose vigor waits for him. */
	gifts: string[];
	/** Gifts collected today. */
	collected: number;
}

declare module "../accounts" {
	interface Account {
		circle: Circle;
	}
}

complete((account) => {
	account.circle ??= { friends: [], blocked: [], applicants: [], asked: [], given: [], gifts: [], collected: 0 };
});

export function add(list: string[], uid: string): void {
	if (!list.includes(uid)) list.push(uid);
}
/** Says whether he was in it. */
export function drop(list: string[], uid: string): boolean {
	const at = list.indexOf(uid);
	if (at >= 0) list.splice(at, 1);
	return at >= 0;
}

const areFriendsBy = (now: number, { asked }: Circle): string[] =>
	asked.flatMap(({ uid, at }) => (at <= now ? uid : []));

const isFull = (circle: Circle): boolean =>
	circle.friends.length + areFriendsBy(clock.now(), circle).length >= LIMITS.friends;
/** As many requests may wait as he could accept. */
export const isAskable = (circle: Circle): boolean => !isFull(circle) && circle.applicants.length < LIMITS.friends;
export const hasBlocked = (account: Account | null | undefined, uid: string): boolean =>
	account?.circle.blocked.includes(uid) ?? false;

/** The circle as it is by now: those who have thought it over are friends. */
export function circleOf({ circle }: Account): Circle {
	const now = clock.now();
	for (const uid of areFriendsBy(now, circle)) if (circle.friends.length < LIMITS.friends) add(circle.friends, uid);
	circle.asked = circle.asked.filter(({ at }) => at > now);
	return circle;
}

/** Whether he may have another friend. Those who are gone he can neither see nor remove: they make room when it is needed. */
export function hasRoom(account: Account): boolean {
	const circle = circleOf(account);
	if (isFull(circle)) circle.friends = circle.friends.filter((one) => personOf(one));
	return !isFull(circle);
}

/** Says whether he hears of it. */
export function askPlayer(account: Account, uid: string): boolean {
	const { circle } = account;
	// Nobody can answer those who are gone.
	circle.applicants = circle.applicants.filter((one) => personOf(one));
	if (!hasRoom(account) || !isAskable(circle)) return false;
	add(circle.applicants, uid);
	return true;
}

export function askMadeUp({ asked }: Circle, uid: string): void {
	// More would find his list full.
	if (asked.length >= LIMITS.friends || asked.some((one) => one.uid === uid)) return;
	asked.push({ uid, at: clock.now() + THINKING });
}

export function isStranger({ uid: own, circle }: Account, { uid, account }: Person): boolean {
	const { friends, blocked, applicants, asked } = circle;
	const known = [own, ...friends, ...blocked, ...applicants, ...asked.map((one) => one.uid)];
	return !known.includes(uid) && !account?.circle.applicants.includes(own) && !hasBlocked(account, own);
}

/** Made-up people of about his level, whom he doesn't know yet. */
export function strangersAround(account: Account): Person[] {
	const level = Math.max(account.role.roleinfo.level, LOWEST_LEVEL);
	const first = Math.max(1, numberAtLevel(level) - AROUND / 2);
	return Array.from({ length: AROUND }, (_, i) => madeUp(first + i)).filter((one) => isStranger(account, one));
}

// ---- what changes both sides

function onBothSides(account: Account, other: Person, change: (circle: Circle, uid: string) => void): void {
	change(circleOf(account), other.uid);
	if (other.account) change(circleOf(other.account), account.uid);
}

/** Ends a friendship, and whatever might become one. */
export function part(account: Account, other: Person): void {
	onBothSides(account, other, (circle, uid) => {
		drop(circle.friends, uid);
		drop(circle.applicants, uid);
		circle.asked = circle.asked.filter((one) => one.uid !== uid);
	});
}

export function befriend(account: Account, other: Person): void {
	part(account, other);
	onBothSides(account, other, ({ friends }, uid) => add(friends, uid));
}

// ---- mornings

everyDay((account) => {
	const circle = circleOf(account);
	circle.given = [];
	circle.collected = 0;
	for (const uid of circle.friends) if (isMadeUp(uid)) add(circle.gifts, uid);
	const chance = seeded(`who applies to ${account.uid} on ${account.day}`);
	if (chance() >= APPLYING.chance || circle.applicants.length >= APPLYING.most) return;
	for (const { uid } of draw(strangersAround(account), 1, chance)) circle.applicants.push(uid);
});

fill((account) => {
	const uids = draw(strangersAround(account), 12, seeded("a circle")).map(({ uid }) => uid);
	const friends = uids.slice(0, 8);
	const [blocked, applicants] = [uids.slice(8, 9), uids.slice(9)];
	Object.assign(account.circle, {
		friends,
		blocked,
		applicants,
		given: friends.slice(0, 3),
		gifts: friends.slice(2, 6),
	});
});
