/**
 * What the server knows of each player: the same records that it sends. A feature adds its own parts:
 *
 *     declare module "./accounts" {
 *         interface Account { horses: number[] }
 *     }
 *     complete((account) => { account.horses ??= [] });
 */

import { ROLE_SEX } from "#cfg/hero-kinds";
import type { response1101 } from "#cfg/messages.gen";
import { DataManager } from "#model/data-manager";
import { FIELDS_OF, partsOf } from "#model/record/reply-parts";
import { RoleBaseInfo } from "#model/record/role-base-info";
import { type Whole, whole } from "#net/schema";
import { beginner } from "./beginner";
import { clock, dayOf, weekOf } from "./clock";
import { Store } from "./store";

type Guild = Pick<response1101, "roleguid" | "guidinfo">;
type Parts = Omit<Whole<response1101>, keyof Guild>;
/** The player record, as message 1101 sends it. Nothing is absent but the guild of a player without one. */
export type PlayerRecord = { [Part in keyof Parts]: NonNullable<Parts[Part]> } & Guild;

export interface Account {
	uid: string;
	/** The day of the last message, as "2026-12-26". */
	day: string;
	/** The sequence id that was given out last. */
	lastId: number;
	role: PlayerRecord;
}

type Change = (account: Account) => void;
/** `days`: how many have begun since the account's last message. */
type Morning = (account: Account, days: number) => void;

/** The account that has some of everything: tests and pictures are taken with it. */
export const FILLED = "filled";
/** Accounts whose uid begins so are on their first day, as a role is that was just made. */
export const BEGINNER = "beginner";
/** Other players whose uid is a word, as in tests, are some way into the game. */
const SOME_WAY = { level: 46, ingot: 2350, vipLevel: 4 };

const completions: Change[] = [];
const fillings: Change[] = [];
const mornings: Morning[] = [];
const mondays: Change[] = [];
const preparations: Change[] = [];
let stock: Change = () => {};

/** What the filled account owns before any feature adds to it. */
export function stockWith(change: Change): void {
	stock = change;
}

/** The login gives out numbers. */
export const isWord = (uid: string): boolean => /\D/.test(uid);

let whyRefused = (_uid: string, _isNew: boolean): string => "";

/** The check tells why there is no such player, or "". `isNew`: he has no account yet. */
export function checkPlayers(check: typeof whyRefused): void {
	whyRefused = check;
}

/** Why there is no such player, or "". Whoever is new gets his account when it is first asked for. */
export const whyNobody = (uid: string): string => whyRefused(uid, store.look(uid) === null);

/** Gives accounts what they lack of a feature: new ones, and those saved before there was the feature. */
export const complete = (change: Change): void => void completions.push(change);
/** Gives the filled account something to show. */
export const fill = (change: Change): void => void fillings.push(change);
/** Runs when an account is first asked for on a day: by its player's first message, or as another player looks at him. */
export const everyDay = (change: Morning): void => void mornings.push(change);
/** The same for a week, before those of the day. Weeks begin on Monday. */
export const everyWeek = (change: Change): void => void mondays.push(change);
/** Runs whenever the player asks for his record: here a feature sets the flags that follow from the clock. */
export const beforeRecord = (change: Change): void => void preparations.push(change);

export function prepareRecord(account: Account): void {
	for (const change of preparations) change(account);
}

let store = new Store();
const completed = new WeakSet<Account>();

export function useStore(other: Store): void {
	store = other;
}

/**
 * A record that belongs to no single player: a ladder, a guild, a boss. It is plain data, changed in place and saved before
 * the answer. Ask for it anew in every request.
 */
export const shared = <T extends object>(key: string, make: () => T): T => store.shared(key, make);

/** The accounts as they are kept, without a morning or anything else happening to them. */
export const stored = {
	uids: (): string[] => store.uids(),
	get: (uid: string): Account | null => store.get(uid),
	/** Whether they are there for the next run of the server, too. */
	last: (): boolean => store.lasts,
	isAnyLeft: (): boolean => store.isAnyLeft(),
	put: (account: Account): void => store.put(account),
	/** A server without a folder begins anew, as each test wants it. */
	forget: (): void => store.forget(),
	/** The way back to a world that took long to make. */
	remember: (): (() => void) => store.remember(),
};

export function accountOf(uid: string): Account {
	const refusal = whyNobody(uid);
	if (refusal) throw new Error(refusal);
	const known = store.get(uid);
	const account = known ?? newAccount(uid);
	if (!known) store.put(account);
	finish(account);
	beginDay(account);
	if (!known && uid === FILLED) for (const change of fillings) change(account);
	return account;
}

/** An account to look at, null if there is none. Whoever changes it asks for `accountOf`, or the change may be lost. */
export function glimpse(uid: string): Account | null {
	const account = store.look(uid);
	if (account) {
		finish(account);
		if (!isMorning) beginDay(account);
	}
	return account;
}

/** Gives an account what it lacks of the features. That is saved, as its new day is, even if `glimpse` has asked. */
function finish(account: Account): void {
	if (completed.has(account)) return;
	store.put(account);
	completed.add(account);
	account.role = whole("1101", account.role) as PlayerRecord;
	for (const change of completions) change(account);
}

/**
 * An account's day is beginning, and features may look at all others for that. `glimpse` begins no day meanwhile: each
 * would begin the next within it, until the stack is full.
 */
let isMorning = false;

function beginDay(account: Account): void {
	const [last, now] = [Date.parse(account.day), clock.now()];
	const days = dayOf(now) - dayOf(last);
	// The clock may have gone back. A day that comes once more has had its morning.
	if (days === 0 || days === -1) return;
	store.put(account);
	account.day = clock.today();
	const wasMorning = isMorning;
	isMorning = true;
	try {
		if (weekOf(last) !== weekOf(now)) for (const change of mondays) change(account);
		for (const change of mornings) change(account, Math.max(1, days));
	} finally {
		isMorning = wasMorning;
	}
}

/** Who never made a role is called after his uid, "newcomer 3" as "Newcomer 3"; those of the pictures have a real name. */
const nameOf = (uid: string): string =>
	uid === FILLED || uid === BEGINNER ? "Zhao Yun" : uid.charAt(0).toUpperCase() + uid.slice(1);

function newAccount(uid: string): Account {
	const account = { uid, day: clock.today(), lastId: 0 } as Account;
	beginRole(account, nameOf(uid), ROLE_SEX.MALE);
	if (isWord(uid) && !uid.startsWith(BEGINNER)) Object.assign(account.role.roleinfo, SOME_WAY);
	if (uid === FILLED) stock(account);
	return account;
}

/** The player's first day. `sex`: a value of `ROLE_SEX`. */
export function beginRole(account: Account, name: string, sex: number): void {
	account.role = beginner(() => newId(account), name, sex);
	// What the features had given the former record, they give this one with the next message.
	completed.delete(account);
}

/** A sequence id for something that the player gets. */
export const newId = (account: Account): string => String(++account.lastId);

/** The answer to message 1101: the parts that `flag` names, with the time of this moment. */
export function recordOf({ role }: Account, flag = "1"): response1101 {
	const weekday = new Date(clock.today()).getUTCDay() || 7;
	const roleinfo = { ...role.roleinfo, servertime: clock.now(), weekday };
	// Without the record the client would go on with the guild that it knows.
	const record = { ...role, flag, roleinfo, guidinfo: role.guidinfo ?? {} };
	if (flag === "1") return record;
	const fields = partsOf(flag).flatMap((part) => FIELDS_OF[part] ?? []);
	return { flag, ...Object.fromEntries(fields.map((field) => [field, record[field]])) } as response1101;
}

/** Applies one of the client's own rules to an account, so that client and server cannot disagree. Synchronous. */
export function withPlayer<T>(account: Account, rule: () => T): T {
	const former = DataManager.roleBaseInfo;
	const player = new RoleBaseInfo();
	DataManager.roleBaseInfo = player;
	try {
		player.read(recordOf(account));
		return rule();
	} finally {
		DataManager.roleBaseInfo = former;
	}
}
