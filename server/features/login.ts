/** Accounts of the login service. Passwords are kept as salted hashes alone. */
import { createHash, randomBytes, randomInt, scryptSync, timingSafeEqual } from "node:crypto";
import { GAME_CHANNEL } from "#cfg/channels";
import type { Replies, Requests } from "#cfg/messages.gen";
import { LONGEST_USER_NAME, SHORTEST_PASSWORD } from "#model/login/name-rules";
import { DEVELOPMENT } from "#msg/development";
import {
	MSG_ID_AUTO_BINDING,
	MSG_ID_AUTO_REGISTER,
	MSG_ID_CHENNEL_LOGIN,
	MSG_ID_GM_LOGIN,
	MSG_RESULT_USER,
} from "#msg/login";
import { type Answer, handlers, REFUSED } from "../handlers";
import { folded, hasRole, type Login, playerOn, registry } from "../registry";
import { isTooLong, lineOf } from "../typed";
import { leavePage } from "./chat";

/**
 * In bytes. Written as hex they double, so a stored secret is 32 characters of salt, a colon and
 * 64 of hash.
 */
const SALT = 16;
const HASH = 32;

/** Messages of somebody who is no player yet. */
function handle<Id extends keyof Requests & keyof Replies>(
	id: Id,
	answer: (request: Requests[Id]) => Answer<Id>,
): void {
	// The keys of the message types are turned into numbers, as `handlers` is filled by number.
	handlers.set(Number(id), (request) => answer(request as Requests[Id]));
}

function hashed(password: string, salt = randomBytes(SALT)): string {
	return `${salt.toString("hex")}:${scryptSync(password, salt, HASH).toString("hex")}`;
}

/**
 * Hashes the given password with the stored salt and compares the whole texts. `timingSafeEqual`
 * throws on unequal lengths, so `secret` must have the form that `hashed` makes. The secrets of
 * `channelLogin` have another form and must not come here.
 */
function isPassword(password: string, secret: string): boolean {
	const [salt = ""] = secret.split(":");
	return timingSafeEqual(Buffer.from(hashed(password, Buffer.from(salt, "hex"))), Buffer.from(secret));
}

function newLogin(channel: string, secret: string): Login {
	const { logins } = registry();
	// The upper bound is exclusive, so ids run from 100000000 to 999999999 and have nine digits.
	// One that is taken already is drawn again.
	const id = randomInt(100_000_000, 1_000_000_000);
	if (logins.some((login) => login.id === id)) return newLogin(channel, secret);
	const login = { id, channel, username: "", secret };
	logins.push(login);
	return login;
}

/** Those with a password; on other channels the host knows whose login it is. */
const ownLogins = (): Login[] => registry().logins.filter(({ channel }) => channel === GAME_CHANNEL.ZEPH);

/** By name or by id: no name has digits alone. */
function ownLogin(account: string, password: string): Login | undefined {
	const login = ownLogins().find(({ id, username }) => String(id) === account || isSameName(username, account));
	return login && isPassword(password, login.secret) ? login : undefined;
}

/**
 * A login that is not yet bound has an empty username. Without the first condition, an empty
 * account name would match such a login.
 */
const isSameName = (one: string, other: string): boolean => one !== "" && folded(one) === folded(other);

/** Stands in for the channels' own services, which know whose token it is: here it is its player's for good. */
function channelLogin(channel: string, token: string): Login | undefined {
	if (token === "" || token === "0") return undefined;
	// The channel is part of the hashed text, so the same token on two channels leads to two
	// logins. The registry keeps the hash and not the token, and the same pair finds the same
	// login again.
	const secret = createHash("sha256").update(`${channel} ${token}`).digest("hex");
	return registry().logins.find((login) => login.secret === secret) ?? newLogin(channel, secret);
}

handle(MSG_ID_AUTO_REGISTER, ({ Channel = "" }) => {
	if (isTooLong(Channel)) return REFUSED;
	// Six random bytes make twelve hex characters. The plain text goes out in this answer, and
	// only its hash stays in the registry.
	const password = randomBytes(6).toString("hex");
	return { id: newLogin(Channel || GAME_CHANNEL.ZEPH, hashed(password)).id, password };
});

handle(MSG_ID_AUTO_BINDING, ({ id, username: typed, userPwd = "", userPwd2 = "" }) => {
	const [login, username] = [ownLogins().find((one) => one.id === id), lineOf(typed)];
	if (!login) return MSG_RESULT_USER.ERROR;
	// A name is given once: a login that has one cannot be bound again.
	if (login.username) return MSG_RESULT_USER.HAVEBINDING;
	const fault = faultOf(username);
	if (fault !== MSG_RESULT_USER.OK) return fault;
	if (userPwd !== userPwd2) return MSG_RESULT_USER.PASSWORDDISCORD;
	if (userPwd.length < SHORTEST_PASSWORD) return MSG_RESULT_USER.PASSWORDNULL;
	// The new secret replaces that of the generated password, which no longer opens the login.
	Object.assign(login, { username, secret: hashed(userPwd) });
	return { id: login.id, username, userPwd };
});

/**
 * The order decides which fault is named: the particular ones come first, and the last pattern
 * catches the rest, an empty name among them. Names of digits alone are barred because `ownLogin`
 * also accepts ids. The search for a namesake covers the logins of all channels and compares
 * folded names.
 */
function faultOf(username: string): number {
	if (username.length > LONGEST_USER_NAME) return MSG_RESULT_USER.USERNAMELONG;
	if (/\p{Script=Han}/u.test(username)) return MSG_RESULT_USER.USERNAMEHAVEHANZI;
	if (/^\d+$/.test(username)) return MSG_RESULT_USER.USERNAMEALLNUM;
	if (!/^[\w.@-]+$/.test(username)) return MSG_RESULT_USER.ERROR;
	const taken = registry().logins.some((login) => isSameName(login.username, username));
	return taken ? MSG_RESULT_USER.USERNAMEEXIST : MSG_RESULT_USER.OK;
}

handle(MSG_ID_CHENNEL_LOGIN, ({ Channel = "", serverId = "", tokenKey1 = "", tokenKey2 = "" }) => {
	if (isTooLong(Channel) || isTooLong(serverId)) return REFUSED;
	const isOwn = Channel === GAME_CHANNEL.ZEPH;
	// The keys change their meaning with the channel: on `ZEPH` they are account and password,
	// elsewhere the first is the token and the second goes unused.
	const login = isOwn ? ownLogin(lineOf(tokenKey1), tokenKey2) : channelLogin(Channel, tokenKey1);
	// An unknown account and a wrong password get the same refusal.
	if (!login) return REFUSED;
	const { uid } = playerOn(login, serverId);
	leavePage(uid);
	return {
		UId: uid,
		ishaveRolename: hasRole(uid) ? 1 : 0,
		id: login.id,
		// The client keeps it for the next login; here nobody knows it but for this moment.
		password: isOwn ? tokenKey2 : "",
		...(login.username ? { username: login.username } : {}),
	};
});

// The message names a `uid` outright, with no login behind it, so its handler exists only where
// `DEVELOPMENT` holds.
if (DEVELOPMENT)
	handle(MSG_ID_GM_LOGIN, ({ uid = "" }) => {
		if (!uid) return REFUSED;
		leavePage(uid);
		return { UId: uid, ishaveRolename: hasRole(uid) ? 1 : 0 };
	});
