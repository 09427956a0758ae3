/** What the server knows across players: logins, who is whose, paid orders. */
import { randomInt } from "node:crypto";
import { log } from "#kit";
import { DEVELOPMENT } from "#msg/development";
import { type Account, accountOf, checkPlayers, glimpse, isWord, shared, stored } from "./accounts";
import { isTooLong } from "./typed";

export interface Login {
	/** Random, as a quick account can be bound by whoever knows it. */
	id: number;
	channel: string;
	/** "" until the account has a name. */
	username: string;
	/** The salted hash of the password; on other channels, the hash of the host's token. */
	secret: string;
}
/** One login's player on one server. */
interface Player {
	uid: string;
	login: number;
	serverId: string;
	/** The role's name; "" until there is a role. */
	name: string;
}
interface Order {
	id: string;
	uid: string;
	/** What it pays for has been credited. */
	paid: boolean;
}
interface Registry {
	logins: Login[];
	players: Player[];
	orders: Order[];
}

/** Earlier servers kept the registry in an account of this uid. */
const FORMER_KEEPER = "the registry";
/** In a row, the next newcomer would get what somebody was given after the copy that a host has put back. */
const newNumber = (): string => String(randomInt(100_000_000, 1_000_000_000));

export const registry = (): Registry =>
	shared("registry", () => {
		const keeper: (Account & { registry?: Registry }) | null = stored.get(FORMER_KEEPER);
		if (keeper?.registry) return keeper.registry;
		// A new one would know nobody.
		if (stored.isAnyLeft())
			throw new Error("The list of logins is lost, and the accounts are not: put back a copy of their folder.");
		return { logins: [], players: [], orders: [] };
	});

/** The player of a login on a server: a new one when there is none. */
export function playerOn(login: Login, serverId: string): Player {
	const { players } = registry();
	const known = players.find((player) => player.login === login.id && player.serverId === serverId);
	if (known) {
		// Whose account is lost makes a role anew.
		if (!stored.get(known.uid)) known.name = "";
		return known;
	}
	let uid = newNumber();
	while (playerOf(uid)) uid = newNumber();
	const player = { uid, login: login.id, serverId, name: "" };
	players.push(player);
	return player;
}

/** Where each was found last. Nobody leaves the list. */
const places = new Map<string, number>();

export function playerOf(uid: string): Player | undefined {
	const { players } = registry();
	const known = players[places.get(uid) ?? -1];
	if (known?.uid === uid) return known;
	const place = players.findIndex((player) => player.uid === uid);
	if (place >= 0) places.set(uid, place);
	return players[place];
}

/**
 * Tests and pictures play under words, and whoever knows a word plays. In a game that lasts nobody does, though
 * `npm run dev` may have left such an account in its folder.
 */
const isShut = (uid: string): boolean => isWord(uid) && stored.last() && !DEVELOPMENT;

checkPlayers((uid, isNew) => {
	if (isShut(uid)) return "Somebody asked for a player by a word. Only `npm run dev` knows such players.";
	if (!isNew) return "";
	// Much is kept by uid, and any object knows "constructor" and "__proto__" from birth.
	if (isTooLong(uid) || uid in {}) return "Nobody has such a number.";
	const player = playerOf(uid);
	// His client may still be open: it must not go on with somebody else's beginning.
	if (player?.name) return `The account of "${uid}" is lost: with his next login he makes a role anew.`;
	return player || uid === "" || isWord(uid) ? "" : `Nobody has the number ${uid} here.`;
});

/** Players whom the login service doesn't know, as in tests, have a role from the start. */
export const hasRole = (uid: string): boolean => playerOf(uid)?.name !== "";

/** What a player's account tells others; null when he has no role, or an account so damaged that it can't be read. */
export function fromPlayer<T>(
	uid: string,
	tell: (account: Account) => T | null,
	find = (uid: string) => stored.get(uid) && accountOf(uid),
): T | null {
	if (uid === FORMER_KEEPER || isShut(uid) || !hasRole(uid)) return null;
	try {
		const account = find(uid);
		return account && tell(account);
	} catch (cause) {
		log.error(`others can't see "${uid}"`, cause);
		return null;
	}
}

/**
 * The same of all players. Whoever tells null is left out. They are looked at alone: whoever wants to change one of them
 * asks for him by his uid, or the change may be lost.
 */
export function fromPlayers<T>(tell: (account: Account) => T | null): T[] {
	const uids = new Set([...registry().players.map(({ uid }) => uid), ...stored.uids()]);
	return [...uids].flatMap((uid) => fromPlayer(uid, tell, glimpse) ?? []);
}

/** The same for names that look the same: without joiners, which nobody sees, and without what a small "İ" has above its dot. */
export function folded(name: string): string {
	// No name is so long, and one of many marks would take minutes.
	if (isTooLong(name)) return name;
	const seen = name.replace(/\u200c|\u200d/g, "").normalize("NFKC");
	return seen.toLowerCase().replaceAll("i\u0307", "i");
}

/** Whichever server a login names, its player comes among all the others. */
export const isNameTaken = (name: string): boolean =>
	registry().players.some((player) => folded(player.name) === folded(name));
